/*
 * Plays script lines against a small screen with one button and checks what reaches the game. Run
 * gives each set of lines to a new App::Script and answers the error, if any. InputWitness notes
 * the mouse and the keys as the game sees them. Scripts count y from the top of the 720 pixels and
 * the game from the bottom, so the button's middle is 200,570 in a script and 200,150 in Seen.
 */
#include "app/script/script.h"

#include <sstream>

#include "engine/base/text.h"
#include "engine/reflect/commands.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;

namespace {

// Notes what reaches the game.
struct InputWitness : Component {
  void OnFrame() override {
    const ButtonState mouse = Input::Mouse();
    if (mouse.WasPressed || mouse.WasReleased) {
      Seen += Format("{0} {1:0},{2:0}; ", mouse.WasPressed ? "down" : "up", Input::MousePosition().x,
                     Input::MousePosition().y);
    }
    if (Input::Wheel().y != 0) Seen += Format("wheel {0}; ", Input::Wheel().y);
    // Adds 1 for a frame in which the mouse or both keys together are held. One key of the two
    // doesn't count.
    FramesHeld += mouse.IsHeld || (Input::Key(KeyCode::W).IsHeld && Input::Key(KeyCode::LeftShift).IsHeld);
  }
  std::string Seen;
  int FramesHeld = 0;
};

void AddObjects(std::string name, int count) {
  while (count-- > 0) Scenes::Active().Add(name);
}
const CommandList scriptTestCommands([]() -> std::span<const Command> {
  // Static because the span owns nothing: the commands must outlive the call.
  static const Command commands[] = {CommandFor<&AddObjects>("AddObjects", "for tests", {{"name"}, {"count"}})};
  return commands;
});

class ScriptTest : public UiFixture {
 protected:
  ScriptTest() {
    GameObject& words = play.Object().AddChild("Words");
    // The label fills the whole button, so a tap on its text is a tap on the button.
    auto& label = words.Add<TextLabel>();
    label.SetText("SET OUT");
    label.Rectangle().SetAnchors({0, 0}, {1, 1});
    label.Rectangle().SetOffsets({0, 0}, {0, 0});
    play.Clicked.Subscribe(play, [this] { ++clicks; });
    Frames();
  }

