/*
 * Turns a Ground's answers into meshes, one square tile at a time. A tile samples the ground at a
 * grid of knots, joins them to triangles, cuts those along the edges of paths and crusts, and then
 * scatters plants over the result. Its vertices gather in three meshes for land, water and growth,
 * which go to child objects at the end. Randomness comes from the tile's own numbers and is drawn
 * in a fixed order, so a tile looks the same each time it is built from the same ground. When the
 * tiles of a group are done, they are batched together.
 */
#include <cmath>

#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/kit/scenery/decoration.h"
#include "content/kit/scenery/ground.h"
#include "engine/base/random.h"
#include "engine/render/renderers/mesh_renderer.h"

namespace Game::Kit {
namespace {

using Engine::MeshData;

// In metres. A facet's side is 6.4 / 12, about 0.53.
constexpr float tileSize = 6.4f;
constexpr int facetsATile = 12;
constexpr float facetSize = tileSize / facetsATile;
constexpr float deepInTheWilds = 7;  // metres from the place to play; trees hide what would grow beyond

// A corner of facets, with what each surface would look like there.
struct Knot {
  Vector3 position;
  float toPath, toCrust, toWater;
  Paint turf, path, crust;

  Vector2 Point() const { return {position.x, position.z}; }
  // Mixes all fields by the same share, so that a knot made by a cut fits both of its sides. The
  // order is that of the fields.
  Knot Towards(const Knot& other, float share) const {
    return {glm::mix(position, other.position, share), glm::mix(toPath, other.toPath, share),
            glm::mix(toCrust, other.toCrust, share),   glm::mix(toWater, other.toWater, share),
            turf.Towards(other.turf, share),           path.Towards(other.path, share),
            crust.Towards(other.crust, share)};
  }
};

using Outline = std::vector<Knot>;

// Takes the part off an outline where that distance is below 0, and answers it.
Outline CutOff(Outline& outline, float Knot::* distance) {
  // Nothing to take off: the outline stays as it is, and an empty one is fine too. If all of it is
  // within, the outline ends up empty instead.
  if (std::ranges::none_of(outline, [&](const Knot& knot) { return knot.*distance < 0; })) return {};
  Outline within, beyond;
  for (size_t i = 0; i < outline.size(); ++i) {
    // The last knot is followed by the first, so the closing edge is cut as well.
    const Knot &here = outline[i], &next = outline[(i + 1) % outline.size()];
    (here.*distance < 0 ? within : beyond).push_back(here);
    if ((here.*distance < 0) == (next.*distance < 0)) continue;
    // From the same end as in the neighbouring facet, so that no crack opens between the two.
    const auto& [inner, outer] = here.*distance < 0 ? std::tie(here, next) : std::tie(next, here);
    // The place where the distance is 0: from -0.2 to 0.6 the share is -0.2 / -0.8 = 0.25. The
    // divisor can't be 0, as only inner is below 0. Both parts get the same knot and so still
    // meet.
    within.push_back(beyond.emplace_back(inner.Towards(outer, inner.*distance / (inner.*distance - outer.*distance))));
  }
  outline = std::move(beyond);
  return within;
}

// One square of the ground, with all that grows on it.
class GroundTile {
 public:
  // Knots are counted across the whole ground, not from the tile: column -1 starts at knot -12.
  // The ground is kept by reference and must outlive the tile.
  GroundTile(const Ground& ground, int column, int row)
      : ground_(ground),
        firstKnot_(column * facetsATile, row * facetsATile),
        random_(static_cast<uint64_t>(column) * 7919 + static_cast<uint64_t>(row)) {}

  // Only the tips of blades sway, so all that isn't water can share a material.
  void AddTo(Engine::GameObject& land, Engine::GameObject& growth) {
    // The meshes are moved away below, so all growth must be in before that, and a tile can be
    // added only once. Changing the order of these steps also changes what the random numbers
    // give.
    LayFacets();
    Sow();
    if (!ground_.Undergrowth().empty()) Strew();
    AddMesh(land, "Land", "Grass", land_);
    AddMesh(land, "Water", "Water", water_);
    AddMesh(growth, "Growth", "Grass", growth_);
  }

