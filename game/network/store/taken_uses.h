#pragma once

#include <span>
#include <string>

#include "engine/online/backend/records.h"

namespace Game {

// How many uses of the backend's instances are in the profile already, and not yet consumed there. The device keeps
// this, so that a game that ends between the two steps isn't granted them again.
class TakenUses {
 public:
  TakenUses();

  int Of(const std::string& instanceId) const { return uses_.ValueOr(instanceId, 0); }
  void Add(const std::string& instanceId, int count);  // a negative one for what is consumed
  void KeepOnly(std::span<const Engine::Backend::ItemInstance> inventory);
  void Save() const;

 private:
  Engine::OrderedMap<std::string, int> uses_;
};

}  // namespace Game
