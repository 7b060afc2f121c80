/*
 * Plays a tree of clips and blends without keeping any playing state in it, so that many animators
 * can share one. Join numbers the motions and looks up their channels and parameters, and must
 * come before the rest. The caller then keeps one weight for each number: Weigh moves these
 * towards the parameter's value, and Length, StrongestClip and AddTo read them.
 */
#include "engine/animation/motion.h"

#include <algorithm>

#include "engine/animation/animator_controller.h"

namespace Engine {

// With a length of 1, the progress of a state without motion counts seconds at normal speed, and
// dividing by the length stays possible.
static constexpr float lengthOfNoMotion = 1;

Motion::Motion(AnimationClip clip) : clip_(std::make_shared<AnimationClip>(std::move(clip))) {}

Motion Motion::Blend(std::string parameter, std::vector<Choice> choices, float followSeconds) {
  Motion blend;
  blend.parameter_ = std::move(parameter);
  blend.choices_ = std::move(choices);
  blend.followSeconds_ = followSeconds;
  std::ranges::sort(blend.choices_, {}, &Choice::Value);
  // Sorting has put equal values side by side. WantedWeight needs the order to find neighbours,
  // and would divide by 0 between two equal ones.
  if (std::ranges::adjacent_find(blend.choices_, {}, &Choice::Value) != blend.choices_.end()) {
    throw std::invalid_argument("Two choices of the blend by " + blend.parameter_ + " have the same value.");
  }
  return blend;
}

void Motion::Join(AnimatorController& controller, size_t& nextNumber) {
  // A motion takes its number before its choices do: a blend of two clips is 0, its clips 1 and 2.
  number_ = nextNumber++;
  if (clip_) {
    samples_.emplace(clip_);
    channelPlaces_ = controller.Channels.Add(*clip_);
  }
  if (!choices_.empty()) parameterPlace_ = controller.RequireParameter(parameter_);
  for (Choice& choice : choices_) choice.Plays.Join(controller, nextNumber);
}

float Motion::WantedWeight(size_t choice, float value) const {
  const float own = choices_[choice].Value;
  const bool isOutermost = value < own ? choice == 0 : choice + 1 == choices_.size();
  if (isOutermost) return 1;
  const float neighbour = choices_[value < own ? choice - 1 : choice + 1].Value;
  // With choices at 0, 2 and 5 and a value of 0.5, the first gets (0.5 - 2) / (0 - 2) = 0.75, the
  // second 0.25, and the third falls below 0 and is held there.
  return std::max(0.0f, (value - neighbour) / (own - neighbour));
}

// All weights go the same part of their ways, so that they still add up to 1.
void Motion::Weigh(std::span<float> weights, AnimatorValues values, float seconds) const {
  if (choices_.empty()) return;
  const auto value = static_cast<float>(values[parameterPlace_]);
  float longestWay = 0;
  for (size_t choice = 0; choice < choices_.size(); ++choice) {
    longestWay = std::max(longestWay, std::abs(WantedWeight(choice, value) - weights[choices_[choice].Plays.number_]));
  }
  // A full swap at 0.15 seconds, in steps of 0.05, goes 1/3 of the way, then 1/2 of the rest, then
  // all of it, so the speed is even. When nothing has to move, the comparison holds and 0 is not
  // divided by 0.
  const float part = seconds >= longestWay * followSeconds_ ? 1 : seconds / (longestWay * followSeconds_);
  for (size_t choice = 0; choice < choices_.size(); ++choice) {
    const Motion& motion = choices_[choice].Plays;
    weights[motion.number_] = glm::mix(weights[motion.number_], WantedWeight(choice, value), part);
    // Choices without weight are followed too, so a nested blend is up to date when it comes in.
    motion.Weigh(weights, values, seconds);
  }
}

float Motion::Length(std::span<const float> weights) const {
  if (choices_.empty()) return clip_ ? clip_->Length() : lengthOfNoMotion;
  float length = 0;
  for (const auto& [value, motion] : choices_) {
    if (weights[motion.number_] > 0) length += weights[motion.number_] * motion.Length(weights);
  }
  return length;
}

const AnimationClip* Motion::StrongestClip(std::span<const float> weights) const {
  if (choices_.empty()) return clip_.get();
  const auto weightOf = [weights](const Choice& choice) { return weights[choice.Plays.number_]; };
  // Of equally strong choices the one with the lowest value wins.
  return std::ranges::max_element(choices_, {}, weightOf)->Plays.StrongestClip(weights);
}

void Motion::AddTo(PoseMix& mix, std::span<const float> weights, double progress, float weight) const {
  if (weight <= 0) return;
  if (samples_) mix.Add(samples_->At(progress), channelPlaces_, weight);
  for (const auto& [value, motion] : choices_) {
    if (weights[motion.number_] > 0) motion.AddTo(mix, weights, progress, weight * weights[motion.number_]);
  }
}

}  // namespace Engine
