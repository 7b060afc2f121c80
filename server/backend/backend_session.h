#pragma once

#include <atomic>
#include <deque>

#include "engine/online/backend/envelopes.h"
#include "server/backend/backend_service.h"
#include "server/backend/tickets.h"

namespace Server {

// One line to the backend. Its requests are carried out one after another, also those that still wait when it breaks.
class BackendSession final : public ISession, public std::enable_shared_from_this<BackendSession> {
 public:
  BackendSession(BackendService& service, std::shared_ptr<Engine::Outbox> outbox, std::string filesAddress,
                 bool isForOlderGame)
      : service_(service),
        outbox_(std::move(outbox)),
        filesAddress_(std::move(filesAddress)),
        isForOlderGame_(isForOlderGame) {}
  ~BackendSession() override;

  void Receive(std::span<const uint8_t> message) override;
  bool KnowsItsPlayer() const override { return knowsItsPlayer_; }

 private:
  void BeginNext();
  void Transact(Call::Step step);
  Engine::Wire::Bytes CarryOut(Call& call);
  void Identify(Call& call);
  void Charge(Call& call);
  void ChargeStranger();
  void GoOnInFrame();
  void Finish(std::exception_ptr error);

  BackendService& service_;
  std::shared_ptr<Engine::Outbox> outbox_;
  std::string filesAddress_;
  bool isForOlderGame_;
  std::atomic<bool> knowsItsPlayer_ = false;
  std::string player_;  // who has spoken first on it

  std::mutex mutex_;
  std::deque<Backend::RequestEnvelope> waiting_;
  size_t waitingBytes_ = 0;
  Engine::MemoryShare share_{2 * Engine::LargestFrameTo(Engine::OnlineService::Backend), outbox_->Budget()};
  bool isBusy_ = false;

  // Of the request that is being carried out; one thread at a time has these.
  Backend::RequestEnvelope request_;
  Engine::Wire::Bytes answer_;
  std::function<Call::Step()> inFrame_;
  bool isStranger_ = true;  // until he is known
  std::string knownSecret_;
  std::optional<Ticket> knownTicket_;
};

}  // namespace Server
