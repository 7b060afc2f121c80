#pragma once

#include "server/backend/call.h"

// The items of the call's player. What isn't in the catalogue, or isn't his, is refused.
namespace Server {

// The item's own instance, then those of a bundle's contents. A bundle's currencies are credited.
std::vector<Backend::ItemInstance> Grant(Call& call, const std::string& itemId, int32_t uses = 1);
std::optional<Backend::ItemInstance> FindItem(Call& call, const std::string& instanceId);
bool Owns(Call& call, const std::string& itemId);
bool OwnedUntil(Call& call, const std::string& itemId, Engine::DateTime end);  // it has ended, or will, just then
int32_t AddUses(Call& call, const std::string& instanceId, int32_t uses);      // or takes them; answers what is left
void SetItemLevel(Call& call, const std::string& instanceId, int32_t level);
std::string TakeAway(Call& call, const std::string& instanceId);  // answers its item id
void TakeAwayAll(Call& call, const std::string& itemId);

}  // namespace Server
