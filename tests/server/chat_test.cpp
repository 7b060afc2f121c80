/*
 * Tests chat from the client's end. A Chatter takes its credentials from a TestPlayer, connects a
 * ChatClient and writes each callback down as a few words, which Heard hands over and clears; the
 * tests compare that text, so the order of events counts as well as their content. Some tests go
 * beneath this: they speak on a bare Caller line, use Letters directly, or put a server link of
 * their own in place of the real one.
 */
#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/online/chat/chat_client.h"
#include "server/caller.h"
#include "server/realtime/letters.h"
#include "test_server.h"

namespace Engine {
namespace {

class Chatter final : public IChatListener {
 public:
  // Expects a second Connect to be refused while the first is in force. The closing Heard services
  // the client and throws its text away, so a test starts with an empty record, though letters
  // that came with the connection are already in the client's channels.
  Chatter(TestServer& server, const char* device, const char* version = "1")
      : values_(TestPlayer(server, device).Authentication()), version_(version) {
    Connect();
    EXPECT_FALSE(Client.Connect("RovazodaChat", version, values_));
    EXPECT_TRUE(Heard().starts_with("connected "));
  }
  void Connect() { Client.Connect("RovazodaChat", version_, values_); }
  const std::string& Id() const { return values_.UserName; }
  // Service comes first, so that the latest arrivals are in the text. The exchange reports each
  // event once, and the player's own id becomes "me".
  std::string Heard() {
    Client.Service();
    return Replace(std::exchange(heard_, ""), Id(), "me");
  }

  ChatClient Client{*this};

 private:
  void OnConnected() override { heard_ += "connected "; }
  void OnDisconnected() override { heard_ += "disconnected "; }
  void OnSubscribed(const std::string& channel, bool isSuccess) override {
    heard_ += (isSuccess ? "in " : "not in ") + channel + " ";
  }
  void OnUnsubscribed(const std::string& channel) override { heard_ += "out of " + channel + " "; }
  // Only the first message of a batch is noted, so two messages in the text mean two calls.
  void OnGetMessages(const std::string&, const Texts& senders, const Texts& messages) override {
    heard_ += senders.at(0) + ":" + messages.at(0) + " ";
  }
  void OnPrivateMessage(const std::string& sender, const std::string& message, const std::string& channel) override {
    heard_ += Format("{0}:{1}@{2} ", sender, message, channel);
  }
  void OnUserSubscribed(const std::string&, const std::string& user) override { heard_ += "+" + user + " "; }
  void OnUserUnsubscribed(const std::string&, const std::string& user) override { heard_ += "-" + user + " "; }
  void OnStatusUpdate(const std::string&, ChatStatus status) override { heard_ += ToText(status) + " "; }

