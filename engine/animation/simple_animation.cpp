/*
 * Plays one clip at a time on a rig that is built at the first step after clips were added. Each
 * step moves the clip's time on, samples it into the mix at full weight, shows that and then sends
 * the events passed on the way.
 */
#include "engine/animation/simple_animation.h"

#include <algorithm>

namespace Engine {

void SimpleAnimation::AddClip(const AnimationClip& clip) {
  if (rig_) rig_->Restore();
  // The rig knows only the old channels; without it, the next Step builds both rig and mix anew.
  rig_.reset();
  // A deque keeps its elements in place when it grows, so playing_ stays valid.
  states_.push_back({clip, SampledClip(std::make_shared<AnimationClip>(clip)), channels_.Add(clip)});
}

bool SimpleAnimation::Play(std::string_view clip) {
  const auto found =
      std::ranges::find_if(states_, [clip](const State& state) { return clip.empty() || state.Clip.Name() == clip; });
  if (found == states_.end()) return false;
  if (playing_ != &*found) Stop();
  playing_ = &*found;
  return true;
}

void SimpleAnimation::Stop() {
  if (playing_) std::exchange(playing_, nullptr)->Time = 0;
}

void SimpleAnimation::OnStarted() {
  if (PlaysAtStart && !playing_) Play();
}

void SimpleAnimation::Step(float seconds) {
  if (!playing_) return;
  if (!rig_) {
    rig_.emplace(Object(), channels_.All());
    pose_.emplace(channels_.All());
  }
  State& state = *playing_;
  const AnimationClip& clip = state.Clip;
  const double before = state.Time / clip.Length();
  state.Time += seconds;
  // Stays unwrapped and outlives the Stop below, so the last pose and the last events still come.
  // From 1.9 to 2.1 seconds of a 2 second clip, it goes from 0.95 to 1.05.
  const double progress = state.Time / clip.Length();
  if (progress > 1) {
    state.Time = clip.TimeAt(progress);
    if (!clip.IsLooping()) Stop();
  }

  pose_->Clear();
  pose_->Add(state.Samples.At(progress), state.ChannelPlaces, 1);
  rig_->Show(*pose_);
  clip.ForEachEvent(before, progress, [this](const AnimationEvent& event) { event.SendTo(Object()); });
}

}  // namespace Engine
