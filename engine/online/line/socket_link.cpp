/*
 * Leads from the text of a server address to lines that run over sockets. A line is a pair of
 * outboxes: the game pushes into the outgoing one, which is handed to the socket side, and the
 * socket side pushes what arrives into the incoming one, which the game empties. Both sides share
 * the outboxes, so these stay alive for the socket side after the game has dropped the line.
 */
#include "engine/online/line/socket_link.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/online/line/outbox.h"

namespace Engine {
namespace {

class SocketLine final : public ILine {
 public:
  explicit SocketLine(OnlineService service) : outgoing_(std::make_shared<Outbox>(LargestFrameTo(service))) {}
  ~SocketLine() override { outgoing_->Close("The game has hung up."); }

  Conversation Ends() const {
    // It holds the outbox and not the line, which may be gone by then. The throw follows a push
    // that closed the outbox or found it closed.
    const auto receive = [incoming = incoming_](std::span<const uint8_t> message) {
      incoming->Push(message);
      if (incoming->IsClosed()) throw std::runtime_error("The game doesn't keep up with the server.");
    };
    return {outgoing_, largestFrameToGame, receive, std::bind_front(&Outbox::Close, incoming_)};
  }

  void Send(std::vector<uint8_t> message) override { outgoing_->Push(message); }
  Arrivals Receive() override { return incoming_->TakeMessages(); }
  double Seconds() const override {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }

 private:
  std::shared_ptr<Outbox> outgoing_;
  std::shared_ptr<Outbox> incoming_ = std::make_shared<Outbox>(2 * largestFrameToGame);
};

}  // namespace

std::string TargetOf(OnlineService service, int version) {
  return Format("/v{0}/{1}", version, ToLower(ToText(service)));
}

static bool TakePrefix(std::string_view& text, std::string_view prefix) {
  if (!text.starts_with(prefix)) return false;
  text.remove_prefix(prefix.size());
  return true;
}

SocketAddress ParseServerAddress(std::string_view text) {
  // Made before the text is cut up, so that it quotes all of it.
  const std::invalid_argument noAddress(Format("{0} is no address of a server: host:port is.", text));
  const bool wantsTls = TakePrefix(text, "https://");
  const bool wantsPlain = !wantsTls && TakePrefix(text, "http://");
  if (text.ends_with('/')) text.remove_suffix(1);
  const bool isInBrackets = TakePrefix(text, "[");
  // From "[::1]:80" this takes "::1", and "]" and ":80" are left for the next steps. Without
  // brackets the host ends at the first colon, so a bare "::1" gives an empty host and is refused.
  const std::string host = ToLower(text.substr(0, text.find(isInBrackets ? ']' : ':')));
  text.remove_prefix(host.size());
  if (isInBrackets && !TakePrefix(text, "]")) throw noAddress;
  // 0 stands for what is no port, and is refused below.
  const int port = text.empty() ? defaultServerPort : TakePrefix(text, ":") ? Parse<int>(text).value_or(0) : 0;
  const bool isName = !host.empty() && host.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789.-:") == host.npos;
  if (!isName || port < 1 || port > UINT16_MAX) throw noAddress;
  if (wantsPlain && !IsLoopback(host)) {
    throw std::invalid_argument("A server on another machine is reached by TLS only.");
  }
  return {host, static_cast<uint16_t>(port), wantsTls || !IsLoopback(host)};
}

std::string ToText(const SocketAddress& address) {
  const char* form = address.Host.find(':') == std::string::npos ? "{0}://{1}:{2}" : "{0}://[{1}]:{2}";
  return Format(form, address.IsSecure ? "https" : "http", address.Host, address.Port);
}

std::unique_ptr<ILine> SocketLink::Open(OnlineService service) {
  auto line = std::make_unique<SocketLine>(service);
  sockets_.Connect(address_, TargetOf(service), line->Ends());
  return line;
}

std::string SocketLink::FilesAddress() const {
  return ToText(address_).append(filesTarget);
}

}  // namespace Engine
