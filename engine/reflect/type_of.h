// The types that TypeOf knows. Included by type.h.
#pragma once

#include <cmath>

#include "engine/base/text.h"
#include "engine/reflect/value.h"

namespace Engine {

// The description of a class by its type, wherever it was registered; none when it isn't described.
const Class* FindClass(const std::type_info& info);

namespace Detail {

// Gives a Kind, such as Type or ListType, the operations that need the real C++ type. What T can't
// do is left out at compile time, so a type that can't be copied still gets a description.
template <class T, class Kind>
class TypeBase : public Kind {
 public:
  explicit TypeBase(const std::type_info& info = typeid(T)) : Kind(info) {}
  std::shared_ptr<void> Make() const override {
    if constexpr (std::default_initializable<T>) {
      return std::make_shared<T>();
    } else {
      // Null tells the caller that T can't be made without arguments.
      return nullptr;
    }
  }
  void Assign(void* target, const void* source) const override {
    // For a T that can't be assigned, this does nothing and doesn't report it.
    if constexpr (std::is_copy_assignable_v<T>) *static_cast<T*>(target) = *static_cast<const T*>(source);
  }
  Value Box(const void* value) const override {
    if constexpr (std::is_copy_constructible_v<T>) {
      return Value(*static_cast<const T*>(value));
    } else {
      return Value();
    }
  }

 protected:
  // The cast is unchecked: the address must be that of a T, as Info() names it.
  static T& As(void* value) { return *static_cast<T*>(value); }
  static const T& As(const void* value) { return *static_cast<const T*>(value); }
};

template <class T, TypeKind kind>
class PlainType final : public TypeBase<T, Type> {
  TypeKind Kind() const override { return kind; }
};

// A described class by value, or something that only converters understand.
template <class T>
class ObjectType final : public TypeBase<T, Type> {
  // An enum that doesn't meet the Enumeration concept ends up in this fallback, and this stops it
  // at compile time.
  static_assert(!std::is_enum_v<T>, "Enumerations that data names are declared with GAME_ENUM");
  TypeKind Kind() const override { return Target() ? TypeKind::Object : TypeKind::Other; }
  const Class* Target() const override {
    // Looked up once, at the first call, and kept. A null found then stays null, and Kind() stays
    // Other, so the class must be registered before anyone asks.
    static const Class* target = FindClass(typeid(T));
    return target;
  }
};

// The overrides are private here, so they are called through NumberType or Type.
template <class T>
class NumberTypeOf final : public TypeBase<T, NumberType> {
  using Base = TypeBase<T, NumberType>;

  bool IsReal() const override { return std::is_floating_point_v<T>; }
  bool IsUnsigned() const override { return std::is_unsigned_v<T>; }
  bool SetInteger(void* target, int64_t number) const override { return SetWhole(target, number); }
  bool SetUnsigned(void* target, uint64_t number) const override { return SetWhole(target, number); }
  bool SetReal(void* target, double number) const override {
    if constexpr (std::is_same_v<T, float>) {
      // A double too large for a float, such as 1e39, turns infinite and is refused, as is
      // infinity itself.
      if (std::isinf(static_cast<float>(number))) return false;
    } else if constexpr (!std::is_floating_point_v<T>) {
      const double whole = RoundToEven(number);
      // The bounds are checked before the cast, which is undefined outside of int64_t. The upper
      // one is exclusive because 2^63 is exact as a double and the largest int64_t is not. NaN
      // fails both comparisons. SetInteger then checks the range of T: 300 is refused for a
      // uint8_t.
      return whole >= -0x1p63 && whole < 0x1p63 && SetInteger(target, static_cast<int64_t>(whole));
    }
    Base::As(target) = static_cast<T>(number);
    return true;
  }
  bool SetText(void* target, std::string_view text) const override {
    const std::optional<T> number = Parse<T>(text);
    if (number) Base::As(target) = *number;
    return number.has_value();
  }
  int64_t GetInteger(const void* value) const override {
    if constexpr (std::is_floating_point_v<T>) return ToLongInteger(Base::As(value));
    return static_cast<int64_t>(Base::As(value));
  }
  double GetReal(const void* value) const override {
    if constexpr (std::is_same_v<T, float>) {
      // Plain widening would turn 0.1f into 0.10000000149011612.
      return AsWritten(Base::As(value));
    } else {
      return static_cast<double>(Base::As(value));
    }
  }
  std::string GetText(const void* value) const override { return ToText(Base::As(value)); }

