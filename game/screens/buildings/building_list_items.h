#pragma once

#include <vector>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/homebase/buildings/building_kind.h"

namespace Game {

using BuildingRows = std::vector<BuildingItemData>;

BuildingRows AvailableBuildings(BuildingKind kind);                        // in the order in which the menus show them
int IndexOfTrade(const BuildingRows& rows, std::string_view subCategory);  // -1 for none
bool HasReachedLimit(const BuildingItemData& row);

// What the rows of both building lists have. Quests know one by the subcategory of its building.
class BuildingRow : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> icon;
  Engine::Ref<Engine::TextLabel> titleTxt, unlockLabel;
  Engine::Ref<Engine::GameObject> selectedBorder, lockedContainer, newLabel;
  std::string selectedItemSound;

  int Index = 0;
  int NextLevel = 0;  // of the headquarters, that allows more of the building
  bool LimitReach = false;

  bool IsSelected() const { return isSelected_; }
  virtual void SetIsSelected(bool selected);  // a new one counts as seen then
  bool IsNew() const { return isNew_; }
  void SetIsNew(bool isNew);

 protected:
  void Show(const BuildingItemData& row, bool isDisplay, std::string tooEarlyText);

  const HomebaseItemData* building_ = nullptr;

 private:
  bool isSelected_ = false, isNew_ = false;
};

// A small one, for the walls and floors of the build mode.
class BuildingListItem final : public BuildingRow {
 public:
  Engine::Ref<Engine::GameObject> baseBorder;

  void SetData(const BuildingItemData& row);
};

// One of the building menu, which also tells whether the player can pay.
class BuildingListItemLong final : public BuildingRow {
 public:
  Engine::Ref<Engine::Image> Bg, TitleBg;
  std::shared_ptr<Engine::Sprite> BgLocked, BgNormal;
  Engine::Color selectedTitleTxtColor, normalTitleTxtColor;
  Engine::Color selectedTitleBgColor, BuildableTitleBgColor, UnbuildableTitleBgColor;
  Engine::Ref<Engine::GameObject> EnabledIco, WarningIco;

  void SetData(const BuildingItemData& row, bool isDisplay);  // on display it tells of no cost and no lock
  bool CanAffordBuilding() const;
  void SetIsSelected(bool selected) override;

 private:
  bool isBuildable_ = true;
};

}  // namespace Game
