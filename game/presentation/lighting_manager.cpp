/*
 * Finds the lighting profile for the place where the player is, loads it and puts it into effect
 * through UpdateValues. That happens on enabling, on entering the home base and when an
 * encounter's lighting is shared. SetNewLighting takes another way: its routine passes gradually
 * from the present profile to a given one. Both ways end in lightingData, which UpdateValues has
 * to follow after each change.
 */
#include "game/presentation/lighting_manager.h"

#include "engine/async/waits.h"
#include "engine/base/colors.h"
#include "engine/input/input.h"
#include "engine/reflect/commands.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/data/records/characters/faction_data.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/sound/sound_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static void TogglePostProcessFog() {
  auto* lighting = Engine::Scenes::FindFirst<LightingManager>();
  if (!lighting || !lighting->lightingData) return;
  lighting->lightingData->ActivateFog = !lighting->lightingData->ActivateFog;
  // Only fog has changed, so the visual effects can stay as they are.
  lighting->UpdateValues(/*skipVisualEffects=*/true);
}

static std::span<const Engine::Command> LightingCommands() {
  static const Engine::Command commands[] = {
      Engine::CommandFor<&TogglePostProcessFog>("TogglePostProcessFog", "enables and disables post process fog")};
  return commands;
}

static const Engine::CommandList lightingCommandList(&LightingCommands);

void LightingManager::OnEnabled() {
  if (Event::HomeWorldEventDispatcher::Exists()) Event::HomeWorldEventDispatcher::Register(*this);
  MoreAsync::FireAndForgetTask(ApplyProfileOfPlace());
  // Runs beside the load above, and either may end first.
  MoreAsync::FireAndForgetTask(CompleteSoundData());
  if (auto* quality = FindQuality()) {
    quality->OnQualityChanged.Subscribe<&LightingManager::OnQualityChanged>(*this, listeners_);
  }
}

void LightingManager::OnDisabled() {
  // The weather hangs on the camera, which goes on to the world map.
  for (const auto& weather : environmentEffects_.value_or(Carried::value_type())) {
    if (weather) weather->SetActive(false);
  }
  listeners_.End();
}

void LightingManager::OnFrame() {
  if (LightingSequenceList.empty() || !Engine::Input::ControllerButton(1).WasPressed) return;
  // Begins anew after the last entry: with three of them, an index of 4 gives entry 1.
  SetNewLighting(LightingSequenceList[sequenceIndex_++ % LightingSequenceList.size()], 0,
                 /*restoreLastLighting=*/false);
}

void LightingManager::HomeWorldEventHandler_OnEnterHomebase() {
  // FindPlace would return nothing in that case, but ApplyProfileOfPlace would still go back to
  // the scene's own lighting.
  if (!KeepsItsProfile) MoreAsync::FireAndForgetTask(ApplyProfileOfPlace());
}

void LightingManager::ShareEncounterLighting(std::string address, std::optional<bool> inside) {
  if (address.empty() || !inside) return;
  // This is kept even when the player's own data names a place, since FindPlace falls back on it
  // later.
  sharedPlace_ = Place{std::move(address), *inside};
  MoreAsync::FireAndForgetTask(ApplyProfileOfPlace());
}

std::optional<LightingManager::Place> LightingManager::FindPlace() const {
  // Only the first entry is used, so a list that begins with an empty address counts as naming
  // none.
  const auto namesOne = [](const std::vector<std::string>& profiles) {
    return !profiles.empty() && !profiles.front().empty();
  };
  if (KeepsItsProfile) return {};
  PlayerProfileComponent* player = FindProfile();
  if (!player) return sharedPlace_;

  // Who sets out from the base counts as being there until the level has been loaded.
  const auto encounter = player->Outing.HasEncounter() ? player->Outing.CurrentEncounter() : nullptr;
  // The flag alone does not decide: during an encounter that is no player base, the faction's
  // lighting is passed over for that of the encounter.
  const bool isInABase = player->Map.IsInHomebase && (!encounter || encounter->IsOfType(EncounterType::playerBase));
  const FactionData* faction = isInABase ? player->Identity.Faction() : nullptr;
  if (faction && namesOne(faction->LightSettings())) return Place{faction->LightSettings().front()};
  if (encounter && namesOne(encounter->SceneWeathers())) {
    return Place{encounter->SceneWeathers().front(), encounter->SpawnInside()};
  }
  return sharedPlace_;
}

