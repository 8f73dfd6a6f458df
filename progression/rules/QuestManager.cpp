/*
 * Reads the quests out of the content and draws one for a given place of the day or the week. Draw
 * finds the place's themes; a story place first asks NextOfStory, and falls back on other themes
 * when the story has nothing to offer. Pick gathers the quests that suit, prefers those that ask
 * for something new, and leaves the choice to chance by weight. The quests are filled in once by
 * the constructor, and the pointers given out point into that list.
 */
#include "progression/rules/QuestManager.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "hq/rules/CreationService.h"
#include "progression/rules/QuestChance.h"
#include "progression/rules/QuestMemory.h"

namespace torvane {
namespace {

// Deeds that nothing in the game counts, or that come by themselves.
bool IsNeverDrawn(QuestObjective objective) {
    using enum QuestObjective;
    switch (objective) {
        case WIN_TYRES:
        case LAUNCH_CAR_DELIVERY:
        case GET_NEW_CAR:
        case REACH_LEAGUE_UP: return true;
        // Rests on the order of the enum: WIN_TYRES_SOFT and whatever comes after it is never
        // drawn, so a new objective that should be drawn belongs before it.
        default: return objective >= WIN_TYRES_SOFT;
    }
}

template <class Enum>
std::optional<Enum> ReadName(const std::string& name) {
    const auto value = EnumFromName<Enum>(name);
    if (!value) Log::Error(name + " cannot be parse by the enum");
    return value;
}

Quest Read(const QuestsContent& content, QuestReward reward) {
    const auto parameter = [&](size_t place) -> std::optional<int32_t> {
        // Content may list fewer than two parameters; the rest stay empty instead of becoming 0.
        if (place >= content.KeyParameters.size()) return std::nullopt;
        return content.KeyParameters[place].Value;
    };
    // An objective that can't be read is logged and becomes the enum's zero value, while an
    // unreadable condition becomes NONE without a word in the log.
    return {.ID = content.id,
            .Objective = ReadName<QuestObjective>(content.objective).value_or(QuestObjective{}),
            .ObjectiveParameterOne = parameter(0),
            .ObjectiveParameterTwo = parameter(1),
            .ObjectiveCount = content.ObjectiveCount,
            .Condition = EnumFromName<QuestCondition>(ToUpperCase(content.condition)).value_or(QuestCondition::NONE),
            .ConditionParameter = ToUpperCase(content.keyCondition),
            .Level = content.Level,
            .Reward = reward,
            .RewardID = content.rewardId,
            .RewardCount = content.RewardCount,
            .Points = content.QuestPoints,
            .Weight = content.Weight,
            .LeagueRequired = static_cast<LeagueType>(content.League),
            .IsDailyQuest = content.Daily,
            .Name = content.title,
            .Description = content.text,
            .Thematic = content.thematic,
            .NextQuestId = content.nextQuestId};
}

} // namespace

QuestManager::QuestManager(DataThematicsStruct themes, const std::vector<QuestsContent>& quests)
    : m_themes(std::move(themes)) {
    for (const QuestsContent& content : quests) {
        // Nobody is asked for what can't be rewarded.
        const auto reward = ReadName<QuestReward>(ToUpperCase(content.reward));
        // A quest whose reward can't be read is logged and left out, so Find doesn't know its id
        // either.
        if (reward) m_quests.push_back(Read(content, *reward));
    }
    // Keeps places rather than pointers, and starts only when the list is complete. If two quests
    // share an id, the first one is found.
    for (size_t i = 0; i < m_quests.size(); ++i) m_placeById.emplace(m_quests[i].ID, i);
}

const Quest* QuestManager::Find(std::string_view id) const {
    const auto found = m_placeById.find(id);
    return found == m_placeById.end() ? nullptr : &m_quests[found->second];
}

const Quest* QuestManager::Draw(size_t place, const std::vector<std::string>& others,
                                const std::vector<std::string>& former, Random& random) const {
    const bool isDaily = IsDaily(place);
    const std::vector<StringArray>& places = isDaily ? m_themes.daily : m_themes.weekly;
    // Weekly places are numbered on after the daily ones but have their own table: if there were 3
    // daily places, place 4 would be row 1 of the weekly themes.
    const size_t row = isDaily ? place : place - kDailyPlaces;
    const Quest* drawn = nullptr;
    if (row < places.size()) {
        const std::vector<std::string>& themes = places[row].array;
        const bool isStory = Contains(themes, std::string("STORY"));
        if (isStory) drawn = NextOfStory();
        // Also reached when the story has ended or its next quest can't be done now; then the
        // fallback themes fill the place.
        if (!drawn) drawn = Pick({isDaily, isStory ? m_themes.storyFallbackThemes : themes, others, former}, random);
    }
    // A place beyond the table ends here as well. The caller gets null and has to cope with it.
    if (!drawn) Log::Error(Format("There is no quest for place {0}", place));
    return drawn;
}

const Quest* QuestManager::NextOfStory() const {
    UserService& player = System<UserService>();
    // A reference into the player's memory: writing to it below moves his story on, though this
    // method is const.
    std::string& claimed = player.Part<QuestMemory>().LastClaimedStoryQuestId;
    const auto next = [&] {
        // Nothing claimed yet means the story's beginning. An id the content no longer has ends
        // the search with null.
        if (claimed.empty()) return Find(m_themes.firstStoryId);
        const Quest* last = Find(claimed);
        return last ? Find(last->NextQuestId) : nullptr;
    };
    const Quest* quest = next();
    // Someone who has done the tutorial could not finish it again, so such quests are passed over
    // as if claimed. Several in a row are skipped in one go.
    while (quest && quest->Objective == QuestObjective::FINISH_ONBOARDING && player.User.IsMainTutorialDone()) {
        claimed = quest->ID;
        quest = next();
    }
    // The story doesn't jump ahead: a quest that can't be done now is kept for a later draw, as
    // the claimed id stays where it is.
    return quest && CanBeDone(*quest) ? quest : nullptr;
}

const Quest* QuestManager::Pick(const Wish& wish, Random& random) const {
    std::vector<const Quest*> candidates;
    for (const Quest& quest : m_quests) {
        if (Suits(quest, wish)) candidates.push_back(&quest);
    }
    // Puts the new ones first and returns the range of the well-known ones behind them, keeping
    // the order within both.
    const auto known =
        std::ranges::stable_partition(candidates, [&](const Quest* quest) { return !IsWellKnown(*quest, wish); });
    // With 5 candidates of which 2 are well known, those last 2 go. When all are well known the
    // range begins at the front and they stay, since a repeated kind is better than an empty
    // place.
    if (known.begin() != candidates.begin()) candidates.erase(known.begin(), candidates.end());
    return random.PickByWeight(candidates, &Quest::Weight);
}

bool QuestManager::Suits(const Quest& quest, const Wish& wish) const {
    // The league must be exactly the player's, not just one he has passed. The condition is looked
    // at late because it logs errors in the content, which would otherwise show up for quests that
    // don't fit anyway.
    return quest.IsDailyQuest == wish.isDaily && quest.Weight > 0 && Contains(wish.themes, quest.Thematic) &&
           quest.LeagueRequired == System<UserService>().User.LeagueType && !IsNeverDrawn(quest.Objective) &&
           !Contains(wish.others, quest.ID) && IsConditionMet(quest) && CanBeDone(quest);
}

// The player has, or has just had, one that asks for the same.
bool QuestManager::IsWellKnown(const Quest& quest, const Wish& wish) const {
    const auto asksForTheSame = [&](const std::string& id) {
        const Quest* other = Find(id);
        // Compares objectives, not ids: a quest for 5 races makes one for 10 races well known too.
        // Ids that aren't found are ignored.
        return other && other->Objective == quest.Objective;
    };
    return std::ranges::any_of(wish.others, asksForTheSame) || std::ranges::any_of(wish.former, asksForTheSame);
}

bool QuestManager::IsConditionMet(const Quest& quest) {
    const std::string& parameter = quest.ConditionParameter;
    // Read for every quest but used only by the two building conditions, so failing here is no
    // error yet.
    const auto building = EnumFromName<BuildingType>(parameter);
    switch (quest.Condition) {
        case QuestCondition::LEVEL_MAJOR: {
            // An empty parameter stands for level 0, which every player has reached. Text that is
            // no number is logged and the condition fails.
            const std::optional<int32_t> level = parameter.empty() ? 0 : ParseNumber(parameter);
            if (!level) Log::Error(Format("The quest {0} needs no level: {1}", quest.ID, parameter));
            return level && System<UserService>().User.Level >= *level;
        }
        case QuestCondition::HAS_CONSTRUCTED:
        case QuestCondition::LAUNCHED_CONSTRUCTION:
            if (!building) {
                Log::Error(Format("The quest {0} needs no building: {1}", quest.ID, parameter));
                return false;
            }
            // A building counts as constructed from level 1 on, while the other condition asks for
            // a construction that the creation service finds for it.
            return quest.Condition == QuestCondition::HAS_CONSTRUCTED
                       ? System<UserService>().GetBuildingLevel(*building) > 0
                       : System<CreationService>().FindConstruction(*building).has_value();
        case QuestCondition::REACH_TOP: return false;
        default: return true;
    }
}

} // namespace torvane
