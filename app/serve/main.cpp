// Runs the server for several players, until Ctrl-C.

#include <csignal>
#include <cstdio>
#include <sys/resource.h>
#include <thread>

#include "app/command_line/options.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/online/line/socket_link.h"
#include "engine/scene/frame_loop.h"
#include "server/documents/documents.h"
#include "server/draws/draws.h"
#include "server/host/game_server.h"
#include "server/transport/listener.h"

// The options write straight into these fields. An empty text means that the option wasn't given:
// without a key the certificate's file is used for both, and without a copy the server runs.
struct Arguments {
  bool wantsHelp = false;
  uint16_t port = Engine::defaultServerPort;
  std::string address = "127.0.0.1";
  std::string certificate;
  std::string key;
  std::string database;
  std::string copy;
  std::string content = CONTENT_FOLDER;
};

static const App::Option<Arguments> options[] = {
    {"--port", "N", "listen there, not on 7419; 0 is any that is free", &App::TakePort<&Arguments::port>},
    {"--listen", "ADDRESS", "not on loopback; 0.0.0.0 is everywhere. Needs a certificate",
     &App::TakeText<&Arguments::address>},
    {"--certificate", "FILE", "speak TLS only, with this chain (PEM)", &App::TakeText<&Arguments::certificate>},
    {"--key", "FILE", "the certificate's key, unless it is in the same file", &App::TakeText<&Arguments::key>},
    {"--database", "STRING", "PostgreSQL in place of SQLite; give the password in PGPASSWORD or ~/.pgpass",
     &App::TakeText<&Arguments::database>},
    {"--copy", "FILE", "save all that players have there, also from a running server, and end",
     &App::TakeText<&Arguments::copy>},
    {"--content", "FOLDER", "documents and tables from a copy of content/", &App::TakeText<&Arguments::content>},
    {"--help", "", "print this", &App::TakeFlag<&Arguments::wantsHelp>},
};

static constexpr std::chrono::duration<double> frameTime(0.01);

// A signal handler may interrupt any instruction, and this is the type that it can portably write
// to; volatile makes the loop in Serve read it again each time round.
static volatile std::sig_atomic_t isInterrupted = 0;
static void Interrupt(int signal) {
  isInterrupted = 1;
  std::signal(signal, SIG_DFL);  // asked twice, the server ends where it stands
}

// A player has three lines.
static void AllowManySockets() {
  rlimit limit{};
  if (getrlimit(RLIMIT_NOFILE, &limit) != 0) return;
  // A process may raise its soft limit up to the hard one without special rights. If that fails,
  // the server goes on with the limit it has.
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
}

static void TellWhere(Engine::SocketAddress address) {
  // Taken before the host is replaced: the first text shows where it really listens, the second
  // what a player should type.
  const std::string listening = Engine::ToText(address);
  if (address.IsSecure) address.Host = "NAME-IN-THE-CERTIFICATE";
  std::printf("Listening on %s; join with ./play --server %s\n", listening.c_str(), Engine::ToText(address).c_str());
  // Into a pipe or a file the line would otherwise stay in the buffer while the server runs.
  std::fflush(stdout);
}

static std::filesystem::path PlayersData() {
  // The folder is asked for at each call, so main has to set it first.
  return Engine::DataFiles().Folder() / Server::databaseFile;
}

static void CopyPlayersData(const Arguments& arguments) {
  if (!arguments.database.empty()) throw std::invalid_argument("--copy is for SQLite: PostgreSQL has pg_dump.");
  Server::CopySqlite(PlayersData(), arguments.copy);
  std::printf("All that players have on this server is saved in %s\n", arguments.copy.c_str());
}

// Throws while another server is at work there. That one may be older, and couldn't go on with the tables of this one.
static void CheckPort(const Arguments& arguments) {
  const auto nothing = [](auto&&...) { return std::nullopt; };
  Engine::SocketThreads().Listen({arguments.address, arguments.port}, {nothing, nothing});
}

static void Serve(const Arguments& arguments) {
  Engine::Assets::SetFolder(arguments.content);
  const auto documents = Server::DocumentFiles::Read(arguments.content);
  // It has to come before the GameServer, which is given the database.
  CheckPort(arguments);
  Server::GameServer server(documents, {PlayersData(), arguments.database});
  Server::LoadTablesForDraws(documents.Published);
  AllowManySockets();
  // Declared after the server that it refers to, so it is destroyed before it.
  const Server::Listener listener(server, {arguments.address, arguments.port, arguments.certificate,
                                           arguments.key.empty() ? arguments.certificate : arguments.key});
  TellWhere(listener.Address());
  while (!isInterrupted) {
    // Each step is told 0.01 s, however long the last round took. With the sleep there are at most
    // 100 rounds a second, and an interrupt is noticed when the round is over.
    Engine::FrameLoop::Step(frameTime.count());
    std::this_thread::sleep_for(frameTime);
  }
}

int main(int count, char** words) {
  int exitCode = 0;
  try {
    // The first word is the program's own name and is no option.
    const auto arguments =
        App::ReadOptions<Arguments>(options, std::span(words, static_cast<size_t>(count)).subspan(1));
    if (arguments.wantsHelp) {
      App::PrintHelp<Arguments>("./serve [ARGUMENTS]   Ctrl-C ends it", options);
      return 0;
    }
    std::signal(SIGINT, Interrupt);
    std::signal(SIGTERM, Interrupt);
    // Writing to a connection that the other side has closed would end the process by this signal;
    // ignored, it makes just that write fail.
    std::signal(SIGPIPE, SIG_IGN);
    Engine::SetDataFolder(Engine::DataFiles().Folder() / "serve");
    arguments.copy.empty() ? Serve(arguments) : CopyPlayersData(arguments);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    exitCode = 1;
  }
  // Reached after an error too. Whatever Serve had set up is already destroyed by then.
  Engine::EndGame();
  return exitCode;
}
