#pragma once

#include <cmath>
#include <optional>

#include "engine/animation/animation_event.h"
#include "engine/animation/ease.h"
#include "engine/animation/pose.h"

namespace Engine {

// A movement, written as a few key poses. It flows through them without swinging beyond, unless a key says with which
// ease it is reached. Times are seconds.
//
//   AnimationClip::Loop("Walk", 0.8f).Key(0, stride).Key(0.4f, stride.Mirrored()).Event(0, "OnAnimEvent", "footstep_l")
class AnimationClip {
 public:
  static AnimationClip Once(std::string name, float seconds) { return {std::move(name), seconds, false}; }
  // Flows from its last key back to its first.
  static AnimationClip Loop(std::string name, float seconds) { return {std::move(name), seconds, true}; }

  // A whole pose: a part that other keys move, turn or scale, and this one doesn't, stands as it was built.
  AnimationClip& Key(float time, Pose pose, std::optional<Ease> arrival = {});
  // A key for only those things that the pose names; the others go their way.
  AnimationClip& Detail(float time, Pose pose, std::optional<Ease> arrival = {});
  AnimationClip& Event(float time, std::string method, AnimationEvent::Value argument = {});

  const std::string& Name() const { return name_; }
  float Length() const { return length_; }
  bool IsLooping() const { return isLooping_; }

  // One channel through the clip.
  struct Track {
    struct Point {
      float Time;
      Vector3 Value;
      std::optional<Ease> Arrival;
      Vector3 Slope{0, 0, 0};
    };
    AnimationChannel Channel;
    std::vector<Point> Points{};

    Vector3 At(float time) const;
  };
  std::span<const Track> Tracks() const { return tracks_; }

  // Progress counts the plays: 0.5 is the middle, and 2.5 that of a loop's third round.
  float TimeAt(double progress) const;
  // Those from one progress on and before the other, in their order.
  template <class Visit>
  void ForEachEvent(double from, double to, Visit visit) const {
    const auto lastRound = static_cast<int64_t>(isLooping_ ? to : 0);
    for (int64_t round = isLooping_ ? static_cast<int64_t>(std::ceil(from)) - 1 : 0; round <= lastRound; ++round) {
      for (const AnimationEvent& event : events_) {
        const double due = static_cast<double>(round) + event.Time / length_;
        if (round >= 0 && due >= from && due < to) visit(event);
      }
    }
  }

 private:
  struct KeyPose {
    float time;
    Pose pose;
    std::optional<Ease> arrival;
    bool isWhole;
  };

  AnimationClip(std::string name, float seconds, bool isLooping);
  void RefuseOutside(float time) const;
  AnimationClip& Add(KeyPose key);
  Track MakeTrack(const AnimationChannel& channel) const;

  std::string name_;
  float length_;
  bool isLooping_;
  std::vector<KeyPose> keys_;
  std::vector<Track> tracks_;
  std::vector<AnimationEvent> events_;
};

}  // namespace Engine
