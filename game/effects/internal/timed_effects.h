#pragma once

#include <memory>
#include <vector>

#include "game/effects/effect_context.h"

namespace Game::GameplayEffects::Internal {

// The timer of an application.
class TimedEffectContext final : public EffectContext {
 public:
  explicit TimedEffectContext(std::shared_ptr<EffectContext> application)
      : EffectContext(*application), Duration(Effect->Duration), OriginalContext(std::move(application)) {}

  float Elapsed = 0;  // seconds
  float Duration;
  std::shared_ptr<EffectContext> OriginalContext;
  bool Looping = true;  // false once it has ended
};
using TimedEffects = std::vector<std::shared_ptr<TimedEffectContext>>;

// The applications whose time is counted. It only says what is due; the host acts on it.
class TimedEffectContainer {
 public:
  virtual ~TimedEffectContainer() = default;

  void AddEffect(std::shared_ptr<EffectContext> context);
  // Answers the application that was held, or none.
  std::shared_ptr<EffectContext> RemoveEffect(const EffectContext& context);
  AffectedStatCollection RemoveAllEffects();
  bool Holds(const EffectContext& context) const;
  const TimedEffects& All() const { return timedContexts_; }

  // What is due after that time, in order, repeats included. The answer holds until the next update.
  const TimedEffects& UpdateTimers(float timeStep);

 protected:
  virtual bool IsTriggered(const TimedEffectContext& timer) const = 0;
  virtual void UpdateTrigger(TimedEffectContext& timer) = 0;

  TimedEffects timedContexts_;

 private:
  TimedEffects triggeredEffects_;
};

// Triggers when an application ends.
class DurationEffectContainer final : public TimedEffectContainer {
 public:
  // Renews or extends the timer of an earlier application instead, if the effect says so. False when there is none.
  bool StackEffect(const GameplayEffect& effect);

 private:
  bool IsTriggered(const TimedEffectContext& timer) const override { return timer.Elapsed >= timer.Duration; }
  void UpdateTrigger(TimedEffectContext& timer) override { timer.Looping = false; }
};

// Triggers once every period.
class PeriodicEffectContainer final : public TimedEffectContainer {
  bool IsTriggered(const TimedEffectContext& timer) const override { return timer.Elapsed >= timer.Effect->Period; }
  void UpdateTrigger(TimedEffectContext& timer) override { timer.Elapsed -= timer.Effect->Period; }
};

}  // namespace Game::GameplayEffects::Internal
