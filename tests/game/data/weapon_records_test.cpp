/*
 * Checks the weapon tables in two ways: weapons generated level by level from control rows and a
 * scaling table, and character weapons that are listed one by one but leave out repeated cells.
 * Generate ships both source tables, loads them afresh and stores the result where the item
 * lookups find it. Rows that cannot be grown must raise an error that names the table and the
 * level.
 */
#include "game/data/level_scaling.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/records/weapons/weapon_class_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_data_control.h"
#include "game/data/tables/item_tables.h"
#include "record_columns.h"

namespace Game {
namespace {

class WeaponRecords : public RecordFixture {
 protected:
  // The default scaling has three levels, and its columns are rarities. The 9 at level 1 is
  // deliberately large: it would show at once if the first level were multiplied too. The database
  // is reset before loading because one test calls this several times with different rows.
  void Generate(const std::string& controlRows, const std::string& scalingRows = R"({"Level": 1, "Common": 9},
                                                    {"Level": 2, "Common": "1.15", "Rare": 1.00005},
                                                    {"Level": 3, "Common": "1.15", "Rare": 2})") {
    Ship("WeaponScaling", "[" + scalingRows + "]");
    Ship("WeaponDataControl", "[" + controlRows + "]");
    metaData_->Database.Reset();
    Database& database = Initialized();
    metaData_->Items.weaponData = GenerateWeaponData(database, LoadScalingTable(database, "WeaponScaling"),
                                                     *database.GetTable<WeaponDataControl>("WeaponDataControl"));
  }
  // "Axe_01:10 Axe_02:12 "
  std::string Damages() const {
    std::string text;
    for (const WeaponData* weapon : metaData_->Items.GetWeaponsData()) {
      text += Engine::Format("{0}:{1} ", weapon->ID(), weapon->Damage());
    }
    return text;
  }
};

TEST_F(WeaponRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(WeaponData, Group, Class, Damage, MinDamage, ZoneDamage, AoeAttack, CriticalChance, StunnedTime,
                 FlinchStop, FlinchID, KnockBackDistance, KnockBackTotalSteps, RecoilDistance, DeathExplosion,
                 OptimalRange, OptimalHitChance, Range, HitChance, AutoTargetRange, AoeRange, EffectiveAngle,
                 AlertRange, AggroMultiplierWeapon, AttackSpeed, DelayAttack, AimingTime, Cooldown, StartAttackDelay,
                 AttackDuration, TelegraphedStartDelay, TelegraphedDuration, TelegraphedTargetFollowSpeed, ReloadTime,
                 BulletSpeed, MaximumAmmoQuantity, AmmoQuantity, HealAmount, TimeRevive, TimerAnim, NumberOfSpawn,
                 SpawnCount, SpawnMaxCount, DamageAreaDuration, DamageAreaTimeStep, DamageAreaDamageStep, AttackDataID,
                 AttackDataWeight, AttackDataWaitTimeAfter, FireSFX, ReloadSFX, SFX_Attack, EquipSFX, PrimaryVFX,
                 SecondaryVFX, AnimShootingID, AnimTypeID, AnimReloadID, CameraShake, ShakeDuration, ShakeFrequency);
  EXPECT_COLUMNS(WeaponClassData, StringID, Icon, WhiteIcon);

  // One row covers the cells that need more than a plain conversion: a comma list, a category
  // found by its name and a tag requirement.
  const auto& perks = Read<PerkData>(
      R"({"Class": "Melee", "Perks": "Sharp,Light", "Type": "Edge", "TagRequirements": "require:Weapon.Blade"})");
  EXPECT_EQ(perks.Class(), EClass::Melee);
  EXPECT_EQ(perks.Perks(), (std::vector<std::string>{"Sharp", "Light"}));
  EXPECT_EQ(perks.Type(), metaData_->GetCategory("Edge"));
  EXPECT_EQ(perks.TagRequirements().RequireTags.Length(), 1);
}

TEST_F(WeaponRecords, GrowFromLevelToLevel) {
  // Bat goes 10, then 10 * 1.15 = 11.5, rounded to 12, then 12 * 1.15 = 13.8, rounded to 14;
  // growing from the unrounded 11.5 would end at 13. Saw uses the Rare column: 10.0005 rounds to
  // 10, then doubles to 20. None ends before it starts and yields no weapon. Axe, a Tool, keeps
  // its 10 at levels 9 and 10, though the scaling stops at 3.
  Generate(R"(
      {"ID": "Bat", "StartLevel": 1, "EndLevel": 3, "Rarity": "Common", "Damage": 10, "MinDamage": 4, "Enabled": false},
      {"ID": "Saw", "StartLevel": 1, "EndLevel": 3, "Rarity": "Rare", "Damage": "10", "Range": 2},
      {"ID": "None", "StartLevel": 2, "EndLevel": 1},
      {"ID": "Axe", "StartLevel": 9, "EndLevel": 10, "Rarity": "Common", "ItemType": "Tool", "Damage": 10})");
  EXPECT_EQ(Damages(), "Bat_01:10 Bat_02:12 Bat_03:14 Saw_01:10 Saw_02:10 Saw_03:20 Axe_09:10 Axe_10:10 ");
  // 4 * 1.15 = 4.6 becomes 5, and 5 * 1.15 = 5.75 becomes 6. Without rounding in between it would
  // be 5.29, thus 5.
  EXPECT_EQ(metaData_->Items.GetWeapon("Bat_03")->MinDamage(), 6) << "each level rounds, and the next grows from that";
  EXPECT_EQ(metaData_->Items.GetWeapon("Saw_03")->Range(), 2);
  EXPECT_EQ(metaData_->Items.GetWeapon("Saw_03")->Level(), 3);
  // The control row says false, yet that cell is not carried over to the weapons made from it.
  EXPECT_TRUE(metaData_->Items.GetWeapon("Bat_01")->Enabled());
  EXPECT_FALSE(SameRecord(metaData_->Items.GetWeapon("Bat_01"), metaData_->Items.GetWeapon("Bat_02")));
}

TEST_F(WeaponRecords, NameTheRowThatCannotGrow) {
  // Takes the control rows and, if given, the scaling rows. Only a DataError is caught, so an
  // exception of another type fails the test by itself.
  const auto expectError = [&](const std::string& expected, const auto&... rows) {
    try {
      Generate(rows...);
      ADD_FAILURE() << "no error: " << expected;
    } catch (const DataError& error) {
      EXPECT_EQ(error.what(), expected);
    }
  };
  expectError(
      R"(Table "WeaponDataControl", Bat, level 2: the first level must be 1: the others grow from the level before)",
      R"({"ID": "Bat", "StartLevel": 2, "EndLevel": 3, "Rarity": "Common"})");
  // The default scaling has three rows, so level 4 has no factor.
  expectError(R"(Table "WeaponDataControl", Bat, level 4: the scaling table ends before it)",
              R"({"ID": "Bat", "StartLevel": 1, "EndLevel": 4, "Rarity": "Common"})");
  // The rarity is demanded even for a single level, where nothing has to grow.
  expectError(R"(Table "WeaponDataControl", Bat, level 1: Rarity is None)",
              R"({"ID": "Bat", "StartLevel": 1, "EndLevel": 1})");
  // The fault lies in the scaling table here, so no control row is needed. One row can only be
  // Level 1.
  expectError(R"(Table "WeaponScaling": with 1 rows there is no Level 2)", "", R"({"Level": 2})");
}

TEST_F(WeaponRecords, OfCharactersComeInRuns) {
  // A cell that is left out comes from the first row of the run: Claw_50 has the damage 5 of
  // Claw_1, not the 7 of Claw_2. Fist_1 begins another run, so nothing of the claws reaches it and
  // its damage and targets stay 0, while Fist_2 takes over its range of 3. The two target names
  // combine to the value 5.
  Ship("CharacterWeaponData", R"([
      {"ID": "Claw_1", "Level": 1, "Damage": 5, "TargetedClasses": "Player,Enemy"},
      {"ID": "Claw_2", "Level": 2, "Damage": 7},
      {"ID": "Claw_50", "Level": 50},
      {"ID": "Fist_1", "Level": 1, "Range": 3},
      {"ID": "Fist_2", "Level": 2}])");
  const Table<WeaponData>& weapons = *Initialized().GetTable<WeaponData>("CharacterWeaponData");
  struct {
    const char* id;
    float damage, range;
    int targets;
  } expected[] = {
      {"Claw_1", 5, 0, 5}, {"Claw_2", 7, 0, 5}, {"Claw_50", 5, 0, 5}, {"Fist_1", 0, 3, 0}, {"Fist_2", 0, 3, 0}};
  for (size_t place = 0; place < std::size(expected); ++place) {
    EXPECT_EQ(weapons[place]->ID(), expected[place].id);
    EXPECT_EQ(weapons[place]->Damage(), expected[place].damage) << weapons[place]->ID();
    EXPECT_EQ(weapons[place]->Range(), expected[place].range) << weapons[place]->ID();
    EXPECT_EQ(static_cast<int>(weapons[place]->TargetClass()), expected[place].targets) << weapons[place]->ID();
  }
}

}  // namespace
}  // namespace Game
