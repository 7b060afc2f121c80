#pragma once

#include <string>

#include "engine/base/handle.h"
#include "engine/reflect/described.h"

namespace Game {

// Whatever the profile keeps for the player. Members are saved when their description says Saved().
class BaseProfileInstance : public virtual Engine::Referable {
 public:
  // Tells things of the same kind apart. It is made when somebody first asks for it, and saved from then on.
  const std::string& InstanceID() const;
  void SetInstanceID(std::string id) { instanceID_ = std::move(id); }

  static void Describe(Engine::ClassDescription<BaseProfileInstance>& about);

 private:
  mutable std::string instanceID_;
};

}  // namespace Game
