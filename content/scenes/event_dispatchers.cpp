/*
 * Puts the dispatchers of the game's events onto one object, each as a component of its own. The
 * function creates them and does nothing else: it sets no fields and keeps no reference, so
 * whoever needs a dispatcher has to find it by other means. The main scene calls it on its global
 * object directly after creating that object, ahead of the managers.
 */
#include "content/scenes/event_dispatchers.h"

#include "engine/scene/game_object.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/cheat_event_dispatcher.h"
#include "game/core/events/dialogue_event_dispatcher.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/events/localization_event_dispatcher.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/core/events/player_consumable_event_dispatcher.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/player_party_spawner_event_dispatcher.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/events/player_tools_event_dispatcher.h"
#include "game/core/events/player_weapon_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/events/region_event_dispatcher.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/core/events/shop_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/core/events/weapon_manager_event_dispatcher.h"

namespace Game {

// Call it once for an object, since there is no check for dispatchers that are there already and a
// second call would ask for a second set. A new event family needs its include above and its line
// here; without the line nothing in this function creates its dispatcher. The lines follow the
// alphabet, and none of them uses the result of another.
void AddEventDispatchers(Engine::GameObject& object) {
  object.Add<Event::BuildingEventDispatcher>();
  object.Add<Event::CheatEventDispatcher>();
  object.Add<Event::DialogueEventDispatcher>();
  object.Add<Event::EncounterCompletionEventDispatcher>();
  object.Add<Event::EncounterEventDispatcher>();
  object.Add<Event::EntityEventDispatcher>();
  object.Add<Event::HomeWorldEventDispatcher>();
  object.Add<Event::LocalizationEventDispatcher>();
  object.Add<Event::MenuEventDispatcher>();
  object.Add<Event::MultiplayerCoopEventDispatcher>();
  object.Add<Event::PlayerConsumableEventDispatcher>();
  object.Add<Event::PlayerGearEventDispatcher>();
  object.Add<Event::PlayerInventoryEventDispatcher>();
  object.Add<Event::PlayerPartySpawnerEventDispatcher>();
  object.Add<Event::PlayerProfileEventDispatcher>();
  object.Add<Event::PlayerToolsEventDispatcher>();
  object.Add<Event::PlayerWeaponEventDispatcher>();
  object.Add<Event::QuestEventDispatcher>();
  object.Add<Event::RegionEventDispatcher>();
  object.Add<Event::SceneEventDispatcher>();
  object.Add<Event::ShopEventDispatcher>();
  object.Add<Event::TimerEventDispatcher>();
  // This one is declared in Game itself and not in Game::Event, hence the missing prefix.
  object.Add<WeaponManagerEventDispatcher>();
}

}  // namespace Game
