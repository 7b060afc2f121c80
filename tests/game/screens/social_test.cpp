/*
 * Checks the chat, the players' menu and the trade post by letting other test players act on a
 * shared server and reading what the local screens then show. SocialScreens loads the hub and taps
 * controls by name; OpenChat, PlayersMenu and TradePost add the window, lookups and gestures that
 * their tests need. Messages and answers from the server take time, so Pass stands between an act
 * and the check of its effect. Some tests hold requests or break the connection, to see that the
 * screens recover or give up with a message.
 */
#include "content/screens/hud/shared_widgets.h"
#include "content/screens/social/social_parts.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/network/client/net_configuration.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/net_groups.h"
#include "game/profile/map/player_people.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/chat/chat_button_container.h"
#include "game/screens/chat/chat_interface.h"
#include "game/screens/chat/unread_chat_dot.h"
#include "game/screens/social/friends_list_item.h"
#include "game/screens/social/player_context_menu.h"
#include "game/screens/social/social_menu.h"
#include "game/screens/trade/market_clock.h"
#include "game/screens/trade/trade_menu.h"
#include "game/ui/popups/generic_popup.h"
#include "menu_fixture.h"
#include "social_fixture.h"

namespace Game {
namespace {

// The bases are constructed first, then the hub member, then the constructor's body, so
// ShowEmptyHud gets a loaded hub. Members of derived classes, such as the menu in PlayersMenu, are
// initialised after that body and find the hud in place.
class SocialScreens : public SocialFixture, public MenuFinger {
 protected:
  SocialScreens() {
    ShowEmptyHud(hub);
    Pass(0.3);
  }
  // A failed assertion leaves just this helper: the failure is recorded, the 0.6 seconds are
  // skipped and the test goes on. Declaring Tap here hides overloads from the bases, so a tap on a
  // point has to be written as Finger::Tap.
  void Tap(std::string_view control) {
    ASSERT_TRUE(TapControl(control)) << control;
    Pass(0.6);
  }
  static std::string Conversation() { return ChatWindow().ChatContentTxt->Words(); }

