#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/items/loot/drawn_loot.h"
#include "game/levels/loot/chest_trade.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/network/live/live_event_utils.h"

namespace Engine {
class SimpleAnimation;
}

namespace Game {

class InteractableComponent;
class Inventory;

// Their names are the sounds of the opening.
GAME_ENUM(TypeOfLoot, Wood_Box, Chest, Car, Backpack)

// A container in a level, which the player opens and takes from. In a room each player finds his own loot in it.
class ChestComponent : public Engine::Component, public IEncounterSpawnableEntityInfo, public ILootChest {
 public:
  Engine::Ref<InteractableComponent> Interactable;
  int OverrideNumberOfSlot = -1;                    // else as many as the tables say
  std::string LootImage;                            // the address of its picture in the chest screen
  Engine::Ref<Engine::GameObject> VFXInteractable;  // goes when it is opened
  TypeOfLoot typeOfLoot = TypeOfLoot::Wood_Box;
  bool firstTimeOpen = true;  // its openings count in the encounter's statistics, all of them

  EncounterSpawnableEntityDataContainer SpawnedAs;
  std::string EncounterSpawnableEntityID() const override { return SpawnedAs.ID; }
  BiomeType EncounterSpawnableEntityBiome() const override { return SpawnedAs.Biome; }
  Rarity EncounterSpawnableEntityRarity() const override { return SpawnedAs.Rarity; }

  // What is in it
  const std::shared_ptr<Game::Inventory>& Inventory() const { return inventory_; }  // from its start on
  const std::string& LootTableName() const { return lootTableName_; }               // counts instead of SpawnedAs
  void SetLootTableName(const std::string& name) override;
  void OverrideLootTable(const std::string& overrideLootTable);
  virtual void UpdateChestContent();  // draws it anew
  bool IsEmpty() const;
  void SimulateEmptyChest();

  // It is open from the main character's interaction until the screen closes it.
  virtual bool InteractWithChest(CharacterComponent& character, Item usableItemInstance);
  void CloseChest();
  void ForceCloseChest() { CloseChest(); }
  bool IsChestOpened() const { return isChestOpened_; }
  bool WasChestOpened() const { return wasChestOpened_; }

  virtual std::string GetDebugInfo() const;

 protected:
  void OnStarted() override;
  virtual void PlayOpenSFX();
  virtual bool HoldsLoot() const { return true; }  // which counts for the level's goals, and for quests
  virtual std::shared_ptr<Game::Inventory> MakeInventory() const;

 private:
  Engine::Vector3 Position() const { return Object().Transform.Position(); }
  void ShowAsOpened();
  void OnInteractWithChest(CharacterComponent& character, Item item) { InteractWithChest(character, std::move(item)); }
  void AddQuestItems();
  bool Add(ILootableItem& item, int quantity);

  std::shared_ptr<Game::Inventory> inventory_;
  std::string lootTableName_;
  std::optional<EntityLoot> loot_;
  ChestTrade::Amounts itemsAlreadyLooted_;
  std::unique_ptr<ChestTrade> trade_;  // while it is open
  Engine::Ref<CharacterComponent> opener_;
  bool isChestOpened_ = false, wasChestOpened_ = false;
};

// A chest that shines and sounds by the best of its items.
class RarityContainerComponent : public ChestComponent {
 public:
  // From Common upwards
  std::vector<std::string> RaritySFX;
  std::vector<Engine::Ref<Engine::GameObject>> RarityVFX, RarityOpenedVFX;

  Game::Rarity Rarity() const { return rarity_; }

  void UpdateChestContent() override;
  bool InteractWithChest(CharacterComponent& character, Item usableItemInstance) override;
  std::string GetDebugInfo() const override;

 private:
  void OnStarted() override;
  void PlayOpenSFX() override;
  void ShowIdleEffect(bool show);
  void ShowOpeningEffect();

  Game::Rarity rarity_ = Game::Rarity::None;
};

// A pack for who has lost something by his falls. All that stays in his profile until he takes it, as he lost it.
class VesselLootComponent final : public ChestComponent {
 public:
  void UpdateChestContent() override {}

 private:
  void OnStarted() override;
  bool HoldsLoot() const override { return false; }
  std::shared_ptr<Game::Inventory> MakeInventory() const override;
};

}  // namespace Game
