/*
 * Describes the buildings of the homebase to the reflection, so that their members can be read and
 * overwritten by name. One class serves for all kinds of buildings, whether they shoot, produce or
 * store, so a single list covers their size, combat, production, storage and menu values.
 */
#include "game/data/records/buildings/homebase_item_data.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

// The registered name carries the namespace. A live event names the class without it, as
// HomebaseItemData.
static const Engine::Described<HomebaseItemData> homebaseItemDataClass("Game.HomebaseItemData");

// A new member needs an entry here as well as its declaration, or it can't be reached by name. The
// quoted names are what the data uses, so renaming one breaks data that has the old name, while
// the C++ member can be renamed freely. They don't always follow the member's spelling:
// sfxCollect_ is "SFX_Collect".
void HomebaseItemData::Describe(Engine::ClassDescription<HomebaseItemData>& about) {
  // Members of the base class come in through Base and aren't repeated below. The interfaces are
  // listed one by one so that the reflection knows the building in each of these roles.
  about.Base<CraftableItemData>()
      .Interface<ISpawnableItem>()
      .Interface<IPlacableItem>()
      .Interface<IXPValue>()
      .Interface<IDamageableItem>()
      .Interface<IRange>()
      .Interface<IAmmo>()
      .Interface<IDamage>()
      .Interface<IProductionStation>()
      .Interface<IStorageStation>()
      .Field<&HomebaseItemData::cellWidth_>("CellWidth")
      .Field<&HomebaseItemData::cellDepth_>("CellDepth")
      .Field<&HomebaseItemData::gridOccupation_>("GridOccupation")
      .Field<&HomebaseItemData::layer_>("Layer")
      .Field<&HomebaseItemData::fixedStructure_>("FixedStructure")
      .Field<&HomebaseItemData::spawnPrefab_>("SpawnPrefab")
      .Field<&HomebaseItemData::animationID_>("AnimationID")
      .Field<&HomebaseItemData::special_>("Special")
      .Field<&HomebaseItemData::xpGain_>("XPGain")
      .Field<&HomebaseItemData::health_>("Health")
      .Field<&HomebaseItemData::aimingTime_>("AimingTime")
      .Field<&HomebaseItemData::range_>("Range")
      .Field<&HomebaseItemData::optimalRange_>("OptimalRange")
      .Field<&HomebaseItemData::autoTargetRange_>("AutoTargetRange")
      .Field<&HomebaseItemData::aoeRange_>("AoeRange")
      .Field<&HomebaseItemData::effectiveAngle_>("EffectiveAngle")
      .Field<&HomebaseItemData::aggroMultiplierWeapon_>("AggroMultiplierWeapon")
      .Field<&HomebaseItemData::reloadTime_>("ReloadTime")
      .Field<&HomebaseItemData::bulletSpeed_>("BulletSpeed")
      .Field<&HomebaseItemData::maximumAmmoQuantity_>("MaximumAmmoQuantity")
      .Field<&HomebaseItemData::ammoQuantity_>("AmmoQuantity")
      .Field<&HomebaseItemData::damage_>("Damage")
      .Field<&HomebaseItemData::zoneDamage_>("ZoneDamage")
      .Field<&HomebaseItemData::minDamage_>("MinDamage")
      .Field<&HomebaseItemData::aoeAttack_>("AoeAttack")
      .Field<&HomebaseItemData::attackSpeed_>("AttackSpeed")
      .Field<&HomebaseItemData::delayAttack_>("DelayAttack")
      .Field<&HomebaseItemData::productionEarlyCollect_>("ProductionEarlyCollect")
      .Field<&HomebaseItemData::productionResourcesCapacity_>("ProductionResourcesCapacity")
      .Field<&HomebaseItemData::hourlyProductionResources_>("HourlyProductionResources")
      .Field<&HomebaseItemData::sfxCollect_>("SFX_Collect")
      .Field<&HomebaseItemData::scavengerPortrait_>("ScavengerPortrait")
      .Field<&HomebaseItemData::refillOnReveal_>("RefillOnReveal")
      .Field<&HomebaseItemData::resourceCapacity_>("ResourceCapacity")
      .Field<&HomebaseItemData::inventoryType_>("InventoryType")
      .Field<&HomebaseItemData::inventoryCategory_>("InventoryCategory")
      .Field<&HomebaseItemData::actionAccessible_>("ActionAccessible")
      .Field<&HomebaseItemData::contextualIcon_>("ContextualIcon")
      .Field<&HomebaseItemData::menuHeaderFunctionImg_>("MenuHeaderFunctionImg")
      .Field<&HomebaseItemData::menuHeaderFunctionColor_>("MenuHeaderFunctionColor")
      .Field<&HomebaseItemData::menuHeaderUpgradeImg_>("MenuHeaderUpgradeImg")
      .Field<&HomebaseItemData::menuHeaderUpgradeColor_>("MenuHeaderUpgradeColor");
}

}  // namespace Game