 private:
  // Neighbouring tiles find the same place for a knot that they share.
  Knot KnotAt(glm::ivec2 number) const {
    // Only the knot's number decides where it goes, never the tile or random_, or seams would open
    // between tiles.
    const Vector2 regular = Vector2(number) * facetSize;
    // Knots on the south and north ends stay in line, so that another ground can join there. The
    // tolerance is for rounding.
    const bool isAtEnd = std::min(std::abs(regular.y - ground_.Whole().Least.y),
                                  std::abs(regular.y - ground_.Whole().Most.y)) < 0.1f * facetSize;
    const float shift = isAtEnd ? 0 : 0.3f * facetSize;
    // For noise within 1, neighbours come no closer than 0.4 of a facet along an axis, so no facet
    // turns over.
    const Vector2 point = regular + Vector2(Noise(regular, 7), Noise(regular + 50.f, 7)) * shift;
    const float toPath = ground_.DistanceToPath(point), toCrust = ground_.DistanceToCrust(point);
    const Paint turf = ground_.TurfAt(point);
    return {ground_.PointAt(point),
            toPath,
            toCrust,
            ground_.DistanceToWater(point),
            turf,
            toPath < 1.5f ? ground_.PathAt(point) : turf,
            toCrust < 1.5f ? ground_.CrustAt(point) : turf};
  }

  void LayFacets() {
    // 12 facets need 13 knots a side: 169 in all, for 144 squares of two triangles each.
    constexpr size_t across = facetsATile + 1;
    std::vector<Knot> knots;
    for (size_t i = 0; i < across * across; ++i) {
      knots.push_back(KnotAt(firstKnot_ + glm::ivec2(i % across, i / across)));
    }
    for (size_t i = 0; i + across < knots.size(); ++i) {
      // The last knot of a row has no square to its east.
      if (i % across == facetsATile) continue;
      // a is in the south-west, then b north, c north-east and d south-east. This order makes the
      // normals point up.
      const Knot &a = knots[i], &b = knots[i + across], &c = knots[i + across + 1], &d = knots[i + 1];
      // The diagonal changes at random, so that the squares don't show as a pattern.
      const bool isCutFromA = random_.Next() % 2 == 0;
      AddFacet(a, b, isCutFromA ? c : d);
      AddFacet(isCutFromA ? a : b, c, d);
    }
  }

  // One on the edge of a path or a crust is cut along that.
  void AddFacet(const Knot& a, const Knot& b, const Knot& c) {
    const Vector3 slant = glm::cross(b.position - a.position, c.position - a.position);
    // A facet without area has no direction to normalize, so it gets the upright normal.
    const Vector3 normal = slant.y > 1e-3f ? glm::normalize(slant) : Engine::up;
    // Drawn once for the facet, so that its parts don't differ in brightness after a cut.
    const float brightness = random_.Fraction(0.978f, 1.022f);
    const auto add = [&](const Outline& outline, Paint Knot::* surface) {
      if (outline.empty()) return;
      // Weights of 0.335, 0.335 and 0.33, close to the plain mean. It comes from the whole facet,
      // so a sliver cut off it doesn't stand out.
      const Paint mean = (a.*surface).Towards(b.*surface, 0.5f).Towards(c.*surface, 0.33f);
      // A fan from the first knot: four knots make two triangles. This needs a convex outline,
      // which a triangle stays under straight cuts.
      for (size_t last = 2; last < outline.size(); ++last) {
        for (const Knot* knot : {&outline[0], &outline[last - 1], &outline[last]}) {
          AddVertex(land_, knot->position, (knot->*surface).Towards(mean, 0.4f).Times(brightness), normal);
        }
      }
    };
    rest_ = {a, b, c};
    // Path before crust: each cut leaves its remainder in rest_ for the next, so where both lie
    // the path wins. Turf gets what is left.
    add(CutOff(rest_, &Knot::toPath), &Knot::path);
    add(CutOff(rest_, &Knot::toCrust), &Knot::crust);
    add(rest_, &Knot::turf);

    // Water isn't cut at the shore. Its facets run flat under the rising land, which hides their
    // edge, so one near corner is enough to need them.
    if (std::min({a.toWater, b.toWater, c.toWater}) > 0.3f) return;
    for (const Knot* knot : {&a, &b, &c}) {
      AddVertex(water_, {knot->position.x, Ground::waterLevel, knot->position.z}, WaterAt(*knot));
    }
  }

