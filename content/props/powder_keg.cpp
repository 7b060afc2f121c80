// A keg that weapons take aim at like an enemy. Its blast hurts the enemies around it, and throws its staves about.
#include "content/kit/model.h"
#include "content/props/prop.h"
#include "engine/physics/colliders.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/scene.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/presentation/objects/destroyers.h"
#include "game/presentation/particles/explosion_force.h"
#include "game/weapons/props/barrel_component.h"

namespace Game::Props {

static const Kit::Model kegStaveModel("KegStave", [](Kit::Shape& shape) {
  shape.Box({0, 0, 0}, {0.22, 0.8, 0.07}, Kit::Palette::redCloth, {.Bevel = 0.02});
});

// Inactive until the keg breaks.
static Engine::GameObject& AddFlyingStaves(Engine::GameObject& keg) {
  constexpr int staves = 7;
  Engine::GameObject& wreck = keg.AddChild("Wreck");
  // The staves stand in a ring of radius 0.45, about 51.4 degrees apart, with their broad sides
  // outward. The second, for example, is at x = 0.35 and z = 0.28.
  for (int stave = 0; stave < staves; ++stave) {
    const float heading = 360.f * static_cast<float>(stave) / staves;
    const Engine::Vector3 place = Engine::FromAngles({0, heading, 0}) * Engine::Vector3(0, 0.7f, 0.45f);
    Engine::GameObject& piece = Kit::Place(wreck, "KegStave", {place, {0, heading, 0}});
    // The same size as the box in kegStaveModel; change both together, or the pieces will land
    // above the ground or in it.
    piece.Add<Engine::BoxCollider>().SetSize({0.22f, 0.8f, 0.07f});
    piece.Add<Engine::RigidBody>().Spin = {9, 3, -6};
  }
  auto& blast = wreck.AddChild("Blast").Add<ExplosionForce>();
  blast.explosionRadius = 3;
  blast.explosionForce = 520;
  wreck.Add<SelfDestroyer>().LifeTime = 2.5f;
  // Switched off once the staves, the blast and the timer are all inside, so that activating this
  // one object sets everything off together.
  wreck.SetActive(false);
  return wreck;
}

static const Engine::Template powderKegTemplate("Harvestables/PowderKeg", [](Engine::GameObject& root) {
  // This comes first, as it gives the root its health, look and collider before the parts that
  // make it break.
  AddProp<TargetableComponent>(root, {"PowderKeg", "PowderKeg", TargetClass::Enemy}).CanLetPlayerInteract = false;
  auto& breakable = root.Add<BreakableComponent>();
  breakable.maxHealth = 5;
  breakable.baseGo = AddFlyingStaves(root);
  root.Add<BarrelComponent>();
});

}  // namespace Game::Props
