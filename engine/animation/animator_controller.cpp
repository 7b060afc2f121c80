/*
 * Builds the graph that animators play and tells whether a transition in it may be taken. A
 * parameter's name is turned into its place in the list as soon as a state or transition mentions
 * it, so parameters must be declared first, and IsOpen later only reads numbers at those places.
 * Layers, states and transitions live in deques, so the references handed out, and those they keep
 * to one another, stay valid while more are added at the end.
 */
#include "engine/animation/animator_controller.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/text.h"

namespace Engine {

AnimatorTransition& AnimatorTransition::When(std::string_view flag) {
  const size_t place = controller_.RequireParameter(flag);
  // A trigger is tested like a bool, but its place is noted too, so that the layer that takes the
  // transition can report it as used.
  if (controller_.Parameters()[place].Type == AnimatorParameter::Kind::Trigger) triggers_.push_back(place);
  return Add(flag, Test::Above, 0);
}
AnimatorTransition& AnimatorTransition::Unless(std::string_view flag) {
  return Add(flag, Test::Equal, 0);
}
AnimatorTransition& AnimatorTransition::WhenAbove(std::string_view parameter, double value) {
  return Add(parameter, Test::Above, value);
}
AnimatorTransition& AnimatorTransition::WhenBelow(std::string_view parameter, double value) {
  return Add(parameter, Test::Below, value);
}
AnimatorTransition& AnimatorTransition::WhenEqual(std::string_view parameter, int32_t value) {
  return Add(parameter, Test::Equal, value);
}
AnimatorTransition& AnimatorTransition::AtEnd(double normalizedTime) {
  exitTime_ = normalizedTime;
  return *this;
}
AnimatorTransition& AnimatorTransition::Over(float seconds) {
  seconds_ = seconds;
  return *this;
}

AnimatorTransition& AnimatorTransition::Add(std::string_view parameter, Test test, double value) {
  conditions_.push_back({controller_.RequireParameter(parameter), test, value});
  return *this;
}

// The exit time has to be passed, not just reached: with 1, a progress of exactly 1 is still too
// early. Without exit time and conditions the transition is open at once, as all_of is true for an
// empty list.
bool AnimatorTransition::IsOpen(AnimatorValues values, double normalizedTime) const {
  if (exitTime_ && normalizedTime <= *exitTime_) return false;
  return std::ranges::all_of(conditions_, [values](const Condition& condition) {
    const double value = values[condition.parameter];
    if (condition.test == Test::Equal) return value == condition.value;
    return condition.test == Test::Above ? value > condition.value : value < condition.value;
  });
}

AnimatorState::AnimatorState(AnimatorController& controller, std::string name, size_t place, Motion motion)
    : controller_(controller), name_(std::move(name)), place_(place), motion_(std::move(motion)) {
  // Numbers start at 0 in each state, so the count ends as the number of weights that playing this
  // state takes.
  motion_.Join(controller, motionCount_);
}

AnimatorTransition& AnimatorState::GoesTo(const AnimatorState& other) {
  return transitions_.emplace_back(controller_, other);
}
AnimatorState& AnimatorState::SpeedBy(std::string_view parameter) {
  speedParameter_ = controller_.RequireParameter(parameter);
  return *this;
}

AnimatorState& AnimatorLayer::AddState(std::string name, Motion motion) {
  return states_.emplace_back(controller_, std::move(name), states_.size(), std::move(motion));
}

AnimatorTransition& AnimatorLayer::AnyGoesTo(const AnimatorState& state) {
  return fromAny_.emplace_back(controller_, state);
}

const AnimatorState* AnimatorLayer::FindState(std::string_view name) const {
  return FirstOrNone(states_, name, &AnimatorState::name_);
}

AnimatorLayer& AnimatorController::AddLayer(std::string name, std::vector<std::string> mask) {
  return layers_.emplace_back(*this, std::move(name), std::move(mask));
}

std::optional<size_t> AnimatorController::FindParameter(AnimatorParameterId id) const {
  const auto found = std::ranges::find(parameters_, id.Hash, &AnimatorParameter::NameHash);
  if (found == parameters_.end()) return std::nullopt;
  return found - parameters_.begin();
}

size_t AnimatorController::RequireParameter(std::string_view name) const {
  const std::optional<size_t> place = FindParameter(name);
  if (!place) throw std::invalid_argument(Format("The animator's parameter {0} was not declared.", name));
  return *place;
}

AnimatorController::Workbench& AnimatorController::Poses() const {
  // Made at the first call, from the channels known by then, and kept for all later calls.
  if (!poses_) poses_ = {PoseMix(Channels.All()), PoseMix(Channels.All())};
  return *poses_;
}

void AnimatorController::Add(Names names, AnimatorParameter::Kind type, double value) {
  for (const std::string_view name : names) {
    // Hashes are compared, not letters, so a new name whose hash equals an earlier one's is
    // refused as well. Names before it in the list stay declared.
    if (FindParameter(name)) {
      throw std::invalid_argument(Format("The animator's parameter {0} is declared twice.", name));
    }
    parameters_.push_back({std::string(name), AnimatorParameterId::HashOf(name), type, value});
  }
}

}  // namespace Engine
