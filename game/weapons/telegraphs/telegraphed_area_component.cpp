/*
 * Shows a mark made of particle systems and reports its start and end as events. Only the first
 * system found is played and watched: once it is no longer alive, the frame loop calls Deactivate,
 * so the mark lasts as long as its particles and not by a timer.
 */
#include "game/weapons/telegraphs/telegraphed_area_component.h"

#include "engine/render/particles/particle_system.h"

namespace Game {

void TelegraphedAreaComponent::OnCreated() {
  for (auto* system : Object().GetAllBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All)) {
    system->PlaysOnStart = false;
    vfxList_.emplace_back(system);
  }
  if (MainVFX()) MainVFX()->StopAndClear();
}

Engine::ParticleSystem* TelegraphedAreaComponent::MainVFX() const {
  return vfxList_.empty() ? nullptr : vfxList_.front().Get();
}

bool TelegraphedAreaComponent::IsAlive() const {
  return MainVFX() && MainVFX()->IsAlive();
}

float TelegraphedAreaComponent::Duration() const {
  return MainVFX() ? MainVFX()->Duration() : 0;
}

void TelegraphedAreaComponent::ChangeDuration(float duration) {
  // Adds one per cent, so a duration of 2 becomes 2.02.
  const float seconds = duration + duration / 100;
  for (const auto& system : vfxList_) {
    if (!system || system->IsPlaying()) continue;
    system->SetStartLifetime(seconds);
    system->SetDuration(seconds);
  }
}

void TelegraphedAreaComponent::Activate() {
  isShowing_ = true;
  if (MainVFX()) MainVFX()->Play();
  OnStart.Raise();
}

void TelegraphedAreaComponent::Activate(float duration) {
  // Must come before the mark plays, since ChangeDuration passes over a system that is already
  // playing.
  ChangeDuration(duration);
  Activate();
}

void TelegraphedAreaComponent::Activate(float duration, Engine::Vector3 position) {
  Object().Transform.SetPosition(position);
  Activate(duration);
}

void TelegraphedAreaComponent::OnFrame() {
  if (!isShowing_) return;
  if (target) Object().Transform.SetPosition(target->Transform.Position());
  // With no particle system at all this holds on the first frame, so OnStop is still raised.
  if (!IsAlive()) Deactivate();
}

void TelegraphedAreaComponent::Deactivate() {
  isShowing_ = false;
  if (MainVFX()) MainVFX()->StopAndClear();
  // Raised last, so a listener that activates the area again doesn't have its new mark cleared.
  OnStop.Raise();
}

}  // namespace Game
