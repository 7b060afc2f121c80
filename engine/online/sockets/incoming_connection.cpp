/*
 * Serves the other end of an accepted socket: it finds a place for the address, sets up TLS if
 * there is a context for it, then reads one HTTP request, which gets a file, an error or a
 * conversation over a websocket. The constructor enters the address into the shared counts and the
 * destructor takes it out, so FindPlace already counts the one who asks. One mutex guards the
 * counts, while a connection is touched only on its own thread.
 */
#include "engine/online/sockets/incoming_connection.h"

namespace Engine::Sockets {

static constexpr std::chrono::seconds downloadTime{120};
static constexpr size_t mostConnections = 12'000;
static constexpr size_t mostConnectionsOfOneAddress = 256;
static constexpr size_t placesBeingFreed = 32;

// An IPv4 address mapped into IPv6 becomes plain IPv4, so that both forms compare equal; of any
// other IPv6 address but loopback the last 8 of 16 bytes become zero.
asio::ip::address HouseholdOf(const asio::ip::address& address) {
  if (address.is_v4() || address.is_loopback()) return address;
  if (address.to_v6().is_v4_mapped()) return asio::ip::make_address_v4(asio::ip::v4_mapped, address.to_v6());
  asio::ip::address_v6::bytes_type bytes = address.to_v6().to_bytes();
  std::fill(bytes.begin() + bytes.size() / 2, bytes.end(), 0);
  return asio::ip::address_v6(bytes);
}

std::shared_ptr<MemoryBudget> Listening::Enter(const asio::ip::address& from) {
  const std::lock_guard lock(mutex_);
  ++connections_;
  Caller& caller = callers_[from];
  ++caller.connections;
  if (IsFromHere(from)) return MemoryBudget::OfProcess();
  if (!caller.budget) {
    caller.budget = std::make_shared<MemoryBudget>(mostBytesOfOneAddress, MemoryBudget::OfProcess(), from.to_string());
  }
  return caller.budget;
}

void Listening::Leave(const asio::ip::address& from) {
  const std::lock_guard lock(mutex_);
  --connections_;
  if (--callers_[from].connections == 0) callers_.erase(from);
}

bool Listening::FindPlace(const asio::ip::address& from, Newcomer newcomer) {
  const std::lock_guard lock(mutex_);
  if (connections_ > mostConnections) return false;
  if (IsFromHere(from)) return true;
  Caller& caller = callers_[from];
  caller.newcomers.push_back(std::move(newcomer));
  // Who was asked once and is known stays for good. So two are asked for each who comes.
  for (int asked = 0; asked < 2 && caller.connections > mostConnectionsOfOneAddress && caller.newcomers.size() > 1;) {
    const Newcomer oldest = std::move(caller.newcomers.front());
    caller.newcomers.pop_front();
    // Lines that have ended don't count as asked, so the loop goes on to one that is still there.
    if (oldest.Line.expired()) continue;
    ++asked;
    asio::post(oldest.Thread, [line = oldest.Line] {
      if (const std::shared_ptr<Connection> connection = line.lock()) connection->HangUpOnStranger();
    });
  }
  // While the address isn't crowded nobody is taken off the list, so it is cleared of ended lines
  // once it passes 512.
  if (caller.newcomers.size() > 2 * mostConnectionsOfOneAddress) {
    std::erase_if(caller.newcomers, [](const Newcomer& each) { return each.Line.expired(); });
  }
  return caller.connections <= mostConnectionsOfOneAddress + placesBeingFreed;
}

IncomingConnection::IncomingConnection(Tcp::socket socket, Connections& all, std::shared_ptr<Listening> listening,
                                       asio::ip::address from)
    : Connection(std::move(socket), all, listening->Enter(from)),
      listening_(std::move(listening)),
      from_(std::move(from)) {}

IncomingConnection::~IncomingConnection() {
  listening_->Leave(from_);
}

void IncomingConnection::Start() {
  // Without a place no operation is started to hold the connection, so it ends when the caller
  // lets go of it, which closes the socket.
  if (!listening_->FindPlace(from_, {weak_from_this(), webSocket_.get_executor()})) return;
  Allow(listening_->Settings.Patience);
  if (!listening_->Tls) return ReadRequest();
  Secure(listening_->Tls);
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
    std::optional<std::string> file = listening_->Service.Find(host, target);
    return file ? Answer(http::status::ok, std::move(*file)) : Answer(http::status::not_found);
  }
  if (request.count(http::field::origin) > 0) return Answer(http::status::forbidden);  // a page in a browser
  std::optional<Conversation> conversation = listening_->Service.Converse(host, target, share_.Budget());
  if (!conversation) return Answer(http::status::not_found);
  // Must be set before Adopt, which passes it to the websocket.
  silenceTime_ = listening_->Settings.SilenceTime;
  Adopt(std::move(*conversation));
  frameTime_ = listening_->Settings.FrameTime;
  Allow(listening_->Settings.Patience, [this] { return !conversation_->IsWelcome || conversation_->IsWelcome(); });
  webSocket_.async_accept(request, Then([this] { Converse(); }));
}

void IncomingConnection::Answer(http::status status, std::string body) {
  // A body that finds no room is replaced by an empty answer with status 503.
  if (!share_.Resize(body.size())) return Answer(http::status::service_unavailable);
  const auto response = std::make_shared<http::response<http::string_body>>(status, 11, std::move(body));
  response->set(http::field::content_type, "application/octet-stream");
  response->keep_alive(false);
  response->prepare_payload();
  Allow(downloadTime);
  http::async_write(Stream(), *response, Continuation(Then([this, response] { Close(""); })));
}

}  // namespace Engine::Sockets
