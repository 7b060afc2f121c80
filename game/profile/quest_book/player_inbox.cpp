#include "game/profile/quest_book/player_inbox.h"

#include "engine/base/find.h"
#include "game/items/currency_items.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// The stores of a currency may be full for good, and each reward brings some: all of it waits as one.
void SavedInbox::Keep(Item item) {
  const auto waiting =
      IsCurrency(*item) ? Engine::FirstOrNone(InboxInventoryMessages, item->ID(), &UsableItemInstance::ID) : nullptr;
  if (!waiting || !waiting->AddQuantity(item->Quantity())) InboxInventoryMessages.push_back(std::move(item));
}

void PlayerInbox::AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message) {
  InboxServerMessages.push_back(std::move(message));
  OnNewInboxMessage.Raise();
}

void PlayerInbox::AddInboxInventoryMessages(Item item) {
  Keep(item->Clone(-1));  // whoever has granted it still tells of it
  OnNewInboxMessage.Raise();
}

}  // namespace Game
