// The watchtower and the spike row. What they do to an enemy stands in their rows.

#include "content/buildings/building_template.h"
#include "content/weapons/armoury.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/colliders.h"
#include "engine/render/renderers/outline.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/health/health_component.h"
#include "game/characters/structures/non_living_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/zones/zone_detection.h"
#include "game/core/game_layers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/structure_weapon_manager_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;

// The drawing, the ballista and the weapon spot all take their height from here, so they rise
// together: 2.32 at level 1, 4 at level 5.
float PlatformHeight(const Style& style) {
  return 1.9f + 0.42f * static_cast<float>(style.Level);
}

// Draws one corner and one side four times over. The posts lean inwards and pass the platform by
// 0.8, so that they carry the railing.
void DrawStilts(Shape& shape, float from, float to) {
  shape.Around(4, [&] {
    shape.Rod({1.1, from, 1.1}, {0.88, to + 0.8f, 0.88}, 0.17, Palette::logs.At(shape.Random()), {.Sides = 5});
    DrawBeam(shape, {-1.05, from + 0.2f, 1.08}, {0.92, to - 0.1f, 0.95}, 0.11, Palette::paleWood);
    DrawBlock(shape, {0, to + 0.32f, 1.08}, {2.3, 0.24, 0.08}, Palette::paleWood);
  });
  // Boards of 0.43 at steps of 0.45 leave narrow gaps between them.
  for (const float board : {-0.9f, -0.45f, 0.f, 0.45f, 0.9f}) {
    DrawBlock(shape, {0, to, board}, {2.35, 0.14, 0.43}, Palette::cutWood.Times(shape.Random(0.75, 0.95)));
  }
}

void DrawRoundTower(Shape& shape, const Style& style, float height) {
  DrawRoundMasonry(shape, {0, 0, 0}, 1.5, 0.5, fieldstone, 0.92);
  // The shaft starts on the foot at 0.5 and ends at height - 0.3, where the crown begins. The
  // crown's rim is then at height + 0.25, which is where the merlons stand.
  DrawRoundMasonry(shape, {0, 0.5, 0}, 1.28, height - 0.8f, style.Stone(), 0.85);
  const Shades crown = style.Has(Grade::Grand) ? ashlar : fieldstone;
  DrawBasin(shape, {0, height - 0.3f, 0}, 1.42, 0.55, crown, Palette::paleWood);
  // Ten merlons, one for each side of the round masonry at this radius.
  shape.Around(10, [&] {
    DrawBlock(shape, {0, height + 0.25f, 1.25}, {0.45, 0.35, 0.26},
              style.Has(Grade::Grand) ? blueTiles.Light : crown.Light);
  });
  DrawDoor(shape, {0, 0, 1.4}, 0.65);
  DrawHanging(shape, {0, height - 0.4f, 1.3}, 1.3, Palette::blueCloth);
}

void DrawWatchtower(Shape& shape, const Style& style) {
  const float height = PlatformHeight(style);
  // The empty style means Thatch, so the yard stays bare earth at each level.
  DrawYard(shape, 3.6, {});
  // Has also holds for higher grades, so the tests must run from the highest down. Otherwise a
  // brick tower would be drawn as a plaster one.
  if (style.Has(Grade::Brick)) {
    DrawRoundTower(shape, style, height);
  } else if (style.Has(Grade::Plaster)) {
    DrawMasonry(shape, {0, 0, 0}, {2.1, height - 0.1f, 2.1}, fieldstone);
    DrawBattlements(shape, {0, height - 0.1f, 0}, {2.55, 2.55}, fieldstone);
    DrawDoor(shape, {0, 0, 1.07}, 0.65);
    DrawWindow(shape, {0, 2.1, 1.07}, 0.36);
  } else {
    // From Timber on, the stilts stand on a stone plinth and are shorter by its height. At level 1
    // they start from the ground.
    const float plinth = style.Has(Grade::Timber) ? 0.9f : 0;
    if (plinth > 0) DrawMasonry(shape, {0, 0, 0}, {2.6, plinth, 2.6}, fieldstone);
    DrawStilts(shape, plinth, height);
  }
  if (style.Has(Grade::Timber)) {
    DrawFlag(shape, {-0.88, height, -0.88}, 2, style.Has(Grade::Grand) ? Palette::amberCloth : Palette::blueCloth);
  }
}

// It points along +z and stands on its origin, as BallistaAim turns that axis towards the target
// about the foot.
const Kit::Model ballistaModel("Ballista", [](Shape& shape) {
  DrawBlock(shape, {0, 0, 0}, {0.3, 0.7, 0.3}, darkTimber);
  DrawBlock(shape, {0, 0.7, 0.1}, {0.24, 0.16, 1.7}, Palette::bark);
  shape.BothSides([&] {
    shape.Limb({{0, 0.8, 0.7}, {0.55, 0.8, 0.58}, {1, 0.8, 0.15}}, 0.11, Palette::redCloth, {.Tip = 0.06, .Sides = 4});
    DrawBeam(shape, {1, 0.82, 0.15}, {0, 0.88, -0.45}, 0.04, Palette::fur);
  });
  DrawBeam(shape, {0, 0.92, -0.45}, {0, 0.92, 1}, 0.07, Palette::cutWood);
  shape.Rod({0, 0.92, 0.95}, {0, 0.92, 1.4}, 0.15, Palette::edge, {.Tip = 0, .Sides = 4});
});

