/*
 * Runs the server's listener on real loopback sockets and tries it from two sides: through the
 * game's own link, and through plain sockets that send handmade bytes. The fixture holds the game
 * server, the listener and one player. Listen has to come before the player asks for anything,
 * since it also points the server link at the new port. The tests then stop the listener, let
 * limits of time and size run out or crowd the address, and look at who still gets an answer. The
 * test of server addresses at the end needs none of this and covers parsing alone.
 */
#include <arpa/inet.h>
#include <unistd.h>

#include "engine/base/text.h"
#include "engine/device/web_request.h"
#include "engine/online/line/socket_link.h"
#include "engine/online/rooms/room_client.h"
#include "server/programs/socket_player.h"
#include "server/test_database.h"
#include "server/transport/listener.h"

namespace Engine {
namespace {

// A client that says what it likes.
class RawClient {
 public:
  // Sockets block, but for 60 seconds at most, so a server that doesn't hang up gives a failed
  // read and not a test that hangs.
  explicit RawClient(uint16_t port) {
    const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
    const timeval patience{60, 0};
    // Sending needs the limit too: it blocks once the server stops reading and the buffers are
    // full.
    for (const int option : {SO_RCVTIMEO, SO_SNDTIMEO}) {
      setsockopt(socket_, SOL_SOCKET, option, &patience, sizeof(patience));
    }
    EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof(address)), 0);
  }
  ~RawClient() { close(socket_); }

  // False when the connection is gone or not all bytes were taken. Without MSG_NOSIGNAL, sending
  // to a closed connection would raise SIGPIPE and end the whole test program.
  bool Send(const std::string& bytes) const {
    return send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL) == std::ssize(bytes);
  }
  // The additional fields land in the middle of the header, so each must bring its own line end.
  static std::string UpgradeRequest(OnlineService service, std::string_view moreFields = "") {
    return Format(
        "GET {0} HTTP/1.1\r\nHost: x\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n{1}"
        "Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\nSec-WebSocket-Version: 13\r\n\r\n",
        TargetOf(service), moreFields);
  }
  // Waits for the answer, whatever it says, so that frames sent next come after the handshake.
  void Upgrade() const {
    Send(UpgradeRequest(OnlineService::Backend));
    char answer[1024];
    ASSERT_GT(recv(socket_, answer, sizeof(answer), 0), 0);
  }
  // Reads until 0x88, the first byte of a WebSocket close frame, turns up or the connection ends,
  // and then answers with a close frame.
  void SayFarewell() const {
    char piece[64];
    ssize_t size = 0;
    while ((size = recv(socket_, piece, sizeof(piece), 0)) > 0 && !std::memchr(piece, '\x88', size)) continue;
    // The size is given because the bytes contain zeros, at which a plain C string would end: a
    // masked frame of length 0 and its four mask bytes.
    Send({"\x88\x80\0\0\0\0", 6});
  }
  // None when the server doesn't hang up.
  std::optional<std::string> ReadToEnd() const {
    std::string all;
    char piece[4096];
    ssize_t size = 0;
    while ((size = recv(socket_, piece, sizeof(piece), 0)) > 0) all.append(piece, static_cast<size_t>(size));
    // Only the timeout counts as not hanging up. An orderly end gives 0, and a reset gives another
    // error; both return what was read so far.
    return size < 0 && errno == EAGAIN ? std::nullopt : std::optional(all);
  }

  // Masked with zeros.
  static std::string Frame(const std::string& payload, std::optional<uint64_t> announced = {}) {
    // The announced size may differ from the payload's, which lets a test promise bytes that don't
    // come.
    const uint64_t size = announced.value_or(payload.size());
    const int lengthBytes = size < 126 ? 0 : size < 65536 ? 2 : 8;
    // A size below 126 fits the second byte; 126 and 127 there say that 2 or 8 bytes of length
    // follow, highest first. So 300 gives 82 FE 01 2C.
    std::string frame{'\x82', static_cast<char>(0x80 | (lengthBytes == 0 ? size : lengthBytes == 2 ? 126 : 127))};
    for (int byte = lengthBytes - 1; byte >= 0; --byte) frame += static_cast<char>(size >> (8 * byte));
    // Unmasking is an XOR, so four zero bytes leave the payload as it is.
    return frame + std::string(4, '\0') + payload;
  }

 private:
  int socket_ = socket(AF_INET, SOCK_STREAM, 0);
};

