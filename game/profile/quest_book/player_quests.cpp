/*
 * Keeps the quest book: it finds and creates quests, tracks one of them and pays out rewards. A
 * claim enters through CompleteQuestTask, which validates it and issues CompleteQuestRequest; that
 * looks the quest up again, validates once more and applies. Both ways of drawing loot, at once or
 * over awaits, end in the ApplyCompleteQuest that takes a finished response, hands the loot to the
 * stock and closes the quest. The tracked quest is held in lastTrackedQuestID, IsTrackedByChoice
 * and the quest's own flag, which have to change together.
 */
#include "game/profile/quest_book/player_quests.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/items/gacha/gacha.h"
#include "game/items/loot/loot_tables.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

template <class Test>
static Quest FindQuest(const std::vector<Quest>& book, Test test) {
  return Engine::FirstOrNone(book, [&](const Quest& quest) { return test(*quest); });
}

// A quest may have no data row, and then it matches no id.
static bool HasRow(const QuestInstance& quest, std::string_view id) {
  return quest.Data() && quest.Data()->ID() == id;
}

PlayerQuests::PlayerQuests(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerStock& stock)
    : ProfilePart(changes), homebase_(homebase), stock_(stock) {}

// The first enabled quest in the order of the book wins when a category has several.
Quest PlayerQuests::GetQuest(EQuestCategory category) const {
  return FindQuest(Grimoire, [&](const QuestInstance& quest) {
    return quest.Data() && quest.Data()->Enabled() && quest.Data()->Category() == category;
  });
}

// Compares the quest's own category and id first, so a quest without a row can be found too.
// Disabled quests are also found; ValidateCompleteQuest refuses them.
Quest PlayerQuests::GetQuest(EQuestCategory category, std::string_view id) const {
  return FindQuest(Grimoire, [&](const QuestInstance& quest) {
    return quest.Category == category && (quest.QuestID == id || HasRow(quest, id));
  });
}

Quest PlayerQuests::CreateGrimoire(QuestData& data) {
  // A row that is already in the book gives back its existing quest, with its progress, instead of
  // a second entry.
  if (Quest known = GetQuest(data.Category(), data.ID())) return known;
  const Quest quest = QuestInstance::Create(data);
  Grimoire.push_back(quest);
  return quest;
}

void PlayerQuests::TrackQuest(Quest quest, bool byChoice) {
  // The former quest is looked up by the old id, so this has to come before the id is overwritten.
  const Quest before =
      FindQuest(Grimoire, [&](const QuestInstance& other) { return HasRow(other, lastTrackedQuestID); });
  lastTrackedQuestID = quest ? quest->DataID() : "";  // first, for who hears of the change asks for it
  IsTrackedByChoice = byChoice;
  // Clearing comes before setting, so that tracking the same quest again leaves its flag true. A
  // null quest just ends the tracking.
  if (before) before->SetIsTracked(false);
  if (quest) quest->SetIsTracked(true);
  MarkProfileAsChanged();
}

bool PlayerQuests::IsChosenQuestOpen() const {
  const Quest tracked = Engine::FirstOrNone(Grimoire, &QuestInstance::IsTracked);
  return IsTrackedByChoice && tracked && tracked->IsActive();
}

// A missing, rowless or disabled quest is InvalidQuest; one that exists but can't be claimed yet
// is InvalidQuestState.
ResponseStatus PlayerQuests::ValidateCompleteQuest(const Quest& quest) {
  if (!quest || !quest->Data() || !quest->Data()->Enabled()) return ResponseStatus::InvalidQuest;
  return quest->IsReadyToClaim() ? ResponseStatus::Success : ResponseStatus::InvalidQuestState;
}

// A box that was opened has become its contents.
static LootList WithoutOpenedBoxes(const CompleteQuestResponse& rewards) {
  // Works on a copy, so the response still lists the boxes. Each opened box takes off one: 3 of a
  // box with two of them opened leaves 1.
  LootList loot = rewards.Loots;
  for (const GachaRewardData& box : rewards.GachaRewardDatas) {
    if (box.Data) loot.SubstractItem(box.Data, 1);
  }
  return loot;
}

// Delivers loot that is already drawn and closes the quest, without validating it. StorageFull in
// the answer doesn't mean refusal: the quest is completed all the same.
CompleteQuestResponse PlayerQuests::ApplyCompleteQuest(Quest quest, CompleteQuestResponse response, bool forceInbox) {
  const auto deliver = [&](const LootList& loot) {
    const DeliveredRewards delivered = stock_.HandleQuestRewardPopup(loot, forceInbox);
    // One delivery that didn't fit marks the whole response, and later ones that do fit don't
    // reset it.
    if (!delivered.IsStored) response.Status = ResponseStatus::StorageFull;
    std::ranges::copy(delivered.LootInstances, std::back_inserter(response.LootInstances));
    response.StackableLoots.AddItems(delivered.StackableLoots);
  };
  deliver(WithoutOpenedBoxes(response));
  for (const GachaRewardData& box : response.GachaRewardDatas) deliver(box.LootList);

  quest->CompleteQuest(response.Time, quest->AutoComplete);
  // The answer carries the time that the quest has recorded, not the one passed in.
  response.Time = quest->CompletedOn;
  // This must be asked before the flag is cleared below, or the remembered id would outlive the
  // tracking.
  if (quest->IsTracked()) {
    lastTrackedQuestID.clear();
    IsTrackedByChoice = false;
  }
  quest->SetIsTracked(false);
  MarkProfileAsChanged();
  return response;
}

