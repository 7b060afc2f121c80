#pragma once

#include <array>

#include "engine/ui/graphics/image.h"
#include "game/ui/popups/generic_popup.h"

// The two popups that tell of a building that stands. Both are pushed with BuildingInfoParams.
namespace Game {

class BuildingRecipes;
class BuildingStats;
class HomebaseItemInstance;
class ListBase;
class ProgressBar;
class QuestData;

// What it makes, how well, and whether the headquarters allow its next level.
class BuildingInfoPopup final : public GenericPopup {
 public:
  Engine::Ref<Engine::TextLabel> BuildingLvl, RecipeHeader;
  Engine::Ref<Game::BuildingStats> BuildingStats;
  Engine::Ref<Game::BuildingRecipes> BuildingRecipes;

  std::array<Engine::Ref<Engine::GameObject>, 2> HeaderSpacers;  // centre the description when it stands alone

  // The note on the next level
  Engine::Ref<Engine::GameObject> WarningContainer;
  Engine::Ref<Engine::Image> InfoIco;
  Engine::Ref<Engine::TextLabel> InfoText;
  std::shared_ptr<Engine::Sprite> InfoIcoGood, InfoIcoBad;
  Engine::Color GoodColor, BadColor;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;

 private:
  void ShowNextLevelNote(const HomebaseItemInstance& building);
};

// One quest that the headquarters ask for before their next level.
class GrimoireInfoQuestListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> ObjectiveTxt;
  Engine::Ref<ProgressBar> progressBar;
  Engine::Ref<Engine::Image> BulletPoint;
  Engine::Ref<Engine::GameObject> readyTag;  // it is completed
  Engine::Color NormalColor, CompleteColor;

  void SetData(const QuestData& quest);
};

// That of the headquarters, with the quests of their level.
class GrimoireBuildingInfoPopup final : public GenericPopup {
 public:
  Engine::Ref<Engine::TextLabel> BuildingLvl;
  Engine::Ref<Engine::Image> icon;
  Engine::Ref<ListBase> QuestList;  // its object scrolls

  void OnPush(const MenuArgument& param) override;
};

}  // namespace Game
