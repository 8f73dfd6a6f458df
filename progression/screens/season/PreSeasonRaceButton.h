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

    // Darkens those that can't be raced now.
    Ref<SceneObject> transparency;
    Ref<Rectangle> words;
    Ref<Label> raceTitle;
    Ref<SceneObject> collect;
    Ref<SceneObject> checkmark;
    // Around the one whose turn it is, and around the one whose reward waits.
    Ref<SceneObject> shadow;
    // Runs around the next race.
    Ref<SceneObject> highlightFlare;
    // The frame of a waiting reward, and what runs over its picture.
    Ref<SceneObject> reward;
    Ref<SceneObject> panningFlare;
    MEMBERS(transparency, words, raceTitle, collect, checkmark, shadow, highlightFlare, reward, panningFlare)
};

} // namespace torvane
