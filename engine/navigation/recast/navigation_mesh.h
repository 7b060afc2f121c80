#pragma once

#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/navigation/recast/navigation_tile.h"

namespace Engine {

struct MeshPlace {
  dtPolyRef polygon;
  Vector3 point;
};

// The polygons that a path leads through.
struct Corridor {
  std::vector<dtPolyRef> polygons{};
  Vector3 start{0, 0, 0}, end{0, 0, 0};
  bool isComplete = false;
};

// Where one can walk, in square tiles, so that a hole changes only a few of them.
class NavigationMesh {
 public:
  static constexpr float reach = 4;  // how far beside the mesh a place may lie to count for the nearest one on it

  NavigationMesh(const Terrain& terrain, const WalkerMeasures& walker);

  // A hole must stay where it is until it is removed.
  void AddHole(const Prism& hole);
  void RemoveHole(const Prism& hole);
  bool BuildChangedTiles();  // false when there were none

  std::optional<MeshPlace> Nearest(Vector3 position, float radius) const;
  std::optional<Vector3> Raycast(Vector3 from, Vector3 to) const;
  std::optional<Corridor> FindCorridor(Vector3 from, Vector3 to) const;
  std::optional<Corridor> FindCorridor(const MeshPlace& start, Vector3 to) const;
  std::vector<Vector3> CornersOf(const Corridor& corridor) const;
  void CutShort(Corridor& corridor, size_t polygons) const;  // it then ends as near to its old end as it gets

  dtNavMesh& Tiles() { return mesh_; }
  dtNavMeshQuery& Query() const { return query_; }
  const dtQueryFilter& Filter() const { return filter_; }

 private:
  static constexpr int mostSearched = 65'535;  // polygons; all that the library can count

  template <class Visit>
  void ForTilesTouching(const Box& box, Visit visit);

  TileGrid grid_;
  std::vector<NavigationTile> tiles_;
  bool hasChangedTiles_ = true;
  dtNavMesh mesh_;
  mutable dtNavMeshQuery query_;
  mutable std::vector<dtPolyRef> found_ = std::vector<dtPolyRef>(mostSearched);
  dtQueryFilter filter_;
};

}  // namespace Engine
