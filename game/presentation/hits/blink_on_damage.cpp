/*
 * Overrides a colour on the renderers below its object for a short time after a hit that did not
 * miss. The list of renderers holds those that may be tinted now: ResetColor gives them their base
 * colour and empties it, so it has to be filled again before the next tint.
 */
#include "game/presentation/hits/blink_on_damage.h"

#include "engine/base/colors.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/health/health_component.h"

namespace Game {

void BlinkOnDamage::OnEnabled() {
  TakeRenderers();
  ResetColor();
}

void BlinkOnDamage::OnStarted() {
  auto* health = Object().Get<HealthComponent>();
  if (!health) return;
  health->DamageReceivedEvent.Subscribe(*this, [this](DamageReceivedEventArgs& hit) {
    if (!hit.IsMiss()) Blink();
  });
  // A fade that is still running finds the list empty and tints nothing more.
  health->DeathEvent.Subscribe(*this, [this](HealthComponent&, const DamageReceivedEventArgs&) { ResetColor(); });
}

void BlinkOnDamage::Blink() {
  // The old list is reset before a new one is taken, or a renderer that has left the object
  // meanwhile would keep its tint.
  ResetColor();
  TakeRenderers();
  StopRoutines();
  (void)StartRoutine(Fade());
}

Engine::Routine BlinkOnDamage::Fade() {
  // After 0.05 of 0.2 seconds the curve is read at 0.25. A blinkTimer of 0 skips the loop, and
  // with it the division.
  for (float seconds = 0; seconds < blinkTimer; seconds += Engine::Time::Delta()) {
    SetColor(Engine::Mix(baseColor, blinkColor, animationCurve.Evaluate(seconds / blinkTimer)));
    co_await Engine::NextFrame{};
  }
  ResetColor();
}

void BlinkOnDamage::TakeRenderers() {
  const std::vector<Engine::Renderer*> found = Object().GetAllBelow<Engine::Renderer>();
  renderers_.assign(found.begin(), found.end());
}

void BlinkOnDamage::ResetColor() {
  SetColor(baseColor);
  renderers_.clear();
}

// White is what materials have anyway, and a renderer without overrides shares its draw call again.
void BlinkOnDamage::SetColor(Engine::Color color) const {
  static const Engine::PropertyId tint("_BaseColor");
  for (const Engine::Ref<Engine::Renderer>& renderer : renderers_) {
    if (!renderer) continue;
    color == Engine::Color() ? renderer->Overrides().Remove(tint) : renderer->Overrides().SetColor(tint, color);
  }
}

}  // namespace Game
