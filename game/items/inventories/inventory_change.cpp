#include "game/items/inventories/inventory_change.h"

#include "engine/base/log.h"

namespace Game {

Engine::GameStatic<InventoryChange*> InventoryChange::running_;

// What was done stays done, whatever a listener throws: whoever asked for it must not take it for refused.
static void Tell(const std::function<void()>& news) {
  try {
    news();
  } catch (...) {
    Engine::Log::Error("Somebody who heard of an item failed: {0}", Engine::CaughtErrorText());
  }
}

InventoryChange::InventoryChange() {
  if (!*running_) *running_ = this;
}

InventoryChange::~InventoryChange() {
  if (*running_ != this) return;
  *running_ = nullptr;  // listeners begin operations of their own
  for (const auto& news : news_) Tell(news);
}

void InventoryChange::Report(std::function<void()> news) {
  if (*running_) {
    (*running_)->news_.push_back(std::move(news));
  } else {
    Tell(news);
  }
}

}  // namespace Game
