/*
 * Checks how values set on input actions turn into pressed, released and axis states. Setting a
 * value shows nothing until the next Commit, so each test alternates the two. Setters fetched by
 * name compete for one action.
 */
#include "game/input/game_input.h"

#include <gtest/gtest.h>

namespace Game {
namespace {

TEST(GameInput, APressIsNewForOneCommitAndComesBackAfterMuting) {
  InputAction fire;
  fire.SetValue(true);
  EXPECT_FALSE(fire.IsPressed());
  fire.Commit();
  EXPECT_TRUE(fire.WasPressed());
  fire.Commit();
  EXPECT_TRUE(fire.IsPressed() && !fire.WasPressed() && !fire.HasChanged());

  fire.SetMute(true);
  fire.Commit();
  EXPECT_TRUE(fire.WasReleased());
  fire.SetMute(false);
  fire.Commit();
  EXPECT_TRUE(fire.WasPressed());
}

TEST(GameInput, TheStrongestWriterWinsAndOfEqualOnesTheFirst) {
  GameInput input;
  const InputAction& turn = input.CreateInputAction("Turn");
  const auto keys = input.GetValueSetter("Turn"), stick = input.GetValueSetter("Turn");
  // By magnitude -0.7 beats 0.4 though it is written later. 0.5 and -0.5 tie, and stick wins by
  // writing first, although keys was fetched first.
  for (const auto [first, second, taken] : {std::tuple(0.4f, -0.7f, -0.7f), std::tuple(0.5f, -0.5f, 0.5f)}) {
    stick(1);  // replaced by its next
    stick(first);
    keys(second);
    input.GetValueSetter("Unknown")(1);
    input.Commit();
    EXPECT_EQ(turn.Value().Value, taken);
  }
}

TEST(GameInput, AnAxisFollowsWhatWasPressedLast) {
  GameInput input;
  InputAction &left = input.CreateInputAction("Left"), &right = input.CreateInputAction("Right");
  const InputActionAxis& axis = input.CreateInputAxisAction(left, right);
  // The rows build on each other: right joins left and wins, holding both keeps 1, and letting
  // right go falls back to -1. Going down together gives -1.
  for (const auto [isLeft, isRight, value] : {std::tuple(true, false, -1),
                                              {true, true, 1},
                                              {true, true, 1},
                                              {true, false, -1},
                                              {false, false, 0},
                                              {true, true, -1}}) {
    left.SetValue(isLeft);
    right.SetValue(isRight);
    input.Commit();
    EXPECT_EQ(axis.Value, value) << isLeft << isRight;
  }
}

}  // namespace
}  // namespace Game
