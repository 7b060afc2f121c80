/*
 * Tests how the lighting manager applies profiles to the sun, weather, fog, lamps and sounds, and
 * how the vignettes answer to health. The fixture adds the quality manager and the action view,
 * and keeps shared pointers to three profiles. Most tests ask for a profile, let frames pass and
 * compare the manager's lightingData with those pointers, so identity counts and not just equal
 * values. Profile changes, quality changes and direct calls of UpdateValues all end in the same
 * scene state.
 */
#include "content/lighting/lighting.h"

#include "engine/input/input_feed.h"
#include "engine/reflect/commands.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/post/post_volume.h"
#include "engine/ui/graphics/image.h"
#include "fight_fixture.h"
#include "game/core/events/player_party_spawner_event_dispatcher.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/presentation/flash_light_component.h"
#include "game/presentation/hits/vignettes.h"
#include "game/presentation/post_processing_fog.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/sound/sound_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player/player_identity.h"

namespace Game {

class LitPlace : public FightFixture {
 protected:
  // Members are initialised in the order of declaration, and sun needs lighting, so these lines
  // cannot be reordered freely.
  QualityManager& quality = global_->Add<QualityManager>();
  LightingManager& lighting = Lighting::AddActionView(Engine::Scenes::Active());
  Engine::Light& sun = *lighting.Object().Get<Engine::Light>();
  const std::shared_ptr<LightingData> day = Lighting::Profile("Forest_Day"), cave = Lighting::Profile("Cave"),
                                      swamp = Lighting::Profile("Swamp_Day");

