/*
 * Builds the visible globe: two surfaces, the miniatures strewn over the land, and waves and
 * clouds over the sea. AddLand makes the parent objects, then a Cartographer fills them in a fixed
 * order, large things before small. What has been placed is remembered as circles, and later
 * things must keep clear of them. Its steps also share one random sequence, so adding, dropping or
 * reordering a step changes the places of all that follows.
 */
#include "content/globe/look/land.h"

#include <set>

#include "content/globe/look/materials.h"
#include "content/globe/look/sky.h"
#include "content/globe/look/surface.h"
#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "engine/scene/frame_loop.h"

namespace Game::Globe {
namespace {

using Engine::GameObject;

// What stands about in a biome, by the names of its miniatures.
struct Growth {
  // Ordered, not just a set: PlantWoods picks by a noise that changes slowly over the land, so
  // names next to each other here also mingle there, and a repeated name grows more often.
  std::array<const char*, 4> Trees;
  float Cover;  // the share of the land that is wooded
  const char* Mountain;
  const char* Pond;
  const char* Plain;
  const char* House;
};

const Growth& GrowthAt(Place place) {
  static constexpr Growth forest{
      {"MapPine", "MapPine", "MapTree", "MapAutumnTree"}, 0.62f, "MapCrag", "MapLake", "MapField", "MapHouse"};
  static constexpr Growth tundra{
      {"MapSnowPine", "MapSnowPine", "MapSnowPine", "MapSnag"}, 0.42f, "MapPeak", "MapIce", "MapIce", "MapHouse"};
  static constexpr Growth swamp{
      {"MapWillow", "MapWillow", "MapReeds", "MapSnag"}, 0.55f, "MapCrag", "MapBog", "MapBog", "MapHut"};
  static constexpr Growth desert{
      {"MapDune", "MapCactus", "MapDune", "MapCactus"}, 0.32f, "MapMesa", "MapSaltPan", "MapSaltPan", "MapAdobe"};
  // Forest is the fallback for any biome not named here.
  const BiomeType biome = RegionAt(place).Biome;
  return biome == BiomeType::Tundra   ? tundra
         : biome == BiomeType::Swamp  ? swamp
         : biome == BiomeType::Desert ? desert
                                      : forest;
}

// Strews the land, the large things first. It leaves room wherever a marker may come to stand.
class Cartographer {
 public:
  // Claims the ground of homes, sites and spots before anything is placed, so no mountain, pond,
  // house or tree can stand on a marker.
  Cartographer(const Land& land, std::shared_ptr<Engine::Material> material)
      : land_(land), material_(std::move(material)) {
    for (const Place home : {forestHome, tundraHome}) taken_.push_back({home, 2.4f});
    for (const Region& region : Regions()) {
      for (const Site& site : region.Sites) taken_.push_back({site.At, 1.9f});
      for (const Spot& spot : SpotsOf(region)) spots_.push_back(spot);
    }
    for (const Spot& spot : spots_) taken_.push_back({spot.At, 1.35f});
  }

  void RaiseMountains() {
    ForEachPlace(2.1f, [&](Place place) {
      // Ranges follow the borders but leave those with a river open. Where the noise drops to
      // -0.35 or less, the range has a gap.
      const bool isOnRange = !IsByRiver(place) && DistanceToBorder(place) < 1.9f && Kit::Noise(place, 0.15f) > -0.35f;
      const bool isFarNorth = place.y > 24 && DistanceInland(place) < 4 && Kit::Noise(place, 0.2f) > -0.1f;
      const float size = random_.Fraction(1.1f, 1.9f);
      if ((isOnRange || isFarNorth) && DistanceInland(place) > 0) {
        // The room grows with the size: a mountain of 1.5 keeps a circle of 0.9 to itself.
        PutIfRoom(GrowthAt(place).Mountain, place, size, 0.6f * size);
      }
    });
  }

