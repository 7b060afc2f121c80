/*
 * Plays fingers and a mouse on two boxes and writes down, in order, which handlers were called.
 * Watch puts a witness on an object and ties it to the shared story; the events system finds what
 * lies under the pointer and calls the witness, which adds its object's name and a word. The tests
 * then compare the whole story, so a missing, additional or misplaced call shows up. Later tests
 * ask what a ray hits and which controls a script may tap.
 */
#include "engine/ui/canvas/clip.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;

namespace {

using Story = std::vector<std::string>;

// Handles presses, clicks and hovering but not drags, so a drag that starts on it goes to a parent
// that handles them. The story has to be set before the first event, since Note writes through it
// unchecked; Watch does this.
struct TapWitness : Component, IPressHandler, IClickHandler, IHoverHandler {
  void Note(const char* what) { story->push_back(Object().Name + " " + what); }
  void OnPointerDown(const PointerEvent&) override { Note("down"); }
  void OnPointerUp(const PointerEvent&) override { Note("up"); }
  void OnPointerClick(const PointerEvent& event) override {
    Note("click");
    pressed = event.Pressed;
  }
  void OnPointerEnter(const PointerEvent&) override { Note("enter"); }
  void OnPointerExit(const PointerEvent&) override { Note("exit"); }

  Story* story = nullptr;
  // What lay under the finger when it went down, which may be a child of the object that handles
  // the click.
  Ref<GameObject> pressed;
};

struct DragWitness : TapWitness, IDragHandler, IDropHandler {
  void OnBeginDrag(const PointerEvent&) override { Note("begin"); }
  void OnDrag(const PointerEvent&) override { Note("drag"); }
  void OnEndDrag(const PointerEvent&) override { Note("end"); }
  void OnDrop(const PointerEvent&) override { Note("drop"); }
};

struct RefusesLeftHalf : Component, IRaycastFilter {
  bool IsRaycastLocationValid(Vector2 point) const override { return point.x >= 50; }
};

}  // namespace

class UiPointers : public UiFixture {
 protected:
  // The witnesses point to the story, a member that is gone before the base fixture is torn down.
  // Destroying the tree here leaves no witness that could still write to it.
  ~UiPointers() override { DestroyNow(root); }

  template <class Witness>
  Witness& Watch(GameObject& object) {
    auto& witness = object.Add<Witness>();
    witness.story = &story;
    return witness;
  }

  Story story;
  // Between the two boxes, from 100 to 200, lies nothing that a pointer could hit.
  GameObject& a = AddBox(root, "A", {{0, 0}, {100, 100}});
  GameObject& b = AddBox(root, "B", {{200, 0}, {300, 100}});
};

TEST_F(UiPointers, ATapThatTremblesIsAClickOnTheNearestHandler) {
  TapWitness& witness = Watch<DragWitness>(a);
  GameObject& zone = AddBox(a, "Zone", {{10, 10}, {90, 90}});
  Press({50, 50});
  EXPECT_TRUE(events.IsPointerOverUi(0));
  // A move of 9 pixels is still a tap and begins no drag, though the object could take one. The 20
  // pixels of a later test are enough for a drag.
  MoveTo({59, 50});
  Release();
  EXPECT_EQ(story, (Story{"A enter", "A down", "A up", "A click", "A exit"}));
  // The zone handles nothing, so the click climbs to its parent, but the event still names the
  // zone as what was pressed.
  EXPECT_EQ(witness.pressed, &zone);
  Press({150, 50});
  EXPECT_FALSE(events.IsPointerOverUi(0));
}

TEST_F(UiPointers, ADragEndsWithUpThenDropThenItsEnd) {
  Watch<DragWitness>(a);
  Watch<DragWitness>(b);
  Press({50, 50});
  MoveTo({250, 50});
  Release();
  EXPECT_EQ(story, (Story{"A enter", "A down", "A exit", "B enter", "A begin", "A drag", "A up", "B drop", "A end",
                          "B exit"}));
}

TEST_F(UiPointers, AParentThatTakesTheDragReleasesTheButton) {
  Watch<DragWitness>(a);
  Watch<TapWitness>(AddBox(a, "Button", {{0, 0}, {100, 100}}));
  Press({20, 50});
  story.clear();
  MoveTo({40, 50});
  Release();
  // The button cannot be dragged, so its parent takes the drag, and the button gets its "up" at
  // once and no click later. The finger is still over the parent, which therefore also receives
  // the drop.
  EXPECT_EQ(story, (Story{"A begin", "Button up", "A drag", "A drop", "A end", "Button exit", "A exit"}));
}

TEST_F(UiPointers, NeitherACancelledTouchNorOneThatEndsElsewhereClicks) {
  Watch<TapWitness>(a);
  Press({50, 50});
  // Calling off the touch brings "up" and "exit" but no click. In the second round the finger
  // leaves first, so "exit" comes before "up".
  InputFeed::ReleaseAll();
  Frames(2);
  Press({50, 50});
  MoveTo({250, 50});
  Release();
  EXPECT_EQ(story, (Story{"A enter", "A down", "A up", "A exit", "A enter", "A down", "A exit", "A up"}));
}

