/*
 * Fights for the player one short action at a time. FightWhile asks a callback who is to be fought
 * now and then does the first thing that applies: heal, change weapon, strike, or step closer. The
 * errands differ in that callback, and so in who counts as an enemy and when the fight is over.
 * Defend makes one such pass for a caller that has its own loop, and GiveIn walks up without
 * striking. A weapon taken through TakeInHand is kept in told_, and while it is in hand the choice
 * by distance is off.
 */
#include "app/script/fighter.h"

#include <limits>

#include "app/script/targets.h"
#include "engine/base/text.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/scene.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/hud/weapons/weapon_slot.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace App {

using Game::EnemyComponent;

static constexpr float nearby = 8;   // metres
static constexpr float hurt = 0.5f;  // of his health
static constexpr double blowSeconds = 0.5, burstSeconds = 2;

// Of the living; one that attacks counts from twice as far.
static EnemyComponent* NearestEnemy(float within, bool mustAttack) {
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  EnemyComponent* nearest = nullptr;
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) {
    // Without a player nobody qualifies, so the callers get null and need no check of their own.
    if (!player || enemy->IsDead() || (mustAttack && !enemy->HasAggro)) continue;
    // An attacker 14 m away counts as 7 m, so it is within the 8 m of nearby and goes before an
    // idle enemy at 7.5 m.
    const float distance = glm::distance(player->Position(), enemy->Position()) / (enemy->HasAggro ? 2.f : 1.f);
    if (distance >= within) continue;
    nearest = enemy;
    // The limit shrinks to the best distance so far; of two that are equally far, the first one
    // found stays.
    within = distance;
  }
  return nearest;
}

void Fighter::FightThoseNear(Patience patience) {
  FightWhile([] { return NearestEnemy(nearby, /*mustAttack=*/false); }, patience);
}

void Fighter::FightAll(Patience patience) {
  FightWhile([] { return NearestEnemy(std::numeric_limits<float>::max(), /*mustAttack=*/false); }, patience);
}

// The enemy is chosen once and then pursued to its end, whereas FightAll chooses anew before each
// action.
void Fighter::FightNearest(Patience patience) {
  const Engine::Ref enemy = NearestEnemy(std::numeric_limits<float>::max(), /*mustAttack=*/false);
  if (!enemy) throw std::runtime_error("No enemy is left.");
  FightDown(enemy, patience);
}

bool Fighter::GiveIn(bool seeksThem) {
  // When he doesn't seek them, only attackers count, up to 16 m since their distance is halved.
  // When he does, idle ones count as well, at any distance.
  const EnemyComponent* enemy = NearestEnemy(seeksThem ? std::numeric_limits<float>::max() : nearby, !seeksThem);
  if (enemy) walker_.StepTowards(enemy->Position());
  return enemy;
}

void Fighter::FightDown(Engine::Ref<EnemyComponent> enemy, Patience patience) {
  // An enemy that no longer exists counts as beaten, like a dead one; the reference has to be
  // tested before IsDead().
  FightWhile([enemy] { return enemy && !enemy->IsDead() ? enemy.Get() : nullptr; }, patience);
}

void Fighter::FightWhile(const std::function<const EnemyComponent*()>& nextEnemy, Patience patience) {
  for (const Engine::Ref player = Game::FindMainCharacter(); player && !player->IsDead();) {
    // Asked before patience is looked at, so a fight that is won at the last moment still ends
    // well.
    const EnemyComponent* enemy = nextEnemy();
    if (!enemy) return walker_.Stop();
    if (patience.IsOver()) {
      throw std::runtime_error(Engine::Format("After {0} s {1} still stands, {2:0.0} m away.", patience.Seconds(),
                                              enemy->Object().Name,
                                              glm::distance(player->Position(), enemy->Position())));
    }
    // Each of the three returns true when it has used up this pass. The order matters: healing
    // goes before everything, and he walks only when nobody can be struck from where he stands.
    if (!Heal() && !TakeWeaponFor(*enemy) && !Strike()) walker_.StepTowards(enemy->Position());
  }
  throw std::runtime_error("The player isn't on his feet.");
}

void Fighter::TakeInHand(Engine::Vector2 slot) {
  walker_.Stop();
  hand_.Hold(slot, 0);
  // The game needs a moment to change weapons. Read at once, the current weapon could still be the
  // old one, and told_ would protect the wrong one.
  hand_.Pass(blowSeconds);
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  told_ = player ? player->WeaponManager->GetCurrentWeaponComponent() : nullptr;
}

