#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/json/converter.h"
#include "engine/reflect/class.h"
#include "engine/reflect/value.h"

namespace Engine {

// Fills described objects from JSON and writes them as JSON, through their descriptions.
//
// Reading: names are exact, unknown keys are skipped, null keeps the value, writers are called. Lists and maps that
// exist receive the entries; objects that exist are filled. Where two members of a class hold one object, it stays one.
// A member that can't take its value ends the reading with a JsonError that names the way there: "[3].Recipe: ...".
class Serializer {
 public:
  struct Settings {
    bool writesNull = false;          // members without a value, as null
    bool keepsReferences = false;     // "$id" and "$ref", and "$type" where the class isn't the declared one
    bool convertsPlainValues = true;  // numbers, flags and texts into each other
  };
  explicit Serializer(Settings settings = {}) : settings_(settings) {}

  void Register(std::unique_ptr<Converter> converter) { converters_.push_back(std::move(converter)); }
  // What after-load steps and converters are given to find static data with.
  void SetContext(Value context) { context_ = std::move(context); }
  const Value& Context() const { return context_; }

  template <class T>
  T Read(const Json& json) {
    T target{};
    Fill(json, target);
    return target;
  }
  // Into what is there already.
  template <class T>
  void Fill(const Json& json, T& target) {
    BeginDocument(json);
    ReadValue(json, TypeOf<T>(), &target);
  }
  template <class T>
  Json Write(const T& value) {
    BeginDocument({});
    return WriteValue(&value, TypeOf<T>());
  }

  // For converters, in the middle of a document.
  void ReadValue(const Json& token, const Type& type, void* target);
  Json WriteValue(const void* value, const Type& type);
  // By the plain rules: a converter of a whole object lets the members be read this way.
  void ReadPlainly(const Json& token, const Type& type, void* target);
  Json WritePlainly(const void* value, const Type& type);

 private:
  void BeginDocument(const Json& document);

  Settings settings_;
  Value context_;
  std::vector<std::unique_ptr<Converter>> converters_;
};

}  // namespace Engine
