/*
 * Formats a message about the 3D preview and logs it as verbose inventory output behind one
 * prefix.
 */
#pragma once

#include "engine/base/text.h"
#include "game/core/log/slog.h"

namespace Game {

template <class... Args>
void LogPreview(std::string_view pattern, const Args&... args) {
  SLog::Verbose(LogCat::Inventory, "Menu3D {0}", Engine::Format(pattern, args...));
}

}  // namespace Game
