/*
 * Gives whatever fights in a level its health, weapons, target and effects. Other components are
 * looked up at first use and kept, so the getters don't depend on OnCreated having run.
 * PrepareEntity makes the entity ready: a spawner calls it for its own, and OnNetworkInstantiate
 * for a copy. It hooks up the death event, starts loading the weapons and then opens the view's
 * stream. Effects, tags and gameplay events all go to one container, which is made when first
 * asked for.
 */
#include "game/characters/entity/entity_base_component.h"

#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Constructor and destructor are defined here because the unique_ptr needs the complete
// ActiveEffectsContainer, which this file includes.
EntityBaseComponent::EntityBaseComponent() = default;
EntityBaseComponent::~EntityBaseComponent() = default;

void EntityBaseComponent::OnCreated() {
  WeaponManager = Object().GetBelow<EntityWeaponManagerComponent>(Engine::GameObject::Which::All);
  if (Health()) Host().AddStats(Health()->Stats());
}

void EntityBaseComponent::OnFrame() {
  Host().Update();
}

GameplayEffects::ActiveEffectsContainer& EntityBaseComponent::Host() const {
  if (!activeEffects_) activeEffects_ = std::make_unique<GameplayEffects::ActiveEffectsContainer>(Object());
  return *activeEffects_;
}

// While there is no health component, each call looks again, so one that is added later is still
// found.
HealthComponent* EntityBaseComponent::Health() const {
  if (!health_) health_ = Object().Get<HealthComponent>();
  return health_.Get();
}

TargetableManagerComponent* EntityBaseComponent::TargetableManager() const {
  if (!targetableManager_) targetableManager_ = FindTargetables();
  return targetableManager_.Get();
}

// Unlike Health, this remembers a failed search too: the optional is filled after the first look,
// even with nothing. A view added after the first call is therefore not seen.
Engine::NetworkView* EntityBaseComponent::View() const {
  if (!view_) view_ = Object().Get<Engine::NetworkView>();
  return view_->Get();
}

WeaponComponent* EntityBaseComponent::HeldWeapon() const {
  return WeaponManager ? WeaponManager->GetCurrentWeapon() : nullptr;
}

bool EntityBaseComponent::IsDead() const {
  return !Health() || !Health()->Alive();
}

bool EntityBaseComponent::IsAttacking() const {
  const WeaponComponent* weapon = HeldWeapon();
  return weapon && weapon->IsAttacking();
}

bool EntityBaseComponent::IsReloading() const {
  const WeaponComponent* weapon = HeldWeapon();
  return weapon && weapon->IsReloading();
}

// Setting the same target again raises no event. If the old target has been destroyed the call
// goes through even for an equal pointer, so that listeners hear of the change.
void EntityBaseComponent::SetCurrentTarget(ITargetable* target) {
  if (target == CurrentTarget() && !currentTarget_.IsDestroyed()) return;
  currentTarget_ = target;
  CurrentTargetChangedEvent.Raise(*this, target);
}

// A plain entity sees nothing, whatever the arguments; a subclass with eyes overrides this.
bool EntityBaseComponent::CanSee(ITargetable*, bool, float) {
  Engine::Log::Information("EntityBaseComponent checking if it can see something.");
  return false;
}

Engine::Task<> EntityBaseComponent::PrepareEntity(bool isMainEntity) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {isMainEntity});
  if (IsLoaded) co_return;
  IsMainEntity = isMainEntity;
  // Set before the first wait, so that a second call in the meantime returns at once. That caller
  // can't take its return as a sign that the preparation is finished, and its isMainEntity is
  // ignored.
  IsLoaded = true;

  co_await InitHealth();
  // Not awaited: the weapons can still be loading when the preparation is over.
  if (WeaponManager) MoreAsync::FireAndForgetTask(WeaponManager->LoadWeapons());
  if (View()) View()->IsStreaming = true;
}

Engine::Task<> EntityBaseComponent::InitHealth() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (!Health()) co_return;
  // Unsubscribing first keeps the handler single if the health is initialised again.
  Health()->DeathEvent.Unsubscribe<&EntityBaseComponent::Health_DeathEvent>(*this);
  Health()->DeathEvent.Subscribe<&EntityBaseComponent::Health_DeathEvent>(*this);
}

void EntityBaseComponent::Health_DeathEvent(HealthComponent&, const DamageReceivedEventArgs&) {
  if (WeaponManager) WeaponManager->StopAllWeapons();
}

void EntityBaseComponent::OnNetworkInstantiate(Engine::NetworkView&) {
  MoreAsync::FireAndForgetTask(OnNetworkInstantiateAsync());
}

Engine::Task<> EntityBaseComponent::OnNetworkInstantiateAsync() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  if (IsMine()) co_return;  // its spawner prepares it

  const Engine::Ref<CharacterGearManagerComponent> gear = Object().Get<CharacterGearManagerComponent>();
  // Gear changes that arrive while the copy is being prepared are held back, and carried out
  // afterwards. The deferral must begin before the first wait.
  if (gear) gear->DeferredSyncEquip.BeginDefer();
  co_await PrepareEntity(/*isMainEntity=*/false);
  if (gear) co_await gear->DeferredSyncEquip.EndDeferAndExecute();
}

const GameplayEffects::GameplayTagCollection& EntityBaseComponent::GetGameplayTags() const {
  return Host().GetGameplayTags();
}

void EntityBaseComponent::OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) {
  Host().OnGameplayEvent(instigator, gameplayEvent);
}

// An empty hand, or a weapon without data, gives the default value.
EntityBaseComponent::WeaponInHand EntityBaseComponent::GetWeaponLevelAndRarity() const {
  const WeaponComponent* weapon = HeldWeapon();
  if (!weapon || !weapon->WeaponData()) return {};
  return {weapon->Level(), weapon->WeaponData()->Rarity()};
}

// An entity without a targetable counts as a point.
float EntityBaseComponent::GetRadius() const {
  const auto* target = Object().Get<ITargetable>();
  return target ? target->GetRadius() : 0;
}

}  // namespace Game
