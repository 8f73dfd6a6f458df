/*
 * Shows a text with a button in a box, until it is closed or for a number of seconds. Both setters
 * go through Open, which stops an older countdown and replaces the button's listener. Only a press
 * runs LeaveFirstRace and callBack; a countdown that runs out just closes the box. OnFrame keeps
 * the box under the right parent, with the tabs or without them.
 */
#include "ui/common/home/MessageBoxController.h"

#include "core/kinds/TutorialState.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(MessageBoxController)

namespace {

constexpr const char* kCountdown = "Countdown";

// The first race's result waits behind its message.
void LeaveFirstRace() {
    if (System<PlayerStatus>().tutorialState != TutorialState::FIRSTRACE_END) return;
    const SceneObject* result = World::Current().FindObject("GoToRewards");
    if (Button* button = result ? result->Get<Button>() : nullptr) button->Click();
}

} // namespace

void MessageBoxController::Open(const std::string& text, std::function<void()> callBack) {
    // Otherwise the countdown of an earlier message would overwrite the button's label and close
    // the new box.
    CancelCalls(kCountdown);
    panel->Object().SetActive(true);
    messageText->SetText(text);
    messageButton->SetListener(*this, [this, callBack = std::move(callBack)] {
        CloseBox();
        LeaveFirstRace();
        if (callBack) callBack();
    });
}

void MessageBoxController::SetMessageBox(const std::string& text, const std::string& buttonText, bool showButton,
                                         std::function<void()> callBack) {
    Open(text, std::move(callBack));
    messageButton->Object().SetActive(showButton);
    buttonLabel->SetText(buttonText);
}

void MessageBoxController::SetTimedMessageBox(const std::string& text, int seconds, std::function<void()> callBack) {
    Open(text, std::move(callBack));
    CountDown(seconds);
}

void MessageBoxController::CountDown(int seconds) {
    if (seconds <= 0) return CloseBox();
    // For 3 seconds the button shows 2, 1 and 0, each for one second, and then the box closes.
    buttonLabel->SetText(std::to_string(seconds - 1));
    CallLater(kCountdown, 1, [this, seconds] { CountDown(seconds - 1); });
}

void MessageBoxController::CloseBox() {
    CancelCalls(kCountdown);
    messageButton->RemoveAllListeners();
    panel->Object().SetActive(false);
}

void MessageBoxController::OnFrame() {
    SceneObject& place = bottomPanel->IsActive() ? *hasBottomPos : *noBottomPos;
    if (panel->Object().Parent() != &place) panel->Object().SetParent(&place, SceneObject::Keeping::LocalPose);
}

} // namespace torvane
