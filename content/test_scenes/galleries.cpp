// The scenes in which modules and shells are looked at outside of an encounter.
#include "content/places/modules/module.h"
#include "content/test_scenes/test_level.h"
#include "content/theme/theme.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/debug/galleries/level_galleries.h"
#include "game/debug/galleries/module_tester.h"
#include "game/debug/panels/debug_menu.h"
#include "game/debug/test_scenes/test_scene_game_manager.h"
#include "game/levels/modules/module_slot_component.h"
#include "game/levels/modules/module_spawner_component.h"

namespace Game::TestScenes {
namespace {

// A shell has its own start; a module is entered in the middle of its front.
Engine::Vector3 EntranceOf(const Engine::GameObject& piece) {
  // A start laid down in the piece wins over any size it may have.
  if (const Engine::GameObject* start = piece.FindChild("PlayerPartyPosition")) return start->Transform.Position();
  const auto* size = piece.Get<ModuleSizeComponent>();
  // Half the depth back from the centre is the front edge, and 1 less is just inside it: a depth
  // of 16 gives a point 7 before the centre. A piece without a size is entered at its own
  // position.
  return piece.Transform.Position() - Engine::forward * (size ? size->currentSize.y / 2 - 1 : 0);
}

// Has a button for each piece, which takes the player there.
void AddGuideTo(Gallery& gallery, TestSceneGameManager& level, const Theme::Piece& panel) {
  DebugMenu& guide = MakeDebugMenuOf(panel);
  guide.ClearButtons();
  // Buttons are made as pieces arrive, so this handler has to be in place before the gallery lays
  // out its first one.
  gallery.PiecePlaced.Subscribe(guide, [&guide, &level](Engine::GameObject& piece, BiomeType biome) {
    // The entrance is worked out when the piece is placed and copied into the handler, so a click
    // doesn't need the piece itself.
    guide.AddDebugButton(piece.Name, ToText(biome), [&guide, &level, entrance = EntranceOf(piece)] {
      // Until there is a character, a click just closes the menu.
      if (level.mc) level.mc->TeleportCharacter(entrance);
      guide.hideMenu();
    });
  });
  // Walkable ground is computed once, after the last piece is laid out. Built any earlier, it
  // would lack the pieces that came later.
  gallery.LaidOut.Subscribe(level, [&level] { level.Object().Get<Engine::NavigationSurface>()->Build(); });
}

// A flat square outline of so many module units a side, centred on its object. For 2 units the
// reach is one moduleUnit each way, and the name is "Area2x2".
std::shared_ptr<const Engine::Template> AreaOutline(int units) {
  return Engine::Template::Unlisted(Engine::Format("Area{0}x{0}", units), [units](Engine::GameObject& root) {
    // The small height keeps the line from sinking into the ground.
    const float reach = static_cast<float>(units) * Places::moduleUnit / 2, height = 0.1f;
    auto& line = root.Add<Engine::LineRenderer>();
    line.Points = {{-reach, height, -reach}, {reach, height, -reach}, {reach, height, reach}, {-reach, height, reach}};
    // The points are relative to the object, so the outline goes wherever its area is put. It lies
    // flat instead of turning to the camera.
    line.IsInWorldSpace = line.FacesCamera = false;
    line.IsClosed = true;
    line.StartColor = line.EndColor = Engine::Rgb(0xFFD25E);
  });
}

// Its columns hold two modules each: caves and houses lie far north of theirs, and would stand in a third.
const Engine::SceneContent moduleGalleryScene("ModuleGallery", [](Engine::Scene& scene) {
  TestSceneGameManager& level = AddTestLevel(scene, {0, -19});
  // 412 wide and 50 deep, close to the gallery's width of 420 and lenght of 44 below. Change these
  // numbers together.
  AddTestGround(scene.Add("Ground"), Places::forest, {{-400, -46}, {12, 4}});
  auto& gallery = scene.Add("Gallery").Add<ModuleSpawnerSceneManager>();
  gallery.lenght = 44;
  gallery.width = 420;
  gallery.distanceBetween = 16;
  gallery.maximumSize = 8;
  gallery.showDesert = gallery.showSwamp = true;
  // In order of size: index 0 holds the outline for one unit, index 2 the one for three.
  gallery.Areas = {AreaOutline(1), AreaOutline(2), AreaOutline(3)};
  AddGuideTo(gallery, level, AddTestPanel(scene, "Modules"));
});

const Engine::SceneContent shellGalleryScene("ShellGallery", [](Engine::Scene& scene) {
  TestSceneGameManager& level = AddTestLevel(scene, {0, -3});
  AddTestClearing(scene, Places::forest);
  auto& gallery = scene.Add("Gallery").Add<ShellSpawnerSceneManager>();
  // The start is a child of the gallery, so its -80 counts from there, and moving the gallery
  // moves the whole layout.
  gallery.StartPosition = gallery.Object().AddChild("StartPosition");
  gallery.StartPosition->Transform.SetLocalPosition({-80, 0, 0});
  gallery.width = 500;
  gallery.distanceBetween = 30;  // a shell's rim reaches beyond its size
  gallery.maximumSize = 80;
  gallery.showDesert = gallery.showSwamp = true;
  AddGuideTo(gallery, level, AddTestPanel(scene, "Shells"));
});

const Engine::SceneContent moduleTesterScene("TestModules", [](Engine::Scene& scene) {
  AddTestLevel(scene, {0, -10});
  AddTestClearing(scene, Places::forest);
  Engine::GameObject& slots = scene.Add("Slots");
  slots.AddChild("ModuleSpawner").Add<ModuleSpawnerComponent>().Spawned = true;  // the tester chooses
  slots.AddChild("Slot").Add<ModuleSlotComponent>();
  const Theme::Piece buttons = TestButtonGrid(AddTestPanel(scene, "Modules").List());
  // The manager sits on the grid itself and gets the template from which its buttons are made.
  buttons.Object().Add<ModuleButtonManager>().prefabButton = TestButtonTemplate();
});

}  // namespace
}  // namespace Game::TestScenes
