#pragma once
#include "ui/common/home/Banner.h"

namespace torvane {

// What the shop has for the player today, among the home's banners.

// For those whose team is on this device alone.
class SignInBanner : public Banner {
public:
    bool IsAvailable() const override;

    // In place of the reward, for whoever has had that.
    std::shared_ptr<const Picture> emblem;
    DERIVED_MEMBERS(Banner, emblem)

protected:
    void InitDisplayAndListeners() override;
};

// A livery that costs less for some time, on its car.
class LiveryOfferBanner : public Banner {
public:
    bool IsAvailable() const override;

    Ref<Label> discount;
    DERIVED_MEMBERS(Banner, discount)

protected:
    void InitDisplayAndListeners() override;
};

// A car that only the store sells.
class CarOfferBanner : public Banner {
public:
    bool IsAvailable() const override;

    // In the colour of the offer.
    Ref<Image> light;
    DERIVED_MEMBERS(Banner, light)

protected:
    void InitDisplayAndListeners() override;
};

class StarterPackBanner : public Banner {
public:
    bool IsAvailable() const override;
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

// Of the division that he has reached last.
class DivisionPackBanner : public Banner {
public:
    bool IsAvailable() const override;
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

class VipSubscriptionBanner : public Banner {
public:
    bool IsAvailable() const override;
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

// A day on which races bring twice the experience; to those who aren't in the VIP team, it offers that.
class DoubleXpBanner : public Banner {
public:
    bool IsAvailable() const override;
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

// Adverts in a row, or when there are some again.
class AdStreakBanner : public Banner {
public:
    bool IsAvailable() const override { return true; }

    Ref<Label> title;
    // Covers its colours while there is nothing to watch.
    Ref<SceneObject> idle;
    DERIVED_MEMBERS(Banner, title, idle)

protected:
    void InitDisplayAndListeners() override;
};

} // namespace torvane