TEST_F(UiPointers, AButtonThatShrinksDoesNotSlipFromUnderAFingerAtItsEdge) {
  Watch<TapWitness>(a);
  AddBox(a, "Label", {{10, 10}, {90, 90}});
  Press({98, 98});
  // At 0.8 the box no longer reaches the finger at 98, yet the press holds and ends in a click.
  a.Transform.SetLocalScale({0.8f, 0.8f, 1});
  Frames(5);
  Release();
  EXPECT_EQ(story, (Story{"A enter", "A down", "A up", "A click", "A exit"}));

  a.Transform.SetLocalScale({1, 1, 1});
  story.clear();
  Press({98, 98});
  AddBox(root, "Cover", {{0, 0}, {100, 100}});
  Release();
  EXPECT_EQ(story, (Story{"A enter", "A down", "A exit", "A up"})) << "what has come over it takes the finger";
}

TEST_F(UiPointers, TwoFingersAndTheMouseEachHaveTheirOwnPress) {
  Watch<TapWitness>(a);
  Watch<TapWitness>(b);
  Press({50, 50}, 0);
  Press({250, 50}, 1);
  Release(1);
  Release(0);
  Frames();
  InputFeed::MoveMouse({250, 50});
  // Down and up are fed with no frame between them, and the click must not get lost.
  InputFeed::SetMouseButton(MouseButton::Primary, true);
  InputFeed::SetMouseButton(MouseButton::Primary, false);
  Frames(3);
  std::erase_if(story, [](const std::string& line) { return !line.ends_with("click"); });
  EXPECT_EQ(story, (Story{"B click", "A click", "B click"}));
  EXPECT_EQ(events.PointerPosition(), Vector2(250, 50));
}

TEST_F(UiPointers, AHandlerMayDestroyWhatIsPressed) {
  auto& button = a.Add<Button>();
  // The subscription is given b because a dies inside its own click. From the tap on, a refers to
  // a destroyed object and must not be used.
  button.Clicked.Subscribe(b, [&] { DestroyNow(a); });
  Tap({50, 50});
  Watch<DragWitness>(b);
  Press({250, 50});
  MoveTo({280, 50});
  story.clear();
  // Destroyed in the middle of a drag, the object gets neither a drag nor an end nor an exit any
  // more.
  DestroyNow(b);
  MoveTo({290, 50});
  Release();
  EXPECT_EQ(story, Story{});
}

TEST_F(UiPointers, PassThroughWhatRefusesThem) {
  // Each entry gives the cover one reason to let a ray through to the box beneath.
  const std::function<void(GameObject&)> refusals[] = {
      [](GameObject& cover) { cover.Add<CanvasGroup>().TakesRaycasts = false; },
      [](GameObject& cover) { cover.Add<Raycaster>().SetEnabled(false); },
      [](GameObject& cover) { cover.Add<Canvas>().SetEnabled(false); },
      [](GameObject& cover) { cover.Add<Canvas>().SortingOrder = -1; },
      [](GameObject& cover) { cover.Add<RefusesLeftHalf>(); },
      [](GameObject& cover) { cover.Add<Clip>(); },
      [](GameObject& cover) { cover.GetBelow<Image>()->TakesRaycasts = false; },
      [](GameObject& cover) { cover.SetActive(false); }};
  for (const auto& refuse : refusals) {
    GameObject& cover = root.AddChild("Cover");
    // The point tested, at 20, lies on the picture but left of the cover's own rectangle, which is
    // why a Clip on the cover is enough to cut the picture off there.
    RectTransform::Of(cover).Pin(Anchor::bottomLeft, {50, 0});
    GameObject& picture = AddBox(cover, "Picture", {{-50, 0}, {50, 100}});
    // Shows that the picture is hit before the refusal; otherwise the check after it would prove
    // nothing.
    EXPECT_EQ(EventSystem::HitAt({20, 50}), &picture);
    refuse(cover);
    EXPECT_EQ(EventSystem::HitAt({20, 50}), &a) << "refusal " << &refuse - refusals;
    DestroyNow(cover);
  }
}

TEST_F(UiPointers, ScriptsTapOnlyWhatAPlayerCould) {
  auto& button = a.Add<Button>();
  a.AddChild("Label").Add<TextLabel>().SetText("<b>Equip</b>");
  int clicks = 0;
  button.Clicked.Subscribe(a, [&] { ++clicks; });
  // A control is found by the words of its label, without their tags, and further down also by its
  // object's name.
  EXPECT_TRUE(TapControl("Equip"));

  GameObject& cover = AddBox(root, "Cover", {{0, 0}, {100, 100}});
  EXPECT_FALSE(TapControl("A"));
  // The cover still hides the box's middle at 50, so the tap has to find a point that is free, to
  // the right of 60.
  RectTransform::Of(cover).SetOffsets({0, 0}, {60, 100});
  EXPECT_TRUE(TapControl("A"));
  EXPECT_EQ(clicks, 2);

  auto& group = root.Add<CanvasGroup>();
  group.IsInteractable = false;
  EXPECT_FALSE(TapControl("A"));
  // The point is not covered, so it is the group, and later the button itself, that stops the
  // click.
  Tap({80, 50});
  group.IsInteractable = true;
  button.SetInteractable(false);
  Tap({80, 50});
  EXPECT_EQ(clicks, 2);
  group.Alpha = -0.5f;
  EXPECT_TRUE(SeenControls().empty());
}
