/*
 * Turns a layout into the template of a whole level, with its ground, roads, start, exits, slots
 * and plants. `BuildShell` leads through it with two sites: one for the played plot, counted from
 * the shell's origin, and one for the heart, counted from the heart's middle. What has a fixed
 * place goes first and is claimed or reserved; pools, floor and plants come last, since they
 * depend on the room that is left. The seed comes from the shell's name and is handed down to the
 * ground, both sites and the fallows.
 */
#include "content/places/shells/shell.h"

#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/places/modules/module.h"
#include "content/places/site/fallow.h"
#include "content/places/site/level_ground.h"
#include "content/places/site/materials.h"
#include "content/props/exits.h"
#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/online/rooms/network_view.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/levels/modules/module_slot_component.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/triggers/sound_triggers.h"
#include "game/presentation/terrain/ground_collider.h"
#include "game/presentation/terrain/poly_terrain.h"

namespace Game::Places {
namespace {

using Engine::GameObject;

constexpr Vector2 exitSize{5, 3};  // across its road and along it

// As far as a camera sees from the edge, in a wide window.
Kit::Plot WholeAround(Kit::Plot played) {
  return {played.Least - Vector2(17, 9), played.Most + Vector2(17, 13)};
}

// Nobody who walks through a wood keeps to a ruler.
Points Trodden(const Layout::Road& road) {
  // Cuts each stretch into strides of about 2.6: a length of 8 gives round(3.08) = 3 steps and two
  // points between. At least one step keeps corners that lie close together from dividing by zero.
  // The corners themselves stay put, so roads that share one still meet. A road needs at least one
  // corner.
  constexpr float stride = 2.6f;
  Points trodden{road.Corners.front()};
  for (size_t i = 1; i < road.Corners.size(); ++i) {
    const Vector2 from = road.Corners[i - 1], to = road.Corners[i];
    const float steps = std::max(1.f, std::round(distance(from, to) / stride));
    for (float step = 1; step < steps; ++step) {
      const Vector2 point = glm::mix(from, to, step / steps);
      // The noise depends on the place alone; the shift by 50 keeps both axes from swaying alike.
      trodden.push_back(point + road.Winding * Vector2(Kit::Noise(point, 0.3f), Kit::Noise(point + 50.f, 0.3f)));
    }
    trodden.push_back(to);
  }
  return trodden;
}

// Begins with the start, which is therefore the answer when there are no roads or none is nearer.
// It measures to the straight lines between corners, not to the trodden points.
Vector2 NearestOnRoads(const Layout& layout, Vector2 point) {
  Vector2 nearest = layout.Start;
  for (const Layout::Road& road : layout.Roads) {
    for (size_t i = 1; i < road.Corners.size(); ++i) {
      const Vector2 candidate = NearestOnLine(point, road.Corners[i - 1], road.Corners[i]);
      if (distance(point, candidate) < distance(point, nearest)) nearest = candidate;
    }
  }
  return nearest;
}

void AddSlots(Site& site, const Layout& layout, uint32_t seed) {
  if (layout.Slots.empty()) return;
  GameObject &slots = site.Root().AddChild("Slots"), &fallows = site.Root().AddChild("Fallows");
  slots.AddChild("ModuleSpawner").Add<ModuleSpawnerComponent>();
  for (const auto& [units, middle] : layout.Slots) {
    const float reach = static_cast<float>(units) * moduleUnit / 2;
    Kit::AddPart(slots, "Slot", {OnGround(middle)}).Add<ModuleSlotComponent>().Size = Engine::Format("{0}x{0}", units);
    // The seed moves on with each slot, and with it the choice that `AddFallow` makes by its
    // remainder.
    AddFallow(fallows, site.Region(), middle, reach, ++seed);
    site.Reserve(Around(middle, Vector2(units > 1 ? reach - 0.7f : reach)));  // a large one ends in brush of its own

    // The middle of the southern edge. The paths inside a fallow begin at the same point, so the
    // way from the road goes on into the slot.
    const Vector2 gate = middle - Vector2(0, reach);
    if (units > 1) site.Path({NearestOnRoads(layout, gate), gate}, 1.4f);
  }
}

void AddStart(Site& site, Vector2 start) {
  GameObject& party = Kit::AddPart(site.Root(), "PlayerPartyPosition", {OnGround(start)});
  for (const Vector2 place : Points{{0, 0}, {1.5, -0.6}, {-1.5, -0.6}, {0, -1.6}}) {
    Kit::AddPart(party, "Place", {OnGround(place)});
  }
  // Covers all four places: the farthest, at (±1.5, -0.6), lie 1.5 from the end of this line,
  // within the 2 claimed.
  site.Claim(start, start - Vector2(0, 0.6f), 2);

  Engine::GameObject& silence = site.Root().AddChild("Silence");  // after a chief from whom the player has run
  AddZone(silence, {start, 3});
  silence.Add<TriggerMinibossSoundComponent>().play = false;
}

void AddExits(Site& site, const Layout& layout) {
  std::vector<Props::Exit> exits;
  for (const Vector2 edge : layout.Exits) {
    // Compares exactly, so an exit at a side must have the very x of the plot's edge; any other
    // counts as southern or northern. The direction comes from the coordinate's sign, which
    // mustn't be zero.
    const bool isAtSide = edge.x == layout.Played.Least.x || edge.x == layout.Played.Most.x;
    const Vector2 inwards = isAtSide ? Vector2(-glm::sign(edge.x), 0) : Vector2(0, -glm::sign(edge.y));
    // For a southern exit at (0, -25), `inwards` is (0, 1), the middle (0, -23.5) and the size 5
    // by 3. At a side the two lengths change places.
    const Vector2 middle = edge + inwards * (exitSize.y / 2), across{std::abs(inwards.y), std::abs(inwards.x)};
    const Vector2 size = across * exitSize.x + abs(inwards) * exitSize.y;
    exits.push_back({OnGround(middle), {size.x, 3, size.y}});
    site.Path({middle - across, middle + across}, exitSize.y + 0.4f);
    site.Reserve(Around(middle, size / 2.f));
    site.Put("Waypost", middle + across * (exitSize.x / 2 + 0.4f) + inwards, {.Heading = facingCamera});
  }
  Props::AddExits(site.Root(), exits);
}

// Where one arrives and where something stands lies in the sun, with the shade of the woods around it.
void ShadeTheRest(Site& site, const Layout& layout) {
  std::vector<std::pair<Vector2, float>> clearings{{layout.Start + Vector2(0, 1.5f), 8.5f}};
  for (const auto& [units, middle] : layout.Slots) {
    if (units > 1) clearings.emplace_back(middle, static_cast<float>(units) * moduleUnit / 2 - 1);
  }
  constexpr float apart = 4;
  const auto [least, most] = site.Plot();
  for (float north = least.y; north <= most.y; north += apart) {
    for (float east = least.x; east <= most.x; east += apart) {
      // Counted in radii of the nearest clearing, so 1 is its rim whatever its size; 10 lies far
      // beyond the ramp's end at 1.4. The dark spots reach 5.5 and stand 4 apart, so they overlap.
      float away = 10;
      for (const auto& [middle, reach] : clearings) away = std::min(away, distance({east, north}, middle) / reach);
      const float strength = site.Region().Shade * Kit::Ramp(0.9f, 1.4f, away);
      if (strength > 0) site.Ground().Darken({east, north}, 5.5f, strength);
    }
  }
}

// Whoever expects water in a swamp finds it wherever there is room.
void AddPools(Site& site, int tries) {
  const auto [least, most] = site.Plot();
  for (; tries > 0; --tries) {
    const Vector2 point{site.Random(least.x - 4, most.x + 4), site.Random(least.y - 4, most.y + 4)};
    // A pool keeps 1 clear of its surroundings, so it needs room for more than 2.1. As the random
    // radius is at least 1.6, a try fails for want of room alone.
    const float radius = std::min(site.RoomAt(point) - 1, site.Random(1.6f, 2.6f));
    if (radius > 1.1f) site.Pond(point, point + Vector2(site.Random(-0.6f, 0.6f), 0), radius);
  }
}

// Squares of two types: meadow, on which the ground tool plants tall grass, and bare ground.
Engine::MeshData FloorMesh(const Site& site, Vector2 origin) {
  const auto [least, most] = site.Plot();
  const glm::uvec2 squares = glm::round((most - least) / 2.f);
  const auto pointAt = [&](Vector2 place) {
    return glm::mix(site.Plot().Least, site.Plot().Most, place / Vector2(squares));
  };
  Engine::MeshData floor{.Submeshes = {{}, {}}};
  for (uint32_t row = 0; row <= squares.y; ++row) {
    for (uint32_t column = 0; column <= squares.x; ++column) {
      // Neighbouring squares share their corners. `behind` is the corner one row on, which is
      // added later; the last row and column add corners but no squares.
      const auto here = static_cast<uint32_t>(floor.Positions.size()), behind = here + squares.x + 1;
      floor.Positions.push_back(OnGround(pointAt(Vector2(column, row)) - origin));
      if (row == squares.y || column == squares.x) continue;
      // The index is the ground's type: `AddFloor` gives these submeshes the materials ID0 and ID1
      // in the same order.
      auto& triangles = floor.Submeshes[site.RoomAt(pointAt(Vector2(column, row) + 0.5f)) > 1.1f ? 0 : 1];
      triangles.insert(triangles.end(), {here, behind, here + 1, here + 1, behind, behind + 1});
    }
  }
  return floor;
}

// What is walked on. It isn't drawn: the land above it has hollows and finer colours.
void AddFloor(const Site& site) {
  // Made once and shared, so that the survivor's push reaches the same foliage material that the
  // terrain holds.
  const auto data = TerrainDataOf(site.Region());
  // With a shell of 60 by 60 this is (30, 30). `FloorMesh` takes it off every point again, so the
  // floor still lies where the plot is.
  const Vector2 corner = data->ShellSize / 2.f;  // from which a poly terrain lays its tiles
  GameObject& floor = Kit::AddPart(site.Root(), "Floor", {OnGround(corner)});
  floor.SetLayer(GameLayers::MainGround);

  auto& renderer = floor.Add<Engine::MeshRenderer>();
  renderer.SetMesh(std::make_shared<Engine::Mesh>(FloorMesh(site, corner)));
  renderer.SetSharedMaterials(
      {Engine::Catalogue::Find<Engine::Material>("ID0"), Engine::Catalogue::Find<Engine::Material>("ID1")});
  renderer.SetEnabled(false);
  ShapeLike(floor.Add<Engine::MeshCollider>(), renderer.Mesh().get());
  floor.Add<PolyTerrain>().terrainData = data;
  AddSurvivorWatch(site.Root(), *data);
}

void BuildShell(GameObject& root, const Region& region, const Layout& layout, void (*layOutHeart)(Site&),
                uint32_t seed) {
  root.Add<Engine::NetworkView>();
  const Kit::Plot whole = WholeAround(layout.Played);
  root.Add<LevelGround>().Untouched.emplace(region.Climate, whole, layout.Played, seed).Strew(region.Undergrowth);

  Site site(root, region, layout.Played, seed);
  for (const Layout::Road& road : layout.Roads) site.Path(Trodden(road), road.Width);
  for (const auto& [from, to, radius] : layout.Ponds) site.Pond(from, to, radius);
  AddStart(site, layout.Start);
  ShadeTheRest(site, layout);
  AddExits(site, layout);
  AddSlots(site, layout, seed);

  Site heart(Kit::AddPart(root, "Heart", {OnGround(layout.Heart)}), region, Around({0, 0}, heartReach), seed);
  // The heart doesn't know the shell's claims, so the start and the ponds are claimed again in its
  // own coordinates: a start at (0, -9) with the heart at (0, -5) becomes (0, -4).
  const Vector2 arrival = layout.Start - layout.Heart;
  heart.Claim(arrival, arrival - Vector2(0, 0.6f), 2);
  for (const auto& [from, to, radius] : layout.Ponds) {
    heart.Claim(from - layout.Heart, to - layout.Heart, radius + 0.2f);
  }
  layOutHeart(heart);
  heart.Settle();
  if (layout.IsHeartFramed) heart.GrowFrame();
  heart.GrowVerges();
  site.Reserve(Around(layout.Heart, heartReach));

  std::ranges::for_each(layout.Open, [&](const Kit::Plot& plot) { site.Reserve(plot); });

  // Pools before the floor, which asks for the room around each square to tell meadow from bare
  // ground.
  AddPools(site, region.Pools);
  AddFloor(site);
  site.GrowThickets(0.65f);
  site.GrowVerges();
  site.GrowRim(whole);
}

}  // namespace

// The region is captured by reference and has to outlive the template; the layout is copied. Of
// the name only the seed is kept, so a new name also means new chance. The heart's function is a
// plain pointer, which a lambda with captures can't become.
Shell::Shell(std::string_view name, const Region& region, Layout layout, void (*layOutHeart)(Site& site)) {
  const Engine::Template entry("NET_" + std::string(name),
                               [&region, layout, layOutHeart, seed = SeedOf(name)](GameObject& root) {
                                 BuildShell(root, region, layout, layOutHeart, seed);
                               });
}

}  // namespace Game::Places
