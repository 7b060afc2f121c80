/*
 * Gives requests their closing pause and turns a caught error into a status.
 */
#include "game/profile/operations/operation_tasks.h"

#include "engine/async/waits.h"
#include "engine/base/log.h"

namespace Game {

Engine::Task<> PostTransaction() {
  co_await Engine::RealSeconds{0.05};
}

ResponseStatus StatusOfCaughtError(std::source_location operation) {
  try {
    // Throws the error in flight again to sort it by type; when no error is being handled, this
    // ends the program.
    throw;
  } catch (const Engine::OperationCanceled&) {
    return ResponseStatus::Timeout;
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
    Engine::Log::Error("  at {0}", std::string_view(operation.function_name()));
    return ResponseStatus::Exception;
  }
}

}  // namespace Game
