#include "cards/screens/CardScreens.h"

#include "cards/screens/AbstractItemController.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "ui/common/BigCardRequests.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CardScreens)

void CardScreens::OnCreated() {
    m_queue.added.Add(*this, [this] { ShowNewCards(); });
    EventService& events = System<EventService>();
    events.AddListener<CardScreens, OnCardClicked>(*this, &CardScreens::Handle);
    events.AddListener<CardScreens, OnBigCardWanted>(*this, &CardScreens::Handle);
}

void CardScreens::ShowNewCards() {
    if (m_queue.IsEmpty()) m_hold.reset();
    if (m_show || m_queue.IsEmpty()) return;
    if (!m_hold) {
        if (StageHold::IsHeld()) return;
        m_hold = std::make_unique<StageHold>();
    }
    if (FindSystem<PopupController>() && !System<PopupController>().OpenedPanel().empty()) return;
    m_show = Copy(*packOpening).Get<PackOpeningPanel>();
    m_show->hold = std::move(m_hold);
}

void CardScreens::Handle(const OnCardClicked& news) {
    if (news.isInSwapMode) return;
    OnboardingGuide& guide = System<OnboardingGuide>();
    UserService& player = System<UserService>();
    guide.CloseOverlay();
    if (player.User.TutoState == TutorialState::HQ_GO_TO_INVENTORY) player.DelayedIncrementTutorialStep(0.05);
    if (news.tile->ShowsCard()) {
        Handle(OnBigCardWanted{.item = news.tile->GetItem(), .tile = news.tile, .canEquip = true});
    } else if (news.tile->GetIsEmptySlot()) {
        guide.CloseMessage();
        EventService::Raise(OnEquipCardWanted{news.tile->GetItem(), news.tile->SlotID});
    }
}

void CardScreens::Handle(const OnBigCardWanted& wish) {
    if (!m_bigCard) m_bigCard = Copy(*bigCard).Get<CardCanvasController>();
    m_bigCard->Open(wish);
}

} // namespace torvane
