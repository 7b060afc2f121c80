/*
 * Grows foliage by casting random rays down over the tile's square, reading the ground's color
 * where they hit, and keeping the points that have the tile's own type and nothing standing on
 * them. The kept plants are merged into one mesh in the tile's local space. One form of Initialize
 * reads colors from an ID map, the other from the material of the submesh that was hit. Refresh
 * runs the matching form again with the stored Size and ID, so a tile must have been initialized
 * before it can be refreshed.
 */
#include "game/presentation/terrain/terrain_tile.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/physics/physics.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/presentation/quality/quality_manager.h"

namespace Game {

using Engine::Color;
using Engine::Random;
using Engine::Vector2;
using Engine::Vector3;

// Rays start 10 above the tile and run 20 down, so in an unscaled tile they find ground from 10
// above to 10 below its origin.
static constexpr float foliageRayHeight = 10, foliageRayLength = 20;
// The color of type 0. A ray that misses the main ground therefore counts as type 0, not as a
// failure.
static constexpr Color unmappedGround = TerrainData::colorCode[0];

static std::optional<Engine::RayHit> HitMainGround(const Engine::Ray& ray) {
  return Engine::Physics::Raycast(ray, foliageRayLength, Engine::LayerBit(GameLayers::MainGround));
}

static Engine::LayerMask LayersThatCoverGround() {
  // A negative number stands for a layer that isn't there; then just PostProcess is left out of
  // the mask.
  const int ignored = Engine::Layers::Number("Ignore Navmesh");
  return ~(Engine::LayerBit(GameLayers::PostProcess) | (ignored < 0 ? 0 : Engine::LayerBit(ignored)));
}

// None where something stands on it.
static std::optional<Engine::RayHit> HitBareGround(const Engine::Ray& ray, Engine::LayerMask layers) {
  // The ray sees the covering layers too, so a hit on something that isn't walkable rejects the
  // point even with ground beneath it.
  const auto hit = Engine::Physics::Raycast(ray, foliageRayLength, layers);
  return hit && (Engine::LayerBit(hit->Object->Layer()) & GameLayers::walkable) ? hit : std::nullopt;
}

static Color SampleBilinear(const Engine::Picture& picture, Vector2 coordinates) {
  // Texel centers lie half a texel in, hence the 0.5. With a width of 4, coordinate 0.5 gives
  // place 1.5, corner 1 and way 0.5: an even mix of texels 1 and 2.
  const Vector2 place = coordinates * picture.Size().AsVector() - 0.5f, corner = glm::floor(place);
  const auto texel = [&](int right, int up) {
    // Clamping repeats the edge texels. At coordinate 0 the corner is -1, and both neighbors
    // become texel 0.
    const Engine::Pixel pixel = picture.At(std::clamp(static_cast<int>(corner.x) + right, 0, picture.Width() - 1),
                                           std::clamp(static_cast<int>(corner.y) + up, 0, picture.Height() - 1));
    return Engine::Vector4(pixel.r, pixel.g, pixel.b, pixel.a) / 255.f;
  };
  const Vector2 way = place - corner;
  return Engine::AsColor(mix(mix(texel(0, 0), texel(1, 0), way.x), mix(texel(0, 1), texel(1, 1), way.x), way.y));
}

// None on the map's rim.
static std::optional<Color> SampleIDMap(const Engine::Ray& ray, const Engine::PictureTexture& idMap) {
  const auto hit = HitMainGround(ray);
  if (!hit) return unmappedGround;
  // Turns 0..1 into the distance from the middle, 0 there and 1 at the edge. Coordinate 0.98 gives
  // 0.96 and is dropped, so the outer 2.5% on each side yields no sample.
  const Vector2 fromMiddle = glm::abs(2.f * hit->TextureCoordinate - 1.f);
  if (fromMiddle.x > 0.95f || fromMiddle.y > 0.95f) return std::nullopt;
  return SampleBilinear(idMap.Picture(), hit->TextureCoordinate);
}

// Whole-number division: a budget of 3 becomes 0 on LOW and 1 on MEDIUM. A budget of 0 leaves
// Initialize without attempts, and the tile then destroys its object.
static int FoliageBudgetOnThisDevice(int budget) {
  const QualityManager* quality = FindQuality();
  if (!quality || budget < 1) return budget;
  switch (quality->Quality()) {
    case QualityLevel::VERY_LOW:
      return 0;
    case QualityLevel::LOW:
      return budget / 4;
    case QualityLevel::MEDIUM:
      return budget / 2;
    default:
      return budget;
  }
}

TerrainTile& TerrainTile::AddTo(Engine::GameObject& owner, int id, int column, int row, Vector3 localPosition) {
  Engine::GameObject& tile = owner.AddChild(Engine::Format("ID{0:00}_Tile_{1:00}_{2:00}", id, column, row));
  tile.Transform.SetLocalPosition(localPosition);
  return tile.Add<TerrainTile>();
}

std::vector<TerrainTile*> TerrainTile::ChildrenOf(const Engine::GameObject& owner) {
  std::vector<TerrainTile*> tiles;
  for (const auto& child : owner.Children() | std::views::reverse) {
    if (auto* tile = child->Get<TerrainTile>()) tiles.push_back(tile);
  }
  return tiles;
}

void TerrainTile::OnAdded() {
  // Touches, Build and TellShader use the renderer without checking for it, so it has to exist
  // from the start.
  if (!Object().Get<Engine::MeshRenderer>()) Object().Add<Engine::MeshRenderer>();
}

// Makes about one attempt per unit of area and stops early at the type's number of plants: a 10 by
// 10 tile has 100 attempts, and with a number of 30 it ends at the thirtieth plant. Build runs
// even if nothing grew, so a refresh replaces the former mesh and the object stays.
Engine::Task<> TerrainTile::Initialize(Vector2 size, Data terrainData, IDMap idMap, int id) {
  Size = size;
  ID = id;
  if (!idMap) co_return;

  const TerrainDataID& type = terrainData->terrainDatas.at(id);
  const auto& meshes = type.MeshData.Meshes;
  const Engine::LayerMask covering = LayersThatCoverGround();
  std::vector<Engine::MeshPart> plants;
  for (int attempts = Engine::ToInteger(Size.x * Size.y); attempts > 0; --attempts) {
    const Engine::Ray ray = RandomRay();
    const std::optional<Color> sample = SampleIDMap(ray, *idMap);
    const auto ground = sample ? HitBareGround(ray, covering) : std::nullopt;
    if (!ground) continue;
    auto* otherGround = ground->Object->Get<Engine::Renderer>();
    // Other walkable ground gets the terrain material here. This comes before the type check, so
    // it happens whatever type the sample has.
    if (otherGround && ground->Object->Layer() != GameLayers::MainGround) {
      otherGround->SetSharedMaterial(terrainData->TerrainMaterial);
    }
    if (!IsOwnType(*terrainData, *sample)) continue;

    // Of several meshes the last is never taken.
    const auto& mesh = meshes.at(Random::Shared().Range(0, std::max(0, static_cast<int>(meshes.size()) - 1)));
    // A missing mesh is an error in this form; the form with materials skips it.
    if (!mesh) throw std::invalid_argument(Engine::Format("Ground type {0} lacks a mesh", id));
    plants.push_back(Plant(type, *mesh, ground->Point));
    if (std::ssize(plants) == type.MeshesBySquareMeter) break;
  }
  Build(*terrainData, plants);
}

// Attempts grow with the budget as well as the area: a 5 by 4 tile with a budget of 10 tries up to
// 200 times to place 10 plants. The tile may destroy its object here, so callers can't count on it
// afterwards.
Engine::Task<> TerrainTile::Initialize(TriangleTable indextoMaterial, Vector2 size, Data terrainData,
                                       Materials sharedmat, int id) {
  if (sharedmat.empty()) co_return;
  const TerrainDataID& type = terrainData->terrainDatas.at(id);
  const auto& meshes = type.MeshData.Meshes;
  if (meshes.empty() || !meshes.front()) co_return Engine::Destroy(Object());
  Size = size;
  ID = id;
  // Without a table the stored one stays, since Refresh hands IndexMaterials back in.
  if (indextoMaterial) IndexMaterials = indextoMaterial;

  const int budget = FoliageBudgetOnThisDevice(type.MeshesBySquareMeter);
  const Engine::LayerMask covering = LayersThatCoverGround();
  std::vector<Engine::MeshPart> plants;
  float groundHeight = 0;
  int attempts = Engine::ToInteger(Size.x * static_cast<float>(budget) * Size.y);
  for (; attempts > 0 && std::ssize(plants) < budget; --attempts) {
    const Engine::Ray ray = RandomRay();
    const std::optional<Color> sample = SampleMaterial(ray, indextoMaterial, sharedmat);
    // One hit on unsuitable ground ends the whole run before Build, so a mesh from an earlier run
    // stays as it was.
    if (!sample) co_return;
    const auto ground = IsOwnType(*terrainData, *sample) ? HitBareGround(ray, covering) : std::nullopt;
    if (!ground) continue;

    // Rounding puts the last mesh within reach. With three meshes the value runs from 0 to 2:
    // below 0.5 it gives the first, above 1.5 the last, so the middle one has the widest share of
    // the range.
    const float chosen = Random::Shared().Fraction(0, static_cast<float>(meshes.size() - 1));
    const auto& mesh = meshes[Engine::RoundToInteger(chosen)];
    if (!mesh) continue;
    plants.push_back(Plant(type, *mesh, ground->Point));
    // Starts from 0, so the shader is told 0 when all the plants stand below that height.
    groundHeight = std::max(groundHeight, ground->Point.y);
  }
  if (plants.empty()) co_return Engine::Destroy(Object());
  Build(*terrainData, plants);
  TellShader(type.MeshData, groundHeight);
}

void TerrainTile::Refresh(const Engine::Box& bounds, const Data& data, const IDMap& idMap) {
  if (Touches(bounds)) MoreAsync::FireAndForgetTask(Initialize(Size, data, idMap, ID));
}

void TerrainTile::Refresh(const Engine::Box& bounds, const Data& data, const Materials& sharedmat) {
  if (Touches(bounds)) MoreAsync::FireAndForgetTask(Initialize(IndexMaterials, Size, data, sharedmat, ID));
}

// The boxes must meet on all three axes. Sharing a face is enough: 0..10 and 10..12 touch.
bool TerrainTile::Touches(const Engine::Box& bounds) const {
  const Engine::Box own = Object().Get<Engine::MeshRenderer>()->Bounds();
  return all(lessThanEqual(own.min, bounds.max)) && all(lessThanEqual(bounds.min, own.max));
}

// The tile's origin is the middle of its square: a size of 10 gives offsets from -5 to 5. The
// direction is the world's down, even if the tile is turned.
Engine::Ray TerrainTile::RandomRay() const {
  const Vector3 above{Random::Shared().Fraction(-1, 1) * Size.x / 2, foliageRayHeight,
                      Random::Shared().Fraction(-1, 1) * Size.y / 2};
  return {Object().Transform.ToWorld(above), -Engine::up};
}

bool TerrainTile::IsOwnType(TerrainData& data, Color sample) const {
  int id = -1;
  // GetMeshData also writes the type's color into its mesh data, which is why the data isn't const
  // here.
  return GetMeshData(&data, sample, id) && id == ID;
}

// None when the ground there isn't made for a poly terrain.
std::optional<Color> TerrainTile::SampleMaterial(const Engine::Ray& ray, const TriangleTable& table,
                                                 const Materials& materials) const {
  const auto hit = HitMainGround(ray);
  if (!hit) return unmappedGround;
  const auto* renderer = hit->Object->Get<Engine::MeshRenderer>();
  // The triangle index is looked up below, so a hit counts just on a mesh collider.
  if (!renderer || !renderer->SharedMaterial() || !dynamic_cast<Engine::MeshCollider*>(hit->Collider.Get())) {
    return std::nullopt;
  }
  // The table answers directly. Without one, GetMaterialID searches the mesh's triangles for each
  // sample, which costs far more on large meshes.
  const int submesh = table && !table->empty() ? table->at(hit->TriangleIndex)
                      : renderer->Mesh()       ? GetMaterialID(*renderer->Mesh(), hit->TriangleIndex)
                                               : -1;
  // An unknown submesh or an empty material slot counts as type 0.
  return submesh < 0 || !materials.at(submesh) ? unmappedGround : materials[submesh]->MainColor();
}

Engine::MeshPart TerrainTile::Plant(const TerrainDataID& type, const Engine::Mesh& mesh, Vector3 point) const {
  Random& random = Random::Shared();
  const float width = random.Fraction(type.MeshData.MinMaxWidth.x, type.MeshData.MinMaxWidth.y);
  const float height = random.Fraction(type.MeshData.MinMaxHeight.x, type.MeshData.MinMaxHeight.y);
  const float angle = type.FixedAngle ? type.Angle : random.Fraction(0, 360);
  // Read from right to left: the plant is scaled, turned about the up axis and moved to its point
  // in the world, then brought into the tile's space, because the renderer applies the tile's
  // transform again. The part points at the mesh's data, which must live until Build has merged
  // it.
  const Engine::Matrix4 turned = translate(Engine::Matrix4(1), point) * mat4_cast(Engine::FromAngles({0, angle, 0}));
  return {&mesh.Data(), 0, inverse(Object().Transform.Matrix()) * scale(turned, Vector3(width, height, width))};
}

void TerrainTile::Build(const TerrainData& data, std::span<const Engine::MeshPart> plants) {
  Engine::MeshData merged = Engine::MergeMeshes(plants, Engine::MergeInto::OneSubmesh);
  // Every vertex carries the color of the type, looked up by ID, so ID must be set before Build.
  merged.Colors.assign(merged.Positions.size(), data.terrainDatas.at(ID).Color);
  const auto mesh = std::make_shared<Engine::Mesh>(std::move(merged));
  mesh->Name = Object().Name;

  auto& renderer = *Object().Get<Engine::MeshRenderer>();
  renderer.SetSharedMaterial(data.FoliageMaterial);
  // The material is shared, so this reaches everything else drawn with it.
  if (data.FoliageMaterial) data.FoliageMaterial->SetVector("_WaveAndDistance", data.WaveAndDistance);
  renderer.CastsShadows = false;
  renderer.SetMesh(mesh);
}

void TerrainTile::TellShader(const MeshData& foliage, float groundHeight) {
  // Overrides belong to this renderer alone, so tiles that share the foliage material can still
  // differ in these values.
  Engine::PropertyBlock& block = Object().Get<Engine::MeshRenderer>()->Overrides();
  block.SetFloat("_ApplyWind", foliage.ApplyWind ? 1 : 0);
  block.SetFloat("_Gradient", foliage.UseGradient ? 1 : 0);
  block.SetColor("_SecondaryColor", foliage.SecondaryColor);
  block.SetFloat("_GradientHeight", foliage.GradientHeight);
  block.SetFloat("_Height", groundHeight);
}

// Red, green and blue must each differ by less than 0.1; alpha is ignored. 0.5 matches 0.55 but
// not 0.65.
bool TerrainTile::CompareColors(Color col1, Color col2) {
  return all(lessThan(abs(Vector3(Engine::AsVector(col1) - Engine::AsVector(col2))), Vector3(0.1f)));
}

MeshData* TerrainTile::GetMeshData(TerrainData* terrainData, Color sample, int& currID) {
  currID = -1;
  const auto& code = TerrainData::colorCode;
  // The first match wins, so code colors nearer to each other than the tolerance would hide the
  // later type.
  const auto match = std::ranges::find_if(code, [&](Color color) { return CompareColors(sample, color); });
  if (!terrainData || match == code.end()) return nullptr;
  currID = static_cast<int>(match - code.begin());
  TerrainDataID& type = terrainData->terrainDatas[currID];
  type.MeshData.Color = type.Color;
  return &type.MeshData;
}

// Reads the triangle's three corners from the list of the whole mesh, then looks for the submesh
// that holds the same three. Triangle 4 begins at index 12.
int TerrainTile::GetMaterialID(const Engine::Mesh& meshIdx, int triangleIndex) {
  const std::vector<uint32_t> all = meshIdx.Data().Triangles();
  const size_t first = 3 * static_cast<size_t>(triangleIndex);
  if (triangleIndex < 0 || first >= all.size()) return -1;
  int number = 0;
  for (const auto& submesh : meshIdx.Data().Submeshes) {
    // FindTriangle gives back the number passed in when it finds the triangle, so equality means
    // found.
    if (FindTriangle(number, submesh, all[first], all[first + 1], all[first + 2]) == number) return number;
    ++number;
  }
  return -1;
}

int TerrainTile::FindTriangle(int t, std::span<const uint32_t> tr, uint32_t lookupIdx1, uint32_t lookupIdx2,
                              uint32_t lookupIdx3) {
  // The corners must come in the same order: 1, 2, 3 doesn't match 2, 3, 1. Leftover indices at
  // the end that form no triangle are not read.
  for (size_t first = 0; first + 2 < tr.size(); first += 3) {
    if (tr[first] == lookupIdx1 && tr[first + 1] == lookupIdx2 && tr[first + 2] == lookupIdx3) return t;
  }
  return -1;
}

float TerrainTile::ColorMask(Color in, Color mask, float range, float fuzziness) {
  const auto rounded = [](Color color) { return roundEven(Vector3(Engine::AsVector(color))); };
  // Full within the range, then fading to 0 over the fuzziness. With range 0.8 and fuzziness 0.2,
  // equal rounded colors give 5, clamped to 1; one differing channel is a distance of 1 and gives
  // 0. The lower limit on the fuzziness prevents a division by zero.
  return std::clamp(1 - (distance(rounded(in), rounded(mask)) - range) / std::max(fuzziness, 1e-5f), 0.f, 1.f);
}

}  // namespace Game
