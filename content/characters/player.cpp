#include "content/characters/body.h"
#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/characters/controls/autoplay_pilot.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/controls/character_input_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/player/player_status_notifications_component.h"
#include "game/hud/input/hud_input_manager.h"
#include "game/presentation/character_effects/player_level_up.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/gear/player_gear_manager_component.h"
#include "game/weapons/managers/player_weapon_manager_component.h"

namespace Game::Characters {

static const Engine::Template playerTemplate("Characters/Drovask", [](Engine::GameObject& root) {
  root.Tag = "Player";
  AddHands(AddCharacter<PlayerComponent, PlayerStatsComponent>(
      root, {.Figure = "Drovask", .CharacterID = "Player", .TargetClass = TargetClass::Player}));
  root.Add<CharacterInputComponent>();
  root.Add<CharacterAutoplayComponent>();
  root.Add<AutoplayPilot>();
  auto& hud = root.Add<HUDInputManager>();
  hud.controls = root.Get<CharacterControlsComponent>();
  hud.joystick = root.Add<JoystickController>();
  root.Add<PlayerBackpackComponent>();
  root.Add<PlayerWeaponManagerComponent>();
  root.Add<PlayerGearManagerComponent>();
  root.Add<PlayerConsumableManager>();
  root.Add<PlayerStatusNotificationsComponent>();
  auto& levelUp = root.Add<PlayerLevelUp>();
  levelUp.levelUpPrefab = Engine::Catalogue::Find<Engine::Template>("VFX_LevelUp");
  levelUp.levelUpSound = "Play_level_up";
  Lighting::AddHeadlight(root);
});

}  // namespace Game::Characters
