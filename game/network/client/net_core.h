#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/async/completion_source.h"
#include "engine/json/serializer.h"
#include "engine/online/backend/backend_client.h"
#include "engine/scene/component.h"

namespace Game {

namespace Backend = Engine::Backend;

class NetManager;

// Init and Connecting are never entered. Connected means that the configuration was accepted: the login may be under
// way.
GAME_ENUM(ClientStates, WaitingData, Config, Configuring, Init, Connecting, Connected, Error)

// What an awaited request throws.
struct BackendFailure : std::runtime_error {
  explicit BackendFailure(const Backend::Error& error) : std::runtime_error(error.Report()), Error(error) {}
  Backend::Error Error;
};

// Milliseconds as plain digits, with a fraction if there is one: as they stand in records and in the names of rooms.
std::string TimestampText(double milliseconds);

// What all areas of the backend client share: the state of the connection, who the player is, and the way to ask.
class NetCore : public Engine::Component {
 public:
  using ErrorCallback = Engine::BackendClient::ErrorHandler;
  using CloudCallback = std::function<void(const Backend::FunctionResult&)>;

  ClientStates State() const { return clientState_; }
  bool Connected() const { return clientState_ == ClientStates::Connected; }
  // The player has logged in once in this run. It stays so while the client reconnects.
  bool ConnectedToBackend() const { return !backendID_.empty(); }
  const std::string& BackendID() const { return backendID_; }
  const Backend::EntityKey& EntityKey() const { return entityKey_; }

  // Asks the game's title. Before the login, and while the client reconnects, requests are held; then they go in order.
  template <class Request>
  void Send(Request request, Engine::BackendClient::AnswerHandler<Request> onAnswer = {}, ErrorCallback onError = {}) {
    SendOrHold([=, this] { backend_.Send(request, onAnswer, onError); });
  }
  // The same, for work of several steps. Throws BackendFailure.
  template <class Request>
  Engine::Task<typename Request::Answer> Ask(Request request) {
    Engine::CompletionSource<typename Request::Answer> source;
    Send(std::move(request), Succeeding(source), Failing(source));
    return source.Task();
  }

  // A function that refuses has failed too, with the code FunctionRefused. A failure that nobody hears is logged.
  void StartCloudFunctionRequest(const std::string& nameFunction, Engine::Json parameters,
                                 CloudCallback successCallback = {}, ErrorCallback errorCallback = {});
  Engine::Task<Backend::FunctionResult> AskCloudFunction(const std::string& nameFunction, Engine::Json parameters);

  // Objects of the game as the texts that other players' games read. What doesn't fit throws Engine::JsonError.
  template <class T>
  std::string SerializeNetworkObject(const T& object) const {
    return Engine::PrintJson(MakeSerializer()->Write(object));
  }
  template <class T>
  T DeserializeNetworkObject(std::string_view data) const {
    return MakeSerializer()->Read<T>(Engine::ParseJson(data));
  }

  // Hooks that write nothing
  static void SynchLog(std::string_view) {}
  static void SynchWarning(std::string_view) {}

 protected:
  NetManager& Client();  // for what other areas do
  const NetManager& Client() const;
  void EnterErrorState();                          // the client connects anew after its retry interval
  static ErrorCallback Logging(std::string text);  // writes the text and the error's report
  static std::unique_ptr<Engine::Serializer> MakeSerializer();

  // For a call that the backend must carry out exactly once: when it is lost on the way, or its answer is, the client
  // connects anew and sends it again. The call needs a receipt.
  void SendUntilAnswered(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                         ErrorCallback errorCallback);

  // For the connection itself
  void SetState(ClientStates state);
  void BeginSession(const Backend::Login& login);
  void CallCloudFunctionNow(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                            ErrorCallback errorCallback);
  Engine::BackendClient backend_;

 private:
  void SendOrHold(std::function<void()> send);
  template <class T>
  static std::function<void(const T&)> Succeeding(Engine::CompletionSource<T> source) {
    return [source](const T& answer) mutable { source.TrySetResult(answer); };
  }
  template <class T>
  static ErrorCallback Failing(Engine::CompletionSource<T> source) {
    return [source](const Backend::Error& error) mutable {
      source.TrySetError(std::make_exception_ptr(BackendFailure(error)));
    };
  }

  ClientStates clientState_ = ClientStates::WaitingData;
  std::string backendID_;
  Backend::EntityKey entityKey_;
  bool isInSession_ = false;  // the backend takes requests as this player's, in the game's title
  std::vector<std::function<void()>> heldRequests_;
};

}  // namespace Game
