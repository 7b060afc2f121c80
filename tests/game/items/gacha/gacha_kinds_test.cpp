/*
 * Checks the kinds of gacha by opening one many times and comparing the sequence of items. Default
 * draws by weight alone, Box uses its rows up, and the two guaranteed kinds force a row once its
 * count is reached. What they remember between openings lies in the player's profile, so the
 * openings within a test depend on each other. Weights of 0 keep chance out where an exact
 * sequence is expected.
 */
#include "game/items/gacha/gacha_kinds.h"

#include <set>

#include "engine/json/serializer.h"
#include "gacha_fixture.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/tables/draw_tables.h"

namespace Game {
namespace {

using GachasOfKinds = GachaFixture;

TEST_F(GachasOfKinds, DrawByChanceAlone) {
  LoadEgg(GachaType::Default,
          {R"({"ID": "Yolk", "Item": "Gold", "Weight": -1})", R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})",
           R"({"ID": "Yolk", "Item": "Stone", "Weight": 3})"},
          4000);
  const LootList loot = Gacha::DrawFromGacha("Egg")->LootList;
  const auto quantityOf = [&](const char* id) { return loot.Quantity(metaData_->GetItemByID(id)); };
  EXPECT_EQ(quantityOf("Gold"), 1);
  // Wood has 1 of 4 shares, so 4000 draws give about 1000. The standard deviation is about 27,
  // which puts the tolerance of 100 beyond three deviations. Gold, with weight -1, comes once on
  // top of the 4000.
  EXPECT_NEAR(quantityOf("Wood"), 1000, 100);
  EXPECT_EQ(quantityOf("Wood") + quantityOf("Stone"), 4000);
}

TEST_F(GachasOfKinds, BoxGivesEachRowOnceBeforeOneComesAgain) {
  LoadEgg(
      GachaType::Box,
      {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})", R"({"ID": "Yolk", "Item": "Wood", "Weight": 1, "RollID": 1})",
       R"({"ID": "Yolk", "Item": "Stone", "Weight": 90})", R"({"ID": "Yolk", "Item": "Gold", "Weight": 0})",
       R"({"ID": "Yolk", "Item": "Gem", "Weight": 1, "MaximumPlayerLevel": 1})"});
  const auto left = [] { return Gacha::GetRewards("Egg").RemainingDraw; };
  // Both Wood rows count, since their RollID differs, and so do Stone and Gem. Gold with weight 0
  // does not.
  EXPECT_EQ(left(), 4);
  std::multiset<std::string> round;
  for (int i = 0; i < 4; ++i) round.insert(OpenEggs(1));
  EXPECT_EQ(round, (std::multiset<std::string>{"Gem", "Stone", "Wood", "Wood"}));
  EXPECT_EQ(left(), 0);

  OpenEggs(3);
  // Three rows of the new round are already drawn. Level 2 now rules out Gem, so the table itself
  // is down to three rows, and the box must still go on giving.
  player_.Headquarters = 2;
  for (int i = 0; i < 9; ++i) EXPECT_NE(OpenEggs(1), "") << "even when fewer rows are left than were drawn";
}

TEST_F(GachasOfKinds, BoxWithNothingToDrawStaysEmpty) {
  // Neither row can go into a box, one having no item and the other no weight. Each opening must
  // still end, with empty loot.
  LoadEgg(GachaType::Box, {R"({"ID": "Yolk", "Weight": 1})", R"({"ID": "Yolk", "Item": "Gold", "Weight": 0})"});
  EXPECT_EQ(OpenEggs(3), ", , ");
}

TEST_F(GachasOfKinds, GuaranteedForcesARowAfterSoManyOpenings) {
  LoadEgg(GachaType::Guaranteed, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})", R"({"ID": "Yolk", "Weight": 0})",
                                  R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "Guaranteed": 3})"});
  EXPECT_EQ(OpenEggs(7), "Wood, Wood, Gem, Wood, Wood, Gem, Wood") << "in place of the draw";
  // Gem came at openings 3 and 6. The seventh counts 1 toward the next, which leaves 3 - 1 = 2.
  EXPECT_EQ(Gacha::GetRewards("Egg").RemainingDraw, 2);
}

