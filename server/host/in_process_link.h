#pragma once

#include "engine/online/line/line.h"
#include "server/host/game_server.h"

namespace Server {

// Leads straight to a server in this process, also for its published files: no port is opened. The server can be as
// many seconds away as one somewhere else, there and back (distant_line.h).
class InProcessLink : public Engine::IServerLink {
 public:
  explicit InProcessLink(std::shared_ptr<GameServer> server, double distance = 0);

  std::unique_ptr<Engine::ILine> Open(Engine::OnlineService service) override;
  std::string FilesAddress() const override;

 private:
  std::shared_ptr<GameServer> server_;
  double distance_;
};

// The line keeps the server alive.
std::unique_ptr<Engine::ILine> OpenInProcess(std::shared_ptr<GameServer> server, Engine::OnlineService service);

}  // namespace Server
