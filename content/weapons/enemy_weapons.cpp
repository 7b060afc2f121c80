// Claws, tusks, embers and chains, and what towers shoot with.

#include "content/kit/scenery/fire.h"
#include "content/weapons/armoury.h"
#include "content/weapons/strikes.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/projectiles/projectile_character_weapon_component.h"
#include "game/weapons/projectiles/projectile_weapon_component.h"
#include "game/weapons/special/aoe_weapon_component.h"
#include "game/weapons/special/explosion_weapon_component.h"
#include "game/weapons/special/hook_weapon_component.h"
#include "game/weapons/special/spawner_weapon_component.h"
#include "game/weapons/special/teleport_ability_component.h"
#include "game/weapons/special/weapon_dragger_module_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game::Armoury {
namespace {

// Sets no radius, so the collider keeps its default. The damage is left to the caller, who gets
// the component for it.
DamagingColliderComponent& AddBurningSphere(Engine::GameObject& root) {
  auto& sphere = root.Add<Engine::SphereCollider>();
  sphere.SetTrigger(true);
  sphere.SetCenter({0, 0.8f, 0});
  return root.Add<DamagingColliderComponent>();
}

// The limb rises, bends forward along z and comes down again, thinning to a point of 0.01.
const Kit::Model tollHookModel("TollHook", [](Kit::Shape& shape) {
  shape.Rod({0, -0.15, 0}, {0, 0.3, 0}, 0.06, Kit::Palette::strap);
  shape.Limb({{0, 0.3, 0}, {0, 0.75, 0}, {0, 0.95, 0.2}, {0, 0.82, 0.44}, {0, 0.55, 0.42}}, 0.075, Kit::Palette::steel,
             {.Tip = 0.01});
});

const Kit::Model tollChainModel("TollChain", [](Kit::Shape& shape) {
  shape.Rod({0, -0.15, 0}, {0, 0.3, 0}, 0.06, Kit::Palette::strap);
  // Hoops of radius 0.09 that are 0.16 apart overlap by 0.02, like links.
  for (const float height : {0.38f, 0.54f}) {
    shape.Hoop({0, height, 0}, 0.09, 0.03, Kit::Palette::steel, {.Turn = {90, 0, 0}});
  }
  shape.Blob({0, 0.8, 0}, 0.22, {Kit::Palette::darkIron, Kit::Palette::steel});
});

// The name does double duty: it picks the item's subcategory and the model to show, so a model has
// to be registered under the very same name. Only the behaviour differs between the two chains.
template <class Behaviour>
void AddChain(Engine::GameObject& root, std::string_view name) {
  auto& chain = AddAbility<Behaviour>(root, name);
  // AddAbility leaves its thing at the holder's feet; a chain is held, so that is reversed.
  chain.AttachToCharacterBoneParent = true;
  Kit::Show(root, name, "Figure");
  AddShot(chain, root, {0, 0, 0}, {Missile::Chain, 9});
  AddImpact(chain);
}

// Its holder uses the ability beside it when he is badly hurt, and then takes his first weapon again.
class LastResort final : public Engine::Component {
  // Checked each frame, in two states. While another weapon is held, it waits for health below one
  // half and then switches to the ability and uses it. While the ability is held, it goes back to
  // the weapon at 0. A holder at 45% thus switches, strikes, and is back at his first weapon once
  // the attack is over; the check for attacking keeps the ability from being put away in the
  // middle of its use.
  void OnFrame() override {
    WeaponComponent& ability = *Object().Get<WeaponComponent>();
    auto* holder = dynamic_cast<CharacterComponent*>(ability.Entity());
    if (!holder || !holder->IsMine() || holder->IsDead() || holder->IsAttacking()) return;
    EntityWeaponManagerComponent& manager = *holder->WeaponManager;
    if (holder->HeldWeapon() == &ability) {
      manager.SwitchWeapon(manager.GetAvailableWeaponAt(0), WeaponSlot::Primary, true);
    } else if (!isSpent_ && holder->Health()->HealthRatio() < 0.5f && holder->CanShoot()) {
      manager.SwitchWeapon(&ability, WeaponSlot::Primary, true);
      // The switch may be refused, so what is held afterwards decides. If it is not the ability,
      // nothing is spent and the next frame tries again.
      isSpent_ = holder->HeldWeapon() == &ability;
      if (isSpent_) holder->UseWeapon();
    }
  }

