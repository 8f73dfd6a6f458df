#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// One of the three races before the season.
class PreSeasonRaceButton : public Component {
public:
    enum class State { Available = 0, Highlighted = 1, RewardAvailable = 2, Collected = 3 };
    // From 0 for the first one.
    void SetData(int index, State state);
    Button& Tap() const { return *Object().Get<Button>(); }

    Ref<Image> circuitImage;
    Ref<Image> countryFlag;
    // Darkens those that can't be raced now.
    Ref<SceneObject> transparency;
    Ref<Label> raceTitle;
    Ref<Label> country;
    Ref<SceneObject> collect;
    Ref<SceneObject> checkmark;
    Ref<SceneObject> highlightFlare;
    MEMBERS(circuitImage, countryFlag, transparency, raceTitle, country, collect, checkmark, highlightFlare)
};

} // namespace torvane