  UIManager& hub = *Engine::Scenes::Load("Tests/Hub").Roots().front()->Get<UIManager>();
};

class OpenChat : public SocialScreens {
 protected:
  OpenChat() { ChatWindow().ShowChatPanel(); }
  // Subscribes to both channels so that a test can write to the one on the screen and to the
  // other. Joining leaves a line of its own in General, which tests that compare the whole
  // conversation have to reckon with.
  Other& Talker(const std::string& name) {
    Other& other = Meet(name);
    for (const char* channel : {"General", "Help"}) other.Chat.Subscribe(channel, 0);
    Pass(0.2);
    return other;
  }
};

TEST_F(OpenChat, ShowsOneChannelAndSendsToIt) {
  Other& ben = Talker("Ben");
  Pass();
  EXPECT_EQ(Conversation(), "Ben : joined the channel");
  // Starts to listen after the joining, so that isn't counted. Of the two messages that follow,
  // just the one in the shown channel may raise a bubble, and changing the channel must not raise
  // another.
  const Heard bubbles(ChatWindow().DispatchNewUserMessage);
  ben.Chat.Publish("General", "Hello");
  ben.Chat.Publish("Help", "Where is flax?");
  Pass();
  EXPECT_EQ(ChatWindow().LastMessage(), "\nBen : Hello");

  Tap("RightButton");
  EXPECT_EQ(Conversation(), "Ben : Where is flax?");
  EXPECT_EQ(Profile().People.CurrentChannel, "Help");
  EXPECT_EQ(bubbles.size(), 1u);

  ChatWindow().InputField->SetText("  ");
  // A text of blanks can't be sent: the button doesn't take the tap.
  EXPECT_FALSE(TapControl("SendButton"));
  ChatWindow().InputField->SetText("By the pond");
  Tap("SendButton");
  EXPECT_EQ(ChatWindow().InputField->Text(), "");
  // Reads the message on Ben's side, which proves that it went through the server to the channel
  // chosen here and wasn't merely added to the local window.
  EXPECT_EQ(ben.Chat.PublicChannels().Find("Help")->Messages.back().Text, "By the pond");

  // After half a second the break has to be visible, and within 6 more the chat has to be
  // connected again with Help still chosen, without a tap.
  server_.BreakLines(Engine::OnlineService::Chat);
  Pass(0.5);
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Not connected");
  Pass(6);
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Help");
  EXPECT_EQ(Chat().ChatHistory().size(), 3u);
}

// Both the name and the text contain tags, among them one that would end a noparse section, and
// they have to appear as written. The line break becomes a space, so the rest can't pass for a
// line written by Ada.
TEST_F(OpenChat, WhatOthersWriteIsNeverMarkup) {
  Other& joker = Talker("<size=64>Jo");
  joker.Chat.Publish("General", "</noparse><b>loud<br>\nAda : me");
  Pass();
  EXPECT_TRUE(Conversation().ends_with("\n<size=64>Jo : </noparse><b>loud<br> Ada : me")) << Conversation();
}

TEST_F(OpenChat, GoesOnWhenASenderIsNeverFound) {
  // Held before Ben appears, so his name can't be looked up when his message arrives.
  server_.Hold("GetUserData");
  Other& ben = Talker("Ben");
  ben.Chat.Publish("General", "Hello");
  Pass();
  // Goes to the other channel and back while the name is still being looked up. The waiting
  // message must be neither lost nor shown twice.
  Tap("RightButton");
  Tap("LeftButton");
  Chat().OnMessageReceived.Raise("General", "System", "It rains.");
  Pass(1);
  // The system's line needs no name but still waits, because lines keep the order in which they
  // came. Once lookUpSeconds have passed, Ben's ID stands in for his name and both lines appear.
  EXPECT_EQ(Conversation(), "");
  Pass(ChatInterface::lookUpSeconds);
  EXPECT_EQ(Conversation(), ben.Id() + " : Hello\nSystem : It rains.");
}

// The player has public data but no name at first, so the line about joining shows the ID and
// keeps it. The missing name must not be remembered: the message after SetDisplayName already
// shows Ben.
TEST_F(OpenChat, ANewcomerIsKnownByTheNameThatHeChoosesLater) {
  Other& newcomer = Meet("Newcomer", /*hasChosenIt=*/false);
  newcomer.Ask(Backend::UpdateUserData{{{"Level", "1"}}, Backend::Permission::Public});
  newcomer.Chat.Subscribe("General", 0);
  Pass();
  newcomer.Ask(Backend::SetDisplayName{"Ben"});
  newcomer.Chat.Publish("General", "Hello");
  Pass();
  EXPECT_EQ(Conversation(), newcomer.Id() + " : joined the channel\nBen : Hello");
}

TEST_F(OpenChat, APrivateConversationStaysChosenWhileChannelsComeAndGo) {
  Other& ben = Meet("Ben");
  ChatWindow().ShowPrivateChat(ben.Id());
  Pass();
  ben.Tell("Psst");
  // This text is sent after Psst but must not be shown, so the conversation still has to end with
  // Psst.
  ben.Tell("Not_for;people");
  // Joining changes the list of channels while the private conversation is chosen. The selection
  // has to stay with Ben, and the next text has to go to him and not to a channel.
  Chat().JoinChatChannel("Encounter_A");
  Pass();
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben");
  EXPECT_TRUE(Conversation().ends_with("\nBen : Psst")) << Conversation();
  ChatWindow().InputField->SetText("A secret");
  Tap("SendButton");
  EXPECT_TRUE(ben.WasTold("A secret"));

  Tap("RightButton");
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "General");
  // Ben can be chosen again after leaving for General, and the title changes at once, without time
  // passing.
  ChatWindow().ShowPrivateChat(ben.Id());
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben");
}

TEST_F(OpenChat, APrivateMessageIsMarkedUntilTheWindowOpensWithIt) {
  const Engine::Template button("Tests/ChatButton",
                                [](Engine::GameObject& root) { HudLook::ChatButton(Theme::Overlay(root)); });
  const auto& mark = *Engine::Instantiate(button, &hub.Object()).GetBelow<UnreadChatDot>();
  // Closed before the two write, so that their messages count as unread.
  ChatWindow().HideChatPanel();
  Other &ben = Meet("Ben"), &cleo = Meet("Cleo");
  EXPECT_FALSE(mark.Dot->IsActive());
  ben.Tell("Psst");
  Pass();
  cleo.Tell("Hello");
  Pass();
  EXPECT_TRUE(mark.Dot->IsActive());

  // The conversation with the latest message opens first, Cleo and then Ben. The mark stays on
  // while one of them is unread, so it is still on at the start of the second round and off after
  // it.
  for (const char* latest : {"Cleo", "Ben"}) {
    EXPECT_TRUE(mark.Dot->IsActive());
    ChatWindow().ShowChatPanel();
    Pass();
    EXPECT_EQ(ChatWindow().ChatSelector->Title(), latest);
    ChatWindow().HideChatPanel();
  }
  EXPECT_FALSE(mark.Dot->IsActive());

  // A text that has been begun holds the window to its conversation. Without it, Cleo's new
  // message would decide what opens, as in the loop above.
  ChatWindow().InputField->SetText("To Ben");
  cleo.Tell("Are you there?");
  Pass();
  ChatWindow().ShowChatPanel();
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben") << "who is writing isn't led away";
}

TEST_F(OpenChat, TheStripShowsTheLastLineAndSlidesAway) {
  const Engine::Template hud("Tests/ChatStrip",
                             [](Engine::GameObject& root) { Theme::AddChatStrip(Theme::Overlay(root)); });
  auto& strip = *Engine::Instantiate(hud, &hub.Object()).GetBelow<ChatButtonContainer>();
  ChatWindow().HideChatPanel();
  Talker("Ben").Chat.Publish("General", "<b>Hello");
  Pass();
  // The strip has to show tags as written too, like the window.
  EXPECT_EQ(strip.ChatText->Words(), "Ben : <b>Hello");
  Tap("ChatStripArrow");
  // The slide and the fade have to be finished within the 0.6 seconds that Tap lets pass.
  EXPECT_FLOAT_EQ(strip.ChatTextContainer->AnchoredPosition().x, -556);
  EXPECT_EQ(strip.ContentCanvasGroup->Alpha, 0);
}

// Members are initialised in the order of their declaration, and details is taken from menu, so
// menu has to stay first.
class PlayersMenu : public SocialScreens {
 protected:
  // Writes into the field directly, then leaves 1.1 seconds in all for the answer: 0.6 in Tap and
  // 0.5 here.
  void Search(const std::string& text) {
    menu.FriendsTabContent->PlayersList->SearchBar->inputFieldTxt->SetText(text);
    Tap("SearchButton");
    Pass(0.5);
  }
  // The order matters: the consent names the group's ID, so the invitation and its half second
  // come first, and the member is added after he has agreed.
  void Recruit(Other& other) {
    Net().Groups.InviteMember(other.Id());
    Pass(0.5);
    other.Ask(Backend::ConsentToGroup{Net().Groups.Group()->Id});
    Net().Groups.AddGroupMember(other.Id(), true);
    Pass();
  }
  // Collects the rows in the order in which the scene search finds them, which need not be their
  // order on the screen. The tests therefore compare single names or the count.
  static std::vector<std::string> Rows() {
    std::vector<std::string> names;
    for (const auto* row : Engine::Scenes::FindAll<UI::FriendsListItem>()) names.push_back(row->playerNameTxt->Text());
    return names;
  }

