#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Engine {

class MemoryBudget;
class Outbox;

// What happens on one WebSocket. The functions run on its thread, and are dropped when it ends.
struct Conversation {
  std::shared_ptr<Outbox> Outgoing;  // closing it hangs up; it is closed when the socket is
  size_t LargestFrame;
  std::function<void(std::span<const uint8_t> message)> Receive;  // what it throws ends the conversation
  std::function<void(const std::string& reason)> End{};
  std::function<bool()> IsWelcome{};  // asked once, when the listener's patience is over
};

struct SocketAddress {
  std::string Host;
  uint16_t Port = 0;
  bool IsSecure = false;
  std::string TrustedCertificate{};  // a file; without one, the authorities that the system trusts
};

struct ListenerSettings {
  std::string Address = "127.0.0.1";
  uint16_t Port = 0;              // 0: any that is free
  std::string CertificateFile{};  // with it, TLS and nothing else
  std::string KeyFile{};
  std::chrono::milliseconds Patience = std::chrono::seconds(30);     // with a client that doesn't get to the point
  std::chrono::milliseconds FrameTime = std::chrono::seconds(30);    // in which he must have sent or taken a frame
  std::chrono::milliseconds SilenceTime = std::chrono::seconds(40);  // a ping goes out after half of it
  bool HasStrangersOnLoopback = false;  // for tests: else who comes from there has no limits
};

// What a listener answers, on any of its threads. `host` is the name by which the client has reached it; `target` is as
// it came. All lines of one address have one budget.
struct WebService {
  std::function<std::optional<Conversation>(const std::string& host, const std::string& target,
                                            std::shared_ptr<MemoryBudget>)>
      Converse;
  std::function<std::optional<std::string>(const std::string& host, const std::string& target)> Find;
};

// WebSockets and plain HTTP, with or without TLS, on threads of their own. One socket's functions share a thread.
class SocketThreads {
 public:
  explicit SocketThreads(size_t count = 1);
  ~SocketThreads();  // sends what waits, for a moment at most, and hangs up

  void Connect(SocketAddress address, std::string target, Conversation conversation);
  uint16_t Listen(const ListenerSettings& settings, WebService service);  // answers the port; throws when it can't

 private:
  struct Door;
  struct Loop;

  void Accept(const std::shared_ptr<Door>& door);

  std::vector<std::unique_ptr<Loop>> loops_;  // the first has the doors
  size_t lastEntered_ = 0;
};

bool IsLoopback(const std::string& host);

}  // namespace Engine
