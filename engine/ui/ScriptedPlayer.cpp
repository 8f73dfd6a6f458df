/*
 * Finds a pixel where a named control can be pressed and sends simulated fingers and keys there.
 * ReachOf looks up the active objects of that name, then splits: what has a Rectangle is tested
 * for groups, lists and covering widgets, what has none by its collider and the cameras. The
 * outcome is a pixel, a list to push, or an obstacle in words; Press taps, drags the list or lets
 * a frame pass accordingly, and looks again until its time is up. It runs on World::Current(),
 * whose frames it advances itself.
 */
#include "engine/ui/ScriptedPlayer.h"

#include "engine/base/Format.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/SceneTouches.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UserInterface.h"

#include <optional>

namespace torvane {
namespace {

// A way to press a control, or what keeps the player from it.
struct Reach {
    // Set when the control can be pressed; the obstacle is then empty, and CanPress relies on
    // that.
    std::optional<Vector2> pixel;
    std::string obstacle;
    // The list that hides it, and how far a finger has to push that.
    const ScrollView* list = nullptr;
    Vector2 way;
};

// Whether the objects of that path, "Panel/Close", stand above it in this order, with others between them.
bool IsBelowPath(const SceneObject& object, std::string_view path) {
    // Goes up and strikes the last name off the path at each match: for "Panel/Close" it first
    // seeks a "Close", then a "Panel" above that. An empty path matches at once. Without a slash
    // npos + 1 wraps to 0, so substr yields the whole name.
    for (const SceneObject* above = object.Parent(); above && !path.empty(); above = above->Parent()) {
        const size_t slash = path.rfind('/');
        if (above->Name() == path.substr(slash + 1)) path = path.substr(0, slash == path.npos ? 0 : slash);
    }
    return path.empty();
}

std::vector<const SceneObject*> ObjectsNamed(std::string_view path, SceneObject::Including including) {
    const size_t slash = path.rfind('/');
    const std::string_view name = path.substr(slash + 1);
    const std::string_view above = path.substr(0, slash == path.npos ? 0 : slash);
    std::vector<const SceneObject*> found;
    World::Current().scenes.VisitObjects(including, [&](const SceneObject& object) {
        if (object.Name() == name && IsBelowPath(object, above)) found.push_back(&object);
        return false;
    });
    return found;
}

template <class... Controls>
bool IsDisabled(const SceneObject& object) {
    const auto isOff = [](const auto* control) { return control && !control->isInteractable; };
    return (isOff(object.Get<Controls>()) || ...);
}

std::string WhatCloses(const SceneObject& control) {
    constexpr float kLeastOpacity = 0.1f;
    if (IsDisabled<Button, Toggle, Slider, TextInput>(control)) return "it is disabled";
    float alpha = 1;
    for (const SceneObject* at = &control; at; at = at->Parent()) {
        const auto* group = at->Get<CanvasGroup>();
        if (!group) continue;
        if (!group->isInteractable || !group->blocksTouches) return "\"" + at->Name() + "\" takes no touches";
        // Opacities multiply on the way up: two groups at 0.3 make 0.09, below 0.1, and the outer
        // one gets named.
        alpha *= group->alpha;
        if (alpha < kLeastOpacity) return "\"" + at->Name() + "\" is invisible";
    }
    return {};
}

std::string WhoCovers(const SceneObject& front) {
    const SceneObject* root = &front;
    while (root->Parent()) root = root->Parent();
    return Format("\"{0}\" of \"{1}\" covers it", front.Name(), root->Name());
}

const Pointer& CurrentPointer() { return System<UserInterface>().GetPointer(); }

// Aims at the collider's own position and nowhere beside it. Cameras that draw into a target, or
// have the place behind them or outside their picture, are passed over. A widget in front ends the
// search, while another collider in front still lets the next camera try.
Reach ReachInScene(const SceneObject& object) {
    const auto* collider = object.GetBelow<Collider>();
    if (!collider) return {{}, "it can't be touched"};
    std::string obstacle = "no camera shows it";
    for (const Camera* camera : ActiveList<Camera>::Current()) {
        const Vector3 place = camera->WorldToScreen(collider->Place().position);
        const Vector2 pixel{place.x, place.y};
        if (camera->target || place.z <= 0 || !camera->PixelRect().Contains(pixel)) continue;
        if (const SceneObject* widget = CurrentPointer().ObjectAt(pixel)) return {{}, WhoCovers(*widget)};
        const auto hit = SceneTouches::HitAt(pixel);
        if (hit && (hit->collider == collider || hit->collider->Object().IsBelow(object))) return {pixel, {}};
        if (hit) obstacle = WhoCovers(hit->collider->Object());
    }
    return {{}, std::move(obstacle)};
}

// A list shows a part of what it holds.
Reach ScrollTo(const Rectangle& rectangle) {
    const ScrollView* list = rectangle.Object().GetAbove<ScrollView>();
    if (!list) return {};
    const Rect view = list->Object().Get<Rectangle>()->ScreenRect();
    const Vector2 center = rectangle.ScreenRect().Center();
    // The centre decides: a half hidden row with its centre in view needs no push. A Reach without
    // a list tells ReachOf to go on with its own tests.
    if (view.Contains(center)) return {};
    // No further than a finger gets within the list.
    const Vector2 most = view.Size() * 0.4f;
    // The finger starts at the list's centre, so 0.4 of its size keeps it inside. With a view 400
    // high and a row 1000 below its centre it pushes 160 up, and Press has to come back for the
    // rest.
    const Vector2 way = view.Center() - center;
    return {{},
            "\"" + list->Object().Name() + "\" can't be scrolled to it",
            list,
            {list->isHorizontal ? std::clamp(way.x, -most.x, most.x) : 0,
             list->isVertical ? std::clamp(way.y, -most.y, most.y) : 0}};
}

Reach ReachOf(const SceneObject& control) {
    const auto* rectangle = control.Get<Rectangle>();
    if (!rectangle) return ReachInScene(control);
    // Checked before the list, so that a disabled control is reported at once and not scrolled to.
    if (std::string closed = WhatCloses(control); !closed.empty()) return {{}, std::move(closed)};
    if (Reach scroll = ScrollTo(*rectangle); scroll.list) return scroll;
    const Rect screen{0, 0, World::Current().screen.Size().x, World::Current().screen.Size().y};
    std::string obstacle = "it lies outside of the screen";
    // What is partly covered can be pressed beside that.
    for (const Vector2 share : {Vector2{0.5f, 0.5f}, {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}}) {
        const Rect& area = rectangle->LocalRect();
        const Vector2 pixel = rectangle->ToScreen(area.Low() + area.Size() * share);
        if (!screen.Contains(pixel)) continue;
        const SceneObject* front = CurrentPointer().ObjectAt(pixel);
        if (front && (front == &control || front->IsBelow(control))) return {pixel, {}};
        obstacle = front ? WhoCovers(*front) : "it catches no touches there";
    }
    return {{}, std::move(obstacle)};
}

Reach ReachOf(std::string_view path) {
    Reach reach{{}, "it isn't shown"};
    for (const SceneObject* control : ObjectsNamed(path, SceneObject::Including::Active)) {
        // The first one that can be pressed wins. If none can, the last one tried sets the
        // obstacle and the list to push.
        reach = ReachOf(*control);
        if (reach.pixel) break;
    }
    return reach;
}

bool IsPartOf(const SceneObject& object, std::string_view name) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (at->Name() == name) return true;
    }
    return false;
}

