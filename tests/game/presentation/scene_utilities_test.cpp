/*
 * Tests small scene components: self-destroying effects, mesh merging, fades, animator states,
 * area effects, projectiles and a rail gun. Most tests put objects into the active scene, add the
 * component, set its fields and let time pass, since the work is done during frames. Handles,
 * child lists, materials and positions then show the outcome. Several tests share the fixture's
 * materials and its spark template, so components must work on copies and instances of them.
 */
#include <gtest/gtest.h>

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/input/input_feed.h"
#include "engine/physics/colliders.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/renderers/line_renderer.h"
#include "fight_fixture.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/presentation/animation/state_behaviours.h"
#include "game/presentation/objects/destroyers.h"
#include "game/presentation/objects/objects_finder.h"
#include "game/presentation/objects/skin_mesh_combiner.h"
#include "game/presentation/overview/ramped_fades.h"
#include "game/presentation/overview/stepped_fades.h"
#include "game/presentation/particles/explosion_force.h"
#include "game/presentation/particles/flare_gun_projectile.h"
#include "game/presentation/particles/particle_reactions.h"
#include "game/presentation/particles/rail_gun.h"

namespace Game {

class SceneUtilities : public testing::Test {
 protected:
  static Engine::GameObject& Put(std::string name, Engine::Vector3 position = {0, 0, 0}) {
    Engine::GameObject& object = Engine::Scenes::Active().Add(std::move(name));
    object.Transform.SetPosition(position);
    return object;
  }
  static Engine::GameObject& PutBlock(std::string name, Engine::Vector3 position) {
    return Put(std::move(name), position).Add<Engine::BoxCollider>().Object();
  }
  static void Pass(double seconds) { Arena::RunFor(seconds); }

  // Each call makes a new figure, but all share the same two materials. A fade that changed
  // seeThrough directly would show on other figures too.
  FadingMesh Fading() const { return {Put("Figure").Add<Engine::MeshRenderer>(), {opaque}, {seeThrough}}; }

  const std::shared_ptr<Engine::Material> opaque = std::make_shared<Engine::Material>("Lit"),
                                          seeThrough = std::make_shared<Engine::Material>("Lit");
  const std::shared_ptr<Engine::Template> spark =
      Engine::Template::Unlisted("Spark", [](Engine::GameObject& root) { root.Add<Engine::ParticleSystem>(); });
};

TEST_F(SceneUtilities, EffectsEndThemselves) {
  // These references turn false once their object is destroyed, which is what the checks below
  // rely on.
  const Engine::Ref<Engine::GameObject> timed = Put("Timed"), played = Engine::Instantiate(*spark), mute = Put("Mute");
  // The object is inactive while the component is added, so the countdown starts with the 2 s set
  // here.
  timed->SetActive(false);
  timed->Add<TimedDestroy>().destroyTime = 2;
  timed->SetActive(true);
  played->Add<FireAndForget>();
  mute->Add<FireAndForget>();
  Pass(1.5);
  EXPECT_TRUE(timed && !played);
  // Switching off and on at 1.5 s must not restart the countdown: 0.6 s later, at 2.1 s, the
  // object is gone. The object without particles is left alone.
  timed->SetActive(false);
  timed->SetActive(true);
  Pass(0.6);
  EXPECT_TRUE(!timed && mute);
}

TEST_F(SceneUtilities, SkinsMergeByMaterial) {
  // Builds a mesh of three vertices, so in the merged mesh 0 to 2 belong to the first part and 3
  // to 5 to the second.
  const auto triangles = [](std::vector<std::vector<uint32_t>> submeshes, std::vector<Engine::BlendShape> shapes) {
    return std::make_shared<Engine::Mesh>(Engine::MeshData{.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}},
                                                           .BoneWeights = {{}, {}, {}},
                                                           .Submeshes = std::move(submeshes),
                                                           .BlendShapes = std::move(shapes)});
  };
  const std::vector<Engine::Vector3> raised(3, Engine::up);
  const Utility::SkinnedMeshData parts[] = {{triangles({{0, 1, 2}, {2, 0, 1}}, {}), {opaque, seeThrough}},
                                            {triangles({{0, 1, 2}}, {{"Smile", {{1, raised}}}}), seeThrough}};
  Engine::GameObject& hips = Put("Figure").AddChild("Hips");
  const auto& skin = Utility::SkinMeshCombiner::Combine(hips, {hips}, parts);

  const Engine::MeshData& merged = skin.Mesh()->Data();
  // The second part's indices move up by 3 and join the submesh that has the same material, giving
  // 3, 4, 5 after 2, 0, 1.
  EXPECT_EQ(merged.Submeshes, (std::vector<std::vector<uint32_t>>{{0, 1, 2}, {2, 0, 1, 3, 4, 5}}));
  EXPECT_EQ(skin.SharedMaterials(), (Engine::Renderer::MaterialList{opaque, seeThrough}));
  const auto& smile = merged.BlendShapes.at(0).Frames.at(1).PositionChanges;
  // Vertex 2 comes from the part without the shape and must be filled with a zero change, so that
  // vertex 3 keeps its own.
  EXPECT_EQ(smile.at(2), Engine::Vector3(0));
  EXPECT_EQ(smile.at(3), Engine::up);
}

