// The player on the map: the avatar, the base and the end of the path.
#include "content/globe/traveller.h"

#include "content/figures/clips/gaits.h"
#include "content/figures/clips/repertoire.h"
#include "content/figures/figure.h"
#include "content/globe/signs.h"
#include "content/kit/model.h"
#include "engine/animation/animator_controller.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/weapons/gear/player_gear_combiner_component.h"
#include "game/worldmap/players/network_player_component.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/travel/travel_marker_component.h"
#include "game/worldmap/visibility_radius_component.h"

namespace Game::Globe {

// Two states that the bool "Walking" switches between, in both directions. The name in AddBools
// must match the one in the transitions and the one that is set from outside. Each call makes a
// new controller.
static std::shared_ptr<Engine::AnimatorController> WalkingController() {
  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddBools({"Walking"});
  Engine::AnimatorLayer& body = controller->AddLayer("Body");
  Engine::AnimatorState& idle = body.AddState("Idle", Figures::StandingAtEase());
  Engine::AnimatorState& walk = body.AddState("Walk", Figures::Gait{.Seconds = 0.6f, .Stride = 34}.Clip("Walk"));
  idle.GoesTo(walk).When("Walking");
  walk.GoesTo(idle).Unless("Walking");
  return controller;
}

Engine::GameObject& AddWalker(Engine::GameObject& parent, float scale) {
  Engine::GameObject& walker = Kit::AddPart(parent, "Figure", {.Scale = scale});
  Figures::AddFigure(walker, "Drovask").SetController(WalkingController());
  return walker;
}

// A dart with a notch at its back, tipped to lie flat and 1.3 ahead of the figure's middle, beyond
// the ring of 0.85 that the avatar stands in.
static const Kit::Model headingArrow("MapArrow", [](Kit::Shape& shape) {
  shape.At({{0, 0.35f, 1.3f}, {90, 0, 0}}, [&] {
    shape.Plate({{0, 0.5f}, {0.45f, -0.25f}, {0, -0.08f}, {-0.45f, -0.25f}}, Kit::Glowing(parchment),
                {.Middle = {0, 0.1f}});
  });
});

// The name is the one that the world map gives as its MapPlayerPrefab, so the two change together.
// The same goes for the homebases and the travel marker below.
static const Engine::Template mapAvatar("Map/Avatar", [](Engine::GameObject& root) {
  root.Add<Engine::PathSeeker>();
  root.Add<Engine::PathFollower>().MovesByItself = false;
  auto& feet = root.Add<Engine::SphereCollider>();  // which tell it its region
  feet.SetTrigger(true);
  feet.SetRadius(0.4f);
  // The gear goes on the walker's own object, which carries the figure and the scale of 1.25, and
  // not on the root.
  Figures::Dress<PlayerGearCombinerComponent>(AddWalker(root, 1.25f));
  KeepInSight(root, 2.6f);
  root.Add<NetworkPlayerManager>()._mapPlayerPrefab = "Map/NetworkPlayer";
  AddRing(root, "Ring", {0.85f, 0.12f, 0, parchment});
  auto& player = root.Add<MapPlayerComponent>();
  player.directionArrow = Kit::Place(root, "MapArrow");
  player.directionArrow->SetActive(false);
});

// The colour is captured by value, since the builder outlives this call. Forest and tundra differ
// in nothing but the colour of the ring.
static Engine::Template::Builder HomebaseIn(Engine::Color color) {
  return [color](Engine::GameObject& root) {
    // The root stays at the place itself, while the tap sphere and the yard are both moved by
    // setBack. Move one without the other and a tap on the model misses.
    AddTapTarget(root, 2.3f, setBack);
    Engine::GameObject& yard = Kit::AddPart(root, "Yard", {setBack});
    root.Add<MapHomebaseComponent>().spriteRenderer = AddRing(yard, "Pin", {2.6f, 0.2f, 0, color});
    constexpr float scale = modelScale * 1.25f;
    Kit::Place(yard, "MarkerHomebase", {.Scale = scale}, "Figure");
    // The mesh is measured before scaling, so its top is multiplied by the same factor, 2.4 * 1.25
    // = 3: a model 0.9 high needs 2.7. Asking for the bounds also builds the mesh, if nothing has
    // yet.
    KeepInSight(yard, scale * Kit::MeshOf("MarkerHomebase")->Bounds().max.y);
  };
}
static const Engine::Template forestHomebase("Map/ForestHomebase", HomebaseIn(Engine::Rgb(0xB8F090)));
static const Engine::Template tundraHomebase("Map/TundraHomebase", HomebaseIn(Engine::Rgb(0x8FC7E8)));

// Three looks hang side by side on one root, and the component gets a reference to each: the offer
// with its model, the goal and the refusal.
static const Engine::Template travelMarker("Map/TravelMarker", [](Engine::GameObject& root) {
  AddTapTarget(root, 1.6f);
  auto& marker = root.Add<TravelMarkerComponent>();
  marker.travelSelectionObject = root.AddChild("Offered");
  Kit::Place(*marker.travelSelectionObject, "MarkerTravel", {.Scale = modelScale}, "Figure");
  // The ring turns and the model beside it stands still. The eight dashes let the turning be seen;
  // on an unbroken ring it would not show.
  KeepTurning(AddRing(*marker.travelSelectionObject, "Ring", {1.4f, 0.22f, 8, amber}).Object());
  marker.travelToDestinationObject = AddRing(root, "Goal", {1.15f, 0.18f, 0, amber}).Object();
  // This red is also the map's invalidPath, so the marker and the line to it match.
  marker.travelInvalid = AddRing(root, "Invalid", {1.15f, 0.3f, 4, Engine::Rgb(0xFF4848)}).Object();
});

}  // namespace Game::Globe