bool Fighter::Defend() {
  // Half of nearby is 4 m, which for an attacker means 8 m of real distance.
  const EnemyComponent* attacker = NearestEnemy(nearby / 2, /*mustAttack=*/true);
  // Healing and striking don't depend on an attacker: he also strikes an idle enemy that is in
  // reach.
  if (Heal() || (attacker && TakeWeaponFor(*attacker)) || Strike()) return true;
  if (attacker) walker_.StepTowards(attacker->Position());
  return attacker != nullptr;
}

bool Fighter::Heal() {
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  if (!player || player->Health()->HealthRatio() > hurt || !player->ConsumableManager->CanUseConsumable()) return false;
  if (player->ConsumableManager->ConsumableItem()->SubCategory() != Game::CategoryRoles().HealthPack()) return false;
  // During an attack he lets a frame go by and still reports true, so that no new blow begins
  // before the button can be held.
  player->IsAttacking() ? hand_.RunFrame() : Hold("ConsumableButton", blowSeconds);
  return true;
}

static bool IsOfCategory(const Game::WeaponComponent& weapon, Game::WeaponCategory category) {
  return weapon.WeaponData() && weapon.WeaponData()->WeaponCategory() == category;
}

// Behind a fence, or across the water.
static bool IsOutOfStep(Engine::Vector3 here, Engine::Vector3 there) {
  constexpr float detour = 4;  // metres
  const std::vector<Engine::Vector3> corners = Engine::Navigation::FindPath(here, there).Corners;
  float way = 0;
  for (size_t i = 1; i < corners.size(); ++i) way += glm::distance(corners[i - 1], corners[i]);
  // No path at all counts as out of step. With a fence between them, 3 m in a straight line and 8
  // m on foot are too: 8 is more than 3 + 4.
  return corners.empty() || way > glm::distance(here, there) + detour;
}

// Who keeps his distance or is out of reach is shot, and who has come close is struck.
bool Fighter::TakeWeaponFor(const EnemyComponent& enemy) {
  constexpr float afar = 5, close = 2.5f;  // metres
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  const Game::WeaponComponent* inHand = player ? player->WeaponManager->GetCurrentWeaponComponent() : nullptr;
  const float distance = player ? glm::distance(player->Position(), enemy.Position()) : 0;
  // This also covers a missing player, for inHand is null then; the lines below rely on it when
  // they use player.
  if (!inHand || inHand == told_) return false;
  const bool mustShoot = distance >= afar || IsOutOfStep(player->Position(), enemy.Position());
  // Between 2.5 and 5 m he keeps what he holds, so that he doesn't change back and forth around a
  // single limit. An enemy that he can't walk up to is shot even from 1 m.
  if (!mustShoot && distance > close) return false;
  const auto wanted = mustShoot ? Game::WeaponCategory::Ranged : Game::WeaponCategory::Melee;
  if (IsOfCategory(*inHand, wanted)) return false;
  for (const Game::UI::WeaponSlot* slot : Engine::Scenes::FindAll<Game::UI::WeaponSlot>()) {
    const Game::WeaponComponent* weapon = slot->WeaponComponent.Get();
    if (!weapon || !slot->WeaponInstance || !slot->WeaponInstance->IsBreakable() || slot->WeaponInstance->IsBroken()) {
      continue;  // the bare hands never break
    }
    // A slot that has no point to touch is passed over like one with the wrong weapon. If none is
    // left, he fights on with what he has.
    const auto point = IsOfCategory(*weapon, wanted) ? Targets::PointOfControl(slot->Object().Name) : std::nullopt;
    if (!point) continue;
    walker_.Stop();
    hand_.Hold(*point, 0);
    return true;
  }
  return false;
}

bool Fighter::Strike() {
  if (!Game::Ways::EnemyInReach()) return false;
  Hold("ShootButton", told_ ? burstSeconds : blowSeconds);
  return true;
}

void Fighter::Hold(const std::string& button, double seconds) {
  walker_.Stop();
  const std::optional<Engine::Vector2> point = Targets::PointOfControl(button);
  // Without the button the time passes all the same, so the loops above don't spin on the same
  // frame.
  point ? hand_.Hold(*point, seconds) : hand_.Pass(seconds);
}

}  // namespace App
