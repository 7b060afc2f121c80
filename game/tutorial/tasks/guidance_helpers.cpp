// The dot over an object of the world, and the arrow at the player's feet that leads there.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"
#include "game/tutorial/arrow_guidance.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game {
namespace {

using GuidedObject = Engine::GraphParameter<Engine::Ref<Engine::GameObject>>;

// It ends at once; the arrow follows when it is loaded.
class PlayArrowGuidance : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<PlayArrowGuidance>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&PlayArrowGuidance::vfxName>("vfxName")
        .Field<&PlayArrowGuidance::target>("target")
        .Field<&PlayArrowGuidance::player>("player")
        .Field<&PlayArrowGuidance::offsetX>("offsetX")
        .Field<&PlayArrowGuidance::offsetY>("offsetY")
        .Field<&PlayArrowGuidance::offsetZ>("offsetZ")
        .Field<&PlayArrowGuidance::vfxObjectSpawned>("vfxObjectSpawned");
  }

 protected:
  void OnExecute() override {
    // The load runs on by itself, so the graph does not wait for it. With no target, player or
    // name, nothing is loaded and vfxObjectSpawned keeps its value.
    if (target.Get() && player.Get() && !vfxName.Get().empty()) MoreAsync::FireAndForgetTask(SpawnArrow());
    EndAction();
  }
  Engine::Vector3 Offset() const { return {offsetX, offsetY, offsetZ}; }

  GuidedObject target;
  float offsetX = 0, offsetY = 0.2f, offsetZ = 0;

 private:
  Engine::Task<> SpawnArrow() {
    const auto look = co_await AssetLoader::GetAsync<Engine::Template>(vfxName.Get());
    // The player is read again after the load, because the variable or the object may have changed
    // in the meantime.
    const auto carrier = player.Get();
    if (!look || !carrier) co_return;
    const Engine::Transform& feet = carrier->Transform;
    // The arrow becomes a child of the player and so moves along. With feet at (3, 1, 5) and the
    // default offset it is created at (3, 1.2, 5).
    Engine::GameObject& arrow = Engine::Instantiate(*look, feet.Position() + Offset(), feet.Rotation(), carrier.Get());
    // An effect without an ArrowGuidance component is still spawned and handed to the graph; it
    // just gets no target.
    if (auto* guidance = arrow.Get<ArrowGuidance>()) guidance->currTarget = target.Get();
    // Gives the graph the object that a StopArrowGuidance node needs to remove it.
    vfxObjectSpawned.Set(arrow);
  }

  Engine::GraphParameter<std::string> vfxName = "ArrowGuidancePlayer";
  GuidedObject player, vfxObjectSpawned;
};

// Marks the target with a dot and, if showArrow is set, also does the work of the base. Both use
// the same offset.
class Play3DDotscs final : public PlayArrowGuidance {
 public:
  // Replaces the base's default of 0.2, so the dot is not raised unless the graph asks for it. An
  // arrow shown along with it starts from 0 as well.
  Play3DDotscs() { offsetY = 0; }

  static void Describe(Engine::ClassDescription<Play3DDotscs>& about) {
    about.Base<PlayArrowGuidance>().Field<&Play3DDotscs::showArrow>("showArrow");
  }

 private:
  void OnExecute() override {
    if (auto* presenter = FindTutorial()) {
      presenter->HighlightGameObject(target.Get().Get(), Offset(), HighlightType::dot);
    }
    // The base ends the action itself, so each branch ends it exactly once.
    showArrow ? PlayArrowGuidance::OnExecute() : EndAction();
  }

  bool showArrow = false;
};

class StopArrowGuidance : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<StopArrowGuidance>& about) {
    about.Base<Engine::ActionTask>().Field<&StopArrowGuidance::vfxObject>("vfxObject");
  }

 protected:
  void OnExecute() override {
    // An empty variable is no error: the node just ends.
    if (const auto arrow = vfxObject.Get()) Engine::Destroy(*arrow);
    EndAction();
  }

 private:
  GuidedObject vfxObject;
};

class Stop3DDots final : public StopArrowGuidance {
 public:
  static void Describe(Engine::ClassDescription<Stop3DDots>& about) {
    about.Base<StopArrowGuidance>().Field<&Stop3DDots::target>("target");
  }

 private:
  void OnExecute() override {
    // Done before the base's part, because that ends the action.
    if (auto* presenter = FindTutorial()) presenter->RemoveHighlightGameObject();
    StopArrowGuidance::OnExecute();
  }

  GuidedObject target;  // there is only one dot, wherever it is
};

const Engine::Described<PlayArrowGuidance> playArrowGuidanceClass("Game.PlayArrowGuidance");
const Engine::Described<Play3DDotscs> play3DDotsClass("Game.Play3DDotscs");
const Engine::Described<StopArrowGuidance> stopArrowGuidanceClass("Game.StopArrowGuidance");
const Engine::Described<Stop3DDots> stop3DDotsClass("Game.Stop3DDots");

}  // namespace
}  // namespace Game
