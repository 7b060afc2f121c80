#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/core/owned_things.h"
#include "game/items/loot/drawn_loot.h"
#include "game/levels/spawning/spawn_info.h"

namespace Game {

class InteractableComponent;

// The loot of a tree, a prop or an enemy, which falls to the ground as collectibles: a share at each hit, or all at its
// death, or all when it is gathered by hand. One that is no character counts for the level's goal of harvesting.
//
// In a room every peer draws a list, but only the owner's is dropped.
class LootComponent : public Engine::Component {
 public:
  bool LootOnDamage = false;
  int lastHitSupplement = 2;             // so many hits' worth are kept for the last one
  float offsetX = 0, offsetY = 1;        // of where loot appears
  Engine::Ref<Engine::GameObject> Heap;  // around which an enemy's loot falls, in place of its corpse
  bool EnableObjectDeactivation = true;  // when it has dissolved
  int DisableAfterMs = 4000;

  const LootList* LootItems() const { return loot_ ? &loot_->Loot : nullptr; }  // none until it is drawn
  void SetData(const EncounterSpawnableEntityDataContainer& info, EncounterSpawnableEntityData* record);
  void SetLoot(const std::string& overrideLootTable);
  virtual void GenerateLoot();

  bool IsLooted() const;
  void StartDissolve();
  virtual std::string GetDebugInfo() const;

 protected:
  void OnCreated() override;
  void OnStarted() override;
  virtual void OnDeathEvent(HealthComponent&, const DamageReceivedEventArgs& hit);
  void Hold(EntityLoot loot);

 private:
  void ReportCollected();
  Engine::Routine Dissolve();

  // loot_component_drops.cpp
  void Health_DamageReceivedEvent(DamageReceivedEventArgs& hit);
  void Health_DamageDeathEvent(HealthComponent&, const DamageReceivedEventArgs& hit);
  void OnDropOnInteract(CharacterComponent&, Item);
  void DropShare(int budget, const EntityBaseComponent& harvester);
  void DropItemAtPosition(int quantity, ILootableItem& item, const EntityBaseComponent& harvester);
  void ScatterAroundCorpse(const CharacterComponent& killer);
  Engine::Vector3 PositionForLoot(const EntityBaseComponent& harvester);
  float NextRandom();
  Engine::Vector3 Offset() const { return {offsetX, offsetY, 0}; }
  void InstantiateLoot(const ILootableItem& item, int quantity, Engine::Vector3 groundPosition);

  // loot_component_room.cpp
  Engine::NetworkView* SharedView() const;  // its own or its parent's; none outside a room
  void ReceiveRemoteCalls();
  void SetDataRPC(const std::string& id, int level, Rarity rarity, BiomeType biome);
  void SetLooted();
  void InstantiateNetworkLook(const std::string& collectiblePath, Engine::Vector3 groundPosition, const std::string& id,
                              int lootItemValue);

  std::optional<EntityLoot> loot_;
  std::string overrideLootTable_;
  std::optional<EncounterSpawnableEntityDataContainer> spawnInfo_;
  EncounterSpawnableEntityData* record_ = nullptr;
  std::map<const ILootableItem*, int> currentLootSpent_;
  int numberOfHit_ = 0;
  int dropsSoFar_ = 0;
  Engine::Ref<HealthComponent> health_;
  Engine::Ref<InteractableComponent> interactable_;  // only a plain one
  bool isHarvestable_ = false;
  bool isCollected_ = false;
  bool isStarted_ = false;
};

}  // namespace Game
