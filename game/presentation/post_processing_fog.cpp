/*
 * Copies the effect's current values into the material at each render, then draws the source
 * picture through it into the destination, so a changed parameter shows at the next draw.
 */
#include "game/presentation/post_processing_fog.h"

#include "engine/gpu/render_texture.h"
#include "engine/render/drawing/command_buffer.h"

namespace Game {

void PostProcessingFog::Render(const Engine::PostContext& context) {
  material_.SetFloat("_Exponent", size.Value);
  material_.SetColor("_FogColor", fogColor.Value);
  material_.SetColor("_FogColor2", fogColor2.Value);
  material_.SetFloat("_FogStart", fogStart.Value);
  material_.SetFloat("_FogEnd", fogEnd.Value);
  Engine::DrawFullScreen(context.Source, context.Destination, material_);
}

}  // namespace Game
