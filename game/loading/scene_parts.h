// What the loaders wait for in their scenes. Components of the floors above answer.
#pragma once

#include "game/loading/loader_manager.h"

namespace Game {

class CharacterComponent;

// Of an action level. Its first step is called twice: by the loader, and as that of any component.
class ILevelController : public IRequiresPostSceneLoadedInitialize {
 public:
  Engine::Event<> OnGameReadyEvent;

  virtual void PlayScreenFadeIn(float duration) = 0;  // darkens
  virtual void PlayScreenFadeOut(float duration) = 0;
};

class IHomebaseWorld : public virtual Engine::Referable {
 public:
  Engine::Event<> OnInitialized;

  virtual bool IsInitialized() const = 0;
};

class IBuildingPlacement : public virtual Engine::Referable {
 public:
  virtual Engine::Task<> Initialize() = 0;
};

class IPartySpawner : public virtual Engine::Referable {
 public:
  Engine::Event<CharacterComponent*> OnPartyInstantiated;  // with the main character, which may be none

  virtual Engine::Task<> SpawnCharacters() = 0;
};

}  // namespace Game
