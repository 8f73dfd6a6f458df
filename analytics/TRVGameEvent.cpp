/*
 * Fills an event's list of keys and values. A single attribute is the index of a table entry that
 * holds its key and a function reading the value from the game's systems; a group is expanded into
 * its members, which take the same path. Everything ends in the AddParam that takes a key and a
 * value, which keeps each key once. Values are read during the call, so what changes afterwards
 * doesn't reach the event.
 */
#include "analytics/TRVGameEvent.h"

#include "analytics/GameNotificationsManager.h"
#include "analytics/StoreService.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/OutsideSignIn.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"

namespace torvane {
namespace {

const User& Player() { return System<UserService>().User; }

// A car that is still being collected has level 1.
bool IsOwnedCar(const Item& item) { return item.ItemType() == InventoryItem::CAR && item.Level > 1; }

// Adds up copies: a card held three times counts 3. Without a rarity the whole inventory is
// counted, and an empty one gives 0.
int32_t CountCards(std::optional<CardRarity> rarity = std::nullopt) {
    int32_t count = 0;
    for (const auto& item : System<UserService>().Inventory.Items) {
        if (!rarity || item->Rarity() == *rarity) count += item->Count();
    }
    return count;
}

// Counts inventory entries and not copies, so the card held three times that adds 3 in CountCards
// adds 1 here.
size_t CountKinds(const PlayerInventory::Condition& condition) {
    return System<UserService>().Inventory.Where(condition).size();
}

size_t CountKinds(CardRarity rarity) {
    return CountKinds([rarity](const Item& item) { return item.Rarity() == rarity; });
}

bool HasAllFacilities() {
    const UserService& player = System<UserService>();
    // Value 0 is skipped and LASTENUM is the exclusive end, so a building type added between them
    // is required here too. A single building at level 0 settles the answer.
    for (int type = 1; type < static_cast<int>(BuildingType::LASTENUM); ++type) {
        if (player.GetBuildingLevel(static_cast<BuildingType>(type)) == 0) return false;
    }
    return true;
}

// Joins the league's name and the division's number: league LEAGUE_2 with division 3 gives
// "LEAGUE_2_3".
std::string Division() {
    const LeagueUpService& leagues = System<LeagueUpService>();
    return Format("{0}_{1}", EnumName(leagues.PlayerLeague()), leagues.Division());
}

// One threshold for both the sound and the music manager; a type only needs a BaseVolume. The
// limit lies just under 1, so a full volume that is off by a rounding error still counts, while
// 0.5 gives false.
template <class Manager>
bool IsLoud(const Manager& manager) {
    constexpr float kFullVolume = 0.99f;
    return manager.BaseVolume >= kFullVolume;
}

struct KnownAttribute {
    const char* key;
    // A plain function pointer, so the lambdas in the table can't capture anything. That lets the
    // table be a constant while each value is read only when an event asks for it.
    JsonValue (*value)();
};

// In the order of the enumeration.
constexpr KnownAttribute kAttributes[] = {
    {"player_level", [] { return JsonValue(Player().Level); }},
    {"player_league", [] { return JsonValue(static_cast<int>(System<LeagueUpService>().PlayerLeague())); }},
    {"player_division", [] { return JsonValue(Division()); }},
    {"player_name", [] { return JsonValue(Player().username); }},
    {"balance_credits", [] { return JsonValue(Player().GetCurrency(Currency::Type::Credits)); }},
    {"balance_cash", [] { return JsonValue(Player().GetCurrency(Currency::Type::Cash)); }},
    {"balance_league_points", [] { return JsonValue(Player().LeaguePoints()); }},
    {"balance_xp", [] { return JsonValue(Player().XP); }},
    {"total_cards_owned", [] { return JsonValue(CountCards()); }},
    {"total_common_cards_owned", [] { return JsonValue(CountCards(CardRarity::COMMON)); }},
    {"total_rare_cards_owned", [] { return JsonValue(CountCards(CardRarity::RARE)); }},
    {"total_epic_cards_owned", [] { return JsonValue(CountCards(CardRarity::EPIC)); }},
    {"total_blueprints_owned", [] { return JsonValue(CountCards(CardRarity::BLUEPRINT)); }},
    {"uniques_cards_owned", [] { return JsonValue(System<UserService>().Inventory.Items.size()); }},
    {"uniques_common_cards_owned", [] { return JsonValue(CountKinds(CardRarity::COMMON)); }},
    {"uniques_rare_cards_owned", [] { return JsonValue(CountKinds(CardRarity::RARE)); }},
    {"uniques_epic_cards_owned", [] { return JsonValue(CountKinds(CardRarity::EPIC)); }},
    {"uniques_blueprints_owned", [] { return JsonValue(CountKinds(CardRarity::BLUEPRINT)); }},
    {"owned_cars", [] { return JsonValue(CountKinds(IsOwnedCar)); }},
    {"total_race_competed", [] { return JsonValue(System<UserService>().Part<RaceMemory>().TotalRaceCompeted); }},
    {"unlocked_all_facilities", [] { return JsonValue(HasAllFacilities()); }},
    {"sound_enabled", [] { return JsonValue(IsLoud(System<SoundManager>())); }},
    {"music_enabled", [] { return JsonValue(IsLoud(System<MusicManager>())); }},
    {"notificationsEnabled", [] { return JsonValue(GameNotificationsManager::AreWanted()); }},
    {"server_user_id", [] { return JsonValue(Player().PlayerId); }},
    {"logged_fb", [] { return JsonValue(System<BackendAuthenticationService>().HasSocialNetwork()); }},
    {"platform_version", [] { return JsonValue(System<DeviceInfo>().platform); }},
    {"store_name", [] { return JsonValue(StoreService::GetStoreName()); }},
    {"device_name", [] { return JsonValue(System<DeviceInfo>().name); }},
    {"isVip", [] { return JsonValue(Player().IsVipSubscriptionActive()); }},
};
// PlayerAttributes is the first value that isn't an index into the table, so its number must equal
// the table's length. Only the length is checked: two entries in the wrong order still compile,
// and each attribute would then send the other's key and value.
static_assert(std::size(kAttributes) == static_cast<size_t>(Attribute::PlayerAttributes));

// None of these lists contains a group that is handled here, so the calls between AddParam and
// AddParams end after one level. Keep it so when adding a group: one that contained itself would
// never end.
std::vector<Attribute> MembersOf(Attribute group) {
    switch (group) {
        case Attribute::PlayerAttributes:
            return {Attribute::PlayerLevel, Attribute::PlayerLeague, Attribute::PlayerDivision,
                    Attribute::PlayerName,  Attribute::StoreName,    Attribute::IsVip};
        case Attribute::PointsAttributes:
            return {Attribute::Credits, Attribute::Cash, Attribute::LeaguePoints, Attribute::XP};
        case Attribute::CardsAttributes:
            return {Attribute::TotalCards,      Attribute::TotalCommonCards, Attribute::TotalRareCards,
                    Attribute::TotalEpicCards,  Attribute::UniqueCards,      Attribute::UniqueCommonCards,
                    Attribute::UniqueRareCards, Attribute::UniqueEpicCards};
        case Attribute::BlueprintsAttributes: return {Attribute::TotalBlueprints, Attribute::UniqueBlueprints};
        // A value beyond the table that is no known group adds nothing to the event and raises no
        // error.
        default: return {};
    }
}

} // namespace

TRVGameEvent& TRVGameEvent::AddParam(std::string_view key, JsonValue value) {
    // The list keeps the order in which keys were first added. Adding "a" with 1, "b" with 2 and
    // "a" with 3 leaves a=3 before b=2.
    auto* found = FindIn(attributes, key, &JsonValue::Object::value_type::first);
    if (!found) {
        attributes.emplace_back(key, std::move(value));
    } else {
        found->second = std::move(value);
    }
    return *this;
}

TRVGameEvent& TRVGameEvent::AddParam(Attribute attribute) {
    const auto place = static_cast<size_t>(attribute);
    // This test both tells single attributes from groups and keeps the index inside the table.
    if (place < std::size(kAttributes)) return AddParam(kAttributes[place].key, kAttributes[place].value());
    return AddParams(MembersOf(attribute));
}

TRVGameEvent& TRVGameEvent::AddParams(const std::vector<Attribute>& all) {
    // Goes through AddParam for each entry, so a list may mix single attributes and groups. An
    // attribute named alone and again in a group is read twice but stays in the event once.
    for (const Attribute attribute : all) AddParam(attribute);
    return *this;
}

} // namespace torvane
