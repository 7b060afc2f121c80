/*
 * Checks how gear gets its stats and looks, both when it is generated from control rows with a
 * scaling table and when it is read straight from a gear table. The constructor ships the tables
 * and fills the variant dictionary first, since the tests then expect the tags on gear to lead to
 * records. Generated gear is looked up by ID and level, as in Cap_02.
 */
#include "game/data/level_scaling.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_data_control.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/tags/gameplay_tags.h"
#include "table_fixture.h"

namespace Game {
namespace {

class GearRecords : public TableFixture {
 protected:
  GearRecords() {
    Ship("GearVariantData", R"([{"ID": "Look.Red", "Name": "Red", "SpawnPrefab": "Red"}, {"ID": "Look.Blue"}])");
    Ship("GearScaling", R"([{"Level": 1}, {"Level": 2, "Common": "1.1", "Rare": 1.00005}])");
    Ship("GearDataControl", R"([
        {"ID": "Cap", "StartLevel": 1, "EndLevel": 2, "Rarity": "Common", "MaxHealthAdded": 10, "GearSlot": "Head",
         "VariantTags": "Look.Blue, Look.Red"},
        {"ID": "Hood", "StartLevel": 1, "EndLevel": 2, "Rarity": "Rare", "MaxHealthAdded": 10}])");
    Ship("Loose",
         R"([{"ID": "A", "Level": 1, "VariantTags": "Look.Red", "MaxHealthAdded": 5}, {"ID": "B", "Level": 50}])");
    Ship("Lost", R"([{"ID": "A", "VariantTags": "Look.Green"}])");
    metaData_->Items.gearVariantData =
        Initialized().GetDictionary<GearVariantData>("GearVariantData", &GearVariantData::GameplayTag);
  }
  static std::string Variants(const GearData& gear) {
    std::string names;
    for (const auto& [tag, variant] : gear.Variants) names += tag.Name() + ":" + variant->Name() + " ";
    return names;
  }
};

TEST_F(GearRecords, GrowAndLookAsTheirTagsSay) {
  metaData_->Items.gearData =
      GenerateGearData(metaData_->Database, LoadScalingTable(metaData_->Database, "GearScaling"),
                       *metaData_->Database.GetTable<GearDataControl>("GearDataControl"));
  const GearData& cap = *metaData_->Items.GetGear("Cap_02");
  // As a float, 10 times 1.1 is exactly 11. Worked out in double precision, the float 1.1 would
  // leave a trace above 11, and rounding up would give 12.
  EXPECT_EQ(cap.MaxHealthAdded(), 11) << "in single precision, ten times 1.1 is no more than that";
  // The Rare factor 1.00005 makes 10.0005 out of 10, which is rounded up to 11.
  EXPECT_EQ(metaData_->Items.GetGear("Hood_02")->MaxHealthAdded(), 11) << "unlike a weapon's damage, any trace counts";
  EXPECT_EQ(cap.GearSlot(), metaData_->GetCategory("Head"));
  // Look.Blue has no Name, so nothing stands between its colon and the space.
  EXPECT_EQ(Variants(cap), "Look.Blue: Look.Red:Red ");
}

TEST_F(GearRecords, HaveVariantsOfTheTableWhenTheyAreReadFromOne) {
  const Table<GearData>& gear = *metaData_->Database.GetTable<GearData>("Loose");
  EXPECT_EQ(Variants(*gear[1]), "Look.Red:Red ") << "the second row is a copy of the first one";
  EXPECT_EQ(gear[1]->MaxHealthAdded(), 5);
  // Look.Green is not in the variant table, and such a tag fails the read instead of being
  // dropped.
  EXPECT_THROW(metaData_->Database.GetTable<GearData>("Lost"), DataError);
}

TEST_F(GearRecords, RegisterTheTagsOfTheirVariants) {
  EXPECT_TRUE(GameplayEffects::GameplayTags::IsRegistered(GameplayEffects::GameplayTag("Look.Red")));
}

}  // namespace
}  // namespace Game
