#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "cards/items/Item.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace torvane {

// The cards that divisions bring into the game for the player, over their track. He needn't have any of them.
class LeagueProgressionCollection : public Component {
public:
    // Of all divisions that he has reached.
    void Open();
    // Of this one, reached or not. Those that he has are bright.
    void OpenDivision(const NewLeagueMilestonesContent& division);
    void Close() { Object().SetActive(false); }
    OPERATIONS(Open, Close)

    void OnDisabled() override;

    Ref<Label> title;
    Ref<Label> count;
    Ref<SceneObject> contentParent;
    // Its root has a ProgressionItemController.
    std::shared_ptr<const Template> progressionCardTemplate;
    MEMBERS(title, count, contentParent, progressionCardTemplate)

private:
    void Show(ItemList cards, float missingAlpha);
    Routine Display(ItemList cards, float missingAlpha);
};

} // namespace torvane