TEST_F(SceneUtilities, ASettlerFadesOutAndInAndOnlyOnceAtATime) {
  auto& rig = Put("Rig").Add<TycoonFSM_Animation_Utilities>();
  rig.headMesh = Fading();
  rig.npcMesh = Fading();
  Pass(0.02);
  // The second event arrives while the first fade runs and must be dropped, so the NPC mesh stays
  // at 1 throughout.
  for (const char* method : {"FadeOutGeneric", "FadeOutNPC"}) {
    Engine::AnimationEvent{0, method, {}}.SendTo(rig.Object());
  }
  // One second out and one second in: the checks fall at 0.5, 1 and 1.5 s. The extra 0.6 s below
  // then passes the end at 2 s.
  for (const float alpha : {0.5f, 0.f, 0.5f}) {
    Pass(0.5);
    EXPECT_NEAR(rig.headMesh.Alpha(), alpha, 0.05f);
    EXPECT_EQ(rig.npcMesh.Alpha(), 1);
  }
  Pass(0.6);
  EXPECT_EQ(rig.headMesh.Mesh->SharedMaterial(), opaque);
  EXPECT_TRUE(rig.fadeReady);
  // The fade must have worked on a copy, leaving the shared material's alpha untouched.
  EXPECT_EQ(seeThrough->MainColor().a, 1);
}

TEST_F(SceneUtilities, BirdsStopShortOfVanishingAndFishDoNot) {
  auto& mailbox = Put("Mailbox").Add<Tycoon_MailBox_Birds_Fade>();
  auto& fish = Put("Fish").Add<Fish_A_Fading>();
  // One slot is filled, so the fade also has to cope with slots that hold no mesh.
  mailbox.Birds[3] = Fading();
  fish.meshRend = Fading();
  mailbox.StartFadeBirds();
  fish.StartFadeState();
  Pass(1.5);
  EXPECT_NEAR(mailbox.Birds[3].Alpha(), 0.1f, 1e-5);
  EXPECT_EQ(fish.meshRend.Alpha(), 0);
  mailbox.StopFadeBirds();
  fish.StopFadeState();
  Pass(1.5);
  // After the stop the birds get their opaque material back, while the fish keeps a different one.
  EXPECT_EQ(mailbox.Birds[3].Mesh->SharedMaterial(), opaque);
  EXPECT_NE(fish.meshRend.Mesh->SharedMaterial(), opaque);
}

TEST_F(SceneUtilities, StatesDrawTheirNumbersAndTellOfTheirEnd) {
  const auto controller = std::make_shared<Engine::AnimatorController>();
  // -1 lies outside the range that is drawn, so a parameter nobody wrote to can be recognised.
  controller->AddFloats({"Random01", "Random010", "Random011"}, -1);
  Engine::AnimatorLayer& layer = controller->AddLayer("Base");
  auto& opening = layer.AddState("Opening", Engine::AnimationClip::Once("Opening", 0.2f));
  opening.With<GenerateRandomValueForAnimator>(10).With<AnimationEnded>().GoesTo(layer.AddState("Open")).AtEnd();
  auto& animator = Put("Popup").Add<Engine::Animator>();
  animator.SetController(controller);
  int ends = 0;
  animator.Object().Add<AnimatorManager>().AnimationCompleted.Subscribe(animator, [&] { ++ends; });
  // The clip lasts 0.2 s, so this runs well past its end and would reveal an event raised more
  // than once.
  Pass(0.6);
  EXPECT_EQ(ends, 1);
  EXPECT_GE(animator.GetFloat("Random010"), 0);
  EXPECT_EQ(animator.GetFloat("Random011"), -1);
}

