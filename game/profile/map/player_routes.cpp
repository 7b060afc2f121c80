// The way into the scene of an encounter, and the ways back.
#include "game/profile/map/player_routes.h"

#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/base/temporarily.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/scene_changer.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/social/net_groups.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_screens.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/visited_base.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// Only references are kept, so the owner and the other parts of the profile must outlive this
// object.
PlayerRoutes::PlayerRoutes(ProfileChanges& changes, const Engine::Component& owner,
                           const PlayerInventories& inventories, PlayerMap& map, PlayerPlaces& places,
                           PlayerOuting& outing)
    : ProfilePart(changes), owner_(owner), inventories_(inventories), map_(map), places_(places), outing_(outing) {}

// A second call during a start returns false and changes nothing. A refused validation or an
// exception leads back to the world map, while a false from EnterEncounter is passed on as it is.
// Who joins isn't validated here, since lack of resources doesn't keep him out.
Engine::Task<bool> PlayerRoutes::StartEncounter(Encounter encounter, EncounterStart start) {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this);
  if (isStartingEncounter_) co_return false;
  try {
    if (start.joining || outing_.ValidateInitiateEncounter(encounter) == ResponseStatus::Success) {
      co_return co_await EnterEncounter(encounter, start);
    }
  } catch (...) {
    Engine::Log::Error("StartEncounter: {0}", Engine::CaughtErrorText());
    // Cleared before the way back, because BackToWorldMap would otherwise try to complete the
    // encounter that failed to start. Another encounter that has become current meanwhile is left
    // alone.
    if (outing_.HasEncounter() && outing_.CurrentEncounter() == encounter) outing_.SetCurrentEncounter(nullptr);
  }
  // Stands after the try block because C++ allows no co_await inside a catch handler.
  co_await BackToWorldMap({}, /*force=*/true);
  co_return false;
}

void PlayerRoutes::TellOfFailedJoin(bool isOver) {
  MapScreens().ShowMessage(
      LocalizationManager::Localize(isOver ? "UI_Menu_JoinRequest" : "UI_Error_Network_Title"),
      LocalizationManager::Localize(isOver ? "UI_Txt_BattleIsOver" : "UI_Error_Network_Disconnected"));
}

// Initiates the encounter, tracks it, and then takes one of three ways: loading the scene alone,
// hosting a room or joining one. The exception for missing data is caught in StartEncounter, which
// then returns to the map.
Engine::Task<bool> PlayerRoutes::EnterEncounter(Encounter encounter, EncounterStart start) {
  if (!encounter || encounter->IsInvalid()) throw std::invalid_argument("The encounter has no data.");
  const bool isOnline = encounter->Data()->OnlineEncounter();
  {
    // The block limits the guard to the entry itself, so the callback and the event below come
    // after it.
    const Engine::Temporarily starting(isStartingEncounter_, true);
    // Who joins online is left out, because JoinEncounter settles the payment itself once the room
    // is reached. Who joins an offline encounter pays here, or enters as a guest if he is refused;
    // a host who is refused stops.
    if (!isOnline || !start.joining) {
      const auto response = co_await outing_.InitiateEncounterTask({}, encounter, start.fakePlayers);
      if (response.Status != ResponseStatus::Success) {
        if (!start.joining) co_return false;
        outing_.InitiateAsGuest(*encounter);
      }
    }
    TrackStartOf(*encounter, start.joining);
    if (!isOnline) {
      // Without loading, the start ends here: neither the callback nor the started event follows.
      if (!start.loadScene) co_return true;
      // Subscribed before the load begins, or the event of this very scene could be missed.
      WhenNextSceneIsLoaded(start.onEncounterStarted);
      co_await SceneChanger().LoadActionTask({}, encounter->SceneToLoad());
    } else if (!start.joining) {
      co_await HostEncounter(encounter);
    } else if (!co_await JoinEncounter(encounter)) {
      // Asked before the way back, which may change the connection. If the line still stands, the
      // failure lay with the room, and the player is told that the battle is over; otherwise that
      // he was disconnected.
      const bool isOver = Engine::RoomClient::Main().IsConnected();
      // With no current encounter, BackToWorldMapBecauseOfError shows no message of its own, so
      // the player sees just the one from TellOfFailedJoin.
      outing_.SetCurrentEncounter(nullptr);
      co_await BackToWorldMapBecauseOfError();
      TellOfFailedJoin(isOver);
      co_return false;
    }
  }
  // The online ways have awaited their scene by now, so the callback is called directly. Offline
  // it was handed to the scene event above and would run twice without this test.
  if (isOnline && start.onEncounterStarted) start.onEncounterStarted();
  Event::EncounterEventDispatcher::RaiseEncounterStarted(encounter->EncounterID(), encounter);
  if (isOnline && start.encounterObject) Engine::DestroyNow(*start.encounterObject);
  co_return true;
}