Engine::Task<> LightingManager::ApplyProfileOfPlace() {
  if (const std::optional<Place> place = FindPlace()) {
    // If nothing was loaded, both the profile and the side stay as they are. Setting isInside only
    // after the wait makes the two change together.
    if (auto profile = co_await AssetLoader::GetAsync<LightingData>(place->Profile)) {
      lightingData = std::move(profile);
      isInside = place->IsInside;
    }
  } else if (sceneLighting_) {
    // Without a place, the scene's own lighting returns; if there is none either, the present
    // profile stays.
    lightingData = sceneLighting_;
  }
  UpdateValues(/*skipVisualEffects=*/false);
}

Engine::Task<> LightingManager::CompleteSoundData() {
  if (!lightingData || lightingData->soundData) co_return;
  auto usual = co_await AssetLoader::GetAsync<Game::SoundData>("Forest_Day_sound");
  // The profile may have been replaced during the wait by one that brings its own sound, which
  // must not be overwritten.
  if (!SoundData()) SetSoundData(std::move(usual));
  UpdateSound();
}

std::shared_ptr<Game::SoundData> LightingManager::SoundData() const {
  return lightingData ? lightingData->soundData : nullptr;
}

void LightingManager::SetSoundData(std::shared_ptr<Game::SoundData> soundData) {
  if (lightingData) lightingData->soundData = std::move(soundData);
}

void LightingManager::EnterSide(bool inside) {
  isInside = inside;
  // The visual effects cannot be skipped here, as some of a profile's belong outside only.
  UpdateValues(/*skipVisualEffects=*/false);
}

void LightingManager::SetNewLighting(std::shared_ptr<LightingData> newLightingData, float transitionDuration,
                                     bool restoreLastLighting) {
  // There is one step back: an ordinary change remembers the profile it leaves, and a restore
  // returns to that one, whatever was passed in. A restore remembers nothing, so a second one in a
  // row finds the same profile and changes nothing once the first has finished.
  if (restoreLastLighting) {
    newLightingData = lastLighting_;
  } else {
    lastLighting_ = lightingData;
  }
  // Two passages at once would both write to lightingData.
  StopRoutines();
  if (!newLightingData || newLightingData == lightingData) return;
  (void)StartRoutine(PassOverTo(std::move(newLightingData), transitionDuration));
}

// Moves each value by a share of the distance that is left, so repeated calls come closer without
// passing the target as long as the share lies between 0 and 1. Switches, lists and sound are not
// mixed.
static void MoveLighting(LightingData& light, const LightingData& target, float share) {
  using Data = LightingData;
  for (const auto color :
       {&Data::AmbientLight, &Data::FigureLight, &Data::LightColor, &Data::FogColor, &Data::HeightFogColor}) {
    light.*color = Engine::Mix(light.*color, target.*color, share);
  }
  for (const auto number : {&Data::LightIntensity, &Data::ShadowStrength, &Data::FogStart, &Data::FogEnd,
                            &Data::FogDensity, &Data::FogHeight, &Data::HeightFogIntensity}) {
    light.*number = std::lerp(light.*number, target.*number, share);
  }
  light.LightRotation = glm::mix(light.LightRotation, target.LightRotation, share);
  light.HeightFogScatter = static_cast<int>(std::lerp(light.HeightFogScatter, target.HeightFogScatter, share));
}

// Profiles are shared, so it is a copy that changes.
Engine::Routine LightingManager::PassOverTo(std::shared_ptr<LightingData> target, float duration) {
  constexpr float largestShareAFrame = 0.05f;
  // Without a present profile, the passage starts from a copy of the target and there is nothing
  // to mix.
  lightingData = (lightingData ? lightingData : target)->Clone();
  lightingData->soundData = target->soundData;
  // The routine holds on to its copy because lightingData may be replaced between two frames.
  // Mixing into that one could change a shared profile.
  const std::shared_ptr<LightingData> passing = lightingData;
  for (float elapsed = 0; elapsed <= duration; elapsed += Engine::Time::Delta()) {
    // The share grows with time: one second into a passage of two it is 0.05 * 1 / 2 = 0.025 of
    // what is left, in each frame. A duration of 0 gives a share of 0 instead of a division by
    // zero.
    MoveLighting(*passing, *target, duration > 0 ? largestShareAFrame * elapsed / duration : 0);
    UpdateValues(/*skipVisualEffects=*/true);
    co_await Engine::NextFrame{};
  }
  // Mixing need not arrive at the target, so the target itself takes over at the end. It also
  // brings the switches and effects that were left out, hence the full update, and lets
  // SetNewLighting recognise it as the present profile.
  lightingData = target;
  UpdateValues(/*skipVisualEffects=*/false);
}

}  // namespace Game
