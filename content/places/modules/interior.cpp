/*
 * Builds rooms that lie far from the place they belong to and joins them by a passage. AddInterior
 * hangs a root 64 units north of the site, furnishes it through a second Site with its own origin,
 * adds a floor to stand on and then links entrance and exit. The furnishing functions therefore
 * use room coordinates, while the exit and the returned points are in those of the outer site.
 */
#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/kit/scenery/fire.h"
#include "content/places/models/masonry.h"
#include "content/places/modules/module.h"
#include "content/props/passages.h"
#include "engine/physics/colliders.h"
#include "game/core/game_layers.h"
#include "game/presentation/cameras/indoor_room.h"

namespace Game::Places {

// Far enough north of any slot that neither side sees the other.
static constexpr Vector2 wayToInterior{0, 64};
// Half extents: they bound the room's Site as they are and are doubled for the floor collider,
// which becomes 9 by 6.4.
static constexpr Vector2 interiorReach{4.5f, 3.2f};

static const Model darknessModel("DarknessAround", [](Shape& shape) {
  shape.Grain = 0;
  // Its top is at -0.35, below the room floor at 0, so it shows only around the room.
  shape.Box({0, -0.4, 2}, {44, 0.1, 26}, Kit::Glowing(0x100E16), {.Bevel = 0});
});

static const Model caveFloorModel("CaveFloor", [](Shape& shape) {
  std::vector<Kit::Ring> rings;
  // Steps of 0.5 are exact in binary, so the last ring has radius 0 and closes the disc. The shade
  // darkens from 4.2 outwards, which lets the rim fade into the surrounding dark.
  for (float radius = 7; radius >= 0; radius -= 0.5f) {
    rings.push_back({radius, 0, Shades(0x14121A, 0x84746C).At(Kit::Ramp(7, 4.2f, radius) * shape.Random(0.9, 1))});
  }
  shape.Grain = 0.06f;
  shape.Lathe({0, 0, 0}, rings, {.Sides = 20, .Scale = {1, 1, 0.8}});
});

// Its front wall is cut away.
static const Model houseRoomModel("HouseRoom", [](Shape& shape) {
  for (float z = -3.5f; z < 3.8f; z += 0.5f) {
    // The limit lies past the last board at 4.2, so rounding in the repeated 1.2 cannot drop that
    // column.
    for (float x = -4.2f; x < 4.5f; x += 1.2f) {
      shape.Box({x, -0.05, z}, {1.19, 0.1, 0.47}, Palette::logs.At(shape.Random()), {.Bevel = 0});
    }
  }
  shape.Box({0.4, 0.01, -0.4}, {3.2, 0.03, 2.2}, Palette::amberCloth, {.Bevel = 0});
  shape.Box({0.4, 0.02, -0.4}, {2.9, 0.03, 1.9}, 0xA03C34, {.Bevel = 0});
  shape.At({{0, 0, 3.9}}, [&] { DrawBlockWall(shape, 10, 2.8, fieldstone); });
  shape.At({{0, 0, -3.9}}, [&] { DrawBlockWall(shape, 10, 0.4, fieldstone); });
  shape.BothSides([&] { shape.At({{5, 0, 0}, {0, 90, 0}}, [&] { DrawBlockWall(shape, 7.6, 2.8, fieldstone, 0.9); }); });
  shape.At({{3.9, 0, -1.8}}, [&] {
    shape.Box({0, 0.25, 0}, {1.3, 0.4, 2.4}, Palette::bark);
    shape.Box({0, 0.5, -0.3}, {1.2, 0.2, 1.7}, Palette::blueCloth, {.Bevel = 0.08});
    shape.Box({0, 0.52, 0.85}, {0.9, 0.2, 0.5}, Palette::fur, {.Bevel = 0.08});
  });
});

static void FurnishCave(Site& room) {
  Kit::Place(room.Root(), "CaveFloor");
  for (const Vector2 point :
       Points{{-6, -2}, {-6, 1}, {-4.6, 3.9}, {-2, 4.9}, {0.8, 5}, {3.6, 4.6}, {5.9, 2.4}, {6.2, -0.6}}) {
    room.Lay("CaveWall", point, {room.Random(0.95f, 1.2f)});
  }
  // Only low rocks along the front, as tall walls here would hide the room, just as the house
  // keeps its front wall at 0.4.
  for (float x = -5; x < 6; x += 1.5f) room.Lay("Rock", {x, room.Random(-4.2f, -3.7f)}, {room.Random(1.2f, 2)});
  for (const Vector2 point : Points{{-4, 1.8}, {4.2, -2}, {2, 3}}) room.Lay("Glowcaps", point, {1.3f});
  room.Put("GlassShards", {-3.6, -0.8}, {0.9});
  room.Glow({-3.6, -0.8}, 0.9, Engine::Rgb(0x50F0B0, 0.35));
  room.Lay("OldBones", {-2.5, -1.8});
  room.Campfire({0.8, -0.4});
}

static void FurnishHouse(Site& room) {
  Kit::Place(room.Root(), "HouseRoom");
  // The bed is part of the room model, so two discs stand in for it: together they cover z from
  // -3.1 to -0.5, and the bed runs from -3 to -0.6.
  room.Block({3.9, -1.2}, 0.7f);
  room.Block({3.9, -2.4}, 0.7f);
  room.Raise("Fireplace", {0.9, 3.35});
  Kit::AddFire(room.Root(), {0.9, 0.12f, 3.1f}, 0.75f);
  room.Raise("LaidTable", {0.3, -0.5}, 174);
  room.Raise("FullShelf", {3.4, 3.45}, 180, 0.9);
  room.PutAll("Barrel", {{-4.1, -2.7}, {-3.4, -2.9}});
  room.Put("SpiltSacks", {-4, -0.4});
}

Points AddInterior(Site& site, Interior kind, Vector2 entrance) {
  const bool isCave = kind == Interior::Cave;
  Engine::GameObject& root = Kit::AddPart(site.Root(), "Interior", {OnGround(wayToInterior)});
  Kit::Place(root, "DarknessAround");
  root.Add<IndoorRoom>().Reach = isCave ? 6.6f : 5.6f;
  Site room(root, site.Region(), Around({0, 0}, interiorReach), /*seed=*/5);
  isCave ? FurnishCave(room) : FurnishHouse(room);

  // The collider is 1 high and centred at -0.5, which puts its upper face at 0, level with the
  // furniture.
  Engine::GameObject& floor = Kit::AddPart(root, "Floor", {{0, -0.5, 0}});
  floor.SetLayer(GameLayers::Ground);
  floor.Add<Engine::BoxCollider>().SetSize({2 * interiorReach.x, 1, 2 * interiorReach.y});

  const Vector2 wayOut = wayToInterior + Vector2(-2, isCave ? 2.7f : 3.3f);
  Props::AddPassage(site.Root(), isCave ? Props::PassageKind::Cave : Props::PassageKind::Door, {OnGround(entrance)},
                    {OnGround(wayOut)});
  // Keeps a strip of 1.5 in front of the entrance; for the oak that is z from 2.6 down to 1.1.
  site.Claim(entrance, entrance - Vector2(0, 1.5f), 0.9f);
  // The room's offset is added because the caller passes these to its own Boxes: the first comes
  // out at (2.4, 65.8).
  return {wayToInterior + Vector2(2.4, 1.8), wayToInterior + Vector2(3.6, 0.7)};
}

}  // namespace Game::Places
