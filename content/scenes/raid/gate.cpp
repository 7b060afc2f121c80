/*
 * Builds the gate that raiders attack, with a rampart made from the walls that the player owns.
 * AddGate sums up the strength from the raid's level and those walls, gives it to the health
 * component and then adds what reacts to it. GateDamage listens to that health and shakes the gate
 * or swaps it for its wreck. The health bar is a flat model with a shader of its own, turned to
 * the camera and kept clear of the lower part of the picture.
 */
#include "content/scenes/raid/gate.h"

#include <algorithm>

#include "content/buildings/measures.h"
#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/levels/played_encounter.h"
#include "game/presentation/cameras/camera_helpers.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/player_profile_component.h"

namespace Game::Raid {
namespace {

using Engine::GameObject;

constexpr float bareGateHealth = 500, moreWithEachHall = 250, shareOfAWall = 0.1f;
constexpr size_t mostWallPieces = 14;

constexpr const char* healthBarVertexCode = R"(
out vec2 onBar;
void main() {
  onBar = vertexPosition.xy;
  gl_Position = ToClip(Place().position);
})";

constexpr const char* healthBarFragmentCode = R"(
uniform float _Step;
in vec2 onBar;
void main() {
  float outside = length(vec2(max(abs(onBar.x) - 1.5, 0.0), onBar.y));
  vec3 health = mix(vec3(1.0, 0.16, 0.22), vec3(0.45, 0.82, 0.36), smoothstep(0.2, 0.6, _Step)) * (0.9 + 1.2 * onBar.y);
  float filled = step((0.5 - onBar.x / 3.24), _Step) * smoothstep(0.13, 0.11, outside);
  pixel = vec4(mix(vec3(0.09, 0.13, 0.18), health, filled), 1) * smoothstep(0.19, 0.17, outside);
})";

const Engine::Shader healthBarShader({.Name = "GateHealth",
                                      .Passes = {{.Vertex = healthBarVertexCode,
                                                  .Fragment = healthBarFragmentCode,
                                                  .State = {Engine::Blending::Alpha, Engine::Faces::Both,
                                                            Engine::DepthTest::Always, false}}},
                                      .Queue = Engine::RenderQueue::Overlay,
                                      .Defaults = {{"_Step", Engine::Vector4(1)}}});

const Kit::Model healthBarModel("GateHealth", [](Kit::Shape& shape) {
  // The outline ends at 1.5 + 0.19 = 1.69 along and 0.19 across, so this rectangle is just large
  // enough not to cut it.
  const auto corner = [](float x, float y) { return Kit::Shape::Corner{{1.7f * x, 0.2f * y, 0}, 0xFFFFFF}; };
  shape.Triangle(corner(-1, -1), corner(-1, 1), corner(1, 1));
  shape.Triangle(corner(-1, -1), corner(1, 1), corner(1, -1));
});

const Kit::Model brokenGateModel("BrokenGate", [](Kit::Shape& shape) {
  // The stakes stand at the sides and leave the middle open from -1.3 to 1.35.
  for (const float along : {-1.7f, -1.3f, 1.35f, 1.7f}) {
    Buildings::DrawStake(shape, {along, 0, 0}, shape.Random(0.7, 1.6), 0.2, shape.Scatter(0.25f));
  }
  for (const float along : {-1.1f, -0.5f, 0.f, 0.45f, 1.f}) {
    // The timbers lie near the ground, fallen towards negative z.
    Buildings::DrawTimber(shape, {along, 0.2, 0}, {along + shape.Random(-0.9, 0.9), 0.2, shape.Random(-2.4, -1.4)},
                          0.19);
  }
});

// It shudders under each blow, and bursts at the last.
class GateDamage final : public Engine::Component {
 public:
  Engine::Ref<GameObject> Whole, Broken, Bar;

 private:
  void OnCreated() override {
    // The health must be on the same object by now, since it is used without a check.
    HealthComponent& health = *Object().Get<HealthComponent>();
    health.DamageReceivedEvent.Subscribe(*this, [this](auto&) {
      shudder_ = 1;
      PlaySound("Play_hit_wood", Object());
    });
    health.DeathEvent.Subscribe(*this, [this](auto&, auto&) {
      // Turns the wreck on and the whole gate and the bar off in one pass.
      for (const auto& part : {Whole, Broken, Bar}) part->SetActive(part == Broken);
      PlaySound("Play_break_wood", Object());
    });
  }

  void OnFrame() override {
    if (shudder_ <= 0) return;
    // A blow sets this to 1 and it falls by 3 a second, so the gate shakes for a third of a
    // second. At 0.5 the tilt is 2.5 * sin(7), about 1.6 degrees. Stopping at exactly 0 leaves the
    // gate upright.
    shudder_ = std::max(0.f, shudder_ - 3 * Engine::Time::Delta());
    Whole->Transform.SetLocalRotation(Engine::FromAngles({5 * shudder_ * std::sin(14 * shudder_), 0, 0}));
  }

