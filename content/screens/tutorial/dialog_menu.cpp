#include "game/tutorial/dialog_menu.h"

#include "content/figures/figure.h"
#include "content/kit/studio.h"
#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/ui/animated_properties.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "engine/ui/text/rich_text.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/look/world_label.h"

namespace Game::Theme {
namespace {

using Engine::AnimationClip;
using Engine::Pose;
namespace Anchor = Engine::Anchor;

constexpr Engine::PixelSize speakerSize{400, 440};
constexpr float dialogueWidth = 1120, speechWidth = 760, speechHeight = 150, speechLetters = 22;

// From the hips up, turned towards what they say.
Kit::PictureOfModel SpeakerPicture(const std::string& name) {
  return {"2d/Speakers/" + name,
          [name](Engine::GameObject& stage) { Figures::AddFigure(stage, name); },
          {.From = {0.4f, 0.12f, 1}, .Size = speakerSize, .Frame = Kit::Shot::Cutout{{0, 1.52f, 0}, 1.75f}}};
}
const Kit::PictureOfModel speakerPictures[] = {SpeakerPicture("Tobb"), SpeakerPicture("Maren"), SpeakerPicture("Ivo"),
                                               SpeakerPicture("Runa"), SpeakerPicture("Osk"),   SpeakerPicture("Lio"),
                                               SpeakerPicture("Joss")};

Pose Seen(std::string part, float alpha) {
  return Pose().Set(std::move(part), Engine::UiProperty::groupAlpha, alpha);
}

std::shared_ptr<const Engine::AnimatorController> DialogueMotion() {
  constexpr float entry = 0.3f, nextLine = 0.2f;
  const Pose away = Seen("", 0).Move("Speaker", {-140, 0, 0}).Move("Speech", {0, -60, 0});
  auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Dialogue");
  layer.AddState("DialogMenuAnimationIn", AnimationClip::Once("In", entry)
                                              .Key(0, away)
                                              .Key(entry, Seen("", 1), Engine::Ease::OutQuart)
                                              .Event(entry, "ShowEnterAnimationComplete")
                                              .Event(entry, "OnAnimationInDone"));
  layer.AddState("DialogMenuShowNextMessage", AnimationClip::Once("Next", nextLine)
                                                  .Key(0, Seen("Line", 0))
                                                  .Key(nextLine / 2, Seen("Line", 0.7f).Move("Speaker", {0, -8, 0}))
                                                  .Key(nextLine, Seen("Line", 1))
                                                  .Event(nextLine, "switchMessageAnimationComplete"));
  return controller;
}

static const Engine::ColorInPlace lastNameColor(Engine::Rgb(0xC0BE01), Palette::amber.Top);

void AddSpeech(DialogMenu& menu, const Piece& stage) {
  const Piece speech = stage.Column("Speech").On(Surface::Popup).Width(speechWidth).Height(speechHeight);
  speech.Pin(Anchor::bottomRight, {0, Space::margin}).Padded(32, 30);
  const Piece line = speech.Message().Named("Line").Aligned(Anchor::left).Grow();
  line.Object().Add<Engine::CanvasGroup>();
  menu.MessageText = line;
  Engine::TextStyle style = menu.MessageText->Style();
  style.Size = speechLetters;
  menu.MessageText->SetStyle(style);
  speech.Icon(Symbol::Down, Measure::largeSymbol).Toned(Tone::Accent).Pin(Anchor::bottomRight, {14, 8});

  const Piece plate = speech.Row("Name").On(Surface::Popup).Padded(Space::margin, Space::small);
  plate.Pin(Anchor::topLeft, {Space::margin, -26});
  menu.NpcNameContainer = plate;
  menu.NpcNameText = plate.Heading();
}

const Engine::Template dialogMenu(MenuAddresses::DialogMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<DialogMenu>();
  const Piece screen = Overlay(menu);
  root.Add<Engine::CanvasGroup>();
  root.Add<CoversWorldLabels>();  // one speaks at a time
  static const auto motion = DialogueMotion();
  root.Add<Engine::Animator>().SetController(motion);

  screen.Decoration(Engine::ShapeSprite::Of({{.Bottom = Palette::shade, .Part = {{0, 0}, {1, 0.55f}}}}), "Dusk");
  const Piece stage = screen.SafeArea().Area("Stage").Width(dialogueWidth).Height(speakerSize.Height);
  stage.Pin(Anchor::bottom);
  const Piece speaker = stage.Picture().Named("Speaker").Width(speakerSize.Width).Height(speakerSize.Height);
  menu.NpcImage = speaker.Pin(Anchor::bottomLeft);
  AddSpeech(menu, stage);
  screen.Area("Guard").Cover().Object().Add<Engine::TouchArea>();  // the world takes no taps before the button does
  menu.ClickAnywhere = OnSpaceAndEnter(screen.TapAnywhere("DialogTap"));
});

}  // namespace
}  // namespace Game::Theme
