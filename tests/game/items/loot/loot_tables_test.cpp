/*
 * Tests the way from a meta loot table to the items it gives. LoadTable picks rows of the meta
 * table, follows those that name another meta table and ends in a group of loot tables, from which
 * GetRewards draws the items. On both steps a weight of -1 marks a fixed row that is given without
 * a draw, and other rows compete by weight. Openings also move the player's counters, so their
 * order matters in tests of guaranteed rows. Previews, loot of entities and offerings build on the
 * same rows.
 */
#include "game/items/loot/loot_tables.h"

#include <set>

#include "engine/json/serializer.h"
#include "game/data/encounter_spawnable_entity_info.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/items/loot/drawn_loot.h"
#include "game/items/loot/loot_table_group.h"
#include "log_lines.h"
#include "loot_fixture.h"

namespace Game {
namespace {

using LootTables = LootFixture;

TEST_F(LootTables, DrawByWeightAndGiveFixedRowsOnce) {
  // The quantity of a meta row is the number of draws from its loot table: 4000 for Chest and none
  // for Fixed.
  Load({R"({"MetaID": "Chest", "TableID": "Mixed", "Weight": -1, "MinimumQuantity": 4000, "MaximumQuantity": 4000})",
        R"({"MetaID": "Fixed", "TableID": "Mixed", "Weight": -1, "MinimumQuantity": 0, "MaximumQuantity": 0})"},
       {R"({"ID": "Mixed", "Item": "Gold", "Weight": -1, "MinimumQuantity": 5, "MaximumQuantity": 5})",
        R"({"ID": "Mixed", "Item": "Wood", "Weight": 10})", R"({"ID": "Mixed", "Item": "Stone", "Weight": 20})",
        R"({"ID": "Mixed", "Weight": 10})", R"({"ID": "Mixed", "Item": "Gem", "Weight": 0})",
        R"({"ID": "Mixed", "Item": "Gem", "Weight": 90, "Enabled": "False"})"});
  const LootList loot = metaData_->Loot.LoadTable("Chest")->GetRewards(-1, -1);
  const auto quantityOf = [&](const char* id) {
    return loot.Quantity(metaData_->Database.GetObjectAs<ResourceData>(id));
  };
  // The fixed row counts once and not once per draw, or it would be 4000 times 5.
  EXPECT_EQ(quantityOf("Gold"), 5);
  // The weights that count are 10 + 20 + 10 = 40, as the Gem rows have no weight or are disabled.
  // Wood gets 10/40 of 4000 draws, which is 1000, and Stone gets 2000. The margin of 100 is more
  // than three standard deviations.
  EXPECT_NEAR(quantityOf("Wood"), 1000, 100);
  EXPECT_NEAR(quantityOf("Stone"), 2000, 100) << "the row without an item uses up its draws";
  EXPECT_EQ(quantityOf("Gem"), 0);
  EXPECT_EQ(Draw("Fixed"), "Gold:5") << "without any draw";
}

TEST_F(LootTables, NeverReachTheMaximumOfARange) {
  // The maximum is exclusive, so 1 to 3 gives 1 or 2. A range that is turned around, such as 3 to
  // 1, gives its minimum.
  Load({R"({"MetaID": "Chest", "TableID": "Wood", "Weight": -1})"},
       {R"({"ID": "Wood", "Item": "Wood", "Weight": 1, "MinimumQuantity": 1, "MaximumQuantity": 3})",
        R"({"ID": "Wood", "Item": "Gold", "Weight": -1, "MinimumQuantity": 3, "MaximumQuantity": 1})"});
  std::set<std::string> drawn;
  // Fifty openings let both quantities of Wood turn up, and the set drops the repeats. Gold stands
  // first in the text, though its row is the second.
  for (int i = 0; i < 50; ++i) drawn.insert(Draw("Chest"));
  EXPECT_EQ(drawn, (std::set<std::string>{"Gold:3 Wood:1", "Gold:3 Wood:2"}));
}

TEST_F(LootTables, AreForThePlayersLevelAndTheEncounters) {
  // Chest opens for player levels 3 to 5, both included. Inside, Wood asks for encounter levels 2
  // to 4 and Gold for player level 5.
  Load({R"({"MetaID": "Chest", "TableID": "Loot", "Weight": -1, "MinimumPlayerLevel": 3, "MaximumPlayerLevel": 5})"},
       {R"({"ID": "Loot", "Item": "Wood", "Weight": -1, "MinEncounterLevel": 2, "MaxEncounterLevel": 4})",
        R"({"ID": "Loot", "Item": "Gold", "Weight": -1, "MinimumPlayerLevel": 5})"});
  struct Case {
    int player, encounter;
    const char* drawn;
  };
  for (const Case& c :
       {Case{2, 3, ""}, {3, 2, "Wood:1"}, {5, 4, "Wood:1 Gold:1"}, {6, 3, ""}, {3, 5, ""}, {3, 0, ""}}) {
    EXPECT_EQ(Draw("Chest", c.player, c.encounter), c.drawn) << c.player << ", " << c.encounter;
  }
  // With no levels passed, the player's Headquarters serves as the player level.
  player_.Headquarters = 5;
  EXPECT_EQ(Draw("Chest"), "Wood:1 Gold:1") << "outside of encounters their levels don't count";
  // Inside an encounter its level counts again: 1 is below the 2 that Wood asks for, and only Gold
  // is left.
  player_.Encounter = 1;
  EXPECT_EQ(Draw("Chest"), "Gold:1");
  player_.Headquarters = 0;
  EXPECT_EQ(Draw("Chest"), "");
}

TEST_F(LootTables, ForceAGuaranteedRowAfterItsTurns) {
  // Against a weight of 1000000, Rare practically never comes up by itself, so where it appears it
  // was forced.
  Load({R"({"MetaID": "Chest", "TableID": "Plain", "Weight": 1000000})",
        R"({"MetaID": "Chest", "TableID": "Rare", "Weight": 1, "Guaranteed": 3})"},
       {});
  std::vector<std::string> openings;
  for (int i = 0; i < 7; ++i) openings.push_back(Open("Chest"));
  // Rare is forced on the third opening, in addition to the normal draw. That opening already
  // counts as the first turn of the next wait, so Rare returns on every second one after it.
  EXPECT_EQ(openings,
            (std::vector<std::string>{"Plain", "Plain", "Rare Plain", "Plain", "Rare Plain", "Plain", "Rare Plain"}));
  // The count after the seventh opening, which forced Rare, is 1 and not 0.
  EXPECT_EQ(player_.Counters, (LootCounters{{"Chest", {{"Rare", 1}}}}));
}

TEST_F(LootTables, LeadToNestedTables) {
  Load({R"({"MetaID": "Boss", "TableID": "Always", "Weight": -1})",
        R"({"MetaID": "Boss", "TableID": "Purse", "Weight": -1})",
        R"({"MetaID": "Boss", "TableID": "Trophies", "Weight": -1})",
        R"({"MetaID": "Purse", "TableID": "Coins", "Weight": 1})",
        R"({"MetaID": "Trophies", "TableID": "Teeth", "Weight": 1})",
        R"({"MetaID": "Trophies", "TableID": "Hide", "Weight": -1})",
        R"({"MetaID": "Cache", "TableID": "Purse", "Weight": 1})",
        R"({"MetaID": "Empty", "TableID": "TooHard", "Weight": 1})",
        R"({"MetaID": "TooHard", "TableID": "Coins", "Weight": 1, "MinimumPlayerLevel": 50})"},
       {R"({"ID": "Coins", "Item": "Gold", "Weight": 1})"});
  // Always names no meta table and stays as it is. Purse leads to Coins. Trophies has a fixed row,
  // so Hide is given and Teeth isn't drawn at all.
  EXPECT_EQ(Open("Boss"), "Always Coins Hide") << "a nested table without fixed rows gives one of the others";
  EXPECT_EQ(Open("Cache"), "Coins");
  // The only row of TooHard needs player level 50. With nothing to follow, the name itself stays
  // as the result, and no loot table has rows for it.
  EXPECT_EQ(Open("Empty"), "TooHard");
  EXPECT_EQ(Draw("Empty"), "");
  EXPECT_EQ(Draw("Cache"), "Gold:1");
  // Coins is the ID of a loot table, and only MetaIDs can be opened.
  EXPECT_EQ(Open("Coins"), "") << "rewards are named by meta loot tables";
  EXPECT_EQ(Open(""), "");
}

TEST_F(LootTables, CountNestedTablesOnTheWayToThePickedRow) {
  // The order of the rows matters here: Before stands ahead of the row that the weights all but
  // force, and After stands behind it.
  Load({R"({"MetaID": "Chest", "TableID": "Before", "Weight": 1})",
        R"({"MetaID": "Chest", "TableID": "Picked", "Weight": 1000000})",
        R"({"MetaID": "Chest", "TableID": "After", "Weight": 1})",
        R"({"MetaID": "Before", "TableID": "A", "Weight": 1, "Guaranteed": 9})",
        R"({"MetaID": "After", "TableID": "B", "Weight": 1, "Guaranteed": 9})"},
       {});
  EXPECT_EQ(Open("Chest"), "Picked");
  // Before was opened on the way to the picked row, which moved its counter although it gave
  // nothing. After wasn't reached, so it has no counter.
  EXPECT_EQ(player_.Counters, (LootCounters{{"Before", {{"A", 1}}}}));
}

TEST_F(LootTables, StopWhereATableContainsItself) {
  Load({R"({"MetaID": "Egg", "TableID": "Hen", "Weight": 1})", R"({"MetaID": "Hen", "TableID": "Egg", "Weight": 1})",
        R"({"MetaID": "Snake", "TableID": "Snake", "Weight": -1})"},
       {});
  LogLines log;
  // Egg leads to Hen and Hen back to Egg. The walk ends there and gives the repeated name as if it
  // were a loot table.
  EXPECT_EQ(Open("Egg"), "Egg");
  // A fixed row is stopped in the same way as a weighted one.
  EXPECT_EQ(Open("Snake"), "Snake");
  EXPECT_EQ(log.lines, (std::vector<std::string>{"The meta loot table Egg contains itself",
                                                 "The meta loot table Snake contains itself"}));
}

TEST_F(LootTables, FollowWhatALiveEventChanges) {
  Load({R"({"MetaID": "Chest", "TableID": "Loot", "Weight": -1})"},
       {R"({"ID": "Loot", "Item": "Wood", "Weight": -1})"});
  EXPECT_EQ(Draw("Chest"), "Wood:1");
  // A copy of the first row; the table is given its address, so later changes to the copy reach
  // the table.
  LootTableData added = *(*metaData_->Draws.LootTableDatas)[0];
  metaData_->Draws.LootTableDatas->Append(&added);
  // Two fixed rows give one Wood each, and the list adds them up in one entry.
  EXPECT_EQ(Draw("Chest"), "Wood:2");
  added.SetID("Other");
  // Announces the new ID, by which the row no longer belongs to Loot.
  added.TriggerDataChanged();
  EXPECT_EQ(Draw("Chest"), "Wood:1");
}

TEST_F(LootTables, ArePreviewedWithTheChanceOfEachItem) {
  Load({R"({"MetaID": "Chest", "TableID": "Loot", "Weight": -1})",
        R"({"MetaID": "Chest", "TableID": "More", "Weight": -1})"},
       {R"({"ID": "Loot", "Item": "Wood", "Weight": 10, "MaximumQuantity": 3})",
        R"({"ID": "Loot", "Item": "Stone", "Weight": 30})", R"({"ID": "Loot", "Item": "Gold", "Weight": -1})",
        R"({"ID": "Loot", "Item": "Gem", "Weight": 60, "MinimumPlayerLevel": 9})",
        R"({"ID": "More", "Item": "Wood", "Weight": 1})", R"({"ID": "More", "Weight": 1})"});
  // At level 8 the Gem row, which starts at 9, is out and its weight of 60 doesn't count. The sum
  // is 10 + 30 = 40, so Wood has 0.25 and Stone 0.75.
  const RewardPreview preview = metaData_->Loot.LoadTable("Chest")->GetPreviewRewards(8);
  // First holds the weighted items. Wood is in both tables but keeps the entry of the first one;
  // the third entry comes from the row of More without an item.
  ASSERT_EQ(preview.First.size(), 3u) << "each item is shown once";
  EXPECT_EQ(preview.First[0].Item->ID(), "Wood");
  // The row's own maximum, although a draw from 1 to 3 gives at most 2.
  EXPECT_EQ(preview.First[0].MaximumQuantity, 3);
  EXPECT_EQ(preview.First[0].DropChance, 0.25f);
  EXPECT_EQ(preview.First[1].DropChance, 0.75f);
  EXPECT_EQ(preview.First[2].Item, nullptr) << "the chance of getting nothing";
  // Second holds the fixed rows, whose chance is 1.
  ASSERT_EQ(preview.Second.size(), 1u);
  EXPECT_EQ(preview.Second[0].Item->ID(), "Gold");
  EXPECT_EQ(preview.Second[0].DropChance, 1);
}

// The least an entity has to tell to get loot: its ID, biome and rarity. The biome is the same for
// all of them, as these tests vary only the other two.
struct Prey : IEncounterSpawnableEntityInfo {
  std::string id;
  Rarity rarity;
  Prey(std::string id, Rarity rarity) : id(std::move(id)), rarity(rarity) {}
  std::string EncounterSpawnableEntityID() const override { return id; }
  BiomeType EncounterSpawnableEntityBiome() const override { return BiomeType::Forest; }
  Rarity EncounterSpawnableEntityRarity() const override { return rarity; }
};

TEST_F(LootTables, EntitiesDropTheLootOfTheirRarity) {
  // Shipped before Load, which initializes the database. Two rows share the ID Wolf and differ by
  // rarity.
  Ship("EncounterSpawnableEntities", R"([{"ID": "Wolf", "Rarity": "Rare", "LootTable": "Rich"},
                                         {"ID": "Wolf", "Rarity": "None", "LootTable": "Poor"}])");
  Load({R"({"MetaID": "Rich", "TableID": "Gems", "Weight": -1})",
        R"({"MetaID": "Poor", "TableID": "Wood", "Weight": -1})"},
       {R"({"ID": "Gems", "Item": "Gem", "Weight": 1})", R"({"ID": "Wood", "Item": "Wood", "Weight": 1})"});
  metaData_->Encounters.encounterSpawnableEntities =
      metaData_->Database.GetTable<EncounterSpawnableEntityData>("EncounterSpawnableEntities");
  const EntityLoot rare = metaData_->Loot.GetLoot(Prey("Wolf", Rarity::Rare));
  EXPECT_EQ(Print(rare.Loot), "Gem:1");
  // Compares addresses: the loot names the very row of the meta table it came through.
  EXPECT_EQ(rare.MetaLootTableDatas,
            (std::vector<const MetaLootTableData*>{(*metaData_->Draws.MetaLootTableDatas)[0]}));
  // No Wolf row is Epic, so the one with rarity None steps in. Bear has no row at all and gets an
  // empty list, not an error.
  EXPECT_EQ(Print(metaData_->Loot.GetLoot(Prey("Wolf", Rarity::Epic)).Loot), "Wood:1");
  EXPECT_EQ(Print(metaData_->Loot.GetLoot(Prey("Bear", Rarity::Epic)).Loot), "");
}

TEST_F(LootTables, OfferingsAskForOneItem) {
  // The Gem row of Altar has the greater weight but starts at player level 9, so Wood is the only
  // choice. For None the minimum is 0 and the maximum stays at the default 1, which a draw doesn't
  // reach, so the quantity is 0.
  Ship("RequirementsTable", Complete({R"({"ID": "Altar", "Item": "Wood", "Weight": 1, "MinimumQuantity": 7,
                                          "MaximumQuantity": 7, "RewardOverride": "Blessing"})",
                                      R"({"ID": "Altar", "Item": "Gem", "Weight": 5, "MinimumPlayerLevel": 9})",
                                      R"({"ID": "Void", "Weight": 1})",
                                      R"({"ID": "None", "Item": "Gem", "Weight": 1, "MinimumQuantity": 0})"}));
  // Both loot tables stay empty, but the call is still needed for the items and the database.
  Load({}, {});
  // The offering table isn't assigned yet, and the answer is an empty optional.
  EXPECT_FALSE(metaData_->Loot.DrawOfferingObjective("Altar")) << "before the load";
  metaData_->Draws.OfferingLootTableDatas = metaData_->Database.GetTable<LootTableData>("RequirementsTable");
  const std::optional<OfferingObjective> offering = metaData_->Loot.DrawOfferingObjective("Altar");
  ASSERT_TRUE(offering);
  EXPECT_EQ(offering->Item->ID(), "Wood");
  EXPECT_EQ(offering->Quantity, 7);
  EXPECT_EQ(offering->RewardOverride, "Blessing");
  EXPECT_FALSE(metaData_->Loot.DrawOfferingObjective("Void"));
  EXPECT_FALSE(metaData_->Loot.DrawOfferingObjective("None")) << "none of an item is no offering";
  EXPECT_FALSE(metaData_->Loot.DrawOfferingObjective("Nowhere"));
}

