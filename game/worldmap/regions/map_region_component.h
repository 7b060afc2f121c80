#pragma once

#include "engine/base/subscriptions.h"
#include "engine/physics/colliders.h"
#include "engine/scene/game_object.h"
#include "game/core/owned_things.h"
#include "game/profile/map/map_region_instance.h"

namespace Game {

class EncounterHintComponent;
class RegionRevealComponent;
class WorldMapComponent;

enum class MapStateChangedReason { undefined, regionUnlocked, encounterAvailable };

// A place in a region on which one marker can stand, as its child.
struct PointOfInterest {
  std::string Key;  // "Alderfold.OldMill"
  Engine::Ref<MapRegionComponent> Region;
  Engine::Ref<Engine::GameObject> Point;

  Engine::Vector3 Position() const { return Point->Transform.Position(); }
  bool IsFree() const { return Point->Children().empty(); }
};

// One region on the globe. Its object is called like its row; one without a row has no instance, and stays inert.
class MapRegionComponent final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> POI;          // whose children are the points of interest
  Engine::Ref<Engine::GameObject> UIPlacement;  // where the screens put its label
  Engine::Ref<Engine::GameObject> RevealPrefab;
  Engine::Ref<Engine::GameObject> RolloverPrefab, OutlinPrefab;  // shown while it is selected
  Engine::Ref<Engine::GameObject> Mist;                          // shown until it is unlocked

  Engine::Event<MapRegionComponent&> StateChanged;

  void InitializeInstance();
  void PreparePOI(const Engine::SphereCollider& globe);  // puts the points on its surface
  void DestroyInstance();

  const std::string& RegionID() const { return Object().Name; }
  WorldMapComponent* World() const;
  const std::shared_ptr<MapRegionInstance>& Instance() const { return instance_; }
  MapRegionData* Data() const { return instance_ ? instance_->Data() : nullptr; }
  bool IsUnlocked() const { return instance_ && instance_->State() == RegionState::unlocked; }
  bool CanSpawnEncounters() const { return Data() && Data()->CanSpawnEncounters(); }
  void SetCanSpawnEncounters(bool can);  // in the row that all share
  std::vector<Encounter> GetEncounters() const;
  bool IsLocked() const { return locked_; }  // a flag for whoever shades the map, apart from the state
  void SetLocked(bool locked) { locked_ = locked; }

  const std::vector<PointOfInterest>& POIList() const { return points_; }
  const std::vector<Engine::Ref<EncounterHintComponent>>& EncounterHint() const { return hints_; }
  Engine::MeshCollider* RegionLimits() const { return limits_.Get(); }
  Engine::Box BoundingBox() const { return limits_ ? limits_->MeshBounds() : Engine::Box(); }

  void HandleSelect(bool selected);
  void HandleOutline(bool enable);
  void HandleRollover(bool enable);
  void HandleReveal(bool enable);
  void UpdateRegionState();

  // At most so many degrees from the forward axis, and more often near it.
  static Engine::Vector3 GetPointOnUnitSphereCap(Engine::Quaternion rotation, float angle);
  static Engine::Vector3 GetPointOnUnitSphereCap(Engine::Vector3 direction, float angle);

 private:
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override { worldListeners_.End(); }
  void UpdateRegion(MapRegionComponent& current);
  void Instance_StateChanged(MapRegionInstance&);

  std::shared_ptr<MapRegionInstance> instance_;
  std::vector<PointOfInterest> points_;
  std::vector<Engine::Ref<EncounterHintComponent>> hints_;
  Engine::Ref<Engine::MeshCollider> limits_;
  Engine::Ref<RegionRevealComponent> reveal_;
  Engine::Subscriptions worldListeners_;
  bool locked_ = false;
};

}  // namespace Game
