/*
 * Films models and the survivor with cameras that draw into render textures, and makes the flat
 * views that show those textures on a screen. A rig and its view look up the same texture by
 * address, so neither needs a reference to the other. The survivor's figure is not built with his
 * studio: SurvivorTurner, which sits on his view, puts it on the studio's table. AddStudios must
 * therefore have run before a SurvivorView is created, or the turner finds no table to turn.
 */
#include "content/screens/items/studios.h"

#include <cmath>

#include "content/kit/model.h"
#include "content/kit/studio.h"
#include "content/screens/items/item_widgets.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/pointer_event.h"
#include "engine/ui/graphics/raw_image.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/preview/ui_3d_object_angle.h"
#include "game/ui/look/character_preview_camera.h"
#include "game/weapons/previews/preview_weapon_manager_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game::ItemLook {
namespace {

using Engine::GameObject;
using Engine::RenderTexture;

// They are larger than they are shown, which smooths their edges.
constexpr char modelFilm[] = "Films/Model", survivorFilm[] = "Films/Survivor";
// The size also sets the shape of the view on screen, because FilmView works out its width from
// it.
const Engine::Asset<RenderTexture> modelFilmAsset(modelFilm,
                                                  [] { return RenderTexture::WithSmallerCopies({768, 480}); });
const Engine::Asset<RenderTexture> survivorFilmAsset(survivorFilm,
                                                     [] { return RenderTexture::WithSmallerCopies({600, 800}); });

// Keeps the film's proportions: a height of 240 with the 768 by 480 film gives a width of 240 *
// 768 / 480 = 384. The address must name a registered film, as its size is read at once.
Piece FilmView(const Piece& parent, std::string name, std::string_view address, float height) {
  const auto film = Engine::Catalogue::Find<RenderTexture>(address);
  const Engine::Vector2 size = film->Size().AsVector();
  const Piece view = parent.Area(std::move(name)).Width(height * size.x / size.y).Height(height);
  view.Object().Add<Engine::RawImage>().Texture = film;
  return view.CentreOn(Anchor::centre);
}

// The camera is given the CustomizableCharacter layer, so whatever is to be filmed has to be on
// that layer. survivorOnTurf puts its whole tree there.
Engine::Camera& AddFilmCamera(GameObject& stage, std::string_view address) {
  Engine::Camera& camera = Kit::AddStudioCamera(stage, Engine::LayerBit(GameLayers::CustomizableCharacter));
  camera.Target = Engine::Catalogue::Find<RenderTexture>(address);
  return camera;
}

// A tilted family shows its models from above, and they turn around their own upright.
void AddFamily(GameObject& rig, std::string name, std::string pivotName, float tilt) {
  // The tilt belongs to the outer object and the turntable to its child. The spin thus happens
  // inside the tilt, and its axis leans along with the family.
  GameObject& pivot = Kit::AddPart(rig, std::move(name), {{0, 0, 0}, {-tilt, 0, 0}}).AddChild(std::move(pivotName));
  auto& table = pivot.Add<InventoryTurnTableScript>();
  table.turnTableTransform = pivot;
  table.secondsToFullTurn = 14;
}

void AddModelStudio(GameObject& root) {
  constexpr float tilt = 24;
  AddFamily(root, "Furnishings", "RotateParent_FUR", tilt);
  AddFamily(root, "Weapons", "RotateParent_WPN", 0);
  AddFamily(root, "Gear", "RotateParent_GEA", 0);
  AddFamily(root, "Decorations", "RotateParent_DEC", tilt);

  auto& rig = root.Add<UI_3dDisplayObjects>();
  // Uses the same constant as the two tilted families above, so a change of tilt reaches both.
  rig.funishingDefaultRotation = rig.decorationDefaultRotation = {-tilt, 0, 0};
  rig.shortWeaponDefaultRotation = {-25, 90, 0};
  rig.gearDefaultRotation = {0, 200, 0};
  rig.camLocalPos_Furnishing = {0, 0.8f, -24};
  rig.ViewMargin = 0.08f;
  rig.cameraRT = AddFilmCamera(root, modelFilm);
  rig.cameraRT->FieldOfView = 6;  // from far away the camera's steps are small ones
  rig.cameraRT->NearDistance = 2;
  rig.cameraRT->FarDistance = 420;
  // The camera's object starts inactive, so nothing is filmed for models until it is switched on.
  rig.cameraRT->Object().SetActive(false);
}

const Engine::Template survivorOnTurf("Figures/SurvivorOnTurf", [](GameObject& root) {
  Kit::Place(root, "Turf");
  GameObject& figure = root.AddChild("Survivor");
  Engine::Catalogue::Find<Engine::Template>("Figures/Preview")->Build(figure);
  auto* animator = figure.Get<Engine::Animator>();
  figure.Add<CharacterAnimatorComponent>().Animator = animator;
  figure.Add<PreviewWeaponManagerComponent>().animator = animator;
  figure.Get<VisualAnchorsComponent>()->WeaponHand->Transform.SetLocalScale(Engine::Vector3(0.85f));
  // Comes last so that it reaches the turf, the figure and what the preview template has built.
  // Objects attached later are not covered by this call.
  GameObjectExtentions::SetLayerRecursively(root, GameLayers::CustomizableCharacter);
});

// A figure's ink line is measured for the action camera, and far too thick from so near.
void ThinInk(const GameObject& object) {
  // Goes through the whole tree. An object without a renderer is passed over, but its children are
  // still visited. Setting the same value again changes nothing, so the walk can be repeated each
  // frame.
  if (auto* renderer = object.Get<Engine::Renderer>()) renderer->Overrides().SetFloat("_Outline", 0.35f);
  for (const auto& child : object.Children()) ThinInk(*child);
}

// Brings the survivor into his studio when he is first to be seen. He turns to and fro, and a finger turns him round.
class SurvivorTurner final : public Engine::Component, public Engine::IDragHandler {
  // Without a studio table_ stays null, and OnLateFrame then merely counts the time. The figure is
  // added only to an empty table, so a view created later finds the survivor already there and
  // does not add a second one.
  void OnCreated() override {
    auto* studio = Engine::Scenes::FindFirst<EnableCustomizableCharacterCamera>();
    if (!studio) return;
    table_ = studio->Object().FindChild("Table");
    if (table_->Children().empty()) Engine::Instantiate(survivorOnTurf, table_.Get());
  }
  void OnLateFrame() override {
    seconds_ += Engine::Time::UnscaledDelta();
    // Untouched, he sways 24 degrees to either side of -12, from -36 to 12, and takes about 9
    // seconds (2 * pi / 0.7) to go there and back. A drag of 50 in x takes 40 off turnedByHand_,
    // which moves the middle of the sway to -52. Unscaled time keeps him moving while the game's
    // time is slowed or stopped.
    const float heading = turnedByHand_ - 12 + 24 * std::sin(seconds_ * 0.7f);
    if (!table_) return;
    table_->Transform.SetLocalRotation(Engine::FromAngles({0, heading, 0}));
    ThinInk(*table_->Children().front()->FindChild("Survivor"));  // gear and weapons come when they are loaded
  }
  void OnDrag(const Engine::PointerEvent& event) override { turnedByHand_ -= event.Delta.x * 0.8f; }