  // Compares by value whatever the signs, so -1 is refused for an unsigned T instead of wrapping
  // round. A real T takes any whole number but may round it: 16777217 becomes 16777216 in a float.
  static bool SetWhole(void* target, auto number) {
    if constexpr (!std::is_floating_point_v<T>) {
      if (!std::in_range<T>(number)) return false;
    }
    Base::As(target) = static_cast<T>(number);
    return true;
  }
};

template <class T>
class EnumerationTypeOf final : public TypeBase<T, EnumerationType> {
  using Base = TypeBase<T, EnumerationType>;
  const EnumerationNames& Names() const override { return NamesOf<T>(); }
  int64_t Get(const void* value) const override { return static_cast<int64_t>(Base::As(value)); }
  // Stores the number without checking that a member of the enumeration has it.
  void Set(void* target, int64_t value) const override { Base::As(target) = static_cast<T>(value); }
};

template <class T>
class OptionalTypeOf final : public TypeBase<std::optional<T>, OptionalType> {
  using Base = TypeBase<std::optional<T>, OptionalType>;
  const Type& Element() const override { return TypeOf<T>(); }
  // The address lies inside the optional, so it is good only until the optional is cleared or
  // filled anew.
  const void* Get(const void* value) const override { return Base::As(value) ? &*Base::As(value) : nullptr; }
  void* Fill(void* target) const override {
    if (!Base::As(target)) Base::As(target).emplace();
    return &*Base::As(target);
  }
  void Clear(void* target) const override { Base::As(target).reset(); }
};

template <class T>
class ListTypeOf final : public TypeBase<std::vector<T>, ListType> {
  using Base = TypeBase<std::vector<T>, ListType>;
  const Type& Element() const override { return TypeOf<T>(); }
  size_t Size(const void* list) const override { return Base::As(list).size(); }
  const void* At(const void* list, size_t place) const override {
    // A std::vector<bool> packs its flags and has no bool to point at. The address is that of a
    // shared constant with the same value: it can be read but not written through.
    if constexpr (std::is_same_v<T, bool>) {
      static constexpr bool flags[] = {false, true};
      return &flags[Base::As(list)[place]];
    } else {
      return &Base::As(list)[place];
    }
  }
  void Append(void* list, const std::function<bool(void*)>& fill) const override {
    // Filled outside the list, so the list stays as it was when fill refuses or throws.
    T element{};
    if (fill(&element)) Base::As(list).push_back(std::move(element));
  }
};

template <class Map, class K, class V>
class MapTypeOf final : public TypeBase<Map, MapType> {
  using Base = TypeBase<Map, MapType>;
  const Type& Key() const override { return TypeOf<K>(); }
  const Type& Element() const override { return TypeOf<V>(); }
  void ForEach(const void* map, const std::function<void(const void*, const void*)>& visit) const override {
    for (const auto& [key, value] : Base::As(map)) visit(&key, &value);
  }
  void* Find(void* map, const void* key) const override {
    const K& typedKey = *static_cast<const K*>(key);
    // A map with a Find of its own, taking the key, answers by that; others, such as std::map, go
    // through find and its iterator.
    if constexpr (requires(Map present) { present.Find(typedKey); }) {
      return Base::As(map).Find(typedKey);
    } else {
      const auto found = Base::As(map).find(typedKey);
      return found == Base::As(map).end() ? nullptr : &found->second;
    }
  }
  void Set(void* map, const void* key, const std::function<bool(void*)>& fill) const override {
    // The new value starts empty, not from the one already under the key, and replaces that one
    // only after fill agrees. No entry is made before then.
    V value{};
    if (fill(&value)) Base::As(map)[*static_cast<const K*>(key)] = std::move(value);
  }
};

// Pointer is a T*, std::shared_ptr<T> or std::weak_ptr<T>, perhaps to const.
template <class Pointer, class T, TypeKind kind>
class PointerTypeOf final : public TypeBase<Pointer, PointerType> {
  using Base = TypeBase<Pointer, PointerType>;

 public:
  // Whoever finds a record finds it for those as well who may only look at it: both pointers count as one type.
  PointerTypeOf() : Base(kind == TypeKind::Pointer ? typeid(T*) : typeid(Pointer)) {}

