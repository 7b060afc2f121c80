/*
 * Tells the player how a run or a battle for the base has ended and sends him on from there. Both
 * popups read their parameter in OnPush, build one RewardsPopupContainerParam of localized texts
 * and items, and hand it to their container, whose button carries the way out. The loot comes from
 * the current encounter of the profile's outing, so it can only be listed while that encounter is
 * still set. isOfFallen_ is written in OnPush and decides in RegisterFocusedListeners whether the
 * popup closes by itself once the main character lives again.
 */
#include "game/screens/results/result_popups.h"

#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/homebase/base_defense.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/quests/quest_manager.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game {

// An outing without an encounter gives an empty list, and so does one in which nothing was looted.
// An item ID without a record in the metadata is left out, so the list can be shorter than
// LootedItems.
static LootList LootOfThisRun() {
  LootList loot;
  if (!Profile().Outing.HasEncounter()) return loot;
  for (const auto& [itemID, quantity] : Profile().Outing.CurrentEncounter()->LootedItems) {
    if (UsableItemData* record = MetaData().GetItemData(itemID)) loot.AddItem(record, quantity);
  }
  return loot;
}

// For the living the given items are ignored: what they take along is built anew from the outing.
Items ResultScreenPopup::populateResultScreenList(const Items& items, bool isDead) {
  return isDead ? items : CreateItems(LootOfThisRun());
}

static bool IsInFirstLevel() {
  return Profile().Outing.EncounterID() == QuestManager::FTUE_QUEST_ID;
}

void ResultScreenPopup::OnCreated() {
  Popup::OnCreated();
  KeepVisibleBelow = false;
  BackgroundCloseIsEnable = false;
}

void ResultScreenPopup::OnPush(const MenuArgument& param) {
  const auto* given = param.As<ResultPopupPushParam>();
  // A push without the expected parameter falls back on the defaults of ResultPopupPushParam
  // instead of failing.
  const ResultPopupPushParam result = given ? *given : ResultPopupPushParam();
  isOfFallen_ = result.IsDead;
  // Chosen before Popup::OnPush runs, so that the base already finds the sound of defeat.
  if (isOfFallen_) openMenuSnd = SoundUIData::OPEN_POPUP_DEFEAT;
  Popup::OnPush(param);
  const auto text = &LocalizationManager::Localize;
  const Items shown = populateResultScreenList(result.Items, result.IsDead);

  RewardsPopupContainerParam content;
  // Death in the first level comes before the general case, because there nothing is lost: the
  // content gets no item list, even if items were handed in.
  if (result.IsDead && IsInFirstLevel()) {
    content = {.Title = text("UI_Txt_YouDied"),
               .Description = text("UI_Txt_DeathTextFirstLevel"),
               .LootMessage = text("UI_Txt_DeathTextNothingLost"),
               .ButtonLabel = text("UI_Btn_GetUp")};
  } else if (result.IsDead) {
    content = {.Title = text("UI_Txt_YouDied"),
               .Description = text("UI_Txt_DeathText"),
               .LootMessage = text("UI_Txt_DeathTextItems"),
               .ButtonLabel = text("UI_Btn_GoBack"),
               .UsableItemInstanceList = shown};
  } else {
    // Only this case can be cancelled, as the player is still alive and may stay. With two looted
    // items the message is UI_Txt_Collected, with none it is UI_Txt_LeavingEmpty above an empty
    // list.
    content = {.Title = text("UI_Txt_GoingBack"),
               .LootMessage = text(shown.empty() ? "UI_Txt_LeavingEmpty" : "UI_Txt_Collected"),
               .ButtonLabel = text("UI_Txt_GoBackToWorld"),
               .CanBeCancelled = true,
               .displayNewLabel = true,
               .UsableItemInstanceList = shown};
  }
  // A living player outside the base gets no callback from here, so for him the container is left
  // with the one it has by default.
  if (result.IsDead || result.InBase) content.ActionButtonCallBackClick = &ActionButtonClick_BackToBase;
  mainPopupContainer->Setup(content);
}

