#include "ui/common/BackButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(BackButton, "Rectangle")

bool BackButton::IsInReach() const {
    const Vector2 middle = Object().Get<Rectangle>()->ScreenRect().Center();
    const auto there = System<UserInterface>().GetPointer().ObjectsAt(middle);
    return !there.empty() && (there.front() == &Object() || there.front()->IsBelow(Object()));
}

void BackButton::Key::BeginFrame() {
    World& world = World::Current();
    if (!world.input.WentDown(torvane::Key::Escape)) return;
    const auto buttons = world.FindAll<BackButton>();
    const auto foremost = std::ranges::find_if(buttons, &BackButton::IsInReach);
    if (foremost != buttons.end()) (*foremost)->Object().Get<Button>()->Click();
}

} // namespace torvane
