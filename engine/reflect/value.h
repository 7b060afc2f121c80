#pragma once

#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace Engine {

class Type;
template <class T>
const Type& TypeOf();

// A value of any type that knows what it is: a number, a flag, a text, an enumeration, a shared object.
class Value {
 public:
  Value() = default;
  template <class T>
    requires(!std::is_same_v<std::remove_cvref_t<T>, Value>)
  Value(T&& value)
      : type_(&TypeOf<std::decay_t<T>>()), held_(std::make_shared<std::decay_t<T>>(std::forward<T>(value))) {}
  Value(const char* text) : Value(std::string(text)) {}

  bool IsNone() const { return type_ == nullptr; }
  const Type* GetType() const { return type_; }
  const void* Address() const { return held_.get(); }

  // The value when it is exactly of that type, else none.
  template <class T>
  const T* As() const {
    return type_ == &TypeOf<T>() ? static_cast<const T*>(held_.get()) : nullptr;
  }

  // Puts the value into something of the given type; numbers, flags, texts and names of enumeration members become
  // each other. False, and nothing changed, when it can't be that.
  bool ConvertTo(const Type& type, void* target) const;
  template <class T>
  std::optional<T> To() const {
    T target{};
    if (!ConvertTo(TypeOf<T>(), &target)) return std::nullopt;
    return target;
  }

  // "null" for none. A friend, so that nothing else turns into a Value on its way to a text.
  friend std::string ToText(const Value& value);

 private:
  const Type* type_ = nullptr;
  std::shared_ptr<const void> held_;
};

}  // namespace Engine