  // Nothing sets it back, so the ability is used this way once in the component's life.
  bool isSpent_ = false;
};

const Engine::Template stillHands("Weapons/StillHands", [](Engine::GameObject& root) {
  auto& hands = AddAbility<WeaponComponent>(root, "StillHands");
  AddClaws(hands, 1.8f);
  AddImpact(hands);
});

const Engine::Template tusks("Weapons/Tusks", [](Engine::GameObject& root) {
  auto& weapon = AddAbility<WeaponComponent>(root, "Tusks");
  AddClaws(weapon, 2);
  AddImpact(weapon);
});

const Engine::Template cinderSpit("Weapons/CinderSpit", [](Engine::GameObject& root) {
  auto& spit = AddAbility<WeaponComponent>(root, "CinderSpit");
  // The ability stays at its holder's feet, so the shot is given a start of its own, 0.8 up and
  // 0.5 ahead.
  AddShot(spit, root, {0, 0.8f, 0.5f}, {Missile::Spit, 20});
  AddImpact(spit);
});

const Engine::Template bogSpit("Weapons/BogSpit", [](Engine::GameObject& root) {
  auto& spit = AddAbility<WeaponComponent>(root, "BogSpit");
  AddShot(spit, root, {0, 1.2f, 0.8f}, {Missile::Slime, 20});
  AddImpact(spit);
});

const Engine::Template arrowSlit("Weapons/ArrowSlit", [](Engine::GameObject& root) {
  auto& slit = AddAbility<WeaponComponent>(root, "ArrowSlit");
  // Being attached up there, it needs no offset for its shots, unlike the two spits.
  slit.AttachToCharacterBoneParent = true;  // to the tower's top
  AddShot(slit, root, {0, 0, 0}, {Missile::Arrow, 45});
  AddImpact(slit);
});

const Engine::Template tollHook("Weapons/TollHook",
                                [](Engine::GameObject& root) { AddChain<HookWeaponComponent>(root, "TollHook"); });

const Engine::Template tollChain("Weapons/TollChain", [](Engine::GameObject& root) {
  AddChain<WeaponComponent>(root, "TollChain");
  // The chain itself is a plain weapon here; the pulling comes from this module beside it, which
  // has to be told which object it belongs to.
  auto& dragger = root.Add<WeaponDraggerModuleComponent>();
  dragger.Target = root;
  dragger.Speed = 3;
});

const Engine::Template thrownFlask("Projectiles/Flask", [](Engine::GameObject& root) {
  root.Add<MouvementProjectileComponent>();
  Kit::Show(root, "FireFlask", "Figure");
  AddEmbers(root, 0.05f, 40);
});

const Engine::Template tollFlask("Weapons/TollFlask", [](Engine::GameObject& root) {
  auto& flask = AddAbility<ProjectileCharacterWeaponComponent>(root, "TollFlask");
  flask.AttachToCharacterBoneParent = true;
  Kit::Show(root, "FireFlask", "Figure");
  // Taken from the template itself, so the two cannot drift apart if its name changes. The
  // explosion's key is plain text and has to match the name under which the blast is registered.
  flask.ProjectileKey = thrownFlask.Address();
  flask.ExplosionKey = "AOEPrefab";
});

const Engine::Template emberSkin("Weapons/EmberSkin", [](Engine::GameObject& root) {
  // The skin burns whichever weapon is held, so it must not be switched off with the others.
  AddAbility<AOEWeaponComponent>(root, "EmberSkin").DisableWhenNotEquipped = false;
  ParticleSystem& embers = AddEmbers(root, 1, 8);
  // The embers would rise for ever, so they are stopped together with the damage.
  AddBurningSphere(root).OnStopDamage.Subscribe(embers, [&embers] { embers.StopEmitting(); });

  ParticleSystem& flare = AddShockWave(root, 1.3f, fireColor);
  // Switched off rather than destroyed at its end, so that the same ring is there for the next
  // hit. It starts switched off, or it would play before the first.
  flare.StopAction = Engine::ParticleStopAction::Deactivate;
  flare.Object().SetActive(false);
  root.Add<OnDamageSpawnerComponent>().objectsToSpawn = {flare.Object()};
});

const Engine::Template cinderBurst("Weapons/CinderBurst", [](Engine::GameObject& root) {
  auto& burst = AddAbility<ExplosionWeaponComponent>(root, "CinderBurst");
  burst.ExplosionKey = "AOEPrefab";
  ParticleSystem& warning = AddShockWave(root, 1.3f, Engine::Rgb(0xFF1838));
  // One ring every 0.4 seconds, each living 0.35, so one is gone before the next begins.
  KeepComing(warning, 2.5f);
  // The rings stay around the holder as he moves.
  warning.IsInWorldSpace = false;
  burst.OnWeaponTriggered.Subscribe(warning, [&warning](const TargetEventArgs& use) {
    warning.StopEmitting();
    // The burst costs its holder his life: the weapon that was triggered leads back to him. The
    // warning is stopped first, so no new ring appears over the blast.
    use.Weapon->Entity()->Health()->Kill(/*forceKill=*/false);
  });
});

const Engine::Template cinderWisp("Weapons/CinderWisp", [](Engine::GameObject& root) {
  auto& wisp = AddAbility<ProjectileWeaponComponent>(root, "CinderWisp");
  wisp.DisableWhenNotEquipped = false;
  DamagingColliderComponent& zone = AddBurningSphere(root);
  zone.targetedClasses = {TargetClass::Player, TargetClass::Ally};
  zone.Damage = 8;
  zone.Duration = 0;
  // Steps of 5 damage every 0.8 seconds come to 6.25 a second for whoever stays inside.
  zone.DamagePerStep = 5;
  zone.DamageStepTime = 0.8f;
  wisp.damagingCollider = zone;
  wisp.effect = Kit::AddFire(root, {0, 0.7f, 0}, 0.6f);
  // Fire and embers are both held back at the start. The weapon gets hold of them through its
  // fields, and they are not to be seen before it uses them.
  wisp.effect->SetActive(false);
  wisp.VFX = AddEmbers(root, 0.3f, 25);
  wisp.VFX->PlaysOnStart = false;
});

const Engine::Template ashStep("Weapons/AshStep", [](Engine::GameObject& root) {
  auto& step = AddAbility<TeleportAbilityComponent>(root, "AshStep");
  // LastResort sits on this same object and has to watch the holder's health while he holds
  // another weapon, so the object must stay switched on.
  step.DisableWhenNotEquipped = false;
  step.needToConsidereRange = false;
  step.outTime = 0.6f;
  step.inTime = 1.2f;
  // It looks up the WeaponComponent on its own object, which is the teleport added above.
  root.Add<LastResort>();
});

const Engine::Template stillCall("Weapons/StillCall", [](Engine::GameObject& root) {
  auto& call = AddAbility<SpawnerWeaponComponent>(root, "StillCall");
  call.needToConsidereRange = false;
  call.MinionKey = "Enemies/FrailStillwalker";
  root.Transform.SetLocalPosition({0, 0, 4});  // clear of the trunk
  // The mist is a child of the root and so rises at the shifted place. It is a single burst, held
  // back at the start and played anew at each use.
  ParticleSystem& mist = AddClouds(root, 1.6f, Engine::Rgb(0x9CC4D0, 0.7f));
  mist.PlaysOnStart = false;
  call.OnWeaponTriggered.Subscribe(mist, [&mist](const TargetEventArgs&) { mist.Play(); });
});

}  // namespace
}  // namespace Game::Armoury
