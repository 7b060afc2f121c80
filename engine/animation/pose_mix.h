#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/animation/animation_clip.h"

namespace Engine {

// The channels of several clips, each once and known by its place.
class AnimationChannels {
 public:
  std::vector<size_t> Add(const AnimationClip& clip);  // answers the place of each of its tracks
  std::span<const AnimationChannel> All() const { return channels_; }

 private:
  std::vector<AnimationChannel> channels_;
};

// A clip's poses at each hundredth of a second, a value for each track. Reading between two of them is ten times
// cheaper than following the curves, and than making quaternions of their angles.
class SampledClip {
 public:
  // It takes its room at once, so that no frame allocates, but is only filled when it is played: most clips never are.
  explicit SampledClip(std::shared_ptr<const AnimationClip> clip);

  struct Moment {
    std::span<const Vector4> Before, After;
    float Way;  // from the one to the other
  };
  Moment At(double progress) const;

 private:
  void Fill() const;

  std::shared_ptr<const AnimationClip> clip_;
  size_t steps_;
  mutable std::vector<Vector4> values_;
};

// Poses mixed by weight, channel by channel. Where the weights of a channel don't add up to 1, the rest is left to
// what lies below: a lower layer, and at last the part as it was built.
class PoseMix {
 public:
  struct Share {
    Vector4 Sum{0};  // of the values times their weights; a turn is a quaternion here
    float Weight = 0;
  };

  explicit PoseMix(std::span<const AnimationChannel> channels);

  void Clear();
  void Add(const SampledClip::Moment& moment, std::span<const size_t> places, float weight);
  void Add(const PoseMix& other, float weight);
  // Lays the other on top, with a weight for each channel.
  void Cover(const PoseMix& upper, std::span<const float> mask);

  const Share& operator[](size_t place) const { return shares_[place]; }

 private:
  void Add(size_t place, Vector4 sum, float weight);

  std::vector<Share> shares_;
  std::vector<uint8_t> isTurn_;
};

}  // namespace Engine
