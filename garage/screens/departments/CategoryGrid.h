#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "engine/ui/ScrollView.h"

#include <map>

namespace torvane {

// Lets a scroll view show cards by category, each of which begins in a row of its own.
class CategoryGrid : public Component {
public:
    // Behind the others: categories come one after the other.
    SceneObject& AddCard(const Template& card, int32_t category);
    void Clear();
    // Whether the player sees the card, or soon may.
    bool IsNear(const SceneObject& card) const;
    // Brings the category's first row to the top.
    void ScrollToCategory(int32_t category);
    // The player has scrolled on to another one.
    Signal<int32_t> reached;

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    Ref<Grid> gridContent;
    // Another category counts as reached only once the finger has let go.
    bool waitsForFinger = false;
    MEMBERS(gridContent, waitsForFinger)

private:
    ScrollView& View() const { return *Object().Get<ScrollView>(); }
    // From the content's upper edge to that of the category's first card.
    float PlaceOf(int32_t category) const;
    // How much of the content doesn't fit.
    float Hidden() const;
    // The scroll view's position that shows the category.
    float PositionOf(int32_t category) const;
    int32_t NearestCategory() const;

    // Each category's first card.
    std::map<int32_t, Ref<SceneObject>> m_anchors;
    int32_t m_category = 0;
    bool m_isScrolling = false;
    bool m_isHeld = false;
    double m_nextCheck = 0;
    // Where the view stood at the last check.
    float m_seen = 1;
};

} // namespace torvane