  float shudder_ = 0;
};

// Whoever fights before the gate watches its health over his weapons.
class StaysAboveWeapons final : public Engine::Component {
  void OnCreated() override { place_ = Object().Transform.LocalPosition(); }

  void OnLateFrame() override {
    constexpr float weaponsHeight = 0.21f;  // of the picture's
    const Engine::Camera* camera = Engine::Camera::Main();
    if (!camera) return;
    // Starts again from the remembered place, or the lift of the last frame would be measured as
    // the bar's own position and never wear off.
    Object().Transform.SetLocalPosition(place_);
    Engine::Vector3 seen = camera->WorldToViewport(Object().Transform.Position());
    if (seen.y < 0) return;  // with the gate, it is out of sight
    // Just the height changes. The depth stays as measured, so the bar keeps its distance from the
    // camera.
    seen.y = std::max(seen.y, weaponsHeight);
    Object().Transform.SetPosition(camera->ViewportToWorld(seen));
  }

  Engine::Vector3 place_{0, 0, 0};
};

// The strongest first.
std::vector<const HomebaseItemData*> PlayersWallPieces() {
  std::vector<const HomebaseItemData*> pieces;
  if (!FindProfile()) return pieces;
  for (const auto& building : Profile().Homebase.Buildings) {
    if (IsWall(building->Data())) pieces.push_back(building->Data());
  }
  std::ranges::sort(pieces, std::greater(), &HomebaseItemData::Health);
  // Cut after sorting, so the weakest are dropped. The minimum keeps a short list from being
  // filled up with null pointers.
  pieces.resize(std::min(pieces.size(), mostWallPieces));
  return pieces;
}

// Raiders of a higher hall strike harder.
float StrengthOfBareGate() {
  const auto raid = PlayedEncounter();
  return bareGateHealth + moreWithEachHall * static_cast<float>(std::max(0, raid ? raid->Level - 2 : 0));
}

// Answers the health that it gives the gate. For pillars walls stand there: raiders would walk between posts.
float AddRampart(GameObject& gate) {
  float health = 0;
  float side = 1, away = 1.9f;
  for (const HomebaseItemData* piece : PlayersWallPieces()) {
    // The distance grows before each piece on the positive side, and the next piece mirrors it.
    // The first two stand at 1.9 plus one cell to either side, the next two at 1.9 plus two cells,
    // so the strongest are nearest to the gate.
    away += side > 0 ? Buildings::cellSize : 0;
    const std::string level = std::to_string(piece->Level());
    Kit::Place(gate, "BuildingWall_" + level, {{side * away, 0, -0.7f}, {0, 90, 0}, {1, 1.3f, 1}});
    Kit::Place(gate, "WallPost" + level, {{side * (away + 1), 0, -0.7f}, {0, 0, 0}, 1.25f});
    // A tenth of the wall's health goes to the gate: a piece with 800 adds 80.
    health += shareOfAWall * static_cast<float>(piece->Health());
    side = -side;
  }
  return health;
}

}  // namespace

// The material comes from the caller, and its _Step decides how full the bar looks. Nothing here
// changes that value.
GameObject& AddGate(GameObject& field, std::shared_ptr<Engine::Material> healthBar) {
  GameObject& gate = Kit::AddPart(field, "Gate", {{0, 0, gateLine}});
  gate.Tag = "BaseDefenseTarget";
  gate.Add<EntityBaseComponent>().TargetClass = TargetClass::BaseDoor;
  const float strength = StrengthOfBareGate() + AddRampart(gate);
  auto& health = gate.Add<HealthComponent>();
  // Both get the same number, so the gate starts with full health.
  for (const auto stat : {GameplayEffects::GameplayStat::HealthMax, GameplayEffects::GameplayStat::Health}) {
    health.InitializeStat(stat, strength);
  }
  auto& target = gate.Add<TargetableComponent>();
  target.targetClasses = TargetClass::BaseDoor;
  target.Radius = 0.8f;
  target.CanLetPlayerInteract = false;

  // Added after the health component, which it looks up when it is created.
  auto& damage = gate.Add<GateDamage>();
  damage.Whole = Kit::Place(gate, "Gate");
  damage.Broken = Kit::Place(gate, "BrokenGate");
  damage.Broken->SetActive(false);
  damage.Bar = Kit::Place(gate, "GateHealth", {{0, 0.9f, -0.3f}});
  damage.Bar->Get<Engine::Renderer>()->SetSharedMaterial(std::move(healthBar));
  damage.Bar->Add<FaceCamera>();
  damage.Bar->Add<StaysAboveWeapons>();
  for (const float side : {-2.35f, 2.35f}) Lighting::AddLamp(gate, {side, 2.3f, -0.2f}, 7);
  return gate;
}

}  // namespace Game::Raid
