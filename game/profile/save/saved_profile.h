#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/vectors.h"
#include "game/data/values/resource_list.h"
#include "game/items/gacha/gacha_kinds.h"
#include "game/items/loot/reward_context.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/save/persistent_data.h"
#include "game/profile/store/store_time_limit.h"

namespace Game {

class BlueprintInstance;
class CategoryInventory;
class EncounterInstance;
class EquippedGearInventory;
class EquippedWeaponInventory;
class HomebaseItemInstance;
struct InboxMessageInstance;
class Inventory;
class MapRegionInstance;
struct PublicPlayerData;
class QuestInstance;
class StoreData;
class UsableItemInstance;
class WorldmapData;

// All that the save file holds of the player, as a new player has it. PlayerProfileComponent is one, and knows the
// rules; whoever changes a member by hand calls its MarkProfileAsChanged. No list holds a null.
class SavedProfile : public IPersistentData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  template <class T>
  using ByID = Engine::OrderedMap<std::string, T>;

  SavedProfile();

  // The player
  PlayerInstance Player;
  bool IsUnderage = true;  // by the age that was given at the gate
  bool SawAgeGate = false;
  std::string ProfileImage = "2d/Portraits/fakePlayer001";
  std::string ImageOnMap = "fakePlayer001";
  float PlayerHealthPercent = 1;  // from 0 to 1, carried from one level to the next
  float PlayerMaxHealth = 1;
  std::string FactionID = "forest";
  std::string FactionSeasonID;                     // in which the faction was chosen
  std::vector<float> FactionWeight{50, 50, 0, 0};  // how much of the map each of four factions holds

  // The homebase
  List<HomebaseItemInstance> Buildings;
  std::vector<std::string> NewCraftingItemsIDs;  // not yet seen in the crafting screens
  List<BlueprintInstance> Blueprints;

  // Belongings
  List<CategoryInventory> Stash;
  List<CategoryInventory> Backpack;
  CurrencyList Currencies;
  std::shared_ptr<EquippedWeaponInventory> EquippedWeapons;
  std::shared_ptr<EquippedGearInventory> EquippedGears;
  std::shared_ptr<Inventory> lostInventory;
  std::vector<std::string> CollectedItemsIds;
  bool IsStarterPackRedeem = false;

  // The quest book and the inbox
  List<QuestInstance> Grimoire;  // every quest that the player has met, in that order
  std::string lastTrackedQuestID;
  bool IsFTUECompleted = false;
  bool IsOnboardingCompleted = false;
  bool CanAccessNews = false;
  bool CanAccessSeason = false;
  std::optional<TimerInstance> DailyPoolTimer;
  std::optional<TimerInstance> WeeklyPoolTimer;
  List<InboxMessageInstance> InboxServerMessages;
  List<UsableItemInstance> InboxInventoryMessages;  // items that wait for room

  // The shop. Its dates are the server's.
  ByID<List<StoreData>> Stores;  // what each store offers
  List<StoreData> Store;         // stays empty
  Engine::DateTime LastTimeWatchedAd;
  ByID<Engine::DateTime> LastTimeGotFreePack;  // these by bundle
  ByID<Engine::DateTime> LastTimeSawOffer;
  ByID<int> LimitedPurchaseCount;
  ByID<StoreTimeLimit> TimeLimitedPurchases;
  ByID<int> UntakenUses;  // of an item in the backend's inventory that has been given to the player, wholly or in part

  // The world map
  WorldmapData* CurrentWorldmap = nullptr;    // none stands for "Progression"
  Engine::Vector3 BasePosition{0, 0, 0};      // on that map
  Engine::Vector3 WorldMapPosition{0, 0, 0};  // of the player's figure
  std::string HomeBaseRegionID;
  List<MapRegionInstance> Regions;
  List<EncounterInstance> Encounters;
  std::optional<TimerInstance> EncounterResetTime;  // until random encounters are made anew
  bool IsBackpackTransfered = false;                // the loot of the last encounter has been put away
  bool FTUELevelStarted = false;

  // Other players, by their identifiers on the backend
  List<PublicPlayerData> Players;  // that were seen
  std::vector<std::string> Friends;
  std::vector<std::string> OpenPrivateMessages;
  std::string CurrentChannel = "General";

  std::string_view SaveFolderName() const final { return "Meta"; }
  std::string_view SaveFileName() const final { return "profile"; }

  static void Describe(Engine::ClassDescription<SavedProfile>& about);

 protected:
  void DropWhatIsUnusable();  // of what a file has brought

  int totalXPGained_ = 0;
  int currentXP_ = 0;
  float playerMaxHealthWithPerks_ = 0;
  std::string currentSpecificEncounter_;
  Engine::DateTime lastServerTime_;
  int seed_ = 0;
  GachaKinds gachas_;
  LootCounters lootTablesGuaranteed_;
};

}  // namespace Game
