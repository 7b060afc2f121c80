/*
 * Turns a record into a stack of the matching kind. CreateItemInstance compares the record's
 * category with the roles in CategoryRoles, and the first role that fits picks the instance class.
 * Order carries the arguments to Make, which also checks the class of the record. All of this
 * waits for the metadata: OnCreated either finds it ready or subscribes, and until then each
 * request is answered with none.
 */
#include "game/items/item_factory_manager.h"

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/bundle_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gacha_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/resource_instance.h"
#include "game/items/kinds/weapon_instance.h"

namespace Game {

namespace {

// A stack that is wanted.
struct Order {
  // The members refer to the arguments of CreateItemInstance, so an order must not outlive that
  // call.
  UsableItemData& Data;
  int Quantity;
  const std::optional<TimerInstance>& Timer;
  const std::string& ItemInstanceID;

  // None for a record of another class.
  template <class Kind, class Record>
  Item Make() const {
    // Category and record class are separate facts and may disagree: a record of the gear category
    // that is no GearData gives none.
    if (!dynamic_cast<Record*>(&Data)) return nullptr;
    return UsableItemInstance::Make<Kind>(Data, Quantity, Timer, ItemInstanceID);
  }
};

// Weapons need a second choice, because three kinds share the record class WeaponData and differ
// only by WeaponType.
Item CreateWeaponInstance(const Order& order) {
  const auto* weapon = dynamic_cast<WeaponData*>(&order.Data);
  if (!weapon) return nullptr;
  switch (weapon->WeaponType()) {
    case EWeaponType::Weapon:
      return order.Make<WeaponInstance, WeaponData>();
    case EWeaponType::Ammo:
      return order.Make<AmmoInstance, WeaponData>();
    case EWeaponType::AmmoWeapon:
      return order.Make<AmmoWeaponInstance, WeaponData>();
  }
  // Reached only with a type that has no case above. A new weapon type needs its own case, or
  // creating such an item throws instead of answering none.
  throw std::out_of_range(Engine::Format("CreateWeaponInstance - WeaponType:[{0}] not found for item ID:[{1}]",
                                         weapon->WeaponType(), weapon->ID()));
}

}  // namespace

void ItemFactoryManager::OnCreated() {
  metaData_ = FindMetaData();
  // Without metadata isInitialized_ stays false, and the factory goes on refusing.
  if (!metaData_) return;
  isInitialized_ = metaData_->IsInitialized;
  // Subscribes only while the data is still loading; otherwise the flag is already set.
  if (!isInitialized_) metaData_->onReady.Subscribe<&ItemFactoryManager::OnDataReady>(*this);
}

void ItemFactoryManager::OnDataReady() {
  // Readiness is needed once, so the subscription ends with the first call.
  metaData_->onReady.Unsubscribe<&ItemFactoryManager::OnDataReady>(*this);
  isInitialized_ = true;
}

Item ItemFactoryManager::CreateItemInstance(UsableItemData* item, const std::optional<TimerInstance>& timer,
                                            const std::string& itemInstanceID) const {
  // A null record is passed on with a quantity of 0, so that the other overload reports it in one
  // place.
  return CreateItemInstance(item, item ? item->Quantity() : 0, timer, itemInstanceID);
}

Item ItemFactoryManager::CreateItemInstance(UsableItemData* item, int quantity,
                                            const std::optional<TimerInstance>& timer,
                                            const std::string& itemInstanceID) const {
  if (!isInitialized_) {
    Engine::Log::Error("[ItemFactoryManager] not initialized !");
    return nullptr;
  }
  if (!item) {
    Engine::Log::Error("[{0}] Try to create an item without UsableItemData", Engine::ShortTypeName(typeid(*this)));
    return nullptr;
  }
  const Order order{*item, quantity, timer, itemInstanceID};
  const CategoryDefinitionData& roles = CategoryRoles();
  const auto isA = [&](const CategoryData* role) { return IsCategory(role, item->Category()); };
  // The order of these tests matters when a category fits several roles, since the first match
  // returns.
  if (isA(roles.Weapon()) || isA(roles.CharacterWeapon())) return CreateWeaponInstance(order);
  // Consumables and tools are described by weapon records too, hence WeaponData here and in the
  // next line.
  if (isA(roles.Consumable())) return order.Make<ConsumableInstance, WeaponData>();
  if (isA(roles.Tool())) return order.Make<ToolInstance, WeaponData>();
  if (isA(roles.Gear())) return order.Make<GearInstance, GearData>();
  if (isA(roles.Resource()) || isA(roles.QuestItem())) return order.Make<ResourceInstance, ResourceData>();
  if (isA(roles.Gacha())) return order.Make<GachaInstance, GachaData>();
  if (isA(roles.Bundle())) return order.Make<BundleInstance, BundleData>();
  Engine::Log::Error("No Category found to create item with id:{0} category:{1}", item->ID(), IDOf(item->Category()));
  return nullptr;
}

const ItemFactoryManager& ItemFactory() {
  return Existing(GlobalService<ItemFactoryManager>());
}

}  // namespace Game
