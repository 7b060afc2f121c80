/*
 * Answers particle collisions, a start or a stop with effects. The area affector collects the
 * objects around a point and hands them to two delayed routines, one that pushes and one that
 * spawns. The collision instancer creates its effect at the first hit and moves that same instance
 * for later ones. Both subscribe when they start, and only if a particle system sits on their own
 * object. RootOf serves them wherever a whole hierarchy is meant rather than the part that was
 * hit.
 */
#include "game/presentation/particles/particle_reactions.h"

#include "engine/async/waits.h"
#include "engine/physics/colliders.h"
#include "game/presentation/objects/objects_finder.h"
#include "game/weapons/behaviours/directions.h"

namespace Game {

Engine::GameObject& RootOf(Engine::GameObject& object) {
  return object.Parent() ? RootOf(*object.Parent()) : object;
}

void ParticleSystemAoeAffector::OnStarted() {
  // In Start mode the effects play once here and no collision is subscribed to.
  if (Mode == EffectsMode::Start) return PlayEffects(Object().Transform.Position());
  if (auto* particles = Object().Get<Engine::ParticleSystem>()) {
    particles->Collided.Subscribe(*this, [this](const Engine::ParticleCollision& hit) { PlayEffects(hit.Point); });
  }
}

void ParticleSystemAoeAffector::PlayEffects(Engine::Vector3 point) {
  const auto* finder = Object().Get<ObjectsFinder>();
  if (!finder) return;
  Targets targets;
  for (const Engine::Collider* collider : finder->FindObjects(point)) targets.emplace_back(collider->Object());
  // Push gets a copy of the targets, so it has to be started before Spawn takes the list by move.
  if (PushObject) (void)StartRoutine(Push(targets, point));
  (void)StartRoutine(Spawn(std::move(targets)));
}

Engine::Routine ParticleSystemAoeAffector::Push(Targets targets, Engine::Vector3 from) {
  co_await Engine::Seconds{PushDelay};
  for (const Engine::Ref<Engine::GameObject>& target : targets) {
    // The object may have gone during the delay, so each reference is tested only now.
    if (!target) continue;
    const Engine::Vector3 away = OnGround(DirectionOf(target->Transform.Position() - from));
    // The direction is measured from the part that was found, but the topmost parent is moved so
    // that the whole hierarchy shifts together.
    Engine::Transform& whole = RootOf(*target).Transform;
    whole.SetPosition(whole.Position() + away * PushDistance);
  }
}

Engine::Routine ParticleSystemAoeAffector::Spawn(Targets targets) {
  co_await Engine::Seconds{Delay};
  for (const Engine::Ref<Engine::GameObject>& target : targets) {
    if (target && AoeFx) Engine::Instantiate(*AoeFx, target.Get());
  }
}

void ParticleSystemCollisionInstancer::OnStarted() {
  if (auto* particles = Object().Get<Engine::ParticleSystem>()) {
    particles->Collided.Subscribe<&ParticleSystemCollisionInstancer::OnCollided>(*this);
  }
}

void ParticleSystemCollisionInstancer::OnCollided(const Engine::ParticleCollision& hit) {
  if (!HitFx) return;
  // Read before CreateInstance fills the reference. The first hit only activates the new instance;
  // later hits move it and emit one extra particle.
  const bool isFirst = !instanceFx_;
  isFirst ? CreateInstance() : MoveInstanceTo(hit);
  if (AttachToCollider && hit.Other) instanceFx_->SetParent(&RootOf(*hit.Other));
  instanceFx_->SetActive(true);
  if (auto* particles = isFirst ? nullptr : instanceFx_->Get<Engine::ParticleSystem>()) particles->Emit(1);
}

void ParticleSystemCollisionInstancer::CreateInstance() {
  constexpr int mostParticles = 100;
  instanceFx_ = Engine::Instantiate(*HitFx, Object().Transform.Position());
  for (auto* particles : instanceFx_->GetAllBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All)) {
    const bool isRoot = &particles->Object() == instanceFx_.Get();
    // Only the root's system deactivates its object when it stops, so the instance disappears as a
    // whole and not part by part.
    particles->StopAction = isRoot ? Engine::ParticleStopAction::Deactivate : Engine::ParticleStopAction::None;
    // Lowers large limits and leaves small ones: 1000 becomes 100, while 30 stays 30.
    particles->MostParticles = std::min(particles->MostParticles, mostParticles);
  }
  instanceFx_->SetActive(false);
}

void ParticleSystemCollisionInstancer::MoveInstanceTo(const Engine::ParticleCollision& hit) {
  const Engine::Vector3 aside =
      HitOffset == HitOffsetMode::Emitter ? DirectionOf(Object().Transform.Position() - hit.Point) : hit.Normal;
  instanceFx_->SetActive(false);
  // Lets go of whatever an earlier hit attached it to; OnCollided attaches it again if asked.
  instanceFx_->SetParent(nullptr);
  instanceFx_->Transform.SetPosition(hit.Point + aside * HitOffsetValue);
  instanceFx_->Transform.SetRotation(Engine::noRotation);
}

void ParticleOnStopCallback::OnCreated() {
  auto* particles = Object().Get<Engine::ParticleSystem>();
  if (!particles) return;
  particles->Stopped.Subscribe(*this, [this](Engine::ParticleSystem&) {
    if (objectToDeactivate) objectToDeactivate->SetActive(false);
  });
}

}  // namespace Game
