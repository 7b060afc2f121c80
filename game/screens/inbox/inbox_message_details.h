#pragma once

#include <functional>
#include <memory>

#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"
#include "game/items/gacha/reward_popups.h"

namespace Engine {
class Template;
}

namespace Game {

class ActionButton;
struct InboxMessageInstance;
class RewardGachaContainer;

// The selected message, and the button that takes its gifts.
class InboxMessageDetails final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, ContentTxt;
  Engine::Ref<Engine::GameObject> AttachementContainer, ItemListContainer;
  std::shared_ptr<const Engine::Template> AttachementItemPrefab;
  Engine::Ref<RewardGachaContainer> GachaContainer;
  Engine::Ref<ActionButton> ClaimButton;

  void Setup(std::shared_ptr<InboxMessageInstance> message, std::function<void()> refreshListCallBack);
  void ClaimButton_OnClick();
  void refreshClaimAvailability() const;

 private:
  using Gifts = Items;

  bool ShowContainer() const;  // false when the catalogue doesn't know it
  void populateItemList(const Gifts& gifts) const;

  std::shared_ptr<InboxMessageInstance> message_;
  std::function<void()> refreshListCallBack_;
  bool givenItemsClaimed_ = true;  // nothing is left to take
};

}  // namespace Game
