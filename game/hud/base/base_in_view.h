#pragma once

// How the HUD and the building screens reach the scene of the base. Each answers none in a scene without one.
namespace Game {

class BaseBuildingPlacement;
class HomebaseComponent;
class HomebaseWorldManagerComponent;

HomebaseWorldManagerComponent* FindWorldManager();
HomebaseComponent* FindHomebase();
BaseBuildingPlacement* FindBuildingPlacement();

}  // namespace Game
