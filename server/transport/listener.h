#pragma once

#include "engine/online/sockets/socket_threads.h"
#include "server/transport/session.h"

namespace Server {

// Lets games in other processes reach a host: its three services and its files, all on one port.
class Listener {
 public:
  // Throws when it can't listen, and rather than speak to other machines without TLS.
  Listener(IHost& host, const Engine::ListenerSettings& settings);

  const Engine::SocketAddress& Address() const { return address_; }

 private:
  std::optional<Engine::Conversation> Converse(const std::string& hostName, const std::string& target,
                                               std::shared_ptr<Engine::MemoryBudget> budget) const;
  std::optional<std::string> Find(const std::string& hostName, const std::string& target) const;
  std::string FilesAddress(const std::string& hostName) const;

  IHost& host_;
  Engine::SocketAddress address_;
  Engine::SocketThreads sockets_;
};

}  // namespace Server
