#pragma once

#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <variant>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {

struct CustomValue {
  uint8_t Code = 0;
  std::vector<uint8_t> Bytes{};
};
// An argument of a remote call, or an element of a state stream.
using NetworkValue =
    std::variant<std::monostate, bool, int32_t, float, std::string, std::vector<std::string>, Vector3, CustomValue>;

// A peer sent other values than those that are read, or fewer.
struct NetworkValueError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Whether what a peer has named is in the world at all: not endless, and not so far out that sums lose their sense.
bool IsPlace(Vector3 point);

// Classes of the game that travel as std::shared_ptr. One that is read back as none makes its call be ignored.
class CustomTypes {
 public:
  template <class T>
  static void Register(uint8_t code, std::function<std::vector<uint8_t>(const std::shared_ptr<T>&)> write,
                       std::function<std::shared_ptr<T>(std::span<const uint8_t>)> read) {
    Add(typeid(T), {code, [write](const Object& object) { return write(std::static_pointer_cast<T>(object)); }, read});
  }

  using Object = std::shared_ptr<void>;
  static CustomValue Write(std::type_index type, const Object& object);
  static Object Read(std::type_index type, const CustomValue& value);

  struct Codec {
    uint8_t code;
    std::function<std::vector<uint8_t>(const Object&)> write;
    std::function<Object(std::span<const uint8_t>)> read;
  };

 private:
  static void Add(std::type_index type, Codec codec);
};

template <class T>
NetworkValue ToNetworkValue(const T& value) {
  if constexpr (std::is_enum_v<T>) {
    return static_cast<int32_t>(value);
  } else if constexpr (requires { typename T::element_type; }) {
    return value ? NetworkValue(CustomTypes::Write(typeid(typename T::element_type), value)) : NetworkValue();
  } else if constexpr (std::is_convertible_v<T, std::string_view>) {
    return std::string(value);
  } else {
    return NetworkValue(std::in_place_type<T>, value);
  }
}

template <class T>
T FromNetworkValue(const NetworkValue& value) {
  if constexpr (std::is_enum_v<T>) {
    return static_cast<T>(FromNetworkValue<int32_t>(value));
  } else if constexpr (requires { typename T::element_type; }) {
    if (std::holds_alternative<std::monostate>(value)) return nullptr;
    using Class = typename T::element_type;
    return std::static_pointer_cast<Class>(CustomTypes::Read(typeid(Class), FromNetworkValue<CustomValue>(value)));
  } else {
    if (!std::holds_alternative<T>(value)) throw NetworkValueError("A value is of another type.");
    return std::get<T>(value);
  }
}

// What the owner of a view tells its copies again and again. They read in the order in which he wrote.
class StateStream {
 public:
  StateStream() = default;
  explicit StateStream(std::vector<NetworkValue> received) : values_(std::move(received)), isWriting_(false) {}

  bool IsWriting() const { return isWriting_; }
  template <class T>
  void Write(const T& value) {
    values_.push_back(ToNetworkValue(value));
  }
  // A value of another type, or none, throws NetworkValueError, which ends this reading.
  template <class T>
  T Read() {
    if (Left() == 0) throw NetworkValueError("There are no more values.");
    return FromNetworkValue<T>(values_[read_++]);
  }
  size_t Left() const { return values_.size() - read_; }
  const std::vector<NetworkValue>& Values() const { return values_; }

 private:
  std::vector<NetworkValue> values_;
  size_t read_ = 0;
  bool isWriting_ = true;
};

}  // namespace Engine
