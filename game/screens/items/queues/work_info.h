// What the panels share that describe a piece of work in a queue menu.
#pragma once

#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/screens/items/queues/queue_menu.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/buttons/button_with_time.h"

namespace Engine {
class Animator;
}

namespace Game {

// One thing that can be ordered: its cost, its time, the button, and what stands in its way.
struct WorkOffer {
  Engine::Ref<CraftingContainer> currencyContainer;
  Engine::Ref<ButtonWithTime> button;
  Engine::Ref<Engine::GameObject> messageContainer;
  Engine::Ref<Engine::TextLabel> warningTxt;

  void ShowCost(const ResourceList& cost, double seconds) const;  // of no time it says nothing
  void ShowState(bool isPossible, std::string warning = {}) const;
};

// Why that building takes no more work, or none that needs such a level; else nothing.
std::string WhatStopsWork(const QueueMenu& menu, const HomebaseItemInstance& building, int neededLevel,
                          const char* tooLowKey);
void TrackItemWork(const char* transactor, const UsableItemInstance& item, const ResourceList& cost);

// The head of a panel about one of the player's items.
class ItemInfoContainer : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> MainContent, EmptyContent;
  Engine::Ref<Engine::TextLabel> titleTxt, levelTxt, RarityText;
  Engine::Ref<Engine::Image> RarityIco, RarityIcoBg, HeaderDivider;
  Engine::Ref<Engine::Animator> myAnimator;  // may be none
  Engine::Event<Rarity> RarityChanged;

  bool IsEmpty() const { return EmptyContent->IsActiveSelf(); }
  void SetIsEmpty(bool isEmpty);  // either way it forgets its item

 protected:
  void ShowHead(Item item, const std::string& classIcon);
  // Answers false, and offers to buy what is missing, unless the player has it all. The purchase is followed by a
  // retry.
  bool CanPay(const ResourceList& cost, std::function<void()> retry);

  Item usableItemInstance;
};

}  // namespace Game
