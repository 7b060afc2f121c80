/*
 * Runs a fixed set of threads, each driving its own asio context, and spreads sockets over them.
 * Doors and outgoing connections belong to the first loop, while accepted sockets are dealt out in
 * turn and stay where they land. Each loop's connections, doors and hasEnded are touched by its
 * own thread alone, so they need no lock; other threads get in by asio::post. On destruction every
 * loop is told to end, loses its work guard and is joined.
 */
#include "engine/online/sockets/socket_threads.h"

#include <thread>

#include "engine/online/sockets/incoming_connection.h"
#include "engine/online/sockets/outgoing_connection.h"

namespace Engine {

using namespace Sockets;

static std::shared_ptr<asio::ssl::context> ServerTls(const ListenerSettings& settings) {
  const auto context = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_server);
  SSL_CTX_set_min_proto_version(context->native_handle(), TLS1_2_VERSION);
  SocketError error;
  // The certificate goes in first: OpenSSL checks a key against a certificate of its kind that is
  // already loaded, so a mismatched pair fails here and not at the first handshake.
  context->use_certificate_chain_file(settings.CertificateFile, error);
  if (error) throw std::runtime_error(settings.CertificateFile + " is no certificate that can be read.");
  context->use_private_key_file(settings.KeyFile, asio::ssl::context::pem, error);
  if (error) throw std::runtime_error(settings.KeyFile + " isn't the key of the certificate.");
  return context;
}

struct SocketThreads::Door {
  Tcp::acceptor acceptor;
  asio::steady_timer pause;
  std::shared_ptr<Listening> listening;
};

struct SocketThreads::Loop {
  // Closing an acceptor completes its pending accept, whose handler finds it closed and doesn't
  // accept again. That lets run() come to an end.
  void End() {
    hasEnded = true;
    for (const auto& door : doors) door->acceptor.close();
    for (Connection* connection : connections) connection->HangUp();
  }

  bool hasEnded = false;  // known to its own thread
  Connections connections;
  asio::io_context context{1};
  // Without it run() would return at once, as there is nothing to do yet.
  asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
  std::vector<std::shared_ptr<Door>> doors;
  // Must stay the last member: the thread uses the context as soon as it starts.
  std::thread thread{[this] { context.run(); }};
};

SocketThreads::SocketThreads(size_t count) {
  for (size_t i = 0; i < count; ++i) loops_.push_back(std::make_unique<Loop>());
}

SocketThreads::~SocketThreads() {
  // All loops are told before the first is joined, so they wind down side by side.
  for (const auto& loop : loops_) {
    asio::post(loop->context, [&loop] { loop->End(); });
    loop->work.reset();
  }
  for (const auto& loop : loops_) loop->thread.join();
}

void SocketThreads::Connect(SocketAddress address, std::string target, Conversation conversation) {
  asio::post(loops_.front()->context, [=, loop = loops_.front().get()] {
    std::make_shared<OutgoingConnection>(loop->context, loop->connections, address, target)->Start(conversation);
  });
}

void SocketThreads::Accept(const std::shared_ptr<Door>& door) {
  // With three loops the sockets go to 1, 2, 0, 1 and so on; with one, all go to 0.
  Loop& loop = *loops_[++lastEntered_ % loops_.size()];
  door->acceptor.async_accept(loop.context, [this, door, &loop](SocketError error, Tcp::socket socket) {
    if (!door->acceptor.is_open()) return;
    if (error) {  // out of file descriptors, most likely
      // Trying again at once would keep the thread busy while the error lasts.
      door->pause.expires_after(std::chrono::milliseconds(100));
      return door->pause.async_wait([this, door](SocketError) { Accept(door); });
    }
    // The next accept is started first, so a client who is already gone, and has no remote
    // endpoint, doesn't stop the listening.
    Accept(door);
    const asio::ip::address from = HouseholdOf(socket.remote_endpoint(error).address());
    if (error) return;
    asio::post(loop.context, [&loop, from, listening = door->listening, socket = std::move(socket)]() mutable {
      if (loop.hasEnded) return;  // nobody would hang up
      std::make_shared<IncomingConnection>(std::move(socket), loop.connections, listening, from)->Start();
    });
  });
}

// Binds on the caller's thread, so failure throws here and a Port of 0 is already resolved when it
// returns. Only the accepting moves to the loop.
uint16_t SocketThreads::Listen(const ListenerSettings& settings, WebService service) {
  const auto listening = std::make_shared<Listening>(settings, std::move(service));
  if (!settings.CertificateFile.empty()) listening->Tls = ServerTls(settings);
  try {
    Loop& loop = *loops_.front();
    Tcp::acceptor acceptor(loop.context, {asio::ip::make_address(settings.Address), settings.Port});
    const uint16_t port = acceptor.local_endpoint().port();
    const auto door = std::make_shared<Door>(std::move(acceptor), asio::steady_timer(loop.context), listening);
    asio::post(loop.context, [this, &loop, door] { Accept(loop.doors.emplace_back(door)); });
    return port;
  } catch (const boost::system::system_error& error) {
    throw std::runtime_error("Can't listen on " + settings.Address + ", port " + std::to_string(settings.Port) + ": " +
                             error.code().message());
  }
}

bool IsLoopback(const std::string& host) {
  SocketError error;
  return host == "localhost" || (asio::ip::make_address(host, error).is_loopback() && !error);
}

}  // namespace Engine
