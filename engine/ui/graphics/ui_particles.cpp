/*
 * Draws the particles of a ParticleSystem on its object as part of the canvas, each as a sprite or
 * a soft glowing disc in its current size and colour.
 */
#include "engine/ui/graphics/ui_particles.h"

#include "engine/render/particles/particle_renderer.h"
#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Engine {

void UiParticles::OnAdded() {
  Graphic::OnAdded();
  TakesRaycasts = false;
  system_ = Object().Get<ParticleSystem>();
  if (!system_) system_ = Object().Add<ParticleSystem>();
  system_->IsInWorldSpace = false;
  // Paint draws the particles, so the system's own renderer must not draw them as well.
  system_->Renderer().SetEnabled(false);
}

void UiParticles::Paint(Brush& brush) {
  if (!system_) return;
  for (const Particle& particle : system_->Particles()) {
    const Rect area = Rect::Around(Vector2(particle.Position) * Scale, Vector2(system_->SizeNow(particle)) * Scale);
    Brush dyed = brush.Dyed(system_->ColorNow(particle));
    if (Sprite) {
      dyed.Draw(area, *Sprite, 0);
    } else {
      const float radius = area.Width() / 2;
      // For a width of 40 the radius is 20: the disc is drawn in by 10 at each edge, and its edge
      // fades over 20.
      dyed.Draw(area, {.Top = {}, .Corners = Shape::round, .Softness = radius, .Glows = true, .Spread = -radius / 2});
    }
  }
}

}  // namespace Engine