// Has the same yard as the tower, so the ruin covers the same ground when it takes the tower's
// place.
const Kit::Model towerRuinModel("TowerRuin", [](Shape& shape) {
  DrawYard(shape, 3.6, {});
  shape.Around(7, [&] { shape.Blob({0, 0.15, shape.Random(0.3, 1.2)}, shape.Random(0.3, 0.55), fieldstone); });
  shape.Around(4,
               [&] { DrawBeam(shape, {0.9, 0, 0.9}, Vector3(0.3, 1, 0.5) + shape.Scatter(0.5), 0.2, Palette::strap); });
});

// Of one metre, and so thin that it may be drawn out to the range of a tower.
const Kit::Model rangeRingModel("RangeRing", [](Shape& shape) {
  // The dashes are 0.075 long at steps of 0.13, so a little over half of the circle is drawn.
  // Scaling keeps that share at any range.
  shape.Around(48, [&] { shape.Box({0, 0.08, 1}, {0.075, 0.03, 0.014}, Kit::Glowing(0xFFE8A0), {.Bevel = 0}); });
});

// How far the tower shoots. A building is outlined while the player places it or has selected it.
class RangeOfSelected final : public Engine::Component {
 public:
  Engine::Ref<Engine::Outline> Selection;
  Engine::Ref<GameObject> Ring;

 private:
  // Sits on the ring's parent and switches only the ring, so it never switches itself off. Without
  // an outline the ring stays hidden.
  void OnFrame() override { Ring->SetActive(Selection && Selection->IsEnabled()); }
};

// Returns the parent of the ring, not the ring, so the tower's use of it and the selection don't
// switch the same object.
GameObject& AddRange(const BuildingComponent& building, float radius) {
  GameObject& range = PlotOf(building).AddChild("Range");
  auto& shown = range.Add<RangeOfSelected>();
  shown.Selection = building.RootOutline;
  // Only x and z grow, as the model's radius is 1. The height above the ground stays the same.
  shown.Ring = Kit::Place(range, "RangeRing", {.Scale = {radius, 1, radius}});
  shown.Ring->SetActive(false);
  return range;
}

// The placement puts all of a building on its own layer, where a tap anywhere in reach would find the tower.
class UntouchableZone final : public Engine::Component {
  // Waits for the start, since a layer set while the zone is being built would be overwritten by
  // the placement.
  void OnStarted() override { Object().SetLayer(GameLayers::IgnoreRaycast); }
};

class BallistaAim final : public Engine::Component {
 public:
  // Set by EquipWatchtower, because Enliven creates the ballista without knowing the tower.
  Engine::Ref<NonLivingComponent> Tower;

 private:
  void OnFrame() override {
    const ITargetable* target = Tower->CurrentTarget();
    // Without a target it keeps its last direction.
    if (!target) return;
    Engine::Transform& transform = Object().Transform;
    // Dropping the height makes the ballista turn only sideways and never tip towards a target
    // below.
    const Vector3 way = (target->Position() - transform.Position()) * Vector3(1, 0, 1);
    // Turns at most 540 degrees a second whatever the frame rate, so a half turn takes a third of
    // a second.
    transform.SetRotation(
        Engine::RotateTowards(transform.Rotation(), Engine::LookAlong(way), 540 * Engine::Time::Delta()));
  }
};

// The collider is a trigger, so it notices what enters without blocking it. The zone is returned
// for the caller to add the detection.
GameObject& AddTowerZone(GameObject& plot, float radius) {
  GameObject& zone = plot.AddChild("Zone");
  auto& reach = zone.Add<Engine::SphereCollider>();
  reach.SetRadius(radius);
  reach.SetTrigger(true);
  zone.Add<UntouchableZone>();
  return zone;
}

