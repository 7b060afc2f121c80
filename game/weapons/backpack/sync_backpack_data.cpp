/*
 * Packs a backpack into four typed lists, writes them as JSON text, and fills another backpack
 * from such text. CreateFromBackpack gathers the items, ToJsonText and FromJsonText convert by way
 * of one serializer, and ApplyTo replaces the contents of the receiving backpack. The lists share
 * ownership of the items and don't copy them, so only the trip through text yields separate ones.
 */
#include "game/weapons/backpack/sync_backpack_data.h"

#include <ranges>

#include "engine/reflect/description.h"
#include "game/core/owned_things.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/save/save_serializer.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {

static const Engine::Described<SyncBackpackData> syncBackpackDataClass("Game.SyncBackpackData");

// These names are the keys under which the lists are described for reading and writing. Both ends
// must agree on them, so renaming one affects peers that still use the old name.
void SyncBackpackData::Describe(Engine::ClassDescription<SyncBackpackData>& about) {
  about.Field<&SyncBackpackData::Weapons>("Weapons")
      .Field<&SyncBackpackData::Tools>("Tools")
      .Field<&SyncBackpackData::Gears>("Gears")
      .Field<&SyncBackpackData::Consumables>("Consumables");
}

// Collects the items of one class, equipped ones first, each object once. Duplicates are
// recognised by pointer, so two items with the same ID both stay. If carried has A equipped and
// holds A and B, and equipment has B and C equipped, the list is A, B, C. A null inventory adds
// nothing.
template <class Kind>
static std::vector<std::shared_ptr<Kind>> ListOfKind(const std::shared_ptr<CategoryInventory>& carried,
                                                     const std::shared_ptr<CategoryInventory>& equipment = nullptr) {
  std::vector<std::shared_ptr<Kind>> list;
  const auto append = [&](const Items& items) {
    for (const auto& item : items) {
      const auto ofKind = std::dynamic_pointer_cast<Kind>(item);
      if (ofKind && std::ranges::find(list, ofKind) == list.end()) list.push_back(ofKind);
    }
  };
  if (carried) append(carried->GetAllEquippedItems());
  if (carried) append(carried->GetAllItems());
  if (equipment) append(equipment->GetAllEquippedItems());
  return list;
}

// The two inventories can be one and the same, as for a player without a profile; the duplicate
// check in ListOfKind then keeps items from being listed twice.
SyncBackpackData::List<WeaponInstance> SyncBackpackData::GetAllCharacterWeapons(
    const CharacterBackpackComponent& backpack) {
  return ListOfKind<WeaponInstance>(backpack.GetWeaponsInventory(), backpack.GetEquippedInventoryWeapons());
}

SyncBackpackData::List<ToolInstance> SyncBackpackData::GetAllCharacterTools(
    const CharacterBackpackComponent& backpack) {
  return ListOfKind<ToolInstance>(backpack.GetToolsInventory());
}

SyncBackpackData::List<GearInstance> SyncBackpackData::GetAllCharacterGears(
    const CharacterBackpackComponent& backpack) {
  return ListOfKind<GearInstance>(backpack.GetGearsInventory(), backpack.GetEquippedInventoryGears());
}

SyncBackpackData::List<ConsumableInstance> SyncBackpackData::GetAllCharacterConsumables(
    const CharacterBackpackComponent& backpack) {
  return ListOfKind<ConsumableInstance>(backpack.GetConsumablesInventory());
}

SyncBackpackData SyncBackpackData::CreateFromBackpack(const CharacterBackpackComponent& backpack) {
  // Aggregate initialization, so the order has to follow the declaration of the fields.
  return {GetAllCharacterWeapons(backpack), GetAllCharacterTools(backpack), GetAllCharacterGears(backpack),
          GetAllCharacterConsumables(backpack)};
}

// Writing and reading both get their serializer here, which keeps the two directions in one
// format.
std::unique_ptr<Engine::Serializer> SyncBackpackData::GetSerializer() {
  return MakeSaveSerializer();
}

std::string SyncBackpackData::ToJsonText() const {
  return Engine::PrintJsonIndented(GetSerializer()->Write(*this));
}

SyncBackpackData SyncBackpackData::FromJsonText(const std::string& text) {
  return GetSerializer()->Read<SyncBackpackData>(Engine::ParseJson(text));
}

// Clears first, so an empty list leaves an empty inventory. The limit counts entries before they
// are checked: null ones among the first 100 use up places, and the 101st is ignored even if it is
// valid. Entries without a record or of another category are passed over.
template <class Kind>
static void Refill(const std::shared_ptr<CategoryInventory>& inventory,
                   const std::vector<std::shared_ptr<Kind>>& items) {
  constexpr size_t mostItems = 100;  // more than anybody can carry
  inventory->Clear();
  for (const auto& item : items | std::views::take(mostItems)) {
    if (item && item->Data() && item->Category() == inventory->Category()) inventory->InsertItemAt(item, -1);
  }
}

void SyncBackpackData::ApplyTo(CharacterBackpackComponent& backpack) const {
  // Must come first: Refill dereferences the inventories without a check and relies on this setup
  // to provide them.
  backpack.SetupDefaultBackpack();
  Refill(backpack.GetWeaponsInventory(), Weapons);
  Refill(backpack.GetToolsInventory(), Tools);
  Refill(backpack.GetGearsInventory(), Gears);
  Refill(backpack.GetConsumablesInventory(), Consumables);
}

}  // namespace Game
