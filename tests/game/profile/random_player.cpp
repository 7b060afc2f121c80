/*
 * Runs random operations on the profile and books beside it what they should add or take, so that
 * a fresh count of everything owned can be held against the books. Step draws a deed, runs it,
 * tallies its success and then books any gift of water. Deeds that cost something usually note the
 * price first, call the operation and book only after it has succeeded. Moves between counted
 * places are not booked, as they leave the totals alone. Choices are drawn from one seeded
 * generator, so adding or reordering draws changes the rest of a run.
 */
#include "random_player.h"

#include "engine/reflect/class.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/equipment/item_actions.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/complete_quest_response.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "profile_fixture.h"

namespace Game {

// Keeps only the status of an answer; ClaimQuest awaits its first claim itself because it needs
// the loot as well.
template <class Response>
static bool Succeeds(Engine::Task<Response> task) {
  return Await(task).Status == ResponseStatus::Success;
}

// Cuts at the first underscore, so Axe_1 and Axe_2 share the entry Axe; an id without one stays
// whole, since find then gives npos.
static std::string WithoutLevel(const std::string& id) {
  return id.substr(0, id.find('_'));
}

// The lost inventory, the inbox and what buildings hold are left out and counted separately.
static std::vector<std::shared_ptr<InventoryBase>> InventoriesAtHand() {
  std::vector<std::shared_ptr<InventoryBase>> all{Profile().Inventories.EquippedWeapons,
                                                  Profile().Inventories.EquippedGears};
  std::ranges::copy(Profile().Inventories.Backpack, std::back_inserter(all));
  std::ranges::copy(Profile().Inventories.Stash, std::back_inserter(all));
  return all;
}

// A station shows one of its two inventories, rodivInventory when it is set and otherwise the one
// being filled before recovery. The answer can be null for a building without a queue, so callers
// check it.
static std::shared_ptr<InventoryBase> ItemsHeldBy(const HomebaseItemInstance& building) {
  if (auto* station = dynamic_cast<const RodivBuildingInstance*>(&building)) {
    return station->rodivInventory ? station->rodivInventory : station->PreRecoveryInventory;
  }
  if (auto* crafting = dynamic_cast<const CraftBuildingInstance*>(&building)) return crafting->Queue();
  return building.GetQueue();
}

// The books open with what the profile owns already, so it need not start empty, but it must exist
// by now.
RandomPlayer::RandomPlayer(uint64_t seed) : random_(seed), books_(CountAllThatIsOwned()) {
  Event::BuildingEventDispatcher::Register(*this);
}

// A new well fills the player's water up, as far as there is room.
void RandomPlayer::BuildingEventHandler_OnRevealBuilding(Building building) {
  const HomebaseItemData& data = *building->BoundData();  // also while it is on its way to that level
  if (data.RefillOnReveal()) {
    // Added up, since one step may reveal more than one building. This is only the upper limit;
    // BookGiftOfWater settles how much really arrived.
    largestGiftOfWater_ += data.ProductionResourcesCapacity().Quantity(MetaData().Resources.WaterCurrency);
  }
}

void RandomPlayer::BookGiftOfWater() {
  const int64_t largest = std::exchange(largestGiftOfWater_, 0);
  // Books the water that the profile has beyond the books, up to the limit. With a limit of 100
  // and room for 30, it books 30; if 130 had appeared, 30 would remain as a discrepancy. The deed
  // must have booked its own water before this, or its price would distort the difference.
  if (largest > 0) Book("Water", std::clamp<int64_t>(CountAllThatIsOwned()["Water"] - books_["Water"], 0, largest));
}

// Sums every place the deeds move things between, queues and inbox included. A place left out here
// would make a plain move look like a loss.
RandomPlayer::Books RandomPlayer::CountAllThatIsOwned() {
  Books books;
  const auto count = [&](const Items& items) {
    for (const Item& item : items) books[WithoutLevel(item->ID())] += item->Quantity();
  };
  for (const auto& inventory : InventoriesAtHand()) count(inventory->GetAllItems());
  for (const auto& building : Profile().Homebase.Buildings) {
    if (const auto held = ItemsHeldBy(*building)) count(held->GetAllItems());
  }
  count(Profile().Inventories.lostInventory->GetAllItems());
  count(Profile().Inbox.InboxInventoryMessages);
  for (const auto& [currency, amount] : Profile().Resources.Currencies) books[currency->ID()] += amount;
  return books;
}

std::string RandomPlayer::Discrepancies() const {
  Books surplus = CountAllThatIsOwned();
  // A missing entry starts at zero, so something booked but no longer owned shows up as negative:
  // 7 owned against 9 booked gives -2.
  for (const auto& [id, units] : books_) surplus[id] -= units;
  std::string text;
  for (const auto& [id, units] : surplus) {
    if (units != 0) text += Engine::Format("{0} {1} too many; ", units, id);
  }
  return text;
}

void RandomPlayer::Book(const std::string& id, int64_t units) {
  books_[WithoutLevel(id)] += units;
}

void RandomPlayer::Pay(const CraftableItemData& record, bool instant) {
  // An instant order costs gems instead of the recipe, not on top of it.
  instant ? PayGems(record.InstantCost()) : Pay(record.Recipe());
}

// Picks among the buildings that are a T or derive from it; null if there is none.
template <class T>
std::shared_ptr<T> RandomPlayer::AnyBuilding() {
  std::vector<std::shared_ptr<T>> fitting;
  for (const auto& building : Profile().Homebase.Buildings) {
    if (auto typed = std::dynamic_pointer_cast<T>(building)) fitting.push_back(typed);
  }
  return AnyOf(fitting);
}

// Draws an inventory first and then an item in it, so an item in a nearly empty inventory is
// likelier to be picked. Null if the drawn inventory is empty.
Item RandomPlayer::AnyCarriedItem() {
  const auto inventory = AnyOf(Profile().Inventories.Backpack);
  return inventory ? AnyOf(inventory->GetAllItems()) : nullptr;
}

std::string RandomPlayer::Step() {
  using Self = RandomPlayer;
  // Each deed has the same chance. The name is also the key in Successes, so two deeds must not
  // share one.
  static const std::vector<std::pair<std::string, bool (Self::*)()>> deeds{
      {"wait", &Self::Wait},
      {"be rewarded", &Self::BeRewarded},
      {"claim a quest", &Self::ClaimQuest},
      {"empty the inbox", &Self::EmptyInbox},
      {"buy resources", &Self::BuyResources},
      {"build", &Self::Build},
      {"upgrade a building", &Self::UpgradeBuilding},
      {"skip a building", &Self::SkipBuilding},
      {"reveal a building", &Self::RevealBuilding},
      {"research", &Self::Research},
      {"skip research", &Self::SkipResearch},
      {"craft", &Self::Craft},
      {"transform", &Self::Transform},
      {"repair", &Self::Repair},
      {"upgrade an item", &Self::UpgradeItem},
      {"skip a queue", &Self::SkipQueue},
      {"collect a queue", &Self::CollectQueue},
      {"collect production", &Self::CollectProduction},
      {"lose an item", &Self::LoseItem},
      {"recover items", &Self::Recover},
      {"recycle", &Self::Recycle},
      {"throw away", &Self::ThrowAway},
      {"equip", &Self::Equip},
      {"move an item", &Self::MoveItem},
      {"travel", &Self::Travel},
      {"unlock a region", &Self::UnlockRegion},
      {"play an encounter", &Self::PlayEncounter},
  };
  const auto [name, deed] = AnyOf(deeds);
  // A failed deed adds 0 but still creates its entry, so deeds that were tried without success can
  // be found.
  Successes[name] += (this->*deed)();
  // Comes after the deed, whose own bookings have to be in the books by then.
  BookGiftOfWater();
  return name;
}

bool RandomPlayer::Wait() {
  // One wait in four may last up to 20,000 seconds, long enough for longer timers; the others stay
  // under a minute.
  ProfileFixture::PassSeconds(Below(OneIn(4) ? 20'000 : 60));
  return Succeeds(Profile().Construction.ResetBuildersTimersTask({}));
}

bool RandomPlayer::BeRewarded() {
  LootList loot;
  // Below(6) gives 0 to 5 and the loop includes zero, so one to six draws are made; the same
  // resource may come up twice.
  for (int kinds = Below(6); kinds >= 0; --kinds)
    loot.AddItem(AnyOf(*MetaData().Resources.resourceData), 1 + Below(60));
  if (OneIn(2)) loot.AddItem(MetaData().Resources.HardCurrency, Below(600));
  UsableItemData* equipment = AnyOf(*MetaData().Items.EquipementData);
  // Equipment is added only when the backpack has an inventory for its category.
  if (Profile().Inventories.GetBackpackByCategory(equipment->Category())) loot.AddItem(equipment, 1 + Below(3));
  // Booked whatever IsStored says: that answer decides only whether the deed counts as a success,
  // and the inbox is part of the count.
  Gain(loot);
  return Profile().Stock.HandleQuestRewardPopup(loot, /*forceInbox=*/OneIn(10)).IsStored;
}

bool RandomPlayer::ClaimQuest() {
  const auto quest = Profile().Quests.CreateGrimoire(*AnyOf(*MetaData().Quests.questData));
  // In the other half the quest is claimed in the state it was created with, which the operation
  // may refuse.
  if (OneIn(2)) quest->State = EQuestState::ReadyToClaimReward;
  // Both claims are made before either is awaited, like two quick taps. The second must fail even
  // if the first did.
  const auto claim = Profile().Quests.CompleteQuestTask({}, quest),
             secondTap = Profile().Quests.CompleteQuestTask({}, quest);
  const CompleteQuestResponse response = Await(claim);
  EXPECT_FALSE(Succeeds(secondTap));
  Gain(response.Loots);
  for (const GachaRewardData& box : response.GachaRewardDatas) {
    // The loot already contains the box as an item. It is opened at once, so it leaves the books
    // and its contents enter them.
    Book(box.Data->ID(), -1);
    Gain(box.LootList);
  }
  return !response.Loots.empty();
}

bool RandomPlayer::EmptyInbox() {
  auto& inbox = Profile().Inbox.InboxInventoryMessages;
  const bool hasAny = !inbox.empty();
  // At most ten a step, which also ends the loop if delivered items should land in the inbox
  // again.
  for (int taken = 0; taken < 10 && !inbox.empty(); ++taken) {
    // Keeps its own hold on the item, which is still needed after the entry has been erased.
    const Item item = inbox.front();
    inbox.erase(inbox.begin());
    // Measured after the removal: with 52 messages the first is dropped, with 51 it is delivered.
    // Delivering is a move and books nothing.
    if (inbox.size() > 50) {
      Book(item->ID(), -item->Quantity());  // a full one would only slow the run down
    } else {
      Profile().Stock.Deliver({item});
    }
  }
  return hasAny;
}

bool RandomPlayer::BuyResources() {
  // Has to be read before the purchase, which changes what is missing.
  const ResourceList missing =
      Profile().Resources.GetMissingResources(AnyOf(*MetaData().Buildings.buildingData)->Recipe());
  if (!Succeeds(Profile().Stock.BuyMissingResourcesTask({}, missing))) return false;
  Gain(missing);
  PayGems(MetaData().Prices.GetMissingResourcesCost(missing));
  return true;
}

bool RandomPlayer::Build() {
  const auto firstLevels =
      FindRows(MetaData().Buildings.buildingData, [](const auto& row) { return row.Level() == 1; });
  // Without an HQ the first row of level 1 is taken, so there must be at least one such row.
  HomebaseItemData* data = Profile().Homebase.HQ ? AnyOf(firstLevels) : firstLevels.front();
  const bool instant = OneIn(2);
  if (!Succeeds(
          Profile().Construction.CreateBuildingTask({}, data, Engine::Vector2(Below(60), Below(60)), 0, instant))) {
    return false;
  }
  Pay(*data, instant);
  return true;
}

bool RandomPlayer::UpgradeBuilding() {
  const auto building = OneIn(3) ? Profile().Homebase.HQ : AnyOf(Profile().Homebase.Buildings);
  // Taken before the upgrade, after which NextData may point one level further. It can be null;
  // reading it below relies on the task refusing a missing building or one without a next level.
  const HomebaseItemData* next = building ? building->NextData() : nullptr;
  const bool instant = OneIn(2);
  if (!Succeeds(Profile().Construction.UpgradeBuildingTask({}, building, instant))) return false;
  Pay(*next, instant);
  return true;
}

bool RandomPlayer::SkipBuilding() {
  const auto building = Profile().Homebase.GetFirstBuildingInConstruction();
  // The price depends on the time left, so it is worked out before the skip changes the timer.
  const int price = building ? SkipPrice(building->Timer(), ServerClock::GetServerTime()) : 0;
  if (!Succeeds(Profile().Construction.SkipBuildingUpgradeTask({}, building))) return false;
  PayGems(price);
  // A skip that cost nothing does not count as a success, even though the task accepted it.
  return price > 0;
}

bool RandomPlayer::RevealBuilding() {
  const auto waiting = std::ranges::find_if_not(Profile().Homebase.Buildings, &HomebaseItemInstance::Revealed);
  // With no building waiting, the task gets null and is expected to answer for itself. Water from
  // the reveal is booked through the event, not here.
  return Succeeds(Profile().Construction.RevealBuildingTask(
      {}, waiting == Profile().Homebase.Buildings.end() ? nullptr : *waiting));
}

bool RandomPlayer::Research() {
  const auto blueprint = AnyOf(Profile().Crafting.Blueprints);
  // As with buildings, the next level is read before the upgrade moves the blueprint on. There
  // must be at least one blueprint.
  const ResearchData* next = blueprint->NextData();
  const bool instant = OneIn(3);
  if (!Succeeds(Profile().Crafting.UpgradeItemTask({}, blueprint, instant))) return false;
  Pay(*next, instant);
  return true;
}

bool RandomPlayer::SkipResearch() {
  const auto blueprint = Profile().Crafting.GetFirstWeaponUpgrading();
  // Same order as in SkipBuilding: price first, then the skip.
  const int price = blueprint ? SkipPrice(blueprint->Timer(), ServerClock::GetServerTime()) : 0;
  if (!Succeeds(Profile().Crafting.SkipUpgradeItemTask({}, blueprint))) return false;
  PayGems(price);
  return price > 0;
}

bool RandomPlayer::Craft() {
  UsableItemData* data = AnyOf(FindRows(MetaData().Items.EquipementData, [](const UsableItemData& row) {
    return row.IsCraftable() && row.Level() == 1;
  }));
  const auto workbench = OneIn(2) ? AnyBuilding<CraftBuildingInstance>() : nullptr;
  const bool instant = OneIn(3);
  // Half of the tries go through a workbench if there is one, the rest through the player's own
  // crafting.
  if (!Succeeds(workbench
                    ? workbench->CraftItem({}, data, "", instant)
                    : Profile().Crafting.CraftItemTask({}, data, "", instant, /*craftFromBackpackOnly=*/OneIn(3)))) {
    return false;
  }
  Pay(*data, instant);
  // Counts at least one piece even if the row's quantity is 0. It is booked at once, also while it
  // lies in a workbench's queue, because queues are counted.
  Book(data->ID(), std::max(1, data->Quantity()));
  return true;
}

bool RandomPlayer::Transform() {
  const auto building = AnyBuilding<TransformBuildingInstance>();
  const TransformationData* recipe = AnyOf(*MetaData().Recipes.TransformationData);
  if (!building || !Await(building->AttemptTransform(recipe))) return false;
  Pay(recipe->Recipe());
  // The output is booked when the work starts, so collecting it later books nothing.
  Gain(recipe->Output());
  return true;
}

bool RandomPlayer::Repair() {
  const auto building = AnyBuilding<RepairUpgradeBuildingInstance>();
  const Item item = AnyOf(Profile().Inventories.GetBackpackWeapons()->GetAllItems());
  if (!building || !item) return false;
  // Wears the weapon down so that there is something to repair, which must happen before the cost
  // is asked for. The cast to void* yields the start of the complete object, whose class ClassOf
  // describes; a pointer to a base part could lie elsewhere.
  Engine::ClassOf(*item)->FindMember("Durability")->Set(dynamic_cast<void*>(item.get()), 1);
  const ResourceList price = building->GetRepairCost(*item);
  if (!building->AttemptRepair(item)) return false;
  Pay(price);
  return true;
}

bool RandomPlayer::UpgradeItem() {
  const auto building = AnyBuilding<RepairUpgradeBuildingInstance>();
  const Item item = AnyOf(Profile().Inventories.GetBackpackWeapons()->GetAllItems());
  const UpgradeData* upgrade = item ? MetaData().Recipes.GetUpgradeItemData(*item) : nullptr;
  // Item and upgrade may both be null here; the building has to refuse them, since the upgrade is
  // read right after. The new level is not booked, as the books ignore levels.
  if (!building || !building->AttemptUpgrade(item, upgrade)) return false;
  Pay(upgrade->RecipeResources());
  return true;
}

bool RandomPlayer::SkipQueue() {
  const auto building = AnyBuilding<TransformBuildingInstance>();
  const Item item = building && building->Queue() ? AnyOf(building->Queue()->GetAllItems()) : nullptr;
  if (!item) return false;
  // Asked before the skip, while the item's timer still runs.
  const int price = SkipPrice(item->Timer(), ServerClock::GetServerTime());
  if (!Succeeds(building->SkipTransformItemTask({}, item))) return false;
  PayGems(price);
  return price > 0;
}

bool RandomPlayer::CollectQueue() {
  const auto building = AnyBuilding<QueueBuildingInstance>();
  // Moves finished items out of the queue; they were booked when they were ordered.
  return building && building->CollectAll();
}

bool RandomPlayer::CollectProduction() {
  ResourceList collected;
  for (const auto& building : Profile().Homebase.Buildings) {
    // A list of its own for each building keeps the sum right whether the call adds to the list or
    // replaces it.
    ResourceList ofThisOne;
    if (auto* production = building->ProductionResourcesInstance()) production->CollectAvailableResources(ofThisOne);
    collected.AddResources(ofThisOne);
  }
  // Production enters the books only now, because what is still uncollected is not part of the
  // count.
  Gain(collected);
  return !collected.empty();
}

bool RandomPlayer::LoseItem() {
  const Item item = AnyCarriedItem();
  // Stops at 10 so that losing does not outrun recovering.
  if (!item || Profile().Inventories.lostInventory->CurrentCapacity() >= 10) return false;
  return RodivBuildingInstance::Trade(item, item->Inventory(), Profile().Inventories.lostInventory);
}

// One step of it: gathering, starting, or the end with or without a skip.
bool RandomPlayer::Recover() {
  const auto station = AnyBuilding<RodivBuildingInstance>();
  if (!station) return false;
  if (!station->RecoveryStarted()) {
    const Item lost = AnyOf(Profile().Inventories.lostInventory->GetAllItems());
    // Starts when nothing is lost, and otherwise one time in three; the rest of the time one more
    // item is put into the station.
    if (!lost || OneIn(3)) return station->StartRecovery();
    return RodivBuildingInstance::Trade(lost, Profile().Inventories.lostInventory, station->PreRecoveryInventory);
  }
  // Half of the time the timer is simply ended, free of charge. Otherwise gems are paid, priced by
  // the time left before the skip. Items only move between counted inventories.
  if (OneIn(2)) return station->TimerComplete(0);
  const int price = SkipPrice(station->RecoveryTimer, ServerClock::GetServerTime());
  if (!Succeeds(Profile().Construction.SkipRecoveryTask({}, station))) return false;
  PayGems(price);
  return true;
}

bool RandomPlayer::Recycle() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  // Quantity and yield are noted first, since recycling may change the item.
  const int units = item->Quantity();
  const std::optional<ResourceList> outputs = Profile().Stock.GetRecycleCost(*item);
  if (!Profile().Stock.ItemRecycle(item)) return false;
  // The item is still held here, so a repeated call could pay out twice if it were accepted.
  EXPECT_FALSE(Profile().Stock.ItemRecycle(item)) << "a second tap";
  Book(item->ID(), -units);
  Gain(*outputs);
  return true;
}

bool RandomPlayer::ThrowAway() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  // From 1 up to the whole stack: a quantity of 5 gives 1 to 5, a quantity of 0 still asks for 1.
  const int units = 1 + Below(static_cast<size_t>(std::max(1, item->Quantity())));
  // Dropping and destroying look the same to the books: the units are gone.
  const ItemSlotAction action = OneIn(2) ? ItemSlotAction::drop : ItemSlotAction::destroy;
  if (!Succeeds(Profile().Equipment.ItemActionTask(action, item, units))) return false;
  Book(item->ID(), -units);
  return true;
}

bool RandomPlayer::Equip() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  // Equipped inventories are counted like the backpack, so changing sides books nothing.
  return Await(item->IsEquipped() ? Profile().Equipment.SyncBackpackUnequip(item)
                                  : Profile().Equipment.SyncBackpackEquip(item));
}

