#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/game_object.h"

namespace Engine {
class Camera;
class Renderer;
class Template;
}  // namespace Engine

namespace Game {

class CategoryData;
class UI_3dObjectAngle;

// The rig that films one model for the screens. Its first children are the parents of furnishings, weapons, gear
// and decorations. The first child of each is the pivot that turns; the others are the models that were shown before.
class UI_3dDisplayObjects final : public Engine::Component {
 public:
  Engine::Ref<Engine::Camera> cameraRT;  // its object is active while a model is shown
  Engine::Vector3 funishingDefaultRotation{15, 190, 3}, decorationDefaultRotation{15, 190, 3};
  Engine::Vector3 gearDefaultRotation{0, 147, 0};
  Engine::Vector3 shortWeaponDefaultRotation{-92, -30, -115}, longWeaponDefaultRotation{-82, 30, 180};
  Engine::Vector3 meleeWeaponDefaultRotation{-45, 90, 90}, crossbowWeaponDefaultRotation{-33, -170, 40};
  Engine::Vector3 crossbowWeaponDefaultPosition{-0.1f, 0.16f, 0};
  Engine::Vector3 camLocalPos_Furnishing{-0.33f, 0.378f, -16.05f};
  float ViewMargin = 0;  // the share of the picture that stays free at each edge: a model that turns needs room

  static UI_3dDisplayObjects* Find();  // none in a scene without the UI hub

  // Only the newest request shows its model. One of a category that has no such parent shows nothing.
  Engine::Task<> SpawnPrefab(std::string prefabName, CategoryData* category);
  void ClearRT();  // also of a model that is still on its way
  Engine::GameObject* ActiveObject() const { return activeObj_.Get(); }

  // For whoever prepares templates: ui_3d_display_objects_authoring.cpp
  bool testing = false;
  Engine::Ref<Engine::GameObject> objToTest, parentObjectsToTest;
  void Test3dMenu_OneObject();
  void ClassifyWeapons() { MeasureGroup(false); }
  void TestGroup() { MeasureGroup(false); }
  void PrepareThePrefabs() { MeasureGroup(true); }
  void GetMeshesBounds_editor(Engine::GameObject& object, std::string_view familyName);

 private:
  enum class Family { Furnishing, Weapon, Gear, Decoration };

  void OnStarted() override { testing = false; }
  static std::optional<Family> FamilyCalled(std::string_view name);
  Engine::GameObject& ParentOf(Family family) const;
  Engine::Vector3 DefaultAngles(Family family) const;
  void EmptyPivot();
  Engine::GameObject* FindCached(Family family, const std::string& name) const;
  Engine::GameObject& AddToCache(const Engine::Template& from, Family family, const std::string& name);
  void Show(Engine::GameObject& model, Family family);
  void ApplyObjectAngles(Family family);
  void OutlineModel();
  void MeasureGroup(bool hidesThePrevious);

  // Fitting the camera: ui_3d_display_objects_framing.cpp
  void Frame(Family family);
  static std::optional<Engine::Box> GetMeshesBounds(const Engine::GameObject& model, bool isDecoration,
                                                    bool withSkinned);
  bool IsInView(const Engine::Box& box) const;
  void AdjustCameraFromObjectBounds(const Engine::Box& box, Engine::Vector3 centre);
  void MoveCameraZ(const Engine::Box& box);
  void ApplyRotationParent(Engine::Vector3 centre);
  void HangOnPivot(Engine::Vector3 place);

  Engine::Ref<Engine::GameObject> activeObj_, parentRotation_;
  Engine::Ref<UI_3dObjectAngle> uiAngle_;  // of the active object
  std::vector<Engine::Ref<Engine::Renderer>> outlineRenders_;
  int latestRequest_ = 0;
};

// As that object sees it: turned and scaled, but not moved.
Engine::Vector3 InverseVector(const Engine::GameObject& space, Engine::Vector3 vector);

}  // namespace Game
