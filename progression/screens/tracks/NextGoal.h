#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

// The next milestone, always at the thumb: what it brings and how much is missing.
class NextGoal : public Component {
public:
    void Show(const GiftLook& gift, float share, const std::string& missingKey, int32_t missingPoints);

    Ref<Image> picture;
    Ref<Label> title;
    Ref<Label> missing;
    Ref<Image> fill;
    MEMBERS(picture, title, missing, fill)
};

} // namespace torvane