bool RandomPlayer::MoveItem() {
  const Item item = AnyOf(AnyOf(InventoriesAtHand())->GetAllItems());
  if (!item) return false;
  auto places = InventoriesAtHand();
  // Keeps the places of the item's own category, which may include the one it lies in. The cast is
  // to a reference and throws if an inventory is not a CategoryInventory.
  std::erase_if(places,
                [&](auto& place) { return dynamic_cast<CategoryInventory&>(*place).Category() != item->Category(); });
  const auto place = AnyOf(places);
  // The slot runs from -1 to 3 and the amount from 1 to 30, which may be more than the stack
  // holds. Even a partial move must leave the totals unchanged.
  return place && InventoryBase::Trade(item->Inventory(), item->Index(), place, Below(5) - 1, 1 + Below(30));
}

bool RandomPlayer::Travel() {
  const auto distance = static_cast<float>(Below(40));
  if (!Succeeds(Profile().Map.TravelToDestinationTask({}, distance, {distance, 0, 0}))) return false;
  // A cancelled trip is booked as free; the travel cost is due only when the journey stands.
  if (OneIn(3)) return Succeeds(Profile().Map.CancelTravelTask({}, distance, {0, 0, 0}));
  Pay(MetaData().WorldMap.GetTravelCost(distance));
  return true;
}

