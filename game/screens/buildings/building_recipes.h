#pragma once

#include <functional>
#include <vector>

#include "game/screens/buildings/building_list_items.h"
#include "game/ui/lists/list_base.h"

namespace Game {

class AnimatorManager;
class HomebaseItemInstance;
class ResourceData;
class WeaponData;

// What a building makes available, at the levels that are asked for.
using LevelFilter = std::function<bool(int level)>;
std::vector<WeaponData*> ToolsOfLevels(const LevelFilter& isAsked);  // of the workbench
BuildingRows BuildingsOfLevels(const LevelFilter& isAsked);          // of the headquarters
// Levels that make the same have rows of their own for it, since the higher ones are faster.
std::vector<ResourceData*> ProductsOfLevels(const HomebaseItemInstance& building, const LevelFilter& isAsked);

// What a coming level makes that the building doesn't yet, or not so much or so fast.
struct ProductGain {
  ResourceData* Product = nullptr;
  std::string Change;  // "4 → 5, 2m 0s → 1m 30s"; empty for a new product
};
std::vector<ProductGain> GainsOfLevels(const HomebaseItemInstance& building, const LevelFilter& isAsked);

void RevealBlock(Engine::GameObject& block, AnimatorManager* animManager);  // at once, or when that gets to it

// Shows one of those lists: tools as cells, the others as rows. It is hidden while it has nothing.
class BuildingRecipes final : public Engine::Component {
 public:
  Engine::Ref<ListBase> RecipeList, LongRecipeList;

  void Setup(const std::vector<WeaponData*>& tools, AnimatorManager* animManager);
  void Setup(const std::vector<ResourceData*>& products, AnimatorManager* animManager);
  void Setup(const std::vector<ProductGain>& gains, AnimatorManager* animManager);
  void Setup(const BuildingRows& buildings, AnimatorManager* animManager);
  bool HasData() const { return hasData_; }

 private:
  void OnCreated() override;
  void Show(ListBase& list, size_t count, AnimatorManager* animManager);

  bool hasData_ = false;
};

}  // namespace Game
