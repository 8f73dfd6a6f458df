#pragma once
#include "backend/client/records/RankEntry.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// The boards by the beginning of their ids. Each file announces its own, beside what fills them:
//
//     const Leaderboards kBoards{{"event.", MakeEventBoard}};
class Leaderboards {
public:
    // All who stand on the board, the best first; their ranks follow from that.
    using Board = std::vector<RankEntry>;
    struct Entry {
        std::string_view beginning;
        Board (*make)(ServerContext& context, const std::string& id);
    };

    Leaderboards(std::initializer_list<Entry> announced);

    // Fails for an id that begins like none.
    static Board Load(ServerContext& context, const std::string& id);
    // What the player has set there himself.
    static std::optional<RankEntry> FindOwnScore(const ServerContext& context, const std::string& id);
    static void SetOwnScore(ServerContext& context, const std::string& id, double score,
                            std::map<std::string, std::string> stats);
    // On all boards whose ids begin so, by id.
    static std::map<std::string, RankEntry> FindOwnScores(const ServerContext& context, std::string_view beginning);
};

} // namespace torvane
