// The marker of an encounter, and the visuals that the rows name for it.
#include "content/globe/signs.h"
#include "content/kit/model.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/profile/map/encounter_instance.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/encounters/encounter_particle_state.h"
#include "game/worldmap/encounters/seeker_encounter_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"

namespace Game::Globe {
namespace {

// "Map/Rarity/Epic" is a ring in the colour of that rarity, "Map/EventRarity/Epic" a dashed one.
std::shared_ptr<Engine::Sprite> RarityRing(std::string_view name, int dashes) {
  // Goes through the enumeration's names and fetches a row for the matching one alone. An unknown
  // name, or a rarity without a row, falls through to null.
  for (const auto& [known, value] : Engine::NamesOf<Rarity>().Members()) {
    const RarityData* row = known == name ? MetaData().Effects.GetRarityData(static_cast<Rarity>(value)) : nullptr;
    if (row) return RingSprite({1.8f, 0.2f, dashes, row->encounterComponentColor()});
  }
  return nullptr;
}
// The two families differ in the dashes they pass, 0 for a whole ring and 12 for a broken one.
const Engine::AssetFamily<Engine::Sprite> rarityRings("Map/Rarity/", [](auto name) { return RarityRing(name, 0); });
const Engine::AssetFamily<Engine::Sprite> eventRings("Map/EventRarity/",
                                                     [](auto name) { return RarityRing(name, 12); });

const Engine::Template encounterMarker("Map/Marker", [](Engine::GameObject& root) {
  AddTapTarget(root, 2, setBack);
  Engine::GameObject& ground = Kit::AddPart(root, "Ground", {setBack});
  root.Add<FoWEffector>().VisibilityRadius = 12;
  auto& marker = root.Add<EncounterComponent>();
  marker.spriteRenderer = AddRing(ground, "DefaultVisual", {0.9f, 0.9f, 0, parchment});
  // The default visual is the object that holds the renderer set above, so hiding the one hides
  // the other.
  marker.DefaultVisual = marker.spriteRenderer->Object();
  marker.SelectedPrefab = AddRing(ground, "Selected", {2.35f, 0.24f, 8, parchment}).Object();
  KeepTurning(*marker.SelectedPrefab);
  marker.filterOutColor = Engine::Rgb(0x27374A);
  // Starts and ends at 1, so a bounce leaves the size as it found it, with the peak of 1.4
  // halfway.
  marker.bounceCurve = Engine::Curve::Through({{0, 1}, {0.5f, 1.4f}, {1, 1}});
  for (const Rarity rarity : {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
    // These paths must keep the prefixes of the two families above: for Epic they ask for
    // "Map/Rarity/Epic" and "Map/EventRarity/Epic".
    marker.RarityBackgrounds[rarity] = Engine::Catalogue::Find<Engine::Sprite>("Map/Rarity/" + ToText(rarity));
    marker.EventBackgrounds[rarity] = Engine::Catalogue::Find<Engine::Sprite>("Map/EventRarity/" + ToText(rarity));
  }
});

// Appear and Hop run out into Idle by themselves. A hop starts from Idle or from Hop, so toSelect
// and toSpawn have no transition out of Appear. Vanish can be entered from any state, and no
// transition of its own leads out of it.
const Engine::Asset<Engine::AnimatorController> markerMotion("Map/MarkerMotion", [] {
  using Engine::AnimationClip, Engine::Pose;
  // One width serves x and z: sized(1.1, 1.25) scales by {1.1, 1.25, 1.1}. The path names "Model"
  // alone, so the rings beside it keep their size.
  const auto sized = [](float wide, float high) { return Pose().Scale("Model", {wide, high, wide}); };
  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddTriggers({"toSpawn", "toSelect", "toConsume"});
  Engine::AnimatorLayer& layer = controller->AddLayer("Model");
  auto& appear = layer.AddState(
      "Appear",
      AnimationClip::Once("Appear", 0.5f).Key(0, sized(0.01f, 0.01f)).Key(0.3f, sized(1.1f, 1.25f)).Key(0.5f, {}));
  auto& idle = layer.AddState("Idle");
  auto& hop = layer.AddState(
      "Hop",
      AnimationClip::Once("Hop", 0.35f).Key(0, sized(1.15f, 0.8f)).Key(0.15f, sized(0.95f, 1.25f)).Key(0.35f, {}));
  auto& vanish = layer.AddState(
      "Vanish",
      AnimationClip::Once("Vanish", 0.8f).Key(0, {}).Key(0.3f, sized(1.2f, 1.3f)).Key(0.8f, sized(0.01f, 0.01f)));
  layer.AnyGoesTo(vanish).When("toConsume");
  // Hop is in this list as well, so a second trigger begins the hop anew instead of waiting for
  // the first to end.
  for (Engine::AnimatorState* resting : {&idle, &hop}) {
    for (const char* trigger : {"toSelect", "toSpawn"}) resting->GoesTo(hop).When(trigger).Over(0.05f);
  }
  for (Engine::AnimatorState* moving : {&appear, &hop}) moving->GoesTo(idle).AtEnd();
  return controller;
});

// An encounter that has a model of its own shows that.
std::string ModelFor(const Engine::GameObject& visual, const std::string& kind) {
  // The marker is looked for above the visual, so the visual must already hang below it when it is
  // built. Without a marker, or while that has no instance, the name stays empty and the model of
  // the kind is used.
  const auto* marker = visual.GetAbove<EncounterComponent>();
  const std::string own = marker && marker->Instance() ? "Marker" + marker->Instance()->EncounterID() : "";
  return !own.empty() && Engine::Catalogue::Find<Engine::Mesh>("Meshes/" + own) ? own : "Marker" + kind;
}

// The child names matter here: the clips of "Map/MarkerMotion" move "Model" by that name.
void BuildVisual(Engine::GameObject& root, const std::string& kind) {
  root.Transform.SetLocalPosition(setBack);
  AddRing(root, "Pin", {1.6f, 1.6f, 0, Engine::WithAlpha(amber, 0.45f)});
  AddRing(root, "Background", {});
  Engine::GameObject& model = root.AddChild("Model");
  const std::string name = ModelFor(root, kind);
  // The scale goes on "Figure", a level below "Model", because the clips set the scale of "Model"
  // itself and would overwrite it.
  Kit::Place(model, name, {.Scale = modelScale}, "Figure");
  // The height is that of the mesh's top after scaling, since the bounds are those of the unscaled
  // mesh.
  KeepInSight(model, modelScale * Kit::MeshOf(name)->Bounds().max.y);
  root.Add<Engine::Animator>().SetController(Engine::Catalogue::Find<Engine::AnimatorController>("Map/MarkerMotion"));
  auto& particles = root.Add<EncounterParticleState>();
  particles.spawnParticles = AddSparks(root, "Spawn", 0, 14);
  particles.idleParticles = AddSparks(root, "Idle", 3, 0);
  particles.focusParticles = AddSparks(root, "Focus", 14, 0);
  particles.consumeParticles = AddSparks(root, "Consume", 0, 40);
}

// The kind is captured by value, because the builder is kept in a template and runs long after
// this call has returned.
Engine::Template::Builder VisualOf(std::string kind) {
  return [kind](Engine::GameObject& root) { BuildVisual(root, kind); };
}

// Whom the raiders want: it points from their camp to the player's home.
const Kit::Model raidersHeading("RaidersHeading", [](Kit::Shape& shape) {
  // A quarter turn about x lays the plate flat, so its tip, at 0.8 in the drawing, points along z
  // and ends 2.2 + 0.8 = 3 from the origin.
  shape.At({{0, 0.4f, 2.2f}, {90, 0, 0}}, [&] {
    shape.Plate({{0, 0.8f}, {0.75f, -0.4f}, {0, -0.12f}, {-0.75f, -0.4f}}, Kit::Glowing(0xE83840),
                {.Middle = {0, 0.15f}});
  });
});

void BuildRaid(Engine::GameObject& root) {
  BuildVisual(root, "BaseDefense");
  Engine::GameObject& heading = Kit::Place(root, "RaidersHeading");
  heading.Add<Engine::PathFollower>().MovesByItself = false;
  // Has to agree with the model, whose tip points along z.
  heading.Add<SeekerEncounterComponent>().facingAxis = SeekerEncounterComponent::FacingAxis::Z;
}

// The string given to VisualOf becomes part of a mesh name, as "Forest" becomes "MarkerForest".
// Both homebase entries share one kind, and the raid has a builder of its own for its heading.
const Engine::Template markerVisuals[] = {
    {"Markers/Forest", VisualOf("Forest")},
    {"Markers/Tundra", VisualOf("Tundra")},
    {"Markers/Swamp", VisualOf("Swamp")},
    {"Markers/Desert", VisualOf("Desert")},
    {"Markers/Outpost", VisualOf("Outpost")},
    {"Markers/Boss", VisualOf("Boss")},
    {"Markers/BaseDefense", &BuildRaid},
    {"Homebase_Visit_Forest", VisualOf("Homebase")},
    {"Homebase_Visit_Tundra", VisualOf("Homebase")},
};

}  // namespace
}  // namespace Game::Globe
