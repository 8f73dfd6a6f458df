#pragma once
#include "hq/screens/building/GenericPanelController.h"

namespace torvane {

// The factory: it works on the car in use, whose rating can rise up to a ceiling.
class FactoryPanelController : public GenericPanelController {
public:
    void GenerateInformation() override;
    void OnDisabled() override { m_shownRating.reset(); }

    Ref<Image> carFrontView;
    Ref<Label> carName;
    Ref<Label> rating;
    Ref<Label> ceiling;
    // Of the rating at its ceiling.
    Color maxRatingColor;
    Color betterColor;
    Color worseColor;
    DERIVED_MEMBERS(GenericPanelController, carFrontView, carName, rating, ceiling, maxRatingColor, betterColor,
                    worseColor)

private:
    void ShowRating();
    Routine FlashPIColor(bool isBetter);

    std::optional<int32_t> m_shownRating;
};

} // namespace torvane
