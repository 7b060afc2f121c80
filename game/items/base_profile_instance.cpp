/*
 * Describes the identifier as the one saved field and fills it lazily, which is why the const
 * getter writes to a mutable member.
 */
#include "game/items/base_profile_instance.h"

#include "engine/base/guid.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<BaseProfileInstance> baseProfileInstanceClass("Game.BaseProfileInstance");

void BaseProfileInstance::Describe(Engine::ClassDescription<BaseProfileInstance>& about) {
  about.SavesOnlyMarked().Field<&BaseProfileInstance::instanceID_>("instanceID").Saved();
}

const std::string& BaseProfileInstance::InstanceID() const {
  // An identifier already set or loaded is kept.
  if (instanceID_.empty()) instanceID_ = ToText(Engine::Guid::New());
  return instanceID_;
}

}  // namespace Game
