/*
 * Keeps the tabs and the conversation of the chat window in step with the chat manager. What is
 * asked for goes into wantedChannel_; Redraw then rebuilds the tabs, settles on a selectedChannel_
 * that has one, empties the conversation and has the history refreshed. Messages and notices from
 * the manager pass through Queue, which drops those of other channels. What is typed goes to
 * selectedChannel_, which is empty while there is no connection.
 */
#include "game/screens/chat/chat_interface.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/input/input.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/chat_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

// A private conversation is called "<own identifier>:<the other's>".
static std::optional<std::string> PartnerIn(const std::string& channel) {
  // "a1:b2" gives "b2". A name without a colon has no partner, which marks the channel as public.
  const size_t colon = channel.find(':');
  return colon == std::string::npos ? std::nullopt : std::optional(channel.substr(colon + 1));
}

// Null without a hub, or when the hub's window is of another type.
ChatInterface* FindChatWindow() {
  const UIManager* hub = FindHub();
  return hub ? dynamic_cast<ChatInterface*>(hub->ChatInterface.Get()) : nullptr;
}

ChatInterface& ChatWindow() {
  return Existing(FindChatWindow());
}

void ChatInterface::OnCreated() {
  send_btn->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_Send"));
  send_btn->ButtonClickSnd = SoundUIData::SEND_MESSAGE_BUTTON_SND;
  ChatName->SetText(LocalizationManager::Localize("UI_Menu_Chat"));
  ChatSelector->IndexChange.Subscribe<&ChatInterface::OnSelectorChange>(*this);
  InputField->Changed.Subscribe(*this, [this](Text) { changeButtonState(); });
  // Submitting by key does what a click on the button does, sound included, and is refused while
  // the button is disabled. The field gets the focus back for the next message.
  InputField->Submitted.Subscribe(*this, [this](Text) {
    if (!send_btn->IsEnable()) return;
    PlayUISound(send_btn->ButtonClickSnd);
    SendBtn_OnClick();
    InputField->Focus();
  });
}

void ChatInterface::OnStarted() {
  // The window isn't open yet, so this makes no closing sound, but listeners still hear that it is
  // hidden.
  HideChatPanel();
  chatManager_ = FindChat();
  if (!chatManager_) return;
  ListenToTheChat();
  // The connection may have been made before anyone listened here, and then OnChatConnected won't
  // tell of it.
  if (chatManager_->IsConnected()) UpdateUI();
}

void ChatInterface::ListenToTheChat() {
  ChatManager& chat = *chatManager_;
  chat.OnChatConnected.Subscribe(*this, [this] {
    // The update comes first: its redraw empties the conversation and would wipe out the line
    // appended below.
    UpdateUI();
    Append(LocalizationManager::Localize("UI_Txt_ConnectedText"));
  });
  chat.OnChatDisconnected.Subscribe<&ChatInterface::Redraw>(*this);
  chat.OnChannelJoined.Subscribe(*this, [this](Text) { Redraw(); });
  chat.OnLeftChannel.Subscribe(*this, [this](Text) { Redraw(); });
  // The flag makes OnLateFrame redraw, which brings the tabs and the unread state up to date.
  // System messages don't set it.
  chat.OnPrivateMessageReceived.Subscribe(*this, [this](Text sender, Text message, Text) {
    isOutdated_ |= !ChatManager::IsSystemMessage(message, sender);
  });

  chat.OnMessageReceived.Subscribe(*this, [this](Text in, Text sender, Text text) { Queue({in, sender, text}); });
  // The last value marks a line from the history, which processNextMessage doesn't announce as
  // new.
  chat.OnMessageRefresh.Subscribe(*this, [this](Text in, Text sender, Text text) { Queue({in, sender, text, true}); });
  chat.OnUserJoinedChannel.Subscribe(
      *this, [this](Text in, Text user) { Queue({in, user, LocalizationManager::Localize("UI_Chat_HasJoined")}); });
  chat.OnUserLeftChannel.Subscribe(
      *this, [this](Text in, Text user) { Queue({in, user, LocalizationManager::Localize("UI_Chat_HasLeft")}); });
}

void ChatInterface::Connect() {
  if (ChatManager* chat = FindChat()) chat->ConnectChatClient();
}

void ChatInterface::UpdateUI() {
  // The channel has just been read from the profile, so there is nothing to save.
  ChangeChannel(Profile().People.CurrentChannel, /*save=*/false);
}

// Who has begun to write goes on where he was.
void ChatInterface::ShowChatPanel() {
  if (InputField->Text().empty()) wantedChannel_ = UnreadChannel().value_or(wantedChannel_);
  Open();
}

void ChatInterface::Open() {
  // Has to be set before Redraw, which notes the channel as read only while the window is open.
  inFullChat_ = true;
  takesUpWriting_ = Engine::Input::Platform() == Engine::PlatformKind::Desktop;
  // A limit of 0 counts as not yet set. It is filled in at the first opening for which the meta
  // data is there.
  if (InputField->CharacterLimit() == 0 && FindMetaData()) {
    InputField->SetCharacterLimit(MetaData().Presentation.GetChatInputLimit());
  }
  ChatPanelFull->SetActive(true);
  PlayUISound(SoundUIData::OPEN_CHAT_SND);
  Redraw();
  VisibilityChange.Raise(true);
}

void ChatInterface::HideChatPanel() {
  ChatPanelFull->SetActive(false);
  // The sound is for a window that was open; the event is raised in either case.
  if (std::exchange(inFullChat_, false)) PlayUISound(SoundUIData::CLOSE_MENU_SND);
  VisibilityChange.Raise(false);
}

