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
  struct BoundProperty {
    const AnimatedProperty& property;
    Ref<Component> owner;

    float Read() const { return owner ? property.Get(*owner) : 0; }
    void Write(float value) const {
      if (owner && value != property.Get(*owner)) property.Set(*owner, value);
    }
  };
  struct Bound {
    AnimationChannel::Kind kind;
    bool isDriven = false;
    Ref<GameObject> object;
    std::unique_ptr<BoundProperty> property{};  // few channels are one
    Vector4 built{0};

    Vector4 Read() const;
    void Write(const PoseMix::Share& share);
  };

  std::vector<Bound> bound_;
};

}  // namespace Engine
