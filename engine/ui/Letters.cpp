#include "ui/Letters.h"

#include <fribidi.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "base/Log.h"
#include "base/Text.h"

namespace engine {

Letters letters;

namespace {

// The font files of Debian. A letter is searched in the font of its script, then in the others from the top.
struct FaceFiles {
    hb_script_t script;
    float size;    // fraction of the requested size, so that all scripts look equally large
    const char *regular, *bold;
};
const FaceFiles Files[] = {
    {HB_SCRIPT_HAN, 1, "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Regular.ttf",
     "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf"},
    {HB_SCRIPT_ARABIC, 0.85f, "/usr/share/fonts/opentype/lemonada/Lemonada-Regular.otf",
     "/usr/share/fonts/opentype/lemonada/Lemonada-Bold.otf"},
    {HB_SCRIPT_HANGUL, 1, "/usr/share/fonts/truetype/nanum/NanumSquareRoundR.ttf",
     "/usr/share/fonts/truetype/nanum/NanumSquareRoundB.ttf"}};

constexpr int SheetSize = 512;
constexpr size_t MostSheets = 16;
constexpr float LargestPicture = 200;    // pixels; larger letters are scaled up from this

bool IsJoinedForm(char32_t letter) { return (letter >= 0xFB50 && letter < 0xFE00) || (letter >= 0xFE70 && letter < 0xFEFF); }

// Fonts have no separate shapes for isolated letters: the plain letter looks the same.
char32_t PlainForm(char32_t letter) {
    static const std::map<char32_t, char32_t> plain = [] {
        std::map<char32_t, char32_t> forms;
        for (FriBidiChar alone = 0x621; alone < 0x6D4; alone++) {
            FriBidiChar shaped = alone;
            FriBidiLevel level = 1;
            FriBidiArabicProp unjoined = FRIBIDI_MASK_ARAB_SHAPES;
            fribidi_shape_arabic(FRIBIDI_FLAG_SHAPE_ARAB_PRES, &level, 1, &unjoined, &shaped);
            if (shaped != alone) forms[shaped] = alone;
        }
        return forms;
    }();
    auto known = plain.find(letter);
    return known == plain.end() ? letter : known->second;
}

}  // namespace

struct Letters::Parts {
    struct Face {
        FT_Face face = nullptr;
        hb_font_t* font = nullptr;
    };
    struct Sheet {
        std::shared_ptr<Texture> texture = std::make_shared<Texture>(
            SheetSize, SheetSize, std::vector<uint32_t>(size_t(SheetSize) * SheetSize, 0x00FFFFFF));
        int x = 0, y = 0, row = 0;    // the next free place, and how high its row is
    };
    FT_Library library = nullptr;
    std::vector<Face> faces;          // regular and bold for each entry of Files
    std::map<std::tuple<int, uint32_t, int>, Picture> pictures;
    std::vector<Sheet> sheets;

    ~Parts() {
        for (Face& face : faces) hb_font_destroy(face.font);
        if (library) FT_Done_FreeType(library);
    }

    void Open() {
        if (library) return;
        FT_Init_FreeType(&library);
        for (const FaceFiles& files : Files)
            for (const char* file : {files.regular, files.bold}) {
                Face& face = faces.emplace_back();
                if (FT_New_Face(library, file, 0, &face.face) != 0) {
                    engineLog.Fault(std::string("cannot read the font ") + file);
                    face.face = nullptr;
                    continue;
                }
                hb_face_t* shapes = hb_ft_face_create_referenced(face.face);
                face.font = hb_font_create(shapes);    // measures in font units, whatever the size in pixels
                hb_face_destroy(shapes);
            }
    }

    bool Has(int face, char32_t letter) const {
        return faces[size_t(face)].face && FT_Get_Char_Index(faces[size_t(face)].face, letter) != 0;
    }

    // Marks and spaces use the font of the letter before them.
    int FaceFor(char32_t letter, bool bold, int before) const {
        hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), letter);
        bool common = script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED;
        if (common && before >= 0 && Has(before, letter)) return before;
        int found = -1;
        for (int i = int(std::size(Files)) - 1; i >= 0; i--)
            if (int face = 2 * i + bold; Has(face, letter) && (found < 0 || Files[found / 2].script != script)) found = face;
        return found;
    }
};

Letters::Letters() : parts(std::make_unique<Parts>()) {}
Letters::~Letters() = default;

