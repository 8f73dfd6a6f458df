#pragma once
#include "core/content/CircuitVO.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RacePlayer.h"
#include "social/rules/LeaderBoardEntry.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A team of a race, in the colour of its kind. Rows appear one after the other.
class PlayerEntryUIElement : public BaseListElement<RacePlayer> {
public:
    void UpdateElement() override;
    void DisplayElement() override;
    void HideElement() override;

    Ref<Image> border;
    Ref<Image> logo;
    Ref<Label> position;
    Ref<Label> teamName;
    Ref<Label> kind;
    Ref<Label> level;
    Ref<Label> league;
    Ref<Label> leaguePoints;
    std::vector<Ref<Label>> carPositions;
    std::vector<Ref<Label>> carPrefixes;
    Ref<Label> carSeparator;
    Color playerColor;
    Color rivalColor;
    Color opponentColor;
    MEMBERS(border, logo, position, teamName, kind, level, league, leaguePoints, carPositions, carPrefixes,
            carSeparator, playerColor, rivalColor, opponentColor)
};
class PlayerEntryUIList : public BaseList<RacePlayer> {
public:
    DERIVED_MEMBERS(BaseList<RacePlayer>)
};

// A team that waits for an opponent, and how far it is above the player.
struct PendingMatchEntry {
    LeaderBoardEntry opponent;
    int32_t skillDiff = 0;
};
class PendingMatchUIElement : public BaseListElement<PendingMatchEntry> {
public:
    void UpdateElement() override;

    Ref<Image> flag;
    Ref<Label> opponentName;
    Ref<Label> country;
    Ref<Label> opponentId;
    Ref<Label> skillDiff;
    MEMBERS(flag, opponentName, country, opponentId, skillDiff)
};
class PendingMatchUIList : public BaseList<PendingMatchEntry> {
public:
    DERIVED_MEMBERS(BaseList<PendingMatchEntry>)
};

// A circuit to race on.
class RaceSelectUIElement : public BaseListElement<CircuitVO> {
public:
    void UpdateElement() override;

    Ref<Image> flag;
    Ref<Label> circuitName;
    Ref<Label> raceType;
    MEMBERS(flag, circuitName, raceType)
};
class RaceSelectUIList : public BaseList<CircuitVO> {
public:
    DERIVED_MEMBERS(BaseList<CircuitVO>)
};

} // namespace torvane
