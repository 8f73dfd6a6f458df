/*
 * Answers from the list of active screens what lies over the home. Enabling a screen lists it and,
 * unless it shows a scene, holds the cameras off; disabling undoes both.
 */
#include "ui/common/CoversHome.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/TouchArea.h"

namespace torvane {

COMPONENT(CoversHome, "TouchArea")

void CoversHome::CloseAll() {
    const std::vector<CoversHome*>& open = ActiveList<CoversHome>::Current();
    // Closing a screen changes the list through OnDisabled, so the loop needs a copy; its Refs are
    // checked in case closing one screen removes another.
    for (const Ref<CoversHome>& screen : std::vector<Ref<CoversHome>>(open.begin(), open.end())) {
        if (screen && !screen->showsScene) screen->Object().SetActive(false);
    }
}

int CoversHome::CountHiding() {
    const std::vector<CoversHome*>& open = ActiveList<CoversHome>::Current();
    return static_cast<int>(std::ranges::count(open, false, &CoversHome::showsScene));
}

// A part inside a CoversHome doesn't count as hidden, whatever else is open.
bool CoversHome::IsHiding(const SceneObject& part) { return !part.GetAbove<CoversHome>() && CountHiding() > 0; }

bool CoversHome::IsKeepingGains() {
    return std::ranges::any_of(ActiveList<CoversHome>::Current(), &CoversHome::keepsGains);
}

void CoversHome::OnCreated() { Object().Get<TouchArea>()->catchesTouches = !showsScene; }

void CoversHome::OnEnabled() {
    Listed::OnEnabled();
    if (!showsScene) m_camerasOff.emplace();
}

void CoversHome::OnDisabled() {
    Listed::OnDisabled();
    m_camerasOff.reset();
}

} // namespace torvane
