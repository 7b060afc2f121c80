/*
 * Measures models on the rig for whoever prepares templates: weapons are sorted into kinds by
 * their size, and the camera is fitted to the others. MeasureGroup switches testing on, gives each
 * model of the group a UI_3dObjectAngle and passes it to GetMeshesBounds_editor, which in that
 * mode settles a weapon's kind without framing it. Test3dMenu_OneObject sends a single weapon
 * through Frame, as the screens do.
 */
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/screens/items/preview/preview_log.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/preview/ui_3d_object_angle.h"

namespace Game {

static UI_3dObjectAngle& AngleOf(Engine::GameObject& model) {
  auto* angle = model.Get<UI_3dObjectAngle>();
  return angle ? *angle : model.Add<UI_3dObjectAngle>();
}

// Width decides first. A size of (1, 0.3, 0.2) is a long weapon, (0.3, 0.2, 1) is melee, and (0.6,
// 0.3, 1) is short because it isn't narrow enough for melee.
static const char* WeaponKindOfSize(Engine::Vector3 size) {
  constexpr float longSide = 0.89f, narrow = 0.5f;
  if (size.x >= longSide) return "LongWeapon";
  return size.x < narrow && size.z > longSide ? "Melee" : "ShortWeapon";
}

void UI_3dDisplayObjects::GetMeshesBounds_editor(Engine::GameObject& object, std::string_view familyName) {
  const std::optional<Family> family = FamilyCalled(familyName);
  const auto box = GetMeshesBounds(object, family == Family::Decoration, /*withSkinned=*/true);
  if (!box) return;
  UI_3dObjectAngle& angle = AngleOf(object);
  if (testing && family == Family::Weapon) {
    // WeaponKindOfSize can't produce these two kinds, so measuring again must not overwrite them.
    const bool isSettled = angle.GetWeaponType() == "Edited" || angle.GetWeaponType() == "CrossbowWeapon";
    if (!isSettled) angle.SetWeaponType(WeaponKindOfSize(box->max - box->min));
    return;
  }
  activeObj_ = object;
  uiAngle_ = angle;
  parentRotation_ = *ParentOf(family.value_or(Family::Furnishing)).Children().front();
  if (cameraRT) AdjustCameraFromObjectBounds(*box, (box->min + box->max) / 2.f);
}

void UI_3dDisplayObjects::MeasureGroup(bool hidesThePrevious) {
  testing = true;
  Engine::GameObject* previous = nullptr;
  // From the last to the first, because SetParent below moves models out of this group and would
  // shift the ones after them.
  for (size_t count = parentObjectsToTest->Children().size(); count > 0; --count) {
    Engine::GameObject& model = *parentObjectsToTest->Children()[count - 1];
    if (hidesThePrevious && previous) previous->SetActive(false);
    previous = &model;
    AngleOf(model);
    model.SetActive(true);
    const std::string_view familyName = FamilyByComponents(model);
    const Family family = FamilyCalled(familyName).value_or(Family::Furnishing);
    if (family != Family::Weapon) {
      // Moved and turned before measuring, as the bounds are taken in world coordinates.
      model.SetParent(&ParentOf(family));
      model.Transform.SetLocalPosition({0, 0, 0});
      model.Transform.SetRotation(Engine::FromAngles({-90, 0, 0}));
      LogPreview("{0}, {1}, is not a weapon", model.Name, count - 1);
    }
    GetMeshesBounds_editor(model, familyName);
  }
}

void UI_3dDisplayObjects::Test3dMenu_OneObject() {
  Engine::GameObject* parent = objToTest->Parent();
  const bool isOnPivot = parent && parent->Name == "RotateParent_WPN";
  if (!isOnPivot && (!parent || parent->Name != "Weapons")) {
    return LogPreview(": put the objToTest inside the Weapons game object.");
  }
  // Frame needs the pivot: it is either the object's parent already or the first child of
  // "Weapons".
  parentRotation_ = isOnPivot ? parent : parent->Children().front().get();
  if (isOnPivot) objToTest->Transform.SetRotation(Engine::FromAngles(shortWeaponDefaultRotation));
  GameObjectExtentions::SetLayerRecursively(*objToTest, GameLayers::CustomizableCharacter);
  activeObj_ = objToTest;
  uiAngle_ = AngleOf(*objToTest);
  Frame(Family::Weapon);
}

}  // namespace Game
