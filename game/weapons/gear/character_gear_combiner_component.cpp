/*
 * Dresses a body by copying meshes and materials from loaded parts onto renderers that are bound
 * to its own bones. Gear and default bodies both come through LoadPart, which keeps one load per
 * key, and AddBodyPart then spreads a part's meshes over renderers by way of ProcessBone. A count
 * of requests per slot decides which of several loads may still show its part. Init has to run
 * first: it gives the slots their renderers, without which AddBodyPart does nothing.
 */
#include "game/weapons/gear/character_gear_combiner_component.h"

#include "engine/assets/catalogue.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/loading/spawn.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

void CharacterGearCombinerComponent::OnCreated() {
  if (InitAtAwake) Init();
}

void CharacterGearCombinerComponent::OnDestroyed() {
  if (wardrobe_) Engine::Destroy(*wardrobe_);
}

void CharacterGearCombinerComponent::Init() {
  const std::array<std::string, 3> names{"HeadSMR", "TorsoSMR", "LegSMR"};
  for (size_t slot = 0; slot < slots_.size(); ++slot) {
    // A renderer that is already known is kept, so a second Init just puts the default parts back.
    if (!slots_[slot].Renderer) slots_[slot].Renderer = FindSMR(names[slot]);
    ShowDefaultPart(slot);
  }
}

Engine::SkinnedRenderer& CharacterGearCombinerComponent::FindSMR(const std::string& name) {
  const Engine::GameObject* child = Object().FindChild(name);
  auto* found = child ? child->Get<Engine::SkinnedRenderer>() : nullptr;
  // Where the child or its renderer is missing, a new child of that name is added, so callers get
  // a renderer in either case.
  return found ? *found : Object().AddChild(name).Add<Engine::SkinnedRenderer>();
}

static std::optional<size_t> PlaceOfGearSlot(const CategoryData* category) {
  const int slot = EquippedGearInventory::GetGearSlot(category);
  // A negative place means that the category has no slot here; cast as it is, it would become a
  // huge index.
  return slot < 0 ? std::nullopt : std::optional(static_cast<size_t>(slot));
}

Engine::SkinnedRenderer* CharacterGearCombinerComponent::GetSkinnedMeshRenderer(
    const CategoryData* gearSubCategory) const {
  const auto slot = PlaceOfGearSlot(gearSubCategory);
  return slot ? slots_[*slot].Renderer.Get() : nullptr;
}

std::array<Engine::SkinnedRenderer*, 4> CharacterGearCombinerComponent::SkinnedMeshes() const {
  return {slots_[0].Renderer.Get(), slots_[1].Renderer.Get(), slots_[2].Renderer.Get(), backpacksmr.Get()};
}

Engine::Task<Engine::Ref<Engine::GameObject>> CharacterGearCombinerComponent::Equip(std::shared_ptr<IGearItem> item) {
  const auto slot = PlaceOfGearSlot(item->GearSlot());
  // Say the count stands at 1 after Init. Two quick calls for the slot take 2 and 3; if the first
  // one's load ends last, it compares 2 with 3 and leaves the renderer alone, but still returns
  // its part.
  const int request = slot ? ++slots_[*slot].Requests : 0;
  // Set before the wait: otherwise a TakeLooks that ended meanwhile would show the default part,
  // raise the count and so cancel this request.
  if (slot) slots_[*slot].IsBare = false;
  const Engine::Ref<Engine::GameObject> part = co_await LoadPart(item->SpawnPrefab());
  if (slot && slots_[*slot].Requests == request) AddBodyPart(part.Get(), slots_[*slot].Renderer.Get());
  updateOutline_ = true;
  co_return part;
}

Engine::Task<> CharacterGearCombinerComponent::Equip(std::vector<std::string> ids) {
  for (const std::string& id : ids) {
    GearData* record = MetaData().Database.GetObjectAs<GearData>(id);
    const auto gear = record ? std::dynamic_pointer_cast<GearInstance>(CreateItem(record)) : nullptr;
    // One after the other, so of two pieces for the same slot the later one stays visible. IDs
    // that aren't gear are passed over.
    if (gear) co_await Equip(gear);
  }
}

// Parts lie apart from the body, where nobody who searches it for bones or renderers comes across them.
Engine::Task<Engine::Ref<Engine::GameObject>> CharacterGearCombinerComponent::LoadPart(const std::string& key) {
  // The map holds the task and not its result, so a second request for a key joins a load that is
  // still running.
  if (const auto known = allGears_.find(key); known != allGears_.end()) return known->second;
  if (!wardrobe_) {
    wardrobe_ = Object().Scene().Add("Wardrobe");
    wardrobe_->SetActive(false);
  }
  return allGears_.emplace(key, SpawnBelow(key, wardrobe_)).first->second;
}

