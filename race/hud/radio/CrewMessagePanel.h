#pragma once
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/radio/RaceMessages.h"

namespace torvane {

// Somebody's face, his role and what he says. A tap on the face tells who speaks on this radio.
class CrewMessagePanel : public Component {
public:
    void OnCreated() override;

    void Show(const RaceMessage& message);
    void Show(const TutoMessage& message);
    // `isGentle`: it slides away.
    void Close(bool isGentle);
    Ref<Image> m_crewFace;
    // Behind the face, to be pressed.
    Ref<SceneObject> m_namePlate;
    Ref<Label> m_crewName;
    Ref<Label> m_crewMessageText;
    // In place of the face for hints at the screen itself.
    Ref<Icon> m_tutoIcon;
    std::vector<std::string> m_tutoIcons;
    // Who speaks here; the next tap closes it.
    Ref<SceneObject> introduction;
    std::shared_ptr<const Picture> m_defaultFace;
    MEMBERS(m_crewFace, m_namePlate, m_crewName, m_crewMessageText, m_tutoIcon, m_tutoIcons, introduction,
            m_defaultFace)

private:
    void Open(bool hasFace);
    void SwitchIntroduction() const { introduction->SetActive(!introduction->IsSelfActive()); }
    void SlideTo(float x, float seconds);

    Vector2 m_place;
    std::optional<Tween> m_slide;
};

} // namespace torvane
