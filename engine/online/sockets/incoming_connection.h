#pragma once

#include <boost/beast/http.hpp>
#include <map>

#include "engine/online/sockets/connection.h"

namespace Engine::Sockets {

namespace http = beast::http;

// What all lines of one listener share.
struct Listening {
  static constexpr size_t mostBytesOfOneAddress = 48 << 20;

  // The lines from one address. Those from this machine have no limits of their own.
  struct Caller {
    size_t connections = 0;
    std::shared_ptr<MemoryBudget> budget = std::make_shared<MemoryBudget>(mostBytesOfOneAddress);
  };
  std::shared_ptr<MemoryBudget> BudgetOf(const asio::ip::address& from) {
    return from.is_loopback() ? MemoryBudget::OfProcess() : callers[from].budget;
  }

  ListenerSettings settings;
  WebService service;
  std::shared_ptr<asio::ssl::context> tls{};
  std::map<asio::ip::address, Caller> callers{};
};

class IncomingConnection final : public Connection {
 public:
  IncomingConnection(Tcp::socket socket, Connections& all, std::shared_ptr<Listening> listening,
                     asio::ip::address from);
  ~IncomingConnection() override;

  void Start();

 private:
  void ReadRequest();
  void Serve(const http::request<http::empty_body>& request);
  void Answer(http::status status, std::string body = {});

  std::shared_ptr<Listening> listening_;
  asio::ip::address from_;
};

}  // namespace Engine::Sockets
