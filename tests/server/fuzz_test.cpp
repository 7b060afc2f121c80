// Sound messages with a few bytes changed, at both ends. The sanitizers judge; GAME_FUZZ_ROUNDS asks for a longer run.

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/online/chat/chat_client.h"
#include "engine/online/line/outbox.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "server/host/in_process_link.h"
#include "test_server.h"

namespace Engine {
namespace {

using Messages = std::vector<Wire::Bytes>;

// Each sample is converted to Message before it is encoded, so that it has the form the receiving
// end decodes.
template <class Message, class... Kinds>
Messages Encoded(const Kinds&... samples) {
  return {Wire::Encode<Message>(samples)...};
}

// The Create samples and the client's Instantiate call name this template, so sound messages about
// it lead to a real object with a view.
const Template fuzzedTemplate("Tests/Fuzzed", [](GameObject& root) { root.Add<NetworkView>(); });

class Fuzzing : public testing::Test {
 protected:
  // Makes 0, 1 or 2 changes to a random sample, so about a third stay sound and get past the
  // decoding. Of eight kinds, 0 cuts the rest off, 1 inserts a byte, 2 writes bytes of 0xFF, 3 to
  // 5 write a small number from 0 to 3, and 6 and 7 write any byte. The check for emptiness is
  // needed after a cut at the first byte, as Below can't choose from nothing.
  Wire::Bytes Mutated(const Messages& samples) {
    Wire::Bytes bytes = samples[Below(samples.size())];
    for (size_t changes = Below(3); changes > 0 && !bytes.empty(); --changes) {
      const auto place = bytes.begin() + static_cast<ptrdiff_t>(Below(bytes.size()));
      const size_t kind = Below(8);
      // Erasing and inserting make place invalid, so no more than one of these branches may run
      // for each change.
      if (kind == 0) bytes.erase(place, bytes.end());
      if (kind == 1) bytes.insert(place, static_cast<uint8_t>(random.Next()));
      if (kind == 2) std::fill(place, std::min(place + 4, bytes.end()), 0xFF);
      if (kind > 2) *place = static_cast<uint8_t>(kind > 5 ? random.Next() : Below(4));
    }
    return bytes;
  }
  // The count must not be 0, as it is the divisor.
  size_t Below(size_t count) { return random.Next() % count; }

