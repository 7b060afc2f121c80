#pragma once

#include <boost/asio/steady_timer.hpp>
#include <optional>
#include <set>

#include "engine/online/line/outbox.h"
#include "engine/online/sockets/socket_stream.h"
#include "engine/online/sockets/socket_threads.h"

namespace Engine::Sockets {

class Connection;
using Connections = std::set<Connection*>;

// Either end of one socket. It lives for as long as one of its operations is under way.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Tcp::socket socket, Connections& all, std::shared_ptr<MemoryBudget> budget = MemoryBudget::OfProcess());
  virtual ~Connection();

  void HangUp();
  void HangUpOnStranger();  // unless it is known by now who is there

 protected:
  // A handler that goes on with a step, unless the operation has failed.
  auto Then(std::function<void()> step) {
    return [self = shared_from_this(), step = std::move(step)](SocketError error, auto&&...) {
      try {
        if (error) return self->Close(error.message());
        if (!self->isClosed_) step();
      } catch (const std::exception& fault) {
        self->Close(fault.what());
      }
    };
  }
  // Closes the connection after that time, unless the deadline is moved, or all is fine by then.
  void Allow(std::chrono::milliseconds time, std::function<bool()> isFine = {}) {
    Allow(deadline_, time, std::move(isFine));
  }

  void Secure(std::shared_ptr<asio::ssl::context> context);
  void Adopt(Conversation conversation);
  void Converse();  // from here on, messages go both ways
  void Close(const std::string& reason);

  SocketStream& Stream() { return webSocket_.next_layer(); }

  std::shared_ptr<asio::ssl::context> tlsContext_;
  websocket::stream<SocketStream, /*deflateSupported=*/false> webSocket_;
  beast::flat_buffer buffer_;
  MemoryShare share_;
  std::optional<Conversation> conversation_;
  asio::steady_timer deadline_{webSocket_.get_executor()};
  // A frame on its way holds memory that all peers share, and one byte now and then would hold it for ever.
  std::optional<std::chrono::milliseconds> frameTime_;
  std::chrono::milliseconds silenceTime_ = std::chrono::seconds(40);  // a ping goes out after half of it

 private:
  void Allow(asio::steady_timer& deadline, std::chrono::milliseconds time, std::function<bool()> isFine = {});
  void AllowSilence(websocket::stream_base::duration time);
  void Read();
  void OnRead();
  void OnAlarm();
  void Write();

  Connections& all_;
  std::vector<uint8_t> frame_;
  MemoryShare frameShare_{SIZE_MAX, share_.Budget()};
  asio::steady_timer readDeadline_{webSocket_.get_executor()};
  asio::steady_timer writeDeadline_{webSocket_.get_executor()};
  bool isOpen_ = false;
  bool isInFrame_ = false;
  bool isWriting_ = false;
  bool isLeaving_ = false;
  bool isClosed_ = false;
};

}  // namespace Engine::Sockets
