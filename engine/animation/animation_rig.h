#pragma once

#include "engine/animation/pose_mix.h"

namespace Engine {

// The objects that channels name below one root, and how they were built. What isn't there is passed over.
class AnimationRig {
 public:
  AnimationRig(GameObject& root, std::span<const AnimationChannel> channels);

  // A channel that the mix leaves alone goes back to how it was built, once, and is then free for others to change.
  void Show(const PoseMix& mix);
  void Restore();
  // For each channel 1 where its object is one of these parts or lies below one, else 0. No parts are all.
  std::vector<float> Mask(GameObject& root, std::span<const std::string> parts) const;

 private:
  struct Bound {
    AnimationChannel::Kind kind;
    const AnimatedProperty* property;
    Ref<GameObject> object;
    Ref<Component> owner{};  // of a property
    Vector4 built{0};
    bool isDriven = false;

    Vector4 Read() const;
    void Write(const PoseMix::Share& share);
  };

  std::vector<Bound> bound_;
};

}  // namespace Engine
