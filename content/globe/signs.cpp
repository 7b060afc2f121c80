/*
 * Makes the marks that stand around things on the map: flat rings, sparks, labels and spheres to
 * tap. A ring's picture is painted in DrawRing and kept in drawnRings, where RingSprite looks for
 * an equal form before it paints a new one. AddRing asks for a white picture and leaves the tint
 * to the renderer, so rings that differ only in hue share one picture. The other functions put a
 * component on the object they are given, or hang a new one below it, and do not depend on each
 * other.
 */
#include "content/globe/signs.h"

#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "engine/gpu/texture.h"
#include "engine/physics/colliders.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/render/particles/particle_system.h"
#include "game/core/game_layers.h"
#include "game/ui/look/world_label.h"

namespace Game::Globe {
namespace {

class Turntable final : public Engine::Component {
  void OnFrame() override {
    Engine::Transform& transform = Object().Transform;
    // The turn stands on the left, so it goes about the parent's upright axis. On the right it
    // would go about the ring's own axis, which AddRing has tipped by 90 degrees.
    transform.SetLocalRotation(Engine::FromAngles({0, 40 * Engine::Time::Delta(), 0}) * transform.LocalRotation());
  }
};

std::shared_ptr<Engine::Sprite> DrawRing(const RingForm& form) {
  constexpr int size = 96;
  // Two pixels stay free at the rim for the soft edge: a radius of 1 spans 46 of the 48 pixels,
  // and blur is the width of one pixel.
  const float pixelsPerUnit = (size / 2.f - 2) / form.Radius, blur = 1 / pixelsPerUnit;
  Engine::Picture picture({size, size});
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const Engine::Vector2 point = (Engine::Vector2(x, y) - (size - 1) / 2.f) / pixelsPerUnit;
      // How far the point lies inside the outer rim; negative beyond it.
      const float depth = form.Radius - glm::length(point);
      float cover = Kit::Ramp(-blur, blur, depth) * Kit::Ramp(form.Thickness + 2 * blur, form.Thickness, depth);
      // The cosine makes as many gaps as there are dashes, clear below -0.75 and full above -0.45.
      // With 0 dashes it is 1 all round, and the ring is unbroken.
      cover *= Kit::Ramp(-0.75f, -0.45f, std::cos(std::atan2(point.y, point.x) * static_cast<float>(form.Dashes)));
      picture.At(x, y) = Engine::ToPixel(Engine::WithAlpha(form.Color, form.Color.a * cover));
    }
  }
  auto sprite = std::make_shared<Engine::Sprite>(std::make_shared<Engine::PictureTexture>(std::move(picture)));
  sprite->PixelsPerUnit = pixelsPerUnit;
  return sprite;
}

// Markers come by the dozen and at each return to the map, but in few forms.
Engine::GameStatic<std::vector<std::pair<RingForm, std::shared_ptr<Engine::Sprite>>>> drawnRings;

}  // namespace

std::shared_ptr<Engine::Sprite> RingSprite(const RingForm& form) {
  // Forms are equal only if every number is the same, so a slightly different radius gets a
  // picture of its own.
  const auto drawn = std::ranges::find(*drawnRings, form, &std::pair<RingForm, std::shared_ptr<Engine::Sprite>>::first);
  return drawn != drawnRings->end() ? drawn->second : drawnRings->emplace_back(form, DrawRing(form)).second;
}

Engine::SpriteRenderer& AddRing(Engine::GameObject& parent, std::string name, RingForm form) {
  auto& ring = Kit::AddPart(parent, std::move(name), {{0, 0.2f, 0}, {90, 0, 0}}).Add<Engine::SpriteRenderer>();
  ring.Color = Engine::WithAlpha(form.Color, 1);
  form.Color = {1, 1, 1, form.Color.a};  // the renderer's alpha is the map's, for fading
  ring.SetSprite(RingSprite(form));
  return ring;
}

Engine::GameObject& AddSparks(Engine::GameObject& parent, std::string name, float rate, int burst) {
  auto& sparks = Kit::AddPart(parent, std::move(name), {{0, 0.3f, 0}, {-90, 0, 0}}).Add<Engine::ParticleSystem>();
  sparks.Object().SetActive(false);
  sparks.Loops = rate > 0;
  sparks.Rate = rate;
  if (burst > 0) sparks.Bursts = {{0, burst}};
  sparks.IsInWorldSpace = false;
  // A burst flies apart in a wide cone and faster, while a steady stream goes up nearly straight.
  sparks.Emitter = {.Radius = 1.5f, .ConeAngle = burst > 0 ? 35.f : 5.f};
  sparks.StartSpeed = burst > 0 ? Engine::RandomRange(2, 4) : Engine::RandomRange(0.8f, 1.6f);
  sparks.StartSize = {0.25f, 0.5f};
  sparks.SetStartLifetime({0.7f, 1.3f});
  sparks.SizeOverLife = Engine::Curve::Through({{0, 0}, {0.2f, 1}, {1, 0}});
  sparks.Renderer().SetSharedMaterial(Engine::Material::Shared("Glow"));
  return sparks.Object();
}

Engine::TextLabel& AddLabel(Engine::GameObject& parent, float size) {
  Engine::TextLabel& label = Engine::AddWorldText(parent, size);
  label.Color = parchment;
  label.Outline = 2.5f;
  label.OutlineColor = Engine::Rgb(0x18222F);
  return label;
}

void AddTapTarget(Engine::GameObject& object, float size, Engine::Vector3 foot) {
  object.SetLayer(GameLayers::TouchInteract);
  auto& target = object.Add<Engine::SphereCollider>();
  target.SetRadius(size);
  // The sphere's middle is a third of its radius above the foot, so most of it is above the
  // ground: a size of 2.3 lifts it by about 0.77.
  target.SetCenter(foot + Engine::up * size / 3.f);
}

void KeepTurning(Engine::GameObject& ring) {
  ring.Add<Turntable>();
}

void KeepInSight(Engine::GameObject& model, float height) {
  model.Add<StaysInSight>().Size = {0.8f * modelScale, height};
}

}  // namespace Game::Globe
