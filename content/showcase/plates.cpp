/*
 * Hangs a name plate below the HUD's "Plates" area and lets a component move it with its figure.
 * AddPlate sets the texts and the health bar once; after that only the position changes.
 */
#include "content/showcase/plates.h"

#include "content/theme/hud_pieces.h"
#include "engine/base/text.h"
#include "engine/render/cameras/camera.h"

namespace Game::Showcase {
namespace {

class StaysOverFigure final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Figure;
  float Height = 0;

 private:
  // The check comes first because Figure is dereferenced below. Without a main camera the plate
  // stays where it was.
  void OnLateFrame() override {
    if (!Figure) return Engine::Destroy(Object());
    if (const Engine::Camera* camera = Engine::Camera::Main()) {
      const Engine::Vector2 point(camera->WorldToScreen(Figure->Transform.Position() + Engine::up * Height));
      Object().Transform.SetPosition({point, 0});
    }
  }
};

}  // namespace

void AddPlate(Engine::GameObject& hud, Engine::GameObject& figure, float height, std::string_view nameKey, int level,
              float health) {
  const Theme::NamePlate plate(Theme::Piece(*hud.FindChild("Plates")), Theme::Tone::Bad);
  plate.Name.Translates(nameKey);
  plate.Level.Says(Engine::ToText(level));
  plate.Health.Filled(health);
  auto& follower = plate.Object().Add<StaysOverFigure>();
  follower.Figure = figure;
  follower.Height = height;
}

}  // namespace Game::Showcase