TEST_F(GachasOfKinds, GuaranteedForcesSeveralRowsAtOnce) {
  LoadEgg(GachaType::Guaranteed, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 9})",
                                  R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "Guaranteed": 1})",
                                  R"({"ID": "Yolk", "Item": "Gold", "Weight": 0, "Guaranteed": 2})"});
  // Even with Guaranteed 1, Gem does not come at the first opening. At the second, Gem and Gold
  // are both due: two forced rows against one draw, so no Wood is added.
  EXPECT_EQ(OpenEggs(3), "Wood, Gem+Gold, Gem") << "more rows than draws, and no draw is left";
}

TEST_F(GachasOfKinds, GuaranteedStopsForcingARowThatALiveEventMadePlain) {
  LoadEgg(GachaType::Guaranteed, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})",
                                  R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "Guaranteed": 3})"});
  OpenEggs(2);
  // Row 1 is Gem. After two openings it would be due at the third, but with its Guaranteed at 0
  // the remembered count no longer forces it.
  Engine::ClassOf<LootTableData>()->FindMember("Guaranteed")->Set((*metaData_->Draws.LootTableDatas)[1], 0);
  EXPECT_EQ(OpenEggs(2), "Wood, Wood");
}

TEST_F(GachasOfKinds, GuaranteedResetCountsDrawsThatPassedOverTheRow) {
  LoadEgg(GachaType::GuaranteedReset, {R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "GuaranteedReset": 3})",
                                       R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})",
                                       R"({"ID": "Yolk", "Item": "Gold", "Weight": 0, "GuaranteedReset": 4})"});
  // Gem stands before Wood, so draws that land on Wood pass over it and it comes at the second
  // opening, ahead of its limit of 3. Gold stands behind Wood and waits until the fourth, as its
  // limit says.
  EXPECT_EQ(OpenEggs(4), "Wood, Gem, Wood, Gem+Gold") << "nothing passes over rows behind the one that is drawn";
}

TEST_F(GachasOfKinds, GuaranteedResetBeginsAnewWhenChanceGivesTheRow) {
  LoadEgg(GachaType::GuaranteedReset, {R"({"ID": "Yolk", "Item": "Gem", "Weight": 1, "GuaranteedReset": 2})",
                                       R"({"ID": "Yolk", "Item": "Wood", "Weight": 0})"});
  OpenEggs(3);
  // Only Gem has weight, so chance gives it at every opening. Each time the count starts over, and
  // the full limit of 2 remains.
  EXPECT_EQ(Gacha::GetRewards("Egg").RemainingDraw, 2) << "it came each time, and was never forced";
}

TEST_F(GachasOfKinds, KeepWhatTheyRememberInTheProfile) {
  LoadEgg(GachaType::Guaranteed, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})",
                                  R"({"ID": "Yolk", "Item": "Gem", "Weight": 0, "Guaranteed": 3, "RollID": 5})"});
  OpenEggs(2);
  Engine::Serializer serializer({.writesReferences = true});
  const Engine::Json saved = serializer.Write(player_.Kinds);
  EXPECT_EQ(Engine::PrintJson(saved),
            R"({"$id":"1","GachaDefault":{"$id":"2"},"GachaBox":{"$id":"3","m_Box":{"$id":"4"}},)"
            R"("GachaGuaranteed":{"$id":"5","m_Guaranteed":{"$id":"6","Egg":[{"$id":"7","ItemID":"Gem","RollID":5,)"
            R"("Count":2}]}},"GachaGuaranteedReset":{"$id":"8","m_GuaranteedReset":{"$id":"9"}}})");
  // The count of 2, kept under item and RollID, has to survive the round trip: the next opening is
  // then the third and gives Gem. With the count lost it would be Wood.
  player_.Kinds = serializer.Read<GachaKinds>(saved);
  EXPECT_EQ(OpenEggs(2), "Gem, Wood");
}

}  // namespace
}  // namespace Game