TEST_F(SceneUtilities, AnAreaEffectMarksAndPushesWhatItLooksFor) {
  // Both blocks are 2 from the blast and within the radius of 3, so the name alone decides. It
  // matches "Crate" regardless of case.
  Engine::GameObject &crate = PutBlock("CRATE", {2, 0, 0}), &rock = PutBlock("Rock", {0, 0, 2});
  Engine::GameObject& blast = Put("Blast");
  auto& finder = blast.Add<ObjectsFinder>();
  finder.Radius = 3;
  finder.Name = "Crate";
  auto& area = blast.Add<ParticleSystemAoeAffector>();
  area.Mode = ParticleSystemAoeAffector::EffectsMode::Start;
  area.AoeFx = spark;
  area.PushObject = true;
  area.PushDistance = 1.5f;
  Pass(0.3);
  // The push leads away from the blast at the origin: 2 + 1.5 = 3.5. The crate's one child is the
  // spark.
  EXPECT_EQ(crate.Transform.Position(), Engine::Vector3(3.5f, 0, 0));
  EXPECT_EQ(crate.Children().size(), 1u);
  EXPECT_TRUE(rock.Children().empty());
}

TEST_F(SceneUtilities, AllHitsOfParticlesShareOneEffect) {
  Engine::GameObject &gun = Put("Gun", {0, 1, 0}), &wall = Put("Wall");
  auto& shots = gun.Add<Engine::ParticleSystem>();
  auto& hits = gun.Add<ParticleSystemCollisionInstancer>();
  hits.HitFx = spark;
  hits.HitOffsetValue = 0.5f;
  hits.AttachToCollider = true;
  Pass(0.02);
  // After the first hit the effect still stands at the gun's position. The second hit moves that
  // same instance to the contact plus half a unit along the normal, (4, 0.5, 0), without adding a
  // child.
  for (const Engine::Vector3 expected : {Engine::Vector3(0, 1, 0), {4, 0.5f, 0}}) {
    shots.Collided.Raise({wall, {4, 0, 0}, Engine::up});
    ASSERT_EQ(wall.Children().size(), 1u);
    EXPECT_EQ(wall.Children()[0]->Transform.Position(), expected);
  }
  EXPECT_EQ(wall.GetBelow<Engine::ParticleSystem>()->MostParticles, 100);
}

TEST_F(SceneUtilities, AFlareSticksAndAnExplosionThrows) {
  Engine::GameObject &wall = PutBlock("Wall", {0, 0, 4}), &flare = PutBlock("Flare", {0, 0, 0});
  flare.Add<Engine::RigidBody>().UsesGravity = false;
  auto& flight = flare.Add<FlareGunProjectile>();
  flight.AttachToCollider = true;
  // Longer than the 0.6 s that pass, so the flare still exists when its parent is checked.
  flight.LifeTimeAfterCollision = 2;

  auto& barrel = PutBlock("Barrel", {21, 0, 0}).Add<Engine::RigidBody>();
  // A kinematic body does not respond to forces, so the explosion has to release it before it can
  // throw it. The barrel is far from the flare, which keeps the two experiments apart.
  barrel.SetKinematic(true);
  auto& explosion = Put("Explosion", {20, 0, 0}).Add<ExplosionForce>();
  explosion.explosionRadius = 3;
  explosion.explosionForce = 500;
  Pass(0.6);
  EXPECT_EQ(flare.Parent(), &wall);
  EXPECT_GT(barrel.Object().Transform.Position().x, 22);
  EXPECT_FALSE(explosion.IsActive());
}

TEST_F(SceneUtilities, ARailGunWaitsForSomethingToAimAt) {
  Engine::GameObject &gun = Put("Gun"), &victim = PutBlock("Victim", {0, 0, 5});
  gun.Add<RailGunLogic>().RailGunRays = {Engine::Template::Unlisted("Beam", [](Engine::GameObject& root) {
    root.Add<Engine::LineRenderer>();
    // The short width animation lets the beam end within the 0.2 s waited at the end, before the
    // next shot is due.
    root.Add<RailGunBeam>().WidthAnimation.TimeMultiplier = 0.1f;
  })};
  auto& trigger = gun.Add<RailGun>();
  trigger.Name = "Heart";
  trigger.FireRate = 0.5f;
  // The button stays held from here on. After 0.7 s, longer than the rate of 0.5, there is still
  // no beam, as nothing bears the target's name.
  Engine::InputFeed::SetMouseButton(Engine::MouseButton::Primary, true);
  Pass(0.7);
  EXPECT_TRUE(gun.Children().empty());

  // The child stands where the victim does, so the ray must end at (0, 0, 5). The shot comes at
  // once, because the wait between shots is already over.
  victim.AddChild("Heart");
  Pass(0.02);
  ASSERT_TRUE(gun.FindChild("Ray"));
  EXPECT_EQ(gun.GetBelow<Engine::LineRenderer>()->Points.back(), Engine::Vector3(0, 0, 5));
  Pass(0.2);
  EXPECT_TRUE(gun.Children().empty());
}

}  // namespace Game
