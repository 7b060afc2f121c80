/*
 * Measures the game server over loopback sockets, with server and players in one process.
 * LinePlayer logs in, asks the backend and enters rooms as a client would, while MovingPlayers
 * speaks to a room service that stands alone. The yardsticks are BareRelay, which passes
 * fixed-size messages between plain sockets, and BareTransactions, which writes straight to a
 * database. Both sides of a comparison do the same number of exchanges or purchases, and
 * everything sent must be received before a run ends, or it would be counted in the next.
 */
#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/resource.h>
#include <thread>
#include <unistd.h>

#include "comparison.h"
#include "engine/base/text.h"
#include "engine/device/allocator.h"
#include "engine/device/digest.h"
#include "engine/online/backend/envelopes.h"
#include "engine/online/backend/requests.h"
#include "engine/online/chat/chat_messages.h"
#include "engine/online/line/authentication.h"
#include "engine/online/line/socket_link.h"
#include "engine/online/line/wire.h"
#include "engine/online/rooms/room_messages.h"
#include "server/documents/documents.h"
#include "server/host/game_server.h"
#include "server/realtime/room_service.h"
#include "server/transport/listener.h"

namespace Engine {
namespace {

// Polls until at least so many messages have come. Arrivals are taken whole, so a batch may go
// beyond the count; the surplus is handed to the callback too and isn't kept for the next call. A
// line that has ended throws, even if messages came with the end.
void AwaitMessages(ILine& line, size_t count, const std::function<void(const Wire::Bytes&)>& take = {}) {
  for (size_t arrived = 0; arrived < count;) {
    const ILine::Arrivals arrivals = line.Receive();
    if (arrivals.End) throw std::runtime_error(*arrivals.End);
    if (take) std::ranges::for_each(arrivals.Messages, take);
    arrived += arrivals.Messages.size();
    if (arrivals.Messages.empty()) std::this_thread::sleep_for(std::chrono::microseconds(50));
  }
}

// The whole server on loopback, with its database in a folder of its own.
struct ServerOnLoopback {
  explicit ServerOnLoopback(const std::string& postgres = "")
      : storage{folder / Server::databaseFile, postgres}, server(Server::DocumentFiles::Read("content"), storage) {}
  ~ServerOnLoopback() { std::filesystem::remove_all(folder); }

  // The order of these members matters, as each is built from the one above it: the settings name
  // a file in the folder, the server opens the storage, the listener serves the server and the
  // link needs the listener's address. The random name keeps runs from sharing a database.
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("server." + SecretText(8));
  Server::StorageSettings storage;
  Server::GameServer server;
  Server::Listener listener{server, {}};
  SocketLink link{listener.Address()};
};

// Speaks for itself, without the frames that the game's clients go by.
struct LinePlayer {
  explicit LinePlayer(SocketLink& link) : backend(link.Open(OnlineService::Backend)) {
    // The first request goes out with the ticket of an empty Login, since only its answer fills
    // the field. The random id makes each player a different one.
    login = Ask(Backend::LoginWithCustomId{SecretText(8)});
  }

  template <class Request>
  typename Request::Answer Ask(const Request& request) {
    backend->Send(Wire::Encode(
        Backend::RequestEnvelope{1, "Rovazoda", login.Ticket, std::string(Request::name), Wire::Encode(request)}));
    Backend::AnswerEnvelope answer;
    // The next message on this line is taken for the answer, so a player can have only one request
    // under way at a time.
    AwaitMessages(*backend, 1,
                  [&](const Wire::Bytes& bytes) { answer = Wire::Decode<Backend::AnswerEnvelope>(bytes); });
    if (answer.Error.Code != Backend::ErrorCode::None) throw std::runtime_error(answer.Error.Report());
    return Wire::Decode<typename Request::Answer>(answer.Answer);
  }

  std::unique_ptr<ILine> Greet(SocketLink& link, OnlineService service, const std::string& application) {
    std::unique_ptr<ILine> line = link.Open(service);
    // The room token is asked for over the backend line while the greeting is being put together,
    // so the login must have succeeded before. The one message awaited next answers the greeting.
    line->Send(Wire::Encode(Greeting{application, {login.PlayerId, Ask(Backend::GetRoomToken{application})}}));
    AwaitMessages(*line, 1);
    return line;
  }

