#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// A row with something that somebody has said, and who it was.
class MessageController : public Component {
public:
    void SetMessage(const std::string& message) { messageText->SetText(message); }
    void SetSender(const std::string& username) { sender->SetText(username); }

    Ref<Label> messageText;
    Ref<Label> sender;
    MEMBERS(messageText, sender)
    OPERATIONS(SetMessage, SetSender)
};

} // namespace torvane
