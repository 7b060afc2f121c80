/*
 * Describes an inbox message to the reflection system, field by field, under the class name given
 * here.
 */
#include "game/profile/quest_book/inbox_message_instance.h"

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InboxMessageInstance> inboxMessageClass("Game.InboxMessageInstance");

void InboxMessageInstance::Describe(Engine::ClassDescription<InboxMessageInstance>& about) {
  // The quoted names are written apart from the members, so renaming a member leaves its described
  // name as it was.
  about.Field<&InboxMessageInstance::Id>("Id")
      .Field<&InboxMessageInstance::Subject>("Subject")
      .Field<&InboxMessageInstance::Message>("Message")
      .Field<&InboxMessageInstance::IsRead>("IsRead")
      .Field<&InboxMessageInstance::IsReward>("IsReward")
      .Field<&InboxMessageInstance::GiftItem>("GiftItem")
      .Field<&InboxMessageInstance::ContainerItemId>("ContainerItemId");
}

}  // namespace Game