  void Enter(SocketLink& link, const std::string& room) {
    rooms = Greet(link, OnlineService::Rooms, "RovazodaRooms");
    rooms->Send(Wire::Encode<Rooms::Request>(Rooms::Enter{Rooms::EnterBy::JoiningOrCreating, room}));
    // Waits for the answer to entering only. News of players who enter later piles up on the line
    // until somebody receives it.
    AwaitMessages(*rooms, 1);
  }

  std::unique_ptr<ILine> backend, rooms{}, chat{};
  Backend::Login login{};
};

// One thread that writes each message to each other socket of its room as it comes.
class BareRelay {
 public:
  static constexpr size_t messageSize = 64;

  // Makes pairs of connected sockets, where clients_[i] talks to ends_[i]. Each run of perRoom
  // sockets is a room, so the count must be a multiple of perRoom, or Relay would reach beyond the
  // last end.
  BareRelay(size_t count, size_t perRoom) : perRoom_(perRoom) {
    const int door = socket(AF_INET, SOCK_STREAM, 0), yes = 1;
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    auto* general = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof(address);
    // Port 0 lets the system choose a free one, and getsockname then writes it into the address
    // that the clients connect to.
    if (bind(door, general, size) || listen(door, 1) || getsockname(door, general, &size)) {
      throw std::runtime_error("No socket");
    }
    for (size_t i = 0; i < count; ++i) {
      clients_.push_back(socket(AF_INET, SOCK_STREAM, 0));
      // The connection waits in the listener's queue until accept takes it, so one thread can do
      // both. Accepting right after each connect keeps the two vectors in step.
      if (connect(clients_.back(), general, size)) throw std::runtime_error("No connection");
      ends_.push_back({accept(door, nullptr, nullptr), POLLIN, 0});
      for (const int end : {clients_.back(), ends_.back().fd}) {
        // Without this, TCP might hold small messages back to join them, and the relay would be
        // measured with that delay.
        setsockopt(end, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof(yes));
      }
    }
    close(door);
    // Started last, because Relay reads ends_ without a lock and it must not change from here on.
    thread_ = std::thread(&BareRelay::Relay, this);
  }
  ~BareRelay() {
    // Closing the clients first is what ends the thread: its poll has no time limit, and it
    // returns when a recv finds a closed connection. The other ends may be closed only after the
    // join, as the thread still uses them.
    for (const int client : clients_) close(client);
    thread_.join();
    for (const pollfd& end : ends_) close(end.fd);
  }

  void Exchange(size_t messagesOfEach) {
    // Room for all that one client receives: with 10 messages of each and 32 in a room, 64 * 10 *
    // 31 = 19,840 bytes. The same buffer lends its first 64 bytes to sending, so a room needs at
    // least two sockets.
    std::vector<char> bytes(messageSize * messagesOfEach * (perRoom_ - 1));
    for (size_t i = 0; i < messagesOfEach; ++i) {
      for (const int client : clients_) send(client, bytes.data(), messageSize, 0);
    }
    // The number of bytes is known beforehand, so one call waits for all of them and no message
    // needs to be told from another.
    for (const int client : clients_) recv(client, bytes.data(), bytes.size(), MSG_WAITALL);
  }

 private:
  void Relay() {
    char message[messageSize];
    while (poll(ends_.data(), ends_.size(), -1) > 0) {
      for (size_t from = 0; from < ends_.size(); ++from) {
        if (ends_[from].revents == 0) continue;
        // One closed or failed connection ends the whole relay, not just its room.
        if (recv(ends_[from].fd, message, messageSize, MSG_WAITALL) <= 0) return;
        // The division rounds down to the first socket of the room: with 8 to a room, socket 13
        // gives 8, and the message goes to 8 to 15 except 13.
        const size_t room = from / perRoom_ * perRoom_;
        for (size_t to = room; to < room + perRoom_; ++to) {
          // While the destructor closes the clients, a send may meet a closed connection. The flag
          // turns that into an error code instead of a signal that would end the process.
          if (to != from) send(ends_[to].fd, message, messageSize, MSG_NOSIGNAL);
        }
      }
    }
  }

