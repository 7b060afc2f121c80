/*
 * Follows single items through their use: firing and reloading, wear, the look of gear, and
 * cloning. Items come from Make with the records of ItemFixture, and one test ships more weapons
 * of its own. Items keep reading their record after they are made, so a change to the record shows
 * in them.
 */
#include "game/items/item_fixture.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/items/kinds/gacha_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"

namespace Game {
namespace {

class ItemKinds : public ItemFixture {};

TEST_F(ItemKinds, FireUntilTheMagazineIsEmpty) {
  const auto bow = Make<AmmoWeaponInstance>("Bow");
  // A new bow comes with a full magazine of 6, so there is nothing to reload.
  EXPECT_FALSE(bow->CanReload());
  for (int shots = 0; shots < 6; ++shots) {
    EXPECT_EQ(bow->Quantity(), 1);
    EXPECT_TRUE(bow->Use());
  }
  EXPECT_TRUE(bow->NeedsReload());
  // The sixth shot took the last round and the only unit with it, so the seventh is refused.
  EXPECT_FALSE(bow->Use());
  EXPECT_EQ(bow->Quantity(), 0) << "what can't break is used up with its magazine";

  EXPECT_TRUE(bow->AddAmmo(5));
  EXPECT_FALSE(bow->AddAmmo(4));
  // Returns what didn't fit: with 5 of 6 loaded, one of the 4 goes in and 3 are left over. AddAmmo
  // above takes all or nothing, so it refused the same 4.
  EXPECT_EQ(bow->TryAddAmmo(4), 3);
  EXPECT_EQ(bow->RemainingAmmoInPurcent(), 1);
  // More than the 6 loaded, so nothing is taken; the next line then leaves 3 of 6, which is 0.5.
  EXPECT_FALSE(bow->RemoveAmmo(7));
  EXPECT_TRUE(bow->RemoveAmmo(3));
  EXPECT_EQ(bow->RemainingAmmoInPurcent(), 0.5f);
  bow->Reload();
  EXPECT_EQ(bow->AmmoQuantity(), 6);
}

TEST_F(ItemKinds, WearWithEveryShot) {
  struct Case {
    const char* weapon;
    int unitsAfterTheLastShot;
  };
  // Rifle and Toy differ only in the repair recipe: a broken weapon that can be repaired keeps its
  // unit, the other is used up.
  Ship("Guns", R"([
      {"ID": "Rifle", "Level": 50, "Category": "Weapon", "WeaponType": "AmmoWeapon", "MaximumAmmoQuantity": 9, "IsBreakable": true,
       "Durability": 7, "DurabilityLostByHit": 5, "RepairRecipeSubCategory": "Steel"},
      {"ID": "Toy", "Level": 50, "Category": "Weapon", "WeaponType": "AmmoWeapon", "MaximumAmmoQuantity": 9, "IsBreakable": true,
       "Durability": 7, "DurabilityLostByHit": 5}])");
  Initialized().GetTable<WeaponData>("Guns");
  for (const Case& gun : {Case{"Rifle", 1}, {"Toy", 0}}) {
    const auto weapon = Make<AmmoWeaponInstance>(gun.weapon);
    EXPECT_TRUE(weapon->Use());
    // The first shot wears 7 down to 2. The second still fires, though 2 is less than the 5 it
    // costs, and breaks the weapon.
    EXPECT_TRUE(weapon->Use());
    EXPECT_TRUE(weapon->IsBroken());
    EXPECT_EQ(weapon->Quantity(), gun.unitsAfterTheLastShot) << gun.weapon;
    EXPECT_FALSE(weapon->Use());
    // Two shots left 7 of 9 rounds; the refused third took none.
    EXPECT_EQ(weapon->AmmoQuantity(), 7) << "a broken weapon doesn't fire";
  }

  const auto endless = Make<AmmoWeaponInstance>("Toy");
  endless->UnlimitedUse = true;
  for (int shots = 0; shots < 100; ++shots) {
    EXPECT_TRUE(endless->Use());
    // Rules out an empty magazine of 9 as a reason to stop, so the loop tests wear alone.
    endless->Reload();
  }
  EXPECT_EQ(endless->Durability(), 7);
  EXPECT_EQ(endless->Quantity(), 1);
}

TEST_F(ItemKinds, KeepTheLookOfAPieceOfGear) {
  const auto cap = Make<GearInstance>("Cap");
  EXPECT_EQ(cap->GearSlot(), metaData_->CategoryDefinitions->Head());
  EXPECT_EQ(cap->Variant().Name(), "Look.Red");
  EXPECT_EQ(cap->SpawnPrefab(), "RedCap");
  EXPECT_EQ(cap->Image(), ResourcePath("red.png"));
  EXPECT_EQ(std::dynamic_pointer_cast<GearInstance>(cap->Clone(-1))->SpawnPrefab(), "RedCap");

  // Changes the shared record after the cap was made. The cast to a reference throws if the record
  // isn't gear.
  dynamic_cast<GearData&>(*Record("Cap")).Variants.Clear();
  EXPECT_EQ(cap->SpawnPrefab(), "Cap") << "a look that is gone gives way to the record's own";
}

TEST_F(ItemKinds, CloneToWhatTheyAreInABackpack) {
  const auto cloneOf = [&](const char* id) { return Make(id)->Clone(-1); };
  // The factory makes an AmmoInstance for Arrow, but its clone counts as a plain weapon.
  EXPECT_EQ(std::dynamic_pointer_cast<WeaponInstance>(cloneOf("Arrow"))->WeaponType(), EWeaponType::Weapon);
  EXPECT_EQ(std::dynamic_pointer_cast<GachaInstance>(cloneOf("Box")), nullptr);
  EXPECT_EQ(std::dynamic_pointer_cast<AmmoWeaponInstance>(cloneOf("Bow"))->AmmoQuantity(), 6);
}

}  // namespace
}  // namespace Game
