/*
 * Finds the object behind a pointer whose type is known only at run time, and throws
 * std::invalid_argument unless the object's actual class is described and is, or derives from, the
 * one that declares the member.
 */
#include "game/core/util/field_or_property_info.h"

#include <stdexcept>

#include "engine/base/text.h"

namespace Game {

void* FieldOrPropertyInfo::AddressOf(const Engine::Type& pointerType, const void* pointer) const {
  const auto& type = static_cast<const Engine::PointerType&>(pointerType);
  const Engine::Class* about = Engine::FindClass(type.ClassOfTarget(pointer));
  if (!about || !about->IsA(declaringType_->Info())) {
    throw std::invalid_argument(Engine::Format("{0} is a member of {1}", Name(), declaringType_->Name()));
  }
  return type.Get(pointer).get();
}

}  // namespace Game
