/*
 * Defines shaders that ignore light, plus one for shadows that computes no colour, as static
 * constants. UnlitShader turns a draw state and a queue into a description with one pass;
 * DotShader takes that description and switches on the round branch of the same fragment code.
 */
#include "engine/render/materials/shader.h"

namespace Engine {

// Alpha is clamped before the colour is multiplied by it, so red 1 at alpha 0.5 leaves as 0.5, and
// an alpha of 1.5 can't brighten the colour.
static constexpr const char* unlitVertexCode = R"(
uniform vec4 _Color, _TintColor, _MainTex_ST;
out vec4 color;
out vec2 coordinates;
void main() {
  gl_Position = ToClip(Place().position);
  color = vertexColor * instanceTint * _Color * _TintColor;
  color.a = clamp(color.a, 0.0, 1.0);
  color.rgb *= color.a;
  coordinates = vertexCoordinates.xy * _MainTex_ST.xy + _MainTex_ST.zw;
})";

// With ROUND the dot is full in the middle, half as strong at distance 0.25 and gone from 0.5 on,
// so the square's corners stay empty.
static constexpr const char* unlitFragmentCode = R"(
uniform sampler2D _MainTex;
in vec4 color;
in vec2 coordinates;
void main() {
  pixel = color * texture(_MainTex, coordinates);
#ifdef ROUND
  pixel *= 1.0 - smoothstep(0.0, 0.5, distance(coordinates, vec2(0.5)));
#endif
})";

static ShaderDescription UnlitShader(std::string name, DrawState state, int queue) {
  return {.Name = std::move(name),
          .Passes = {{ShaderLibrary::Meshes, unlitVertexCode, unlitFragmentCode, state}},
          .Queue = queue,
          .Defaults = {{"_Color", Vector4(1)}, {"_TintColor", Vector4(1)}, {"_MainTex_ST", {1, 1, 0, 0}}}};
}

// A soft dot, which needs no texture.
static ShaderDescription DotShader(std::string name, DrawState state) {
  ShaderDescription dot = UnlitShader(std::move(name), state, RenderQueue::SeeThrough);
  // The fragment code begins with a line break, which ends the directive. Without it the define
  // would swallow the first declaration.
  dot.Passes.front().Fragment.insert(0, "#define ROUND 1");
  return dot;
}

static const Shader unlitShader(UnlitShader("Unlit", DrawState::Solid(), RenderQueue::Solid));
static const Shader transparentShader(UnlitShader("Transparent", DrawState::SeeThrough(), RenderQueue::SeeThrough));
static const Shader additiveShader(UnlitShader("Additive", DrawState::SeeThrough(Blending::Additive),
                                               RenderQueue::SeeThrough));
static const Shader puffShader(DotShader("Puff", DrawState::SeeThrough()));
static const Shader glowShader(DotShader("Glow", DrawState::SeeThrough(Blending::Additive)));
static const Shader flareShader(DotShader("Flare", {Blending::Additive}));

static const Shader shadowCasterShader({.Name = "ShadowCaster",
                                        .Passes = {{.Vertex = "void main() { gl_Position = ToClip(Place().position); }",
                                                    .Fragment = "void main() {}",
                                                    .State = {Blending::Opaque, Faces::Front, DepthTest::Nearer, true},
                                                    .Form = MeshForm::Shell}}});

}  // namespace Engine
