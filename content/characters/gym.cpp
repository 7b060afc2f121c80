/*
 * Builds small scenes for trying out fights. AddGym lays out the clearing, supplies, view and
 * managers and returns a GymStart, on which each scene sets what sets it apart. When the scene
 * runs, GymStart goes through its steps in a fixed order: walkable ground, profile, room if the
 * scene is shared, party, opponents, HUD and at last the friend. It finds the surface and the
 * party spawner on its own object, so these must stay together.
 */
#include "content/characters/gym_supplies.h"
#include "content/kit/scenery/landscape.h"
#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/async/waits.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/online/rooms/room_client.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/enemies/aggro_manager.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/characters/patrol/marker.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"

// ./play --scene Gym: a clearing in which to try fights out, without a level around them.
// In "BossGym" the Old Knot waits, and a friend helps. In "SharedGym" all meet who play on one server.
namespace Game::Characters {
namespace {

constexpr Kit::Plot gymClearing{{-12, -9}, {12, 9}};

struct GymOpponent {
  std::string Address;
  Engine::Vector3 Position;
  // Left out, the opponent stays without a round to walk.
  std::optional<Engine::Vector3> PatrolsTo{};
};

void BringIn(const GymOpponent& opponent) {
  const auto from = Engine::Catalogue::Find<Engine::Template>(opponent.Address);
  // Turned by 180 degrees, it looks back down the z axis, towards the middle for those placed
  // behind it.
  Engine::GameObject& enemy = Engine::Instantiate(*from, opponent.Position, Engine::FromAngles({0, 180, 0}));
  if (!opponent.PatrolsTo) return;
  // Not checked, so PatrolsTo may be set just for templates that come with a patrolling component,
  // as those made by ArmEnemy do.
  auto& round = *enemy.Get<CharacterPatrollingComponent>();
  // The spot where it stands is the first waypoint. The Stillwalker of the gym thus walks between
  // x -3 and 4, along z 8.
  for (const Engine::Vector3 end : {opponent.Position, *opponent.PatrolsTo}) {
    round.wayPoints.emplace_back(MakeMarker(nullptr, enemy, end));
  }
  round.amplitudeSinus = 0.6f;
  // After the waypoints have been filled in, not before.
  round.Init();
}

// Prepares whoever stands in the scene, once there is a profile to play with.
class GymStart final : public Engine::Component {
 public:
  std::vector<GymOpponent> Opponents;
  std::string Friend;  // a fake player who joins in; may be empty

 private:
  // Start waits over many frames, which OnStarted can't, so it is let run on its own.
  void OnStarted() override { MoreAsync::FireAndForgetTask(Start()); }

  Engine::Task<> EnterRoom() {
    while (Engine::RoomClient::Main().Authentication.Token.empty()) co_await Engine::NextFrame{};  // until the login
    RoomNetworkAsync& rooms = *RoomNetworkAsync::Instance();
    co_await rooms.ConnectToRoomService();
    // Whoever comes first finds no room to join and opens it. Those after him join it under the
    // same name.
    if ((co_await rooms.JoinEncounterRoom("Gym")).Failure()) co_await rooms.CreateEncounterRoom("Gym");
  }

  Engine::Task<> ShowHud() {
    Engine::Scenes::Load("UI");
    co_await Engine::NextFrame{};  // in which the hub starts
    co_await Engine::NextFrame{};
    co_await UIManager::Instance()->PostAllScenesLoadedInitialize({});
  }

