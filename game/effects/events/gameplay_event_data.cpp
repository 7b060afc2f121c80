/*
 * Makes a gameplay event a row that can be filled by column name, and derives its tag from its ID.
 */
#include "game/effects/events/gameplay_event_data.h"

#include "engine/reflect/description.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

static const Engine::Described<GameplayEventData> gameplayEventDataClass("Game.GameplayEventData");

void GameplayEventData::Describe(Engine::ClassDescription<GameplayEventData>& about) {
  about.Base<OverridableData>()
      .Field<&GameplayEventData::tagRequirements_>("TagRequirements")
      .Field<&GameplayEventData::gameplayCueTags_>("GameplayCueTags")
      .Field<&GameplayEventData::gameplayEffects_>("GameplayEffects");
}

// Leaves the tag requirements as they are by default.
GameplayEventData::GameplayEventData(const std::string& id, GameplayEffects::GameplayTagCollection cueTags,
                                     GameplayEffects::GameplayEffectList effects)
    : gameplayCueTags_(std::move(cueTags)), gameplayEffects_(std::move(effects)) {
  SetID(id);
}

// The tag has no column of its own: until this has run, it is the default one.
void GameplayEventData::UpdateValue(const std::string& id) {
  OverridableData::UpdateValue(id);
  gameplayTag_ = GameplayEffects::GameplayTags::RequestTag(id);
}

}  // namespace Game
