#pragma once

#include "engine/online/line/line.h"
#include "server/host/game_server.h"

namespace Server {

// Leads straight to a server in this process, also for its published files: no port is opened.
class InProcessLink : public Engine::IServerLink {
 public:
  explicit InProcessLink(std::shared_ptr<GameServer> server);

  std::unique_ptr<Engine::ILine> Open(Engine::OnlineService service) override;
  std::string FilesAddress() const override;

 private:
  std::shared_ptr<GameServer> server_;
};

// The line keeps the server alive.
std::unique_ptr<Engine::ILine> OpenInProcess(std::shared_ptr<GameServer> server, Engine::OnlineService service);

}  // namespace Server
