/*
 * Plays one layer of a controller for one animator: it takes transitions, moves the current and
 * the leaving state on, and mixes their pose. Enter makes the current state the leaving one and
 * starts the fade; Advance carries both along until EndFade lets the old one go. Behaviours and
 * events are not called from here but queued in the shared news. The parameter values, the changed
 * bits and the mix that Sample fills are shared with the animator's other layers.
 */
#include "engine/animation/playing_layer.h"

#include <limits>

namespace Engine {

static constexpr float allTheTimeItTakes = std::numeric_limits<float>::infinity();

PlayingLayer::PlayingLayer(const AnimatorLayer& layer, size_t number, Shared& shared)
    : layer_(layer), number_(number), shared_(shared), held_(shared.Channels) {
  if (layer.states_.empty()) throw std::invalid_argument("The animator's layer " + layer.Name + " has no state.");
  size_t mostMotions = 0;
  for (const AnimatorState& state : layer.states_) {
    mostMotions = std::max(mostMotions, state.motionCount_);
    auto& behaviours = behaviours_.emplace_back();
    for (const auto& make : state.behaviours_) behaviours.push_back(make());
  }
  // Both have room for the state with the most motions, because they are swapped and must fit any
  // state.
  current_.weights.resize(mostMotions);
  leaving_.weights.resize(mostMotions);
  Restart();
}

void PlayingLayer::Restart() {
  // Cleared first, so that the states given up here queue no OnStateExit.
  current_.state = leaving_.state = nullptr;
  Enter(layer_.states_.front(), 0);
}

void PlayingLayer::Enter(const AnimatorState& state, float fadeSeconds, double normalizedTime) {
  const bool interrupts = IsFading() && fadeSeconds > 0;
  // The pose must be taken before EndFade, which drops the leaving state and the fade's times that
  // Sample needs.
  if (interrupts) held_ = Sample();
  EndFade();
  std::swap(leaving_, current_);
  fadesFromHeld_ = interrupts;
  fadeSeconds_ = fadeSeconds;
  // Without a fade the state just left ends here, so its exit is queued before the new state's
  // entry.
  if (!IsFading()) EndFade();

  current_.state = &state;
  current_.progress = normalizedTime;
  current_.isNew = isUntested_ = true;
  WatchTransitions();
  // The weights are left over from another state, so they jump to their goals. Tell needs them, as
  // it reports the state's length.
  state.motion_.Weigh(current_.weights, shared_.Values, allTheTimeItTakes);
  Tell(current_, &StateBehaviour::OnStateEnter);
}

void PlayingLayer::EndFade() {
  if (leaving_.state) Tell(leaving_, &StateBehaviour::OnStateExit);
  leaving_.state = nullptr;
  fadeSeconds_ = fadeAge_ = 0;
}

void PlayingLayer::Advance(float seconds) {
  // Transitions come first, so that a state entered now already moves in this step. It gets no
  // OnStateFrame until the next one.
  TakeOpenTransition();
  if (!current_.isNew && current_.state->hearsFrames_) Tell(current_, &StateBehaviour::OnStateFrame);
  if (leaving_.state && !fadesFromHeld_) Advance(leaving_, seconds);
  Advance(current_, seconds);
  fadeAge_ += seconds;
  if (!IsFading()) EndFade();
}

const AnimatorTransition* PlayingLayer::FindOpenTransition() const {
  for (const AnimatorTransition& transition : layer_.fromAny_) {
    // Without this, a condition that stays true would enter the same state again and again.
    const bool wouldRepeat = &transition.to_ == current_.state && transition.triggers_.empty();
    if (!wouldRepeat && transition.IsOpen(shared_.Values, current_.progress)) return &transition;
  }
  for (const AnimatorTransition& transition : current_.state->transitions_) {
    if (transition.IsOpen(shared_.Values, current_.progress)) return &transition;
  }
  return nullptr;
}

void PlayingLayer::WatchTransitions() {
  watched_ = 0;
  watchedProgress_ = allTheTimeItTakes;
  for (const auto* transitions : {&layer_.fromAny_, &current_.state->transitions_}) {
    for (const AnimatorTransition& transition : *transitions) {
      for (const auto& condition : transition.conditions_) watched_ |= Shared::BitOf(condition.parameter);
      if (transition.exitTime_) watchedProgress_ = std::min(watchedProgress_, *transition.exitTime_);
    }
  }
}

void PlayingLayer::TakeOpenTransition() {
  // Places 64 apart share a bit, which at worst causes a needless test. Once the earliest exit
  // time is passed, the test runs in each step, since other conditions may still be closed.
  if (!isUntested_ && !(shared_.Changed & watched_) && current_.progress <= watchedProgress_) return;
  // Cleared before Enter, which sets it again for the new state. So one step takes at most one
  // transition.
  isUntested_ = false;
  const AnimatorTransition* transition = FindOpenTransition();
  if (!transition) return;
  for (const size_t trigger : transition->triggers_) shared_.UsedTriggers.push_back(trigger);
  Enter(transition->to_, transition->seconds_);
}

std::optional<uint64_t> PlayingLayer::RestsUntil() const {
  const AnimatorState& state = *current_.state;
  const bool isIdle = !leaving_.state && state.motion_.IsEmpty() && !state.hearsFrames_;
  // A state with an exit time can't rest, because its progress has to go on to reach it.
  return isIdle && !isUntested_ && watchedProgress_ == allTheTimeItTakes ? std::optional(watched_) : std::nullopt;
}

// Of a blend only the strongest clip sends its events, and a loop that fades out sends none: one step, one sound.
void PlayingLayer::Advance(Play& play, float seconds) {
  const AnimatorState& state = *play.state;
  // A new state jumps to its weights once more, as parameters may have changed since it was
  // entered.
  state.motion_.Weigh(play.weights, shared_.Values, std::exchange(play.isNew, false) ? allTheTimeItTakes : seconds);
  const double before = play.progress;
  // Progress counts whole lengths: 0.1 seconds at double speed in a motion of 0.5 seconds adds
  // 0.4.
  play.progress += seconds * MultiplierOf(state) / state.motion_.Length(play.weights);

  const AnimationClip* clip = state.motion_.StrongestClip(play.weights);
  if (!clip || (clip->IsLooping() && &play == &leaving_)) return;
  clip->ForEachEvent(before, play.progress,
                     [this](const AnimationEvent& event) { shared_.News.push_back({.Event = &event}); });
}

const PoseMix& PlayingLayer::Sample() {
  // A quarter into a fade, the new state has a weight of about 0.16 and the old pose about 0.84.
  const float entered = IsFading() ? glm::smoothstep(0.0f, fadeSeconds_, fadeAge_) : 1;
  PoseMix& mix = shared_.Sampled;
  mix.Clear();
  if (IsFading() && fadesFromHeld_) {
    mix.Add(held_, 1 - entered);
  } else if (IsFading()) {
    AddTo(mix, leaving_, 1 - entered);
  }
  AddTo(mix, current_, entered);
  return mix;
}

void PlayingLayer::AddTo(PoseMix& mix, const Play& play, float weight) const {
  play.state->motion_.AddTo(mix, play.weights, play.progress, weight);
}

float PlayingLayer::MultiplierOf(const AnimatorState& state) const {
  return state.speedParameter_ ? static_cast<float>(shared_.Values[*state.speedParameter_]) : 1;
}

AnimatorStateInfo PlayingLayer::InfoOf(const Play& play) const {
  const AnimatorState& state = *play.state;
  const float speed = std::abs(MultiplierOf(state));
  // At speed 0 the length is that of normal speed, which avoids dividing by 0. Playing backwards
  // gives a positive length too.
  const float length = state.motion_.Length(play.weights) / (speed > 0 ? speed : 1);
  return {state.name_, play.progress, length, MultiplierOf(state), number_};
}

void PlayingLayer::Tell(const Play& play, decltype(AnimatorNews::Hook) hook) {
  for (const auto& behaviour : behaviours_[play.state->place_]) {
    // The state's information is taken now, since the layer may have moved on when the hook is
    // called.
    shared_.News.push_back({.Behaviour = behaviour.get(), .Hook = hook, .State = InfoOf(play)});
  }
}

}  // namespace Engine
