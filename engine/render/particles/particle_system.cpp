/*
 * Runs the life of a particle system: playing, stepping, bouncing and telling of its end. StepAll
 * advances the systems whose isEndDue_ is set; Play and Emit set it, End and OnDisabled clear it.
 * Advance emits first, then moves and removes particles, and only then calls listeners, which may
 * change or destroy the system.
 */
#include "engine/render/particles/particle_system.h"

#include <algorithm>

#include "engine/base/colors.h"
#include "engine/base/log.h"
#include "engine/physics/physics.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Engine {

static GameStatic<std::vector<Ref<ParticleSystem>>> steppedParticleSystems;

// Most systems are idle: a fighter has several that wait for his wounds. Listeners may switch them on and off
// meanwhile.
void ParticleSystem::StepAll() {
  // Advancing goes through a list of Refs, as a listener may destroy a system or change which are
  // active during the loop.
  std::vector<Ref<ParticleSystem>>& systems = *steppedParticleSystems;
  systems.clear();  // first, for a listener's error may have ended the last step
  for (ParticleSystem* system : AllActive()) {
    if (system->isEndDue_) systems.emplace_back(system);
  }
  for (const Ref<ParticleSystem>& system : systems) {
    if (system) system->Advance(system->UsesUnscaledTime ? Time::UnscaledDelta() : Time::Delta());
  }
}
static const FrameSystem particleStepping(FramePhase::Effects, &ParticleSystem::StepAll, /*order=*/20);

void ParticleSystem::OnCreated() {
  Renderer();
}

void ParticleSystem::OnEnabled() {
  Listed::OnEnabled();
  if (PlaysOnStart) Play(Reach::Alone);
}

void ParticleSystem::OnDisabled() {
  Listed::OnDisabled();
  StopAndClear(Reach::Alone);
  isEndDue_ = false;
}

ParticleRenderer& ParticleSystem::Renderer() {
  ParticleRenderer* renderer = Object().Get<ParticleRenderer>();
  return renderer ? *renderer : Object().Add<ParticleRenderer>();
}

bool ParticleSystem::RefusesChange() const {
  // Until the first Advance after Play hasRun_ is false, so the times can still be set right after
  // playing.
  if (!IsPlaying() || !hasRun_) return false;
  Log::Warning("The times of {0} can't be changed while it plays.", ToText(*this));
  return true;
}

void ParticleSystem::SetDuration(float seconds) {
  if (!RefusesChange()) duration_ = seconds;
}

void ParticleSystem::SetStartLifetime(RandomRange seconds) {
  if (!RefusesChange()) lifetime_ = seconds;
}

void ParticleSystem::Tell(Reach reach, void (ParticleSystem::*action)(Reach)) {
  if (reach == Reach::Alone) return;
  for (const auto& child : Object().Children()) {
    // Those told get Reach::Alone, so they don't pass the call on themselves.
    for (ParticleSystem* below : child->GetAllBelow<ParticleSystem>()) (below->*action)(Reach::Alone);
  }
}

void ParticleSystem::Play(Reach reach) {
  Tell(reach, &ParticleSystem::Play);
  if (isEmitting_ || !IsActive()) return;
  isEmitting_ = isEndDue_ = true;
  // A new start: the times may be set again, and the way moved before the first frame earns no
  // particles.
  hasRun_ = false;
  time_ = owed_ = owedByWay_ = 0;
}

void ParticleSystem::StopEmitting(Reach reach) {
  Tell(reach, &ParticleSystem::StopEmitting);
  isEmitting_ = false;
  // Without this, playing and stopping before the first frame would still raise Stopped.
  if (!hasRun_ && particles_.empty()) isEndDue_ = false;  // it never began
}

void ParticleSystem::Clear(Reach reach) {
  Tell(reach, &ParticleSystem::Clear);
  particles_.clear();
}

void ParticleSystem::StopAndClear(Reach reach) {
  StopEmitting(reach);
  Clear(reach);
}

static bool PlaysAtOrBelow(const GameObject& object) {
  const ParticleSystem* system = object.Get<ParticleSystem>();
  return (system && system->IsPlaying()) ||
         std::ranges::any_of(object.Children(), [](const auto& child) { return PlaysAtOrBelow(*child); });
}

bool ParticleSystem::IsAlive() const {
  return IsPlaying() || PlaysAtOrBelow(Object());
}

Vector3 ParticleSystem::PositionInWorld(const Particle& particle) const {
  return IsInWorldSpace ? particle.Position : Object().Transform.ToWorld(particle.Position);
}

static float ShareOfLife(const Particle& particle) {
  // A lifetime of zero counts as fully lived, which also avoids dividing by it.
  return particle.Lifetime > 0 ? particle.Age / particle.Lifetime : 1;
}

