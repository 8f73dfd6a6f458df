/*
 * Fills a sponsor's row, which has one line for the cash from race points and one for the
 * objective, or says why the row has no sponsor. ShowSponsor prepares both amounts at 0 with their
 * targets and picks the row's animation states. PlaySponsorAnimation then plays them, and
 * IncreaseAnim makes an amount count up, so ShowSponsor has to come before both.
 */
#include "race/entry/screens/SponsorReward.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(SponsorReward)

using LocalizationHelpers::GetNumberFormated;

namespace {

// The sign carries its own colour in the markup, so it has to be built again for each colour of a
// line. The space in front parts it from the number.
std::string CashSign(Color color) { return " <sprite name=CASH color=#" + color.ToHex() + ">"; }

} // namespace

void SponsorReward::ShowSponsor(const SponsorGain& gain, int racePoints) {
    ShowEmpty(false);
    sponsorImage->picture = CardPicture(gain.cardId);
    ShowPoints(gain, racePoints);
    ShowObjective(gain);
    // The order of controllers: 0 for points and objective, 1 for points alone, 2 for no points.
    // Points are tested first, and at() throws if the layout has fewer than three.
    const size_t outcome = racePoints < 1 ? 2 : gain.isObjectiveMet ? 0 : 1;
    RowAnimator().states = controllers.at(outcome);
}

// Without points, they alone stay white.
void SponsorReward::ShowPoints(const SponsorGain& gain, int racePoints) {
    const Color color = racePoints > 0 ? objectiveCompletedColor : objectiveFailedColor;
    const Color pointsColor = racePoints > 0 ? color : Color();
    mission1Text->color = mission1Number->numberToIncrease->color = color;
    mission1Text->SetText(Format("<color=#{0}>{1} <sprite name=FLAG color=#{0}></color> × {2}", pointsColor.ToHex(),
                                 racePoints, GetNumberFormated(int64_t{gain.cashPerPoint})) +
                          CashSign(color));
    // The target is only stored here. The label starts at 0 and carries the same sign that
    // ExtraString gives the counting number.
    mission1Number->TargetValue = gain.pointsCash;
    mission1Number->ExtraString = CashSign(color);
    mission1Number->numberToIncrease->SetText("0" + CashSign(color));
}

void SponsorReward::ShowObjective(const SponsorGain& gain) {
    const Color color = gain.isObjectiveMet ? objectiveCompletedColor : objectiveFailedColor;
    objectiveCompleteImage->icon = gain.isObjectiveMet ? "check" : "close";
    objectiveStripe->color = mission2Text->color = color;
    // The key is made of both numbers: two cars and position 10 give ItemStat.SponsorObj_2_10.
    // Each pair that sponsors can ask for needs its own text.
    mission2Text->SetKey(Format("ItemStat.SponsorObj_{0}_{1}", gain.objectiveCars, gain.objectivePosition));
    mission2Number->TargetValue = gain.objectiveCash;
    mission2Number->ExtraString = CashSign(color);
    mission2Number->numberToIncrease->SetText("0" + CashSign(color));
    // A met objective leaves the amount in the default colour; only an amount that isn't paid
    // takes the line's.
    mission2Number->numberToIncrease->color = gain.isObjectiveMet ? Color() : color;
}

void SponsorReward::ShowEmpty(bool isEmpty) {
    plainBackground->SetActive(!isEmpty);
    borderBackground->SetActive(isEmpty);
    sponsorParent->SetActive(!isEmpty);
    // The component's own object goes off as well, so noSponsorText must lie outside it to be
    // seen.
    Object().SetActive(!isEmpty);
    noSponsorText->Object().SetActive(isEmpty);
}

void SponsorReward::SetEmptySponsor(int slot) {
    ShowEmpty(true);
    const UserService& player = System<UserService>();
    const auto slots = player.BuildingSlots.find(BuildingType::MARKETING);
    const auto place = static_cast<size_t>(slot);
    // A slot counts as bought when the marketing building has an entry for it and that entry is 0.
    // With two entries, slot 2 is out of range and the player is told to buy it, unless the main
    // tutorial is still running.
    const bool isBought =
        slots != player.BuildingSlots.end() && place < slots->second.size() && slots->second[place] == 0;
    noSponsorText->SetKey(isBought || !player.User.IsMainTutorialDone() ? "Rewards.NoSponsor" : "Rewards.BuySlot");
}

void SponsorReward::SetNoMarketing(int slot) {
    ShowEmpty(true);
    noSponsorText->SetKey("Rewards.UnlockMarketing");
    // Once is enough.
    Object().Parent()->SetActive(slot == 0);
}

void SponsorReward::IncreaseAnim(int missionNum) {
    // 1 is the line for points; any other number means the objective.
    NumberIncreaseAnimation& number = missionNum == 1 ? *mission1Number : *mission2Number;
    if (number.IsActive()) number.StartRoutine(number.StartNumberIncreaseAnim(number.TargetValue > 0));
}

} // namespace torvane
