/*
 * Gives weapons the visible side of their attacks: arcs, claw warnings, missiles, muzzle flashes
 * and hits. The Add functions are called while a weapon is being built. For swings and shots they
 * store unlisted templates in WeaponVFX components, and the Build functions fill those with
 * particle systems. Hits take another way: a subscription to OnTargetStruck instantiates the
 * effect beside the target. A shot also gets a muzzle bone, shared by the weapon, the missile and
 * the flash, which MuzzleAim turns towards the target.
 */
#include "content/weapons/strikes.h"

#include "content/weapons/flat_shapes.h"
#include "engine/scene/scene.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/effects/weapon_vfx.h"

namespace Game::Armoury {
namespace {

using Engine::GameObject;
using Engine::ParticleFacing;

// Added to a position on the ground, for aims and hits alike. BuildImpact takes it off again to
// get back to the feet.
constexpr Vector3 chestHeight{0, 1.05f, 0};

// Shots leave towards the target, however the hand holds the barrel.
class MuzzleAim final : public Engine::Component {
 public:
  // Must be set before OnCreated runs, which subscribes through it; AddShot does so right after
  // adding the component.
  Engine::Ref<WeaponComponent> Weapon;

 private:
  // Aims at the moment of the trigger, and again in the late frames of the attack, as the holder
  // and the target may have moved since.
  void OnCreated() override {
    Weapon->OnWeaponTriggered.Subscribe(*this, [this](const TargetEventArgs&) { Aim(); });
  }
  void OnLateFrame() override {
    if (Weapon->IsAttacking()) Aim();
  }
  // Without a holder the bone keeps its rotation. With a holder but no target it points where the
  // holder faces.
  void Aim() {
    const EntityBaseComponent* holder = Weapon->Entity();
    if (!holder) return;
    if (!holder->CurrentTarget()) return Object().Transform.SetRotation(holder->Object().Transform.Rotation());
    Object().Transform.LookAt(holder->CurrentTarget()->Position() + chestHeight);
  }
};

// Returns the new component so that the caller can set its bone and flags. A weapon may carry
// several, as AddShot shows.
WeaponVFX& AddEffect(WeaponComponent& weapon, std::string name, Engine::Template::Builder build) {
  auto& effect = weapon.Object().Add<WeaponVFX>();
  effect.VFXTemplate = Engine::Template::Unlisted(std::move(name), std::move(build));
  return effect;
}

// The root stands at chest height. Blast leaves early and gets no flash; Wood has chips and a
// small flash; Stone falls through to add sparks to its chips; Flash has sparks and the larger
// flash of 0.62.
void BuildImpact(GameObject& root, Impact impact) {
  constexpr double secondsUntilAllHasFaded = 1.2;
  Engine::Destroy(root, secondsUntilAllHasFaded);
  switch (impact) {
    case Impact::Blast:
      AddFireball(Kit::AddPart(root, "Feet", {-chestHeight}), 2.2f);
      return;
    case Impact::Wood:
      AddChips(root, 9, 0.2f, {Kit::Palette::wood, Kit::Palette::cutWood});
      break;
    case Impact::Stone:
      AddChips(root, 7, 0.22f, Kit::Palette::rock);
      [[fallthrough]];
    case Impact::Flash:
      AddSparks(root, 7, 7);
  }
  AddFlash(root, impact == Impact::Flash ? 0.62f : 0.4f, Engine::Rgb(0xFFE8A0));
}

// The angle is reckoned back from the blow. With Landing 0.25 the arc starts at 25 + 340 * 0.25 =
// 110 degrees and has turned to 25 when the blow lands; a later Landing changes the start but not
// that end.
ParticleSystem& BuildArc(GameObject& root, const Swing& swing) {
  constexpr float spin = -340;
  const float seconds = swing.Landing + 0.2f;
  ParticleSystem& arc = AddBurst(root, "Arc", 0, seconds, {{0, 0.9f, 0}, {90, 0, 0}});
  Draw(arc, Crescent(), ParticleFacing::Emitter);
  arc.PlaysOnStart = false;
  arc.StartSize = swing.Radius;
  arc.StartColor = swing.Color;
  arc.StartRotation = 25 - spin * swing.Landing;
  arc.Spin = spin;
  // Keys are shares of the whole life. With Landing 0.25 the life is 0.45, so the arc begins to
  // show at 0.16 / 0.45 = 0.36, is full from 0.51 to 0.69 and then fades. Landing must stay above
  // 0.09, or the first key would fall before the start.
  arc.ColorOverLife = {{(swing.Landing - 0.09f) / seconds, {1, 1, 1, 0}},  // unseen while he winds up
                       {(swing.Landing - 0.02f) / seconds, {}},
                       {(swing.Landing + 0.06f) / seconds, {}},
                       {1, {1, 1, 1, 0}}};
  return arc;
}

void BuildMuzzleFlash(GameObject& root, float radius) {
  ParticleSystem& flash = AddFlash(root, radius);
  flash.Bursts.clear();  // the weapon emits it
  // Local space keeps the flash on the moving barrel. The smoke is added after this loop, so the
  // loop does not touch it.
  for (auto* each : flash.Object().GetAllBelow<ParticleSystem>()) each->IsInWorldSpace = false;
  ParticleSystem& smoke = AddBurst(flash.Object(), "Smoke", 4, {0.3f, 0.5f});
  smoke.StartSpeed = {1, 3};
  smoke.Drag = 4;
  smoke.Acceleration = {0, 2, 0};
  smoke.StartSize = {radius, 1.5f * radius};
  smoke.StartColor = Engine::Rgb(0xE8E4DC, 0.45f);
}

// The particle is the missile itself. The burst of 0 and PlaysOnStart off keep it from being
// emitted here, and without ColorOverLife it does not fade on its way.
void BuildTrail(GameObject& root, Shot shot) {
  ParticleSystem& trail = AddBurst(root, "Trail", 0, 1);
  trail.PlaysOnStart = false;
  trail.StartSpeed = shot.Speed;
  trail.ColorOverLife.clear();
  trail.StartSize = 1;
  switch (shot.Missile) {
    case Missile::Arrow:
      return Draw(trail, Kit::MeshOf("FlyingArrow"), ParticleFacing::Emitter, "Figure");
    case Missile::Pot:
      trail.Spin = 300;
      return Draw(trail, Kit::MeshOf("Pot"), ParticleFacing::Tumbling, "Figure");
    case Missile::Spit:
    case Missile::Slime:
      trail.Spin = 400;
      return Draw(trail, Kit::MeshOf(shot.Missile == Missile::Spit ? "Cinder" : "Slime"), ParticleFacing::Tumbling,
                  "Lit");
    case Missile::Chain:
      trail.StartSpeed = {0, shot.Speed};  // the links spread over the whole way
      trail.StartRotation = {0, 180};
      return Draw(trail, Kit::MeshOf("ChainLink"), ParticleFacing::Emitter, "Figure");
    case Missile::Pellets:
      // Different speeds pull the pellets apart: at 26 they fly between 19.5 and 26. All else they
      // share with the bullet below.
      trail.StartSpeed = {0.75f * shot.Speed, shot.Speed};
      [[fallthrough]];
    case Missile::Bullet:
      Draw(trail, Engine::Mesh::Quad(), ParticleFacing::Streak, "Puff");
      trail.Renderer().StreakSeconds = 0.04f;
      trail.StartSize = 0.2f;
      trail.StartColor = Engine::Rgb(0xFFF0B0);
  }
}

// This and the models below are found by name in BuildTrail, so the names must agree. The arrow
// lies along z with its tip at 0.65, the way the emitter faces.
const Kit::Model flyingArrowModel("FlyingArrow", [](Kit::Shape& shape) {
  shape.Rod({0, 0, -0.6}, {0, 0, 0.4}, 0.03, Kit::Palette::cutWood);
  shape.Rod({0, 0, 0.4}, {0, 0, 0.65}, 0.09, Kit::Palette::edge, {.Tip = 0, .Sides = 4});
  shape.Rod({0, 0, -0.62}, {0, 0, -0.32}, 0.11, Kit::Palette::redCloth, {.Tip = 0.03, .Sides = 3});
});

const Kit::Model cinderModel("Cinder", [](Kit::Shape& shape) {
  shape.Blob({0, 0, 0}, 0.24, {Kit::Glowing(0xF04818), Kit::Glowing(0xFFD860)}, {.Jitter = 0.25});
});

const Kit::Model slimeModel("Slime", [](Kit::Shape& shape) {
  shape.Blob({0, 0, 0}, 0.28, {Kit::Glowing(0x58A020), Kit::Glowing(0xD0FF60)}, {.Jitter = 0.25});
});

const Kit::Model chainLinkModel("ChainLink", [](Kit::Shape& shape) {
  shape.Hoop({0, 0, 0}, 0.09, 0.035, Kit::Palette::steel, {.Sides = 6, .Scale = {1, 1, 1.7}});
});

}  // namespace

void AddSwing(WeaponComponent& weapon, const Swing& swing) {
  AddEffect(weapon, "Swing", [=](GameObject& root) { BuildArc(root, swing); });
}

void AddClaws(WeaponComponent& weapon, float reach) {
  // Landing must agree with the attack delay of the weapons that get claws, because the warning
  // lives just as long and vanishes with the blow.
  const Swing swing{.Radius = reach, .Color = Engine::Rgb(0xFF8070), .Landing = 0.6f};
  AddEffect(weapon, "Claws", [=](GameObject& root) {
    // The arc's part is turned 90 degrees about x, so its z points down: 0.82 along it leads from
    // a height of 0.9 to 0.08, just over the ground.
    ParticleSystem& warning = AddBurst(BuildArc(root, swing).Object(), "Warning", 1, swing.Landing, {{0, 0, 0.82f}});
    Draw(warning, DangerWedge(), ParticleFacing::Emitter);
    warning.StartSize = reach;
    warning.ColorOverLife = {{0, {1, 1, 1, 0}}, {0.4f, {}}};
  });
}

// The template is made once for the weapon and kept by the handler, which instantiates it anew for
// a hit.
void AddImpact(WeaponComponent& weapon, Impact impact) {
  const auto effect = Engine::Template::Unlisted("Impact", [=](GameObject& root) { BuildImpact(root, impact); });
  weapon.OnTargetStruck.Subscribe(weapon, [=](const TargetEventArgs& hit) {
    const Vector3 middle = hit.Target->Position();
    // Moves the effect out of the body towards the holder, along the ground. With the target at
    // the origin and the holder at z 3, it appears at {0, 1.05, 0.45}. The event must carry a
    // target and a weapon that has an entity.
    const Vector3 nearSide = 0.45f * DirectionOf(OnGround(hit.Weapon->Entity()->Position() - middle));
    GameObject& shown = Engine::Instantiate(*effect, middle + nearSide + chestHeight);
    if (impact == Impact::Flash) PlaySound("Play_strike", shown);
    if (impact == Impact::Blast) PlaySound("Play_attack_blast", shown);
  });
}

// The muzzle is given in the barrel's own space. As the bone hangs from the barrel, it follows the
// kick, while MuzzleAim sets its direction.
void AddShot(WeaponComponent& weapon, GameObject& barrel, Vector3 muzzle, Shot shot) {
  GameObject& bone = Kit::AddPart(barrel, "Muzzle", {muzzle});
  bone.Add<MuzzleAim>().Weapon = weapon;
  weapon.Bone = bone;

  WeaponVFX& trail = AddEffect(weapon, "Shot", [=](GameObject& root) { BuildTrail(root, shot); });
  trail.Bone = bone;
  trail.isTrail = true;
  trail.particleCount = shot.Missile == Missile::Pellets ? 9 : shot.Missile == Missile::Chain ? 30 : 1;
  // Arrows and chains have no powder, so they get no flash or smoke.
  if (shot.Missile == Missile::Arrow || shot.Missile == Missile::Chain) return;

  const float radius = shot.Missile == Missile::Bullet ? 0.45f : 0.65f;
  WeaponVFX& flash = AddEffect(weapon, "MuzzleFlash", [=](GameObject& root) { BuildMuzzleFlash(root, radius); });
  flash.Bone = bone;
  flash.isOnMuzzle = true;
}

}  // namespace Game::Armoury
