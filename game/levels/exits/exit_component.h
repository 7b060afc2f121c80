#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Engine {
class Template;
}

namespace Game {

// Lays a row of points along the box collider of its object: there the computer's characters leave the level.
class ExitComponent : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> prefab;  // of a point; without one they are empty objects
  float nbOfPointPerBorder = 20;
  bool axePositive = false;  // on which side of the border they lie
  float distanceToBorder = 0.05f;

  std::vector<Engine::Ref<Engine::GameObject>> PossibleExits() const { return possibleExits_; }

 private:
  void OnStarted() override;
  void Init();
  void AddPoint(std::string name, Engine::Vector3 position);

  std::vector<Engine::Ref<Engine::GameObject>> possibleExits_;
};

}  // namespace Game
