/*
 * Waits frame by frame until a loaded hub exists, no scene is changing and neither reward popup is
 * open; it returns at once if that holds already.
 */
#include "game/ui/hub/until_seen.h"

#include "engine/async/waits.h"
#include "game/loading/scene_changer.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

static bool AreRewardsShown() {
  return Menus().GetMenu("ConfirmPurchasePopup") || Menus().GetMenu("RewardPopup");
}

Engine::Task<> UntilUiCanBeSeen() {
  while (!FindHub() || !Hub().IsLoaded || SceneChanger().IsLoading() || AreRewardsShown()) {
    co_await Engine::NextFrame{};
  }
}

}  // namespace Game
