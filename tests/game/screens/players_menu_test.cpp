/*
 * Checks the social menu against a test server: friends, search, a player's details, private chat
 * and the team's portraits. Other players send requests of their own, and what they change reaches
 * the menu after time has passed, which is why steps are followed by a wait. The menu opens while
 * the fixture is built, before the test body runs; a test that must prepare something first closes
 * it and opens another.
 */
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/chat/chat_interface.h"
#include "game/screens/social/friends_list_item.h"
#include "game/screens/social/player_context_menu.h"
#include "game/screens/social/social_menu.h"
#include "game/ui/popups/generic_popup.h"
#include "social_screens.h"

namespace Game {
namespace {

class PlayersMenu : public SocialScreens {
 protected:
  void Search(const std::string& text) {
    menu.FriendsTabContent->PlayersList->SearchBar->inputFieldTxt->SetText(text);
    Tap("SearchButton");
    Pass(0.5);
  }
  // The order matters. The group's id is read after the invitation has had its half second,
  // because there may be no group before; the other player then consents for himself, and is added
  // last.
  void Recruit(Other& other) {
    Net().Groups.InviteMember(other.Id());
    Pass(0.5);
    other.Ask(Backend::ConsentToGroup{Net().Groups.Group()->Id});
    Net().Groups.AddGroupMember(other.Id(), true);
    Pass();
  }
  // Rows are gathered from the open scenes, not from one list, so a row left over elsewhere would
  // show up here too.
  static std::vector<std::string> Rows() {
    std::vector<std::string> names;
    for (const auto* row : Engine::Scenes::FindAll<UI::FriendsListItem>()) names.push_back(row->playerNameTxt->Text());
    return names;
  }

