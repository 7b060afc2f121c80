/*
 * Fits a figure out with components that refer to its parts, which are looked up by name. The
 * figure therefore has to be built before any of this runs. A character's visual and the menu
 * preview share the same two helpers, one for the anchors and one for the wardrobe, so a renamed
 * part must be renamed here for both.
 */
#include "content/figures/visuals.h"

#include "content/figures/figure.h"
#include "content/kit/skeleton.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/animator_event.h"
#include "game/presentation/outline/outline_camera_manager.h"
#include "game/weapons/gear/character_gear_preview_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game::Figures {

using Engine::GameObject;
using Kit::PartOf;

static void AddRelayAndAnchors(GameObject& figure) {
  figure.Add<AnimatorEvent>();
  auto& anchors = figure.Add<VisualAnchorsComponent>();
  anchors.Head = PartOf(figure, "Head");
  anchors.Pelvis = PartOf(figure, "Hips");
  anchors.LeftFoot = PartOf(figure, "LeftFoot");
  anchors.RightFoot = PartOf(figure, "RightFoot");
  anchors.WeaponHand = PartOf(figure, "WeaponHand");
  anchors.OffHand = PartOf(figure, "OffHand");
  anchors.CameraBone = PartOf(figure, "CameraBone");
  anchors.FlashlightBone = PartOf(figure, "FlashlightBone");
  // The mesh anchor is the figure itself, not one of its parts.
  anchors.MeshVisual = figure;
}

void NameBodyParts(CharacterGearCombinerComponent& wardrobe, GameObject& figure) {
  wardrobe.rootBone = PartOf(figure, "Skeleton");
  wardrobe.defaultHead = PartOf(figure, "DefaultHead");
  wardrobe.defaultTorso = PartOf(figure, "DefaultTorso");
  wardrobe.defaultLeg = PartOf(figure, "DefaultLeg");
}

void AddVisualComponents(GameObject& figure) {
  AddRelayAndAnchors(figure);
  // A figure without this part ends up with the relay and the anchors, but with neither wardrobe
  // nor outlines.
  if (!figure.FindChild("DefaultHead")) return;
  NameBodyParts(figure.Add<CharacterGearCombinerComponent>(), figure);
  auto& outlines = figure.Add<OutlineCameraManager>();
  outlines.xtra_hand_L = PartOf(figure, "OffHand");
  outlines.xtra_hand_R = PartOf(figure, "WeaponHand");
}

// The survivor as menus show him, in what the player wears.
static const Engine::Template previewFigure("Figures/Preview", [](GameObject& root) {
  AddFigure(root, "Drovask").SetController(PosingController());
  AddRelayAndAnchors(root);
  auto& preview = root.Add<CharacterGearPreviewComponent>();
  preview.InitAtAwake = true;
  // The preview passes as a CharacterGearCombinerComponent, so it gets its parts by the same names
  // as a character's wardrobe.
  NameBodyParts(preview, root);
});

}  // namespace Game::Figures
