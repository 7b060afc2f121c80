#pragma once

#include "engine/scene/component.h"

namespace Game {

// Says that the line is broken, for as long as nothing comes from the level's host, or from any friend there.
class LineNotice final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Words;

 private:
  void OnLateFrame() override;
};

}  // namespace Game
