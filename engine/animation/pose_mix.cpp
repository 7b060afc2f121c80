/*
 * Mixes clips into one weighted value per channel. AnimationChannels gives each channel a place,
 * SampledClip turns a clip into a table of rows, and PoseMix adds up the values between two rows
 * at those places. Mixes that are added or covered must come from the same channel list, because
 * they are matched by place alone.
 */
#include "engine/animation/pose_mix.h"

#include <algorithm>

namespace Engine {

std::vector<size_t> AnimationChannels::Add(const AnimationClip& clip) {
  std::vector<size_t> places;
  for (const AnimationClip::Track& track : clip.Tracks()) {
    // When the channel is new, find answers the end, whose index is the very place that push_back
    // fills next.
    places.push_back(static_cast<size_t>(std::ranges::find(channels_, track.Channel) - channels_.begin()));
    if (places.back() == channels_.size()) channels_.push_back(track.Channel);
  }
  return places;
}

static Vector4 ValueOf(const AnimationClip::Track& track, float time) {
  if (track.Channel.What != AnimationChannel::Kind::Turn) return {track.At(time), 0};
  const Quaternion turn = FromAngles(track.At(time));
  return {turn.x, turn.y, turn.z, turn.w};
}

// At least one step, so that At always has two rows to read between. A clip of 0.25 seconds gets
// 25 steps and 26 rows.
SampledClip::SampledClip(std::shared_ptr<const AnimationClip> clip)
    : clip_(std::move(clip)), steps_(static_cast<size_t>(std::max(std::lround(100 * clip_->Length()), 1L))) {
  values_.reserve((steps_ + 1) * clip_->Tracks().size());
}

void SampledClip::Fill() const {
  for (size_t step = 0; step <= steps_; ++step) {
    const double share = static_cast<double>(step) / static_cast<double>(steps_);
    const auto time = static_cast<float>(share * clip_->Length());
    for (const AnimationClip::Track& track : clip_->Tracks()) values_.push_back(ValueOf(track, time));
  }
}

SampledClip::Moment SampledClip::At(double progress) const {
  const size_t tracks = clip_->Tracks().size();
  // Fills the table at the first reading. The spans in a Moment point into it and must not outlive
  // it.
  if (values_.empty() && tracks > 0) Fill();
  const float place = clip_->TimeAt(progress) / clip_->Length() * static_cast<float>(steps_);
  // At the very end place equals steps_, and the row after it doesn't exist. With 25 steps, place
  // 25 reads rows 24 and 25 with a Way of 1.
  const size_t step = std::min(static_cast<size_t>(place), steps_ - 1);
  const std::span<const Vector4> rows = std::span(values_).subspan(step * tracks);
  return {rows.first(tracks), rows.subspan(tracks, tracks), place - static_cast<float>(step)};
}

PoseMix::PoseMix(std::span<const AnimationChannel> channels) : shares_(channels.size()) {
  for (const AnimationChannel& channel : channels) isTurn_.push_back(channel.What == AnimationChannel::Kind::Turn);
}

void PoseMix::Clear() {
  std::ranges::fill(shares_, Share{});
}

void PoseMix::Add(const SampledClip::Moment& moment, std::span<const size_t> places, float weight) {
  for (size_t track = 0; track < places.size(); ++track) {
    const Vector4 &before = moment.Before[track], &after = moment.After[track];
    Add(places[track], (before + (after - before) * moment.Way) * weight, weight);
  }
}

void PoseMix::Add(const PoseMix& other, float weight) {
  for (size_t place = 0; place < shares_.size(); ++place) {
    Add(place, other[place].Sum * weight, other[place].Weight * weight);
  }
}

void PoseMix::Cover(const PoseMix& upper, std::span<const float> mask) {
  for (size_t place = 0; place < shares_.size(); ++place) {
    // An upper weight of 0.5 under a mask of 0.5 hides 0.25, so the lower share keeps 0.75 of
    // itself. The upper Sum already holds its weight and is multiplied by the mask alone.
    const float hidden = upper[place].Weight * mask[place];
    if (hidden == 0) continue;
    shares_[place].Sum *= 1 - hidden;
    shares_[place].Weight *= 1 - hidden;
    Add(place, upper[place].Sum * mask[place], hidden);
  }
}

// The sum comes in already multiplied by its weight.
void PoseMix::Add(size_t place, Vector4 sum, float weight) {
  Share& share = shares_[place];
  // A quaternion and its negative are the same turn: the nearer one goes the short way round.
  share.Sum += isTurn_[place] && glm::dot(share.Sum, sum) < 0 ? -sum : sum;
  share.Weight += weight;
}

}  // namespace Engine
