#pragma once

namespace torvane {

// What an event can say about the player at the moment when it is made. The last four are groups of others.
enum class Attribute {
    PlayerLevel,
    PlayerLeague,
    PlayerDivision,
    PlayerName,
    Credits,
    Cash,
    LeaguePoints,
    XP,
    TotalCards,
    TotalCommonCards,
    TotalRareCards,
    TotalEpicCards,
    TotalBlueprints,
    UniqueCards,
    UniqueCommonCards,
    UniqueRareCards,
    UniqueEpicCards,
    UniqueBlueprints,
    TotalCars,
    TotalRaces,
    AllFacilitiesUnlocked,
    SoundEnabled,
    MusicEnabled,
    NotificationsEnabled,
    UserId,
    LoggedFB,
    PlatformVersion,
    StoreName,
    DeviceName,
    IsVip,
    PlayerAttributes,
    PointsAttributes,
    CardsAttributes,
    BlueprintsAttributes,
};

} // namespace torvane
