#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game {

class BuildingItemData;
class CraftableItemData;
class HomebaseItemData;
class ResourceData;
class TransformationData;

// The card of a recipe, a resource, a building or a weapon in a list.
class TransformListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> Bg, selectedBorder, itemIcon;
  std::shared_ptr<Engine::Sprite> BgLocked, BgNormal;
  Engine::Ref<Engine::TextLabel> titleTxt, QuantitiyTxt, LevelLabel;
  Engine::Ref<Engine::GameObject> EnabledIco, WarningIco;
  Engine::Ref<Engine::GameObject> newLabel, lockedContainer;  // may be none
  Engine::Ref<Engine::TextLabel> unlockLabel;                 // may be none
  std::string selectedItemSound = "Play_ui_btn_select";

  void SetData(const ResourceData& resource, std::string note = {});
  void SetData(const BuildingItemData& buildingItem, bool isDisplay);  // on display it tells of no cost and no lock
  void SetData(const TransformationData& recipe, int buildingLevel);
  void SetData(const CraftableItemData& record, std::string lockedBecause);  // open without a reason
  bool CanAffordBuilding() const;
  bool CanAffordTransform() const;

  int Index = 0;
  int NextLevel = 0;  // of the headquarters, that allows more of the building
  bool LimitReach = false;
  bool IsSelected() const { return isSelected_; }
  void SetIsSelected(bool selected);
  bool IsNew() const { return isNew_; }
  void SetIsNew(bool isNew);

 private:
  void ShowOpen(std::optional<bool> isAffordable, bool isNew);
  void ShowLocked(std::string reason);

  const HomebaseItemData* building_ = nullptr;
  const TransformationData* transformData_ = nullptr;
  bool isSelected_ = false, isNew_ = false;
};

// What a row of a list does when it is chosen.
void CelebrateSelection(Engine::GameObject& row, const std::string& sound);

}  // namespace Game
