#pragma once
#include "core/kinds/BuildingType.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// How far a building's slots are filled.
struct BuildingProgression {
    static constexpr const char* kLayout = "BuildingProgressionPopup";
    BuildingType building = BuildingType::FACTORY;
    // From 0 to 1.
    float progress = 0;
};

// Leads to a free slot that one of his cards fits, or else to the shop.
class BuildingProgressionPopup : public PopupFor<BuildingProgression> {
public:
    void Show(const BuildingProgression& news) override;

    Ref<Image> building;
    Ref<Image> gauge;
    Ref<Label> gaugeText;
    DERIVED_MEMBERS(PopupInfo, building, gauge, gaugeText)
};

} // namespace torvane
