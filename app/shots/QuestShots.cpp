/*
 * Photographs the laboratory, the marketing income and the quests, each brought about by changing
 * the game's state and then pressing its controls. The constructor first frees the slots and
 * clears timed jobs, so that the buildings start from a known state. The laboratory lets thirty
 * hours pass, and the parts after it play in that later time.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/Recycling.h"
#include "hq/rules/Research.h"
#include "hq/screens/place/BuildingVisit.h"
#include "progression/rules/QuestMemory.h"
#include "progression/rules/QuestsService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    explicit Shots(const Album::Order& order) : ShotsAtHome(order) {
        for (auto& [building, locks] : m_user.BuildingSlots) std::ranges::fill(locks, 0);
        // Puts back a single lock after all were set to 0. It is the fourth entry, so the research
        // building must have that many.
        m_user.BuildingSlots.at(BuildingType::RESEARCH)[3] = 1;
        TimedJobs& jobs = System<TimedJobs>();
        for (const TimedEvent& job : jobs.GetTimedEvents("")) jobs.ClearEvent(job);
        System<BottomPanelController>().OnFacilitiesClicked();
        m_world.AdvanceFor(2);
    }

    void Laboratory() {
        Enter(BuildingType::RESEARCH);
        m_album.Take("research empty");
        // The empty room is already taken, so the cards may go in now; both departments need
        // theirs before their Start is pressed.
        Fill(BuildingType::RESEARCH_TEAM);
        Fill(BuildingType::RECYCLING);
        m_album.Take("research ready", 1);
        m_player.Press("ResearchFoot/Start");
        m_album.TakeAfter("RecyclingFoot/Start", "research running", 1);
        m_album.TakeAfter("ResearchFoot/Hurry", "research in a hurry", 1);
        // Closes the offer without accepting it, which leaves the research to end by the hours
        // slept below.
        System<PopupController>().ClosePopup();
        Fill(BuildingType::MERCHANDISING);
        SleepADay();
        m_album.Take("research found", 3);
        Leave();
        m_album.Take("billboards", 2);
    }
    void Income() {
        Enter(BuildingType::MARKETING);
        m_album.Take("income");
        m_album.TakeAfter("Income1/Collect", "income flies", 0.35);
        Leave();
    }
    void Quests() {
        System<BottomPanelController>().OnHqClicked(false);
        m_album.Take("home", 1);
        // Set before the quests open, since the introduction is wanted on that visit.
        System<Settings>().SetInt("ShouldShowChallengesIntroPopup", 1);
        m_album.TakeAfter("QuestsButton", "quests introduced", 1);
        m_player.Press("ChallengesIntroPopup/Confirm");
        // A copy, so the ids stay put while progress changes the service's own list. At least four
        // quests are needed: index 2 gets its full count, index 3 only half.
        const std::vector<Quest> quests = m_quests.GetQuests();
        m_quests.UpdateQuestProgress(quests[2].ID, quests[2].ObjectiveCount);
        m_quests.UpdateQuestProgress(quests[3].ID, quests[3].ObjectiveCount / 2);
        m_album.Take("quests", 1);
        m_album.TakeAfter("Daily3/Collect", "points fly", 0.35);
        m_album.Take("quest collected", 2);
        m_album.TakeAfter("Daily2/Reroll", "quest to change", 1);
        m_album.TakeAfter("ChangeChallenge/Confirm", "quest turns over", 0.1);
        // The points are written past the service, so it has to announce the change itself for the
        // screen to hear of it.
        m_user.Part<QuestMemory>().QuestPoints = 400;
        m_quests.changed();
        m_album.Take("pack of the week", 2);
        m_album.TakeAfter("ChallengesRewardPopup/Confirm", "pack to open", 3);
    }

private:
    void Enter(BuildingType type) {
        System<BuildingVisit>().EnterBuilding(type);
        m_world.AdvanceFor(2);
    }
    void Leave() {
        System<BuildingVisit>().LeaveBuilding();
        m_world.AdvanceFor(2);
    }
    // But for the last place.
    static void Fill(BuildingType department) {
        DepartmentSlots& slots = System<DepartmentSlots>();
        // Also a copy: dropping the last place here takes none from the department. The list must
        // hold at least one.
        DepartmentSlots::Slots places = slots.SlotsOf(department);
        places.pop_back();
        for (const DepartmentSlot* place : places) {
            // Cards are looked up afresh for each place, after the previous one has been equipped.
            // A place without a fitting card stays empty.
            const ItemList cards = CardLists::ForSlot(*place);
            if (!cards.empty()) slots.Equip(*place, cards.front());
        }
    }
    void SleepADay() {
        // The hours go by in one jump, with no frames between. GameClock is started afterwards, so
        // that it begins from the new time.
        m_world.clock.SetUtcNow(m_world.clock.UtcNow() + std::chrono::hours{30});
        System<GameClock>().Start();
    }

    // The base class is built before these references, so the game is there when they are bound.
    UserService& m_user = System<UserService>();
    QuestsService& m_quests = System<QuestsService>();
};

} // namespace

void PhotographQuests(const Album::Order& order) {
    Shots shots(order);
    shots.Laboratory();
    shots.Income();
    shots.Quests();
}

} // namespace torvane
