/*
 * A tapped tab asks its group, which closes the other tabs before it opens that one. The group
 * enters itself in its tabs when it is created; a tab without a group ignores taps. Opening
 * actions run once the page is active, closing actions before it is hidden.
 */
#include "ui/common/widgets/TabGroup.h"

#include "core/kinds/TutorialState.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(TabButton, "Button")
COMPONENT(TabGroup)

void TabButton::OnStarted() {
    Object().Get<Button>()->AddListener(*this, [this] {
        if (m_group) m_group->Open(*this);
    });
}

void TabButton::Open() {
    tabPage->SetActive(true);
    for (const Action& action : onTabOpen) action();
}

void TabButton::Close() {
    for (const Action& action : onTabClose) action();
    tabPage->SetActive(false);
}

void TabGroup::OnCreated() {
    for (const Ref<TabButton>& tab : tabButtons) {
        tab->m_group = this;
        if (tab->tabPage->IsSelfActive()) {
            // With several active pages the last one counts as the active tab.
            m_activeTab = tab;
        } else {
            // Runs the closing actions even though the page is hidden already.
            tab->Close();
        }
    }
}

void TabGroup::Open(TabButton& tab) {
    // The first race's result is to be left the way that the tutorial has.
    if (System<PlayerStatus>().tutorialState == TutorialState::FIRSTRACE_END) return;
    for (const Ref<TabButton>& other : tabButtons) {
        if (other.Get() != &tab) other->Close();
    }
    m_activeTab = tab;
    tab.Open();
}

} // namespace torvane
