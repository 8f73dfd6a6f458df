#pragma once
#include "core/events/EventService.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Tells for some seconds who has driven the fastest lap. A faster one waits until the last is told, and all of them
// until the player has seen his car's stop or finish.
class BestLapPanel : public Component {
public:
    void OnCreated() override;

    Ref<Rectangle> toast;
    Ref<Image> side;
    Ref<Label> position;
    Ref<Image> driverImage;
    Ref<Label> driverName;
    Ref<Label> lapTime;
    // In large letters at the same place.
    Ref<SceneObject> bigNews;
    Color baseColor;
    Color playerColor;
    Color rivalColor;
    float tween1Time = 0.15f;
    float tween2Time = 0.3f;
    float tweenDelay = 9;
    MEMBERS(toast, side, position, driverImage, driverName, lapTime, bigNews, baseColor, playerColor, rivalColor,
            tween1Time, tween2Time, tweenDelay)

private:
    void HearFastestLap();
    // Results have their own place for it.
    void HearFocusCarFinished(const OnFocusCarFinished&);
    Routine StartBestLapAnim();
    void UpdateBestLapInfos() const;
    bool IsPlaceTaken() const;

    RaceModel& m_model = System<RaceModel>();
    Vector2 m_place;
    bool m_isPlaying = false;
    bool m_isNextWaiting = false;
    bool m_endRace = false;
    std::optional<Tween> m_slide;
};

} // namespace torvane
