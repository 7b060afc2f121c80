#pragma once

#include "engine/scene/game_object.h"
#include "game/core/owned_things.h"

namespace Game {

class CharacterComponent;
class GameManager;
class InteractableComponent;
struct LightingData;

struct SFXTeleport {
  enum class TypeOfTeleport { Door, CaveEntrance };

  TypeOfTeleport Type = TypeOfTeleport::Door;
  std::string SFXString{};
};

// A door, the mouth of a cave or a rope: who interacts with it is taken to its other side while the screen is dark.
// Several characters can be on their way at once.
class TeleportInteractableComponent : public Engine::Component {
 public:
  Engine::Ref<Game::InteractableComponent> InteractableComponent;
  Engine::Ref<Engine::GameObject> startPosition, endPosition;
  bool shouldWalk = false;  // to the start, first
  bool shouldHideWeapon = false;
  SFXTeleport sfxTeleport;

  std::string FirstAnimationName, SecondAnimationName;  // the triggers of going in and of coming out
  std::string AnimationIndex;                           // a parameter that is set before each of them
  float AnimationID = -1;                               // to this

  // Seconds. Coming out begins with the fade out; its time counts from that or from the move, whichever is later.
  float timeBeforeTeleportation = 2, timeSecondAnimation = 2;
  float delayBeforeFadeIn = 1, timeFadeIn = 1, delayBeforeFadeOut = 1, timeFadeOut = 1;

  std::shared_ptr<LightingData> lightingData;  // of the other side
  bool goInside = false;                       // then the light changes with the move, else at the end
  bool restoreLight = false;

  Engine::Event<> TeleportOver;

  // The way out of the house or cave that a place lies in; none outside.
  static TeleportInteractableComponent* DoorOfRoomAround(Engine::Vector3 place);

  virtual void OnInteraction(CharacterComponent& character, Item item);
  void UpdateLightingValues();
  void StartSFXSound();

 protected:
  void OnStarted() override;

 private:
  using Traveller = Engine::Ref<CharacterComponent>;

  Engine::Task<> Teleport(Traveller character);
  Engine::Task<> WalkToStart(Traveller character);
  Engine::Task<> GoThrough(Traveller character);
  Engine::Task<> Fade(Traveller character, Engine::Ref<GameManager> screen);
  void Animate(CharacterComponent& character, const std::string& trigger) const;

  std::vector<Traveller> activeInteractions_;
  Engine::Ref<GameManager> screen_;
};

}  // namespace Game
