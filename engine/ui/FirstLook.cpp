#include "engine/ui/FirstLook.h"

#include "engine/ui/UserInterface.h"

namespace torvane {
namespace {

double Now() { return World::Current().clock.UnscaledTime(); }

// What fills the screen, like a message, only leads on: whoever is in a hurry gets through.
bool IsChoice(const Button& button) {
    if (!button.isInteractable) return false;
    const Vector2 size = button.Object().Get<Rectangle>()->ScreenRect().Size();
    const Vector2 screen = World::Current().screen.Size();
    return size.x * size.y < screen.x * screen.y / 2;
}

} // namespace

void FirstLook::Begin() {
    m_isEverywhere = true;
    m_end = Now() + kSeconds;
}

Button* FirstLook::ButtonAt(Vector2 pixel) {
    const SceneObject* object = System<UserInterface>().GetPointer().ObjectAt(pixel);
    return object ? object->GetAbove<Button>() : nullptr;
}

void FirstLook::WatchFinger() {
    Button* button = m_finger ? ButtonAt(*m_finger) : nullptr;
    if (!m_finger || m_button == button) return;
    m_button = button;
    m_isEverywhere = m_isEverywhere && Now() < m_end;
    m_end = Now() + kSeconds;
}

bool FirstLook::IsOn(Vector2 pixel) {
    // In units: as far apart as two taps of one finger.
    constexpr float kFinger = 60;
    WatchFinger();
    if (Now() >= m_end) return false;
    return m_isEverywhere || (m_finger && Distance(pixel, *m_finger) < kFinger * Canvas::UnitScale());
}

bool FirstLook::Accepts(Vector2 pixel) {
    Button* button = ButtonAt(pixel);
    if (IsOn(pixel)) {
        if (button && IsChoice(*button)) m_end = Now() + kSeconds;
        return false;
    }
    m_finger = pixel;
    m_button = button;
    m_end = 0;
    return true;
}

} // namespace torvane
