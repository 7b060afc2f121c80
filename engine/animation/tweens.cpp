/*
 * Runs tweens from one list that is stepped once in each frame's tween phase. The public methods
 * wrap their change in a function of the way done, and Run either applies it at once or queues it.
 * Ending or killing a tween only marks it; StepTweens removes the marked ones after its loop.
 */
#include "engine/animation/tweens.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"
#include "engine/scene/game_object.h"

namespace Engine {
namespace {

struct RunningTween {
  Ref<Referable> target;
  std::function<void(float)> apply;  // none when there is nothing left to change
  TweenOptions options;
  float age = 0;
  bool hasStarted = false;
  bool isEnded = false;

  bool IsAlive() const { return !isEnded && target && !options.Owner.IsDestroyed(); }

  // Each call to the outside may kill it.
  void Step() {
    age += options.IgnoresTimeScale ? Time::UnscaledDelta() : Time::Delta();
    if (age < options.Delay) return;
    if (!std::exchange(hasStarted, true) && options.OnStart) options.OnStart();
    // With a delay of 1 and 2 seconds to run, an age of 2 gives 0.5, and an age of 3.5 is held at
    // 1. No duration means 1 at once, without a division by zero.
    const float part = options.Seconds > 0 ? std::min(1.0f, (age - options.Delay) / options.Seconds) : 1;
    if (apply && IsAlive()) apply(Eased(options.Ease, part));
    if (part < 1 || !IsAlive()) return;
    // Marked before the callback, so the tween is over whatever OnComplete does.
    isEnded = true;
    if (options.OnComplete) options.OnComplete();
  }
};

GameStatic<std::vector<std::unique_ptr<RunningTween>>> runningTweens;

// Those that are made meanwhile begin in the next frame.
void StepTweens() {
  auto& tweens = *runningTweens;
  for (size_t place = 0, count = tweens.size(); place < count; ++place) {
    // The list may grow and move during a step, but the tween behind its unique_ptr stays where it
    // is.
    RunningTween& tween = *tweens[place];
    try {
      if (tween.IsAlive()) tween.Step();
    } catch (...) {
      tween.isEnded = true;
      Log::Error("A tween failed: {0}", CaughtErrorText());
    }
  }
  std::erase_if(tweens, [](const auto& tween) { return !tween->IsAlive(); });
}

const FrameSystem tweenSystem(FramePhase::Tweens, &StepTweens);

}  // namespace

void Tweens::Scale(GameObject& object, Vector3 to, TweenOptions options) {
  Transform& transform = object.Transform;
  Value(
      object, [&] { return transform.LocalScale(); }, [&](Vector3 scale) { transform.SetLocalScale(scale); }, to,
      std::move(options));
}
void Tweens::Scale(GameObject& object, float to, TweenOptions options) {
  Scale(object, Vector3(to), std::move(options));
}
void Tweens::ScaleX(GameObject& object, float to, TweenOptions options) {
  Transform& transform = object.Transform;
  // Reads y and z afresh each time, so that changes made to them meanwhile aren't undone.
  const auto set = [&](float width) {
    const Vector3 scale = transform.LocalScale();
    transform.SetLocalScale({width, scale.y, scale.z});
  };
  Value(object, [&] { return transform.LocalScale().x; }, set, to, std::move(options));
}

void Tweens::Run(Referable& target, std::function<void(float)> apply, TweenOptions options) {
  if (apply && options.Seconds <= 0 && options.Delay <= 0) {
    // The exchange leaves apply empty: if there are callbacks, the tween is still queued for their
    // sake, but doesn't set the value again.
    std::exchange(apply, nullptr)(Eased(options.Ease, 1));
    if (!options.OnStart && !options.OnComplete) return;
  }
  runningTweens->push_back(std::make_unique<RunningTween>(target, std::move(apply), std::move(options)));
}

void Tweens::After(Referable& target, float seconds, std::function<void()> action) {
  // Without an apply, Run always queues, so even a wait of 0 seconds ends in the tweens' turn and
  // not inside this call.
  Run(target, nullptr, {.Delay = seconds, .OnComplete = std::move(action)});
}

void Tweens::Kill(const Referable& target) {
  // Marks rather than erases, since a callback may call this while StepTweens walks the list.
  for (const auto& tween : *runningTweens) {
    if (tween->target == &target) tween->isEnded = true;
  }
}

}  // namespace Engine
