/*
 * Takes spare copies from the cards in the recycler and pays for them once the job is over. Start
 * reckons the sum and writes it into a TimedEvent, along with the copies from each place, as it
 * takes them off the cards. From then on ComputeCash reads the job instead of the slots. Collect
 * ends the job and pays the stored sum.
 */
#include "hq/rules/Recycling.h"

#include "analytics/GameNotificationsFactory.h"
#include "core/time/GameClock.h"
#include "engine/base/Log.h"
#include "player/money/EconomyService.h"

#include <numeric>

namespace torvane {
namespace {

// The place sets the price, not the card in it, so a job's worth can still be reckoned when its
// cards are gone.
int32_t CashPerCopy(const DepartmentSlot& place) {
    switch (static_cast<CardRarity>(place.filters.slotFilters.front().rarity)) {
        case CardRarity::COMMON: return 100;
        case CardRarity::RARE: return 500;
        case CardRarity::EPIC: return 2500;
        default: return 0;
    }
}

int32_t CopiesToSpare(const DepartmentSlot& place) {
    const auto card = System<DepartmentSlots>().CardIn(place);
    return card ? Recycling::SpareCopies(*card) : 0;
}

int32_t Sum(const Recycling::Amounts& amounts) { return std::accumulate(amounts.begin(), amounts.end(), 0); }

} // namespace

Recycling::Recycling() {
    m_jobs.changed.Add(*this, [this] { LimitWait(); });
}

// Runs whenever the jobs change, so that an end too far ahead is cut to kTime.
void Recycling::LimitWait() {
    for (const TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kRecycling)) m_jobs.LimitWait(job, kTime);
}

// Below level 2 one copy is kept, so 4 give 3. From level 2 on all are spare. A card without
// copies gives 0, not -1.
int32_t Recycling::SpareCopies(const Item& card) { return std::max(0, card.Count() - (card.Level < 2 ? 1 : 0)); }

int32_t Recycling::CopiesIn(const TimedEvent& job, size_t place) {
    return place < job.ResearchRarity.size() ? job.ResearchRarity[place] : 0;
}

Recycling::Amounts Recycling::ComputeCash() const {
    const std::optional<TimedEvent> job = Job();
    const DepartmentSlots::Slots places = Places();
    Amounts cash{};
    for (size_t i = 0; i < std::min(kPlaces, places.size()); ++i) {
        const int32_t copies = job ? CopiesIn(*job, i) : CopiesToSpare(*places[i]);
        cash[i] = copies * CashPerCopy(*places[i]);
    }
    return cash;
}

bool Recycling::Start() {
    const int32_t total = Sum(ComputeCash());
    if (total < 1 || Job()) return false;
    TimedEvent job{.EventID = TimedEvent::kRecycling, .ItemID = total, .EndTime = Now() + kTime};
    for (const DepartmentSlot* place : Places()) {
        const auto card = System<DepartmentSlots>().CardIn(*place);
        const int32_t copies = CopiesToSpare(*place);
        // An empty place is written too, as -1 with 0 copies, so that the index in both lists
        // stays that of the place.
        job.ResearchBlueprints.push_back(card ? card->Id() : -1);
        job.ResearchRarity.push_back(copies);
        if (!card) continue;
        card->SetCount(card->Count() - copies);
        m_player.RemoveItemFromSlot(card);
    }
    m_player.RequestSaveUser();
    LaboratoryJobs::Begin(std::move(job), GameNotificationsFactory::CreateRecyclingCompletedNotification());
    return true;
}

bool Recycling::Collect() {
    const std::optional<TimedEvent> job = Job();
    if (LaboratoryJobs::StateOf(job) != LaboratoryJobs::State::Over) {
        Log::Error(job ? "Current event isn't done, cannot collect" : "No current event, cannot collect");
        return false;
    }
    // A difference is only logged; the sum fixed at the start is paid all the same.
    if (Sum(ComputeCash()) != job->ItemID) {
        Log::Error(
            "Total cash value of the recycling event isn't equal to the sum of the values. Something's wrong. "
            "(unless cash values for each rarity changed since then)");
    }
    // The job goes before the cash comes, so a second call finds nothing to pay for.
    LaboratoryJobs::End(*job, GameNotificationsFactory::CreateRecyclingCompletedNotification());
    // The recycler's screen shows it.
    System<EconomyService>().AddCash(Currency::Cash(job->ItemID), false);
    return true;
}

} // namespace torvane