void ChatInterface::ShowPrivateChat(Text playerId) {
  if (!chatManager_) return;
  // A new conversation may get its tab later. Its name waits in wantedChannel_ until a redraw
  // finds it. Open is called directly, because ShowChatPanel might turn to an unread channel
  // instead.
  wantedChannel_ = chatManager_->GetPrivateChannelName(playerId);
  if (!chatManager_->HasPrivateChatWith(playerId)) chatManager_->StartPrivateChat(playerId);
  Open();
}

void ChatInterface::changeButtonState() {
  // Blanks alone don't enable the button.
  send_btn->SetIsEnable(!selectedChannel_.empty() && !Engine::Trim(InputField->Text()).empty());
}

void ChatInterface::SendBtn_OnClick() {
  const std::string text = InputField->Text();
  // A selected channel also means that there is a chat manager, since RefreshTabs finds no tabs
  // without one.
  if (text.empty() || selectedChannel_.empty()) return;
  if (const auto partner = PartnerIn(selectedChannel_)) {
    chatManager_->SendPrivateMessage(*partner, text);
  } else {
    chatManager_->SendMessage(selectedChannel_, text);
  }
  InputField->SetText("");
}

void ChatInterface::OnSelectorChange(int index) {
  ChangeChannel(tabDataList_.at(static_cast<size_t>(index)), /*save=*/true);
}

void ChatInterface::ChangeChannel(std::string channelName, bool save) {
  wantedChannel_ = std::move(channelName);
  Redraw();
  // What is kept is the channel shown, which is the first tab if the wanted one has none. Without
  // any tab the earlier choice stays in the profile.
  if (selectedChannel_.empty()) return;
  chatManager_->CurrentChannel = selectedChannel_;
  if (!save) return;
  Profile().People.CurrentChannel = selectedChannel_;
  Profile().MarkProfileAsChanged();
}

// The order matters: the tabs decide the selected channel, the history is that channel's, and it
// is noted as read before listeners learn whether something is still unread.
void ChatInterface::Redraw() {
  RefreshTabs();
  RefreshChannelData();
  if (inFullChat_ && chatManager_) chatManager_->NoteAsRead(selectedChannel_);
  UnreadChange.Raise(HasUnread());
}

std::optional<std::string> ChatInterface::UnreadChannel() const {
  const auto hasTab = [this](Text channel) { return std::ranges::count(tabDataList_, channel) > 0; };
  if (!chatManager_) return std::nullopt;
  const std::deque<std::string>& unread = chatManager_->UnreadChannels();
  // Unread channels without a tab are passed over, as the window couldn't show them.
  const auto latest = std::ranges::find_if(unread, hasTab);
  return latest == unread.end() ? std::nullopt : std::optional(*latest);
}

// The choice goes by the channel's name: its place changes as others are joined and left.
void ChatInterface::RefreshTabs() {
  tabDataList_.clear();
  if (chatManager_ && chatManager_->IsConnected()) {
    for (const auto* channels : {chatManager_->PublicChannels(), chatManager_->PrivateChannels()}) {
      for (const auto& [name, channel] : *channels) tabDataList_.push_back(name);
    }
  }
  // With tabs A, B and C, a wanted C gives index 2. A wanted X gives index 0 and shows A, but
  // wantedChannel_ keeps X for a later redraw. With no tabs, begin equals end and must not be
  // dereferenced; the index is then 0.
  auto selected = std::ranges::find(tabDataList_, wantedChannel_);
  if (selected == tabDataList_.end()) selected = tabDataList_.begin();
  selectedChannel_ = tabDataList_.empty() ? "" : *selected;
  ChatSelector->Init(static_cast<int>(tabDataList_.size()), /*isLooping=*/true);
  ChatSelector->SelectedIndex = static_cast<int>(selected - tabDataList_.begin());
  changeButtonState();
}

// The lines that wait are in the history too, and would show twice.
void ChatInterface::RefreshChannelData() {
  messagesList_.clear();
  conversation_.clear();
  // Set even if no line follows, so that the emptied text is written too.
  hasConversationChanged_ = true;
  if (selectedChannel_.empty()) return ChatSelector->SetTitle(LocalizationManager::Localize("UI_Chat_NotConnected"));
  ChatSelector->SetTitle(ChannelName(selectedChannel_));
  chatManager_->RefreshHistory(selectedChannel_);
}

// A private channel is titled with its partner's name. Otherwise the part before the first
// underscore counts: "Trade_2" becomes "Trade" and is looked up as "UI_Chat_Trade". A name with a
// hyphen and no underscore is tried as a faction first, by its second part.
std::string ChatInterface::ChannelName(Text rawName) {
  if (const auto partner = PartnerIn(rawName)) {
    const auto known = PlayerDirectory().GetPlayerData(*partner);
    // A partner who isn't known yet has an empty name here; OnLookedUp sets the title again after
    // the lookup.
    return ShownName(known ? known->Name : "");
  }
  std::string name = rawName.substr(0, rawName.find('_'));
  if (name == rawName && rawName.find('-') != std::string::npos) {
    name = Engine::Split(rawName, '-')[1];
    if (const FactionData* faction = MetaData().WorldMap.GetFaction(name)) return faction->Name();
  }
  const std::string key = "UI_Chat_" + name;
  const std::string translated = LocalizationManager::Localize(key);
  // A key that comes back unchanged has no translation, and the bare name is shown.
  return translated == key ? name : translated;
}

}  // namespace Game
