/*
 * Fills the tray, takes the customers' orders, hands over finished chains and runs the countdown.
 * `Cubes` is the shared state: Drop enters a cookie as soon as it starts to fall, and Serve
 * empties the slots, which are then refilled through Drop and CreateCookies. `isBegin` becomes
 * true after the tray has been filled and both orders exist; the clock and the finger input wait
 * for it.
 */
#include "trials/Controller.h"

#include "world/Clocks.h"

namespace police {

void Controller::Describe(Type<Controller>& type) {
    type.Order(-1);    // before the components that look for it
    type.Needs("Cube", &Controller::Cube);
    type.Needs("kaoXiang", &Controller::kaoXiang);
    type.Needs("customers", &Controller::customers);
    type.Needs("imageTime", &Controller::imageTime);
    type.Field("t", &Controller::t);
    type.Field("isBegin", &Controller::isBegin);
    // Names for the fields of each customer.
    struct Names { size_t who; const char *color, *bubble, *number; };
    // The getters copy `who`, because `names` is gone when they are called. Both colour names
    // return the same list.
    for (const Names& names : {Names{0, "zkColor", "bgZk", "numZk"}, Names{1, "yzColor", "bgYz", "numYz"}}) {
        type.Property(names.color, [](Controller&) { return CookieDataManager::Instance()->cookiesPfs; });
        type.Property(names.bubble, [who = names.who](Controller& game) { return game.customers.at(who)->bg; });
        type.Property(names.number, [who = names.who](Controller& game) { return game.customers.at(who)->num; });
    }
}

void Controller::OnFirstFrame() {
    // The order of the prefabs fixes what each customer's `index` means, so this list comes first.
    for (const auto& cookie : CookieDataManager::Instance()->cookiesPfs)
        orders.colors.push_back(cookie->root->Get<Cookie>()->type);
    for (size_t i : {0u, 1u}) orders.index[i] = customers.at(i)->index;
    orders.Begin(chance);
    for (const Ref<Customer>& customer : customers) customer->Get<Animator>()->SetBool("begin", true);
    Start(Fall());
}

static void Tell(int made, int count) {
    DebugBuild::Log("产生下一个饼干");
    DebugBuild::Log("n" + std::to_string(made));
    DebugBuild::Log("COUNT" + std::to_string(count));
}

Routine Controller::Fall() {
    kaoXiang->SetBool("begin", true);
    // One cookie per frame, column by column from below: n = Size is column 1, row 0. It does not
    // wait for the landings.
    for (int n = 0; n < Size * Size; n++) {
        Bake(n / Size, n % Size, 0.5f);
        Tell(n + 1, Size * Size);
        co_await NextFrame();
    }
    kaoXiang->SetBool("begin", false);
    // The orders must exist before `isBegin` allows a chain to be served, because Eat removes what
    // Ask has put in the bubble.
    for (size_t i : {0u, 1u}) Ask(i);
    isBegin = true;
}

void Controller::Ask(size_t customer) { customers[customer]->Ask(orders.wanted[customer], Orders::Number(chance)); }

Ref<Cookie> Controller::Drop(CookieType type, int X, int Y, float seconds) {
    Ref<Cookie> cookie = CookieDataManager::Instance()->GetCookiePfByType(type)->Make(Cube.Get())->Get<Cookie>();
    cookie->piece = std::make_shared<Piece>(Piece{.type = type, .i = X, .j = Y});
    // Until the landing, the cookie can't be picked by the finger, and the routines that refill
    // the tray wait for this flag.
    cookie->isMoving = true;
    cookie->object->SetLocalPosition({PlaceOf(X, Y).x, 6.19f, 0});
    MoveLocalTo(cookie->object, PlaceOf(X, Y), seconds).OnComplete(cookie.Get(), [cookie] {
        cookie->isMoving = false;
        cookie->Get<Animator>()->SetTrigger("dropshake");
    });
    // Overwrites the slot without destroying an earlier cookie, so callers pass an empty one.
    return Cubes[size_t(X)][size_t(Y)] = cookie;
}

Ref<Cookie> Controller::Bake(int X, int Y, float seconds) { return Drop(orders.Bake(chance), X, Y, seconds); }

// `count` must be at least 1, since the wait at the end uses the last cookie, and Y + count must
// not exceed Size.
Routine Controller::CreateCookies(int count, int X, int Y) {
    Ref<Cookie> last;
    for (int i = 0; i < count; i++) {
        last = Bake(X, Y + i, 0.3f);
        Tell(i + 1, count);
        DebugBuild::Log("移动到指定位置" + std::to_string(i));
    }
    DebugBuild::Log("饼干还没移动到指定位置，继续等待");
    // All start in the same frame, from the same height and with the same duration, so waiting for
    // the last one is enough.
    co_await Until([last] { return !last->isMoving; });
    DebugBuild::Log("方块下落结束");
}

void Controller::Serve(const Pieces& cookies) {
    const CookieType type = cookies.at(0)->type;
    // The value customers.size() stands for "nobody wants them".
    const size_t who = type == orders.wanted[0] ? 0 : type == orders.wanted[1] ? 1 : customers.size();
    const Vec3 to = who < customers.size() ? customers[who]->mouth->Position() : Vec3(2, 10, 0);
    for (const PiecePtr& piece : cookies) {
        // Empties the slot but keeps the object, which still has to fly. The caller destroys it
        // later.
        Ref<Object> cookie = std::exchange(Cubes[size_t(piece->i)][size_t(piece->j)], nullptr)->object;
        MoveTo(cookie, to, 0.3f);
        ScaleTo(cookie, Vec3(0.7f), 0.3f);
    }
    if (who == customers.size() || !customers[who]->Eat(int(cookies.size()))) return;
    // Ask reads `orders.wanted`, so the order is renewed first.
    orders.Renew(who, chance);
    Ask(who);
}

void Controller::OnFrame() {
    if (!isBegin || t <= 0) return;
    t -= clocks.frame;
    // A full bar is 60 seconds: t = 45 gives 0.75. The clamp catches the last frame, in which t
    // can drop below 0.
    imageTime->SetLocalScale({Clamp01(t / 60), 1, 1});
}

}  // namespace police
