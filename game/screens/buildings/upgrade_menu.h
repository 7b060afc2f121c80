#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/ui/menus/menu.h"

namespace Game {

class BuildingInfoContainer;
class BuildingStats;
class HomebaseItemData;
class HomebaseItemInstance;

// What the next level of a building costs and brings. Without an UpgradeMenuPushParam it closes again.
class UpgradeMenu final : public Menu {
 public:
  Engine::Ref<BuildingInfoContainer> buildingInfoContainer;
  Engine::Ref<Game::BuildingStats> BuildingStats;
  Engine::Ref<Game::BuildingRecipes> BuildingRecipes;
  Engine::Ref<Engine::TextLabel> CurrentLevel, NextLevel, ListNextLevelHeader;
  Engine::Ref<Engine::GameObject> NextLevelContainer, StatsHeader;
  Engine::Ref<Engine::GameObject> GainsContainer;
  Engine::Ref<Engine::TextLabel> GainNames, GainNumbers;  // a line for each
  Engine::Ref<Engine::Image> NextLevelPicture;            // of the building itself, where nothing else fills the panel

  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override { OnPush(param); }
  void OnFocusIn() override;
  void OnPop() override;

  // What the first of the building's coming levels unlocks that unlocks anything; else nothing, at its highest level.
  template <class List>
  struct Unlocks {
    List Things;
    int Level = 0;
  };
  static Unlocks<std::vector<WeaponData*>> GetNextLevelTools(const HomebaseItemInstance& workbench);
  static Unlocks<BuildingRows> GetNextLevelBuildings(const HomebaseItemInstance& headquarters);
  static Unlocks<std::vector<ProductGain>> GetNextLevelRecipe(const HomebaseItemInstance& building);

 private:
  void ShowHeader(const HomebaseItemInstance& building) const;
  void ShowNextLevel(const HomebaseItemInstance& building);
  void ShowGains(const HomebaseItemInstance& building) const;
  void ShowNextPicture(const HomebaseItemData* next) const;
  template <class List>
  void ShowUnlocks(const Unlocks<List>& unlocks, int nextLevel);
};

}  // namespace Game