// Closes the popup when the main character is revived. Pop takes whatever menu is on top, which is
// why the subscription lives in whileOnTop: it must not outlast the time in which that menu is
// this popup.
static void CloseOnceHelpedUp(Popup& popup, Engine::Subscriptions& whileOnTop) {
  const CharacterComponent* fallen = FindMainCharacter();
  if (!fallen || !fallen->Health()) return;
  const auto close = [] { Menus().Pop(); };
  // He may have been revived before this popup came to the top. The event would then not come
  // again for that revival, so the popup closes at once.
  if (!fallen->IsDead()) return close();
  fallen->Health()->RevivedEvent.Subscribe(popup, whileOnTop, close);
}

void ResultScreenPopup::RegisterFocusedListeners() {
  if (isOfFallen_) CloseOnceHelpedUp(*this, WhileOnTop);
}

static void RestartQuestGraphs() {
  if (QuestManager* quests = FindQuests()) quests->StartQuestFSM();
}

// No member: the popup is gone long before this ends.
static Engine::Task<> ReturnFromResult() {
  // The room is left, and waited for, before another encounter is started or the way home is
  // taken, so that he does not carry the old room's game along.
  const NetManager* net = FindNet();
  if (auto* rooms = FindRoomNetwork(); rooms && net && net->Encounters.InGame()) co_await rooms->LeaveRoom();

  // The faction's startup encounter is the first choice, but a player who is in the tutorial level
  // goes back into that one, whatever his faction. If neither gives a record, he goes home and the
  // run counts as not successful.
  const FactionData* faction = Profile().Identity.Faction();
  EncounterData* firstLevel = faction ? MetaData().Encounters.GetEncounter(faction->StartupEncounter()) : nullptr;
  if (IsInFirstLevel()) firstLevel = MetaData().Encounters.GetEncounter(QuestManager::FTUE_QUEST_ID);
  if (!firstLevel) co_return Profile().Routes.BackToHome(/*success=*/false, /*loadLevel=*/true);

  // The quest graphs are stopped but not destroyed, since they are needed again on both outcomes:
  // onEncounterStarted restarts them when the encounter begins, and the branch below does so when
  // it could not be started.
  if (QuestManager* quests = FindQuests()) quests->StopAllFSM(/*destroy=*/false);
  // Reset before the encounter starts, or the new run would take over the value left by the last
  // one.
  Profile().Outing.PlayerHealthPercent = 1;
  const EncounterStart start{.onEncounterStarted = &RestartQuestGraphs};
  if (!co_await Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(*firstLevel), start)) {
    RestartQuestGraphs();
  }
}

void ResultScreenPopup::ActionButtonClick_BackToBase() {
  MoreAsync::FireAndForgetTask(ReturnFromResult());
}

void BaseDefenceResultScreenPopup::OnCreated() {
  Popup::OnCreated();
  KeepVisibleBelow = false;
  BackgroundCloseIsEnable = false;
  // The sound depends on who has won, which is not known yet, so OnPush plays it by itself.
  openMenuSnd.clear();
}

// A friend who has helped holds no quest of that place, and finds nothing in his journal.
static bool IsPlaceOfQuest() {
  const std::string place = Profile().Outing.EncounterID();
  const auto& quests = Profile().Quests.Grimoire;
  // Without an encounter the place is empty, and it must not be compared then: it would match a
  // quest that names no encounter either.
  return !place.empty() && std::ranges::any_of(quests, [&](const auto& quest) {
    return quest->EncounterID == place && quest->IsActive();
  });
}