  size_t perRoom_;
  std::vector<int> clients_;
  std::vector<pollfd> ends_;
  std::thread thread_;
};

void Relaying(benchmark::State& state) {
  constexpr size_t playerCount = 32, messagesOfEach = 10;
  ServerOnLoopback running;
  std::vector<LinePlayer> players;
  for (size_t i = 0; i < playerCount; ++i) players.emplace_back(running.link).Enter(running.link, "Room");
  const int32_t view = Rooms::viewsPerActor + 1;
  players[0].rooms->Send(Wire::Encode<Rooms::Request>(Rooms::Create{view, 1, "Thing"}));
  // Clears the lines of what came during the setup, so that the counts below are right. Each
  // player has heard of those who entered after him, and all but the first of the thing he made:
  // player 0 awaits 31 messages, player 5 awaits 26 + 1, the last one 0 + 1.
  for (size_t i = 0; i < playerCount; ++i) AwaitMessages(*players[i].rooms, playerCount - 1 - i + (i > 0 ? 1 : 0));
  const Wire::Bytes call = Wire::Encode<Rooms::Request>(Rooms::Call{view, false, "Move", Wire::Bytes(20)});
  BareRelay bare(playerCount, playerCount);
  Compare(
      state, /*limit=*/1,
      [&] {
        // Everybody sends everything before anybody reads. Each player then awaits 10 messages
        // from each of 31 others, 310 in all.
        for (size_t i = 0; i < messagesOfEach; ++i) {
          for (const LinePlayer& player : players) player.rooms->Send(call);
        }
        for (const LinePlayer& player : players) AwaitMessages(*player.rooms, messagesOfEach * (playerCount - 1));
      },
      [&] { bare.Exchange(messagesOfEach); });
}
BENCHMARK(Relaying)->Iterations(50)->Name("a room of 32 relays small messages, against a bare TCP relay");

void SideBySide(size_t count, const std::function<void(size_t)>& work) {
  // The threads join as the vector is destroyed, so the function returns only when all the work is
  // done.
  std::vector<std::jthread> threads;
  for (size_t i = 0; i < count; ++i) threads.emplace_back(work, i);
}

// What a purchase is measured against: bare durable transactions, each of so many statements. On SQLite the purchases
// of all clients share theirs, and one connection is all that there can be. PostgreSQL has one for each client, and
// takes its time for each statement.
struct BareTransactions {
  std::vector<size_t> Statements;

