#pragma once

#include <deque>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/network/social/chat_message.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/hub/hub_widgets.h"

namespace Game {

class ChatManager;

// The chat window, which belongs to the hub. It shows one channel at a time, and what is typed goes to that one.
class ChatInterface final : public Engine::Component, public IChatWindow {
 public:
  using Text = const std::string&;
  static constexpr double lookUpSeconds = 10;  // for which lines wait for the name of a sender

  Engine::Ref<Engine::GameObject> ChatPanelFull;
  Engine::Ref<UiSelector> ChatSelector;
  Engine::Ref<Engine::TextLabel> ChatName, ChatContentTxt;
  Engine::Ref<Engine::ScrollView> ConversationView;
  Engine::Ref<Engine::GameObject> NothingSaid;
  Engine::Ref<Engine::InputField> InputField;
  Engine::Ref<ActionButton> send_btn;
  Engine::Color OwnNameColor, OtherNameColor;

  Engine::Event<Text> OnMessageShown;  // the line as plain text, behind a line break
  const std::string& LastMessage() const { return lastMessage_; }

  void Connect() override;
  bool InFullChat() const override { return inFullChat_; }
  bool IsWriting() const override { return InputField->HasFocus() && !InputField->Text().empty(); }
  void ShowChatPanel() override;
  void HideChatPanel() override;
  void ShowPrivateChat(Text playerId);  // begins the conversation, unless there is one
  Engine::Event<bool> UnreadChange;     // whether a private message waits, where the window opens then
  bool HasUnread() const { return UnreadChannel().has_value(); }

  void SendBtn_OnClick();
  void OnSelectorChange(int index);

 private:
  static constexpr size_t mostLines = 100;

  void OnCreated() override;
  void OnStarted() override;
  void OnLateFrame() override;
  void ListenToTheChat();
  void UpdateUI();
  void Open();
  void changeButtonState();

  // Channels
  void ChangeChannel(std::string channelName, bool save);
  void RefreshTabs();
  void RefreshChannelData();
  void Redraw();
  std::optional<std::string> UnreadChannel() const;  // the latest that has a tab
  static std::string ChannelName(Text rawName);

  // Lines: chat_interface_lines.cpp
  void Queue(UI::ChatMessage line);
  void processNextMessage();
  std::optional<std::string> NameOf(Text senderId) const;  // none for one who must be looked up
  Engine::Task<> LookUp(std::string senderId);
  void OnLookedUp(Text senderId);
  void addUserMessage(const UI::ChatMessage& line, Text name);
  void Append(std::string markedUpLine);
  void WriteConversation();

  Engine::Ref<ChatManager> chatManager_;
  bool inFullChat_ = false;
  bool takesUpWriting_ = false;
  bool isOutdated_ = false;               // until the frame's end: many private messages may come at once
  std::vector<std::string> tabDataList_;  // the channels' names
  std::string wantedChannel_;             // shown from the moment at which it has a tab
  std::string selectedChannel_;

  std::deque<UI::ChatMessage> messagesList_;  // they wait, the oldest first
  std::set<std::string> sendersAskedFor_, sendersLookedUp_;
  std::vector<std::string> conversation_;
  bool hasConversationChanged_ = false;
  std::string lastMessage_;
};

ChatInterface* FindChatWindow();  // that of the hub
ChatInterface& ChatWindow();

}  // namespace Game
