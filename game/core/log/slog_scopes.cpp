/*
 * Ties muting and call tracing to the lifetime of local objects. A mute helper raises the shared
 * mute count and lowers it again, so nested mutes end with the outermost one. A trace helper
 * writes its message at the start and once more with " ended" when its scope is left, also by an
 * exception.
 */
#include "game/core/log/slog_scopes.h"

#include "engine/scene/game_object.h"
#include "game/core/log/slog.h"
#include "game/core/log/slog_internals.h"

namespace Game {

SLogMuteHelper::SLogMuteHelper() {
  SLog::Internals::BeginMute();
}
SLogMuteHelper::~SLogMuteHelper() {
  SLog::Internals::EndMute();
}

SLogTraceHelper::SLogTraceHelper(LogCat category, std::string message)
    : traceCategory(category), traceMessage(std::move(message)) {
  SLog::Trace(traceCategory, traceMessage);
}
SLogTraceHelper::~SLogTraceHelper() {
  // The check spares other builds the joining of a text that Trace would drop.
  if constexpr (SLog::isWriting) SLog::Trace(traceCategory, traceMessage + " ended");
}

static std::string TraceMessage(const TraceOwner& owner, TraceParameters parameters,
                                const std::source_location& caller) {
  // The caller's location comes from a default argument, so it names the traced method. Without
  // colours, a call with two values reads like "Loader.Load(3, 5)".
  std::string text = SLog::P(owner.Type()) + "." + SLog::P(Engine::MemberName(caller));
  if (parameters.size() == 0) return text;
  std::vector<std::string> values;
  for (const TraceParameter& parameter : parameters) values.push_back(parameter.text);
  text += "(" + Engine::Join(values, ", ") + ")";
  if (owner.Component()) text += " on " + ToText(owner.Component()->Object());
  return text;
}

SLogTraceHelper SLog::ScopeTrace(LogCat category, const TraceOwner& owner, TraceParameters parameters,
                                 std::source_location caller) {
  // The helper can't be copied. It is built directly in the caller's variable, so start and end
  // are each written once.
  return SLogTraceHelper(category, TraceMessage(owner, parameters, caller));
}

void SLog::TraceCall(LogCat category, const TraceOwner& owner, TraceParameters parameters,
                     std::source_location caller) {
  if constexpr (isWriting) Trace(category, TraceMessage(owner, parameters, caller));
}

}  // namespace Game
