// The objects that the uses of consumables make.
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/physics/colliders.h"
#include "game/weapons/behaviours/weapon_stats_component.h"
#include "game/weapons/consumables/rope_spot.h"
#include "game/weapons/consumables/shovel_consumable.h"
#include "game/weapons/consumables/torch_consumable.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/traps/beartrap_component.h"

namespace Game::Supplies {
namespace {

using Engine::GameObject;

// A model and nothing more: whatever uses the pack has to move and remove it.
const Engine::Template healthPackTemplate("Consumables/HealthPack",
                                          [](GameObject& root) { Kit::Show(root, "HealthPack", "Figure"); });

// Flask and fire both hang from the root, which carries the projectile component, so they travel
// together.
const Engine::Template fireFlaskTemplate("Consumables/FireFlask", [](GameObject& root) {
  Kit::Place(root, "FireFlask", {{0, -0.2, 0}}, "Figure");
  Kit::AddFire(root, {0, 0.25, 0}, 0.3f);
  root.Add<MouvementProjectileComponent>();
});

const Engine::Template shovelTemplate("Consumables/Shovel", [](GameObject& root) {
  auto& shovel = root.Add<ShovelComponent>();
  shovel.masterBone = Kit::Place(root, "Shovel", {}, "Figure");
  // A child of the shovel, so the place of the effect follows it when the bone is moved.
  shovel.VFXBone = Kit::AddPart(*shovel.masterBone, "Blade", {{0, 1, 0}});
});

// The grip is an empty part that holds both the model and the wick. No flame is made here: the
// wick, 0.6 above the grip and 0.45 above the model's origin, just marks its place.
const Engine::Template torchTemplate("Consumables/Torch", [](GameObject& root) {
  auto& torch = root.Add<TorchComponent>();
  torch.masterBone = Kit::AddPart(root, "Grip");
  Kit::Place(*torch.masterBone, "Torch", {{0, 0.15, 0}}, "Figure");
  torch.masterFlameBone = Kit::AddPart(*torch.masterBone, "Wick", {{0, 0.6, 0}});
});

// It hangs down from where it is made, as far as a ledge is high.
const Kit::Model hangingRopeModel("HangingRope", [](Kit::Shape& shape) {
  constexpr Kit::Paint hemp = Kit::Palette::hemp;
  shape.Hoop({0, 0, 0}, 0.15, 0.06, hemp);
  shape.Limb({{0, 0, -0.1}, {0, -0.12, -0.62}, {0.03, -0.5, -0.85}, {-0.03, -1.6, -0.92}, {0.02, -2.7, -0.95}}, 0.055,
             hemp);
  for (const float depth : {0.9f, 1.45f, 2.f, 2.55f}) shape.Blob({0, -depth, -0.9}, 0.12, hemp.Times(1.1));
});

const Engine::Template ropeTemplate("Consumables/Rope", [](GameObject& root) {
  auto& rope = root.Add<RopeComponent>();
  rope.RopeVisual = Kit::Place(root, "HangingRope", {}, "Figure");
  // Hidden at first; the RopeComponent holds the reference with which it can be shown.
  rope.RopeVisual->SetActive(false);
});

// One state and no trigger: the jaws snap as soon as the animator runs. Both turn by the same -78
// degrees, since the near jaw hangs from a hinge turned by 180 and so closes the other way.
std::shared_ptr<const Engine::AnimatorController> SnappingJaws() {
  const Engine::Pose shut = Engine::Pose().Turn("NearJaw", {-78, 0, 0}).Turn("FarJaw", {-78, 0, 0});
  const auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddLayer("Jaws").AddState("Snap", Engine::AnimationClip::Once("Snap", 0.08f).Key(0, {}).Key(0.08f, shut));
  return controller;
}

const Engine::Template jawTrapTemplate("Consumables/JawTrap", [](GameObject& root) {
  GameObject& iron = Kit::Place(root, "JawTrapBase", {.Scale = 1.6}, "Figure");
  // The jaws are renamed because the poses in SnappingJaws look for these names; both parts would
  // otherwise come from the same model name.
  Kit::Place(iron, "JawTrapJaw", {}, "Figure").Name = "FarJaw";
  Kit::Place(Kit::AddPart(iron, "Hinge", {.Turn = {0, 180, 0}}), "JawTrapJaw", {}, "Figure").Name = "NearJaw";
  // It sits on the root, outside the iron's scale of 1.6, so 0.55 is its real radius. As a trigger
  // it notices who steps in without blocking the way.
  auto& plate = root.Add<Engine::SphereCollider>();
  plate.SetRadius(0.55f);
  plate.SetCenter({0, 0.3, 0});
  plate.SetTrigger(true);

  auto& record = root.Add<WeaponStatsComponent>();
  record.WeaponID = "JawTrap";
  record.ForceLevel = 1;
  auto& trap = root.Add<TimedTrapComponent>();
  trap.TrapDuration = 6;
  trap.VFXActivation = Engine::Catalogue::Find<Engine::Template>("VFX_Trap_Snap");
  trap.animator = root.Add<Engine::Animator>();
  trap.animator->SetController(SnappingJaws());
  // Keeps the jaws open. Enabling the animator is what springs them, so it must stay off until the
  // trap is set off.
  trap.animator->SetEnabled(false);
});

}  // namespace
}  // namespace Game::Supplies
