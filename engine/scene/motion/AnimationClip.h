#pragma once
#include "engine/base/Members.h"
#include "engine/scene/motion/Ease.h"

#include <string>
#include <vector>

namespace torvane {

// Values of named objects over time, and calls at moments of it.
struct AnimationClip {
    struct Key {
        float time = 0;
        // One number for each of the property: 1 for alpha, 4 for a colour.
        std::vector<float> value;
        // How the value gets here from the key before.
        Ease ease = Ease::InOutSine;
        MEMBERS(time, value, ease)
    };
    struct Track {
        // Empty for the object that plays the clip.
        std::string object;
        // A member of one of its components, so that a widget's position is that of its rectangle; or of the object
        // itself "position", "rotation", "scale" or "active".
        std::string property;
        std::vector<Key> keys;
        MEMBERS(object, property, keys)
    };
    struct Event {
        float time = 0;
        // As a layout binds it: "Panel.CountUp" or "Panel.Show(2)".
        std::string call;
        MEMBERS(time, call)
    };

    std::string name;
    float length = 0;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<Event> events;
    MEMBERS(name, length, loop, tracks, events)
};

} // namespace torvane