  // Even with a duration of zero the change needs time to settle: 0.4 s is enough for lamps to
  // finish the flicker that they begin when switched on.
  void SwitchTo(std::shared_ptr<LightingData> profile) {
    lighting.SetNewLighting(std::move(profile), 0, false);
    RunFor(0.4);
  }
  // Counts emitting systems, so weather that has stopped but whose object still exists counts as
  // none.
  static size_t Weathers() {
    return std::ranges::count_if(Engine::Camera::Main()->Object().GetAllBelow<Engine::ParticleSystem>(),
                                 &Engine::ParticleSystem::IsEmitting);
  }
  static bool IsFogRunning() {
    const auto* fog = Engine::PostVolume::FindOrCreate().Profile.Get<PostProcessingFog>();
    return fog && fog->IsActive && fog->Enabled.Value;
  }
};

TEST_F(LitPlace, ATransitionMovesACopyAndEndsOnTheProfileItself) {
  // Copied as a number, because a transition that wrote into the profile would change day itself
  // and a later comparison with it would prove nothing.
  const float dayIntensity = day->LightIntensity;
  lighting.SetNewLighting(cave, 1, false);
  // The sound switches at the start, before the light has moved.
  EXPECT_EQ(lighting.SoundData(), cave->soundData);
  RunFor(0.6);
  EXPECT_LT(sun.Intensity, dayIntensity - 0.1f);
  EXPECT_GT(sun.Intensity, cave->LightIntensity + 0.1f);
  EXPECT_EQ(day->LightIntensity, dayIntensity);

  RunFor(0.5);
  // At 1.1 s the one-second transition is over, and the manager must hold the cave profile itself,
  // not the blended copy it used on the way.
  EXPECT_EQ(lighting.lightingData, cave);
  EXPECT_EQ(sun.Intensity, cave->LightIntensity);
  lighting.SetNewLighting(nullptr, 0, /*restoreLastLighting=*/true);
  RunFrames(1);
  EXPECT_EQ(lighting.lightingData, day);
}

TEST_F(LitPlace, ADoorEndsTheTransitionThatRuns) {
  lighting.SetNewLighting(swamp, 1, false);
  RunFor(0.3);
  SwitchTo(cave);
  // The swamp transition would have ended within this second. That cave is still in place shows it
  // was stopped, not merely overtaken.
  RunFor(1);
  EXPECT_EQ(lighting.lightingData, cave);
}

TEST_F(LitPlace, WeatherRestsWithItsPlace) {
  // Two calls are needed, as weather starts with the second application.
  lighting.UpdateValues(false);
  lighting.UpdateValues(false);
  lighting.SetEnabled(false);
  EXPECT_EQ(Weathers(), 0u);
  lighting.SetEnabled(true);
  RunFrames(3);
  EXPECT_EQ(Weathers(), day->EnvironmentVFX.size());
}

TEST_F(LitPlace, WeatherComesWithTheSecondApplicationAndStaysOutside) {
  EXPECT_EQ(Weathers(), 0u);
  lighting.UpdateValues(false);
  lighting.UpdateValues(false);
  EXPECT_EQ(Weathers(), day->EnvironmentVFX.size());
  lighting.EnterSide(/*inside=*/true);
  EXPECT_EQ(Weathers(), 0u);
  // Going inside stops the emission at once, but the objects stay for a while. After about five
  // seconds they must be gone from the camera.
  RunFor(5.1);
  EXPECT_TRUE(Engine::Camera::Main()->Object().Children().empty());
}

TEST_F(LitPlace, FogAndShadowsFollowTheQuality) {
  SwitchTo(swamp);
  using enum Engine::ShadowKind;
  // Shadows do not simply grow with the level: HIGH has soft ones and ULTRA hard ones. The
  // post-processing fog stops at LOW, while the tagged height fog is there at all four levels and
  // depends on the profile.
  for (const auto& [level, shadows] : {std::pair(QualityLevel::LOW, None),
                                       {QualityLevel::HIGH, Soft},
                                       {QualityLevel::MEDIUM, Hard},
                                       {QualityLevel::ULTRA, Hard}}) {
    quality.SetQuality(level);
    EXPECT_EQ(sun.Shadows, shadows);
    EXPECT_EQ(IsFogRunning(), level != QualityLevel::LOW);
    EXPECT_TRUE(Engine::Scenes::FindTagged("HeightFog"));
  }
  // This changes the profile object that the manager also holds, so applying the values again is
  // enough to remove the height fog.
  swamp->FogHeight = 0;
  lighting.UpdateValues(true);
  EXPECT_FALSE(Engine::Scenes::FindTagged("HeightFog"));
  // The loop ended at ULTRA with the fog running, so one toggle has to turn it off.
  Engine::Commands::Run(Engine::Commands::Words("TogglePostProcessFog"));
  EXPECT_FALSE(IsFogRunning());
}

TEST_F(LitPlace, HomeHasTheFactionsLightAndAGuestThatOfHisHost) {
  // A name with a path in it is refused and day stays, whereas the plain name is found.
  lighting.ShareEncounterLighting("../Cave", true);
  RunFrames(3);
  EXPECT_EQ(lighting.lightingData, day);
  lighting.ShareEncounterLighting("Cave", true);
  RunFrames(3);
  EXPECT_EQ(lighting.lightingData, cave);
  EXPECT_TRUE(lighting.isInside);

  Profile().Identity.ApplySetFaction(*Data().WorldMap.GetFaction("tundra"), "");
  // Faction and homebase flag are set before the event, so that the handler finds them when it
  // chooses the light.
  Profile().Map.IsInHomebase = true;
  static_cast<Event::IHomeWorldEventHandler&>(lighting).HomeWorldEventHandler_OnEnterHomebase();
  RunFrames(3);
  EXPECT_EQ(lighting.SoundData()->gameState, GameState::Homebase);
  EXPECT_FALSE(lighting.isInside);
}

TEST_F(LitPlace, AControllerStepsThroughTheSequenceIfThereIsOne) {
  const auto press = [] {
    for (const bool held : {true, false}) Engine::InputFeed::SetControllerButton(1, held);
    RunFrames(3);
  };
  // With no sequence set, a press must do no harm. Later the first press picks the first entry,
  // and the third wraps round to it.
  press();
  lighting.LightingSequenceList = {cave, swamp};
  for (const auto& expected : {cave, swamp, cave}) {
    press();
    EXPECT_EQ(lighting.lightingData, expected);
  }
}

TEST_F(LitPlace, HeadlightsAndLampsHaveSwitchesOfTheirOwn) {
  const auto& headlight = *SpawnPlayer().Object().GetBelow<FlashLightComponent>()->lightComponent;
  const auto& lamp = *Lighting::AddLamp(Engine::Scenes::Active().Add("Post"), {0, 2, 0}).Get<Engine::Light>();
  SwitchTo(Lighting::Profile("House"));
  EXPECT_TRUE(lamp.IsEnabled() && !headlight.IsEnabled());

  lighting.SetNewLighting(cave, 0, false);
  RunFrames(3);
  SwitchTo(day);  // in the middle of their flicker
  // The flicker begun by cave must not switch anything back on after day has turned it off.
  EXPECT_FALSE(lamp.IsEnabled() || headlight.IsEnabled());
  SwitchTo(cave);
  EXPECT_TRUE(lamp.IsEnabled() && headlight.IsEnabled());
}

TEST_F(LitPlace, VignettesTellOfHitsAndOfLowHealth) {
  Vignettes& vignettes = *Engine::Scenes::FindFirst<Vignettes>();
  const auto isShown = [](const auto& image) { return image->Object().IsActive() && image->Color.a > 0; };
  PlayerComponent& player = SpawnPlayer();
  vignettes.PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(&player.Object());
  const float most = player.Health()->Max();

  Hurt(player, most / 2);
  RunFrames(2);
  EXPECT_TRUE(isShown(vignettes.hitVignette) && !isShown(vignettes.lowVignette));
  // Half the health went before and 0.4 goes now, so a tenth is left and the low vignette shows.
  // Healing another tenth brings it to a fifth, which must hide the vignette without a frame
  // passing.
  Hurt(player, most * 0.4f);
  RunFor(0.5);
  EXPECT_TRUE(!isShown(vignettes.hitVignette) && isShown(vignettes.lowVignette));
  player.Health()->Heal({.Amount = most / 10}, false);
  EXPECT_FALSE(isShown(vignettes.lowVignette));
}

}  // namespace Game
