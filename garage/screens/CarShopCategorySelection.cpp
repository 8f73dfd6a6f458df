/*
 * Turns the taps on the category buttons into one signal and keeps a mark on those with news. The
 * marks live in the settings, 1 for news and 0 for none, so they outlast the session until the
 * category is selected.
 */
#include "garage/screens/CarShopCategorySelection.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(CarShopCategorySelection)

namespace {

std::string NewsKey(size_t category) { return "HighlightGR" + std::to_string(category); }

} // namespace

void CarShopCategorySelection::OnCreated() {
    for (size_t i = 0; i < categoryButtons.size(); ++i) {
        categoryButtons[i]->changed.Add(*this, [this, i](bool isOn) {
            // The button that is switched off reports too. Without this check one tap could name
            // two categories.
            if (isOn) chosen(static_cast<int32_t>(i));
        });
    }
}

void CarShopCategorySelection::SelectCategory(int32_t category) {
    const auto place = static_cast<size_t>(category);
    // Set silently, so that showing a choice doesn't announce it again through chosen.
    for (size_t i = 0; i < categoryButtons.size(); ++i) categoryButtons[i]->SetSilently(i == place);
    Settings& settings = System<Settings>();
    if (settings.GetInt(NewsKey(place)) == 0) return;
    settings.SetInt(NewsKey(place), 0);
    settings.Save();
    RefreshNewLabels();
}

void CarShopCategorySelection::RefreshNewLabels() {
    const Settings& settings = System<Settings>();
    for (size_t i = 0; i < newLabels.size(); ++i) newLabels[i]->SetActive(settings.GetInt(NewsKey(i)) == 1);
}

} // namespace torvane
