#pragma once

#include "engine/online/sockets/connection.h"

namespace Engine::Sockets {

class OutgoingConnection final : public Connection {
 public:
  OutgoingConnection(asio::io_context& context, Connections& all, SocketAddress address, std::string target)
      : Connection(Tcp::socket(context), all), address_(std::move(address)), target_(std::move(target)) {}

  void Start(Conversation conversation);

 private:
  void OnConnected();
  void Upgrade();

  SocketAddress address_;
  std::string target_;
  Tcp::resolver resolver_{webSocket_.get_executor()};
};

}  // namespace Engine::Sockets
