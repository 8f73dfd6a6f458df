/*
 * Fills a page with sample card requests made from the player's own inventory. The page keeps its
 * rows in a map by asking player and item, and passes updates and removals on through that key.
 * Each row holds its item, the amount asked for and the current count, and shows them.
 */
#include "devtools/lobby/CardRequests.h"

#include "core/config/Configuration.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/AsWritten.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CardRequestController)
COMPONENT(CardRequestsController)

void CardRequestController::SetInfo(const std::string& username, std::string playerId, std::shared_ptr<Item> item,
                                    int32_t count) {
    m_item = std::move(item);
    m_askingId = std::move(playerId);
    // Has to be set before UpdateCount below, which shows the count against this amount.
    m_askingCount = Configuration::RarityToRequestAmount(m_item->Rarity());
    asking->SetKey("CardRequest.Asking", AsWritten(username));
    itemName->SetText(m_item->DisplayName());
    picture->picture = CardPicture(m_item->Id());
    // A click turns the button off; it changes no count here.
    donate->SetListener(*this, [this] { donate->isInteractable = false; });
    ShowDonation();
    UpdateCount(count);
}

// The player's own request hides both the button and the owned count. For others, a card that is
// missing from the inventory counts as 0, and the button stays visible but cannot be pressed.
void CardRequestController::ShowDonation() {
    const UserService& player = System<UserService>();
    const auto owned = player.Inventory.GetItemById(m_item->Id());
    const bool isOwn = m_askingId == player.User.PlayerId;
    ownCount->Object().SetActive(!isOwn);
    donate->Object().SetActive(!isOwn);
    ownCount->SetKey("CardRequest.YouHave", owned ? owned->Count() : 0);
    donate->isInteractable = owned && owned->Count() > 0;
}

void CardRequestController::UpdateCount(int32_t count) {
    m_currentCount = count;
    progress->SetText(Format("{0}/{1}", count, m_askingCount));
    // The divisor is at least 1, so an amount of 0 does not divide by zero. A count of 1 out of 4
    // fills 0.25.
    progressBar->fillAmount = static_cast<float>(count) / static_cast<float>(std::max(1, m_askingCount));
}

void CardRequestsController::Open() {
    // A page that is already open is left as it is, with no second one over it.
    if (World::Current().Find<CardRequestsController>()) return;
    auto& page =
        *Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/CardRequests")).Get<CardRequestsController>();
    const UserService& player = System<UserService>();
    int32_t place = 0;
    for (const auto& card : player.Inventory.Items) {
        constexpr int32_t kRequests = 6;
        const bool isAskedFor = card->Rarity() <= CardRarity::EPIC && card->ItemType() != InventoryItem::CAR;
        if (!isAskedFor || place >= kRequests) continue;
        // The place counts the cards taken, not those passed over. The first five rows belong to
        // Team 1 to Team 5, and the sixth to the player, which shows the row without a button.
        // With fewer than six fitting cards there is no such row.
        const bool isOwn = ++place == kRequests;
        page.CreateCardRequest(isOwn ? player.User.username : Format("Team {0}", place),
                               isOwn ? player.User.PlayerId : std::to_string(place), card, 0);
    }
}

void CardRequestsController::CreateCardRequest(const std::string& username, const std::string& playerId,
                                               std::shared_ptr<Item> item, int32_t count) {
    auto& row = *Copy(*cardRequest, rows.Get()).Get<CardRequestController>();
    // The key needs the item's id, so it is made before the item is moved into the row.
    m_requests[{playerId, item->Id()}] = row;
    row.SetInfo(username, playerId, std::move(item), count);
}

// Null stands for an unknown request, which the callers below take as nothing to update or
// destroy.
CardRequestController* CardRequestsController::FindRequest(const std::string& playerId, int32_t itemId) const {
    const auto found = m_requests.find({playerId, itemId});
    return found == m_requests.end() ? nullptr : found->second.Get();
}

void CardRequestsController::UpdateCardRequest(const std::string& playerId, int32_t itemId, int32_t count) {
    if (CardRequestController* row = FindRequest(playerId, itemId)) row->UpdateCount(count);
}

void CardRequestsController::DestroyCardRequest(const std::string& playerId, int32_t itemId) {
    // The row is found through its map entry, so its object is destroyed before the entry is
    // erased. For an unknown key neither line does anything.
    if (CardRequestController* row = FindRequest(playerId, itemId)) Destroy(row->Object());
    m_requests.erase({playerId, itemId});
}

void CardRequestsController::GiveOneToEach() {
    for (const auto& [key, row] : m_requests) row->IncrementCount();
}

void CardRequestsController::ClearAll() {
    while (!m_requests.empty()) {
        // The key is copied, since the call erases the entry that holds it. Each round removes the
        // first entry, so the loop ends and no iterator outlives an erased one.
        const auto [playerId, itemId] = m_requests.begin()->first;
        DestroyCardRequest(playerId, itemId);
    }
}

} // namespace torvane
