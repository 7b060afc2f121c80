/*
 * Aims the three attacks of the forest boss and carries them out. Each numbered method draws a
 * target or a seed, and its partner sets up the weapon, strikes and passes the same aim to the
 * copies, so that peers don't each draw their own. If there is no target or the weapon refuses,
 * AttackCalledOff is raised, because no weapon's end will then restart the wait.
 */
#include "engine/online/rooms/room_client.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/bosses/boss_hand.h"
#include "game/characters/bosses/forest_prime_boss_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/random/game_random.h"
#include "game/core/vectors/vector3_ext.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/telegraphs/multi_telegraphed_areas_weapon_component.h"
#include "game/weapons/telegraphs/targeted_telegraphed_weapon_component.h"

namespace Game {

// None when there is to be no attack now. One that is running restarts the wait by its end.
ITargetable* ForestPrimeBossComponent::DrawTargetOf(size_t attack) {
  const WeaponComponent* weapon = WeaponOfAttack(attack);
  if (!weapon || IsAttacking()) return nullptr;
  ITargetable* target = TargetableManager() ? TargetableManager()->GetRandomTarget(weapon->TargetedClasses()) : nullptr;
  if (!target) AttackCalledOff.Raise();
  return target;
}

// The call that carries the aim stands for the blow too; "UseWeapon" would make the copies strike again.
void ForestPrimeBossComponent::Strike(WeaponComponent& weapon) {
  TakeWeapon(weapon);
  if (!CanShoot() || !WeaponManager->UseWeapon()) AttackCalledOff.Raise();
}

void ForestPrimeBossComponent::Attack01() {
  const ITargetable* target = DrawTargetOf(1);
  if (!target) return;
  // The number for the arm is drawn here and sent along, so the copies choose with the same one.
  SlamAttack(target->Position(), GameRandom::NonDeterministic().Next(0, static_cast<int>(randomList_.size())));
}

void ForestPrimeBossComponent::SlamAttack(Engine::Vector3 weaponPos, int rand) {
  WeaponComponent* fist = WeaponOfAttack(1);
  // The position can come from another peer, and a NaN would spoil the weapon's transform.
  if (!fist || !IsReady() || Vector3Ext::IsNaN(weaponPos)) return;

  const Engine::Vector3 limit = SlamAttackLimit1->Transform.Position();
  const Engine::Vector3 axis = glm::normalize(SlamAttackLimit2->Transform.Position() - limit);
  // This is the point of the line nearest to the target. With limits at (-5, 0, 8) and (5, 0, 8)
  // and a target at (2, 0, 12), the axis is (1, 0, 0), the dot product 7 and the landing (2, 0,
  // 8). The limits must lie apart, or the axis can't be normalized.
  const Engine::Vector3 landing = limit + axis * glm::dot(weaponPos - limit, axis);
  fist->Object().Transform.SetPosition(landing);
  Strike(*fist);

  const float angle = Vector3Ext::AngleAroundAxis(landing - Position(), Object().Transform.Forward(), Engine::up);
  // Scales the angle to the landing point, not to the target, and turns its sign: with a
  // maxSmashAngle of 40, 20 degrees gives -0.5 and -40 gives 1.
  CharacterAnimator()->Animator->SetFloat("Attack_Position_Lateral", glm::degrees(angle) / -maxSmashAngle);
  ChooseSlammingArm(rand);
  TellCopies<&ForestPrimeBossComponent::SlamAttack>(weaponPos, rand);
}

// A lone hand slams without touching the list, and with none the animator keeps its last choice.
// With both, {-1, 1} and a rand of 0 pick the left and leave {-1, 1, 1}, so the right now has two
// chances in three.
void ForestPrimeBossComponent::ChooseSlammingArm(int rand) {
  const bool hasLeft = leftHand_->IsWhole(), hasRight = rightHand_->IsWhole();
  if (!hasLeft && !hasRight) return;
  int arm = hasLeft ? leftHandIndex : rightHandIndex;
  if (hasLeft && hasRight) {
    arm = randomList_[static_cast<size_t>(rand) % randomList_.size()];  // who has joined late has a shorter list
    randomList_.push_back(-arm);                                        // the other one gets likelier
  }
  CharacterAnimator()->ChoseArmForAttack(static_cast<float>(arm));
}

void ForestPrimeBossComponent::Attack02() {
  ITargetable* target = DrawTargetOf(2);
  if (!target) return;
  const auto* view = target->Object().Get<Engine::NetworkView>();
  // -1 says that the target can't be named to other peers, because it has no view with an id or
  // this peer doesn't own the boss.
  Grasp(target, view && view->Id() != 0 && IsMine() ? view->Id() : -1);
}

void ForestPrimeBossComponent::TargetedAttack(int viewID) {
  const Engine::NetworkView* view = View() && View()->Client() ? View()->Client()->Objects().FindView(viewID) : nullptr;
  ITargetable* target = view ? view->Object().Get<ITargetable>() : nullptr;
  // For -1 or a view that isn't found here, a copy draws a target itself, which may differ from
  // the owner's.
  if (!target) target = DrawTargetOf(2);
  if (target) Grasp(target, viewID);
}

void ForestPrimeBossComponent::Grasp(ITargetable* target, int viewID) {
  WeaponComponent* weapon = WeaponOfAttack(2);
  if (!weapon || !IsReady()) return;
  // Attack 2 needs a weapon of this type, or the cast throws. The target has to be set before the
  // strike.
  dynamic_cast<TargetedTelegraphedWeaponComponent&>(*weapon).target = target;
  SetCurrentTarget(target);  // which the weapon asks for again when its mark appears
  Strike(*weapon);
  TellCopies<&ForestPrimeBossComponent::TargetedAttack>(viewID);
}

void ForestPrimeBossComponent::Attack03() {
  // The target is drawn only to learn whether there is one; the volley is made from the seed.
  if (DrawTargetOf(3)) RandomProjectiles(GameRandom::NonDeterministic().Next());
}

void ForestPrimeBossComponent::RandomProjectiles(int seed) {
  WeaponComponent* weapon = WeaponOfAttack(3);
  if (!weapon || !IsReady()) return;
  auto& volley = dynamic_cast<MultiTelegraphedAreasWeaponComponent&>(*weapon);
  // Seeding before the strike lets one number stand for the whole volley, so no positions need to
  // be sent.
  volley.SetRandom(seed);
  for (const auto& area : volley.areas) {
    for (const auto& shot : area.Weapons) shot->projectileStartTransform = backProjectilesStart;
  }
  Strike(volley);
  TellCopies<&ForestPrimeBossComponent::RandomProjectiles>(seed);
}

}  // namespace Game
