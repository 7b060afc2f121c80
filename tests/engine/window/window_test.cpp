/*
 * Pushes SDL events into the queue of a real window and checks what the engine makes of them.
 * RunFrameAfter carries an event the whole way: into the queue, through TakeEvents into the input
 * and screen state, and then through one frame, in which components hear of it. The window is made
 * anew for each test, and the last test destroys it early to see the graphics device close with
 * it.
 */
#include "engine/window/window.h"

#include <SDL2/SDL.h>

#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/gpu/gpu.h"
#include "engine/input/clipboard.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

using namespace Engine;

namespace {

// A real window that nobody sees, told what the system would tell it.
class WindowTest : public testing::Test {
 protected:
  WindowTest() {
    // SDL reads the variable while the window is being set up, so it must be set before and can go
    // right after.
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    window.emplace("Test", PixelSize{320, 200});
    unsetenv("SDL_VIDEODRIVER");
  }

  void RunFrameAfter(SDL_Event event) {
    SDL_PushEvent(&event);
    window->TakeEvents();
    FrameLoop::Step(0.02);
  }
  static SDL_Event OfWindow(SDL_WindowEventID what) {
    SDL_Event event{SDL_WINDOWEVENT};
    event.window.event = what;
    return event;
  }
  // SDL names a key twice, by its place on the keyboard and by what it means in the user's layout;
  // the two may differ.
  static SDL_Event OfKey(SDL_Scancode place, SDL_Keycode meaning, SDL_Keymod modifiers = KMOD_NONE) {
    SDL_Event event{SDL_KEYDOWN};
    event.key.state = SDL_PRESSED;
    event.key.keysym = {place, meaning, static_cast<Uint16>(modifiers), 0};
    return event;
  }

  // Optional, so that it can be made between the two changes to the environment and destroyed by a
  // test.
  std::optional<Window> window;
};

TEST_F(WindowTest, FeedsTheMouseFromTheLowerLeftAndKeysByTheirPlace) {
  EXPECT_EQ(Screen::Size(), Vector2(320, 200));
  SDL_Event click{SDL_MOUSEBUTTONDOWN};
  click.button = {SDL_MOUSEBUTTONDOWN, 0, 0, 0, SDL_BUTTON_RIGHT, SDL_PRESSED, 1, 0, 30, 9};
  RunFrameAfter(click);
  EXPECT_TRUE(Input::Mouse(MouseButton::Secondary).WasPressed);
  // SDL counts rows from the top, the engine from the bottom: 200 - 1 - 9 = 190.
  EXPECT_EQ(Input::MousePosition(), Vector2(30, 190));

  RunFrameAfter(OfKey(SDL_SCANCODE_Q, SDLK_a, KMOD_LCTRL));  // on a French keyboard
  EXPECT_TRUE(Input::Key(KeyCode::Q).IsHeld);
  ASSERT_EQ(Input::Keystrokes().size(), 1u);
  EXPECT_TRUE(Input::Keystrokes()[0].Key == KeyCode::A && Input::Keystrokes()[0].WithControl);

  // No release was sent for the key or the button, so losing the focus has to let go of both.
  RunFrameAfter(OfWindow(SDL_WINDOWEVENT_FOCUS_LOST));
  EXPECT_FALSE(Input::Key(KeyCode::Q).IsHeld || Input::Mouse(MouseButton::Secondary).IsHeld);
}

TEST_F(WindowTest, FillsTheScreenPausesAndCloses) {
  RunFrameAfter(OfKey(SDL_SCANCODE_RETURN, SDLK_RETURN, KMOD_LALT));
  // Alt and Return switch to the full screen and are kept from the game.
  EXPECT_FALSE(Input::Key(KeyCode::Return).IsHeld);
  // The change of size arrives as an event of its own, so the queue is emptied once more before
  // the width is read.
  window->TakeEvents();
  EXPECT_GT(Screen::Width(), 320);
  window->Show();

  struct Saver : Component {
    void OnPaused(bool paused) override { pauses.push_back(paused); }
    std::vector<bool> pauses;
  };
  const auto& saver = Scenes::Active().Add("Saver").Add<Saver>();
  RunFrameAfter(OfWindow(SDL_WINDOWEVENT_MINIMIZED));
  EXPECT_TRUE(window->IsMinimised());
  RunFrameAfter(OfWindow(SDL_WINDOWEVENT_RESTORED));
  EXPECT_EQ(saver.pauses, (std::vector{true, false}));
  EXPECT_FALSE(window->IsMinimised() || window->IsClosed());
  RunFrameAfter({SDL_QUIT});
  EXPECT_TRUE(window->IsClosed());

  // Set through SDL and not through the engine, to show that the engine asks the system.
  SDL_SetClipboardText("from outside");
  EXPECT_EQ(Clipboard::Text(), "from outside");
  window.reset();
  EXPECT_FALSE(Gpu::IsOpen());
}

}  // namespace
