/*
 * Answers questions to the navigation mesh without keeping any state. Each call fetches the mesh
 * anew through Settled and must allow for null, and the path questions share FindCorridor, from
 * which FindPath takes corners and PathExists only whether it is complete.
 */
#include "engine/navigation/navigation.h"

#include "engine/navigation/recast/navigation_world.h"

namespace Engine {

bool Navigation::HasMesh() {
  return NavigationWorld::Get().Settled() != nullptr;
}

std::optional<Vector3> Navigation::NearestPoint(Vector3 position, float radius) {
  const NavigationMesh* mesh = NavigationWorld::Get().Settled();
  const std::optional<MeshPlace> place = mesh ? mesh->Nearest(position, radius) : std::nullopt;
  if (!place) return std::nullopt;
  return place->point;
}

std::optional<Vector3> Navigation::Raycast(Vector3 from, Vector3 to) {
  const NavigationMesh* mesh = NavigationWorld::Get().Settled();
  // Without a mesh the walk counts as stopped at its very start, since an empty answer would mean
  // that it gets through.
  return mesh ? mesh->Raycast(from, to) : from;
}

NavigationPath Navigation::FindPath(Vector3 from, Vector3 to) {
  const NavigationMesh* mesh = NavigationWorld::Get().Settled();
  const std::optional<Corridor> corridor = mesh ? mesh->FindCorridor(from, to) : std::nullopt;
  if (!corridor) return {};
  return {mesh->CornersOf(*corridor), corridor->isComplete};
}

bool Navigation::PathExists(Vector3 from, Vector3 to) {
  const NavigationMesh* mesh = NavigationWorld::Get().Settled();
  const std::optional<Corridor> corridor = mesh ? mesh->FindCorridor(from, to) : std::nullopt;
  return corridor && corridor->isComplete;
}

}  // namespace Engine
