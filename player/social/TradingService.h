#pragma once
#include "backend/client/records/UserTradeInfos.h"
#include "player/social/FriendsService.h"

namespace torvane {

// A friend's surplus of one car's blueprints.
struct BlueprintTradingInfos {
    std::string m_itemId;
    int32_t m_numberOfBP = 0;
    std::string m_playerID;
    std::string m_playerFlag;
    std::string m_playerName;

    bool operator==(const BlueprintTradingInfos&) const = default;
};

// A friend and what he wishes for.
struct FriendData {
    std::string Id;
    std::string Name;
    std::string Flag;
    std::string PictureId;
    bool VipSubscription = false;
    torvane::TradeStore TradeStore;
};

// How a friend answers: he may have nothing to give any more, or can't be reached.
enum class TradeAnswer { Yes, No, None };

// Blueprints change hands between friends, from the level on that allows it. The friend agrees first; then all that is
// given and taken changes in one frame.
class TradingService : public Tracked {
public:
    using Offers = std::vector<BlueprintTradingInfos>;

    TradingService();

    bool IsUnlocked() const;
    // Of a trade for tokens, by the car's category; the last price goes for all above it.
    Currency GetPrice(int32_t category) const;
    std::vector<int32_t> Prices;

    // For each car the friend who has most to spare. Asked once a day, and again when `forceRefresh` says so. None when
    // they can't be reached.
    Task<std::optional<Offers>> GetTradableInfosAsync(bool forceRefresh = false);
    // As far as they are known.
    const Offers& KnownOffers() const { return Known().offers; }
    std::optional<BlueprintTradingInfos> FindOffer(int32_t car) const;
    const std::vector<FriendData>& FriendsData() const { return Known().friends; }
    // None for somebody else. Valid until the friends are asked again.
    const FriendData* FindFriend(const std::string& id) const;
    // Friends who wish for that car, and the first of them; one without an id for none.
    int32_t GetBlueprintsNumInFriendsTradeStore(int32_t car) const;
    FriendData GetOneFriendWithBlueprint(int32_t car) const;

    // A friend gives the player a blueprint, once on each date.
    bool IsDailyTradeAvailable() const;
    // For staff: today's comes once more.
    void ResetDailyTrade();
    // He collects it, and its class comes soon.
    bool IsCollected(int32_t car) const;
    // One rule for all screens: a friend has one for him, now.
    bool CanTake(int32_t car) const;
    // Without a yes nothing has changed.
    Task<TradeAnswer> TakeBlueprint(std::string friendId, int32_t car);

    // He has one of that car to spare, and lacks others that he could take for it.
    bool CanGive(int32_t car) const;
    // Gives the friend the spare that he wishes for, and takes one of that car for its price. The same; who has no such
    // spare or too few tokens gets a no.
    Task<TradeAnswer> MeetWish(std::string friendId, int32_t chosenCar);

    // Offers, wishes, his own too, or the day's trade are others than before.
    Signal<> changed;

    static Offers FindBestOffers(const std::vector<UserTradeInfos>& friends);

private:
    struct Market {
        Offers offers;
        std::vector<FriendData> friends;
    };
    void HearFriends(const OnFriendsChanged&) { Forget(GetTradableInfosAsync(true)); }
    const Market& Known() const;
    bool IsOfToday() const;
    void Keep();

    UserService& m_player = System<UserService>();
    Market m_market;
    // Whose it is, and of which date.
    int m_record = -1;
    std::chrono::sys_days m_day;
    int m_requests = 0;
};

} // namespace torvane
