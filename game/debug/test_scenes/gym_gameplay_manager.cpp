/*
 * Compares the tester's switches with the ground applied last, in each frame, and swaps grounds
 * only where they differ.
 */
#include "game/debug/test_scenes/gym_gameplay_manager.h"

#include "engine/scene/game_object.h"

namespace Game {

void GymGameplayManager::OnFrame() {
  if (useForestShell && groundChoice_ != Ground::Forest) {
    groundChoice_ = Ground::Forest;
    // Resets the other switches, or they would win back the ground: with forest still set after a
    // change to tundra, the next frame would return to forest.
    useTundraShell = useMyGround = false;
    SetGymShell(*forestShell, *tundraShell, /*disableBoth=*/false);
  } else if (useTundraShell && groundChoice_ != Ground::Tundra) {
    groundChoice_ = Ground::Tundra;
    useForestShell = useMyGround = false;
    SetGymShell(*tundraShell, *forestShell, /*disableBoth=*/false);
  } else if (!useForestShell && !useTundraShell && groundChoice_ != Ground::Own) {
    groundChoice_ = Ground::Own;
    // Both shells go off here, so their order doesn't matter.
    SetGymShell(*forestShell, *tundraShell, /*disableBoth=*/true);
  }
}

void GymGameplayManager::SetGymShell(Engine::GameObject& shellToEnable, Engine::GameObject& shellToDisable,
                                     bool disableBoth) const {
  shellToEnable.SetActive(!disableBoth);
  shellToDisable.SetActive(false);
  if (OwnGround) OwnGround->SetActive(disableBoth);
}

}  // namespace Game