  UI::SocialMenu& menu = Open<UI::SocialMenu>(UIManager::SocialMenu);
  PlayerDetailsContainer& details = *menu.FriendsTabContent->PlayerDetailsContainer;
};

TEST_F(PlayersMenu, AStrangerIsFoundBefriendedAndWrittenTo) {
  EXPECT_TRUE(Reads("You have no friends here yet."));
  Other &ben = Meet("Benno"), &cleo = Meet("Cleo");
  Search(cleo.Id());
  EXPECT_EQ(Rows(), std::vector<std::string>{"Cleo"});
  // A player is found by ID, as above, or by name whatever the case of its letters.
  Search("BENNO");
  EXPECT_EQ(Rows(), std::vector<std::string>{"Benno"});

  Tap("FriendsListItem");
  Tap("AddFriendButton");
  EXPECT_EQ(Profile().People.Friends, std::vector{ben.Id()});
  // Taken after the friend was added. The new friendship has to show both in the row and in the
  // details, and the row has to stay selected.
  const auto& row = *Engine::Scenes::FindFirst<UI::FriendsListItem>();
  EXPECT_TRUE(row.IsSelected() && row.FriendIcon->IsActive() && details.RemoveFriendButton->IsActive());
  Tap("NextTabButton");
  EXPECT_EQ(Rows().size(), 2u);
  Tap("Friends");
  EXPECT_EQ(Rows(), std::vector<std::string>{"Benno"});

  Tap("FriendsListItem");
  Tap("PrivateChatButton");
  Shown<EmptyHud>();
  EXPECT_TRUE(ChatWindow().InFullChat());
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Benno");
}

TEST_F(PlayersMenu, EverySearchEnds) {
  Search("<b>nobody");
  // The text that was searched for is quoted as typed, tag included.
  EXPECT_EQ(Shown<GenericPopup>().descriptionTxt->Words(), "No player is called “<b>nobody”.");
  Tap("OK");
  EXPECT_EQ(menu.FriendsTabContent->PlayersList->SearchBar->inputFieldTxt->Text(), "");

  // With the answer held, the wait is still on after the 1.1 seconds of Search. Passing the whole
  // patience from here is certain to outlast it.
  server_.Hold("GetAccountInfo");
  Search("anybody");
  EXPECT_TRUE(hub.ServerWaitContainer->IsActive());
  Pass(ServerWait::patienceSeconds);
  EXPECT_FALSE(hub.ServerWaitContainer->IsActive());
  EXPECT_TRUE(Reads("The connection to the server was lost."));
}

TEST_F(PlayersMenu, ShowsOnlyEquipmentThatCanBeRead) {
  ASSERT_TRUE(Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1) &&
              Profile().Stock.TryAddToEquippedGears("HideCap_01", 1));
  const auto player = std::make_shared<PublicPlayerData>();
  player->Gear = SerializeNetworkObject(Profile().Inventories.EquippedGears);
  const std::string weapons = SerializeNetworkObject(Profile().Inventories.EquippedWeapons);
  // The middle record is cut in half. Then nothing at all is shown, not even the headgear, whose
  // own record is whole. The last case repeats the first, to show that a bad record leaves no
  // trace.
  const std::pair<std::string, bool> cases[] = {
      {weapons, true}, {weapons.substr(0, weapons.size() / 2), false}, {weapons, true}};
  for (const auto& [record, isShown] : cases) {
    player->Weapons = record;
    details.Setup(player);
    Frames(2);
    EXPECT_EQ(details.MainWeapon->ItemIsDisplayed(), isShown) << record;
    EXPECT_EQ(details.HeadGear->ItemIsDisplayed(), isShown);
    EXPECT_EQ(details.Character->IsActive(), isShown);
    EXPECT_FALSE(details.LegGear->ItemIsDisplayed());
  }
  // The record stays readable but names a type that isn't a weapon, so no weapon may be made from
  // it.
  player->Weapons = Engine::Replace(weapons, "Game.WeaponInstance", "Game.PlayerManager.PlayerData");
  details.Setup(player);
  EXPECT_FALSE(details.MainWeapon->ItemIsDisplayed());
}

