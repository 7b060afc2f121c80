/*
 * Describes the kinds of enemies as data and turns them into templates. A template calls AddEnemy,
 * which builds the body, lets ArmEnemy add effects, loot, weapons, hearing and patrol, and adds
 * the driver last. The same kind can stand behind several templates: raiders swap the driver, and
 * variants swap the weapons and sometimes the driver.
 */
#include "content/characters/enemy.h"

#include "content/characters/marks.h"
#include "content/kit/model.h"
#include "content/weapons/armoury.h"
#include "engine/assets/catalogue.h"
#include "game/characters/enemies/aggro_circle.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/ai_enemy_base_defense_component.h"
#include "game/characters/enemies/ai_honey_component.h"
#include "game/characters/enemies/ai_kiting_enemy_component.h"
#include "game/characters/patrol/character_mover_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game::Characters {
namespace {

// A dashed ring, one metre across.
const Kit::Model earshotModel("Earshot", [](Kit::Shape& shape) {
  constexpr Kit::Paint white = 0xFFFFFF;
  shape.Grain = 0;
  // 54 steps of a circle with radius 0.5 are about 0.058 apart, and a dash is 0.029 wide, so
  // dashes and gaps are equally long. Changing the number alone would upset that.
  shape.Around(54, [&] {
    const Kit::Shape::Corner nearLeft{{-0.0145, 0, 0.4915}, white}, nearRight{{0.0145, 0, 0.4915}, white};
    const Kit::Shape::Corner farLeft{{-0.0145, 0, 0.5}, white}, farRight{{0.0145, 0, 0.5}, white};
    shape.Triangle(nearLeft, farLeft, farRight);
    shape.Triangle(nearLeft, farRight, nearRight);
  });
});

constexpr float elbowRoom = 0.55f;  // or several of them look like one

const EnemyKind frailStillwalkerKind{
    {.Figure = "FrailStillwalker", .CharacterID = "FrailStillwalker", .Room = elbowRoom},
    {"StillHands"},
    "VFX_Impact_Undead"};
const EnemyKind stillwalkerKind{
    {.Figure = "Stillwalker", .CharacterID = "Stillwalker", .Room = elbowRoom}, {"StillHands"}, "VFX_Impact_Undead"};
// Its Room exceeds its Radius by 0.25, so that others keep clear of its long body. It is also the
// one kind here that doesn't flinch.
const EnemyKind thornbackKind{
    .Body = {.Figure = "Thornback", .CharacterID = "Thornback", .Radius = 0.6f, .Height = 1.3f, .Room = 0.85f},
    .Weapons = {"Tusks"},
    .Impact = "VFX_Impact_Critter",
    .Flinches = false};
const EnemyKind tollmanKind{
    {.Figure = "Tollman", .CharacterID = "Tollman", .Room = elbowRoom}, {"TollPistol"}, "VFX_Impact_Human"};
// Chiefs, who hold a place each.
const EnemyKind millerKind{{.Figure = "Miller", .CharacterID = "Miller", .Radius = 0.5f, .Height = 2.2f, .Room = 0.7f},
                           {"StillHands"},
                           "VFX_Impact_Undead"};
const EnemyKind tollCaptainKind{
    {.Figure = "TollCaptain", .CharacterID = "TollCaptain", .Radius = 0.5f, .Height = 2.2f, .Room = 0.7f},
    {"TollChain"},
    "VFX_Impact_Human"};

// Has no Room, so its agent falls back on the default Radius of 0.4. CinderSpit stands first
// because that is the weapon it begins with.
const EnemyKind cinderlingKind{{.Figure = "Cinderling", .CharacterID = "Cinderling", .Height = 1.3f},
                               {"CinderSpit", "EmberSkin"},
                               "VFX_Impact_Magical"};
// Who holds a place of the Sunkenmere, and one of the Saltreach.
const EnemyKind sextonKind{{.Figure = "Sexton", .CharacterID = "Sexton", .Radius = 0.6f, .Height = 2, .Room = 0.8f},
                           {"BogSpit"},
                           "VFX_Impact_Magical"};
const EnemyKind stokerKind{{.Figure = "Stoker", .CharacterID = "Stoker", .Radius = 0.5f, .Height = 2.2f, .Room = 0.7f},
                           {"TollFlask"},
                           "VFX_Impact_Human"};

// The kind is kept by reference, since the template runs long after this call. Pass one of the
// constants above, not a temporary. The name comes from CharacterID, so two kinds with the same ID
// would clash within a folder.
template <class Driver>
Engine::Template EnemyTemplate(const std::string& folder, const EnemyKind& kind) {
  return {folder + kind.Body.CharacterID, [&kind](Engine::GameObject& root) { AddEnemy<Driver>(root, kind); }};
}

// The driver decides how a kind moves and fights, and it is chosen here, not in the kind.
const Engine::Template enemyTemplates[] = {
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", frailStillwalkerKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", stillwalkerKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", thornbackKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", tollmanKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", millerKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", tollCaptainKind),
    EnemyTemplate<AIKitingEnemyComponent>("Enemies/", cinderlingKind),
    EnemyTemplate<AIKitingEnemyComponent>("Enemies/", sextonKind),
    EnemyTemplate<AIBaseEnemyComponent>("Enemies/", stokerKind),
};

