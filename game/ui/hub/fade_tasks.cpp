// How behaviour graphs darken the screen of an action level, and clear it again.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/loading/scene_parts.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

GAME_ENUM(TypeFade, fadeIn, fadeOut)

// Doesn't wait for the fade.
class FadeScreen final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<FadeScreen>& about) {
    // The described names are strings of their own, so renaming a member leaves them as they are.
    about.Base<Engine::ActionTask>()
        .Field<&FadeScreen::gameManager_>("gameManager")
        .Field<&FadeScreen::fadeType_>("fadeType")
        .Field<&FadeScreen::timeFade_>("timeFade");
  }

 private:
  void OnExecute() override {
    const Engine::Ref<ILevelController> level = gameManager_.Get();
    // Anything but fadeOut plays the fade in, so a task left at its defaults fades in with a time
    // of 0.5.
    fadeType_ == TypeFade::fadeOut ? level->PlayScreenFadeOut(timeFade_) : level->PlayScreenFadeIn(timeFade_);
    // The task is over as soon as the fade has begun: a graph that needs the end of it has to wait
    // for timeFade itself.
    EndAction();
  }

  Engine::GraphParameter<Engine::Ref<ILevelController>> gameManager_;
  TypeFade fadeType_ = TypeFade::fadeIn;
  float timeFade_ = 0.5f;
};

class IsFadePossible final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsFadePossible>& about) { about.Base<Engine::ConditionTask>(); }

 private:
  // Both are looked up anew at each check. The controller is searched for in the scenes, not taken
  // from a parameter as in FadeScreen.
  bool OnCheck() override { return Engine::Scenes::FindFirst<ILevelController>() && FindHub(); }
};

static const Engine::Described<FadeScreen> fadeScreenClass("Game.FadeScreen");
static const Engine::Described<IsFadePossible> isFadePossibleClass("Game.IsFadePossible");

}  // namespace Game
