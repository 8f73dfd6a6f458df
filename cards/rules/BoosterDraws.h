#pragma once
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

// Draws cards for the player. The backend decides what a booster holds; a few packs are always the same. Whoever is
// paid for a booster takes the price in the same frame as he begins the draw: no save comes between the two, and a draw
// without an answer has to be given back. A draw during which the player was loaded anew fails: he has his money again.
class BoosterDraws {
public:
    // In the order in which they were drawn.
    using Cards = std::vector<int32_t>;

    // Gives the cards to the player. None when nothing came.
    Task<std::optional<Cards>> DrawBooster(std::string boosterId, bool jokerless = false);
    // Gives nothing yet: the player picks among them.
    Task<std::optional<Cards>> DraftBooster(std::string boosterId);
    // Popups and the headquarters wait meanwhile.
    bool IsDrawing() const { return m_running > 0; }

    // One more, of that category of cars.
    void AddJoker(int32_t category);

    // The first cards of a career.
    static Cards WelcomeCards() { return {4804, 4805, 5000, 5801, 2100, 2100, 4003, 4007}; }
    Cards GetWelcomePack() { return GivePack(WelcomeCards()); }
    // The blueprints that the player still lacks of one car; none once it is unlocked.
    Cards GetVivazePack();

private:
    Task<std::optional<Cards>> Ask(std::string boosterId, bool jokerless);
    void Give(const Cards& cards, const std::string& boosterId);
    Cards GivePack(Cards cards);

    UserService& m_player = System<UserService>();
    int m_running = 0;
};

} // namespace torvane
