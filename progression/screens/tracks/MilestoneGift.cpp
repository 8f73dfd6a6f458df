/*
 * Shows what a milestone brings, and dresses it by its state. Show sets the content and SetState
 * the rest, so a refresh can change the state alone.
 */
#include "progression/screens/tracks/MilestoneGift.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(MilestoneGift)

void MilestoneGift::Show(const GiftLook& gift) {
    picture->picture = gift.picture;
    kind->SetText(gift.kind);
    title->SetText(gift.name);
}

void MilestoneGift::SetState(State state) {
    constexpr std::array kBrightness{0.35f, 1.0f, 1.0f, 0.62f};
    constexpr float kRoomForButton = 150;
    constexpr float kRoomForCheck = 94;
    // The state's number picks both the face and the brightness, so the order of State,
    // kBrightness and the faces in the scene must agree.
    const auto place = static_cast<size_t>(state);
    for (size_t i = 0; i < faces.size(); ++i) faces[i]->SetActive(i == place);
    look->alpha = kBrightness[place];
    done->SetActive(state == State::Collected);
    collect->Object().SetActive(state == State::Waiting);
    words->margins.bottom = state == State::Waiting ? kRoomForButton : 0;
    // It stays in the middle of its place.
    Edges& around = picture->Object().Get<Rectangle>()->margins;
    around.left = around.right = state == State::Collected ? kRoomForCheck : 0;
}

} // namespace torvane