  // Behind each spot lies what its encounters are about.
  void ShowCountries() {
    for (const Spot& spot : spots_) {
      // The miniature stands to the north, to one side, about 2.97 from its spot. That clears the
      // spot's own circle: the largest pair of radii here is 1.35 + 1.3 = 2.65.
      const Place behind = spot.At + Place(random_.Next() % 2 == 0 ? -2.5f : 2.5f, 1.6f);
      const Growth& growth = GrowthAt(spot.At);
      if (spot.Country == ShellTag::mountain) PutIfRoom(growth.Mountain, behind, 1.25f, 1.1f);
      if (spot.Country == ShellTag::river || spot.Country == ShellTag::boat) PutIfRoom(growth.Pond, behind, 1.4f, 1.3f);
      if (spot.Country == ShellTag::plains) PutIfRoom(growth.Plain, behind, 1.3f, 1);
      if (spot.Country != ShellTag::urban && spot.Country != ShellTag::city) continue;
      // The houses lie at least 1 apart and need 0.4 + 0.4 = 0.8, so they don't crowd one another
      // out.
      for (const Place aside : {Place(-0.5, 0.2), Place(0.5, 0.4), Place(0.1, -0.6)}) {
        PutIfRoom(growth.House, behind + aside, 1, 0.4f);
      }
    }
  }

  void FloodSwamp() {
    ForEachPlace(2.6f, [&](Place place) {
      const float size = random_.Fraction(0.7f, 1.7f);
      if (RegionAt(place).Biome == BiomeType::Swamp && Kit::Noise(place, 0.25f) < 0) {
        PutIfRoom("MapBog", place, size, 0.85f * size);
      }
    });
  }

  void PlantWoods() {
    ForEachPlace(1.02f, [&](Place place) {
      if (DistanceAshore(place) < 1.2f) return;
      const Growth& growth = GrowthAt(place);
      // Cover shifts the noise before the ramp: 0.62 adds 0.19 and 0.32 takes off 0.29, so a
      // sparse biome has smaller woods and not merely thinner ones.
      const float thickness = Kit::Ramp(-0.15f, 0.25f, Kit::Noise(place + 30.f, 0.17f) + 1.6f * (growth.Cover - 0.5f));
      // Outside the woods a chance of 0.07 is left for lone trees. Trees are put without claiming
      // room, so they may stand close together.
      if (random_.Fraction() > 0.07f + 1.3f * growth.Cover * thickness || !HasRoom(place, 0.2f)) return;
      // Clamped to 0 to 3 and then cut to a whole number, which keeps it a valid index into the
      // four trees.
      const float kind = 1.7f + 1.9f * Kit::Noise(place + 70.f, 0.2f) + random_.Fraction(-0.9f, 0.9f);
      Put(growth.Trees[static_cast<size_t>(std::clamp(kind, 0.f, 3.f))], place, random_.Fraction(0.95f, 1.45f));
    });
  }

  void StirSea() {
    ForEachPlace(
        4.5f,
        [&](Place place) {
          const float ashore = DistanceAshore(place);
          if (ashore < -3 && random_.Fraction() < 0.6) {
            Put("MapWave", place, random_.Fraction(0.8f, 1.3f), seaLevel, 0).CastsShadows = false;
          }
          if (ashore < -6 && random_.Fraction() < 0.09) {
            // Put hangs the cloud below the miniatures, so it moves to Clouds, the object that
            // drifts. Keeping the local placement leaves it at the same height and angle under its
            // new parent.
            Put("MapCloud", place, random_.Fraction(1.2f, 2.2f), 1.2f, 0)
                .Object()
                .SetParent(&land_.Clouds, GameObject::Keep::LocalPlacement);
          }
        },
        chartExtent + 22);
  }

 private:
  struct Circle {
    Place Middle;
    float Radius;
  };

  void ForEachPlace(float spacing, const std::function<void(Place)>& visit, float reach = chartExtent + 3) {
    for (float north = -reach; north < reach; north += spacing) {
      // At 44 north the cosine is 0.64, so a spacing of 2.1 becomes a step of 3.3 on the chart and
      // still measures about 2.1 on the globe.
      const float step = spacing / std::cos(north / radius);  // the chart's units shrink towards the poles
      for (float east = -reach; east < reach; east += step) {
        visit(Place(east, north) + Place{random_.Fraction(-0.35f, 0.35f), random_.Fraction(-0.35f, 0.35f)} * spacing);
      }
    }
  }

