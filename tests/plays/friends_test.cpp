// Players who do all through the screens, each at his own pace, on one ./serve. The console only tells what there is to
// see.
#include "plays/friends.h"

#include "engine/base/text.h"

namespace Game {
namespace {

using namespace std::chrono_literals;

// Writes before it waits to read. Two players can thus run it against each other without both
// waiting for words that nobody has sent.
Part Chats(std::string says, std::string reads) {
  return [=](Companion& player) {
    player.Tap("PrivateChatButton");
    player.Write("ChatField", says);
    player.Await(reads);
    player.Play("picture friends_chat_" + player.Name());
    player.Tap("CloseChatButton");
  };
}

// The player's own character counts too: ReceivesAVisit expects 2 while the guest is there and 1
// when he has gone.
void SeesCharacters(Companion& player, int count) {
  EXPECT_TRUE(PlayUntil([&] { return std::ssize(player.Characters()) == count; })) << player.Name();
}

void MeetsTheOthers(Companion& player, int count) {
  AwaitThat(player, "place = level");
  SeesPlayers(player, count);
  player.Play("wait 2\npicture friends_meet_" + player.Name());
}

// The marker has turned the view to where it leads, so he draws the map down.
void LooksForTheMill(Companion& player) {
  player.Play("wait 5");
  // Draws at most six times, by 160 each, so 960 in all, and stops at the first look that shows
  // the mill. Without the limit a mill that is missing from the map would keep him drawing
  // forever.
  for (int looks = 0; looks < 6 && !player.Shows("The old mill"); ++looks) {
    player.Play("drag 500,260 +0,160 0.3\nwait 1.5");
  }
  player.Await("The old mill");
}

// Works from the base as well as from an open map, since the map button is tapped only where it is
// shown. It ends with the ExploreButton on the screen and leaves the tap to the caller, so that a
// party can gather here first and then set out at once.
void GoesToTheMill(Companion& player) {
  if (player.Shows("control MapButton ")) player.Tap("MapButton");
  AwaitThat(player, "place = map");
  player.Await("control HomeButton ");
  LooksForTheMill(player);
  player.TapOn("\"The old mill\"");  // a friend's home may stand before the mill itself
  player.Play("wait 1");
  if (player.Shows("control ConfirmTravelButton ")) player.Tap("ConfirmTravelButton");
  player.Await("control ExploreButton ");
  player.Play("picture friends_mill");
}

// The number includes the leader herself, so a pair passes 2 and a party of three passes 3.
// FollowsTheCall counts in the same way, and both have to be given the same number.
Part LeadsToTheMill(int players) {
  return [=](Companion& leader) {
    GoesToTheMill(leader);
    leader.Tap("ExploreButton");
    MeetsTheOthers(leader, players);
  };
}

// At the same time as the others, and goes where he is called.
Part SetsOut(int players) {
  return [=](Companion& player) {
    player.Tap("ExploreButton");
    // This condition also acts. Whenever a call is on the screen as it is asked, he accepts it,
    // and it holds once the level has the full number of players. Whoever sets out first may thus
    // be called or not, and the part needs no fixed order among the players.
    const auto hasMetThem = [&] {
      if (player.Shows("is calling you")) player.Tap("ActionButton");
      return CountOf(player.Level(), "Player") == players;
    };
    EXPECT_TRUE(PlayUntil(hasMetThem)) << player.Name();
  };
}

// Waits for Maren by name, so this part fits only a level that she has opened.
Part FollowsTheCall(int players) {
  return [=](Companion& invited) {
    invited.Await("Maren is calling you");
    invited.Play("wait 0.5\npicture friends_call");
    invited.Tap("ActionButton");
    MeetsTheOthers(invited, players);
  };
}

// He stands in her base beside her, and she sees him there.
void Visits(Companion& guest) {
  guest.Tap("FriendsListItem");
  guest.Tap("VisitBaseButton");
  guest.Await("control BackHomeButton ");
  SeesCharacters(guest, 2);
  guest.Play("wait 1\npicture friends_visit_guest");
  guest.Tap("BackHomeButton");
  AwaitThat(guest, "place = base");
}

// Runs beside Visits. The guest stays for a second and a picture after he has seen both
// characters, which gives the host time to see 2 before the count falls to 1.
void ReceivesAVisit(Companion& host) {
  ClosesTheFriends(host);
  SeesCharacters(host, 2);
  host.Play("wait 1\npicture friends_visit_host");
  SeesCharacters(host, 1);
}

// The steps that fail if he has less, later on, than he has now.
std::string NothingLost(Companion& player) {
  const auto isUsedUpOnTheWay = [](const std::string& line) {
    return line.starts_with("item:Water") || line.starts_with("item:HealthPack");
  };
  std::string steps;
  for (const std::string& line : player.Play("facts item:\nfacts equipped:\nfacts experience")) {
    if (line.find(" = ") != std::string::npos && !isUsedUpOnTheWay(line)) {
      // A line such as "item:Wood = 3" becomes the step "expect item:Wood >= 3", so he may have
      // gained something since, but not lost it.
      steps += "expect " + Engine::Replace(line, " = ", " >= ") + "\n";
    }
  }
  // Without any facts the steps would be empty, and playing them would prove nothing. The billhook
  // is the one thing that must be among them.
  EXPECT_NE(steps.find("equipped:Billhook_01"), std::string::npos);
  return steps;
}

// As a target of a step. Who guards the mill is up to chance.
std::string AnEnemyOf(Companion& player) {
  for (const std::string& line : player.Level()) {
    // The last word of the line names the object, which the steps take after "object:".
    if (line.find(": Enemy ") != std::string::npos) return "object:" + line.substr(line.rfind(' ') + 1);
  }
  throw std::runtime_error("The level has no enemy.");
}

// The steps are made before the end and played after the new start, so they compare what is loaded
// with what he had before.
void FindsAllAfterARestart(Companion& player) {
  const std::string nothingLost = NothingLost(player);
  player.End();
  player.Start();
  ComesInByTheTitle(player);
  player.Play(nothingLost);
}

// Leaves the list open. Visits taps its first friend there, and ReceivesAVisit begins by closing
// it.
void FindsHisFriend(Companion& player) {
  OpensTheFriends(player);
  player.Await("control FriendsListItem ");
  player.Play("wait 2\npicture friends_list_" + player.Name());
}

class PlayedFriends : public FriendsOnAServer {
 protected:
  explicit PlayedFriends(size_t count = 2) : FriendsOnAServer(count) {}

