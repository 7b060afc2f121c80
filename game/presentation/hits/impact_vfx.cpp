/*
 * Answers a hit with one effect that is placed at the object and then attached to its visual.
 * While particule_ refers to an effect, further hits show none, so the next one has to wait until
 * that has destroyed itself.
 */
#include "game/presentation/hits/impact_vfx.h"

#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

void ImpactVFX::OnStarted() {
  if (!healthComponent) healthComponent = Object().Get<HealthComponent>();
  if (healthComponent) healthComponent->DamageReceivedEvent.Subscribe<&ImpactVFX::OnDamageReceived>(*this);
}

void ImpactVFX::OnStop() {
  if (healthComponent) healthComponent->DamageReceivedEvent.Unsubscribe<&ImpactVFX::OnDamageReceived>(*this);
  // A second call then has nothing to unsubscribe from.
  healthComponent = nullptr;
}

void ImpactVFX::OnDamageReceived(DamageReceivedEventArgs& hit) {
  if (hit.ShouldDisplayVFX && VFXTemplate && !particule_ && !IsBlownApart(hit)) AddVFX(hit);
}

// That death has an effect of its own.
bool ImpactVFX::IsBlownApart(const DamageReceivedEventArgs& hit) const {
  // Stays null for a hit that is not lethal or whose inflictor is no weapon, and the answer is
  // then false.
  const auto* weapon = hit.IsLethalHit && hit.Inflictor ? hit.Inflictor->Get<WeaponComponent>() : nullptr;
  const auto* character = Object().Get<CharacterComponent>();
  if (!weapon || !weapon->WeaponData() || !character || !character->Data()) return false;

  const CategoryDefinitionData& roles = CategoryRoles();
  const CategoryData* kind = character->Data()->SubCategory();
  // Both the victim and the weapon have to match: a zombie that falls to another kind of weapon
  // still gets the impact effect. The categories are compared by address.
  return (kind == roles.Zombie() || kind == roles.ZombieFtue()) &&
         weapon->WeaponData()->SubCategory() == roles.Shotgun();
}

void ImpactVFX::AddVFX(const DamageReceivedEventArgs& hit) {
  const Engine::Vector3 here = Object().Transform.Position();
  const Engine::Vector3 towards = hit.Inflictor ? hit.Inflictor->Transform.Position() - here : Engine::Vector3(0);
  // An inflictor straight above, say at (5, 3, 2) over (5, 0, 2), leaves (0, 3, 0) and thus
  // nothing to look along in the plane. The same goes for a hit without an inflictor.
  const bool hasDirection = towards.x != 0 || towards.z != 0;
  // Offset is added along the world's axes and does not turn with the object.
  particule_ = Engine::Instantiate(*VFXTemplate, here + Offset,
                                   hasDirection ? Engine::LookAlong({towards.x, 0, towards.z}) : Engine::noRotation);

  const auto* look = Object().Get<VisualCharacterLoaderComponent>();
  const bool hasAnchor = look && look->Anchors && look->Anchors->MeshVisual;
  particule_->SetParent(hasAnchor ? look->Anchors->MeshVisual.Get() : &Object());
}

}  // namespace Game
