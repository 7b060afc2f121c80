#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/json.h"
#include "engine/reflect/class.h"

namespace Engine {

// Where in a document its reader is: a chain of steps from the value in hand out to the root.
struct Place {
  const Place* outer = nullptr;

  // The value is a member, or part of a list, map or optional, or an object that stays where it is. If it is none of
  // these, it is a converter's own.
  const Member* member = nullptr;
  const Type* container = nullptr;
  const std::shared_ptr<void>* object = nullptr;

  std::string_view name = {};                  // in a map
  const std::shared_ptr<void>* key = nullptr;  // the same as the map has it
  size_t index = 0;                            // in the document's list
  size_t position = 0;                         // in the list that receives the entry

  std::string ToText() const;  // "[3].Recipe"
};

// Leads from an object that stays where it is to a value in it, also when lists and maps have moved the value since.
class Way {
 public:
  explicit Way(const Place& place);
  bool LeadsThere() const { return start_ != nullptr; }  // no way leads into a converter
  void Change(const std::function<void(void* value)>& change) const;

 private:
  struct Step {
    const Member* member;
    const Type* container;
    size_t position;
    std::shared_ptr<void> key;
  };
  static void Follow(std::span<const Step> steps, void* value, const std::function<void(void*)>& change);
  static void* PartOf(void* value, const Step& step);  // none when an after-load step has taken it out

  std::shared_ptr<void> start_;
  std::vector<Step> steps_;
};

// An error that names its place.
struct PlacedError : JsonError {
  PlacedError(const Place& place, const std::string& problem);
};

// Runs code that isn't the reader's own: what it throws gets the place.
template <class Function>
auto At(const Place& place, Function function) {
  try {
    return function();
  } catch (const PlacedError&) {
    throw;
  } catch (const std::exception& error) {
    throw PlacedError(place, error.what());
  }
}

// An object that can't be had. What should hold it does without, and the rest of the document is read.
struct LostObject : PlacedError {
  using PlacedError::PlacedError;
};

}  // namespace Engine