  // Hides the TeamUp of the base class. Here both search for each other at the same time, by names
  // written in another case than "Ivo" and "Maren". Neither closes the friend's page, as Chats
  // needs the button on it; tests without a chat close it themselves.
  void TeamUp() {
    Together(&ComesInByTheTitle);
    Together(Befriends("ivo"), Befriends("MAREN"));
    Together(&TeamsUp, &JoinsTheTeam);
  }
  void MeetAtTheMill() { Together(LeadsToTheMill(2), FollowsTheCall(2)); }

  // These refer into deques that the base's constructor has already filled, so they must not be
  // used with fewer than two players.
  Companion &maren_ = players_[0], &ivo_ = players_[1];
  BadLine& ivosLine_ = lines_[1];
};

TEST_F(PlayedFriends, TeamUpChatFightTogetherBringTheirLootHomeAndVisit) {
  TeamUp();
  Together(Chats("To the <b>mill</b>?", "Ivo : Lead on"), Chats("Lead on", "Maren : To the <b>mill</b>?"));
  MeetAtTheMill();
  Together(Gathers("Wood"), Gathers("Stone"));
  // Both are read from Maren's level before the fight. The two players thus aim at the same enemy,
  // and with 7 enemies at the start each waits for "enemies < 7", whoever strikes it down.
  const std::string enemy = AnEnemyOf(maren_),
                    fewer = Engine::Format("enemies < {0}", CountOf(maren_.Level(), "Enemy"));
  Together([&](Companion& player) {
    player.Play(Engine::Format("fight {0}\npicture friends_fight_{1}\nfight", enemy, player.Name()));
    AwaitThat(player, fewer);
  });
  Together(GoesHome);
  maren_.Play("expect item:Wood >= 2");
  ivo_.Play("expect item:Stone >= 2");
  Together(&FindsAllAfterARestart);
  Together(&FindsHisFriend);
  Together(&ReceivesAVisit, &Visits);
}

TEST_F(PlayedFriends, TheGuestFightsOnWhenTheHostIsKilledAndCallsHimBack) {
  TeamUp();
  Together(&ClosesTheFriends);
  MeetAtTheMill();
  const std::string nothingLost = NothingLost(maren_);
  Together([](Companion&) {}, Gathers("Stone"));
  const std::string enemy = AnEnemyOf(maren_);
  Together([&](Companion& host) { host.Play("walk to " + enemy + "\nhold ShootButton 0.3"); }, [](Companion&) {});
  maren_.Kill();

  // An assertion, as all that follows supposes that Ivo is alone in a level that goes on without
  // its host.
  ASSERT_TRUE(PlayUntil([&] { return CountOf(ivo_.Level(), "Player") == 1; }));
  ivo_.Play("fight " + enemy + "\nfight\nexpect experience > 0");
  maren_.Start();
  Together(
      [](Companion& host) {
        // Taps the title himself instead of using ComesInByTheTitle, which would first follow the
        // marker until the MetaHud, while here the call is what he has to answer.
        host.Tap("TapToStart");
        Confirm(host, "Ivo is calling you");
        MeetsTheOthers(host, 2);
      },
      [](Companion&) {});
  Together(&GoesHome);
  ivo_.Play("expect item:Stone >= 2");
  maren_.Play(nothingLost);
}

// Answers how many gems he has then.
std::string EmptiesTheStrongbox(Companion& player) {
  // The way works for a full strongbox and for an empty one. CollectAllButton is tapped only if it
  // is offered, so a second visit passes too, and its answer shows whether the gems were given
  // twice.
  player.Play("run GoTo Strongbox\nwait 1\nkey E 2");
  player.Await("text Heading \"Loot\"");
  if (player.Shows("control CollectAllButton ")) player.Tap("CollectAllButton");  // the first time
  player.Play("wait 1");
  if (player.Shows("control CloseButton ")) player.Tap("CloseButton");
  AwaitThat(player, "menu = HUD");
  return player.Play("facts item:Gem").back();
}

// By the one who plays on, whoever of them the host was.
Part IsCalledBackAfterLosingHisLine(std::string caller) {
  return [=](Companion& player) {
    // Must come before the line is lost, since the loss itself logs this error.
    player.AllowErrorsWith("Disconnected from the room service");
    player.Play("run net.connection.loss");
    player.Await("The connection to the server was lost.");
    player.Tap("ActionButton");
    player.Await(caller + " is calling you");
    player.Play("wait 0.5\npicture friends_called_back_" + player.Name());
    player.Tap("ActionButton");
    AwaitThat(player, "place = level");
    SeesPlayers(player, 2);
  };
}

TEST_F(PlayedFriends, CallBackWhoeverLosesHisLineInAFight) {
  TeamUp();
  Together(&ClosesTheFriends);
  MeetAtTheMill();
  Together([](Companion& player) { player.Play("run Invincible true"); });  // which holds for the room's master
  std::string gems;
  Together([](Companion&) {}, [&](Companion& guest) { gems = EmptiesTheStrongbox(guest); });
  // First the guest loses his line, then the host. Between the two the strongbox is opened again:
  // the same answer as before means that his return has not filled it anew.
  Together([](Companion&) {}, IsCalledBackAfterLosingHisLine("Maren"));
  Together([](Companion&) {}, [&](Companion& guest) { EXPECT_EQ(EmptiesTheStrongbox(guest), gems); });
  Together(IsCalledBackAfterLosingHisLine("Ivo"), [](Companion&) {});
  Together([](Companion& player) { SeesPlayers(player, 2); });
}

// Up to 40 s his device waits for the server, and the server for him.
void ComesBackAfterACut(Companion& player, std::chrono::seconds cut) {
  // Waits three seconds longer than the cut, so 25 s makes 28. Of the cuts of 3, 25 and 55 s only
  // the last is over 40 and takes him through the two popups.
  player.Play(Engine::Format("wait {0}", cut.count() + 3));
  if (cut > 40s) {
    Confirm(player, "The connection to the server was lost.");
    Confirm(player, "Maren is calling you");
  }
  AwaitThat(player, "place = level");
}

TEST_F(PlayedFriends, FinishTheirFightTogetherHoweverLongOneOfThemIsCutOff) {
  for (const char* words : {"NetManager: ", "ConnectionError", "The season"}) ivo_.AllowErrorsWith(words);
  TeamUp();
  Together(&ClosesTheFriends);
  MeetAtTheMill();
  const auto clearsTheMill = [](Companion& host) {  // as her friend can't fight while he is cut off
    host.Play("run Invincible true\nrun AddWeapon Billhook 3 Rare\nwait 1\nfight all 300\nexpect enemies = 0");
  };
  Together(clearsTheMill, [](Companion&) {});
  std::string gems;
  Together([](Companion&) {}, [&](Companion& guest) { gems = EmptiesTheStrongbox(guest); });
  const std::string nothingLost = NothingLost(ivo_);
  for (const std::chrono::seconds cut : {3s, 25s, 55s}) {
    // The cut begins before the parts do, and ComesBackAfterACut then waits it out on Ivo's side.
    // What he holds is compared after each cut, against steps that were made before the first.
    ivosLine_.Cut(cut);
    Together([](Companion&) {}, [&](Companion& guest) { ComesBackAfterACut(guest, cut); });
    Together([](Companion& player) { SeesPlayers(player, 2); });
    ivo_.Play(nothingLost);
  }
  Together([](Companion&) {}, [&](Companion& guest) { EXPECT_EQ(EmptiesTheStrongbox(guest), gems); });
  Together([](Companion& player) {
    player.Play("leave level");
    player.Await("Encounter completed");  // also by who was cut off when the last enemy was long dead
    BringsHisLootHome(player);
  });
  ivo_.Play(nothingLost);
  Together(&FindsAllAfterARestart);
}

TEST_F(PlayedFriends, AreToldWhenTheServerIsKilledAndMeetAgainWhenItIsBack) {
  TeamUp();
  Together(&ClosesTheFriends);
  MeetAtTheMill();
  Together(Gathers("Wood"), Gathers("Stone"));
  for (Companion* player : {&maren_, &ivo_}) {
    for (const char* words : {"NetManager: ", "ConnectionError", "Disconnected for too long"}) {
      player->AllowErrorsWith(words);
    }
  }
  // Read in the level after the gathering, so the wood and the stone from there have to outlive
  // the server as well.
  const std::string ofMaren = NothingLost(maren_), ofIvo = NothingLost(ivo_);
  // This signal can't be caught, so the server gets no chance to save anything on its way out.
  server_->End(SIGKILL);

  Together([](Companion& player) {
    AwaitThat(player, "place = map");
    player.Await("control ActionButton ");
    player.Play("picture friends_server_gone_" + player.Name());
    player.Tap("ActionButton");
    AwaitThat(player, "place = title");
    AwaitThat(player, "ReconnectedButton");
    player.Play("picture friends_title_without_server_" + player.Name());
  });
  StartServerAgain();
  Together([](Companion& player) {
    player.AwaitLogin();
    player.Tap("ReconnectedButton");
    ComesInByTheTitle(player);
    player.Play("wait 3");
    // Something that must not appear can't be awaited. The wait before gives a call time to come,
    // or this would pass merely by looking too early.
    EXPECT_FALSE(player.Shows("is calling you")) << "nobody is left there";
  });
  MeetAtTheMill();
  Together(GoesHome);
  maren_.Play(ofMaren);
  ivo_.Play(ofIvo);
}

// Three players, with Tamsin as a second guest. A Together declared here would hide the inherited
// ones, so they are named again, and the TeamUp of FriendsOnAServer replaces that of
// PlayedFriends, which knows just two.
class PlayedParty : public PlayedFriends {
 protected:
  PlayedParty() : PlayedFriends(3) {}
  using FriendsOnAServer::TeamUp;
  using FriendsOnAServer::Together;
  void Together(const Part& ofMaren, const Part& ofIvo, const Part& ofTamsin) {
    PlayTogether({{maren_, ofMaren}, {ivo_, ofIvo}, {tamsin_, ofTamsin}});
  }

