/*
 * Picks the lights that matter to one camera and packs them, with the atmosphere, into property
 * blocks for shaders. Gather has to come first in each picture: it copies the view, chooses the
 * sun and then the lamps, which leave the sun out. OnLayer builds blocks when they are asked for,
 * one for each distinct set of lights, and hands the same one to every layer that this set
 * reaches.
 */
#include "engine/render/lights/camera_lights.h"

#include <algorithm>

#include "engine/render/materials/shader.h"

namespace Engine {

static constexpr uint32_t sunBit = 1u << Shader::mostLamps;

static Vector3 LightOf(Color color, float intensity = 1) {
  return glm::max(Vector3(AsVector(color)) * intensity, 0.0f);
}

static Box ReachOf(const Light& lamp) {
  const Vector3 position = lamp.Object().Transform.Position();
  return {position - lamp.Range, position + lamp.Range};
}

void CameraLights::Gather(const CameraView& view, const Atmosphere& atmosphere) {
  view_ = view;
  atmosphere_ = atmosphere;
  sets_.clear();
  // The layers point into sets_, so they are forgotten together with it.
  blockOfLayer_ = {};
  ChooseSun();
  ChooseLamps();
}

bool CameraLights::Counts(const Light& light) const {
  return light.Intensity > 0 && (light.CullingMask & view_.Layers) != 0 && view_.IsOnStage(light.Object());
}

void CameraLights::ChooseSun() {
  sun_ = nullptr;
  for (const Light* light : Light::AllActive()) {
    if (light->Kind != LightKind::Directional || !Counts(*light)) continue;
    // Of equally bright ones the first stays, so the choice doesn't waver while the order of
    // lights is the same.
    if (!sun_ || light->Intensity > sun_->Intensity) sun_ = light;
  }
}

void CameraLights::ChooseLamps() {
  const Frustum seen(view_.WorldToClip());
  lamps_.clear();
  for (const Light* light : Light::AllActive()) {
    if (light == sun_ || !Counts(*light)) continue;
    // A directional light that isn't the sun becomes a lamp and needs no range. Others need one
    // above 0, which PlaceOfLamp later divides by.
    if (light->Kind == LightKind::Directional || (light->Range > 0 && seen.Touches(ReachOf(*light)))) {
      lamps_.push_back(light);
    }
  }
  if (lamps_.size() <= Shader::mostLamps) return;
  // When there are too many, directional lamps stay first and the rest go by their distance from
  // the line of sight. One that is 3 metres aside and 10 ahead counts as 3. The stable sort keeps
  // equals in their order.
  std::ranges::stable_sort(lamps_, {}, [&](const Light* lamp) {
    if (lamp->Kind == LightKind::Directional) return 0.0f;
    return glm::length(glm::cross(lamp->Object().Transform.Position() - view_.Position, view_.Forward()));
  });
  lamps_.resize(Shader::mostLamps);
}

const PropertyBlock& CameraLights::OnLayer(int layer) {
  const PropertyBlock*& block = blockOfLayer_.at(layer);
  if (block) return *block;

  // Bit n stands for lamp n, and the sun has the bit above the last possible lamp. Layers with
  // equal bits share a block, so their renderers can also share a draw call, which compares blocks
  // by address.
  uint32_t reaching = sun_ && (sun_->CullingMask & LayerBit(layer)) ? sunBit : 0;
  for (size_t lamp = 0; lamp < lamps_.size(); ++lamp) {
    if (lamps_[lamp]->CullingMask & LayerBit(layer)) reaching |= 1u << lamp;
  }
  if (const auto known = std::ranges::find(sets_, reaching, &LightSet::reaching); known != sets_.end()) {
    return *(block = &known->block);
  }
  PropertyBlock& made = sets_.emplace_back(LightSet{reaching, {}}).block;
  TellAtmosphere(made);
  TellSun(reaching, made);
  TellLamps(reaching, made);
  return *(block = &made);
}

bool CameraLights::NeedsPixels(const Box& bounds, int layer) const {
  return std::ranges::any_of(lamps_, [&](const Light* lamp) {
    if (lamp->IsPerVertex || lamp->Kind == LightKind::Directional || !(lamp->CullingMask & LayerBit(layer))) {
      return false;
    }
    const Vector3 position = lamp->Object().Transform.Position();
    // Measures from the lamp to the nearest point of the box. With a box from 0 to 1 on each axis
    // and a lamp 3 along one of them, the distance is 2, so a range of 2.5 reaches it.
    return glm::distance(glm::clamp(position, bounds.min, bounds.max), position) < lamp->Range;
  });
}

void CameraLights::TellAtmosphere(PropertyBlock& block) const {
  const Vector3 toTheRight = view_.Rotation * right;
  block.SetVector("skyLight", LightOf(atmosphere_.SkyLight) * LightOf(atmosphere_.AmbientLight));
  block.SetVector("groundLight", LightOf(atmosphere_.GroundLight) * LightOf(atmosphere_.AmbientLight));
  block.SetVector("fillLight", LightOf(atmosphere_.FillLight));
  // Built from the camera's right and the world's up alone, so tilting the camera up or down
  // doesn't change it. The three weights make a vector of nearly length 1.
  block.SetVector("fillDirection", 0.3f * toTheRight + 0.6f * up + 0.74f * glm::cross(up, toTheRight));
  block.SetColor("fogColor", atmosphere_.Fog);
  // The end is kept at least a centimetre beyond the start, so the two never coincide.
  block.SetVector("fogDistances",
                  Vector3(atmosphere_.FogStart, std::max(atmosphere_.FogEnd, atmosphere_.FogStart + 0.01f), 0));
  block.SetColor("vignetteColor", atmosphere_.Vignette);
}

void CameraLights::TellSun(uint32_t reaching, PropertyBlock& block) const {
  if (!(reaching & sunBit)) return;
  block.SetVector("sunDirection", -sun_->Object().Transform.Forward());
  block.SetVector("sunLight", LightOf(sun_->Color, sun_->Intensity));
  block.SetFloat("shadowStrength", std::clamp(sun_->ShadowStrength, 0.0f, 1.0f));
}

// A directional lamp is one far away that never dies away.
static Vector4 PlaceOfLamp(const Light& lamp) {
  const Transform& placement = lamp.Object().Transform;
  if (lamp.Kind == LightKind::Directional) return {placement.Forward() * -1e6f, 0};
  return {placement.Position(), 1 / lamp.Range};
}

static Vector4 ConeOfLamp(const Light& lamp) {
  if (lamp.Kind != LightKind::Spot) return {0, 0, 0, 1};
  constexpr float fullyLitShare = 0.7f;
  const float half = glm::radians(std::clamp(lamp.SpotAngle, 1.0f, 179.0f)) / 2;
  // The dot product of this with the direction towards the lamp, and 1 as the fourth part, is 0 at
  // the cone's edge and 1 at 70 percent of its half angle. A spot of 60 degrees thus fades between
  // 21 and 30 degrees from its middle. Other lamps get a constant 1.
  return Vector4(-lamp.Object().Transform.Forward(), -std::cos(half)) /
         (std::cos(half * fullyLitShare) - std::cos(half));
}

void CameraLights::TellLamps(uint32_t reaching, PropertyBlock& block) const {
  std::vector<Vector4> lamps;
  for (size_t number = 0; number < lamps_.size(); ++number) {
    if (!(reaching >> number & 1)) continue;
    const Light& lamp = *lamps_[number];
    const float shareFromBehind = lamp.Kind == LightKind::Directional ? 0 : 0.2f;
    const Vector4 light(LightOf(lamp.Color, lamp.Intensity), shareFromBehind);
    // Each lamp takes three vectors in this order: place, light and cone. Lamps that don't reach
    // the layer leave no gap, so two that do give six vectors and a count of 2.
    lamps.insert(lamps.end(), {PlaceOfLamp(lamp), light, ConeOfLamp(lamp)});
  }
  block.SetInteger("lampCount", static_cast<int>(lamps.size() / 3));
  block.SetVectors("lamps", lamps);
}

}  // namespace Engine
