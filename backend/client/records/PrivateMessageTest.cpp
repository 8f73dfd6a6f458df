/*
 * Checks how a private message is read from JSON and how its texts are written out for the player.
 * The first test builds its messages through a helper that wraps a common template and adds only
 * the fields in question; the second parses whole documents that must be refused.
 */
#include "backend/client/records/PrivateMessage.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

PrivateMessage Read(const std::string& more) {
    return PrivateMessage::Read(JsonValue::Parse(R"({"_id": {"$oid": "5f"}, "messageTemplateData": {
        "titleKey": "Hello", "titleArgs": ["Ana", "2"], "descriptionText": "Welcome!", "descriptionArgs": [],
        "buttonArgs": [])" + more + "}}"));
}

TEST(PrivateMessage, BringsWordsAndRewards) {
    World world;
    System<Texts>().SetReader([](const std::string&) {
        return std::map<std::string, std::string>{{"greetings", R"({"Hello": "{0}, day {1}"})"}};
    });
    System<Texts>().SetLanguage("en");
    const PrivateMessage message = Read(R"(, "actionRewards": [
        {"type": "CURRENCY", "subType": "SOFT", "quantity": 5}, {"type": "surprise"}])");
    EXPECT_EQ(message.MessageId, "5f");
    EXPECT_EQ(message.MessageTemplateId, 0);
    EXPECT_EQ(message.Title.Write(), "Ana, day 2");
    EXPECT_EQ(message.Description.Write(), "Welcome!");
    EXPECT_EQ(message.Button.Write(), "");
    // The unknown type "surprise" is neither dropped nor refused: it comes out as a default
    // Payout.
    const std::vector<Payout> rewards{{.type = Payout::Type::Currency, .subtype = "SOFT", .quantity = 5}, {}};
    EXPECT_EQ(message.Rewards, rewards);
    EXPECT_TRUE(Read("").Rewards.empty());
}

TEST(PrivateMessage, NeedsItsTemplateAndTheArgumentsOfItsTexts) {
    // The first has no template at all. The second has one but lacks buttonArgs, which is enough
    // to throw.
    for (const char* broken : {"{}", R"({"messageTemplateData": {"titleArgs": [], "descriptionArgs": []}})"}) {
        EXPECT_THROW(PrivateMessage::Read(JsonValue::Parse(broken)), JsonError) << broken;
    }
}

} // namespace
} // namespace torvane
