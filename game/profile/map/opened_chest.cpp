/*
 * Remembers what is left in opened chests, which are told apart by where they stand. For events
 * there is one entry per event ID: Keep adds to it, Find searches it and FillAnewSince drops it
 * when the event begins again.
 */
#include "game/profile/map/opened_chest.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/items/inventories/inventory.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

static const Engine::Described<OpenedChest> openedChestClass("Game.OpenedChest");
static const Engine::Described<EventChests> eventChestsClass("Game.EventChests");
static const Engine::Described<EventChests::Event> chestsOfEventClass("Game.ChestsOfEvent");

void OpenedChest::Describe(Engine::ClassDescription<OpenedChest>& about) {
  about.Field<&OpenedChest::Position>("Position");
  about.Field<&OpenedChest::Content>("Content");
}

void EventChests::Describe(Engine::ClassDescription<EventChests>& about) {
  about.Field<&EventChests::events_>("Events").Saved();
}

void EventChests::Event::Describe(Engine::ClassDescription<Event>& about) {
  about.Field<&Event::ID>("ID");
  about.Field<&Event::FirstOpenedOn>("FirstOpenedOn");
  about.Field<&Event::Chests>("Chests");
}

std::shared_ptr<Inventory> ContentOfChestAt(const std::vector<OpenedChest>& opened, Engine::Vector3 position) {
  constexpr float sameSpot = 0.1f;
  // The spot needn't match exactly: a chest 0.05 away is the same one, another 0.2 away is not.
  // The first match wins.
  const auto found = std::ranges::find_if(
      opened, [&](const OpenedChest& chest) { return glm::distance(chest.Position, position) < sameSpot; });
  return found == opened.end() ? nullptr : found->Content;
}

std::shared_ptr<Inventory> EventChests::Find(const std::string& eventID, Engine::Vector3 position) const {
  const Event* event = Engine::FirstOrNone(events_, eventID, &Event::ID);
  return event ? ContentOfChestAt(event->Chests, position) : nullptr;
}

void EventChests::Keep(const std::string& eventID, Engine::Vector3 position, std::shared_ptr<Inventory> content) {
  Event* event = Engine::FirstOrNone(events_, eventID, &Event::ID);
  // The time is set with the event's first chest only; later chests don't move it, and
  // FillAnewSince goes by it.
  if (!event) event = &events_.emplace_back(eventID, ServerClock::GetServerTime());
  event->Chests.push_back({position, std::move(content)});
}

void EventChests::FillAnewSince(const std::string& eventID, Engine::DateTime beginning) {
  // The whole entry goes, with all its chests. One first opened exactly at the beginning stays.
  std::erase_if(events_, [&](const Event& event) { return event.ID == eventID && event.FirstOpenedOn < beginning; });
}

}  // namespace Game
