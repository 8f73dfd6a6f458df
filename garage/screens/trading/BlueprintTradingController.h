#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/social/TradingService.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A blueprint that a friend can spare. It is closed before its class opens, and once the player has had the day's one.
class BlueprintTradingController : public BaseListElement<BlueprintTradingInfos> {
public:
    void UpdateElement() override;

    Ref<Image> car;
    Ref<Label> title;
    Ref<Image> profileFlag;
    Ref<Label> profileName;
    // In place of what is there to press.
    Ref<SceneObject> blueprint;
    Ref<SceneObject> unlockBlueprint;
    Ref<Label> unlockBlueprintText;
    Ref<TimerRefresher> nextTrade;
    MEMBERS(car, title, profileFlag, profileName, blueprint, unlockBlueprint, unlockBlueprintText, nextTrade)

private:
    void Take();
};

// Those of one class, which isn't shown without any.
class TradeOffers : public BaseList<BlueprintTradingInfos> {
public:
    void Show(std::vector<BlueprintTradingInfos> offers);

    DERIVED_MEMBERS(BaseList<BlueprintTradingInfos>)
};

} // namespace torvane
