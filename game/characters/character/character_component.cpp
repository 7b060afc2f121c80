/*
 * Holds a character together: it gathers the components on its object, loads the visual, steps the
 * state machine each frame, and answers hits, revivals and changed stats. OnCreated finds the
 * components, then PrepareEntity goes through visual, base preparation, states, gear and inventory
 * in that order and marks the character ready at the end. Many components may be absent, so their
 * users check for null. Health reports back through events, which update the record of the last
 * hit and bring a dead character to its feet.
 */
#include "game/characters/character/character_component.h"

#include <algorithm>

#include "engine/navigation/navigation_agent.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/character/deferred_action_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/cues/icon_cue_handler_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/states/action_states.h"
#include "game/characters/states/character_state_machine.h"
#include "game/characters/states/life_states.h"
#include "game/characters/states/locomotion_state.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/records/characters/character_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/network/rooms/player_character.h"
#include "game/presentation/cameras/camera_shaker_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/gear/character_gear_combiner_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

template <class... States>
static CharacterStateMachine::States MakeStates(CharacterComponent& character) {
  CharacterStateMachine::States states;
  (states.push_back(std::make_unique<States>(character)), ...);
  return states;
}

// Constructor and destructor are defined here, where the state machine's type is complete, as a
// unique_ptr needs to delete what it owns.
CharacterComponent::CharacterComponent() = default;
CharacterComponent::~CharacterComponent() = default;

void CharacterComponent::OnCreated() {
  EntityBaseComponent::OnCreated();
  NavMeshAgent = Object().Get<Engine::NavigationAgent>();
  CharacterStats = Object().Get<CharacterStatsComponent>();
  Controls = Object().Get<CharacterControlsComponent>();
  autoplayCmp = Object().Get<CharacterAutoplayComponent>();
  Backpack = Object().Get<CharacterBackpackComponent>();
  ConsumableManager = Object().Get<CharacterConsumableManagerComponent>();
  CharacterGearManagerComponent = Object().Get<Game::CharacterGearManagerComponent>();
  gameplayCueHandlerCmp = Object().GetBelow<IconCueHandlerComponent>();
  Flight.SetBackSafeDistance();

  if (CharacterStats) {
    ActiveEffects()->AddStats(CharacterStats->Stats());
    CharacterStats->OnStatsChanged.Subscribe<&CharacterComponent::CharacterStatsChanged>(*this);
  }
  // The revival is listened to from the start, while damage and death are subscribed in
  // InitHealth, once health has been set up.
  if (Health()) Health()->RevivedEvent.Subscribe<&CharacterComponent::OnRevived>(*this);
  if (View()) ReceiveRemoteCalls(*View());
  // Other target classes leave uiPlacement empty.
  if (TargetClass == TargetClass::Player || TargetClass == TargetClass::Ally || TargetClass == TargetClass::Enemy) {
    uiPlacement = Object().AddChild("UI");
    uiPlacement->Transform.SetLocalPosition({0, 3, 0});
  }
}

// Targets are refreshed before the states run, and the turn to the target comes after them, so
// both work with this frame's result. The state machine doesn't exist until PrepareEntity has made
// it, while frames may already be running.
void CharacterComponent::OnFrame() {
  EntityBaseComponent::OnFrame();
  if (TargetClass == TargetClass::Player || TargetClass == TargetClass::Ally) UpdateTargets();
  if (stateMachine_) {
    stateMachine_->Update(Engine::Time::Delta());
    stateMachine_->PostUpdate();
  }
  RotateToTarget();
  sprinter_.Recharge();
}

void CharacterComponent::OnDisabled() {
  // The plate is held by another type, so the cast finds the component whose object can be hidden;
  // with no plate it gives null.
  if (auto* plate = dynamic_cast<Component*>(playerInfo.Get())) plate->Object().SetActive(false);
}

// The first find is kept. As long as there is none, each call looks again, so a loader added later
// is still found.
VisualCharacterLoaderComponent* CharacterComponent::VisualCharacter() const {
  if (!visualCharacterLoader_) visualCharacterLoader_ = Object().Get<VisualCharacterLoaderComponent>();
  return visualCharacterLoader_.Get();
}

