#pragma once

#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/json/json.h"

namespace Server {

inline constexpr size_t longestName = 128;  // bytes, in documents and in requests

// A token of JSON that may be anything. Asking it for what it isn't throws an Engine::JsonError that names the place:
// "catalogue.json: Items[3].ItemId: a text is expected".
class CheckedJson {
 public:
  CheckedJson(const Engine::Json& token, std::string source) : token_(&token), place_(std::move(source) + ":") {}

  const Engine::Json& Token() const { return *token_; }
  explicit operator bool() const { return !token_->is_null(); }
  CheckedJson operator[](const std::string& key) const;  // a missing member is null

  std::string Text() const;
  std::string Name() const;  // a text that is neither empty nor long
  bool Flag() const;
  int32_t Integer(int32_t least = INT32_MIN, int32_t most = INT32_MAX) const;
  Engine::DateTime Date() const;
  std::string TextOr(std::string otherwise) const { return *this ? Text() : otherwise; }
  // Null has neither elements nor members.
  std::vector<CheckedJson> Elements() const;
  std::vector<std::pair<std::string, CheckedJson>> Members() const;

  [[noreturn]] void Refuse(const std::string& reason) const;

 private:
  CheckedJson Below(const Engine::Json& token, const std::string& step) const;

  const Engine::Json* token_;
  std::string place_;
};

}  // namespace Server
