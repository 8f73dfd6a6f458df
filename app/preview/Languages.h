#pragma once
#include <string>
#include <vector>

namespace torvane {

// Takes "--language de" out of what a program that makes pictures was given; English where it says none. "long" is
// English with words a third longer.
std::string TakeLanguage(std::vector<std::string>& arguments);

// All texts as other languages have them. What keeps its plain vowels stands in no table.
void SpeakInLongWords();

} // namespace torvane
