/*
 * Takes the card pictures in a sample game without a scene: tiles in a grid, big cards with a
 * level-up, and the opening of a pack. The screens are copied from small templates into the empty
 * world. Events and the pack queue then bring cards up, while a scripted player presses the
 * buttons and the album takes pictures in between. The parts share one game, so cards given and
 * screens made by one are still there for the next.
 */
#include "app/preview/SampleGame.h"
#include "app/shots/Shots.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/CardEvents.h"
#include "cards/screens/ItemController.h"
#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/record/KnownCard.h"
#include "player/record/UserService.h"
#include "player/time/ActivitiesService.h"

namespace torvane {
namespace {

class Photographs {
public:
    explicit Photographs(const Album::Order& order) : m_game(order.language), m_album(m_game.world, order) {}

    void TakeTiles() {
        SceneObject& canvas =
            Copy(Template("Tiles",
                          "<Canvas name='Tiles'><Image name='Back' anchors='fill' color='dusk' bottomColor='night'/>"
                          "<Grid name='Grid' anchors='fill' padding='20 60 20 60' columns='4' cell='260 400' "
                          "spacing='12'/></Canvas>"));
        // Twelve cards and the four special tiles below make 16, which fills four rows of the four
        // columns.
        for (const int32_t id : {2100, 4004, 2114, 4013, 1004, 101, 4804, 5801, 4005, 2124, 1015, 5000}) {
            AddTile().SetItem(FindKnownCard(id), true);
        }
        AddTile().SetNoCardYet();
        AddTile().SetLocked();
        ItemController& waiting = AddTile();
        waiting.SetNoCardYet();
        waiting.ToggleReplaceable({});
        ItemController& chosen = AddTile();
        chosen.SetItem(System<UserService>().Inventory.Items.front());
        chosen.ToggleHighlight(true);
        chosen.SetCount(12);
        m_album.Take("tiles", 0.5);
        // The grid has to go before the next part, or it would stay in the world behind the big
        // cards.
        Destroy(canvas);
    }

    // One that can be raised before and after, one at its highest level, one that isn't his, and a car.
    void TakeBigCards() {
        // These screens are never destroyed: TakePack makes none of its own and needs the pack
        // opening named here, so it must run after this method.
        Copy(Template("Screens",
                      "<CardScreens name='Screens' packOpening='Prefabs/Cards/PackOpening' "
                      "bigCard='Prefabs/Cards/BigCard'/>"));
        UserService& player = System<UserService>();
        const DatabaseService& catalogue = System<DatabaseService>();
        System<ActivitiesService>().IsDoubleXpDay = player.User.hasPurchasedVipSubscriptionBool = true;
        // The loop below ends only at the highest level, so each call of LevelUpItem has to bring
        // him nearer to it.
        const auto highest = player.GiveCard(2100, 30);
        while (!highest->IsMaxLevel()) player.LevelUpItem(highest);
        const auto driver = player.GiveCard(4004, 8);
        EventService::Raise(OnBigCardWanted{.item = driver, .canEquip = true});
        m_album.Take("big card", 0.8);
        m_album.TakeAfter("Look", "portrait", 0.6);
        m_player.Press("Anywhere");
        m_player.Press("Upgrade");
        for (const double time : {0.3, 0.3, 1.0}) m_album.Take("upgrade", time);
        // The list is built before the first round, so the cards in it are given before any of
        // them is shown. Cards 2114 and 1015 come from the catalogue and not from his inventory.
        for (const auto& item : {highest, player.GiveCard(5801), player.GiveCard(5000), catalogue.GetItemFromDB(2114),
                                 catalogue.GetItemFromDB(1015), player.GiveCard(1004, 5)}) {
            EventService::Raise(OnBigCardWanted{.item = item, .canEquip = true});
            m_album.Take("big card", 0.5);
        }
        m_player.Press("Cancel");
    }

    // A pack with a bit of everything, and a loose card behind it.
    void TakePack() {
        PackQueue& queue = System<PackQueue>();
        System<UserService>().GiveCard(4013, 4);
        // Nine ids but seven different cards, since 2100 and 1030 come twice.
        queue.AddBoosterToQueue({2100, 2100, 4004, 2114, 4013, 1030, 1030, 101, 5801}, "GOLD");
        m_album.Take("landing", 0.2);
        m_album.Take("pack", 0.8);
        m_player.Press("Cards");
        for (const double time : {0.1, 0.1, 0.1, 0.1}) m_album.Take("tear", time);
        for (const double time : {0.1, 0.1, 0.15, 0.15, 0.8}) m_album.Take("turn", time);
        for (int card = 1; card < 7; ++card) m_album.TakeAfter("Cards", "card", 1.4);
        m_album.TakeAfter("Cards", "joker", 0.8);
        m_album.TakeAfter("Cards", "grid", 0.5);
        m_album.Take("grid", 1);
        m_player.Press("Cards");
        m_game.world.Advance(ScriptedPlayer::kFrame);
    }

private:
    // The grid lays out the empty cell, and the tile hangs inside it at 0.78 of its size, so that
    // 300 units become 234. It needs an object named Grid in the world, and the tile lives only as
    // long as that canvas.
    ItemController& AddTile() {
        SceneObject& cell = m_game.world.FindObject("Grid")->GetScene().Create("Cell", m_game.world.FindObject("Grid"));
        cell.Add<Rectangle>();
        SceneObject& tile = Copy(*System<Resources>().Load<Template>("Prefabs/Cards/Tile"), &cell);
        tile.SetLocalScale({0.78f, 0.78f, 1});
        return *tile.Get<ItemController>();
    }

    // Must stay above the album, which is built on this game's world; members are made in the
    // order in which they are declared.
    SampleGame m_game;
    ScriptedPlayer m_player;
    Album m_album;
};

} // namespace

void PhotographCards(const Album::Order& order) {
    Photographs photographs(order);
    photographs.TakeTiles();
    photographs.TakeBigCards();
    photographs.TakePack();
}

} // namespace torvane
