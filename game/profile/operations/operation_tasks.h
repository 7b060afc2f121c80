// What the operations of the profile and of its buildings have in common. See docs/profile.md.
#pragma once

#include <source_location>

#include "engine/async/task.h"
#include "game/profile/operations/responses.h"

namespace Game {

// The short pause that a request makes after its change. Nothing calls it off.
Engine::Task<> PostTransaction();

// What a request does with its validation, which it answers: if that allows the change, it is made before this returns
// (so `apply` may hold references), and the pause follows.
template <class Apply>
Engine::Task<ResponseStatus> ApplyIfValid(ResponseStatus validation, Apply apply) {
  if (validation == ResponseStatus::Success) {
    apply();
    co_await PostTransaction();
  }
  co_return validation;
}

// To be called where the error of a request is being caught: Timeout for a cancellation, else Exception and two lines
// in the log.
ResponseStatus StatusOfCaughtError(std::source_location operation);

// A task that answers what its request does. An error of the request becomes a status. When the caller's token has
// been cancelled meanwhile, the task ends cancelled, although the change was made.
template <class Response>
Engine::Task<Response> PassThroughTask(Engine::CancellationToken token, Engine::Task<Response> request,
                                       std::source_location operation = std::source_location::current()) {
  Response response;
  try {
    response = co_await request;
  } catch (...) {
    response.Status = StatusOfCaughtError(operation);
  }
  token.ThrowIfCancelled();
  co_return response;
}

// The same, but a refused validation is answered at once. Otherwise `startRequest` is called before this returns, so
// it may hold references. Of the request's response, what a `Response` has room for is kept.
template <class Response = ServerResponse, class StartRequest>
Engine::Task<Response> ValidatingTask(Engine::CancellationToken token, ResponseStatus validation,
                                      StartRequest startRequest,
                                      std::source_location operation = std::source_location::current()) {
  Response response;
  response.Status = validation;
  // NOLINTNEXTLINE(cppcoreguidelines-slicing): the rest is not wanted
  if (validation == ResponseStatus::Success) response = co_await PassThroughTask(token, startRequest(), operation);
  co_return response;
}

}  // namespace Game
