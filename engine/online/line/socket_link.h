#pragma once

#include <string_view>

#include "engine/online/line/line.h"
#include "engine/online/sockets/socket_threads.h"

namespace Engine {

inline constexpr uint16_t defaultServerPort = 7419;
inline constexpr std::string_view filesTarget = "/files";
std::string TargetOf(OnlineService service, int version = protocolVersion);  // "/v1/backend"

// "host", "host:port" or "[::1]:port", perhaps behind "https://" or "http://". It is TLS unless the host is this
// machine; "http://" to any other is refused, like what is no address, by std::invalid_argument.
SocketAddress ParseServerAddress(std::string_view text);
std::string ToText(const SocketAddress& address);  // "https://host:port"

// Leads to a server in another process. Its certificate must be good, and be made out to the host that is named.
class SocketLink final : public IServerLink {
 public:
  explicit SocketLink(SocketAddress address) : address_(std::move(address)) {}

  std::unique_ptr<ILine> Open(OnlineService service) override;
  std::string FilesAddress() const override;

 private:
  SocketAddress address_;
  SocketThreads sockets_;
};

}  // namespace Engine
