#include "random_player.h"

#include "engine/reflect/class.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "profile_fixture.h"

namespace Game {

template <class Response>
static bool Succeeds(Engine::Task<Response> task) {
  return ProfileFixture::Await(task).Status == ResponseStatus::Success;
}

static std::string WithoutLevel(const std::string& id) {
  return id.substr(0, id.find('_'));
}

static std::vector<std::shared_ptr<InventoryBase>> InventoriesAtHand() {
  std::vector<std::shared_ptr<InventoryBase>> all{Profile().EquippedWeapons, Profile().EquippedGears};
  std::ranges::copy(Profile().Backpack, std::back_inserter(all));
  std::ranges::copy(Profile().Stash, std::back_inserter(all));
  return all;
}

static std::shared_ptr<InventoryBase> ItemsHeldBy(const HomebaseItemInstance& building) {
  if (auto* station = dynamic_cast<const RodivBuildingInstance*>(&building)) {
    return station->rodivInventory ? station->rodivInventory : station->PreRecoveryInventory;
  }
  if (auto* crafting = dynamic_cast<const CraftBuildingInstance*>(&building)) return crafting->Queue();
  return building.GetQueue();
}

RandomPlayer::RandomPlayer(uint64_t seed) : random_(seed), books_(CountAllThatIsOwned()) {
  Event::BuildingEventDispatcher::Register(*this);
}

// A new well fills the player's water up, as far as there is room.
void RandomPlayer::BuildingEventHandler_OnRevealBuilding(std::shared_ptr<HomebaseItemInstance> building) {
  const HomebaseItemData& data = *building->BoundData();  // also while it is on its way to that level
  if (data.RefillOnReveal()) {
    largestGiftOfWater_ += data.ProductionResourcesCapacity().Quantity(MetaData().WaterCurrency);
  }
}

void RandomPlayer::BookGiftOfWater() {
  const int64_t largest = std::exchange(largestGiftOfWater_, 0);
  if (largest > 0) Book("Water", std::clamp<int64_t>(CountAllThatIsOwned()["Water"] - books_["Water"], 0, largest));
}

RandomPlayer::Books RandomPlayer::CountAllThatIsOwned() {
  Books books;
  const auto count = [&](const PlayerProfileComponent::Items& items) {
    for (const Item& item : items) books[WithoutLevel(item->ID())] += item->Quantity();
  };
  for (const auto& inventory : InventoriesAtHand()) count(inventory->GetAllItems());
  for (const auto& building : Profile().Buildings) {
    if (const auto held = ItemsHeldBy(*building)) count(held->GetAllItems());
  }
  count(Profile().lostInventory->GetAllItems());
  count(Profile().InboxInventoryMessages);
  for (const auto& [currency, amount] : Profile().Currencies) books[currency->ID()] += amount;
  return books;
}

std::string RandomPlayer::Discrepancies() const {
  Books surplus = CountAllThatIsOwned();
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
  instant ? PayGems(record.InstantCost()) : Pay(record.Recipe());
}

template <class T>
std::shared_ptr<T> RandomPlayer::AnyBuilding() {
  std::vector<std::shared_ptr<T>> fitting;
  for (const auto& building : Profile().Buildings) {
    if (auto typed = std::dynamic_pointer_cast<T>(building)) fitting.push_back(typed);
  }
  return AnyOf(fitting);
}

RandomPlayer::Item RandomPlayer::AnyCarriedItem() {
  const auto inventory = AnyOf(Profile().Backpack);
  return inventory ? AnyOf(inventory->GetAllItems()) : nullptr;
}

std::string RandomPlayer::Step() {
  using Self = RandomPlayer;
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
  Successes[name] += (this->*deed)();
  BookGiftOfWater();
  return name;
}

bool RandomPlayer::Wait() {
  ProfileFixture::PassSeconds(Below(OneIn(4) ? 20'000 : 60));
  return Succeeds(Profile().ResetBuildersTimersTask({}));
}

bool RandomPlayer::BeRewarded() {
  LootList loot;
  for (int kinds = Below(6); kinds >= 0; --kinds) loot.AddItem(AnyOf(*MetaData().resourceData), 1 + Below(60));
  if (OneIn(2)) loot.AddItem(MetaData().HardCurrency, Below(600));
  UsableItemData* equipment = AnyOf(*MetaData().EquipementData);
  if (Profile().GetBackpackByCategory(equipment->Category())) loot.AddItem(equipment, 1 + Below(3));
  Gain(loot);
  return Profile().HandleQuestRewardPopup(loot, /*forceInbox=*/OneIn(10)).IsStored;
}

bool RandomPlayer::ClaimQuest() {
  const auto quest = Profile().CreateGrimoire(*AnyOf(*MetaData().questData));
  if (OneIn(2)) quest->State = EQuestState::ReadyToClaimReward;
  const auto claim = Profile().CompleteQuestTask({}, quest), secondTap = Profile().CompleteQuestTask({}, quest);
  const CompleteQuestResponse response = ProfileFixture::Await(claim);
  EXPECT_FALSE(Succeeds(secondTap));
  Gain(response.Loots);
  for (const GachaRewardData& box : response.GachaRewardDatas) {
    Book(box.Data->ID(), -1);
    Gain(box.LootList);
  }
  return !response.Loots.empty();
}

bool RandomPlayer::EmptyInbox() {
  auto& inbox = Profile().InboxInventoryMessages;
  const bool hasAny = !inbox.empty();
  for (int taken = 0; taken < 10 && !inbox.empty(); ++taken) {
    const Item item = inbox.front();
    inbox.erase(inbox.begin());
    if (inbox.size() > 50) {
      Book(item->ID(), -item->Quantity());  // a full one would only slow the run down
    } else {
      Profile().Deliver({item});
    }
  }
  return hasAny;
}

bool RandomPlayer::BuyResources() {
  const ResourceList missing = Profile().GetMissingResources(AnyOf(*MetaData().buildingData)->Recipe());
  if (!Succeeds(Profile().BuyMissingResourcesTask({}, missing))) return false;
  Gain(missing);
  PayGems(MetaData().GetMissingResourcesCost(missing));
  return true;
}

bool RandomPlayer::Build() {
  const auto firstLevels = FindRows(MetaData().buildingData, [](const auto& row) { return row.Level() == 1; });
  HomebaseItemData* data = Profile().HQ ? AnyOf(firstLevels) : firstLevels.front();
  const bool instant = OneIn(2);
  if (!Succeeds(Profile().CreateBuildingTask({}, data, Engine::Vector2(Below(60), Below(60)), 0, instant))) {
    return false;
  }
  Pay(*data, instant);
  return true;
}

bool RandomPlayer::UpgradeBuilding() {
  const auto building = OneIn(3) ? Profile().HQ : AnyOf(Profile().Buildings);
  const HomebaseItemData* next = building ? building->NextData() : nullptr;
  const bool instant = OneIn(2);
  if (!Succeeds(Profile().UpgradeBuildingTask({}, building, instant))) return false;
  Pay(*next, instant);
  return true;
}

bool RandomPlayer::SkipBuilding() {
  const auto building = Profile().GetFirstBuildingInConstruction();
  const int price = building ? SkipPrice(building->Timer(), Profile().GetServerTime()) : 0;
  if (!Succeeds(Profile().SkipBuildingUpgradeTask({}, building))) return false;
  PayGems(price);
  return price > 0;
}

bool RandomPlayer::RevealBuilding() {
  const auto waiting = std::ranges::find_if_not(Profile().Buildings, &HomebaseItemInstance::Revealed);
  return Succeeds(Profile().RevealBuildingTask({}, waiting == Profile().Buildings.end() ? nullptr : *waiting));
}

bool RandomPlayer::Research() {
  const auto blueprint = AnyOf(Profile().Blueprints);
  const ResearchData* next = blueprint->NextData();
  const bool instant = OneIn(3);
  if (!Succeeds(Profile().UpgradeItemTask({}, blueprint, instant))) return false;
  Pay(*next, instant);
  return true;
}

bool RandomPlayer::SkipResearch() {
  const auto blueprint = Profile().GetFirstWeaponUpgrading();
  const int price = blueprint ? SkipPrice(blueprint->Timer(), Profile().GetServerTime()) : 0;
  if (!Succeeds(Profile().SkipUpgradeItemTask({}, blueprint))) return false;
  PayGems(price);
  return price > 0;
}

bool RandomPlayer::Craft() {
  UsableItemData* data = AnyOf(FindRows(
      MetaData().EquipementData, [](const UsableItemData& row) { return row.IsCraftable() && row.Level() == 1; }));
  const auto workbench = OneIn(2) ? AnyBuilding<CraftBuildingInstance>() : nullptr;
  const bool instant = OneIn(3);
  if (!Succeeds(workbench ? workbench->CraftItem({}, data, "", instant)
                          : Profile().CraftItemTask({}, data, "", instant, /*craftFromBackpackOnly=*/OneIn(3)))) {
    return false;
  }
  Pay(*data, instant);
  Book(data->ID(), std::max(1, data->Quantity()));
  return true;
}

bool RandomPlayer::Transform() {
  const auto building = AnyBuilding<TransformBuildingInstance>();
  const TransformationData* recipe = AnyOf(*MetaData().TransformationData);
  if (!building || !ProfileFixture::Await(building->AttemptTransform(recipe))) return false;
  Pay(recipe->Recipe());
  Gain(recipe->Output());
  return true;
}

bool RandomPlayer::Repair() {
  const auto building = AnyBuilding<RepairUpgradeBuildingInstance>();
  const Item item = AnyOf(Profile().GetBackpackWeapons()->GetAllItems());
  if (!building || !item) return false;
  Engine::ClassOf(*item)->FindMember("Durability")->Set(dynamic_cast<void*>(item.get()), 1);
  const ResourceList price = building->GetRepairCost(*item);
  if (!building->AttemptRepair(item)) return false;
  Pay(price);
  return true;
}

bool RandomPlayer::UpgradeItem() {
  const auto building = AnyBuilding<RepairUpgradeBuildingInstance>();
  const Item item = AnyOf(Profile().GetBackpackWeapons()->GetAllItems());
  const UpgradeData* upgrade = item ? MetaData().GetUpgradeItemData(*item) : nullptr;
  if (!building || !building->AttemptUpgrade(item, upgrade)) return false;
  Pay(upgrade->RecipeResources());
  return true;
}

bool RandomPlayer::SkipQueue() {
  const auto building = AnyBuilding<TransformBuildingInstance>();
  const Item item = building && building->Queue() ? AnyOf(building->Queue()->GetAllItems()) : nullptr;
  if (!item) return false;
  const int price = SkipPrice(item->Timer(), Profile().GetServerTime());
  if (!Succeeds(building->SkipTransformItemTask({}, item))) return false;
  PayGems(price);
  return price > 0;
}

bool RandomPlayer::CollectQueue() {
  const auto building = AnyBuilding<QueueBuildingInstance>();
  return building && building->CollectAll();
}

bool RandomPlayer::CollectProduction() {
  ResourceList collected;
  for (const auto& building : Profile().Buildings) {
    ResourceList ofThisOne;
    if (auto* production = building->ProductionResourcesInstance()) production->CollectAvailableResources(ofThisOne);
    collected.AddResources(ofThisOne);
  }
  Gain(collected);
  return !collected.empty();
}

bool RandomPlayer::LoseItem() {
  const Item item = AnyCarriedItem();
  if (!item || Profile().lostInventory->CurrentCapacity() >= 10) return false;
  return RodivBuildingInstance::Trade(item, item->Inventory(), Profile().lostInventory);
}

// One step of it: gathering, starting, or the end with or without a skip.
bool RandomPlayer::Recover() {
  const auto station = AnyBuilding<RodivBuildingInstance>();
  if (!station) return false;
  if (!station->RecoveryStarted()) {
    const Item lost = AnyOf(Profile().lostInventory->GetAllItems());
    if (!lost || OneIn(3)) return station->StartRecovery();
    return RodivBuildingInstance::Trade(lost, Profile().lostInventory, station->PreRecoveryInventory);
  }
  if (OneIn(2)) return station->TimerComplete(0);
  const int price = SkipPrice(station->RecoveryTimer, Profile().GetServerTime());
  if (!Succeeds(Profile().SkipRecoveryTask({}, station))) return false;
  PayGems(price);
  return true;
}

bool RandomPlayer::Recycle() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  const int units = item->Quantity();
  const std::optional<ResourceList> outputs = Profile().GetRecycleCost(*item);
  if (!Profile().ItemRecycle(item)) return false;
  EXPECT_FALSE(Profile().ItemRecycle(item)) << "a second tap";
  Book(item->ID(), -units);
  Gain(*outputs);
  return true;
}

bool RandomPlayer::ThrowAway() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  const int units = 1 + Below(static_cast<size_t>(std::max(1, item->Quantity())));
  const ItemSlotAction action = OneIn(2) ? ItemSlotAction::drop : ItemSlotAction::destroy;
  if (!Succeeds(Profile().ItemActionTask(action, item, units))) return false;
  Book(item->ID(), -units);
  return true;
}

bool RandomPlayer::Equip() {
  const Item item = AnyCarriedItem();
  if (!item) return false;
  return ProfileFixture::Await(item->IsEquipped() ? Profile().SyncBackpackUnequip(item)
                                                  : Profile().SyncBackpackEquip(item));
}

bool RandomPlayer::MoveItem() {
  const Item item = AnyOf(AnyOf(InventoriesAtHand())->GetAllItems());
  if (!item) return false;
  auto places = InventoriesAtHand();
  std::erase_if(places,
                [&](auto& place) { return dynamic_cast<CategoryInventory&>(*place).Category() != item->Category(); });
  const auto place = AnyOf(places);
  return place && InventoryBase::Trade(item->Inventory(), item->Index(), place, Below(5) - 1, 1 + Below(30));
}

bool RandomPlayer::Travel() {
  const auto distance = static_cast<float>(Below(40));
  if (!Succeeds(Profile().TravelToDestinationTask({}, distance, {distance, 0, 0}))) return false;
  if (OneIn(3)) return Succeeds(Profile().CancelTravelTask({}, distance, {0, 0, 0}));
  Pay(MetaData().GetTravelCost(distance));
  return true;
}

bool RandomPlayer::UnlockRegion() {
  const auto region = Profile().GetMapRegion(AnyOf(MetaData().GetRegions())->ID());
  Profile().CheckForRegionUnlocks();
  if (!Succeeds(Profile().UnlockMapRegionRequest({}, region->DataID(), /*validate=*/true))) return false;
  Pay(region->Cost());
  return true;
}

bool RandomPlayer::PlayEncounter() {
  if (Profile().Encounters.size() > 10) Profile().RemoveEncounter(Profile().Encounters.front());
  const auto encounter = Profile().CreateEncounter(*AnyOf(*MetaData().encounterData));
  const ResourceList price = encounter->GetExplorationCost();
  Profile().IsFTUECompleted = true;  // before that, nobody asks for the price
  Profile().WorldMapPosition = encounter->EncounterPosition;
  if (!Succeeds(Profile().InitiateEncounterTask({}, encounter))) return false;
  Pay(price);
  return Succeeds(Profile().ReturnToHomebaseTask({}, /*success=*/OneIn(2)));
}

}  // namespace Game
