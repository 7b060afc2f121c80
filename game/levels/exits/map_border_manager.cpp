/*
 * Builds the teleport boxes of a level from its list of borders and listens to them. When the
 * player begins to leave through one box the others are shut, and they open again if he steps back
 * out. When a box reports that he has left, all are shut and the way back to the world screen
 * begins.
 */
#include "game/levels/exits/map_border_manager.h"

#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/game_manager.h"
#include "game/levels/played_encounter.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void MapBorderManager::OnStarted() {
  if (!NeedBorder) return;
  for (const Border& border : Borders) {
    if (border.prefab) AddBox(border);
  }
  // Set before the event: an exit that starts later sees the flag and doesn't wait for an event
  // that has passed.
  initOver_ = true;
  onInitEnd.Raise();
}

void MapBorderManager::AddBox(const Border& border) {
  Engine::GameObject& made = Engine::Instantiate(*border.prefab, &Object());
  TeleportBox& box = *teleportBoxes_.emplace_back(made.Get<TeleportBox>());
  box.onStartExit.Subscribe<&MapBorderManager::OnStartExit>(*this);
  box.onCancelExit.Subscribe<&MapBorderManager::OnCancelExit>(*this);
  box.ComeBackToWorld.Subscribe<&MapBorderManager::OnTeleportBox_ComeBackToWorld>(*this);
  // Without a spawner the box stays where its template puts it below this object.
  if (border.spawner) made.Transform.SetPosition(border.spawner->Transform.Position());
  box.Box->SetSize(border.size);
}

void MapBorderManager::DisableBorders() {
  for (const auto& box : teleportBoxes_) {
    if (box) box->DisableTeleport();
  }
}

void MapBorderManager::EnableBorders() {
  for (const auto& box : teleportBoxes_) {
    if (box) box->EnableTeleport();
  }
}

void MapBorderManager::OnStartExit(TeleportBox& entered) {
  for (const auto& box : teleportBoxes_) {
    // The entered box is spared, as shutting it would stop its own running timer.
    if (box && box != &entered) box->DisableTeleport();
  }
}

void MapBorderManager::OnCancelExit(TeleportBox& left) {
  for (const auto& box : teleportBoxes_) {
    if (box && box != &left) box->EnableTeleport();
  }
}

void MapBorderManager::OnTeleportBox_ComeBackToWorld() {
  // Shut first, so that no box can start another exit while the screen changes.
  DisableBorders();
  // A shared level vanishes with its room, before the loading screen covers it.
  if (IsLevelShared()) ActionLevel().PlayScreenFadeIn(0);
  Profile().Routes.ShowBackToWorldScreen(TypeOfScreen);
}

}  // namespace Game
