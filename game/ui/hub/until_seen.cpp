#include "game/ui/hub/until_seen.h"

#include "engine/async/waits.h"
#include "game/loading/scene_changer.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

Engine::Task<> UntilUiCanBeSeen() {
  while (!FindHub() || !Hub().IsLoaded || SceneChanger().IsLoading()) co_await Engine::NextFrame{};
}

}  // namespace Game
