#pragma once
#include "cards/rules/PackMemory.h"
#include "engine/scene/Signal.h"
#include "player/record/UserService.h"

namespace torvane {

// New cards that the player has still to be shown, in the order in which they came. They are his before that, and his
// document has them: he also sees them when the game has ended in between.
class PackQueue {
public:
    // The cards of a draw, which BoosterDraws has given already.
    void AddBoosterToQueue(std::vector<int32_t> itemIds, std::string textureName);
    // Gives the cards and lets them be shown. Jokers are only shown: who grants them counts them.
    void AddIndividualCardsToQueue(std::vector<int32_t> itemIds);
    // Lets loose cards be shown that he has been given already.
    void ShowCards(std::vector<int32_t> itemIds);

    bool IsEmpty() const { return m_waiting.empty(); }
    // The queue mustn't be empty for these two. Whoever shows the first ones takes them out once they have been seen.
    const NewCards& First() const { return m_waiting.front(); }
    NewCards Take();

    // There is something to show.
    Signal<> added;

private:
    void Add(NewCards cards);

    UserService& m_player = System<UserService>();
    std::vector<NewCards>& m_waiting = m_player.Part<PackMemory>().UnseenCards;
};

} // namespace torvane
