/*
 * Keeps the counts by instance ID in memory, reads them from the device's preferences at
 * construction, and writes them back only when Save is called.
 */
#include "game/network/store/taken_uses.h"

#include <utility>

#include "engine/device/preferences.h"
#include "engine/json/json.h"

namespace Game {

static constexpr std::string_view takenUsesKey = "TakenUses";

TakenUses::TakenUses() {
  const Engine::Json saved = Engine::ParseBeginningOfJson(Engine::Preferences::Text(takenUsesKey, "{}"));
  for (const auto& [instanceId, count] : saved.items()) {
    if (count.is_number_integer()) Add(instanceId, count);
  }
}

void TakenUses::Add(const std::string& instanceId, int count) {
  // Only counts above zero are kept: 3 and then -3 gives 0, and the entry goes.
  if ((uses_[instanceId] += count) <= 0) uses_.Remove(instanceId);
}

void TakenUses::KeepOnly(std::span<const Engine::Backend::ItemInstance> inventory) {
  // The map is emptied and refilled from the inventory, so counts of instances no longer in it are
  // lost.
  const Engine::OrderedMap<std::string, int> all = std::exchange(uses_, {});
  for (const Engine::Backend::ItemInstance& item : inventory)
    Add(item.ItemInstanceId, all.ValueOr(item.ItemInstanceId, 0));
}

void TakenUses::Save() const {
  Engine::Json saved = Engine::Json::object();
  for (const auto& [instanceId, count] : uses_) saved[instanceId] = count;
  Engine::Preferences::SetText(takenUsesKey, Engine::PrintJson(saved));
  Engine::Preferences::Save();
}

}  // namespace Game
