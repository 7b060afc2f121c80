/*
 * Loads, caches and shows one model at a time for the item screens. A request clears the picture,
 * takes its model from the cache or waits for the template, and shows it only if neither a newer
 * request nor a ClearRT came in between. Cached models rest inactive under their family's parent
 * and are found again by the prefab name kept in their UI_3dObjectAngle. SpawnPrefab sets
 * parentRotation_, then Show sets activeObj_ and uiAngle_; the framing code reads all three.
 */
#include "game/screens/items/preview/ui_3d_display_objects.h"

#include <stdexcept>

#include "engine/animation/animator.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/items/category_data.h"
#include "game/loading/asset_loader.h"
#include "game/screens/items/preview/preview_log.h"
#include "game/screens/items/preview/ui_3d_object_angle.h"

namespace Game {

using Engine::GameObject;

UI_3dDisplayObjects* UI_3dDisplayObjects::Find() {
  return Engine::Scenes::FindFirst<UI_3dDisplayObjects>();
}

// By the category's identifier: its name is translated.
std::optional<UI_3dDisplayObjects::Family> UI_3dDisplayObjects::FamilyCalled(std::string_view name) {
  if (name == "Furnishing") return Family::Furnishing;
  if (name == "Weapon") return Family::Weapon;
  if (name == "Gear") return Family::Gear;
  if (name == "Decoration") return Family::Decoration;
  // Any other name yields no family: SpawnPrefab then shows nothing, while the authoring code
  // falls back to Furnishing.
  return std::nullopt;
}

// The enum value is the index of the child: Gear is 2, so it takes the rig's third child. The enum
// and the scene must keep the same order.
GameObject& UI_3dDisplayObjects::ParentOf(Family family) const {
  return *Object().Children()[static_cast<size_t>(family)];
}

Engine::Vector3 UI_3dDisplayObjects::DefaultAngles(Family family) const {
  // Indexed by Family as well, so the entries must follow the enum. Weapons don't get their angles
  // here: ApplyObjectAngles picks those by kind.
  const Engine::Vector3 angles[] = {funishingDefaultRotation, shortWeaponDefaultRotation, gearDefaultRotation,
                                    decorationDefaultRotation};
  return angles[static_cast<size_t>(family)];
}

Engine::Task<> UI_3dDisplayObjects::SpawnPrefab(std::string prefabName, CategoryData* category) {
  // Must run before parentRotation_ changes, since it takes the old model off the old pivot.
  ClearRT();
  // ClearRT has just raised the number, so each request holds its own. If two follow quickly as 1
  // and 2, the first finds 2 when its template arrives: its model is cached but not shown.
  const int request = latestRequest_;
  const std::optional<Family> family = FamilyCalled(IDOf(category));
  if (!family) co_return;
  parentRotation_ = *ParentOf(*family).Children().front();
  EmptyPivot();

  GameObject* model = FindCached(*family, prefabName);
  if (!model) {
    const auto loaded = co_await AssetLoader::GetAsync<Engine::Template>(prefabName);
    if (!loaded) throw std::runtime_error("Menu3D -> " + prefabName + " but is NULL");
    model = FindCached(*family, prefabName);  // another request may have brought it meanwhile
    if (!model) model = &AddToCache(*loaded, *family, prefabName);
  }
  if (request == latestRequest_) Show(*model, *family);
}

void UI_3dDisplayObjects::ClearRT() {
  ++latestRequest_;
  if (!activeObj_) return;
  GameObject& model = *std::exchange(activeObj_, nullptr);
  LogPreview("LAST activeObj was {0}", model.Name);
  // Back to the family's parent, because EmptyPivot destroys whatever still hangs on the pivot and
  // the cached model would go with it.
  if (model.Parent() == parentRotation_.Get()) model.SetParent(parentRotation_->Parent());
  for (const auto& renderer : std::exchange(outlineRenders_, {})) {
    if (renderer) renderer->Overrides().SetFloat("_Outline", 0);
  }
  model.SetActive(false);
  if (cameraRT) cameraRT->Object().SetActive(false);
  LogPreview("{0} is deactivated.", model.Name);
}

void UI_3dDisplayObjects::EmptyPivot() {
  // Counts down so that the indexes still to come stay valid while children disappear.
  for (size_t count = parentRotation_->Children().size(); count > 0; --count) {
    GameObject& child = *parentRotation_->Children()[count - 1];
    LogPreview("{0}, index {1} is going to be destroyed.", child.Name, count - 1);
    Engine::DestroyNow(child);
  }
}

GameObject* UI_3dDisplayObjects::FindCached(Family family, const std::string& name) const {
  // The pivot is searched too, since a model on show hangs there. A request that resumes late may
  // find that a newer one for the same prefab has already put it there.
  for (GameObject* parent : {&ParentOf(family), ParentOf(family).Children().front().get()}) {
    for (const auto& child : parent->Children()) {
      const auto* angle = child->Get<UI_3dObjectAngle>();
      if (angle && angle->GetSpawnPrefabName() == name) return child.get();
    }
  }
  return nullptr;
}

// The rig stands in the middle of the world, where a tower must not shoot nor a wall bar the way.
static void LeaveOnlyTheLook(GameObject& model) {
  for (auto* part : model.GetAllBelow<Engine::Component>(GameObject::Which::All)) {
    // A new kind of component that matters for the look must be added here, or previews will
    // disable it.
    const bool isLook = dynamic_cast<Engine::MeshRenderer*>(part) || dynamic_cast<Engine::Animator*>(part) ||
                        dynamic_cast<UI_3dObjectAngle*>(part);
    if (!isLook) part->SetEnabled(false);
  }
}

GameObject& UI_3dDisplayObjects::AddToCache(const Engine::Template& from, Family family, const std::string& name) {
  GameObject& model = Engine::Instantiate(from, Object().Transform.Position(), Engine::noRotation, &ParentOf(family));
  model.SetActive(false);
  LeaveOnlyTheLook(model);
  // Only the first child of a decoration stays active, which is also the one GetMeshesBounds
  // measures.
  if (family == Family::Decoration) {
    for (size_t child = 1; child < model.Children().size(); ++child) model.Children()[child]->SetActive(false);
  }
  // UI_3dObjectAngle applies custom angles and positions on this layer alone, so it must be set
  // before Show.
  GameObjectExtentions::SetLayerRecursively(model, GameLayers::CustomizableCharacter);
  if (!model.Get<UI_3dObjectAngle>()) {
    // A weapon whose template names no kind counts as short; without a kind ApplyObjectAngles
    // would find no angles for it.
    model.Add<UI_3dObjectAngle>().SetWeaponType(family == Family::Weapon ? "ShortWeapon" : "");
  }
  model.Get<UI_3dObjectAngle>()->SetSpawnPrefabName(name);
  return model;
}

void UI_3dDisplayObjects::Show(GameObject& model, Family family) {
  activeObj_ = model;
  uiAngle_ = model.Get<UI_3dObjectAngle>();
  // The model is under its family's parent at this point, so this undoes any shift from the last
  // time it was shown.
  model.Transform.SetLocalPosition({0, 0, 0});
  // Comes before Frame, which measures the vertices as they are turned now.
  ApplyObjectAngles(family);
  model.SetActive(true);
  if (cameraRT) cameraRT->Object().SetActive(true);

  // A model with a camera place of its own skips measuring: the pivot goes to the model and the
  // camera to the stored place.
  if (!uiAngle_->IsUsingCamPositionOnly()) return Frame(family);
  parentRotation_->Transform.SetPosition(model.Transform.Position());
  model.SetParent(parentRotation_.Get());
  if (cameraRT) cameraRT->Object().Transform.SetLocalPosition(uiAngle_->GetCamLocalPos());
}

void UI_3dDisplayObjects::ApplyObjectAngles(Family family) {
  if (uiAngle_->IsUsingCustomAngles()) return uiAngle_->ApplyCustomAngles();
  Engine::Transform& model = activeObj_->Transform;
  if (family != Family::Weapon) return model.SetRotation(Engine::FromAngles(DefaultAngles(family)));

  const std::pair<std::string_view, Engine::Vector3> kinds[] = {{"ShortWeapon", shortWeaponDefaultRotation},
                                                                {"LongWeapon", longWeaponDefaultRotation},
                                                                {"Melee", meleeWeaponDefaultRotation},
                                                                {"CrossbowWeapon", crossbowWeaponDefaultRotation}};
  // A kind that isn't listed, such as "Edited", leaves the model's rotation as it is.
  for (const auto& [kind, angles] : kinds) {
    if (kind == uiAngle_->GetWeaponType()) model.SetRotation(Engine::FromAngles(angles));
  }
  LogPreview("rotation of {0} is {1}", activeObj_->Name, Engine::ToAngles(model.Rotation()));
}

// Remembers the renderers it changes, so that ClearRT can set their outline back to 0 before the
// model returns to the cache.
void UI_3dDisplayObjects::OutlineModel() {
  for (auto* renderer : activeObj_->GetAllBelow<Engine::MeshRenderer>()) {
    renderer->Overrides().SetFloat("_Outline", 0.5f);
    outlineRenders_.emplace_back(renderer);
  }
}

}  // namespace Game
