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
    World& world = World::Current();
    if (System<PlayerStatus>().tutorialState != TutorialState::FIRSTRACE_END) return;
    const SceneObject* result = world.FindObject("RaceResultPanel");
    if (Button* button = result ? result->Get<Button>() : nullptr) button->Click();
}

} // namespace

void MessageBoxController::Open(const std::string& text, std::function<void()> callBack) {
    CancelCalls(kCountdown);
    m_panel->Object().SetActive(true);
    m_message->SetText(text);
    m_messageButton->SetListener(*this, [this, callBack = std::move(callBack)] {
        CloseBox();
        LeaveFirstRace();
        if (callBack) callBack();
    });
}

void MessageBoxController::SetMessageBox(const std::string& text, const std::string& buttonText, bool showButton,
                                         std::function<void()> callBack) {
    Open(text, std::move(callBack));
    m_messageButton->Object().SetActive(showButton);
    m_buttonText->SetText(buttonText);
}

void MessageBoxController::SetTimedMessageBox(const std::string& text, int seconds, std::function<void()> callBack) {
    Open(text, std::move(callBack));
    CountDown(seconds);
}

void MessageBoxController::CountDown(int seconds) {
    if (seconds <= 0) return CloseBox();
    m_buttonText->SetText(std::to_string(seconds - 1));
    CallLater(kCountdown, 1, [this, seconds] { CountDown(seconds - 1); });
}

void MessageBoxController::CloseBox() {
    CancelCalls(kCountdown);
    m_messageButton->RemoveAllListeners();
    m_panel->Object().SetActive(false);
}

void MessageBoxController::OnFrame() {
    SceneObject& place = m_bottomPanel->IsActive() ? *m_hasBottomPos : *m_noBottomPos;
    if (m_panel->Object().Parent() != &place) m_panel->Object().SetParent(&place, SceneObject::Keeping::LocalPose);
}

} // namespace torvane
