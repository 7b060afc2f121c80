/*
 * Owns the parts of the player's profile, leads them through loading, starting anew, saving and
 * resetting, and passes frames, pauses and building events on to them. When LoadingProfileTask
 * becomes ready, a save is read if there is one; otherwise InitProfile sets up a new player. Saved
 * and Take carry the lasting fields between the parts and a SavedProfile, while Restore also
 * rebuilds what is derived from them. The parts live in one Parts object and share its Save.
 */
#include "game/profile/player_profile_component.h"

#include "engine/base/random.h"
#include "engine/reflect/saved_dates.h"
#include "game/core/global_components_accessor.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/loading/known_tasks.h"
#include "game/loading/scene_changer.h"
#include "game/loading/task_manager_component.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/net_records.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/map_screens.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/quest_book/tutorial_skipper.h"
#include "game/profile/save/player_save.h"
#include "game/profile/save/saved_profile.h"

namespace Game {

PlayerProfileComponent* FindProfile() {
  return GlobalService<PlayerProfileComponent>();
}

PlayerProfileComponent& Profile() {
  return Existing(FindProfile());
}

// Each part knows only some of those above it.
struct PlayerProfileComponent::Parts {
  // Save and Routes take the profile itself, which an initializer at the member can't name.
  // Members are built in the order of their declaration all the same, so Routes gets a Map, Places
  // and Outing that are ready. The profile's own references aren't bound yet at this point, so a
  // part's constructor may keep the profile but not use them.
  explicit Parts(PlayerProfileComponent& profile)
      : Save(profile), Routes(Save, profile, Inventories, Map, Places, Outing) {}

  PlayerSave Save;
  PlayerClock Clock{Save};
  PlayerHomebase Homebase{Save};
  PlayerInventories Inventories{Save, Homebase};
  PlayerResources Resources{Save, Inventories};
  PlayerInbox Inbox{Save};
  PlayerStock Stock{Save, Inventories, Resources, Inbox};
  PlayerEquipment Equipment{Save, Inventories, Stock};
  PlayerCrafting Crafting{Save, Homebase, Inventories, Resources, Stock};
  PlayerConstruction Construction{Save, Homebase, Crafting, Stock};
  PlayerQuests Quests{Save, Homebase, Stock};
  PlayerShop Shop{Save, Stock, Inbox};
  PlayerMap Map{Save, Homebase, Resources, Stock};
  PlayerPlaces Places{Save, Homebase};
  PlayerPeople People{Save};
  PlayerOuting Outing{Save, Inventories, Resources, Stock, Equipment, Quests, Map, Places, People};
  PlayerRoutes Routes;
  PlayerIdentity Identity{Save, Map};
  PlayerExperience Experience{Save, Identity.Player, Homebase};
  SavedDraws Draws;
  GameRandom Random;
};

// The references are bound to members of Parts, so parts_ has to be declared before them in the
// class.
PlayerProfileComponent::PlayerProfileComponent()
    : parts_(std::make_unique<Parts>(*this)),
      Save(parts_->Save),
      Clock(parts_->Clock),
      Homebase(parts_->Homebase),
      Construction(parts_->Construction),
      Inventories(parts_->Inventories),
      Resources(parts_->Resources),
      Stock(parts_->Stock),
      Equipment(parts_->Equipment),
      Crafting(parts_->Crafting),
      Inbox(parts_->Inbox),
      Quests(parts_->Quests),
      Shop(parts_->Shop),
      Map(parts_->Map),
      Places(parts_->Places),
      People(parts_->People),
      Outing(parts_->Outing),
      Routes(parts_->Routes),
      Identity(parts_->Identity),
      Experience(parts_->Experience) {}

// Stands here because deleting Parts needs its full definition, which is above.
PlayerProfileComponent::~PlayerProfileComponent() = default;

void PlayerProfileComponent::OnCreated() {
  Clock.WasSetBack.Subscribe<&PlayerProfileComponent::SetDatesBack>(*this);
  if (auto* tasks = Object().Get<TaskManagerComponent>()) {
    tasks->RegisterTaskListener<LoadingProfileTask, &PlayerProfileComponent::LoadingProfileTask_TaskReady>(*this);
  }
}

void PlayerProfileComponent::OnStarted() {
  if (auto* tasks = Object().Get<TaskManagerComponent>()) {
    tasks->RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
    tasks->RegisterPriorityTask(std::make_shared<PrepareWorldTask>());
  }
}

void PlayerProfileComponent::OnPhysicsStep() {
  Save.UpdateAutoSave();
}

void PlayerProfileComponent::OnFrame() {
  if (const NetManager* net = FindNet()) Clock.Run(net->Connection.ConnectedToBackend());
  Outing.ReportFrameRate();
}

void PlayerProfileComponent::OnPaused(bool paused) {
  if (paused) {
    Save.SaveToStorage();
    Engine::WorkInTurn::Finish();  // a game that is left may never come back
  } else {
    Clock.UpdateServerTime();
  }
}

void PlayerProfileComponent::OnDestroyed() {
  // Cancelled first, so that listeners of ProfileEnded find the cancellation already made.
  cancellation_.Cancel();
  Save.ProfileEnded.Raise();
}

void PlayerProfileComponent::LoadingProfileTask_TaskReady(PriorityTask&) {
  Save.Initialize();
  Event::BuildingEventDispatcher::Register(*this);
  Event::HomeWorldEventDispatcher::Register(Map);
  Event::EncounterEventDispatcher::Register(Map);
  ServerClock::SkipServerTime(Engine::DeviceClock::Utc());
  Equipment.CreatePunchWeapon();

  // A new player is made only if no save was read and the profile isn't initialized already.
  if (!Save.LoadFromStorage() && !Initialized) InitProfile();
  Save.TryDisk();
  // The seed is settled only now, by the save or by InitProfile, so the dice can't be made
  // earlier.
  parts_->Random = GameRandom(parts_->Draws.seed);
  Clock.GoOnFromSave();
  Outing.EndBrokenOffRun();
  Clock.UpdateServerTime();
}

// One of the dozen by which players are told apart. The shared dice fall as they would without it.
static void DrawLooks(SavedIdentity& identity) {
  constexpr int looks = 12;
  Engine::Random dice = Engine::Random::Shared();
  // A draw of 4 gives Survivor5 and 2d/Portraits/Survivor5.
  identity.ImageOnMap = Engine::Format("Survivor{0}", dice.Range(0, looks) + 1);
  identity.ProfileImage = "2d/Portraits/" + identity.ImageOnMap;
}

void PlayerProfileComponent::InitProfile() {
  IsNew = true;
  Inventories.InitializeInventories();
  Crafting.InitializeBlueprints();
  Map.FindPlaceInTheWorld(Identity.Faction());
  Stock.RedeemStarterPack();
  Identity.Player.ApplyUpgrade(MetaData().Characters.GetPlayerLevelData(1), std::nullopt);
  Experience.InitializeXP();
  const auto sinceYearOne = Engine::DeviceClock::Local().time_since_epoch();
  // A seed from 0 to 999: a count of milliseconds that ends in 123456 gives 456.
  parts_->Draws.seed =
      static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(sinceYearOne).count() % 1000);
  DrawLooks(Identity);
  // Both flags are set before the event, so its listeners find a profile that is ready.
  IsLoaded = true;
  Initialized = true;
  ProfileLoaded.Raise();
}

