/*
 * Builds the boss OldKnot and the four root snares that lie around it. The template puts together
 * the character, its marks, loot, weapons and AI; once started, SnaringRoots places the snares as
 * siblings of the tree. Each snare is tied to the tree that made it and is destroyed at that
 * tree's death.
 */
#include "content/characters/enemy.h"
#include "content/characters/marks.h"
#include "content/kit/model.h"
#include "content/weapons/armoury.h"
#include "engine/assets/catalogue.h"
#include "engine/physics/colliders.h"
#include "game/characters/bosses/forest_prime_boss_component.h"
#include "game/characters/health/health_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/behaviours/weapon_stats_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"
#include "game/weapons/traps/beartrap_component.h"

namespace Game::Characters {
namespace {

// It holds who steps into it, until the tree flinches or some seconds have passed.
void BuildSnare(Engine::GameObject& root, CharacterComponent& tree) {
  Kit::Place(root, "GraspingRoots", {.Scale = {1.1f, 0.55f, 1.1f}}, "Figure");
  auto& reach = root.Add<Engine::SphereCollider>();
  reach.SetRadius(0.6f);
  reach.SetTrigger(true);
  // The snare carries its own weapon record, with the same ID as the RootGrasp that the tree has
  // among its weapons.
  auto& record = root.Add<WeaponStatsComponent>();
  record.WeaponID = "RootGrasp";
  record.ForceLevel = 1;
  auto& snare = root.Add<TimedTrapComponent>();
  snare.targetedClasses = {TargetClass::Player};
  snare.TrapDuration = 3;
  snare.VFXActivation = Engine::Catalogue::Find<Engine::Template>("VFX_Trap_Snap");
  root.Add<CharacterLinkedTrapComponent>().character = tree;
  // The snares are not children of the tree, so they would outlast it without this.
  tree.Health()->DeathEvent.Subscribe(root, [&root](auto&, auto&) { Engine::Destroy(root); });
}

// Beside the tree and not below it, since it turns.
class SnaringRoots final : public Engine::Component {
  void OnStarted() override {
    // Made for this one tree and kept out of the catalogue, since the builder captures this
    // component to link each snare to its owner.
    const auto snare = Engine::Template::Unlisted(
        "Snare", [this](Engine::GameObject& root) { BuildSnare(root, *Object().Get<CharacterComponent>()); });
    // The offsets are added to the position without the tree's rotation, so they follow the
    // world's axes. Two snares lie 5 to the sides and 3 back along z, two lie 2.6 to the sides and
    // 6.5 back.
    for (const Engine::Vector3 aside : {Engine::Vector3(-5, 0, -3), Engine::Vector3(5, 0, -3),
                                        Engine::Vector3(-2.6f, 0, -6.5f), Engine::Vector3(2.6f, 0, -6.5f)}) {
      Engine::Instantiate(*snare, Object().Transform.Position() + aside, Engine::noRotation, Object().Parent());
    }
  }
};

}  // namespace

// It is rooted where it stands. Its fists reach the ground in front of it; roots and seeds reach everywhere.
static const Engine::Template oldKnotTemplate("Enemies/OldKnot", [](Engine::GameObject& root) {
  auto& boss = AddCharacter<ForestPrimeBossComponent>(
      root, {.Figure = "OldKnot", .CharacterID = "OldKnot", .Radius = 1.2f, .Height = 4.4f});
  boss.staticCharacter = true;
  // The two marks stand 3 in front of the tree and 6 apart, and as parts of the root they turn
  // with it.
  boss.SlamAttackLimit1 = Kit::AddPart(root, "SlamLimit", {{-3, 0, 3}});
  boss.SlamAttackLimit2 = Kit::AddPart(root, "SlamLimit", {{3, 0, 3}});
  boss.backProjectilesStart = Kit::AddPart(root, "Crown", {{0, 5.5f, -0.5f}});
  boss.VFXDeathLeftHand = boss.VFXDeathRightHand = "Effects/BurstingArm";
  AddImpacts(root, "VFX_Impact_Magical", 2);

  AddLoot(boss, "OldKnot");
  // The loot component is fetched here, so AddLoot has to come first.
  root.Get<LootComponent>()->Heap =
      Kit::AddPart(root, "Heap", {{0, 0, 4.5f}});  // clear of its crown, which falls forward
  root.Add<EnemyWeaponManagerComponent>();
  for (const char* weapon : {"KnotFist", "RootGrasp", "SeedRain", "StillCall"}) {
    boss.AllWeapons.emplace_back(Armoury::AddWeapon(root, weapon));
  }
  root.Add<SnaringRoots>();
  root.Add<BossControlsComponent>();
  root.Add<ForestPrimeBossAIComponent>();
});

}  // namespace Game::Characters
