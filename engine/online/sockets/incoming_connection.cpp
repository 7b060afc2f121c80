#include "engine/online/sockets/incoming_connection.h"

namespace Engine::Sockets {

static constexpr std::chrono::seconds downloadTime{120};
static constexpr size_t mostConnectionsOfOneAddress = 256;

IncomingConnection::IncomingConnection(Tcp::socket socket, Connections& all, std::shared_ptr<Listening> listening,
                                       asio::ip::address from)
    : Connection(std::move(socket), all, listening->BudgetOf(from)),
      listening_(std::move(listening)),
      from_(std::move(from)) {
  ++listening_->callers[from_].connections;
}

IncomingConnection::~IncomingConnection() {
  if (--listening_->callers[from_].connections == 0) listening_->callers.erase(from_);
}

void IncomingConnection::Start() {
  if (!from_.is_loopback() && listening_->callers[from_].connections > mostConnectionsOfOneAddress) return;
  Allow(listening_->settings.Patience);
  if (!listening_->tls) return ReadRequest();
  Secure(listening_->tls);
  Stream().tls->async_handshake(asio::ssl::stream_base::server, Then([this] { ReadRequest(); }));
}

void IncomingConnection::ReadRequest() {
  const auto request = std::make_shared<http::request<http::empty_body>>();
  http::async_read(Stream(), buffer_, *request, Continuation(Then([this, request] { Serve(*request); })));
}

void IncomingConnection::Serve(const http::request<http::empty_body>& request) {
  const std::string host(request[http::field::host]), target(request.target());
  if (request.method() != http::verb::get) return Answer(http::status::method_not_allowed);
  if (!websocket::is_upgrade(request)) {
    std::optional<std::string> file = listening_->service.Find(host, target);
    return file ? Answer(http::status::ok, std::move(*file)) : Answer(http::status::not_found);
  }
  if (request.count(http::field::origin) > 0) return Answer(http::status::forbidden);  // a page in a browser
  std::optional<Conversation> conversation = listening_->service.Converse(host, target, share_.Budget());
  if (!conversation) return Answer(http::status::not_found);
  Adopt(std::move(*conversation));
  frameTime_ = listening_->settings.FrameTime;
  Allow(listening_->settings.Patience, [this] { return !conversation_->IsWelcome || conversation_->IsWelcome(); });
  webSocket_.async_accept(request, Then([this] { Converse(); }));
}

void IncomingConnection::Answer(http::status status, std::string body) {
  if (!share_.Resize(body.size())) return Answer(http::status::service_unavailable);
  const auto response = std::make_shared<http::response<http::string_body>>(status, 11, std::move(body));
  response->set(http::field::content_type, "application/octet-stream");
  response->keep_alive(false);
  response->prepare_payload();
  Allow(downloadTime);
  http::async_write(Stream(), *response, Continuation(Then([this, response] { Close(""); })));
}

}  // namespace Engine::Sockets
