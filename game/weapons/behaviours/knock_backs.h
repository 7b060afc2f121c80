#pragma once

#include <vector>

#include "engine/base/handle.h"
#include "engine/base/vectors.h"

namespace Game {

class CharacterComponent;

struct KnockBackObject {
  Engine::Ref<CharacterComponent> target;
  float distanceToGo = 0;
  Engine::Vector3 directionToGo{0, 0, 0};
  float currentDistance = 0;
};

// The characters that a weapon is pushing away, fast at first. The push grows with the square of its distance.
class KnockBacks {
 public:
  bool IsEmpty() const { return knockBacks_.empty(); }
  void Add(KnockBackObject knockBack) { knockBacks_.push_back(std::move(knockBack)); }
  void Perform(float totalSteps);  // one of the steps

 private:
  std::vector<KnockBackObject> knockBacks_;
};

}  // namespace Game
