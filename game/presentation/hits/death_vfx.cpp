/*
 * Decides from the inflictor of a death whether the visual gives way to an effect. A weapon whose
 * data asks for an explosion qualifies, and so does an object with an explosion component;
 * alwaysTrigger needs neither.
 */
#include "game/presentation/hits/death_vfx.h"

#include "game/characters/health/health_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

static bool BlowsApart(const Engine::GameObject& inflictor) {
  const auto* weapon = inflictor.Get<WeaponComponent>();
  return (weapon && weapon->WeaponData() && weapon->WeaponData()->DeathExplosion() == 1) ||
         inflictor.Get<ProjectileExplosionComponent>();
}

void DeathVFX::OnStarted() {
  if (!healthComponent) healthComponent = Object().Get<HealthComponent>();
  if (healthComponent) healthComponent->DeathEvent.Subscribe<&DeathVFX::OnDeath>(*this);
}

void DeathVFX::OnDeath(HealthComponent& health, const DamageReceivedEventArgs& hit) {
  // This comes before the checks, so a first death that shows nothing uses up the chance as well.
  health.DeathEvent.Unsubscribe<&DeathVFX::OnDeath>(*this);
  if (!VFXTemplate || !(alwaysTrigger || (hit.Inflictor && BlowsApart(*hit.Inflictor)))) return;

  const auto* look = Object().Get<VisualCharacterLoaderComponent>();
  if (look && look->Visual) look->Visual->SetActive(false);
  Engine::GameObject& effect = Engine::Instantiate(*VFXTemplate, &Object());
  if (!hit.Inflictor) return;
  // From an inflictor at (1, 2, 4) to an object at (3, 0, 4) this is (2, -2, 0). Without its
  // height it becomes (2, 0, 0), which keeps the effect level.
  const Engine::Vector3 away = Object().Transform.Position() - hit.Inflictor->Transform.Position();
  if (away.x != 0 || away.z != 0) effect.Transform.SetRotation(Engine::LookAlong({away.x, 0, away.z}));
}

}  // namespace Game
