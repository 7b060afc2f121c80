#pragma once

#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"
#include "game/network/store/net_inbox.h"
#include "game/ui/lists/list_base.h"

namespace Game {

class InboxMenu;
class InboxMessageDetails;

// One tab of the inbox: a list, or else a word on why there is none.
class InboxPanel : public Engine::Component {
 public:
  Engine::Ref<ListBase> MessageList;
  Engine::Ref<Engine::TextLabel> listTitleTxt, EmptyTxt;
  Engine::Ref<Engine::GameObject> MainContent, EmptyContent;

  void Setup(InboxMenu& parentMenu);
  virtual void RefreshList() = 0;

 protected:
  void WriteTexts(std::string_view emptyKey) const;
  void ShowRows(size_t count) const;
  std::function<void()> RefreshCallBack();  // that may outlive the panel

  Engine::Ref<InboxMenu> parentMenu_;
};

// Messages of one kind, beside the selected one.
class InboxReadingPanel : public InboxPanel {
 public:
  Engine::Ref<Game::InboxMessageDetails> InboxMessageDetails;

  void RefreshList() override;  // the first is selected at the end of the frame

 protected:
  explicit InboxReadingPanel(InboxMessageType type) : type_(type) {}
  virtual void OnRead() {}

 private:
  void OnCreated() override;
  Engine::Task<> SelectFirst();
  void MessageList_ItemData(const ListEventData& row);
  void MessageList_ItemSelect(const ListEventData& row);
  void MessageList_ItemDeselect(const ListEventData& row);

  InboxMessageType type_;
  NetInbox::InboxMessages messageListData_;
};

class InboxMessagePanel final : public InboxReadingPanel {
 public:
  InboxMessagePanel() : InboxReadingPanel(InboxMessageType::Message) {}

 private:
  void OnRead() override;
};

class InboxRewardPanel final : public InboxReadingPanel {
 public:
  InboxRewardPanel() : InboxReadingPanel(InboxMessageType::Reward) {}
};

// What found no room in backpack and stash.
class InboxItemsPanel final : public InboxPanel {
 public:
  void RefreshList() override;
  void CollectClickCallBack(Item item);

 private:
  void OnCreated() override;
  void MessageList_ItemData(const ListEventData& row);
};

}  // namespace Game
