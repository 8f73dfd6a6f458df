#pragma once
#include "engine/scene/Template.h"
#include "progression/screens/season/SeasonRewardsEntryUIElement.h"

namespace torvane {

// The best teams of a season that has ended: three in front, the others in rows below them.
class SeasonBest : public Component {
public:
    using Entries = std::vector<SeasonRewardsLeaderboardEntry>;

    // What a board tells of the team on that place. Those that are missing stay empty.
    static SeasonRewardsLeaderboardEntry MakeEntry(int32_t rank, const std::map<std::string, std::string>& stats);
    void AddEntries(const Entries& entries);

    std::vector<Ref<SeasonRewardsEntryUIElement>> topPlayers;
    std::shared_ptr<const Template> leaderboardTemplate;
    Ref<SceneObject> leaderboardRT;
    // So many at most.
    int mostEntries = 8;
    MEMBERS(topPlayers, leaderboardTemplate, leaderboardRT, mostEntries)
};

} // namespace torvane
