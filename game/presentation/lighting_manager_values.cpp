/*
 * Writes the applied profile out to the scene. UpdateValues sets the world's light, then hands on
 * to one helper for each kind of target: fog plane, distance fog, sun, weather, objects, lamps and
 * sound. The helpers read the profile afresh at each call, so a changed profile shows only after
 * the next UpdateValues. What they create or find, such as the fog plane, the volume and the
 * objects on the camera, stays in members for the next call to reuse or replace.
 */
#include "engine/assets/catalogue.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/post/post_volume.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/presentation/flash_light_component.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/post_processing_fog.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/terrain/terrain_events.h"

namespace Game {

void LightingManager::UpdateValues(bool skipVisualEffects) {
  // The helpers below use the profile without a check of their own, so this test must stay ahead
  // of them.
  if (!lightingData) return;
  Engine::Atmosphere::OfWorld().AmbientLight = lightingData->AmbientLight;
  Engine::Atmosphere::OfWorld().FillLight = lightingData->FigureLight;
  UpdateHeightFog();
  UpdateDistanceFog();
  UpdateSun();
  if (!skipVisualEffects) {
    // Indoors an empty list goes in, so that the weather dies away and none follows. The profile's
    // other objects are exchanged whether inside or not.
    Exchange(environmentEffects_, isInside ? std::vector<std::string>() : lightingData->EnvironmentVFX);
    Exchange(environmentObjects_, lightingData->Objects);
    UpdateLamps();
    TerrainCameraRenderEvent::Trigger();
  }
  UpdateSound();
}

static Engine::GameObject& FindOrCreateHeightFog(Engine::Scene& scene) {
  // The search by tag lets several managers share one plane instead of stacking them.
  if (Engine::GameObject* known = Engine::Scenes::FindTagged("HeightFog")) return *known;
  Engine::GameObject& plane = scene.Add("HeightFog");
  plane.Tag = "HeightFog";
  plane.Transform.SetLocalScale({100, 1, 100});
  auto& renderer = plane.Add<Engine::MeshRenderer>();
  renderer.SetMesh(Engine::Mesh::Plane());
  renderer.SetSharedMaterial(Engine::Catalogue::Find<Engine::Material>("HeightFog"));
  renderer.CastsShadows = renderer.ReceivesShadows = false;
  return plane;
}

void LightingManager::UpdateHeightFog() {
  // The flag alone is not enough: with fog activated and a height of 0 the plane is still removed.
  if (!lightingData->ActivateFog || lightingData->FogHeight <= 0) {
    // Also that of another manager in the scene, which this one takes over from.
    if (!heightFog_) heightFog_ = Engine::Scenes::FindTagged("HeightFog");
    if (heightFog_) Engine::DestroyNow(*heightFog_);
    heightFog_ = nullptr;
    return;
  }
  if (!heightFog_) heightFog_ = FindOrCreateHeightFog(Object().Scene());
  heightFog_->Transform.SetPosition({0, lightingData->FogHeight, 0});
  auto* renderer = heightFog_->Get<Engine::Renderer>();
  if (!renderer || !renderer->SharedMaterial()) return;
  // Written to the renderer's own material, since the shared one comes from the catalogue.
  Engine::Material& material = renderer->OwnMaterial();
  material.SetColor("_HeightFogColor", lightingData->HeightFogColor);
  material.SetFloat("_Intensity", lightingData->HeightFogIntensity);
  material.SetInteger("_ScatterAmount", lightingData->HeightFogScatter);
}

void LightingManager::UpdateDistanceFog() {
  if (!lightingData->ActivateFog) {
    // Fog that was never set up needs no turning off, so no volume is created for it here.
    if (auto* fog = volume_ ? volume_->Profile.Get<PostProcessingFog>() : nullptr) fog->Enabled.Value = false;
    return;
  }
  if (!volume_) volume_ = Engine::PostVolume::FindOrCreate(&Object());
  auto& fog = volume_->Profile.Add<PostProcessingFog>();
  fog.fogColor.Value = lightingData->FogColor;
  fog.fogStart.Value = lightingData->FogStart;
  fog.fogEnd.Value = lightingData->FogEnd;
  fog.size.Value = lightingData->FogDensity;

  const QualityManager* quality = FindQuality();
  // Without a quality manager the fog counts as too dear, just as at LOW.
  const bool isAfforded = quality && quality->Quality() > QualityLevel::LOW;
  fog.SetAllOverridden(isAfforded);
  fog.Enabled.Override(isAfforded);
  fog.IsActive = isAfforded;
}

void LightingManager::UpdateSun() const {
  auto* sun = Object().Get<Engine::Light>();
  if (!sun) return;
  Object().Transform.SetRotation(Engine::FromAngles(lightingData->LightRotation));
  sun->CullingMask = ~Engine::LayerBit(GameLayers::CustomizableCharacter);
  sun->Color = lightingData->LightColor;
  sun->Intensity = lightingData->LightIntensity;
  sun->ShadowStrength = lightingData->ShadowStrength;

  const QualityManager* quality = FindQuality();
  // At ULTRA the light keeps the shadow kind that it has. Otherwise LOW gives none, MEDIUM hard
  // ones, and a level between MEDIUM and ULTRA soft ones.
  if (!quality || quality->Quality() == QualityLevel::ULTRA) return;
  sun->Shadows = quality->Quality() <= QualityLevel::LOW      ? Engine::ShadowKind::None
                 : quality->Quality() == QualityLevel::MEDIUM ? Engine::ShadowKind::Hard
                                                              : Engine::ShadowKind::Soft;
}

void LightingManager::Exchange(Carried& carried, const std::vector<std::string>& templates) {
  constexpr double secondsToDieAway = 5;
  // An unset list marks the first call: it becomes an empty one, and nothing is instantiated until
  // the next call.
  if (!carried) return void(carried.emplace());
  // The exchange empties the member while the old objects are walked, so that it afterwards holds
  // just the new ones. Old and new overlap for five seconds, in which particles already in the air
  // can fade.
  for (const Engine::Ref<Engine::GameObject>& old : std::exchange(*carried, {})) {
    if (!old) continue;
    if (auto* particles = old->Get<Engine::ParticleSystem>()) particles->StopEmitting();
    Engine::Destroy(*old, secondsToDieAway);
  }
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return;
  for (const std::string& address : templates) {
    const auto from = Engine::Catalogue::Find<Engine::Template>(address);
    if (from) carried->emplace_back(Engine::Instantiate(*from, &camera->Object()));
  }
}

void LightingManager::UpdateLamps() const {
  for (FlashLightComponent* lamp : Engine::Scenes::FindAll<FlashLightComponent>()) lamp->Follow(*lightingData);
}

void LightingManager::UpdateSound() {
  SoundManager* sound = FindGameSound();
  // A profile without sound data leaves the sound as it is.
  if (sound && SoundData()) sound->UpdateSound(this);
}

}  // namespace Game
