/*
 * Works out how near a player can come before an enemy notices him, takes or drops the target by
 * that range, and passes the alarm to neighbours. Once canUpdate is set, UpdateAggroRange
 * refreshes currentAggroRange_ each frame from what the nearest prey is doing, then drives the
 * circle. HasTargetInRange is called from outside and compares distances with the range left by
 * the last update. StartAggro raises the alarm and LoseTarget ends it; isTargeting_ holds it in
 * between and is what neighbours look at.
 */
#include "game/characters/enemies/aggro_component.h"

#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/aggro_circle.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

AggroComponent::AggroComponent() {
  CreateStat(GameplayEffects::GameplayStat::BroadcastAggroRange, 1);
}

void AggroComponent::OnCreated() {
  GameplayStatComponent::OnCreated();
  character_ = Object().Get<CharacterComponent>();
  character_->CharacterLoaded.Subscribe<&AggroComponent::Character_CharacterLoaded>(*this);
}

void AggroComponent::Character_CharacterLoaded() {
  if (hasAggroCircle) (void)StartRoutine(WaitBeforeAggroCircleVisible());
}

// canUpdate gates the range as well as the circle, so until the wait is over the range stays at
// the full value that SetupAggro gave it.
Engine::Routine AggroComponent::WaitBeforeAggroCircleVisible() {
  co_await Engine::Seconds(waitingTimeForAggroCircleOnSpawn);
  canUpdate = true;
}

void AggroComponent::OnStarted() {
  // SetupAggro also runs on each change of the stats, to pick up new data. It puts the range back
  // to the full one, and the next UpdateAggroRange narrows it again.
  character_->CharacterStats->OnStatsChanged.Subscribe<&AggroComponent::SetupAggro>(*this);
  SetupAggro();
  ResetAggro(/*resetColor=*/false);
}

void AggroComponent::OnDestroyed() {
  if (AggroVisualVFX) Engine::Destroy(AggroVisualVFX->Object());
}

void AggroComponent::SetupAggro() {
  if (!character_->Data()) return;
  data_ = character_->Data();
  currentAggroRange_ = data_->AggroRange();
  ChangeAggroCircleColor(isTargeting_ ? data_->TriggerColor() : data_->BaseColor());
}

void AggroComponent::OnFrame() {
  if (canUpdate && !character_->IsSpawning) UpdateAggroRange();
}

void AggroComponent::UpdateAggroRange() {
  const TargetableManagerComponent* registry = character_->TargetableManager();
  if (!registry || !data_ || character_->IsDead()) return;

  const ITargetable* nearest = registry->GetClosestTargetOfClasses(character_->Position(), EnemyComponent::prey);
  const auto* noticed = nearest ? nearest->Object().Get<CharacterComponent>() : nullptr;
  if (noticed) CalculateAggroSize(*noticed);

  if (!AggroVisualVFX) return;
  noticed && AggroVisualVFX->Object().IsActiveSelf() ? ShowCircleTo(*nearest) : FadeCircleOut();
}

void AggroComponent::CalculateAggroSize(const CharacterComponent& noticed) {
  currentAggroRange_ = data_->AggroRange();
  const bool isWalkingPace = noticed.CharacterStats && noticed.RealSpeed == noticed.CharacterStats->WalkSpeed();
  if (noticed.IsMoving && !isWalkingPace) return;

  currentAggroRange_ *= noticed.Data() ? noticed.Data()->AggroMultiplier() : 0.5f;
  if (!noticed.IsAttacking()) return;
  if (const auto* stats = noticed.HeldWeapon()->WeaponStats()) currentAggroRange_ *= stats->AggroMultiplierWeapon();
}

