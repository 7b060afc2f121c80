#pragma once

#include <memory>
#include <typeinfo>

#include "engine/json/json.h"
#include "engine/reflect/type.h"

namespace Engine {

class Serializer;

// Reads and writes the values of some types in a form of its own.
//
// A serialiser asks the converter that is bound to the exact type first, then those registered with it, in order,
// then follows its plain rules. Null never reaches a converter.
//
// A converter for a class also serves where a std::shared_ptr or std::weak_ptr to it stands, and its table rows: the
// serialiser makes the object and the converter fills it. One that finds objects which are there already is a converter
// for the pointer: ConverterFor<CategoryData*> also serves a const CategoryData*.
class Converter {
 public:
  virtual ~Converter() = default;
  virtual bool Accepts(const Type& type) const = 0;

  enum class Reading {
    Converted,  // the target holds the value
    NoValue,    // the token means nothing here: the target stays as it was
    Declined,   // somebody else shall read it
  };
  // The target is a value of that type and holds what was there before. Throws JsonError for a malformed token.
  virtual Reading Read(const Json& token, const Type& type, void* target, Serializer& serializer) = 0;

  // What can't be written in this form is written plainly.
  virtual bool CanWrite() const { return false; }
  virtual Json Write(const void* value, const Type& type, Serializer& serializer);
};

// The usual converter: for one type, of which it makes values.
//
//   class DurationConverter : public Engine::ConverterFor<TimerDuration> {
//     Reading Read(const Json& token, TimerDuration& target, Serializer&) override { ... }
//   };
template <class T>
class ConverterFor : public Converter {
 public:
  bool Accepts(const Type& type) const override { return type.Info() == typeid(T); }
  Reading Read(const Json& token, const Type&, void* target, Serializer& serializer) final {
    return Read(token, *static_cast<T*>(target), serializer);
  }
  Json Write(const void* value, const Type&, Serializer& serializer) final {
    return Write(*static_cast<const T*>(value), serializer);
  }

 protected:
  virtual Reading Read(const Json& token, T& target, Serializer& serializer) = 0;
  virtual Json Write(const T& value, Serializer& serializer) {
    return Converter::Write(&value, TypeOf<T>(), serializer);
  }
};

// Binds a converter to a type for every serialiser. Each serialiser makes its own, when it first meets the type.
//
//   static const Engine::BoundConverter<TimerDuration, DurationConverter> bound;
template <class T, class C>
class BoundConverter {
 public:
  BoundConverter();
};

namespace Detail {
using MakeConverter = std::unique_ptr<Converter> (*)();
void BindConverter(const std::type_info& type, MakeConverter make);
MakeConverter FindBoundConverter(const std::type_info& type);  // none when none is bound
}  // namespace Detail

template <class T, class C>
BoundConverter<T, C>::BoundConverter() {
  Detail::BindConverter(typeid(T), [] { return std::unique_ptr<Converter>(std::make_unique<C>()); });
}

}  // namespace Engine
