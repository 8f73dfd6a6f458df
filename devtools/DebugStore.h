#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"

namespace torvane {

// All products of the store, for staff to buy: the purchase takes the same way as a player's.
class DebugStore : public Component {
public:
    // Over whatever is shown; once.
    static void OpenPanel();
    void ClosePanel() { Destroy(Object()); }
    // None of them has been tapped.
    void ResetHighlights();

    void OnCreated() override;

    Ref<SceneObject> tileParent;
    std::shared_ptr<const Template> shopTile;
    // Of a tile before and after its tap.
    Color highlightedColor;
    Color defaultColor;
    MEMBERS(tileParent, shopTile, highlightedColor, defaultColor)
    OPERATIONS(ClosePanel, ResetHighlights)

private:
    void AddTile(const std::string& productId);

    std::vector<Ref<Button>> m_tiles;
};

} // namespace torvane
