#pragma once
#include "cards/items/Item.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace torvane {

// All cards that the player's divisions have brought into the game for him, whether or not he has one. It is open while
// it is active.
class LeagueProgressionCollection : public Component {
public:
    void Open() { Object().SetActive(true); }
    void Close() { Object().SetActive(false); }
    OPERATIONS(Open, Close)

    void OnEnabled() override;
    void OnDisabled() override;

    Ref<SceneObject> contentParent;
    // Its root has a ProgressionItemController.
    std::shared_ptr<const Template> progressionCardTemplate;
    Ref<Label> count;
    MEMBERS(contentParent, progressionCardTemplate, count)

private:
    Routine Display(ItemList cards);
};

} // namespace torvane
