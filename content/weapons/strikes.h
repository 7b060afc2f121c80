#pragma once

#include "content/weapons/bursts.h"
#include "game/weapons/behaviours/weapon_component.h"

// What is seen of an attack. Each adds it to a weapon in a template.
namespace Game::Armoury {

struct Swing {
  float Radius;
  Engine::Color Color{};
  float Landing = 0.25f;  // the weapon's DelayAttack
};
void AddSwing(WeaponComponent& weapon, const Swing& swing);
void AddClaws(WeaponComponent& weapon, float reach);  // an enemy's swing, which shows on the ground whom it will hit

enum class Impact { Flash, Wood, Stone, Blast };
void AddImpact(WeaponComponent& weapon, Impact impact = Impact::Flash);  // on whomever it strikes

enum class Missile { Bullet, Pellets, Arrow, Pot, Spit, Slime, Chain };
struct Shot {
  Armoury::Missile Missile = Missile::Bullet;
  float Speed = 26;  // below the tables' BulletSpeed: the damage leaves a moment later, and they arrive together
};
void AddShot(WeaponComponent& weapon, Engine::GameObject& barrel, Vector3 muzzle, Shot shot);

}  // namespace Game::Armoury
