/*
 * Equips a computer-played character while it is being prepared. PrepareEntity lets the base class
 * do its part, waits for the weapons to load, then takes one of two ways: EquipLike copies the
 * public records of a known player, EquipAsFakePlayer makes items from WeaponCategory and
 * WeaponLevel and adds basic tools. Both ways hand their items to WeaponManager. hasInit_ is set
 * last, so HasInit stays false for as long as any of this is still waiting.
 */
#include "engine/base/log.h"
#include "game/characters/allies/ai_player_component.h"
#include "game/core/log/slog.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/item_factory_manager.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/network/net_manager.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Another player's game wrote it: what doesn't fit counts as nothing.
template <class T>
static T ReadPublicRecord(const std::string& text) {
  if (text.empty() || !FindNet()) return {};
  // Caught for each record apart, so that unreadable weapons still leave the tools and the gear to
  // be tried.
  try {
    return DeserializeNetworkObject<T>(text);
  } catch (const std::exception& error) {
    Engine::Log::Warning("A player's equipment can't be read: {0}", error.what());
    return {};
  }
}

template <class Kind>
static std::shared_ptr<Kind> MakeWeaponOf(CategoryData* subCategory, int level) {
  // Gives null when the tables hold no such weapon.
  WeaponData* data = MetaData().Items.GetWeaponBySubCategory(subCategory, level, Rarity::None, /*logError=*/true);
  return data ? ItemFactory().CreateItemInstance<Kind>(data) : nullptr;
}

void AIPlayerComponent::SetWeapon(CategoryData* weaponCategory, int weaponLevel) {
  WeaponCategory = weaponCategory;
  WeaponLevel = weaponLevel;
}

std::string AIPlayerComponent::PlayerID() const {
  return FakePlayerData ? FakePlayerData->BackendID() : "";
}

Engine::Task<> AIPlayerComponent::PrepareEntity(bool) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // A second call returns at once and doesn't wait for the first, so only HasInit tells that the
  // equipment is there.
  if (HasBegunPreparing()) co_return;
  // The choice is made before the first wait: a player who enters the directory later no longer
  // changes it.
  const auto player = FindPlayerDirectory() ? PlayerDirectory().GetPlayerData(PlayerID()) : nullptr;

  co_await PlayerComponent::PrepareEntity(/*isMainEntity=*/false);
  co_await WeaponManager->LoadWeapons();
  co_await (player ? EquipLike(player) : EquipAsFakePlayer());
  if (Backpack && BringsHealthPack) {
    Backpack->TryAddItem(MakeWeaponOf<UsableItemInstance>(CategoryRoles().HealthPack(), 1));
  }
  hasInit_ = true;
}

Engine::Task<> AIPlayerComponent::EquipLike(std::shared_ptr<PublicPlayerData> player) {
  if (const auto weapons = ReadPublicRecord<std::shared_ptr<EquippedWeaponInventory>>(player->Weapons)) {
    for (const auto& item : weapons->GetEquippedWeapons()) {
      WeaponManager->UpdateWeapon(std::dynamic_pointer_cast<WeaponInstance>(item), /*shouldInvokeEvent=*/true);
    }
  }
  // The loop keeps the list it was given alive, across the waits in its body too. Items that
  // aren't tools are passed over.
  for (const auto& item : ReadPublicRecord<Items>(player->Tools)) {
    if (auto tool = std::dynamic_pointer_cast<ToolInstance>(item)) co_await WeaponManager->AddTools(tool);
  }
  const auto gear = ReadPublicRecord<std::shared_ptr<EquippedGearInventory>>(player->Gear);
  if (gear && CharacterGearManagerComponent) co_await CharacterGearManagerComponent->Equip(gear->GetEquippedGears());
}

Engine::Task<> AIPlayerComponent::EquipAsFakePlayer() {
  const CategoryDefinitionData& roles = CategoryRoles();
  // Without a category, or with one that the tables can't match, it goes on with its punch and
  // tools alone.
  if (const auto weapon = WeaponCategory ? MakeWeaponOf<WeaponInstance>(WeaponCategory, WeaponLevel) : nullptr) {
    co_await WeaponManager->AddWeapon(weapon, WeaponSlot::Primary);
    WeaponManager->UpdateWeapon(weapon, /*shouldInvokeEvent=*/true);
  }
  if (const auto punch = MakeWeaponOf<WeaponInstance>(roles.Punch(), 1)) co_await WeaponManager->AddWeapon(punch);
  for (CategoryData* kind : {roles.Axe(), roles.Pickaxe()}) {
    if (const auto tool = MakeWeaponOf<ToolInstance>(kind, 1)) co_await WeaponManager->AddTools(tool);
  }
  co_await InitializePlayerGear();
}

}  // namespace Game