  Paint WaterAt(const Knot& knot) const {
    // The first blend runs from the deep, 1.3 metres in, to the shore; foam covers the last 0.2
    // metres or so.
    return ground_.Climate()
        .Water.At(Ramp(-1.3f, -0.1f, knot.toWater) + ground_.Variation(knot.Point(), 1.3f) * 0.1f)
        .Towards(ground_.Climate().Foam, Ramp(-0.22f, -0.02f, knot.toWater) * 0.9f);
  }

  Vector2 RandomPoint() {
    // The braces make sure that x is drawn before y. As arguments in round brackets the two could
    // be drawn in either order, and tiles would differ between compilers.
    return Vector2(firstKnot_) * facetSize + Vector2{random_.Fraction(0, tileSize), random_.Fraction(0, tileSize)};
  }

  bool IsWild(Vector2 point) const {
    // The distance is 0 within the place to play, so things grow there too, unless it is mown or
    // covered.
    return ground_.DistanceToPlay(point) < deepInTheWilds && !ground_.IsMown(point) && ground_.CoverAt(point) == 0;
  }

  void Strew() {
    const bool isLush = ground_.Climate().Growth > 0.5f;
    // 6.4 * 6.4 * 3 gives 122 tries a tile. Each lands in the first zone that fits, from deep
    // water over the shore and the path to the wilds; many leave nothing.
    for (int i = 0; i < static_cast<int>(tileSize * tileSize * 3); ++i) {
      const Vector2 point = RandomPoint();
      const float toPath = ground_.DistanceToPath(point), toWater = ground_.DistanceToWater(point);
      const double chance = random_.Fraction();
      if (toWater < -0.6f) {
        if (isLush && toPath > 0.4f && chance < 0.17) Lay("WaterLilies", {point.x, Ground::waterLevel, point.y});
      } else if (toWater < 0.3f) {
        const bool hasReeds =
            isLush && toWater > -0.2f && toPath > 0.3f && chance < 0.6 && ground_.Variation(point, 0.55f) > -0.1f;
        if (hasReeds) Lay("Reeds", ground_.PointAt(point));
      } else if (toPath < 0.1f) {
        // Feet push pebbles to the rim: 0.45 there, 0.08 farther in.
        if (chance < (toPath > -0.3f ? 0.45 : 0.08)) Lay("Pebble", ground_.PointAt(point));
      } else if (toPath > 0.8f && chance < 0.08 && IsWild(point)) {
        const bool isSheltered = ground_.DistanceToPlay(point) > 0.8f || ground_.ShadeAt(point) > 0.15f;
        // The same draw decides again, so out in the open one in eight of those that got this far
        // is left.
        if (isSheltered || chance < 0.01) Lay(ground_.Undergrowth(), ground_.PointAt(point));
      }
    }
  }

  void Lay(std::string_view model, Vector3 position) {
    // Read from the right: scaled and turned about its own origin, then moved, so the model's foot
    // stays on the spot.
    const Engine::Matrix4 turned =
        glm::rotate(glm::translate(Engine::Matrix4(1), position), random_.Fraction(0, 6.3f), Engine::up);
    growth_.Append(MeshOf(model)->Data(), glm::scale(turned, Vector3(random_.Fraction(0.65f, 1.15f))));
  }