  // Falls back to 1000 rounds where the variable holds no number.
  const int rounds = Parse<int>(ToText(std::getenv("GAME_FUZZ_ROUNDS"))).value_or(1000);
  // Seeded with the number of rounds, so a run with the same number repeats the same messages. It
  // has to be declared after rounds, which it reads.
  Random random{static_cast<uint64_t>(rounds)};
  const Wire::Bytes values = Wire::Encode(std::vector<NetworkValue>{1, 2.0f, "three", up, CustomValue{66, {4}}});
};

// Ann's requests are sound but for the changed bytes. The server may refuse them or close the
// line, but a line that stays open must bring an answer that can be decoded and isn't an internal
// error.
TEST_F(Fuzzing, TheBackendAnswersEveryRequestAndNeverFails) {
  using namespace Backend;
  TestServer server;
  TestPlayer ann(server, "a");
  const Login login = ann.Ask(LoginWithCustomId{"a"});
  // One set of arguments serves all four cloud functions below and the event.
  const Json arguments{{"Currency", "HC"},
                       {"Amount", 1},
                       {"LeaderBoard", "OldKnot"},
                       {"Value", 1},
                       {"catalogID", "Wood"},
                       {"quantity", 1},
                       {"GroupId", ann.Ask(CreateGroup{"g"}).Key.Id},
                       {"MemberId", ann.Id()}};
  std::vector<RequestEnvelope> requests;
  // Wraps each sample in an envelope with Ann's real ticket, so that the changed request inside is
  // judged and not just the login.
  const auto add = [&](const auto&... samples) {
    (requests.push_back({1, TestServer::gameTitle, login.Ticket, std::string(samples.name), Wire::Encode(samples)}),
     ...);
  };
  add(SetDisplayName{"Ann"}, UpdateUserData{{{"a", "b"}}}, GetUserData{ann.Id()},
      StartPurchase{"store", {{"OfferRoad"}}}, ConsumeItem{ann.Grant("Wood", 9999)}, OpenTrade{{ann.Grant("Stone")}},
      GetLeaderboard{"Faction Summarized"}, GetLeaderboard{"OldKnot"}, GetLeaderboardAroundPlayer{"OldKnot"},
      WritePlayerEvent{"e", arguments});
  for (const char* function : {"accumulateCurrency", "updateLeaderboard", "createItem", "addGroupMember"}) {
    add(ExecuteCloudFunction{function, arguments});
  }
  std::unique_ptr<ILine> line = Server::OpenInProcess(server.Real(), OnlineService::Backend);
  for (int round = 0; round < rounds; ++round) {
    RequestEnvelope request = requests[Below(requests.size())];
    request.Request = Mutated({request.Request});
    // The request within is mutated in every round, the envelope around it only in each eighth: 0,
    // 8, 16 and so on.
    line->Send(round % 8 == 0 ? Mutated({Wire::Encode(request)}) : Wire::Encode(request));
    const ILine::Arrivals arrivals = line->Receive();
    if (arrivals.End) {
      line = Server::OpenInProcess(server.Real(), OnlineService::Backend);
      FrameLoop::Step(60);  // who has asked too much may ask again
    } else {
      // If the line is open but has brought no message, at(0) throws and the test fails as well.
      ASSERT_NE(Wire::Decode<AnswerEnvelope>(arrivals.Messages.at(0)).Error.Code, ErrorCode::InternalError) << round;
    }
  }
}

TEST_F(Fuzzing, RoomsAndChatPassOnOnlyWhatIsSound) {
  TestServer server;
  // The first sample matters here and in the chat's list: it is sent unchanged on each new line,
  // so that the player is in room "r" or subscribed to "c" before the nonsense begins.
  const Messages roomRequests = Encoded<Rooms::Request>(
      Rooms::Enter{Rooms::EnterBy::JoiningOrCreating, "r"}, Rooms::Leave{}, Rooms::Create{10'001, 1, "Tests/Fuzzed"},
      Rooms::Create{20'001, 0, "x"}, Rooms::Destroy{10'001}, Rooms::Transfer{10'001, 2}, Rooms::State{10'001, values},
      Rooms::Call{10'001, true, "c", values}, Rooms::FindFriends{{"a"}});
  const Messages chatRequests =
      Encoded<Chat::Request>(Chat::Subscribe{"c", 5}, Chat::Unsubscribe{"c"}, Chat::Publish{"c", "é"},
                             Chat::Whisper{"a", "b"}, Chat::SetStatus{}, Chat::AddFriend{"a"}, Chat::Heard{1});
  const AuthenticationValues players[] = {TestPlayer(server, "a").Authentication(),
                                          TestPlayer(server, "b").Authentication()};
  std::unique_ptr<ILine> lines[4];
  for (int round = 0; round < rounds; ++round) {
    const size_t which = Below(std::size(lines));
    const bool isChat = which >= 2;
    std::unique_ptr<ILine>& line = lines[which];
    if (!line) {
      line = OpenLine(isChat ? OnlineService::Chat : OnlineService::Rooms);
      line->Send(Wire::Encode(Greeting{isChat ? "RovazodaChat" : "RovazodaRooms", players[which % 2]}));
      line->Send((isChat ? chatRequests : roomRequests).front());
    }
    line->Send(Mutated(isChat ? chatRequests : roomRequests));
    const ILine::Arrivals arrivals = line->Receive();
    for (const Wire::Bytes& news : arrivals.Messages) {
      // News may stem from the other player's broken messages, so the server must not pass on
      // anything that a client can't decode.
      ASSERT_NO_THROW(isChat ? (void)Wire::Decode<Chat::News>(news) : (void)Wire::Decode<Rooms::News>(news));
    }
    if (!arrivals.End) continue;
    // An empty line is opened and greeted anew when its number is next drawn.
    line.reset();
    FrameLoop::Step(60);  // who has said too much may speak again
  }
}

TEST_F(Fuzzing, TheClientsOutliveAServerThatTalksNonsense) {
  struct Nonsense : IServerLink, IChatListener {
    struct Line : ILine {
      std::function<Wire::Bytes()> next;
      void Send(Wire::Bytes) override {}
      // Each call brings two messages, whether or not anything was sent, and the line doesn't end.
      Arrivals Receive() override { return {{next(), next()}, {}}; }
    };
    std::unique_ptr<ILine> Open(OnlineService service) override {
      auto line = std::make_unique<Line>();
      // The function is copied into the line here, so next has to be set before a client opens
      // one.
      line->next = std::bind_front(next, service);
      return line;
    }
    std::string FilesAddress() const override { return ""; }
    std::function<Wire::Bytes(OnlineService)> next;
  };
  const Messages roomNews = Encoded<Rooms::News>(
      Rooms::Welcome{}, Rooms::Entered{"r", true, 1, {{1}, {2}}}, Rooms::Left{}, Rooms::PlayerLeft{1},
      Rooms::PlayerEntered{{3}}, Rooms::Create{5, 0, "Tests/Fuzzed"}, Rooms::Destroy{5}, Rooms::Transfer{5, 2},
      Rooms::State{5, values}, Rooms::Called{{}, {5, false, "c", values}}, Rooms::Refused{});
  const Messages chatNews =
      Encoded<Chat::News>(Chat::Welcome{1}, Chat::Taken{}, Chat::Subscribed{"c", true}, Chat::Published{"c", "a", "b"},
                          Chat::Whispered{"a", "b", "c"}, Chat::Unsubscribed{"c"}, Chat::Presence{});
  const Wire::Bytes inventory =
      Wire::Encode(Backend::Inventory{{{"a", "b", "c", 1, "", {"d"}, {{"e", "f"}}}}, {{"HC", 1}}, {{"HC", {}}}});
  // Both are captured by reference: asked goes into the answers, ended counts the callbacks.
  uint32_t asked = 0, ended = 0;
  const auto server = std::make_shared<Nonsense>();
  server->next = [&](OnlineService service) {
    if (service != OnlineService::Backend) return Mutated(service == OnlineService::Rooms ? roomNews : chatNews);
    // Only the inventory inside is mutated. The envelope carries the number of the latest request,
    // so the client takes the answer as meant for it.
    return Wire::Encode(Backend::AnswerEnvelope{asked, {}, Mutated({inventory})});
  };
  SetServerLink(server);
  BackendClient backend;
  RoomClient rooms;
  ChatClient chat(*server);
  for (int round = 0; round < rounds; ++round) {
    ++asked;
    // Success and failure count alike, as a mutated inventory may be either. Two answers with the
    // same number arrive at a time, yet each request must end exactly once.
    backend.Send(Backend::GetUserInventory{}, [&](const auto&) { ++ended; }, [&](const auto&) { ++ended; });
    // Each step is tried only where the one before it returned false, so the rounds get from
    // connecting to joining to creating objects.
    if (!rooms.Connect() && !rooms.JoinRandomRoom()) rooms.Objects().Instantiate("Tests/Fuzzed");
    chat.Connect("", "", {});
    chat.Service();
    FrameLoop::Step(0.02);
    ASSERT_EQ(ended, asked);
  }
}

TEST_F(Fuzzing, AFrameIsCutIntoMessagesOrRefused) {
  Outbox outbox(100);
  // The empty message is there on purpose: it takes up a length in the frame but no contents.
  for (const Wire::Bytes& message : {Wire::Bytes{1, 2, 3}, Wire::Bytes{}, values}) outbox.Push(message);
  const Messages frame{outbox.Take().Frame};
  for (int round = 0; round < rounds; ++round) {
    const Wire::Bytes bytes = Mutated(frame);
    size_t taken = 0;
    try {
      ForEachMessage(bytes, [&](Wire::ByteSpan message) {
        // Counts the length field and the contents, so messages of 3 and 0 bytes make 7 + 4 = 11.
        // Copying the span reads every byte of it, which lets the sanitizers notice one that
        // reaches beyond the frame.
        taken += sizeof(uint32_t) + Wire::Bytes(message.begin(), message.end()).size();
      });
      ASSERT_EQ(taken, bytes.size());
    } catch (const Wire::Malformed&) {
      // Messages before the bad spot may have been handed over already, but they can't make up the
      // whole frame.
      ASSERT_LT(taken, bytes.size());
    }
  }
}

}  // namespace
}  // namespace Engine
