/*
 * Binds animation channels to the parts below a root and writes a pose mix onto them. The
 * constructor finds each part and reads how it was built; later writes blend the mix with that,
 * the built state filling whatever weight the mix leaves. Bound channels, mix and masks share one
 * order, so a place means the same channel in each of them.
 */
#include "engine/animation/animation_rig.h"

#include <algorithm>

namespace Engine {

static GameObject* FindPart(GameObject& root, const std::string& name) {
  if (name.empty()) return &root;
  if (GameObject* child = root.FindChild(name)) return child;
  for (const auto& child : root.Children()) {
    if (GameObject* part = FindPart(*child, name)) return part;
  }
  return nullptr;
}

AnimationRig::AnimationRig(GameObject& root, std::span<const AnimationChannel> channels) {
  for (const AnimationChannel& channel : channels) {
    GameObject* part = FindPart(root, channel.Target);
    // A channel without a part keeps its place too, or those after it would read the wrong share
    // of the mix.
    Bound& bound = bound_.emplace_back(channel.What, /*isDriven=*/false, part);
    if (!part) continue;
    if (channel.Property) {
      bound.property = std::make_unique<BoundProperty>(*channel.Property, channel.Property->Find(*part));
    }
    // Whatever the part shows now counts as built, so an older rig must be restored before a new
    // one is made.
    bound.built = bound.Read();
  }
}

void AnimationRig::Show(const PoseMix& mix) {
  // The parts lie all over the memory: asked for together, they arrive together.
  for (const Bound& bound : bound_) {
    if (bound.isDriven && bound.object) __builtin_prefetch(&bound.object->Transform, /*forWriting=*/1);
  }
  for (size_t place = 0; place < bound_.size(); ++place) bound_[place].Write(mix[place]);
}

void AnimationRig::Restore() {
  for (Bound& bound : bound_) bound.Write({});
}

std::vector<float> AnimationRig::Mask(GameObject& root, std::span<const std::string> parts) const {
  std::vector<float> mask(bound_.size(), parts.empty() ? 1 : 0);
  for (const std::string& name : parts) {
    const GameObject* part = FindPart(root, name);
    for (size_t place = 0; part && place < bound_.size(); ++place) {
      if (bound_[place].object && bound_[place].object->IsBelow(*part)) mask[place] = 1;
    }
  }
  return mask;
}

Vector4 AnimationRig::Bound::Read() const {
  const Transform& transform = object->Transform;
  const Quaternion turn = transform.LocalRotation();
  switch (kind) {
    case AnimationChannel::Kind::Move:
      return {transform.LocalPosition(), 0};
    case AnimationChannel::Kind::Turn:
      return {turn.x, turn.y, turn.z, turn.w};
    case AnimationChannel::Kind::Scale:
      return {transform.LocalScale(), 0};
    case AnimationChannel::Kind::Shown:
      return Vector4(object->IsActiveSelf() ? 1 : 0);
    case AnimationChannel::Kind::Property:
      return Vector4(property->Read());
  }
  return {};
}

void AnimationRig::Bound::Write(const PoseMix::Share& share) {
  // One more write follows when the weight falls to 0: the rest is then 1, which brings back the
  // built value.
  const bool wasDriven = std::exchange(isDriven, share.Weight > 0);
  if (!object || !(isDriven || wasDriven)) return;
  Transform& transform = object->Transform;
  const Vector4& sum = share.Sum;
  const float rest = 1 - share.Weight;
  switch (kind) {
    case AnimationChannel::Kind::Move:
      return transform.SetLocalPosition(built + sum);
    case AnimationChannel::Kind::Turn: {
      // The rest goes to the turn that changes nothing, whose w is 1. As q and -q are the same
      // turn, it takes the sign of sum.w, so that the two add up and don't cancel.
      const Quaternion change(sum.w + std::copysign(rest, sum.w), sum.x, sum.y, sum.z);
      return transform.SetLocalRotation(Quaternion(built.w, built.x, built.y, built.z) * glm::normalize(change));
    }
    case AnimationChannel::Kind::Scale:
      // Built 2 and a factor of 3 at half weight give 2 * (1.5 + 0.5) = 4, halfway between 2 and
      // 6.
      return transform.SetLocalScale(built * (sum + rest));
    case AnimationChannel::Kind::Shown: {
      const bool isShown = sum.x + built.x * rest >= 0.5f;
      if (isShown != object->IsActiveSelf()) object->SetActive(isShown);
      break;
    }
    case AnimationChannel::Kind::Property:
      return property->Write(sum.x + built.x * rest);
  }
}

}  // namespace Engine
