/*
 * Checks what holds for gachas whatever their kind: finding them by id, previewing their rewards,
 * opening those that lie among other loot, and fitting drawn items to the player's level. Most
 * tests load the egg with rows of their own and then go through the static functions of Gacha. The
 * last fixture adds weapons of several levels and a table of level ranges, so that a row's item
 * can be replaced by a relative of another level.
 */
#include "game/items/gacha/gacha.h"

#include "engine/reflect/class.h"
#include "gacha_fixture.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/kinds/gacha_instance.h"
#include "log_lines.h"

namespace Game {
namespace {

using Gachas = GachaFixture;

TEST_F(Gachas, AnswerToTheirLootToo) {
  LoadEgg(GachaType::Default, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})"});
  // The gacha's own id and the id of its loot group lead to the same record. The id of the table
  // inside the group, Yolk, does not.
  for (const char* id : {"Egg", "EggLoot"}) {
    EXPECT_TRUE(Gacha::IsGacha(id));
    EXPECT_EQ(Draw(id), "Wood:1");
    EXPECT_EQ(Gacha::LoadGacha(id)->GachaData().ID(), "Egg");
  }
  EXPECT_FALSE(Gacha::IsGacha("Yolk"));
  LogLines log;
  // An unknown id throws nothing: the draw comes back empty, the preview has no record, and the
  // log tells of it.
  EXPECT_FALSE(Gacha::DrawFromGacha("Ostrich"));
  EXPECT_EQ(Gacha::GetRewards("Ostrich").GachaData, nullptr);
  EXPECT_EQ(log.lines, (std::vector<std::string>{"DATA ERROR -> Gacha with ID:Ostrich not found !",
                                                 "DATA ERROR -> Gacha group is null not found !",
                                                 "DATA ERROR -> Gacha with ID:Ostrich not found !"}));
}

TEST_F(Gachas, ShowWhatTheyAlwaysGiveFirst) {
  LoadEgg(GachaType::Default,
          {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})", R"({"ID": "Yolk", "Item": "Gold", "Weight": -1})",
           R"({"ID": "Yolk", "Weight": 3})", R"({"ID": "Yolk", "Item": "Gem", "Weight": 4, "MinimumPlayerLevel": 9})"});
  const auto egg = UsableItemInstance::Make<GachaInstance>(*metaData_->Draws.GetGachaData("Egg"), 1);
  const GachaPreview preview = egg->GetRewards();
  EXPECT_EQ(preview.GachaData->ID(), "Egg");
  EXPECT_EQ(preview.RemainingDraw, 0);
  ASSERT_EQ(preview.Rewards.First.size(), 1u);
  EXPECT_EQ(preview.Rewards.First[0].Item->ID(), "Gold");
  ASSERT_EQ(preview.Rewards.Second.size(), 2u) << "for the player's level";
  // Wood has 1 of 1 + 3 shares. The row without an item counts, while Gold, which always comes,
  // and Gem, which needs level 9, do not. With Gem the chance would be 1/8.
  EXPECT_EQ(preview.Rewards.Second[0].DropChance, 0.25f);
  EXPECT_EQ(preview.Rewards.Second[1].Item, nullptr) << "the chance of getting nothing";
}

TEST_F(Gachas, AreOpenedAmongOtherLoot) {
  LoadEgg(GachaType::Guaranteed, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})",
                                  R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "Guaranteed": 3})"});
  LootList loot;
  loot.AddItem(metaData_->GetItemByID("Gold"), 2);
  loot.AddItem(metaData_->GetItemByID("Egg"), 3);
  // The eggs are taken out of the loot and opened one by one, so three eggs give three results and
  // Gold stays behind as the plain reward. The openings share one count, which is why the third
  // reaches Gem's limit of 3.
  const OpenedLoot opened = Gacha::ExtractGachaFromLootTable(loot);
  EXPECT_EQ(Print(opened.Reward), "Gold:2");
  ASSERT_EQ(opened.GachaRewards.size(), 3u);
  EXPECT_EQ(opened.GachaRewards[0].Data->ID(), "Egg");
  EXPECT_EQ(Print(opened.GachaRewards[1].LootList), "Wood:1");
  EXPECT_EQ(Print(opened.GachaRewards[2].LootList), "Gem:1") << "each is an opening of its own";
}

