#pragma once
#include "engine/device/Adverts.h"
#include "player/record/UserService.h"

namespace torvane {

// Shows adverts for rewards at the places that offer them, and keeps one loaded for each. Whoever shows one gives its
// reward himself:
//
//     if (co_await System<AdvertisementService>().Show(Placement::FastTrack)) …
class AdvertisementService : public Tracked {
public:
    enum class Placement { DailyRewards, ShopGift, FastTrack, CardDraft, SponsorBoost, Interstitial };

    AdvertisementService();
    // Begins to load; every start calls it.
    Task<> Initialize();

    // True as soon as the advert is displayed, false when there is none. One is shown at a time.
    Task<bool> Show(Placement placement);
    bool IsShowing() const { return m_showing.has_value(); }

    // Counts an occasion for an advert without a reward and shows one now and then. Nobody who has ever paid sees them.
    Task<bool> TryToShowInterstitial();

private:
    struct Showing {
        std::string unit;
        std::optional<bool> isDisplayed;
    };

    Task<bool> ShowWhenReady(Placement placement);
    Task<bool> WaitUntilReady(std::string unit) const;
    const std::string& UnitOf(Placement placement) const;
    Adverts::Kind KindOf(const std::string& unit) const;
    void Load(const std::string& unit);
    void LoadLater(Adverts::Kind kind, std::string unit);
    void Answer(const std::string& unit, bool isDisplayed);

    UserService& m_player = System<UserService>();
    Adverts& m_adverts = System<Adverts>();
    // By Placement.
    std::vector<std::string> m_units;
    // In a row, by Adverts::Kind.
    std::array<int, 2> m_loadFailures{};
    std::optional<Showing> m_showing;
    bool m_isInitialized = false;
};

} // namespace torvane
