#pragma once
#include "engine/scene/Signal.h"
#include "player/record/UserService.h"

#include <deque>
#include <set>

namespace torvane {

// New cards that the player has still to be shown, in the order in which they came. They are his before that, so that a
// show that is cut short loses none.
class PackQueue {
public:
    struct Entry {
        // One for each copy; all are in the catalogue.
        std::vector<int32_t> itemIds;
        // The booster whose look the pack has that the player tears open. Empty for loose cards.
        std::string textureName;
        // Those that he didn't have before.
        std::set<int32_t> newlyUnlockedCards;
    };

    // The cards of a draw, which BoosterDraws has given already.
    void AddBoosterToQueue(std::vector<int32_t> itemIds, std::string textureName);
    // Gives the cards and lets them be shown. Jokers are only shown: who grants them counts them.
    void AddIndividualCardsToQueue(std::vector<int32_t> itemIds);
    // Lets loose cards be shown that he has been given already.
    void ShowCards(std::vector<int32_t> itemIds);

    bool IsEmpty() const { return m_entries.empty() || m_record != m_player.RecordNumber(); }
    // Takes the next one out. The queue mustn't be empty.
    Entry Next();

    // There is something to show.
    Signal<> added;

private:
    void Add(Entry entry);

    UserService& m_player = System<UserService>();
    std::deque<Entry> m_entries;
    // Whose cards they are.
    int m_record = 0;
};

} // namespace torvane
