/*
 * Plays several people against one test server to check chat and the invitations that travel
 * through it. Chatting covers channels, history and private conversations. PlayingTogether adds a
 * second room client for Ada, so that an invitation sent as a private message can lead into a room
 * that exists. Invitations arrive as text, are raised through OnInviteReceived and then joined or
 * refused by the test, while a small scene changer runs the network step without loading scenes.
 */
#include "engine/online/rooms/room_client.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/loading/loading_scene.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "social_fixture.h"

namespace Game {

class Chatting : public SocialFixture {};

TEST_F(Chatting, JoinsItsChannelsOnceAConnectionAndKeepsTheNewestFiftyOfEach) {
  Heard connections(Chat().OnChatConnected);
  Heard joins(Chat().OnChannelJoined);
  Other& ada = Meet("Ada");
  Chat().JoinChat();
  ada.Chat.Subscribe("Help", 0);
  ada.Tell("Are you there?");
  // With 51 messages "1" drops out of the channel, while the private message is counted apart from
  // it: 50 + 1 = 51 entries, and the first one from "Help" is "2".
  for (int number = 1; number <= 51; ++number) ada.Chat.Publish("Help", Engine::ToText(number));
  Pass();
  Heard replay(Chat().OnMessageRefresh);
  // The replay covers the whole history and not just the channel named here, as the private
  // message and the "Help" lines below show.
  Chat().RefreshHistory("General");
  ASSERT_EQ(replay.size(), 51u);
  EXPECT_EQ(std::get<2>(replay[0]), "Are you there?");
  EXPECT_EQ(replay[1], std::tuple("Help", ada.Id(), "2"));

  server_.BreakLines(Engine::OnlineService::Chat);
  // The connection is still down after 4 seconds and back after 6. Each channel is then joined
  // exactly once more.
  Pass(4);
  EXPECT_FALSE(Chat().IsConnected());
  Pass(2);
  EXPECT_EQ(joins.Firsts(),
            std::vector<std::string>({"General", "Help", "Faction-forest", "General", "Help", "Faction-forest"}));
  EXPECT_EQ(connections.size(), 2u);
}

TEST_F(Chatting, OnlyTalkOpensAConversation) {
  Other &ada = Meet("Ada"), &ben = Meet("Ben");
  Heard received(Chat().OnPrivateMessageReceived);
  Chat().StartPrivateChat(ada.Id());
  // Ben's line is a command: it is raised as received, but it neither enters the history nor opens
  // a conversation.
  ben.Tell(Engine::Format("GroupLeave_{0};1", ben.Id()));
  Pass();
  EXPECT_EQ(received.size(), 2u);
  EXPECT_EQ(Chat().ChatHistory().size(), 1u);
  EXPECT_EQ(Profile().People.OpenPrivateMessages, std::vector{ada.Id()});
  EXPECT_TRUE(Chat().HasPrivateChatWith(ada.Id()));
  EXPECT_EQ(ada.Told, std::vector<std::string>{"Private message"});

  // These lines contain the underscores and semicolons that commands use too, yet they have to
  // count as talk. One remembered message and these four make 5.
  const std::vector<std::string> talk{"^_^;", "T_T;", "_;", "Gone to the old_mill; back soon"};
  for (const std::string& line : talk) ben.Tell(line);
  Pass();
  EXPECT_EQ(Profile().People.OpenPrivateMessages, std::vector({ada.Id(), ben.Id()}));
  EXPECT_EQ(Chat().ChatHistory().size(), 1 + talk.size());
}

TEST_F(Chatting, WhatWasReadStaysReadHoweverManyHaveWritten) {
  std::vector<Other*> others;
  for (int number = 0; number < 22; ++number) others.push_back(&Meet(Engine::Format("Friend {0}", number)));
  for (Other* other : others) other->Tell("Hello");
  Pass();
  // There is one unread entry for each of the 22 writers; the loop below has to clear every one of
  // them, the earliest included.
  ASSERT_EQ(Profile().People.UnreadLetters.size(), others.size());
  for (const Other* other : others) Chat().NoteAsRead(Chat().GetPrivateChannelName(other->Id()));
  EXPECT_TRUE(Profile().People.UnreadLetters.empty());
}

// Ada waits in the room "Encounter_A".
class PlayingTogether : public SocialFixture {
 protected:
  // Counts the loads and, in place of loading, runs the deferred network step, whose result
  // decides whether the room was reached.
  struct Changer : Engine::Component, ISceneChanger {
    int loads = 0;
    Engine::Task<LoadingSceneResult> LoadActionTask(LoadingOptions options, std::string) override {
      ++loads;
      if (!options.DeferredNetworkInitialization) co_return LoadingSceneResult::ContinueLoading;
      co_return co_await options.DeferredNetworkInitialization();
    }
  };
  PlayingTogether() {
    Engine::Destroy(*Net().Object().Get<LoadingScene>());
    Await(RoomNetwork().ConnectToRoomService());
    // Ada's client takes over the settings of the main one, so both look for rooms in the same
    // place, but she signs in as herself.
    adasRooms_.Settings = Engine::RoomClient::Main().Settings;
    adasRooms_.Authentication = ada_.Authentication();
    adasRooms_.Connect();
    Pass();
    adasRooms_.CreateRoom("Encounter_A", {});
    Pass();
  }
  void BeInvited() {
    // The parts are the inviter, the encounter, the shell to load, the time in milliseconds and
    // the room. The time may have a fraction.
    ada_.Tell(Engine::Format("Invite_{0};{1};Shell;1700000000000.5;Encounter_A", ada_.Id(), "OldMill"));
    Pass();
  }

