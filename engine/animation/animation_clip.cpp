/*
 * Turns a few key poses into one track of points per channel, from which the value at a time can
 * be read. Key and Detail both go through Add, which keeps the keys in order of time and then
 * builds all tracks anew. TimeAt turns progress into the seconds that Track::At takes. Events lie
 * in a list of their own and don't touch the tracks.
 */
#include "engine/animation/animation_clip.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {

using TrackPoint = AnimationClip::Track::Point;

AnimationClip::AnimationClip(std::string name, float seconds, bool isLooping)
    : name_(std::move(name)), length_(seconds), isLooping_(isLooping) {
  // Written so that a NaN is refused too. Event times are divided by this length later.
  if (!(seconds > 0)) throw std::invalid_argument(Format("Clip {0} has no length.", name_));
}

AnimationClip& AnimationClip::Key(float time, Pose pose, std::optional<Ease> arrival) {
  return Add({time, std::move(pose), arrival, true});
}

AnimationClip& AnimationClip::Detail(float time, Pose pose, std::optional<Ease> arrival) {
  return Add({time, std::move(pose), arrival, false});
}

AnimationClip& AnimationClip::Event(float time, std::string method, AnimationEvent::Value argument) {
  RefuseOutside(time);
  // Events of the same time keep the order in which they were added.
  events_.insert(std::ranges::upper_bound(events_, time, {}, &AnimationEvent::Time),
                 {time, std::move(method), std::move(argument)});
  return *this;
}

void AnimationClip::RefuseOutside(float time) const {
  if (time < 0 || time > length_) throw std::invalid_argument(Format("{0} s lies outside clip {1}.", time, name_));
}

AnimationClip& AnimationClip::Add(KeyPose key) {
  RefuseOutside(key.time);
  for (const Pose::Entry& entry : key.pose.Entries()) {
    if (std::ranges::count(tracks_, entry.Channel, &Track::Channel) == 0) tracks_.push_back({entry.Channel});
  }
  const auto place = std::ranges::upper_bound(keys_, key.time, {}, &KeyPose::time);
  keys_.insert(place, std::move(key));
  // One key can change them all: a whole pose adds points at rest to channels it doesn't name, and
  // a channel first named now gets such points from earlier whole keys.
  for (Track& track : tracks_) track = MakeTrack(track.Channel);
  return *this;
}

// Only for what counts from how the part was built.
static std::optional<Vector3> ValueAtRest(AnimationChannel::Kind kind) {
  if (kind == AnimationChannel::Kind::Move || kind == AnimationChannel::Kind::Turn) return Vector3(0);
  if (kind == AnimationChannel::Kind::Scale) return Vector3(1);
  return std::nullopt;
}

static Vector3 CalmSlopeAt(const TrackPoint& before, const TrackPoint& point, const TrackPoint& after) {
  const Vector3 in = (point.Value - before.Value) / (point.Time - before.Time);
  const Vector3 out = (after.Value - point.Value) / (after.Time - point.Time);
  return {CalmSlope(in.x, out.x), CalmSlope(in.y, out.y), CalmSlope(in.z, out.z)};
}

static void SetSlopes(std::vector<TrackPoint>& points) {
  for (size_t place = 1; place + 1 < points.size(); ++place) {
    points[place].Slope = CalmSlopeAt(points[place - 1], points[place], points[place + 1]);
  }
}

// Lays the rounds before and after around the points, so that a loop has no seam. Keys at both of its ends are meant
// as they stand: a wheel turns from 0 to 360.
static void Surround(std::vector<TrackPoint>& points, float length) {
  // Keys of equal value at 0 and 0.8, with one at 0.4 between, lose the last in a clip of 0.8 s
  // and become points at -0.8, -0.4, 0, 0.4, 0.8 and 1.2. Otherwise two points would share a time,
  // and CalmSlopeAt would divide by zero.
  if (points.back().Time - points.front().Time >= length) {
    if (points.back().Value != points.front().Value) return;
    points.front().Arrival = points.back().Arrival;
    points.pop_back();
  }
  const std::vector<TrackPoint> round = std::exchange(points, {});
  for (const float shift : {-length, 0.0f, length}) {
    for (const TrackPoint& point : round) points.push_back({point.Time + shift, point.Value, point.Arrival});
  }
}

AnimationClip::Track AnimationClip::MakeTrack(const AnimationChannel& channel) const {
  Track track{channel};
  for (const KeyPose& key : keys_) {
    const auto entry = std::ranges::find(key.pose.Entries(), channel, &Pose::Entry::Channel);
    const bool isNamed = entry != key.pose.Entries().end();
    const std::optional<Vector3> value = isNamed       ? entry->Value
                                         : key.isWhole ? ValueAtRest(channel.What)
                                                       : std::nullopt;
    if (!value) continue;
    // At a time that is taken, a named value replaces the point and a value at rest doesn't, so a
    // Detail wins over a whole key that leaves its channel out, whichever was added first.
    const bool isTimeTaken = !track.Points.empty() && track.Points.back().Time == key.time;
    if (!isTimeTaken) {
      track.Points.push_back({key.time, *value, key.arrival});
    } else if (isNamed) {
      track.Points.back() = {key.time, *value, key.arrival};
    }
  }
  if (isLooping_) Surround(track.Points, length_);
  SetSlopes(track.Points);
  return track;
}

Vector3 AnimationClip::Track::At(float time) const {
  const auto next = std::ranges::upper_bound(Points, time, {}, &Point::Time);
  // Each track has a point, as its channel came in with a key that names it, so next can be read
  // here.
  if (next == Points.begin()) return next->Value;
  const Point& last = next[-1];
  if (next == Points.end() || Channel.What == AnimationChannel::Kind::Shown) return last.Value;
  const float span = next->Time - last.Time;
  const float part = (time - last.Time) / span;
  if (next->Arrival) return glm::mix(last.Value, next->Value, Eased(*next->Arrival, part));
  // Slopes are per second and the curve wants them per segment: 2 a second over a span of 0.25 s
  // is 0.5.
  return Hermite(last.Value, last.Slope * span, next->Value, next->Slope * span, part);
}

float AnimationClip::TimeAt(double progress) const {
  // In a loop of 0.8 s, progress 2.25 gives 0.2 s; a clip that plays once would stay at 0.8 s.
  return length_ * static_cast<float>(isLooping_ ? progress - std::floor(progress) : std::clamp(progress, 0.0, 1.0));
}

}  // namespace Engine