  TypeKind Kind() const override { return kind; }
  const Class* Target() const override {
    static const Class* target = FindClass(typeid(T));
    return target;
  }
  const std::type_info& TargetInfo() const override { return typeid(T); }
  std::shared_ptr<void> Get(const void* pointer) const override {
    const std::shared_ptr<T> held = Held(pointer);
    if constexpr (std::is_polymorphic_v<T>) {
      // The cast to void* finds the start of the whole object, even when T is a later base of it
      // and lies further in. The result shares ownership with held, and stays null for an empty
      // pointer.
      return std::shared_ptr<void>(held, dynamic_cast<void*>(held.get()));
    } else {
      return held;
    }
  }
  const std::type_info& ClassOfTarget(const void* pointer) const override {
    const std::shared_ptr<T> held = Held(pointer);
    // An empty pointer has no object to ask, so the declared class is the answer. Otherwise typeid
    // looks at the object itself when T is polymorphic.
    if (!held) return typeid(T);
    const T& target = *held;
    return typeid(target);
  }
  // A cast from void* can't shift the address. What Get returns is the start of the whole object,
  // so it must first be cast up to T when T lies elsewhere in it. A plain pointer keeps no
  // ownership: somebody else must keep the target alive.
  void Set(void* pointer, const std::shared_ptr<void>& target) const override {
    if constexpr (kind == TypeKind::Pointer) {
      Base::As(pointer) = static_cast<T*>(target.get());
    } else {
      Base::As(pointer) = std::static_pointer_cast<T>(target);
    }
  }

 private:
  // Brings the three kinds of pointer to one form without const, so that Get and ClassOfTarget
  // need no cases of their own.
  static std::shared_ptr<T> Held(const void* pointer) {
    if constexpr (kind == TypeKind::Pointer) {
      // Shares the ownership of an empty pointer, that is none: it holds the address but never
      // deletes the object.
      return std::shared_ptr<T>(std::shared_ptr<void>(), const_cast<T*>(Base::As(pointer)));
    } else if constexpr (kind == TypeKind::Weak) {
      // Null when the object is already gone; otherwise the object lives at least as long as the
      // result.
      return std::const_pointer_cast<T>(Base::As(pointer).lock());
    } else {
      return std::const_pointer_cast<T>(Base::As(pointer));
    }
  }
};

// Chooses the description for a type. What none of the specializations below match, a
// std::unordered_map for instance, becomes an ObjectType.
template <class T>
struct TypeFor {
  using type = ObjectType<T>;
};
template <class T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
struct TypeFor<T> {
  using type = NumberTypeOf<T>;
};
template <Enumeration T>
struct TypeFor<T> {
  using type = EnumerationTypeOf<T>;
};
template <>
struct TypeFor<bool> {
  using type = PlainType<bool, TypeKind::Flag>;
};
template <>
struct TypeFor<std::string> {
  using type = PlainType<std::string, TypeKind::Text>;
};
template <>
struct TypeFor<DateTime> {
  using type = PlainType<DateTime, TypeKind::Date>;
};
template <class T>
struct TypeFor<std::optional<T>> {
  using type = OptionalTypeOf<T>;
};
template <class T>
struct TypeFor<std::vector<T>> {
  using type = ListTypeOf<T>;
};
template <class K, class V, class H>
struct TypeFor<OrderedMap<K, V, H>> {
  using type = MapTypeOf<OrderedMap<K, V, H>, K, V>;
};
// Matches only maps with the default comparison and allocator; a std::map with its own falls back
// to ObjectType.
template <class K, class V>
struct TypeFor<std::map<K, V>> {
  using type = MapTypeOf<std::map<K, V>, K, V>;
};
// Const is taken off the target but stays in the pointer: std::shared_ptr<const X> is stored as
// such, with X as its T.
template <class T>
struct TypeFor<std::shared_ptr<T>> {
  using type = PointerTypeOf<std::shared_ptr<T>, std::remove_const_t<T>, TypeKind::Shared>;
};
template <class T>
struct TypeFor<std::weak_ptr<T>> {
  using type = PointerTypeOf<std::weak_ptr<T>, std::remove_const_t<T>, TypeKind::Weak>;
};
template <class T>
struct TypeFor<T*> {
  using type = PointerTypeOf<T*, std::remove_const_t<T>, TypeKind::Pointer>;
};

}  // namespace Detail

template <class T>
const Type& TypeOf() {
  // One object for each T, made at the first call and never moved, so its address can be kept.
  // Element types are asked for only inside methods, so a class that holds a list of itself
  // doesn't loop here. X* and const X* get two objects with the same Info(), so compare that, not
  // addresses, to treat them as one.
  static const typename Detail::TypeFor<T>::type type;
  return type;
}

}  // namespace Engine
