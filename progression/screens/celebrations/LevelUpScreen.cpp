/*
 * Celebrates a new level with the gift it brings. Show activates the screen and lets each copy of
 * the number shrink from 1.6 times its size to normal within 0.25 seconds.
 */
#include "progression/screens/celebrations/LevelUpScreen.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "progression/rules/ProgressionRequests.h"

namespace torvane {

COMPONENT(LevelUpScreen)

void LevelUpScreen::Show(int32_t level, const GiftLook& gift) {
    constexpr float kFromSize = 1.6f;
    constexpr float kLanding = 0.25f;
    picture->picture = gift.picture;
    kind->SetText(gift.kind);
    title->SetText(gift.number.empty() ? gift.name : gift.number);
    Object().SetActive(true);
    for (const Ref<Label>& number : numbers) {
        number->SetText(std::to_string(level));
        number->Object().SetLocalScale({kFromSize, kFromSize, 1});
        ScaleTo(number->Object(), {1, 1, 1}, kLanding).SetEase(Ease::OutCubic);
    }
}

// ProgressionTracks hears this wish and opens the levels.
void LevelUpScreen::LeadOn() { EventService::Raise(OnTrackWanted{EResourcesType::XP}); }

} // namespace torvane
