/*
 * Puts server messages and waiting items into the inbox, then raises the event, so listeners
 * already find the new entry.
 */
#include "game/profile/player_profile_component.h"

namespace Game {

void PlayerProfileComponent::AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message) {
  InboxServerMessages.push_back(std::move(message));
  OnNewInboxMessage.Raise();
}

void PlayerProfileComponent::AddInboxInventoryMessages(Item item) {
  InboxInventoryMessages.push_back(std::move(item));
  OnNewInboxMessage.Raise();
}

}  // namespace Game