  void Sow() {
    // About 819 for a growth of 1, and none for 0.
    const auto seeds = static_cast<int>(tileSize * tileSize * 20 * ground_.Climate().Growth);
    for (int i = 0; i < seeds; ++i) {
      const Vector2 point = RandomPoint();
      const double sparseness = random_.Fraction();
      // The draw comes first and is made for every seed. The noise then confines flowers to
      // patches.
      const bool hasFlower = random_.Fraction() < 0.3 && ground_.Variation(point + 20.f, 0.4f) > 0.6f;
      const float clump = Ramp(-0.1f, 0.6f, ground_.Variation(point, 0.45f)) * 0.7f;
      constexpr float atPath = 0.33f, elsewhere = 0.07f;
      // Sparseness at or above this limit can't pass the test below either, as elsewhere is less
      // than atPath. With a clump of 0.35, 0.7 is out at once, while 0.5 passes near a path (0.68)
      // but not elsewhere (0.42).
      if (!hasFlower && sparseness >= clump + atPath) continue;  // most of them, and without asking for the path
      const float toPath = ground_.DistanceToPath(point);
      const bool hasTuft = sparseness < clump + (toPath < 0.35f ? atPath : elsewhere);
      if (!(hasTuft || hasFlower) || toPath < 0.08f) continue;
      if (ground_.DistanceToWater(point) < 0.45f || ground_.ShadeAt(point) > 0.45f || !IsWild(point)) continue;
      if (hasTuft) AddTuft(point);
      if (hasFlower) AddFlower(point);
    }
  }

  static Vector3 Heading(float angle) { return {std::sin(angle), 0, std::cos(angle)}; }

  // Blades have the ground's normal, so that a meadow is lit as one surface.
  void AddTuft(Vector2 point) {
    const Vector3 root = ground_.PointAt(point);
    const Paint turf = ground_.TurfAt(point);
    const Paint tip = ground_.Climate().Blades.value_or(turf.Times(1.22f).Towards(0xD8D870, 0.08f));
    const float size = random_.Fraction(0.7f, 1.3f);
    float angle = random_.Fraction(0, 6);
    // 2.1 is about a third of a turn, so the three blades spread evenly.
    for (int blade = 0; blade < 3; ++blade, angle += 2.1f) {
      // Both are as long as size, so foot, lean and height grow together.
      const Vector3 out = Heading(angle) * size, across{out.z, 0, -out.x};
      const Vector3 lean = out * random_.Fraction(0.12f, 0.22f);
      // The feet have no sway and stay on the ground; the tip has all of it.
      AddBladeVertex(root + out * 0.05f - across * 0.075f, turf.Times(0.9f), 0);
      AddBladeVertex(root + out * 0.05f + across * 0.075f, turf.Times(0.9f), 0);
      AddBladeVertex(root + lean + Engine::up * (size * random_.Fraction(0.2f, 0.36f)), tip, 1);
    }
  }

  void AddFlower(Vector2 point) {
    const float size = random_.Fraction(0.7f, 1.15f);
    const float kind = ground_.Variation(point + 40.f, 0.15f);
    // This noise changes slowly, so neighbours share a colour. Blossoms needs three entries.
    const Paint petal = ground_.Climate().Blossoms[kind > 0.15f ? 0 : kind > -0.3f ? 1 : 2];
    const Vector3 heart = ground_.PointAt(point) + Engine::up * (0.26f * size);
    float angle = random_.Fraction(0, 6);
    // A fifth of a turn for each petal. Its corners lie half of that to either side, so the five
    // close to a disc, and an equal sway moves it in one piece.
    for (int i = 0; i < 5; ++i, angle += 1.257f) {
      AddBladeVertex(heart, petal.Towards(0xFFC030, 0.6f), 0.7f);
      for (const float side : {-0.63f, 0.63f}) {
        AddBladeVertex(heart + Heading(angle + side) * (0.1f * size), petal, 0.7f);
      }
    }
  }