TEST_F(LootTables, OpenWhileARowThatNamesThemIsRead) {
  // Three ways to name a table: by ID, by an empty text and not at all.
  Ship("ForestTypeData", R"([{"ID": "Hut", "LootTable": "Chest"}, {"ID": "Glade", "LootTable": ""}, {"ID": "Bare"}])");
  Load({R"({"MetaID": "Chest", "TableID": "Loot", "Weight": -1})"},
       {R"({"ID": "Loot", "Item": "Wood", "Weight": 1})", R"({"ID": "Loot", "Item": "Gem", "Weight": 1})"});
  // Read after Load, since the table named by a row is opened while the row is read and the loot
  // tables have to be in place by then.
  const Table<EncounterTypeData>& modules = *metaData_->Database.GetTable<EncounterTypeData>("ForestTypeData");
  ASSERT_EQ(modules[0]->LootTable()->LootTables().size(), 1u);
  // The group holds both rows of the loot table and not a drawn one, as items are drawn only by
  // GetRewards.
  EXPECT_EQ(modules[0]->LootTable()->LootTables()[0].Loots().size(), 2u);
  // An empty text gives a group without tables, while a missing column leaves the pointer null, so
  // callers have to tell the two apart.
  EXPECT_TRUE(modules[1]->LootTable()->LootTables().empty());
  EXPECT_EQ(modules[2]->LootTable(), nullptr);
  // The group has one loot table with two rows, and the text names the table twice.
  EXPECT_EQ(Engine::Serializer().Write(modules[0]->LootTable()), "Loot,Loot");
}

}  // namespace
}  // namespace Game
