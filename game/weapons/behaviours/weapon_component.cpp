/*
 * Ties a weapon to its item and its holder, switches it on and off, and answers what it can do at
 * the moment. Both forms of Init hand the item to Initialize, which moves the effect subscription
 * along with it, and end in Activate. The timers and flags set here are shared with the attack
 * logic, and CanAttack reads them together.
 */
#include "game/weapons/behaviours/weapon_component.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void WeaponComponent::Initialize(WeaponItem weaponInstance) {
  // Has to precede the change of item, because WeaponStats looks at the current one and the old
  // stats couldn't be reached afterwards.
  if (auto* old = WeaponStats()) old->OnEffectApplied.Unsubscribe<&WeaponComponent::OnEffectApplied>(*this);
  GameplayWeaponStatsComponent::Initialize(std::move(weaponInstance));
  if (auto* stats = WeaponStats()) stats->OnEffectApplied.Subscribe<&WeaponComponent::OnEffectApplied>(*this);
  StatsChanged();
}

void WeaponComponent::Init(CharacterAnimatorComponent* characterAnimatorComponent, WeaponItem weaponInstance) {
  Initialize(std::move(weaponInstance));
  // Set before Activate, which passes the weapon on to this animator.
  characterAnimator_ = characterAnimatorComponent;
  Activate(true);
}

void WeaponComponent::Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) {
  // The manager goes in first, since Entity finds the holder through it. A holder that isn't a
  // character leaves character_ null, and the weapon then takes no animator from him.
  weaponManager_ = weaponManagerComponent;
  character_ = dynamic_cast<CharacterComponent*>(Entity());
  Initialize(std::move(weaponInstance));
  if (character_) characterAnimator_ = character_->CharacterAnimator();
  Activate(false);
}

void WeaponComponent::Activate(bool activated) {
  // An attack that is about to end in the next frame isn't disturbed; the request is dropped, not
  // postponed.
  if (loopingFrameDelay_) return;
  if (DisableWhenNotEquipped) Object().SetActive(activated);
  // The object is already shown or hidden by now; just the animator and the event wait. One
  // request is kept, so true followed by false leaves false.
  if (!firstUpdateDone_) {
    postponedActivate_ = activated;
    return;
  }
  postponedActivate_.reset();
  if (activated && characterAnimator_) characterAnimator_->SwitchWeapon(this);
  OnActivateEvent.Raise(activated);
}

void WeaponComponent::AttachTo(Engine::GameObject& parent) {
  Object().SetParent(&parent, Engine::GameObject::Keep::LocalPlacement);
  Object().Transform.SetLocalPosition({0, 0, 0});
  Object().Transform.SetLocalRotation(Engine::noRotation);
}

void WeaponComponent::WhenHolderDies(Callback handler) {
  HealthComponent* health = Entity() ? Entity()->Health() : nullptr;
  if (!health) return;
  // Removes this weapon's former handler, so that repeated calls don't pile up. Without a holder
  // or his health, the new handler is dropped.
  health->DeathEvent.Unsubscribe(*this);
  health->DeathEvent.Subscribe(*this, [handler](HealthComponent&, const DamageReceivedEventArgs&) { handler(); });
}

// Zero makes IsReady true at once, and -1 means no hit is pending. Reload, cooldown and burst
// flags are left as they are.
void WeaponComponent::Unequip() {
  readyInMs_ = 0;
  damageInMs_ = -1;
  completionsDue_ = 0;
  isAttacking_ = false;
}

EntityWeaponManagerComponent* WeaponComponent::WeaponManager() const {
  return weaponManager_.Get();
}

// Null in a preview, where no manager was given.
EntityBaseComponent* WeaponComponent::Entity() const {
  return weaponManager_ ? weaponManager_->Entity.Get() : nullptr;
}

CharacterComponent* WeaponComponent::Character() const {
  return character_.Get();
}

CharacterAnimatorComponent* WeaponComponent::CharacterAnimator() const {
  return characterAnimator_.Get();
}

GameplayEffects::ActiveEffectsContainer* WeaponComponent::ActiveEffects() {
  return WeaponInstance() ? WeaponInstance()->ActiveEffects() : nullptr;
}

bool WeaponComponent::IsOfCategory(WeaponCategory category) const {
  const Game::WeaponData* record = WeaponData();
  return record && record->WeaponCategory() == category;
}

bool WeaponComponent::IsUsable() const {
  return WeaponInstance() && !WeaponInstance()->IsBroken();
}

// The magazine can only stand in the way of a weapon that has one, as MustReload is false for
// others.
bool WeaponComponent::CanAttack() const {
  return !IsAttacking() && !IsReloading() && IsReady() && !MustReload() && !InCooldown();
}

bool WeaponComponent::CanMove() const {
  return IsOfCategory(WeaponCategory::Ranged);
}

// The type is asked before the cast, so an item of another type gives null whatever its class.
AmmoWeaponInstance* WeaponComponent::AmmoWeapon() const {
  const WeaponItem& item = WeaponInstance();
  return item && item->WeaponType() == EWeaponType::AmmoWeapon ? dynamic_cast<AmmoWeaponInstance*>(item.get())
                                                               : nullptr;
}

bool WeaponComponent::MustReload() const {
  const AmmoWeaponInstance* item = AmmoWeapon();
  return item && item->NeedsReload();
}

// Possible during an attack only if that belongs to a burst, which it then ends. The stats give
// seconds and the counter holds milliseconds: 1.5 becomes 1500. A time of 0 becomes the smallest
// normal positive float, because IsReloading asks for more than 0.
bool WeaponComponent::Reload(bool whenReady, Callback onReloadCompleted) {
  if ((IsAttacking() && !isLooping_) || IsReloading() || whenReady) return false;
  const auto* stats = AmmoWeapon() ? AmmoWeapon()->AmmoWeaponStats() : nullptr;
  if (!stats) return false;

  // Comes after the checks, so a refused reload doesn't break off a burst.
  ResetLooping();
  if (character_ && characterAnimator_) characterAnimator_->ToReload();
  if (onReloadCompleted) onReloadCompleted_ = std::move(onReloadCompleted);
  // One that takes no time still ends, in the next frame.
  reloadInMs_ = std::max(stats->ReloadTime() * 1000, std::numeric_limits<float>::min());
  return true;
}

}  // namespace Game
