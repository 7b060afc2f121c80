/*
 * Joins two places by a pair of props that teleport whoever uses them. AddPassage builds both ends
 * in the same way, then crosses their links, so that each leads to the threshold in front of the
 * other. The end outside is marked as the way in, and the one inside as the way that restores the
 * light.
 */
#include "content/props/passages.h"

#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "content/props/prop.h"
#include "engine/animation/simple_animation.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/interaction/teleport_interactable_component.h"

namespace Game::Props {

static TeleportInteractableComponent& AddPassageEnd(Engine::GameObject& parent, PassageKind kind, const char* look,
                                                    PassageEnd place) {
  Engine::GameObject& end = Kit::AddPart(parent, look, {place.Position, {0, place.Heading, 0}});
  auto& handle = AddProp<InteractableComponent>(end, {look, "", TargetClass::Interactable, /*StandsInTheWay=*/false});
  handle.Radius = 1.1f;
  // Of the looks used here the door's has a clip, for its leaf; the ends of a cave have none and
  // skip this.
  if (auto* leaf = end.GetBelow<Engine::SimpleAnimation>(Engine::GameObject::Which::All)) {
    handle.Interaction.Subscribe(*leaf, [leaf](auto&, auto) { leaf->Play(); });
  }
  auto& way = end.Add<TeleportInteractableComponent>();
  way.InteractableComponent = handle;
  // Ahead of the end in its own space, so it turns with the heading: at 180 degrees it lies
  // towards the parent's negative z.
  way.startPosition = Kit::AddPart(end, "Threshold", {{0, 0, 1.5f}});
  const bool isDoor = kind == PassageKind::Door;
  way.sfxTeleport = {isDoor ? SFXTeleport::TypeOfTeleport::Door : SFXTeleport::TypeOfTeleport::CaveEntrance,
                     isDoor ? "Play_door" : "Play_cave"};
  way.lightingData = Lighting::Profile(isDoor ? "House" : "Cave");
  way.FirstAnimationName = "toGather";
  way.delayBeforeFadeIn = 0.2f;
  way.timeFadeIn = way.timeFadeOut = 0.35f;
  way.timeBeforeTeleportation = 0.6f;
  way.delayBeforeFadeOut = 0.5f;
  way.timeSecondAnimation = 0;  // the daylight is back before the screen clears
  return way;
}

void AddPassage(Engine::GameObject& parent, PassageKind kind, PassageEnd outside, PassageEnd inside) {
  const bool isDoor = kind == PassageKind::Door;
  TeleportInteractableComponent& in = AddPassageEnd(parent, kind, isDoor ? "Door" : "CaveMouth", outside);
  TeleportInteractableComponent& out = AddPassageEnd(parent, kind, isDoor ? "Door" : "CaveExit", inside);
  // The links can be set only now, as each end needs the threshold of the other.
  in.endPosition = out.startPosition;
  in.goInside = true;
  out.endPosition = in.startPosition;
  out.restoreLight = true;
}

}  // namespace Game::Props
