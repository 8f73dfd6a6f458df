/*
 * Keeps the button in step with the quests. Changes only set m_isStale, and OnLateFrame rebuilds
 * the layout at most once a frame, however many came in. A number in Settings remembers that there
 * is something collectable he has not looked at yet; opening the quests clears it.
 */
#include "progression/screens/quests/QuestsButton.h"

#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "progression/screens/quests/QuestsUiController.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(QuestsButton, "Rectangle")

namespace {

// 1 from the moment at which something can be collected until he has looked.
constexpr const char* kNews = "ChallengesNewLabel";

} // namespace

void QuestsButton::OnCreated() {
    Object().Get<Button>()->AddListener(*this, [this] { OpenQuests(); });
    m_quests.changed.Add(*this, [this] { m_isStale = true; });
    System<UserService>().tutorialStepEntered.Add(*this, [this] { CheckIfTutoEnded(); });
    // Asked once here as well, since the tutorial may have ended before this button was created.
    CheckIfTutoEnded();
}

void QuestsButton::CheckIfTutoEnded() { Object().SetActive(System<UserService>().User.IsMainTutorialDone()); }

void QuestsButton::OpenQuests() {
    System<Settings>().SetInt(kNews, 0);
    m_isStale = true;
    if (auto* screen = FindSystem<QuestsUiController>()) screen->Open();
}

void QuestsButton::OnLateFrame() {
    if (std::exchange(m_isStale, false)) UpdateButtonLayout();
}

void QuestsButton::UpdateButtonLayout() {
    const bool isCollectable = m_quests.IsCollectable();
    // collectableInfo still shows the previous layout, so the news is set only on the change from
    // nothing to something collectable. This has to stay before the SetActive calls below; with
    // the new state already shown, the change could not be seen.
    if (isCollectable && !collectableInfo->IsSelfActive()) System<Settings>().SetInt(kNews, 1);
    baseInfo->SetActive(!isCollectable);
    collectableInfo->SetActive(isCollectable);
    newLabel->SetActive(isCollectable && System<Settings>().GetInt(kNews) == 1);
    const auto pack = m_quests.GetWeekPack();
    for (const auto& part : {gaugeWay, Ref(&progressText->Object()), Ref(&booster->Object())}) {
        part->SetActive(pack.has_value());
    }
    checkMarkImage->SetActive(pack && pack->isCollected);
    if (!pack) return;
    // Points beyond the need are capped, so 60 of 50 reads 50/50.
    const int32_t points = std::min(pack->points, pack->need);
    gauge->fillAmount = static_cast<float>(points) / static_cast<float>(std::max(1, pack->need));
    progressText->SetText(Format("{0}/{1}", points, pack->need));
    booster->picture = BoosterPicture(pack->booster);
    booster->color = pack->isCollected ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1};
}

} // namespace torvane
