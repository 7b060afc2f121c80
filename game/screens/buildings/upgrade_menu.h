#pragma once

#include "engine/ui/text/text_label.h"
#include "game/ui/menus/menu.h"

namespace Game {

class BuildingInfoContainer;
class BuildingRecipes;
class BuildingStats;
class HomebaseItemInstance;

// What the next level of a building costs and brings. Without an UpgradeMenuPushParam it closes again.
class UpgradeMenu final : public Menu {
 public:
  Engine::Ref<BuildingInfoContainer> buildingInfoContainer;
  Engine::Ref<Game::BuildingStats> BuildingStats;
  Engine::Ref<Game::BuildingRecipes> BuildingRecipes;
  Engine::Ref<Engine::TextLabel> CurrentLevel, NextLevel, ListNextLevelHeader;
  Engine::Ref<Engine::GameObject> NextLevelContainer, StatsHeader;

  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override { OnPush(param); }
  void OnFocusIn() override;
  void OnPop() override;

 private:
  void ShowHeader(const HomebaseItemInstance& building) const;
  void ShowNextLevel(const HomebaseItemInstance& building);
  template <class Search>
  void ShowNextUnlocks(const HomebaseItemInstance& building, Search unlocksOf);
};

}  // namespace Game
