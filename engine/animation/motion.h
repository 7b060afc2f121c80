#pragma once

#include <memory>
#include <optional>

#include "engine/animation/animator_parameters.h"
#include "engine/animation/pose_mix.h"

namespace Engine {

class AnimatorController;

// What a state plays: nothing, a clip, or a blend of motions by a parameter. The clips of a blend keep in step.
//
//   Motion::Blend("RelativeForwardSpeed", {{0, walk}, {2, run}})
class Motion {
 public:
  struct Choice;

  Motion() = default;
  Motion(AnimationClip clip);
  // The two choices next to the parameter's value are mixed. When it leaps, they are reached within those seconds,
  // and not by way of the choices between: so a parameter may as well be the number of a kind of weapon.
  static Motion Blend(std::string parameter, std::vector<Choice> choices, float followSeconds = 0.15f);

  // The rest is the animator's. It keeps a weight for each motion of a tree, at that motion's number.
  void Join(AnimatorController& controller, size_t& nextNumber);
  void Weigh(std::span<float> weights, AnimatorValues values, float seconds) const;
  bool IsEmpty() const { return !clip_ && choices_.empty(); }
  float Length(std::span<const float> weights) const;
  const AnimationClip* StrongestClip(std::span<const float> weights) const;
  void AddTo(PoseMix& mix, std::span<const float> weights, double progress, float weight) const;

 private:
  float WantedWeight(size_t choice, float value) const;

  size_t number_ = 0;
  std::shared_ptr<const AnimationClip> clip_;
  std::optional<SampledClip> samples_;
  std::vector<size_t> channelPlaces_;
  std::string parameter_;
  size_t parameterPlace_ = 0;
  std::vector<Choice> choices_;
  float followSeconds_ = 0;
};

struct Motion::Choice {
  float Value;
  Motion Plays;
};

}  // namespace Engine
