#pragma once

#include <memory>

#include "engine/reflect/type.h"
#include "game/core/serialization/serialization_error.h"

// Deep copies of objects, by their descriptions.
// Waiting: for programmers.
namespace Game::ObjectCopier {

namespace Detail {
void CloneTarget(const Engine::Type& sourceType, const void* source, const Engine::Type& copyType, void* copy);
}

// A copy with copies of all that the object owns; what it owns twice is still one in the copy. Records of the static
// tables stay the same, and a weak pointer to something outside points at nothing: nobody there knows the copy.
// Nothing gives nothing. Throws std::invalid_argument when the type isn't serializable.
template <class T>
std::shared_ptr<T> Clone(const T* source) {
  std::shared_ptr<T> copy;
  Detail::CloneTarget(Engine::TypeOf<const T*>(), &source, Engine::TypeOf<std::shared_ptr<T>>(), &copy);
  return copy;
}

}  // namespace Game::ObjectCopier
