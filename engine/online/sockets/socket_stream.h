/*
 * Gives Beast one stream type over a TCP socket, whether TLS is on or not. Reads and writes turn
 * the caller's buffers into a fixed array and its handler into a std::function, so that the choice
 * between the TLS stream and the bare socket is made at run time. Closing and teardown are friend
 * functions that Beast finds by the type of their argument.
 */
#pragma once

#include <array>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <functional>
#include <memory>

// The sources of this folder are the only ones that know Boost. It is slow to compile, so they include little of ours.
namespace Engine::Sockets {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using Tcp = asio::ip::tcp;
using SocketError = boost::system::error_code;
using Continuation = std::function<void(SocketError, size_t)>;

// A socket with or without TLS as one class: as templates over both, they would take four times as long to compile.
class SocketStream {
 public:
  using executor_type = Tcp::socket::executor_type;
  explicit SocketStream(Tcp::socket connected) : socket(std::move(connected)) {}
  executor_type get_executor() { return socket.get_executor(); }

  template <class Buffers, class Handler>
  void async_read_some(const Buffers& buffers, Handler&& handler) {
    Read(Gather<asio::mutable_buffer>(buffers), Copyable(std::forward<Handler>(handler)));
  }
  template <class Buffers, class Handler>
  void async_write_some(const Buffers& buffers, Handler&& handler) {
    Write(Gather<asio::const_buffer>(buffers), Copyable(std::forward<Handler>(handler)));
  }
  friend void beast_close_socket(SocketStream& stream) {
    SocketError ignored;
    stream.socket.close(ignored);
  }
  template <class Handler>
  friend void async_teardown(beast::role_type, SocketStream& stream, Handler&& handler) {
    beast_close_socket(stream);
    // Posted, since a handler mustn't run inside the call that starts its operation.
    asio::post(stream.get_executor(), beast::bind_front_handler(std::forward<Handler>(handler), SocketError()));
  }

  Tcp::socket socket;
  // Refers to the socket above, so it is declared after it to be destroyed first, and the stream
  // mustn't be moved once this is set.
  std::unique_ptr<asio::ssl::stream<Tcp::socket&>> tls;

 private:
  template <class Buffer>
  using Gathered = std::array<Buffer, 4>;

  template <class Buffer, class Buffers>
  static Gathered<Buffer> Gather(const Buffers& buffers) {
    Gathered<Buffer> gathered;
    size_t count = 0;
    for (const Buffer buffer : beast::buffers_range_ref(buffers)) {
      // Buffers past the fourth are left out: these operations may move fewer bytes than asked,
      // and the caller comes back for the rest.
      if (buffer.size() > 0 && count < gathered.size()) gathered[count++] = buffer;
    }
    return gathered;
  }
  template <class Handler>
  static Continuation Copyable(Handler handler) {
    // A std::function must be copyable and handlers may be move-only, so the copies share one.
    return [kept = std::make_shared<Handler>(std::move(handler))](SocketError error, size_t size) {
      (*kept)(error, size);
    };
  }
  void Read(const Gathered<asio::mutable_buffer>& buffers, Continuation next) {
    tls ? tls->async_read_some(buffers, std::move(next)) : socket.async_read_some(buffers, std::move(next));
  }
  void Write(const Gathered<asio::const_buffer>& buffers, Continuation next) {
    tls ? tls->async_write_some(buffers, std::move(next)) : socket.async_write_some(buffers, std::move(next));
  }
};

}  // namespace Engine::Sockets
