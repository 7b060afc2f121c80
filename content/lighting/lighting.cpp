#include "content/lighting/lighting.h"

#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "engine/base/colors.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/render/post/post_volume.h"
#include "game/core/game_layers.h"
#include "game/presentation/flash_light_component.h"
#include "game/presentation/outline/post_process_outline.h"

namespace Game::Lighting {
namespace {

// Lays the profile's fog colour over what lies behind the ground that the camera looks at, however far off that is.
// It is reckoned at the vertices, and so costs nothing at any quality.
class Haze final : public Engine::Component {
  void OnLateFrame() override {
    constexpr float depth = 14;
    const Engine::Camera* camera = Engine::Camera::Main();
    const std::shared_ptr<LightingData> profile = Object().Get<LightingManager>()->lightingData;
    if (!camera || !profile) return;
    const Engine::Transform& eye = camera->Object().Transform;
    Engine::Atmosphere& air = Engine::Atmosphere::OfWorld();
    air.Fog = profile->FogColor;
    air.FogStart = eye.Position().y / std::max(-eye.Forward().y, 0.2f) + 0.5f;
    air.FogEnd = air.FogStart + depth;
  }

  void OnDestroyed() override { Engine::Atmosphere::OfWorld() = {}; }
};

// The effect goes over the whole screen, so it only runs while something is outlined.
class OutlinesOnDemand final : public Engine::Component {
  void OnCreated() override {
    OutlineRender::onTargetsChanged().Subscribe<&OutlinesOnDemand::Refresh>(*this);
    Refresh();
  }

  void Refresh() {
    auto& effect = Object().Get<Engine::PostVolume>()->Profile.Add<PostProcessOutline>();
    effect.OutlineThickness.Override(3);
    effect.IsActive = !OutlineRender::Renderers().empty();
  }
};

}  // namespace

LightingManager& AddLight(Engine::GameObject& parent, std::string_view profile) {
  Engine::GameObject& sun = parent.AddChild("Sun");
  sun.Add<Engine::Light>();
  Engine::GameObject& effects = sun.AddChild("PostProcess");
  effects.SetLayer(GameLayers::PostProcess);
  effects.Add<Engine::PostVolume>();
  effects.Add<OutlinesOnDemand>();

  auto& lighting = sun.Add<LightingManager>();
  lighting.lightingData = Profile(profile);
  lighting.KeepsItsProfile = profile == "WorldMap";
  sun.Add<Haze>();
  return lighting;
}

static Engine::GameObject& AddBulb(Engine::GameObject& parent, Engine::Vector3 position, Engine::Color color,
                                   float range) {
  Engine::GameObject& lamp = Kit::AddPart(parent, "Lamp", {position});
  auto& light = lamp.Add<Engine::Light>();
  light.Kind = Engine::LightKind::Point;
  light.Color = color;
  light.Intensity = 2.4f;
  light.Range = range;
  return lamp;
}

Engine::GameObject& AddLamp(Engine::GameObject& parent, Engine::Vector3 position, float range) {
  Engine::GameObject& lamp = AddBulb(parent, position, {1, 0.4f, 0.1f}, range);
  Kit::AddHalo(lamp, {0, 0, 0}, 0.7f, Engine::Rgb(0xFFA030, 0.5f));
  lamp.Add<FlashLightComponent>();
  return lamp;
}

// It hangs above him, so that he stands in a pool of light whichever way he turns.
Engine::GameObject& AddHeadlight(Engine::GameObject& player) {
  Engine::GameObject& lamp = AddBulb(player, {0, 2.6f, 0.9f}, {1, 0.62f, 0.26f}, 12);
  Kit::Place(lamp, "Lantern", {.Position = {-0.46f, -1.85f, -1.0f}, .Scale = 0.6f});
  lamp.Add<FlashLightComponent>();
  return lamp;
}

}  // namespace Game::Lighting
