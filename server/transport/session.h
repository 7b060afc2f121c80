#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/online/line/outbox.h"

namespace Server {

// The server's end of one line, for as long as the line holds. It answers into its outbox, and hangs up by closing
// that.
class ISession {
 public:
  virtual ~ISession() = default;
  virtual void Receive(std::span<const uint8_t> message) = 0;  // from anybody; what it throws ends the line
  virtual bool KnowsItsPlayer() const = 0;
};

// What a transport carries lines and requests for files to. Any thread may ask.
// `filesAddress` is where this very client finds the published files.
class IHost {
 public:
  virtual std::shared_ptr<ISession> Open(Engine::OnlineService service, std::shared_ptr<Engine::Outbox> outbox,
                                         std::string filesAddress) = 0;
  // For a game of an older version. All that it learns is that it is one. None: it is declined.
  virtual std::shared_ptr<ISession> OpenForOlderGame(std::shared_ptr<Engine::Outbox>, std::string /*filesAddress*/) {
    return nullptr;
  }
  virtual std::optional<std::string> FindFile(const std::string& path, const std::string& filesAddress) = 0;

 protected:
  ~IHost() = default;
};

}  // namespace Server
