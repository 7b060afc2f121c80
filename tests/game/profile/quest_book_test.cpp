/*
 * Follows rewards from a claimed quest to the place where they end up: backpack, stash or inbox.
 * Claims run as tasks, so a test can act between the start of a claim and its Await(), for
 * instance to claim twice or to supply the backend's answers. Full storage isn't a failed claim:
 * the status says StorageFull, and the rewards wait in the inbox. Reloading in the middle of a
 * test shows which parts of the quest book survive a save.
 */
#include "engine/device/files.h"
#include "game/core/owned_things.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/items/gacha/backend_stand_in.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/quest_book/delivered_rewards.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/complete_quest_response.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "profile_fixture.h"

namespace Game {
namespace {

class QuestBook : public ProfileFixture {
 protected:
  // Asking again for the same id gives the same quest, but its state is set anew each time.
  static Quest Met(const char* id, EQuestState state = EQuestState::ReadyToClaimReward) {
    const auto quest = Profile().Quests.CreateGrimoire(*Data().Quests.GetQuestData(id));
    quest->State = state;
    return quest;
  }
  static LootList Loot(const char* id, int quantity) {
    LootList loot;
    loot.AddItem(Data().GetItemByID(id), quantity);
    return loot;
  }
  // Adds one weapon at a time until only the given number of places is left. With room for 20 and
  // free at 1, it stops at 19. If fewer places are free already, nothing is added or removed.
  static void LeaveFreeWeaponSlots(int free) {
    const auto weapons = Profile().Inventories.GetBackpackWeapons();
    while (weapons->CurrentCapacity() < weapons->CurrentMaximumCapacity() - free) {
      weapons->TryAdd(MakeItem("Billhook_01"));
    }
  }
};

// Without an id, the category's first quest is returned; with one, the category has to match too,
// so FTUE_02 isn't found under Main. Tracking a quest takes the mark from the one before.
TEST_F(QuestBook, HoldsEachQuestOnceAndTracksOne) {
  const auto first = Met("FTUE_01"), second = Met("FTUE_02");
  EXPECT_EQ(Met("FTUE_01"), first);
  EXPECT_EQ(Profile().Quests.GetQuest(EQuestCategory::FTUE), first);
  EXPECT_EQ(Profile().Quests.GetQuest(EQuestCategory::Main, "FTUE_02"), nullptr);
  Profile().Quests.TrackQuest(first);
  Profile().Quests.TrackQuest(second);
  EXPECT_TRUE(!first->IsTracked() && second->IsTracked());
  EXPECT_FALSE(Profile().Quests.IsChosenQuestOpen());
  // The quest is tracked already. Only the note that the player chose it is new, and that note has
  // to survive the save.
  Profile().Quests.TrackQuest(second, /*byChoice=*/true);

  SaveAndReload();
  EXPECT_EQ(Profile().Quests.lastTrackedQuestID, "FTUE_02");
  EXPECT_TRUE(Profile().Quests.IsChosenQuestOpen());
  Profile().Quests.TrackQuest(nullptr);
  EXPECT_FALSE(Profile().Quests.GetQuest(EQuestCategory::FTUE, "FTUE_02")->IsTracked());
}

// A claim needs a quest, and one that is ready to be claimed. Once it has started, the quest
// counts as claimed, even before the result is there.
TEST_F(QuestBook, PaysForAQuestOnce) {
  PlayerQuests& quests = Profile().Quests;
  EXPECT_EQ(Await(quests.CompleteQuestTask({}, nullptr)).Status, ResponseStatus::InvalidQuest);
  const auto quest = Met("FTUE_02", EQuestState::InProgress);
  EXPECT_EQ(Await(quests.CompleteQuestTask({}, quest)).Status, ResponseStatus::InvalidQuestState);

  quest->State = EQuestState::ReadyToClaimReward;
  quests.TrackQuest(quest);
  // This claim is deliberately not awaited yet, so that the next one meets it halfway and is
  // refused.
  const auto claim = quests.CompleteQuestTask({}, quest, /*forceInbox=*/true);
  EXPECT_EQ(Await(quests.CompleteQuestTask({}, quest)).Status, ResponseStatus::InvalidQuestState);
  const CompleteQuestResponse response = Await(claim);
  EXPECT_EQ(response.Status, ResponseStatus::StorageFull);
  EXPECT_EQ(response.Time, ServerClock::GetServerTime());
  EXPECT_FALSE(quest->IsTracked());
  EXPECT_EQ(quests.lastTrackedQuestID, "");
  EXPECT_FALSE(response.Loots.empty());
  // The inbox gets one message for each stackable reward and one for each single instance.
  EXPECT_EQ(Profile().Inbox.InboxInventoryMessages.size(),
            response.StackableLoots.size() + response.LootInstances.size());
}

// Two weapons meet one free place in the backpack. They aren't split: both go to the inbox, or
// both to the stash when it can be used.
TEST_F(QuestBook, RewardsThatFindNoRoomGoToTheStashElseToTheInbox) {
  LeaveFreeWeaponSlots(1);
  const DeliveredRewards rewards = Profile().Stock.HandleQuestRewardPopup(Loot("Billhook_01", 2), false);
  EXPECT_FALSE(rewards.IsStored);
  EXPECT_EQ(rewards.LootInstances.size(), 2u);
  EXPECT_EQ(Profile().Inbox.InboxInventoryMessages.size(), 2u) << "they stay together";

  // The stash no longer depends on its building, so it can take the weapons.
  Profile().Inventories.UseStashBuilding = false;
  EXPECT_TRUE(Profile().Stock.HandleQuestRewardPopup(Loot("Billhook_01", 2), false).IsStored);
  EXPECT_EQ(Profile().Inventories.GetStashWeapons()->CurrentCapacity(), 2);
}

// Food that waits is merged into one message: 5 + 7 + 3 = 15. The two weapons stay separate, which
// makes three messages in all.
TEST_F(QuestBook, WhatOfACurrencyFindsNoRoomWaitsAsOne) {
  const auto waiting = []() -> const Items& { return Profile().Inbox.InboxInventoryMessages; };
  const Items food{MakeItem("Food", 5), MakeItem("Food", 7)};
  Profile().Stock.HandleQuestRewardPopup(food, /*forceInbox=*/true);
  Profile().Stock.HandleQuestRewardPopup(Loot("Billhook_01", 2), /*forceInbox=*/true);
  Profile().Stock.HandleQuestRewardPopup(Loot("Food", 3), /*forceInbox=*/true);
  ASSERT_EQ(waiting().size(), 3u);
  EXPECT_EQ(waiting().front()->Quantity(), 15);
  // Merging must not change the items passed in, so the first one still has its 5.
  EXPECT_EQ(food.front()->Quantity(), 5) << "as it was granted";

  // Pushing straight into the list goes around the merging and adds nine messages of 2. Loading
  // has to gather them: 15 + 18 = 33.
  for (int evening = 0; evening < 9; ++evening) Profile().Inbox.InboxInventoryMessages.push_back(MakeItem("Food", 2));
  SaveAndReload();  // as older games have left them
  ASSERT_EQ(waiting().size(), 3u);
  EXPECT_EQ(waiting().front()->Quantity(), 33);
}

// The first answer holds two bags, and opening each takes an answer of its own. The weapon from
// the first bag finds no room, yet the second bag must still be paid out: 3 + 4 = 7 wood.
TEST_F(QuestBook, EveryBoxThatTheBackendOpensIsPaidOutInItsPlace) {
  auto& backend = global_->Add<BackendStandIn>();
  // With no weapon place left, the Billhook_01 answered below can't be stored, which leads to
  // StorageFull.
  LeaveFreeWeaponSlots(0);
  const auto quest = Met("FTUE_02");
  const auto claim = Profile().Quests.ApplyCompleteQuestAsync({}, quest);
  backend.Answer({{"Wood", 3}, {"TravellersBag", 2}});
  backend.Answer({{"Billhook_01", 1}});
  backend.Answer({{"Wood", 4}});
  const CompleteQuestResponse response = Await(claim);
  EXPECT_EQ(response.Status, ResponseStatus::StorageFull);
  EXPECT_EQ(response.StackableLoots.Quantity(Data().GetItemByID("Wood")), 7);
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), 7) << "although the box before found no room";
  EXPECT_FALSE(Profile().Inventories.HasItem("TravellersBag"));
  EXPECT_FALSE(quest->IsReadyToClaim());
}

