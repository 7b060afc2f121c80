/*
 * Checks what the client writes to and reads from the backend about players: its own records, the
 * directory of others, and their accounts. BackendRecords follows SaveProfile and LoadProfile,
 * with their visibility, their pace and their failures. DirectoryOfPlayers first creates accounts
 * through AddPlayer, then asks for them and looks at what is kept in Profile().People.Players.
 * Time matters in both, so the clocks are moved by hand, and Settle lets open requests finish
 * before anything is counted.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/network/client/net_connection.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/net_records.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_details_request.h"
#include "game/network/players/player_manager.h"
#include "game/network/store/net_catalog.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "online_fixture.h"

namespace Game {

class BackendRecords : public OnlineFixture {
 protected:
  // Asks as the player himself, so private records are included. Without a result it gives empty
  // texts.
  Backend::Texts Stored() { return Me().Ask(Backend::GetUserData{Me().Id()}).value_or(Backend::Texts()); }
};

TEST_F(BackendRecords, OthersSeeWhatIsPublicAndCanReadIt) {
  LogIn();
  Profile().Identity.ApplyChangePlayerName("Ida");
  Net().Records.SaveProfile(Profile(), true);
  Settle();

  const Backend::Texts seen = *TestPlayer(server_, "stranger").Ask(Backend::GetUserData{Me().Id()});
  std::vector<std::string> keys;
  for (const auto& [key, value] : seen) keys.push_back(key);
  EXPECT_EQ(Engine::Join(keys, " "),
            "Base Faction Gear Image ImageOnMap LastOnline Level Name PlayerLevel Season Tools Weapons");
  // The player sees four records more than the stranger does, as those are private.
  EXPECT_EQ(Stored().size(), seen.size() + 4);
  EXPECT_EQ(*seen.Find("Name"), "Ida");
  const auto weapons = DeserializeNetworkObject<std::shared_ptr<EquippedWeaponInventory>>(*seen.Find("Weapons"));
  ASSERT_TRUE(weapons);
  // Reading the weapons and writing them again has to give the same text, or something was lost on
  // the way.
  EXPECT_EQ(SerializeNetworkObject(weapons), *seen.Find("Weapons"));
}

TEST_F(BackendRecords, AreWrittenAtMostEveryFiveSecondsUnlessForced) {
  LogIn();
  const Engine::DateTime start = Engine::DeviceClock::Utc() + std::chrono::hours(1);
  // Each row has the second, whether the save is forced, and whether it is written. Second 3 is
  // too soon after 0, 6 is late enough, and 7 is written only because it is forced. At -60 the
  // clock has gone back, which mustn't block saving until it has caught up.
  const std::tuple<int, bool, bool> saves[] = {
      {0, false, true}, {3, false, false}, {6, false, true}, {7, true, true}, {-60, false, true}};
  for (const auto& [second, force, isWritten] : saves) {
    Profile().Save.SetAutoSave(false);
    server_.ForgetRequests();
    Engine::DeviceClock::Replace(start + std::chrono::seconds(second));
    Net().Records.SaveProfile(Profile(), force);
    Settle();
    // One save that is written takes three UpdateUserData requests.
    EXPECT_EQ(server_.Count("UpdateUserData"), isWritten ? 3 : 0) << second;
  }
}

TEST_F(BackendRecords, AWriteThatFailsMakesTheClientReconnect) {
  LogIn();
  server_.ForgetRequests();
  server_.Fail("UpdateUserData");
  Net().Records.SaveProfile(Profile(), true);
  Settle();
  EXPECT_EQ(Net().Connection.State(), ClientStates::Error);
  EXPECT_EQ(server_.Count("UpdateUserData"), 2);  // the second public one never followed
}

TEST_F(BackendRecords, ReplaceTheProfileOnceARunWhenThatIsSwitchedOn) {
  LogIn();
  const int packs = Profile().Resources.GetQuantityByItemID("HealthPack_01");
  Net().Records.SaveProfile(Profile(), true);
  Settle();
  // Makes the backend differ from the game: another faction, and a stash that can't be parsed. The
  // health pack added next exists only in the game, so a load has to bring the number back to
  // packs, and the broken stash mustn't stop the other records.
  Me().Ask(Backend::UpdateUserData{{{"Faction", "tundra"}, {"Stash", "[broken"}}});
  Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("HealthPack_01"), 1);
  Heard loads(Net().Records.OnSaveLoaded);

  // Switched off, nothing is loaded. The first call after switching on loads once, and the next
  // adds nothing, so the count stays at 1.
  for (const bool isOn : {false, true, true}) {
    Net().Records.SaveToBackend = isOn;
    Net().Records.LoadProfile();
    Settle();
    EXPECT_EQ(loads.size(), isOn ? 1u : 0u);
  }
  EXPECT_EQ(Profile().Identity.FactionID, "tundra");
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("HealthPack_01"), packs);
}

class DirectoryOfPlayers : public OnlineFixture {
 protected:
  std::string AddPlayer(const std::string& name) {
    TestPlayer player(server_, name);
    // The display name differs from the "Name" record on purpose: the directory has to show the
    // name of the account, not what a player has written into his own records.
    player.Ask(Backend::SetDisplayName{name});
    player.Ask(Backend::UpdateUserData{{{"Name", "What he likes"}, {"LastOnline", "5"}}, Backend::Permission::Public});
    return player.Id();
  }
};

TEST_F(DirectoryOfPlayers, FetchesInTurnAndServesWhatIsFresh) {
  const std::string ada = AddPlayer("Ada"), ben = AddPlayer("Ben");
  LogIn();
  Heard fetched(PlayerDirectory().OnPlayerFetched);
  // Ada is asked for twice and the last identifier is empty, yet only two players are fetched.
  // After 15 frames of 0.02 seconds, 0.3 in all, just one has arrived, as they are fetched in
  // turn.
  for (const std::string& id : {ada, ben, ada, std::string()}) PlayerDirectory().FetchPublicUserdata(id);
  for (int frame = 0; frame < 15; ++frame) Engine::FrameLoop::Step(0.02);
  EXPECT_EQ(fetched.size(), 1u);
  Settle();
  EXPECT_EQ(fetched.Firsts(), Profile().People.Players);
  ASSERT_EQ(fetched.size(), 2u);
  EXPECT_EQ(PlayerDirectory().GetPlayerData(ben)->Name, "Ben");
  EXPECT_EQ(PlayerDirectory().GetPlayerData(ben)->Image, "2d/Portraits/fakePlayer001");

  // Data counts as fresh for less than 3600 seconds: at 3599 the two earlier requests remain the
  // only ones, at 3600 a third is sent. Both calls are announced all the same, which makes four
  // with the first two.
  for (const auto& [age, requests] : {std::pair(3599, 2), std::pair(3600, 3)}) {
    ServerClock::SkipServerTime(PlayerDirectory().GetPlayerData(ada)->LastUpdated + std::chrono::seconds(age));
    PlayerDirectory().FetchPublicUserdata(ada);
    Settle();
    EXPECT_EQ(server_.Count("GetUserData"), requests);
  }
  EXPECT_EQ(fetched.size(), 4u);
  EXPECT_EQ(Profile().People.Players.size(), 2u);
}

TEST_F(DirectoryOfPlayers, FetchesAFriendBeforeACrowd) {
  const std::string ada = AddPlayer("Ada");
  LogIn();
  Heard fetched(PlayerDirectory().OnPlayerFetched);
  // Fills the queue with 400 identifiers that belong to nobody. Ada is asked for last and is
  // fetched within the same Settle only because friends go ahead of them.
  for (int number = 0; number < 400; ++number) PlayerDirectory().FetchPublicUserdata(Engine::ToText(number));
  Profile().People.AddFriend(ada);
  PlayerDirectory().FetchPublicUserdata(ada);
  Settle();
  ASSERT_EQ(fetched.size(), 1u);
  EXPECT_EQ(fetched.Firsts().front()->Name, "Ada");
}

TEST_F(DirectoryOfPlayers, KeepsTheBasesOfThoseWhoWereAskedForLast) {
  const std::vector<std::string> ids = {AddPlayer("Ada"), AddPlayer("Ben"), AddPlayer("Cyd")};
  for (const char* name : {"Ada", "Ben", "Cyd"}) {
    TestPlayer(server_, name)
        .Ask(Backend::UpdateUserData{{{"Base", std::string(100'000, 'x')}}, Backend::Permission::Public});
  }
  LogIn();
  const auto fetchAndCountBases = [&](const std::vector<std::string>& wanted) {
    for (const std::string& id : wanted) PlayerDirectory().FetchPublicUserdata(id);
    Settle();
    Settle();
    return std::ranges::count_if(ids,
                                 [](const auto& id) { return !PlayerDirectory().GetPlayerData(id)->Base.empty(); });
  };
  // Of three bases with 100,000 characters each, two are kept. Asking for the first player again
  // brings his back whole, and the number stays at two. Whoever loses his base keeps the rest of
  // his data, such as his name.
  EXPECT_EQ(fetchAndCountBases(ids), 2);
  EXPECT_EQ(fetchAndCountBases({ids[0]}), 2);
  EXPECT_EQ(PlayerDirectory().GetPlayerData(ids[0])->Base.size(), 100'000u);
  EXPECT_EQ(PlayerDirectory().GetPlayerData(ids[1])->Name, "Ben");
}

TEST_F(DirectoryOfPlayers, ForgetsAPlayerOnlyWhenHisAccountIsGone) {
  const std::string ada = AddPlayer("Ada");
  LogIn();
  // Makes what is known out of date at once, so that each round really asks the backend.
  PlayerDirectory().PlayerRefreshDelay = 0;
  std::vector<bool> answers, known;
  // OnSuccess is called in all four rounds, with no PlayerData when the request has failed. A
  // broken line or an internal error says nothing about the account, so Ada stays known; only
  // AccountNotFound removes her.
  for (const auto& [failures, code] : {std::pair(0, Backend::ErrorCode::None),
                                       {1, Backend::ErrorCode::ConnectionError},
                                       {1, Backend::ErrorCode::InternalError},
                                       {1, Backend::ErrorCode::AccountNotFound}}) {
    server_.Fail("GetUserData", failures, code);
    auto request = std::make_shared<PlayerDetailsRequest>(ada);
    request->OnSuccess = [&](PlayerDetailsRequest& answered) { answers.push_back(answered.PlayerData != nullptr); };
    request->ExecuteRequest();
    // Gives up the test's own pointer, so the request has to be kept alive elsewhere until its
    // answer comes, and be gone afterwards.
    const std::weak_ptr<PlayerDetailsRequest> watched = std::exchange(request, nullptr);
    Settle();
    EXPECT_TRUE(watched.expired());
    known.push_back(PlayerDirectory().GetPlayerData(ada) != nullptr);
  }
  EXPECT_EQ(answers, std::vector({true, false, false, false}));
  EXPECT_EQ(known, std::vector({true, true, true, false}));
}

TEST_F(DirectoryOfPlayers, FindsPlayersByNameOrIdentifier) {
  AddPlayer("Ada");
  const std::string ben = Engine::ToLower(AddPlayer("Ben"));
  const std::string silent = TestPlayer(server_, "who has no records").Id();
  LogIn();
  Heard found(Net().Accounts.OnSearchSucceeded);
  Heard missed(Net().Accounts.OnSearchFailed);
  // Names and identifiers are found whatever their case. An account without records counts as not
  // found. Both events carry the text as it was typed, not the name of the account.
  for (const std::string& text : {std::string("ada"), ben, std::string("nobody"), silent}) {
    Net().Accounts.GetAccountInfo(text, false);
    Settle();
  }
  EXPECT_EQ(found.Firsts(), std::vector<std::string>({"ada", ben}));
  EXPECT_EQ(missed.Firsts(), std::vector<std::string>({"nobody", silent}));
  EXPECT_EQ(Profile().People.Players.size(), 2u);
}

TEST_F(DirectoryOfPlayers, TheFriendListChangesOnlyThoseWhoAreInIt) {
  LogIn();
  for (const char* id : {"A", "B"}) {
    Profile().People.Players.push_back(std::make_shared<PublicPlayerData>());
    Profile().People.Players.back()->BackendID = id;
    Profile().People.Players.back()->IsOnline = true;
  }
  // A is in the list and goes offline. B isn't in it, so his record stays online although he is no
  // online friend. C is known as one without having a record.
  Net().Accounts.SetFriendList({{"A", false}, {"C", true}});
  EXPECT_FALSE(PlayerDirectory().GetPlayerData("A")->IsOnline);
  EXPECT_TRUE(PlayerDirectory().GetPlayerData("B")->IsOnline);
  EXPECT_FALSE(Net().Accounts.IsFriendOnline("B"));
  EXPECT_TRUE(Net().Accounts.IsFriendOnline("C"));
}

TEST_F(DirectoryOfPlayers, ANameThatTheBackendLacksIsSentAtTheNextLogin) {
  LogIn();
  Heard answers(Net().Accounts.OnSetNickname);
  server_.Fail("SetDisplayName");
  Profile().Identity.ApplyChangePlayerName("Ida");
  // The first attempt to set the name has failed. A failing catalog request now makes the client
  // log in anew, and that login sends the name again: hence first false, then true.
  server_.Fail("GetCatalogItems");
  Net().Catalog.RefreshCatalog();
  RunUntil([&] { return answers.size() == 2; });
  EXPECT_EQ(answers.Firsts(), std::vector({false, true}));
  EXPECT_EQ(Me().Ask(Backend::GetPlayerProfile{}).DisplayName, "Ida");
}

}  // namespace Game
