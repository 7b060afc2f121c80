#pragma once

#include <initializer_list>
#include <string>

#include "engine/json/json.h"

namespace Engine {

// A part of a graph's file that knows where it stands, so that every error can say it.
class GraphToken {
 public:
  GraphToken(const Json& json, std::string place) : json_(json), place_(std::move(place)) {}

  const Json& Content() const { return json_; }
  bool Has(const char* key) const { return json_.contains(key); }
  GraphToken operator[](const std::string& key) const;  // must be there
  GraphToken operator[](size_t place) const;
  std::string Text() const;
  size_t Size() const;  // of a list

  void AllowOnly(std::initializer_list<std::string_view> keys) const;
  [[noreturn]] void Refuse(std::string_view problem) const;

 private:
  const Json& json_;
  std::string place_;  // "states.Greet.do.sequence[1]"
};

}  // namespace Engine
