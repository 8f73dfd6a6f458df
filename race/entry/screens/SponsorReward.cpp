#include "race/entry/screens/SponsorReward.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(SponsorReward)

using LocalizationHelpers::GetNumberFormated;

void SponsorReward::ShowSponsor(const SponsorGain& gain, int racePoints) {
    ShowEmpty(false);
    sponsorImage->picture = CardPicture(gain.cardId);
    mission1Text->SetText(
        Format("{0} <sprite name=FLAG> × {1}", racePoints, GetNumberFormated(int64_t{gain.cashPerPoint})));
    mission1Number->TargetValue = gain.pointsCash;
    mission2Text->SetKey(Format("ItemStat.SponsorObj_{0}_{1}", gain.objectiveCars, gain.objectivePosition));
    mission2Number->TargetValue = gain.objectiveCash;
    const Color color = gain.isObjectiveMet ? objectiveCompletedColor : objectiveFailedColor;
    objectiveCompleteImage->icon = gain.isObjectiveMet ? "check" : "close";
    objectiveCompleteImage->color = mission2Number->numberToIncrease->color = color;
    const size_t outcome = racePoints < 1 ? 2 : gain.isObjectiveMet ? 0 : 1;
    RowAnimator().states = controllers.at(outcome);
}

void SponsorReward::ShowEmpty(bool isEmpty) {
    sponsorParent->SetActive(!isEmpty);
    Object().SetActive(!isEmpty);
    noSponsorText->Object().SetActive(isEmpty);
}

void SponsorReward::SetEmptySponsor(int slot) {
    ShowEmpty(true);
    const UserService& player = System<UserService>();
    const auto slots = player.BuildingSlots.find(BuildingType::MARKETING);
    const auto place = static_cast<size_t>(slot);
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
    NumberIncreaseAnimation& number = missionNum == 1 ? *mission1Number : *mission2Number;
    if (number.IsActive()) number.StartRoutine(number.StartNumberIncreaseAnim(number.TargetValue > 0));
}

} // namespace torvane
