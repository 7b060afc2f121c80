/*
 * Paints the sky on the inside of a large sphere around the globe. The vertex stage finds the line
 * of sight and the way to the globe's centre, and the fragment stage turns the gap between that
 * line and the globe into haze, dark and stars. Mesh and shader share the constant skyRadius,
 * since the centre is reached by going that far along a normal.
 */
#include "content/globe/look/sky.h"

#include "content/globe/geography.h"
#include "content/kit/model.h"
#include "engine/assets/catalogue.h"
#include "engine/render/materials/shader.h"

namespace Game::Globe {

static constexpr float skyRadius = 8 * radius;

// The shell is drawn at the far end of the depth, however short the camera's sight.
static constexpr const char* skyVertexCode = R"(
uniform float _ShellRadius;
out vec3 sight;
flat out vec3 toCentre;
void main() {
  Placed placed = Place();
  sight = placed.position - cameraPosition;
  toCentre = placed.position + placed.normal * _ShellRadius - cameraPosition;
  gl_Position = ToClip(placed.position);
  gl_Position.z = 0.99999 * gl_Position.w;
})";

// A line that passes the centre at 1.5 globe radii has height 0.5. Stars fade in from the horizon
// and are full from height 0.2. Each keeps 0.2 from its cell's walls and is at most 0.14 in
// radius, so none is cut off.
static constexpr const char* skyFragmentCode = R"(
uniform float _GlobeRadius;
in vec3 sight;
flat in vec3 toCentre;
void main() {
  vec3 way = normalize(sight);
  float height = max(length(toCentre - way * max(dot(way, toCentre), 0.0)) / _GlobeRadius - 1.0, 0.0);
  vec3 color = mix(vec3(0.04, 0.07, 0.14), vec3(0.1, 0.26, 0.46), exp(-3.0 * height));
  color = mix(color, vec3(0.56, 0.84, 0.95), exp(-16.0 * height));
  vec3 cell = floor(way * 70.0);
  vec3 chance = fract(sin(vec3(dot(cell, vec3(12.9, 78.2, 37.7))) + vec3(0, 1, 2)) * 4375.85);
  float star = smoothstep(0.14 * chance.x, 0.0, distance(fract(way * 70.0), 0.2 + 0.6 * chance));
  pixel = vec4(color + star * min(1.0, 5.0 * height), 1);
})";

static const Engine::Shader globeSkyShader({.Name = "GlobeSky",
                                            .Passes = {{.Vertex = skyVertexCode, .Fragment = skyFragmentCode}},
                                            .Queue = Engine::RenderQueue::Solid + 1,
                                            .Defaults = {{"_ShellRadius", Engine::Vector4(skyRadius)},
                                                         {"_GlobeRadius", Engine::Vector4(radius - 0.5f)}}});

// Inside out, with normals that point to its middle.
static const Engine::Asset<Engine::Mesh> skyShell("Meshes/GlobeSky", [] {
  Kit::Shape shape;
  shape.Blob({0, 0, 0}, skyRadius, Kit::Palette::ink, {.Jitter = 0, .IsFine = true});
  Engine::MeshData shell = shape.Finish();
  // Reversing the whole index list also reverses each triangle's winding, which turns the faces
  // inwards.
  std::ranges::reverse(shell.Submeshes[0]);
  // Dividing by skyRadius gives unit normals only because the ball is made without jitter.
  std::ranges::transform(shell.Positions, shell.Normals.begin(),
                         [](Engine::Vector3 position) { return -position / skyRadius; });
  return std::make_shared<Engine::Mesh>(std::move(shell));
});

void AddSky(Engine::GameObject& globe) {
  Kit::Place(globe, "GlobeSky", {}, "GlobeSky");
}

}  // namespace Game::Globe
