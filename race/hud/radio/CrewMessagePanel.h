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
    void OnLateFrame() override;

    void Show(const RaceMessage& message);
    void Show(const TutoMessage& message);
    // `isGentle`: it slides away.
    void Close(bool isGentle);

    Ref<Image> crewFace;
    // Behind the face, to be pressed.
    Ref<SceneObject> namePlate;
    Ref<Label> crewName;
    Ref<Label> crewMessageText;
    // In place of the face for hints at the screen itself.
    Ref<Icon> tutoIcon;
    std::vector<std::string> tutoIcons;
    // Who speaks here; the next tap closes it.
    Ref<SceneObject> introduction;
    std::shared_ptr<const Picture> defaultFace;
    // What the player chooses from while he listens: the message stands above it.
    std::vector<Ref<Rectangle>> choices;
    MEMBERS(crewFace, namePlate, crewName, crewMessageText, tutoIcon, tutoIcons, introduction, defaultFace, choices)

private:
    void Open(bool hasFace);
    void SwitchIntroduction() const { introduction->SetActive(!introduction->IsSelfActive()); }
    void SlideTo(float x, float seconds);

    Vector2 m_place;
    // How far above that it stands.
    float m_lift = 0;
    std::optional<Tween> m_slide;
};

} // namespace torvane
