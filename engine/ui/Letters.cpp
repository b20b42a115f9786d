#include "ui/Letters.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <hb.h>

#include <cmath>
#include <filesystem>
#include <map>

#include "base/Log.h"

namespace engine {

Letters letters;

namespace {

constexpr int SheetSize = 2048;

struct FaceFiles { const char *regular, *bold; };
const FaceFiles Files[] = {
    {"/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Regular.ttf", "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf"},
    {"/usr/share/fonts/opentype/lemonada/Lemonada-Regular.otf", "/usr/share/fonts/opentype/lemonada/Lemonada-Bold.otf"},
    {"/usr/share/fonts/truetype/nanum/NanumSquareRoundR.ttf", "/usr/share/fonts/truetype/nanum/NanumSquareRoundB.ttf"}};

}  // namespace

struct Letters::Parts {
    struct Face {
        FT_Face face = nullptr;
        hb_font_t* font = nullptr;
        int pixels = 0;
    };
    FT_Library library = nullptr;
    std::vector<Face> faces;    // regular and bold of each file in turn
    std::map<std::tuple<int, uint32_t, int>, Picture> pictures;
    std::shared_ptr<Texture> sheet;
    std::vector<uint32_t> pixels;
    int x = 1, y = 1, row = 0;
    bool changed = false;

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
                FT_Set_Pixel_Sizes(face.face, 0, 32);
                face.font = hb_ft_font_create_referenced(face.face);
            }
        pixels.assign(size_t(SheetSize) * SheetSize, 0x00FFFFFF);
        sheet = std::make_shared<Texture>(SheetSize, SheetSize);
    }
    void Size(int face, float wanted) {
        Face& f = faces[size_t(face)];
        int size = int(std::lround(wanted));
        if (f.pixels == size) return;
        f.pixels = size;
        FT_Set_Pixel_Sizes(f.face, 0, FT_UInt(size));
        hb_ft_font_changed(f.font);
    }
    int FaceFor(char32_t letter, bool bold) {
        for (size_t i = 0; i < faces.size(); i += 2)
            if (faces[i].face && FT_Get_Char_Index(faces[i].face, letter)) return int(i) + (bold && faces[i + 1].face ? 1 : 0);
        return faces[0].face ? (bold && faces[1].face ? 1 : 0) : -1;
    }
};

Letters::Letters() : parts(std::make_unique<Parts>()) {}
Letters::~Letters() = default;

std::vector<Letters::Glyph> Letters::Shape(std::u32string_view text, bool rightToLeft, float pixels, bool bold) {
    parts->Open();
    struct Run { size_t first, count; int face; };
    std::vector<Run> runs;
    for (size_t i = 0; i < text.size(); i++) {
        int face = text[i] == ' ' && !runs.empty() ? runs.back().face : parts->FaceFor(text[i], bold);
        if (face < 0) return {};
        if (runs.empty() || runs.back().face != face) runs.push_back({i, 0, face});
        runs.back().count++;
    }
    if (rightToLeft) std::reverse(runs.begin(), runs.end());
    std::vector<Glyph> glyphs;
    float pen = 0;
    for (const Run& run : runs) {
        parts->Size(run.face, pixels);
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), unsigned(run.first), int(run.count));
        hb_buffer_guess_segment_properties(buffer);
        hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_shape(parts->faces[size_t(run.face)].font, buffer, nullptr, 0);
        unsigned count = 0;
        const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(buffer, &count);
        for (unsigned i = 0; i < count; i++) {
            glyphs.push_back({run.face, info[i].codepoint, pen + float(place[i].x_offset) / 64, float(place[i].y_offset) / 64,
                              float(place[i].x_advance) / 64, info[i].cluster});
            pen += float(place[i].x_advance) / 64;
        }
        hb_buffer_destroy(buffer);
    }
    return glyphs;
}

const Letters::Picture& Letters::Find(const Glyph& glyph, float pixels) {
    auto key = std::tuple(glyph.face, glyph.number, int(std::lround(pixels)));
    if (auto known = parts->pictures.find(key); known != parts->pictures.end()) return known->second;
    Picture& picture = parts->pictures[key];
    parts->Size(glyph.face, pixels);
    FT_Face face = parts->faces[size_t(glyph.face)].face;
    if (FT_Load_Glyph(face, glyph.number, FT_LOAD_RENDER) != 0) return picture;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    int width = int(bitmap.width), height = int(bitmap.rows);
    if (parts->x + width + 1 >= SheetSize) parts->x = 1, parts->y += parts->row + 1, parts->row = 0;
    if (parts->y + height + 1 >= SheetSize) {    // full: begin anew; what is shown comes back by itself
        parts->pictures.clear();
        std::fill(parts->pixels.begin(), parts->pixels.end(), 0x00FFFFFF);
        parts->x = parts->y = 1, parts->row = 0;
        return Find(glyph, pixels);
    }
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            parts->pixels[size_t(parts->y + height - 1 - y) * SheetSize + size_t(parts->x + x)] =
                0x00FFFFFF | uint32_t(bitmap.buffer[y * bitmap.pitch + x]) << 24;
    float unit = 1.0f / SheetSize;
    picture.uv = {float(parts->x) * unit, float(parts->y) * unit, float(width) * unit, float(height) * unit};
    picture.size = {width, height};
    picture.offset = {face->glyph->bitmap_left, face->glyph->bitmap_top - height};
    parts->x += width + 1;
    parts->row = std::max(parts->row, height);
    parts->changed = true;
    return picture;
}

std::shared_ptr<Texture> Letters::Sheet() {
    if (std::exchange(parts->changed, false)) parts->sheet->SetPixels(parts->pixels);
    return parts->sheet;
}

std::u32string FromUtf8(std::string_view text) {
    std::u32string letters;
    for (size_t i = 0; i < text.size();) {
        auto lead = uint8_t(text[i]);
        int more = lead < 0x80 ? 0 : lead >= 0xF0 && lead < 0xF5 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC2 ? 1 : -1;
        char32_t letter = more <= 0 ? lead : lead & (0x3F >> more);
        size_t next = i + 1;
        for (int k = 0; k < more; k++, next++) {
            if (next >= text.size() || (uint8_t(text[next]) & 0xC0) != 0x80) {
                more = -1;
                break;
            }
            letter = letter << 6 | (uint8_t(text[next]) & 0x3F);
        }
        letters += more < 0 ? U'\uFFFD' : letter;
        i = next;
    }
    return letters;
}

}  // namespace engine
