#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "game/network/store/sound_muting.h"
#include "game/presentation/sound/sound_data.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/profile/buildings/collecting.h"

namespace Game {

class LightingManager;

GAME_ENUM(MenuSound, Splash, NameChosing, BiomeChosing)

// The front through which the game is heard. It keeps music and ambience in step with the lighting of the place, and
// the listener where the player is.
class SoundManager : public Engine::Component, public IInterfaceSounds, public ISoundMuting {
 public:
  Engine::Ref<Engine::GameObject> listener;  // music, ambience and the interface sound there
  Engine::Ref<LightingManager> LightManager;

  // A sound of the interface goes by its short name. Others sound from the given object, or else from this one.
  void PlaySFX(std::string_view clip, bool isUISFX, Engine::GameObject* placeToPlay = nullptr);
  void PlayInterfaceSound(const std::string& name) override { PlaySFX(name, /*isUISFX=*/true); }
  void PlayExitEncounter();
  void MuteSound(bool isSFX, bool mute) override;
  void startRunning(bool run, Engine::GameObject& placeToPlay);
  void SendRTPC(std::string_view name, float value);

  void SetPlayer(Engine::GameObject* player);
  void UpdateSoundMenu(MenuSound menu);
  void UpdateActionMusic(bool play);
  void UpdateMinibossMusic(bool play, float ennemyID);
  void UpdateSound(LightingManager* lightingManager);  // without one, by the last
  void PostDeathState() { PostState("Death"); }        // until the next update
  void DeathStateActivation();                         // until the update after the next

  bool isPlayerActionLayer() const { return isPlayerActionLayer_; }
  bool isPlayerMinibossLayer() const { return isPlayerMinibossLayer_; }
  float currentMinibossPlayer() const { return currentMinibossPlayer_; }  // -1 for none

 private:
  void OnStarted() override;
  void OnLateFrame() override;

  void UpdateGameState(const SoundData& place);
  void UpdateTimeOfDay(const SoundData& place);
  void UpdateBiome(const SoundData& place);
  void UpdateInterior(const SoundData& place);
  void UpdateWeather(const SoundData& place);
  void UpdateMaterials();
  void PostState(std::string_view state, Engine::GameObject* object = nullptr);
  Engine::GameObject& Listener() const { return listener ? *listener : Object(); }

  Engine::Ref<Engine::GameObject> player_;
  GameState lastGameState_ = GameState::Homebase;
  TypeOfMaterial currentMaterial_ = TypeOfMaterial::none;
  float currentMinibossPlayer_ = -1;
  bool isPlayerActionLayer_ = false;
  bool isPlayerMinibossLayer_ = false;
  bool deathStateActif_ = false;
};

SoundManager* FindGameSound();
SoundManager& GameSound();

// The two everyday calls. Without a sound front they are silent.
void PlayUISound(std::string_view shortName);  // one of SoundUIData
void PlaySound(std::string_view event, Engine::GameObject& placeToPlay);

}  // namespace Game
