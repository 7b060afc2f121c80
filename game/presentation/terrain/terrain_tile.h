#pragma once

#include <functional>
#include <span>

#include "engine/base/box.h"
#include "engine/scene/component.h"
#include "game/presentation/terrain/terrain_data.h"

namespace Engine {
struct MeshPart;
struct Ray;
struct RayHit;
}  // namespace Engine

namespace Game {

// Scatters the foliage of one type of ground over a square, and draws it as one mesh. It learns the type of a point
// from an ID map, or from the material of the submesh there.
class TerrainTile : public Engine::Component {
 public:
  using Data = std::shared_ptr<TerrainData>;
  using IDMap = std::shared_ptr<Engine::PictureTexture>;
  using Materials = std::vector<std::shared_ptr<Engine::Material>>;  // by submesh
  using TriangleTable = std::shared_ptr<const std::vector<int>>;     // the submesh of each triangle; may be none

  int ID = 0;
  Engine::Vector2 Size{0, 0};
  TriangleTable IndexMaterials;

  static TerrainTile& AddTo(Engine::GameObject& owner, int id, int column, int row, Engine::Vector3 localPosition);
  static std::vector<TerrainTile*> ChildrenOf(const Engine::GameObject& owner);  // from the last to the first

  // Both are complete when they return. With materials, a tile on which nothing grows destroys its object.
  Engine::Task<> Initialize(Engine::Vector2 size, Data terrainData, IDMap idMap, int id);
  Engine::Task<> Initialize(TriangleTable indextoMaterial, Engine::Vector2 size, Data terrainData, Materials sharedmat,
                            int id);
  // Scatter again when the box touches the foliage.
  void Refresh(const Engine::Box& bounds, const Data& data, const IDMap& idMap);
  void Refresh(const Engine::Box& bounds, const Data& data, const Materials& sharedmat);

  static bool CompareColors(Engine::Color col1, Engine::Color col2);
  static MeshData* GetMeshData(TerrainData* terrainData, Engine::Color sample, int& currID);  // none and -1 for no type
  static int GetMaterialID(const Engine::Mesh& meshIdx, int triangleIndex);                   // -1 when it has none
  static int FindTriangle(int t, std::span<const uint32_t> tr, uint32_t lookupIdx1, uint32_t lookupIdx2,
                          uint32_t lookupIdx3);
  static float ColorMask(Engine::Color in, Engine::Color mask, float range, float fuzziness);  // as the shader's

 private:
  void OnAdded() override;

  Engine::Ray RandomRay() const;
  bool IsOwnType(TerrainData& data, Engine::Color sample) const;
  std::optional<Engine::Color> SampleMaterial(const Engine::Ray& ray, const TriangleTable& table,
                                              const Materials& materials) const;
  Engine::MeshPart Plant(const TerrainDataID& type, const Engine::Mesh& mesh, Engine::Vector3 point) const;
  void Build(const TerrainData& data, std::span<const Engine::MeshPart> plants);
  void TellShader(const MeshData& foliage, float groundHeight);
  bool Touches(const Engine::Box& bounds) const;
};

}  // namespace Game
