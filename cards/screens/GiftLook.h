#pragma once
#include "cards/rules/Reward.h"
#include "engine/scene/Picture.h"

#include <memory>

namespace torvane {

// How something that the player gets is shown.
struct GiftLook {
    std::shared_ptr<const Picture> picture;
    // What kind of thing it is, and its name with the count: "PACK", "Gold Pack ×2".
    std::string kind;
    std::string name;
    // Of money that comes alone: the number, for below its picture.
    std::string number;
};

GiftLook LookOf(const Reward& reward);
// Several in one place: the first one gives picture and kind, and all are named. There must be one.
GiftLook LookOf(const Rewards& rewards);
// How much of it, beside its picture: "×2", money with its currency; what it is where nobody counts.
std::string CountText(const Reward& reward);

} // namespace torvane
