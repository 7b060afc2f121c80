#include "game/profile/quest_book/player_inbox.h"

namespace Game {

void PlayerInbox::AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message) {
  InboxServerMessages.push_back(std::move(message));
  OnNewInboxMessage.Raise();
}

void PlayerInbox::AddInboxInventoryMessages(Item item) {
  InboxInventoryMessages.push_back(std::move(item));
  OnNewInboxMessage.Raise();
}

}  // namespace Game