// Losses go before loot: a winner who lost one item and looted three sees only the lost one. The
// hint to claim the reward in the journal stands in the description then, but takes the place of
// the loot message when nothing was lost.
static RewardsPopupContainerParam Victory(const Items& lost) {
  const auto text = &LocalizationManager::Localize;
  if (!lost.empty()) {
    return {.Title = text("UI_Txt_Victory"),
            .Description = text(IsPlaceOfQuest() ? "UI_Txt_ClaimRewardInJournal" : "UI_Txt_Congrats"),
            .LootMessage = text("UI_Txt_YouLostTheseItems"),
            .UsableItemInstanceList = lost};
  }
  const LootList loot = LootOfThisRun();
  const char* keeps = loot.empty() ? "UI_Txt_YouLostNothing" : "UI_Txt_Collected";
  return {.Title = text("UI_Txt_Victory"),
          .Description = text("UI_Txt_Congrats"),
          .LootMessage = text(IsPlaceOfQuest() ? "UI_Txt_ClaimRewardInJournal" : keeps),
          .displayNewLabel = true,
          .resultScreenInventoryList = loot};
}

static RewardsPopupContainerParam Defeat(const BaseDefenseResultPopupPushParam& result) {
  const auto text = &LocalizationManager::Localize;
  const CharacterComponent* player = FindMainCharacter();
  const bool hasFallen = player && player->IsDead(), hasLost = hasFallen || !result.Items.empty();
  // The order of these cases matters. A dead player whose friends fight on reads
  // UI_Txt_FellBesideFriends and not UI_Txt_FellAtTheGate, and one who fell and then left is told
  // of his fall, not of his leaving.
  return {.Title = text(result.FriendsFightOn ? "UI_Txt_YouDied" : "UI_Txt_YouFailed"),
          .Description = text(result.FriendsFightOn ? "UI_Txt_FellBesideFriends"
                              : hasFallen           ? "UI_Txt_FellAtTheGate"
                              : result.HasLeft      ? "UI_Txt_LeftTheGate"
                                                    : "UI_Txt_FailedText"),
          .LootMessage = text(hasLost ? "UI_Txt_YouLostTheseItems" : "UI_Txt_YouLostNothing"),
          .UsableItemInstanceList = result.Items};
}

void BaseDefenceResultScreenPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* given = param.As<BaseDefenseResultPopupPushParam>();
  const BaseDefenseResultPopupPushParam result = given ? *given : BaseDefenseResultPopupPushParam();
  const bool won = result.BattleWon;
  isOfFallen_ = result.FriendsFightOn;
  WhileOnTop.End();  // it may have told of his fall until now
  // The battle is looked up only while friends fight on. If the scene has none, nothing is
  // subscribed, and the popup stays until he is helped up or taps the button.
  auto* battle = isOfFallen_ ? Engine::Scenes::FindFirst<IBaseDefense>() : nullptr;
  if (battle)
    battle->BaseDefenseEvent.Subscribe(*this, WhileStacked, [this](auto&) { PopItself(); });  // for its result

  PlayUISound(won ? SoundUIData::OPEN_POPUP_VICTORY : SoundUIData::OPEN_POPUP_DEFEAT);
  if (SoundManager* sound = FindGameSound()) sound->PostDeathState();  // it has no music, and the battle is over
  // Unless the battle was won, a redirection that still waits for the hub is dropped, so he is not
  // led on to it after a defeat.
  if (!won) RedirectionManager::Pending().MetaHudIdleRedirectionString.clear();
  RewardsPopupContainerParam content = won ? Victory(result.Items) : Defeat(result);
  content.ButtonLabel = LocalizationManager::Localize("UI_Txt_GoBackToBase");
  // Captures the outcome by value, because the result is a local that is gone by the time the
  // button is tapped.
  content.ActionButtonCallBackClick = [won] { Profile().Routes.BackToHome(won, /*loadLevel=*/true); };
  mainPopupContainer->Setup(content);
}

void BaseDefenceResultScreenPopup::RegisterFocusedListeners() {
  if (isOfFallen_) CloseOnceHelpedUp(*this, WhileOnTop);
}

void BaseDefenceResultScreenPopup::ActionButtonClick_BackTWorld() {
  MoreAsync::FireAndForgetTask(Profile().Routes.BackToWorldMap());
}

}  // namespace Game
