/*
 * Tests the effects that characters cause by stepping, sprinting, being hit and dying. The tests
 * raise the character's own events or hurt it, then judge by what changed in the scene: the number
 * of root objects, an emitting particle system, a renderer's overrides or an active body. The
 * lighting manager's isInside flag is shared state that the step and sprint effects consult when
 * an event arrives.
 */
#include "content/lighting/lighting.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "fight_fixture.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/levels/weather_instanciation_component.h"
#include "game/presentation/character_effects/foot_vfx.h"
#include "game/presentation/character_effects/sprint_vfx.h"
#include "game/presentation/hits/death_vfx.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

class CharacterEffects : public FightFixture {
 protected:
  LightingManager& lighting = Lighting::AddActionView(Engine::Scenes::Active());
};

TEST_F(CharacterEffects, AStepLeavesOneEffectAndOnlyOutside) {
  PlayerComponent& player = SpawnPlayer();
  auto& feet = *player.Object().Get<FootVFX>();
  feet.VFXTemplate = "VFX_Footsteps_Tundra";
  feet.Init();
  // The second call must not subscribe a second time, or one step would leave two effects and the
  // count would be before + 2.
  feet.Init();
  RunFrames(3);
  const auto roots = [] { return Engine::Scenes::Active().Roots().size(); };
  const size_t before = roots();
  // The step outside adds one root and the step inside adds none, so both passes expect before +
  // 1. No frame runs between them, which keeps the first effect alive for the second check.
  for (const bool isInside : {false, true}) {
    lighting.isInside = isInside;
    player.CharacterAnimator()->OnFootEvent.Raise(Foot::Left);
    EXPECT_EQ(roots(), before + 1);
  }
  EXPECT_TRUE(ComesTo([&] { return roots() == before; }));
}

TEST_F(CharacterEffects, AWeatherCanTakeTheCharactersOwn) {
  PlayerComponent& player = SpawnPlayer();
  player.Object().Get<FootVFX>()->VFXTemplate = "VFX_Footsteps_Tundra";
  player.Object().Get<SprintVFX>()->VFXTemplate = "VFX_Sprint_Desert";
  auto& weather = Engine::Scenes::Active().Add("Weather").Add<WeatherInstanciationComponent>();
  // Gives the number of roots that one step adds, and whether a particle system hangs below the
  // anchors. The three frames come before the count so that objects made by AddFootSteps are not
  // taken for footsteps.
  const auto effects = [&] {
    weather.AddFootSteps();
    RunFrames(3);
    const size_t before = Engine::Scenes::Active().Roots().size();
    player.CharacterAnimator()->OnFootEvent.Raise(Foot::Left);
    const auto* dust = player.VisualCharacter()->Anchors->Object().GetBelow<Engine::ParticleSystem>();
    return std::pair(Engine::Scenes::Active().Roots().size() - before, dust != nullptr);
  };
  EXPECT_EQ(effects(), std::pair(size_t{1}, true));
  weather.footStepWeathers = weather.sprintWeathers = "";
  // Once both weather fields are overwritten, a step adds nothing and the dust is gone, although
  // the character was given templates of its own.
  EXPECT_EQ(effects(), std::pair(size_t{0}, false));
}

TEST_F(CharacterEffects, ASprintRaisesDustUntilItEndsOutside) {
  PlayerComponent& player = SpawnPlayer();
  auto& sprint = *player.Object().Get<SprintVFX>();
  sprint.VFXTemplate = "VFX_Sprint_Desert";
  sprint.Init();
  RunFrames(3);
  // The dust is found as the last child of the anchors, so this has to come after Init and the
  // frames that follow it.
  const auto& dust = *player.VisualCharacter()->Anchors->Object().Children().back()->Get<Engine::ParticleSystem>();
  // The rows build on each other. In the second the sprint ends inside, where the event is
  // ignored, so the dust from the first row goes on. The third ends it outside and stops the dust.
  for (const auto& [isInside, sprints, rises] :
       {std::tuple(false, true, true), {true, false, true}, {false, false, false}}) {
    lighting.isInside = isInside;
    player.OnSprintEvent.Raise(sprints);
    EXPECT_EQ(dust.IsEmitting(), rises);
  }
}

TEST_F(CharacterEffects, EachHitBeginsTheBlinkAnewAndDeathEndsIt) {
  CharacterComponent& dummy = SpawnDummy({0, 0, 0});
  Engine::PropertyBlock& body = dummy.Object().GetBelow<Engine::SkinnedRenderer>()->Overrides();
  // The second blow falls 0.14 s after the first, and the body must still glow 0.28 s after the
  // first. Since the overrides are empty 0.24 s after the last blow, a blink that was not
  // restarted would be over by then.
  for (int hit = 0; hit < 2; ++hit) {
    Hurt(dummy, 1);
    RunFor(0.14);
    EXPECT_GT(body.GetColor("_BaseColor").r, 1);
  }
  RunFor(0.1);
  EXPECT_TRUE(body.IsEmpty());
  Hurt(dummy, 1e6);
  // Two frames after a mere hit the blink would still show, so empty overrides here mean that
  // death cut it short.
  RunFrames(2);
  EXPECT_TRUE(body.IsEmpty());
}

TEST_F(CharacterEffects, OnlyABlastLeavesNoBody) {
  Engine::GameObject& blast = Engine::Scenes::Active().Add("Blast");
  // Switched off before the component is added, so that it serves as a killer without exploding
  // itself.
  blast.SetActive(false);
  blast.Add<ProjectileExplosionComponent>();
  for (Engine::GameObject* killer : {&blast, &Engine::Scenes::Active().Add("Fist")}) {
    CharacterComponent& dummy = SpawnDummy({3, 0, 0});
    dummy.Object().Add<DeathVFX>().VFXTemplate = Engine::Catalogue::Find<Engine::Template>("VFX_Death_Burst");
    RunFrames(1);
    Hurt(dummy, 1e6, killer);
    EXPECT_EQ(dummy.VisualCharacter()->Visual->IsActive(), killer != &blast);
  }
}

}  // namespace Game
