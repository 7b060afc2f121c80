#pragma once

#include <limits>
#include <memory>
#include <span>

#include "engine/base/vectors.h"
#include "engine/json/json.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/weapon_class.h"
#include "game/data/records/world/encounter_data.h"
#include "game/items/timer_instance.h"
#include "game/profile/remote_data_instance.h"

namespace Game {

class ConsumableInstance;
class EncounterCompletion;
class EncounterDeltaLevelConfig;
struct PublicPlayerData;
class ToolInstance;
class WeaponInstance;

GAME_ENUM(EncounterState, ready, inProgress, inCooldown, completed)

// One encounter on the player's world map: where it is, whether it can be played, and what happened in its last run.
class EncounterInstance : public RemoteDataInstance<EncounterData>,
                          public Event::IPlayerInventoryEventHandler,
                          public Event::IEntityEventHandler,
                          public Event::ISceneEventHandler {
 public:
  using Players = std::vector<std::shared_ptr<PublicPlayerData>>;

  // Makes a new one stand for the row. The region counts unless the row has a place of its own.
  void Create(Engine::GameObject* placement, EncounterData& data, const std::string& regionID, bool forceDataID,
              Quest questInstance);
  void RefreshData(EncounterData* data) { ReplaceRow(data); }
  void Reset();

  // Which one it is
  std::string ID;  // its marker's position as a text, or the row's identifier and the time when it was made
  const std::string& EncounterID() const { return Data() ? Data()->ID() : DataID(); }  // of the row
  std::string EventID;  // of the live event that it belongs to
  bool IsCustomLiveEncounter() const { return !EventID.empty(); }
  std::string QuestID;
  Quest QuestInstance;  // not saved
  void SetQuestInstance(Quest questInstance);
  std::string NameID;  // the key of its name, which is saved, so that the name follows the language
  std::string Name() const;

  // On the map
  std::string RegionID;
  Engine::Vector3 EncounterPosition{0, 0, 0};
  Engine::Ref<Engine::GameObject> UIPlacement;  // its marker
  void SetUIPlacement(Engine::GameObject* placement);
  bool IsRevealed = false;               // the marker can be tapped
  bool IsCompleteSequenceReady = false;  // the marker has yet to show that it was completed

  // Its state
  EncounterState State = EncounterState::ready;
  bool IsActive() const { return IsUnexplored() || State == EncounterState::inProgress; }
  bool IsCompleted() const { return State == EncounterState::completed; }
  bool IsOnCooldown() const { return State == EncounterState::inCooldown; }
  bool IsUnexplored() const { return State == EncounterState::ready || IsOnCooldown(); }
  bool AwaitsItsTry() const;  // of a quest, and no run there has counted so far

  // Until it expires. With a quest, these follow the quest's cooldown.
  std::optional<TimerInstance> CooldownTimer;
  const std::optional<TimerInstance>& Timer();
  void SetTimer(const std::optional<TimerInstance>& timer) { CooldownTimer = timer; }
  bool CanExpire() const { return FromData(&EncounterData::EncounterTimeExpire) > 0; }
  bool IsTimerElapsed(Engine::DateTime serverTime);
  bool IsCooldownElapsed(Engine::DateTime serverTime) { return IsTimerElapsed(serverTime) && IsOnCooldown(); }
  bool IsExpired(Engine::DateTime serverTime);

  // How hard it is
  int Level = 1;
  EncounterDifficulty GetDifficulty() const;
  const EncounterDeltaLevelConfig& GetDeltaDifficulty(int playerLevel) const;
  std::string GetDifficultyColor(int playerLevel) const;
  Rarity GetRarity() const;
  Engine::Color GetRarityColor() const;
  ResourceList GetExplorationCost() const;
  std::vector<EClass> CharacterClasses;  // that suit what its level holds
  void AddCharacterClass(EClass eClass);
  void AddCharacterClasses(std::span<const EClass> eClasses);

  // What its row says. Without one, there is nothing to say.
  bool IsGeneratedAs(EncounterGenerationType generation) const;
  bool IsOfType(EncounterType type) const;
  std::string Description() const { return FromData(&EncounterData::Description); }
  std::string POI() const { return FromData(&EncounterData::POI); }
  std::string SceneToLoad() const { return FromData(&EncounterData::SceneToLoad); }
  std::string ShellToLoad() const { return FromData(&EncounterData::ShellToLoad); }
  bool SpawnInside() const { return FromData(&EncounterData::SpawnInside); }
  BiomeType Biome() const { return FromData(&EncounterData::Biome); }
  std::vector<ShellTag> Tags() const { return FromData(&EncounterData::Tags); }
  std::vector<std::string> CameraWeathers() const { return FromData(&EncounterData::CameraWeathers); }
  std::vector<std::string> SceneWeathers() const { return FromData(&EncounterData::SceneWeathers); }
  std::optional<std::string> FootStepWeathers() const { return FromData(&EncounterData::FootStepWeathers); }
  std::optional<std::string> SprintWeathers() const { return FromData(&EncounterData::SprintWeathers); }
  std::string FlashLight() const { return FromData(&EncounterData::FlashLight); }

  // Simulated players who are in it
  std::vector<std::string> FakePlayersIDs;
  Engine::Event<EncounterInstance&> FakePlayerCountUpdated;
  int NumberOfFakePlayers() const { return static_cast<int>(FakePlayersIDs.size()); }
  void AddFakePlayer(const std::string& id);
  void RemoveFakePlayer(std::string id);

  // A run. From its beginning to its end the encounter notes what is looted and spent. How it ends, PlayerOuting
  // settles.
  void Initiate(Engine::DateTime serverTimer, Players allies);
  void Decide(bool isWon, Engine::DateTime time);  // a battle, whatever becomes of the run from here on
  void Complete(bool success, Engine::DateTime startTime);
  void Drop();  // ends it without a result: unless its battle is decided, the place is still before the player
  bool IsPaid = false;
  bool WasNeverEntered() const { return LoadedOn < StartedOn; }
  bool IsUntouched() const;      // nobody has killed, looted or harvested anything yet
  Engine::DateTime StartedOn;    // the smallest date outside of a run
  Engine::DateTime LoadedOn;     // when its scene stood; that of an earlier run until then
  Engine::DateTime CompletedOn;  // or decided; the smallest date until then
  bool IsDecided() const { return CompletedOn != Engine::DateTime(); }
  Engine::DateTime ChiefFelledOn;                                  // where he has something again only after a while
  std::shared_ptr<Game::EncounterCompletion> EncounterCompletion;  // none outside of a run
  std::string Room;                                                // where friends join; not saved

  // How the player has fared here
  uint32_t Falls = 0;             // since he last won
  uint32_t OutingsSinceFall = 0;  // to any place

  // What is taken into it
  Players Allies;
  void ResetAllies() { Allies.clear(); }
  std::vector<std::pair<int, std::shared_ptr<WeaponInstance>>> Weapons;
  std::vector<std::shared_ptr<ToolInstance>> Tools;
  std::vector<std::shared_ptr<ConsumableInstance>> Consumables;

  // What the result screen shows
  bool Success = false;
  float Completion = 0;  // the share of the level that was dealt with
  bool EnnemyGoalCompletion = false;
  bool HarvestableGoalCompletion = false;
  bool RarityLootGoalCompletion = false;
  bool HadEnemies = true, HadHarvestables = true, HadRarityLoot = true;  // else that goal has no star; not saved
  Engine::OrderedMap<std::string, int> LootedItems;                      // by the main character
  Items BrokenItems;
  void OnItemBroken(Item item);

  // What the analytics hear
  std::vector<Engine::Json> productsSpent;
  std::vector<Engine::Json> productsReceived;
  uint32_t EnemiesKilled = 0;
  uint32_t ContainersOpenned = 0;
  bool hasDied = false;
  Engine::Vector3 PlayerPosition{0, 0, 0};  // where the main character died
  uint32_t MinFps() const { return minFps_; }
  void SetMinFps(uint32_t framesPerSecond) { minFps_ = std::min(minFps_, framesPerSecond); }
  void ResetMinFps(uint32_t framesPerSecond = noFrameRate) { minFps_ = framesPerSecond; }
  void TrackRun(Engine::DateTime startedOn, const std::string& weaponName);  // and forgets what it has reported

  std::string GetDebugInfo() const;

  static void Describe(Engine::ClassDescription<EncounterInstance>& about);

 private:
  static constexpr uint32_t noFrameRate = std::numeric_limits<uint32_t>::max();

  OverridableData* GetData(const MetaDataManagerComponent& metaData) const override;
  void InstanceLoaded(MetaDataManagerComponent& metaData) override;
  void SceneEventHandler_OnSceneLoaded(std::string) override;
  bool IsWonInside() const;
  void NoteHowHeFared(bool hasFallen);
  void StoreGoals();
  void EndRun();
  void MoveOnAfterRun();

  void EntityEventHandler_OnLootItem(CharacterComponent* receiver, std::string itemID, int quantity) override;
  void PlayerInventoryEventHandler_OnCollectItem(Item item) override;
  void PlayerInventoryEventHandler_OnItemSpent(Items items) override;
  void PlayerInventoryEventHandler_OnDestoryItem(Item item) override;
  void PlayerInventoryEventHandler_OnDropItem(Item item) override { LoseLoot(*item); }
  bool LoseLoot(const UsableItemInstance& item);  // false when it wasn't looted

  uint32_t minFps_ = noFrameRate;
};

std::string ToText(const EncounterInstance& encounter);

}  // namespace Game
