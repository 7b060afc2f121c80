#pragma once

#include <string>

#include "content/kit/palette.h"
#include "engine/scene/component.h"

namespace Game {
struct DamageReceivedEventArgs;
}

namespace Game::Props {

// What a prop is made of.
struct Stuff {
  const char* Sound;  // what follows "Play_hit_" and "Play_break_"
  Kit::Shades Chips;
  std::optional<Kit::Shades> Crown{};  // of a tree: it sheds that, and topples in place of crumbling
};

// On a look: answers the hits that its parent takes.
class StruckLook final : public Engine::Component {
 public:
  Props::Stuff Stuff{"wood", Kit::Palette::logs};
  float Height = 1;

 private:
  void OnStarted() override;
  void OnHit(const DamageReceivedEventArgs& hit);
  void OnDeath(const DamageReceivedEventArgs& hit);
  Engine::Routine Shudder(Engine::Vector3 push);
  Engine::Vector3 PushOf(const DamageReceivedEventArgs& hit) const;
  void AddFall(Engine::GameObject& remains) const;

  Engine::Quaternion atRest_ = Engine::noRotation;
};

}  // namespace Game::Props