// Runs on a plot that already has its ballista, and needs a row for the level, as neither is
// checked.
void EquipWatchtower(BuildingComponent& building, const Style& style) {
  const HomebaseItemData& row = *MetaData().Buildings.GetBuildingBySubCategory("Watchtower", style.Level);
  GameObject& plot = PlotOf(building);
  auto& tower = plot.Add<NonLivingComponent>();
  tower.TargetClass = TargetClass::NonLiving;
  tower.collider = AddTowerZone(plot, row.Range()).Add<ZoneDetection>();
  // Takes the same range as the detection above, so the ring shows just what the tower can reach.
  tower.zoneVisual = AddRange(building, row.Range());
  tower.weaponSpot = Kit::AddPart(plot, "WeaponSpot", {{0, PlatformHeight(style) + 1, 0}});
  // The ruin hangs beside the plot, not below it, so it can be shown while the plot is hidden.
  // That is why it needs the plot's own local position.
  tower.destroyVisual = Kit::Place(*plot.Parent(), "TowerRuin", {plot.Transform.LocalPosition()});
  tower.destroyVisual->SetActive(false);
  plot.GetBelow<BallistaAim>()->Tower = tower;

  auto& health = plot.Add<HealthComponent>();
  // Maximum and current health start from the same number, so a new tower is whole.
  for (const auto stat : {GameplayEffects::GameplayStat::HealthMax, GameplayEffects::GameplayStat::Health}) {
    health.InitializeStat(stat, static_cast<float>(row.Health()));
  }
  auto& target = plot.Add<TargetableComponent>();
  target.targetClasses = TargetClass::NonLiving;
  target.Radius = 1.7f;
  target.CanLetPlayerInteract = false;
  // Around nothing. It would take the building's own one and switch that off, and the player never aims at a tower.
  target.OutlineList.emplace_back(plot.AddChild("Highlight").Add<Engine::Outline>());
  plot.Add<StructureWeaponManagerComponent>();
  // Each level has its own weapon stats, such as ArrowSlit_03 for level 3. The written-out zero
  // suits levels of one digit.
  Armoury::AddWeapon(plot, "ArrowSlit").Object().Get<WeaponStatsComponent>()->WeaponID =
      "ArrowSlit_0" + std::to_string(style.Level);
}

const Building watchtower(
    {.Name = "Watchtower",
     .Grades = allGrades,
     .Draw = DrawWatchtower,
     .Enliven =
         [](const Works& works, const Style& style) {
           // The floors end 0.13 or 0.14 above the platform height, so at 0.1 the post sinks in
           // slightly and shows no gap.
           Kit::Place(works.Always, "Ballista", {{0, PlatformHeight(style) + 0.1f, 0}, {0, 25, 0}}).Add<BallistaAim>();
         },
     .Equip = EquipWatchtower});

void DrawSpikeRow(Shape& shape, const Style& style) {
  DrawTimber(shape, {-0.95, 0.42, 0}, {0.95, 0.42, 0}, 0.16);
  for (const float along : {-0.65f, 0.f, 0.65f}) {
    // The half turn crosses the stakes. The shift of 0.1 keeps crossing ones apart: the middle
    // pair stands at 0.1 and -0.1 instead of running through each other.
    shape.Around(2, [&] {
      const Vector3 foot{along + 0.1f, 0, -0.45}, shoulder{along + 0.1f, 0.8, 0.42};
      const bool isShod = style.Has(Grade::Plaster);
      shape.Rod(foot, shoulder, 0.11, isShod ? darkTimber : Palette::paleWood, {.Sides = 4});
      // A mix beyond 1 carries on past the shoulder along the same line, so the tip ends at a
      // height of 1.16.
      shape.Rod(shoulder, glm::mix(foot, shoulder, 1.45f), isShod ? 0.15f : 0.11f,
                isShod ? Palette::edge : Palette::cutWood, {.Tip = 0, .Sides = 4});
    });
  }
}

// A trigger isn't found by taps, and what is solid hurts nobody.
void AddTouchableBody(GameObject& plot) {
  // The plot must already have its box. The copy goes on a child, so it stays solid when the
  // plot's own box becomes a trigger.
  const auto& hurting = *plot.Get<Engine::BoxCollider>();
  auto& body = plot.AddChild("Body").Add<Engine::BoxCollider>();
  body.SetSize(hurting.Size());
  body.SetCenter(hurting.Center());
}

// Enemies wade through it.
void EquipSpikeRow(BuildingComponent& building, const Style& style) {
  const HomebaseItemData& row = *MetaData().Buildings.GetBuildingBySubCategory("SpikeRow", style.Level);
  GameObject& plot = PlotOf(building);
  AddTouchableBody(plot);
  plot.Get<Engine::BoxCollider>()->SetTrigger(true);
  // As an obstacle it would make enemies walk round the spikes and never touch them.
  plot.Get<Engine::NavigationObstacle>()->SetEnabled(false);
  auto& spikes = plot.Add<DamagingColliderComponent>();
  spikes.targetedClasses = {TargetClass::Enemy};
  spikes.activeAtStart = true;
  spikes.Duration = 0;
  spikes.Damage = spikes.DamagePerStep = row.Damage();
  // Turns hits per second into seconds per hit: a speed of 2 gives a step of 0.5. The row's speed
  // must be above zero.
  spikes.DamageStepTime = 1 / row.AttackSpeed();
}

// Two levels only, and the second is already Plaster, so that is where the spikes get their metal
// tips.
const Building spikeRow({.Name = "SpikeRow",
                         .Cells = 1,
                         .Grades = {Grade::Thatch, Grade::Plaster},
                         .Draw = DrawSpikeRow,
                         .Equip = EquipSpikeRow});

}  // namespace
}  // namespace Game::Buildings