  // Each count is one transaction of an insert and count - 1 updates, so {2, 2, 5} commits three
  // times after nine statements. The random id keeps the orders apart.
  void Run(Server::Database& database, const std::string& player) const {
    for (const size_t count : Statements) {
      database.Begin();
      database.Run(
          "INSERT INTO orders (id, player, store, items, prices, state, started_at) "
          "VALUES ($1, $2, '', '', '', 'done', 0)",
          SecretText(8), player);
      for (size_t i = 1; i < count; ++i) {
        database.Run("UPDATE balances SET amount = amount - 1 WHERE player = $1 AND currency = 'HC'", player);
      }
      database.Commit();
    }
  }
};

void Purchasing(benchmark::State& state, const char* postgres) {
  constexpr size_t clientCount = 16, purchases = clientCount * 10;
  // Null, from an unset variable, skips the benchmark, an empty string means SQLite, and anything
  // else is the address of a PostgreSQL database.
  if (!postgres) return state.SkipWithError("needs tools/with_postgres");
  ServerOnLoopback running(postgres);
  std::vector<LinePlayer> players;
  std::vector<std::unique_ptr<Server::Database>> connections;
  for (size_t i = 0; i < clientCount; ++i) {
    players.emplace_back(running.link)
        .Ask(Backend::ExecuteCloudFunction{"accumulateCurrency", {{"Currency", "HC"}, {"Amount", 1'000'000}}});
    if (*postgres) connections.push_back(Server::OpenPostgres(postgres));
  }
  if (!*postgres) connections.push_back(Server::OpenSqlite(running.storage.SqliteFile));
  // The three requests must go in this order: the answer to the first brings the order's id and
  // the payment options that the others need.
  const auto buy = [&](size_t client) {
    for (size_t i = 0; i < purchases / clientCount; ++i) {
      const auto order = players[client].Ask(Backend::StartPurchase{"store", {{"OfferTravellersBag"}}});
      players[client].Ask(Backend::PayForPurchase{order.OrderId, "HC", order.PaymentOptions[0].Provider});
      players[client].Ask(Backend::ConfirmPurchase{order.OrderId});
    }
  };
  const BareTransactions bare{*postgres ? std::vector<size_t>{2, 2, 5} : std::vector<size_t>{2}};
  const auto transact = [&](size_t client) {
    Server::Database& database = *connections[client];
    const std::string& player = players[client].login.PlayerId;
    // Both sides come to 160 purchases, however many connections share them: 16 connections do 10
    // each, and the single one of SQLite does all 160.
    for (size_t i = 0; i < purchases / connections.size(); ++i) {
      bare.Run(database, player);
    }
  };
  Compare(state, /*limit=*/3, [&] { SideBySide(clientCount, buy); }, [&] { SideBySide(connections.size(), transact); });
}
BENCHMARK_CAPTURE(Purchasing, sqlite, "")
    ->Iterations(9)
    ->Name("purchases of 16 clients on SQLite, against bare durable transactions");
BENCHMARK_CAPTURE(Purchasing, postgres, std::getenv("GAME_TEST_POSTGRES"))
    ->Iterations(9)
    ->Name("the same on PostgreSQL");

void AllowManySockets() {
  rlimit descriptors{};
  getrlimit(RLIMIT_NOFILE, &descriptors);
  // A process may raise its own soft limit as far as the hard one without special rights. A
  // thousand players with three lines each need 6,000 sockets, as both ends are in this process.
  descriptors.rlim_cur = descriptors.rlim_max;
  setrlimit(RLIMIT_NOFILE, &descriptors);
}

void HoldingPlayers(benchmark::State& state) {
  constexpr size_t playerCount = 1000;
  AllowManySockets();
  const auto bytesInUse = [] { return static_cast<double>(Engine::AllocatedBytes()); };
  for (auto _ : state) {
    ServerOnLoopback running;
    // Taken when the server is already up, so that its fixed cost isn't shared out among the
    // players.
    const double before = bytesInUse();
    std::vector<LinePlayer> players;
    for (size_t i = 0; i < playerCount; ++i) {
      LinePlayer& player = players.emplace_back(running.link);
      const std::string room = "Room" + std::to_string(i / 8);
      player.Ask(Backend::GetCatalogItems{});
      player.Enter(running.link, room);
      player.chat = player.Greet(running.link, OnlineService::Chat, "RovazodaChat");
      player.chat->Send(Wire::Encode<Chat::Request>(Chat::Subscribe{room}));
    }
    // In units of 100,000 bytes for each player: growth of 80 MB is 80,000 bytes each and reported
    // as 0.8.
    Report(state, (bytesInUse() - before) / playerCount / 100'000, /*limit=*/1);
  }
}
BENCHMARK(HoldingPlayers)
    ->Iterations(1)
    ->Name("memory for each of 1,000 players in rooms of 8, both ends of his three lines, against 100 KB");

// Rooms alone, open to everybody.
struct OpenRooms final : Server::IHost {
  std::shared_ptr<Server::ISession> Open(OnlineService, std::shared_ptr<Outbox> outbox, std::string) override {
    return rooms.Open(std::move(outbox));
  }
  std::optional<std::string> FindFile(const std::string&, const std::string&) override { return {}; }

  static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }
  // Accepts each greeting at once, so the players need neither a login nor a token.
  Server::RoomService rooms{[](const Greeting&, const std::function<void(bool)>& answer) { answer(true); }, &Now};
};

// Players in rooms of 8, who tell each other where they are.
class MovingPlayers {
 public:
  static constexpr size_t perRoom = 8;

