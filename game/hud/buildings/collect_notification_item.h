#pragma once

#include <memory>
#include <span>
#include <string>
#include <utility>

#include "engine/base/subscriptions.h"
#include "engine/ui/graphics/image.h"
#include "game/core/owned_things.h"

namespace Engine {
class Animator;
class Template;
}  // namespace Engine

namespace Game {

class BuildingUI;
class ButtonBehaviour;
class InventoryQueueTimer;
class ResourceList;

// A badge over a building that has something to collect. It is bound either to the building's production, or to its
// queue or recovery, and tells the building's graph which of its states to show.
class CollectNotificationItem final : public Engine::Component {
 public:
  static constexpr float PRODUCTION_REFRESH_TIME_SEC = 10;

  Engine::Ref<Engine::GameObject> Container;               // the badge itself
  Engine::Ref<Engine::GameObject> resourcesListContainer;  // of the lines that say what was collected
  std::shared_ptr<const Engine::Template> ResourceLinePrefab;
  Engine::Ref<Engine::Image> iconImg;
  Engine::Ref<ButtonBehaviour> collectBtn;
  Engine::Ref<BuildingUI> ParentBuildingUI;
  bool ForceHide = false;

  bool ReadyToCollect() const { return readyToCollect_; }
  void SetClickable(bool isClickable);
  void HideAlreadyCollected();  // a badge that is fading stays until it has
  void CollectAnimationCompleted();
  void OpenBuildingOption();

  // Production
  void SetProductionData(Building building);
  void RefreshCollectValidation();
  void tryCollectAsync();
  void CollectNotificationHudItem_OnClick() { tryCollectAsync(); }
  void ShowCollected(const ResourceList& collected);
  void ShowCollected(std::span<const std::pair<std::string, int>> amountsByID);  // but for what is unknown or none

  // Queue or recovery
  void SetQueueData(Building building);
  void RefreshQueuedInventoryCollectValidation();
  bool tryCollectAllQueuedInventoryItem();
  void CollectAllQueuedInventoryItem_OnClick() { tryCollectAllQueuedInventoryItem(); }

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override { CollectAnimationCompleted(); }
  void Offer(const char* state);
  void SendState(const char* state) const;
  bool HasProduce() const;
  void TellOfFullStorage() const;
  Item FirstFinishedItem();
  void OnItemDequeue(Item item);
  void OnItemEnqueue(Item item);

  Engine::Ref<Engine::Animator> myAnimator_;
  Building buildingInstance_;
  std::shared_ptr<InventoryQueueTimer> queue_;
  Engine::Subscriptions queueListeners_;
  bool readyToCollect_ = false;
  bool collectNotificationIsRunning_ = false;
  float elapseTime_ = 0;
};

}  // namespace Game
