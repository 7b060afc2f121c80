#pragma once

#include <functional>
#include <memory>

#include "engine/base/date.h"
#include "server/storage/storage.h"
#include "server/transport/session.h"

namespace Server {

class BackendService;
class ChatService;
class RoomService;
struct DocumentFiles;

inline constexpr const char* databaseFile = "server.sqlite";  // in a data folder

// Backend, rooms, chat and the published files: the same for ./serve, for the game's own process and for the tests.
// It is made and ended on the thread of the frames, and outlives the lines that lead to it.
class GameServer final : public IHost {
 public:
  // Throws for a broken document, with file and place, and when the database can't be had.
  // Without threads it goes by the frames and, unless it is given another clock, by the DeviceClock, which tests
  // replace.
  using Clock = std::function<Engine::DateTime()>;  // any thread may ask it
  GameServer(const DocumentFiles& documents, StorageSettings storage, Clock clock = {});
  ~GameServer();

  std::shared_ptr<ISession> Open(Engine::OnlineService service, std::shared_ptr<Engine::Outbox> outbox,
                                 std::string filesAddress) override;
  std::shared_ptr<ISession> OpenForOlderGame(std::shared_ptr<Engine::Outbox> outbox, std::string filesAddress) override;
  std::optional<std::string> FindFile(const std::string& path, const std::string& filesAddress) override;

  BackendService& Backend() { return *backend_; }

 private:
  std::unique_ptr<RoomService> rooms_;
  std::unique_ptr<ChatService> chat_;
  std::unique_ptr<BackendService> backend_;  // ends first: its threads may still admit somebody to rooms and chat
};

}  // namespace Server
