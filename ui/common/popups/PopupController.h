#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/common/popups/PopupRequest.h"

#include <deque>

namespace torvane {

// A close has found the popup queue empty.
struct PopupQueueEnd {};

// Opens the game's modal windows, framed or on the whole screen as their layouts want it. Others can wait in a queue;
// the next one opens when a popup closes.
class PopupController : public GameSystem {
public:
    static constexpr const char* kLayout = "Prefabs/UI/Popups/PopupController";

    // None when there is no such layout: names also come from records that another version has stored.
    PopupInfo* Open(const PopupRequest& request);
    // Over a screen of that order, which may itself lie over an open popup: that one is there again when this closes.
    void OpenAbove(const PopupRequest& request, int order);
    // Closes every open popup and lets the queue go on.
    void ClosePopup();
    // The same with the sound of cancelling.
    void ExitPopup();
    // If one is open it gives way to that one; those that wait come later.
    void LeaveFor(const PopupRequest& request);
    // The same for a while: GoBack leads from there to the one that has given way.
    void LeaveForAWhile(const PopupRequest& request);
    // Closes what is open. Without another one to return to it is like any close.
    void GoBack();
    static bool HasLayout(const std::string& layout);

    void AddPopupToQueue(PopupRequest request) { m_queue.push_back({.request = std::move(request)}); }
    // Doesn't come over a screen that he has opened meanwhile, but waits until he has left it.
    void AddPopupForHome(PopupRequest request) {
        m_queue.push_back({.request = std::move(request), .isForHome = true});
    }
    // The same for what he hasn't asked for: it doesn't come over another tab. `missed` is called in its place.
    void AddOffer(PopupRequest request, std::function<void()> missed) {
        m_queue.push_back({.request = std::move(request), .isForHome = true, .missed = std::move(missed)});
    }
    // Follows the popup that is open, before those that wait already, and also while the player is told what to do.
    void AddPopupFirst(PopupRequest request) {
        m_queue.push_front({.request = std::move(request), .continuesOpen = m_opened.has_value()});
    }
    void RemoveFromQueue(std::string_view layout);
    bool PopupQueueContainsPanel(std::string_view layout) const;
    // Starts the queue unless a popup is open. The headquarters do that at each arrival.
    void OpenPopupQueue();

    // What the quit button also does while the popup is open that is open now.
    void EnableQuitButton(bool enable, std::function<void()> quitted = nullptr);
    // Until no popup is open.
    void SetCanvasInFrontOfLoadingScreen();
    // Whether the back key may close what is open.
    bool isClosablePopUp() const { return !m_opened || m_opened->popup->isClosedByBackKey; }

    // The layout of the popup opened last; empty while none is open.
    std::string OpenedPanel() const { return m_opened ? m_opened->request.layout : ""; }
    Button& QuitButton() const { return *quitButton; }

    // One of the queue's popups is shown.
    Signal<> queuedPopupShown;

    void OnCreated() override;
    void OnStarted() override;

    Ref<Canvas> canvas;
    Ref<Canvas> fullscreenCanvas;
    Ref<SceneObject> panelsParent;
    Ref<SceneObject> fullscreenPanelsParent;
    // Where a popup is made, unseen, before it is known how it wants to be shown.
    Ref<SceneObject> wings;
    Ref<Image> background;
    Ref<Image> border;
    Ref<Image> exit;
    Color darkBackground;
    Color lightBackground;
    Color darkExit;
    Color lightExit;
    Ref<Button> quitButton;
    Ref<Rectangle> frame;
    Ref<Image> backdrop;
    Ref<Clip> mask;
    MEMBERS(canvas, fullscreenCanvas, panelsParent, fullscreenPanelsParent, wings, background, border, exit,
            darkBackground, lightBackground, darkExit, lightExit, quitButton, frame, backdrop, mask)
    OPERATIONS(Quit, ExitPopup, ClosePopup)

private:
    static std::shared_ptr<const Template> LoadLayout(const std::string& layout);
    // The framed popup of an earlier showing, or a new one.
    PopupInfo* Find(const std::string& layout) const;
    void ShowFramed(PopupInfo& popup);
    void ShowFullscreen(PopupInfo& popup);
    // The quit button was pressed.
    void Quit();
    void CloseAll();
    void ReturnToPopupBelow();
    void ContinuePopupQueue();
    void HearRestart();
    // Opens one after the other, each in its turn.
    Routine PlayQueue();
    void OpenNext();

    struct Queued {
        PopupRequest request;
        bool isForHome = false;
        // Only of offers.
        std::function<void()> missed;
        bool continuesOpen = false;
    };
    using Queue = std::deque<Queued>;
    // The first that may open where the player is.
    Queue::iterator Next();

    struct Opened {
        PopupRequest request;
        Ref<PopupInfo> popup;
        // What the quit button also does.
        std::function<void()> quitted;
    };

    Queue m_queue;
    std::optional<Opened> m_opened;
    // Has given way for a while.
    std::optional<PopupRequest> m_left;
    // While another one is open above it.
    std::optional<Opened> m_below;
    // The last popup has closed, or the queue was asked for.
    bool m_isNextDue = false;
    // After a restart: what waits isn't for the boot screen.
    bool m_isAwaitingArrival = false;
    std::optional<SceneCamerasOff> m_camerasOff;
    // In which the last framed popup was closed.
    int64_t m_leftInFrame = -1;
    // Of the canvases, as their layout has it.
    int m_framedOrder = 0;
    int m_fullscreenOrder = 0;
};

} // namespace torvane
