/*
 * Slides a radio message in from the left, keeps it above the choices it would cover and slides it
 * out again. Both Show methods fill in picture and text and then call Open; Close reverses it. A
 * tween moves x, while OnLateFrame sets y each frame, both from the place remembered in OnCreated.
 */
#include "race/hud/radio/CrewMessagePanel.h"

#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Motion.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CrewMessagePanel, "Rectangle")

namespace {

constexpr float kOpenTime = 0.25f;
constexpr float kCloseTime = 0.2f;

} // namespace

void CrewMessagePanel::OnCreated() {
    m_place = Object().Get<Rectangle>()->position;
    for (const auto& part : {namePlate, introduction}) {
        part->Get<Button>()->AddListener(*this, [this] { SwitchIntroduction(); });
    }
}

void CrewMessagePanel::OnLateFrame() {
    Rectangle& own = *Object().Get<Rectangle>();
    const float scale = Canvas::UnitScale();
    // Where it stands by itself.
    Rect area = own.ScreenRect();
    // ScreenRect still holds the last frame's lift. Taking it off first keeps the lift from
    // building up or flickering.
    area.y -= std::exchange(m_lift, 0.0f) * scale;
    for (const Ref<Rectangle>& choice : choices) {
        const Rect other = choice->ScreenRect();
        const bool isLevel = choice->IsActive() && area.y < other.High().y && other.y < area.High().y;
        // In layout units: a choice that ends at 300 over a panel that begins at 240 gives, at
        // scale 2, a lift of 30. The highest choice decides.
        if (isLevel) m_lift = std::max(m_lift, (other.High().y - area.y) / scale);
    }
    own.position.y = m_place.y + m_lift;
}

void CrewMessagePanel::Open(bool hasFace) {
    const bool wasOpen = Object().IsSelfActive();
    crewFace->Object().SetActive(hasFace);
    namePlate->SetActive(hasFace);
    tutoIcon->Object().SetActive(!hasFace);
    introduction->SetActive(false);
    Object().SetActive(true);
    Rectangle& own = *Object().Get<Rectangle>();
    // Only a closed panel starts outside by its own width; an open or closing one goes on from
    // where it is.
    if (!wasOpen) own.position.x = m_place.x - own.ActualSize().x;
    SlideTo(m_place.x, kOpenTime);
}

void CrewMessagePanel::SlideTo(float x, float seconds) {
    if (m_slide) m_slide->Kill();
    m_slide = MoveTo(*Object().Get<Rectangle>(), {x, m_place.y}, seconds).SetEase(Ease::OutCubic);
}

void CrewMessagePanel::Show(const RaceMessage& message) {
    crewFace->picture = message.item ? PersonPicture(message.item->Id()) : defaultFace;
    crewName->SetKey(message.item ? "ItemSubCat." + std::string(EnumName(message.item->ItemSubCategory()))
                                  : "RaceMessage.Voice");
    crewMessageText->SetText(message.messageText);
    Open(true);
}

void CrewMessagePanel::Show(const TutoMessage& message) {
    tutoIcon->icon = tutoIcons.at(static_cast<size_t>(message.step));
    crewName->SetText("");
    crewMessageText->SetText(message.messageText);
    Open(false);
}

void CrewMessagePanel::Close(bool isGentle) {
    if (!Object().IsSelfActive()) return;
    if (!isGentle) return Object().SetActive(false);
    SlideTo(m_place.x - Object().Get<Rectangle>()->ActualSize().x, kCloseTime);
    m_slide->OnComplete([this] { Object().SetActive(false); });
}

} // namespace torvane
