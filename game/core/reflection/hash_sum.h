#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string_view>

#include "engine/reflect/value.h"

namespace Game {

// A hash that is the same in every run and on every device, so that it may name things for good.
class HashSum {
 public:
  using Generator = std::function<HashSum(const Engine::Value&)>;

  static const HashSum Default;  // where the hash of a sequence begins

  explicit constexpr HashSum(int32_t value) : value_(value) {}
  int32_t Value() const { return value_; }
  friend bool operator==(HashSum, HashSum) = default;

  void Append(HashSum other);

  static HashSum ComputeHash(std::same_as<bool> auto flag) { return HashSum(flag ? 1 : 0); }
  static HashSum ComputeHash(int32_t number) { return HashSum(number); }
  static HashSum ComputeHash(uint32_t number) { return HashSum(static_cast<int32_t>(number)); }
  static HashSum ComputeHash(int64_t number) { return ComputeHash(static_cast<uint64_t>(number)); }
  static HashSum ComputeHash(uint64_t number);
  static HashSum ComputeHash(float number);
  static HashSum ComputeHash(double number);
  static HashSum ComputeHash(std::string_view text);

  // Values of any type, as long as somebody registered how to hash it. Numbers, flags and texts are known from the
  // beginning, and enumerations count as their numbers. Refuses a second generator for a type, and a value without one.
  static void RegisterGenerator(const Engine::Type& type, Generator generator);
  static const Generator* GetGenerator(const Engine::Type& type);  // none when there is none
  static HashSum FromObject(const Engine::Value& object);

  // Of all elements in their order.
  template <class Objects, class Generate = HashSum (*)(const Engine::Value&)>
  static HashSum FromEnumerable(const Objects& objects, Generate generate = &FromObject) {
    HashSum sum = Default;
    for (const auto& object : objects) sum.Append(generate(object));
    return sum;
  }
  template <class... Objects>
  static HashSum FromObjects(const Objects&... objects) {
    return FromEnumerable(std::initializer_list<Engine::Value>{objects...});
  }

 private:
  int32_t value_;
};

inline constexpr HashSum HashSum::Default(17);

}  // namespace Game
