// Lines are shown in the order in which they arrive, each as soon as its sender has a name.
#include <algorithm>

#include "engine/async/waits.h"
#include "engine/base/newest.h"
#include "engine/base/text.h"
#include "engine/input/input.h"
#include "engine/ui/text/rich_text.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_details_request.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/chat_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/chat/chat_interface.h"

namespace Game {

// With a line break a player could put words into another's mouth.
static std::string OnOneLine(std::string text) {
  std::ranges::replace_if(text, [](unsigned char byte) { return byte < ' '; }, ' ');
  return text;
}

void ChatInterface::Queue(UI::ChatMessage line) {
  if (line.Channel != selectedChannel_) return;
  if (line.SenderID == ChatManager::senderOfNotices) return;  // who comes and goes is told by events of their own, too
  if (line.Message == ChatManager::openingOfPrivateChat) {
    line.Message = LocalizationManager::Localize("UI_Chat_OpensPrivateChat");
  }
  // One who was found without a name may have chosen it since.
  if (PlayerDirectory().GetPlayerData(line.SenderID) && sendersLookedUp_.erase(line.SenderID) > 0) {
    sendersAskedFor_.erase(line.SenderID);
  }
  Engine::AddToNewest(mostLines, messagesList_, std::move(line));
  processNextMessage();
}

void ChatInterface::processNextMessage() {
  while (!messagesList_.empty()) {
    const UI::ChatMessage line = messagesList_.front();
    const std::optional<std::string> name = NameOf(line.SenderID);
    if (!name) {
      if (sendersAskedFor_.insert(line.SenderID).second) MoreAsync::FireAndForgetTask(LookUp(line.SenderID));
      return;
    }
    messagesList_.pop_front();
    if (!line.FromRefresh) DispatchNewUserMessage.Raise(line.SenderID, *name, line.Message);
    addUserMessage(line, *name);
  }
}

std::optional<std::string> ChatInterface::NameOf(Text senderId) const {
  if (senderId == Net().Connection.BackendID()) return ShownName(Profile().Identity.PlayerName());
  const auto known = PlayerDirectory().GetPlayerData(senderId);
  const std::string name = known ? known->Name : "";
  return name.empty() && !sendersLookedUp_.contains(senderId) ? std::nullopt : std::optional(ShownName(name));
}

Engine::Task<> ChatInterface::LookUp(std::string senderId) {
  const auto request = std::make_shared<PlayerDetailsRequest>(senderId);
  request->OnSuccess = [self = Engine::Ref(this)](PlayerDetailsRequest& answered) {
    if (self) self->OnLookedUp(answered.PlayerID);
  };
  request->ExecuteRequest();
  co_await Engine::RealSeconds{lookUpSeconds};
  OnLookedUp(senderId);
}

void ChatInterface::OnLookedUp(Text senderId) {
  sendersLookedUp_.insert(senderId);
  if (!selectedChannel_.empty()) ChatSelector->SetTitle(ChannelName(selectedChannel_));
  processNextMessage();
}

void ChatInterface::addUserMessage(const UI::ChatMessage& line, Text name) {
  using Engine::RichText;
  const std::string who = OnOneLine(name), what = OnOneLine(line.Message);
  const bool isOwn = line.SenderID == Net().Connection.BackendID();
  Append(RichText::Colored("<b>" + RichText::Literal(who) + "</b>", isOwn ? OwnNameColor : OtherNameColor) + " : " +
         RichText::Literal(what));
  lastMessage_ = "\n" + who + " : " + what;
  OnMessageShown.Raise(lastMessage_);
}

void ChatInterface::Append(std::string markedUpLine) {
  Engine::AddToNewest(mostLines, conversation_, std::move(markedUpLine));
  hasConversationChanged_ = true;
}

// Who has keys writes at once, and gives no commands: from the next frame on, or the key that has opened the window
// would be his first letter.
void ChatInterface::OnLateFrame() {
  if (std::exchange(takesUpWriting_, false)) InputField->Focus();
  if (inFullChat_ && Engine::Input::Key(Engine::KeyCode::Escape).WasPressed) HideChatPanel();
  if (std::exchange(isOutdated_, false)) Redraw();
  if (inFullChat_ && std::exchange(hasConversationChanged_, false)) WriteConversation();
}

void ChatInterface::WriteConversation() {
  ChatContentTxt->SetText(Engine::Join(conversation_, "\n"));
  NothingSaid->SetActive(conversation_.empty() && !selectedChannel_.empty());
  if (!ConversationView->IsDragging()) ConversationView->SetNormalizedPosition(Engine::Vertical, 0);
}

}  // namespace Game
