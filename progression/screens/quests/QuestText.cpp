/*
 * Chooses the text for a quest's description and fills in its target and two parameters. The form
 * of the objective tells whether the text depends on the target, on the target and the first
 * parameter, or on neither; that gives the prefix, and the objective's name completes the key.
 */
#include "progression/screens/quests/QuestText.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/System.h"

namespace torvane {
namespace {

// Texts begin with one of these: for a target of one, and for a higher one.
enum class Form { Single, Several, ByTarget, ByTargetAndParameter };

Form FormOf(QuestObjective objective) {
    using enum QuestObjective;
    switch (objective) {
        case FINISH_TIRES:
        case FINISH_RACE_NO_FAST:
        case WIN_RACE_NOFAST:
        case LAUNCH_CAR_DELIVERY:
        case FAST_RESEARCH:
        case COLLECT_DAILY_INCOME:
        case REACH_LEVEL_UP:
        case REACH_LEAGUE_UP:
        case REACH_DIVISION_UP:
        case BEST_LAP:
        case FINISH_DAILY_FEATURED:
        case WIN_DAILY_FEATURED:
        case GET_NEW_CAR: return Form::Single;
        case PASS_TIER:
        case COLLECT_CARD:
        case COLLECT_CARD_RARE:
        case COLLECT_CARD_EPIC:
        case COMPLETE_RESEARCH:
        case COLLECT_SOFT:
        case COLLECT_RACEPOINT:
        case COLLECT_XP:
        case COLLECT_CUPS: return Form::Several;
        case FINISH_SPRINT_PIT:
        case FINISH_ENDURANCE_PIT:
        case WIN_TYRES:
        case WIN_SPRINT_PIT:
        case WIN_ENDURANCE_PIT:
        case FINISH_TOP:
        case WIN_TOP: return Form::ByTargetAndParameter;
        default:
            // Objectives without a case are sorted by their enum value, so the order of the enum
            // matters: a new one placed after FINISH_FRIENDLY gets Single unless it has a case
            // above.
            const bool isFastTrack = objective >= FAST_TRACK_ENGINE && objective <= FAST_TRACK_RECYCLING;
            return isFastTrack || objective > FINISH_FRIENDLY ? Form::Single : Form::ByTarget;
    }
}

} // namespace

std::string DescribeQuest(const Quest& quest) {
    const Form form = FormOf(quest.Objective);
    const bool isSeveral = form == Form::Several || (form != Form::Single && quest.ObjectiveCount > 1);
    // FINISH_TOP with a target of 3 and a first parameter of 5 starts with "CHALLENGES2."; with 1
    // and 1 it starts with "CHALLENGE.". A missing parameter counts as 0. PASS_TIER takes
    // "CHALLENGES." even for a target of 1.
    const bool isSecond = form == Form::ByTargetAndParameter && quest.ObjectiveParameterOne.value_or(0) > 1;
    const std::string key = std::string(isSeveral ? "CHALLENGES" : "CHALLENGE") + (isSecond ? "2." : ".");
    return System<Texts>().Get(key + std::string(EnumName(quest.Objective)), quest.ObjectiveCount,
                               quest.ObjectiveParameterOne.value_or(0), quest.ObjectiveParameterTwo.value_or(0));
}

} // namespace torvane
