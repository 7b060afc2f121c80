#pragma once

#include <initializer_list>
#include <source_location>
#include <string>

#include "game/core/log/log_category.h"
#include "game/core/log/pretty_print.h"

namespace Engine {
class Component;
}

namespace Game {

// While one lives, nothing below a warning is written.
class SLogMuteHelper {
 public:
  SLogMuteHelper();
  SLogMuteHelper(const SLogMuteHelper&) = delete;
  ~SLogMuteHelper();
};

// Whose method is followed: an object, or the typeid of a class for its static methods.
class TraceOwner {
 public:
  template <class T>
  TraceOwner(const T& object) : type_(typeid(object)) {
    if constexpr (std::convertible_to<const T*, const Engine::Component*>) component_ = &object;
  }
  TraceOwner(const std::type_info& type) : type_(type) {}

  const std::type_info& Type() const { return type_; }
  const Engine::Component* Component() const { return component_; }

 private:
  const std::type_info& type_;
  const Engine::Component* component_ = nullptr;
};

struct TraceParameter {
  std::string text;
  template <class V>
  TraceParameter(const V& value) : text(PrettyPrint(value)) {}
};
using TraceParameters = std::initializer_list<TraceParameter>;

// Follows one call of a method, from where it stands to the method's end.
class SLogTraceHelper {
 public:
  SLogTraceHelper(LogCat category, std::string message);
  SLogTraceHelper(const SLogTraceHelper&) = delete;
  ~SLogTraceHelper();

  const LogCat traceCategory;
  const std::string traceMessage;
};

}  // namespace Game