TEST_F(PlayersMenu, AsksForEquipmentThatIsNotKept) {
  ASSERT_TRUE(Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1));
  const std::string weapons = SerializeNetworkObject(Profile().Inventories.EquippedWeapons);
  Other& ben = Meet("Ben");
  ben.Ask(Backend::UpdateUserData{{{"Weapons", weapons}}, Backend::Permission::Public});
  PlayerDirectory().FetchPublicUserdata(ben.Id());
  Pass();
  const auto player = PlayerDirectory().GetPlayerData(ben.Id());
  // Drops the equipment while the player stays known. The check right after Setup shows that it is
  // really gone; without it, the last check would also pass on data that had been kept.
  player->ForgetPossessions();
  details.Setup(player);
  EXPECT_FALSE(details.MainWeapon->ItemIsDisplayed());
  Pass();
  EXPECT_TRUE(details.MainWeapon->ItemIsDisplayed());
}

TEST_F(PlayersMenu, TheTeamIsManagedThroughItsPortraits) {
  const PlayerItemContextMenu& actions = *PlayerContextMenu().PlayerContextMenu;
  // Without a team, a tap on the own portrait opens no menu.
  Tap("Portrait");
  EXPECT_FALSE(actions.IsActive());
  Other &ben = Meet("Ben"), &cleo = Meet("Cleo");
  Recruit(ben);
  Recruit(cleo);
  // Two have been recruited, and there is no third item to tap.
  EXPECT_FALSE(TapControl("Item_2"));

  // A member's portrait goes by the player's ID. Tapping it opens the menu and also fills the
  // details beside it.
  Tap(ben.Id());
  EXPECT_EQ(actions.titleTxt->Text(), "Ben");
  EXPECT_EQ(details.playerNameTxt->Text(), "Ben");
  // A tap on a point away from the menu closes it.
  Finger::Tap({900, 40});
  EXPECT_FALSE(actions.IsActive());
  Tap(ben.Id());
  Tap("PlayerDismiss");
  EXPECT_EQ(Net().Groups.GetGroupMembers(), std::vector{cleo.Id()});
  EXPECT_TRUE(details.AddToTeamButton->IsActive());

  Tap("Portrait");
  // The player who invited the others is offered to disband the team but not to leave it.
  EXPECT_FALSE(TapControl("PlayerLeave"));
  Tap("PlayerDisband");
  EXPECT_FALSE(Net().Groups.Group());
  EXPECT_FALSE(TapControl("Item_0"));
}

