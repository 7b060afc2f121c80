/*
 * Lays a grid of square cells over the chart, halves each into two triangles and keeps those whose
 * middle passes the test. Corners are shared between neighbours.
 */
#include "content/globe/surfaces.h"

#include <map>

namespace Game::Globe {

std::shared_ptr<Engine::TriangleMesh> CutOut(const std::function<bool(Place)>& belongs, float height) {
  constexpr float cell = 2;
  constexpr int reach = static_cast<int>(chartExtent / cell);
  const auto mesh = std::make_shared<Engine::TriangleMesh>();
  std::map<std::pair<float, float>, uint32_t> numbers;
  const auto addTriangle = [&](Place a, Place b, Place c) {
    if (!belongs((a + b + c) / 3.f)) return;
    for (const Place corner : {a, b, c}) {
      // Corners are whole multiples of the cell, so neighbours arrive at exactly equal floats and
      // find the same vertex.
      const auto [number, isNew] = numbers.try_emplace({corner.x, corner.y}, mesh->Vertices.size());
      if (isNew) mesh->Vertices.push_back(PointAt(corner, height));
      mesh->Indices.push_back(number->second);
    }
  };
  for (int north = -reach; north < reach; ++north) {
    for (int east = -reach; east < reach; ++east) {
      const Place corner = Place(east, north) * cell;
      // Both halves share the diagonal and run the same way round, so they face the same side.
      addTriangle(corner, corner + Place(0, cell), corner + cell);
      addTriangle(corner, corner + cell, corner + Place(cell, 0));
    }
  }
  return mesh;
}

}  // namespace Game::Globe
