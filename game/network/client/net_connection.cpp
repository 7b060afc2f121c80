/*
 * Stands between the game's requests and the backend client. A request passes through SendOrHold,
 * which sends it at once during a session and otherwise queues it as a closure. BeginSession opens
 * the session after a login and releases the queue; any state but Connected closes it. The
 * functions that repeat a request first enter the error state, so the repeat waits in the queue
 * for the next login.
 */
#include "game/network/client/net_connection.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/device/digest.h"
#include "game/core/log/slog.h"

namespace Game {

bool BackendFailure::IsLineLost() const {
  using enum Backend::ErrorCode;
  return Error.Code == ConnectionError || Error.Code == ServerIsOlder || Error.Code == NotAuthenticated;
}

void NetConnection::SetState(ClientStates state) {
  clientState_ = state;
  // Becoming Connected doesn't open the session; only BeginSession does. Until then requests are
  // held, even though the configuration was accepted.
  if (state != ClientStates::Connected) isInSession_ = false;
}

void NetConnection::EnterErrorState() {
  SetState(ClientStates::Error);
}

void NetConnection::BeginSession(const Backend::Login& login) {
  backendID_ = login.PlayerId;
  entityKey_ = login.Entity;
  isInSession_ = true;
  // The queue is emptied before the loop, so a request that is held anew meanwhile goes into a
  // fresh vector and doesn't disturb the one being walked.
  for (const std::function<void()>& send : std::exchange(heldRequests_, {})) send();
}

void NetConnection::SendOrHold(std::function<void()> send) {
  if (isInSession_) return send();
  heldRequests_.push_back(std::move(send));
}

void NetConnection::StartCloudFunctionRequest(const std::string& nameFunction, Engine::Json parameters,
                                              CloudCallback successCallback, ErrorCallback errorCallback) {
  // Everything is captured by value, because the closure may run long after this call has
  // returned. Only the connection itself must still exist.
  SendOrHold([=, this] { CallCloudFunctionNow({nameFunction, parameters}, successCallback, errorCallback); });
}

Engine::Task<Backend::FunctionResult> NetConnection::AskCloudFunction(const std::string& nameFunction,
                                                                      Engine::Json parameters) {
  return AskCloudFunction({nameFunction, std::move(parameters)});
}

Engine::Task<Backend::FunctionResult> NetConnection::AskCloudFunction(Backend::ExecuteCloudFunction call) {
  Engine::CompletionSource<Backend::FunctionResult> source;
  SendOrHold([=, this] { CallCloudFunctionNow(call, Succeeding(source), Failing(source)); });
  return source.Task();
}

Engine::Task<Backend::FunctionResult> NetConnection::AskCloudFunctionOnce(const std::string& nameFunction,
                                                                          Engine::Json parameters) {
  // The receipt is made once, outside the repeated lambda: each repeat carries the same one, by
  // which the backend can tell it from a new request.
  const Backend::ExecuteCloudFunction call{nameFunction, std::move(parameters), Engine::SecretText(8)};
  return UntilAnswered([=, this] { return AskCloudFunction(call); });
}

void NetConnection::SendUntilAnswered(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                                      ErrorCallback errorCallback) {
  const auto onError = [=, this](const Backend::Error& error) {
    // The callback hears every failure, also those followed by another try, and is called
    // unchecked, so the caller must pass one.
    errorCallback(error);
    if (!BackendFailure(error).IsLineLost() && error.Code != Backend::ErrorCode::InternalError) return;
    // Closes the session first. Otherwise the repeat would go out at once over the same broken
    // line instead of waiting for the login.
    EnterErrorState();
    SendUntilAnswered(call, successCallback, errorCallback);
  };
  SendOrHold([=, this] { CallCloudFunctionNow(call, successCallback, onError); });
}

void NetConnection::CallCloudFunctionNow(const Backend::ExecuteCloudFunction& call, CloudCallback successCallback,
                                         ErrorCallback errorCallback) {
  const std::string nameFunction = call.FunctionName;
  // Must come before onAnswer, which copies the callback and uses it for refusals.
  if (!errorCallback) errorCallback = Logging(nameFunction + ": ");
  const auto onAnswer = [=](const Backend::FunctionResult& result) {
    for (const std::string& line : result.Logs) SLog::Log(LogCat::Backend, "{0}: {1}", nameFunction, line);
    // The call itself went through, but the script failed: the caller hears an error, and
    // successCallback isn't called.
    if (result.ScriptError) return errorCallback({Backend::ErrorCode::FunctionRefused, *result.ScriptError});
    if (successCallback) successCallback(result);
  };
  backend_.Send(call, onAnswer, errorCallback);
}

NetConnection::ErrorCallback NetConnection::Logging(std::string text) {
  return [text = std::move(text)](const Backend::Error& error) { Engine::Log::Error("{0}{1}", text, error.Report()); };
}

}  // namespace Game
