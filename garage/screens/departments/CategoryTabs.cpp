/*
 * Keeps the tabs' states and the marks for what is new. The locks live in the tabs themselves:
 * Open sets them and SelectCategory reads them, so Open has to come first. The marks live in the
 * stored settings, where 1 means new, so HasNews and PutOut work without any tabs.
 */
#include "garage/screens/departments/CategoryTabs.h"

#include "core/kinds/CarCategories.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(CategoryTabs)

namespace {

using enum GRController::GroupState;

bool IsNew(const std::string& newsKey, int32_t category) {
    return System<Settings>().GetInt(newsKey + std::to_string(category)) == 1;
}

} // namespace

bool CategoryTabs::HasNews(const std::string& newsKey) {
    for (int32_t category = 0; category < kCarCategories; ++category) {
        if (IsNew(newsKey, category)) return true;
    }
    return false;
}

void CategoryTabs::OnCreated() {
    for (size_t i = 0; i < tabs.size(); ++i) {
        tabs[i]->Object().Get<Button>()->AddListener(*this, [this, i] { chosen(static_cast<int32_t>(i)); });
    }
}

void CategoryTabs::Open(const std::set<int32_t>& openCategories) {
    for (size_t i = 0; i < tabs.size(); ++i) {
        // This takes away an earlier selection as well, so SelectCategory has to follow.
        tabs[i]->SetGroupState(openCategories.contains(static_cast<int32_t>(i)) ? Unselected : Locked);
    }
}

void CategoryTabs::PutOut(const std::string& newsKey, int32_t category) {
    // Every selection comes through here; settings are saved only if there was a mark.
    if (!IsNew(newsKey, category)) return;
    System<Settings>().SetInt(newsKey + std::to_string(category), 0);
    System<Settings>().Save();
}

int32_t CategoryTabs::SelectCategory(int32_t category) {
    auto place = static_cast<size_t>(category);
    const bool isLocked = tabs.at(place)->GetGroupState() == Locked;
    if (isLocked) {
        const auto isClosed = [](const Ref<GRController>& tab) { return tab->GetGroupState() == Locked; };
        // With 0 to 2 open, 3 locked and 4 open, asking for a locked 5 gives 2, not 4. If 0 is
        // locked, the answer is 0.
        place = static_cast<size_t>(std::ranges::find_if(tabs, isClosed) - tabs.begin());
        if (place > 0) --place;
    }
    for (size_t i = 0; i < tabs.size(); ++i) {
        if (tabs[i]->GetGroupState() != Locked) tabs[i]->SetGroupState(i == place ? Selected : Unselected);
    }
    // A locked category keeps its mark, as it hasn't been looked at.
    if (!isLocked) PutOut(newsKey, category);
    RefreshNewLabels();
    return static_cast<int32_t>(place);
}

void CategoryTabs::RefreshNewLabels() {
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->newLabel->SetActive(IsNew(newsKey, static_cast<int32_t>(i)));
}

} // namespace torvane
