/*
 * Slows a line down by holding what is sent in each direction until the frames' time reaches its
 * arrival. Outgoing messages wait in there_, and what the near line brings waits in back_. Receive
 * moves both directions, so without calls to it nothing gets on until the line is destroyed.
 */
#include "server/host/distant_line.h"

#include <deque>
#include <limits>

#include "engine/base/random.h"
#include "engine/scene/frame_loop.h"

namespace Server {
namespace {

// What travels in one direction. Nothing overtakes what was sent before it.
template <class Cargo>
class Way {
 public:
  explicit Way(double seconds) : seconds_(seconds) {}

  void Send(Cargo cargo) {
    // A one-way time of 0.15 gives a delay between 0.15 and 0.2 seconds. The maximum keeps a
    // message with a short delay from passing one with a longer delay sent before.
    lastArrival_ = std::max(lastArrival_, Engine::Time::UnscaledNow() + seconds_ * (1 + chance_.Fraction() / 3));
    travelling_.push_back({lastArrival_, std::move(cargo)});
  }
  std::optional<Cargo> TakeArrived(double until = Engine::Time::UnscaledNow()) {
    // Arrivals never fall along the queue, so looking at the front is enough.
    if (travelling_.empty() || travelling_.front().arrival > until) return std::nullopt;
    std::optional<Cargo> cargo = std::move(travelling_.front().cargo);
    travelling_.pop_front();
    return cargo;
  }

 private:
  struct Traveller {
    double arrival;
    Cargo cargo;
  };

  // Stands before lastArrival_, whose initialiser reads it.
  double seconds_;
  double lastArrival_ = Engine::Time::UnscaledNow() + 2 * seconds_;  // the two ends have greeted each other by then
  std::deque<Traveller> travelling_;
  Engine::Random chance_;
};

class DistantLine final : public Engine::ILine {
 public:
  DistantLine(std::unique_ptr<ILine> near, double seconds)
      : near_(std::move(near)), there_(seconds / 2), back_(seconds / 2) {}

  // What was sent before somebody hangs up still arrives.
  ~DistantLine() override { Deliver(std::numeric_limits<double>::infinity()); }

  void Send(std::vector<uint8_t> message) override { there_.Send(std::move(message)); }

  Arrivals Receive() override {
    Deliver(Engine::Time::UnscaledNow());
    // Asked after the delivery, so an answer that the near line has ready at once sets out in this
    // same call.
    if (Arrivals sent = near_->Receive(); !sent.Messages.empty() || sent.End) back_.Send(std::move(sent));
    Arrivals arrived;
    while (std::optional<Arrivals> next = back_.TakeArrived()) {
      std::ranges::move(next->Messages, std::back_inserter(arrived.Messages));
      arrived.End = std::move(next->End);
    }
    return arrived;
  }

 private:
  void Deliver(double until) {
    while (std::optional<std::vector<uint8_t>> message = there_.TakeArrived(until)) near_->Send(std::move(*message));
  }

  std::unique_ptr<ILine> near_;
  Way<std::vector<uint8_t>> there_;
  Way<Arrivals> back_;
};

}  // namespace

std::unique_ptr<Engine::ILine> MakeDistant(std::unique_ptr<Engine::ILine> line, double seconds) {
  return std::make_unique<DistantLine>(std::move(line), seconds);
}

}  // namespace Server
