/*
 * Builds a piece of a level under one root object: marks on the ground, models with or without
 * colliders, fires, halos and smoke. Ways and solid things are also noted as thick lines in one
 * list of taken room, which RoomAt measures against, so what has a fixed place must come before
 * what looks for room. Chance comes from a single seeded row, where one more draw changes those
 * after it. Settle belongs after the models have their final places.
 */
#include "content/places/site/site.h"

#include <cmath>

#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/scenery_model.h"
#include "content/places/site/level_ground.h"
#include "engine/physics/colliders.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/render/particles/particle_system.h"
#include "game/core/game_layers.h"

namespace Game::Places {

using Engine::GameObject;
using Kit::SceneryModel;

static constexpr float hidingHeight = 1.9f;    // hides whoever stands behind it from the others
static constexpr float coveringHeight = 1.3f;  // covers him in the picture, which is taken from above

// The minus is there because the map's y is the world's z: a line of (0, 1) gives -90 degrees.
static float HeadingAlong(Vector2 line) {
  return glm::degrees(std::atan2(-line.y, line.x));
}

// "ab" gives 97 * 31 + 98 = 3105. Overflow wraps round, and the cast makes letters above 127 count
// the same whether or not char is signed.
uint32_t SeedOf(std::string_view name) {
  uint32_t seed = 0;
  for (const char letter : name) seed = seed * 31 + static_cast<uint8_t>(letter);
  return seed;
}

// Projects the point and clamps the share to the ends: (3, 4) on a line from (0, 0) to (2, 0) has
// a share of 6 / 4, cut to 1, which gives (2, 0). A line without length would divide by zero, so
// it returns its start.
Vector2 NearestOnLine(Vector2 point, Vector2 from, Vector2 to) {
  const Vector2 line = to - from;
  return from == to ? from : from + line * std::clamp(dot(point - from, line) / dot(line, line), 0.f, 1.f);
}

// The region is kept by reference and must outlive the site. The landscape is built from the
// ground and the scenery, so both stay declared before it.
Site::Site(GameObject& root, const Places::Region& region, Kit::Plot plot, uint32_t seed)
    : root_(root),
      region_(region),
      plot_(plot),
      ground_(root.Add<GroundPatch>().Marks.emplace(region.Climate, plot, plot, seed)),
      scenery_(root.AddChild("Scenery")),
      land_(scenery_, ground_, seed),
      random_(seed) {}

void Site::Path(const Points& points, float width) {
  ground_.AddPath(points, width);
  for (size_t i = 1; i < points.size(); ++i) taken_.push_back({points[i - 1], points[i], width / 2, true});
}

// A way from a point to itself is a circle, and RoomAt can disregard it as it does other ways.
void Site::Yard(Vector2 middle, float radius) {
  Path({middle, middle}, 2 * radius);
}

void Site::Cover(Vector2 from, Vector2 to, float radius, Kit::Paint paint) {
  ground_.Cover(from, to, radius, paint);
}

void Site::Crust(Vector2 from, Vector2 to, float radius, Kit::Paint paint) {
  ground_.Crust(from, to, radius, paint);
}

// A lid just too high to step on keeps walkers out, and lets arrows pass.
void Site::Pond(Vector2 from, Vector2 to, float radius) {
  ground_.AddPond(from, to, radius);
  Claim(from, to, radius + 0.2f);

  constexpr uint32_t corners = 12;
  constexpr Vector3 lift{0, 0.65f, 0};
  Engine::TriangleMesh lid{{OnGround((from + to) / 2.f) + lift}, {}};
  for (uint32_t corner = 0; corner < corners; ++corner) {
    const float angle = glm::radians(360.f * static_cast<float>(corner) / corners);
    const Vector2 out{std::sin(angle), std::cos(angle)};
    // Each corner goes out from the end on its own side, which gives a long shape with round ends,
    // or a circle if the ends are equal.
    lid.Vertices.push_back(OnGround((dot(out, to - from) > 0 ? to : from) + out * (radius - 0.1f)) + lift);
    // A fan around vertex 0; the remainder closes it, as corner 11 gives 0, 12, 1.
    lid.Indices.insert(lid.Indices.end(), {0, corner + 1, (corner + 1) % corners + 1});
  }
  GameObject& pond = scenery_.AddChild("Pond");
  pond.SetLayer(GameLayers::SeeThrough);
  pond.Add<Engine::MeshCollider>().SetMesh(std::make_shared<Engine::TriangleMesh>(std::move(lid)));
}

void Site::Bridge(Vector2 from, Vector2 to) {
  const Vector2 along = normalize(to - from), aside{along.y * 2.4f, -along.x * 2.4f}, middle = (from + to) / 2.f;
  // The water runs across the planks: between (0, 0) and (6, 0) it goes from (3, 2.4) to (3, -2.4)
  // with a radius of 2.3, and leaves 0.7 of bank at each end. Pond would add a lid and shut the
  // crossing.
  ground_.AddPond(middle - aside, middle + aside, distance(from, to) / 2 - 0.7f);
  Row("Boardwalk", {from, to}, /*isSolid=*/false);
}

GameObject& Site::Lay(std::string_view model, Vector2 point, Kit::Standing standing) {
  GameObject& thing = land_.Put(model, point, standing);
  const SceneryModel& scenery = SceneryModel::Of(model);
  const float height = scenery.Footprint.max.y * standing.Scale;
  auto& renderer = *thing.Get<Engine::MeshRenderer>();
  renderer.SetMesh(scenery.FromAbove);
  renderer.CastsShadows = height > SceneryModel::shadowedHeight || standing.Heading;
  if (height > coveringHeight) renderer.SetSharedMaterial(Engine::Material::Shared("Tall"));
  return thing;
}

static void SetSolidLayer(GameObject& thing, float height) {
  thing.SetLayer(height > hidingHeight ? GameLayers::Default : GameLayers::SeeThrough);
}

GameObject& Site::Put(std::string_view model, Vector2 point, Kit::Standing standing) {
  GameObject& thing = Lay(model, point, standing);
  const Vector3 size = SceneryModel::Of(model).Footprint.Size();
  const float radius = (size.x + size.z) * 0.21f;
  SetSolidLayer(thing, size.y * standing.Scale);
  auto& collider = thing.Add<Engine::CapsuleCollider>();
  collider.SetRadius(radius);
  collider.SetHeight(2 * std::max(size.y, radius));
  // The collider took the model's own size, but a claim is in the site's metres and needs the
  // scale.
  Claim(point, point, radius * standing.Scale);
  return thing;
}

GameObject& Site::Raise(std::string_view model, Vector2 point, float heading, float scale) {
  GameObject& thing = Lay(model, point, {scale, heading});
  const Engine::Box footprint = SceneryModel::Of(model).Footprint;
  const Vector3 size = footprint.Size();
  SetSolidLayer(thing, size.y * scale);
  auto& collider = thing.Add<Engine::BoxCollider>();
  collider.SetCenter(footprint.Center());
  collider.SetSize(size);

  const float radius = std::min(size.x, size.z) / 2;
  // A footprint of 4 by 1 has a radius of 0.5 and a reach of (1.5, 0, 0), a line along its longer
  // side; a square one shrinks to a point.
  const Vector3 reach{size.x / 2 - radius, 0, size.z / 2 - radius};
  const auto end = [&](float side) {
    const Vector3 turned = Engine::FromAngles({0, heading, 0}) * (footprint.Center() + side * reach) * scale;
    return point + Vector2(turned.x, turned.z);
  };
  Claim(end(-1), end(1), radius * scale * 1.3f);  // the corners stand out
  return thing;
}

void Site::Float(std::string_view model, Vector2 point, float heading) {
  Lay(model, point, {.Heading = heading}).Transform.SetLocalPosition({point.x, Kit::Ground::waterLevel, point.y});
}

void Site::Block(Vector2 point, float radius) {
  Kit::AddPart(scenery_, "Block", {OnGround(point)}).Add<Engine::SphereCollider>().SetRadius(radius);
  Claim(point, point, radius + 0.5f);
}

void Site::PutAll(std::string_view model, const Points& points, float scale) {
  for (const Vector2 point : points) Put(model, point, {scale * Random(0.85f, 1.15f)});
}

void Site::Row(std::string_view model, const Points& corners, bool isSolid) {
  const float length = std::round(Kit::MeshOf(model)->Bounds().Size().x);
  for (size_t corner = 1; corner < corners.size(); ++corner) {
    const Vector2 from = corners[corner - 1], line = corners[corner] - from;
    // The nearest whole number of pieces, stretched to fit: 7 metres of a 2 metre model make 4 at
    // a scale of 0.875. The model's length is divided by, so it must not round to 0.
    const float count = std::max(1.f, std::round(glm::length(line) / length));
    for (float piece = 0.5f; piece < count; ++piece) {
      const Vector2 point = from + line * (piece / count);
      const float heading = HeadingAlong(line) + (Random() < 0.5f ? 0.f : 180.f);
      GameObject& thing = isSolid ? Raise(model, point, heading) : Lay(model, point, {1, heading});
      // Position and scale are set anew so that the pieces meet; what Raise has claimed keeps the
      // unstretched size.
      thing.Transform.SetLocalPosition(OnGround(point));
      thing.Transform.SetLocalScale({glm::length(line) / count / length, 1, 1});
    }
    if (!isSolid) Path({from + normalize(line) * 0.6f, from + line - normalize(line) * 0.6f}, 2.1f);  // bare below
  }
}

void Site::Ring(std::string_view model, Vector2 middle, float radius, int count) {
  for (int place = 1; place <= count; ++place) {
    // Three places stand at 280, 360 and 440 degrees, 80 apart, which leaves 200 open around 180,
    // the camera's side.
    const float degrees = facingCamera + 360 * (static_cast<float>(place) + 0.25f) / (static_cast<float>(count) + 1.5f);
    const Vector2 out{std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))};
    Put(model, middle + out * radius, {Random(0.85f, 1.15f), degrees + 180});
  }
}

