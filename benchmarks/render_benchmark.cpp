/*
 * Draws a small level off screen and counts what the renderer does for it: draw calls for many
 * still stones, triangles for stones out of view, and draw calls for a skinned figure. Each
 * benchmark sets up the level first, adds its objects and reads the counters after a full frame.
 * Where only the added objects matter, a frame is counted before they come and subtracted. EndGame
 * closes each benchmark, through ReportCount or directly.
 */
#include "comparison.h"
#include "engine/gpu/display.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace {

// The camera and the sun of a level, over ground that fills the picture.
Engine::Light& SetUpLevel() {
  using Engine::FromAngles;
  if (!Engine::Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver.");
  Engine::GameObject& eye = Engine::Scenes::Active().Add("Camera");
  eye.Transform.SetRotation(FromAngles({48, 0, 0}));
  // Backing off along its own forward direction keeps the origin in the middle of the picture,
  // whatever the angle.
  eye.Transform.SetPosition(eye.Transform.Forward() * -23.5f);
  eye.Add<Engine::Camera>();
  Engine::GameObject& ground = Engine::Scenes::Active().Add("Ground");
  ground.Transform.SetScale({4, 1, 4});
  ground.Add<Engine::MeshRenderer>().SetMesh(Engine::Mesh::Plane());
  Engine::GameObject& sun = Engine::Scenes::Active().Add("Sun");
  sun.Transform.SetRotation(FromAngles({37, 60, 0}));
  return sun.Add<Engine::Light>();
}

// 10,000 stones of 20 kinds, in a square.
Engine::GameObject& StrewStones(Engine::Vector3 corner, float metresApart) {
  std::vector<std::shared_ptr<Engine::Mesh>> kinds(20);
  // Each kind is a mesh object of its own, though all hold the same cube, so stones of different
  // kinds share no mesh.
  for (auto& kind : kinds) kind = std::make_shared<Engine::Mesh>(Engine::Mesh::Cube()->Data());
  Engine::GameObject& field = Engine::Scenes::Active().Add("Field");
  for (int x = 0; x < 100; ++x) {
    for (int z = 0; z < 100; ++z) {
      Engine::GameObject& stone = field.AddChild("Stone");
      stone.Transform.SetPosition(corner + Engine::Vector3(x, 0, z) * metresApart);
      stone.Transform.SetScale(Engine::Vector3(metresApart / 2));
      // A row runs through the 20 kinds five times, shifted by 7 from the row before: x = 3, z = 2
      // takes kind 17. Each kind so gets 500 stones.
      stone.Add<Engine::MeshRenderer>().SetMesh(kinds[(x + 7 * z) % kinds.size()]);
    }
  }
  return field;
}

void StepAndDraw() {
  Engine::FrameLoop::Step(0.001);
  Engine::Display::Draw();
  Engine::Gpu::Finish();
}

Engine::DrawCounts CountsOfAFrame() {
  StepAndDraw();
  return Engine::Gpu::Counts();
}

// The count is already taken when the loop begins; the frames drawn here only give the benchmark
// something to time.
void ReportCount(benchmark::State& state, int64_t count, int64_t limit) {
  for (auto _ : state) StepAndDraw();
  Report(state, static_cast<double>(count), /*limit=*/static_cast<double>(limit));
  Engine::EndGame();
}

void StillObjects(benchmark::State& state) {
  SetUpLevel();
  StrewStones({-5, 0, -5}, 0.1f);
  ReportCount(state, CountsOfAFrame().DrawCalls, 60);
}
BENCHMARK(StillObjects)->Name("draw calls for 10,000 still objects of 20 kinds, all seen, with their shadows");

void UnseenTriangles(benchmark::State& state) {
  SetUpLevel();
  const int64_t without = CountsOfAFrame().Triangles;
  StrewStones({40, 0, -100}, 2);
  ReportCount(state, CountsOfAFrame().Triangles - without, 0);
}
BENCHMARK(UnseenTriangles)->Name("triangles for 10,000 objects that the camera doesn't see");

void UnseenObjects(benchmark::State& state) {
  SetUpLevel();
  Engine::GameObject& field = StrewStones({40, 0, -100}, 2);
  // Both sides run the same function. The difference is made in the last argument, which has the
  // field active on the measured turn only and draws a frame after the switch.
  Compare(state, 1.2, StepAndDraw, StepAndDraw, [&](Turn turn) {
    field.SetActive(turn == Turn::Measured);
    StepAndDraw();
  });
  Engine::EndGame();
}
BENCHMARK(UnseenObjects)->Name("a drawn frame beside 10,000 unseen objects, against without")->Iterations(25);

int64_t DrawCallsOfAFigure() {
  const int64_t without = CountsOfAFrame().DrawCalls;
  Engine::GameObject& root = Engine::Scenes::Active().Add("Figure");
  auto& figure = root.Add<Engine::SkinnedRenderer>();
  Engine::MeshData body;
  for (uint8_t bone = 0; bone < 11; ++bone) {
    body.Append(Engine::Mesh::Cube()->Data());
    // The first resize brings the weights to the vertices before this cube, the second gives all
    // of the cube's own vertices to this bone. With n vertices to a cube, bone 2 gets 2n to 3n -
    // 1. The bone's number must match its place in Bones, filled in the same turn.
    body.BoneWeights.resize(body.Positions.size() - Engine::Mesh::Cube()->Data().Positions.size());
    body.BoneWeights.resize(body.Positions.size(), {{bone}});
    figure.Bones.emplace_back(root.AddChild("Bone"));
  }
  figure.SetMesh(std::make_shared<Engine::Mesh>(body));
  return CountsOfAFrame().DrawCalls - without;
}

void Figure(benchmark::State& state) {
  SetUpLevel().Shadows = Engine::ShadowKind::None;
  ReportCount(state, DrawCallsOfAFigure(), 2);
}
BENCHMARK(Figure)->Name("draw calls for a figure of 11 bones and its outline, without shadows");

void FigureWithShadow(benchmark::State& state) {
  SetUpLevel();
  ReportCount(state, DrawCallsOfAFigure(), 3);
}
BENCHMARK(FigureWithShadow)->Name("the same, and one more where the sun casts shadows");

}  // namespace
