#pragma once

#include <functional>
#include <optional>

#include "engine/animation/ease.h"
#include "engine/base/handle.h"

namespace Engine {

class GameObject;

struct TweenOptions {
  float Seconds = 0;  // with 0 and no delay the value is set at once
  float Delay = 0;
  EaseOrCurve Ease = usualEase;
  // Both run in a frame's turn of the tweens, never inside the call that makes the tween.
  std::function<void()> OnStart{};  // after the delay, before the value that it starts from is read
  std::function<void()> OnComplete{};
  Ref<Referable> Owner{};  // whom the callbacks use, where the target may outlive it: the tween ends with either
  bool IgnoresTimeScale = false;
};

// Values that glide to where they should be. A tween ends silently when its target is destroyed. Several may run on one
// target; where two change the same value, the later one has the last word.
//
//   Tweens::Scale(star, 1, {.Seconds = 0.25f, .Ease = Ease::OutBack, .OnComplete = [this] { ShowNext(); }});
//   Tweens::Property<&Lamp::Brightness, &Lamp::SetBrightness>(lamp, 0.0f, {.Seconds = 2});
class Tweens {
 public:
  // The target of these is the object. All are relative to its parent.
  static void Scale(GameObject& object, Vector3 to, TweenOptions options);
  static void Scale(GameObject& object, float to, TweenOptions options);
  static void ScaleX(GameObject& object, float to, TweenOptions options);

  // A number or a vector that the target reads and writes with two methods.
  template <auto Get, auto Set, class Target>
  static void Property(Target& target, std::decay_t<std::invoke_result_t<decltype(Get), Target&>> to,
                       TweenOptions options) {
    Value(
        target, [&target] { return std::invoke(Get, target); },
        [&target](auto value) { std::invoke(Set, target, value); }, to, std::move(options));
  }
  // The same with any two functions. They are only called while the target lives.
  template <class Get, class Set, class T = std::invoke_result_t<Get>>
  static void Value(Referable& target, Get get, Set set, std::type_identity_t<T> to, TweenOptions options) {
    const auto apply = [get, set, to, from = std::optional<T>()](float way) mutable {
      if (!from) from = get();
      set(Between(*from, to, way));
    };
    Run(target, apply, std::move(options));
  }
  // The function is told in each frame how much of the way is done.
  static void Run(Referable& target, std::function<void(float way)> apply, TweenOptions options);
  static void After(Referable& target, float seconds, std::function<void()> action);  // a timer that Kill stops

  static void Kill(const Referable& target);  // no callback runs, and the values stay where they are

 private:
  template <class T>
  static T Between(T from, T to, float way) {
    return from * (1 - way) + to * way;
  }
};

}  // namespace Engine
