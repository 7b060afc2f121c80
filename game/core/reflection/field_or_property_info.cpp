/*
 * Answers questions about a described member's attributes, finds the object behind a pointer to
 * reach the member in, and prepares accessors for repeated use. The attributes are pairs of name
 * and value, and a name may occur more than once.
 */
#include "game/core/reflection/field_or_property_info.h"

#include <stdexcept>

#include "engine/base/text.h"

namespace Game {

std::vector<std::string_view> FieldOrPropertyInfo::GetCustomAttributes(std::string_view name) const {
  std::vector<std::string_view> values;
  for (const auto& [attribute, value] : member_->attributes) {
    if (attribute == name) values.push_back(value);
  }
  return values;
}

std::optional<std::string_view> FieldOrPropertyInfo::GetCustomAttribute(std::string_view name) const {
  const std::vector<std::string_view> values = GetCustomAttributes(name);
  // Of several values under one name, the first in the description's order counts.
  return values.empty() ? std::nullopt : std::optional(values.front());
}

// Compares the values, not the names that the two methods above search by.
bool FieldOrPropertyInfo::HasAttribute(std::string_view value) const {
  return std::ranges::any_of(member_->attributes, [&](const auto& attribute) { return attribute.second == value; });
}

void* FieldOrPropertyInfo::AddressOf(const Engine::Type& pointerType, const void* pointer) const {
  // The cast is unchecked, so the caller must pass the description of a pointer type.
  const auto& type = static_cast<const Engine::PointerType&>(pointerType);
  const Engine::Class* about = Engine::FindClass(type.ClassOfTarget(pointer));
  // The caller gets an untyped address, so a target of an unrelated or undescribed class has to be
  // refused here.
  if (!about || !about->IsA(declaringType_->Info())) {
    throw std::invalid_argument(Engine::Format("{0} is a member of {1}", Name(), declaringType_->Name()));
  }
  // The plain address doesn't keep the target alive; the pointer passed in has to go on owning it.
  return type.Get(pointer).get();
}

void FieldOrPropertyInfo_FieldExpression::Compile() {
  // Once bound, further calls change nothing.
  if (getValue_) return;
  getValue_ = std::bind_front(&Engine::Member::Get, &MemberInfo());
  // setValue_ stays empty for a member that can't be set, so test it before a call. Both functions
  // hold a pointer to the member's description, which must outlive them.
  if (Settable()) setValue_ = std::bind_front(&Engine::Member::Set, &MemberInfo());
}

}  // namespace Game
