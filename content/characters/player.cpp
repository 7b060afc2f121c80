/*
 * Assembles the player's character: body, hands, input, autoplay, backpack, weapons, gear,
 * level-up effect and headlight, all on one root. It also lays a ring at the feet, which shows
 * only under the main character. The order of the calls matters where a component is fetched from
 * the root and not added, as the controls are for the HUD.
 */
#include "content/characters/body.h"
#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_stats_component.h"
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

// A flat band between the radii 0.65 and 0.72, nearly without height. It is painted white so that
// the renderer's tint alone sets its colour.
static const Kit::Model ownRingModel("OwnRing", [](Kit::Shape& shape) {
  constexpr Kit::Paint white = 0xFFFFFF;
  shape.Grain = 0;
  shape.Lathe({0, 0, 0}, {{0.72, 0, white}, {0.65, 0.001, white}}, {.Sides = 28});
});

// So that he finds himself at once, among friends too.
static void AddOwnRing(PlayerComponent& player) {
  // Lifted by 0.09 so that the ground does not cover it, and drawn as transparent because its
  // alpha is lowered to 0.7 below.
  Engine::GameObject& ring = Kit::Place(player.Object(), "OwnRing", {{0, 0.09f, 0}}, "Transparent");
  auto& look = *ring.Get<Engine::MeshRenderer>();
  look.CastsShadows = false;
  look.Tint.a = 0.7f;
  // Hidden at first, because whether this is the main character is asked only when CharacterLoaded
  // fires. Another player's ring thus stays hidden.
  ring.SetActive(false);
  player.CharacterLoaded.Subscribe(ring, [&player, &ring] { ring.SetActive(player.IsMainCharacter()); });
}

static const Engine::Template playerTemplate("Characters/Drovask", [](Engine::GameObject& root) {
  root.Tag = "Player";
  auto& player = AddCharacter<PlayerComponent, PlayerStatsComponent>(
      root, {.Figure = "Drovask", .CharacterID = "Player", .TargetClass = TargetClass::Player});
  AddHands(player);
  AddOwnRing(player);
  root.Add<CharacterInputComponent>();
  root.Add<CharacterAutoplayComponent>();
  root.Add<AutoplayPilot>();
  auto& hud = root.Add<HUDInputManager>();
  // Null-free use relies on AddCharacter having put the controls on the root before this point.
  hud.controls = root.Get<CharacterControlsComponent>();
  hud.joystick = root.Add<JoystickController>();
  root.Add<PlayerBackpackComponent>();
  root.Add<PlayerWeaponManagerComponent>();
  root.Add<PlayerGearManagerComponent>();
  root.Add<PlayerConsumableManager>();
  root.Add<PlayerStatusNotificationsComponent>();
  auto& levelUp = root.Add<PlayerLevelUp>();
  levelUp.levelUpPrefab = Engine::Catalogue::Find<Engine::Template>("VFX_LevelUp");
  levelUp.LevelUpSound = "Play_level_up";
  Lighting::AddHeadlight(root);
});

}  // namespace Game::Characters
