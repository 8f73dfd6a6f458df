#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/Ref.h"

namespace torvane {

// Whether the player picks a card for which he asks other players. Meanwhile cards that he doesn't own can't be opened
// and none is levelled. It ends when he goes elsewhere at home.
class CardRequestState : public Tracked {
public:
    CardRequestState();

    bool SelectingCardProcess = false;

private:
    template <class News>
    void End(const News&) {
        SelectingCardProcess = false;
    }
};

} // namespace torvane
