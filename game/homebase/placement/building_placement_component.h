#pragma once

#include <optional>
#include <span>

#include "engine/base/subscriptions.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/homebase/grid/wall_edge.h"
#include "game/homebase/placement/cell_highlights.h"
#include "game/homebase/placement/pending_structures.h"
#include "game/homebase/placement/placement_events.h"
#include "game/loading/scene_parts.h"

namespace Engine {
struct RayHit;
}

namespace Game {

class BaseBaseComponent;
class Footprint;
class GridComponent;
class HomebaseCameraComponent;
class InputManagerComponent;
class PostProcessOutlineComponent;
struct PublicPlayerData;

// Runs one base, beside its grid: puts up the objects of its buildings, and lets the player place new ones, move them
// and lay out walls. It is in one of four modes: idle, preview of a new building, edit of one that stands, or free
// form. Screens go through BaseBuildingPlacement. The sections name the files, building_placement_….cpp.
class BuildingPlacementComponent : public Engine::Component,
                                   public PlacementEvents,
                                   public IBuildingPlacement,
                                   public IRequiresPostSceneLoadedInitialize,
                                   private Event::IBuildingEventHandler {
 public:
  using BuildingRef = Engine::Ref<BuildingComponent>;
  using Hits = std::vector<Engine::RayHit>;

  Engine::Ref<BaseBaseComponent> BaseComponent;
  Engine::Ref<HomebaseCameraComponent> homebaseCamera;  // the facade sets it
  Engine::Ref<Engine::GameObject> Structures;           // the parent of all buildings; at the origin, and not turned
  Engine::Ref<Engine::GameObject> BuildingLimits;       // no anchor may touch its colliders; else the art zone's
  CellHighlights::Template HighlightAnimationValidPrefab, HighlightAnimationInvalidPrefab;
  Engine::Color ValidColor{30 / 255.f, 167 / 255.f, 238 / 255.f, 1};
  Engine::Color InvalidColor{1, 0, 0, 1};
  bool isHomeBase = true;  // holds all but the defences; else only those
  bool loadHomebaseArt = true;
  bool IsVisiting = false;  // another player's base, which is only looked at
  bool IsAction = false;    // in a battle, where towers don't show their range
  std::string VisitorBackendID;

  Engine::Event<> PlaceCameraEvent;
  Engine::Event<> OnBuildingsLoaded;  // drops its subscribers
  Engine::Event<CellComponent&> EmptyCellSelected;
  Engine::Event<float, float, BuildingComponent&> BuildingTouchDown;  // with the seconds held, and those that lift it
  Engine::Event<Engine::GameObject&, const HomebaseItemData&, std::optional<BuildingUIArgs>> PreviewStarted;
  Engine::Event<const ResourceList&> FreeFormUIUpdate;  // what the pending pieces cost
  Engine::Event<bool> CanValidateFreeForm;
  Engine::Event<ResponseStatus, const ResourceList&> FreeFormPlacementFailed;

  // component: the start
  Engine::Task<> Initialize() override;  // the buildings come a little later
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions) override;
  void init();  // from then on it hears touches
  Engine::Task<> SetupArtzone();
  static Engine::GameObject* GetBuildingLimits(const Engine::GameObject* obj);
  void UpdateLimits();
  void LoadVisitorBase(std::shared_ptr<PublicPlayerData> playerData);
  void TriggerReturnedToBase();
  void PlaceCamera();

  // spawning
  const std::vector<BuildingRef>& Buildings() const { return buildings_; }
  Engine::Task<BuildingRef> SpawnBuilding(Building buildingToCreate, bool positionFromData, bool upgrade);
  Engine::Task<BuildingRef> ReplaceBuilding(Building buildingInstance);  // after an upgrade
  static Building CreateBuildingInstance(HomebaseItemData& data) { return HomebaseItemInstance::Create(data); }
  void DestroyBuilding(BuildingComponent& building);  // in the profile too
  static void DisplayBuildingVisual(BuildingComponent& building, bool isConstructing, bool revealVFX);
  static void UpdateGrass(const BuildingComponent& building);
  std::vector<Engine::Ref<Engine::GameObject>> grassPatched;  // what somebody has switched off around buildings
  void CleanUpGrass();                                        // switches that on again
  void DeleteGrass();
  void RevealBuilding(Building buildingInstance);
  void RevealBuilding();  // the last one that was placed here
  void OnBuildingRevealed(BuildingComponent& building);

  // touches
  void InputManager_OnColliderClick(const Hits& hits);
  void InputManager_OnColliderHold(float curTime, float targetTime, const Hits& hits);
  void InputManager_OnColliderHoldComplete(const Hits& hits);
  void Building_BuildingSelected(BuildingComponent& obj) { BuildingSelected.Raise(obj); }
  void DesactivateCollider(bool active);  // true switches all below it on

  // editing: preview and edit mode
  bool IsPreviewingBuilding() const { return static_cast<bool>(currentBuilding_); }
  bool SelectionMode() const { return selectionMode_; }  // the grid shows
  void ShowGrid();
  void HideGrid();
  void StartPreview(HomebaseItemData& buildingToCreate, bool isInstant);
  void StartEditMode(BuildingComponent& building);
  void MovePreview(CellComponent* cell);
  void RotateBuilding(BuildingComponent* obj);
  ResponseStatus ValidatePlacement(const Building& buildingInstance, const CellComponent& cell, int rotation) const;
  CellComponent* GetFirstFreeCell(const Building& buildingInstance) const;
  int GridProximityReference(Engine::Vector2 gridPosition) const;
  static Engine::Vector3 GridToVector3(const CellComponent* cell);