  // Answers the error, if there is one.
  std::string Run(std::string_view lines) {
    // A new script for each call, so the numbers of lines in errors begin at 1 again.
    App::Script script([] { Frames(); }, output);
    try {
      for (const std::string_view line : Split(lines, '\n')) script.Play(line);
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  }

  Button& play = AddBox(root, "Play", {{100, 100}, {300, 200}}).Add<Button>();
  InputWitness& witness = Scenes::Active().Add("Witness").Add<InputWitness>();
  std::ostringstream output;
  int clicks = 0;
};

TEST_F(ScriptTest, TapsByNameTextOrPointWithTheMouseOrAFinger) {
  EXPECT_EQ(Run("tap Play\ntap \"Set out\"\ntap 200,570\ntap 200,150\nuse finger\ntap Play"), "");
  // Of the five taps the one at 200,150 misses: counted from the top, it lies far above the
  // button. That is no error, it just isn't a click.
  EXPECT_EQ(clicks, 4);
  EXPECT_EQ(Input::Platform(), PlatformKind::TouchScreen);
}

TEST_F(ScriptTest, FailsWhereAPlayerWould) {
  GameObject& cover = AddBox(root, "Veil", {{0, 0}, {1280, 720}});
  EXPECT_EQ(Run("# first\n\ntap Play"), "Line 3 (tap Play): It is covered by Veil.");
  cover.SetActive(false);
  play.SetInteractable(false);
  EXPECT_EQ(Run("list\ntap Play"), "Line 2 (tap Play): Play is switched off, or is no control.");
  EXPECT_TRUE(
      output.str().starts_with("control Play \"SET OUT\" at 200,570 (switched off)\ntext Words \"SET OUT\" at "))
      << output.str();
  play.Object().SetActive(false);
  EXPECT_EQ(Run("tap Play"), "Line 1 (tap Play): Play can't be seen.");
  // No failed tap has touched the mouse.
  EXPECT_EQ(witness.Seen, "");
}

TEST_F(ScriptTest, SaysWhatIsWrongWithALine) {
  for (const auto& [line, error] : {std::pair("jump", "no such step"),
                                    {"hold Play", "written so: hold TARGET SECONDS"},
                                    {"wait soon", "no number of seconds"},
                                    {"tap \"Set out", "never closed"},
                                    {"tap 2000,10", "can't be seen"},
                                    {"key W+Any", "no key Any"},
                                    {"type Ivo", "tap one first"},
                                    {"run Fly", "no command Fly"},
                                    {"run AddObjects Crate many", "so: AddObjects <name> <count>"}}) {
    EXPECT_NE(Run(line).find(error), std::string::npos) << Run(line);
  }
}

TEST_F(ScriptTest, WaitsUntilSomethingIsGoneOrShowsButNotForEver) {
  Destroy(play.Object(), 0.5);
  // The button still shows at first, so the first wait ends at once and the second lasts until the
  // button goes at 0.5 s.
  EXPECT_EQ(Run("wait for Play\nwait while \"Set out\""), "");
  EXPECT_NEAR(Time::Now(), 0.5, 0.06);
  EXPECT_EQ(Run("wait for Play 1"), "Line 1 (wait for Play 1): After 1 s it doesn't show.");
}

TEST_F(ScriptTest, HoldsDragsAndTurnsTheWheel) {
  EXPECT_EQ(Run("hold Play 1\nkey w+LeftShift 0.5"), "");
  // At 60 frames a second, 1 s and 0.5 s are 60 and 30 frames, and each hold covers one more.
  EXPECT_EQ(witness.FramesHeld, 61 + 31);
  witness.Seen.clear();
  EXPECT_EQ(Run("drag Play +10,-80 0.2\ndrag 600,20 Play\nwheel 640,360 -2"), "");
  // From the middle at 200,150, the step +10,-80 goes right and up, which for the game is 210,230.
  // The point 600,20 is 720 - 20 = 700 from below.
  EXPECT_EQ(witness.Seen, "down 200,150; up 210,230; down 600,700; up 200,150; wheel -2; ");
}

TEST_F(ScriptTest, TypesIntoAFieldAndRunsCommands) {
  auto& field = AddBox(root, "Name", {{400, 400}, {800, 450}}).Add<InputField>();
  EXPECT_EQ(Run("tap Name\ntype Old Tobbs\nkey Backspace\nrun addobjects \"Iron crate\" 1"), "");
  // Backspace has taken the last letter. The command is found although it is written in small
  // letters, and the quotes keep the space in its argument.
  EXPECT_EQ(field.Text(), "Old Tobb");
  EXPECT_NE(Scenes::FindObject("Iron crate"), nullptr);
}

TEST_F(ScriptTest, TapsTheObjectOfTheWorldThatCanBeReached) {
  GameObject& eye = Scenes::Active().Add("Eye");
  eye.Tag = "MainCamera";
  const auto& camera = eye.Add<Camera>();
  // One crate lies 5 behind the camera, one in front of it but under the button, and one free near
  // the corner. The tap has to pass over the first two.
  for (const Vector3 point : {Vector3(640, 360, -5), Vector3(200, 150, 5), Vector3(1200, 700, 5)}) {
    Scenes::Active().Add("Crate").Transform.SetPosition(camera.ScreenToWorld(point));
  }
  EXPECT_EQ(Run("tap object:Crate"), "");
  EXPECT_EQ(witness.Seen, "down 1200,700; up 1200,700; ") << "one is behind the camera, one under the button";
  EXPECT_NE(Run("tap object:Barrel"), "");
}

}  // namespace
