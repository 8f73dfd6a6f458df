#pragma once
#include "engine/scene/Signal.h"
#include "engine/ui/Toggle.h"

namespace torvane {

// The racing categories above the car shop. One in which something new waits has a mark.
class CarShopCategorySelection : public Component {
public:
    // Shows it as chosen; who chose it knows.
    void SelectCategory(int32_t category);
    // The player has chosen it.
    Signal<int32_t> chosen;

    void OnCreated() override;
    void OnEnabled() override { RefreshNewLabels(); }

    std::vector<Ref<Toggle>> categoryButtons;
    std::vector<Ref<SceneObject>> newLabels;
    MEMBERS(categoryButtons, newLabels)

private:
    void RefreshNewLabels();
};

} // namespace torvane
