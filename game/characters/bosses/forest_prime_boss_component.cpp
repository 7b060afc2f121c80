/*
 * Gives the forest boss two hands with health of their own and carries their damage and loss over
 * to the body, on the owner and on its copies. A hand's death plays its clip at once, waits for a
 * running attack to end, or bursts without a clip if the body is dead. ChangeAutoAttackEvent marks
 * the pause around a loss, and a revival restores both hands. InitHealth makes the hands, so
 * methods that can be called earlier check for them.
 */
#include "game/characters/bosses/forest_prime_boss_component.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/bosses/boss_hand.h"
#include "game/characters/health/health_component.h"
#include "game/core/async/more_async.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/characters/character_data.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

void ForestPrimeBossComponent::OnCreated() {
  BossComponent::OnCreated();
  // Without a view there are no peers to hear from. Hand damage is accepted from any peer, as any
  // of them can have dealt the hit, while the rest comes from the owner alone.
  if (!View()) return;
  constexpr auto owner = Engine::CallFrom::Owner;
  View()->Receive<&ForestPrimeBossComponent::AnimDestroyArm>("AnimDestroyArm", *this, owner);
  View()->Receive<&ForestPrimeBossComponent::ReceiveRevive>("Revive", *this, owner);
  View()->Receive<&ForestPrimeBossComponent::SlamAttack>("SlamAttack", *this, owner);
  View()->Receive<&ForestPrimeBossComponent::TargetedAttack>("TargetedAttack", *this, owner);
  View()->Receive<&ForestPrimeBossComponent::RandomProjectiles>("RandomProjectiles", *this, owner);
  View()->Receive<&ForestPrimeBossComponent::ReceiveHandDamage>("HandDamage", *this);
}

// The visual with its anchors and the animator must be loaded by now, since both are used
// unchecked.
Engine::Task<> ForestPrimeBossComponent::InitHealth() {
  co_await BossComponent::InitHealth();
  const VisualAnchorsComponent& anchors = *VisualCharacter()->Anchors;
  leftHand_ = AddHand(*anchors.WeaponHand, "CHR_Prime_A_01_Hand_L", "Prime_A_hub1_spine1_Arm_L_clavicle");
  rightHand_ = AddHand(*anchors.OffHand, "CHR_Prime_A_01_Hand_R", "Prime_A_hub1_spine1_Arm_R_clavicle");
  CharacterAnimator()->OnDestroyArmBoss.Subscribe<&ForestPrimeBossComponent::StartVFXDestroy>(*this);
  BeginLife();
}

BossHand& ForestPrimeBossComponent::AddHand(Engine::GameObject& bone, std::string_view shapeName,
                                            std::string_view shoulderName) {
  const Engine::GameObject& visual = *VisualCharacter()->Visual;
  BossHand& hand = BossHand::AddTo(bone, GameObjectExtentions::FindRecursive(visual, shapeName),
                                   GameObjectExtentions::FindRecursive(visual, shoulderName));
  // Nobody waits for the effect, so the hand can be hit before it has arrived.
  MoreAsync::FireAndForgetTask(hand.LoadImpactEffect(Data() ? Data()->VFX_Impact() : "VFX_Blood_Splat"));
  hand.Health().DamageReceivedEvent.Subscribe<&ForestPrimeBossComponent::HandHealth_DamageReceivedEvent>(*this);
  hand.Health().DeathEvent.Subscribe<&ForestPrimeBossComponent::HandHealth_DeathEvent>(*this);
  return hand;
}

// Runs for the first life and after each revival. Arms still queued from the life before are
// dropped, or they would burst in the new one, and the draw for the slamming arm starts even
// again.
void ForestPrimeBossComponent::BeginLife() {
  InitializeRandomList();
  armsToDestroy_.clear();
  armsToBurst_.clear();
  (void)StartRoutine(ReviveOverLater());
}

Engine::Routine ForestPrimeBossComponent::ReviveOverLater() {
  co_await Engine::Seconds(Data() ? Data()->TimeEndDeath() : 1);
  ReviveOver();
}

void ForestPrimeBossComponent::ReviveOver() {
  leftHand_->AddOutline();
  rightHand_->AddOutline();
}

// An id other than -1 or 1 gives null, as does a hand that hasn't been made, so callers have to
// check.
BossHand* ForestPrimeBossComponent::HandOf(int armId) const {
  return armId == leftHandIndex ? leftHand_.Get() : armId == rightHandIndex ? rightHand_.Get() : nullptr;
}

HealthComponent* ForestPrimeBossComponent::GetArmHealth(int id) const {
  return HandOf(id) ? &HandOf(id)->Health() : nullptr;
}

int ForestPrimeBossComponent::GetArmId(const HealthComponent* health) const {
  for (const int id : {leftHandIndex, rightHandIndex}) {
    // The test for null matters: without it, a null health would match a hand that hasn't been
    // made. 0 can stand for no hand because the ids are -1 and 1.
    if (health && health == GetArmHealth(id)) return id;
  }
  return 0;
}

// A hand has no view of its own, so the peer that has dealt the hit tells the others through the body's.
void ForestPrimeBossComponent::HandHealth_DamageReceivedEvent(DamageReceivedEventArgs& hit) {
  const Engine::Ref<Engine::GameObject> attacker = hit.Context->Instigator;
  // ReceiveHandDamage names the hand itself as inflictor, which is how a hit told by another peer
  // is known here. Passing it on would send it back and take it from the body twice.
  if (attacker == hit.Receiver()) return;  // it was told, and the body has heard of its share
  if (IsShared() && attacker && attacker->Get<Engine::NetworkView>()) {
    View()->Call<&ForestPrimeBossComponent::ReceiveHandDamage>(
        Engine::CallTarget::Others, GetArmId(hit.Receiver()->Get<HealthComponent>()), hit.Amount);
  }
  Health()->ApplyDamage({.Amount = hit.Amount, .Inflictor = attacker});
}

