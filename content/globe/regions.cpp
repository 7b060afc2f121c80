/*
 * Builds all that the map shows or needs of one region: the area a ray can hit, points, reveal,
 * outline and mist, and hands them to its MapRegionComponent. OutlineOf finds the border once for
 * each use, and the sheets, the line and the clouds all follow it, so they agree with each other.
 * The region's object stands at its centre while PointAt counts from the centre of the globe, so
 * most parts pass through AddAtGlobesCentre first. The mist hangs under the separate fog object.
 */
#include "content/globe/regions.h"

#include <glm/gtc/constants.hpp>

#include "content/globe/look/land.h"
#include "content/globe/surfaces.h"
#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "engine/assets/catalogue.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "game/core/game_layers.h"
#include "game/worldmap/encounters/encounter_hint_component.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/regions/region_reveal_component.h"

namespace Game::Globe {
namespace {

// Sheet finds the next ring by adding this number to an index, so each ring must have exactly this
// many corners.
constexpr int outlineCorners = 96;

std::shared_ptr<Engine::Material> Overlay(Engine::Color tint) {
  // A new material for each call, so changing one tint leaves the others alone.
  auto material = std::make_shared<Engine::Material>("Transparent");
  material->SetColor("_TintColor", tint);
  return material;
}

const Engine::Asset<Engine::Material> regionForSale("ENV_World_RegionSelection_A_01",
                                                    [] { return Overlay(Engine::Rgb(0xFFD25E, 0.7f)); });
const Engine::Asset<Engine::Material> regionOutOfReach("ENV_World_RegionSelection_B_01",
                                                       [] { return Overlay(Engine::Rgb(0xFF5848, 0.6f)); });

// Where the region ends, clockwise around its centre.
std::vector<Place> OutlineOf(const Region& region) {
  std::vector<Place> outline;
  for (int corner = 0; corner < outlineCorners; ++corner) {
    const float angle = glm::two_pi<float>() * static_cast<float>(corner) / outlineCorners;
    // Sine comes first, so corner 0 lies towards positive y and the next ones turn towards
    // positive x.
    const Place heading{std::sin(angle), std::cos(angle)};
    Place reached = region.Centre;
    // Strides halve from 16 to 0.0625 and count only if they end inside the region and on land.
    // The border is thus found to about 0.06, at most some 32 units away. The centre must be
    // inside, and the search can leap over a gap or a bay.
    for (float stride = 16; stride > 0.05f; stride /= 2) {
      const Place next = reached + heading * stride;
      if (&RegionAt(next) == &region && DistanceInland(next) > 0) reached = next;
    }
    outline.push_back(reached);
  }
  return outline;
}

// Rings between the centre and the outline, each at a share of the way, and painted by that and by the place.
std::shared_ptr<Engine::Mesh> Sheet(const Region& region, float height, const std::vector<float>& shares,
                                    const std::function<Engine::Color(float share, Place place)>& paint) {
  Engine::MeshData sheet{.Submeshes = {{}}};
  const std::vector<Place> outline = OutlineOf(region);
  for (const float share : shares) {
    for (const Place rim : outline) {
      // A share of 0 puts all corners of a ring on the centre. Its triangles with the next ring
      // then fill the middle, as in the mist.
      const Place place = glm::mix(region.Centre, rim, share);
      sheet.Positions.push_back(PointAt(place, height));
      sheet.Colors.push_back(paint(share, place));
    }
  }
  for (uint32_t inner = 0; inner + outlineCorners < sheet.Positions.size(); ++inner) {
    // The next corner in the same ring, going round at its end: 95 gives 95 - 95 + 0 = 0, and 191
    // gives 191 - 95 + 0 = 96.
    const uint32_t next = inner - inner % outlineCorners + (inner + 1) % outlineCorners;
    sheet.Submeshes[0].insert(sheet.Submeshes[0].end(), {inner, inner + outlineCorners, next + outlineCorners, inner,
                                                         next + outlineCorners, next});
  }
  return std::make_shared<Engine::Mesh>(std::move(sheet));
}

Engine::GameObject& AddAtGlobesCentre(Engine::GameObject& region, std::string name) {
  Engine::GameObject& part = region.AddChild(std::move(name));
  // Undoes the region's own offset. This holds only while the region is neither turned nor scaled.
  part.Transform.SetLocalPosition(-region.Transform.LocalPosition());
  return part;
}

Engine::GameObject& AddReveal(Engine::GameObject& object, const Region& region) {
  Engine::GameObject& reveal = AddAtGlobesCentre(object, "Reveal");
  auto& rim = reveal.Add<Engine::MeshRenderer>();
  // Only the outermost part of the region is covered: clear at 0.88 of the way, faint at 0.965 and
  // full from 0.985 on.
  rim.SetMesh(Sheet(region, 0.3f, {0.88f, 0.965f, 0.985f, 1}, [](float share, Place) {
    return Engine::Color{1, 1, 1, share < 0.9f ? 0 : share < 0.97f ? 0.3f : 1};
  }));
  rim.SetSharedMaterial(Overlay({1, 1, 1, 0.25f}));
  rim.SortingOrder = -2;
  reveal.Add<RegionRevealComponent>().highlightColor = Engine::Rgb(0xFFD25E, 0.55f);
  return reveal;
}

Engine::GameObject& AddOutline(Engine::GameObject& object, const Region& region) {
  auto& line = AddAtGlobesCentre(object, "Outline").Add<Engine::LineRenderer>();
  // Higher than the mist at 1.1, so the line stays above it.
  for (const Place corner : OutlineOf(region)) line.Points.push_back(PointAt(corner, 1.3f));
  line.IsInWorldSpace = false;
  // OutlineOf does not repeat its first corner, so the line has to close itself.
  line.IsClosed = true;
  line.Width = 0.22f;
  line.StartColor = line.EndColor = Engine::Rgb(0xFBF1DC);
  return line.Object();
}

// They hang around its rim, and leave the middle to the marker that gives a foretaste.
void AddCloudBanks(Engine::GameObject& mist, const Region& region) {
  Engine::GameObject& banks = mist.AddChild("Banks");
  LetDrift(banks, 1);
  // A fixed seed, so the clouds of a region lie the same way each time.
  Engine::Random chance(5);
  const std::vector<Place> outline = OutlineOf(region);
  // Every fifth of 96 corners makes 20 clouds.
  for (size_t corner = 0; corner < outline.size(); corner += 5) {
    const Place place = glm::mix(region.Centre, outline[corner], chance.Fraction(0.68f, 0.84f));
    Engine::GameObject& cloud =
        Kit::Place(banks, "MapCloud",
                   {.Position = PointAt(place, chance.Fraction(1.4f, 2.4f)), .Scale = chance.Fraction(1, 1.7f)});
    cloud.Transform.SetLocalRotation(UprightAt(place));
  }
}

Engine::GameObject& AddMist(Engine::GameObject& fog, const Region& region) {
  // Not moved like the other parts: the sheet counts from the globe's centre, so the fog object
  // has to be there.
  auto& mist = fog.AddChild("Mist").Add<Engine::MeshRenderer>();
  std::vector<float> shares;
  for (int ring = 0; ring <= 14; ++ring) shares.push_back(static_cast<float>(ring) / 14);
  // Both colours reach zero opacity at a share of 1, so the mist ends softly at the border.
  // Scaling x by 0.6 draws the billows out along that axis.
  mist.SetMesh(Sheet(region, 1.1f, shares, [](float share, Place place) {
    const float billow = Kit::Ramp(-0.6f, 0.7f, Kit::Noise(place * Place(0.6f, 1), 0.24f));
    return Engine::Mix(Engine::Rgb(0x51688A, 0.5f * Kit::Ramp(1, 0.88f, share)),
                       Engine::Rgb(0xDCE8F2, 0.78f * Kit::Ramp(1, 0.84f, share)), billow);
  }));
  mist.SetSharedMaterial(Engine::Material::Shared("Transparent"));
  mist.SortingOrder = -1;
  AddCloudBanks(mist.Object(), region);
  return mist.Object();
}

Engine::GameObject& AddPoints(Engine::GameObject& object, const Region& region) {
  Engine::GameObject& points = AddAtGlobesCentre(object, "POI");
  const auto addPoint = [&](std::string name, Place place) -> Engine::GameObject& {
    Engine::GameObject& point = Kit::AddPart(points, std::move(name), {PointAt(place)});
    point.Transform.SetLocalRotation(UprightAt(place));
    return point;
  };
  for (const Site& site : region.Sites) addPoint(std::string(site.Name), site.At);
  int number = 0;
  for (const Spot& spot : SpotsOf(region)) {
    // Numbers start at 1 and follow the order of SpotsOf, so a change in that order gives the
    // spots other names.
    addPoint(Engine::Format("Spot{0}", ++number), spot.At).Add<EncounterHintComponent>().Tags = {spot.Country};
  }
  return points;
}

}  // namespace

void AddRegion(Engine::GameObject& regions, Engine::GameObject& fog, const Region& region) {
  Engine::GameObject& object = Kit::AddPart(regions, std::string(region.ID), {PointAt(region.Centre)});
  auto& component = object.Add<MapRegionComponent>();

  // Just above the globe, so that a ray meets it first.
  Engine::GameObject& limits = AddAtGlobesCentre(object, "Limits");
  limits.SetLayer(GameLayers::MapRegions);
  // The same test as in OutlineOf, so what can be hit agrees with what is outlined.
  limits.Add<Engine::MeshCollider>().SetMesh(
      CutOut([&](Place place) { return DistanceInland(place) > 0 && &RegionAt(place) == &region; }, 0.1f));

  component.POI = AddPoints(object, region);
  // Stays at the region's centre, without the shift back to that of the globe.
  component.UIPlacement = object.AddChild("UIPlacement");
  // This field and the next receive objects that already stand in the scene under this region, not
  // templates to copy from.
  component.RevealPrefab = AddReveal(object, region);
  component.OutlinPrefab = AddOutline(object, region);
  component.Mist = AddMist(fog, region);
}

}  // namespace Game::Globe
