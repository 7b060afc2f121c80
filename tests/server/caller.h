/*
 * Plays a remote client against a server in the same process: Send hands bytes straight to a
 * session, and what the server says in return gathers in an outbox, which Ask empties to find its
 * answer. Each request carries the current Ticket, so LogIn goes before requests that need a
 * player.
 */
#pragma once

#include "engine/online/backend/envelopes.h"
#include "engine/online/backend/requests.h"
#include "engine/online/line/authentication.h"
#include "engine/online/line/wire.h"
#include "server/host/game_server.h"
#include "test_server.h"

namespace Server {

// One who speaks from another machine, on one line.
class Caller {
 public:
  Caller(const std::shared_ptr<GameServer>& server, const std::string& address,
         Engine::OnlineService service = Engine::OnlineService::Backend)
      : outbox_(std::make_shared<Engine::Outbox>(
            1 << 20, std::make_shared<Engine::MemoryBudget>(1 << 20, Engine::MemoryBudget::OfProcess(), address))),
        session_(server->Open(service, outbox_, "")) {}

  // False when that has cost him his line.
  bool Send(const Engine::Wire::Bytes& message) {
    // An exception closes the outbox with its text, so the caller meets it as a lost line, and
    // later messages are dropped without a word.
    try {
      if (!outbox_->IsClosed()) session_->Receive(message);
    } catch (const std::exception& error) {
      outbox_->Close(error.what());
    }
    return !outbox_->IsClosed();
  }

  template <class Request>
  Engine::Backend::AnswerEnvelope Ask(const Request& request) {
    Send(Engine::Wire::Encode(Engine::Backend::RequestEnvelope{
        1, TestServer::gameTitle, Ticket, std::string(Request::name), Engine::Wire::Encode(request)}));
    // The outbox is read as soon as Send returns. Only the first message is decoded, the rest are
    // discarded, and silence counts as a ConnectionError.
    const auto arrived = outbox_->TakeMessages().Messages;
    const Engine::Backend::Error cut{Engine::Backend::ErrorCode::ConnectionError, ""};
    return arrived.empty() ? Engine::Backend::AnswerEnvelope{.Error = cut}
                           : Engine::Wire::Decode<Engine::Backend::AnswerEnvelope>(arrived.front());
  }
  Engine::Backend::ErrorCode LogIn(const std::string& device) {
    const auto answer = Ask(Engine::Backend::LoginWithCustomId{device});
    // An empty answer leaves the former Ticket in place.
    if (!answer.Answer.empty()) Ticket = Engine::Wire::Decode<Engine::Backend::Login>(answer.Answer).Ticket;
    return answer.Error.Code;
  }

  std::string Ticket;

 private:
  // Declared before session_, because members are initialised in this order and Open is given the
  // outbox.
  std::shared_ptr<Engine::Outbox> outbox_;
  std::shared_ptr<ISession> session_;
};

}  // namespace Server
