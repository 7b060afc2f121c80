/*
 * Makes the client end of a conversation: it looks up the host on a detached thread, connects,
 * adds TLS if the address asks for it, upgrades to a websocket and then converses. Each step
 * starts the next from its handler, under one deadline for the whole way. The search is shared
 * with its thread by a shared pointer, so that either may outlive the other.
 */
#include "engine/online/sockets/outgoing_connection.h"

#include <atomic>
#include <boost/asio/connect.hpp>
#include <thread>

#include "engine/online/line/line.h"

namespace Engine::Sockets {

static constexpr std::chrono::seconds connectTime{15};

// The system's search for a name can take half a minute, and nothing breaks it off. It has a thread of its own, for
// which the end of the program doesn't wait.
struct OutgoingConnection::Search {
  Tcp::resolver::results_type found;
  SocketError error;
  // Set last, after the result and the error, so that whoever reads true may read those two
  // without a lock.
  std::atomic<bool> isOver = false;
};

void OutgoingConnection::Start(Conversation conversation) {
  Adopt(std::move(conversation));
  Allow(connectTime);
  // Run through Then though nothing has been awaited, so that an exception, such as from starting
  // the thread, closes the connection.
  Then([this] { SearchHost(); })(SocketError());
}

void OutgoingConnection::SearchHost() {
  const auto search = std::make_shared<Search>();
  std::thread([search, host = address_.Host, port = std::to_string(address_.Port)] {
    asio::io_context context;
    search->found = Tcp::resolver(context).resolve(host, port, search->error);
    search->isOver = true;
  }).detach();
  AwaitHost(search);
}

void OutgoingConnection::AwaitHost(const std::shared_ptr<const Search>& search) {
  if (search->isOver) {
    return Then([&] { asio::async_connect(Stream().socket, search->found, Then([this] { OnConnected(); })); })(
        search->error);
  }
  nextLook_.expires_after(std::chrono::milliseconds(5));
  nextLook_.async_wait(Then([this, search] { AwaitHost(search); }));
}

void OutgoingConnection::OnConnected() {
  if (!address_.IsSecure) return Upgrade();
  const auto context = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_client);
  SSL_CTX_set_min_proto_version(context->native_handle(), TLS1_2_VERSION);
  address_.TrustedCertificate.empty() ? context->set_default_verify_paths()
                                      : context->load_verify_file(address_.TrustedCertificate);
  context->set_verify_mode(asio::ssl::verify_peer);
  context->set_verify_callback(asio::ssl::host_name_verification(address_.Host));
  Secure(context);
  SSL_set_tlsext_host_name(Stream().tls->native_handle(), address_.Host.c_str());
  Stream().tls->async_handshake(asio::ssl::stream_base::client, Then([this] { Upgrade(); }));
}

void OutgoingConnection::Upgrade() {
  const std::string host = address_.Host.find(':') == std::string::npos ? address_.Host : "[" + address_.Host + "]";
  // Not through Then, which would close on any error before the server's answer could be looked
  // at.
  const auto onAnswered = [this, self = shared_from_this()](SocketError error) { OnAnswered(error); };
  webSocket_.async_handshake(answer_, host + ":" + std::to_string(address_.Port), target_, onAnswered);
}

void OutgoingConnection::OnAnswered(SocketError error) {
  const bool isDeclined = error == websocket::error::upgrade_declined;
  if (isDeclined && answer_.result() == beast::http::status::not_found) return Close(serverIsOlder);
  Then([this] {
    // If the outbox is closed by now, the deadline may already measure the farewell and must go
    // on.
    if (!conversation_->Outgoing->IsClosed()) deadline_.cancel();
    Converse();
  })(error);
}

}  // namespace Engine::Sockets
