#include "game/data/records/shops/store_data.h"

#include "engine/json/serializer.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/tables/draw_tables.h"
#include "record_columns.h"

namespace Game {
namespace {

using Engine::DateOf;

struct PlayerAtLevel : IPlayerFacts {
  explicit PlayerAtLevel(int level) : level(level) {}
  int HQLevel() const override { return level; }
  int level;
};

StoreData OfferWith(const char* customData) {
  StoreData offer;
  offer.SetCustomData(customData);
  return offer;
}

TEST(StoreData, IsOfferedInItsTime) {
  EXPECT_TRUE(OfferWith("").IsAvailable(DateOf(2026, 1, 1)));
  EXPECT_TRUE(OfferWith("{}").IsAvailable(DateOf(2026, 1, 1)));

  const StoreData window = OfferWith(
      R"({"From": "2026-01-01T00:00:00Z", "To": "2026-01-02T00:00:00", "EnablePeriods": [{"To": "2030-01-01"}]})");
  EXPECT_FALSE(window.IsAvailable(DateOf(2025, 12, 31)));
  EXPECT_TRUE(window.IsAvailable(DateOf(2026, 1, 2)));
  EXPECT_FALSE(window.IsAvailable(DateOf(2026, 1, 2, 0, 0, 1)));
  EXPECT_EQ(window.CustomData()->GetRemainingTimeInSeconds(DateOf(2026, 1, 1, 23, 59)), 60);
  EXPECT_EQ(window.CustomData()->GetRemainingTimeInSeconds(DateOf(2027, 1, 1)), 0);

  const StoreData weekends = OfferWith(R"({"EnablePeriods": [{"From": "2026-01-03", "To": "2026-01-05"}, {},
                                                             {"From": "2026-01-10", "To": "2026-01-12"}]})");
  EXPECT_TRUE(weekends.HasTimer());
  EXPECT_TRUE(weekends.IsAvailable(DateOf(2026, 1, 11)));
  EXPECT_FALSE(weekends.IsAvailable(DateOf(2026, 1, 7)));
  EXPECT_EQ(weekends.CustomData()->GetRemainingTimeInSeconds(DateOf(2026, 1, 11)), 86400);
  EXPECT_EQ(weekends.CustomData()->GetRemainingTimeInSeconds(DateOf(2026, 1, 7)), 0);

  const StoreData withoutDates = OfferWith(R"({"EnablePeriods": [{}, {}]})");
  EXPECT_FALSE(withoutDates.HasTimer());
  EXPECT_TRUE(withoutDates.IsAvailable(DateOf(2026, 1, 1)));
}

TEST(StoreData, IsClosedWhenItsConditionsCannotBeRead) {
  for (const char* broken : {"{", "[]", "5", R"({"To": "soon"})", R"({"Cooldown": "long"})"}) {
    EXPECT_FALSE(OfferWith(broken).IsAvailable(DateOf(2026, 1, 1))) << broken;
  }
  Engine::Serializer serializer;
  StoreData offer = serializer.Read<StoreData>(serializer.Write(OfferWith("{")));
  EXPECT_FALSE(offer.IsAvailable(DateOf(2026, 1, 1))) << "also after it was saved";
  offer.SetCustomData("{}");
  EXPECT_TRUE(offer.IsAvailable(DateOf(2026, 1, 1)));
}

TEST(StoreData, AsksForALevelOfTheHeadquarters) {
  const StoreData offer = OfferWith(R"({"Requirements": [
      {"Key": "grimoireLevelMin", "Value": "3"}, {"Key": "grimoireLevelMax", "Value": "5"},
      {"Key": "grimoireLevel", "Value": "x"}, {"Key": "unheard of", "Value": "9"}]})");
  for (const auto& [level, isMet] : {std::pair(2, false), {3, true}, {5, true}, {6, false}}) {
    EXPECT_EQ(offer.MeetRequirements(PlayerAtLevel(level)), isMet) << level;
  }
  const StoreData exact = OfferWith(R"({"Requirements": [{"Key": "grimoireLevel", "Value": "4"}]})");
  EXPECT_TRUE(exact.MeetRequirements(PlayerAtLevel(4)));
  EXPECT_FALSE(exact.MeetRequirements(PlayerAtLevel(5)));
  EXPECT_TRUE(OfferWith("").MeetRequirements(PlayerAtLevel(0)));
}

TEST(StoreData, ComparesPricesWithOldOnes) {
  StoreData offer = OfferWith(R"({"OldPrices": [{"Currency": "HC", "Count": 200}, {"Currency": "SC", "Count": 0},
                                                {"Currency": "FC", "Count": 10}]})");
  offer.SetCurrencyPrices({{"HC", 150}, {"SC", 7}});
  EXPECT_EQ(offer.GetMainCurrencyPrice(), (StoreData::Prices::value_type{"HC", 150}));
  EXPECT_EQ(offer.GetMainCurrencyPrice("SC").second, 7u);
  EXPECT_EQ(offer.GetMainCurrencyPrice("FC"), (StoreData::Prices::value_type{}));
  EXPECT_EQ(offer.GetPromotionPrice("HC"), 25);
  EXPECT_EQ(offer.GetPromotionPrice("SC"), 0) << "it was free";
  EXPECT_EQ(offer.GetPromotionPrice("FC"), 0) << "it can't be paid so";
}

