#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/game_object.h"

namespace Engine {

// A number of a component that clips can change. It is known by its address:
//
//   inline constexpr AnimatedProperty glow = AnimatedProperty::Of<Lamp, &Lamp::Glow, &Lamp::SetGlow>();
struct AnimatedProperty {
  Component* (*Find)(GameObject& object);
  float (*Get)(Component& component);
  void (*Set)(Component& component, float value);

  template <class Owner, auto Getter, auto Setter>
  static constexpr AnimatedProperty Of() {
    return {[](GameObject& object) -> Component* { return object.Get<Owner>(); },
            [](Component& owner) -> float { return std::invoke(Getter, static_cast<Owner&>(owner)); },
            [](Component& owner, float value) { std::invoke(Setter, static_cast<Owner&>(owner), value); }};
  }
};

// One thing about one object that a clip changes.
struct AnimationChannel {
  enum class Kind { Move, Turn, Scale, Shown, Property };

  std::string Target;
  Kind What = Kind::Move;
  const AnimatedProperty* Property = nullptr;

  friend bool operator==(const AnimationChannel&, const AnimationChannel&) = default;
};

// How the parts of something stand at one moment. A part is an object below the animated one, by its name or by a path
// ("Arm/Hand"); the empty name is that object itself. Moves, turns and scales count from how the part was built, so one
// pose fits all figures with the same bones.
//
//   const Pose stride = Pose().Turn("LeftLeg", {-30, 0, 0}).Turn("RightLeg", {25, 0, 0}).Move("Hips", {0, -0.04, 0});
class Pose {
 public:
  // Each answers a copy with that one change.
  [[nodiscard]] Pose Move(std::string part, Vector3 offset) const;
  [[nodiscard]] Pose Turn(std::string part, Vector3 degrees) const;
  [[nodiscard]] Pose Scale(std::string part, Vector3 factors) const;
  [[nodiscard]] Pose Scale(std::string part, float factor) const { return Scale(std::move(part), Vector3(factor)); }
  [[nodiscard]] Pose Show(std::string part, bool shown) const;  // active or not, from this key to the next
  [[nodiscard]] Pose Set(std::string part, const AnimatedProperty& property, float value) const;

  [[nodiscard]] Pose With(const Pose& other) const;  // where both name a thing, the other holds
  [[nodiscard]] Pose Mirrored() const;               // along x; "Left" and "Right" change places in the names

  struct Entry {
    AnimationChannel Channel;
    Vector3 Value;  // a single number stands in x
  };
  std::span<const Entry> Entries() const { return entries_; }

 private:
  Pose With(Entry entry) const;
  void Put(Entry entry);

  std::vector<Entry> entries_;
};

}  // namespace Engine
