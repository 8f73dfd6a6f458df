#pragma once
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

// Draws cards for the player, in two steps. The backend decides what a booster holds; a few packs are always the same.
// Whoever sells boosters or gives them away leaves both steps to RewardClaims.
class BoosterDraws {
public:
    // In the order in which they were drawn.
    using Cards = std::vector<int32_t>;

    // Gives nothing yet. None when nothing came, or when the player was loaded anew meanwhile.
    Task<std::optional<Cards>> Draw(std::string boosterId, bool jokerless = false);
    // Gives the player what was drawn.
    void Give(const Cards& cards, const std::string& boosterId);
    // Popups and the headquarters wait meanwhile.
    bool IsDrawing() const { return m_running > 0; }

    // More of them, of that category of cars.
    void AddJoker(int32_t category, int32_t count = 1);

    // The first cards of a career.
    static Cards WelcomeCards() { return {4804, 4805, 5000, 5801, 2100, 2100, 4003, 4007}; }
    Cards GetWelcomePack() { return GivePack(WelcomeCards()); }
    // Somebody who works for the marketing, and a sponsor.
    Cards GetSecondPack() { return GivePack({5000, 5801}); }
    // The blueprints that the player still lacks of one car; none once it is unlocked.
    Cards GetVivazePack();

private:
    Cards GivePack(Cards cards);

    UserService& m_player = System<UserService>();
    int m_running = 0;
};

} // namespace torvane
