/*
 * Runs particle systems through a fixed number of frames of 0.01 seconds and checks what they
 * hold, report and draw. Pass() moves time on, so a count of 100 is one second and lifetimes can
 * be checked to the frame. The fixture's system starts to play by itself unless a test stops it,
 * and the fixture counts how often it reports that it has stopped.
 */
#include "engine/physics/colliders.h"
#include "engine/render/particles/particle_renderer.h"
#include "render_fixture.h"

class Particles : public RenderFixture {
 protected:
  // Members are set up before this body runs, so the system exists and the count is already 0.
  Particles() {
    system.Stopped.Subscribe(system, [this](ParticleSystem&) { ++stops; });
  }
  static void Pass(int hundredths) {
    for (int frame = 0; frame < hundredths; ++frame) FrameLoop::Step(0.01);
  }

  ParticleSystem& system = Put<ParticleSystem>();
  int stops = 0;
};

TEST_F(Particles, AMarkerLivesAsLongAsItWasToldBeforePlaying) {
  // Stops the play that began by itself, so that the settings below come before Play().
  system.StopAndClear();
  system.Bursts = {{0, 1}};
  system.SetDuration(2.02f);
  system.SetStartLifetime(2.02f);
  Pass(5);
  system.Play();
  Pass(100);
  // Comes in the middle of playing and has no effect: Duration() still gives 2.02 below.
  system.SetDuration(9);
  system.Play();  // goes on as it is
  // 100 + 101 frames are 2.01 seconds, just short of 2.02, so the marker still lives. Two more
  // frames make 2.03 and end it. Had the second Play() started afresh, it would live a second
  // longer.
  Pass(101);
  EXPECT_EQ(system.Duration(), 2.02f);
  EXPECT_EQ(system.Particles().size(), 1u);
  EXPECT_EQ(stops, 0);
  Pass(2);
  EXPECT_FALSE(system.IsAlive());
  Pass(5);
  EXPECT_EQ(stops, 1);
}

TEST_F(Particles, ALoopEmitsByRateBurstsAndWayUntilItIsStopped) {
  system.Loops = true;
  system.Rate = 10;
  system.RateByWay = 2;
  system.Bursts = {{0.5f, 100}};
  system.SetStartLifetime(5);
  Pass(200);
  // 10 a second for 2 seconds make 20, and the burst of 100 comes round twice. With a lifetime of
  // 5 seconds none has died yet.
  EXPECT_EQ(system.Particles().size(), 220u);
  // 3 metres at 2 for each metre add 6. The single frame adds only 0.1 by rate, which is not
  // enough for another particle.
  system.Object().Transform.SetPosition({3, 0, 0});
  Pass(1);
  system.StopEmitting();
  Pass(100);
  EXPECT_EQ(system.Particles().size(), 226u);
  system.Clear();
  EXPECT_FALSE(system.IsPlaying());
}

TEST_F(Particles, TheStopActionWaitsForThoseBelow) {
  // The smoke lasts 3 seconds. After 2 the system itself has finished, but it counts as alive, and
  // its stop action waits, as long as the child goes on. StopEmitting() reaches the child too.
  auto& smoke = system.Object().AddChild("Smoke").Add<ParticleSystem>();
  smoke.SetDuration(3);
  system.StopAction = ParticleStopAction::Deactivate;
  Pass(200);
  EXPECT_FALSE(system.IsPlaying());
  EXPECT_TRUE(system.IsAlive());
  system.StopEmitting();
  Pass(1);
  EXPECT_FALSE(system.Object().IsActiveSelf());
  EXPECT_FALSE(system.Emit(ParticleStart{}));

  // Without this, SetActive(true) would start both again, and the single emitted particle would
  // not decide when the object goes.
  system.PlaysOnStart = smoke.PlaysOnStart = false;
  system.StopAction = ParticleStopAction::Destroy;
  system.Object().SetActive(true);
  // The object is destroyed during Pass(), so afterwards only this Ref may be asked about it.
  const Ref object(system.Object());
  system.Emit(1);
  Pass(102);
  EXPECT_TRUE(object.IsDestroyed());
  EXPECT_EQ(stops, 2);
}