// It fades in over a band outside the range, to warn before it is too late.
void AggroComponent::ShowCircleTo(const ITargetable& noticed) {
  // With a band of 4 and a range of 6, outer is 10: the circle is unseen at distance 10, at half
  // of MaxAggroVisibility at 8, and at all of it at 6. Closer in, the value goes on rising and the
  // circle caps its opacity at 1. Without a band the depth is 1, which avoids a division by zero.
  const float band = data_->RangePlayerAggroBase();
  const float outer = band + currentAggroRange_;
  const float distance = glm::distance(character_->Position(), noticed.Position());
  // Comes before the visibility check, so the ring keeps its size up to date even while it is out.
  ChangeCircleSize();
  if (!CalculateVisibility(distance, outer)) return FadeCircleOut();

  FollowPlayer(noticed);
  const float depth = band > 0 ? (outer - distance) / band : 1;
  AggroVisualVFX->AnimateAggroVisibility(depth * data_->MaxAggroVisibility());
}

bool AggroComponent::CalculateVisibility(float distancePlayer, float rangePlayer) const {
  return closestTargetAggro && distancePlayer <= rangePlayer;
}

void AggroComponent::ChangeCircleSize() {
  // The mesh is one metre across, so the scale is a diameter: a range of 5 needs 10. Once red, the
  // ring may grow but not shrink, even if the player goes quiet.
  const float diameter = 2 * currentAggroRange_;
  if (!turnedRed_ || AggroVisualVFX->currentScale() < diameter) AggroVisualVFX->AnimateAggroScale(diameter);
}

void AggroComponent::FollowPlayer(const ITargetable& player) {
  // Drops the height, so the ring turns only about the vertical. Straight above or below there is
  // no direction left, and it keeps the rotation it had.
  const Engine::Vector3 direction = (player.Position() - character_->Position()) * Engine::Vector3(1, 0, 1);
  if (direction != Engine::Vector3(0)) AggroVisualVFX->Object().Transform.SetRotation(Engine::LookAlong(direction));
}

void AggroComponent::FadeCircleOut() {
  if (AggroVisualVFX->currentVisibility() >= 0.1f) AggroVisualVFX->AnimateAggroVisibility(0);
}

void AggroComponent::ResetAggro(bool resetColor) {
  if (AggroVisualVFX) AggroVisualVFX->Hide();
  if (resetColor && data_) ChangeAggroCircleColor(data_->BaseColor());
}

void AggroComponent::ChangeAggroCircleColor(Engine::Color color) {
  if (!AggroVisualVFX || !character_ || character_->IsDead()) return;
  AggroVisualVFX->SetColor(color);
  // Follows the colour that was really set: with no circle, or on a dead character, the early
  // return leaves it as it was.
  turnedRed_ = data_ && color == data_->TriggerColor();
}

void AggroComponent::DisableAggroCircle() {
  if (AggroVisualVFX) AggroVisualVFX->Disable();
  ResetAggro(/*resetColor=*/true);
}

Engine::Routine AggroComponent::DisableAggroCircleCoroutine() {
  co_await Engine::Seconds(delayTime);
  DisableAggroCircle();
}

void AggroComponent::KillAllCoroutine() {
  StopRoutines();
  DisableAggroCircle();
}

bool AggroComponent::IsActif() const {
  return character_->CurrentTarget() != nullptr;
}

// The one who noticed the target broadcasts; neighbours alarmed by BroadcastAggro come in with
// false. For them canUpdate is set at once, so their range follows the player without the wait
// after spawning.
void AggroComponent::StartAggro(bool doBroadcast) {
  if (doBroadcast) character_->RaiseGameplayEvent("Event.Aggro.Start");
  character_->Alerted = true;
  isTargeting_ = true;
  if (data_) ChangeAggroCircleColor(data_->TriggerColor());

  if (doBroadcast) {
    (void)StartRoutine(BroadcastAggroDelayed(++broadcasts_));
  } else {
    canUpdate = true;
  }
}

