#include "content/characters/enemy.h"
#include "content/characters/marks.h"
#include "content/kit/model.h"
#include "content/weapons/armoury.h"
#include "game/characters/bosses/forest_prime_boss_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game::Characters {

// It is rooted where it stands. Its fists reach the ground in front of it; roots and seeds reach everywhere.
static const Engine::Template oldKnotTemplate("Enemies/OldKnot", [](Engine::GameObject& root) {
  auto& boss = AddCharacter<ForestPrimeBossComponent>(
      root, {.Figure = "OldKnot", .CharacterID = "OldKnot", .Radius = 1.2f, .Height = 4.4f});
  boss.staticCharacter = true;
  boss.SlamAttackLimit1 = Kit::AddPart(root, "SlamLimit", {{-3, 0, 3}});
  boss.SlamAttackLimit2 = Kit::AddPart(root, "SlamLimit", {{3, 0, 3}});
  boss.backProjectilesStart = Kit::AddPart(root, "Crown", {{0, 5.5f, -0.5f}});
  boss.VFXDeathLeftHand = boss.VFXDeathRightHand = "Effects/BurstingArm";
  AddImpacts(root, "VFX_Impact_Magical", 2);

  AddLoot(boss, "OldKnot");
  root.Add<EnemyWeaponManagerComponent>();
  for (const char* weapon : {"KnotFist", "RootGrasp", "SeedRain", "StillCall"}) {
    boss.AllWeapons.emplace_back(Armoury::AddWeapon(root, weapon));
  }
  root.Add<BossControlsComponent>();
  root.Add<ForestPrimeBossAIComponent>();
});

}  // namespace Game::Characters