  AuthenticationValues values_;
  std::string version_;
  std::string heard_;
};

TEST(Chat, AChannelTellsItsHistoryAndWhoComesAndGoes) {
  TestServer server;
  Chatter ann(server, "a"), bob(server, "b"), newer(server, "c", "2");
  // Bob isn't in the channel, so "outside" must be missing from the history that Ann asks for
  // next.
  bob.Client.Publish("General", "outside");
  ann.Client.Subscribe("General", 50);
  for (const char* text : {"one", "two", "three"}) ann.Client.Publish("General", text);
  // A history of 2 out of "one", "two", "three" gives him the last two.
  bob.Client.Subscribe("General", 2);
  // A channel without a name is refused, which leaves two spaces after "not in" in the text
  // expected below.
  bob.Client.Subscribe("", 0);
  // This player's version is "2": he enters a "General" of his own, without the history, and Ann
  // sees no "+" for him.
  newer.Client.Subscribe("General", 50);
  EXPECT_EQ(bob.Heard(), Format("in General {0}:two {0}:three not in  ", ann.Id()));
  EXPECT_EQ(newer.Heard(), "in General ");
  EXPECT_EQ(bob.Client.PublicChannels().Find("General")->Messages.size(), 2u);
  bob.Client.Disconnect();
  ann.Client.Unsubscribe("General");
  // Coming back with a history of 1 brings only "three", her own last message.
  ann.Client.Subscribe("General", 1);
  EXPECT_EQ(ann.Heard(),
            Format("in General me:one me:two me:three +{0} -{0} out of General in General me:three ", bob.Id()));
  EXPECT_EQ(bob.Heard(), "disconnected ");
  EXPECT_TRUE(bob.Client.PublicChannels().empty());
}

TEST(Chat, APrivateMessageReachesItsTwoEndsOnly) {
  TestServer server;
  Chatter ann(server, "a"), bob(server, "b"), cat(server, "c");
  ann.Client.SendPrivateMessage(bob.Id(), "hush");
  // A text of 5000 characters is turned down by the call itself, and neither end hears of it
  // below.
  EXPECT_FALSE(ann.Client.SendPrivateMessage(bob.Id(), std::string(5000, 'x')));
  // Each end sees the conversation under a name that begins with its own id: for Ann it is hers
  // and then Bob's, for Bob the other way round.
  EXPECT_EQ(ann.Heard(), Format("me:hush@me:{0} ", bob.Id()));
  EXPECT_EQ(bob.Heard(), Format("{0}:hush@me:{0} ", ann.Id()));
  cat.Client.AddFriend(ann.Id());
  ann.Client.SetOnlineStatus(ChatStatus::Away);
  ann.Client.Disconnect();
  // Ann had set no status when she was befriended, so Cat first hears Offline. The whisper doesn't
  // appear here at all.
  EXPECT_EQ(cat.Heard(), "Offline Away Offline ");
}

TEST(Chat, WhatIsSaidPrivatelyArrivesOnceWhateverBecomesOfTheLines) {
  TestServer server;
  Chatter ann(server, "a"), bob(server, "b");
  const auto tellsBob = [&](const char* text) { ann.Client.SendPrivateMessage(bob.Id(), text); };
  // Both clients are serviced after the break, so that they notice it before they connect again.
  // Ann is then serviced ahead of Bob, so that whatever she still has to send can go out before he
  // looks.
  const auto meetAgain = [&] {
    server.BreakLines(OnlineService::Chat);
    ann.Heard(), bob.Heard();
    ann.Connect(), bob.Connect();
    ann.Heard();
    return Replace(bob.Heard(), Format("@me:{0}", ann.Id()), "");
  };

  // Three ways to be cut off: "taken" is sent while the line is held up, "lost" after it broke but
  // before Ann has noticed, "late" once she has. All three must arrive, in this order, and none
  // again at the next meeting.
  server.HoldUp(OnlineService::Chat, true);
  tellsBob("taken");  // but neither hears of it
  server.BreakLines(OnlineService::Chat);
  tellsBob("lost");
  server.HoldUp(OnlineService::Chat, false);
  ann.Heard();
  tellsBob("late");
  EXPECT_EQ(meetAgain(), Format("connected {0}:taken {0}:lost {0}:late ", ann.Id()));
  EXPECT_EQ(meetAgain(), "connected ");

  bob.Client.Disconnect();
  tellsBob("away");
  // Each call makes a new client for Bob's device, which remembers no conversations. The first
  // finds the one that waited for him, the second finds nothing, since the letter has been
  // delivered.
  const auto starts = [&] { return Chatter(server, "b").Client.PrivateChannels().size(); };
  EXPECT_EQ(starts(), 1u);
  EXPECT_EQ(starts(), 0u);
}

TEST(Chat, NoCrowdOfStrangersPushesOutWhatWaitsForSomebodyAway) {
  TestServer server;
  Chatter ann(server, "a"), bob(server, "b");
  // Speaks on a bare line, since here the address matters. The greeting precedes the whisper and
  // gives version "1", the same as Ann's.
  const auto whisperFrom = [&](const std::string& device, const std::string& address, const std::string& text) {
    TestPlayer sender(server, device);
    Server::Caller line(server.Real(), address, OnlineService::Chat);
    line.Send(Wire::Encode(Greeting{"RovazodaChat", sender.Authentication(), "1"}));
    line.Send(Wire::Encode<Chat::Request>(Chat::Whisper{ann.Id(), text}));
  };
  // By writing to Bob, Ann makes him more than a stranger. His letter must therefore survive 60
  // others from his own address, while the one from "c" survives as it comes from another address.
  ann.Client.SendPrivateMessage(bob.Id(), "See you");
  ann.Client.Disconnect();
  whisperFrom("b", "203.0.113.1", "old friend");
  whisperFrom("c", "203.0.113.2", "new friend");
  for (int number = 0; number < 60; ++number) whisperFrom(Format("crowd {0}", number), "203.0.113.1", "buy!");
  ann.Heard();
  ann.Connect();
  const std::string heard = ann.Heard();
  EXPECT_TRUE(heard.find("old friend") != heard.npos && heard.find("new friend") != heard.npos) << heard;
}

TEST(Chat, WhoWritesToNamesThatNobodyHasEmptiesNoLetterBox) {
  Server::Letters letters;
  int64_t number = 0;
  letters.Keep({{"ann", "bob", "hello", ++number}, "1", "203.0.113.1"});
  letters.Keep({{"neighbour", "bob", "hello", ++number}, "1", "203.0.113.2"});
  // Numbers 2 to 49,999 come from 40 senders and go to about 10,000 names, up to five letters
  // each: "nobody 1" gets 5 to 9. They share the neighbour's address, yet both of Bob's letters
  // must stay while the early ones to nobody go.
  for (; number < 50'000; ++number) {
    letters.Keep({{Format("{0}", number % 40), Format("nobody {0}", number / 5), "", number}, "1", "203.0.113.2"});
  }
  EXPECT_EQ(std::ranges::distance(letters.For("bob")), 2);
  EXPECT_EQ(std::ranges::distance(letters.For("nobody 1")), 0) << "that is bounded";
}

TEST(Chat, ACallThatIsOverWaitsForNobody) {
  Server::Letters letters;
  letters.Keep({.Message = {"ann", "bob", "To the mill!", 1}, .Version = "1", .Address = "", .Due = 240});
  letters.Keep({.Message = {"ann", "bob", "Where were you?", 2}, .Version = "1", .Address = ""});
  // With Due at 240, both letters are there at 239 and one at 241. The letter that has no Due
  // stays.
  for (const auto& [now, left] : {std::pair(239.0, 2), {241.0, 1}}) {
    letters.ForgetOverdue("bob", now);
    EXPECT_EQ(std::ranges::distance(letters.For("bob")), left);
  }
}

// The client must not show a letter twice, yet must not take a new one for old merely because its
// number is lower. The made-up server sends one letter on each connection, and its Welcome bears
// the same number as the letter.
TEST(Chat, AServerWhoseClockWasPutBackIsHeard) {
  struct Talk : ILine {
    explicit Talk(int64_t number)
        : said{Wire::Encode<Chat::News>(Chat::Welcome{0, number}),
               Wire::Encode<Chat::News>(Chat::Whispered{"ann", "me", "hello", number})} {}
    void Send(Wire::Bytes) override {}
    // Hands over both messages at the first call and nothing afterwards, without ending the line.
    Arrivals Receive() override { return {.Messages = std::exchange(said, {}), .End = {}}; }
    std::vector<Wire::Bytes> said;
  };
  struct Link : IServerLink {
    std::unique_ptr<ILine> Open(OnlineService) override { return std::make_unique<Talk>(number); }
    std::string FilesAddress() const override { return ""; }
    int64_t number = 2'000'000;
  };
  const auto link = std::make_shared<Link>();
  SetServerLink(link);
  struct : IChatListener {
    void OnPrivateMessage(const std::string&, const std::string&, const std::string&) override { ++heard; }
    int heard = 0;
  } me;
  ChatClient client(me);
  const auto connect = [&] {
    client.Disconnect();
    client.Connect("RovazodaChat", "1", {"me", "token"});
    client.Service();
    return me.heard;
  };
  EXPECT_EQ(connect(), 1);
  EXPECT_EQ(connect(), 1) << "the same again";
  // The number falls from 2,000,000 to 1,000,000, and the letter counts as new, so the total goes
  // from 1 to 2.
  link->number = 1'000'000;
  EXPECT_EQ(connect(), 2);
}

TEST(Chat, WhoFloodsOthersGainsNothingByConnectingAnew) {
  TestServer server;
  Chatter ann(server, "a");
  size_t heard = 0;
  // The same device connects 50 times and sends 200 messages each time, 10,000 in all. Fewer than
  // 200 may reach Ann, less than one connection's worth, so the limit can't start afresh with each
  // line.
  for (int line = 0; line < 50; ++line) {
    Chatter flood(server, "flood");
    for (int message = 0; message < 200; ++message) flood.Client.SendPrivateMessage(ann.Id(), "!");
    heard += std::ranges::count(ann.Heard(), '!');
  }
  EXPECT_LT(heard, 200);
  // The flood must not use up what others may send to Ann.
  Chatter bob(server, "b");
  bob.Client.SendPrivateMessage(ann.Id(), "still there?");
  EXPECT_NE(ann.Heard(), "");
}

TEST(Chat, OfManyPrivateConversationsTheOneWithoutAnAnswerEndsFirst) {
  TestServer server;
  Chatter ann(server, "a"), bob(server, "b");
  constexpr int most = 50;
  for (int number = 0; number < most; ++number) {
    // Bob's is the sixth of 51 conversations, one more than are kept. It goes although "friend 0"
    // is older, because Ann wrote to her friends and never to Bob.
    if (number == 5) bob.Client.SendPrivateMessage(ann.Id(), "buy!");
    ann.Client.SendPrivateMessage("friend " + ToText(number), "hello");
    ann.Heard();
  }
  EXPECT_EQ(ann.Client.PrivateChannels().size(), most);
  EXPECT_TRUE(ann.Client.PrivateChannels().Contains(ann.Client.PrivateChannelName("friend 0")));
  EXPECT_FALSE(ann.Client.PrivateChannels().Contains(ann.Client.PrivateChannelName(bob.Id())));
}

TEST(Chat, AWrongTokenOrABrokenLineEndsInOneDisconnection) {
  TestServer server;
  Chatter ann(server, "a");
  server.BreakLines(OnlineService::Chat);
  EXPECT_EQ(ann.Heard(), "disconnected ");
  EXPECT_FALSE(ann.Client.Subscribe("General", 0));
  // Connect succeeds because it only begins the attempt; the wrong token shows later, as a
  // disconnection.
  EXPECT_TRUE(ann.Client.Connect("RovazodaChat", "1", {ann.Id(), "guessed"}));
  // Heard is called twice to show that no second disconnection follows.
  EXPECT_EQ(ann.Heard() + ann.Heard(), "disconnected ");
}

}  // namespace
}  // namespace Engine
