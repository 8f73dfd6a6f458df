/*
 * Collects the names and ids that the content defines, then reads the documents again and reports
 * mentions that match none of them. The constructor fills the sets of known names, from documents
 * and from the built-in circuits. FindFaults then runs the checks, which read documents by type
 * through ForEach and look names up through Expect and Text. A miss adds a line to one shared list
 * of faults. The content has to be in use before a check is constructed, since the constructor
 * reads it at once.
 */
#pragma once
#include "backend/client/ContentDocuments.h"
#include "backend/client/content/AllItemsContent.h"
#include "backend/client/content/BoosterContent.h"
#include "backend/client/content/BundlesContent.h"
#include "backend/client/content/ChallengesContent.h"
#include "backend/client/content/DailyRaceRewardsContent.h"
#include "backend/client/content/ItemDefinitions.h"
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "backend/client/content/NewLevelMilestonesContent.h"
#include "backend/client/content/PointsToBoosterContent.h"
#include "backend/client/content/QuestsContent.h"
#include "backend/client/content/RacingEventsContent.h"
#include "backend/client/content/RewardBoosters.h"
#include "backend/client/content/SeasonsContent.h"
#include "core/content/BuiltInData.h"
#include "core/content/CircuitVO.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Texts.h"

#include <set>

namespace torvane {

// For tests: whether all that the game's documents name exists.
class ContentCheck {
public:
    // The sets are complete before a check runs, so a document may name another that comes later
    // in the order of the files.
    ContentCheck() {
        ForEach<AllItemsContent>([this](const AllItemsContent& card) {
            m_cards.insert(card.ID);
            // The bundles that milestones may name come from these lists and not from
            // BundlesContent: one that no card lists is reported.
            m_bundles.insert(card.BundleId.begin(), card.BundleId.end());
        });
        ForEach<BoosterContent>([this](const BoosterContent& booster) { m_boosters.insert(booster.Name); });
        ForEach<QuestsContent>([this](const QuestsContent& quest) { m_quests.insert(quest.id); });
        // Races name a circuit by its id, league milestones by its scene, so both are kept.
        for (const CircuitVO& circuit : ReadBuiltInData<std::vector<CircuitVO>>("Circuits")) {
            m_circuits.insert(circuit.Id);
            m_tracks.insert(circuit.SceneName);
        }
        const auto stats = m_documents.Get("metadata.cloudCodeConstants.StatConstants");
        // The member "data" is a text that holds JSON itself, so it is parsed once more. The names
        // go in as upper case because CheckCards asks for them that way.
        for (const JsonValue& stat : JsonValue::Parse(stats->Find("data")->AsText()).AsArray()) {
            m_stats.insert(ToUpperCase(stat.Find("StatName")->AsText()));
        }
    }

    // Each names the document and what it lacks.
    std::vector<std::string> FindFaults() {
        CheckCards();
        CheckMilestones();
        CheckRaces();
        CheckQuests();
        CheckSeasons();
        // Hands the list over and leaves an empty one, so a second call reports the same faults
        // afresh and not twice over.
        return std::exchange(m_faults, {});
    }

private:
    template <class T, class Work>
    void ForEach(Work&& work) {
        // The dot closes the type: without it a type "Quest" would also take in the documents of
        // "QuestLog".
        const std::string type = std::string(T::kContentType) + '.';
        for (const auto& [id, content] : m_documents.All()) {
            if (!id.starts_with(type)) continue;
            // Has to be set before the work, whose messages begin with it.
            m_document = id;
            work(FromJson<T>(*content));
        }
    }

    // The set and the id must have the same type, and strings have to match in case too. A missing
    // card 12 in a document "A.b" gives "A.b: no card 12".
    template <class Id>
    void Expect(const std::set<Id>& known, const Id& id, const char* kind) {
        if (known.contains(id)) return;
        if constexpr (std::is_same_v<Id, std::string>) {
            m_faults.push_back(m_document + ": no " + kind + ' ' + id);
        } else {
            m_faults.push_back(m_document + ": no " + kind + ' ' + std::to_string(id));
        }
    }
    void Card(int32_t id) { Expect(m_cards, id, "card"); }
    void Booster(const std::string& name) { Expect(m_boosters, name, "booster"); }
    void Circuit(int32_t id) { Expect(m_circuits, id, "circuit"); }
    void Text(const std::string& key) {
        if (!m_texts.Has(key)) m_faults.push_back(m_document + ": no text " + key);
    }

    void CheckCards() {
        ForEach<AllItemsContent>([this](const AllItemsContent& card) {
            // The second half of a key is upper case: a card named "Wing" needs the text
            // "ItemType.WING".
            Text("ItemType." + ToUpperCase(card.Name));
            Text("ItemSubCat." + ToUpperCase(card.ItemSubCategory));
            for (const ItemStatStruct& stat : card.ItemStats) {
                // A stat needs both a constant and a text, so one unknown name can bring two
                // faults.
                Expect(m_stats, ToUpperCase(stat.Name), "constant of stat");
                Text("ItemStat." + ToUpperCase(stat.Name));
            }
        });
        ForEach<CarDefinition>([this](const CarDefinition& car) { Card(car._item.Id); });
        ForEach<DriverDefinition>([this](const DriverDefinition& driver) { Card(driver._item.Id); });
        ForEach<BundlesContent>([this](const BundlesContent& bundle) {
            for (const auto* cards : {&bundle.Common, &bundle.Rare, &bundle.Epic, &bundle.Legendary}) {
                for (const int32_t id : *cards) Card(id);
            }
        });
    }

