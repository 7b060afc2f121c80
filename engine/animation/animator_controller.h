#pragma once

#include <deque>
#include <functional>

#include "engine/animation/motion.h"
#include "engine/animation/state_behaviour.h"

namespace Engine {

class AnimatorState;

// The way to another state. It is taken as soon as all its conditions hold, also in the middle of another's fade.
class AnimatorTransition {
 public:
  AnimatorTransition(const AnimatorController& controller, const AnimatorState& to)
      : controller_(controller), to_(to) {}

  AnimatorTransition& When(std::string_view flag);  // a bool that is true, or a trigger, which is then used up
  AnimatorTransition& Unless(std::string_view flag);
  AnimatorTransition& WhenAbove(std::string_view parameter, double value);
  AnimatorTransition& WhenBelow(std::string_view parameter, double value);
  AnimatorTransition& WhenEqual(std::string_view parameter, int32_t value);
  AnimatorTransition& AtEnd(double normalizedTime = 1);  // not before the state has played so far
  AnimatorTransition& Over(float seconds);               // of the cross-fade: 0.15 unless this says otherwise

 private:
  friend class PlayingLayer;

  enum class Test { Equal, Above, Below };
  struct Condition {
    size_t parameter;
    Test test;
    double value;
  };
  AnimatorTransition& Add(std::string_view parameter, Test test, double value);
  bool IsOpen(AnimatorValues values, double normalizedTime) const;

  const AnimatorController& controller_;
  const AnimatorState& to_;
  std::vector<Condition> conditions_;
  std::vector<size_t> triggers_;
  std::optional<double> exitTime_;
  float seconds_ = 0.15f;
};

class AnimatorState {
 public:
  AnimatorState(AnimatorController& controller, std::string name, size_t place, Motion motion);
  AnimatorState(const AnimatorState&) = delete;

  AnimatorTransition& GoesTo(const AnimatorState& other);  // of the same layer; the first that is open is taken
  AnimatorState& SpeedBy(std::string_view parameter);      // it plays so many times as fast
  template <std::derived_from<StateBehaviour> Behaviour, class... Arguments>
  AnimatorState& With(Arguments... arguments) {
    behaviours_.push_back([=] { return std::make_unique<Behaviour>(arguments...); });
    hearsFrames_ |= HearsFrames<Behaviour>();
    return *this;
  }

 private:
  friend class AnimatorLayer;
  friend class PlayingLayer;

  template <class Behaviour>
  static constexpr bool HearsFrames() {
    using Hook = decltype(&StateBehaviour::OnStateFrame);
    if constexpr (requires { &Behaviour::OnStateFrame; }) {
      return !std::is_same_v<decltype(&Behaviour::OnStateFrame), Hook>;
    }
    return true;  // one that can't be reached from here was overridden
  }

  const AnimatorController& controller_;
  std::string name_;
  size_t place_;
  Motion motion_;
  size_t motionCount_ = 0;
  std::optional<size_t> speedParameter_;
  std::deque<AnimatorTransition> transitions_;
  std::vector<std::function<std::unique_ptr<StateBehaviour>()>> behaviours_;
  bool hearsFrames_ = false;  // one of them does
};

// States of which one plays at a time. A layer covers those below it where its clips have something to say.
class AnimatorLayer {
 public:
  AnimatorLayer(AnimatorController& controller, std::string name, std::vector<std::string> mask)
      : Name(std::move(name)), Mask(std::move(mask)), controller_(controller) {}
  AnimatorLayer(const AnimatorLayer&) = delete;

  const std::string Name;
  const std::vector<std::string> Mask;  // the parts that it may move, with all below them; none is all

  AnimatorState& AddState(std::string name, Motion motion = {});  // it begins in the first
  // Asked before the state's own. Only a trigger leads from a state to itself.
  AnimatorTransition& AnyGoesTo(const AnimatorState& state);
  const AnimatorState* FindState(std::string_view name) const;

 private:
  friend class PlayingLayer;

  AnimatorController& controller_;
  std::deque<AnimatorState> states_;
  std::deque<AnimatorTransition> fromAny_;
};

// What an animator plays, and when. Many animators share one. Parameters are declared before they are used; one that
// isn't throws std::invalid_argument there.
//
//   controller->AddBools({"Walking"});
//   AnimatorLayer& body = controller->AddLayer("Body");
//   AnimatorState& idle = body.AddState("Idle", idleClip);
//   AnimatorState& walk = body.AddState("Walk", walkClip);
//   idle.GoesTo(walk).When("Walking");
//   walk.GoesTo(idle).Unless("Walking").Over(0.25f);
class AnimatorController {
 public:
  AnimatorController() = default;
  AnimatorController(const AnimatorController&) = delete;

  using Names = std::initializer_list<std::string_view>;
  void AddFloats(Names names, float value = 0) { Add(names, AnimatorParameter::Kind::Float, value); }
  void AddIntegers(Names names, int32_t value = 0) { Add(names, AnimatorParameter::Kind::Integer, value); }
  void AddBools(Names names, bool value = false) { Add(names, AnimatorParameter::Kind::Bool, value ? 1 : 0); }
  void AddTriggers(Names names) { Add(names, AnimatorParameter::Kind::Trigger, 0); }
  AnimatorLayer& AddLayer(std::string name, std::vector<std::string> mask = {});

  std::span<const AnimatorParameter> Parameters() const { return parameters_; }
  std::optional<size_t> FindParameter(AnimatorParameterId id) const;
  size_t RequireParameter(std::string_view name) const;
  const std::deque<AnimatorLayer>& Layers() const { return layers_; }

  AnimationChannels Channels;  // of all its clips

  // Its animators have their turns one after another, and mix their poses in the same place: a crowd's own ones would
  // fill the processor's cache.
  struct Workbench {
    PoseMix Layer, Whole;
  };
  Workbench& Poses() const;

 private:
  void Add(Names names, AnimatorParameter::Kind type, double value);

  std::vector<AnimatorParameter> parameters_;
  std::deque<AnimatorLayer> layers_;
  mutable std::optional<Workbench> poses_;
};

}  // namespace Engine
