#pragma once

#include <boost/beast/http.hpp>
#include <deque>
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

  struct Newcomer {
    std::weak_ptr<Connection> Line;  // which only its own thread may hold
    Tcp::socket::executor_type Thread;
  };
  // For one who has entered. At a crowded address those must go who have been there longest without saying who they
  // are, so that nobody can fill it up for the others.
  bool FindPlace(const asio::ip::address& from, Newcomer newcomer);

 private:
  static constexpr size_t mostBytesOfOneAddress = 48 << 20;

  // The lines from one address. Those from this machine have no limits of their own.
  struct Caller {
    size_t connections = 0;
    std::shared_ptr<MemoryBudget> budget{};
    std::deque<Newcomer> newcomers{};  // the oldest first
  };
  bool IsFromHere(const asio::ip::address& from) const {
    return from.is_loopback() && !Settings.HasStrangersOnLoopback;
  }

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
