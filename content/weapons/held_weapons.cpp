// What players, allies and toll-takers hold in their hands.

#include "content/figures/figure.h"
#include "content/weapons/armoury.h"
#include "content/weapons/strikes.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/weapons/effects/weapon_state_speed_scaler_script.h"

namespace Game::Armoury {
namespace {

// A shot throws the barrel up and back; a reload tips it aside.
const Engine::Asset<Engine::AnimatorController> gunController("Animators/Gun", [] {
  using Engine::AnimationClip, Engine::Pose;
  using Scaler = WeaponStateSpeedScalerScript;
  // Poses name the part they move, so "Model" must stay the name that AddHeldModel gives to its
  // part.
  const Pose kicked = Pose().Move("Model", {0, 0.03, -0.16}).Turn("Model", {-12, 0, 0});
  const Pose opened = Pose().Turn("Model", {18, 0, 35});

  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddFloats({"AnimationSpeedMultiplier"}, 1);
  controller->AddTriggers({"toAttack", "toReload"});
  Engine::AnimatorLayer& layer = controller->AddLayer("Gun");
  const Engine::AnimatorState& rest = layer.AddState("Rest");
  // The name serves twice: "Attack" is the state and, with "to" before it, the trigger "toAttack".
  // A new deed therefore needs its trigger in the list above. It can start from whatever state is
  // running and goes back to Rest when its clip ends.
  const auto addDeed = [&](const std::string& name, const AnimationClip& clip, Scaler::ActionType type) {
    Engine::AnimatorState& deed = layer.AddState(name, clip).SpeedBy("AnimationSpeedMultiplier").With<Scaler>(type);
    layer.AnyGoesTo(deed).When("to" + name).Over(0.02f);
    deed.GoesTo(rest).AtEnd();
  };
  // The barrel is up at 0.06 and level again at 0.45; the rest of the clip is still.
  addDeed("Attack", AnimationClip::Once("Kick", 1).Key(0, {}).Key(0.06f, kicked).Key(0.45f, {}),
          Scaler::ActionType::SHOOT);
  // Two keys with the same pose hold the gun open from 0.2 to 0.8.
  addDeed("Reload", AnimationClip::Once("Open", 1).Key(0, {}).Key(0.2f, opened).Key(0.8f, opened).Key(1, {}),
          Scaler::ActionType::RELOAD);
  return controller;
});

// The model hangs below the root and not on it, so an animator on the root can move it. The part
// is returned because BuildGun hangs the muzzle from it.
Engine::GameObject& AddHeldModel(Engine::GameObject& root, std::string_view model) {
  Engine::GameObject& part = Kit::AddPart(root, "Model");
  Kit::Show(part, model, "Figure");
  return part;
}

// The builder copies name and trail, since it can run long after this call has returned. The swing
// keeps its default Landing of 0.25.
void AddBlade(const std::string& name, Engine::Color trail) {
  Engine::Template("Weapons/" + name, [=](Engine::GameObject& root) {
    auto& blade = root.Add<WeaponComponent>();
    AddHeldModel(root, name);
    AddSwing(blade, {2, trail});
    AddImpact(blade);
  });
}

void AddTool(const std::string& name, Impact impact) {
  Engine::Template("Tools/" + name, [=](Engine::GameObject& root) {
    auto& tool = root.Add<WeaponComponent>();
    tool.WeaponSlot = WeaponSlot::Secondary;
    AddHeldModel(root, name);
    AddImpact(tool, impact);
  });
}

// One row for guns that differ in name but shoot alike. Fields left out keep their defaults: a
// Bullet at speed 26, without bursts.
struct Gun {
  std::vector<std::string> Names;
  Armoury::Shot Shot{};
  bool FiresBursts = false;
};

// The name is the key to the record, the model and the muzzle alike, so all three must know it.
void BuildGun(Engine::GameObject& root, const std::string& name, const Gun& gun) {
  root.Add<WeaponStatsComponent>().WeaponID = name;
  auto& weapon = root.Add<WeaponComponent>();
  weapon.Loop = gun.FiresBursts;
  AddShot(weapon, AddHeldModel(root, name), Figures::MuzzleOf(name), gun.Shot);
  AddImpact(weapon, gun.Shot.Missile == Missile::Pot ? Impact::Blast : Impact::Flash);
  // Bows stop here: they get no animator, and weaponAnimator stays as it was.
  if (gun.Shot.Missile == Missile::Arrow) return;
  weapon.weaponAnimator = root.Add<Engine::Animator>();
  weapon.weaponAnimator->SetController(gunController.Get());
}

const Engine::Template punch("Weapons/Punch", [](Engine::GameObject& root) { AddImpact(root.Add<WeaponComponent>()); });

// The value is of no interest; initialising it runs the lambda, which declares the templates.
[[maybe_unused]] const bool areHeldWeaponsAdded = [] {
  AddBlade("Billhook", {});
  AddBlade("BillhookRare", Engine::Rgb(0xB0DCFF));
  AddTool("Axe", Impact::Wood);
  AddTool("Pickaxe", Impact::Stone);

  const Gun guns[] = {
      {{"Longbow", "LongbowUncommon"}, {Missile::Arrow, 20}},
      {{"Revolver", "RevolverRare", "PatrolRifle"}},
      {{"TollPistol"}, {.Speed = 17}},
      {{"Shotgun", "ShotgunEpic"}, {Missile::Pellets}},
      {.Names = {"Stuttergun"}, .FiresBursts = true},
      {{"LongRifle", "LongRifleLegendary"}, {.Speed = 42}},
      {{"PotLauncher"}, {Missile::Pot, 10}},
  };
  for (const Gun& gun : guns) {
    for (const std::string& name : gun.Names) {
      // Name and gun are copied, because the array is gone once this lambda returns, while the
      // builders are still needed.
      Engine::Template("Weapons/" + name, [=](Engine::GameObject& root) { BuildGun(root, name, gun); });
    }
  }
  return true;
}();

}  // namespace
}  // namespace Game::Armoury
