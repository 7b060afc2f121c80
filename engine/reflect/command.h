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
  const Type* type = nullptr;                           // CommandFor takes it from the function
};

// A function that testers call by its name in the debug console. Whoever has some hands out a list of them:
//
//   static const Engine::Command commands[] = {
//       Engine::CommandFor<&SkipTime>("SkipTime", "skip current time", {{"unit", &TimeUnits}, {"amount"}}),
//       Engine::CommandFor<&ClearInbox>("ClearInbox")};
struct Command {
  std::string_view name;
  std::string_view description;
  std::vector<CommandParameter> parameters;
  // Calls the function, whose errors reach the caller. False, and it isn't called, when the texts are not what its
  // parameters take.
  bool (*run)(std::span<const std::string> arguments);
};

namespace Detail {
template <auto Function, class Signature = decltype(Function)>
struct CommandCall;
template <auto Function, class... Parameters>
struct CommandCall<Function, void (*)(Parameters...)> {
  static constexpr size_t ParameterCount = sizeof...(Parameters);

  static std::vector<CommandParameter> WithTypes(std::vector<CommandParameter> parameters) {
    size_t place = 0;
    ((parameters[place++].type = &TypeOf<std::remove_cvref_t<Parameters>>()), ...);
    return parameters;
  }

  static bool Run(std::span<const std::string> arguments) {
    if (arguments.size() != ParameterCount) return false;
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

template <auto Function, size_t Count>
Command CommandFor(std::string_view name, std::string_view description, const CommandParameter (&parameters)[Count]) {
  using Call = Detail::CommandCall<Function>;
  static_assert(Count == Call::ParameterCount, "The console shows a name for each parameter of the function");
  return {name, description, Call::WithTypes({std::begin(parameters), std::end(parameters)}), &Call::Run};
}
template <auto Function>
Command CommandFor(std::string_view name, std::string_view description = {}) {
  using Call = Detail::CommandCall<Function>;
  static_assert(Call::ParameterCount == 0, "The console shows a name for each parameter of the function");
  return {name, description, {}, &Call::Run};
}

}  // namespace Engine
