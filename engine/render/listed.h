#pragma once

#include <span>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/scene/game_object.h"

namespace Engine {

// A component of a kind whose active ones are known without searching the scenes.
template <class T>
class Listed : public Component {
 public:
  static std::span<T* const> AllActive() { return *active_; }  // in the order in which they became active

 protected:
  void OnEnabled() override { active_->push_back(static_cast<T*>(this)); }
  void OnDisabled() override { std::erase(*active_, static_cast<T*>(this)); }

 private:
  static inline GameStatic<std::vector<T*>> active_;
};

}  // namespace Engine
