#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// What a redirection has to say beyond the name of its menu. Screens that need more derive from it.
struct PushParam {
  std::vector<std::string> RedirectParams = {};
};

// Whatever a menu is opened with: a record, a plain value, a component or nothing. The menu asks for what it knows,
// and ignores the rest. Copies share the one record.
//
//   Menus().Push(UIManager::ChapterPopup, ChapterPopupData{.title = title});
//   if (const auto* data = param.As<ChapterPopupData>()) Show(*data);
class MenuArgument {
 public:
  MenuArgument() = default;
  MenuArgument(Engine::Component* component) : component_(component) {}
  template <class T>
    requires(!std::is_pointer_v<T> && !std::is_null_pointer_v<T>)
  MenuArgument(T value) : held_(std::make_shared<Holder<Record<T>>>(Record<T>{std::move(value)})) {}

  // None unless it is of that type or of one derived from it, or when the component is gone.
  template <class T>
  T* As() const {
    if constexpr (std::derived_from<T, Engine::Component>) {
      return dynamic_cast<T*>(component_.Get());
    } else if constexpr (std::is_class_v<T>) {
      return dynamic_cast<T*>(held_.get());
    } else {
      auto* box = As<Box<T>>();
      return box ? &box->Value : nullptr;
    }
  }

  // What a redirection names beyond its menu, as "Sawpit" in "BuildingMenu_Sawpit"; else none.
  const std::string* RedirectedTo() const {
    const auto* redirection = As<PushParam>();
    return redirection && !redirection->RedirectParams.empty() ? &redirection->RedirectParams.front() : nullptr;
  }

 private:
  struct Held {
    virtual ~Held() = default;
  };
  // Deriving from the record lets a cast find its bases, while records stay plain structs.
  template <class T>
  struct Holder final : Held, T {
    explicit Holder(T record) : T(std::move(record)) {}
  };
  template <class T>
  struct Box {
    T Value;
  };
  template <class T>
  using Record = std::conditional_t<std::is_class_v<T>, T, Box<T>>;

  std::shared_ptr<Held> held_;
  Engine::Ref<Engine::Component> component_;
};

}  // namespace Game
