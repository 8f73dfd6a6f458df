#include "onboarding/screens/TutorialGuide.h"

#include "core/content/BuiltInData.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "race/hud/HudEvents.h"

namespace torvane {

MessageTable TutorialGuide::LoadTable() { return ReadBuiltInData<MessageTable>("OnboardingMessages"); }

OnboardingOverlay& TutorialGuide::Overlay() {
    if (!m_overlay) {
        SceneObject& overlay = Copy(*System<Resources>().Load<Template>("Prefabs/Onboarding/Overlay"));
        KeepAcrossScenes(overlay);
        m_overlay = overlay.Get<OnboardingOverlay>();
    }
    return *m_overlay;
}

void TutorialGuide::Lift(SceneObject& control, const Light& light) { Overlay().Lift(control, light); }

void TutorialGuide::PutBack(SceneObject& control) {
    if (m_overlay) m_overlay->PutBack(control);
}

void TutorialGuide::PutBackAll() {
    if (m_overlay) m_overlay->PutBackAll();
}

bool TutorialGuide::ShowMessage(std::string_view name, std::string text, std::function<void()> closed) {
    const auto settings = std::ranges::find(m_table.messages, name, &MessageSettings::name);
    if (settings == m_table.messages.end()) {
        Log::Error("There is no message named " + std::string(name));
        return false;
    }
    CloseMessage();
    EventService::Raise(OnRadioClosed{});
    if (text.empty()) text = System<Texts>().Get("Onboarding." + settings->name);
    m_message = Copy(*System<Resources>().Load<Template>("Prefabs/Onboarding/GuideMessage")).Get<OnboardingMessage>();
    m_message->Show(*settings, std::move(text), std::move(closed));
    return true;
}

void TutorialGuide::CloseMessage() {
    while (const Ref<OnboardingMessage> open = std::exchange(m_message, {})) open->Close();
}

} // namespace torvane
