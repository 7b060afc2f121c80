/*
 * Finds the table row for an event's tag and hands it to the target's handler. Raising by tag
 * checks the row's requirements first; raising by row goes straight to the handler.
 */
#include "game/effects/events/gameplay_event.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/events/gameplay_event_data.h"

namespace Game::GameplayEffects {

void GameplayEvent::Raise(Engine::GameObject& target, Engine::GameObject* instigator,
                          const GameplayTag& gameplayEventTag) {
  const auto* metaData = FindMetaData();
  const GameplayEventData* gameplayEvent = metaData ? metaData->Effects.FindGameplayEvent(gameplayEventTag) : nullptr;
  if (!gameplayEvent) return;
  // Without a tag provider on the target or below it nothing is checked, and the event goes
  // through.
  const auto* tagged = target.GetBelow<IGameplayTagProvider>();
  if (tagged && !gameplayEvent->TagRequirements().RequirementsMet(tagged->GetGameplayTags())) return;
  Raise(target, instigator, *gameplayEvent);
}

void GameplayEvent::Raise(Engine::GameObject& target, Engine::GameObject* instigator,
                          const GameplayEventData& gameplayEvent) {
  if (auto* handler = target.GetBelow<IGameplayEventHandler>()) handler->OnGameplayEvent(instigator, gameplayEvent);
}

}  // namespace Game::GameplayEffects