  Other& ada_ = Meet("Ada");
  Engine::RoomClient adasRooms_;
  // Member initialisers run before the constructor's body, so this changer is added while the real
  // LoadingScene is still there; the body then removes that one.
  Changer& changer_ = Net().Object().Add<Changer>();
  Heard<const NetEncounters::Invitation&> invitations_{Net().Encounters.OnInviteReceived};
};

TEST_F(PlayingTogether, AnInvitationLeadsIntoTheInvitersRoomOnce) {
  BeInvited();
  BeInvited();
  ASSERT_EQ(invitations_.size(), 2u);
  // The same invitation is raised twice but kept once, and joining it twice below causes a single
  // load.
  EXPECT_EQ(Profile().People.ReceivedInvites.size(), 1u);

  for (const auto& invitation : invitations_.Firsts()) Net().Encounters.JoinTargetBackendSession(invitation);
  Pass(2);
  EXPECT_EQ(changer_.loads, 1);
  EXPECT_TRUE(Net().Encounters.InGame());
  EXPECT_EQ(adasRooms_.Players().size(), 2u);
  EXPECT_EQ(Profile().Outing.CurrentEncounter()->Data()->ShellToLoad(), "Shell");
  EXPECT_EQ(PlayerDirectory().GetPlayerData(ada_.Id())->Name, "Ada");
  EXPECT_TRUE(Chat().PublicChannels()->Contains("Encounter_A"));

  Heard departures(Net().Rooms.PlayerLeftRoom);
  adasRooms_.LeaveRoom();
  Pass();
  EXPECT_EQ(departures.Firsts(), std::vector{ada_.Id()});
  Await(RoomNetwork().LeaveRoom());
  Pass();
  EXPECT_FALSE(Chat().PublicChannels()->Contains("Encounter_A"));
  EXPECT_TRUE(Net().Accounts.IsFriendOnline(ada_.Id()));
}

TEST_F(PlayingTogether, NothingStartsWithoutAnInvitationThatStands) {
  // In turn: an inviter who is not the sender, a time that is no number, a blank shell, and a
  // message that ends before the time.
  for (const char* text :
       {"Invite_SOMEBODY;{1};Shell;1", "Invite_{0};{1};Shell;soon", "Invite_{0};{1}; ;1", "Invite_{0};{1}"}) {
    ada_.Tell(Engine::Format(text, ada_.Id(), "OldMill"));
  }
  Pass();
  EXPECT_TRUE(invitations_.empty());

  BeInvited();
  Net().Encounters.RefuseInvite(invitations_.Firsts().front());
  Await(Net().Encounters.CreateNetworkEncounter("OldMill", ""));
  Pass();
  EXPECT_EQ(changer_.loads, 0);
}

TEST_F(PlayingTogether, ACallThatIsOverCostsNobodyTheFightInWhichHeIs) {
  Await(RoomNetwork().CreateEncounterRoom("Mine"));
  // Ada's leaving makes her invitation point to a room where nobody waits. That has to be noticed
  // before the player gives up his own room.
  adasRooms_.LeaveRoom();
  BeInvited();
  Net().Encounters.JoinTargetBackendSession(invitations_.Firsts().front());
  Pass(2);
  EXPECT_EQ(changer_.loads, 0);
  EXPECT_EQ(Engine::RoomClient::Main().RoomName(), "Mine");
}

TEST_F(PlayingTogether, TheTeamOfAFightHearsOfItsWinAlsoOnceItHasParted) {
  Other &ben = Meet("Ben"), &stranger = Meet("Cyd");
  TeamUpWith(ben);
  Await(RoomNetwork().CreateEncounterRoom("Mine"));
  // The team is handed over on entering the fight, and TellOfWin reaches both of its members; Ada
  // was not teamed up with in this test.
  Profile().Outing.Fights.Enter("Mine", "LongNight", "LongNight", {ada_.Id(), ben.Id()});
  Net().Encounters.TellOfWin();
  Pass();
  const std::string news = Engine::Format("Won_{0};Mine", Me().Id());
  for (const Other* helper : {&ada_, &ben}) EXPECT_EQ(std::ranges::count(helper->Told, news), 1);
  EXPECT_FALSE(stranger.WasTold("Won_"));
}

TEST_F(PlayingTogether, WhoIsCalledByAFriendAnswersBeforeHeCallsHimself) {
  TeamUpWith(ada_);
  Await(RoomNetwork().CreateEncounterRoom("Mine"));
  BeInvited();
  ada_.Told.clear();
  Net().Encounters.SendInvite(ada_.Id(), "OldMill", "Shell");
  Pass(5);
  // While Ada's own call is unanswered, the call to her is held back; 5 seconds do not send it.
  EXPECT_TRUE(ada_.Told.empty());
  Net().Encounters.RefuseInvite(invitations_.Firsts().front());
  Pass();
  EXPECT_EQ(ada_.Told.size(), 1u);
}

TEST_F(PlayingTogether, FriendsWhoCallEachOtherAtOneMomentAllGoWhereTheFirstCallLeads) {
  Other& ben = Meet("Ben");
  for (Other* each : {&ada_, &ben}) TeamUpWith(*each);
  const double now = ServerClock::GetServerTimestamp();
  const auto call = [&](Other& friendly, double milliseconds, const char* room) {
    const std::string& id = friendly.Id();
    friendly.Tell(NetEncounters::Invitation(id, id, "OldMill", "Shell", now + milliseconds, room).Message);
    Pass(0.2);
  };
  // Ada's call arrives first but carries the later time, 30 ms against 0. One invitation is raised
  // for both, and joining it leads to the room that Ben named.
  call(ada_, 30, "Ada has left it for Ben's");
  call(ben, 0, "Encounter_A");
  ASSERT_EQ(invitations_.size(), 1u);
  Net().Encounters.JoinTargetBackendSession(invitations_.Firsts().front());
  Pass(2);
  EXPECT_EQ(Engine::RoomClient::Main().RoomName(), "Encounter_A");

  Pass(20);
  // By now about 0.2 + 0.2 + 2 + 20 = 22.4 seconds have passed since the time was taken. Ada's 25
  // seconds are later than this call, so hers is not raised; Ben's 20 are earlier, so his is.
  Net().Encounters.SendInvite(ada_.Id(), "OldMill", "Shell");
  Pass(0.2);
  call(ada_, 25'000, "Hers");
  EXPECT_EQ(invitations_.size(), 1u) << "she comes to him";
  call(ben, 20'000, "His");
  EXPECT_EQ(invitations_.size(), 2u) << "he has called before";
}

TEST_F(PlayingTogether, ACallIsMadeOnceAndWaitsForWhoIsAway) {
  Await(RoomNetwork().CreateEncounterRoom("Mine"));
  // Both sides are away in turn: the caller when he calls, Ada when the message could be
  // delivered. After her return it has to arrive exactly once.
  Chat().Disconnect();
  Net().Encounters.SendInvite(ada_.Id(), "OldMill", "Shell");
  ada_.Chat.Disconnect();
  Pass(15);
  EXPECT_TRUE(ada_.Told.empty());
  // She signs in with the same chat ID and version as the game, so that the two can find each
  // other again.
  ada_.Chat.Connect(Net().Configuration.ChatID(), Chat().ChatAppVersion, ada_.Authentication());
  Pass(60);
  ASSERT_EQ(ada_.Told.size(), 1u);
  EXPECT_EQ(Network::NetManagerInviteMessage(Me().Id(), ada_.Told.back()).RoomName, "Mine");
}

TEST_F(PlayingTogether, WhatIsSentIsReadBackAsAnInvitation) {
  Net().Encounters.SendInvite(ada_.Id(), "Marsh", "Shell");
  Pass();
  const Network::NetManagerInviteMessage read(Me().Id(), ada_.Told.at(0));
  EXPECT_TRUE(read.IsValid) << read.ToString();
  EXPECT_EQ(read.EncounterID, "Marsh");
  // The sender is in no room here, so the message names one made from his own ID.
  EXPECT_EQ(read.RoomName, "Encounter_" + Me().Id());
  EXPECT_TRUE(invitations_.empty());
  Net().Encounters.SendInvite(ada_.Id(), "OldKnotsHollow", "");
  Pass();
  EXPECT_TRUE(Network::NetManagerInviteMessage(Me().Id(), ada_.Told.at(1)).IsValid);
  // An invitation without a room is read as leading to the room named after its inviter.
  EXPECT_EQ(Network::NetManagerInviteMessage("A", "Invite_A;Marsh;Shell;1").RoomName, "Encounter_A");
}

}  // namespace Game
