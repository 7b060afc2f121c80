/*
 * Sets up the backend, the rooms and the chat, and opens sessions with whichever of them a line
 * asks for. Rooms and chat don't look up tickets themselves: they check a greeting's token in a
 * transaction of the backend. HasThreads in the storage settings chooses between the system's
 * clocks and those of the frames.
 */
#include "server/host/game_server.h"

#include "engine/scene/frame_loop.h"
#include "server/backend/backend_service.h"
#include "server/backend/tickets.h"
#include "server/host/lasting_clock.h"
#include "server/realtime/chat_service.h"
#include "server/realtime/room_service.h"

namespace Server {

// Doesn't jump when the system's date is set, so spans of time stay right.
static double SteadySeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

static TokenCheck CheckBy(BackendService& backend, std::string Documents::* application) {
  return [&backend, application](const Engine::Greeting& greeting, std::function<void(bool)> answer) {
    // Holds copies of its own, because the transaction may run after the greeting has gone.
    const auto check = [greeting, application](Call& call) {
      const auto ticket = Ticket::Find(call.Database, greeting.Authentication.Token, Ticket::Purpose::Realtime);
      const bool isValid = ticket && ticket->Player == greeting.Authentication.UserName && call.Now < ticket->End &&
                           ticket->Title == call.Documents.GameTitle &&
                           greeting.ApplicationId == call.Documents.*application;
      if (!isValid) throw Refusal(ErrorCode::NotAuthenticated, "The token isn't valid.");
    };
    // Whatever goes wrong in the transaction, a bad ticket or a failing database, ends as false.
    backend.Transact(check, [answer = std::move(answer)](std::exception_ptr error) { answer(!error); });
  };
}

GameServer::GameServer(const DocumentFiles& documents, StorageSettings storage, Clock clock) {
  if (!clock) clock = storage.HasThreads ? &SystemTime : &Engine::DeviceClock::Utc;
  const SecondsClock seconds = storage.HasThreads ? &SteadySeconds : &Engine::Time::UnscaledNow;
  // Comes first, as the two checks below keep a reference to it. HasThreads is read above, before
  // the storage is moved away.
  backend_ =
      std::make_unique<BackendService>(std::move(storage), std::make_shared<Documents>(documents), clock, seconds);
  rooms_ = std::make_unique<RoomService>(CheckBy(*backend_, &Documents::RoomApplication), seconds);
  chat_ = std::make_unique<ChatService>(CheckBy(*backend_, &Documents::ChatApplication), seconds);
}

// Stands here because the header only declares the services, and unique_ptr needs their full types
// to delete them.
GameServer::~GameServer() = default;

std::shared_ptr<ISession> GameServer::Open(Engine::OnlineService service, std::shared_ptr<Engine::Outbox> outbox,
                                           std::string filesAddress) {
  if (service == Engine::OnlineService::Rooms) return rooms_->Open(std::move(outbox));
  if (service == Engine::OnlineService::Chat) return chat_->Open(std::move(outbox));
  return backend_->Open(std::move(outbox), std::move(filesAddress));
}

std::shared_ptr<ISession> GameServer::OpenForOlderGame(std::shared_ptr<Engine::Outbox> outbox,
                                                       std::string filesAddress) {
  return backend_->Open(std::move(outbox), std::move(filesAddress), /*isForOlderGame=*/true);
}

std::optional<std::string> GameServer::FindFile(const std::string& path, const std::string& filesAddress) {
  return backend_->Documents()->Published.Find(path, filesAddress);
}

}  // namespace Server
