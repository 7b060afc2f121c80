#pragma once

#include <atomic>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/async/task.h"

namespace Engine {

// The server couldn't be reached or refused, or the answer couldn't be kept. `what` says why.
struct WebError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A request on its way. Await it for the body of the answer; whatever goes wrong is a WebError.
class [[nodiscard("await it, or say (void)")]] WebOperation : public Task<std::string> {
 public:
  float Progress() const { return *progress_; }  // from 0 to 1; stays 0 when the server doesn't tell the size

 private:
  friend struct WebRequest;
  using SharedProgress = std::shared_ptr<const std::atomic<float>>;
  WebOperation(Task<std::string> answer, SharedProgress progress)
      : Task(std::move(answer)), progress_(std::move(progress)) {}
  SharedProgress progress_;
};

struct WebField {
  std::string Name;
  std::string Value;
};

// What is asked of a web server, by http or https only.
//
//   const std::string news = co_await WebRequest{.Address = address}.Send(token);
struct WebRequest {
  std::string Address;
  std::vector<WebField> Form{};  // posted when it has fields
  std::string File{};            // below the data folder; takes the body, which then isn't the result

  // It goes on without its starter, but not without the game. A cancelled token ends it at once.
  WebOperation Send(CancellationToken token = {}) const;
};

// What lies below this address is found inside the process, with the next frame or after those seconds. The function
// gets the rest of the address, unescaped, and answers none when there is no such file.
void ServeInProcess(std::string address, std::function<std::optional<std::string>(const std::string& path)> find,
                    double seconds = 0);

// For later requests by https: the certificates of this file, in place of the authorities that the system trusts.
void TrustCertificate(std::string file);

std::string UnescapeAddress(const std::string& address);  // "a%20b" is "a b"
std::string EscapeForAddress(const std::string& text);

}  // namespace Engine