    void CheckMilestone(const NewMilestoneContent& milestone) {
        for (const CardsStruct& card : milestone.cards) Card(card.itemId);
        for (const BoostersStruct& booster : milestone.boosters) Booster(booster.boosterName);
        for (const BundlesStruct& bundle : milestone.bundles) Expect(m_bundles, bundle.BundleName, "bundle");
    }
    void CheckMilestones() {
        ForEach<NewLevelMilestonesContent>([this](const NewLevelMilestonesContent& level) {
            CheckMilestone(level);
            for (const BlueprintsStruct& blueprint : level.blueprints) Card(blueprint.itemId);
        });
        ForEach<NewLeagueMilestonesContent>([this](const NewLeagueMilestonesContent& division) {
            CheckMilestone(division);
            for (const JokersStruct& joker : division.jokers) Card(joker.itemId);
            for (const TrackStruct& track : division.tracks) Expect(m_tracks, track.trackName, "track");
        });
    }

    // Data is read by Type: a booster's name, or an item's id in digits. Other kinds, such as
    // Currency, aren't looked up. std::stoi throws when the text doesn't begin with a number,
    // which ends the whole check instead of adding a fault.
    void CheckReward(const UpgradableReward::Step& step) {
        if (step.Type == RewardType::Booster) Booster(step.Data);
        if (step.Type == RewardType::Item) Card(std::stoi(step.Data));
    }
    void CheckRaces() {
        ForEach<ChallengesContent>([this](const ChallengesContent& challenge) {
            // Checked without a condition, so a challenge needs a known card here; zero is no
            // exception.
            Card(challenge.car_restriction);
            for (const int32_t circuit : challenge.circuits) Circuit(circuit);
            if (challenge.rewardType == "CARD") Card(std::stoi(challenge.rewardId));
            if (challenge.rewardType == "BOOSTER") Booster(challenge.rewardId);
        });
        ForEach<RacingEventsContent>([this](const RacingEventsContent& event) {
            for (const RaceData& race : event.races) Circuit(race.CircuitId);
            for (const auto* rewards : {&event.rewardsGlobal, &event.leagueRewards}) {
                for (const UpgradableReward& reward : *rewards) {
                    // Steps() has already left out the kinds of reward that the program doesn't
                    // know, so those bring no fault.
                    for (const UpgradableReward::Step& step : reward.Steps()) CheckReward(step);
                }
            }
        });
        ForEach<DailyRaceRewardsContent>([this](const DailyRaceRewardsContent& races) {
            for (const auto* rewards : {&races.rewards, &races.vipRewards}) {
                for (const RewardStruct& reward : *rewards) {
                    if (reward.RewardType == RewardStruct::Kind::Booster) Booster(reward.ID);
                    if (reward.RewardType == RewardStruct::Kind::Item) Card(std::stoi(reward.ID));
                }
            }
        });
    }

    void CheckQuests() {
        ForEach<QuestsContent>([this](const QuestsContent& quest) {
            if (quest.reward == "CARD") Card(std::stoi(quest.rewardId));
            // "DEFAULT" passes without a booster of that name.
            if (quest.reward == "BOOSTER" && quest.rewardId != "DEFAULT") Booster(quest.rewardId);
            // The next quest is looked up for the thematic "STORY" alone, and "none" passes as the
            // end of the chain.
            if (quest.thematic == "STORY" && quest.nextQuestId != "none") Expect(m_quests, quest.nextQuestId, "quest");
        });
        ForEach<PointsToBoosterContent>([this](const PointsToBoosterContent& points) {
            for (const PointsToBoosterValue& step : points.data) Booster(step.type);
        });
        ForEach<RewardBoosters>([this](const RewardBoosters& boosters) {
            for (const std::string& name : boosters.data) Booster(name);
        });
    }

    void CheckSeasons() {
        ForEach<SeasonsContent>([this](const SeasonsContent& season) {
            for (const auto* steps : {&season.FreeRacePassSteps, &season.PaidRacePassSteps}) {
                for (const RacePassRewardData& step : *steps) {
                    if (step.type == RacePassReward::BOOSTER) Booster(step.ID);
                    // Liveries have no set of their own: the id is turned into that of the
                    // livery's car, and the car has to be a card.
                    if (step.type == RacePassReward::LIVERY) Card(CarOfLivery(std::stoi(step.ID)));
                    if (step.type == RacePassReward::ITEM || step.type == RacePassReward::JOKER) {
                        Card(std::stoi(step.ID));
                    }
                }
            }
        });
    }

    // These are references, so a check must not outlive the systems that they come from.
    const ContentDocuments& m_documents = System<ContentDocuments>();
    const Texts& m_texts = System<Texts>();
    std::set<int32_t> m_cards;
    std::set<int32_t> m_circuits;
    std::set<std::string> m_boosters;
    std::set<std::string> m_bundles;
    std::set<std::string> m_quests;
    std::set<std::string> m_stats;
    std::set<std::string> m_tracks;
    std::string m_document;
    std::vector<std::string> m_faults;
};

} // namespace torvane
