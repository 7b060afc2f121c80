/*
 * Puts together what a playable test scene needs: a run with a profile and an encounter, an action
 * stage with its managers, flat ground with a collider, and a side panel with debug buttons. The
 * functions build on one another through what they answer: AddTestClearing wraps AddTestGround,
 * and the piece from AddTestPanel is what MakeDebugMenuOf fills. What they make hangs on objects
 * of the scene, so a caller can drop the returned references and pieces.
 */
#include "content/test_scenes/test_level.h"

#include "content/kit/model.h"
#include "content/places/site/level_ground.h"
#include "content/scenes/action_scenes.h"
#include "content/theme/theme.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/game_layers.h"
#include "game/debug/panels/debug_button.h"
#include "game/debug/panels/debug_menu.h"
#include "game/debug/performance/performance_monitor.h"
#include "game/debug/test_scenes/test_scene_game_manager.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/profile/map/debug_player_profile_component.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/menus/object_switches.h"

namespace Game::TestScenes {

using Engine::Vector2;
using Theme::Piece;

namespace {

// Takes the place of whatever run the tester comes from.
class MadeUpRun final : public Engine::Component {
  // The current encounter becomes null before the default one is generated, so that generating
  // doesn't start out from an encounter of an earlier run.
  void OnCreated() override {
    Profile().Outing.SetCurrentEncounter(nullptr);
    Profile().Outing.GenerateDefaultEncounter();
  }
};

}  // namespace

TestSceneGameManager& AddTestLevel(Engine::Scene& scene, Vector2 start, bool isShared) {
  Engine::GameObject& run = scene.Add("TestRun");
  run.Add<DebugPlayerProfileComponent>().SceneWeathers = {"Forest_Day"};
  run.Add<MadeUpRun>();
  run.Add<PerformanceMarker>().Scope = scene.Name();

  Engine::GameObject& controller = AddActionStage(scene, isShared);
  controller.Add<Engine::NavigationSurface>().WalkableLayers = GameLayers::walkable;
  controller.Add<EncounterSpawningManager>();
  // The spawner is searched from the controller's parent downwards and dereferenced at once, so
  // the stage has to contain one by now.
  auto& party = *controller.Parent()->GetBelow<PlayerPartySpawnerComponent>(Engine::GameObject::Which::All);
  // AddPart runs once and its result is copied twice, so both entries mean the same Start part and
  // two characters share one point. Whatever positions the stage had set are replaced.
  party.SpawnPositions.assign(2, Kit::AddPart(run, "Start", {Places::OnGround(start)}));
  return controller.Add<TestSceneGameManager>();
}

// Widens the played plot by 17 on both sides, by 9 at its near end and by 13 at its far end. The
// plot from (-13, -14) to (13, 11) becomes (-30, -23) to (30, 24).
static Kit::Plot InSightOf(Kit::Plot played) {
  return {played.Least - Vector2(17, 9), played.Most + Vector2(17, 13)};
}

// The land is told of the wider plot as well as the played one, but the collider covers just the
// played one: beyond it there is scenery and no floor.
Places::Site AddTestGround(Engine::GameObject& root, const Places::Region& region, Kit::Plot played) {
  root.Add<Places::LevelGround>().Untouched.emplace(region.Climate, InSightOf(played), played);
  Engine::GameObject& floor = root.AddChild("Floor");
  floor.SetLayer(GameLayers::MainGround);
  auto& slab = floor.Add<Engine::BoxCollider>();
  // The slab is one unit thick and its centre lies half a unit down, so its upper face is at
  // height 0. For a plot from (-13, -14) to (13, 11) it measures 26 by 1 by 25 around (0, -0.5,
  // -1.5).
  slab.SetSize(Places::OnGround(played.Most - played.Least) + Engine::up);
  slab.SetCenter((Places::OnGround(played.Least + played.Most) - Engine::up) / 2.f);
  // The seed comes from the region's name, so test grounds of the same region share it without
  // passing a number along.
  return Places::Site(root, region, played, Places::SeedOf(region.Name));
}

Engine::GameObject& AddTestClearing(Engine::Scene& scene, const Places::Region& region) {
  constexpr Kit::Plot clearing{{-13, -14}, {13, 11}};
  Places::Site site = AddTestGround(scene.Add(std::string(region.Name)), region, clearing);
  // The path starts at -23, which is the near edge of what InSightOf answers for this clearing
  // (-14 - 9), and ends inside the plot. Whoever changes the plot or those margins has to move
  // this first point too.
  site.Path({{-1, -23}, {0.5, -15}, {0, -9}});
  site.GrowRim(InSightOf(clearing));
  return site.Root();
}

Piece AddTestPanel(Engine::Scene& scene, std::string title) {
  using namespace Theme;
  constexpr int testPanelOrder = 30'000;  // below the console
  Engine::GameObject& root = scene.Add("TestPanel");
  const Piece screen = Overlay(root);
  screen.Get<Engine::Canvas>().SortingOrder = testPanelOrder;
  const Piece panel = screen.Panel().On(Surface::Popup).Width(Measure::popup).Height(Measure::popupList);
  panel.Pin(Engine::Anchor::left, {Space::usual, 0}).Padded(Space::usual).Spaced(Space::gap);
  panel.Heading().Says(std::move(title));

  // The toggle sits on the root and the button on the screen, not on the panel. Were they on the
  // panel, hiding it would take away the means to show it again.
  auto& toggle = root.Add<ActivateMenu>();
  toggle.Menu = panel;
  const Piece button = screen.RoundButton("TestPanelButton", Symbol::Menu, Measure::pill);
  button.Pin(Engine::Anchor::top, {Measure::tab, Space::tight});
  button.Get<Engine::Button>().Clicked.Subscribe<&ActivateMenu::ActivateMenuFonction>(toggle);
  return panel;
}

// MakeDebugMenuOf takes its button container from here too, so a new cell size changes the debug
// menu along with the other test panels.
Piece TestButtonGrid(const Piece& column) {
  return column.Grid(3, {150, Theme::Measure::tab});
}

// The lambda runs later, once for each button made from the template, so it captures the face and
// the tone by value.
static std::shared_ptr<const Engine::Template> DebugButtonOn(Theme::Surface face, Theme::Tone tone) {
  return Engine::Template::Unlisted("DebugButton", [=](Engine::GameObject& root) {
    const Piece button = Piece(root).Arranging(Engine::Horizontal).On(face).Height(Theme::Measure::pill);
    button.Padded(Theme::Space::gap, 0).Aligned(Engine::Anchor::centre).Note().Named("Label").Toned(tone);
    button.Pressable<DebugButton>();
  });
}

std::shared_ptr<const Engine::Template> TestButtonTemplate() {
  return DebugButtonOn(Theme::Surface::Button, Theme::Tone::Plain);
}

// The row of categories is added before the list, which puts it above the buttons in the panel's
// column. The two templates come from the same builder and differ just in face and tone.
DebugMenu& MakeDebugMenuOf(const Piece& panel) {
  auto& menu = panel.Object().Add<DebugMenu>();
  menu.categoryButtonPrefab = DebugButtonOn(Theme::Surface::Pill, Theme::Tone::Cool);
  menu.categoryContainer = panel.Row("Categories").Height(Theme::Measure::pill).Spaced(Theme::Space::small);
  menu.buttonPrefab = TestButtonTemplate();
  menu.buttonContainer = TestButtonGrid(panel.List());
  return menu;
}

}  // namespace Game::TestScenes