  bool HasRoom(Place place, float room) const {
    // By a river the border itself is water, so things keep off it as they do from the coast.
    if (DistanceAshore(place) < 0.8f + room || (IsByRiver(place) && DistanceToBorder(place) < 1.4f + room)) {
      return false;
    }
    return std::ranges::none_of(
        taken_, [&](const Circle& other) { return glm::distance(place, other.Middle) < other.Radius + room; });
  }

  void PutIfRoom(std::string_view model, Place place, float size, float room) {
    if (!HasRoom(place, room)) return;
    taken_.push_back({place, room});
    Put(model, place, size);
  }

  Engine::MeshRenderer& Put(std::string_view model, Place place, float size, float height = 0, float mostTurn = 35) {
    GameObject& thing = Kit::Place(land_.Miniatures, model, {.Position = PointAt(place, height), .Scale = size});
    // The turn is applied after the upright stance, hence about the thing's own up axis. At 35
    // degrees or less to either side, fronts still look roughly south.
    thing.Transform.SetLocalRotation(UprightAt(place) * Engine::FromAngles({0, mostTurn * random_.Fraction(-1, 1), 0}));
    auto& renderer = *thing.Get<Engine::MeshRenderer>();
    renderer.SetSharedMaterial(material_);
    const float brightness = random_.Fraction(0.88f, 1);
    // The shade goes into the renderer's tint, since the material is shared by all that is put
    // here.
    renderer.Tint = {brightness, brightness, brightness};
    return renderer;
  }

  // Land consists of references, so this copy speaks of the same objects.
  Land land_;
  std::shared_ptr<Engine::Material> material_;
  std::vector<Spot> spots_;
  std::vector<Circle> taken_;
  Engine::Random random_{23};
};

class CloudDrift final : public Engine::Component {
 public:
  float Degrees = 0;

 private:
  void OnFrame() override {
    // At 0.12 radians a second a full sway takes about 52 seconds.
    phase_ += 0.12f * Engine::Time::Delta();
    Object().Transform.SetLocalRotation(Engine::FromAngles({0, Degrees * std::sin(phase_), 0}));
  }

  float phase_ = 0;
};

// They take longer to draw than all else on the map, and a few megabytes to keep while the player is in a level.
Engine::GameStatic<std::set<std::shared_ptr<Engine::Mesh>>> keptSurfaces;

GameObject& AddSurface(GameObject& root, std::string_view model, std::shared_ptr<Engine::Material> material) {
  // The set holds a share in the mesh, so it outlives the map's objects. Adding the same one again
  // changes nothing.
  keptSurfaces->insert(Kit::MeshOf(model));
  auto& renderer = *Kit::Place(root, model).Get<Engine::Renderer>();
  renderer.CastsShadows = false;
  renderer.SetSharedMaterial(std::move(material));
  return renderer.Object();
}

}  // namespace

void LetDrift(GameObject& clouds, float degrees) {
  clouds.Add<CloudDrift>().Degrees = degrees;
}

Land AddLand(GameObject& parent) {
  GameObject& root = parent.AddChild("Land");
  const LandMaterials materials;
  // The order follows the members of Land: ground, miniatures, sea, clouds.
  const Land land{AddSurface(root, "GlobeLand", materials.Ground), root.AddChild("Miniatures"),
                  AddSurface(root, "GlobeSea", materials.Sea), root.AddChild("Clouds")};
  LetDrift(land.Clouds, 4);
  AddSky(root);
  // Mountains come before countries, bogs and woods, because whoever comes first gets the room.
  Cartographer cartographer(land, materials.Miniatures);
  cartographer.RaiseMountains();
  cartographer.ShowCountries();
  cartographer.FloodSwamp();
  cartographer.PlantWoods();
  cartographer.StirSea();
  return land;
}

}  // namespace Game::Globe
