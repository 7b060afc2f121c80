// The places of a level at which a shovel, a torch or a rope is of use.
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/pieces.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/colliders.h"
#include "game/characters/health/health_component.h"
#include "game/core/game_layers.h"
#include "game/levels/collectibles/shovel_items_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/weapons/consumables/consumable_icon_manager.h"
#include "game/weapons/consumables/rope_spot.h"
#include "game/weapons/consumables/torch_consumable.h"

namespace Game::Supplies {
namespace {

using Engine::GameObject;
using Kit::ledgeHeight;
using Kit::Shape;
namespace Palette = Kit::Palette;

constexpr Kit::Shades soil{0x5A3C26, 0xA0744A};

// The profile runs from the foot, 0.9 wide and 0 high, up to the point at 0.32. The second board
// lies 0.01 higher than the first, or their faces would flicker where they cross.
const Kit::Model moundModel("Mound", [](Shape& shape) {
  shape.Lathe({0, 0, 0}, {{0.9, 0, soil.Dark}, {0.6, 0.2, soil.At(0.6)}, {0, 0.32, soil.Light}},
              {.Sides = 9, .Jitter = 0.06});
  shape.Box({0, 0.33, 0}, {0.8, 0.07, 0.13}, Palette::cutWood, {.Bevel = 0.02});
  shape.Box({0, 0.34, 0}, {0.13, 0.07, 0.8}, Palette::cutWood, {.Bevel = 0.02});
});

// The ground is not cut open: the rim rises to 0.2 and the middle sinks back to 0.03, still above
// the ground, where a dark colour makes it look deep.
const Kit::Model pitModel("Pit", [](Shape& shape) {
  shape.Lathe({0, 0, 0}, {{1, 0, soil.Dark}, {0.75, 0.2, soil.Light}, {0.5, 0.04, soil.Dark}, {0, 0.03, 0x2A1C14}},
              {.Sides = 9, .Jitter = 0.02});
  shape.Around(5, [&] { shape.Blob({0, 0.06, shape.Random(0.95, 1.2)}, shape.Random(0.1, 0.17), soil); });
});

// Ten dashes of 0.4 on a circle of radius 1.25. Its length is 7.85, so they begin 0.79 apart and
// the gaps are nearly as long as the dashes.
const Kit::Model spotRingModel("SpotRing", [](Shape& shape) {
  shape.Around(10, [&] { shape.Box({0, 0.05, 1.25}, {0.4, 0.03, 0.09}, Kit::Glowing(0xFFE8A0), {.Bevel = 0}); });
});

// Only what lives is found among the targets. Characters walk through a spot; taps hit it.
InteractableComponent& MakeSpot(GameObject& spot, TargetClass classes) {
  spot.Add<HealthComponent>();
  spot.Add<Engine::SphereCollider>().SetRadius(0.5f);
  spot.Add<Engine::NavigationObstacle>().SetEnabled(false);  // keeps the collider out of the navigation mesh
  auto& target = spot.Add<InteractableComponent>();
  target.targetClasses = classes;
  target.IconPosition = {0, 1.7f, 0};
  return target;
}

// A ring on the ground, while the player's consumable is aimed at the spot.
GameObject& AddAimingRing(GameObject& spot) {
  GameObject& holder = Kit::AddPart(spot, "Icons");
  auto& icons = spot.Add<ConsumableIconManager>();
  icons.IconAim = Kit::Place(holder, "SpotRing");
  icons.IconAim->SetActive(false);
  return holder;
}

const Engine::Template buriedLootTemplate("Spots/BuriedLoot", [](GameObject& root) {
  MakeSpot(root, TargetClass::ShovelSpot);
  auto& buried = root.Add<ShovelItemsComponent>();
  buried.offsetY = 0.1f;
  buried.IconHolder = AddAimingRing(root);
  // Mound and pit stand in the same place and just one is active at first, the mound;
  // ShovelItemsComponent holds both. The turn of 45 degrees makes the crossed boards an X.
  buried.Close = Kit::Place(root, "Mound", {.Turn = {0, 45, 0}}, "Figure");
  buried.Open = Kit::Place(root, "Pit");
  buried.Open->SetActive(false);
});

// Nothing leads back from Lit to Cold, so a fire once lit goes on burning in this controller.
std::shared_ptr<const Engine::AnimatorController> Kindling() {
  const Engine::Pose burning = Engine::Pose().Show("Fire", true);
  const auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddBools({"isLit"});
  Engine::AnimatorLayer& layer = controller->AddLayer("Fire");
  Engine::AnimatorState& cold = layer.AddState("Cold");
  // The fire stays hidden for the first 0.6, then appears at a tenth of its size and grows until
  // 1.2. The last key names no scale, which brings back the full size.
  const auto flare = Engine::AnimationClip::Once("Flare", 1.2f)
                         .Key(0, Engine::Pose().Show("Fire", false).Scale("Fire", 0.1f))
                         .Key(0.6f, burning.Scale("Fire", 0.1f))
                         .Key(1.2f, burning);
  cold.GoesTo(layer.AddState("Lit", flare)).When("isLit").Over(0);
  return controller;
}

const Engine::Template coldFireTemplate("Spots/ColdFire", [](GameObject& root) {
  MakeSpot(root, TargetClass::CampFire);
  Kit::Place(root, "FirePit");
  // Inactive from the start, so the pit is cold before the animator has played anything; the Flare
  // clip switches it on.
  Kit::AddFire(root, {0, 0.15, 0}).SetActive(false);
  root.Add<TorchLightComponent>();
  root.Add<Engine::Animator>().SetController(Kindling());
});

// Makes one end of the climb both a place to fix the rope and a way to the other end. It is called
// twice with the ends swapped, so the climb works up and down. Both anchors share one manager and
// one stake, so the rope hangs from the top whichever end is used.
void AddAnchor(GameObject& end, GameObject& otherEnd, RopeManager& manager, GameObject& stake) {
  auto& anchor = end.Add<AnchorComponent>();
  anchor.manager = manager;
  anchor.Bone = stake;
  anchor.Icons = AddAimingRing(end);
  manager.anchors.emplace_back(anchor);

  auto& climb = end.Add<TeleportInteractableComponent>();
  climb.InteractableComponent = MakeSpot(end, TargetClass::RopeSpot);
  climb.startPosition = end;
  climb.endPosition = otherEnd;
  climb.shouldWalk = true;
  climb.shouldHideWeapon = true;
  climb.FirstAnimationName = "toRopeStart";
  climb.SecondAnimationName = "toRopeEnd";
  // Counted from the same start, the fade is complete at 0.4 + 0.4 = 0.8, just before the jump at
  // 0.85. Keep the jump behind the fade, or it would be seen.
  climb.delayBeforeFadeIn = 0.4f;
  climb.timeFadeIn = climb.timeFadeOut = 0.4f;
  climb.timeBeforeTeleportation = 0.85f;
  climb.delayBeforeFadeOut = 0.1f;
  climb.timeSecondAnimation = 0.8f;
}

// A rock, five metres square, behind the origin. It must stand before the level's navigation mesh is built.
const Engine::Template ropeClimbTemplate("Spots/RopeClimb", [](GameObject& root) {
  GameObject& ledge = Kit::Place(root, "Ledge", {}, "Tall");
  ledge.SetLayer(GameLayers::Ground);
  // The centre at half the height puts the foot of the box at 0 and its top at ledgeHeight. In
  // depth it reaches from z 0 to 5, so the face to climb lies at z 0.
  auto& rock = ledge.Add<Engine::BoxCollider>();
  rock.SetSize({5, ledgeHeight, 5});
  rock.SetCenter({0, ledgeHeight / 2, 2.5});

  auto& manager = root.Add<RopeManager>();
  // Found by the name under which the rope's template is declared; the two must agree.
  manager.ropePrefab = Engine::Catalogue::Find<Engine::Template>("Consumables/Rope");
  // The rope model hangs about 0.9 out along negative z. From a stake at z 0.72 that is some 0.2
  // before the face of the rock, so it falls clear of the stone.
  GameObject& stake = Kit::AddPart(root, "Stake", {{0, ledgeHeight + 0.3f, 0.72}});
  // The foot stands 0.9 before the face and the top 1.4 behind the edge, so both ends lie on
  // walkable ground and not inside the rock.
  GameObject& foot = Kit::AddPart(root, "Foot", {{0, 0, -0.9}});
  GameObject& top = Kit::AddPart(root, "Top", {{0, ledgeHeight, 1.4}});
  AddAnchor(foot, top, manager, stake);
  AddAnchor(top, foot, manager, stake);
});

}  // namespace
}  // namespace Game::Supplies
