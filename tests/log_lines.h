#pragma once

#include <string>
#include <vector>

#include "engine/base/log.h"

// Keeps what reaches the engine's log while it lives.
struct LogLines : Engine::Referable {
  std::vector<std::string> lines;

  LogLines() { Engine::Log::Written().Subscribe<&LogLines::Hear>(*this); }
  void Hear(Engine::LogLevel, const std::string& text) { lines.push_back(text); }
};
