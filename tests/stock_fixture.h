/*
 * Records what the game announces about items, buildings and timers as lines of text, and gives
 * tests a player without items whose stock and buildings they can arrange and count. The arranging
 * helpers write straight into the profile's inventories, currencies and homebase, so no price is
 * paid and no screen is involved. A test usually stocks the player, lets the game act, then
 * compares the counts with those from before and reads the news. The recorder is a member of the
 * fixture, so it listens before the fixture's constructor starts to empty the inventories.
 */
#pragma once

#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/player_weapon_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "profile_fixture.h"

namespace Game {

// What the rest of the game hears of the player's items and buildings, a line for each event.
class StockNews : public Event::IPlayerInventoryEventHandler,
                  public Event::IPlayerWeaponEventHandler,
                  public Event::IPlayerGearEventHandler,
                  public Event::IBuildingEventHandler,
                  public Event::ITimerEventHandler {
 public:
  // Each of the five handler bases has its own dispatcher. An interface added to the class stays
  // silent until it is registered here as well.
  StockNews() {
    Event::PlayerInventoryEventDispatcher::Register(*this);
    Event::PlayerWeaponEventDispatcher::Register(*this);
    Event::PlayerGearEventDispatcher::Register(*this);
    Event::BuildingEventDispatcher::Register(*this);
    Event::TimerEventDispatcher::Register(*this);
  }
  // Hands over the lines and leaves the list empty, so each call tells only what came since the
  // one before, such as "crafted Axe, dropped Wood". When nothing was heard the answer is an empty
  // string, which lets a test check for silence too.
  std::string Take() { return Engine::Join(std::exchange(lines_, {}), ", "); }
  // Public, so that a test can put lines of its own among the events and check the order of both.
  void Note(const std::string& line) { lines_.push_back(line); }

 private:
  using Item = std::shared_ptr<UsableItemInstance>;
  using Weapon = std::shared_ptr<WeaponInstance>;
  using Gear = std::shared_ptr<GearInstance>;
  using Building = std::shared_ptr<HomebaseItemInstance>;

  void PlayerInventoryEventHandler_OnCraftItem(Item item) override { Note("crafted " + item->ID()); }
  void PlayerInventoryEventHandler_OnRepairItem(Item item) override { Note("repaired " + item->ID()); }
  void PlayerInventoryEventHandler_OnDropItem(Item item) override { Note("dropped " + item->ID()); }
  void PlayerInventoryEventHandler_OnDestoryItem(Item item) override { Note("destroyed " + item->ID()); }
  void PlayerInventoryEventHandler_OnRecycleItem(Item item) override { Note("recycled " + item->ID()); }
  void PlayerWeaponEventHandler_OnEquipWeapon(Weapon weapon) override { Note("drew " + weapon->ID()); }
  void PlayerWeaponEventHandler_OnUnequipWeapon(Weapon weapon) override { Note("put away " + weapon->ID()); }
  void PlayerGearEventHandler_OnEquipGear(Gear gear) override { Note("put on " + gear->ID()); }
  void PlayerGearEventHandler_OnUnequipGear(Gear gear) override { Note("took off " + gear->ID()); }
  void BuildingEventHandler_OnConstructBuilding(Building building) override { Note("built " + building->ID()); }
  void BuildingEventHandler_OnUpgradeBuilding(Building building) override { Note("upgraded " + building->ID()); }
  void BuildingEventHandler_OnRevealBuilding(Building building) override { Note("revealed " + building->ID()); }
  // The last argument is left out of the line: two skips of the same type and cost read alike,
  // whatever they were for.
  void TimerEventHandler_OnTimerSkip(TimerType type, int cost, Engine::Value) override {
    Note(Engine::Format("skipped {0} for {1}", type, cost));
  }

  std::vector<std::string> lines_;
};

// A player who has nothing, not even the starter pack.
class StockFixture : public ProfileFixture {
 protected:
  using Item = ProfilePart::Item;
  using Items = ProfilePart::Items;
  using Building = PlayerHomebase::Building;
  using enum ResponseStatus;
  static constexpr InventoryType backpack = InventoryType::backpack;
  static constexpr InventoryType stash = InventoryType::stash;

  StockFixture() {
    // Goes by the items to find the inventories that hold something, and empties each of those
    // whole. Equipped items aren't asked for here.
    for (const Item& item : Profile().Equipment.GetNonEquippedItems()) item->Inventory()->Empty();
  }

  static UsableItemData* Record(const std::string& id) { return Data().GetItemByID(id); }
  static ResourceData* Resource(const std::string& id) { return Data().GetResource(id); }
  static HomebaseItemData* Plan(const std::string& id) { return Data().Database.GetObjectAs<HomebaseItemData>(id); }

