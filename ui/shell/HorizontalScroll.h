#pragma once
#include "engine/ui/Label.h"

#include <deque>
#include <string>

namespace torvane {

// A line of news from the racing world: one phrase after the other crosses the view from right to left. The view clips
// its text.
class HorizontalScroll : public Component {
public:
    // Longer phrases are left out.
    static constexpr int kLongest = 112;

    // Reads the phrases anew and begins with another one.
    void Restart();
    void AddToQueue(std::string phrase) { m_phraseQueue.push_back(std::move(phrase)); }
    void AddToQueueFirst(std::string phrase) { m_phraseQueue.push_front(std::move(phrase)); }

    void OnEnabled() override { Restart(); }
    void OnFrame() override;

    Ref<Label> textField;
    // The phrases are the texts of this key with a number behind it, from 1.
    std::string key;
    // In units a second.
    float speed = 120;
    MEMBERS(textField, key, speed)
    OPERATIONS(Restart)

private:
    void ReadPhrases();
    void ShowNext();

    std::deque<std::string> m_phraseQueue;
};

} // namespace torvane
