#pragma once

#include <mutex>
#include <optional>
#include <unordered_map>

#include "engine/base/random.h"
#include "server/backend/call.h"
#include "server/storage/storage.h"
#include "server/transport/session.h"

namespace Server {

// Carries out the requests of all lines to the backend. It is made and ended on the thread of the frames.
class BackendService {
 public:
  using Clock = std::function<Engine::DateTime()>;  // asked on the threads of the database

  BackendService(StorageSettings storage, std::shared_ptr<const Server::Documents> documents, Clock clock,
                 SecondsClock seconds);

  std::shared_ptr<ISession> Open(std::shared_ptr<Engine::Outbox> outbox, std::string filesAddress,
                                 bool isForOlderGame = false);

  std::shared_ptr<const Server::Documents> Documents() const;
  void SetDocuments(std::shared_ptr<const Server::Documents> documents);

  Server::Limits& Limits() { return limits_; }

  // A player needs one line, and another while the first one breaks. Of many, the oldest end.
  void AddLine(const std::string& player, Engine::Outbox& line);
  void RemoveLine(const std::string& player, const Engine::Outbox& line);

  // For a run that is to be repeated: the identifiers of players, groups and items. Secrets stay secret.
  void DrawIdsFrom(Engine::Random source);

  // One transaction, for nobody yet.
  void Transact(std::function<void(Call&)> work, Storage::Done done);
  void RunInFrame(std::function<void()> work);

 private:
  // The frame loop finds it gone when the server has ended first.
  struct FrameWork {
    std::mutex mutex;
    std::vector<std::function<void()>> waiting;
  };

  std::string NewId();

  mutable std::mutex mutex_;
  std::shared_ptr<const Server::Documents> documents_;
  Clock clock_;
  Server::Limits limits_;
  std::optional<Engine::Random> idSource_;
  std::unordered_map<std::string, std::vector<Engine::Outbox*>> lines_;  // of each player, the oldest first
  std::shared_ptr<FrameWork> frameWork_ = std::make_shared<FrameWork>();
  Storage storage_;  // last: it finishes its work while all else is still there
};

}  // namespace Server