void CharacterGearCombinerComponent::Unequip(std::string_view categoryId) {
  const CategoryDefinitionData& roles = CategoryRoles();
  for (const CategoryData* category : {roles.Head(), roles.Chest(), roles.Legs()}) {
    // The optional is read without a check, so these three categories must have a place in
    // EquippedGearInventory.
    if (category && category->ID() == categoryId) ShowDefaultPart(*PlaceOfGearSlot(category));
  }
  updateOutline_ = true;
}

// Others tell their portraits themselves, so only what is known gets loaded.
Engine::Task<> CharacterGearCombinerComponent::TakeLooks(std::string portrait) {
  // "Images/fox" becomes "Bodies/fox". Without a slash rfind answers npos, which wraps to 0 when 1
  // is added, so the whole name is kept.
  const std::string address = "Bodies/" + portrait.substr(portrait.rfind('/') + 1);
  if (!Engine::Catalogue::Find<Engine::Template>(address)) co_return;
  const Engine::Ref<Engine::GameObject> body = co_await LoadPart(address);
  if (!body) co_return;
  // A body may lack some of these children; what it lacks stays as it was.
  if (Engine::GameObject* head = body->FindChild("Head")) defaultHead = head;
  if (Engine::GameObject* torso = body->FindChild("Torso")) defaultTorso = torso;
  if (Engine::GameObject* wearer = body->FindChild("Wearer")) face_ = wearer->Get<Engine::SkinnedRenderer>();
  for (const ExtraRenderer& extra : extraRenderers_) {
    // Hats put on before this body was loaded show another face and are done again.
    if (extra.ShowsFace && face_) ProcessBone(*face_, *extra.Object->Get<Engine::SkinnedRenderer>());
  }
  for (size_t slot = 0; slot < slots_.size(); ++slot) {
    if (slots_[slot].IsBare) ShowDefaultPart(slot);
  }
  updateOutline_ = true;
}

void CharacterGearCombinerComponent::ShowDefaultPart(size_t slot) {
  const std::array parts{defaultHead.Get(), defaultTorso.Get(), defaultLeg.Get()};
  // Overtakes a load that is still under way, so gear taken off during its load doesn't appear
  // afterwards.
  ++slots_[slot].Requests;
  slots_[slot].IsBare = true;
  AddBodyPart(parts[slot], slots_[slot].Renderer.Get());
}

void CharacterGearCombinerComponent::AddBodyPart(const Engine::GameObject* objToAdd, Engine::SkinnedRenderer* target) {
  if (!objToAdd || !target) return;
  const auto meshes = objToAdd->GetAllBelow<Engine::SkinnedRenderer>(Engine::GameObject::Which::All);
  // A part without meshes leaves the target and its extra renderers as they were.
  if (meshes.empty()) return;
  RemoveExtraRenderers(*target);
  ProcessBone(*meshes.front(), *target);
  // The first mesh has gone to the slot's own renderer; a part with three meshes gets two extra
  // ones here.
  for (const Engine::SkinnedRenderer* mesh : std::span(meshes).subspan(1)) {
    Engine::GameObject& extra = rootBone->AddChild("");
    extra.SetLayer(target->Object().Layer());
    extra.Transform.SetLocalRotation(target->Object().Transform.LocalRotation());
    const bool showsFace = mesh->Object().Name == "Wearer";
    ProcessBone(showsFace && face_ ? *face_ : *mesh, extra.Add<Engine::SkinnedRenderer>());
    extraRenderers_.push_back({target, extra, showsFace});
  }
}

void CharacterGearCombinerComponent::RemoveExtraRenderers(const Engine::SkinnedRenderer& beside) {
  std::erase_if(extraRenderers_, [&](const ExtraRenderer& extra) {
    // Extra renderers that belong to other slots stay.
    if (extra.Beside != &beside) return false;
    if (extra.Object) Engine::DestroyNow(*extra.Object);
    return true;
  });
}

void CharacterGearCombinerComponent::ProcessBone(const Engine::SkinnedRenderer& source,
                                                 Engine::SkinnedRenderer& target) {
  Engine::GameObject& object = target.Object();
  if (object.Parent() != rootBone.Get()) object.SetParent(rootBone.Get(), Engine::GameObject::Keep::LocalPlacement);
  // The local rotation is left alone, which is why AddBodyPart copies it to an extra renderer
  // beforehand.
  object.Transform.SetLocalPosition({0, 0, 0});
  target.SetMesh(source.Mesh());
  target.SetSharedMaterials(source.SharedMaterials());
  target.BindTo(*rootBone);
}

}  // namespace Game
