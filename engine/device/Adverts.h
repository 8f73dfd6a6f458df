#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <set>
#include <string>

namespace torvane {

// Adverts by their units. A unit is loaded first and then shown once. This one has no adverts to show, but answers as
// if it had.
class Adverts {
public:
    enum class Kind { Rewarded, Interstitial };
    enum class Error { NoFill, NotReady };

    virtual ~Adverts() = default;
    virtual Task<> Initialize(std::string key);
    // Answered by `loaded` or `loadFailed`.
    virtual void Load(Kind kind, const std::string& unit);
    bool IsReady(const std::string& unit) const { return m_ready.contains(unit); }
    // Answered by `displayed` and, once the player is back, by `hidden`; by `displayFailed` when it isn't ready. A
    // rewarded one that was watched to its end reports `rewardReceived` in between.
    virtual void Show(Kind kind, const std::string& unit);

    // Each names the unit, and a failure its error.
    Signal<Kind, const std::string&> loaded;
    Signal<Kind, const std::string&, Error> loadFailed;
    Signal<Kind, const std::string&> displayed;
    Signal<Kind, const std::string&, Error> displayFailed;
    Signal<Kind, const std::string&> clicked;
    Signal<Kind, const std::string&> rewardReceived;
    Signal<Kind, const std::string&> hidden;

    bool hasAdverts = true;

private:
    std::set<std::string> m_ready;
};

} // namespace torvane
