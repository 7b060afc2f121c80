#pragma once

#include "game/screens/items/queues/work_info.h"

namespace Game {

class TransformationData;
class TransformBuildingInstance;
class TransformMenu;

// What the chosen recipe makes, and what that takes.
class TransformInfoContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, QuantityTxt;
  Engine::Ref<Engine::Image> itemImage;
  Engine::Ref<Engine::Animator> myAnimator;  // may be none
  WorkOffer Transform;

  void Setup(TransformMenu& menu, const TransformationData& recipe,
             std::shared_ptr<TransformBuildingInstance> building);
  void RefreshButtonState();
  void RefreshCost();
  void TransformButton_OnClick();
  void InstantTransformButton_OnClick() { TransformButton_OnClick(); }  // no work is instant

 private:
  Engine::Task<> TryTransform();

  Engine::Ref<TransformMenu> transformMenu_;
  std::shared_ptr<TransformBuildingInstance> building_;
  const TransformationData* transformationData_ = nullptr;
};

// The screen of a building that makes resources out of others.
class TransformMenu final : public QueueMenu {
 public:
  Engine::Ref<ListBase> AvailableResourcesList;  // of TransformListItem
  Engine::Ref<Game::TransformInfoContainer> TransformInfoContainer;

  void OnFocusIn() override;
  void RefreshMenu() override;

 private:
  void OnCreated() override;
  bool Serves(const HomebaseItemInstance& building) const override;
  void RefreshButtonStates() override { TransformInfoContainer->RefreshButtonState(); }
  void FillCard(const ListEventData& row);
  void SelectCard(const ListEventData& row);

  std::vector<const TransformationData*> availableResourcesData_;
  int itemToSelect_ = 0;  // the choice outlasts a refresh, so that a second tap orders the same again
};

}  // namespace Game