void ForestPrimeBossComponent::ReceiveHandDamage(int armId, float amount) {
  HealthComponent* hand = GetArmHealth(armId);
  // The values come over the network, so an unknown arm, a NaN, an infinity, zero and a negative
  // amount are all dropped.
  if (hand && std::isfinite(amount) && amount > 0) hand->ApplyDamage({.Amount = amount, .Inflictor = hand->Object()});
}

// With the body dead, the arm bursts right away. In the middle of an attack it is queued for
// OnFrame, and otherwise its clip starts now.
void ForestPrimeBossComponent::HandHealth_DeathEvent(HealthComponent& hand, const DamageReceivedEventArgs&) {
  const int arm = GetArmId(&hand);
  if (IsDead()) {
    armsToBurst_.push_back(arm);
    ChangeAutoAttackEvent.Raise(false);
    StartVFXDestroy();
  } else if (IsBossAttacking) {
    armsToDestroy_.push_back(arm);
  } else {
    AnimDestroyArm(arm);
  }
}

void ForestPrimeBossComponent::OnFrame() {
  BossComponent::OnFrame();
  if (IsBossAttacking) return;
  // The list is emptied before the loop, so each queued arm is handled once.
  for (const int arm : std::exchange(armsToDestroy_, {})) AnimDestroyArm(arm);
}

// A copy comes here twice: by its own count of the hits, and by its owner's word.
void ForestPrimeBossComponent::AnimDestroyArm(int armId) {
  // A hidden hand has burst already, and one in armsToBurst_ is waiting for its clip. Either way
  // the second call ends here, before the copies are told again.
  if (!HandOf(armId) || !HandOf(armId)->IsShown() || std::ranges::count(armsToBurst_, armId) > 0) return;
  armsToBurst_.push_back(armId);
  ChangeAutoAttackEvent.Raise(false);
  // The clip reports back through OnDestroyArmBoss, which leads to StartVFXDestroy.
  CharacterAnimator()->StartAnimDestroyArm(static_cast<float>(armId));
  TellCopies<&ForestPrimeBossComponent::AnimDestroyArm>(armId);
}

void ForestPrimeBossComponent::StartVFXDestroy() {
  // A dead boss skips this, as it would start the AI's wait for the next attack.
  if (!IsDead()) StartVFXArmDestroy.Raise();
  (void)StartRoutine(AllowAttacksLater());
  // One report bursts every arm that is queued, so two arms lost together go together.
  for (const int arm : std::exchange(armsToBurst_, {})) {
    MoreAsync::FireAndForgetTask(HandOf(arm)->Burst(arm == leftHandIndex ? VFXDeathLeftHand : VFXDeathRightHand));
  }
}

Engine::Routine ForestPrimeBossComponent::AllowAttacksLater() {
  co_await Engine::Seconds(Data() ? Data()->TimeEndDeathVFX() : 1);
  ChangeAutoAttackEvent.Raise(true);
}

// The copies are told first, and ReceiveRevive ignores the word if they are already alive. Before
// InitHealth there are no hands to restore; they are made together, so asking for the left one is
// enough. They are healed before BeginLife, whose later outlines go only to whole hands.
void ForestPrimeBossComponent::Revive(float reviveHealth) {
  TellCopies<&ForestPrimeBossComponent::ReceiveRevive>(reviveHealth);
  BossComponent::Revive(reviveHealth);
  if (!leftHand_) return;
  leftHand_->Restore();
  rightHand_->Restore();
  BeginLife();
}

void ForestPrimeBossComponent::ReceiveRevive(float reviveHealth) {
  if (IsDead()) Revive(reviveHealth);  // else its own count has run out first
}

// A hand that is missing still writes its three values, 0, 0 and true, so the reader finds the
// second hand at the right place.
void ForestPrimeBossComponent::OnSerializeState(Engine::StateStream& stream) {
  BossComponent::OnSerializeState(stream);
  for (BossHand* hand : {leftHand_.Get(), rightHand_.Get()}) {
    if (stream.IsWriting()) {
      stream.Write(hand ? hand->Health().Current() : 0.f);
      stream.Write(hand ? hand->Health().Max() : 0.f);
      stream.Write(!hand || hand->IsShown());
    } else if (stream.Left() >= 3) {
      // The two health values are read only to get past them; a copy takes over just whether the
      // hand is shown.
      stream.Read<float>();
      stream.Read<float>();
      const bool isShown = stream.Read<bool>();
      if (hand) hand->SetShown(isShown);
    }
  }
}

void ForestPrimeBossAIComponent::OnStarted() {
  BossAIComponent::OnStarted();
  // The cast throws std::bad_cast if this AI sits on another kind of boss.
  auto& forestBoss = dynamic_cast<ForestPrimeBossComponent&>(*boss_);
  forestBoss.ChangeAutoAttackEvent.Subscribe<&ForestPrimeBossAIComponent::ChangeAutoAttack>(*this);
  forestBoss.StartVFXArmDestroy.Subscribe<&ForestPrimeBossAIComponent::StartCoroutineAttack>(*this);
}

void ForestPrimeBossAIComponent::ChangeAutoAttack(bool value) {
  // Only false acts here. The attacks resume through StartVFXArmDestroy, which starts a wait of
  // its own and has to be raised after this stop.
  if (!value) StopRoutines();
}

}  // namespace Game
