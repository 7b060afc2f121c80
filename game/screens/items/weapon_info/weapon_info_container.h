#pragma once

#include <string>
#include <vector>

#include "engine/async/task.h"
#include "game/core/owned_things.h"
#include "game/data/records/buildings/research_data.h"
#include "game/screens/items/recipes/stats_data.h"
#include "game/ui/lists/list_base.h"

namespace Engine {
class Animator;
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

class ButtonWithTime;
class CraftingContainer;
class Menu;
class WeaponData;
class WeaponItemData;

// A weapon that a building can make, or the next level of its research: what it is, what it takes, and the button
// that begins it. It lies in a menu, which it closes then.
class WeaponInfoContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, levelTxt, categoryTitleTxt, descriptionTxt, warningTxt;
  Engine::Ref<Engine::GameObject> messageContainer;
  Engine::Ref<Engine::Image> weaponImage;
  Engine::Ref<ListBase> statsList;
  Engine::Ref<CraftingContainer> currencyContainer;
  Engine::Ref<ButtonWithTime> buildButton;
  Engine::Ref<Engine::Animator> myAnimator;  // may be none
  Engine::Ref<Menu> parentMenu;              // or else the one above it

  void Setup(const WeaponItemData& data, Building building);
  void Setup(const ResearchItemData& data);
  const std::string& WeaponIconImgPath() const { return weaponIconImgPath_; }
  void SetWeaponIconImgPath(std::string address);

  void BuildButton_OnClick();
  Engine::Task<> TryStartBuild();
  Engine::Task<> TryStartUpgrade(bool isIntant);

 private:
  void OnCreated() override;
  std::vector<BuildStatsData> MeritsOfStudy() const;
  void ShowRecord(const CraftableItemData& record, const char* categoryKey, const char* buttonKey);
  void ShowObstacle(bool exists, std::string warning);
  void OnStatData(const ListEventData& row);
  void OfferWhatIsMissing(const ResourceList& recipe);

  WeaponData* weapon_ = nullptr;      // none for a study
  ResearchData* research_ = nullptr;  // none for a weapon
  Building buildingInstance_;
  std::vector<BuildStatsData> statsDataList_;
  std::string weaponIconImgPath_;
  Engine::Task<> order_ = Engine::Task<>::Completed();
};

}  // namespace Game
