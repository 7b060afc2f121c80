#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/async/completion_source.h"
#include "engine/online/backend/backend_client.h"

namespace Game {

namespace Backend = Engine::Backend;

// Init and Connecting are never entered. Connected means that the configuration was accepted: the login may be under
// way.
GAME_ENUM(ClientStates, WaitingData, Config, Configuring, Init, Connecting, Connected, Error)

// What an awaited request throws.
struct BackendFailure : std::runtime_error {
  explicit BackendFailure(const Backend::Error& error) : std::runtime_error(error.Report()), Error(error) {}
  bool IsLineLost() const;  // nobody knows whether the request was carried out
  Backend::Error Error;
};

// The line to the backend: its state, who the player is, and the way to ask.
class NetConnection {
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

  // A cloud function that refuses has failed too, with the code FunctionRefused. A failure that nobody hears is logged.
  void StartCloudFunctionRequest(const std::string& nameFunction, Engine::Json parameters,
                                 CloudCallback successCallback = {}, ErrorCallback errorCallback = {});
  Engine::Task<Backend::FunctionResult> AskCloudFunction(const std::string& nameFunction, Engine::Json parameters);
  // For what the backend must carry out exactly once, though the line breaks. Asked again, it answers nothing.
  Engine::Task<Backend::FunctionResult> AskCloudFunctionOnce(const std::string& nameFunction, Engine::Json parameters);
  // For what may be carried out though its answer is lost: asks again once the client has connected anew. The backend
  // must know the request when it hears it twice, as an order by its number.
  template <class Ask>
  std::invoke_result_t<Ask> UntilAnswered(Ask ask) {
    while (true) {
      try {
        co_return co_await ask();
      } catch (const BackendFailure& failure) {
        if (!failure.IsLineLost()) throw;
      }
      EnterErrorState();
    }
  }
  // The same for what nobody waits for, with a receipt of its own; it also outlasts a backend that is out of order.
  void SendUntilAnswered(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                         ErrorCallback errorCallback);

  void EnterErrorState();                          // the client connects anew after its retry interval
  static ErrorCallback Logging(std::string text);  // writes the text and the error's report

  // For who logs in
  const std::string& Title() const { return backend_.Title(); }
  void SetTitle(std::string title) { backend_.SetTitle(std::move(title)); }
  void SetState(ClientStates state);
  void BeginSession(const Backend::Login& login);
  template <class Request>
  void SendNow(const Request& request, Engine::BackendClient::AnswerHandler<Request> onAnswer, ErrorCallback onError) {
    backend_.Send(request, std::move(onAnswer), std::move(onError));
  }
  void CallCloudFunctionNow(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                            ErrorCallback errorCallback);

 private:
  Engine::Task<Backend::FunctionResult> AskCloudFunction(Backend::ExecuteCloudFunction call);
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

  Engine::BackendClient backend_;
  ClientStates clientState_ = ClientStates::WaitingData;
  std::string backendID_;
  Backend::EntityKey entityKey_;
  bool isInSession_ = false;  // the backend takes requests as this player's, in the game's title
  std::vector<std::function<void()>> heldRequests_;
};

}  // namespace Game
