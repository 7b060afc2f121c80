// What the buttons of a quest do.
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/complete_quest_response.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/tutorial/dialog_menu.h"
#include "game/tutorial/quest_notices.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/menus/close_menu.h"
#include "game/ui/navigation/quest_redirection.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

void JournalMenu::OnCollectReward(Quest quest, std::shared_ptr<GachaGroup> gachaGroup) {
  if (std::exchange(collectingReward_, true)) return;
  CloseItemMenu();
  const auto claim = [quest, gachaGroup, journal = Engine::Ref(this)] {
    MoreAsync::FireAndForgetTask(TryCollectRewardsAsync(quest, gachaGroup, journal));
  };
  const std::string dialogue = quest->Data() ? quest->Data()->DialogDisplayedToClaim() : "";
  dialogue.empty() ? claim() : UIManager->ShowDialog(dialogue, claim);
}

// Several are claimed in a row.
static void OpenForNextReward(const JournalMenu::Quest& claimed) {
  const auto& book = Profile().Quests.Grimoire;
  const auto next = std::ranges::find_if(book, [&](const JournalMenu::Quest& quest) {
    return quest != claimed && quest->Data() && quest->IsReadyToClaim() && quest->IsVisible() && !quest->IsEvent();
  });
  if (next != book.end()) RedirectionManager::Goto("JournalMenu_" + (*next)->Data()->ID());
}

static RewardsLootParam QuestLoot(const JournalMenu::Quest& quest, const CompleteQuestResponse& response) {
  const bool isStored = response.Status == ResponseStatus::Success;
  const auto backToHud = [quest] {
    Menus().PopAllAbove(Menus().BottomKey());
    OpenForNextReward(quest);
    Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
  };
  return {.resourcesList = response.StackableLoots,
          .gachaRewardDatas = response.GachaRewardDatas,
          .UsableItemInstanceList = response.LootInstances,
          .LootMessage = isStored ? "" : LocalizationManager::Localize("UI_Txt_ItemsTransfertToInbox"),
          .ShowTargetInventoryMessage = true,
          .AddedToBackpackStashSuccess = isStored,
          .CallBack = backToHud,
          .Quest = quest};
}

Engine::Task<> JournalMenu::TryCollectRewardsAsync(Quest quest, std::shared_ptr<GachaGroup> gachaGroup,
                                                   Engine::Ref<JournalMenu> journal) {
  try {
    const CompleteQuestResponse response =
        co_await Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest);
    const bool isGranted = response.Status == ResponseStatus::Success || response.Status == ResponseStatus::StorageFull;
    if (isGranted && FindHub()) {
      if (journal) CloseWithAllAbove(*journal);
      Menus().Push(UIManager::ConfirmPurchasePopup,
                   ConfirmPurchaseData{.GachaGroup = gachaGroup, .LootData = QuestLoot(quest, response)});
    }
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("{0}", error.what());
  }
  if (journal) journal->collectingReward_ = false;
}

void JournalMenu::OnTrackQuest(Quest quest) {
  CloseItemMenu();
  if (quest->IsTracked()) return Profile().Quests.TrackQuest(nullptr);
  Profile().Quests.TrackQuest(quest);
  if (Menus().GetMenu<DialogMenu>()) return;
  Menus().Pop();
  for (auto* hud : Menus().Object().GetAllBelow<IQuestNotices>(Engine::GameObject::Which::All)) {
    hud->ShowQuestNotification(quest, /*completed=*/false);
  }
}

void JournalMenu::OnGoToObjective(Quest quest) {
  GoToObjectiveOf(quest);
}

void JournalMenu::OnStartQuest(Quest quest) {
  CloseItemMenu();
  quest->StartQuestProgress(/*force=*/false);
}

}  // namespace Game