void Site::Campfire(Vector2 point) {
  Scorch(point, 1);
  Put("FirePit", point);
  // The fire hangs from the root and not from the scenery, so Settle does not take it in.
  Kit::AddFire(root_, {point.x, 0.15f, point.y});
}

void Site::Lamp(Vector2 point, float heading) {
  Kit::AddHalo(Put("LampPost", point, {.Heading = heading}), {0, 1.5f, 0.58f}, 0.7f, Engine::Rgb(0xFFA030, 0.5f));
}

void Site::Glow(Vector2 point, float height, Engine::Color color) {
  Kit::AddHalo(scenery_, {point.x, height, point.y}, 1, color);
}

void Site::Smoke(Vector2 point, float height) {
  auto& smoke =
      Kit::AddPart(scenery_, "Smoke", {{point.x, height, point.y}, {-90, 0, 0}}).Add<Engine::ParticleSystem>();
  smoke.Loops = true;
  smoke.Rate = 3;
  smoke.Emitter.Radius = 0.15f;
  smoke.StartColor = Engine::Rgb(0xC8C8D0, 0.35f);
  smoke.ColorOverLife = {{0, {1, 1, 1, 0}}, {0.15f, {}}, {1, {1, 1, 1, 0}}};
  smoke.StartSpeed = {0.5f, 0.8f};
  smoke.StartSize = {0.8f, 1.4f};
  smoke.Acceleration = {0.2f, 0, 0.05f};
  smoke.SetStartLifetime({2, 3});
  smoke.Renderer().SetSharedMaterial(Engine::Material::Shared("Puff"));
}

