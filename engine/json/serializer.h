#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/json/converter.h"
#include "engine/reflect/class.h"
#include "engine/reflect/value.h"

namespace Engine {

class DocumentReader;
class DocumentWriter;

// Fills described objects from JSON and writes them as JSON, through their descriptions.
//
// Names are exact, unknown keys are skipped, null keeps the value, writers are called. Lists and maps that exist
// receive the entries; objects that exist are filled. Where two members of a class hold one object, it stays one.
// Whatever the settings let a serialiser write, every other one reads.
//
// A value that doesn't fit its member ends the reading with a JsonError that names the way there: "[3].Recipe: ...".
// An object that can't be had only costs itself, because its "$type" isn't known here or its after-load step fails: it
// is logged, its list or map does without the entry, its member keeps its value.
class Serializer {
 public:
  struct Settings {
    bool writesNull = false;                // members without a value, as null
    bool writesEnumerationNumbers = false;  // instead of names
    bool writesReferences = false;          // "$id" and "$ref", and "$type" where the class isn't the declared one
    bool convertsPlainValues = true;        // numbers, flags and texts into each other
  };
  Serializer() = default;
  explicit Serializer(const Settings& settings) : settings_(settings) {}
  Serializer(const Serializer&) = delete;

  void Register(std::unique_ptr<Converter> converter) { converters_.push_back(std::move(converter)); }
  // What after-load steps and converters are given to find static data with.
  void SetContext(Value context) { context_ = std::move(context); }
  const Value& Context() const { return context_; }

  template <class T>
  T Read(const Json& document) {
    T target{};
    Fill(document, target);
    return target;
  }
  // Into what is there already. An object is filled as what it really is.
  template <class T>
  void Fill(const Json& document, T& target) {
    const auto [type, address] = WholeOf(target);
    ReadDocument(document, type, address);
  }
  template <class T>
  Json Write(const T& value) {
    const auto [type, address] = WholeOf(const_cast<T&>(value));
    return WriteDocument(address, type);
  }

  // For converters, in the middle of a document. False when the target stays as it was.
  bool ReadValue(const Json& token, const Type& type, void* target);
  template <class T>
  bool ReadValue(const Json& token, T& target) {
    return ReadValue(token, TypeOf<T>(), &target);
  }
  Json WriteValue(const void* value, const Type& type);
  template <class T>
  Json WriteValue(const T& value) {
    return WriteValue(&value, TypeOf<T>());
  }
  // By the plain rules: a converter of a whole object lets the members be read this way.
  bool ReadPlainly(const Json& token, const Type& type, void* target);
  template <class T>
  bool ReadPlainly(const Json& token, T& target) {
    return ReadPlainly(token, TypeOf<T>(), &target);
  }
  Json WritePlainly(const void* value, const Type& type);
  template <class T>
  Json WritePlainly(const T& value) {
    return WritePlainly(&value, TypeOf<T>());
  }

 private:
  friend DocumentReader;
  friend DocumentWriter;

  template <class T>
  static std::pair<const Type&, void*> WholeOf(T& object) {
    if constexpr (std::is_polymorphic_v<T>) {
      if (const Class* about = ClassOf(object)) return {about->ValueType(), dynamic_cast<void*>(&object)};
    }
    return {TypeOf<T>(), &object};
  }
  void ReadDocument(const Json& document, const Type& type, void* target);
  Json WriteDocument(const void* value, const Type& type);

  // The next converter that accepts the type, beginning with 0; none when there is no other.
  Converter* NextConverter(const Type& type, size_t& place);
  Converter* BoundConverterOf(const Type& type);

  Settings settings_;
  Value context_;
  std::vector<std::unique_ptr<Converter>> converters_;
  std::unordered_map<std::type_index, std::unique_ptr<Converter>> boundConverters_;
  std::unordered_map<const Type*, Converter*> boundTo_;  // remembers the look-ups, most of which find none
  DocumentReader* reader_ = nullptr;                     // of the document in hand
  DocumentWriter* writer_ = nullptr;
};

}  // namespace Engine