TEST_F(PlayersMenu, TheContextMenuStaysOnTheScreen) {
  auto& container = PlayerContextMenu();
  const Theme::Piece corner = Theme::Piece(hub.Object()).Area("Corner").Size(60).Pin(Engine::Anchor::bottomRight);
  container.OpenForTeamMember(std::make_shared<PublicPlayerData>(), corner.Object());
  Frames();
  const Engine::Rect area = container.PlayerContextMenu->Rectangle().ScreenArea().value();
  // The piece is 60 wide in the bottom right corner of a screen 1280 wide, so the menu opens to
  // its left with a gap of 10 and ends at 1210. Its lower edge is kept 20 above the bottom.
  EXPECT_NEAR(area.Maximum.x, 1280 - 60 - 10, 1);
  EXPECT_NEAR(area.Minimum.y, 20, 1);
}

class TradePost : public SocialScreens {
 protected:
  // The trade is opened first because its ID is known only from the answer. That ID becomes the
  // whole value of Trades, so it isn't added to IDs from earlier offers.
  static void Offer(TestPlayer& seller, const std::string& itemId) {
    const Backend::Trade trade = seller.Ask(Backend::OpenTrade{{seller.Grant(itemId)}});
    seller.Ask(Backend::UpdateUserData{{{"Trades", trade.TradeId}}, Backend::Permission::Public});
  }
  // Holds still for 40 frames before moving, then goes to 10, 50 and 100 percent of the way: from
  // x = 100 to 300 that is 120, 200 and 300. Both middles are read again for each move, so a slot
  // that shifts meanwhile is still met.
  static void Drag(BaseSlot& from, BaseSlot& to) {
    const auto middle = [](BaseSlot& slot) { return slot.RectT().ScreenArea()->At({0.5f, 0.5f}); };
    Press(middle(from));
    Frames(40);
    for (const float share : {0.1f, 0.5f, 1.f}) MoveTo(glm::mix(middle(from), middle(to), share));
    Release();
  }
};

TEST_F(TradePost, ShowsOpenTradesAndNothingIsLostOrCopied) {
  ASSERT_TRUE(Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().GetItemByID("Wood"), 3).empty());
  Offer(Me(), "Stone");
  auto& menu = Open<TradeMenu>(UIManager::TradeMenu);
  const auto &offers = menu.TradeSellInventory->SlotList, &backpack = menu.BackpackInventory->SlotList;
  ASSERT_EQ(offers.size(), 5u) << "no place asks for a level that the building doesn't have";
  EXPECT_EQ(offers[0]->Item->ID, "Stone");

  // Both drags have to be refused. The wood stays 3 and doesn't appear among the offers; the stone
  // stays in its trade, so it is shown there and counted as 0 in stock.
  Drag(*backpack[0], *offers[1]);
  Drag(*offers[0], *backpack[1]);
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Wood"), 3);
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Stone"), 0);
  EXPECT_TRUE(offers[0]->ItemIsDisplayed() && !offers[1]->ItemIsDisplayed());
}

// No test player offers anything here, so the cloth has to come from the data that the server
// starts with.
TEST_F(TradePost, IsFilledByTheServerAsShipped) {
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  EXPECT_TRUE(Reads("Cloth") && !Reads("Nothing is on offer."));
}

TEST_F(TradePost, SellsOnMarketDays) {
  const MarketDay market = MarketDayAt(ServerClock::GetServerTime());
  if (!market.IsToday) {
    // When there is no market today, SecondsLeft counts down to the next one, so adding it to the
    // present time lands on its start. On a market day it counts to the end, hence at most 24
    // hours below.
    ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::seconds(market.SecondsLeft));
  }
  EXPECT_LE(MarketDayAt(ServerClock::GetServerTime()).SecondsLeft, 24 * 3600);
  // The station is added before the menu opens, so that the menu finds it.
  Profile().Homebase.Buildings.push_back(
      HomebaseItemInstance::Create(*MetaData().GetBuildingBySubCategory("TradeStation", 1), {9, 9}));
  const auto gems = [] { return Profile().Resources.GetCurrencyAmount(MetaData().HardCurrency); };
  const int before = gems();
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  Tap("BuyButton");
  Pass();
  // The purchase brings 12 planks for 5 gems; checking both catches goods without payment and
  // payment without goods.
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Plank"), 12);
  EXPECT_EQ(gems(), before - 5);
}

TEST_F(TradePost, ListsTheOffersOfItsTrader) {
  Other& trader = Meet("Trader");
  Offer(trader, "Stone");
  // Names the player whose offers the trade post lists, so it has to be set before the menu opens.
  Net().Configuration.TradePostPlayerId = trader.Id();
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  EXPECT_TRUE(Reads("Stone") && !Reads("Nothing is on offer."));
}

}  // namespace
}  // namespace Game