  MovingPlayers(const SocketAddress& address, size_t crowd, size_t count) : link_(address) {
    for (size_t i = 0; i < count; ++i) {
      const auto& line = lines_.emplace_back(link_.Open(OnlineService::Rooms));
      line->Send(Wire::Encode(Greeting{"", {Format("{0} of {1}", i, crowd), ""}}));
      const std::string room = Format("{0} of {1}", i / perRoom, crowd);
      line->Send(Wire::Encode<Rooms::Request>(Rooms::Enter{Rooms::EnterBy::JoiningOrCreating, room}));
      // One answer to the greeting and one to entering. As the players of a room come one after
      // another, the actor's number follows from the order: player 13 is in room 1 as actor 6. The
      // crowd's number in the names keeps crowds apart on the shared server.
      AwaitMessages(*line, 2);
      const auto actor = static_cast<int32_t>(i % perRoom + 1);
      line->Send(Wire::Encode<Rooms::Request>(Rooms::Create{FigureOf(i), actor, "Figure"}));
    }
  }

  void Exchange(size_t movesOfEach) {
    for (size_t move = 0; move < movesOfEach; ++move) {
      for (size_t i = 0; i < lines_.size(); ++i) {
        lines_[i]->Send(Wire::Encode<Rooms::Request>(Rooms::State{FigureOf(i), Wire::Bytes(40)}));
      }
      // The next round starts only when every line has its moves, so AwaitMoves never meets those
      // of two rounds at once.
      for (const auto& line : lines_) AwaitMoves(*line);
    }
  }

 private:
  // The first view in the range of the player's actor: player 13 is actor 6 and gets 6 *
  // viewsPerActor + 1. The number is unique within a room only.
  static int32_t FigureOf(size_t player) {
    return static_cast<int32_t>(player % perRoom + 1) * Rooms::viewsPerActor + 1;
  }

  // Of all others in the room
  static void AwaitMoves(ILine& line) {
    // Counts moves rather than messages, because news of players entering and figures being made
    // may still be on the line when the first round begins.
    for (size_t moves = 0; moves < perRoom - 1;) {
      AwaitMessages(line, 1, [&moves](const Wire::Bytes& message) {
        moves += std::holds_alternative<Rooms::State>(Wire::Decode<Rooms::News>(message)) ? 1 : 0;
      });
    }
  }

  SocketLink link_;
  std::vector<std::unique_ptr<ILine>> lines_;
};

void Crowding(benchmark::State& state) {
  constexpr size_t crowdCount = 4, crowdSize = 1000;  // each has its own thread at the players' end
  constexpr size_t moves = 10;                        // of a second
  AllowManySockets();
  // Declared before the listener and the crowds, so that it outlives them both.
  OpenRooms rooms;
  const Server::Listener listener(rooms, {});
  // Sized beforehand, so that each thread below fills only its own slot and needs no lock.
  std::vector<std::unique_ptr<MovingPlayers>> crowds(crowdCount);
  std::vector<std::unique_ptr<BareRelay>> relays(crowdCount);
  SideBySide(crowdCount, [&](size_t i) {
    crowds[i] = std::make_unique<MovingPlayers>(listener.Address(), i, crowdSize);
    relays[i] = std::make_unique<BareRelay>(crowdSize, MovingPlayers::perRoom);
  });
  // In a run, 4,000 players send 10 moves each, and each move goes to 7 others: 280,000 deliveries
  // on either side.
  Compare(
      state, /*limit=*/5, [&] { SideBySide(crowdCount, [&](size_t i) { crowds[i]->Exchange(moves); }); },
      [&] { SideBySide(crowdCount, [&](size_t i) { relays[i]->Exchange(moves); }); });
}
BENCHMARK(Crowding)->Iterations(9)->Name("4,000 players in rooms of 8 tell where they are, against bare TCP relays");

}  // namespace
}  // namespace Engine
