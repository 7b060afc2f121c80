// The player's base with the world map, another player's base, and the ground of the defences beside each.
#include "content/buildings/measures.h"
#include "content/globe/globe.h"
#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "content/scenes/homebase/base_cameras.h"
#include "content/scenes/homebase/building_plot.h"
#include "content/screens/ui_hub.h"
#include "content/theme/theme.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/online/rooms/room_client.h"
#include "engine/ui/canvas/canvas.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/game_layers.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/grid/grid_renderer_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/scene/back_to_homebase.h"
#include "game/homebase/scene/hidden_on_world_map.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/loading/scene_loaders.h"
#include "game/presentation/fade_out_screen_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/worldmap/camera/world_camera_component.h"

namespace Game::Homebase {
namespace {

using Engine::GameObject;

// The buildings cut their own holes.
class WalkableClearing final : public Engine::NavigationSurface {
  // Waits for the start, because AddParty sets the layers after it has added the component. A
  // build at creation could miss them.
  void OnStarted() override { Build(); }
};

// Lays the floor that characters walk on and adds the spawner of the party, with the registry of
// targets on the same object.
PlayerPartySpawnerComponent& AddParty(GameObject& home) {
  GameObject& floor = home.AddChild("Floor");
  floor.SetLayer(GameLayers::MainGround);
  // The extra 3 let the floor reach 1.5 beyond the plot on each side.
  AddSlab(floor, 2 * Buildings::plotReach + 3);
  floor.Add<WalkableClearing>().Layers = GameLayers::walkable;

  auto& party = home.AddChild("Party").Add<PlayerPartySpawnerComponent>();
  party.Object().Add<TargetableManagerComponent>();
  // The same figure is used with and without the network.
  party.mainCharacterAssetName = party.NetworkMainCharacter = "Characters/Drovask";
  party.GameCameraTemplate = walkingCameraTemplate;
  party.DestroyExistingCamera = false;
  // The place is relative to the party's object, which hangs under the home root.
  party.SpawnPositions = {Kit::AddPart(party.Object(), "Doorstep", {{0.8f, 0, -5.5f}})};
  return party;
}

// Covers the screen with an image and a spinner for the fade component to control. The image
// starts with an alpha of 0 and the spinner hidden, so the scene opens uncovered.
void AddFadeScreen(Engine::Scene& scene) {
  GameObject& root = scene.Add("FadeScreen");
  const Theme::Piece canvas = Theme::Overlay(root);
  GameObject& cover = canvas.Area("Cover").Cover().Object();
  // Well below the 30,000 of the advert card, which therefore stays on top of a fade.
  root.Get<Engine::Canvas>()->SortingOrder = 50;
  auto& fade = root.Add<FadeOutScreenComponent>();
  fade.blackScreenImage = cover.Add<Engine::Image>();
  fade.blackScreenImage->Color = Engine::WithAlpha(Theme::Palette::night, 0);
  fade.Ring = canvas.Spinner().CentreOn(Engine::Anchor::centre).Hidden();
}

// The parts of a finished base that the two scenes still adjust. These are references into the
// scene, so they hold no longer than its objects do.
struct BaseScene {
  BuildingPlacementComponent& Placement;
  PlayerPartySpawnerComponent& Party;
  UIManager& Hub;
};

// The loader goes by the order of the roots: the placement must listen before the manager may put it to sleep.
BaseScene AddBase(Engine::Scene& scene) {
  AddMainCamera(scene);
  // One overview camera serves the placement, the base and the manager, so it has to exist before
  // them.
  HomebaseCameraComponent& camera = AddOverviewCamera(scene);

  GameObject& home = scene.Add("HomeRoot");
  BuildingPlacementComponent& placement = AddHomePlot(home);
  home.Add<GridRendererComponent>();
  home.Add<BaseBuildingPlacement>().homebaseCamera = camera;
  Lighting::AddLight(home, "Forest_Home");
  PlayerPartySpawnerComponent& party = AddParty(home);
  // AddHomePlot has put this component on the root; before that call there would be nothing to
  // get.
  auto& base = *home.Get<HomebaseComponent>();
  base.CameraTycoon = camera;
  base.xOffset = 0;
  base.zOffset = 3;  // the middle of the base, rather than the doorstep

  auto& manager = scene.Add("HomebaseWorldManager").Add<HomebaseWorldManagerComponent>();
  manager.HomeRoot = home;
  manager.HomebaseComponent = base;
  manager.homebaseCamera = camera;
  // The world camera is built on the manager's own object, so it stays outside the home root.
  manager.m_WorldCameraComponent = Globe::AddWorldCamera(manager.Object());
  manager.FadeDuration = 0.5f;

  UIManager& hub = AddUiHub(scene);
  AddFadeScreen(scene);
  // The loader comes last, when the roots it works with are in the scene.
  scene.Add("Loader").Add<HomebaseLoaderManager>();
  return {placement, party, hub};
}

// The button lies in the safe area, pinned to the top. Its handler is a component on the same
// root, so the two go together.
void AddWayHome(Engine::Scene& scene) {
  GameObject& root = scene.Add("WayHome");
  const Theme::Piece button =
      Theme::Overlay(root).SafeArea().Button("BackHomeButton", "UI_Btn_BackHome", Theme::Symbol::Home);
  button.Pin(Engine::Anchor::top, {0, Theme::Space::margin});
  button.Get<Engine::Button>().Clicked.Subscribe<&ButtonBackToHomebase::OnClick>(root.Add<ButtonBackToHomebase>());
}

// Two levels: the outer object stands at defencePlace and is the one hidden on the world map, and
// the plot is its child, which thus needs no offset of its own.
BuildingPlacementComponent& AddDefences(Engine::Scene& scene) {
  GameObject& land = scene.Add("Defences");
  land.Transform.SetPosition(defencePlace);
  land.Add<HiddenOnWorldMap>();
  BuildingPlacementComponent& placement = AddDefencePlot(land.AddChild("DefenceRoot"));
  // The loader is a root of its own, so hiding the land doesn't reach it.
  scene.Add("Loader").Add<BaseDefenseLoaderManager>().BuildingPlacement = placement;
  return placement;
}

const Engine::SceneContent homebaseScene("Homebase", [](Engine::Scene& scene) {
  PlayerPartySpawnerComponent& party = AddBase(scene).Party;
  // Set after the build, on the spawner that AddBase returned. A visit sets just the network flag,
  // so isHomebase keeps its default there.
  party.isHomebase = party.IsNetworkSpawn = true;
  AddPicturesAhead(scene);
});

// The way here has led into the host's room, if that could be had.
const Engine::SceneContent homebaseVisitScene("HomebaseVisit", [](Engine::Scene& scene) {
  const BaseScene base = AddBase(scene);
  // The plot itself is built like the player's own, with isHomeBase true; this flag is what tells
  // a visit apart.
  base.Placement.IsVisiting = true;
  // Asked once, while the scene is being built. Without a room the party is spawned locally, and
  // joining one later doesn't change this flag.
  base.Party.IsNetworkSpawn = Engine::RoomClient::Main().IsInRoom();
  base.Hub.homebaseType = HomebaseType::OtherBase;
  AddWayHome(scene);
});

// The returned placement is left as it is, whereas the visit below marks it.
const Engine::SceneContent baseDefenseScene("BaseDefense", [](Engine::Scene& scene) { AddDefences(scene); });
const Engine::SceneContent baseDefenseVisitScene("BaseDefenseVisit",
                                                 [](Engine::Scene& scene) { AddDefences(scene).IsVisiting = true; });

}  // namespace
}  // namespace Game::Homebase
