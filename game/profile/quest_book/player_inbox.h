#pragma once

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/profile/profile_part.h"

namespace Game {

struct InboxMessageInstance;

struct SavedInbox {
  ProfilePart::List<InboxMessageInstance> InboxServerMessages;
  Items InboxInventoryMessages;  // items that wait for room

  void Keep(Item item);  // until there is room
};

// What was sent to the player, and what his inventories couldn't take.
class PlayerInbox : public ProfilePart, public SavedInbox {
 public:
  using ProfilePart::ProfilePart;

  Engine::Event<> OnNewInboxMessage;

  void AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message);
  void AddInboxInventoryMessages(Item item);
};

}  // namespace Game
