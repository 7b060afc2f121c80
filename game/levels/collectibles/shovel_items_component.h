#pragma once

#include <optional>

#include "engine/scene/game_object.h"
#include "game/data/values/loot_list.h"

namespace Game {

class CharacterComponent;

// A spot where something lies buried: loot, or one object out of a list, which grows out of the ground.
class ShovelItemsComponent : public Engine::Component {
 public:
  std::string DefaultLootTable = "DefaultLootTable";
  std::optional<LootList> LootItems;  // drawn by the first reveal, unless it is given
  float offsetY = 1;                  // above the spawning point, where loot appears

  bool shouldUseItemBurried = false;
  std::vector<std::string> ItemBurried;  // addresses of templates
  int nbSteps = 10;                      // frames in which an object grows by one unit of scale
  std::string VFX = "VFX_Shovel_Unbury";

  Engine::Ref<Engine::GameObject> spawningPoint;  // else the spot itself
  Engine::Ref<Engine::GameObject> Open, Close, IconHolder;
  bool shouldHideOnlyTheClose = false;
  bool shouldOpenChest = true;  // cleared when loot or a creature has come out

  // With AutoUse the digger goes on to open what is there.
  Engine::Task<> Reveal(Engine::Ref<CharacterComponent> character, bool AutoUse);
  Engine::Task<> PlayVFX(Engine::Ref<Engine::GameObject> parent);
  void SetLoot(const std::string& lootTable);

 private:
  Engine::GameObject& SpawningPoint() const { return spawningPoint ? *spawningPoint : Object(); }
  Engine::Task<> DropLoot(LootList loot);
  Engine::Task<> RaiseBuriedObject();
  Engine::Routine AnimateVisibility(Engine::Ref<Engine::GameObject> item);
  void ShowAsDug();
};

}  // namespace Game
