/*
 * Turns structs and the values nested in them into bytes and back, with a layout that follows from
 * the types at compile time. Encode runs a Writer over the value, and Decode a Reader that has to
 * use up all the bytes. Both choose a branch by type and go down through members and elements
 * until they reach numbers or an overload. Nothing on the wire tells what comes next, so the
 * branches of the two must match. Numbers travel in the byte order of the machine.
 */
#pragma once

#include <cmath>
#include <optional>
#include <variant>

#include "engine/base/binary.h"
#include "engine/base/date.h"
#include "engine/base/ordered_map.h"
#include "engine/base/vectors.h"
#include "engine/json/json.h"

// Plain structs as bytes: their members one after another, without names. Both ends of a line share the structs, so a
// change to one of them asks for a new protocolVersion (line.h).
namespace Engine::Wire {

using Bytes = std::vector<uint8_t>;
using ByteSpan = std::span<const uint8_t>;

// The bytes aren't what they should be.
struct Malformed : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// UTF-8 without a zero character: the only texts that travel.
bool IsSoundText(std::string_view text);

namespace Detail {

// Tells whether a type is made from a template: isA<std::optional<int>, std::optional> is true by
// the specialization below, anything else false.
template <class T, template <class...> class Family>
inline constexpr bool isA = false;
template <template <class...> class Family, class... Arguments>
inline constexpr bool isA<Family<Arguments...>, Family> = true;

// A struct has as many members as it takes pairs of braces.
template <class Struct>
auto MembersOf(Struct& whole) {
  using T = std::remove_const_t<Struct>;
  // The largest number is tried first, because fewer braces than members also make a struct: one
  // of three members would pass the test for two. An empty struct needs its own case, since a
  // structured binding has at least one name. A struct of eleven members passes the test for ten
  // and then doesn't compile.
  if constexpr (std::is_empty_v<T>) {
    return std::tie();
  } else if constexpr (requires { T{{}, {}, {}, {}, {}, {}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e, f, g, h, i, j] = whole;
    return std::tie(a, b, c, d, e, f, g, h, i, j);
  } else if constexpr (requires { T{{}, {}, {}, {}, {}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e, f, g, h, i] = whole;
    return std::tie(a, b, c, d, e, f, g, h, i);
  } else if constexpr (requires { T{{}, {}, {}, {}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e, f, g, h] = whole;
    return std::tie(a, b, c, d, e, f, g, h);
  } else if constexpr (requires { T{{}, {}, {}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e, f, g] = whole;
    return std::tie(a, b, c, d, e, f, g);
  } else if constexpr (requires { T{{}, {}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e, f] = whole;
    return std::tie(a, b, c, d, e, f);
  } else if constexpr (requires { T{{}, {}, {}, {}, {}}; }) {
    auto& [a, b, c, d, e] = whole;
    return std::tie(a, b, c, d, e);
  } else if constexpr (requires { T{{}, {}, {}, {}}; }) {
    auto& [a, b, c, d] = whole;
    return std::tie(a, b, c, d);
  } else if constexpr (requires { T{{}, {}, {}}; }) {
    auto& [a, b, c] = whole;
    return std::tie(a, b, c);
  } else if constexpr (requires { T{{}, {}}; }) {
    auto& [a, b] = whole;
    return std::tie(a, b);
  } else {
    auto& [a] = whole;
    return std::tie(a);
  }
}

class Writer {
 public:
  Bytes Take() { return std::move(bytes_); }

  void Write(const std::string& text);  // what isn't sound in it becomes U+FFFD
  void Write(const Bytes& bytes);
  void Write(const Json& json);
  // The reader takes an int64_t, so the count has to be as wide.
  void Write(const DateTime& date) { Write(date.time_since_epoch().count()); }
  void Write(const Vector3& vector) { WriteAll(vector.x, vector.y, vector.z); }
  void Write(const Quaternion& rotation) { WriteAll(rotation.x, rotation.y, rotation.z, rotation.w); }

  template <class T>
  void Write(const T& value) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
      Append(&value, sizeof(T));
    } else if constexpr (isA<T, std::optional>) {
      // One byte tells whether a value follows: an optional int32_t takes five bytes when it is
      // set and one when it isn't.
      Write(value.has_value());
      if (value) Write(*value);
    } else if constexpr (isA<T, std::variant>) {
      // The place in the variant is all that names the type, so reordering the alternatives
      // changes the format. The third one travels as 2.
      Write(static_cast<uint8_t>(value.index()));
      std::visit([this](const auto& held) { this->Write(held); }, value);
    } else if constexpr (isA<T, std::pair>) {
      WriteAll(value.first, value.second);
    } else if constexpr (requires { value.begin(); }) {
      // Two int32_t take 4 + 2 * 4 = 12 bytes. Strings and Bytes have begin() too, but their
      // overloads are no templates and go first.
      Write(static_cast<uint32_t>(value.size()));
      for (const auto& element : value) Write(element);
    } else {
      std::apply([this](const auto&... members) { this->WriteAll(members...); }, MembersOf(value));
    }
  }

 private:
  void WriteAll(const auto&... values) { (Write(values), ...); }
  void Append(const void* bytes, size_t count);

  Bytes bytes_;
};

class Reader {
 public:
  explicit Reader(ByteSpan bytes) : left_(bytes) {}
  void ExpectEnd() const;

  // Any byte but 0 is true. Copied straight into a bool, a byte such as 2 would make an invalid
  // one.
  void Read(bool& flag) { flag = Next<uint8_t>() != 0; }
  void Read(float& number);  // only a finite one
  void Read(std::string& text);
  void Read(Bytes& bytes);
  void Read(Json& json);
  void Read(DateTime& date);
  void Read(Vector3& vector) { ReadAll(vector.x, vector.y, vector.z); }
  void Read(Quaternion& rotation) { ReadAll(rotation.x, rotation.y, rotation.z, rotation.w); }

  template <class T>
  void Read(T& value) {
    if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      std::memcpy(&value, Take(sizeof(T)).data(), sizeof(T));
    } else if constexpr (isA<T, std::optional>) {
      // A 0 assigns nothing, so a member of this type has to start out empty.
      if (Next<bool>()) value = Next<typename T::value_type>();
    } else if constexpr (isA<T, std::variant>) {
      ReadAlternative(value, Next<uint8_t>());
    } else if constexpr (isA<T, std::vector>) {
      for (size_t left = NextCount(); left > 0; --left) Read(value.emplace_back());
    } else if constexpr (requires { typename T::mapped_type; }) {
      for (size_t left = NextCount(); left > 0; --left) {
        // The key gets a statement of its own, because the order in which the arguments of one
        // call are evaluated isn't fixed.
        const auto key = Next<typename T::key_type>();
        value.Set(key, Next<typename T::mapped_type>());
      }
    } else {
      std::apply([this](auto&... members) { this->ReadAll(members...); }, MembersOf(value));
    }
  }

  template <class T>
  T Next() {
    T value{};
    Read(value);
    return value;
  }

 private:
  void ReadAll(auto&... values) { (Read(values), ...); }

  // Gets from a number known at run time to a type, by trying one alternative after another. With
  // eight of them, 2 steps over the indexes 0 and 1 and fills the third; 9 gets to index 8, which
  // is past the last, and throws.
  template <size_t index = 0, class Variant>
  void ReadAlternative(Variant& value, size_t wanted) {
    if constexpr (index == std::variant_size_v<Variant>) {
      throw Malformed("There is no such kind of message or value.");
    } else if (index == wanted) {
      Read(value.template emplace<index>());
    } else {
      ReadAlternative<index + 1>(value, wanted);
    }
  }

  size_t NextCount();
  ByteSpan Take(size_t count);

  ByteSpan left_;
  size_t elementsLeft_ = 100'000;  // of all lists together: an element takes more memory than bytes on the wire
};

}  // namespace Detail

template <class T>
Bytes Encode(const T& value) {
  Detail::Writer writer;
  writer.Write(value);
  return writer.Take();
}

// The bytes may come from anybody. Throws Malformed.
template <class T>
T Decode(ByteSpan bytes) {
  Detail::Reader reader(bytes);
  T value = reader.Next<T>();
  // Bytes left over mean that the sender wrote something else than a T.
  reader.ExpectEnd();
  return value;
}

}  // namespace Engine::Wire
