#pragma once

#include <boost/beast/http.hpp>
#include <map>
#include <mutex>

#include "engine/online/sockets/connection.h"

namespace Engine::Sockets {

namespace http = beast::http;

// What stands for all addresses that one household has: of the sixth version it has 2^64.
asio::ip::address HouseholdOf(const asio::ip::address& address);

// What all lines of one listener share, whichever thread they are on.
class Listening {
 public:
  Listening(ListenerSettings settings, WebService service)
      : Settings(std::move(settings)), Service(std::move(service)) {}

  const ListenerSettings Settings;
  const WebService Service;
  std::shared_ptr<asio::ssl::context> Tls{};

  std::shared_ptr<MemoryBudget> Enter(const asio::ip::address& from);
  void Leave(const asio::ip::address& from);
  bool HasPlace(const asio::ip::address& from);  // for one who has entered

 private:
  static constexpr size_t mostBytesOfOneAddress = 48 << 20;

  // The lines from one address. Those from this machine have no limits of their own.
  struct Caller {
    size_t connections = 0;
    std::shared_ptr<MemoryBudget> budget{};
  };

  std::mutex mutex_;
  size_t connections_ = 0;
  std::map<asio::ip::address, Caller> callers_;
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