void PlayerRoutes::TrackStartOf(const EncounterInstance& encounter, bool joining) const {
  auto* tracking = FindTracking();
  if (!tracking) return;
  const Items weapons = inventories_.EquippedWeapons->GetAllWeapons();
  const Items gears = inventories_.EquippedGears->GetEquippedGears();
  // An empty place is reported as an empty ID, so the number of arguments stays fixed. With one
  // weapon and two gears, the second weapon and the third gear are empty.
  const auto idAt = [](const Items& items, size_t place) { return place < items.size() ? items[place]->ID() : ""; };
  tracking->TrackStartEncounter(encounter.EncounterID(), joining, idAt(weapons, 0), idAt(weapons, 1), idAt(gears, 0),
                                idAt(gears, 1), idAt(gears, 2), MapScreens().ShownWaterCost());
}

void PlayerRoutes::WhenNextSceneIsLoaded(std::function<void()> callback) {
  if (callback) SceneChanger().OnSceneLoadedEvent.Subscribe(*this, std::move(callback));
}

// Tells the backend client where the player goes, and answers the room. That of an invitation is known already.
static std::string AimAtRoomOf(const EncounterInstance& encounter, bool joining) {
  NetManager* net = FindNet();
  if (!net) return {};
  NetRooms& rooms = net->Rooms;
  rooms.TargetSceneName = encounter.SceneToLoad();
  // A base has a lasting room named after its owner, so that all visitors meet in the same one. A
  // new fight gets a name from the host's backend ID and the server time. For a fight that is
  // joined, the name set earlier stays and is returned.
  if (encounter.IsOfType(EncounterType::playerBase)) {
    rooms.SetTargetGameRoomName(NetRooms::GetHomeName(encounter.EncounterID()));
  } else if (!joining) {
    rooms.SetTargetGameRoomName(
        NetRooms::GetEncounterName(net->Connection.BackendID(), ServerClock::GetServerTimestamp()));
  }
  NetManager::SynchLog("StartEncounter: room name: " + rooms.TargetGameRoomName() +
                       " and scene to load: " + rooms.TargetSceneName);
  return rooms.TargetGameRoomName();
}

// Who hasn't been at home since the game's start has no line to the rooms yet. Who has lost it would wait for
// his friends in a room that only his device knows.
static Engine::Task<> ConnectUnlessOffline() {
  const Engine::RoomClient& client = Engine::RoomClient::Main();
  auto* rooms = FindRoomNetwork();
  const bool isServerBack = FindNet() && Net().Connection.ConnectedToBackend();
  // Connects only when there is no line yet. In offline mode that also needs the backend to be
  // back: offline without a backend stays offline, offline with one connects, and without offline
  // mode the backend isn't asked.
  if (rooms && !client.IsConnected() && (!client.IsOfflineMode() || isServerBack)) {
    co_await rooms->ConnectToRoomService();
  }
}

