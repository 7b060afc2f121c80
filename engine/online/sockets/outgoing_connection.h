/*
 * Declares the client end of a websocket connection, which is started with the conversation that
 * it is to carry.
 */
#pragma once

#include "engine/online/sockets/connection.h"

namespace Engine::Sockets {

class OutgoingConnection final : public Connection {
 public:
  OutgoingConnection(asio::io_context& context, Connections& all, SocketAddress address, std::string target)
      : Connection(Tcp::socket(context), all), address_(std::move(address)), target_(std::move(target)) {}

  void Start(Conversation conversation);

 private:
  struct Search;
  void SearchHost();
  void AwaitHost(const std::shared_ptr<const Search>& search);
  void OnConnected();
  void Upgrade();
  void OnAnswered(SocketError error);

  SocketAddress address_;
  std::string target_;
  // Kept as a member because the handshake fills it in later and OnAnswered then reads its status.
  websocket::response_type answer_;
  asio::steady_timer nextLook_{webSocket_.get_executor()};
};

}  // namespace Engine::Sockets