// Looked up and kept in the same way as the visual's loader, and null until there is one.
CharacterAnimatorComponent* CharacterComponent::CharacterAnimator() const {
  if (!characterAnimator_) characterAnimator_ = Object().Get<CharacterAnimatorComponent>();
  return characterAnimator_.Get();
}

// Added on first use, so callers get a reference and needn't check.
DeferredActionComponent& CharacterComponent::DeferredActions() {
  auto* actions = Object().Get<DeferredActionComponent>();
  return actions ? *actions : Object().Add<DeferredActionComponent>();
}

// Null without stats, so callers have to check the record before reading it.
CharacterData* CharacterComponent::Data() const {
  return CharacterStats ? CharacterStats->Data() : nullptr;
}

bool CharacterComponent::IsUsingConsumable() const {
  return ConsumableManager && ConsumableManager->IsUsing();
}

bool CharacterComponent::IsAutoplay() const {
  return autoplayCmp && autoplayCmp->IsAutoplay();
}

Engine::Task<> CharacterComponent::PrepareEntity(bool isMainEntity) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {isMainEntity});
  if (HasBegunPreparing()) co_return;
  // Set before the first await, so a second call made while this one is loading returns at once.
  hasBegunPreparing_ = true;
  IsMainEntity = isMainEntity;
  if (CharacterStats) CharacterStats->ReloadStats(Data() ? Data()->PlayerLevel() : 1, TargetClass);

  // The visual comes first because later steps build on it: hands, for one, are attached to its
  // bones when health is set up.
  co_await LoadVisual();
  co_await EntityBaseComponent::PrepareEntity(isMainEntity);
  CreateStateMachine();
  if (CharacterGearManagerComponent) co_await CharacterGearManagerComponent->Initialize();
  if (CharacterAnimator() && CharacterAnimator()->Animator) CharacterAnimator()->Animator->Rebind();
  if (ConsumableManager) ConsumableManager->Initialize();
  co_await BroadcastInventory();

  // Set before the event, so listeners already find the character ready. An inventory snapshot
  // that came too early is applied after that, without holding up the caller.
  isReady_ = true;
  CharacterLoaded.Raise();
  if (waitingSnapshot_) MoreAsync::FireAndForgetTask(SynchronizeInventory());
}

Engine::Task<> CharacterComponent::LoadVisual() {
  if (const Engine::Ref<VisualCharacterLoaderComponent> loader = VisualCharacter()) {
    co_await loader->CreateVisualCharacter();
    if (loader->Visual) {
      CharacterGearCombinerComponent = loader->Visual->Get<Game::CharacterGearCombinerComponent>();
    } else {
      // Without a visual, listeners are released here already, and PrepareEntity raises the event
      // again at its end.
      CharacterLoaded.Raise();
    }
  }
  // Without an animator, CharacterAnimatorLoaded isn't raised.
  if (!CharacterAnimator()) co_return;
  CharacterAnimator()->Init();
  CharacterAnimatorLoaded.Raise(*this);
}

// A static character gets no locomotion state, so the state machine has to accept null for it.
void CharacterComponent::CreateStateMachine() {
  stateMachine_ = std::make_unique<CharacterStateMachine>(
      staticCharacter ? nullptr : std::make_unique<LocomotionState>(*this),
      MakeStates<DeadState, ReviveState, ReactState, ReceiveDamageState, SpawnState, AttackState, UsingConsumableState,
                 EmojiState, ReloadState, AggroState, IdleState, DefaultState>(*this));
}

Engine::Task<> CharacterComponent::InitHealth() {
  co_await EntityBaseComponent::InitHealth();
  HealthComponent* health = Health();
  if (!health) co_return;
  // The living main character keeps the health it has. Everyone else, and a main character that is
  // dead, gets the maximum from the record and is filled up.
  if (Data() && (!IsMainCharacter() || IsDead())) {
    ApplyMaxHealthOfData();
    health->RestoreToFullHealth();
  }
  // Subscribed after the filling, so these handlers don't take it for a hit.
  health->DamageReceivedEvent.Subscribe<&CharacterComponent::OnDamageReceived>(*this);
  health->DeathEvent.Subscribe<&CharacterComponent::OnDeath>(*this);
}

void CharacterComponent::ApplyMaxHealthOfData() {
  if (Health() && Data()) Health()->ApplyOwnEffect(GameplayEffects::InitCharacterHealth(*Data()));
}

