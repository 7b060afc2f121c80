/*
 * Lets texts fly over the UI from places in the world. Emit takes a label from a pool and gives it
 * its text, look and flight; OnLateFrame then moves, scales and fades the enabled labels and
 * disables those whose time is up. Whether its label is enabled is the one sign that a text is in
 * flight, so disabling it also gives it back to the pool.
 */
#include "game/hud/combat_text/floating_texts.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas.h"
#include "game/core/util/game_random.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<FloatingTexts>> floatingTextLayer;

FloatingTexts* FloatingTexts::Instance() {
  return floatingTextLayer->Get();
}

void FloatingTexts::OnCreated() {
  *floatingTextLayer = this;
}

// The reference holds until the next call, which may grow the vector and move its elements.
// MostTexts has to be at least 1, or an empty pool would be searched for its oldest text.
FloatingTexts::Flying& FloatingTexts::NextFree() {
  const auto free = std::ranges::find_if(texts_, [](const Flying& text) { return !text.label->IsEnabled(); });
  if (free != texts_.end()) return *free;
  if (texts_.size() >= MostTexts) return *std::ranges::max_element(texts_, {}, &Flying::age);
  return texts_.emplace_back(Flying{.label = Object().AddChild("Text").Add<Engine::TextLabel>()});
}

void FloatingTexts::Emit(Engine::Vector3 position, const std::string& text, Engine::Color color, float scale,
                         const TextFlight& flight) {
  Flying& flying = NextFree();
  // Keeps the label and resets the rest, above all the age, which would otherwise end a reused
  // text at once.
  flying = {.label = flying.label, .origin = position, .flight = flight};
  // With a velocity of 60 the text drifts by anything from 60 to the left to 60 to the right per
  // second.
  flying.flight.Velocity.x *= GameRandom::NonDeterministic().NextFloatInRange(-1, 1);

  Engine::TextLabel& label = *flying.label;
  const float size = std::round(flight.Size * scale);
  label.SetStyle({.Size = size, .IsBold = true, .Alignment = Engine::Anchor::centre, .IsRich = false});
  label.SetText(text + flight.Suffix);
  label.Color = flight.IsShaded ? Engine::Mix(color, Engine::Color{}, 0.6f) : color;
  label.LowerColor = color;
  label.Outline = size / 8;
  label.OutlineColor = OutlineColor;
  label.Opacity = 0;  // until it has its place
  label.SetEnabled(true);
}

void FloatingTexts::OnLateFrame() {
  const Engine::Camera* camera = Engine::Camera::Main();
  for (Flying& text : texts_) {
    if (!text.label->IsEnabled()) continue;
    const TextFlight& flight = text.flight;
    text.age += Engine::Time::Delta();
    const float life = text.age / flight.Seconds;
    // Without a camera there is no place on the screen, so the flights end early instead of
    // hanging still.
    if (life >= 1 || !camera) {
      text.label->SetEnabled(false);
      continue;
    }
    // Velocity times age, less half the gravity times age squared. With 190 and 330, a text is
    // (190 - 82.5) * 0.5 = 53.75 units up after half a second, near its peak, and 37.35 up after
    // 0.9.
    const Engine::Vector2 way = (flight.Velocity - Engine::Vector2(0, flight.Gravity * text.age / 2)) * text.age;
    const Engine::Vector2 start = camera->WorldToScreen(text.origin);
    Engine::Transform& transform = text.label->Object().Transform;
    // The start is projected anew in each frame, so the text keeps to its place while the camera
    // moves. The scale factor turns canvas units into those of the screen.
    transform.SetPosition({start + way * Rectangle().RootCanvas()->ScaleFactor(), 0});
    transform.SetLocalScale(Engine::Vector3(flight.ScaleOverLife.Evaluate(life)));
    // Opaque for the first three quarters of its life, then fading evenly: at 0.9 the opacity is
    // 0.4.
    text.label->Opacity = std::min(1.f, 4 * (1 - life));
  }
}

}  // namespace Game
