/*
 * Lays the level's ground row by row as cameras come to see it. A patch that is switched on or off
 * makes the level forget its merged ground; the next camera that sees the level gathers the active
 * patches anew and starts over with all rows unlaid.
 */
#include "content/places/site/level_ground.h"

#include "engine/base/game_static.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/cameras/frustum.h"
#include "engine/scene/scene.h"
#include "game/levels/game_manager.h"

namespace Game::Places {

static Engine::GameStatic<Engine::Ref<LevelGround>> groundOfLevel;

void GroundPatch::OnEnabled() {
  if (*groundOfLevel) (*groundOfLevel)->Forget();
}

void GroundPatch::OnDisabled() {
  if (*groundOfLevel) (*groundOfLevel)->Forget();
}

void LevelGround::OnCreated() {
  *groundOfLevel = *this;
  Engine::Camera::Beginning().Subscribe<&LevelGround::LayTilesInSight>(*this);
}

void LevelGround::OnDestroyed() {
  Engine::Camera::Beginning().Unsubscribe<&LevelGround::LayTilesInSight>(*this);
}

void LevelGround::Forget() {
  ground_.reset();
}

void LevelGround::GatherPatches() {
  // A copy, so that the marks of patches that have gone don't linger in `Untouched`.
  ground_ = Untouched;
  for (const GroundPatch* patch : Engine::Scenes::FindAll<GroundPatch>()) {
    const Engine::Vector3 place = patch->Object().Transform.Position() - Object().Transform.Position();
    ground_->AddMarksOf(*patch->Marks, {place.x, place.z});
  }
  unlaid_ = ground_->Rows();
  if (tiles_) Engine::DestroyNow(*tiles_);
  tiles_ = Object().AddChild("Tiles");
}

void LevelGround::LayTilesInSight(Engine::Camera& camera) {
  const Engine::CameraView view = camera.View();
  const bool isLoading = FindActionLevel() && !ActionLevel().IsReady();
  if (isLoading || !IsActive() || !view.Shows(Object())) return;
  if (!ground_) GatherPatches();

  const Engine::Frustum sight(view.WorldToClip());
  // A row leaves the list once it is built, so later frames pay only for rows not yet seen.
  std::erase_if(unlaid_, [&](int row) {
    if (!sight.Touches(Object().Transform.ToWorld(ground_->RoomOfRow(row)))) return false;
    ground_->BuildRow(*tiles_, row);
    return true;
  });
}

}  // namespace Game::Places
