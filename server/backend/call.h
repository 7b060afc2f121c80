#pragma once

#include <functional>

#include "engine/online/backend/error.h"
#include "engine/online/backend/requests.h"
#include "engine/online/line/wire.h"
#include "server/backend/limits.h"
#include "server/documents/documents.h"
#include "server/storage/database.h"

namespace Server {

using Backend::ErrorCode;

// Ends a request with this error. Nothing that the request has done stays.
struct Refusal : std::runtime_error {
  Refusal(ErrorCode code, const std::string& message) : std::runtime_error(message), Code(code) {}
  ErrorCode Code;
};

// The same for a cloud function: the game gets it as an answer, not as an error.
struct ScriptError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// One request while it is carried out: inside one transaction, on a thread of the database.
struct Call {
  using Step = std::function<Engine::Wire::Bytes(Call&)>;

  Server::Database& Database;
  const Server::Documents& Documents;
  Server::Limits& Limits;
  Engine::DateTime Now;
  std::function<std::string()> NewId{};  // sixteen hexadecimal digits in upper case
  std::string Title{};
  std::string Player{};  // whose ticket it carries
  std::string FilesAddress{};
  bool IsFromOlderGame = false;
  std::string Address{};  // from which it comes; empty for this machine
  // For a request that needs the game's own code. This then runs on the thread of the frames, and the step that it
  // returns gives the answer, in a transaction of its own.
  std::function<Step()> InFrame{};

  int64_t Milliseconds() const { return Engine::ToUnixMilliseconds(Now); }
};

void CheckName(const std::string& name, std::string_view what);

}  // namespace Server