// Empties the parts and then takes the path of a new player, so what InitProfile builds on must be
// cleared before it.
void PlayerProfileComponent::ResetProfile() {
  Identity.Player.Reset();
  Outing.SetCurrentEncounter(nullptr);
  Inventories.ResetAllInventory();
  ResetAllCurrencies();
  ResetStatistics();
  Homebase.Buildings.clear();
  Map.Regions.clear();
  Places.Encounters.clear();
  // The headquarters is held apart from the list of buildings, so clearing that doesn't remove it.
  Homebase.HQ = nullptr;
  Homebase.UpdateStorageLimits();
  Stock.IsStarterPackRedeem = false;
  Map.BasePosition = {0, 0, 0};
  InitProfile();
  if (auto* net = FindNet()) net->Records.SaveProfile(*this, /*force=*/true);
}

void PlayerProfileComponent::ResetAllCurrencies() {
  NetManager* net = FindNet();
  // The balances are reset through the network's inventory, so without a network manager this does
  // nothing.
  if (!net) return;
  net->Inventory.ResetCurrency("DC", 0);
  net->Inventory.ResetCurrency("FC", 0);
  net->Inventory.ResetCurrency("HC", 100);
  net->Inventory.ResetCurrency("SC", 0);
}

void PlayerProfileComponent::ResetStatistics() {
  if (NetManager* net = FindNet()) net->Inventory.ResetStatistic("grimoireLevel", 0);
}

Engine::Task<> PlayerProfileComponent::SkipFTUEOnboarding() {
  if (auto* quests = GlobalComponentsAccessor::GetGlobalComponent<ITutorialSkipper>()) quests->SkipFTUEOnboarding();
  if (const FactionData* faction = MetaData().WorldMap.GetFactions().FirstOrNone()) Identity.FactionID = faction->ID();
  Map.CurrentWorldmap = MetaData().WorldMap.GetWorldmap("Progression");
  Outing.SetCurrentEncounter(nullptr);
  Outing.LeaveSpecificEncounter();
  Quests.FTUELevelStarted = true;
  if (HQLevel() < 1) Identity.Player.SetLevel(1);

  // The map's encounters and the fake players are turned on only once the scene change has
  // finished.
  co_await SceneChanger().LoadHomeBase(/*force=*/false);
  MapScreens().ShowEncountersOnMap();
  People.SetActiveFakePlayers(true);
  MarkProfileAsChanged();
}

