#pragma once
#include "devtools/lobby/LobbyLists.h"
#include "engine/scene/Task.h"

namespace torvane {

// For staff: who was in the last race, teams near the player, whom a tap sets beside him, and all circuits, on which a
// tap races.
class LobbyPage : public Component {
public:
    // Over whatever is shown; once.
    static void Open();
    void Close() { Destroy(Object()); }
    OPERATIONS(Close)

    void OnCreated() override;

    Ref<PlayerEntryUIList> players;
    Ref<PendingMatchUIList> matches;
    Ref<RaceSelectUIList> races;
    MEMBERS(players, matches, races)

private:
    Task<> ListMatches();
};

} // namespace torvane