  // confirming: the ends of the preview and the edit mode
  // Answers the object of a new building; none for a move or a refusal. A structure is given, all else is the current.
  Engine::Task<BuildingRef> ConfirmPlacement(bool instant = false, BuildingRef structure = nullptr);
  void UpdateCurrentInstance();
  void CancelPlacement();
  void CleanupPreview();
  void Cleanup();

  // free_form: walls and floors
  bool IsFreeForm() const { return mode_ == Mode::FreeForm; }
  int FreeFormBuildingCount() const { return inFreeFormStructures_.Count(); }
  const std::optional<FreeFormBuildingEventArgs>& GetFreeFormData() const { return freeFormEventArgs_; }
  void StartFreeFormBuilding(HomebaseItemData& buildingToCreate);
  void ChangeFreeFormBuilding(HomebaseItemData& buildingToCreate);
  void SpawnStructure(CellComponent& cell);
  void OnFreeFormStructuresConfirm(bool confirmed);
  Engine::Task<bool> SetNextFreeFormPlacement(int index, bool instant);
  void StructureFailed();
  void UpdateFreeFormUI();
  void CleanStructureVariable();
  // Walls, at the edge that was tapped last
  bool WallExists() const;
  void PlaceWall();
  Engine::Vector3 GetWallPosition() const { return tappedEdge_.Position; }
  WallOrientation GetWallOrientation() const { return tappedEdge_.Orientation; }

  // highlights
  void CreatePlacementVFX();
  void AddHightlightAsset() { highlights_.AddSlot(); }
  void HideHighlight() { highlights_.HideAll(); }
  void ShowHighlight(bool isValid);
  void ShowHiligthOnBuilding(const BuildingComponent& building, bool isValid, int index);  // -1: a slot a cell
  static void RemoveBuildingHighligthOutlines(BuildingComponent& building);
  void AddBuildingOutlines(const BuildingComponent& building);
  void RemoveBuildingOutlines(const BuildingComponent& building);
  void SetOutlineVisibility(bool visibility);

 private:
  enum class Mode { Idle, Preview, Edit, FreeForm };
  struct Place {
    Engine::Vector2 GridPosition{0, 0};
    int Rotation = 0;
  };

  void OnCreated() override;
  void OnEnabled() override { ListenToTouches(true); }
  void OnDisabled() override { ListenToTouches(false); }
  void BuildingEventHandler_OnRevealBuilding(Building building) override;

  void OnPostStart();
  void RestoreBuildings();
  Engine::Task<> ShowVisitedBase(std::vector<Building> buildings);
  Engine::Task<> PrepareBuildingsForSpawn(std::vector<Building> buildings);

  Engine::GameObject& MakeObject(const Engine::Template& from, std::string name);
  Engine::Vector3 SpawnPosition(const HomebaseItemInstance& building, bool positionFromData) const;
  void TakeIn(BuildingComponent& object, const Building& building);
  Engine::Task<> AddHintedBuildings(BuildingRef upgraded);
  void RemoveObject(BuildingComponent& building);

  void ListenToTouches(bool listen);
  BuildingComponent* BuildingToLift(const Hits& hits) const;
  void Select(BuildingComponent& building);
  void TapCell(CellComponent& cell);
  void UpdateStructureLayer(BuildingComponent& building, CellComponent* cell, BuildingComponent* hitFurnishing);
  void TapPieceInFreeForm(BuildingComponent& piece, CellComponent* cell);

  void EnterMode(Mode mode, HomebaseItemData* data);
  static Engine::Task<std::shared_ptr<Engine::Template>> LoadPreviewTemplate(const HomebaseItemData* data);
  Engine::Task<> ShowPreview(HomebaseItemData* data);
  void StartFreeFormEdit(BuildingComponent& building);
  Place PlaceOf(const BuildingComponent& building) const;
  void SetPlaceOfCurrent(Place place);
  void TakeMoveBack();
  void EndPreview(BuildingComponent& preview, BuildingComponent& real);

  bool HasWallAt(Engine::Vector2 position) const;
  bool IsBuildingInTheWay() const;
  bool HidesAWall(const Footprint& building) const;
  void RefuseWall();
  Engine::Task<> LayOutPiece(HomebaseItemData* data, Engine::Ref<CellComponent> cell, WallEdge edge);
  Engine::Task<> BuildPendingPieces();
  void DropPendingPieces();

  void TintRootOutline(const BuildingComponent& building, bool isValid) const;
  void HighlightPendingPieces();

  Engine::Ref<GridComponent> grid_;
  Engine::Ref<InputManagerComponent> inputManager_;
  Engine::Subscriptions touches_;
  std::vector<Engine::Ref<Engine::Collider>> boundLimits_;
  bool alreadyInitialise_ = false;
  bool isVisitedBaseShown_ = false;

  std::vector<BuildingRef> buildings_;
  BuildingRef constructingBuilding_;
  std::vector<Engine::Ref<PostProcessOutlineComponent>> outlineComponents_;
  CellHighlights highlights_;

  Mode mode_ = Mode::Idle;
  int modeNumber_ = 0;  // grows with each change: what was loaded or ordered for an earlier one finds it gone
  bool isConfirming_ = false;
  bool selectionMode_ = false;
  HomebaseItemData* currentBuildingData_ = nullptr;
  BuildingRef currentBuilding_;  // the preview, the one that is moved, or the latest piece
  Engine::Ref<CellComponent> selectedCell_;
  WallEdge tappedEdge_;
  Place movedTo_;  // in edit mode; the building's record stays as it was until that is confirmed
  bool wasMoved_ = false;

  PendingStructures inFreeFormStructures_;
  std::optional<FreeFormBuildingEventArgs> freeFormEventArgs_;
};

}  // namespace Game
