#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/screens/celebrations/CelebrationScreen.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

// The new level, and below it what it brings.
class LevelUpScreen : public CelebrationScreen {
public:
    void Show(int32_t level, const GiftLook& gift);

    // The level with its shadow.
    std::vector<Ref<Label>> numbers;
    Ref<Image> picture;
    Ref<Label> kind;
    Ref<Label> title;
    DERIVED_MEMBERS(CelebrationScreen, numbers, picture, kind, title)

private:
    void LeadOn() override;
};

} // namespace torvane
