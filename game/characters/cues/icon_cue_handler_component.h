#pragma once

#include "game/characters/cues/entity_cue_handler_component.h"
#include "game/characters/hud_contracts.h"

namespace Game {

struct IconCueHandler {
  std::string GameplayTag;  // with all tags below it
  std::string Icon;
};

// Shows cues as status icons: those of the main character in the HUD, all others on their plates.
class IconCueHandlerComponent : public EntityCueHandlerComponent {
 public:
  std::vector<IconCueHandler> IconCues;  // read when it is created

  Engine::Event<IconCueHandlerComponent&, const PlayerStatusEventArgs&> AddOrUpdateStatusEffectPlayer;
  Engine::Event<IconCueHandlerComponent&, const PlayerStatusEventArgs&> RemoveStatusEffectPlayer;

  void OnTagApplied(const Tag& tag, float elapsed, float duration) override;
  void OnTagUpdated(const Tag& tag, float elapsed, float duration) override;
  void OnTagRemoved(const Tag& tag) override;

 private:
  struct TaggedIcon {
    Tag tag;
    std::string icon;
  };

  void OnCreated() override;
  CharacterComponent* Character() const;
  void RemoveIcon(const std::string& icon);

  std::vector<TaggedIcon> runtimeIconCues_;
  std::vector<TaggedIcon> iconsActive_;  // with the tags that were applied
};

}  // namespace Game
