#pragma once
#include "cards/items/Item.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <map>

namespace torvane {

// Somebody asks for copies of a card. Nothing of it reaches other players: no cards change hands.
class CardRequestController : public Component {
public:
    void SetInfo(const std::string& username, std::string playerId, std::shared_ptr<Item> item, int32_t count);
    void IncrementCount() { UpdateCount(m_currentCount + 1); }
    void UpdateCount(int32_t count);

    Ref<Label> asking;
    Ref<Label> itemName;
    Ref<Image> picture;
    Ref<Label> progress;
    Ref<Image> progressBar;
    Ref<Label> ownCount;
    Ref<Button> donate;
    MEMBERS(asking, itemName, picture, progress, progressBar, ownCount, donate)

private:
    void ShowDonation();

    std::shared_ptr<Item> m_item;
    std::string m_askingId;
    int32_t m_currentCount = 0;
    int32_t m_askingCount = 0;
};

// The page with all requests, one for each player and card.
class CardRequestsController : public Component {
public:
    // Over whatever is shown; once. Some requests are made up.
    static void Open();
    void Close() { Destroy(Object()); }
    void GiveOneToEach();
    void ClearAll();
    OPERATIONS(Close, GiveOneToEach, ClearAll)

    void CreateCardRequest(const std::string& username, const std::string& playerId, std::shared_ptr<Item> item,
                           int32_t count);
    CardRequestController* FindRequest(const std::string& playerId, int32_t itemId) const;
    void UpdateCardRequest(const std::string& playerId, int32_t itemId, int32_t count);
    void DestroyCardRequest(const std::string& playerId, int32_t itemId);

    Ref<SceneObject> rows;
    std::shared_ptr<const Template> cardRequest;
    MEMBERS(rows, cardRequest)

private:
    std::map<std::pair<std::string, int32_t>, Ref<CardRequestController>> m_requests;
};

} // namespace torvane
