#pragma once

#include <functional>
#include <memory>

#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"

namespace Game {

struct InboxMessageInstance;
class InventoryItem;

// The row of a message. To select it is to read it.
class InboxListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt;
  Engine::Ref<Engine::GameObject> NewTag, selectedBorder, selectedArrow;

  void SetData(std::shared_ptr<InboxMessageInstance> data);
  bool IsSelected() const { return selectedBorder->IsActiveSelf(); }
  void SetIsSelected(bool isSelected);

 private:
  std::shared_ptr<InboxMessageInstance> data_;
};

// The row of an item that waits for room.
class InboxCollectItemListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt;
  Engine::Ref<InventoryItem> UIitem;
  Engine::Ref<Engine::GameObject> CollectButton;

  void SetData(Item item, std::function<void(Item)> onCollectCallBack, std::function<void()> refreshListCallback);
  void CollectItem_OnClick();

 private:
  Item item_;
  std::function<void(Item)> onCollectCallBack_;
  std::function<void()> refreshListCallback_;
};

}  // namespace Game
