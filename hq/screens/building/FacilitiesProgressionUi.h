#pragma once
#include "hq/screens/building/FacilitiesProgressionUiElement.h"

namespace torvane {

// Tells how far each building has been developed.
class FacilitiesProgressionUi : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { UpdateProgression(); }

    std::vector<Ref<FacilitiesProgressionUiElement>> buildingProgs;
    MEMBERS(buildingProgs)

private:
    // What changes together is reckoned once.
    template <class News>
    void HearChange(const News&) {
        if (!IsCallPending(kUpdate)) CallLater(kUpdate, 0.5, [this] { UpdateProgression(); });
    }
    void UpdateProgression();

    static constexpr const char* kUpdate = "UpdateProgression";
};

} // namespace torvane
