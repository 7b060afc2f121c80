#pragma once

#include "content/weapons/bursts.h"
#include "game/weapons/behaviours/weapon_component.h"

// What is seen of an attack. Each adds it to a weapon in a template.
namespace Game::Armoury {

void AddSwing(WeaponComponent& weapon, float radius, Engine::Color color = {});

enum class Impact { Flash, Wood, Stone, Blast };
void AddImpact(WeaponComponent& weapon, Impact impact = Impact::Flash);  // on whomever it strikes

enum class Missile { Bullet, Pellets, Arrow, Pot, Spit, Chain };
struct Shot {
  Armoury::Missile Missile = Missile::Bullet;
  float Speed = 26;  // below the tables' BulletSpeed: the damage leaves a moment later, and they arrive together
};
void AddShot(WeaponComponent& weapon, Engine::GameObject& barrel, Vector3 muzzle, Shot shot);

}  // namespace Game::Armoury
