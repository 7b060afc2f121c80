#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <list>
#include <random>
#include <string>
#include <thread>
#include <vector>

namespace Game {

// The way of a player's device to the server, as it is on a train: all that is sent comes so much later, or a bit more;
// one packet of fifty has to be sent again, and what follows waits for it.
class BadLine {
 public:
  explicit BadLine(const std::string& serverAddress, std::chrono::milliseconds way = std::chrono::milliseconds(200));
  ~BadLine();
  BadLine(const BadLine&) = delete;

  std::string Address() const;               // in place of the server's
  void Cut(std::chrono::milliseconds time);  // from now on; what is sent meanwhile comes after it

 private:
  using Clock = std::chrono::steady_clock;
  struct Piece {
    Clock::time_point Due;
    std::vector<char> Bytes;  // none at the end
  };
  struct Way {
    int From, To;
    std::deque<Piece> Travelling{};
    bool HasEnded = false;
  };
  struct Connection {
    Way Out, Back;
  };

  void Run();
  void Accept();
  void Take(Way& way);
  void Deliver(Way& way) const;
  Clock::duration TimeOnTheWay(size_t bytes);

  int serverPort_;
  std::chrono::milliseconds way_;
  int door_;
  std::atomic<bool> isOver_ = false;
  std::atomic<Clock::time_point> cutUntil_ = Clock::time_point();
  std::mt19937 chance_{1};
  std::list<Connection> connections_;
  std::thread thread_;
};

}  // namespace Game
