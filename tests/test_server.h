#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/online/backend/backend_client.h"
#include "engine/online/backend/envelopes.h"
#include "engine/online/line/authentication.h"

namespace Server {
class GameServer;
struct Call;
}  // namespace Server

// The real server for a test: inside the process, without threads or sockets, with an empty database in memory. Every
// client that opens a line while it lives reaches it, and has its answer with the next frame. Make it before the game.
//
// A request is named by its operation ("StartPurchase"), a cloud function by its own name ("getConfig").
class TestServer {
 public:
  static constexpr const char* configurationTitle = "Configuration";
  static constexpr const char* gameTitle = "Rovazoda";

  TestServer();  // with the documents of content/server
  ~TestServer();

  // Replaces or edits a document, by its file's name without ".json": "configuration", "catalogue", "stores", ...
  void Change(const std::string& document, const std::function<void(Engine::Json&)>& edit);
  void AllowCheats();
  // A file below the configuration's "webserver"; none takes it away.
  void Publish(const std::string& path, std::optional<std::string> content);

  // To fail, swallow or answer so holds for the next `times` requests of that name.
  void Fail(const std::string& name, int times = 1,
            Engine::Backend::ErrorCode code = Engine::Backend::ErrorCode::InternalError);  // not carried out
  void Swallow(const std::string& name, int times = 1);  // carried out, never answered: the client times out
  void AnswerWith(const std::string& function, Engine::Backend::FunctionResult result,
                  int times = 1);  // not carried out
  // From now on such requests are carried out, but their answers wait.
  void Hold(const std::string& name);
  void ReleaseOne(const std::string& name, size_t which = 0);  // of those that wait, the oldest being 0
  void Release(const std::string& name);                       // all of them, and holds no more

  void BreakLines(Engine::OnlineService service);
  void SetReachable(bool reachable);  // false breaks all lines, and every new one; true is for a new game, too

  // What the game has asked; what a TestPlayer asks isn't among it.
  struct Asked {
    std::string Name;
    Engine::Backend::RequestEnvelope Envelope;
    Engine::Json Arguments;  // of a cloud function
  };
  const std::vector<Asked>& Requests() const;
  std::vector<std::string> RequestNames() const;
  int Count(const std::string& name) const;
  void ForgetRequests();
  template <class Request>
  std::vector<Request> All() const {
    std::vector<Request> all;
    for (const Asked& asked : Requests()) {
      if (asked.Envelope.Operation == Request::name) {
        all.push_back(Engine::Wire::Decode<Request>(asked.Envelope.Request));
      }
    }
    return all;
  }

  const std::shared_ptr<Server::GameServer>& Real();

 private:
  class Link;
  std::shared_ptr<Link> link_;
};

// A player who is logged in to the game title and has his answers at once, past whatever the test does to the game's.
// With the game's own DeviceFacts::Get().UniqueIdentifier he is the game's player: for arranging and for checking.
class TestPlayer {
 public:
  // What Ask throws.
  struct Refusal : std::runtime_error {
    explicit Refusal(const Engine::Backend::Error& error) : std::runtime_error(error.Report()), Code(error.Code) {}
    Engine::Backend::ErrorCode Code;
  };

  TestPlayer(TestServer& server, const std::string& deviceId) : TestPlayer(server.Real(), deviceId) {}
  TestPlayer(std::shared_ptr<Server::GameServer> server, const std::string& deviceId);

  const std::string& Id() const { return login_.PlayerId; }
  Engine::AuthenticationValues Authentication();  // for a RoomClient or a ChatClient of his own

  template <class Request>
  typename Request::Answer Ask(const Request& request) {
    return Engine::Wire::Decode<typename Request::Answer>(Ask(Request::name, Engine::Wire::Encode(request)));
  }
  Engine::Backend::FunctionResult Call(const std::string& function, Engine::Json arguments = {});

  int Balance(const std::string& currency);
  void SetBalance(const std::string& currency, int amount);
  std::string Grant(const std::string& catalogItemId, int uses = 1);  // as an operator's gift; answers the instance id

 private:
  Engine::Wire::Bytes Ask(std::string_view operation, Engine::Wire::Bytes request);

  void Arrange(const std::function<void(Server::Call&)>& work);

  std::shared_ptr<Server::GameServer> server_;
  std::unique_ptr<Engine::ILine> line_;
  Engine::Backend::Login login_;
};