// A room where others are is entered when the old scenes are gone, so that nothing of theirs arrives in those. Who is
// visited may be at home, and then holds it.
static Engine::Task<LoadingSceneResult> EnterHomeDuringLoad(std::string ownerID) {
  // The outcome of the join isn't looked at, so the base is loaded with or without its room.
  if (auto* rooms = FindRoomNetwork()) co_await rooms->JoinOrCreateHomebaseRoom(ownerID);
  co_return LoadingSceneResult::ContinueLoading;
}

// At once, for he is called back to it however his game ends.
void PlayerRoutes::NoteFight(const EncounterInstance& encounter) {
  // Room must be set on the encounter before, as the fight is kept under it. Without a net the
  // team is empty, and SharedFights then keeps the team it may already know.
  outing_.Fights.Enter(encounter.Room, encounter.DataID(), encounter.ShellToLoad(),
                       FindNet() ? Net().Groups.GetGroupMembers() : std::vector<std::string>());
  MarkProfileAsChanged(-1);
}

// The scene is loaded whatever becomes of the room; without one, its level sends the host back.
Engine::Task<> PlayerRoutes::HostEncounter(Encounter encounter) {
  // For a base, the room is entered during the load; for a fight, it is created before the load
  // begins. The target is set before connecting in either case.
  const std::string scene = encounter->SceneToLoad();
  const std::string room = AimAtRoomOf(*encounter, /*joining=*/false);
  co_await ConnectUnlessOffline();
  LoadingOptions options;
  if (encounter->IsOfType(EncounterType::playerBase)) {
    // Copied into the lambda, which runs later, in the middle of the load.
    const std::string owner = encounter->EncounterID();
    options.DeferredNetworkInitialization = [owner] { return EnterHomeDuringLoad(owner); };
  } else if (auto* rooms = FindRoomNetwork()) {
    co_await rooms->CreateEncounterRoom(room);
    // Must come before NoteFight, which files the fight under this name.
    encounter->Room = room;
    NoteFight(*encounter);
  }
  co_await SceneChanger().LoadActionTask(options, scene);
}

Engine::Task<LoadingSceneResult> PlayerRoutes::JoinRoomDuringLoad(Encounter encounter) {
  auto* rooms = FindRoomNetwork();
  const std::string room = encounter->Room;
  // Aborting makes JoinEncounter return false, and the player is taken back to the map. The fight
  // is noted only after a successful join, so a failed one leaves no entry that would later pass
  // for paid.
  if (!rooms || (co_await rooms->JoinEncounterRoom(room)).Failure()) co_return LoadingSceneResult::AbortLoading;
  NoteFight(*encounter);
  co_return LoadingSceneResult::ContinueLoading;
}

// Who can't pay comes in too, and who comes back has paid. A fight that is over, or can't be reached, costs nothing.
// His run begins before the things of the room arrive, which it counts.
Engine::Task<bool> PlayerRoutes::JoinEncounter(Encounter encounter) {
  const std::string scene = encounter->SceneToLoad();
  const std::string room = AimAtRoomOf(*encounter, /*joining=*/true);
  co_await ConnectUnlessOffline();
  if (auto* rooms = FindRoomNetwork()) co_await rooms->LeaveRoom();
  outing_.SetCurrentEncounter(encounter);
  // Has to be settled before the load, because JoinRoomDuringLoad notes the fight, and from then
  // on Knows is true for this room. Asked later, nobody would pay.
  const bool hasPaid = encounter->IsPaid || outing_.Fights.Knows(room);
  // Only decides; the resources are taken after the load has succeeded.
  const bool pays = !hasPaid && outing_.ValidateInitiateEncounter(encounter) == ResponseStatus::Success;
  encounter->Room = room;
  outing_.InitiateAsGuest(*encounter);
  // The lambda holds its own pointer to the encounter, since it is called from within the loading.
  const LoadingOptions options{.DeferredNetworkInitialization = [=, this] { return JoinRoomDuringLoad(encounter); }};
  if (co_await SceneChanger().LoadActionTask(options, scene) == LoadingSceneResult::AbortLoading) co_return false;
  if (pays) outing_.PayFor(*encounter);
  co_return true;
}

