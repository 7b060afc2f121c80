/*
 * Builds a campfire that starts unlit. The root carries health, a solid body and the interaction;
 * a child carries the trigger within which enemies get the effect. CampFireComponent is tied to
 * these parts and to both looks, so they have to exist before it is filled in.
 */
#include "content/props/looks/looks.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/health/health_component.h"
#include "game/characters/zones/zone_gameplay_effect_component.h"
#include "game/core/game_layers.h"
#include "game/levels/interaction/fires.h"
#include "game/levels/interaction/interactable_component.h"

namespace Game::Props {

// While it burns, so do the enemies who come near it.
static const Engine::Template campFireTemplate("Props/CampFire", [](Engine::GameObject& root) {
  root.Add<HealthComponent>();
  root.Add<Engine::SphereCollider>().SetRadius(0.6f);
  auto& kindling = root.Add<InteractableComponent>();
  kindling.targetClasses = TargetClass::Interactable;
  kindling.IconPosition = {0, 1.5f, 0};

  Engine::GameObject& heat = root.AddChild("Heat");
  // The heat is a child so that it can have a layer and a collider apart from those of the solid
  // root.
  heat.SetLayer(GameLayers::IgnoreRaycast);
  heat.Add<Engine::SphereCollider>().SetTrigger(true);
  auto& range = heat.Add<GameplayEffects::RangeGameplayEffectComponent>();
  range.EffectIDs = {"CampfireEffect"};
  range.AffectedTargetClass = TargetClass::Enemy;
  // Off at first, to agree with the look, whose flames and embers also start hidden.
  range.SetEnabled(false);

  const CampfireLook look = AddCampfireLook(root);
  auto& fire = root.Add<CampFireComponent>();
  fire.Interactable = kindling;
  fire.Range = range;
  fire.Flames = look.Flames;
  fire.InactiveFireGO = look.Unlit;
  fire.ActiveFireGO = look.Lit;
  fire.ActivactionFireSFX = "Play_fire_light";
  fire.StopFireSFX = "Play_fire_out";
});

}  // namespace Game::Props
