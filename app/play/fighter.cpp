/*
 * Plays the fighting for a scripted player: picks an enemy, walks up to it, strikes when it is in
 * reach and heals when health is low. The public fights differ only in how they choose the enemy
 * and share the loop in FightWhile, which ends when no enemy is left to choose, and throws when
 * patience runs out or the player is dead or missing. Defend takes a single turn of the same kind
 * and leaves the loop to its caller. Blows and healing both go through Hold, which stops the
 * walker first.
 */
#include "app/play/fighter.h"

#include <limits>

#include "app/play/targets.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace App {

using Game::EnemyComponent;

static constexpr float nearby = 8;   // metres
static constexpr float hurt = 0.5f;  // of his health
// How long a button is held for one blow or one use of a consumable.
static constexpr double blowSeconds = 0.5;

// Of the living; one that attacks counts from twice as far.
static EnemyComponent* NearestEnemy(float within, bool mustAttack) {
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  EnemyComponent* nearest = nullptr;
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) {
    if (!player || enemy->IsDead() || (mustAttack && !enemy->HasAggro)) continue;
    // Halving the distance lets an attacker 14 m away count as 7 m: it is within 8 m and comes
    // before a calm enemy at 7.5 m.
    const float distance = glm::distance(player->Position(), enemy->Position()) / (enemy->HasAggro ? 2.f : 1.f);
    if (distance >= within) continue;
    nearest = enemy;
    // The limit shrinks to the best distance so far, so a later enemy has to be strictly nearer;
    // of two equally near the first is kept.
    within = distance;
  }
  return nearest;
}

void Fighter::FightThoseNear(Patience patience) {
  // Chooses anew at each turn, so the target can change as enemies move, attack or die.
  FightWhile([] { return NearestEnemy(nearby, /*mustAttack=*/false); }, patience);
}

void Fighter::FightAll(Patience patience) {
  FightWhile([] { return NearestEnemy(std::numeric_limits<float>::max(), /*mustAttack=*/false); }, patience);
}

void Fighter::FightNearest(Patience patience) {
  // Chosen once and then fought to its end, even if another comes nearer.
  const Engine::Ref enemy = NearestEnemy(std::numeric_limits<float>::max(), /*mustAttack=*/false);
  if (!enemy) throw std::runtime_error("No enemy is left.");
  FightDown(enemy, patience);
}

void Fighter::FightDown(Engine::Ref<EnemyComponent> enemy, Patience patience) {
  // The Ref is tested before use, for the enemy may be gone from the scene between two turns; gone
  // and dead both end the fight.
  FightWhile([enemy] { return enemy && !enemy->IsDead() ? enemy.Get() : nullptr; }, patience);
}

void Fighter::FightWhile(const std::function<const EnemyComponent*()>& nextEnemy, Patience patience) {
  for (const Engine::Ref player = Game::FindMainCharacter(); player && !player->IsDead();) {
    // Asked before patience is checked, so a fight won at the last moment still counts as won.
    const EnemyComponent* enemy = nextEnemy();
    if (!enemy) return walker_.Stop();
    if (patience.IsOver()) {
      throw std::runtime_error(Engine::Format("After {0} s {1} still stands, {2:0.0} m away.", patience.Seconds(),
                                              enemy->Object().Name,
                                              glm::distance(player->Position(), enemy->Position())));
    }
    // One action a turn, healing before striking, and walking only when neither applies.
    if (!Heal() && !Strike()) walker_.StepTowards(enemy->Position());
  }
  throw std::runtime_error("The player isn't on his feet.");
}

bool Fighter::Defend() {
  if (Heal() || Strike()) return true;
  // Attackers count from twice as far, so half of nearby still means 8 m for them.
  const EnemyComponent* attacker = NearestEnemy(nearby / 2, /*mustAttack=*/true);
  if (attacker) walker_.StepTowards(attacker->Position());
  return attacker != nullptr;
}

bool Fighter::Heal() {
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  // CanUseConsumable has to come before the next line, which uses the item without a test of its
  // own.
  if (!player || player->Health()->HealthRatio() > hurt || !player->ConsumableManager->CanUseConsumable()) return false;
  if (player->ConsumableManager->ConsumableItem()->SubCategory() != Game::CategoryRoles().HealthPack()) return false;
  // During an attack only a frame passes. The result is true all the same, which keeps the callers
  // from striking again before the button can be pressed.
  player->IsAttacking() ? hand_.RunFrame() : Hold("ConsumableButton");
  return true;
}

bool Fighter::Strike() {
  if (!Game::Ways::EnemyInReach()) return false;
  Hold("ShootButton");
  return true;
}

void Fighter::Hold(const std::string& button) {
  walker_.Stop();
  const std::optional<Engine::Vector2> point = Targets::PointOfControl(button);
  // Without a point for the button the same half second goes to Pass, so the turn isn't skipped.
  point ? hand_.Hold(*point, blowSeconds) : hand_.Pass(blowSeconds);
}

}  // namespace App
