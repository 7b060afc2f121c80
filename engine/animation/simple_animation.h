#pragma once

#include <deque>
#include <optional>

#include "engine/animation/animation_rig.h"
#include "engine/animation/stepped_component.h"

namespace Engine {

// Plays one clip at a time, without a controller: a lid that opens, a flag in the wind. A clip's last pose stays.
class SimpleAnimation final : public SteppedComponent<FramePhase::Animators> {
 public:
  struct State {
    const AnimationClip Clip;
    SampledClip Samples;
    const std::vector<size_t> ChannelPlaces;
    float Time = 0;  // seconds; where it is, or where it will begin

    float Length() const { return Clip.Length(); }
  };

  bool PlaysAtStart = false;

  void AddClip(const AnimationClip& clip);
  std::deque<State>& States() { return states_; }

  // Without a name, the first clip. One that is playing goes on. False when there is no such clip.
  bool Play(std::string_view clip = {});
  void Stop();  // the pose stays, and the clip will begin anew
  bool IsPlaying() const { return playing_ != nullptr; }

 private:
  void OnStarted() override;
  void Step(float seconds) override;

  std::deque<State> states_;
  AnimationChannels channels_;
  std::optional<AnimationRig> rig_;
  std::optional<PoseMix> pose_;
  State* playing_ = nullptr;
};

}  // namespace Engine
