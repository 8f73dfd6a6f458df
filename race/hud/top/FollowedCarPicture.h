#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// In the view from above, a small picture shows the followed car as the race's cameras would. A tap leads back to it.
class FollowedCarPicture : public Component {
public:
    void OnCreated() override;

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
    void HearTarget(const OnTargetSwitch&) { ShowName(); }
    void ShowName() const;
    void CreatePiPCamera();

    // Only while it is open: it costs a picture of the whole circuit.
    Ref<SceneObject> m_extraCamera;
};

} // namespace torvane
