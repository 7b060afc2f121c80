#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/game_object.h"
#include "game/loading/scene_parts.h"

namespace Game {

class FakePlayerData;
class TopDownCameraComponent;

// Brings the player's character into a level, with its cameras. In a room each device makes its own, and the master
// what belongs to the room. Templates are named by their addresses; an empty one is left out.
class PlayerPartySpawnerComponent : public Engine::Component, public IPartySpawner {
 public:
  using Objects = std::vector<Engine::Ref<Engine::GameObject>>;

  std::string mainCharacterAssetName;
  std::string GameCameraTemplate;  // without one, the main camera follows
  std::string MinimapCameraTemplate;
  bool DestroyExistingCamera = true;
  bool isHomebase = false;
  Objects SpawnPositions;
  Objects AISpawnPositions;              // between which members of the party wander
  Engine::Ref<Engine::GameObject> exit;  // and where they leave

  bool IsNetworkSpawn = false;
  bool AlreadyConnectedToRoom = false;
  std::string NetworkMainCharacter;
  std::string NetworkTestGameDesign;
  Engine::Ref<Engine::GameObject> EnemySpawnPositions;  // the master puts an enemy on each of its children
  std::string FallbackEnemy;

  Engine::Ref<TopDownCameraComponent> TopDownCamera;
  Engine::Ref<Engine::GameObject> MinimapCamera;
  Engine::Event<CharacterComponent*> OnMCInstantiated;  // it is prepared by then

  Engine::GameObject* LocalPlayer() const { return localPlayer_.Get(); }
  void SetLocalPlayer(Engine::GameObject* player);
  Objects SpawnedCharacters() const { return spawnedCharacters_.value_or(Objects()); }

  Engine::Task<> SpawnCharacters() override;
  Engine::Task<> SpawnNetworkMC();
  void SpawnPlayerCamera(Engine::GameObject* character = nullptr);  // the local player's, when none is named
  void InviteFakePlayers() const;

  // Answers the character, for the caller to add to those that are spawned; none when it can't be made.
  // Waiting: for programmers.
  Engine::Task<Engine::Ref<Engine::GameObject>> LoadFakePlayer(FakePlayerData* data, Objects spawned,
                                                               Objects spawnPositions, bool isAlly,
                                                               Engine::Ref<Engine::GameObject> mainCharacter);
  void TakeoverAI(const std::string& playerID);

  // The children of the scene's holder of spawn points, if it has any, count instead of those that are given.
  static Engine::GameObject* GetAvailableSpawnPosition(const Objects& characters, const Objects& spawnPositions);
  static Engine::GameObject* FindAvailableSpawnPositions();

 private:
  Engine::Task<bool> JoinHomebaseRoom();
  Engine::Task<Engine::Ref<Engine::GameObject>> Load(std::string address, Engine::Ref<Engine::GameObject> spawnPoint);
  Engine::Task<> PrepareLocalPlayer(Engine::Ref<Engine::GameObject> player);
  void SpawnRoomObjects();
  void SpawnAIPlayers(CharacterComponent* mainCharacter);
  void SpawnFollowCamera();
  void SpawnMinimapCamera(Engine::GameObject& character);

  std::optional<Objects> spawnedCharacters_;  // none before the first spawn
  std::vector<std::string> pendingInvites_;
  std::map<std::string, Engine::Ref<Engine::GameObject>> aiPlayers_;  // by player ID
  Engine::Ref<Engine::GameObject> localPlayer_;
};

}  // namespace Game
