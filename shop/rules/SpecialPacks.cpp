/*
 * Collects the packs that the player can have at this moment, in the order in which the shop shows
 * them. The list is built anew for each question from his memory, the milestones, the season and
 * the store, so nothing has to be refreshed when one of them changes. Until the store can sell a
 * pack, only the free welcome pack can appear.
 */
#include "shop/rules/SpecialPacks.h"

#include "engine/base/FindIn.h"
#include "engine/device/RemoteConfiguration.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/RacePass.h"
#include "player/time/TimeService.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

using Kind = SpecialPack::Kind;

// Good for one call of Make, which moves the list out.
class PackList {
public:
    std::vector<SpecialPack> Make() {
        if (!m_memory.HasCollectedWelcomePack && System<RemoteConfiguration>().GetBool("WelcomePackEnabled")) {
            // Bypasses Add because the pack is free: the store isn't asked whether it can be
            // bought.
            m_packs.push_back({Kind::Welcome, ShopItemData(WelcomePack::kId)});
        }
        if (!m_player.User.IsVipSubscriptionActive()) Add(Kind::Vip, ProductIds::kVipMonthly);
        if (System<RacePass>().IsOnOffer()) {
            Add(Kind::RacePass, ProductIds::kRacePass, m_time.NextSeasonReset);
            Add(Kind::RacePassSubscription, ProductIds::kRacePassSubscription, m_time.SubscriptionOfferEndDate());
        }
        AddStarterPack();
        if (const NewMilestoneContent* division = m_leagues.GetLastMilestoneWithDivisionPack()) {
            // Runs from the date of the last milestone, so the offer ends by itself.
            Add(Kind::Division, division->specialOfferID,
                m_career.LastMilestoneDate + std::chrono::hours{division->offerDurationHours});
        }
        const NewMilestoneContent* league = m_leagues.GetLastMilestoneWithLeaguePackOffer();
        // Has no end, so only the purchase takes it away.
        if (league && !m_career.HasPurchasedLeaguePack) Add(Kind::League, league->leaguePackId);
        return std::move(m_packs);
    }

private:
    // Drops a pack whose time is over or that the store can't sell now; without an end only the
    // store decides.
    void Add(Kind kind, const std::string& id, std::optional<DateTime> end = std::nullopt) {
        ShopItemData pack(id, end);
        if (!pack.IsOver() && m_purchases.CanBuy(id)) m_packs.push_back({kind, std::move(pack)});
    }
    void AddStarterPack() {
        constexpr std::chrono::hours kDiscounted{48};
        const auto& levels = System<LevelMilestones>().GetMilestones();
        const auto* level = FindIn(levels, ProductIds::kStarterPack, &NewMilestoneContent::specialOfferID);
        if (!level || m_memory.HasPurchasedStarterPack) return;
        // Both kinds end at the same time, counted from the start of the career; the first 48
        // hours only decide which of them is offered. After 1 hour it is StarterDiscount, after 49
        // hours Starter.
        const bool isNew = Now() - m_career.StartCareerDate < kDiscounted;
        Add(isNew ? Kind::StarterDiscount : Kind::Starter, ProductIds::kStarterPack,
            m_career.StartCareerDate + std::chrono::hours{level->offerDurationHours});
    }

    // Has to stay above m_memory and m_career, which are initialized from it in the order of
    // declaration.
    UserService& m_player = System<UserService>();
    const ShopMemory& m_memory = m_player.Part<ShopMemory>();
    const CareerMemory& m_career = m_player.Part<CareerMemory>();
    const PurchaseManager& m_purchases = System<PurchaseManager>();
    const TimeService& m_time = System<TimeService>();
    const LeagueMilestones& m_leagues = System<LeagueMilestones>();
    std::vector<SpecialPack> m_packs;
};

} // namespace

std::vector<SpecialPack> SpecialPacksOnOffer() { return PackList().Make(); }

std::optional<SpecialPack> FindSpecialPack(SpecialPack::Kind kind) {
    // Needs a name, since the pointer found below leads into this list; the pack is copied out
    // before it goes.
    const std::vector<SpecialPack> packs = SpecialPacksOnOffer();
    const auto* found = FindIn(packs, kind, &SpecialPack::kind);
    if (!found) return std::nullopt;
    return *found;
}

std::optional<SpecialPack> FindStarterPack() {
    // The list holds at most one of the two kinds, so the order of the questions doesn't change
    // the result.
    const auto discounted = FindSpecialPack(Kind::StarterDiscount);
    return discounted ? discounted : FindSpecialPack(Kind::Starter);
}

std::vector<Payout> WelcomePack::Payouts() {
    return {{.type = Payout::Type::Currency, .subtype = "SOFT", .quantity = 30000},
            {.type = Payout::Type::Currency, .subtype = "HARD", .quantity = 80},
            {.type = Payout::Type::Item, .subtype = "BOOSTER", .quantity = 1, .data = "CHROME"}};
}

} // namespace torvane