TEST_F(Gachas, RefuseAKindThatDoesNotExist) {
  LoadEgg(GachaType::Default, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})"});
  // The kind is changed after loading, so drawing and previewing themselves meet the unknown
  // value, and both must throw.
  Engine::ClassOf<GachaData>()->FindMember("Type")->Set(metaData_->Draws.GetGachaData("Egg"), 9);
  EXPECT_THROW(Gacha::DrawFromGacha("Egg"), std::out_of_range);
  EXPECT_THROW(Gacha::GetRewards("Egg"), std::out_of_range);
}

class GachasForAnyLevel : public GachaFixture {
 protected:
  GachasForAnyLevel() {
    // Has to be set here, before a test calls LoadEgg, which copies it into the gacha's record.
    matchPlayerLevel_ = true;
    Ship("CategoryDefinitionData", R"([{"Weapon": "Weapon", "Resource": "Resource"}])");
    Ship("WeaponData", R"([
        {"ID": "Bat_01", "Category": "Weapon", "SubCategory": "Club", "Level": 1, "Rarity": "Common"},
        {"ID": "Bat_02", "Category": "Weapon", "SubCategory": "Club", "Level": 2, "Rarity": "Common"},
        {"ID": "Bat_03", "Category": "Weapon", "SubCategory": "Club", "Level": 3, "Rarity": "Common"}])");
    // A player of level 5 gets items of levels 2 to 3, so neither Bat_01 nor Bat_03 in a row is
    // taken literally.
    Ship("GachaItemLevel", R"([{"PlayerLevel": 5, "MinLevel": 2, "MaxLevel": 3}])");
  }
  void LoadItems(Database& database) override {
    metaData_->CategoryDefinitions = database.GetTable<CategoryDefinitionData>("CategoryDefinitionData")->FirstOrNone();
    database.GetTable<WeaponData>("WeaponData");
    metaData_->Draws.GachaItemLevelDatas = database.GetTable<GachaItemLevelData>("GachaItemLevel");
    GachaFixture::LoadItems(database);
  }
};

TEST_F(GachasForAnyLevel, GiveItemsThatSuitThePlayer) {
  LoadEgg(GachaType::Default,
          {R"({"ID": "Yolk", "Item": "Bat_01", "Weight": -1})", R"({"ID": "Yolk", "Item": "Gold", "Weight": -1})",
           R"({"ID": "Yolk", "Item": "Bat_03", "Weight": -1, "MinimumQuantity": 4, "MaximumQuantity": 4})"});
  player_.Headquarters = 5;
  std::set<std::string> drawn;
  for (int i = 0; i < 50; ++i) drawn.insert(Draw("Egg"));
  // Both bat rows turn into the same bat, and their quantities add up to 1 + 4 = 5. Rows that
  // chose a level each for themselves would also give mixtures of Bat_02 and Bat_03. Gold has no
  // levels here and stays as it is. The 50 openings are there to let both levels turn up.
  EXPECT_EQ(drawn, (std::set<std::string>{"Bat_02:5 Gold:1", "Bat_03:5 Gold:1"})) << "what becomes one item adds up";
  for (int look = 0; look < 20; ++look) {
    // A preview must not roll the level, so repeated looks show the lowest of the range, 2, each
    // time.
    ASSERT_EQ(Gacha::GetRewards("Egg").Rewards.First[0].Item->ID(), "Bat_02") << "the least that may come";
  }

  player_.Headquarters = 0;
  EXPECT_EQ(Gacha::MatchPlayerLevel(), 1) << "for a level without a row";
  player_.Headquarters = 3;
  // The table has a row for level 5 only. Level 3 is then taken as it is, while 0 is raised to 1.
  EXPECT_EQ(Gacha::MatchPlayerLevel(), 3);
}

}  // namespace
}  // namespace Game
