#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/vectors.h"
#include "game/core/owned_things.h"
#include "game/core/sequences/sequence.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/items/upgradable_instance.h"
#include "game/profile/buildings/building_visuals.h"

namespace Game {

class InventoryQueueTimer;
class ProductionResourcesInstance;

// One building of the player's base: which one at which level, where it stands, and what it has produced. Those that
// work on items derive from it.
class HomebaseItemInstance : public CraftableItemInstance<HomebaseItemData>,
                             public virtual IOwnedBuilding,
                             public std::enable_shared_from_this<HomebaseItemInstance> {
 public:
  // A new building, of the class that the record's inventory type asks for.
  static Building Create(HomebaseItemData& data, Engine::Vector2 gridPosition = {0, 0}, int rotation = 0,
                         const std::optional<TimerInstance>& timer = {});

  // Buildings that are read while one of these lives are another player's. They only show: their queues finish nothing
  // and they listen to nothing.
  class ReadingForDisplay {
   public:
    ReadingForDisplay();
    ReadingForDisplay(const ReadingForDisplay&) = delete;
    ~ReadingForDisplay();
  };

  CategoryData* Category() const;
  CategoryData* SubCategory() const override;
  int Level() const override { return UpgradableInstanceBase::Level(); }
  bool IsBuilding(Engine::DateTime currentTime) const override;
  using CraftableItemInstance<HomebaseItemData>::BoundData;  // the record that was applied last, finished or not
  void ApplyUpgrade(HomebaseItemData* record, const std::optional<TimerInstance>& timer) override;

  // What a level makes available.
  struct UpgradesListsData {
    std::vector<ResourceData*> TransformationDatas;  // what each new transformation gives
    std::vector<UsableItemData*> CraftableItems;
    std::vector<HomebaseItemData*> Buildings;

    bool IsEmpty() const { return CraftableItems.empty() && Buildings.empty(); }
  };
  UpgradesListsData GetUpgrades(const MetaDataManagerComponent& metaData, int level = -1) const;  // below 0 its own
  bool UserCheckedUpgrades = false;  // the player has looked at them

  // On the grid; see also Footprint.
  Engine::Vector2 GridPosition{0, 0};  // of the anchor cell
  int Rotation = 0;                    // 0, 90, 180 or 270
  static Sequence<Engine::Vector2> GridOccupationsList(std::shared_ptr<const HomebaseItemInstance> instance);
  static Sequence<Engine::Vector2> GridOccupationsList(const HomebaseItemData* data, Engine::Vector2 gridPosition,
                                                       int rotation);

  // The player has seen it finished. Production begins then.
  bool Revealed() const override { return revealed_; }
  void SetRevealed(bool revealed);
  void InitializeProduction();
  Game::ProductionResourcesInstance* ProductionResourcesInstance() const { return production_.get(); }  // or none

  // That of a building which repairs, upgrades or transforms; else none.
  std::shared_ptr<InventoryQueueTimer> GetQueue() const;
  virtual bool buildingIsInUse() const { return false; }

  // In the scene. As long as it has an object, that follows what happens in its queue.
  IBuildingVisuals* BuidlingObject() const { return buildingObject_.Get(); }
  void SetBuidlingObject(IBuildingVisuals* object);
  virtual void BuildingLoaded() { EvaluateAnimationState(/*justCollected=*/false); }
  void EvaluateAnimationState(bool justCollected);

  bool CharacterOnSiteVisible() const { return characterOnSiteVisible_; }
  void SetCharacterOnSiteVisible(bool visible) { UpdateCharacterStatus(visible); }
  void UpdateCharacterStatus(bool visible);
  Engine::Event<bool> CharacterVisibilityUpdated;

  virtual std::string GetDebugInfo();  // for every frame: the text is made anew every five seconds

  static void Describe(Engine::ClassDescription<HomebaseItemInstance>& about);

 protected:
  bool IsForDisplay() const { return isForDisplay_; }
  IBuildingVisuals& Visuals() const;  // without an object, nothing shows

 private:
  static bool IsReadingForDisplay();
  virtual std::shared_ptr<InventoryQueueTimer> QueueOfType(InventoryType /*type*/) const { return nullptr; }
  void OnDeQueue(Item) { EvaluateAnimationState(/*justCollected=*/true); }
  void OnQueueUpdated(Item) { EvaluateAnimationState(/*justCollected=*/false); }
  std::string MakeDebugInfo() const;

  bool revealed_ = false;
  std::shared_ptr<Game::ProductionResourcesInstance> production_;
  bool characterOnSiteVisible_ = true;
  bool isForDisplay_ = IsReadingForDisplay();
  Engine::Ref<IBuildingVisuals> buildingObject_;

  static constexpr float debugTextSeconds = 5;
  float debugTimer_ = debugTextSeconds;
  std::string debugText_;
};

}  // namespace Game
