/*
 * Ties each class of the item chain to its reflected name and holds the methods that do more than
 * return a field. Every Describe here names the base class, the interfaces and the cells that its
 * own step adds, so the description of a record is built up along the chain. GenerateFrom then
 * turns a control row into the record of one level by copying the same field structs.
 */
#include "game/data/records/items/item_data.h"

#include "engine/base/text.h"
#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/usable_item_data_control.h"

namespace Game {

static const Engine::Described<BaseItemData> baseItem("Game.BaseItemData");
static const Engine::Described<MenuItemData> menuItem("Game.MenuItemData");
static const Engine::Described<UpgradableItemData> upgradableItem("Game.UpgradableItemData");
static const Engine::Described<CraftableItemData> craftableItem("Game.CraftableItemData");
static const Engine::Described<ItemBaseData> itemBase("Game.ItemBaseData");
static const Engine::Described<UsableItemData> usableItem("Game.UsableItemData");

void BaseItemData::Describe(Engine::ClassDescription<BaseItemData>& about) {
  about.Base<OverridableData>().Interface<IBaseItemData>().Fields<&BaseItemData::item_>();
}

void MenuItemData::Describe(Engine::ClassDescription<MenuItemData>& about) {
  about.Base<BaseItemData>().Interface<IMenuItem>().Fields<&MenuItemData::menu_>();
}

void UpgradableItemData::Describe(Engine::ClassDescription<UpgradableItemData>& about) {
  about.Base<MenuItemData>().Interface<IUpgradableItem>().Fields<&UpgradableItemData::upgradable_>();
}

void CraftableItemData::Describe(Engine::ClassDescription<CraftableItemData>& about) {
  about.Base<UpgradableItemData>().Interface<ICraftableItem>().Fields<&CraftableItemData::craftable_>();
}

// Fields takes a whole struct without a name, since its cells are named in item_fields.cpp. The
// three members outside the struct have to be named here.
void ItemBaseData::Describe(Engine::ClassDescription<ItemBaseData>& about) {
  about.Base<CraftableItemData>()
      .Interface<IInventoryItem>()
      .Interface<IEquippableItem>()
      .Fields<&ItemBaseData::itemBase_>()
      .Field<&ItemBaseData::queueItemState_>("QueueItemState")
      .Field<&ItemBaseData::productionDuration_>("ProductionDuration")
      .Field<&ItemBaseData::timerType_>("TimerType");
}

void UsableItemData::Describe(Engine::ClassDescription<UsableItemData>& about) {
  about.Base<ItemBaseData>().Interface<ISpawnableItem>().Interface<ILootableItem>().Fields<&UsableItemData::usable_>();
}

// Returned by value, because the record holds only the key and not the translated text.
std::string MenuItemData::Name() const {
  return LocalizationManager::Localize(menu_.Name);
}
std::string MenuItemData::Description() const {
  return LocalizationManager::Localize(menu_.Description);
}
std::string MenuItemData::Overview() const {
  return LocalizationManager::Localize(menu_.Overview);
}
std::string MenuItemData::Location() const {
  return LocalizationManager::Localize(menu_.Location);
}

// This version applies no scaling, so the last two parameters have no names; an override that
// scales passes them to ScalingFactor.
void UsableItemData::GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>&,
                                  const UsableItemData*) {
  // The level is padded to two digits: control row "Axe" at level 3 gives "Axe_03".
  SetID(Engine::Format("{0}_{1:D2}", control.ID(), atLevel));
  item_ = control.Item;
  menu_ = control.Menu;
  upgradable_ = control.Upgradable;
  craftable_ = control.Craftable;
  itemBase_ = control.ItemBase;
  usable_ = control.Usable;
  // Has to follow the copy of Upgradable, which would put the control row's own Level back.
  upgradable_.Level = atLevel;
}

// The table is indexed by the level itself, not by level minus one. With three entries, level 2
// reads the last one and level 3 throws.
float UsableItemData::ScalingFactor(int atLevel, const std::vector<float>& levelScaling,
                                    const UsableItemData* previousItem) {
  if (!previousItem) throw std::out_of_range("the first level must be 1: the others grow from the level before");
  // A negative level becomes a huge number in the cast, so this test stops it too.
  if (static_cast<size_t>(atLevel) >= levelScaling.size()) throw std::out_of_range("the scaling table ends before it");
  return levelScaling[static_cast<size_t>(atLevel)];
}

}  // namespace Game
