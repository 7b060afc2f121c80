// What the buttons of a quest do.
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/complete_quest_response.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/tutorial/dialog_menu.h"
#include "game/tutorial/quest_notices.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/navigation/quest_redirection.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

// OnCollectAll takes the same flag, so a second tap on either button returns at once while a claim
// is running. TryCollectRewardsAsync clears it when it ends.
void JournalMenu::OnCollectReward(Quest quest, std::shared_ptr<GachaGroup> gachaGroup) {
  if (std::exchange(collectingReward_, true)) return;
  CloseItemMenu();
  // It keeps its own copies and a reference to the journal that is tested before use, since it may
  // run only after a dialogue, when the menu can be gone.
  const auto claim = [quest, gachaGroup, journal = Engine::Ref(this)] {
    MoreAsync::FireAndForgetTask(TryCollectRewardsAsync({quest}, gachaGroup, journal));
  };
  // A quest with nothing to say is claimed on the spot; otherwise the claim is handed to the
  // dialogue as its callback.
  const std::string dialogue = quest->Data() ? quest->Data()->DialogDisplayedToClaim() : "";
  dialogue.empty() ? claim() : UIManager->ShowDialog(dialogue, claim);
}

// Those about which somebody has a word to say are claimed one by one.
std::vector<Quest> JournalMenu::ClaimableAtOnce() const {
  std::vector<Quest> claimable;
  // Away from home the list is empty, which also hides the button for claiming all in ShowBadges.
  if (!Profile().Map.IsInHomebase) return claimable;
  // QuestsOf drops quests without data, so the filter can read Data() unchecked.
  for (const TabsType tab : questTabs) {
    std::ranges::copy_if(QuestsOf(tab), std::back_inserter(claimable), [](const Quest& quest) {
      return quest->IsReadyToClaim() && quest->Data()->DialogDisplayedToClaim().empty();
    });
  }
  return claimable;
}

void JournalMenu::OnCollectAll() {
  if (std::exchange(collectingReward_, true)) return;
  CloseItemMenu();
  // The list is fixed here, before the first answer comes in. No box goes with it, since the
  // rewards don't come from a single card.
  MoreAsync::FireAndForgetTask(TryCollectRewardsAsync(ClaimableAtOnce(), nullptr, Engine::Ref(this)));
}

// The list comes by value because the task lives on after the callback that starts it.
static Engine::Task<> OpenForNextReward(std::vector<Quest> claimed) {
  co_await TurnOf(Unasked::NextReward);
  const auto& book = Profile().Quests.Grimoire;
  // The book is searched only after the wait, so the states are those of that moment. The first
  // match in book order wins, and without one no screen opens. A quest with the ID Q7 leads to
  // "JournalMenu_Q7".
  const auto next = std::ranges::find_if(book, [&](const Quest& quest) {
    return std::ranges::count(claimed, quest) == 0 && quest->Data() && quest->IsReadyToClaim() && quest->IsVisible() &&
           !quest->IsEvent();
  });
  if (next != book.end()) RedirectionManager::Goto("JournalMenu_" + (*next)->Data()->ID());
}

// The contents of its boxes are among the rest already.
static void AddLoot(RewardsLootParam& loot, const CompleteQuestResponse& response) {
  // Called once for each claimed quest, so the loot of several adds up in one parameter.
  loot.resourcesList.AddItems(response.StackableLoots);
  std::ranges::copy(response.LootInstances, std::back_inserter(loot.UsableItemInstanceList));
  // The caller lets only Success and StorageFull through, so from here on the storage was full.
  // One such answer among several is enough to set the message, as no later one takes it back.
  if (response.Status == ResponseStatus::Success) return;
  loot.AddedToBackpackStashSuccess = false;
  loot.LootMessage = LocalizationManager::Localize("UI_Txt_ItemsTransfertToInbox");
}

// A static task with parameters by value: it holds all it needs itself, and reaches the journal
// only through a reference that it tests first.
Engine::Task<> JournalMenu::TryCollectRewardsAsync(std::vector<Quest> quests, std::shared_ptr<GachaGroup> gachaGroup,
                                                   Engine::Ref<JournalMenu> journal) {
  RewardsLootParam loot{.ShowTargetInventoryMessage = true};
  std::vector<Quest> claimed;
  try {
    // One request at a time: the next quest is sent only when the last one has its answer.
    for (const Quest& quest : quests) {
      const CompleteQuestResponse response =
          co_await Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest);
      // Any other status skips this quest alone. If three quests answer Success, a failure and
      // StorageFull, the first and third are claimed and shown together.
      if (response.Status != ResponseStatus::Success && response.Status != ResponseStatus::StorageFull) continue;
      AddLoot(loot, response);
      claimed.push_back(quest);
    }
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("{0}", error.what());
  }
  // An error ends the loop but not the task, so what was claimed before it is still shown here.
  if (!claimed.empty() && FindHub()) {
    // The journal goes, with all above it, before the popup is pushed; in the other order the
    // popup would go with it.
    if (journal) Menus().PopWithAllAbove(*journal);
    loot.Quest = claimed.front();
    loot.CallBack = [claimed] {
      Menus().PopAllAbove(Menus().BottomKey());
      MoreAsync::FireAndForgetTask(OpenForNextReward(claimed));
      for (const Quest& quest : claimed) Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
    };
    Menus().Push(UIManager::ConfirmPurchasePopup, ConfirmPurchaseData{.GachaGroup = gachaGroup, .LootData = loot});
  }
  if (journal) journal->collectingReward_ = false;
}

void JournalMenu::OnTrackQuest(Quest quest) {
  CloseItemMenu();
  // A tap on the tracked quest lets go of it by tracking none, and the journal stays open.
  if (quest->IsTracked()) return Profile().Quests.TrackQuest(nullptr, /*byChoice=*/true);
  Profile().Quests.TrackQuest(quest, /*byChoice=*/true);
  // While a dialogue menu is open the journal isn't closed and the HUD gets no notice, though the
  // quest is tracked already.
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