  Companion& tamsin_ = players_[2];
  BadLine& tamsinsLine_ = lines_[2];
};

TEST_F(PlayedParty, MeetsInOneFightWhenAllOfItSetOutAtOnce) {
  TeamUp();
  Together(&GoesToTheMill);
  Together(SetsOut(3));
}

TEST_F(PlayedParty, GoesOnWithoutOneOfItsGuestsAndThenWithoutItsHost) {
  const auto rests = [](Companion&) {};
  const auto sees = [](int players) { return [=](Companion& player) { SeesPlayers(player, players); }; };
  TeamUp();
  Together(LeadsToTheMill(3), FollowsTheCall(3), FollowsTheCall(3));
  Together(Gathers("Wood"), Gathers("Stone"), Gathers("Wood"));

  // One bad line is nobody else's.
  constexpr std::string_view broken = "The line is broken.";
  const auto hasAGoodLine = [&](Companion& player) {
    EXPECT_TRUE(PlayUntil([&] { return !player.Shows(broken); })) << player.Name();
  };
  // The cut is longer than the checks between here and its end should take. That Tamsin still
  // reads the words afterwards proves that the others were looked at while her line was broken.
  tamsinsLine_.Cut(35s);
  Together(rests, rests, [&](Companion& player) { player.Await(broken); });
  Together(hasAGoodLine, hasAGoodLine, rests);
  EXPECT_TRUE(tamsin_.Shows(broken));
  tamsinsLine_.Cut(0s);
  Together(sees(3));

  // The party shrinks from 3 to 2 to 1: Ivo goes home first, then Maren, who opened the level.
  // Tamsin must count the change each time before the next one leaves, and then still be able to
  // fight.
  Together(sees(2), &GoesHome, sees(2));
  Together(&GoesHome, rests, sees(1));
  Together(rests, rests, [](Companion& last) {
    last.Play("fight nearest\nexpect experience > 0");
    GoesHome(last);
  });
  Together(&FindsAllAfterARestart);
}

}  // namespace
}  // namespace Game
