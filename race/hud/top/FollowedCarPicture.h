#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {

// In the view from above, a small picture shows the followed car as the race's cameras would, and the player's other
// one in the pits and at the flag. A tap leads back to the race.
class FollowedCarPicture : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;

    // By the layout's button.
    void LeadBack();

    // What is shown: all of it.
    Ref<SceneObject> frame;
    Ref<Image> picture;
    Ref<Label> driver;
    MEMBERS(frame, picture, driver)
    OPERATIONS(LeadBack)

private:
    void HearTopView(const OnTopView& event);
    void ShowName() const;
    void CreatePiPCamera();

    // Only while it is open: it costs a picture of the whole circuit.
    Ref<SceneObject> m_extraCamera;
    Ref<SceneryCamera> m_shots;
};

} // namespace torvane
