/*
 * Reduces numbers, texts and reflected values to 32-bit sums. Wider numbers are folded in half,
 * while texts and sequences are built up step by step through Combine. FromObject chooses by the
 * value's type at run time: enumerations go by their number, and other types through one shared
 * table, which knows the basic types once it is built and grows by RegisterGenerator.
 */
#include "game/core/reflection/hash_sum.h"

#include <bit>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/base/ordered_map.h"
#include "engine/base/text.h"
#include "engine/reflect/type.h"

namespace Game {

// Beyond 32 bits the numbers wrap around, which only unsigned ones may do.
static uint32_t Combine(uint32_t sum, uint32_t next) {
  return sum * 31 + next;
}

void HashSum::Append(HashSum other) {
  value_ = static_cast<int32_t>(Combine(static_cast<uint32_t>(value_), static_cast<uint32_t>(other.value_)));
}

HashSum HashSum::ComputeHash(uint64_t number) {
  // Numbers below 2^32 keep their value. Different numbers may meet: 0 and the signed 64-bit -1
  // both give 0, as the two halves of -1 are equal.
  return ComputeHash(static_cast<uint32_t>(number) ^ static_cast<uint32_t>(number >> 32));
}
HashSum HashSum::ComputeHash(float number) {
  // 0.0 and -0.0 are equal but differ in their sign bit, so both are given 0 before the bits are
  // read.
  return number == 0 ? HashSum(0) : HashSum(std::bit_cast<int32_t>(number));
}
HashSum HashSum::ComputeHash(double number) {
  return number == 0 ? HashSum(0) : ComputeHash(std::bit_cast<uint64_t>(number));
}

HashSum HashSum::ComputeHash(std::string_view text) {
  uint32_t sum = 0;
  // Starts from 0, not from Default: "ab" gives 97 * 31 + 98 = 3105, and an empty text 0.
  for (const char16_t unit : Engine::ToUtf16(text)) sum = Combine(sum, unit);
  return ComputeHash(sum);
}

namespace {
struct Generators : Engine::OrderedMap<const Engine::Type*, HashSum::Generator> {
  Generators() {
    Know<bool>();
    Know<int32_t>();
    Know<uint32_t>();
    Know<int64_t>();
    Know<uint64_t>();
    Know<float>();
    Know<double>();
    Know<std::string>();
  }
  template <class T>
  void Know() {
    Add(&Engine::TypeOf<T>(), [](const Engine::Value& value) { return HashSum::ComputeHash(*value.As<T>()); });
  }
};
}  // namespace

static Engine::GameStatic<Generators> hashGenerators;

void HashSum::RegisterGenerator(const Engine::Type& type, Generator generator) {
  hashGenerators->Add(&type, std::move(generator));
}
const HashSum::Generator* HashSum::GetGenerator(const Engine::Type& type) {
  return hashGenerators->Find(&type);
}

HashSum HashSum::FromObject(const Engine::Value& object) {
  if (object.IsNone()) throw std::invalid_argument("There is no hash of nothing.");
  const Engine::Type& type = *object.GetType();
  // Comes before the table, so a generator registered for an enumeration is not used here.
  if (type.Kind() == Engine::TypeKind::Enumeration) return ComputeHash(*object.To<int32_t>());
  if (const Generator* generator = GetGenerator(type)) return (*generator)(object);
  throw std::out_of_range("No hash generator was registered for type : " + type.Name());
}

}  // namespace Game