class StoreItems : public RecordFixture {
 protected:
  StoreItems() {
    metaData_->CategoryDefinitions = const_cast<CategoryDefinitionData*>(
        &Read<CategoryDefinitionData>(R"({"FactionCurrency": "Marks", "Gacha": "Gacha"})"));
  }
  std::shared_ptr<IInventoryItem> Item(const char* row) {
    return std::make_shared<ResourceData>(Read<ResourceData>(row));
  }
};

TEST_F(StoreItems, TellHowMuchOfACurrencyIsOffered) {
  ShipTexts("EN", R"({"Marks": "Marks of honour"})");
  StoreData offer;
  offer.SetGuaranteeItems({Item(R"({"Quantity": "1", "ItemType": "Resource"})"),
                           Item(R"({"Quantity": "20", "ItemType": "HardCurrency"})"),
                           Item(R"({"Quantity": "30", "ItemType": "SoftCurrency"})"),
                           Item(R"({"Quantity": "40", "SubCategory": "Marks"})")});
  EXPECT_EQ(offer.GetShowCurrencyQuantity(), 0);
  for (const auto& [currency, quantity] : {std::pair("HC", 20), {"SC", 30}, {"FC", 40}, {"XC", 0}, {"", 0}}) {
    offer.SetCustomData(Engine::Json{{"ShowCurrencyQuantity", currency}});
    EXPECT_EQ(offer.GetShowCurrencyQuantity(), quantity) << currency;
  }
  EXPECT_FALSE(offer.HasGacha());
  offer.SetGuaranteeItems({Item(R"({"Category": "Gacha"})")});
  EXPECT_TRUE(offer.HasGacha());
}

TEST_F(StoreItems, TellTheRaritiesThatGachasMayGive) {
  Ship("ResourceData", R"([{"ID": "Bow", "Rarity": "Rare", "ItemType": "Weapon"}, {"ID": "Axe", "Rarity": "Common"},
                           {"ID": "Hat", "Rarity": "Rare"}, {"ID": "Helmet", "Rarity": "Epic"}])");
  // Loot tables list their fixed rows where gachas list what may be drawn.
  Ship("MetaLootTable", R"([{"MetaID": "Box", "TableID": "Bows", "Weight": "-1"},
                            {"MetaID": "Bag", "TableID": "Hats", "Weight": "-1"}])");
  Ship("LootTable", R"([{"ID": "Bows", "Item": "Bow", "Weight": "-1"}, {"ID": "Bows", "Item": "Axe", "Weight": "-1"},
                        {"ID": "Hats", "Item": "Hat", "Weight": "-1"}, {"ID": "Hats", "Item": "Helmet", "Weight": "-1"},
                        {"ID": "Hats", "Weight": "-1"}])");
  Database& database = Initialized();
  database.GetTable<ResourceData>("ResourceData");
  metaData_->Draws.MetaLootTableDatas = database.GetTable<MetaLootTableData>("MetaLootTable");
  metaData_->Draws.LootTableDatas = database.GetTable<LootTableData>("LootTable");
  StoreData offer;
  EXPECT_TRUE(offer.GetCombinedDropRatesByRarity(0).empty());
  offer.SetGuaranteeItems({Item(R"({"ID": "Box", "Category": "Gacha"})"), Item(R"({"ID": "Bag", "Category": "Gacha"})"),
                           Item(R"({"ID": "Bows"})")});
  using Rates = std::map<Rarity, float>;
  EXPECT_EQ(offer.GetCombinedDropRatesByRarity(0),
            (Rates{{Rarity::Common, 0.25f}, {Rarity::Rare, 0.5f}, {Rarity::Epic, 0.25f}}));
  EXPECT_EQ(offer.GetCombinedDropRatesByRarity(0, EItemType::Weapon), (Rates{{Rarity::Rare, 1.0f}}));
}

TEST_F(StoreItems, ComeBackWithTheSavedOffer) {
  ShipTexts("EN", R"({"Offer_Name": "Sale!"})");
  StoreData offer = OfferWith(R"({"ImageOverridePath": "UI/Big", "Tags": ["MostPopular"]})");
  offer.SetName("Offer_Name");
  offer.SetImage("UI/Small");
  offer.SetCurrencyPrices({{"HC", 4000000000}});
  offer.SetGuaranteeItems({Item(R"({"ID": "Wood", "Quantity": "5"})")});
  EXPECT_EQ(offer.Name(), "Sale!");

  Engine::Serializer serializer({.writesReferences = true});
  const Engine::Json saved = serializer.Write(offer);
  EXPECT_EQ(saved["Name"], "Offer_Name") << "not the text in the language of the day";
  const auto loaded = serializer.Read<StoreData>(saved);
  EXPECT_EQ(loaded.Name(), "Sale!");
  EXPECT_EQ(loaded.GetExpectedImageName(), "UI/Big");
  EXPECT_EQ(loaded.CustomData()->Tags, std::vector{StorePromotionalTag::MostPopular});
  EXPECT_EQ(loaded.GetMainCurrencyPrice().second, 4000000000u);
  ASSERT_EQ(loaded.GuaranteeItems().size(), 1u);
  EXPECT_EQ(loaded.GuaranteeItems()[0]->Quantity(), 5);
}

}  // namespace
}  // namespace Game
