#pragma once

#include <string>
#include <vector>

#include "game/data/enumerations/item_type.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/timer_duration.h"
#include "game/effects/tags/gameplay_tag_collection.h"

namespace Game {

class CategoryData;

// The cells of an item, step by step as the record classes add them. Item records hold these structs, and so do the
// control rows from which the records of many levels are made: making one is a copy of each struct.

struct BaseItemFields {
  CategoryData* Category = nullptr;
  CategoryData* SubCategory = nullptr;

  static void Describe(Engine::ClassDescription<BaseItemFields>& about);
};

struct MenuItemFields {
  std::string Name;  // the texts are localisation keys
  std::string Description;
  std::string Overview;
  std::string Location;
  ResourcePath Image;
  ResourcePath FriendBackground;

  static void Describe(Engine::ClassDescription<MenuItemFields>& about);
};

struct UpgradableItemFields {
  int Level = 0;
  int MaxItemLevel = 0;
  int HQLevel = 0;
  int PlayerLevel = 0;
  int RequiredXP = 0;
  Game::Rarity Rarity = Game::Rarity::None;
  CategoryData* UpgradeRecipeSubCategory = nullptr;

  static void Describe(Engine::ClassDescription<UpgradableItemFields>& about);
};

struct CraftableItemFields {
  ResourceList Recipe;
  TimerDuration CraftingTime;
  int InstantCost = 0;

  static void Describe(Engine::ClassDescription<CraftableItemFields>& about);
};

struct ItemBaseFields {
  EItemType ItemType = EItemType::Generic;
  bool IsMovable = false;
  bool IsDroppable = false;
  bool IsDestroyable = false;
  bool IsStackable = false;
  bool IsBreakable = false;
  int MaximumStack = 1;
  int Quantity = 1;
  bool IsEquipped = false;
  bool IsEquippable = false;
  bool IsUsable = false;
  int MaximumDurability = 1;
  int DurabilityLostByHit = 1;
  int Durability = 1;
  int DurabilityThreshold = 1;
  int Priority = 0;
  int Index = -1;
  bool IsNew = false;

  static void Describe(Engine::ClassDescription<ItemBaseFields>& about);
};

struct UsableItemFields {
  std::string CollectiblePrefab;
  std::string SpawnPrefab;
  std::vector<std::string> PerksList;
  CategoryData* RepairRecipeSubCategory = nullptr;
  CategoryData* RecycleRecipeSubCategory = nullptr;
  ResourcePath ClassIcon;
  GameplayEffects::GameplayTagCollection GameplayTags;
  GameplayEffects::GameplayTagCollection RandomGameplayTags;
  std::string SFXPIckUp;
  TimerDuration RecoveryTime;

  static void Describe(Engine::ClassDescription<UsableItemFields>& about);
};

}  // namespace Game