  void AddBladeVertex(Vector3 position, Paint paint, float sway) {
    AddVertex(growth_, position, paint);
    // One for each position, so blades have to go through here and not straight to AddVertex.
    growth_.Coordinates.emplace_back(0, sway);
  }

  static void AddVertex(MeshData& mesh, Vector3 position, Paint paint, Vector3 normal = Engine::up) {
    // The index is taken before the position is added. No vertex is shared, so each facet keeps
    // its own normal and brightness.
    mesh.Submeshes[0].push_back(static_cast<uint32_t>(mesh.Positions.size()));
    mesh.Positions.push_back(position);
    mesh.Normals.push_back(normal);
    mesh.Colors.push_back(paint.Color);
  }

  static void AddMesh(Engine::GameObject& parent, std::string name, std::string_view material, MeshData& mesh) {
    // A tile without water or growth gets no empty child for it.
    if (mesh.Positions.empty()) return;
    auto& renderer = parent.AddChild(std::move(name)).Add<Engine::MeshRenderer>();
    renderer.SetMesh(std::make_shared<Engine::Mesh>(std::move(mesh)));
    renderer.SetSharedMaterial(Engine::Material::Shared(material));
    renderer.CastsShadows = false;
  }

  const Ground& ground_;
  glm::ivec2 firstKnot_;
  Engine::Random random_;
  Outline rest_;  // of the facet that is being laid
  // Each starts with one empty submesh, as AddVertex writes to the first.
  MeshData land_{.Submeshes = {{}}}, water_{.Submeshes = {{}}}, growth_{.Submeshes = {{}}};
};

}  // namespace

static std::vector<int> TilesBetween(float least, float most) {
  std::vector<int> numbers;
  // Whole tiles, so the outer ones may stick out: -10 to 10 gives -2, -1, 0 and 1, which cover
  // -12.8 to 12.8.
  for (float number = std::floor(least / tileSize); number * tileSize < most; ++number) {
    numbers.push_back(static_cast<int>(number));
  }
  return numbers;
}

std::vector<int> Ground::Rows() const {
  return TilesBetween(whole_.Least.y, whole_.Most.y);
}

Engine::Box Ground::RoomOfRow(int row) const {
  const float south = static_cast<float>(row) * tileSize;
  // Wider by a tile, since the outer ones may stick out, and by a metre for shifted knots and
  // leaning growth. Row 2 reaches from 11.8 to 20.2.
  return {{whole_.Least.x - tileSize, -1, south - 1}, {whole_.Most.x + tileSize, 1.5f, south + tileSize + 1}};
}

void Ground::BuildRows(Engine::GameObject& tiles, std::span<const int> rows) const {
  // Growth has a branch of its own, so that it can be dispensable while land and water are not.
  Engine::GameObject &land = tiles.AddChild("Land"), &growth = tiles.AddChild("Growth");
  for (const int row : rows) {
    for (const int column : TilesBetween(whole_.Least.x, whole_.Most.x)) {
      GroundTile(*this, column, row).AddTo(land, growth);
    }
  }
  MakeDispensable(growth);
  Engine::GameObject* all = &tiles;
  // Last, as it has to find the tiles' renderers in place. It covers one root, so what is built by
  // separate calls isn't joined.
  Engine::MeshRenderer::BatchStatically({&all, 1}, tiles);
}

void Ground::BuildRow(Engine::GameObject& parent, int row) const {
  // The span points at the parameter, which lives as long as the call.
  BuildRows(parent.AddChild("Row"), {&row, 1});
}

void Ground::Build(Engine::GameObject& parent) const {
  BuildRows(parent.AddChild("Ground"), Rows());
}

}  // namespace Game::Kit
