#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/player_facts.h"
#include "game/items/loot/reward_context.h"
#include "game/items/queues/item_work.h"

namespace Game {

class PlayerClock;
class PlayerConstruction;
class PlayerCrafting;
class PlayerEquipment;
class PlayerExperience;
class PlayerHomebase;
class PlayerIdentity;
class PlayerInbox;
class PlayerInventories;
class PlayerMap;
class PlayerOuting;
class PlayerPeople;
class PlayerPlaces;
class PlayerQuests;
class PlayerResources;
class PlayerRoutes;
class PlayerSave;
class PlayerShop;
class PlayerStock;
class PriorityTask;
class SavedProfile;

// The player's profile: the parts of it, and its life cycle. Whoever uses a part includes that part's header.
class PlayerProfileComponent : public Engine::Component,
                               public IPlayerFacts,
                               public IRewardContext,
                               public IItemWork,
                               public Event::IBuildingEventHandler {
  struct Parts;
  const std::unique_ptr<Parts> parts_;

 public:
  PlayerSave& Save;                  // save/: the file
  PlayerClock& Clock;                // clock/: the server's
  PlayerHomebase& Homebase;          // buildings/: which buildings there are
  PlayerConstruction& Construction;  // buildings/: building, upgrading, revealing
  PlayerInventories& Inventories;    // stock/: backpack, stash and what is equipped, with all that lies there
  PlayerResources& Resources;        // stock/: the purse, how much the player has, and whether that is enough
  PlayerStock& Stock;                // stock/: adding, removing, paying
  PlayerEquipment& Equipment;        // equipment/
  PlayerCrafting& Crafting;          // crafting/: crafting and research
  PlayerInbox& Inbox;                // quest_book/
  PlayerQuests& Quests;              // quest_book/
  PlayerShop& Shop;                  // store/
  PlayerMap& Map;                    // map/: regions and travel
  PlayerPlaces& Places;              // map/: the encounters on it
  PlayerPeople& People;              // map/: other players
  PlayerOuting& Outing;              // map/: the encounter that is being played
  PlayerRoutes& Routes;              // map/: the ways between the scenes
  PlayerIdentity& Identity;          // player/: name, faction, pictures
  PlayerExperience& Experience;      // player/

  PlayerProfileComponent();
  ~PlayerProfileComponent() override;

  Engine::Event<> ProfileLoaded;  // it was loaded, or made new
  bool IsLoaded = false;
  bool Initialized = false;  // it was made new in this run, like IsNew
  bool IsNew = false;

  void InitProfile();
  void ResetProfile();               // keeps the faction, the quests, the experience and what the shop remembers
  static void ResetAllCurrencies();  // on the backend only, like the statistics
  static void ResetStatistics();
  Engine::Task<> SkipFTUEOnboarding();  // for testers

  // Whoever changes what is saved calls this. The next save comes within so many seconds: with 0 when it is due
  // anyway, below 0 in the next physics step.
  void MarkProfileAsChanged(int maxInterval = 0) override;
  Engine::CancellationToken CancellationToken() const { return cancellation_.Token(); }  // ends with the profile

  // For the save
  SavedProfile Saved() const;
  void Restore(SavedProfile saved);  // and makes what the file doesn't hold, and what a damaged one has lost

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnPhysicsStep() override;
  void OnFrame() override;
  void OnPaused(bool paused) override;
  void OnDestroyed() override;
  void LoadingProfileTask_TaskReady(PriorityTask& task);
  void SetDatesBack(Engine::TimeSpan time);
  void Take(SavedProfile saved);

  void BuildingEventHandler_OnUpgradeBuilding(Building building) override;
  void BuildingEventHandler_OnRevealBuilding(Building building) override;

  // What static data, rewards and the work on items ask: the parts answer.
  int HQLevel() const override;
  int GetBuildingLevel(CategoryData* subCategory) const override;
  int GetBuildingCount(CategoryData* subCategory) const override;
  const IOwnedBuilding* FindBuilding(CategoryData* subCategory) const override;
  int GetWeaponUnlockLevel(CategoryData* subCategory) const override;
  int GetStorageCapacity(CategoryData* subCategory) const override;
  bool UnlocksAllBuildings() const override;
  Engine::DateTime GetServerTime() const override;
  int EncounterLevel() const override;
  GameRandom& Random() override;
  LootCounters& LootTablesGuaranteed() override;
  GachaKinds& Gachas() override;
  Items TryAddItemIntoBackpackAndStash(const LootList& loot) override;

  Engine::CancellationSource cancellation_;
};

// The profile of the game; none before there is one.
PlayerProfileComponent* FindProfile();
PlayerProfileComponent& Profile();  // for code that only runs once there is one

}  // namespace Game
