#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/scene/scene.h"

namespace Game {

// The icons of the effects that lie on a character, one for each picture.
class StatusIcons final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> GameplayEffectPrefab;  // has a MotionScaling, and a child "Picture"

  Engine::GameObject* AddOrFind(const std::string& iconPath);  // none for an empty address
  void Remove(const std::string& iconPath);

 private:
  std::map<std::string, Engine::Ref<Engine::GameObject>> iconStatusActive_;
};

}  // namespace Game
