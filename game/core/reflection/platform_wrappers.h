#pragma once

#include <iostream>
#include <memory>
#include <regex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/value.h"

// Small services of the platform under the names by which tools know them.
// Waiting: for programmers.
namespace Game::MoreReflection {

int32_t ToInt32(const Engine::Value& value);  // 0 for none; throws when it is no number, or doesn't fit

// Whatever the case of the letters.
bool Equals(std::string_view instance, std::string_view other);
int LastIndexOf(std::string_view instance, std::string_view part);  // in 16-bit units; -1 when it isn't there

std::vector<std::string> CloneStringList(const std::vector<std::string>& instance);
std::regex CreateRegexNewInstance(const std::string& pattern);  // that is quick to use, and slow to make

// Reads and writes in blocks of that size. What it holds back is written by flush(), or when it goes.
std::unique_ptr<std::iostream> BufferStream(std::ios& stream, size_t bufferSize = 4096);

}  // namespace Game::MoreReflection
