// The sign over what the player can use.
#include "content/kit/model.h"
#include "content/kit/studio.h"
#include "engine/assets/catalogue.h"
#include "engine/physics/colliders.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "engine/scene/scene.h"
#include "game/characters/player/player_component.h"
#include "game/core/game_layers.h"
#include "game/levels/interaction/interact_icon_component.h"

namespace Game::Supplies {
namespace {

using Engine::GameObject;

// Faces the camera, and makes itself small in a fight, or it would hide who attacks.
class PoseOfSign final : public Engine::Component {
  // Takes over the camera's rotation instead of looking at its position, so the sign stays
  // parallel to the screen even at its edge. Without a main camera it keeps its rotation; without
  // a player it keeps the full size of 0.8.
  void OnLateFrame() override {
    if (const auto* camera = Engine::Camera::Main()) {
      Object().Transform.SetRotation(camera->Object().Transform.Rotation());
    }
    auto* player = Object().Get<InteractIconComponent>()->Player();
    Object().Transform.SetLocalScale(Engine::Vector3(player && player->HasTargetAggro() ? 0.4f : 0.8f));
  }
};

// Two flat discs: the pale one, 0.55 wide from the middle, lies behind the dark one of 0.5 and
// shows as a rim of 0.05. Both lie behind z 0, where the picture is.
const Kit::Model iconPlateModel("IconPlate", [](Kit::Shape& shape) {
  shape.Grain = 0;
  shape.Rod({0, 0, 0.07}, {0, 0, 0.08}, 0.55, Kit::Glowing(0xFBF1DC), {.Sides = 24});
  shape.Rod({0, 0, 0.05}, {0, 0, 0.06}, 0.5, Kit::Glowing(0x27374A), {.Sides = 24});
});
// Row looks this picture up by the same name, so a new name must be changed in both places.
const Kit::PictureOfModel noAccessPicture("2d/Signs/NoAccess", "RedCross", {.From = {0, 0, 1}});

// The sign of a tree hangs inside its crown. So its parts are drawn over the world, one after the other.
void DrawOnTop(Engine::Renderer& part, int turn) {
  Engine::Material& material = part.OwnMaterial();
  // Filled from the material's usual state first, so the two lines below change nothing but depth.
  material.State = material.StateOf(0);
  material.State->Depth = Engine::DepthTest::Always;
  material.State->WritesDepth = false;
  material.Queue = Engine::RenderQueue::Overlay + turn;
  part.CastsShadows = part.ReceivesShadows = false;
}

// The tool's name ends the speech tag: "Axe" gives "Event.Player.Status.MissingTool.Axe".
Icon Row(TargetClass classes, std::string_view picture, std::string_view missingTool = {}) {
  return {.targetClass = classes,
          .Image = Engine::Catalogue::Find<Engine::Sprite>(picture),
          .ImageNoAccess = Engine::Catalogue::Find<Engine::Sprite>("2d/Signs/NoAccess"),
          .SpeechTag = missingTool.empty() ? "" : "Event.Player.Status.MissingTool." + std::string(missingTool)};
}

const Engine::Template interactIconTemplate("UI_Icon", [](GameObject& root) {
  root.Tag = "IconInteract";
  root.SetLayer(GameLayers::TouchInteract);
  root.Add<Engine::SphereCollider>().SetRadius(0.6f);
  root.Add<PoseOfSign>();
  // The plate is drawn by the root itself, so the scale set by PoseOfSign shrinks plate, picture
  // and cross together.
  DrawOnTop(Kit::Show(root, "IconPlate"), 0);

  auto& icon = root.Add<InteractIconComponent>();
  icon.Icon = Kit::AddPart(root, "Picture", {.Scale = 0.42}).Add<Engine::SpriteRenderer>();
  DrawOnTop(*icon.Icon, 1);
  icon.NoAccess = Kit::AddPart(root, "NoAccess", {.Position = {0.36, -0.34, -0.05}, .Scale = 0.24});
  // The renderer gets no sprite here; the rows below carry the one for it in ImageNoAccess.
  DrawOnTop(icon.NoAccess->Add<Engine::SpriteRenderer>(), 2);
  // Classes are flags, so one row can serve several. A new kind of target needs a row here to have
  // a picture of its own.
  icon.icons = {
      Row(TargetClass::Interactable | TargetClass::Lootable | TargetClass::NoInteractable, "2d/Emoji/Hand"),
      Row(TargetClass::Chest, "2d/Items/Chest"),
      Row(TargetClass::Trade, "2d/Emoji/Handshake"),
      Row(TargetClass::CampFire, "2d/Emoji/FireCamp"),
      Row(TargetClass::Wood, "2d/Items/Axe", "Axe"),
      Row(TargetClass::Stone | TargetClass::Iron, "2d/Items/Pickaxe", "MissingPickaxe"),
      Row(TargetClass::ShovelSpot, "2d/Items/Shovel", "Shovel"),
      Row(TargetClass::RopeSpot, "2d/Items/Rope", "Rope"),
  };
});

}  // namespace
}  // namespace Game::Supplies
