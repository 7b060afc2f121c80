/*
 * Lets a developer look into and act on the level being played through typed commands.
 * LevelCommands ties each command name to a plain function and its parameter hints, and
 * levelCommandList hands that table to the engine. The two module commands change or query the
 * level first and then let LabelModules bring the labels in line with it. KindOf gives an object
 * its kind as text; ListLevel prints that text and GoTo searches by it, so a kind read in the
 * listing can be typed as a destination, unless it belongs to a character.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "engine/navigation/navigation.h"
#include "engine/online/rooms/room_client.h"
#include "engine/reflect/commands.h"
#include "engine/scene/scene.h"
#include "engine/ui/text/text_label.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/debug/commands/suggestions.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/game_manager.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/loading/scene_changer.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

// The commands for action levels.
namespace Game {
namespace {

// Over each slot, the name of its module.
void LabelModules() {
  // Can be called again and again: a label is made once for each slot and afterwards only switched
  // on or off. Without a level or a spawning manager there is nothing to label.
  const GameManager* level = FindActionLevel();
  if (!level || !level->encounterSpawningManager()) return;
  for (const auto& [module, slot] : level->encounterSpawningManager()->encountersSpawned()) {
    if (!slot) continue;
    // The label is found again by its name among the slot's children, which is what keeps a second
    // call from stacking another one on top.
    Engine::GameObject* label = slot->Object().FindChild("ModuleLabel");
    if (!label) {
      label = &slot->Object().AddChild("ModuleLabel");
      label->Transform.SetLocalPosition(Engine::up);
      Engine::AddWorldText(*label, /*metres=*/0.8f).SetText(module->ID());
    }
    // Runs for old and new labels alike, so the same pass also hides them when the level no longer
    // shows its modules.
    label->SetActive(level->ShowsModules());
  }
}

void Debug_GetShellInfo(bool showInGame) {
  // The level goes first because LabelModules reads ShowsModules() from it.
  GameManager::Debug_GetShellInfo(showInGame);
  LabelModules();
}

void Debug_ShowModulesInGame(bool active) {
  // The flag must be set before the labels are refreshed, or they would follow its former value.
  if (FindActionLevel()) ActionLevel().ShowModulesInGame(active);
  LabelModules();
}

// Empty for what is no module, prop, enemy or item, or is used up.
std::string KindOf(const Engine::GameObject& object) {
  // The order of the tests decides the kind. Anything collectible ends here, so a pile with
  // Quantity 0 gives an empty text even if it carries other components too.
  if (const auto* lying = object.Get<CollectibleComponent>()) return lying->Quantity > 0 ? lying->ItemID : "";
  const auto* loot = object.Get<LootComponent>();
  const auto* target = object.Get<TargetableComponent>();
  // Both components are needed: the loot tells whether the object is used up, the target gives the
  // ID.
  if (loot && target) return loot->IsLooted() ? "" : target->ID;
  if (object.Get<ChestComponent>() && target) return target->ID;
  if (object.Get<TeleportBox>()) return "Exit";
  // A module has no component of its own to tell it by; it is known by a direct child that holds
  // an EncounterSpawner. A child "A" of such an object isn't itself a module, and an object named
  // "Forest" gives "Module Forest".
  const auto isSpawner = [](const auto& child) { return child->template Get<EncounterSpawner>() != nullptr; };
  return std::ranges::any_of(object.Children(), isSpawner) ? "Module " + object.Name : "";
}