  // The menu must stay declared before the details, which are taken from it. Both references are
  // of use only while this menu is open.
  UI::SocialMenu& menu = Open<UI::SocialMenu>(UIManager::SocialMenu);
  PlayerDetailsContainer& details = *menu.FriendsTabContent->PlayerDetailsContainer;
};

TEST_F(PlayersMenu, EscapeClosesTheChatAndThenTheMenu) {
  const auto press = [this] {
    Engine::InputFeed::SetKey(Engine::KeyCode::Escape, true);
    Pass(0.1);
    Engine::InputFeed::SetKey(Engine::KeyCode::Escape, false);
    Pass(0.6);
  };
  ChatWindow().ShowChatPanel();
  // With the cursor in the chat's field, the first Escape must close the chat and leave the menu
  // beneath it alone.
  ChatWindow().InputField->Focus();
  press();
  EXPECT_FALSE(ChatWindow().InFullChat());
  EXPECT_EQ(Menus().Top(), &menu);
  press();
  EXPECT_NE(Menus().Top(), &menu);
}

TEST_F(PlayersMenu, AStrangerIsFoundBefriendedAndWrittenTo) {
  const Engine::TextLabel& title = *menu.FriendsTabContent->listTitleTxt;
  EXPECT_TRUE(Reads("You have no friends here yet."));
  EXPECT_EQ(title.Text(), "Friends");
  Other &ben = Meet("Benno"), &cleo = Meet("Cleo");
  Search(cleo.Id());
  EXPECT_EQ(Rows(), std::vector<std::string>{"Cleo"});
  EXPECT_EQ(title.Text(), "Players found");
  // A player is found by his id as well as by his name, and the name may be written in another
  // case.
  Search("BENNO");
  EXPECT_EQ(Rows(), std::vector<std::string>{"Benno"});

  Tap("FriendsListItem");
  Tap("AddFriendButton");
  EXPECT_EQ(Profile().People.Friends, std::vector{ben.Id()});
  // The row still belongs to the search, and must show the new friendship without being searched
  // for again.
  const auto& row = *Engine::Scenes::FindFirst<UI::FriendsListItem>();
  EXPECT_TRUE(row.IsSelected() && row.FriendIcon->IsActive() && details.RemoveFriendButton->IsActive());
  Tap("NextTabButton");
  EXPECT_EQ(Rows().size(), 2u);
  // Going back to the friends ends the search: the title is the old one and Cleo, who was not
  // befriended, is gone.
  Tap("Friends");
  EXPECT_EQ(Rows(), std::vector<std::string>{"Benno"});
  EXPECT_EQ(title.Text(), "Friends");

  Tap("FriendsListItem");
  Tap("PrivateChatButton");
  // The menu has to close by itself, leaving the full chat on Benno's conversation.
  Shown<EmptyHud>();
  EXPECT_TRUE(ChatWindow().InFullChat());
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Benno");
}

// As after an older build has forgotten them.
TEST_F(PlayersMenu, FriendsAreAskedForWhenItOpens) {
  for (const char* name : {"Ben", "Cleo"}) Profile().People.AddFriend(Meet(name).Id());
  // The open menu is of no use here, since the asking is done on opening. It is closed and a new
  // one must list both.
  Menus().Pop();
  Pass();
  Open<UI::SocialMenu>(UIManager::SocialMenu);
  Pass();
  EXPECT_EQ(Rows().size(), 2u);
}

TEST_F(PlayersMenu, SaysWhenAPlayerWasThereIfThatIsKnown) {
  Other &ben = Meet("Ben"), &cleo = Meet("Cleo");
  // The time is reckoned by the server's clock and sent in milliseconds. Cleo sends none, so her
  // text stays empty.
  const int64_t twoDaysAgo = Engine::ToUnixMilliseconds(ServerClock::GetServerTime() - std::chrono::days(2));
  ben.Ask(Backend::UpdateUserData{{{"LastOnline", Engine::ToText(twoDaysAgo)}}, Backend::Permission::Public});
  std::vector<std::string> shown;
  for (const Other* other : {&ben, &cleo}) {
    Search(other->Id());
    // The search comes first, so that the directory knows the player. He is then marked as absent
    // by hand, and the row gets two seconds to notice.
    PlayerDirectory().GetPlayerData(other->Id())->IsOnline = false;
    Pass(2);
    shown.push_back(Engine::Scenes::FindFirst<UI::FriendsListItem>()->OnlineTxt->Text());
  }
  EXPECT_EQ(shown, std::vector<std::string>({"Last seen 2 days ago", ""}));
}

TEST_F(PlayersMenu, EverySearchEnds) {
  // The name holds a piece of markup, and must come back in the message as it was typed.
  Search("<b>nobody");
  EXPECT_EQ(Shown<GenericPopup>().descriptionTxt->Words(), "No player is called “<b>nobody”.");
  Tap("OK");
  EXPECT_EQ(menu.FriendsTabContent->PlayersList->SearchBar->inputFieldTxt->Text(), "");

  // The answer is held back, so the wait must end by its own patience and say that the connection
  // was lost.
  server_.Hold("GetAccountInfo");
  Search("anybody");
  EXPECT_TRUE(hub.ServerWaitContainer->IsActive());
  Pass(ServerWait::patienceSeconds);
  EXPECT_FALSE(hub.ServerWaitContainer->IsActive());
  EXPECT_TRUE(Reads("The connection to the server was lost."));
}

TEST_F(PlayersMenu, ShowsOnlyEquipmentThatCanBeRead) {
  // The player's own equipment is put on just to obtain genuine records, which are then handed to
  // someone else.
  ASSERT_TRUE(Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1) &&
              Profile().Stock.TryAddToEquippedGears("HideCap_01", 1));
  const auto player = std::make_shared<PublicPlayerData>();
  player->Gear = SerializeNetworkObject(Profile().Inventories.EquippedGears);
  const std::string weapons = SerializeNetworkObject(Profile().Inventories.EquippedWeapons);
  // The good record comes again after the one cut in half, to show that a failure does not last.
  const std::pair<std::string, bool> cases[] = {
      {weapons, true}, {weapons.substr(0, weapons.size() / 2), false}, {weapons, true}};
  for (const auto& [record, isShown] : cases) {
    player->Weapons = record;
    details.Setup(player);
    Frames(2);
    EXPECT_EQ(details.MainWeapon->ItemIsDisplayed(), isShown) << record;
    // The gear's record is whole throughout, yet it is hidden along with the broken weapons, and
    // so is the figure. Nothing was put on the legs, so that slot stays empty in every case.
    EXPECT_EQ(details.HeadGear->ItemIsDisplayed(), isShown);
    EXPECT_EQ(details.Character->IsActive(), isShown);
    EXPECT_FALSE(details.LegGear->ItemIsDisplayed());
  }
  // This record is still complete but names a type that is not a weapon, so it must not be shown
  // either.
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
  // What was just fetched is dropped again, so the details begin empty and must ask the server
  // themselves; the weapon appears after the wait.
  player->ForgetPossessions();
  details.Setup(player);
  EXPECT_FALSE(details.MainWeapon->ItemIsDisplayed());
  Pass();
  EXPECT_TRUE(details.MainWeapon->ItemIsDisplayed());
}

TEST_F(PlayersMenu, TheTeamIsManagedThroughItsPortraits) {
  const PlayerItemContextMenu& actions = *PlayerContextMenu().PlayerContextMenu;
  Tap("Portrait");
  EXPECT_FALSE(actions.IsActive());
  Other &ben = Meet("Ben"), &cleo = Meet("Cleo");
  Recruit(ben);
  Recruit(cleo);
  // Two were recruited, so there is nothing to tap in a third place. Once the team is disbanded,
  // the first place has nothing either.
  EXPECT_FALSE(TapControl("Item_2"));

  Tap(ben.Id());
  EXPECT_EQ(actions.titleTxt->Text(), "Ben");
  EXPECT_EQ(details.playerNameTxt->Text(), "Ben");
  Finger::Tap({900, 40});
  EXPECT_FALSE(actions.IsActive());
  Tap(ben.Id());
  Tap("PlayerDismiss");
  // The leader himself is not in this list, so Cleo alone remains, and Ben can be asked again from
  // the details.
  EXPECT_EQ(Net().Groups.GetGroupMembers(), std::vector{cleo.Id()});
  EXPECT_TRUE(details.AddToTeamButton->IsActive());

  Tap("Portrait");
  // His own portrait offers the leader no way to leave, but lets him disband the team.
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
  // The menu stands to the left of the corner piece with a gap: 1280 - 60 - 10 = 1210. Its lower
  // edge is held at 20, though the piece sits at the very bottom.
  EXPECT_NEAR(area.Maximum.x, 1280 - 60 - 10, 1);
  EXPECT_NEAR(area.Minimum.y, 20, 1);
}

}  // namespace
}  // namespace Game