bool RandomPlayer::UnlockRegion() {
  const auto region = Profile().Map.GetMapRegion(AnyOf(MetaData().WorldMap.GetRegions())->ID());
  // Lets regions whose conditions are met open up before the request is checked.
  Profile().Map.CheckForRegionUnlocks();
  if (!Succeeds(Profile().Map.UnlockMapRegionRequest({}, region->DataID(), /*validate=*/true))) return false;
  Pay(region->Cost());
  return true;
}

bool RandomPlayer::PlayEncounter() {
  // Removes the oldest entry at the front before adding one, so a long run does not pile up
  // encounters.
  if (Profile().Places.Encounters.size() > 10) Profile().Places.RemoveEncounter(Profile().Places.Encounters.front());
  const auto encounter = Profile().Places.CreateEncounter(*AnyOf(*MetaData().Encounters.encounterData));
  const ResourceList price = encounter->GetExplorationCost();
  Profile().Quests.IsFTUECompleted = true;  // before that, nobody asks for the price
  // Puts the player right at the encounter, so distance does not stand in the way.
  Profile().Map.WorldMapPosition = encounter->EncounterPosition;
  if (!Succeeds(Profile().Outing.InitiateEncounterTask({}, encounter))) return false;
  // Due as soon as the encounter has begun; a failed return below does not take it back, though
  // the deed then counts as unsuccessful.
  Pay(price);
  return Succeeds(Profile().Outing.ReturnToHomebaseTask({}, /*success=*/OneIn(2)));
}

}  // namespace Game
