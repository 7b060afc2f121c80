#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/scene/component.h"

namespace Engine {

// A moment of a clip at which the components of the animated object are called.
struct AnimationEvent {
  using Value = std::variant<std::monostate, std::string, bool>;

  float Time = 0;
  std::string Method;
  Value Argument;

  void SendTo(GameObject& object) const;

  using Call = void (*)(Component& any, const Value& argument);
  static void Register(std::string_view method, Call call);
};

// Lets clips call a public method by that name. It takes nothing, a text or a bool.
//
//   static const Engine::AnimationEventReceiver<&Banner::EndNotification> bannerEnd("EndNotification");
template <auto Method>
class AnimationEventReceiver {
 public:
  explicit AnimationEventReceiver(std::string_view name) {
    AnimationEvent::Register(
        name, [](Component& any, const AnimationEvent::Value& argument) { Call(Method, any, argument); });
  }

 private:
  template <class Function, class Receiver>
  static void Call(Function Receiver::*, Component& any, const AnimationEvent::Value& argument) {
    auto* receiver = dynamic_cast<Receiver*>(&any);
    if (!receiver) return;
    if constexpr (std::is_invocable_v<decltype(Method), Receiver&>) {
      std::invoke(Method, *receiver);
    } else if constexpr (std::is_invocable_v<decltype(Method), Receiver&, std::string>) {
      std::invoke(Method, *receiver, std::get<std::string>(argument));
    } else {
      std::invoke(Method, *receiver, std::get<bool>(argument));
    }
  }
};

}  // namespace Engine
