/*
 * Looks in the shipped tables for rows that code finds by a fixed name, an enumeration member or a
 * level, so that a row removed or renamed in the data shows up as a failed test. The tests read
 * through the fixture's Data() and don't build on one another. Most expectations let a test run on
 * after a fault, so one run lists several missing rows together, each with the name or level it
 * was wanted for.
 */
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/requirement_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/rows.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/loot/loot_tables.h"
#include "shipped_tables.h"

namespace Game {
namespace {

// Rows that the game relies on without a cell that names them.
class NeededRows : public ShippedTables {
 protected:
  // Walks the reflected members of the enumeration and looks for a row whose value equals each
  // one. Since std::invoke does the reading, a pointer to a member function such as
  // &EmojiData::Type can be passed as it is. The member given as except may go without a row.
  template <class Member, class T, class Read>
  void ExpectOneForEach(const Table<T>* table, Read read, Member except) const {
    // The members come from reflection, so one added to the enumeration is demanded of the table
    // without a change here.
    for (const auto& [name, number] : Engine::NamesOf<Member>().Members()) {
      const auto member = static_cast<Member>(number);
      EXPECT_TRUE(member == except || FindRow(table, [&](const T& row) { return std::invoke(read, row) == member; }))
          << "no row of " << Engine::ClassOf<T>()->ShortName() << " is for " << name;
    }
  }
};

// Comparing with an empty list, not just asking whether it is empty, makes a failure print the
// names of the missing tables.
TEST_F(NeededRows, HaveTheirTables) {
  EXPECT_EQ(Data().MissingTables, std::vector<std::string>());
}

// None stands for no value in these four enumerations and is exempt; a row for it would do no
// harm.
TEST_F(NeededRows, AreThereForEachMemberOfAnEnumeration) {
  ExpectOneForEach(Data().Presentation.emojiData, &EmojiData::Type, EmojiType::None);
  ExpectOneForEach(Data().Quests.requirementTypeData, &RequirementTypeData::Type, EObjectiveType::None);
  ExpectOneForEach(Data().Effects.rarityData, &RarityData::Rarity, Rarity::None);
  ExpectOneForEach(Data().Effects.rarityConstantData, &RarityConstantData::Rarity, Rarity::None);
}

// The names are repeated here as literals, so renaming a row means changing this list along with
// the code that asks for it.
TEST_F(NeededRows, AreThereUnderTheNamesThatCodeAsksFor) {
  for (const char* quest :
       {"FTUE_01", "Onboarding01_Main", "Onboarding01_NavigateWorldMap", "Onboarding02_UpgradeGrimoireLevel4"}) {
    EXPECT_TRUE(Data().Quests.GetQuestData(quest)) << quest;
  }
  for (const char* faction : {"forest", "ftue"}) EXPECT_TRUE(Data().WorldMap.GetFaction(faction)) << faction;
  EXPECT_TRUE(Data().Encounters.GetEncounter("OnboardingStartLevel"));
  EXPECT_TRUE(Data().WorldMap.GetWorldmap("Progression"));
  EXPECT_TRUE(Data().WorldMap.GetFakePlayer("1"));
  EXPECT_TRUE(FindByID(Data().Presentation.targetOutlineData, "Neutral"));
  EXPECT_TRUE(Data().Loot.IsMetaLootTable("DefaultLootTable"));
  EXPECT_EQ(Data().CategoryDefinitions->HQ()->ID(), "Headquarters");
  EXPECT_TRUE(Data().Items.GetWeaponBySubCategory(Data().CategoryDefinitions->Punch(), 1, Rarity::None, false));
}

// Players tell each other effects and tags by what these tables name; anything else is lost on the way.
TEST_F(NeededRows, AreThereForEffectsAndTagsThatOtherPlayersHearOf) {
  for (const char* effect : {"GenericApplyDamageEffect", "TempDamageOverTimeEffect"}) {
    EXPECT_TRUE(Data().Effects.GetGameplayEffectData(effect)) << effect;
  }
  for (const auto& tag :
       {DrovaskTags::ClassType::AoE, DrovaskTags::DamageResult::Critical, DrovaskTags::DamageResult::Glancing,
        DrovaskTags::DamageResult::Miss, DrovaskTags::DamageResult::LevelResist, DrovaskTags::DamageResult::Hit,
        DrovaskTags::DamageType::Default, DrovaskTags::Events::Aggro::Start,
        DrovaskTags::Events::Aggro::ReceivedBroadcast, DrovaskTags::Events::Player::Combat::Miss,
        DrovaskTags::Events::Player::Combat::Resist, DrovaskTags::UI::Hide,
        DrovaskTags::WeaponGroupType::WeaponGroup}) {
    // Asks the tag registry, not a table, and prints the tag's name when it isn't known there.
    EXPECT_TRUE(GameplayEffects::GameplayTags::IsRegistered(tag)) << tag.Name();
  }
}

// Both ends count: with a highest level of 3, rows for 0, 1, 2 and 3 are needed. Level 0 is asked
// for too, although no headquarters row has to have it.
TEST_F(NeededRows, GiveGachasALevelForEachOfTheHeadquarters) {
  for (int level = 0; level <= HighestHQLevel(); ++level) {
    EXPECT_TRUE(FindRow(Data().Draws.GachaItemLevelDatas, [=](const auto& row) { return row.PlayerLevel() == level; }))
        << "GachaItemLevel has no row for headquarters level " << level;
  }
}

// A building's queue is as long as the first row of StorageData says that is for something the building accepts.
TEST_F(NeededRows, GiveEachQueueALengthOfItsOwn) {
  for (const HomebaseItemData* building : Data().Buildings.GetBuildings()) {
    const InventoryType type = building->InventoryType();
    // Only these two inventory types are checked; buildings of other types are passed over.
    if (type != InventoryType::transform && type != InventoryType::repairUpgradeItem) continue;
    // Row order matters here. If a stash row for an accepted category comes before the transform
    // row, the search ends at the stash row and the type check below fails, even though a fitting
    // row follows.
    const StorageData* row = FindRow(Data().Buildings.StorageData, [&](const StorageData& storage) {
      return std::ranges::find(building->InventoryCategory(), storage.Category()) !=
             building->InventoryCategory().end();
    });
    // This has to be an assertion that ends the test, because the next line reads through the
    // pointer.
    ASSERT_TRUE(row) << *building << "StorageData has no row for its queue";
    EXPECT_EQ(row->Type(), type) << *building << "its queue would be as long as StorageData \"" << row->ID()
                                 << "\" says";
  }
}

}  // namespace
}  // namespace Game
