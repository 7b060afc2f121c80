/*
 * Works out, once for each model name, the box it takes up on the ground and a mesh without its
 * downward faces, and keeps both in a map.
 */
#include "content/kit/scenery/scenery_model.h"

#include <map>

#include "content/kit/model.h"
#include "engine/base/game_static.h"

namespace Game::Kit {

static Engine::GameStatic<std::map<std::string, SceneryModel, std::less<>>> sceneryModels;

static Engine::Box FootprintOf(const Engine::Mesh& mesh) {
  constexpr float kneeHeight = 0.6f;
  Engine::Box footprint{{0, 0, 0}, {0, mesh.Bounds().max.y, 0}};
  for (const Engine::Vector3 corner : mesh.Data().Positions) {
    // Only corners below the knee widen the box, which always holds the origin. A lamp post's arm
    // and lantern hang higher and don't count.
    if (corner.y < kneeHeight) footprint = BoxAround(footprint, {{corner.x, 0, corner.z}, {corner.x, 0, corner.z}});
  }
  return footprint;
}

static std::shared_ptr<Engine::Mesh> WithoutUnderside(const Engine::Mesh& mesh) {
  constexpr float steepestSeen = -0.62f;  // the camera looks down by 33 degrees and more
  Engine::MeshData data = mesh.Data();
  const std::vector<uint32_t> all = std::exchange(data.Submeshes[0], {});
  for (auto corners = all.begin(); corners != all.end(); corners += 3) {
    // The first corner speaks for all three, since Shape gives a face one normal.
    if (data.Normals[*corners].y > steepestSeen) {
      data.Submeshes[0].insert(data.Submeshes[0].end(), corners, corners + 3);
    }
  }
  const auto upper = std::make_shared<Engine::Mesh>(std::move(data));
  upper->Name = mesh.Name;
  return upper;
}

const SceneryModel& SceneryModel::Of(std::string_view model) {
  if (const auto known = sceneryModels->find(model); known != sceneryModels->end()) return known->second;
  const auto mesh = Kit::MeshOf(model);
  // A map doesn't move its entries, so references handed out earlier outlast this insertion.
  return (*sceneryModels)[std::string(model)] = {FootprintOf(*mesh), WithoutUnderside(*mesh)};
}

}  // namespace Game::Kit
