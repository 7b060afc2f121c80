/*
 * Translates the state of the game into events and switches of the sound engine. The place comes
 * from the lighting manager's sound data: UpdateSound remembers that manager and goes through the
 * aspects of the place one by one, and PostState turns each into an event. The material is the
 * exception in that it goes to the player's object, so it also has to be sent when a player is
 * set.
 */
#include "game/presentation/sound/sound_manager.h"

#include "engine/render/cameras/camera.h"
#include "engine/sound/sound.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"
#include "game/loading/loading_scene.h"
#include "game/loading/ui_loading_screen.h"
#include "game/presentation/lighting_manager.h"

namespace Game {

// The names stand in the order of the enumeration; a value beyond them has none.
template <class E>
static std::string_view StateName(E value, std::initializer_list<std::string_view> names) {
  // The cast makes a negative value huge, so one comparison covers both ends. The names are
  // literals, which keeps the returned view valid after the list is gone.
  return static_cast<size_t>(value) < names.size() ? std::data(names)[static_cast<size_t>(value)] : "";
}

SoundManager* FindGameSound() {
  return GlobalService<SoundManager>();
}

SoundManager& GameSound() {
  return Existing(FindGameSound());
}

void SoundManager::OnStarted() {
  Engine::Sound::Post("Play_Launch_Music_Amb", Listener());
}

// Nobody should hear who lives at a place before he sees it.
static bool IsPlaceHidden() {
  const LoadingScene* scenes = FindSceneLoader();
  return scenes && scenes->loadingScreen && scenes->loadingScreen->HidesLoading();
}

// The camera hangs too far above for most sounds to reach it. Without a player, one listens where it looks.
void SoundManager::OnLateFrame() {
  constexpr float viewingDistance = 20;
  if (!listener) return;
  if (auto* ears = listener->Get<Engine::SoundListener>()) ears->IsAway = IsPlaceHidden();
  if (player_) return listener->Transform.SetPosition(player_->Transform.Position());
  if (const Engine::Camera* camera = Engine::Camera::Main()) {
    // The middle of the picture, 20 units in front of the camera.
    listener->Transform.SetPosition(camera->ViewportToWorld({0.5f, 0.5f, viewingDistance}));
  }
}

void SoundManager::PlaySFX(std::string_view clip, bool isUISFX, Engine::GameObject* placeToPlay) {
  if (clip.empty()) return;
  // Short names of the interface are looked up in the sound table, while other clips are posted as
  // they are.
  if (isUISFX) return Engine::Sound::Post(MetaData().Presentation.GetSoundUIData(clip), Listener());
  Engine::Sound::Post(clip, placeToPlay ? *placeToPlay : Object());
}

void SoundManager::PlayExitEncounter() {
  PlaySFX("Play_encounter_exit", /*isUISFX=*/false, &Listener());
}

void SoundManager::MuteSound(bool isSFX, bool mute) {
  // Builds one of four event names: muting the music posts "Mute_Music", and giving the effects
  // back posts "Unmute_SFX".
  Engine::Sound::Post(std::string(mute ? "Mute_" : "Unmute_") + (isSFX ? "SFX" : "Music"), Listener());
}

void SoundManager::startRunning(bool run, Engine::GameObject& placeToPlay) {
  Engine::Sound::SetSwitch("SWGR_chr_speed", run ? "SW_run" : "SW_walk", placeToPlay);
}

void SoundManager::SendRTPC(std::string_view name, float value) {
  Engine::Sound::SetParameter(name, value);
}

void SoundManager::SetPlayer(Engine::GameObject* player) {
  player_ = player;
  if (player) return UpdateMaterials();
  // UpdateMaterials skips a material that it has already sent. Forgetting it here means that the
  // next player is told of the ground, even if it is the same.
  currentMaterial_ = TypeOfMaterial::none;
}

void SoundManager::UpdateSoundMenu(MenuSound menu) {
  // BiomeChosing has no name in the list, so it posts nothing and the earlier music goes on.
  PostState(StateName(menu, {"Splash", "WorldMap"}));
}

void SoundManager::UpdateActionMusic(bool play) {
  isPlayerActionLayer_ = play;
  PostState(play ? "Action" : "NoAction");
}

void SoundManager::UpdateMinibossMusic(bool play, float ennemyID) {
  isPlayerMinibossLayer_ = play;
  currentMinibossPlayer_ = play ? ennemyID : -1;
  if (play) SendRTPC("MiniBoss_ID", ennemyID);
  PostState(play ? "Miniboss" : "NoMiniboss");
}

void SoundManager::DeathStateActivation() {
  // Set before the update, which uses it up and posts "Death" in place of the game state. If there
  // is no place yet, the flag waits for an update that has one.
  deathStateActif_ = true;
  UpdateSound(nullptr);
}

void SoundManager::UpdateSound(LightingManager* lightingManager) {
  if (lightingManager) LightManager = lightingManager;
  const std::shared_ptr<SoundData> place = LightManager ? LightManager->SoundData() : nullptr;
  // Without sound data nothing is posted, and the last sounds stay as they are.
  if (!place) return;

  UpdateGameState(*place);
  UpdateTimeOfDay(*place);
  UpdateBiome(*place);
  UpdateInterior(*place);
  UpdateWeather(*place);
  UpdateMaterials();
}

void SoundManager::UpdateGameState(const SoundData& place) {
  // The exchange stores the new state while comparing it with the old. A change of state ends the
  // action layer before the new state is posted.
  if (std::exchange(lastGameState_, place.gameState) != place.gameState && isPlayerActionLayer_) {
    UpdateActionMusic(/*play=*/false);
  }
  if (std::exchange(deathStateActif_, false)) return PostState("Death");
  // GameplayDeath has an empty name, so it leaves the posted state alone.
  PostState(StateName(place.gameState, {"Gameplay", "Homebase", "WorldMap", "FTUE", "Boss", "", "Base_Defense"}));
}

void SoundManager::UpdateTimeOfDay(const SoundData& place) {
  // Dusk sounds like day.
  PostState(StateName(place.dayTime, {"Day", "Night", "Day"}));
}

void SoundManager::UpdateBiome(const SoundData& place) {
  // None lies beyond the list, so the previous biome is kept.
  PostState(StateName(place.Biome, {"Tundra", "Forest", "Swamp", "Desert", "Safe_Forest", "Safe_Tundra"}));
}

void SoundManager::UpdateInterior(const SoundData& place) {
  PostState(StateName(place.interior, {"Outdoor", "Indoor", "Indoor"}));
  if (place.interior == Interior::None) return Engine::Sound::SetState("Room", "Exterior");

  // A cave of medium size posts "Indoor" and "Cave_med" and sets the room to "Interior_med". A
  // house goes by the name "Building".
  const std::string room(StateName(place.interior, {"", "Cave", "Building"}));
  const std::string size(StateName(place.size, {"_small", "_med", "_big"}));
  if (room.empty() || size.empty()) return;
  PostState(room + size);
  Engine::Sound::SetState("Room", "Interior" + size);
}

void SoundManager::UpdateWeather(const SoundData& place) {
  PostState(StateName(place.typeOfWeather, {"Clear_Weather", "Rain", "Snow"}));
}

void SoundManager::UpdateMaterials() {
  const std::shared_ptr<SoundData> place = LightManager ? LightManager->SoundData() : nullptr;
  // Runs at every update and each time a player is set, so an unchanged material is not posted
  // again.
  if (!player_ || !place || currentMaterial_ == place->typeOfMaterial) return;

  currentMaterial_ = place->typeOfMaterial;
  PostState(StateName(currentMaterial_, {"materialForest", "materialTundra", "materialDesert", "materialSwamp",
                                         "materialDirt", "materialWood"}),
            player_.Get());
}

void SoundManager::PostState(std::string_view state, Engine::GameObject* object) {
  // An empty name means that there is nothing to say, which lets the lists above leave gaps.
  if (!state.empty()) Engine::Sound::Post("Set_Parameters_" + std::string(state), object ? *object : Listener());
}

void PlayUISound(std::string_view shortName) {
  if (SoundManager* sound = FindGameSound()) sound->PlaySFX(shortName, /*isUISFX=*/true);
}

void PlaySound(std::string_view event, Engine::GameObject& placeToPlay) {
  if (SoundManager* sound = FindGameSound()) sound->PlaySFX(event, /*isUISFX=*/false, &placeToPlay);
}

}  // namespace Game
