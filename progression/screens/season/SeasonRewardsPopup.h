#pragma once
#include "player/time/SeasonMemory.h"
#include "progression/rules/SeasonEnd.h"
#include "progression/screens/season/SeasonBest.h"
#include "progression/screens/season/SeasonSum.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// A season is over: what it came to, who won it, and the pack that it leaves, one part after the other. Whoever leaves
// it is paid.
class SeasonRewardsPopup : public PopupInfo {
public:
    void Init() override;
    std::optional<bool> CanClose() const override { return false; }

    Ref<SceneObject> seasonCompletionParent;
    Ref<SeasonSum> leagueHolder;
    Ref<SeasonSum> medalHolder;
    Ref<SeasonSum> bonusBankHolder;
    Ref<SeasonBest> leaderboard;
    // The player himself, wherever he stands.
    Ref<SeasonRewardsEntryUIElement> playerLeaderboardElement;
    Ref<SceneObject> rewardsParent;
    Ref<Image> booster;
    // Above his league points, which he keeps.
    Ref<SceneObject> seasonStartAt;
    // To the next part.
    Ref<Button> toNextPart;
    // In the season's colour.
    Ref<Image> sunShine;
    DERIVED_MEMBERS(PopupInfo, seasonCompletionParent, leagueHolder, medalHolder, bonusBankHolder, leaderboard,
                    playerLeaderboardElement, rewardsParent, booster, seasonStartAt, toNextPart, sunShine)

private:
    void ShowSeason();
    void ShowSums();
    int32_t TiersReached() const;
    Routine SeasonCompletionAnimation();
    void ShowOwnPlace();
    Task<> QueryLeaderboard();
    void GoOn();
    void SetRewardActive();
    Routine RewardAnimation();
    void Leave();

    SeasonEnd& m_end = System<SeasonEnd>();
    // The ranking has come, and waits to be seen.
    bool m_hasLeaderboard = false;
    const SeasonInfoStruct& m_season = System<UserService>().Part<SeasonMemory>().PrevSeasonInfo;
};

} // namespace torvane
