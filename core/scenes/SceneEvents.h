#pragma once

namespace torvane {

// A load of one scene or of a race has ended.
struct OnSceneLoaded {};
// A load of several scenes, the headquarters, has ended.
struct OnSceneLoadedEvent {};

// The home's tabs have opened their views. The first also comes when the curtain over the headquarters opens.
struct OnHQScenesLoaded {};
struct OnShopLoaded {};
struct OnBuildingTapped {};
struct OnCarTapped {};
struct OnLeaderboardsLoaded {};
struct OnReserveTapped {};
struct OnWheelSpinLoaded {};
// A race is launched: its versus screen covers the home.
struct OnVersusScreenOn {};

} // namespace torvane