// Only asks for the player's public data; the visit goes on in PlayerManager_VisitPlayerBase when
// that arrives. A further call replaces the target, so the answer for the earlier player is then
// ignored.
void PlayerRoutes::VisitPlayerBase(const std::string& playerId) {
  Engine::Log::Information("BASE>> Visiting player {0}", playerId);
  PlayerManager* players = FindPlayerDirectory();
  if (!players) return;
  targetPlayerBase_ = playerId;
  // Removed first, so that repeated visits don't leave several subscriptions.
  players->OnPlayerFetched.Unsubscribe<&PlayerRoutes::PlayerManager_VisitPlayerBase>(*this);
  players->OnPlayerFetched.Subscribe<&PlayerRoutes::PlayerManager_VisitPlayerBase>(*this);
  players->FetchPublicUserdata(playerId);
}

void PlayerRoutes::PlayerManager_VisitPlayerBase(std::shared_ptr<PublicPlayerData> data) {
  // The event also tells of players fetched for other reasons. Only the one waited for passes, and
  // clearing the target makes sure that one answer starts one visit.
  if (!data || targetPlayerBase_.empty() || data->BackendID != targetPlayerBase_) return;
  targetPlayerBase_.clear();
  PlayerDirectory().OnPlayerFetched.Unsubscribe<&PlayerRoutes::PlayerManager_VisitPlayerBase>(*this);
  Engine::Log::Information("BASE>> Got player data for {0}", data->BackendID);
  // A base visited before is used again as long as its marker exists, instead of gaining a second
  // encounter and marker.
  auto base = Engine::FirstOrNone(places_.Encounters, [&](const auto& encounter) {
    return !encounter->IsInvalid() && encounter->UIPlacement && encounter->EncounterID() == data->BackendID;
  });
  if (!base) base = CreateBaseEncounter(*data);
  if (outing_.ValidateInitiateEncounter(base) == ResponseStatus::NotEnoughResources) {
    // The player may take his time to answer, and this object may be gone by then, hence the
    // checked reference. Afterwards the visit starts over from the fetching of the data, and so
    // validates the cost again.
    return MapScreens().OfferMissingResources(base->GetExplorationCost(), [self = Engine::Ref(this), data] {
      if (self) self->VisitPlayerBase(data->BackendID);
    });
  }
  // Only an encounter that isn't online heeds loadScene; an online one gets its scene from
  // HostEncounter either way.
  MoreAsync::FireAndForgetTask(StartEncounter(base, {.loadScene = false}));
}

// Builds the record from the public data, hangs a marker below the owner's object and registers an
// encounter that is revealed from the start. Without the template, a bare child object serves as
// the marker.
Encounter PlayerRoutes::CreateBaseEncounter(const PublicPlayerData& data) {
  Engine::Log::Information("BASE>> Creating base for {0}", data.BackendID);
  const std::shared_ptr<EncounterData> record = MakeVisitedBaseData(data);
  const auto prefab = Engine::Catalogue::Find<Engine::Template>(EncounterPrefab);
  Engine::GameObject& marker = prefab ? Engine::Instantiate(*prefab, &owner_.Object()) : owner_.Object().AddChild({});
  marker.Name = record->ID();
  marker.Transform.SetLocalPosition({0, 0, 0});
  const auto encounter = places_.CreateEncounter(*record, &marker, "", /*forceDataID=*/true);
  // CreateEncounter got the record as a plain reference, while the record itself belongs to a
  // local shared pointer. Here the encounter is handed that pointer.
  encounter->AssignData(record);
  // A bare object has no such component and needs no instance.
  if (auto* shown = marker.Get<IEncounterMarker>()) shown->SetInstance(encounter);
  encounter->IsRevealed = true;
  return encounter;
}

