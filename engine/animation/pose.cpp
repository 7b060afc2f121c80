/*
 * Builds poses as values. Each builder wraps its arguments in one entry and passes it to the
 * private With, which copies the pose before changing it, so a constant pose can serve as the
 * start of many. Put does the writing and keeps a single entry for each channel.
 */
#include "engine/animation/pose.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {

Pose Pose::Move(std::string part, Vector3 offset) const {
  return With({{std::move(part), AnimationChannel::Kind::Move}, offset});
}
Pose Pose::Turn(std::string part, Vector3 degrees) const {
  return With({{std::move(part), AnimationChannel::Kind::Turn}, degrees});
}
Pose Pose::Scale(std::string part, Vector3 factors) const {
  return With({{std::move(part), AnimationChannel::Kind::Scale}, factors});
}
Pose Pose::Show(std::string part, bool shown) const {
  return With({{std::move(part), AnimationChannel::Kind::Shown}, {shown ? 1 : 0, 0, 0}});
}
Pose Pose::Set(std::string part, const AnimatedProperty& property, float value) const {
  return With({{std::move(part), AnimationChannel::Kind::Property, &property}, {value, 0, 0}});
}

Pose Pose::With(const Pose& other) const {
  Pose both = *this;
  for (const Entry& entry : other.entries_) both.Put(entry);
  return both;
}

Pose Pose::Mirrored() const {
  Pose mirrored = *this;
  for (auto& [channel, value] : mirrored.entries_) {
    const bool isLeft = channel.Target.find("Left") != std::string::npos;
    // Just one replacement runs: doing both in a row would turn "LeftLeg" into "RightLeg" and back
    // again.
    channel.Target = isLeft ? Replace(channel.Target, "Left", "Right") : Replace(channel.Target, "Right", "Left");
    if (channel.What == AnimationChannel::Kind::Move) value *= Vector3(-1, 1, 1);
    // Mirrored along x, a turn keeps its x angle and reverses the others: (10, 20, 30) becomes
    // (10, -20, -30).
    if (channel.What == AnimationChannel::Kind::Turn) value *= Vector3(1, -1, -1);
  }
  return mirrored;
}

Pose Pose::With(Entry entry) const {
  Pose changed = *this;
  changed.Put(std::move(entry));
  return changed;
}

void Pose::Put(Entry entry) {
  // Properties compare by address here, and a changed channel moves to the end.
  std::erase_if(entries_, [&](const Entry& old) { return old.Channel == entry.Channel; });
  entries_.push_back(std::move(entry));
}

}  // namespace Engine