[[noreturn]] void Fail(std::string_view control, double seconds, const std::string& obstacle) {
    // Inactive objects are searched too, to tell a hidden control from a name that doesn't exist.
    const bool isThere = !ObjectsNamed(control, SceneObject::Including::Inactive).empty();
    throw std::runtime_error(
        Format("\"{0}\" can't be pressed for {1} s: {2}", control, seconds, isThere ? obstacle : "it isn't there"));
}

} // namespace

void ScriptedPlayer::Press(std::string_view control, double seconds) {
    const Clock& clock = World::Current().clock;
    const double end = clock.UnscaledTime() + seconds;
    Reach reach = ReachOf(control);
    // A pixel that FirstLook is on makes Press wait, but once the time is up it is tapped all the
    // same; only a missing pixel fails.
    const auto isTooEarly = [&] { return reach.pixel && System<FirstLook>().IsOn(*reach.pixel); };
    while ((!reach.pixel || isTooEarly()) && clock.UnscaledTime() < end) {
        if (reach.list) {
            Drag(reach.list->Object().Get<Rectangle>()->ScreenRect().Center(), reach.way);
        } else {
            World::Current().Advance(kFrame);
        }
        reach = ReachOf(control);
    }
    if (!reach.pixel) Fail(control, seconds, reach.obstacle);
    Tap(*reach.pixel);
}

