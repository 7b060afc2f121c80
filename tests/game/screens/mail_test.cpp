/*
 * Follows mail from its arrival to the player's stores, and news from the list to the page it
 * opens. Mail comes in two kinds: messages, which may carry gifts, and items that wait by
 * themselves; both are put into the profile first and then seen through the menu, the badge or the
 * tutorial's marker. How much room the player has decides what is given, what goes on waiting and
 * whether he is called at all.
 */
#include "content/screens/inbox/mailbox_badge.h"
#include "engine/device/browser.h"
#include "game/core/owned_things.h"
#include "game/data/news_event.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/live/net_live_content.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/inbox/inbox_menu.h"
#include "game/screens/inbox/inbox_message_details.h"
#include "game/screens/inbox/inbox_notification_item.h"
#include "game/screens/inbox/inbox_panels.h"
#include "game/screens/inbox/inbox_rows.h"
#include "game/screens/news/news_menu.h"
#include "game/screens/news/news_thumbs_list_item.h"
#include "game/tutorial/guide/steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/rewards/reward_popup.h"
#include "online_menu_fixture.h"

namespace Game {
namespace {

class TheInbox : public OnlineMenuFixture {
 protected:
  // Takes the first stack only, so the count should be one that fits a single stack.
  static Item Hides(int count) { return CreateItems(MetaData().GetItemByID("Hide"), count).front(); }
  static void Receive(InboxMessageInstance message) {
    Profile().Inbox.AddInboxServerMessages(std::make_shared<InboxMessageInstance>(std::move(message)));
  }
  // Looked up afresh at each call and dereferenced at once, so the inbox must be open.
  static InboxMessageDetails& Details() { return *Engine::Scenes::FindFirst<InboxMessageDetails>(); }
  static int OwnedHides() { return UIManager::GetResourceTotalQuantity("Hide"); }
};

TEST_F(TheInbox, AMessageIsReadByItsRowAndGivesItsGiftsOnce) {
  Receive({.Id = "1", .Subject = "Hello", .Message = "Just a word."});
  Receive({.Id = "2", .Subject = "A parcel", .GiftItem = {Hides(3)}});
  auto& inbox = Open<InboxMenu>(UIManager::InboxMenu);
  // Hello is the message shown on opening, which is why its claim button is disabled, and having
  // no gift it no longer counts. The parcel is the one left.
  EXPECT_EQ(inbox.MessagesNotification->Amount(), 1);
  EXPECT_FALSE(Details().ClaimButton->IsEnable());

  ASSERT_TRUE(TapControl("A parcel"));
  EXPECT_EQ(inbox.MessagesNotification->Amount(), 1) << "until its gift is taken";
  EXPECT_EQ(Details().ContentTxt->Text(), "");
  // Kept from before the tap, so that the second claim goes to the same panel at once. It must add
  // nothing: 3 hides, not 6. The parcel then leaves the list, and only Hello remains.
  InboxMessageDetails& details = Details();
  ASSERT_TRUE(TapControl("ClaimButton"));
  details.ClaimButton_OnClick();
  Shown<RewardPopup>();
  EXPECT_EQ(OwnedHides(), 3);
  EXPECT_EQ(inbox.InboxMessagesPanel->MessageList->TotalCount(), 1);
  EXPECT_FALSE(inbox.MessagesNotification->Object().IsActiveSelf());
}

TEST_F(TheInbox, ARewardWhoseContainerIsUnknownCannotBeThrownAway) {
  Receive({.Id = "1", .Subject = "Known", .IsReward = true, .ContainerItemId = "GiftSentry"});
  Receive({.Id = "2", .Subject = "Unknown", .IsReward = true, .ContainerItemId = "Withdrawn"});
  Open<InboxMenu>(UIManager::InboxMenu);  // where something waits
  EXPECT_TRUE(Details().ClaimButton->IsEnable() && Details().GachaContainer->IsActive());

  ASSERT_TRUE(TapControl("Unknown"));
  // Neither may be there: with no known container there is nothing to open, and a claim would use
  // the message up for nothing.
  EXPECT_FALSE(Details().ClaimButton->IsEnable() || Details().GachaContainer->IsActive());
}

TEST_F(TheInbox, WhatOfAGiftFindsNoRoomWaitsAndTheTextSaysSo) {
  const int tooMany = 1'000'000;
  // All the stacks go into one gift, far more than can be carried. The part that fits is handed
  // over and the rest comes back as waiting items, so nothing is lost.
  Receive({.Id = "1", .Subject = "A cartload", .GiftItem = CreateItems(MetaData().GetItemByID("Hide"), tooMany)});
  Open<InboxMenu>(UIManager::InboxMenu);
  ASSERT_TRUE(TapControl("ClaimButton"));
  Shown<RewardPopup>();
  EXPECT_TRUE(Reads("There was no room for everything: the rest waits in your inbox."));
  EXPECT_GT(OwnedHides(), 0);
  EXPECT_FALSE(Profile().Inbox.InboxInventoryMessages.empty());
}

TEST_F(TheInbox, AWaitingItemIsCountedOverTheMailboxUntilItIsCollected) {
  auto& badge = Theme::MailboxBadge(Theme::Piece(Menus().Top()->Object())).Get<InboxNotificationItem>();
  badge.Init();
  EXPECT_FALSE(badge.HasMail);
  Profile().Inbox.AddInboxInventoryMessages(Hides(4));
  Receive({.Id = "1", .Subject = "Hello"});
  // The badge doesn't count at once; these seconds give it time to look again. Four hides in one
  // stack are one waiting item, which makes 2 with the message.
  Engine::FrameLoop::StepThrough(10.2);
  EXPECT_EQ(badge.CountTxt->Text(), "2");

  badge.InboxNotification_OnClick();
  auto& inbox = Shown<InboxMenu>();
  // The order counts: the collect button belongs to the tab that the first tap opens.
  ASSERT_TRUE(TapControl("InboxItemsTab") && TapControl("CollectButton"));
  Shown<RewardPopup>();
  EXPECT_EQ(OwnedHides(), 4);
  EXPECT_TRUE(inbox.InboxItemsPanel->EmptyContent->IsActiveSelf());
}

TEST_F(TheInbox, OfAStackItShowsWhatThereWasRoomFor) {
  auto* garden = MetaData().Database.GetObjectAs<HomebaseItemData>("Garden_1");
  Profile().Homebase.Buildings.push_back(HomebaseItemInstance::Create(*garden, {0, 0}));
  ResourceData* food = MetaData().Resources.FoodCurrency;
  // The garden gives food a place to be stored. With room for 100, a stack of 106 would be waiting
  // and the popup must say x100, not x106.
  const int room = PlayerFacts().GetStorageCapacity(food->SubCategory());
  Profile().Inbox.AddInboxInventoryMessages(CreateItems(food, room + 6).front());
  Open<InboxMenu>(UIManager::InboxMenu);
  ASSERT_TRUE(TapControl("CollectButton"));
  Shown<RewardPopup>();
  EXPECT_TRUE(Reads("x" + Engine::ToText(room)));
}

TEST_F(TheInbox, TheMarkerSitsOnWhatThereIsRoomFor) {
  hub->TutorialManager->Init();
  Profile().Inbox.AddInboxInventoryMessages(CreateItems(MetaData().GetItemByID("Food"), 9).front());  // he has no store
  Profile().Inbox.AddInboxInventoryMessages(Hides(4));
  Open<InboxMenu>(UIManager::InboxMenu);
  // The step points at some object inside a card, so the search goes upwards from there to the
  // card itself. Food came first but can't be stored, hence the hides are expected.
  const Waypoint next = Steps::SmallThings().At;
  const auto* card = next ? next.Object->GetAbove<InboxCollectItemListItem>() : nullptr;
  ASSERT_TRUE(card);
  EXPECT_EQ(card->UIitem->ItemInstance()->ID(), "Hide");
}

TEST_F(TheInbox, NobodyIsCalledForAFewTurnips) {
  auto* garden = MetaData().Database.GetObjectAs<HomebaseItemData>("Garden_1");
  Profile().Homebase.Buildings.push_back(HomebaseItemInstance::Create(*garden, {0, 0}));
  ResourceData* food = MetaData().Resources.FoodCurrency;
  const int most = PlayerFacts().GetStorageCapacity(food->SubCategory());
  Profile().Inbox.AddInboxInventoryMessages(CreateItems(food, most).front());
  Open<InboxMenu>(UIManager::InboxMenu);
  // The same full stack waits both times and only the free room differs. With a capacity of 100,
  // owning 95 leaves room for 5, which isn't worth a call; owning 50 leaves room for half the
  // stack, which is.
  for (const auto& [owned, isCalled] : {std::pair(most - 5, false), {most / 2, true}}) {
    Profile().Resources.Currencies.SetQuantity(food, owned);
    EXPECT_EQ(Steps::SmallThings().Deed == "take mail", isCalled) << owned;
  }
}

using TheNews = OnlineMenuFixture;

TEST_F(TheNews, ComeByPriorityForThePlayersLevelAndLeadOn) {
  std::string openedPage;
  // Catches the address instead of opening it, and answers true as if the page had opened.
  Engine::Browser::Connect([&](const std::string& address) { return openedPage = address, true; });
  auto& menu = Open<NewsMenu>(UIManager::newsMenu);
  ASSERT_EQ(menu.PromoList->TotalCount(), 3);
  EXPECT_TRUE(menu.PromoList->GetItemByDataIndex(0)->Get<NewsThumbsListItem>()->IsLocked());
  EXPECT_FALSE(menu.GotoBtn->IsActive());
  ASSERT_TRUE(TapControl("PreviousButton"));
  EXPECT_EQ(menu.titleTxt->Text(), "Keep the fire going");
  // The picture arrives some time after its text, so this waits for it.
  RunUntil([&] { return menu.MainImage->Image().ShownSprite() != nullptr; });

  const auto& news = Net().LiveContent.NewsEvents();
  // News that the player can't have yet is now left out instead of being listed as locked. These
  // are the entries the menu reads, so Setup has to run again before the list shows the change.
  for (const auto& each : news) each->ShowLockedEvent = false;
  news[0]->Requirements = EventRequirements{{0, 1}, {}, {}};
  news[0]->Redirection = "www.example.org";
  news[1]->Requirements = EventRequirements{{0}, {}, {}};
  menu.Setup();
  Frames(2);
  EXPECT_EQ(menu.PromoList->TotalCount(), 1);
  ASSERT_TRUE(TapControl("GotoButton"));
  // The redirection was given without a scheme, and https is put in front of it.
  EXPECT_EQ(openedPage, "https://www.example.org");
}

}  // namespace
}  // namespace Game
