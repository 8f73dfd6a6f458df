#pragma once
#include "engine/scene/Task.h"
#include "engine/scene/WorldSystem.h"
#include "engine/ui/Canvas.h"

namespace torvane {

// The home's stage belongs to whoever holds this. A show keeps it as a member, so that it ends with the show, also with
// one that a restart cuts short.
using StageHold = std::shared_ptr<const void>;

// Says who comes next at home. What comes by itself waits here for its turn:
//
//     const StageHold stage = co_await System<HomeStage>().Wait(HomeStage::Turn::Packs);
//
// A screen with a way out may lie over the home. What the player causes there comes above it: gains, packs and popups.
// All else waits until the home is free.
class HomeStage : public WorldSystem {
public:
    // In the order in which the player sees them.
    enum class Turn { Wheel, Gains, Packs, Buildings, Celebrations, Cars, Popups };

    // For something that could begin at once.
    Task<StageHold> Wait(Turn turn) {
        return Wait(turn, [] { return true; });
    }
    // For a show that comes again and again: it waits always, but only counts while it is due and could begin at once.
    Task<StageHold> Wait(Turn turn, const Tracked& owner, std::function<bool()> isDue);
    // For what the player has just asked for.
    StageHold Take() { return m_show; }
    // The next of a row follows at once, unless something comes before it.
    bool MayFollow(Turn turn) const;

    // A show has the stage: meanwhile the home can't be touched. Flying money leaves it free.
    bool IsTaken() const { return m_show.use_count() > 1; }
    // The player sees all of his home, and nobody has the stage.
    bool IsFree() const;
    // The same, or a tab lies over it that is left by the other tabs only.
    bool IsOnTab() const;
    // Something lies over the home that he can leave.
    static bool IsScreenOpen();
    // He is on the home's own tab, with the race button before him.
    bool IsOnHomeTab() const { return homeView && homeView->alpha > 0; }
    // He is told what to do, and nothing is offered meanwhile.
    static bool IsGuided();
    // The game is seen, and no draw is on its way whose cards come next.
    static bool IsCurtainUp();
    // The same already while it begins to be seen.
    static bool IsCurtainRising();

    void EndFrame() override;

    // Set by those who show them: the home's interface, what of it belongs to its own tab, and the popup that is open.
    Ref<CanvasGroup> home;
    Ref<CanvasGroup> homeView;
    Ref<Component> popup;

private:
    struct Waiting {
        Turn turn{};
        std::function<bool()> isDue;
        Answer<StageHold> answer;
    };

    Task<StageHold> Wait(Turn turn, std::function<bool()> isDue);
    bool MayBegin(Turn turn) const;

    // By turn; of the same one, the first who came.
    std::vector<Waiting> m_waiting;
    // Each hold is a copy.
    StageHold m_show = std::make_shared<char>();
    StageHold m_gains = std::make_shared<char>();
    bool m_wasTaken = false;
};

} // namespace torvane
