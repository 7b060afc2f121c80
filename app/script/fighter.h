#pragma once

#include <string>

#include "app/script/walker.h"

namespace Game {
class EnemyComponent;
class WeaponComponent;
}  // namespace Game

namespace App {

// Goes up to enemies and holds the attack button. He doesn't dodge, but uses the health pack that he has at hand.
class Fighter {
 public:
  Fighter(Hand& hand, Walker& walker) : hand_(hand), walker_(walker) {}

  // These throw std::runtime_error when the player falls, or the enemy doesn't.
  void FightThoseNear(Patience patience);  // who attack the player or stand near him
  void FightAll(Patience patience);
  void FightNearest(Patience patience);                                        // however far away
  void FightDown(Engine::Ref<Game::EnemyComponent> enemy, Patience patience);  // and who comes between

  void TakeInHand(Engine::Vector2 slot);  // and hold on to it, for he was told to
  bool Defend();                          // a moment of fight, if an enemy is in reach or attacks
  // A step, with his hands down, towards who attacks, or else whom he seeks; false if there is nobody.
  bool GiveIn(bool seeksThem);

 private:
  void FightWhile(const std::function<const Game::EnemyComponent*()>& nextEnemy, Patience patience);
  bool Heal();
  bool TakeWeaponFor(const Game::EnemyComponent& enemy);
  bool Strike();
  void Hold(const std::string& button, double seconds);

  Hand& hand_;
  Walker& walker_;
  Engine::Ref<const Game::WeaponComponent> told_;
};

}  // namespace App
