#include "cookie/CookieRuleHandler.h"

#include <algorithm>
#include <cmath>

#include "cookie/CluesBox.h"
#include "cookie/CookieController.h"
#include "cookie/StreamPrefs.h"
#include "soundtrack/SoundManager.h"
#include "view/Camera.h"

namespace police {
namespace {

void PlayConnectSound(size_t length) {
    Sounds().PlaySceneSound("CJ05_01糖果连接-" + std::to_string(std::max<size_t>(1, length % 8)));
}

}  // namespace

void CookieRuleHandler::Describe(Type<CookieRuleHandler>& type) {
    type.Needs("map", &CookieRuleHandler::map);
}

// --- The finger ---

void CookieRuleHandler::OnPointerDown(const PointerEvent& event) {
    if (finger != None) return;
    finger = event.id;
    last = event.position;
    MouseDownHandler(event.position);
}

// A quick finger jumps between frames. All cookies on the line between count as touched.
void CookieRuleHandler::OnDrag(const PointerEvent& event) {
    if (event.id != finger) return;
    Vec2 from = std::exchange(last, event.position);
    int steps = int(glm::distance(from, last) / (float(screen.height) * 0.02f)) + 1;
    for (int step = 1; step <= steps; step++) MouseEnterHandler(from + (last - from) * (float(step) / float(steps)));
}

void CookieRuleHandler::OnPointerUp(const PointerEvent& event) {
    if (event.id != finger) return;
    finger = None;
    MouseUpHandler();
}

PiecePtr CookieRuleHandler::RayCast(Vec2 position) const {
    Ray ray = Camera::Main()->RayThrough(position);
    Vec3 at = ray.At(-ray.from.z / ray.direction.z) - Cookie::PlaceOf(0, 0);
    Vec2 cell = glm::round(Vec2(at));
    if (cell.x < 0 || cell.y < 0 || cell.x >= Board::Size || cell.y >= Board::Size) return nullptr;
    // The space between four cookies belongs to none, so that the finger can move diagonally.
    if (!chain.Cookies().empty() && glm::distance(Vec2(at), cell) > 0.44f) return nullptr;
    PiecePtr piece = map->board.Get(int(cell.x), int(cell.y));
    Ref<Cookie> cookie = piece ? map->Get(piece) : nullptr;
    return cookie && !cookie->isMoving ? piece : nullptr;
}

bool CookieRuleHandler::IsBlocked() const {
    Ref<CookieController> controller = CookieController::Instance();
    return controller->isStop || controller->isGameOver || bombActivated;
}

void CookieRuleHandler::MouseDownHandler(Vec2 position) {
    if (IsBlocked()) return;
    PiecePtr cookie = RayCast(position);
    if (!cookie) return;
    CookieController::Instance()->StopTishiCoroutine();
    chain.Enter(cookie, chance);
    for (const PiecePtr& other : map->board.All())
        if (other->type != cookie->type) map->Get(other)->Darken();
    ShowChain();
}

void CookieRuleHandler::MouseEnterHandler(Vec2 position) {
    if (IsBlocked() || chain.Cookies().empty()) return;
    PiecePtr cookie = RayCast(position);
    if (!cookie) return;
    PiecePtr end = chain.LastSelectedCookie();
    Chain::Step step = chain.Enter(cookie, chance);
    if (step == Chain::Step::None) return;
    if (step == Chain::Step::TakenBack) {
        map->Get(end)->Resume();
        lines.back()->Destroy();
        lines.pop_back();
    } else {
        lines.push_back(LineEffect(*end, *cookie));
        if (chain.Length() == 5) DebugBuild::Log("添加加时道具");
        if (chain.Length() == 7) DebugBuild::Log("添加行列消除道具");
        if (chain.HasBomb()) DebugBuild::Log("添加爆炸道具");
    }
    ShowChain();
}

// Shows the props earned so far, and how many cookies the customer still wants.
void CookieRuleHandler::ShowChain() {
    const Pieces& cookies = chain.Cookies();
    map->Get(chain.LastSelectedCookie())->Hightlight();
    PlayConnectSound(cookies.size());
    for (const PiecePtr& cookie : map->board.All()) {
        auto place = std::ranges::find(cookies, cookie);
        if (place != cookies.end()) AddEffect(cookie, size_t(place - cookies.begin()));
        else map->Get(cookie)->CreateEffect(cookie->Daoju);
    }
    if (CookieController::Instance()->isTeach) map->LightLesson(cookies);
    CookieController::Instance()->characters.at(0)->Count(cookies[0]->type, int(cookies.size()));
}

void CookieRuleHandler::AddEffect(const PiecePtr& cookie, size_t index) {
    const CookieEffectType own = cookie->Daoju, earned = chain.EarnedAt(index);
    const bool isOwnSeen = own != CookieEffectType::NoEfeect && earned != CookieEffectType::Bomb;
    map->Get(cookie)->CreateEffect(isOwnSeen ? own : earned);
}

Ref<Object> CookieRuleHandler::LineEffect(const Piece& from, const Piece& to) {
    Vec3 a = Cookie::PlaceOf(from.i, from.j), b = Cookie::PlaceOf(to.i, to.j);
    Ref<Object> line = Place(&CookieDataManager::line, (a + b) / 2.0f, Degrees(std::atan2(b.y - a.y, b.x - a.x)));
    line->SetLocalScale({glm::distance(a, b), 1, 1});
    if (CookieController::Instance()->isTeach) line->SetLayerOfAll(DefaultAdd);    // in front of the dark layer, like its cookies
    return line;
}

// --- Letting go ---

void CookieRuleHandler::LetGo() {
    for (const PiecePtr& cookie : map->board.All()) {
        map->Get(cookie)->Resume();
        map->Get(cookie)->CreateEffect(cookie->Daoju);
    }
    for (Ref<Object> line : std::exchange(lines, {})) line->Destroy();
    chain.Clear();
    if (CookieController::Instance()->isTeach) map->LightLesson({});
}

void CookieRuleHandler::MouseUpHandler() {
    if (chain.Cookies().empty()) return;
    Ref<CookieController> controller = CookieController::Instance();
    Chain made = chain;
    LetGo();
    if (IsBlocked() || !made.IsLongEnough()) controller->characters.at(0)->PlayNanGuo(made.Cookies()[0]->type);
    if (IsBlocked()) return;
    count = made.IsLongEnough() ? 0 : count + 1;
    if (count == 0) EatChain(made);
    if (controller->isTeach) return controller->ShakeCoroutine();
    if (count > 0) controller->StartTishiCoroutine(1);
    else if (isTishi) controller->StartTishiCoroutine(10);
}

void CookieRuleHandler::EatChain(const Chain& eaten) {
    Ref<CookieController> controller = CookieController::Instance();
    if (controller->isTeach) {
        isTishi = true;
        controller->StopTeacher();
    } else if (!map->isGenerate() && ++successCount == 3 && StreamPrefs::FirstTime("THREE"))
        DebugBuild::Log("吃饼干-懂得连线消除操作-第3次主动连线成功");
    map->HideHintLines();
    Meal meal = eaten.Eat(map->board, *map->oven);
    const Bite& bite = meal.bites.at(0);
    Ref<Character> customer = controller->characters.at(0);
    if (customer->IsFedWith(bite.type)) {
        std::vector<Ref<Cookie>> served;
        for (const PiecePtr& cookie : bite.cookies) served.push_back(map->Remove(cookie));
        customer->EatCookies(served);
    } else for (Ref<Character> each : controller->characters) each->PlayKaiXin(bite.type);
    UnNeedCookie(meal);
    if (eaten.HasBomb()) Start(BombEffect(eaten.LastSelectedCookie()));
    else map->Start(map->FillCookie());
}

void CookieRuleHandler::UnNeedCookie(const Meal& meal) {
    for (const PiecePtr& cookie : meal.left) {
        Ref<Cookie> left = map->Show(cookie);
        left->Shake();
        ScaleTo(left->object, Vec3(1.5f), 0.3f);
        ScaleTo(left->object, Vec3(1), 0.3f).After(0.3f);
        bool isTime = cookie->Daoju == CookieEffectType::AddTime;
        if (StreamPrefs::FirstTime(isTime ? "FIVE" : "SEVEN"))
            DebugBuild::Log(std::string("吃饼干-加时道具发现率-首次连线成功") + (isTime ? "5" : "7") + "个物品");
    }
    for (const Bite& bite : meal.bites) {
        CluesBox::Instance()->Check(bite);
        if (bite.prop && bite.prop->Daoju != CookieEffectType::Bomb) RowAndColumnEffect(bite);
        for (const PiecePtr& cookie : bite.cookies)
            if (Ref<Cookie> shown = map->Get(cookie); shown && shown->body->ActiveSelf()) shown->BoomEffect();
        OnEatUnNeedComplete(bite.cookies);
    }
    for (const PiecePtr& cookie : meal.clocks) AddTime(cookie);
    for (const PiecePtr& cookie : meal.melted) HideIceCookie(cookie);
}

void CookieRuleHandler::OnEatUnNeedComplete(const Pieces& cookies) {
    for (const PiecePtr& cookie : cookies) map->Take(cookie);
}

void CookieRuleHandler::HideIceCookie(const PiecePtr& cookie) {
    Ref<Cookie> shown = map->Get(cookie);
    if (!shown) return;
    shown->HideIce();
    shown->CreateEffect(cookie->Daoju);    // the chain may have earned one
}

void CookieRuleHandler::RowAndColumnEffect(const Bite& bite) {
    DebugBuild::Log("deleteList.Count=" + std::to_string(bite.cookies.size()));
    Vec3 middle = Cookie::PlaceOf(2, 2), at = Cookie::PlaceOf(bite.prop->i, bite.prop->j);
    bool isRow = bite.prop->Daoju == CookieEffectType::RowDelete;
    Place(&CookieDataManager::blast, {isRow ? middle.x : at.x, isRow ? at.y : middle.y, -1}, isRow ? 0 : 90);
    Sounds().PlaySceneSound("CJ05_03横向_纵向消除");
}

void CookieRuleHandler::GenerateEfeect(const PiecePtr& cookie) {
    Meal meal;
    map->board.Fire(cookie, meal);
    map->oven->Melt(meal);
    UnNeedCookie(meal);
}

// The cookie's clock flies to the time bar.
void CookieRuleHandler::AddTime(const PiecePtr& cookie) {
    Ref<CookieController> controller = CookieController::Instance();
    Ref<Object> clock = Place(&CookieDataManager::clock, Cookie::PlaceOf(cookie->i, cookie->j) - Vec3(0, 0, 1));
    ScaleTo(clock, Vec3(1.6f), 0.3f);
    MoveTo(clock, controller->EndOfBar(10), 0.6f).After(0.3f).OnComplete(controller.Get(), [controller, clock] {
        controller->AddTime(10.9f);    // 0.9 s have passed during the flight
        Place(&CookieDataManager::clockMark, clock->Position());
    });
    ScaleTo(clock, Vec3(0), 0.3f).After(0.9f).OnComplete(clock.Get(), [clock] { clock->Destroy(); });
}

// --- The bomb ---

Routine CookieRuleHandler::BombEffect(PiecePtr cookie) {
    bombActivated = true;
    Sounds().PlaySceneSound("CJ05_04炸弹出现到离开");
    Ref<Object> bomb = Place(&CookieDataManager::bomb, {3.39f, 8.8f, -1});
    MoveTo(bomb, {3.39f, 0, -1}, 1);
    Start(Boom());
    co_await GameSeconds(1);
    Place(&CookieDataManager::explosion, bomb->Position())->Destroy(GameSeconds(5));
    bomb->Destroy();
    co_await GameSeconds(1);
    AfterBomb(cookie);
}

void CookieRuleHandler::AfterBomb(const PiecePtr& cookie) {
    cookie->Daoju = CookieEffectType::Bomb;
    GenerateEfeect(cookie);
    cookie->Daoju = CookieEffectType::NoEfeect;
    bombActivated = false;
    map->Start(map->FillCookie());
}

// Down the column and along the lowest row to both sides, cookie by cookie.
Routine CookieRuleHandler::Boom() {
    co_await GameSeconds(0.1);
    for (int j = Board::Size - 1; j >= 0; j--)
        if (PiecePtr cookie = map->board.Get(3, j)) {
            map->Get(cookie)->BoomEffect();
            co_await GameSeconds(0.15);
        }
    co_await GameSeconds(0.1);
    for (int way = 0; way < 4; way++) {
        for (int i : {3 - way, 4 + way})
            if (PiecePtr cookie = i < Board::Size ? map->board.Get(i, 0) : nullptr) map->Get(cookie)->BoomEffect();
        co_await GameSeconds(0.1);
    }
}

}  // namespace police
