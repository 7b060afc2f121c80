/*
 * Decides which server the game talks to, and ends either way in Engine::SetServerLink: with a
 * link over a socket if the arguments name an address, otherwise with one to a server built here,
 * whose database lies in the data folder. For a named server ChooseDataFolder comes first, so that
 * the profile is read from that server's folder.
 */
#include "app/play/server_choice.h"

#include "app/play/arguments.h"
#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/device/web_request.h"
#include "engine/online/line/socket_link.h"
#include "game/profile/save/save_load_manager.h"
#include "game/profile/save/saved_profile.h"
#include "server/backend/backend_service.h"
#include "server/documents/documents.h"
#include "server/host/in_process_link.h"
#include "server/host/lasting_clock.h"

namespace App {

void ChooseDataFolder(const Arguments& arguments) {
  if (arguments.ServerAddress.empty()) return;
  const Engine::SocketAddress address = Engine::ParseServerAddress(arguments.ServerAddress);
  // All ways to write the own machine share one folder: with port 7000 it is
  // servers/localhost_7000. Another port is another server and gets another folder.
  const std::string host = Engine::IsLoopback(address.Host) ? "localhost" : address.Host;
  Engine::SetDataFolder(Engine::DataFiles().Folder() / "servers" / Engine::Format("{0}_{1}", host, address.Port));
}

static void JoinServer(const Arguments& arguments) {
  Engine::SocketAddress address = Engine::ParseServerAddress(arguments.ServerAddress);
  address.TrustedCertificate = arguments.TrustedCertificate;
  Engine::TrustCertificate(arguments.TrustedCertificate);
  Engine::SetServerLink(std::make_shared<Engine::SocketLink>(address));
}

// Has to run before the server is built on the same file. Only a DatabaseError is swallowed; other
// exceptions go on to the caller.
static void SetAsideDamagedDatabase(const std::filesystem::path& file) {
  try {
    if (const auto kept = Server::SetAsideIfDamaged(file)) {
      Engine::Log::Error("The server's database is damaged. It is kept as {0}, and a new one begins.", kept->string());
    }
  } catch (const Server::DatabaseError&) {
    // It can't be opened, so the server goes on without it.
  }
}

// What an account of the server lacks then, the server has lost.
static bool HasPlayed() {
  // The empty profile serves only to get the path. A backup alone counts too, as it also shows
  // that somebody has played.
  const std::string profile = Game::SaveLoadManager::PathOf(Game::SavedProfile());
  return Engine::DataFiles().Exists(profile) || Engine::DataFiles().Exists(profile + ".bak");
}

// Headless frames have dates of their own, which never go back.
static Server::GameServer::Clock ClockOfOwnServer(const Arguments& arguments) {
  // An empty function stands for no clock from here. The other one shares ownership of its
  // LastingClock, which so lives as long as the function does.
  if (arguments.HasOwnTime()) return {};
  const auto clock = std::make_shared<Server::LastingClock>(Engine::DataFiles(), &Server::SystemTime);
  return [clock] { return clock->Now(); };
}

// Headless frames don't wait for the clock. A server without threads answers each run of a script in the same frames.
static void StartOwnServer(const Arguments& arguments) {
  auto documents = Server::DocumentFiles::Read(Engine::Assets::Folder());
  if (arguments.AllowsCheats) documents.AllowCheats();
  // Like the cheats, set before the server is built from the documents.
  documents.AsksForPurses = HasPlayed();
  const Server::StorageSettings storage{.SqliteFile = Engine::DataFiles().Folder() / Server::databaseFile,
                                        .OutlastsDisk = true,
                                        .HasThreads = !arguments.IsHeadless};
  SetAsideDamagedDatabase(storage.SqliteFile);
  const auto server = std::make_shared<Server::GameServer>(documents, storage, ClockOfOwnServer(arguments));
  if (arguments.IsHeadless && arguments.Seed) server->Backend().DrawIdsFrom(Engine::Random());
  // The divisor has a fraction so that the quotient keeps its own: a distance of 80 becomes 0.08.
  Engine::SetServerLink(std::make_shared<Server::InProcessLink>(server, arguments.Distance / 1000.0));
}

void LinkToServer(const Arguments& arguments) {
  arguments.ServerAddress.empty() ? StartOwnServer(arguments) : JoinServer(arguments);
}

}  // namespace App
