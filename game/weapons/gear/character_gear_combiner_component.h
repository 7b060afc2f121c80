#pragma once

#include <array>
#include <map>

#include "engine/scene/game_object.h"

namespace Engine {
class SkinnedRenderer;
}

namespace Game {

class CategoryData;
class IGearItem;

// On the root of a character's visual: shows gear on the body. Head, chest and legs have a renderer each, which takes
// mesh and materials from a part and is bound to the character's own bones by their names.
class CharacterGearCombinerComponent : public Engine::Component {
 public:
  bool InitAtAwake = false;
  Engine::Ref<Engine::GameObject> rootBone;
  Engine::Ref<Engine::GameObject> defaultHead, defaultTorso, defaultLeg;  // what an empty slot shows
  Engine::Ref<Engine::SkinnedRenderer> backpacksmr;

  virtual void Init();  // all slots show their default parts

  // Answers the gear's part, an inactive object that is only read; none when its template can't be loaded. What is
  // asked last of a slot is what it shows, whichever load ends first.
  Engine::Task<Engine::Ref<Engine::GameObject>> Equip(std::shared_ptr<IGearItem> item);
  Engine::Task<> Equip(std::vector<std::string> ids);
  void Unequip(std::string_view categoryId);

  // Shows the body of the player with that portrait wherever no gear covers it. An unknown one changes nothing.
  Engine::Task<> TakeLooks(std::string portrait);

  // Further meshes of the part get renderers beside the given one, until that shows something else.
  void AddBodyPart(const Engine::GameObject* objToAdd, Engine::SkinnedRenderer* target);
  void ChangeCaptureToolGear(const Engine::GameObject* objToAdd, Engine::SkinnedRenderer* target) {
    AddBodyPart(objToAdd, target);
  }
  Engine::SkinnedRenderer* GetSkinnedMeshRenderer(const CategoryData* gearSubCategory) const;
  std::array<Engine::SkinnedRenderer*, 4> SkinnedMeshes() const;  // head, chest, legs, backpack

  // The body has changed. Whoever draws its outline clears it.
  bool GetUpdateOutline() const { return updateOutline_; }
  void SetUpdateOutline(bool update) { updateOutline_ = update; }

 protected:
  void OnCreated() override;
  virtual void ProcessBone(const Engine::SkinnedRenderer& source, Engine::SkinnedRenderer& target);
  virtual Engine::SkinnedRenderer& FindSMR(const std::string& name);

 private:
  struct Slot {
    Engine::Ref<Engine::SkinnedRenderer> Renderer;
    int Requests = 0;  // tells a load that it was overtaken
    bool IsBare = true;
  };
  struct ExtraRenderer {
    Engine::Ref<Engine::SkinnedRenderer> Beside;
    Engine::Ref<Engine::GameObject> Object;
    bool ShowsFace;
  };

  void OnDestroyed() override;
  Engine::Task<Engine::Ref<Engine::GameObject>> LoadPart(const std::string& key);
  void ShowDefaultPart(size_t slot);
  void RemoveExtraRenderers(const Engine::SkinnedRenderer& beside);

  std::array<Slot, 3> slots_;  // in the order of EquippedGearInventory
  std::vector<ExtraRenderer> extraRenderers_;
  Engine::Ref<Engine::SkinnedRenderer> face_;  // below hats, in place of the one that they bring along
  Engine::Ref<Engine::GameObject> wardrobe_;   // holds the parts
  std::map<std::string, Engine::Task<Engine::Ref<Engine::GameObject>>> allGears_;  // by the address of their template
  bool updateOutline_ = false;
};

}  // namespace Game