void PlayerRoutes::BackToHome(bool success, bool loadLevel) {
  MoreAsync::FireAndForgetTask(GoHome(success, loadLevel));
}

// If the return is refused, the player goes to the world map instead, and his health stays as it
// is. Without loadLevel the state is that of being home, but the scene is left to the caller.
Engine::Task<> PlayerRoutes::GoHome(bool success, bool loadLevel) {
  const auto response = co_await outing_.ReturnToHomebaseTask({}, success);
  if (response.Status != ResponseStatus::Success) co_return co_await BackToWorldMap();
  outing_.PlayerHealthPercent = 1;
  outing_.LeaveSpecificEncounter();
  if (loadLevel) co_await SceneChanger().LoadHomeBase(/*force=*/false);
}

// In the base scene neither the callback nor force has an effect, since nothing is loaded.
// Elsewhere a current encounter is completed first if that is valid, before LoadMapView leaves it.
Engine::Task<> PlayerRoutes::BackToWorldMap(std::function<void()> onLoaded, bool force) {
  if (SceneChanger().IsHomebaseLoaded()) co_return OpenWorldMap();
  if (outing_.HasEncounter() && outing_.ValidateCompleteEncounter() == ResponseStatus::Success) {
    co_await outing_.CompleteEncounterTask({});
  }
  WhenNextSceneIsLoaded(std::move(onLoaded));
  co_await LoadMapView(force);
}

Engine::Task<> PlayerRoutes::BackToWorldMapBecauseOfError() {
  if (SceneChanger().IsHomebaseLoaded()) co_return OpenWorldMap();
  // Read before the encounter is cleared, as it decides whether the player is told of the
  // disconnection once the map is there.
  const bool wasPlaying = outing_.HasEncounter();
  outing_.SetCurrentEncounter(nullptr);
  co_await LoadMapView(/*force=*/true);
  if (!wasPlaying) co_return;
  MapScreens().ShowMessage(LocalizationManager::Localize("UI_Error_Network_Title"),
                           LocalizationManager::Localize("UI_Error_Network_Disconnected"));
}

// Not a coroutine itself: the encounter is left and the view set as soon as it is called. The map
// is shown in the base scene, so the view mode must be set before that loads.
Engine::Task<> PlayerRoutes::LoadMapView(bool force) {
  outing_.LeaveSpecificEncounter();
  map_.CurrentViewMode = CameraViewMode::worldMap;
  return SceneChanger().LoadHomeBase(force);
}

void PlayerRoutes::ShowBackToWorldScreen(TypeOfScreen typeOfScreen) {
  MoreAsync::FireAndForgetTask(LeaveByBorder(typeOfScreen));
}

Engine::Task<> PlayerRoutes::LeaveByBorder(TypeOfScreen typeOfScreen) {
  if (auto* rooms = FindRoomNetwork(); rooms && rooms->IsInRoom()) co_await rooms->LeaveRoom();
  const auto encounter = outing_.CurrentEncounter();
  // Read before BackToWorldMap, which may complete the encounter and so end its being the current
  // one. A defeat after the fight was won still counts as a win and shows the completion.
  const bool isWon = encounter && encounter->IsDecided() && encounter->Success;  // just before he was through
  if (typeOfScreen == TypeOfScreen::Defeat && !isWon) {
    Event::EncounterEventDispatcher::RaiseEncounterStatusUpdate(encounter, false);
    co_await BackToWorldMap([] { MapScreens().ShowBaseDefenseLost(); });
  } else {
    co_await BackToWorldMap([] { MapScreens().ShowEncounterCompletion(); });
  }
}

void PlayerRoutes::OpenWorldMap() {
  // The encounter is left only if the screens really switched.
  if (MapScreens().SwitchToWorld()) outing_.LeaveSpecificEncounter();
}

}  // namespace Game
