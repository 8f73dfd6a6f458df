#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/qualifying/PracticeRanking.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

class QualifResultEntryUIListElement : public BaseListElement<QualifResultEntry> {
public:
    void UpdateElement() override;

    Ref<Label> driverPosition;
    Ref<Image> driverImage;
    Ref<Label> driverShortName;
    Ref<Label> lapTime;
    Ref<Label> timeGap;
    // Behind the player's own cars.
    Ref<SceneObject> own;
    Color playerPosColor;
    Color opponentPosColor;
    Color baseColorText;
    MEMBERS(driverPosition, driverImage, driverShortName, lapTime, timeGap, own, playerPosColor, opponentPosColor,
            baseColorText)
};

class QualifResultEntryUIList : public BaseList<QualifResultEntry> {};

// The results of the practice lap, line by line as the cars come home. With enough of them the player may go on to his
// tyres.
class MatchmakingScreen : public Component {
public:
    void OnCreated() override;

    Ref<QualifResultEntryUIList> carEntriesList;
    Ref<SceneObject> buttonTyreSelect;
    // Behind the list, which has two lines less in a daily race.
    Ref<Rectangle> ground;
    float heightOfDaily = 0;
    MEMBERS(carEntriesList, buttonTyreSelect, ground, heightOfDaily)

private:
    void HearBegin(const OnQualifBegin&);
    void HearFinished(const OnFreePracticeFinished& event);

    std::optional<PracticeRanking> m_ranking;
};

} // namespace torvane
