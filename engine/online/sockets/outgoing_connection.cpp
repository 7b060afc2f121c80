#include "engine/online/sockets/outgoing_connection.h"

#include <boost/asio/connect.hpp>

namespace Engine::Sockets {

static constexpr std::chrono::seconds connectTime{15};

void OutgoingConnection::Start(Conversation conversation) {
  Adopt(std::move(conversation));
  Allow(connectTime);
  resolver_.async_resolve(
      address_.Host, std::to_string(address_.Port),
      [this, self = shared_from_this()](SocketError error, const Tcp::resolver::results_type& found) {
        Then([&] { asio::async_connect(Stream().socket, found, Then([this] { OnConnected(); })); })(error);
      });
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
  webSocket_.async_handshake(host + ":" + std::to_string(address_.Port), target_, Then([this] {
                               if (!conversation_->Outgoing->IsClosed()) deadline_.cancel();
                               Converse();
                             }));
}

}  // namespace Engine::Sockets
