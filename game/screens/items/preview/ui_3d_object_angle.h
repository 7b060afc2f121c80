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

  bool IsUsingCamPositionOnly() const { return useCamPositionOnly; }
  Engine::Vector3 GetCamLocalPos() const { return camLocalPos; }
  bool IsUsingCustomAngles() const { return useCustomAngle; }
  bool IsUsingCustomPosition() const { return useCustomPosition; }
  bool DesconsiderSkinnedMeshRenderer() const { return desconsiderSkinnedMeshRenderer; }
  // "ShortWeapon", "LongWeapon", "Melee", "CrossbowWeapon" or "Edited"
  const std::string& GetWeaponType() const { return weaponType_; }
  void SetWeaponType(std::string kind) { weaponType_ = std::move(kind); }
  const std::string& GetSpawnPrefabName() const { return spawnPrefabName_; }  // by which the rig finds it again
  void SetSpawnPrefabName(std::string name) { spawnPrefabName_ = std::move(name); }

  // Both leave an object alone that isn't on the layer of previews.
  void ApplyCustomAngles();
  void ApplyCustomPosition();

  // For whoever prepares a template. Each switch acts once, in the next frame.
  bool getObjectAngles = false, getBoundsAndPositioning = false;
  void StorePrefabDataForUI();

 private:
  void OnFrame() override;
  bool IsPreviewed() const;

  std::string weaponType_, spawnPrefabName_;
};

std::string_view FamilyByComponents(const Engine::GameObject& model);  // "Furnishing", "Gear", "Weapon" or nothing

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
