#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/game_object.h"

namespace Game {

// How the model of a template wants to be shown in menus, where the rig's usual way doesn't suit it.
class UI_3dObjectAngle final : public Engine::Component {
 public:
  bool useCamPositionOnly = false;  // it isn't measured
  Engine::Vector3 camLocalPos{-0.33f, 0.378f, -16.05f};
  bool useCustomAngle = false, useCustomPosition = false;
  Engine::Vector3 objectPosition{0, 0, 0};
  Engine::Quaternion objectAngles = Engine::noRotation;
  bool desconsiderSkinnedMeshRenderer = false;
  std::string weaponType;       // "ShortWeapon", "LongWeapon", "Melee", "CrossbowWeapon" or "Edited"
  std::string spawnPrefabName;  // by which the rig finds it again

  // Both leave an object alone that isn't on the layer of previews.
  void ApplyCustomAngles();
  void ApplyCustomPosition();

  // For whoever prepares a template. Each switch acts once, in the next frame.
  bool getObjectAngles = false, getBoundsAndPositioning = false;
  void StorePrefabDataForUI();

 private:
  void OnFrame() override;
  bool IsPreviewed() const;
};

// Turns an object round and round, degree by degree.
class InventoryTurnTableScript final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> turnTableTransform;
  float secondsToFullTurn = 0;  // five, unless it is set

 private:
  void OnStarted() override;
  void OnFrame() override;

  float waitTime_ = 0;  // for each degree
  float waited_ = 0;
};

}  // namespace Game
