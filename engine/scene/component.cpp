/*
 * Turns changes of activity into hook calls. Nothing is told before Create; from then on
 * RefreshActivity compares IsActive with isOn_ and calls a hook only when they differ.
 */
#include "engine/scene/component.h"

#include "engine/async/completion_source.h"
#include "engine/scene/world.h"

namespace Engine {

bool Component::IsActive() const {
  return isEnabled_ && object_->IsActive();
}

void Component::SetEnabled(bool enabled) {
  isEnabled_ = enabled;
  RefreshActivity();
}

Task<> Component::StartRoutine(Routine routine) {
  if (object_->IsActive()) return std::move(routine).StartFor(routines_);
  CompletionSource<> refused;
  refused.TrySetCancelled();
  return refused.Task();
}

void Component::Create() {
  if (isCreated_) return;
  isCreated_ = true;
  CallHook(*this, [this] { OnCreated(); });
}

void Component::RefreshActivity() {
  if (!isCreated_ || isFinished_ || IsActive() == isOn_) return;
  if (isOn_) return TurnOff();
  // Set before the hook runs, so a hook that switches the component off gets to TurnOff.
  isOn_ = true;
  World::Get().Activated(*this);
  CallHook(*this, [this] { OnEnabled(); });
}

void Component::TurnOff() {
  if (!isOn_) return;
  isOn_ = false;
  World::Get().Deactivated(*this);
  CallHook(*this, [this] { OnDisabled(); });
}

void Component::TellDestroyed() {
  if (isCreated_) CallHook(*this, [this] { OnDestroyed(); });
  // Ended after the hook, so routines that OnDestroyed starts end too.
  routines_.EndTasksForGood();
  EndTasksForGood();
}

}  // namespace Engine
