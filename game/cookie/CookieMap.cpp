#include "cookie/CookieMap.h"

#include <algorithm>

#include "cookie/CookieController.h"
#include "cookie/CookieRuleHandler.h"
#include "memory/CaseState.h"
#include "soundtrack/SoundManager.h"

namespace police {

constexpr const char* Landing = "CJ05_13糖果落下与其他糖果接触";

void CookieMap::Describe(Type<CookieMap>& type) {
    type.Needs("kaoXiang", &CookieMap::kaoXiang);
    type.Needs("successMask", &CookieMap::successMask);
    type.Method<&CookieMap::ShakeCookies>("ShakeCookies");
    type.Method<&CookieMap::GenerateThreeVerticalCookies>("GenerateThreeVerticalCookies");
}

Ref<Cookie> CookieMap::Get(const PiecePtr& cookie) const {
    auto found = cookies.find(cookie);
    return found == cookies.end() ? nullptr : found->second;
}

void CookieMap::Set(const PiecePtr& cookie, int i, int j) {
    if (PiecePtr old = board.Get(i, j)) {
        DebugBuild::LogError(fmt::format("({},{})已经有方块。", i, j));
        Take(old);
    }
    board.Set(cookie, i, j);
}

Ref<Cookie> CookieMap::Show(const PiecePtr& piece) {
    Ref<Cookie> cookie = CookieDataManager::Instance()->GetCookiePfByType(piece->type)->Make(object)->Get<Cookie>();
    cookie->piece = piece;
    cookie->ice->SetActive(piece->isIceEffect);
    cookie->CreateEffect(piece->Daoju);
    cookie->SetPosition();
    return cookies[piece] = cookie;
}

Ref<Cookie> CookieMap::Remove(const PiecePtr& piece) {
    Ref<Cookie> cookie = Get(piece);
    cookies.erase(piece);
    return cookie;
}

void CookieMap::Take(const PiecePtr& piece) {
    if (Ref<Cookie> cookie = Remove(piece)) cookie->object->Destroy();
}

// --- Filling up ---

void CookieMap::SortAndGetMissing() {
    size_t before = MoveCookies.size();
    missing = board.SortAndGetMissing(MoveCookies);
    for (size_t i = before; i < MoveCookies.size(); i++)
        if (Ref<Cookie> cookie = Get(MoveCookies[i])) cookie->isMoving = true;
}

void CookieMap::MoveToEmpty() {
    for (const PiecePtr& piece : std::exchange(MoveCookies, {}))
        if (Ref<Cookie> cookie = Get(piece)) cookie->Move(0.3f, 0.1f * float(piece->i));
}

void CookieMap::FillEmptySpots() {
    bool isFirst = ++count == 1;
    oven->CheckAndGenerateChanceTable(CookieController::Instance()->characters.at(0)->CurrentCookieType());
    ScaleTo(kaoXiang, {1, 1.3f, 1}, 0.1f);
    ScaleTo(kaoXiang, Vec3(1), 0.8f).With(Ease::BackOut).After(0.1f);
    for (int i = 0; i < Board::Size; i++)
        for (int k = 0; k < missing[size_t(i)]; k++) {
            PiecePtr piece = oven->CreateCookie();
            Set(piece, i, Board::Size - 1 - k);
            Ref<Cookie> cookie = Show(piece);
            if (isFirst) cookie->Drop(0.8f, 0.2f * float(i), k == 0 ? Landing : "");    // one sound for a whole column
            else cookie->Drop(0.6f, 0.1f * float(k), Landing);
        }
}

void CookieMap::Fill() {
    SortAndGetMissing();
    MoveToEmpty();
    FillEmptySpots();
}

void CookieMap::FillBoard() {
    for (Fill(); !IsEffectiveMap(false); Fill()) Clear();
}

Routine CookieMap::FillCookie() {
    SortAndGetMissing();
    co_await GameSeconds(0.5);
    FillBoard();
}

void CookieMap::Clear() {
    CookieController::Instance()->cookieRuleHandler->LetGo();
    for (const PiecePtr& cookie : board.All()) {
        board.Remove(*cookie);
        Take(cookie);
    }
}

// --- Hints ---

bool CookieMap::IsEffectiveMap(bool isTishi) {
    Pieces chain = board.FindChain(oven->types);
    if (chain.empty()) return false;
    if (isTishi)
        for (const PiecePtr& cookie : chain) Get(cookie)->Shake();
    Ref<CookieController> controller = CookieController::Instance();
    if (!controller->isTeach && controller->cookieRuleHandler->count >= 3 && !isGenerate())
        for (size_t i : {1u, 2u}) line.push_back(CookieRuleHandler::LineEffect(*chain[0], *chain[i]));
    return true;
}

void CookieMap::ShakeCookies() {
    for (const PiecePtr& cookie : board.All()) Get(cookie)->Shake();
}

void CookieMap::HideHintLines() {
    for (Ref<Object> part : std::exchange(line, {})) part->Destroy();
}

// --- The tutorial ---

static CookieType Wanted() { return CookieController::Instance()->characters.at(0)->CurrentCookieType(); }

void CookieMap::GenerateThreeCookies() { Generate(Wanted(), {{{1, 3}, {2, 2}, {3, 1}}}); }
void CookieMap::GenerateThreeVerticalCookies() { Generate(Wanted(), {{{2, 3}, {2, 2}, {2, 1}}}); }
void CookieMap::GenerateThreeCookies2() { Generate(CookieType::Purple, {{{2, 3}, {3, 3}, {3, 2}}}); }

void CookieMap::Generate(CookieType type, std::array<std::pair<int, int>, 3> cells) {
    for (size_t n = 0; n < cells.size(); n++) {
        auto [i, j] = cells[n];
        if (PiecePtr old = board.Get(i, j)) {
            board.Remove(*old);
            Take(old);
        }
        threeCookies[n] = oven->CreateCookie(type);
        Set(threeCookies[n], i, j);
        Show(threeCookies[n])->object->SetLayerOfAll(DefaultAdd);
    }
}

void CookieMap::LightLesson(const Pieces& linked) {
    for (const PiecePtr& piece : board.All()) {
        bool isLit = std::ranges::count(threeCookies, piece) || std::ranges::count(linked, piece);
        Get(piece)->object->SetLayerOfAll(isLit ? DefaultAdd : Default);
    }
}

void CookieMap::LowerThreeCookies() {
    for (const PiecePtr& piece : threeCookies)
        if (Ref<Cookie> cookie = Get(piece)) cookie->object->SetLayerOfAll(Default);
}

// --- The end of a game that is won ---

void CookieMap::Thaw() {
    oven->createIce = CreateIce(LevelType::Easy);    // nothing freezes from now on
    for (const PiecePtr& piece : board.All()) {
        piece->isIceEffect = false;
        Get(piece)->HideIce();
    }
}

Routine CookieMap::GetPosition() {
    co_await GameSeconds(2);
    Pieces plain = board.All();
    std::erase_if(plain, [](const PiecePtr& cookie) { return cookie->Daoju != CookieEffectType::NoEfeect; });
    chance.Shuffle(plain);
    plain.resize(std::min<size_t>(plain.size(), 10));
    successMask->SetActive(true);
    for (const PiecePtr& piece : plain) {
        Ref<Cookie> cookie = Get(piece);
        Ref<Object> trail = Place(&CookieDataManager::trail, CookieController::Instance()->glow->Position());
        MoveTo(trail, cookie->object->Position() - Vec3(0, 0, 1), 0.15f);
        co_await GameSeconds(0.15);
        trail->Destroy(GameSeconds(0.5));
        piece->Daoju = chance.Range(0, 2) ? CookieEffectType::ColumnDelete : CookieEffectType::RowDelete;
        cookie->CreateEffect(piece->Daoju);
    }
    co_await GenerateRowAndColumnEffect();
}

Routine CookieMap::GenerateRowAndColumnEffect() {
    Ref<CookieController> controller = CookieController::Instance();
    auto next = [this] {
        Pieces armed = board.All();
        std::erase_if(armed, [](const PiecePtr& cookie) { return cookie->Daoju <= CookieEffectType::AddTime; });
        return armed.empty() ? nullptr : armed[0];
    };
    while (PiecePtr cookie = next()) {
        co_await GameSeconds(1);
        controller->cookieRuleHandler->GenerateEfeect(cookie);
        Fill();
    }
    co_await GameSeconds(2);
    controller->Success();
    successMask->SetActive(false);
}

}  // namespace police
