#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/core/owned_things.h"

namespace Engine {
class CanvasGroup;
class Graphic;
class TextLabel;
}  // namespace Engine

namespace Game {

class IInventoryItem;
class RewardsList;

// Items below a heading and a line, all of which come in one after the other. It hides while it has none.
class UIItemList final : public Engine::Component {
 public:
  std::string DescriptionID;  // the key of its heading
  Engine::Ref<Engine::TextLabel> Description;
  Engine::Ref<Engine::Graphic> Separator;
  Engine::Ref<RewardsList> Rewards;
  Engine::Ref<Engine::CanvasGroup> RewardsGroup;
  Engine::Event<> AnimComplete;

  void PopulateList(const Items& items);
  void PopulateList(const std::vector<IInventoryItem*>& items);  // throws for what is neither a record nor an item
  size_t ItemCount() const;

  void PrepForAnim();
  void AnimateIn();
  void KillAnimation();
  void GotoFinishedState();

 private:
  void OnEnabled() override;
  void CountOut();
  void OnCountedOut();
};

}  // namespace Game
