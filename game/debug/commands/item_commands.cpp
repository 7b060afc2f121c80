// The commands for what the player carries and stores.
#include <algorithm>

#include "engine/base/temporarily.h"
#include "engine/reflect/commands.h"
#include "game/characters/character/main_character.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/debug/commands/suggestions.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/item_factory_manager.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {
namespace {

// Creates, removes, wears out and repairs what the player owns. Giving follows one path: a record
// is looked up in the meta data, the item factory makes an instance of it, and this function
// stores that in the backpack and stash and announces it as loot. The commands on worn or stored
// equipment are templates over pointers to members, which say where the items come from and what
// is done to them. The same pointers feed the suggestions, so the names offered come from the list
// that is searched.
void GiveAsLoot(const Item& item) {
  // Read before the item is handed over, so the event tells the amount given even if storing
  // alters the stack.
  const int quantity = item->Quantity();
  Profile().Stock.TryAddItemIntoBackpackAndStash(item);
  // Without a character the item is still stored; only the loot event is left out.
  if (auto* character = FindMainCharacter()) {
    Event::EntityEventDispatcher::RaiseLootItem(character, item->ID(), quantity);
  }
}

// The kind decides only between gear and the rest. Weapons, tools and consumables share one
// lookup, where the subcategory tells them apart, and the kind serves otherwise just for the
// messages.
void AddEquipment(std::string_view kind, const std::string& subCategory, int level, const std::string& rarity) {
  // A level outside the range is moved to its nearest end: 0 becomes 1, and 80 becomes 50.
  level = std::clamp(level, 1, 50);
  const bool isGear = kind == "gear";
  const std::optional<Rarity> named = Engine::ParseEnumeration<Rarity>(rarity);
  // Gear is looked up by the rarity's text, so only the other kinds need a parsed value. Throwing
  // here is what allows the optional to be read without a check further down.
  if (!isGear && !named) {
    throw std::invalid_argument("The rarity is one of " + Engine::Join(Engine::SuggestMembers<Rarity>(), ", "));
  }
  UsableItemData* record = nullptr;
  if (isGear) {
    record = MetaData().Items.GetGearBySubCategory(subCategory, level, rarity);
  } else {
    record = MetaData().Items.GetWeaponBySubCategory(subCategory, level, *named);
  }

  // Put together after the clamp, so a message shows the level that was searched for and not the
  // one typed.
  const std::string wanted = Engine::Format("subcategory:[{0}] level:[{1}] rarity:[{2}]", subCategory, level, rarity);
  if (!record) return Engine::Log::Error("{0}Data not found for {1}", isGear ? "Gear" : "Weapon", wanted);
  const auto item = ItemFactory().CreateItemInstance(record);
  if (!item) return Engine::Log::Error("Could NOT create {0} for {1}", kind, wanted);
  GiveAsLoot(item);
}

// This handler and the three after it only fix the kind, so that the console asks for three
// arguments and not four.
void Debug_AddWeapon(std::string subCategory, int level, std::string rarity) {
  AddEquipment("weapon", subCategory, level, rarity);
}
void Debug_AddTool(std::string subCategory, int level, std::string rarity) {
  AddEquipment("tool", subCategory, level, rarity);
}
void Debug_AddConsumable(std::string subCategory, int level, std::string rarity) {
  AddEquipment("consumable", subCategory, level, rarity);
}
void Debug_AddGear(std::string subCategory, int level, std::string rarity) {
  AddEquipment("gear", subCategory, level, rarity);
}

// None, and an error in the log, when there is no such resource.
Item StackOfResource(const std::string& resourceID, int quantity) {
  ResourceData* resource = MetaData().Resources.GetResourceByIDOrLocName(resourceID);
  // At least one is made, whatever was asked: 0 and -5 both give a stack of 1. This holds for
  // adding and for removing alike.
  const auto stack = resource ? ItemFactory().CreateItemInstance(resource, std::max(1, quantity)) : nullptr;
  if (!stack) {
    // One message covers two failures: with a resource at hand it was the factory that gave
    // nothing, without one it was the lookup.
    Engine::Log::Error("{0} for id:[{1}]", resource ? "Could NOT create resource" : "ResourceData not found",
                       resourceID);
  }
  return stack;
}

void Debug_AddResources(std::string resourceID, int quantity) {
  if (const auto stack = StackOfResource(resourceID, quantity)) GiveAsLoot(stack);
}

void Debug_AddAllResources(int quantity) {
  for (ResourceData* resource : MetaData().Resources.GetResources()) {
    if (const auto stack = StackOfResource(resource->ID(), quantity)) {
      // Stored directly and not through GiveAsLoot, so a run over the whole table raises no loot
      // events. The quantity counts for each resource, not for the sum.
      Profile().Stock.TryAddItemIntoBackpackAndStash(stack);
    }
  }
}

void Debug_RemoveResources(std::string resourceID, int quantity) {
  // A newly made stack that only says which resource and how many; it is not one of the player's
  // own. The same stack is then named in the event for spent items.
  const auto stack = StackOfResource(resourceID, quantity);
  if (!stack) return;
  Profile().Stock.TryRemoveItemFromBackpackAndStash(stack);
  Event::PlayerInventoryEventDispatcher::RaiseItemsSpent({stack});
}

void Debug_ClearBackpack() {
  // Empties the inventories of the backpack and leaves the stash as it is.
  for (const auto& inventory : Profile().Inventories.Backpack) inventory->Empty();
}

void Debug_ClearInbox() {
  Profile().Inbox.InboxServerMessages.clear();
  Profile().Inbox.InboxInventoryMessages.clear();
}

void Debug_UseStashBuilding(bool useStashBuilding) {
  Profile().Inventories.UseStashBuilding = useStashBuilding;
}

// Items is a pointer to the function of PlayerEquipment that yields the list, so equipped and
// stored items share this body.
template <auto Items>
void ListDurabilities() {
  for (const auto& item : (Profile().Equipment.*Items)()) {
    Engine::Log::Information("{0} {1}", item->Name(), item->Durability());
  }
}

template <auto Items, auto Treat>
void TreatNamed(std::string itemID) {
  for (const auto& item : (Profile().Equipment.*Items)()) {
    // Compares with the item's name, although the parameter is called itemID. Items that share the
    // name are treated together, as the loop does not stop at the first.
    if (item->Name() == itemID) std::invoke(Treat, *item);
  }
}

// Here Inventory points to a data member of SavedInventories, not to a function of PlayerEquipment
// as in the templates above. Treat is called with no arguments beyond the item.
template <auto Inventory, auto Treat>
void TreatEquipped() {
  for (const auto& item : (Profile().Inventories.*Inventory)->GetAllEquippedItems()) std::invoke(Treat, *item);
}

// A weapon wears by whom it hits.
void Debug_ReduceWeaponsDurability() {
  // Stands in for a living enemy, so the weapon can be used with no real target in the scene.
  struct SparringPartner : IHitTarget {
    TargetClass TargetClasses() const override { return TargetClass::Enemy; }
    bool IsDead() const override { return false; }
  } partner;
  for (const auto& weapon : Profile().Inventories.EquippedWeapons->GetAllEquippedItems()) {
    // The partner is a local object, so no weapon may keep it as a target beyond this function.
    // The change is therefore bound to one turn of the loop and ends before the partner does.
    const Engine::Temporarily hitting(weapon->target, Engine::Ref<IHitTarget>(partner));
    weapon->Use();
  }
}

template <auto Items>
Suggestions ItemNames() {
  // Offers names and not IDs, because TreatNamed compares names.
  return SuggestEach((Profile().Equipment.*Items)(), [](const UsableItemInstance& item) { return item.Name(); });
}

template <auto Category>
Suggestions WeaponKinds() {
  // The tables are read when suggestions are asked for, not when the commands are built.
  // std::invoke takes the role from the category definitions through the member given.
  return SuggestSubCategories(MetaData().Items.GetWeaponDataByCategory(std::invoke(Category, CategoryRoles())));
}

// Add must take subcategory, level and rarity in this order, as the parameters described here
// follow it.
template <auto Add>
Engine::Command Adding(std::string_view name, std::string_view description, Suggestions (*subCategories)()) {
  return Engine::CommandFor<Add>(
      name, description, {{"subCategory", subCategories}, {"level"}, {"rarity", &Engine::SuggestMembers<Rarity>}});
}

// Items is used twice, for the search and for the suggestions, which keeps the two on the same
// list.
template <auto Items, auto Treat>
Engine::Command Treating(std::string_view name) {
  return Engine::CommandFor<&TreatNamed<Items, Treat>>(name, "", {{"itemID", &ItemNames<Items>}});
}

std::span<const Engine::Command> ItemCommands() {
  using Engine::CommandFor;
  using Categories = CategoryDefinitionData;
  // These are constants because they serve as template arguments in the table. The two share one
  // auto, so both functions must have the same type.
  constexpr auto equipped = &PlayerEquipment::GetEquippedItems, stored = &PlayerEquipment::GetNonEquippedItems;
  constexpr auto weapons = &SavedInventories::EquippedWeapons;
  constexpr auto gears = &SavedInventories::EquippedGears;
  constexpr std::string_view wear = "Reduce the durabitly by the durability hit cost.",
                             ruin = "Force the durablity to 0.";
  const Engine::CommandParameter resource{"resourceID", [] { return SuggestIDs(MetaData().Resources.GetResources()); }};

  // Wearing down weapons has a handler of its own because they need a target; gear has none to set
  // and goes through TreatEquipped with Use.
  static const Engine::Command commands[] = {
      Adding<&Debug_AddWeapon>("AddWeapon", "add a weapon in player backpack", &WeaponKinds<&Categories::Weapon>),
      Adding<&Debug_AddTool>("AddTool", "add a tool in player backpack/stash", &WeaponKinds<&Categories::Tool>),
      Adding<&Debug_AddConsumable>("AddConsumable", "add a consumable in player backpack/stash",
                                   &WeaponKinds<&Categories::Consumable>),
      Adding<&Debug_AddGear>("AddGear", "add a gear in player backpack",
                             [] { return SuggestSubCategories(MetaData().Items.GetGearsData()); }),
      CommandFor<&Debug_AddResources>("AddResources", "add resources in player backpack/stash",
                                      {resource, {"quantity"}}),
      CommandFor<&Debug_AddAllResources>("AddAllResources", "add all resources in player backpack/stash",
                                         {{"quantity"}}),
      CommandFor<&Debug_RemoveResources>("RemoveResources", "Spent resources in player backpack/stash",
                                         {resource, {"quantity"}}),
      CommandFor<&Debug_ClearBackpack>("ClearBackpack"),
      CommandFor<&Debug_ClearInbox>("ClearInbox"),
      CommandFor<&Debug_UseStashBuilding>("UseStashBuilding", "Define is we need the Stash Building to acess the Stash",
                                          {{"useStashBuilding", &BoolAutoComplete}}),
      CommandFor<&ListDurabilities<equipped>>("ListEquippedItems"),
      CommandFor<&ListDurabilities<stored>>("ListNonEquippedItems"),
      Treating<equipped, &UsableItemInstance::Break>("BreakEquippedItem"),
      Treating<stored, &UsableItemInstance::Break>("BreakNonEquippedItem"),
      Treating<equipped, &UsableItemInstance::Repair>("RepairEquippedItem"),
      Treating<stored, &UsableItemInstance::Repair>("RepairNonEquippedItem"),
      CommandFor<&Debug_ReduceWeaponsDurability>("ReduceWeaponsDurability", wear),
      CommandFor<&TreatEquipped<gears, &UsableItemInstance::Use>>("ReduceGearsDurability", wear),
      CommandFor<&TreatEquipped<weapons, &UsableItemInstance::Break>>("BreakWeapons", ruin),
      CommandFor<&TreatEquipped<gears, &UsableItemInstance::Break>>("BreakGears", ruin),
  };
  return commands;
}

const Engine::CommandList itemCommandList(&ItemCommands);

}  // namespace
}  // namespace Game