// The number is fixed when the alarm starts. If a second alarm comes during the delay, broadcasts_
// is 2 and the routine that holds 1 ends without doing anything.
Engine::Routine AggroComponent::BroadcastAggroDelayed(int number) {
  co_await Engine::Seconds(character_->Data() ? character_->Data()->BroadcastAggroDelay() : 0);
  if (number == broadcasts_ && !character_->IsDead()) BroadcastAggro();
}

// Those who join don't pass it on.
void AggroComponent::BroadcastAggro() {
  if (!character_->TargetableManager()) return;
  for (const ITargetable* target : EnemiesWithin(BroadcastAggroRange())) {
    const AggroComponent* neighbour = Neighbour(*target);
    auto* enemy = neighbour && !neighbour->isTargeting_ ? target->Object().Get<EnemyComponent>() : nullptr;
    if (!enemy) continue;

    // A neighbour that already has a target keeps it, but is alarmed all the same.
    if (!enemy->CurrentTarget()) enemy->SetCurrentTarget(character_->CurrentTarget());
    enemy->StartAggro(/*doBroadcast=*/false);
    GameplayEffects::GameplayEvent::Raise(enemy->Object(), &Object(),
                                          GameplayEffects::GameplayTags::RequestTag("Event.Aggro.ReceiveBroadcast"));
  }
}

// Needs a registry. BroadcastAggro checks for one, and IsCloseAnAggroedAlly is reached only with a
// candidate, which came from one.
TargetQuery AggroComponent::EnemiesWithin(float range) const {
  return character_->TargetableManager()
      ->GetTargetsOfClasses(TargetClass::Enemy)
      .NearerThan(range, character_->Position());
}

AggroComponent* AggroComponent::Neighbour(const ITargetable& enemy) const {
  return &enemy.Object() == &Object() ? nullptr : enemy.Object().Get<AggroComponent>();
}

// A refusal isn't neutral: false also means that the target, HasAggro and the alarm have been
// cleared.
bool AggroComponent::HasTargetInRange() {
  const TargetableManagerComponent* registry = character_->TargetableManager();
  ITargetable* candidate = nullptr;
  if (registry && character_->WeaponManager) {
    candidate =
        registry->GetClosestTargetOfClasses(character_->Position(), character_->WeaponManager->TargetedClasses());
  }
  if (!candidate || !ShouldTake(*candidate)) {
    LoseTarget();
    return false;
  }
  character_->SetCurrentTarget(candidate);
  return true;
}

// The range counts only for a first target. One already held is kept at any distance while it is
// still the candidate, and another must be strictly nearer to replace it.
bool AggroComponent::ShouldTake(const ITargetable& candidate) {
  const ITargetable* current = character_->CurrentTarget();
  if (&candidate == current) return true;

  const float distance = glm::distance(character_->Position(), candidate.Position());
  if (current) return distance < glm::distance(character_->Position(), current->Position());
  return distance < currentAggroRange_ || IsCloseAnAggroedAlly();
}

// One alarmed neighbour within WalkByAggroRange is enough, so an enemy can take a target that is
// beyond its own range.
bool AggroComponent::IsCloseAnAggroedAlly() {
  if (!data_) return false;
  for (const ITargetable* target : EnemiesWithin(data_->WalkByAggroRange())) {
    const AggroComponent* neighbour = Neighbour(*target);
    if (!neighbour || !neighbour->isTargeting_) continue;
    UpdateAggroRange();
    character_->SetCurrentTarget(neighbour->character_->CurrentTarget());
    return true;
  }
  return false;
}

void AggroComponent::LoseTarget() {
  character_->SetCurrentTarget(nullptr);
  character_->HasAggro = false;
  isTargeting_ = false;
  // DisableAggroCircle switches the circle's object off, and UpdateAggroRange shows no circle
  // whose object is off. A living enemy gets it back here, ready for the next player.
  if (AggroVisualVFX && !character_->IsDead()) AggroVisualVFX->Object().SetActive(true);
}

}  // namespace Game