TEST_F(Particles, EmittingTellsWhatFitsAndKeepsToTheCone) {
  system.Object().Transform.SetRotation(FromAngles({0, 90, 0}));
  system.MostParticles = 50;
  system.StartSpeed = 4;
  system.Emitter.ConeAngle = 30;
  // 50 is the most that fit, so the rest of the 80 are dropped. The next single one is refused,
  // and must not overwrite the data of the last particle either.
  EXPECT_EQ(system.Emit(80), 50);
  EXPECT_FALSE(system.Emit({.Custom = {Vector4(7), Vector4(8)}}));
  EXPECT_EQ(system.Particles().back().Custom[0], Vector4(0));
  Pass(50);
  for (const Particle& particle : system.Particles()) {
    // 0.5 seconds at speed 4 are 2 metres. The system is turned to face +x, and 30 degrees off
    // that axis still leaves 2 * cos(30) = 1.732 metres in x.
    EXPECT_NEAR(glm::length(particle.Position), 2, 1e-3);
    EXPECT_GT(particle.Position.x, 1.73f);
  }
}

TEST_F(Particles, BounceOffCollidersAndTellWhere) {
  GameObject& wall = Put<BoxCollider>({0, 0, 3}).Object();
  std::vector<ParticleCollision> collisions;
  system.Collided.Subscribe(system, [&](const ParticleCollision& collision) { collisions.push_back(collision); });
  system.Bouncing = ParticleBouncing{.SpeedKept = 0.5f};
  system.Emit({.Velocity = Vector3(0, 0, 8)});
  // The near face of the box is at z = 3 - 0.5 = 2.5, which the particle reaches after 2.5 / 8 =
  // 0.31 seconds, well within the half second. It comes back with half its speed, -4.
  Pass(50);
  ASSERT_EQ(collisions.size(), 1u);
  EXPECT_EQ(collisions[0].Other, &wall);
  EXPECT_TRUE(IsAt(collisions[0].Point, {0, 0, 2.5f}, 0.01f));
  EXPECT_TRUE(IsAt(collisions[0].Normal, -forward, 0.01f));
  EXPECT_TRUE(IsAt(system.Particles()[0].Velocity, {0, 0, -4}, 0.05f));
}

// Adds the tint and both custom vectors, so that each can be recognised by its own colour channel.
// Material::Shared finds the shader by its name.
static const Shader customDataShader({.Name = "Test/CustomData",
                                      .Passes = {
                                          {.Vertex = "out vec4 color; void main() {"
                                                     "  gl_Position = ToClip(Place().position);"
                                                     "  color = instanceTint + instanceCustom1 + instanceCustom2; }",
                                           .Fragment = "in vec4 color; void main() { pixel = color; }"}}});

TEST_F(Particles, AreOneDrawCallWithTheirOwnSizesColoursAndData) {
  system.StartSpeed = 0;
  system.ColorOverLife = {{0, {}}, {1, {0, 0, 0, 1}}};
  system.Renderer().SetSharedMaterial(Material::Shared("Test/CustomData"));
  system.Emit({.Position = Vector3(0, 3, 0), .Size = Vector3(6, 1, 1), .Color = Color{1, 0, 0, 1}});
  system.Emit({.Size = Vector3(1), .Color = Color{0, 0, 0, 1}, .Custom = {Vector4(0, 1, 0, 0), Vector4(0, 0, 1, 0)}});
  // 0.6 of the way through life the tint has faded to 0.4, so red is 0.4 * 255 = 102. The custom
  // data does not fade: the second particle has a black tint and still shows full green and blue.
  Pass(60);
  Draw();
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);
  EXPECT_TRUE(IsAbout(At({2.8f, 3, 0}), {102, 0, 0, 255}));
  // The first particle is 6 metres wide but only 1 high, from y = 2.5 to 3.5, so this point lies
  // below it.
  EXPECT_EQ(At({0, 2.2f, 0}), black);
  EXPECT_EQ(At({0, 0, 0}), (Pixel{0, 255, 255, 255}));
}

TEST_F(Particles, AreSoftDotsAtFirstAndStreaksLieAlongTheirWay) {
  system.Renderer().Facing = ParticleFacing::Streak;
  system.Emit({.Velocity = Vector3(0, 100, 0), .Size = Vector3(2)});
  Draw();
  EXPECT_GT(At({0, 0, 0}).r, 240);
  // A size of 2 would reach only to y = 1. The streak is drawn out along its velocity, while at x
  // = 1.2 there is nothing.
  EXPECT_NEAR(At({0, 1.75f, 0}).r, 128, 20);
  EXPECT_EQ(At({1.2f, 0, 0}), black);
}
