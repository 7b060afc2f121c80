/*
 * Claims gifts from the inbox and checks that their contents reach the profile once, while the
 * server's copy goes away. A gift passes from the server's inventory to a message, then to the
 * stash, and is consumed on the server. The tests disturb this path with a failing consume, full
 * slots and a catalogue that has not arrived.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "store_fixture.h"

namespace Game {

TEST_F(BackendStore, TheFactionsCurrencyInAGiftIsTheGamesToken) {
  AddToCatalogue({{"ItemId", "TestTokens"}, {"ItemClass", "Container"}, {"Container", {{"Plank", 1}, {"FC", 4}}}});
  Me().Grant("TestTokens");
  LogIn();
  Net().Inbox.AddInboxItemToStash(Net().Inbox.GetInboxMessages(InboxMessageType::All).at(0));
  // The four tokens must also survive the next load from the server.
  ReloadInventory();
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("CircleToken"), 4);
}

TEST_F(BackendStore, AGiftIsClaimedOnce) {
  Me().Grant("TestGift");
  LogIn();
  const auto messages = Net().Inbox.GetInboxMessages(InboxMessageType::Message);
  ASSERT_EQ(messages.size(), 1u);
  EXPECT_TRUE(Net().Inbox.GetInboxMessages(InboxMessageType::Reward).empty());
  Settle();

  // The gift stays on the server after the claim, so a second claim or a reload could grant it
  // again.
  server_.Fail("ConsumeItem");
  const NetInbox::InboxClaim claim = Net().Inbox.AddInboxItemToStash(messages[0]);
  EXPECT_TRUE(claim.IsAdded);
  EXPECT_EQ(claim.Items.size(), 2u);
  Net().Inbox.AddInboxItemToStash(messages[0]);
  for (int again = 0; again < 3; ++again) ChangeScene();
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
  EXPECT_EQ(Planks(), 2);
  // The player starts with 100 and the gift adds 5 once; a double claim would give 110.
  EXPECT_EQ(Me().Balance("HC"), 105);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, AGiftThatDoesNotFitWaitsForRoom) {
  Me().Grant("TestGift");
  LogIn();
  FillEverySlot();
  EXPECT_FALSE(Net().Inbox.AddInboxItemToStash(Profile().Inbox.InboxServerMessages.at(0)).IsAdded);
  // The message is used up although nothing fitted; its contents now wait as an inbox item.
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
  const auto waiting = Net().Inbox.GetInboxItemsMessages().at(0);
  EXPECT_FALSE(Net().Inbox.AddInventoryInboxItemToStash(waiting));

  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.GetResource("Stone"),
                                                    Profile().Resources.GetQuantityByItemID("Stone"));
  EXPECT_TRUE(Net().Inbox.AddInventoryInboxItemToStash(waiting));
  // The item was taken by the call before, so the same message gives nothing more.
  EXPECT_FALSE(Net().Inbox.AddInventoryInboxItemToStash(waiting));
  EXPECT_EQ(Planks(), 2);
}

TEST_F(BackendStore, AContainerIsNotOpenedWithoutTheCatalogue) {
  server_.Hold("GetCatalogItems");
  StartGame();
  // Stops once the request is out. Its answer is held, so the game knows no contents for the
  // container.
  RunUntil([&] { return server_.Count("GetCatalogItems") > 0; });
  auto message = std::make_shared<InboxMessageInstance>();
  message->Id = Me().Grant("TestGift");
  message->ContainerItemId = "TestGift";
  Profile().Inbox.AddInboxServerMessages(message);
  EXPECT_FALSE(Net().Inbox.AddInboxItemToStash(message).IsAdded);
  Settle();
  // Both the message and the server's item must remain, or the gift would be lost.
  EXPECT_EQ(Profile().Inbox.InboxServerMessages.size(), 1u);
  EXPECT_EQ(WaitingOnServer(), 1u);
}

}  // namespace Game
