#include "cards/screens/CardEvents.h"
#include "cards/screens/PI.h"
#include "cards/screens/ProgressionItemController.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

struct Wishes : Tracked {
    Wishes() { System<EventService>().AddListener(*this, &Wishes::Hear); }
    void Hear(const OnBigCardWanted& wish) {
        ++count;
        last = wish;
    }
    int count = 0;
    OnBigCardWanted last;
};

class Rewards : public ScreenTest {
protected:
    std::shared_ptr<Item> Card(int32_t id) const { return System<DatabaseService>().GetItemFromDB(id); }
};

TEST_F(Rewards, OpenTheBigCardWhereTheyMay) {
    const Wishes wishes;
    Show("<Copy name='Card' of='Prefabs/Progression/Card' anchors='center'/>").Get<Canvas>()->order = 12;
    auto& card = The<ProgressionItemController>("Card");
    for (const auto& [id, title] :
         std::vector<std::pair<int32_t, std::string>>{{4001, "ItemSubCat.DRIVER"}, {101, "GT3"}, {1016, "(hidden)"}}) {
        card.SetItem(Card(id));
        const SceneObject* label = world.FindObject("Role");
        const Label* role = label ? label->Get<Label>() : nullptr;
        EXPECT_EQ(role ? role->key.empty() ? role->text : role->key : "(hidden)", title);
    }
    Press("Card");
    EXPECT_EQ(wishes.count, 0);
    card.SetItem(Card(4001), true);
    Press("Card");
    EXPECT_EQ(wishes.count, 1);
    EXPECT_EQ(wishes.last.item->Id(), 4001);
    EXPECT_EQ(wishes.last.order, 12) << "the big card has to lie above this";
}

TEST_F(Rewards, CompareAPerformanceWithItsLimit) {
    Show("<Copy name='Badge' of='Prefabs/Cards/PI'/>");
    The<PI>("Badge").Init(310, 400);
    EXPECT_EQ(The<Label>("Value").text, "310/400");
    EXPECT_EQ(The<PI>("Badge").GetPi(), 310);
}

} // namespace
} // namespace torvane
