/*
 * Draws canvases on the graphics device, overlays in their own paint stage and others for each
 * camera once LetCamerasPaintCanvases was called. Both ways update the layouts, collect the
 * graphics to show, fill the mesh, upload it and draw it run by run. One painter and thus one mesh
 * and atlas serve them all, so each pass replaces the triangles of the pass before.
 */
#include "engine/ui/drawing/canvas_painter.h"

#include <cstddef>

#include "engine/base/game_static.h"
#include "engine/gpu/display.h"
#include "engine/gpu/draw_state.h"
#include "engine/gpu/geometry.h"
#include "engine/gpu/shader_program.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/drawing/canvas_mesh.h"
#include "engine/ui/graphics/dissolve.h"

namespace Engine {
namespace {

// The box, its border and the sharpness are flat because they are the same at all corners of a
// fan; only the place and the fill vary across it.
constexpr std::string_view canvasVertexShader = R"(
layout(location = 0) in vec4 position;
layout(location = 1) in vec4 coordinatesAndFromCentre;
layout(location = 2) in vec4 halfSizeCornersAndBorder;
layout(location = 3) in float edgeSharpness;
layout(location = 4) in vec4 fillColor;
layout(location = 5) in vec4 borderColor;
out vec4 place, fill;
flat out vec4 box, border;
flat out float sharpness;

void main() {
  gl_Position = position;
  place = coordinatesAndFromCentre;
  box = halfSizeCornersAndBorder;
  sharpness = edgeSharpness;
  fill = fillColor;
  border = borderColor;
})";

// Outside is the distance in pixels to the edge of the rounded box, negative within. For a half
// size of 50 by 20 and corners of 8 it is 0 at (50, 0) and -20 in the centre. The colours are
// already multiplied by alpha, so the cover simply scales all four parts. When dissolving, a pixel
// goes once its noise, below 1, is used up: at location 1 left is below 0 everywhere, and just
// before that the edge glows.
constexpr std::string_view canvasFragmentShader = R"(
in vec4 place, fill;
flat in vec4 box, border;
flat in float sharpness;
uniform sampler2D picture;
out vec4 color;

#ifdef DISSOLVES
uniform vec3 dissolve;  // location, width of the edge, pixels of a patch
uniform vec4 edgeColor;

float Random(vec2 corner) { return fract(sin(dot(corner, vec2(12.9898, 78.233))) * 43758.5453); }

float Noise(vec2 point) {
  vec2 corner = floor(point), way = smoothstep(0.0, 1.0, fract(point));
  return mix(mix(Random(corner), Random(corner + vec2(1, 0)), way.x),
             mix(Random(corner + vec2(0, 1)), Random(corner + vec2(1, 1)), way.x), way.y);
}

vec4 Dissolved(vec4 whole) {
  vec2 point = place.zw / dissolve.z;
  float left = 0.75 * Noise(point) + 0.25 * Noise(point * 3.1) + dissolve.y - dissolve.x * (1.0 + dissolve.y);
  vec3 glow = edgeColor.rgb * edgeColor.a * whole.a * (1.0 - smoothstep(0.0, dissolve.y, left));
  return vec4(whole.rgb + glow, whole.a) * smoothstep(0.0, 0.02, left);
}
#endif

void main() {
  vec2 beyond = abs(place.zw) - box.xy + box.z;
  float outside = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - box.z;
  float onBorder = clamp(outside + box.w + 0.5, 0.0, 1.0) * min(box.w, 1.0);
  color = mix(fill * texture(picture, place.xy), border, onBorder) * smoothstep(0.0, 1.0, 0.5 - outside * sharpness);
#ifdef DISSOLVES
  color = Dissolved(color);
#endif
})";

class CanvasPainter {
 public:
  ShownGraphics Shown;

  // Good while nothing else was painted since.
  bool WouldRepeat(std::span<const ShownGraphic> graphics) {
    // This Fill counts as one too: the comparison is with the Fill right before it, whether that
    // came from here or from Paint.
    mesh_.Fill(graphics);
    return mesh_.LooksAsBefore();
  }

  void Paint(std::span<const ShownGraphic> graphics, const DrawState& state) {
    mesh_.Fill(graphics);
    if (mesh_.Runs().empty()) return;
    geometry_.SetVertices(mesh_.Vertices());
    geometry_.SetIndices(mesh_.Indices());
    state.Apply();
    for (const CanvasMesh::Run& run : mesh_.Runs()) Draw(run);
  }

 private:
  void Draw(const CanvasMesh::Run& run) {
    static const PropertyId picture("picture"), dissolve("dissolve"), edgeColor("edgeColor");
    ShaderProgram& program = run.Dissolve ? dissolving_ : plain_;
    program.Use();
    program.Set(picture, *run.Texture);
    if (const Dissolve* effect = run.Dissolve) {
      // The shader measures places in pixels, so the patch is scaled from canvas units.
      const float patch = effect->PatchSize * effect->Rectangle().RootCanvas()->ScaleFactor();
      // GLSL leaves smoothstep undefined when its two edges are equal, so the width must stay
      // above 0.
      program.Set(dissolve, Vector3(effect->Location, std::max(effect->EdgeWidth, 0.001f), patch));
      program.Set(edgeColor, effect->EdgeColor);
    }
    geometry_.Draw(run.First, run.Count);
  }

  CanvasMesh mesh_;
  // Attributes 1 and 2 read across several members: Coordinates with FromCentre, and HalfSize with
  // Corners and Border. These must stay next to each other in UiVertex, in this order.
  Geometry geometry_{{sizeof(UiVertex),
                      {{0, 4, offsetof(UiVertex, Position)},
                       {1, 4, offsetof(UiVertex, Coordinates)},
                       {2, 4, offsetof(UiVertex, HalfSize)},
                       {3, 1, offsetof(UiVertex, Sharpness)},
                       {4, 4, offsetof(UiVertex, Fill), VertexAttribute::Numbers::ByteShares},
                       {5, 4, offsetof(UiVertex, BorderColor), VertexAttribute::Numbers::ByteShares}}}};
  ShaderProgram plain_{"Canvas", std::string(canvasVertexShader), std::string(canvasFragmentShader)};
  // The same source with its dissolving part switched on, so that plain runs don't pay for the
  // noise.
  ShaderProgram dissolving_{"Dissolving canvas", std::string(canvasVertexShader),
                            "#define DISSOLVES\n" + std::string(canvasFragmentShader)};
};
GameStatic<CanvasPainter> canvasPainter;

void PaintOverlays(RenderTexture&) {
  Layouts::Update();  // the window may have another size than in the frame
  canvasPainter->Paint(canvasPainter->Shown.Overlays(), {});
}

bool AreOverlaysStill() {
  // Must prepare just as PaintOverlays does, or a change of layout would go unnoticed.
  Layouts::Update();
  return canvasPainter->WouldRepeat(canvasPainter->Shown.Overlays());
}
const Painter overlayPainter(PaintStage::Overlays, &PaintOverlays, &AreOverlaysStill);

void PaintForCamera(Camera& camera) {
  Layouts::Update();
  canvasPainter->Paint(canvasPainter->Shown.SeenBy(camera), DrawState::SeeThrough());
}

GameStatic<bool> doCamerasPaintCanvases;

}  // namespace

void LetCamerasPaintCanvases() {
  // Only the first call subscribes; a second subscription would paint the canvases twice for each
  // camera.
  if (!std::exchange(*doCamerasPaintCanvases, true)) Camera::WorldDrawn().Subscribe<&PaintForCamera>();
}

}  // namespace Engine