void ScriptedPlayer::Await(std::string_view control, double seconds) {
    // Unlike Press this doesn't scroll, so a control that stays out of its list's view runs into
    // the failure.
    for (double time = 0; !CanPress(control); time += kFrame) {
        if (time >= seconds) Fail(control, seconds, Obstacle(control));
        World::Current().Advance(kFrame);
    }
}

bool ScriptedPlayer::TryPress(std::string_view control) {
    // This doesn't ask FirstLook, so the Press that follows may still let frames pass.
    if (!CanPress(control)) return false;
    Press(control);
    return true;
}

std::string ScriptedPlayer::Obstacle(std::string_view control) const { return ReachOf(control).obstacle; }

void ScriptedPlayer::WaitUntil(const std::function<bool()>& condition, std::string_view what, double seconds) {
    for (double time = 0; !condition(); time += kFrame) {
        if (time >= seconds) throw std::runtime_error(Format("{0} hasn't come for {1} s", what, seconds));
        World::Current().Advance(kFrame);
    }
}

void ScriptedPlayer::Tap(Vector2 pixel) {
    World& world = World::Current();
    world.input.Press(pixel);
    world.Advance(kFrame);
    world.input.Release(pixel);
    world.Advance(kFrame);
}

void ScriptedPlayer::Drag(Vector2 from, Vector2 way, bool isFlick) {
    constexpr int kSteps = 5;
    constexpr double kRest = 0.4;
    World& world = World::Current();
    world.input.Press(from);
    world.Advance(kFrame);
    for (int step = 1; step <= kSteps; ++step) {
        world.input.Move(from + way * (static_cast<float>(step) / kSteps));
        world.Advance(kFrame);
    }
    // While the finger rests, a ScrollView's speed falls to 0.65 of itself a frame, so after some
    // 20 frames hardly any is left and the list stays about where it was pushed.
    if (!isFlick) world.AdvanceFor(kRest, kFrame);
    world.input.Release(from + way);
    world.Advance(kFrame);
}

void ScriptedPlayer::PressBack() {
    World& world = World::Current();
    world.input.PressKey(Key::Escape);
    world.Advance(kFrame);
    world.input.ReleaseKey(Key::Escape);
    world.Advance(kFrame);
}

void ScriptedPlayer::PlayAtRandom(int32_t seed, double seconds) {
    constexpr float kLongestPause = 0.6f;
    Random random(seed);
    const double end = World::Current().clock.UnscaledTime() + seconds;
    while (World::Current().clock.UnscaledTime() < end && !World::Current().IsQuitting()) {
        ActAtRandom(random);
        World::Current().AdvanceFor(random.Range(0.0f, kLongestPause), kFrame);
    }
}

// Nothing in the game works any more once it has been told to end.
void ScriptedPlayer::TapUnlessItQuits(Vector2 pixel) {
    const SceneObject* widget = CurrentPointer().ObjectAt(pixel);
    if (!widget || !IsPartOf(*widget, "Quit")) Tap(pixel);
}

void ScriptedPlayer::ActAtRandom(Random& random) {
    const Vector2 size = World::Current().screen.Size();
    const auto anywhere = [&] { return Vector2{random.Range(0.0f, size.x), random.Range(0.0f, size.y)}; };
    const int act = random.Range(0, 10);
    // 0 is the back key, 1 and 2 drag, 3 to 5 tap anywhere, and from 6 on a button is picked, or
    // anywhere again if there is none.
    if (act == 0) return PressBack();
    if (act < 3) {
        const Vector2 from = anywhere();
        return Drag(from, anywhere() - from, random.Range(0, 2) == 0);
    }
    const std::vector<Button*> buttons = World::Current().FindAll<Button>();
    if (act < 6 || buttons.empty()) return TapUnlessItQuits(anywhere());
    const Button& button = *random.Pick(buttons);
    // The button may be covered or off the screen; whatever lies at its centre gets the tap.
    TapUnlessItQuits(button.Object().Get<Rectangle>()->ScreenRect().Center());
}

} // namespace torvane
