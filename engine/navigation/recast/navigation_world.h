#pragma once

#include <recastnavigation/DetourCrowd.h>

#include <glm/gtc/type_ptr.hpp>

#include "engine/navigation/recast/navigation_mesh.h"

// The headers of this folder are for the navigation room alone.
namespace Engine {

class NavigationAgent;
class NavigationObstacle;

// The mesh, and the agents and obstacles that are on, whether there is a mesh or not.
class NavigationWorld {
 public:
  static constexpr int mostAgents = 512;  // further ones stay off the mesh until a place is free
  static constexpr float largestAgentRadius = 1.5f;
  static NavigationWorld& Get();

  std::vector<NavigationAgent*> agents;

  void SetMesh(std::unique_ptr<NavigationMesh> mesh, const NavigationSurface* builder);
  const NavigationSurface* Builder() const { return builder_; }
  const NavigationMesh* Settled();  // with all holes as they are now; none without a mesh
  dtCrowd& Crowd() { return *crowd_; }

  void CutLater(NavigationObstacle& obstacle);
  void Mend(NavigationObstacle& obstacle);
  void Step();

 private:
  void Cut(NavigationObstacle& obstacle);

  std::unique_ptr<NavigationMesh> mesh_;
  std::unique_ptr<dtCrowd> crowd_;
  const NavigationSurface* builder_ = nullptr;
  std::vector<Ref<NavigationObstacle>> toCut_;
  std::unordered_map<const NavigationObstacle*, Prism> holes_;
};

}  // namespace Engine