// Forcing the inbox brings all that was delivered into one list, where it can be added up. The box
// itself must not be in it.
TEST_F(QuestBook, ABoxInARewardIsOpened) {
  const auto quest = Met("FTUE_02");
  quest->RewardOverride = "StoryReward";
  const CompleteQuestResponse response = Await(Profile().Quests.CompleteQuestTask({}, quest, /*forceInbox=*/true));
  ASSERT_EQ(response.GachaRewardDatas.size(), 1u);
  const GachaRewardData& box = response.GachaRewardDatas[0];
  ASSERT_FALSE(box.LootList.empty());

  LootList delivered;
  for (const auto& item : Profile().Inbox.InboxInventoryMessages) delivered.AddItem(item->Data(), item->Quantity());
  EXPECT_EQ(delivered.Quantity(box.Data), 0);
  for (const auto& [item, quantity] : box.LootList) {
    // The loot of the box is listed apart from the quest's other loot. If the box gave 3 of an
    // item and the quest 2 more, the inbox must hold 5.
    EXPECT_EQ(delivered.Quantity(item), quantity + response.Loots.Quantity(item)) << item->ID();
  }
}

// The tracked quest is skipped first. While it is still in progress, another skip does nothing,
// even though it is no longer tracked. Only after its completion does the next skip reach the
// first quest.
TEST_F(QuestBook, TestersSkipTheTrackedQuestElseTheFirstAndOneAtATime) {
  PlayerQuests& quests = Profile().Quests;
  const auto first = Met("FTUE_01", EQuestState::InProgress), second = Met("FTUE_02", EQuestState::InProgress);
  quests.TrackQuest(second);
  quests.SkipCurrentTrackedQuest();
  quests.TrackQuest(nullptr);
  quests.SkipCurrentTrackedQuest();
  EXPECT_TRUE(second->IsSkipped && !first->IsSkipped);
  second->State = EQuestState::Completed;
  quests.SkipCurrentTrackedQuest();
  EXPECT_TRUE(first->IsSkipped);
}

// The first reload shows that a completed quest alone doesn't open the seasons. It takes a save
// marked with the older version as well.
TEST_F(QuestBook, AnOlderSaveOpensTheSeasonsForThoseWhoHaveEarnedThem) {
  Met("Onboarding02_UpgradeGrimoireLevel4", EQuestState::Completed);
  SaveAndReload();
  EXPECT_FALSE(Profile().Quests.CanAccessSeason);
  // Reload() has to follow without saving, so that the version written here is the one that gets
  // loaded.
  Engine::DataFiles().Write("Data/Meta/version.json", R"({"MajorVersion": 0, "MinorVersion": 11})");
  Reload();
  EXPECT_TRUE(Profile().Quests.CanAccessSeason);
  EXPECT_TRUE(Profile().Save.CheckVersion());
}

}  // namespace
}  // namespace Game
