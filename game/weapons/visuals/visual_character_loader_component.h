#pragma once

#include "engine/scene/game_object.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Engine {
class Animator;
class MeshRenderer;
class Template;
}  // namespace Engine

namespace Game {

class AnimatorEvent;

// Gives a character its look: a template of its own, with skeleton, animator and anchors, placed below the character.
class VisualCharacterLoaderComponent : public Engine::Component {
 public:
  std::string prefabName;
  float rigScale = 1;
  Engine::Vector3 visualOffset{0, 0, 0};               // along the axes of the world
  std::shared_ptr<const Engine::Template> Flashlight;  // is fitted to the head, when there is one

  // None until a load has succeeded
  Engine::Ref<Engine::GameObject> Visual;
  Engine::Ref<Engine::Animator> Animator;
  Engine::Ref<AnimatorEvent> AnimatorEvents;
  Engine::Ref<VisualAnchorsComponent> Anchors;
  std::vector<Engine::Ref<Engine::MeshRenderer>> Meshes;  // the plain ones, not those that follow bones
  Engine::Event<> CharacterVisualLoaded;

  // In place of the one before. While a load runs, it does nothing.
  Engine::Task<> CreateVisualCharacter();

  // Of the Meshes
  bool IsHidden() const { return isHidden_; }
  void Hide();
  void Show();

 private:
  void RemoveVisual();
  void PlaceVisual(const Engine::Template& look);
  void FitFlashlight();
  void SetHidden(bool hidden);

  Engine::Ref<Engine::GameObject> flashlight_;
  bool isHidden_ = false;
  bool loadingVisual_ = false;
};

}  // namespace Game
