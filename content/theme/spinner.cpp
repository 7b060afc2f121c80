/*
 * Builds a waiting sign: a round disc with a fire symbol, and around it an arc of 0.3 of a ring,
 * which is 108 degrees. Only the arc carries the component that turns it.
 */
#include "content/theme/piece.h"
#include "engine/scene/frame_loop.h"

namespace Game::Theme {
namespace {

// Lets an arc run around its ring.
class Spinning final : public Engine::Component {
  // The angle comes from the clock and is not added up, so a skipped frame loses nothing. Five
  // radians a second make a turn in about 1.26 seconds.
  void OnFrame() override {
    constexpr float radiansASecond = -5;
    const auto angle = static_cast<float>(Engine::Time::UnscaledNow() * radiansASecond);
    Object().Transform.SetLocalRotation(glm::angleAxis(angle, Engine::Vector3{0, 0, 1}));
  }
};

}  // namespace

Piece Piece::Spinner(float size) const {
  const Piece hearth = Area("Ring").Size(size);
  if (size >= Measure::portrait) hearth.Decoration(GlowSprite(Tone::Accent), "Glow");  // too wide for a panel
  hearth.Decoration(SpriteOf(Surface::RoundButton));
  hearth.Ring(Tone::Accent).Filled(0.3f).Object().Add<Spinning>();
  hearth.Icon(Symbol::Fire, std::round(size * 0.56f)).Toned(Tone::Accent).CentreOn(Engine::Anchor::centre);
  return hearth;
}

}  // namespace Game::Theme
