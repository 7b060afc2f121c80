#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

// The four effects that go with one piece of a building's work: it starts, goes on, is ready, and is revealed. Each is
// made when it is first shown, and only switched from then on. The parent and the templates are its owner's members.
class EffectSequence {
 public:
  using Template = std::shared_ptr<const Engine::Template>;

  EffectSequence(const Engine::Ref<Engine::GameObject>& parent, const Template& start, const Template& loop,
                 const Template& ready, const Template& reveal)
      : parent_(parent), start_{start}, loop_{loop}, ready_{ready}, reveal_{reveal} {}

  bool Start();  // false when it has no effect for that
  void Loop();   // ends the start; nothing follows when the work is over already
  void Ready();
  void Reveal(bool showEffect);

 private:
  struct Effect {
    const Template& from;
    Engine::Ref<Engine::GameObject> made{};
  };
  void Show(Effect& effect);
  static void Hide(Effect& effect);

  const Engine::Ref<Engine::GameObject>& parent_;
  Effect start_, loop_, ready_, reveal_;
  bool isAtWork_ = false;
};

}  // namespace Game
