#pragma once
#include "backend/client/content/QuestsContent.h"
#include "backend/client/content/QuestsThematicsContent.h"
#include "engine/base/Random.h"
#include "player/record/UserService.h"
#include "progression/rules/Quest.h"

namespace torvane {

// All quests that the content has, and which of them comes next.
class QuestManager {
public:
    // The player has three quests of the day and two of the week, in this order.
    static constexpr size_t kDailyPlaces = 3;
    static constexpr size_t kPlaces = 5;
    static bool IsDaily(size_t place) { return place < kDailyPlaces; }

    QuestManager(DataThematicsStruct themes, const std::vector<QuestsContent>& quests);

    // None for one that the content no longer has.
    const Quest* Find(std::string_view id) const;
    // Draws a quest for that place, by weight. `others` are those that the player has besides: none of them comes
    // twice, nor what they ask for if there is a choice. That goes for the objectives of `former` ones too. None, with
    // a word in the log, when nothing suits.
    const Quest* Draw(size_t place, const std::vector<std::string>& others, const std::vector<std::string>& former,
                      Random& random) const;

private:
    struct Wish {
        bool isDaily = false;
        const std::vector<std::string>& themes;
        const std::vector<std::string>& others;
        const std::vector<std::string>& former;
    };

    // Passes over what is done already. None at the story's end, and while it waits for what the player can't do yet.
    const Quest* NextOfStory() const;
    const Quest* Pick(const Wish& wish, Random& random) const;
    bool Suits(const Quest& quest, const Wish& wish) const;
    bool IsWellKnown(const Quest& quest, const Wish& wish) const;
    static bool IsConditionMet(const Quest& quest);

    DataThematicsStruct m_themes;
    // In the content's order.
    std::vector<Quest> m_quests;
    std::map<std::string, size_t, std::less<>> m_placeById;
};

} // namespace torvane
