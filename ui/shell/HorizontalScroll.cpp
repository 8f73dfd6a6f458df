/*
 * Moves one label to the left and gives it the next phrase of a queue once it is out of view. An
 * empty queue is filled again from the texts, in a new random order.
 */
#include "ui/shell/HorizontalScroll.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(HorizontalScroll, "Rectangle", "Clip")

void HorizontalScroll::Restart() {
    m_phraseQueue.clear();
    ShowNext();
}

void HorizontalScroll::ReadPhrases() {
    const Texts& texts = System<Texts>();
    std::vector<std::string> phrases;
    // The numbers must have no gap: with 1, 2 and 4 present, reading stops at 3.
    for (int number = 1; texts.Has(key + std::to_string(number)); ++number) {
        std::string phrase = texts.Get(key + std::to_string(number));
        if (CountUtf8(phrase) > kLongest) {
            Log::Error("Too long for the ticker: " + phrase);
        } else {
            phrases.push_back(std::move(phrase));
        }
    }
    for (std::string& phrase : World::Current().random.Shuffle(phrases)) m_phraseQueue.push_back(std::move(phrase));
}

void HorizontalScroll::ShowNext() {
    if (m_phraseQueue.empty()) ReadPhrases();
    if (m_phraseQueue.empty()) return;
    textField->SetText(std::move(m_phraseQueue.front()));
    m_phraseQueue.pop_front();
    textField->Object().Get<Rectangle>()->position.x = Object().Get<Rectangle>()->ActualSize().x;
}

void HorizontalScroll::OnFrame() {
    auto& line = *textField->Object().Get<Rectangle>();
    line.position.x -= speed * World::Current().clock.FrameTime();
    // In a view 800 wide, a phrase of 400 travels 1200 units, which takes 10 seconds at a speed of
    // 120.
    if (line.position.x + line.ActualSize().x < 0) ShowNext();
}

} // namespace torvane