class Transport : public testing::Test {
 protected:
  // Emplacing ends the listener of an earlier call before the next one starts. If the settings are
  // refused with an exception, the link stays as it was.
  uint16_t Listen(const ListenerSettings& settings = {}) {
    listener.emplace(server, settings);
    SetServerLink(std::make_shared<SocketLink>(listener->Address()));
    return listener->Address().Port;
  }
  // None means that the request failed, so an empty file still counts as downloaded.
  static std::optional<std::string> Download(const std::string& address) {
    const WebOperation download = WebRequest{.Address = address}.Send();
    StepUntil([&] { return download.IsCompleted(); });
    return download.IsSucceeded() ? std::optional(download.Result()) : std::nullopt;
  }
  // Key and certificate go into one file, so its path serves for both settings. The certificate is
  // valid for the name localhost and not for 127.0.0.1.
  static std::string MakeCertificate(const std::string& name) {
    DataFiles().Write(name, "");
    const std::string file = DataFiles().Folder() / name;
    const std::string command =
        "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -subj /CN=test "
        "-addext subjectAltName=DNS:localhost -keyout {0} -out {0} 2>/dev/null";
    EXPECT_EQ(std::system(Format(command, file).c_str()), 0);
    return file;
  }

  // Destroyed in reverse order: the player goes first, then the listener, and last the server that
  // the listener was given.
  Server::GameServer server{Server::DocumentFiles::Read(Assets::Folder()), {}};
  std::optional<Server::Listener> listener;
  SocketPlayer player;
};

