#include "engine/ui/ScriptedPlayer.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UserInterface.h"

#include <optional>

namespace torvane {
namespace {

// A way to press a control, or what keeps the player from it.
struct Reach {
    std::optional<Vector2> pixel;
    std::string obstacle;
};

bool HasPath(const SceneObject& object, std::string_view path) {
    const size_t slash = path.rfind('/');
    if (slash == path.npos) return object.Name() == path;
    if (object.Name() != path.substr(slash + 1)) return false;
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
        if (HasPath(*above, path.substr(0, slash))) return true;
    }
    return false;
}

std::vector<SceneObject*> ObjectsNamed(std::string_view path, SceneObject::Including including) {
    std::vector<SceneObject*> found;
    World::Current().scenes.VisitObjects(including, [&](const SceneObject& object) {
        if (HasPath(object, path)) found.push_back(const_cast<SceneObject*>(&object));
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
        alpha *= group->alpha;
        if (alpha < kLeastOpacity) return "\"" + at->Name() + "\" is invisible";
    }
    return {};
}

Reach ReachOf(const SceneObject& control) {
    const auto* rectangle = control.Get<Rectangle>();
    if (!rectangle) return {{}, "it is no part of a screen"};
    if (std::string closed = WhatCloses(control); !closed.empty()) return {{}, std::move(closed)};
    const Rect screen{0, 0, World::Current().screen.Size().x, World::Current().screen.Size().y};
    const Pointer& pointer = World::Current().System<UserInterface>().GetPointer();
    std::string obstacle = "it lies outside of the screen";
    // What is partly covered can be pressed beside that.
    for (const Vector2 share : {Vector2{0.5f, 0.5f}, {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}}) {
        const Rect& area = rectangle->LocalRect();
        const Vector2 pixel = rectangle->ToScreen(area.Low() + area.Size() * share);
        if (!screen.Contains(pixel)) continue;
        const std::vector<SceneObject*> objects = pointer.ObjectsAt(pixel);
        if (objects.empty()) {
            obstacle = "it catches no touches there";
            continue;
        }
        const SceneObject& front = *objects.front();
        if (&front == &control || front.IsBelow(control)) return {pixel, {}};
        const SceneObject* root = &front;
        while (root->Parent()) root = root->Parent();
        obstacle = Format("\"{0}\" of \"{1}\" covers it", front.Name(), root->Name());
    }
    return {{}, std::move(obstacle)};
}

Reach ReachOf(std::string_view path) {
    Reach reach{{}, "it isn't there"};
    if (!ObjectsNamed(path, SceneObject::Including::Inactive).empty()) reach.obstacle = "it isn't shown";
    for (const SceneObject* control : ObjectsNamed(path, SceneObject::Including::Active)) {
        reach = ReachOf(*control);
        if (reach.pixel) break;
    }
    return reach;
}

} // namespace

void ScriptedPlayer::Press(std::string_view control, double seconds) {
    Reach reach = ReachOf(control);
    for (double time = 0; !reach.pixel && time < seconds; time += kFrame) {
        World::Current().Advance(kFrame);
        reach = ReachOf(control);
    }
    if (!reach.pixel) {
        throw std::runtime_error(Format("\"{0}\" can't be pressed for {1} s: {2}", control, seconds, reach.obstacle));
    }
    Tap(*reach.pixel);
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

void ScriptedPlayer::ActAtRandom(Random& random) {
    const Vector2 size = World::Current().screen.Size();
    const auto anywhere = [&] { return Vector2{random.Range(0.0f, size.x), random.Range(0.0f, size.y)}; };
    const int act = random.Range(0, 10);
    if (act == 0) return PressBack();
    if (act < 3) {
        const Vector2 from = anywhere();
        return Drag(from, anywhere() - from, random.Range(0, 2) == 0);
    }
    const std::vector<Button*> buttons = World::Current().FindAll<Button>();
    if (act < 6 || buttons.empty()) return Tap(anywhere());
    const Button& button = *buttons[static_cast<size_t>(random.Range(0, static_cast<int32_t>(buttons.size())))];
    Tap(button.Object().Get<Rectangle>()->ScreenRect().Center());
}

} // namespace torvane
