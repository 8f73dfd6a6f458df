#include "ui/common/home/MessageBoxController.h"

#include "core/kinds/TutorialState.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(MessageBoxController)

namespace {

constexpr const char* kTimeUp = "TimeUp";

// The first race's result waits behind its message.
void LeaveFirstRace() {
    if (System<PlayerStatus>().tutorialState != TutorialState::FIRSTRACE_END) return;
    const SceneObject* result = World::Current().FindObject("GoToRewards");
    if (Button* button = result ? result->Get<Button>() : nullptr) button->Click();
}

} // namespace

void MessageBoxController::Open(const std::string& text, std::function<void()> callBack) {
    CancelCalls(kTimeUp);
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
    SetMessageBox(text, System<Texts>().Get("Generic.OK"), true, std::move(callBack));
    CallLater(kTimeUp, seconds, [this] { CloseBox(); });
}

void MessageBoxController::CloseBox() {
    CancelCalls(kTimeUp);
    messageButton->RemoveAllListeners();
    panel->Object().SetActive(false);
}

void MessageBoxController::OnFrame() {
    SceneObject& place = bottomPanel->IsActive() ? *hasBottomPos : *noBottomPos;
    if (panel->Object().Parent() != &place) panel->Object().SetParent(&place, SceneObject::Keeping::LocalPose);
}

} // namespace torvane
