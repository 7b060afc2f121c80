#pragma once

#include <optional>
#include <utility>

#include "engine/animation/animator_controller.h"

namespace Engine {

// What an animator has to tell others. It does so when all its layers have moved on, because they may call back in.
struct AnimatorNews {
  const AnimationEvent* Event = nullptr;  // either this, or a behaviour's hook
  StateBehaviour* Behaviour = nullptr;
  void (StateBehaviour::*Hook)(Animator&, const AnimatorStateInfo&) = nullptr;
  AnimatorStateInfo State{};
};

// Where one animator is in one layer of its controller.
class PlayingLayer {
 public:
  // What the layers of an animator have in common.
  struct Shared {
    std::span<const AnimationChannel> Channels;
    PoseMix& Sampled;  // the pose of the layer that was asked last
    std::vector<double> Values{};
    uint64_t Changed = 0;  // a bit for each value that has since the last step; see BitOf
    std::vector<size_t> UsedTriggers{};
    std::vector<AnimatorNews> News{};

    static uint64_t BitOf(size_t value) { return uint64_t(1) << value % 64; }
    void Set(size_t value, double to) {
      if (std::exchange(Values[value], to) != to) Changed |= BitOf(value);
    }
  };
  PlayingLayer(const AnimatorLayer& layer, size_t number, Shared& shared);

  std::vector<float> Mask;

  void Restart();
  void Enter(const AnimatorState& state, float fadeSeconds, double normalizedTime = 0);
  void Advance(float seconds);
  bool MovesAnything() const { return IsFading() || !current_.state->motion_.IsEmpty(); }
  const PoseMix& Sample();
  // While it shows nothing and tells nobody, only a change of one of these values gives it anything to do. Its time
  // may as well stand still.
  std::optional<uint64_t> RestsUntil() const;

  AnimatorStateInfo CurrentState() const { return InfoOf(current_); }
  bool IsFading() const { return fadeAge_ < fadeSeconds_; }

 private:
  struct Play {
    const AnimatorState* state = nullptr;
    double progress = 0;
    std::vector<float> weights;
    bool isNew = false;  // it has not moved yet
  };

  const AnimatorTransition* FindOpenTransition() const;
  void WatchTransitions();
  void TakeOpenTransition();
  void Advance(Play& play, float seconds);
  void EndFade();
  void AddTo(PoseMix& mix, const Play& play, float weight) const;
  float MultiplierOf(const AnimatorState& state) const;
  AnimatorStateInfo InfoOf(const Play& play) const;
  void Tell(const Play& play, decltype(AnimatorNews::Hook) hook);

  const AnimatorLayer& layer_;
  size_t number_;
  Shared& shared_;
  std::vector<std::vector<std::unique_ptr<StateBehaviour>>> behaviours_;  // by the places of the states
  Play current_;
  Play leaving_;
  // No transition opens until one of these values changes, or the state has played so far.
  uint64_t watched_ = 0;
  double watchedProgress_ = 0;
  bool isUntested_ = true;  // but a state that was just entered may find one open
  // A fade that interrupts another one starts from the pose that that one had reached, held still.
  bool fadesFromHeld_ = false;
  PoseMix held_;
  float fadeSeconds_ = 0;
  float fadeAge_ = 0;
};

}  // namespace Engine
