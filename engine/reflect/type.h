#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/ordered_map.h"

namespace Engine {

class Class;
class Value;

// How values of one C++ type are built up, for code that only learns the type at run time.
// Values are passed by address; every one is what Info() says.
enum class TypeKind {
  Flag,         // bool
  Number,       // see NumberType
  Text,         // std::string
  Date,         // DateTime
  Enumeration,  // see EnumerationType
  Optional,     // see OptionalType
  List,         // see ListType
  Map,          // see MapType
  Pointer,      // see PointerType: a plain pointer to a record that lives for the whole run
  Shared,       // see PointerType: std::shared_ptr
  Weak,         // see PointerType: std::weak_ptr
  Object,       // a described class, held by value
  Other,        // only a converter knows what to do with it
};

class Type {
 public:
  explicit Type(const std::type_info& info) : info_(info) {}
  Type(const Type&) = delete;
  virtual ~Type() = default;

  virtual TypeKind Kind() const = 0;
  const std::type_info& Info() const { return info_; }
  std::string Name() const;  // as a person would write it
  // Of what an Object is, or what a Pointer, Shared or Weak points at; none when that class isn't described.
  virtual const Class* Target() const { return nullptr; }

  // A value of its own, empty as the constructor leaves it.
  virtual std::shared_ptr<void> Make() const = 0;
  virtual void Assign(void* target, const void* source) const = 0;
  virtual Value Box(const void* value) const = 0;

 private:
  const std::type_info& info_;
};

template <class T>
const Type& TypeOf();

class NumberType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::Number; }
  virtual bool IsReal() const = 0;
  virtual bool IsUnsigned() const = 0;
  // False, and nothing changed, when the number is out of range.
  virtual bool SetInteger(void* target, int64_t number) const = 0;
  virtual bool SetUnsigned(void* target, uint64_t number) const = 0;
  virtual bool SetReal(void* target, double number) const = 0;
  virtual bool SetText(void* target, std::string_view text) const = 0;
  virtual int64_t GetInteger(const void* value) const = 0;
  virtual double GetReal(const void* value) const = 0;  // as its shortest text reads: 0.1f is 0.1
  virtual std::string GetText(const void* value) const = 0;
};

class EnumerationType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::Enumeration; }
  virtual const EnumerationNames& Names() const = 0;
  virtual int64_t Get(const void* value) const = 0;
  virtual void Set(void* target, int64_t value) const = 0;
};

class OptionalType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::Optional; }
  virtual const Type& Element() const = 0;
  virtual const void* Get(const void* value) const = 0;  // none when it is empty
  virtual void* Fill(void* target) const = 0;            // gives it a value, if it has none, and hands that out
  virtual void Clear(void* target) const = 0;
};

class ListType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::List; }
  virtual const Type& Element() const = 0;
  virtual size_t Size(const void* list) const = 0;
  virtual const void* At(const void* list, size_t place) const = 0;
  // Appends an element that the function fills; it stays out when the function says no.
  virtual void Append(void* list, const std::function<bool(void*)>& fill) const = 0;
};

class MapType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::Map; }
  virtual const Type& Key() const = 0;
  virtual const Type& Element() const = 0;
  virtual void ForEach(const void* map, const std::function<void(const void* key, const void* value)>& visit) const = 0;
  // The value under the key; none when there is no such entry.
  virtual void* Find(void* map, const void* key) const = 0;
  // Puts a new value that the function fills under the key; the map stays as it is when the function says no.
  virtual void Set(void* map, const void* key, const std::function<bool(void*)>& fill) const = 0;
};

class PointerType : public Type {
 public:
  using Type::Type;
  virtual const std::type_info& TargetInfo() const = 0;  // the class that it is declared to point at
  // The object as it really is, with the address of the whole; none when empty. A plain pointer's is not owned.
  virtual std::shared_ptr<void> Get(const void* pointer) const = 0;
  virtual const std::type_info& ClassOfTarget(const void* pointer) const = 0;
  // The address must be that of the pointer's declared target class within the object.
  virtual void Set(void* pointer, const std::shared_ptr<void>& target) const = 0;
};

}  // namespace Engine

#include "engine/reflect/type_of.h"
