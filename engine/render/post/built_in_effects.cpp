#include "engine/render/post/built_in_effects.h"

#include "engine/render/drawing/command_buffer.h"

namespace Engine {

// Nine texels of a bell curve in five look-ups, each between two of them.
static constexpr const char* blurCode = R"(
uniform vec2 _Step;
vec4 Pair(float steps) {
  return texture(_MainTex, coordinates + _Step * steps) + texture(_MainTex, coordinates - _Step * steps);
}
void main() { pixel = 0.227 * texture(_MainTex, coordinates) + 0.3162 * Pair(1.385) + 0.0703 * Pair(3.231); })";

// Where it looks for edges, it fetches single texels: that is half the cost of mixing them.
static constexpr const char* edgeSmoothingCode = R"(
void main() {
  ivec2 size = textureSize(_MainTex, 0), here = ivec2(coordinates * vec2(size));
  ivec2 low = max(here - 1, 0), high = min(here + 1, size - 1);
  float lowerLeft = texelFetch(_MainTex, low, 0).g;
  float lowerRight = texelFetch(_MainTex, ivec2(high.x, low.y), 0).g;
  float upperLeft = texelFetch(_MainTex, ivec2(low.x, high.y), 0).g;
  float upperRight = texelFetch(_MainTex, high, 0).g;
  vec2 along = vec2(upperLeft + upperRight - lowerLeft - lowerRight, lowerLeft + upperLeft - lowerRight - upperRight);
  along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.06), -3.0, 3.0) / vec2(size) * 0.25;
  pixel = 0.5 * (texture(_MainTex, coordinates + along) + texture(_MainTex, coordinates - along));
})";

static const Shader blurShader({.Name = "Blur",
                                .Passes = {{.Library = ShaderLibrary::FullScreen, .Fragment = blurCode}}});
static const Shader edgeSmoothingShader(
    {.Name = "EdgeSmoothing", .Passes = {{.Library = ShaderLibrary::FullScreen, .Fragment = edgeSmoothingCode}}});

void WorldBlur::Render(const PostContext& context) {
  constexpr float texelsOfRadius = 3.5f;
  const Vector2 step = Vector2(1 / context.Source->Size().Aspect(), 1) * (Radius.Value / 720 / texelsOfRadius);
  // Halved until a step is about a texel: a wide blur costs less than a narrow one.
  std::shared_ptr<RenderTexture> small = context.Source;
  while (step.y * static_cast<float>(small->Height()) > 1.4f && small->Height() > 1) {
    std::shared_ptr<RenderTexture> half = RenderTexture::Temporary({small->Width() / 2, small->Height() / 2});
    small->CopyTo(*half);
    small = std::move(half);
  }
  Material blur(blurShader);
  for (const Vector3 direction : {right, up}) {
    std::shared_ptr<RenderTexture> blurred = RenderTexture::Temporary(small->Size());
    blur.SetVector("_Step", direction * Vector3(step, 0));
    DrawFullScreen(small, *blurred, blur);
    small = std::move(blurred);
  }
  small->CopyTo(context.Destination);
}

void EdgeSmoothing::Render(const PostContext& context) {
  DrawFullScreen(context.Source, context.Destination, Material(edgeSmoothingShader));
}

}  // namespace Engine
