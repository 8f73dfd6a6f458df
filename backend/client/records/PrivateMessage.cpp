/*
 * Reads a private message from its JSON and later puts its texts into words. Read demands the
 * template data and the arguments of each text and throws JsonError without them, while most other
 * members may be absent. Text::Write then looks up the wording when it is called.
 */
#include "backend/client/records/PrivateMessage.h"

#include "engine/base/Json.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Texts.h"

namespace torvane {
namespace {

// Empty, or 0, for a member that the message lacks.
template <class T = std::string>
T MemberOf(const JsonValue& json, std::string_view name) {
    const JsonValue* member = json.Find(name);
    return member ? FromJson<T>(*member) : T();
}

// Null counts as absent. The result refers into json, which must outlive it.
const JsonValue& NeededMember(const JsonValue& json, const std::string& name) {
    const JsonValue* member = json.Find(name);
    if (!member || member->IsNull()) throw JsonError("a private message needs it", name);
    return *member;
}

// The name is a prefix: "title" reads titleKey, titleText and titleArgs. The last one must be
// there, even if it is an empty list.
PrivateMessage::Text ReadText(const JsonValue& json, const std::string& name) {
    return {MemberOf(json, name + "Key"), MemberOf(json, name + "Text"),
            FromJson<std::vector<std::string>>(NeededMember(json, name + "Args"))};
}

// Letter case doesn't matter. An unknown or empty name becomes Other, so one strange reward
// doesn't cost the player the message.
Payout::Type PayoutTypeOf(const std::string& name) {
    for (const auto type : {Payout::Type::Currency, Payout::Type::Item, Payout::Type::Resource}) {
        if (EqualsIgnoringCase(EnumName(type), name)) return type;
    }
    return Payout::Type::Other;
}

} // namespace

std::string PrivateMessage::Text::Write() const {
    // Without a key, the message's own words go out as they are, and Args are not filled in.
    if (Key.empty()) return Words;
    const Texts& texts = System<Texts>();
    return FormatAll(texts.GetCulture(), texts.Get(Key), std::vector<FormatArgument>(Args.begin(), Args.end()));
}

PrivateMessage PrivateMessage::Read(const JsonValue& json) {
    const JsonValue& own = NeededMember(json, "messageTemplateData");
    // The id is nested, as in {"_id": {"$oid": "5f"}}. It and messageTemplateId lie in the outer
    // object, the rest in messageTemplateData.
    PrivateMessage message{.MessageId = MemberOf(MemberOf<JsonValue>(json, "_id"), "$oid"),
                           .Category = MemberOf(own, "category"),
                           .MessageTemplateId = MemberOf<int32_t>(json, "messageTemplateId"),
                           .Title = ReadText(own, "title"),
                           .Description = ReadText(own, "description"),
                           .Button = ReadText(own, "button"),
                           .HeaderSprite = MemberOf(own, "headerSprite"),
                           .ActionType = MemberOf(own, "actionType"),
                           .ActionPopupName = MemberOf(own, "actionPopupName")};
    // Without actionRewards the list is empty, and so is Rewards.
    for (const JsonValue& reward : MemberOf<std::vector<JsonValue>>(own, "actionRewards")) {
        message.Rewards.push_back({.type = PayoutTypeOf(MemberOf(reward, "type")),
                                   .subtype = MemberOf(reward, "subType"),
                                   .quantity = MemberOf<double>(reward, "quantity")});
    }
    return message;
}

} // namespace torvane
