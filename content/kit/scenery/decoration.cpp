/*
 * Gives the decoration a detail group of two levels, the first with all the renderers found below
 * it and the second empty, and adds the component LODByQuality beside it.
 */
#include "content/kit/scenery/decoration.h"

#include "engine/render/renderers/detail_group.h"
#include "engine/scene/game_object.h"
#include "game/presentation/quality/quality_manager.h"

namespace Game::Kit {

void MakeDispensable(Engine::GameObject& decoration) {
  // Inactive objects are counted too, so parts that are switched on later belong to the group as
  // well.
  const std::vector<Engine::Renderer*> all = decoration.GetAllBelow<Engine::Renderer>(Engine::GameObject::Which::All);
  decoration.Add<Engine::DetailGroup>().SetLevels({{.Renderers = {all.begin(), all.end()}}, {}});
  decoration.Add<LODByQuality>();
}

}  // namespace Game::Kit
