#pragma once

namespace torvane {

// What a start loads, without its screens: for a program without a first scene.
void LoadGame();

// The new player has followed all lessons, and seen what screens tell once.
void PassLessons();
// The welcome pack's cards at their work, the car that he has chosen, and what he has earned until then.
void GiveFirstTeam();
// As he was before his levels brought him more than the factory, and before any card worked.
void ReturnToFirstLevel();
// As if he had taken them: for weeks no prize wheel comes between him and his home.
void SkipGifts();
// He has some of everything, and nothing is left to celebrate.
void CollectSamples();

} // namespace torvane
