#pragma once

#include <memory>
#include <vector>

#include "game/core/owned_things.h"
#include "game/screens/map/encounter_sections.h"

namespace Engine {
class CanvasGroup;
}

namespace Game {

class CurrencyButton;
class CurrencyListItem;
class FakePlayerInstance;
class MapExploreMenu;
class RemotePicture;
class TabItem;
class TabsBase;
enum class ResponseStatus : int32_t;

// The body of the explore menu: what the encounter is, what it asks for, and why it can't be entered.
class EncounterPanel final : public Engine::Component {
 public:
  EncounterHeading Heading;  // here the stripe tells the rarity
  Engine::Ref<RemotePicture> BiomeImage, EnnemyImage;
  Engine::Ref<Engine::TextLabel> RarityTxt, RaidTxt;
  Engine::Ref<RemainingTimeUI> TimeLeftUI;
  Engine::Ref<RecommendedClasses> Classes;
  Engine::Ref<BossProgress> Progress;
  Engine::Ref<PotentialLoots> Loots;
  std::vector<Engine::Ref<Engine::CanvasGroup>> AnimatedContent;  // revealed in this order

  // What a live event asks for has a tab of its own.
  Engine::Ref<TabsBase> TabsContainer;
  Engine::Ref<Engine::GameObject> DetailsTabContent, RequirementTabContent, TabWarningIcon;
  Engine::Ref<Engine::GameObject> RequiredItemsList;
  Engine::Ref<Engine::TextLabel> RequiredItemsTitleTxt;
  std::shared_ptr<const Engine::Template> RequiredItemsPrefab;

  Engine::Ref<CurrencyListItem> Cost;
  Engine::Ref<Engine::GameObject> WarningWater, WarningRequirement, WarningOutOfRange, WarningRegion;
  Engine::Ref<CurrencyButton> explore_btn, outpost_btn;
  Engine::Ref<Engine::GameObject> AddFriendButton, AddFriendPlusIcon, RemoveFriendIcon, defaultAlliesPortrait;
  Engine::Ref<Engine::Image> selectedAlliesPortraitImg;

  void Init();  // nothing shows until the set-up
  void SetupEncounterData(Encounter encounterInstance, MapExploreMenu& parentMenu);

  void ExploreButton_OnClick();
  void OutpostButton_OnClick() { ExploreButton_OnClick(); }
  void MovePlayerButton_OnClick();
  void InviteAlliesButton_OnClick();

  void AddPlayerToSelectedSlot(std::shared_ptr<FakePlayerInstance> fakePlayerInstance);
  void RemovePlayerFromSelectedSlot() { AddPlayerToSelectedSlot(nullptr); }

 private:
  void OnCreated() override;
  void OnTabSelected(TabItem& tab);
  void RefreshOnTimerCompleted();

  void ShowPictures(const LiveEvent* event) const;
  void ShowRarity() const;
  void ShowRaid() const;
  void ShowPotentialLoot() const;
  void ShowTimeLeft(const LiveEvent* event) const;
  bool ShowRequirements(const LiveEvent* event) const;  // whether they are met
  void ShowEnterButtons(bool requirementsAreMet) const;
  void ShowCost(const ResourceList& cost) const;
  void ShowExploreButton(ResponseStatus entry, bool requirementsAreMet) const;
  void Reveal() const;

  Encounter encounter_;
  Engine::Ref<MapExploreMenu> parentMenu_;
};

}  // namespace Game
