#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Icon.h"
#include "shop/rules/AdStreak.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// As the player opens it himself; `watchesNow`: the next advert begins at once. Unasked it only comes while there is a
// reward to be had.
struct AdStreakWanted {
    static constexpr const char* kLayout = "AdStreakPopup";
    bool isAskedFor = false;
    bool watchesNow = false;
};

// One of the rewards in a row of adverts.
class AdStreakItemUi : public Component {
public:
    enum class State { WAITING, CLICKABLE, CLICKED, UNAVAILABLE };
    void SetReward(const Reward& brings);
    void SetClickable(State state);

    void OnCreated() override;

    Ref<CanvasGroup> content;
    Ref<Image> face;
    Ref<Button> watchButton;
    Ref<GiftTile> reward;
    Ref<Label> countText;
    Ref<SceneObject> watchedGroup;
    Ref<SceneObject> watchAdGroup;
    Ref<Label> unavailableText;
    Ref<Icon> playSign;
    Ref<Label> watchText;
    // Of the next one.
    Color nextFace;
    Color nextButton;
    Color textOnNext;
    MEMBERS(content, face, watchButton, reward, countText, watchedGroup, watchAdGroup, unavailableText, playSign,
            watchText, nextFace, nextButton, textOnNext)

private:
    // Of all others.
    Color m_face;
    Color m_button;
    Color m_text;
};

// Adverts in a row, each for a better reward.
class AdStreakPopup : public PopupFor<AdStreakWanted> {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Show(const AdStreakWanted& shown) override;
    void ShowAd();

    std::vector<Ref<AdStreakItemUi>> buttons;
    Ref<TimerRefresher> countDown;
    DERIVED_MEMBERS(PopupInfo, buttons, countDown)
    OPERATIONS(ShowAd)

private:
    Task<> Open(AdStreakWanted shown);
    Task<> Watch();
    void UpdateUi(AdStreakItemUi::State next);

    AdStreak& m_streak = System<AdStreak>();
};

} // namespace torvane