void PlayerProfileComponent::MarkProfileAsChanged(int maxInterval) {
  Save.MarkProfileAsChanged(maxInterval);
}

// Calls it with each part and what the file holds of it.
template <class Exchange>
static void ForEachPart(const PlayerProfileComponent& profile, SavedProfile& saved, Exchange exchange) {
  // The parts are references in the profile, so they can be written although it is const here;
  // that lets Saved and Take share this list. A part that is left out would be neither saved nor
  // read back.
  exchange(profile.Identity, saved.Identity);
  exchange(profile.Experience, saved.Experience);
  exchange(profile.Homebase, saved.Homebase);
  exchange(profile.Inventories, saved.Inventories);
  exchange(profile.Resources, saved.Resources);
  exchange(profile.Stock, saved.Stock);
  exchange(profile.Inbox, saved.Inbox);
  exchange(profile.Crafting, saved.Crafting);
  exchange(profile.Quests, saved.Quests);
  exchange(profile.Shop, saved.Shop);
  exchange(profile.Map, saved.Map);
  exchange(profile.Places, saved.Places);
  exchange(profile.People, saved.People);
  exchange(profile.Outing, saved.Outing);
  exchange(profile.Clock, saved.Clock);
}

SavedProfile PlayerProfileComponent::Saved() const {
  SavedProfile saved;
  // Kept is deduced from the saved side alone, and the part is then seen as its saved base.
  // Experience thus copies totalXPGained_ and currentXP_, while currentLevel_, which isn't in
  // SavedExperience, is left out.
  ForEachPart(*this, saved, []<class Kept>(const std::type_identity_t<Kept>& part, Kept& kept) { kept = part; });
  saved.Draws = parts_->Draws;
  return saved;
}

void PlayerProfileComponent::Take(SavedProfile saved) {
  // Assigns only the saved base of each part. Derived values stay as they were, so a caller that
  // changes what they depend on must rebuild them, as Restore does.
  ForEachPart(*this, saved, []<class Kept>(std::type_identity_t<Kept>& part, Kept& kept) { part = std::move(kept); });
  parts_->Draws = std::move(saved.Draws);
}

// What he waits for lasts no longer than before. The periods of the offers are the server's own.
void PlayerProfileComponent::SetDatesBack(Engine::TimeSpan time) {
  SavedProfile saved = Saved();
  // Taken out so that the walk over the dates can't reach them, and put back below.
  auto offers = std::exchange(saved.Shop.Stores, {});
  Engine::ForEachSavedDate(&saved, *Engine::ClassOf<SavedProfile>(), [time](Engine::DateTime& date) {
    // Set back by two hours, a timer for 15:00 ends at 13:00. A date no later than the shift
    // itself is left alone, so an unset one stays unset and none falls to the beginning of time or
    // before it.
    if (date > Engine::DateTime() + time) date -= time;
  });
  saved.Shop.Stores = std::move(offers);
  Take(std::move(saved));
  Save.MarkProfileAsChanged();
}

void PlayerProfileComponent::Restore(SavedProfile saved) {
  Take(std::move(saved));
  // Found before InitializeXP, which takes a missing total from the level of the headquarters.
  Homebase.HQ = Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().HQ());
  Homebase.UpdateStorageLimits();
  Inventories.InitializeReadInventories();
  Experience.InitializeXP();
  if (Crafting.Blueprints.empty()) Crafting.InitializeBlueprints();
  Map.FindPlaceInTheWorld(Identity.Faction());
}

void PlayerProfileComponent::BuildingEventHandler_OnUpgradeBuilding(Building building) {
  // Some buildings open slots in them.
  Inventories.InitializeBackpack();
  Inventories.InitializeStash();
  Experience.LevelUpPlayerOnBuildingUpgrade(building.get());
  Map.CheckForRegionStateChangeOnBuildingUpgrade(building.get());
}

void PlayerProfileComponent::BuildingEventHandler_OnRevealBuilding(Building building) {
  // A revealed building brings the same slots, level news and region changes as an upgraded one.
  BuildingEventHandler_OnUpgradeBuilding(building);
  if (auto* net = FindNet()) net->Accounts.ConfigurePushNotes();
}

GameRandom& PlayerProfileComponent::Random() {
  return parts_->Random;
}
// Part of Draws, so the counts are saved and read back with the profile.
LootCounters& PlayerProfileComponent::LootTablesGuaranteed() {
  return parts_->Draws.LootTablesGuaranteed;
}
GachaKinds& PlayerProfileComponent::Gachas() {
  return parts_->Draws.Gachas;
}

}  // namespace Game