TEST_F(Transport, CarriesBackendRoomsAndFilesOnOnePort) {
  Listen();
  const auto login = player.Ask(Backend::LoginWithAndroidDeviceId{"device"});
  // 300,000 letters are more than a two-byte frame length can announce (65,535), so the value has
  // to survive the larger form both ways.
  const Backend::Texts large{{"Stash", std::string(300'000, 'x')}};
  player.Ask(Backend::UpdateUserData{large});
  EXPECT_EQ(player.Ask(Backend::GetUserData{}).value(), large);
  const std::string files =
      player.Ask(Backend::ExecuteCloudFunction{"getConfig"}).value().Result["Data"].front()["webserver"];
  EXPECT_EQ(files, PublishedFilesAddress());
  EXPECT_EQ(Download(files + "/remoteData.json"), Assets::Text("server/published/remoteData"));

  // The rooms accept the player by a token that the backend gave out, so this also shows that both
  // services agree on who he is.
  RoomClient rooms;
  rooms.Settings.RealtimeApplicationId = "RovazodaRooms";
  rooms.Authentication = {login->PlayerId, player.Ask(Backend::GetRoomToken{"RovazodaRooms"}).value()};
  rooms.Connect();
  // The condition is the request itself: it is repeated until the client accepts it, as the
  // connection isn't up at once.
  ASSERT_TRUE(StepUntil([&] { return rooms.CreateRoom("Room", {}); }));
  ASSERT_TRUE(StepUntil([&] { return rooms.IsInRoom(); }));
  listener.reset();
  EXPECT_TRUE(StepUntil([&] { return !rooms.IsConnected(); }));
  EXPECT_FALSE(player.LogIn());
}

TEST_F(Transport, GamesOfOtherVersionsLearnWhoIsOlder) {
  const SocketAddress address{"127.0.0.1", Listen()};
  SocketThreads sockets;
  // Returns the queue the test sends from and the one that collects what the server says, up to
  // its closing.
  const auto open = [&](int version) {
    const auto outgoing = std::make_shared<Outbox>(1 << 20), incoming = std::make_shared<Outbox>(1 << 20);
    sockets.Connect(
        address, TargetOf(OnlineService::Backend, version),
        {outgoing, 1 << 20, std::bind_front(&Outbox::Push, incoming), std::bind_front(&Outbox::Close, incoming)});
    return std::pair(outgoing, incoming);
  };
  const auto [asNewer, ofOlder] = open(protocolVersion + 1);
  ASSERT_TRUE(StepUntil([&] { return ofOlder->IsClosed(); }));
  EXPECT_EQ(ofOlder->Take().End, serverIsOlder);

  const auto [asOlder, ofNewer] = open(protocolVersion - 1);
  // Packs the envelope by hand, as the connection was opened without a player. If no answer comes,
  // at(0) throws and the test fails.
  const auto ask = [&](const auto& request, const std::string& ticket = "") {
    asOlder->Push(Wire::Encode(Backend::RequestEnvelope{1, TestServer::gameTitle, ticket,
                                                        std::string(std::remove_cvref_t<decltype(request)>::name),
                                                        Wire::Encode(request)}));
    std::vector<Wire::Bytes> answers;
    StepUntil([&] { return !(answers = ofNewer->TakeMessages().Messages).empty(); });
    return Wire::Decode<Backend::AnswerEnvelope>(answers.at(0));
  };
  const std::string ticket =
      Wire::Decode<Backend::Login>(ask(Backend::LoginWithAndroidDeviceId{"device"}).Answer).Ticket;
  const auto configuration =
      Wire::Decode<Backend::FunctionResult>(ask(Backend::ExecuteCloudFunction{"getConfig"}, ticket).Answer);
  // An older game gets far enough to log in and read that the server isn't available for it. With
  // the same ticket, the inventory is refused.
  EXPECT_EQ(configuration.Result["Data"]["configuration"]["available"], "false");
  EXPECT_EQ(ask(Backend::GetUserInventory{}, ticket).Error.Code, Backend::ErrorCode::NotAuthenticated);
}

TEST_F(Transport, BadInputLosesItsConnectionAndNobodyElses) {
  const uint16_t port = Listen();
  ASSERT_TRUE(player.LogIn());
  for (const auto& [request, status] : std::initializer_list<std::pair<std::string, const char*>>{
           {"GET /files/../configuration.json HTTP/1.1\r\n\r\n", "HTTP/1.1 404"},
           {"GET /files/%2e%2e%2fcatalogue.json%00 HTTP/1.1\r\n\r\n", "HTTP/1.1 404"},
           {"DELETE /files/remoteData.json HTTP/1.1\r\n\r\n", "HTTP/1.1 405"},
           {"GET /v0/backend HTTP/1.1\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n\r\n", "HTTP/1.1 404"},
           {RawClient::UpgradeRequest(OnlineService::Chat, "Origin: x\r\n"), "HTTP/1.1 403"},
           {"GET /" + std::string(100'000, 'a'), ""},
           {"\xFF\xFE\x01\r\n\r\n", ""}}) {
    const RawClient client(port);
    client.Send(request);
    // Twelve characters are just "HTTP/1.1 404"; an empty status means that the server hangs up
    // without a word. The call to value() throws if it doesn't hang up.
    EXPECT_EQ(client.ReadToEnd().value().substr(0, 12), status) << request.substr(0, 40);
  }
  // The first frame announces 2^40 bytes and brings none. The other two are whole frames whose
  // content isn't a valid message.
  for (const std::string& frame : {RawClient::Frame("", 1ull << 40), RawClient::Frame("\xFF\xFF\xFF\x7F cut off"),
                                   RawClient::Frame(std::string("\1\0\0\0x", 5))}) {
    const RawClient client(port);
    client.Upgrade();
    client.Send(frame);
    EXPECT_TRUE(client.ReadToEnd());
  }
  EXPECT_TRUE(player.Ask(Backend::GetUserInventory{}));
}

TEST_F(Transport, AClientThatNeverFinishesIsDropped) {
  const uint16_t port = Listen({.Patience = std::chrono::milliseconds(100)});
  // They stop at three stages: before the first byte, within the request line, and after the
  // upgrade but before saying who they are.
  const RawClient silent(port), halfway(port), nameless(port);
  halfway.Send("GET /files/");
  nameless.Send(RawClient::UpgradeRequest(OnlineService::Rooms));
  for (const RawClient* client : {&silent, &halfway, &nameless}) EXPECT_TRUE(client->ReadToEnd());
}

TEST_F(Transport, AClientThatTricklesAFrameIsDropped) {
  // With an hour of patience, the time allowed for one frame is what must end the connection.
  const RawClient client(Listen({.Patience = std::chrono::hours(1), .FrameTime = std::chrono::milliseconds(100)}));
  client.Upgrade();
  client.Send(RawClient::Frame("", 1 << 20));
  // One byte a step would take over a million steps to fill the announced 1 MiB.
  EXPECT_TRUE(StepUntil([&] { return !client.Send("x"); }));
}

TEST_F(Transport, AClientThatNeverReadsIsDropped) {
  const RawClient client(Listen());
  const std::string ticket = player.Ask(Backend::LoginWithAndroidDeviceId{"device"}).value().Ticket;
  player.Ask(Backend::UpdateUserData{{{"Stash", std::string(1 << 20, 'x')}}});
  // The outbox puts the message into the form the server expects; Frame then adds just the
  // WebSocket header and mask.
  Outbox outbox(1000);
  outbox.Push(Wire::Encode(
      Backend::RequestEnvelope{1, TestServer::gameTitle, ticket, "GetUserData", Wire::Encode(Backend::GetUserData{})}));
  const Wire::Bytes request = outbox.Take().Frame;
  const std::string frame = RawClient::Frame(std::string(request.begin(), request.end()));
  client.Upgrade();
  // Each request is answered with the 1 MiB stash, so some 30 MiB pile up unread.
  for (int i = 0; i < 30; ++i) client.Send(frame);
  // Sends repeatedly, because the first send after the server has closed can still succeed.
  EXPECT_TRUE(StepUntil([&] { return !client.Send(RawClient::Frame("")); }));
  EXPECT_TRUE(player.Ask(Backend::GetUserInventory{}));
}

TEST_F(Transport, HangsUpOnCrowdsWhoseSilenceIsAboutToRunOut) {
  for (int round = 0; round < 10; ++round) {
    // The silence allowed grows from 40 to 220 ms, so that in some rounds it runs out just as the
    // listener ends.
    const uint16_t port = Listen({.SilenceTime = std::chrono::milliseconds(40 + 20 * round)});
    std::vector<std::unique_ptr<RawClient>> crowd;
    for (int i = 0; i < 240; ++i) crowd.emplace_back(std::make_unique<RawClient>(port))->Upgrade();
    // Declared after the crowd, so it is joined first and the sockets stay open until the listener
    // has ended.
    const std::jthread end([&] { listener.reset(); });
    for (const auto& client : crowd) client->SayFarewell();
  }
}

// Without an account, and then with one that is on every line.
TEST_F(Transport, WhoCrowdsAnAddressKeepsNobodyOut) {
  const uint16_t port = Listen({.HasStrangersOnLoopback = true});
  ASSERT_TRUE(player.LogIn());
  std::vector<std::unique_ptr<RawClient>> crowd;
  for (int line = 0; line < 400; ++line) {
    crowd.emplace_back(std::make_unique<RawClient>(port));
    // Half of the 400 upgrade and then don't say who they are; the other half send nothing.
    if (line % 2 == 0) crowd.back()->Send(RawClient::UpgradeRequest(OnlineService::Rooms));
  }
  SocketPlayer neighbour;
  EXPECT_TRUE(neighbour.Ask(Backend::LoginWithAndroidDeviceId{"neighbour"}));

  std::vector<std::unique_ptr<SocketPlayer>> greedy;
  // All 300 lines stay open under one account. Another account must still get in, and those who
  // came earlier must keep their lines.
  for (int line = 0; line < 300; ++line) {
    greedy.emplace_back(std::make_unique<SocketPlayer>())->Ask(Backend::LoginWithAndroidDeviceId{"greedy"});
  }
  EXPECT_TRUE(SocketPlayer().Ask(Backend::LoginWithAndroidDeviceId{"another"}));
  for (SocketPlayer* each : {&player, &neighbour}) EXPECT_TRUE(each->Ask(Backend::GetUserInventory{})) << each->Error;
}

TEST_F(Transport, EndsAtOnceAlsoWhenSomebodyHasJustCome) {
  for (int round = 0; round < 200; ++round) {
    // Stays open while the listener ends, so ending can't depend on the client leaving first.
    const RawClient newcomer(Listen());
    const auto start = std::chrono::steady_clock::now();
    listener.reset();
    ASSERT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10)) << round;
  }
}

TEST_F(Transport, WithACertificateItSpeaksOnlyTlsAndTheGameChecksIt) {
  // Listening beyond this machine without a certificate is refused.
  EXPECT_THROW(Listen({.Address = "0.0.0.0"}), std::invalid_argument);
  const std::string certificate = MakeCertificate("server.pem"), other = MakeCertificate("other.pem");
  EXPECT_THROW(Listen({.CertificateFile = certificate, .KeyFile = other}), std::runtime_error);
  const uint16_t port = Listen({.CertificateFile = certificate, .KeyFile = certificate});
  for (const auto& [address, isGood] :
       std::initializer_list<std::pair<SocketAddress, bool>>{{{"localhost", port, true, certificate}, true},
                                                             {{"127.0.0.1", port, true, certificate}, false},
                                                             {{"localhost", port, true, other}, false},
                                                             {{"localhost", port, true}, false},
                                                             {{"localhost", port, false}, false}}) {
    // Only the first address fits. The others have a name the certificate lacks, trust another
    // certificate, trust none, or speak without TLS.
    SetServerLink(std::make_shared<SocketLink>(address));
    TrustCertificate(address.TrustedCertificate);
    EXPECT_EQ(SocketPlayer().LogIn(), isGood) << ToText(address) << " " << address.TrustedCertificate;
    EXPECT_EQ(Download(PublishedFilesAddress() + "/database.manifest").has_value(), isGood);
  }
}

TEST(ServerAddresses, AreTlsUnlessTheyAreOnThisMachine) {
  for (const auto& [text, address] : {std::pair("localhost", "http://localhost:7419"),
                                      {"127.0.0.1:5", "http://127.0.0.1:5"},
                                      {"https://localhost:5/", "https://localhost:5"},
                                      {"[::1]:5", "http://[::1]:5"},
                                      {"Hearth.example", "https://hearth.example:7419"},
                                      {"127.0.0.1.example", "https://127.0.0.1.example:7419"}}) {
    EXPECT_EQ(ToText(ParseServerAddress(text)), address);
  }
  // Plain http to another machine is refused, and so are ports outside 1 to 65535.
  for (const char* text : {"", "http://hearth.example", "host:0", "host:65536", "host:x", "[::1", "../up", "a@b"}) {
    EXPECT_THROW(ParseServerAddress(text), std::invalid_argument) << text;
  }
}

}  // namespace
}  // namespace Engine
