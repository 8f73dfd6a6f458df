#pragma once
#include "engine/base/JsonValue.h"
#include "engine/device/Store.h"

namespace torvane {

// A message to one player, as the backend keeps it.
struct PrivateMessage {
    // One of its texts.
    struct Text {
        // Of the game's own texts, with places for the arguments; empty where the words themselves came.
        std::string Key;
        std::string Words;
        std::vector<std::string> Args;

        // For the player.
        std::string Write() const;
    };

    std::string MessageId;
    std::string Category;
    int32_t MessageTemplateId = 0;
    Text Title;
    Text Description;
    Text Button;
    std::string HeaderSprite;
    std::string ActionType;
    // What its button brings.
    std::vector<Payout> Rewards;
    std::string ActionPopupName;

    // Throws when its template, or the arguments of one of its texts, are missing.
    static PrivateMessage Read(const JsonValue& json);
};

} // namespace torvane