void Site::Settle() {
  GameObject* scenery = &scenery_;
  Engine::MeshRenderer::BatchStatically({&scenery, 1}, scenery_);
}

void Site::Claim(Vector2 from, Vector2 to, float radius) {
  taken_.push_back({from, to, radius, false});
}

// Negative inside a thing: 3 metres from a line with a radius of 0.75 leave 2.25. Reserved plots
// count even when ways are free.
float Site::RoomAt(Vector2 point, Ways ways) const {
  float room = 5;  // nobody asks for more
  for (const auto& [from, to, radius, isWay] : taken_) {
    const float reach = room + radius;
    // If both ends lie beyond reach on the same side, the entry cannot lessen the room found so
    // far, and the costlier distance is spared.
    const bool isFar =
        (point.x < from.x - reach && point.x < to.x - reach) || (point.x > from.x + reach && point.x > to.x + reach) ||
        (point.y < from.y - reach && point.y < to.y - reach) || (point.y > from.y + reach && point.y > to.y + reach);
    if (isFar || (isWay && ways == Ways::AreFree)) continue;
    room = std::min(room, distance(point, NearestOnLine(point, from, to)) - radius);
  }
  for (const auto& [least, most] : reserved_) {
    // Negative within the plot. Off a corner it falls short of the true distance: a plot from (0,
    // 0) to (4, 4) is 4 from (7, 8), not 5.
    room = std::min(room, std::max({least.x - point.x, point.x - most.x, least.y - point.y, point.y - most.y}));
  }
  return room;
}

}  // namespace Game::Places
