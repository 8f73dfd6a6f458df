#pragma once
#include "hq/screens/building/InventorySection.h"
#include "player/PlayerEvents.h"

namespace torvane {

// The cards that a building works with: those that the player has, and those that his divisions have revealed.
class BuildingInventory : public Component {
public:
    void OpenInventory(BuildingType building);
    // Also for who leaves the building without having looked into it.
    static void PlaySelect();
    // All that was in it counts as seen.
    void CloseInventory();
    OPERATIONS(CloseInventory)

    void OnCreated() override;

    Ref<SceneObject> sectionsParent;
    std::shared_ptr<const Template> inventorySectionTemplate;
    Ref<SceneObject> noCards;
    MEMBERS(sectionsParent, inventorySectionTemplate, noCards)

private:
    template <class News>
    void Refresh(const News&) {
        for (const auto& section : m_sections) section->Grid().Refresh();
    }

    std::vector<Ref<InventorySection>> m_sections;
};

} // namespace torvane
