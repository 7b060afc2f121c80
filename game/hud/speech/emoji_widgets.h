#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/subscriptions.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "game/hud/speech/emoji_manager.h"

namespace Game {

// On the action HUD: puts the emojis of all characters on their plates.
class EmojiUIManager final : public Engine::Component {
 public:
  void Destroy() { listeners_.End(); }

 private:
  void OnCreated() override;
  void OnTargetRegistered(ITargetable& target);
  void OnTargetUnregistered(ITargetable& target);
  void TriggerEmoji(CharacterComponent& character, const EmojiEventArgs& emoji);
  void RemoveEmoji(CharacterComponent& character);

  Engine::Subscriptions listeners_;
};

class EmojiListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> icon;
  Engine::Event<EmojiItem> OnClick;

  void UpdateFromData(EmojiItem item);
  EmojiType Type() const { return itemInstance_ ? itemInstance_->Type : EmojiType::None; }
  void OnItemClicked() const;
  void Destroy() { itemInstance_.reset(); }

 private:
  std::optional<EmojiItem> itemInstance_;
};

// The emojis that the player can pick from. It fills itself whenever it is shown, and hides after a pick.
class EmojiList final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> content;
  std::shared_ptr<const Engine::Template> emojiItemPrefab;

 private:
  void OnEnabled() override;
  void OnEmojiClicked(EmojiItem item);

  Engine::Ref<CharacterComponent> character_;
};

// An emoji that stands by itself beside a character's head. Its own image and its icon are off until it has its place.
class Emoji final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> icon;
  Engine::Ref<CharacterComponent> Character;
  EmojiType Type = EmojiType::None;

  void Setup();
  void Show();
  void Destroy() const { Engine::Destroy(Object()); }

 private:
  void OnFrame() override;

  Engine::Ref<Engine::GameObject> uiPlacement_;
  bool isVisible_ = false;
};

}  // namespace Game
