#include "content/props/looks/looks.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/items/inventories/inventory.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game::Props {

// A pack for who has lost something. The real one takes all that out of the profile, so it only stands there once he is
// at it: who turns back, or whose game ends on the way, has lost no more than before. On each device it is another.
class LostProperty final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Look;

 private:
  void OnStarted() override {
    if (!FindProfile() || Profile().Inventories.lostInventory->IsEmpty()) Object().SetActive(false);
  }
  void OnFrame() override {
    constexpr float reach = 3;
    const CharacterComponent* player = FindMainCharacter();
    if (!player || player->IsDead()) return;
    if (distance(player->Position(), Object().Transform.Position()) > reach) return;
    SetEnabled(false);
    Look->SetActive(false);
    Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Containers/LostBackpack"), &Object());
  }
};

static const Engine::Template lostPropertyTemplate("Containers/LostProperty", [](Engine::GameObject& root) {
  auto& property = root.Add<LostProperty>();
  property.Look = root.AddChild("Look");
  AddLook(*property.Look, "Backpack");
});

}  // namespace Game::Props
