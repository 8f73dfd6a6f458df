/*
 * Fills the sections of a building's inventory with its groups of cards, and turns new cards into
 * seen ones on closing. Sections are copied from the template as needed and kept for later
 * buildings, so hidden ones can still hold cards of an earlier one. Placements and upgrades
 * refresh the grids of all sections.
 */
#include "hq/screens/building/BuildingInventory.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/CardLists.h"

namespace torvane {

COMPONENT(BuildingInventory, "Rectangle")

namespace {

// A stored 1 becomes 2, and other values stay. It doesn't save: CloseInventory does so once after
// all sections.
void MarkAsSeen(const InventorySection& section) {
    constexpr int kNew = 1;
    constexpr int kSeen = 2;
    Settings& settings = System<Settings>();
    for (const auto& card : section.Grid().Cards()) {
        const std::string key = "cardSee" + std::to_string(card->Id());
        if (settings.GetInt(key) == kNew) settings.SetInt(key, kSeen);
    }
}

} // namespace

void BuildingInventory::OnCreated() {
    System<EventService>().AddListener(*this, &BuildingInventory::Refresh<OnCardPlacementDone>);
    System<EventService>().AddListener(*this, &BuildingInventory::Refresh<OnCardUpgraded>);
}

void BuildingInventory::PlaySelect() { System<SoundManager>().PlaySound("Card_Select", 1); }

void BuildingInventory::OpenInventory(BuildingType building) {
    PlaySelect();
    Object().SetActive(true);
    std::vector<CardLists::Section> groups = CardLists::OfBuilding(building);
    noCards->SetActive(groups.empty());
    // With 2 sections and 3 groups one is copied; with 3 sections and 1 group the loop below hides
    // two.
    while (m_sections.size() < groups.size()) {
        m_sections.emplace_back(Copy(*inventorySectionTemplate, sectionsParent.Get()).Get<InventorySection>());
    }
    for (size_t i = 0; i < m_sections.size(); ++i) {
        const bool isUsed = i < groups.size();
        m_sections[i]->Object().SetActive(isUsed);
        if (!isUsed) continue;
        const std::string title = "InventoryGroup." + std::string(EnumName(groups[i].group));
        m_sections[i]->GenerateSection(title, building, std::move(groups[i].cards));
    }
}

void BuildingInventory::CloseInventory() {
    // The screen also calls this when nothing is open. Without the test the sound would play then,
    // and the settings would be saved for nothing.
    if (!Object().IsSelfActive()) return;
    PlaySelect();
    for (const auto& section : m_sections) {
        if (section->Object().IsSelfActive()) MarkAsSeen(*section);
    }
    System<Settings>().Save();
    Object().SetActive(false);
}

} // namespace torvane
