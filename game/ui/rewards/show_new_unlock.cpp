/*
 * Turns a list of feature ids into one reward popup. The popup's contents are built at once and
 * the task ends, while a detached coroutine waits for its turn among the unasked screens and only
 * then pushes the popup to the menus.
 */
#include "game/ui/rewards/show_new_unlock.h"

#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"
#include "game/items/gacha/reward_popups.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"

namespace Game {

static const Engine::Described<ShowNewUnlock> showNewUnlockClass("Game.ShowNewUnlock");

void ShowNewUnlock::Describe(Engine::ClassDescription<ShowNewUnlock>& about) {
  about.Base<Engine::ActionTask>().Field<&ShowNewUnlock::newFeatureIds>("newFeatureIds");
}

// The contents are taken by value, so the coroutine owns them through the wait, long after
// OnExecute has returned.
static Engine::Task<> ShowInItsTurn(RewardsLootParam rewards) {
  co_await TurnOf(Unasked::Features);
  Menus().Push(UIManager::RewardsPopup, std::move(rewards));
}

void ShowNewUnlock::OnExecute() {
  const std::vector<std::string> ids = newFeatureIds.Get();
  if (ids.empty()) return EndAction(false);

  RewardsLootParam rewards{.Title = LocalizationManager::Localize("UI_Txt_NewFeatureUnlock")};
  for (const std::string& id : ids) {
    MenuItemData* feature = MetaData().Presentation.GetUnlockableFeature(id);
    if (!feature) continue;
    rewards.NewFeatureList.push_back(feature);
    // The line break goes before each later feature only, so two of them give "A. text", a break,
    // then "B. text".
    rewards.Description += (rewards.Description.empty() ? "" : "\n") + feature->Name() + ". " + feature->Description();
  }
  MoreAsync::FireAndForgetTask(ShowInItsTurn(std::move(rewards)));
  EndAction();
}

}  // namespace Game
