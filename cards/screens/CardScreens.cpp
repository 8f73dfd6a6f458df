/*
 * Turns taps on tiles and wishes for the big card into screens. A tap on a card is passed on as a
 * wish for the big card, a tap on an empty slot as an event for the building screen. Beside that a
 * routine waits for its turn on the stage whenever packs are queued, and opens them one after the
 * other.
 */
#include "cards/screens/CardScreens.h"

#include "cards/screens/AbstractItemController.h"
#include "cards/screens/CardEvents.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(CardScreens)

void CardScreens::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener<CardScreens, OnCardClicked>(*this, &CardScreens::Handle);
    events.AddListener<CardScreens, OnBigCardWanted>(*this, &CardScreens::Handle);
}

Routine CardScreens::ShowNewCards() {
    while (true) {
        StageHold stage =
            co_await System<HomeStage>().Wait(HomeStage::Turn::Packs, *this, [this] { return !m_queue.IsEmpty(); });
        // The queue is looked at again, as it may have changed during the wait. The hold moves
        // into the opening; left here it would end with this pass of the loop.
        if (!m_queue.IsEmpty()) Copy(*packOpening).Get<PackOpeningPanel>()->hold = std::move(stage);
    }
}

void CardScreens::Handle(const OnCardClicked& news) {
    if (news.isInSwapMode) return;
    OnboardingGuide& guide = System<OnboardingGuide>();
    UserService& player = System<UserService>();
    guide.CloseOverlay();
    if (player.User.TutoState == TutorialState::HQ_GO_TO_INVENTORY) player.DelayedIncrementTutorialStep(0.05);
    // A tile that shows neither a card nor an empty slot opens nothing, though the overlay is
    // closed and the lesson has moved on by then.
    if (news.tile->ShowsCard()) {
        Handle(OnBigCardWanted{.item = news.tile->GetItem(), .tile = news.tile, .canEquip = true});
    } else if (news.tile->GetIsEmptySlot()) {
        guide.CloseMessage();
        EventService::Raise(OnEquipCardWanted{news.tile->GetItem(), news.tile->SlotID});
    }
}

void CardScreens::Handle(const OnBigCardWanted& wish) {
    // The big card destroys its object when it is disabled, so the next wish gets a new copy. One
    // that is still open is given the new wish instead.
    if (!m_bigCard) m_bigCard = Copy(*bigCard).Get<CardCanvasController>();
    m_bigCard->Open(wish);
}

} // namespace torvane
