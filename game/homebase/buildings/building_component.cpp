/*
 * Turns requests from the placement, the building and the screens into switched models, animator
 * triggers, graph states and effects. Component and instance point at each other: AssignInstance
 * sets both ends, and OnDestroyed clears the instance's end. Two effect sequences, one for
 * upgrades and one for use, run independently of each other. Each shows its start effect, goes
 * over to the loop after a second, and ends with ready or reveal.
 */
#include "game/homebase/buildings/building_component.h"

#include <cmath>

#include "engine/animation/animator.h"
#include "engine/graph/graph_owner.h"
#include "engine/render/renderers/outline.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/homebase/buildings/ui_placement_component.h"

namespace Game {

static void SwitchIfSet(const Engine::Ref<Engine::GameObject>& object, bool on) {
  if (object) object->SetActive(on);
}

// The cast gives null both when no object is linked and when the linked one is of another type.
BuildingComponent* BuildingComponent::Of(const HomebaseItemInstance* building) {
  return building ? dynamic_cast<BuildingComponent*>(building->BuidlingObject()) : nullptr;
}

void BuildingComponent::OnCreated() {
  anchorPoints_ = Object().Get<UIPlacementComponent>();
  PrepareConstructionVisual();  // the placement turns and switches it before the first frame
}

void BuildingComponent::OnDestroyed() {
  // For a null instance_ the comparison fails before anything is dereferenced. If another
  // component has taken over the instance meanwhile, that newer link is left alone.
  if (Of(instance_.get()) == this) instance_->SetBuidlingObject(nullptr);
}

// Runs on creation and again on start. A model that is already set stays, so the second run only
// fills in what the first didn't find.
void BuildingComponent::PrepareConstructionVisual() {
  if (!BuildingConstruction) BuildingConstruction = Object().FindChild("Construction");
}

// Unlike SetInstance, it also makes the instance point back here, which Of depends on. The
// argument must not be null, as it is dereferenced at once.
void BuildingComponent::AssignInstance(Building buildingToCreate) {
  instance_ = std::move(buildingToCreate);
  instance_->SetBuidlingObject(this);
}

HomebaseItemInstance::UpgradesListsData BuildingComponent::GetCurrentUpgradesData() const {
  return instance_ ? instance_->GetUpgrades(MetaData()) : HomebaseItemInstance::UpgradesListsData();
}

void BuildingComponent::SetAnchorPoints(UIPlacementComponent* anchorPoints) {
  anchorPoints_ = anchorPoints;
}

Engine::GameObject* BuildingComponent::TopUIPlacement() const {
  return anchorPoints_ ? anchorPoints_->TopUIPlacement.Get() : nullptr;
}

Engine::GameObject* BuildingComponent::BottomUIPlacement() const {
  return anchorPoints_ ? anchorPoints_->BottomUIPlacement.Get() : nullptr;
}

void BuildingComponent::SwitchToConstructionVisual() {
  SwitchIfSet(BuildingVisual, false);
  SwitchIfSet(BuildingConstruction, true);
}

void BuildingComponent::SwitchToBuildingVisual(bool revealVFX) {
  SwitchIfSet(BuildingVisual, true);
  SwitchIfSet(BuildingConstruction, false);
  // Both flags are false: the upgrade's effects are cleared without a reveal of their own, and
  // only RevealVFX is made.
  if (revealVFX) PlayRevealVFX(/*onlyUpgradeVFX=*/false, /*upgradeVFX=*/false);
}

void BuildingComponent::ShowOutline(bool show) {
  if (outline) outline->SetEnabled(show);
}

void BuildingComponent::ShowEditMode(bool show) {
  SwitchIfSet(arrowsEditMode, show);
  SwitchIfSet(VFXMovingStation, show);
}

void BuildingComponent::Animate(const char* trigger) {
  if (AnimatorBulding) AnimatorBulding->SetTrigger(trigger);
}

void BuildingComponent::SetAnimationId() {
  if (AnimatorBulding && Data()) AnimatorBulding->SetInteger("builderId", Data()->AnimationID());
}

void BuildingComponent::ChangeBuildingVisual(bool staticVisual) {
  // Needs both models, since hiding one without the other to show could leave nothing to see.
  if (!BuildingVisualAnimated || !BuildingStaticVisual) return;
  BuildingStaticVisual->SetActive(staticVisual);
  BuildingVisualAnimated->SetActive(!staticVisual);
}

void BuildingComponent::Lift() {
  // The id goes in before the trigger, so that the animator can already choose by it when "toLift"
  // arrives.
  SetAnimationId();
  Animate("toLift");
  ChangeBuildingVisual(/*staticVisual=*/true);
}

void BuildingComponent::Land() {
  Animate("toLand");
  ChangeBuildingVisual(/*staticVisual=*/false);
}

void BuildingComponent::TurnModels(int degrees) {
  const auto turn = [degrees](Engine::GameObject& model) {
    // Multiplied from the left, the turn goes about the upright axis even if the model is tilted.
    // A model at 90 degrees that is turned by 90 stands at 180.
    model.Transform.SetRotation(Engine::FromAngles({0, degrees, 0}) * model.Transform.Rotation());
  };
  // The root turns only when there is no finished model. Turning both would turn the model twice,
  // as it moves with its root.
  if (!BuildingVisual) return turn(Object());
  turn(*BuildingVisual);
  if (BuildingConstruction) turn(*BuildingConstruction);
}

void BuildingComponent::StartBuildingUpgradeVFX() {
  if (upgradeEffects_.Start()) MoreAsync::FireAndForgetTask(GoOverToLoop(&upgradeEffects_));
}

// No routine: work also begins while the base is put aside for the map.
Engine::Task<> BuildingComponent::GoOverToLoop(EffectSequence* sequence) {
  // The work may end during this second. If it is ready after 0.4 seconds, Loop only hides the
  // start effect and shows nothing more.
  co_await Engine::Seconds(1);
  sequence->Loop();
}

void BuildingComponent::PlayReadyUpgradeVFX() {
  upgradeEffects_.Ready();
}

void BuildingComponent::PlayRevealVFX(bool onlyUpgradeVFX, bool upgradeVFX) {
  // This ends the loop and the ready effect whatever the flags say; upgradeVFX decides only
  // whether the upgrade's reveal effect follows.
  upgradeEffects_.Reveal(upgradeVFX);
  if (onlyUpgradeVFX || !RevealVFX) return;
  // TurnModels turns the model and not the root, so the model's rotation is the one that matches
  // what is seen.
  const Engine::GameObject& model = BuildingVisual ? *BuildingVisual : Object();
  Engine::Instantiate(*RevealVFX, Object().Transform.Position(), model.Transform.Rotation());
}

void BuildingComponent::StartBuildingInActionVFX() {
  // Reads the old flag and raises it in one step. A repeated call during the same work doesn't
  // restart the effects but sends the state again.
  if (!std::exchange(isInAction_, true)) {
    if (!inUseEffects_.Start()) return;
    MoreAsync::FireAndForgetTask(GoOverToLoop(&inUseEffects_));
  }
  SendState("State02");
}

void BuildingComponent::PlayReadyVFX() {
  isInAction_ = false;
  inUseEffects_.Ready();
  SendState("State03");
}

void BuildingComponent::PlayRevealInUseVFX() {
  isInAction_ = false;  // work that was called off is never ready, and the next must show again
  inUseEffects_.Reveal(/*showEffect=*/true);
  SendState("State01");
}

void BuildingComponent::SendState(const char* state) {
  if (fsmOwner) fsmOwner->Send(state);
}

void BuildingComponent::PlayDestroyVFX() {
  if (DestroyVFX) {
    // Hung on the parent, because as a child of this object the effect would vanish together with
    // it.
    Engine::Instantiate(*DestroyVFX, Object().Transform.Position(), Engine::noRotation, Object().Parent());
  }
}

void BuildingComponent::AddPillar() {
  if (!WallPillarPrefab) return;
  Engine::GameObject& pillar = Engine::Instantiate(*WallPillarPrefab, &Object());
  GameObjectExtentions::SetLayerRecursively(pillar, GameLayers::Homebase);
  const Engine::Vector3 heading = Object().Transform.Forward();
  // atan2 gives -180 to 180 degrees; adding 360 and taking the remainder brings that to 0 to 359.
  // A heading of (-1, 0, 0) gives -90 and so 270. Rounding is needed because GetPillarPosition
  // compares whole angles, and 89.9999 must count as 90.
  const int yaw = static_cast<int>(std::lround(glm::degrees(std::atan2(heading.x, heading.z))) + 360) % 360;
  pillar.Transform.SetPosition(GetPillarPosition(yaw));
  wallPillars_.emplace_back(pillar);
  if (ParentPillar) pillar.SetParent(ParentPillar.Get());
}

// Steps back from the wall's middle by PillarDistance against its heading, at height 0. At 90
// degrees the wall looks along +x, so with x = 10 and a distance of 2.5 the pillar stands at x =
// 7.5. An angle other than the four right ones gives the origin.
Engine::Vector3 BuildingComponent::GetPillarPosition(int orientation) const {
  const Engine::Vector3 wall = Object().Transform.LocalPosition();
  switch (orientation) {
    case 0:
      return {wall.x, 0, wall.z - PillarDistance};
    case 90:
      return {wall.x - PillarDistance, 0, wall.z};
    case 180:
      return {wall.x, 0, wall.z + PillarDistance};
    case 270:
      return {wall.x + PillarDistance, 0, wall.z};
    default:
      return {0, 0, 0};
  }
}

}  // namespace Game