Vector3 ParticleSystem::SizeNow(const Particle& particle) const {
  return particle.Size * (SizeOverLife ? SizeOverLife->Evaluate(ShareOfLife(particle)) : 1);
}

// The stops must be in ascending order and not empty. Outside them the nearest colour holds. With
// stops at 0.2 and 0.6, a share of 0.3 mixes (0.3 - 0.2) / 0.4 = 0.25 of the way. Of stops with
// equal shares the last one counts, so the divisor is never zero.
static Color ColorAtShare(std::span<const ColorStop> stops, float share) {
  const auto next = std::ranges::upper_bound(stops, share, {}, &ColorStop::Share);
  if (next == stops.begin()) return next->Color;
  const ColorStop& last = *std::prev(next);
  if (next == stops.end()) return last.Color;
  return Mix(last.Color, next->Color, (share - last.Share) / (next->Share - last.Share));
}

Color ParticleSystem::ColorNow(const Particle& particle) const {
  if (ColorOverLife.empty()) return particle.Color;
  return AsColor(AsVector(particle.Color) * AsVector(ColorAtShare(ColorOverLife, ShareOfLife(particle))));
}

void ParticleSystem::Advance(float seconds) {
  if (!isEndDue_) return;
  if (isEmitting_) RunEmitter(seconds);
  // Set after the emitter has run, for EmitAlongWay must still see that this is the first frame.
  hasRun_ = true;
  for (Particle& particle : particles_) Move(particle, seconds);
  std::erase_if(particles_, [](const Particle& particle) { return particle.Age >= particle.Lifetime; });

  const Ref self(this);
  // The list is taken out first, so collisions added by a listener that calls Advance don't
  // disturb this loop. A listener may also destroy the system, hence the check of self before each
  // member is used.
  for (const ParticleCollision& collision : std::exchange(collisions_, {})) {
    if (self && collision.Other) Collided.Raise(collision);
  }
  if (self && isEndDue_ && !IsAlive()) End();
}

void ParticleSystem::Move(Particle& particle, float seconds) {
  // Acceleration is given in the world, so for particles in the object's space it is turned back
  // by the object's rotation.
  const Vector3 pull = IsInWorldSpace ? Acceleration : glm::conjugate(Object().Transform.Rotation()) * Acceleration;
  particle.Age += seconds;
  particle.Rotation += particle.Spin * seconds;
  // Dividing lets drag slow a particle but not turn it round: Drag 30 over 0.1 s leaves a quarter
  // of the speed, where subtracting would take away three times of it.
  particle.Velocity = (particle.Velocity + pull * seconds) / (1 + Drag * seconds);
  const Vector3 step = particle.Velocity * seconds;
  if (!Bouncing || !Bounce(particle, step)) particle.Position += step;
}

bool ParticleSystem::Bounce(Particle& particle, Vector3 step) {
  const Transform& placement = Object().Transform;
  // Both ends are brought into the world, so the ray's length includes the object's scale.
  const Vector3 from = PositionInWorld(particle), way = PositionInWorld({.Position = particle.Position + step}) - from;
  const float length = glm::length(way);
  const std::optional<RayHit> hit =
      length > 0 ? Physics::Raycast({from, way / length}, length, Bouncing->Layers) : std::nullopt;
  if (!hit) return false;

  // A little off the surface, so that the next ray doesn't begin on it. The rest of this step is
  // dropped.
  const Vector3 rest = hit->Point + hit->Normal * 0.001f;
  const Vector3 normal = IsInWorldSpace ? hit->Normal : glm::conjugate(placement.Rotation()) * hit->Normal;
  particle.Position = IsInWorldSpace ? rest : placement.ToLocal(rest);
  // With SpeedKept 0.4, a velocity of (3, -4, 0) on level ground becomes (1.2, 1.6, 0).
  particle.Velocity = glm::reflect(particle.Velocity, normal) * Bouncing->SpeedKept;
  particle.Age += particle.Lifetime * Bouncing->LifeLost;
  // Only noted here: Advance is still looping over the particles, and a listener might add or
  // clear some.
  collisions_.push_back({hit->Object, hit->Point, hit->Normal});
  return true;
}

void ParticleSystem::End() {
  // Cleared before the listeners are called, so that one of them can play the system again and get
  // a new notice later.
  isEndDue_ = false;
  const Ref self(this);
  Stopped.Raise(*this);
  if (!self || IsPlaying()) return;  // a listener has played it again
  if (StopAction == ParticleStopAction::Deactivate) Object().SetActive(false);
  if (StopAction == ParticleStopAction::Destroy) Destroy(Object());
}

}  // namespace Engine
