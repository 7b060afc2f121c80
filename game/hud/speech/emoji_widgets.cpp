/*
 * Brings emojis onto the screen in three ways. EmojiUIManager listens to the characters in the
 * target registry and shows or hides emojis on their plates. EmojiList builds an entry for each
 * available emoji, and a click on one goes from the entry's event to the main character. Emoji
 * stands alone and follows a placement point, after Setup has given it picture and point.
 */
#include "game/hud/speech/emoji_widgets.h"

#include "engine/render/cameras/camera.h"
#include "game/characters/character/main_character.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"
#include "game/hud/plates/player_info.h"
#include "game/ui/look/image_util.h"

namespace Game {

void EmojiUIManager::OnCreated() {
  TargetableManagerComponent* registry = FindTargetables();
  if (!registry) return;
  // The registry's events tell only of later arrivals, so those already there are taken up first.
  for (ITargetable* target : registry->GetRegisteredTargets()) OnTargetRegistered(*target);
  registry->TargetRegistered.Subscribe<&EmojiUIManager::OnTargetRegistered>(*this, listeners_);
  registry->TargetUnregistered.Subscribe<&EmojiUIManager::OnTargetUnregistered>(*this, listeners_);
}

void EmojiUIManager::OnTargetRegistered(ITargetable& target) {
  OnTargetUnregistered(target);
  if (auto* character = target.Object().Get<CharacterComponent>()) {
    character->TriggerEmoji.Subscribe<&EmojiUIManager::TriggerEmoji>(*this, listeners_);
  }
}

void EmojiUIManager::OnTargetUnregistered(ITargetable& target) {
  if (auto* character = target.Object().Get<CharacterComponent>()) {
    character->TriggerEmoji.Unsubscribe<&EmojiUIManager::TriggerEmoji>(*this);
  }
}

void EmojiUIManager::TriggerEmoji(CharacterComponent& character, const EmojiEventArgs& emoji) {
  if (emoji.Type == EmojiType::None) return;
  if (PlayerInfo* plate = PlayerInfo::Of(character)) plate->ShowEmoji(emoji.Type);
  // Removing the listener before adding it leaves just one after two emojis in a row. RemoveEmoji
  // takes it off again, so it exists only while an emoji is up.
  character.RemoveEmoji.Unsubscribe<&EmojiUIManager::RemoveEmoji>(*this);
  character.RemoveEmoji.Subscribe<&EmojiUIManager::RemoveEmoji>(*this);
}

void EmojiUIManager::RemoveEmoji(CharacterComponent& character) {
  character.RemoveEmoji.Unsubscribe<&EmojiUIManager::RemoveEmoji>(*this);
  if (PlayerInfo* plate = PlayerInfo::Of(character)) plate->HideEmoji();
}

void EmojiListItem::UpdateFromData(EmojiItem item) {
  Object().Name = "Emoji" + ToText(item.Type);
  if (!item.Image.empty()) ImageUtil::Show(icon, item.Image);
  // The move comes last because name and icon are still read from item above.
  itemInstance_ = std::move(item);
}

void EmojiListItem::OnItemClicked() const {
  if (itemInstance_) OnClick.Raise(*itemInstance_);
}

// Builds the list anew each time. The old entries must go at once, since the loop runs until
// content has no children.
void EmojiList::OnEnabled() {
  while (!content->Children().empty()) Engine::DestroyNow(*content->Children().back());
  character_ = FindMainCharacter();
  if (!character_ || !character_->Object().Get<EmojiManager>()) return;
  for (EmojiItem& emoji : EmojiManager::GetAvailableEmojis()) {
    auto& entry = *Engine::Instantiate(*emojiItemPrefab, content.Get()).Get<EmojiListItem>();
    entry.UpdateFromData(std::move(emoji));
    entry.OnClick.Subscribe<&EmojiList::OnEmojiClicked>(*this);
  }
}

void EmojiList::OnEmojiClicked(EmojiItem item) {
  if (character_) item.Select(*character_);
  // Hiding the list is also what makes OnEnabled fill it afresh next time.
  Object().SetActive(false);
}

void Emoji::Setup() {
  const std::string iconPath = MetaData().Presentation.GetEmojiImage(Type);
  // Returning here leaves uiPlacement_ unset on a first Setup, and OnFrame then never shows the
  // emoji.
  if (!icon || iconPath.empty()) return;
  ImageUtil::Show(icon, iconPath);
  if (Character) uiPlacement_ = Character->uiPlacement;
}

void Emoji::OnFrame() {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!uiPlacement_ || !camera) return;
  const Engine::Vector3 head = camera->WorldToScreen(uiPlacement_->Transform.Position());
  // Stands a little beside the head: a screen point of 300, 500 gives 340, 490. Show follows only
  // after this, so the emoji isn't seen in the wrong place.
  Object().Transform.SetPosition({head.x + 40, head.y - 10, 0});
  if (!isVisible_) Show();
}

void Emoji::Show() {
  isVisible_ = true;
  if (auto* ground = Object().Get<Engine::Image>()) ground->SetEnabled(true);
  icon->SetEnabled(true);
}

}  // namespace Game