// What all devices of a room must agree on.
void Debug_ListLevel() {
  // The encounter is asked for only when a level exists and no scene change is under way;
  // otherwise the null skips straight to the closing line.
  const auto encounter = FindActionLevel() && !SceneChanger().IsLoading() ? PlayedEncounter() : nullptr;
  if (encounter && encounter->EncounterCompletion) {
    const Engine::RoomClient& room = Engine::RoomClient::Main();
    Engine::Log::Information("Level of room {0}", room.RoomName());
    Engine::Log::Information("Level harvest: {0} of {1}", encounter->EncounterCompletion->HarvestableLooted,
                             encounter->EncounterCompletion->TotalHarvestables);
    for (const Engine::NetworkView* view : Engine::RoomClient::Main().Objects().Views()) {
      const Engine::GameObject& object = view->Object();
      const auto* character = object.Get<CharacterComponent>();
      // A character is listed by its class, and KindOf is asked only about the other objects.
      const std::string kind = character ? ToText(character->TargetClass) : KindOf(object);
      if (kind.empty() || !object.IsActive()) continue;
      // Only enemies are listed with their object name. For other characters the last field stays
      // empty, and for everything that is no character it holds the position instead.
      const std::string name = kind == "Enemy" ? object.Name : "";
      Engine::Log::Information("Level object {0}: {1} {2}", view->Id(), kind,
                               character ? name : Engine::ToText(object.Transform.Position()));
    }
  }
  // Written in every case, even with no level, so whoever reads the log can tell that the listing
  // has ended.
  Engine::Log::Information("No more of the level");
}

void Debug_GoTo(std::string kind) {
  CharacterComponent* player = FindMainCharacter();
  if (!player) return;
  std::vector<Engine::Vector3> places;
  // An object turns up once for each of its components, so its place may be collected several
  // times. That doesn't change which place is nearest.
  for (const auto* component : Engine::Scenes::FindAll<Engine::Component>()) {
    if (KindOf(component->Object()) == kind) places.push_back(component->Object().Transform.Position());
  }
  // The search for the minimum below needs at least one place, so an unmatched kind must leave
  // here. The text has to match KindOf exactly, including upper and lower case.
  if (places.empty()) throw std::invalid_argument("There is no " + kind + " here.");
  const Engine::Vector3 nearest =
      std::ranges::min(places, {}, [&](Engine::Vector3 place) { return glm::distance(place, player->Position()); });
  // Aims 0.4 units back from the object along the world's forward axis, then takes a nearby point
  // of the navigation. If none is found, the player lands on the object's own position.
  player->TeleportCharacter(Engine::Navigation::NearestPoint(nearest - 0.4f * Engine::forward, 3).value_or(nearest));
}

void Debug_JoinEncounter(std::string encounterID, std::string room) {
  EncounterData* record = MetaData().Encounters.GetEncounter(encounterID);
  // An unknown encounter or an absent net manager ends the command before any room name is
  // changed.
  if (!record || !FindNet()) return;
  // The room's name is in place before the start begins, and the start is told that it joins
  // rather than opens a level.
  Net().Rooms.SetTargetGameRoomName(room);
  MoreAsync::FireAndForgetTask(
      Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(*record), {.joining = true}));
}

std::span<const Engine::Command> LevelCommands() {
  using Engine::CommandFor;
  // Built at the first call and kept for the whole run, which the returned span relies on. The
  // encounter hints sit in a lambda so that the records are read when hints are asked for, not
  // when the table is built.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_GetShellInfo>("GetShellInfo", "The level's shell and modules",
                                      {{"showInGame", &BoolAutoComplete}}),
      CommandFor<&Debug_ShowModulesInGame>("ShowModulesInGame", "Label the modules", {{"active", &BoolAutoComplete}}),
      CommandFor<&Debug_ListLevel>("ListLevel", "The room's name and its objects"),
      CommandFor<&Debug_GoTo>("GoTo", "Put the player at the nearest Tree, Crate, Wood, Exit, ...", {{"kind"}}),
      CommandFor<&Debug_JoinEncounter>(
          "JoinEncounter", "Join another player's level without an invitation",
          {{"encounterID", [] { return SuggestIDs(MetaData().Encounters.GetEncounters()); }}, {"room"}}),
  };
  return commands;
}
const Engine::CommandList levelCommandList(&LevelCommands);

}  // namespace
}  // namespace Game
