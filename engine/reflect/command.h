#pragma once

#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/reflect/type.h"

namespace Engine {

struct CommandParameter {
  std::string_view name;
  std::vector<std::string> (*suggestions)() = nullptr;  // what testers may want to give
};

// A function that testers call by its name in the debug console. Whoever has some hands out a list of them:
//
//   static const Engine::Command commands[] = {
//       Engine::CommandFor<&SkipTime>("SkipTime", "skip current time", {{"unit", &TimeUnits}, {"amount"}})};
struct Command {
  std::string_view name;
  std::string_view description;
  std::vector<CommandParameter> parameters;
  // Calls the function. False, and it isn't called, when the texts are not what its parameters take.
  bool (*run)(std::span<const std::string> arguments);
};

namespace Detail {
template <auto Function, class Signature = decltype(Function)>
struct CommandCall;
template <auto Function, class... Parameters>
struct CommandCall<Function, void (*)(Parameters...)> {
  static bool Run(std::span<const std::string> arguments) {
    if (arguments.size() != sizeof...(Parameters)) return false;
    std::tuple<std::remove_cvref_t<Parameters>...> values;
    const bool areConverted = std::apply(
        [argument = arguments.begin()](auto&... value) mutable {
          return (Value(*argument++).ConvertTo(TypeOf<std::remove_reference_t<decltype(value)>>(), &value) && ...);
        },
        values);
    if (areConverted) std::apply(Function, std::move(values));
    return areConverted;
  }
};
}  // namespace Detail

template <auto Function>
Command CommandFor(std::string_view name, std::string_view description, std::vector<CommandParameter> parameters) {
  return {name, description, std::move(parameters), &Detail::CommandCall<Function>::Run};
}

}  // namespace Engine
