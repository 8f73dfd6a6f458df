#include "shop/screens/PackContents.h"

#include "cards/items/DatabaseService.h"
#include "cards/screens/ProgressionItemController.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Image.h"
#include "shop/purchases/Goods.h"
#include "ui/common/GiftLook.h"

namespace torvane {

COMPONENT(PackContents)

namespace {

void Fill(const SceneObject& shown, const Reward& reward) {
    const bool isCard = reward.kind == Reward::Kind::Card;
    shown.Child("Card")->SetActive(isCard);
    shown.Child("Picture")->SetActive(!isCard);
    if (isCard) {
        auto& card = *shown.Child("Card")->Get<ProgressionItemController>();
        card.SetItem(System<DatabaseService>().GetItemFromDB(reward.id));
    } else {
        shown.Child("Picture")->Get<Image>()->picture = LookOf(reward).picture;
    }
    const std::string count = LocalizationHelpers::GetNumberFormated(int64_t{reward.count});
    shown.Child("Count")->Get<Label>()->SetText(reward.kind == Reward::Kind::Money ? count : "×" + count);
}

} // namespace

void ShowValue(SceneObject& flag, Label& text, const std::vector<Payout>& payouts) {
    const auto worth = std::ranges::find(payouts, "VALUE", &Payout::subtype);
    flag.SetActive(worth != payouts.end());
    if (worth != payouts.end()) text.SetKey("Shop.TimesValue", static_cast<int32_t>(worth->quantity));
}

void PackContents::Show(const std::vector<Payout>& payouts) {
    for (SceneObject* old : std::vector<SceneObject*>(things->Children())) Destroy(*old);
    for (const Reward& reward : RewardsOf(payouts)) Fill(Copy(*thing, things.Get()), reward);
    ShowValue(*value, *valueText, payouts);
}

} // namespace torvane