CompleteQuestResponse PlayerQuests::ApplyCompleteQuest(Quest quest, bool forceInbox) {
  CompleteQuestResponse response;
  response.Status = ResponseStatus::Success;
  std::shared_ptr<LootTableGroup> tables;
  // The rewards depend on the headquarters level at the moment of the claim.
  response.Loots = quest->GetRewards(homebase_.HQLevel(), tables);
  response.GachaRewardDatas = Gacha::ExtractGachaFromLootTable(response.Loots).GachaRewards;
  return ApplyCompleteQuest(std::move(quest), std::move(response), forceInbox);
}

Engine::Task<CompleteQuestResponse> PlayerQuests::ApplyCompleteQuestAsync(Token token, Quest quest) {
  CompleteQuestResponse response;
  // The quest may change during the awaits below, so its state is kept for comparison.
  const EQuestState state = quest->State;
  const std::string table = quest->GetRewards();
  if (Gacha::IsGacha(table)) {
    response.Loots = co_await MetaData().Loot.DrawFromGachaAsync(token, table);
  } else if (MetaData().Loot.IsMetaLootTable(table)) {
    response.Loots = co_await MetaData().Loot.DrawFromLootTablesAsync(token, table);
  }
  response.GachaRewardDatas = co_await Gacha::ExtractGachaFromLootTableAsync(token, response.Loots);
  // No await lies between this check and the delivery, so the state can't change in between by
  // another coroutine of the same thread. The drawn loot is dropped with the old response.
  if (quest->State != state) {  // it was claimed meanwhile
    CompleteQuestResponse refusal;
    refusal.Status = ResponseStatus::InvalidQuestState;
    co_return refusal;
  }
  response.Status = ResponseStatus::Success;
  co_return ApplyCompleteQuest(std::move(quest), std::move(response), /*forceInbox=*/false);
}

Engine::Task<CompleteQuestResponse> PlayerQuests::CompleteQuestRequest(Token, EQuestCategory category, std::string id,
                                                                       bool forceInbox) {
  // An unknown id gives null, which the validation turns into InvalidQuest.
  const Quest quest = GetQuest(category, id);
  CompleteQuestResponse response;
  response.Status = ValidateCompleteQuest(quest);
  // The whole response is replaced, status included, so StorageFull can come back although the
  // validation passed.
  co_await ApplyIfValid(response.Status, [&] { response = ApplyCompleteQuest(quest, forceInbox); });
  co_return response;
}

static void TrackQuestRewards(const QuestInstance& quest, const LootList& loot) {
  TrackingManager* tracking = FindTracking();
  if (!tracking) return;
  TrackingManager::Products received;
  for (const auto& [item, quantity] : loot) {
    // Only usable items are reported; other loot is left out of the transaction.
    if (!dynamic_cast<UsableItemData*>(item)) continue;
    const std::string category = item->Category() ? item->Category()->Name() : "";
    received.push_back(TrackingManager::CreateTransactionProduct(item->ID(), category, quantity));
  }
  tracking->TrackTransaction("TRADE", "questComplete", quest.QuestID, {}, received);
}

Engine::Task<CompleteQuestResponse> PlayerQuests::CompleteQuestTask(Token token, Quest quest, bool forceInbox) {
  // The request reads the quest and its row, so it may run only once the validation has ruled out
  // null for both.
  const CompleteQuestResponse response = co_await ValidatingTask<CompleteQuestResponse>(
      token, ValidateCompleteQuest(quest),
      [&] { return CompleteQuestRequest(token, quest->Category, quest->Data()->ID(), forceInbox); });
  if (response.Status == ResponseStatus::Success) TrackQuestRewards(*quest, response.Loots);
  co_return response;
}

void PlayerQuests::SkipCurrentTrackedQuest() {
  const auto isBeingSkipped = [](const Quest& quest) { return quest->IsInProgress() && quest->IsSkipped; };
  // A quest stays in progress until its skip has taken effect, and repeated calls must not skip
  // the next one meanwhile.
  if (std::ranges::any_of(Grimoire, isBeingSkipped)) return;
  Quest quest = Engine::FirstOrNone(Grimoire, &QuestInstance::IsTracked);
  if (!quest) quest = Engine::FirstOrNone(Grimoire, &QuestInstance::IsInProgress);
  if (!quest) return;
  Engine::Log::Information("Current tracked quest {0} has been skipped!", quest->QuestID);
  quest->ForceFSMQuestComplete();
}

}  // namespace Game
