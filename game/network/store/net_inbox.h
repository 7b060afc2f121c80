#pragma once

#include "game/core/owned_things.h"
#include "game/network/client/net_area.h"

namespace Game {

struct InboxMessageInstance;
class NetCatalog;
class NetInventory;

GAME_ENUM(InboxMessageType, All, Reward, Message)

// Opens what the backend has sent to the player's inbox. The profile keeps the messages.
class NetInbox : public NetArea {
 public:
  NetInbox(NetConnection& connection, NetCatalog& catalog, NetInventory& inventory)
      : NetArea(connection), catalog_(catalog), inventory_(inventory) {}

  struct InboxClaim {
    bool IsAdded = false;  // to backpack and stash; else the items wait in the inbox
    Game::Items Items{};
  };

  using InboxMessages = std::vector<std::shared_ptr<InboxMessageInstance>>;

  // All is the profile's own list, the others are as of this call. It also looks for new ones.
  const InboxMessages& GetInboxMessages(InboxMessageType type);
  ptrdiff_t CountWaiting(InboxMessageType type) const;  // unread, or with a gift that can be taken
  Items& GetInboxItemsMessages() const;                 // the profile's own list
  Items GetInboxMessageGifts(const InboxMessageInstance& message) const;

  // Takes the gifts and removes the message. Without a catalogue, one with a container stays as it is.
  InboxClaim AddInboxItemToStash(std::shared_ptr<InboxMessageInstance> message);
  bool AddInventoryInboxItemToStash(Item item);  // false when there is still no room

 private:
  NetCatalog& catalog_;
  NetInventory& inventory_;
  InboxMessages rewardMessages_;
  InboxMessages plainMessages_;
};

}  // namespace Game
