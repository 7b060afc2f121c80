// A bare fight in a room, without a level around it: all who play on one server meet here, and two enemies with them.
#include "content/kit/scenery/ground.h"
#include "content/lighting/lighting.h"
#include "engine/async/waits.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/online/rooms/room_client.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/enemies/aggro_manager.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/input/input_manager_component.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::TestScenes {
namespace {

// Brings the room to life in a fixed order, as there is no level to do it. It expects the
// navigation surface and the party spawner on its own object.
class SharedGymStart final : public Engine::Component {
  void OnStarted() override { MoreAsync::FireAndForgetTask(Start()); }

  // Each step waits for what the next one needs: the profile, then the room, then the characters,
  // and the HUD last.
  Engine::Task<> Start() {
    Object().Get<Engine::NavigationSurface>()->Build();
    while (!FindProfile() || !Profile().IsLoaded) co_await Engine::NextFrame{};
    // A scene without an input manager is allowed; this step is then skipped.
    if (auto* input = FindWorldInput()) input->IsInputManagerActive = true;
    co_await EnterRoom();
    // The party is spawned over the network, so the room has to be entered first.
    co_await Object().Get<PlayerPartySpawnerComponent>()->SpawnCharacters();
    // Searched after the spawning, so that the new characters are found too. The preparations run
    // side by side, and the HUD doesn't wait for them.
    for (auto* entity : Engine::Scenes::FindAll<EntityBaseComponent>()) {
      MoreAsync::FireAndForgetTask(entity->PrepareEntity(/*isMainEntity=*/false));
    }
    co_await ShowHud();
  }

  Engine::Task<> EnterRoom() {
    while (Engine::RoomClient::Main().Authentication.Token.empty()) co_await Engine::NextFrame{};  // until the login
    RoomNetworkAsync& rooms = RoomNetwork();
    co_await rooms.ConnectToRoomService();
    // Joining is tried first and a room is made only when that fails: the first player creates
    // "Gym" and later ones join it. Both calls must use the same name.
    if ((co_await rooms.JoinEncounterRoom("Gym")).Failure()) co_await rooms.CreateEncounterRoom("Gym");
  }

  // The UI scene has to be loaded and its hub started before the hub can be told to initialize,
  // hence the frames between.
  Engine::Task<> ShowHud() {
    Engine::Scenes::Load("UI");
    co_await Engine::NextFrame{};  // in which the hub starts
    co_await Engine::NextFrame{};
    co_await Hub().PostAllScenesLoadedInitialize({});
  }
};

void AddSharedGround(Engine::GameObject& root) {
  constexpr Kit::Plot clearing{{-12, -9}, {12, 9}};
  Kit::Ground(Kit::forest, {{-28, -19}, {28, 24}}, clearing).Build(root);
  Engine::GameObject& floor = root.AddChild("Floor");
  floor.SetLayer(GameLayers::MainGround);
  auto& slab = floor.Add<Engine::BoxCollider>();
  // The clearing is centred on the origin, so doubling its far corner gives the full size, 24 by
  // 18. With a height of 1 and its centre at -0.5, the top of the slab lies exactly at 0.
  slab.SetSize({2 * clearing.Most.x, 1, 2 * clearing.Most.y});
  slab.SetCenter({0, -0.5f, 0});
}

const Engine::SceneContent sharedGymScene("SharedGym", [](Engine::Scene& scene) {
  AddSharedGround(scene.Add("Clearing"));
  Lighting::AddActionView(scene);

  Engine::GameObject& gym = scene.Add("Gym");
  gym.Add<TargetableManagerComponent>();
  gym.Add<Engine::NavigationSurface>().WalkableLayers = GameLayers::walkable;
  auto& party = gym.Add<PlayerPartySpawnerComponent>();
  // The networked and the local character come from the same address.
  party.NetworkMainCharacter = party.mainCharacterAssetName = "Characters/Drovask";
  party.MinimapCameraTemplate = "Cameras/Minimap";
  party.IsNetworkSpawn = true;
  party.FallbackEnemy = "Enemies/FrailStillwalker";
  party.EnemySpawnPositions = scene.Add("Lairs");
  // Both lairs lie on the middle line and inside the slab, which ends at z 9.
  for (const float z : {1.2f, 8.f}) party.EnemySpawnPositions->AddChild("Lair").Transform.SetPosition({0, 0, z});
  gym.Add<AggroManager>();
  // Added after the components it looks up on this object.
  gym.Add<SharedGymStart>();
});

}  // namespace
}  // namespace Game::TestScenes
