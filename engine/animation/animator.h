#pragma once

#include <memory>
#include <optional>

#include "engine/animation/animator_parameters.h"
#include "engine/animation/state_behaviour.h"
#include "engine/animation/stepped_component.h"

namespace Engine {

class AnimatorController;
class PlayingLayer;

// Moves the parts below its object as a controller says; the game steers it through parameters. Switched off, it stands
// still. When its object is deactivated it goes back to the first states and forgets its triggers.
class Animator final : public SteppedComponent<FramePhase::Animators> {
 public:
  const std::shared_ptr<const AnimatorController>& Controller() const { return controller_; }
  void SetController(std::shared_ptr<const AnimatorController> controller);
  // Looks for the parts again, after some were added or replaced. States and parameters stay as they are.
  void Rebind();

  // A parameter that the controller lacks, or has with another type, reads as 0 and takes no value.
  std::span<const AnimatorParameter> Parameters() const;
  bool HasParameter(AnimatorParameterId id) const;
  float GetFloat(AnimatorParameterId id) const;
  void SetFloat(AnimatorParameterId id, float value);
  int32_t GetInteger(AnimatorParameterId id) const;
  void SetInteger(AnimatorParameterId id, int32_t value);
  bool GetBool(AnimatorParameterId id) const;
  void SetBool(AnimatorParameterId id, bool value);
  bool IsTriggerSet(AnimatorParameterId id) const;
  void SetTrigger(AnimatorParameterId id);  // it stays set until a transition uses it
  void ResetTrigger(AnimatorParameterId id);

  std::optional<size_t> FindLayer(std::string_view name) const;
  AnimatorStateInfo CurrentState(size_t layer = 0) const;  // during a fade, the one that is coming

  // Without a layer, in the first that has such a state. False when there is none.
  bool Play(std::string_view state, std::optional<size_t> layer = {}, double normalizedTime = 0);
  // The fade takes that part of the current state's length.
  bool CrossFade(std::string_view state, float normalizedDuration, std::optional<size_t> layer = {});

  // Moves on by so many seconds and shows the pose. Frames do it; call it to pose a figure for a picture.
  void Step(float seconds) override;

 private:
  struct Playback;

  void OnCreated() override;
  void OnStopped() override;
  double* FindValue(AnimatorParameterId id, AnimatorParameter::Kind type) const;
  double Value(AnimatorParameterId id, AnimatorParameter::Kind type) const;
  void SetValue(AnimatorParameterId id, AnimatorParameter::Kind type, double value);
  PlayingLayer* Layer(size_t number) const;
  bool Enter(std::string_view state, std::optional<size_t> layer, float normalizedDuration, double normalizedTime);
  void TellNews(Playback& playback);

  std::shared_ptr<const AnimatorController> controller_;
  std::shared_ptr<Playback> playback_;
};

}  // namespace Engine