// The folder keeps these apart from the others: "Enemies/Raiders/Stillwalker" has the body and
// weapons of "Enemies/Stillwalker" but another driver.
const Engine::Template raiderTemplates[] = {
    EnemyTemplate<AIEnemyBaseDefenseComponent>("Enemies/Raiders/", frailStillwalkerKind),
    EnemyTemplate<AIEnemyBaseDefenseComponent>("Enemies/Raiders/", stillwalkerKind),
    EnemyTemplate<AIEnemyBaseDefenseComponent>("Enemies/Raiders/", thornbackKind),
    EnemyTemplate<AIEnemyBaseDefenseComponent>("Enemies/Raiders/", cinderlingKind),
};

// One that differs from its kin only in how it fights. It is called after its last weapon.
template <class Driver = AIBaseEnemyComponent>
Engine::Template Variant(const EnemyKind& kin, std::vector<std::string> weapons) {
  // The list must not be empty, as its last entry gives the name. Weapons are copied into the
  // function, while kin is held by reference and has to outlive the template.
  return {"Enemies/" + weapons.back(), [&kin, weapons](Engine::GameObject& root) {
            // A copy, so that the shared kind keeps its own weapons. CharacterID stays as it was,
            // and with it the rows for stats and loot. The copy may end with this function,
            // because AddBody keeps just the height, by value.
            EnemyKind kind = kin;
            kind.Weapons = weapons;
            AddEnemy<Driver>(root, kind);
          }};
}

// The last one is called "Enemies/AshStep", though it begins with CinderSpit. Where no driver is
// given it is AIBaseEnemyComponent, even for cinderlings, whose plain kind uses the kiting one.
const Engine::Template variantTemplates[] = {
    Variant(thornbackKind, {"ThornStomp"}),
    Variant(tollmanKind, {"TollHook"}),
    Variant(tollmanKind, {"TollChain"}),
    Variant(tollmanKind, {"TollFlask"}),
    Variant(cinderlingKind, {"CinderBurst"}),
    Variant(cinderlingKind, {"CinderWisp"}),
    Variant<AIHoneyComponent>(cinderlingKind, {"AshSwarm"}),
    Variant<AIKitingEnemyComponent>(cinderlingKind, {"CinderSpit", "AshStep"}),
};

}  // namespace

// Call it after AddBody, which adds the TargetableComponent that is written to here.
void AddLoot(EnemyComponent& enemy, const std::string& entityID) {
  enemy.Object().Get<TargetableComponent>()->ID = entityID;
  auto& loot = enemy.Object().Add<LootComponent>();
  loot.offsetY = 0;
  loot.EnableObjectDeactivation = false;  // an enemy takes itself away
}

void ArmEnemy(EnemyComponent& enemy, const EnemyKind& kind) {
  Engine::GameObject& root = enemy.Object();
  enemy.CanFlinch = kind.Flinches;
  // Hits show at 0.6 of the height: 0.78 for a body of 1.3, 1.32 for one of 2.2.
  AddImpacts(root, kind.Impact, 0.6f * kind.Body.Height);
  AddBursting(root);
  AddSinking(root);
  AddLoot(enemy, kind.Body.CharacterID);
  root.Add<EnemyWeaponManagerComponent>();
  // In the order of the list, since the first is the one it begins with.
  for (const std::string& weapon : kind.Weapons) Armoury::AddWeapon(root, weapon);

  // Raised a little, or the flat ring would lie in the ground and flicker.
  Engine::GameObject& circle = Kit::Place(root, "Earshot", {{0, 0.1f, 0}}, "Transparent");
  root.Add<AggroComponent>().AggroVisualVFX = circle.Add<AggroCircle>();
  root.Add<CharacterMoverComponent>();
  root.Add<CharacterPatrollingComponent>();
}

}  // namespace Game::Characters
