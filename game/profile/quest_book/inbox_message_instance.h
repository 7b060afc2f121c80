#pragma once

#include <string>

#include "engine/reflect/described.h"
#include "game/core/owned_things.h"

namespace Game {

// A message or a gift that came from the backend.
struct InboxMessageInstance {
  std::string Id = {};       // of the backend's item that brought it; a bundle has none
  std::string Subject = {};  // a localisation key, like the message
  std::string Message = {};
  bool IsRead = false;
  bool IsReward = false;  // it is shown among the rewards
  Items GiftItem = {};
  std::string ContainerItemId = {};  // in the catalogue, when the gift is what a container holds

  static void Describe(Engine::ClassDescription<InboxMessageInstance>& about);
};

}  // namespace Game