  Engine::Ref<GameObject> table_;
  float seconds_ = 0, turnedByHand_ = 0;
};

void AddSurvivorStudio(GameObject& root) {
  // SurvivorTurner looks this child up by name and takes the first thing on it to be the
  // survivor's template, so the name must stay and nothing else should be put on the table here.
  root.AddChild("Table");
  Engine::Camera& camera = AddFilmCamera(root, survivorFilm);
  camera.IsOrthographic = true;
  camera.OrthographicSize = 1.62f;
  camera.FarDistance = 24;
  // The position is set before LookAt, because the direction is worked out from where the camera
  // stands.
  camera.Object().Transform.SetPosition({0, 3.8f, 12});
  camera.Object().Transform.LookAt({0, 1.02f, 0});
  root.Add<EnableCustomizableCharacterCamera>().RenderCamera = camera;
}

}  // namespace

// Untouchable, so touches pass by the picture. SurvivorView leaves that out, since its turner
// needs the drags.
Piece ModelView(const Piece& parent, float height) {
  return FilmView(parent, "ModelView", modelFilm, height).Untouchable();
}

Piece SurvivorView(const Piece& parent, float height) {
  const Piece view = FilmView(parent, "SurvivorView", survivorFilm, height);
  view.Object().Add<SurvivorTurner>();
  return view;
}

void AddStudios(Engine::Scene& scene) {
  AddModelStudio(scene.Add("ModelStudio"));
  AddSurvivorStudio(scene.Add("SurvivorStudio"));
}

}  // namespace Game::ItemLook
