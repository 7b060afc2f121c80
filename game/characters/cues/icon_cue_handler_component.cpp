/*
 * Shows an icon for each gameplay tag that matches a configured cue and takes it away when the tag
 * is removed. The main character's icons go out through events, those of other characters to their
 * player info if they have one. The icons shown are remembered with the tag that brought them, so
 * that a removal finds them again.
 */
#include "game/characters/cues/icon_cue_handler_component.h"

#include "game/characters/character/character_component.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

void IconCueHandlerComponent::OnCreated() {
  for (const IconCueHandler& cue : IconCues) {
    // Tags are requested once here, so a change to IconCues after creation has no effect.
    runtimeIconCues_.push_back({GameplayEffects::GameplayTags::RequestTag(cue.GameplayTag), cue.Icon});
  }
}

void IconCueHandlerComponent::OnTagApplied(const Tag& tag, float elapsed, float duration) {
  for (const TaggedIcon& cue : runtimeIconCues_) {
    // Keeps the applied tag and not the cue's, because OnTagRemoved looks for an equal tag, not a
    // matching one.
    if (tag.Matches(cue.tag)) iconsActive_.push_back({tag, cue.icon});
  }
  // The same path shows a new icon and refreshes one, so applying only adds the record.
  OnTagUpdated(tag, elapsed, duration);
}

void IconCueHandlerComponent::OnTagUpdated(const Tag& tag, float elapsed, float duration) {
  const CharacterComponent* character = Character();
  if (!character) return;
  for (const TaggedIcon& cue : runtimeIconCues_) {
    if (!tag.Matches(cue.tag)) continue;
    if (character->IsMainCharacter()) {
      AddOrUpdateStatusEffectPlayer.Raise(*this, {cue.icon, elapsed, duration});
    } else if (character->playerInfo) {
      character->playerInfo->AddOrUpdateStatusEffect(cue.icon, elapsed, duration);
    }
  }
}

void IconCueHandlerComponent::OnTagRemoved(const Tag& tag) {
  // The copy still holds the icons after the list has been emptied of this tag. A tag applied
  // twice has two records, and both go at once.
  const std::vector<TaggedIcon> before = iconsActive_;
  std::erase_if(iconsActive_, [&](const TaggedIcon& active) { return active.tag == tag; });
  for (const TaggedIcon& active : before) {
    if (active.tag == tag) RemoveIcon(active.icon);
  }
}

void IconCueHandlerComponent::RemoveIcon(const std::string& icon) {
  const CharacterComponent* character = Character();
  // The records are gone by now even if no character is there to be told.
  if (!character) return;
  if (character->IsMainCharacter()) {
    RemoveStatusEffectPlayer.Raise(*this, {.Icon = icon});
  } else if (character->playerInfo) {
    character->playerInfo->RemoveStatusEFfect(icon);
  }
}

CharacterComponent* IconCueHandlerComponent::Character() const {
  // Looks at the direct parent only, so the handler has to lie right below the character's object.
  return Object().Parent() ? Object().Parent()->Get<CharacterComponent>() : nullptr;
}

}  // namespace Game
