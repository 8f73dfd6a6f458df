#pragma once

namespace torvane {

// What a start loads, without its screens: for a program without a first scene.
void LoadGame();

// The new player has followed all lessons, and seen what screens tell once.
void PassLessons();
// As if he had taken them: for weeks no prize wheel comes between him and his home.
void SkipGifts();
// He has some of everything, and nothing is left to celebrate.
void CollectSamples();

} // namespace torvane
