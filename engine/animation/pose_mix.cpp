#include "engine/animation/pose_mix.h"

#include <algorithm>

namespace Engine {

std::vector<size_t> AnimationChannels::Add(const AnimationClip& clip) {
  std::vector<size_t> places;
  for (const AnimationClip::Track& track : clip.Tracks()) {
    places.push_back(static_cast<size_t>(std::ranges::find(channels_, track.Channel) - channels_.begin()));
    if (places.back() == channels_.size()) channels_.push_back(track.Channel);
  }
  return places;
}

PoseMix::PoseMix(std::span<const AnimationChannel> channels) : shares_(channels.size()) {
  for (const AnimationChannel& channel : channels) isTurn_.push_back(channel.What == AnimationChannel::Kind::Turn);
}

void PoseMix::Clear() {
  std::ranges::fill(shares_, Share{});
}

static Vector4 TurnAsVector(Vector3 degrees) {
  const Quaternion turn = FromAngles(degrees);
  return {turn.x, turn.y, turn.z, turn.w};
}

void PoseMix::Add(const AnimationClip& clip, std::span<const size_t> places, float time, float weight) {
  for (size_t track = 0; track < places.size(); ++track) {
    const Vector3 value = clip.Tracks()[track].At(time);
    Add(places[track], (isTurn_[places[track]] ? TurnAsVector(value) : Vector4(value, 0)) * weight, weight);
  }
}

void PoseMix::Add(const PoseMix& other, float weight) {
  for (size_t place = 0; place < shares_.size(); ++place) {
    Add(place, other[place].Sum * weight, other[place].Weight * weight);
  }
}

void PoseMix::Cover(const PoseMix& upper, std::span<const float> mask, float weight) {
  for (size_t place = 0; place < shares_.size(); ++place) {
    const float strength = mask[place] * weight;
    const float hidden = upper[place].Weight * strength;
    if (hidden == 0) continue;
    shares_[place].Sum *= 1 - hidden;
    shares_[place].Weight *= 1 - hidden;
    Add(place, upper[place].Sum * strength, hidden);
  }
}

void PoseMix::Add(size_t place, Vector4 sum, float weight) {
  Share& share = shares_[place];
  // A quaternion and its negative are the same turn: the nearer one goes the short way round.
  share.Sum += isTurn_[place] && glm::dot(share.Sum, sum) < 0 ? -sum : sum;
  share.Weight += weight;
}

}  // namespace Engine