  // Puts it there whether the player can open that inventory or not, and answers its last stack there.
  static Item Give(InventoryType place, const std::string& id, int quantity = 1) {
    // The category of the record picks the one inventory, within the stash or the backpack, that
    // takes such items.
    CategoryData* category = Record(id)->Category();
    const auto inventory = place == stash ? Profile().Inventories.GetStashByCategory(category)
                                          : Profile().Inventories.GetBackpackByCategory(category);
    // TryAddRange answers what found no room. A full inventory is therefore reported here, and not
    // as a puzzling count later in the test.
    EXPECT_TRUE(inventory->TryAddRange(CreateItems(Record(id), quantity)).empty());
    Items stacks = inventory->GetAllItems();
    // Other items of the same category share this inventory, so they are sorted out before the
    // last stack is taken. At least one stack with this id must remain, because back() of an empty
    // list is undefined: a quantity of 0 works only if some lie there already.
    std::erase_if(stacks, [&](const Item& stack) { return stack->ID() != id; });
    return stacks.back();
  }
  // Only resources that are items go to the given place, as stacks. The rest are balances without
  // a place and are added to what the player has.
  static void Give(InventoryType place, const ResourceList& resources) {
    for (const auto& [resource, quantity] : resources) {
      if (resource->ItemType() == EItemType::Resource) {
        Give(place, resource->ID(), quantity);
      } else {
        Profile().Resources.Currencies.AddResource(resource, quantity);
      }
    }
  }
  static void SetGems(int amount) { Profile().Resources.Currencies.SetQuantity(Data().HardCurrency, amount); }
  static int Gems() { return Profile().Resources.GetCurrencyAmount(Data().HardCurrency); }
  // Adds full stacks until not even a started stack has room left. The id must be one that this
  // inventory accepts: if TryAdd refuses it while there is room, the loop doesn't end.
  static void FillUp(const PlayerInventories::InventoryPointer& inventory, const std::string& id) {
    while (!inventory->IsFull(/*checkStackable=*/true)) inventory->TryAdd(MakeItem(id, Record(id)->MaximumStack()));
  }

  // A finished building that cost nothing, far from all others.
  static Building Place(const std::string& id) {
    // The number of buildings sets the distance: the first stands at 100, the third at 100 + 10 *
    // 2 = 120. The count is taken before the new one joins the list, and taking a building off the
    // list can make two share a spot.
    const Building building =
        HomebaseItemInstance::Create(*Plan(id), {100 + 10 * Profile().Homebase.Buildings.size(), 100});
    building->SetRevealed(true);
    Profile().Homebase.Buildings.push_back(building);
    // The homebase knows its headquarters both from the list and by this pointer, and the two must
    // mean the same object. Placing a second one moves the pointer to it.
    if (id.starts_with("Headquarters")) Profile().Homebase.HQ = building;
    return building;
  }

  // Counts units and not stacks: stacks of 30 and 5 with this id make 35, and items with other ids
  // add 0.
  static int UnitsOf(const std::string& id, const Items& items) {
    int units = 0;
    for (const Item& item : items) units += item->ID() == id ? item->Quantity() : 0;
    return units;
  }
  static int Carried(const std::string& id) {
    return UnitsOf(id, Profile().Inventories.GetBackpackByCategory(Record(id)->Category())->GetAllItems());
  }
  static int Stashed(const std::string& id) {
    return UnitsOf(id, Profile().Inventories.GetStashByCategory(Record(id)->Category())->GetAllItems());
  }
  // The messages of the inbox are items themselves, so they are counted like any inventory.
  static int InInbox(const std::string& id) { return UnitsOf(id, Profile().Inbox.InboxInventoryMessages); }
  // Adds up backpack, stash, inbox, equipped items and the currency balance. Moving units from
  // backpack to stash leaves the sum as it was, while spending them lowers it, so a test can tell
  // a move from a loss. The id needs an item record, because Carried and Stashed look up its
  // category.
  static int Owned(const std::string& id) {
    return Carried(id) + Stashed(id) + InInbox(id) + UnitsOf(id, Profile().Equipment.GetEquippedItems()) +
           Profile().Resources.GetCurrencyAmount(Resource(id));
  }

  // Names the base class's Use outright, so an override in a weapon or gear class is passed over
  // and only the common wear happens. An item already at or below the wanted durability is left
  // alone; one whose durability Use doesn't lower would keep the loop running.
  static void WearDown(const Item& item, int durability) {
    while (item->Durability() > durability) item->UsableItemInstance::Use();
  }

  StockNews news_;
};

}  // namespace Game
