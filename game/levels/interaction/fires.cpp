/*
 * Runs two kinds of fire that answer to an interactable. The camp fire starts to burn on an
 * interaction, counts its time frame by frame and goes out by itself, after which it can be used
 * again. The other one only sets an animator flag, which nothing here takes back.
 */
#include "game/levels/interaction/fires.h"

#include "engine/animation/animator.h"
#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/zones/zone_gameplay_effect_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

void CampFireComponent::OnEnabled() {
  ShowAsLit(false);
  if (!Range) Range = Object().Get<GameplayEffects::RangeGameplayEffectComponent>();
  if (Range) Duration = Range->Duration;
  if (!Interactable) Interactable = Object().Get<InteractableWithItemComponent>();
  if (Interactable) Interactable->Interaction.Subscribe<&CampFireComponent::OnInteraction>(*this);
}

void CampFireComponent::OnDisabled() {
  if (Interactable) Interactable->Interaction.Unsubscribe<&CampFireComponent::OnInteraction>(*this);
  ElapseTime = 0;
}

void CampFireComponent::OnInteraction(CharacterComponent&, Item item) {
  if (isBurning_) return;
  const auto* tool = item ? dynamic_cast<const WeaponData*>(item->Data()) : nullptr;
  // Comes before StartFire, which reads the range's Duration again. An item that is no weapon, or
  // none at all, still lights the fire, only without new effects.
  if (Range && tool && !tool->DamageEffects().empty()) Range->CreateRangeEffect(tool->DamageEffects());
  StartFire();
}

void CampFireComponent::StartFire() {
  if (!ActivactionFireSFX.empty()) PlaySound(ActivactionFireSFX, Object());
  // A burning fire is no target; StopFire registers it again.
  if (Interactable) Interactable->UnregisterTarget();
  isBurning_ = true;
  ElapseTime = 0;
  if (Range) {
    Range->SetEnabled(true);
    Duration = Range->Duration;
  }
  ShowAsLit(true);
  if (!Flames) return;
  Flames->Object().SetActive(true);
  Flames->Play();
}

void CampFireComponent::OnFrame() {
  if (!isBurning_) return;
  ElapseTime += Engine::Time::Delta();
  if (ElapseTime <= Duration) return;
  // Held at the end so that Progress stops at 1: with a Duration of 5, a frame that reaches 5.02
  // is set back to 5.
  ElapseTime = Duration;
  StopFire();
}

void CampFireComponent::StopFire() {
  if (!StopFireSFX.empty()) PlaySound(StopFireSFX, Object());
  isBurning_ = false;
  if (Range) Range->SetEnabled(false);
  if (Interactable) {
    Interactable->SetEnabled(true);
    Interactable->RegisterTarget();
  }
  ShowAsLit(false);
  if (!Flames) return;
  // Cleared while the object is still active, the mirror of StartFire, which activates it before
  // playing.
  Flames->StopAndClear();
  Flames->Object().SetActive(false);
}

void CampFireComponent::ShowAsLit(bool isLit) {
  if (ActiveFireGO) ActiveFireGO->SetActive(isLit);
  if (InactiveFireGO) InactiveFireGO->SetActive(!isLit);
}

void FireComponent::OnStarted() {
  if (Interactable) Interactable->Interaction.Subscribe<&FireComponent::InteractWithFire>(*this);
}

void FireComponent::InteractWithFire(CharacterComponent&, Item) {
  if (igniteAnim) igniteAnim->SetBool("isLit", true);
}

}  // namespace Game
