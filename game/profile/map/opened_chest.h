#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/vectors.h"

namespace Engine {
template <class Class>
class ClassDescription;
}

namespace Game {

class Inventory;

// As the player has left it, for when he comes back to its level.
struct OpenedChest {
  Engine::Vector3 Position{0, 0, 0};  // no two chests of a level stand on one spot
  std::shared_ptr<Inventory> Content;
  static void Describe(Engine::ClassDescription<OpenedChest>& about);
};

std::shared_ptr<Inventory> ContentOfChestAt(const std::vector<OpenedChest>& opened, Engine::Vector3 position);

// The chests at the places of events, which stay open. Whoever goes there anew, or is called by a friend, finds them as
// he has left them, until the event comes round again.
class EventChests {
 public:
  std::shared_ptr<Inventory> Find(const std::string& eventID, Engine::Vector3 position) const;
  void Keep(const std::string& eventID, Engine::Vector3 position, std::shared_ptr<Inventory> content);
  void FillAnewSince(const std::string& eventID, Engine::DateTime beginning);  // those opened before that

  static void Describe(Engine::ClassDescription<EventChests>& about);

  struct Event {
    std::string ID;
    Engine::DateTime FirstOpenedOn;
    std::vector<OpenedChest> Chests;
    static void Describe(Engine::ClassDescription<Event>& about);
  };

 private:
  std::vector<Event> events_;
};

}  // namespace Game
