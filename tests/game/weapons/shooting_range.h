/*
 * Gives the weapon tests their field: fighters with known health, attacks on demand and a clock
 * that moves only when told. PutPost and PutCharacter both go through Put, which builds the body,
 * hangs the weapons on it and fills up the health. After that a test calls Attack, lets time go by
 * with Pass and reads the damage with Lost.
 */
#pragma once

#include "content/weapons/armoury.h"
#include "engine/physics/colliders.h"
#include "fight_fixture.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game {

// Flat ground, on which posts and characters try weapons on each other. Nobody acts by himself.
class ShootingRange : public FightFixture {
 protected:
  using Stat = GameplayEffects::GameplayStat;
  using Names = std::vector<std::string>;
  static constexpr double frame = 1.0 / 64;  // adds up without rounding
  static constexpr float plentyOfHealth = 10000;

  // An entity without a figure, which sees everything.
  struct Post : EntityBaseComponent {
    // Sight never keeps a post from attacking.
    bool CanSee(ITargetable*, bool, float) override { return true; }
  };

  static EntityBaseComponent& PutPost(TargetClass side, Engine::Vector3 place, const Names& weapons = {}) {
    return Put(place, weapons, [=](Engine::GameObject& root) {
      root.Add<Post>().TargetClass = side;
      root.Add<HealthComponent>();
      auto& target = root.Add<TargetableComponent>();
      target.targetClasses = side;
      // Distances to a post are meant from its middle, without a radius to shorten them.
      target.Radius = 0;
      auto& body = root.Add<Engine::SphereCollider>();
      body.SetRadius(0.3f);
      body.SetCenter({0, 0.8f, 0});
    });
  }
  static CharacterComponent& PutCharacter(TargetClass side, Engine::Vector3 place, const Names& weapons = {}) {
    // The cast holds because the builder adds a CharacterComponent as the entity of this root.
    return static_cast<CharacterComponent&>(Put(place, weapons, [=](Engine::GameObject& root) {
      Characters::AddCharacter<CharacterComponent>(root, {"Tollman", "Tollman", side});
    }));
  }

  // Right only for those who started with plentyOfHealth. Whoever was given other health needs
  // another measure.
  static float Lost(const EntityBaseComponent& entity) { return plentyOfHealth - entity.Health()->Current(); }
  static void SetStats(WeaponComponent& weapon, std::initializer_list<std::pair<Stat, float>> stats) {
    for (const auto& [stat, value] : stats) weapon.WeaponStats()->InitializeStat(stat, value);
    // The weapon is told once, after all values are in.
    weapon.StatsChanged();
  }
  // False doesn't mean that nothing happens: a blow that has to wind up first returns false and
  // still comes.
  static bool Attack(EntityBaseComponent& attacker, const EntityBaseComponent& victim) {
    attacker.SetCurrentTarget(AsTarget(victim));
    return attacker.WeaponManager->UseWeapon();
  }
  // Takes whole frames and rounds up: 0.1 seconds are 6.4 frames, so 7 are stepped. Zero seconds
  // step none.
  static void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += frame) Engine::FrameLoop::Step(frame);
  }

 private:
  static EntityBaseComponent& Put(Engine::Vector3 place, const Names& weapons, Engine::Template::Builder addBody) {
    const auto fighter = Engine::Template::Unlisted("Fighter", [&](Engine::GameObject& root) {
      addBody(root);
      root.Add<EnemyWeaponManagerComponent>().weapons = root;
      for (const std::string& name : weapons) Armoury::AddWeapon(root, name);
    });
    auto& entity = Spawn<EntityBaseComponent>(*fighter, place);
    // The maximum goes first, so that health isn't set above it.
    for (const Stat stat : {Stat::HealthMax, Stat::Health}) entity.Health()->InitializeStat(stat, plentyOfHealth);
    return entity;
  }
};

}  // namespace Game
