/*
 * Checks content records and their containers by small cases: lookups in DataModel, top speed,
 * currency codes, SerializableDictionary and Configuration. The two tests of Configuration each
 * create a World before they touch scenes or resources. Error texts and log lines are compared in
 * full, so rewording a message in the tested code breaks a test here.
 */
#include "core/config/Configuration.h"
#include "core/content/Currency.h"
#include "core/content/RacingContent.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// Returns the text of the exception, or "no error" when nothing is thrown, so a comparison with an
// expected message fails in that case too.
template <class F>
std::string ErrorOf(F&& function) {
    try {
        function();
        return "no error";
    } catch (const std::exception& error) {
        return error.what();
    }
}

TEST(DataModel, AnswersForMissingRecordsToo) {
    CarModel cars;
    EXPECT_EQ(cars.Get(7).Id, 0) << "an empty repository gives an empty record";
    cars.Add({.Id = 3, .Name = "Comet_GT"});
    // The model is no longer empty but has no record 0 to fall back on, so Get throws.
    EXPECT_THROW(cars.Get(7), std::out_of_range);
    cars.Add({.Id = 0, .Name = "Fallback"});
    cars.Add({.Id = 5});
    EXPECT_EQ(cars.Get(7).Name, "Fallback");
    EXPECT_EQ(cars.Get(3).DisplayName(), "Comet GT");

    EXPECT_EQ(ErrorOf([&] { cars.Add({.Id = 3}); }), "Unable to add the object in model. The object already exists.");
    EXPECT_EQ(ErrorOf([&] { cars.Set({.Id = 9}); }), "Unable to set the object in model. The object does not exists.");
    CarVO car = cars.Get(5);
    car.Mass = 1;
    EXPECT_EQ(cars.Get(5).Mass, 0) << "readers have copies";
    // Records 3, 0 and 5 stand at places 0, 1 and 2. Removing 3 moves 5 to place 1, where Set must
    // then find it; the second Remove finds nothing and returns.
    cars.Remove(3);
    cars.Remove(3);
    cars.Set(car);
    EXPECT_EQ(cars.Get(5).Mass, 1);
    EXPECT_EQ(cars.GetList().back().Id, 5);
}

TEST(CarVO, IsAsFastAsItsEngineAgainstTheAir) {
    CarVO car{.Torque = 5000, .AeroDrag = 1};
    car.CalculateTopSpeed();
    // sqrt(5000 * 400 + 1000000) is about 1732.05; less 1000 and divided by 2 * 1, that gives
    // 366.03.
    EXPECT_NEAR(car.TopSpeed, 366.03f, 0.01f);
}

TEST(Currency, KnowsEveryCode) {
    for (const auto& [code, icon, id] :
         std::vector<std::array<std::string, 3>>{{"SOFT", "CASH", "SOFT"},
                                                 {"Cash", "CASH", "SOFT"},
                                                 {"credit", "CREDITS", "HARD"},
                                                 {"HARD", "CREDITS", "HARD"},
                                                 {"TradeToken", "TRADETOKEN", "TRADETOKEN"}}) {
        const Currency currency(100, code);
        EXPECT_EQ(currency.TextIconId(), icon);
        EXPECT_EQ(currency.CurrencyId(), id);
    }
    EXPECT_EQ(ErrorOf([] { Currency(1, "Gold"); }), "Gold isn't a currency");
    EXPECT_EQ(ErrorOf([] { Currency().ReadFromJson(JsonValue::Parse(R"({"currencyId":"SOFT"})")); }),
              "Can't find value data in json: {\"currencyId\":\"SOFT\"}");
}

TEST(SerializableDictionary, TheFirstOfEqualKeysCounts) {
    SerializableDictionary<std::string, int> pictures;
    for (const int picture : {1, 2}) pictures.Add("VIP", picture);
    EXPECT_EQ(pictures["VIP"], 1);
    EXPECT_THROW(pictures["DEFAULT"], std::out_of_range);
    EXPECT_THROW(pictures.ToDictionary(), std::invalid_argument);
    // Takes out just the first pair, so 2 is left and the key still exists.
    EXPECT_TRUE(pictures.Remove("VIP"));
    EXPECT_THAT(pictures.Values(), testing::ElementsAre(2));
    EXPECT_TRUE(pictures.ContainsValue(2) && pictures.ContainsKey("VIP"));
}

TEST(Configuration, EverythingHasItsColour) {
    World world;
    UseContent(OpenContent());
    LogCapture log;
    const auto& looks = *Copy(*System<Resources>().Load<Template>("Prefabs/Configuration")).Get<Configuration>();
    // Starts at 1, so the type with value 0 isn't checked, and stops before LASTENUM.
    for (int type = 1; type < static_cast<int>(BuildingType::LASTENUM); ++type) {
        EXPECT_NE(Configuration::GetBuildingColors(static_cast<BuildingType>(type)).at(0), Color());
    }
    for (int rarity = 0; rarity <= static_cast<int>(CardRarity::BLUEPRINT); ++rarity) {
        EXPECT_NE(Configuration::GetRarityColor(static_cast<CardRarity>(rarity)), Color());
    }
    EXPECT_EQ(looks.tireColors.size(), 4u);
    EXPECT_TRUE(looks.GetPlayerPicture(false) && looks.GetPlayerPicture(true));
    // A building type without colours logs a line, as the next test shows, so an empty log means
    // that none was missing.
    EXPECT_THAT(log.Texts(), testing::IsEmpty());
}

TEST(Configuration, TheNewestCounts) {
    World world;
    world.scenes.Active().Create("old").Add<Configuration>().maxStat = 1;
    Configuration& current = world.scenes.Active().Create("new").Add<Configuration>();
    EXPECT_EQ(&System<Configuration>(), &current);
    EXPECT_EQ(world.FindObject("old"), nullptr);

    const Color violet{0.5f, 0, 1};
    current.rarityColors.Add(CardRarity::EPIC, violet);
    EXPECT_EQ(Configuration::GetRarityColor(CardRarity::EPIC), violet);
    EXPECT_EQ(Configuration::GetRarityColor(CardRarity::RARE), Color());
    LogCapture log;
    EXPECT_THAT(Configuration::GetBuildingColors(BuildingType::FACTORY), testing::ElementsAre(Color()));
    EXPECT_THAT(log.Texts(), testing::ElementsAre("BuildingType FACTORY not found in Instance.buildingColors"));
    EXPECT_FLOAT_EQ(ValueForStat(300, 200, 10, 1), 1);
    EXPECT_FLOAT_EQ(ValueForStat(50, 200, 10, 2), 8);
}

} // namespace
} // namespace torvane
