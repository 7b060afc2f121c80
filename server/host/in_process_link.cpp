/*
 * Joins the game to a server in its own process without a network. A message goes straight into
 * the session, and the answers collect in an Outbox until Receive takes them. Published files are
 * answered by a function registered under a made-up address.
 */
#include "server/host/in_process_link.h"

#include "engine/device/web_request.h"
#include "server/host/distant_line.h"

namespace Server {

static const std::string inProcessFiles = "http://in-process.invalid/files";

namespace {

class InProcessLine final : public Engine::ILine {
 public:
  InProcessLine(std::shared_ptr<GameServer> server, Engine::OnlineService service)
      : server_(std::move(server)), session_(server_->Open(service, fromServer_, inProcessFiles)) {}

  void Send(std::vector<uint8_t> message) override {
    try {
      // Once the outbox is closed, messages are dropped; that also keeps the session reset below
      // from being used.
      if (!fromServer_->IsClosed()) session_->Receive(message);
    } catch (const std::exception& error) {
      fromServer_->Close(error.what());
      session_.reset();
    }
  }

  Arrivals Receive() override { return fromServer_->TakeMessages(); }

 private:
  // The order counts: session_ is opened by server_ on fromServer_, so both have to be there
  // before it.
  std::shared_ptr<GameServer> server_;
  std::shared_ptr<Engine::Outbox> fromServer_ = std::make_shared<Engine::Outbox>(Engine::largestFrameToGame);
  std::shared_ptr<ISession> session_;
};

}  // namespace

InProcessLink::InProcessLink(std::shared_ptr<GameServer> server, double distance)
    : server_(std::move(server)), distance_(distance) {
  // A weak pointer, so that the registered function doesn't keep the server alive; once it has
  // gone, no file is found.
  const auto find = [known = std::weak_ptr(server_)](const std::string& path) {
    const std::shared_ptr<GameServer> server = known.lock();
    return server ? server->FindFile(path, inProcessFiles) : std::nullopt;
  };
  Engine::ServeInProcess(inProcessFiles, find, distance);
}

std::unique_ptr<Engine::ILine> InProcessLink::Open(Engine::OnlineService service) {
  std::unique_ptr<Engine::ILine> line = OpenInProcess(server_, service);
  return distance_ > 0 ? MakeDistant(std::move(line), distance_) : std::move(line);
}

std::string InProcessLink::FilesAddress() const {
  return inProcessFiles;
}

std::unique_ptr<Engine::ILine> OpenInProcess(std::shared_ptr<GameServer> server, Engine::OnlineService service) {
  return std::make_unique<InProcessLine>(std::move(server), service);
}

}  // namespace Server
