/*
 * Puts together what characters share on one root object: health, target, collider, agent and
 * figure, and hands for those who act as a player does. AddBody goes first, by way of
 * AddCharacter. The figure it names is loaded later, so whatever needs that figure waits for
 * CharacterAnimatorLoaded. AddHands then works on the same root and fills the character's
 * TrapPositions.
 */
#include "content/characters/body.h"

#include "content/characters/combat_text.h"
#include "content/characters/marks.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/colliders.h"
#include "engine/render/renderers/outline.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/game_layers.h"
#include "game/hud/speech/emoji_manager.h"
#include "game/presentation/character_effects/foot_vfx.h"
#include "game/presentation/character_effects/sprint_vfx.h"
#include "game/presentation/sound/level_sounds.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game::Characters {

// It has no width until the player aims at the character.
static void AddHighlight(CharacterComponent& character) {
  // Called once the animator is loaded. A character without a figure gets no outline.
  if (const auto& figure = character.VisualCharacter()->Visual) figure->Add<Engine::Outline>().SetOutlineWidth(0);
}

void AddBody(CharacterComponent& character, CharacterStatsComponent& stats, const Body& body) {
  Engine::GameObject& root = character.Object();
  root.SetLayer(GameLayers::Targetable);
  character.TargetClass = body.TargetClass;
  stats.characterID = body.CharacterID;
  root.Add<HealthComponent>();

  auto& target = root.Add<TargetableComponent>();
  target.targetClasses = body.TargetClass;
  target.Radius = body.Radius;

  auto& collider = root.Add<Engine::CapsuleCollider>();
  collider.SetRadius(body.Radius);
  collider.SetHeight(body.Height);
  // Half the height up, so that the capsule stands on the root: 1.8 gives a centre at 0.9.
  collider.SetCenter({0, body.Height / 2, 0});
  // Room goes to the agent alone. With a Radius of 0.6 and a Room of 0.85, the collider stays at
  // 0.6.
  root.Add<Engine::NavigationAgent>().Radius = body.Room.value_or(body.Radius);

  root.Add<VisualCharacterLoaderComponent>().prefabName = "Figures/" + body.Figure;
  root.Add<CharacterAnimatorComponent>();
  root.Add<FootSFX>();
  AddBlink(root);
  character.CharacterAnimatorLoaded.Subscribe<&AddHighlight>();
  // The height is copied, since body may be gone by the time the figure is loaded. 1.8 puts the
  // display at 2.6.
  character.CharacterAnimatorLoaded.Subscribe(root, [height = body.Height](CharacterComponent& loaded) {
    if (loaded.uiPlacement) loaded.uiPlacement->Transform.SetLocalPosition({0, height + 0.8f, 0});
  });
  AddCues(root, /*hasWords=*/body.TargetClass != TargetClass::Enemy);  // all lines are those of a survivor
  if (body.TargetClass == TargetClass::Enemy) AddCombatText(character, body.Height);
}

void AddHands(CharacterComponent& character) {
  Engine::GameObject& root = character.Object();
  root.Add<CharacterControlsComponent>();
  root.Add<FootVFX>();
  root.Add<SprintVFX>();
  root.Add<EmojiManager>();
  // One place straight ahead and one to each side, all 1.3 away: at 50 degrees that is about 0.84
  // forward and 1.0 sideways.
  for (const float turn : {0.f, 50.f, -50.f}) {
    Engine::GameObject& place = root.AddChild("TrapPosition");
    place.Transform.SetLocalPosition(Engine::FromAngles({0, turn, 0}) * Engine::forward * 1.3f);
    character.TrapPositions.push_back(place);
  }
}

}  // namespace Game::Characters