std::vector<Letters::Glyph> Letters::Shape(std::u32string_view text, size_t from, size_t to, bool rightToLeft, bool bold) {
    parts->Open();
    bool shown = IsInDisplayOrder(text);
    std::u32string plain(text);
    if (shown) std::transform(plain.begin(), plain.end(), plain.begin(), PlainForm);

    struct Run { size_t from, to; int face; };
    std::vector<Run> runs;
    for (size_t i = from; i < to; i++) {
        int face = parts->FaceFor(plain[i], bold, runs.empty() ? -1 : runs.back().face);
        if (face < 0) face = runs.empty() ? int(bold) : runs.back().face;    // shows a box, or nothing
        if (runs.empty() || runs.back().face != face) runs.push_back({i, i, face});
        runs.back().to = i + 1;
    }
    if (rightToLeft) std::reverse(runs.begin(), runs.end());

    std::vector<Glyph> glyphs;
    for (const Run& run : runs) {
        const Parts::Face& face = parts->faces[size_t(run.face)];
        if (!face.face) continue;
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(plain.data()), int(plain.size()), unsigned(run.from),
                            int(run.to - run.from));
        hb_buffer_guess_segment_properties(buffer);
        hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        if (shown) hb_buffer_set_script(buffer, HB_SCRIPT_COMMON);    // it is joined already
        hb_shape(face.font, buffer, nullptr, 0);
        unsigned count = 0;
        const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(buffer, &count);
        float unit = Files[run.face / 2].size / float(face.face->units_per_EM);
        for (unsigned i = 0; i < count; i++)
            glyphs.push_back({run.face, info[i].codepoint, Vec2(place[i].x_offset, place[i].y_offset) * unit,
                              float(place[i].x_advance) * unit, info[i].cluster});
        hb_buffer_destroy(buffer);
    }
    return glyphs;
}

const Letters::Picture& Letters::Find(const Glyph& glyph, float pixels) {
    float share = Files[glyph.face / 2].size;
    int size = int(std::lround(std::clamp(pixels * share, 1.0f, LargestPicture)));
    auto [known, isNew] = parts->pictures.try_emplace({glyph.face, glyph.number, size});
    Picture& picture = known->second;
    if (!isNew) return picture;

    FT_Face face = parts->faces[size_t(glyph.face)].face;
    FT_Set_Pixel_Sizes(face, 0, FT_UInt(size));
    if (FT_Load_Glyph(face, glyph.number, FT_LOAD_RENDER | FT_LOAD_NO_HINTING) != 0) return picture;
    const FT_Bitmap& ink = face->glyph->bitmap;
    if (!ink.width || !ink.rows) return picture;
    int width = int(ink.width) + 2, height = int(ink.rows) + 2;    // with a transparent border, for soft edges
    if (width > SheetSize || height > SheetSize) return picture;

    if (parts->sheets.empty()) parts->sheets.emplace_back();
    Parts::Sheet* sheet = &parts->sheets.back();
    if (sheet->x + width > SheetSize) sheet->x = 0, sheet->y += sheet->row, sheet->row = 0;
    if (sheet->y + height > SheetSize) sheet = &parts->sheets.emplace_back();
    std::span<uint32_t> sheetPixels = sheet->texture->Change();
    for (int y = 0; y < int(ink.rows); y++)
        for (int x = 0; x < int(ink.width); x++)
            sheetPixels[size_t(sheet->y + int(ink.rows) - y) * SheetSize + size_t(sheet->x + x + 1)] =
                0x00FFFFFF | uint32_t(ink.buffer[y * ink.pitch + x]) << 24;

    Vec2 at(sheet->x, sheet->y), extent(width, height);
    Vec2 low = Vec2(face->glyph->bitmap_left - 1, face->glyph->bitmap_top - int(ink.rows) - 1);
    float uv = 1.0f / SheetSize, unit = share / float(size);
    picture = {sheet->texture, {at.x * uv, at.y * uv, extent.x * uv, extent.y * uv},
               {low.x * unit, low.y * unit, extent.x * unit, extent.y * unit}};
    sheet->x += width;
    sheet->row = std::max(sheet->row, height);
    return picture;
}

void Letters::Tidy() {
    if (parts->sheets.size() <= MostSheets) return;
    parts->pictures.clear();
    parts->sheets.clear();
}

bool IsInDisplayOrder(std::u32string_view text) { return std::any_of(text.begin(), text.end(), IsJoinedForm); }

std::string InDisplayOrder(std::string_view text) {
    std::u32string letters = FromUtf8(text), shown;
    for (size_t start = 0; start <= letters.size();) {
        size_t end = std::min(letters.find(U'\n', start), letters.size());
        std::vector<FriBidiChar> line(letters.begin() + ptrdiff_t(start), letters.begin() + ptrdiff_t(end)), ordered(line.size() + 1);
        FriBidiParType direction = FRIBIDI_PAR_ON;
        bool isOrdered = IsInDisplayOrder(std::u32string_view(letters).substr(start, end - start));
        if (!isOrdered && !line.empty() &&
            fribidi_log2vis(line.data(), int(line.size()), &direction, ordered.data(), nullptr, nullptr, nullptr)) {
            ordered.resize(line.size());
            std::erase(ordered, FriBidiChar(FRIBIDI_CHAR_FILL));    // left over when two letters become one
            line = ordered;
        }
        shown.append(line.begin(), line.end());
        if (end < letters.size()) shown += U'\n';
        start = end + 1;
    }
    return ToUtf8(shown);
}

}  // namespace engine
