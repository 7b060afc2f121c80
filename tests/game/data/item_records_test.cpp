/*
 * Checks the columns and defaults of resource rows and the yes-or-no questions that can be asked
 * of them. Each row is read from a small JSON text, so a cell left out shows its default. The
 * questions are tried crosswise: a row with one cell set must say yes to the question of that cell
 * and no to the rest.
 */
#include "game/data/records/items/item_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "record_columns.h"

namespace Game {
namespace {

class ItemRecords : public RecordFixture {};

TEST_F(ItemRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(ResourceData, HCValue, Name, Description, Overview, Location, Image, FriendBackground, Level,
                 MaxItemLevel, HQLevel, PlayerLevel, RequiredXP, InstantCost, MaximumStack, Quantity, MaximumDurability,
                 DurabilityLostByHit, Durability, DurabilityThreshold, Priority, Index, CollectiblePrefab, SpawnPrefab,
                 ClassIcon, SFXPIckUp);

  const auto& plain = Read<ResourceData>("{}");
  for (const int one : {plain.MaximumStack(), plain.Quantity(), plain.MaximumDurability(), plain.DurabilityLostByHit(),
                        plain.Durability(), plain.DurabilityThreshold()}) {
    EXPECT_EQ(one, 1);
  }
  EXPECT_EQ(plain.Index(), -1);
}

TEST_F(ItemRecords, TellWhatCanBeDoneWithThem) {
  using Answer = bool (ResourceData::*)() const;
  const std::pair<const char*, Answer> answers[] = {
      {R"("IsMovable": "True")", &ResourceData::IsMovable},
      {R"("IsDroppable": "True")", &ResourceData::IsDroppable},
      {R"("IsDestroyable": "True")", &ResourceData::IsDestroyable},
      {R"("IsStackable": "True")", &ResourceData::IsStackable},
      {R"("IsBreakable": "True")", &ResourceData::IsBreakable},
      {R"("IsEquipped": "True")", &ResourceData::IsEquipped},
      {R"("IsEquippable": "True")", &ResourceData::IsEquippable},
      {R"("IsUsable": "True")", &ResourceData::IsUsable},
      {R"("IsNew": "True")", &ResourceData::IsNew},
      {R"("Recipe": "Wood:1")", &ResourceData::IsCraftable},
      {R"("UpgradeRecipeSubCategory": "A")", &ResourceData::IsUpgradable},
      {R"("RepairRecipeSubCategory": "A")", &ResourceData::IsRepairable},
      {R"("RecycleRecipeSubCategory": "A")", &ResourceData::IsRecyclable}};
  // The recipe "Wood:1" names this resource, so it is registered before the loop reads that row.
  // The dictionary is handed a pointer, so the record has to outlive the reads that follow.
  metaData_->Resources.resourceDataDictionary.Add("Wood",
                                                  const_cast<ResourceData*>(&Read<ResourceData>(R"({"ID": "Wood"})")));
  for (const auto& [cell, answer] : answers) {
    const auto& item = Read<ResourceData>("{" + std::string(cell) + "}");
    // This compares pointers, not text. It works because both loops walk the same array, so a cell
    // equals only itself; the 13 entries make 169 checks.
    for (const auto& [otherCell, other] : answers) EXPECT_EQ((item.*other)(), cell == otherCell) << cell << otherCell;
  }
}

}  // namespace
}  // namespace Game
