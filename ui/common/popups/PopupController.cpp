/*
 * Opens popups in one of two canvases, framed or fullscreen, and keeps a queue of those that wait.
 * Open finds or copies the layout, shows the panel and then has the request fill it. ClosePopup
 * either goes back to the popup below or clears all and goes on with the queue. The queue moves on
 * directly from there or through the PlayQueue routine, which waits for its turn on the HomeStage;
 * m_isNextDue links the two. m_opened, m_below and m_left hold what is shown, what it covers and
 * what GoBack returns to.
 */
#include "ui/common/popups/PopupController.h"

#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Motion.h"
#include "ui/common/BackKey.h"
#include "ui/common/HomeStage.h"

namespace torvane {
namespace {

// A layout whose popup isn't written yet is only a drawing.
bool HasPopup(const Template& layout) {
    static constexpr std::array<std::string_view, 2> kOfAnyRectangle{"LayoutSize", "CanvasGroup"};
    // An unnamed child of the root that is neither of these two parts is taken for the popup's
    // component; named children are just drawn parts.
    return std::ranges::any_of(layout.Root().children(), [](const pugi::xml_node& part) {
        return !part.attribute("name") && !Contains(kOfAnyRectangle, part.name());
    });
}

} // namespace

COMPONENT(PopupController)

void PopupController::OnCreated() {
    // Kept because OpenAbove and SetCanvasInFrontOfLoadingScreen change the orders, and closing
    // has to restore them.
    m_framedOrder = canvas->order;
    m_fullscreenOrder = fullscreenCanvas->order;
    canvas->Object().SetActive(false);
    fullscreenCanvas->Object().SetActive(false);
    System<BackKey>();
}

void PopupController::OnStarted() {
    System<IdleManager>().resetting.Add(*this, [this] { HearRestart(); });
    StartRoutine(PlayQueue());
}

void PopupController::HearRestart() {
    CloseAll();
    System<SoundManager>().PlaySoundCancel();
    m_isAwaitingArrival = true;
}

std::shared_ptr<const Template> PopupController::LoadLayout(const std::string& layout) {
    const auto original = System<Resources>().Find<Template>("Prefabs/UI/Popups/Panels/" + layout);
    return original && HasPopup(*original) ? original : nullptr;
}

bool PopupController::HasLayout(const std::string& layout) { return LoadLayout(layout) != nullptr; }

PopupInfo* PopupController::Find(const std::string& layout) const {
    // Framed panels stay here after they close and are used again, so fill meets whatever the last
    // use left in them.
    for (const SceneObject* panel : panelsParent->Children()) {
        if (EqualsIgnoringCase(panel->Name(), layout)) return panel->Get<PopupInfo>();
    }
    const auto original = LoadLayout(layout);
    if (!original) return nullptr;
    SceneObject& panel = Copy(*original, wings.Get());
    panel.SetName(layout);
    return panel.Get<PopupInfo>();
}

PopupInfo* PopupController::Open(const PopupRequest& request) {
    const Ref<PopupInfo> popup = Find(request.layout);
    if (!popup) {
        Log::Warning("There is no popup " + request.layout);
        return nullptr;
    }
    Log::Information("PopupController.OpenPanel " + request.layout);
    System<FirstLook>().Begin();
    m_isNextDue = false;
    m_opened = {request, popup, nullptr};
    m_left.reset();
    System<HomeStage>().popup = popup;
    popup->isFullscreen ? ShowFullscreen(*popup) : ShowFramed(*popup);
    // Runs while the panel is already shown, and may close it again or open another popup. Hence
    // the check below, and the Ref: a fullscreen panel is destroyed on closing.
    request.fill(*popup);
    // One that has nothing to say has closed itself, and nobody hears of it.
    if (!popup || !m_opened || m_opened->popup != popup) return popup.Get();
    System<SoundManager>().PlaySound("PopUp_Open", 0.3f);
    // Some may only be left when they were asked for, which they know by now.
    const auto canClose = popup->isFullscreen ? std::nullopt : popup->CanClose();
    if (canClose) quitButton->Object().SetActive(*canClose);
    return popup.Get();
}

void PopupController::OpenAbove(const PopupRequest& request, int order) {
    if (m_opened) {
        m_below = m_opened;
        // Only a framed one is hidden, as it would share the frame with the newcomer.
        if (!m_below->popup->isFullscreen) m_below->popup->Object().SetActive(false);
    }
    canvas->order = order;
    Open(request);
}

void PopupController::ReturnToPopupBelow() {
    System<FirstLook>().Begin();
    m_opened->popup->Object().SetActive(false);
    canvas->Object().SetActive(false);
    canvas->order = m_framedOrder;
    m_opened = std::exchange(m_below, std::nullopt);
    PopupInfo& popup = *m_opened->popup;
    System<HomeStage>().popup = &popup;
    if (!popup.isFullscreen) ShowFramed(popup);
}

void PopupController::ShowFramed(PopupInfo& popup) {
    popup.Object().SetParent(panelsParent.Get(), SceneObject::Keeping::LocalPose);
    popup.Object().SetActive(true);
    canvas->Object().SetActive(true);

    quitButton->Object().SetActive(popup.CanClose().value_or(popup.hasQuitButton));
    mask->SetEnabled(popup.isMasked);
    const bool isLight = popup.background == PopupBackground::Light;
    const bool hasGround = popup.background != PopupBackground::None;
    background->SetEnabled(hasGround);
    border->SetEnabled(hasGround);
    background->color = isLight ? lightBackground : darkBackground;
    exit->color = isLight ? lightExit : darkExit;

    // Scale and darkness run on unscaled time, so they also move while the game's time stands
    // still.
    frame->Object().SetLocalScale({0, 0, 1});
    ScaleTo(frame->Object(), {1, 1, 1}, 0.2f).SetUnscaled();
    // One that takes another's place stays in its dark.
    if (m_leftInFrame != World::Current().clock.FrameCount()) backdrop->color.a = 0;
    FadeTo(*backdrop, 0.8f, 0.2f).SetUnscaled();
}

void PopupController::ShowFullscreen(PopupInfo& popup) {
    popup.Object().SetParent(fullscreenPanelsParent.Get(), SceneObject::Keeping::LocalPose);
    fullscreenCanvas->Object().SetActive(true);
    // Held until CloseAll, and only on an upright screen.
    if (!World::Current().screen.IsLandscape()) m_camerasOff.emplace();
}

void PopupController::ClosePopup() {
    Log::Information("PopupController.ClosingPopup " + OpenedPanel());
    if (m_below) return ReturnToPopupBelow();
    CloseAll();
    // After a restart nothing follows until OpenPopupQueue announces the arrival.
    if (!m_isAwaitingArrival) ContinuePopupQueue();
}

void PopupController::CloseAll() {
    if (m_opened) System<FirstLook>().Begin();
    // Lets ShowFramed see that another popup follows within the same frame, and keep the backdrop
    // dark.
    if (canvas->Object().IsSelfActive()) m_leftInFrame = World::Current().clock.FrameCount();
    m_opened.reset();
    m_left.reset();
    System<HomeStage>().popup = {};
    m_below.reset();
    m_camerasOff.reset();
    m_isNextDue = false;
    for (SceneObject* panel : panelsParent->Children()) panel->SetActive(false);
    // Walks over a copy, since destroying panels may change the list of children.
    for (SceneObject* panel : std::vector<SceneObject*>(fullscreenPanelsParent->Children())) {
        panel->SetActive(false);
        // These begin afresh each time.
        Destroy(*panel);
    }
    canvas->Object().SetActive(false);
    canvas->order = m_framedOrder;
    fullscreenCanvas->Object().SetActive(false);
    fullscreenCanvas->order = m_fullscreenOrder;
}

void PopupController::ExitPopup() {
    ClosePopup();
    System<SoundManager>().PlaySoundCancel();
}

void PopupController::LeaveFor(const PopupRequest& request) {
    // Taken out first, because both CloseAll and Open clear m_left.
    std::optional<PopupRequest> left = std::move(m_left);
    if (m_opened) {
        CloseAll();
        System<SoundManager>().PlaySoundCancel();
    }
    Open(request);
    // One that has nothing to say has closed itself, and another may have followed.
    if (OpenedPanel() == request.layout) m_left = std::move(left);
}

void PopupController::LeaveForAWhile(const PopupRequest& request) {
    // Only the first in a chain is noted: if A leaves for B and B for C, GoBack in C leads to A.
    if (!m_left && m_opened) m_left = m_opened->request;
    LeaveFor(request);
}

void PopupController::GoBack() {
    // Has to be queued before closing, which goes on with the queue and clears m_left.
    if (m_left) AddPopupFirst(*m_left);
    ClosePopup();
}

void PopupController::Quit() {
    // Copied beforehand, as m_opened is gone or belongs to another popup after the exit.
    const std::function<void()> quitted = m_opened ? m_opened->quitted : nullptr;
    ExitPopup();
    if (quitted) quitted();
}

void PopupController::RemoveFromQueue(std::string_view layout) {
    std::erase_if(m_queue, [layout](const Queued& each) { return each.request.layout == layout; });
}

bool PopupController::PopupQueueContainsPanel(std::string_view layout) const {
    return std::ranges::any_of(m_queue, [&](const Queued& each) { return each.request.layout == layout; });
}

void PopupController::OpenPopupQueue() {
    m_isAwaitingArrival = false;
    if (m_opened) return;
    if (m_queue.empty() || (HomeStage::IsCurtainUp() && !HomeStage::IsGuided())) return ContinuePopupQueue();
    // Something else may be on its way, like the wheel of a new day.
    m_isNextDue = true;
}

void PopupController::ContinuePopupQueue() {
    m_isNextDue = !m_queue.empty();
    if (!m_isNextDue) return EventService::Raise(PopupQueueEnd{});
    const auto next = Next();
    // m_isNextDue stays true here, so PlayQueue opens the next one when it may come.
    if (next == m_queue.end() || (HomeStage::IsGuided() && !next->continuesOpen)) return;
    if (System<HomeStage>().MayFollow(HomeStage::Turn::Popups)) OpenNext();
}

Routine PopupController::PlayQueue() {
    const auto isDue = [this] { return m_isNextDue && Next() != m_queue.end(); };
    while (true) {
        const StageHold turn = co_await System<HomeStage>().Wait(HomeStage::Turn::Popups, *this, isDue);
        // Asked again, as the popup may have been opened or removed in the meantime.
        if (isDue()) OpenNext();
    }
}

PopupController::Queue::iterator PopupController::Next() {
    // On the way into a race, and in it, nothing comes that the player hasn't asked for.
    if (!System<HomeStage>().home) return m_queue.end();
    const bool isAtHome = !HomeStage::IsScreenOpen();
    // The first that may come now, not simply the first: with a screen open, one for home is
    // passed over and keeps its place.
    return std::ranges::find_if(m_queue, [&](const Queued& each) { return isAtHome || !each.isForHome; });
}

void PopupController::OpenNext() {
    const auto next = Next();
    // Precondition: Next finds one. It leaves the queue before anything is called, as missed and
    // Open may change the queue themselves.
    const Queued chosen = std::move(*next);
    m_queue.erase(next);
    const bool isMissed = chosen.missed && !System<HomeStage>().IsOnHomeTab();
    if (isMissed) chosen.missed();
    if (!isMissed && Open(chosen.request)) return queuedPopupShown();
    // Reached when the popup was missed or couldn't be opened, so that the queue doesn't stall.
    ContinuePopupQueue();
}

void PopupController::EnableQuitButton(bool enable, std::function<void()> quitted) {
    quitButton->Object().SetActive(enable);
    // Without a function the one set before stays.
    if (quitted && m_opened) m_opened->quitted = std::move(quitted);
}

void PopupController::SetCanvasInFrontOfLoadingScreen() {
    constexpr int kAboveLoadingScreen = 20;
    // Holds until CloseAll puts both orders back.
    canvas->order = fullscreenCanvas->order = kAboveLoadingScreen;
}

} // namespace torvane
