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

    Ref<Label> m_driverPosition;
    Ref<Image> m_driverImage;
    Ref<Label> m_driverShortName;
    Ref<Label> m_lapTime;
    Ref<Label> m_timeGap;
    // Behind the player's own cars.
    Ref<SceneObject> own;
    Color m_playerPosColor;
    Color m_opponentPosColor;
    Color m_baseColorText;
    MEMBERS(m_driverPosition, m_driverImage, m_driverShortName, m_lapTime, m_timeGap, own, m_playerPosColor,
            m_opponentPosColor, m_baseColorText)
};

class QualifResultEntryUIList : public BaseList<QualifResultEntry> {};

// The results of the practice lap, line by line as the cars come home. With enough of them the player may go on to his
// tyres.
class MatchmakingScreen : public Component {
public:
    void OnCreated() override;

    Ref<QualifResultEntryUIList> carEntriesList;
    Ref<SceneObject> m_buttonTyreSelect;
    MEMBERS(carEntriesList, m_buttonTyreSelect)

private:
    void HearBegin(const OnQualifBegin&);
    void HearFinished(const OnFreePracticeFinished& event);

    std::optional<PracticeRanking> m_ranking;
};

} // namespace torvane