  // The order matters. Agents need the built ground before anyone is placed on it, and characters
  // are spawned with a loaded profile. In a shared scene the room comes before the party.
  Engine::Task<> Start() {
    Object().Get<Engine::NavigationSurface>()->Build();
    while (!FindProfile() || !Profile().IsLoaded) co_await Engine::NextFrame{};
    if (auto* input = InputManagerComponent::Instance()) input->IsInputManagerActive = true;
    if (Object().Get<PlayerPartySpawnerComponent>()->IsNetworkSpawn) co_await EnterRoom();
    co_await Object().Get<PlayerPartySpawnerComponent>()->SpawnCharacters();
    for (const GymOpponent& opponent : Opponents) BringIn(opponent);
    // Goes through those who are in the scene at this moment, so party and opponents must be there
    // already. The friend is loaded after this loop and is not among them.
    for (auto* entity : Engine::Scenes::FindAll<EntityBaseComponent>()) {
      MoreAsync::FireAndForgetTask(entity->PrepareEntity(/*isMainEntity=*/false));
    }
    auto& party = *Object().Get<PlayerPartySpawnerComponent>();
    co_await ShowHud();
    if (Friend.empty()) co_return;
    // Where the friend appears: a little to the right of the middle and in front of it.
    const PlayerPartySpawnerComponent::Objects beside{MakeMarker(nullptr, Object(), {2.5f, 0, -1.5f})};
    co_await party.LoadFakePlayer(MetaData().GetFakePlayer(Friend), {}, beside, /*isAlly=*/true, party.LocalPlayer());
  }
};

// A capsule 3 high with its middle at 0.8 reaches from -0.7 to 2.3, so its rounded lower end is
// sunk in the ground and the sides are upright where people touch them.
void MakeSolid(Engine::GameObject& prop, float radius) {
  auto& collider = prop.Add<Engine::CapsuleCollider>();
  collider.SetRadius(radius);
  collider.SetHeight(3);
  collider.SetCenter({0, 0.8f, 0});
}

void PutTreesAround(Kit::Landscape& land) {
  // A fixed seed, so the same wood grows each time.
  Engine::Random random(5);
  for (float x = -20; x <= 20; x += 2.8f) {
    for (float z = -15; z <= 16; z += 2.8f) {
      // Shifts of up to 0.7 on a grid of 2.8 break up the rows, yet leave neighbours in a row at
      // least 1.4 apart.
      const Engine::Vector2 point{x + random.Fraction(-0.7f, 0.7f), z + random.Fraction(-0.7f, 0.7f)};
      // Those in front stand farther off, or they would hide the fight.
      if (std::abs(point.x) < gymClearing.Most.x + 1 && point.y > gymClearing.Least.y - 3.5f &&
          point.y < gymClearing.Most.y + 1) {
        // Keeps free x from -13 to 13 and z from -12.5 to 10: (0, -11) gets no tree, (0, 10.5)
        // does. Skipped points draw no kind or size, so another border also changes the trees that
        // follow.
        continue;
      }
      // One in five is leafy, and the rest are split evenly between the two pines.
      const double kind = random.Fraction();
      land.Put(kind < 0.2 ? "LeafyTree" : kind < 0.6 ? "Pine" : "DarkPine", point, {random.Fraction(0.85f, 1.25f)});
    }
  }
}

void AddClearing(Engine::GameObject& root) {
  Kit::Ground ground(Kit::forest, {{-28, -19}, {28, 24}}, gymClearing);
  // Begins and ends at the borders of the ground, z -19 and 24, so that no end of it shows.
  ground.AddPath({{-1, -19}, {0, -6}, {0.5, 0}, {4, 5}, {5, 24}});
  ground.AddYard({0, 0}, 3.2f);
  Kit::Landscape land(root, ground);
  PutTreesAround(land);
  MakeSolid(land.PutCampfire({-4.5, 1.5}), 0.6f);
  MakeSolid(land.Put("Boulder", {5.5, -2.5}), 1);
  MakeSolid(land.Put("Boulder", {-7.5, 5}, {0.8f}), 1);
  MakeSolid(land.Put("AutumnTree", {-2, 7}), 0.4f);
  MakeSolid(land.Put("Stump", {-6, -4}), 0.4f);
  land.Strew();
  // After path and yard, which have to be part of the ground that is built.
  ground.Build(root);

  Engine::GameObject& floor = root.AddChild("Floor");
  floor.SetLayer(GameLayers::MainGround);
  auto& slab = floor.Add<Engine::BoxCollider>();
  // Twice the far corner is the full width only because the clearing lies evenly around the
  // origin: 24 by 18. The slab is 1 thick and centred at -0.5, so its top is at 0. It ends with
  // the clearing, although the painted ground goes on.
  slab.SetSize({2 * gymClearing.Most.x, 1, 2 * gymClearing.Most.y});
  slab.SetCenter({0, -0.5f, 0});
}

// Callers set the opponents and the rest on what is returned while the scene is being put
// together, before GymStart starts.
GymStart& AddGym(Engine::Scene& scene) {
  AddClearing(scene.Add("Clearing"));
  AddGymSupplies(scene.Add("Supplies"));

  Lighting::AddActionView(scene);

  Engine::GameObject& gym = scene.Add("Gym");
  gym.Add<TargetableManagerComponent>();
  gym.Add<Engine::NavigationSurface>().WalkableLayers = GameLayers::walkable;
  auto& party = gym.Add<PlayerPartySpawnerComponent>();
  party.mainCharacterAssetName = "Characters/Drovask";
  party.MinimapCameraTemplate = "Cameras/Minimap";
  gym.Add<AggroManager>();
  return gym.Add<GymStart>();
}

// Each kind keeps to a side of its own, out of earshot of the middle.
const Engine::SceneContent gymScene("Gym", [](Engine::Scene& scene) {
  AddGym(scene).Opponents = {{"Enemies/Stillwalker", {-3, 0, 8}, Engine::Vector3(4, 0, 8)},
                             {"Enemies/FrailStillwalker", {-1, 0, 5}},
                             {"Enemies/Thornback", {-9, 0, -5}},
                             {"Enemies/Tollman", {11, 0, -3}},
                             {"Enemies/Cinderling", {-11, 0, 3}}};
});

const Engine::SceneContent bossGymScene("BossGym", [](Engine::Scene& scene) {
  GymStart& start = AddGym(scene);
  start.Opponents = {{"Enemies/OldKnot", {1, 0, 4}}};
  // The key by which the fake player is looked up in the game's data, not a count of friends.
  start.Friend = "1";
});

// Leaves Opponents empty, so GymStart brings in nobody. The enemy and its places are given to the
// party spawner instead.
const Engine::SceneContent sharedGymScene("SharedGym", [](Engine::Scene& scene) {
  auto& party = *AddGym(scene).Object().Get<PlayerPartySpawnerComponent>();
  party.IsNetworkSpawn = true;
  party.NetworkMainCharacter = party.mainCharacterAssetName;
  party.FallbackEnemy = "Enemies/FrailStillwalker";
  party.EnemySpawnPositions = scene.Add("Lairs");
  // Two places on the middle line, one close to the yard's centre and one near the back of the
  // clearing.
  for (const float z : {1.2f, 8.f}) party.EnemySpawnPositions->AddChild("Lair").Transform.SetPosition({0, 0, z});
});

}  // namespace
}  // namespace Game::Characters