void CharacterComponent::CharacterStatsChanged() {
  if (!Data()) return;
  // Players are left out, so a change of stats in the middle of a fight doesn't heal them. The
  // sprint is refilled for them too.
  if (Health() && !Object().Get<IPlayerCharacter>()) {
    ApplyMaxHealthOfData();
    Health()->RestoreToFullHealth();
  }
  sprinter_.Refill();
}

// The arguments are changed in place, so whoever handles the hit next sees the inflictor set here.
// After 10 damage from A, an event with an amount of 0 names A again. The context and the time are
// replaced in both cases.
void CharacterComponent::OnDamageReceived(DamageReceivedEventArgs& hit) {
  lastHitAt_ = Engine::Time::Now();
  LastDamageContext = hit.Context;
  if (hit.Amount > 0) {
    DamageReceived = true;
    LastDamageInflictor = hit.Inflictor;
  } else if (LastDamageInflictor) {
    hit.Inflictor = LastDamageInflictor;
  }
  DamageReceivedEvent.Raise(*this, hit);
}

// The character gets up first, then its health returns. If OnRevived then asks for the rise as
// well, HasRisen keeps the clip from starting again.
void CharacterComponent::Revive(float reviveHealth) {
  Rise();
  if (Health()) Health()->Revive(reviveHealth);
}

// A friend with a health pack has let it get up before it is alive again.
void CharacterComponent::Rise() {
  CharacterAnimatorComponent* animator = CharacterAnimator();
  if (!animator || !animator->Animator || animator->HasRisen()) return;
  animator->ToRevive();
  IsReviving = true;
}

void CharacterComponent::OnRevived() {
  // Covers a revival that came through the health alone, without Revive: the state is still the
  // dead one, so the rise has to start here.
  if (stateMachine_ && stateMachine_->IsCurrent<DeadState>()) Rise();
  if (NavMeshAgent) NavMeshAgent->SetEnabled(true);
  ActiveEffects()->RemoveLooseTag(DeadState::Tag());
}

// The number passed in is ignored, and the stats must be present.
void CharacterComponent::LevelUp(int) {
  CharacterStats->LevelUp(TargetClass);
}

bool CharacterComponent::HasCorrectLevelOfLife(float percent) const {
  // The percentage is capped at 100, so 150 asks for full health and no more. At 50 with a maximum
  // of 200, 100 health is enough; without health the answer is no.
  return Health() && Health()->Current() >= std::min(percent, 100.f) / 100 * Health()->Max();
}

void CharacterComponent::RaiseGameplayEvent(std::string_view gameplayEvent) {
  GameplayEffects::GameplayEvent::Raise(Object(), &Object(), GameplayEffects::GameplayTags::RequestTag(gameplayEvent));
}

// The handlers are taken off first, so that damage or death during the destruction doesn't reach
// them.
void CharacterComponent::DestroyGameObject(Engine::GameObject& objectToDestroy) {
  if (HealthComponent* health = Health()) {
    health->DamageReceivedEvent.Unsubscribe<&CharacterComponent::OnDamageReceived>(*this);
    health->DeathEvent.Unsubscribe<&CharacterComponent::OnDeath>(*this);
  }
  Engine::Destroy(objectToDestroy);
}

void CharacterComponent::ShakeCamera() {
  // Found by its tag on the first shake and kept, and searched for again while there is none.
  // Without a shaker on it nothing happens.
  if (!virtualCamera_) virtualCamera_ = Engine::Scenes::FindTagged("MainCamera");
  auto* shaker = virtualCamera_ ? virtualCamera_->Get<CameraShakerComponent>() : nullptr;
  if (shaker) shaker->FadeShakeCamera(/*duration=*/0.3f, /*amplitude=*/10, /*frequency=*/10);
}

// Counts as level 1 without stats.
int CharacterComponent::GetCharacterLevel() const {
  return CharacterStats ? CharacterStats->Level() : 1;
}

// Reads the level in the record, not the current one of the stats, and gives 0 if there is no
// record.
int CharacterComponent::EncounterSpawnableEntityLevel() const {
  return Data() ? Data()->Level() : 0;
}

}  // namespace Game
