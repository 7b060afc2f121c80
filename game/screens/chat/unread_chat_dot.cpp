/*
 * Shows the dot if a message is already unread at creation, then follows the window's
 * UnreadChange. Without a window it stays hidden.
 */
#include "game/screens/chat/unread_chat_dot.h"

#include "game/screens/chat/chat_interface.h"

namespace Game {

void UnreadChatDot::OnCreated() {
  ChatInterface* window = FindChatWindow();
  Dot->SetActive(window && window->HasUnread());
  if (window) window->UnreadChange.Subscribe(*this, [this](bool isUnread) { Dot->SetActive(isUnread); });
}

}  // namespace Game
