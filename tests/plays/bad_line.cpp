/*
 * Relays TCP connections on the loopback interface between players and a server, and holds back
 * the bytes that pass. A thread of its own accepts connections, reads each direction into a queue
 * of pieces with a due time, and sends on those whose time has come. While it runs, that thread
 * alone touches the connections; other threads reach it through two atomics, one that ends it and
 * one that cuts the line. An empty piece stands for the end of a stream, so that the end travels
 * behind the data before it.
 */
#include "plays/bad_line.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/text.h"

namespace Game {

using namespace std::chrono_literals;

static sockaddr_in LocalPort(int port) {
  return {AF_INET, htons(static_cast<uint16_t>(port)), {htonl(INADDR_LOOPBACK)}, {}};
}

BadLine::BadLine(const std::string& serverAddress, std::chrono::milliseconds way)
    : serverPort_(Engine::Parse<int>(serverAddress.substr(serverAddress.rfind(':') + 1)).value()),
      way_(way),
      door_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
  // Port 0 lets the system choose a free port; Address asks the socket which one it became.
  const sockaddr_in anyPort = LocalPort(0);
  if (bind(door_, reinterpret_cast<const sockaddr*>(&anyPort), sizeof anyPort) != 0 || listen(door_, 16) != 0) {
    throw std::runtime_error("The line has no port.");
  }
  // Comes last, when the door listens and the members that Run reads have their values.
  thread_ = std::thread([this] { Run(); });
}

BadLine::~BadLine() {
  isOver_ = true;
  // Run uses the descriptors until it returns, so they may be closed only after the join.
  thread_.join();
  close(door_);
  for (const Connection& each : connections_) close(each.Out.From), close(each.Out.To);
}

std::string BadLine::Address() const {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  getsockname(door_, reinterpret_cast<sockaddr*>(&address), &size);
  return Engine::Format("localhost:{0}", ntohs(address.sin_port));
}

// Replaces an earlier cut, so Cut(0s) mends the line at once. Only Deliver heeds it: Take goes on
// reading, and the pieces pile up in their order.
void BadLine::Cut(std::chrono::milliseconds time) {
  cutUntil_ = Clock::now() + time;
}

void BadLine::Run() {
  for (; !isOver_; std::this_thread::sleep_for(2ms)) {
    Accept();
    for (Connection& each : connections_) {
      for (Way* way : {&each.Out, &each.Back}) {
        Take(*way);
        Deliver(*way);
      }
    }
    // Both ways share the same two descriptors, so these stay open until the second way has ended
    // too.
    std::erase_if(connections_, [](const Connection& each) {
      const bool isOver = each.Out.HasEnded && each.Back.HasEnded;
      if (isOver) close(each.Out.From), close(each.Out.To);
      return isOver;
    });
  }
}

void BadLine::Accept() {
  const int player = accept4(door_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
  if (player < 0) return;
  // Blocks, unlike the player's socket, so that connect returns with a final answer. Take and
  // Deliver pass MSG_DONTWAIT and don't wait on it later.
  const int server = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const sockaddr_in address = LocalPort(serverPort_);
  if (connect(server, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
    close(player), close(server);
    return;
  }
  connections_.push_back({{player, server}, {server, player}});
}

void BadLine::Take(Way& way) {
  std::vector<char> bytes(64 << 10);
  const ssize_t size = recv(way.From, bytes.data(), bytes.size(), MSG_DONTWAIT);
  // A stream that has ended reads as 0 bytes in every round; without this check each round would
  // queue another end.
  const bool isAtEnd = !way.Travelling.empty() && way.Travelling.back().Bytes.empty();
  if (way.HasEnded || isAtEnd || (size < 0 && (errno == EAGAIN || errno == EINTR))) return;
  // An error (-1) becomes an empty piece, just like a regular end (0).
  bytes.resize(static_cast<size_t>(std::max<ssize_t>(size, 0)));
  Clock::time_point due = Clock::now() + TimeOnTheWay(bytes.size());
  // A stream must keep its order: if the piece ahead is due at 600 ms, one that would arrive at
  // 210 ms waits until 600 as well.
  if (!way.Travelling.empty()) due = std::max(due, way.Travelling.back().Due);
  way.Travelling.push_back({due, std::move(bytes)});
}

// With a way of 200 ms the base is 200 to 260 ms, and each packet that gets lost adds 400. 3000
// bytes count as three packets, so they have three chances of that.
BadLine::Clock::duration BadLine::TimeOnTheWay(size_t bytes) {
  constexpr size_t packet = 1400;
  Clock::duration time = way_ + way_ * std::uniform_int_distribution(0, 30)(chance_) / 100;
  for (size_t sent = 0; sent < bytes; sent += packet) {
    if (std::uniform_int_distribution(1, 50)(chance_) == 1) time += 2 * way_;
  }
  return time;
}

void BadLine::Deliver(Way& way) const {
  const Clock::time_point now = Clock::now();
  if (now < cutUntil_.load()) return;
  while (!way.Travelling.empty() && way.Travelling.front().Due <= now) {
    std::vector<char>& bytes = way.Travelling.front().Bytes;
    const ssize_t sent = bytes.empty() ? 0 : send(way.To, bytes.data(), bytes.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
    if (sent < 0 && errno == EAGAIN) return;
    // Reached by the empty piece or a failed send. Closing only the writing side tells the
    // receiver of the end while the opposite way can still carry data.
    if (sent <= 0) {
      shutdown(way.To, SHUT_WR);
      way.HasEnded = true;
      return way.Travelling.clear();
    }
    // After a partial send the rest stays at the front, and the next round goes on from there.
    bytes.erase(bytes.begin(), bytes.begin() + sent);
    if (!bytes.empty()) return;
    way.Travelling.pop_front();
  }
}

}  // namespace Game
