// What should he do next? The files beside this one have a row for each player who asks.
#include "settler.h"

namespace Game {

TEST_P(GuideAnswer, IsTheNextDeed) {
  const Step step = GetParam().Asks(*this);
  const std::string answer = step.Is == Step::Case::Nothing      ? "nothing"
                             : step.Is == Step::Case::Impossible ? "impossible"
                                                                 : step.Deed;
  EXPECT_EQ(answer, GetParam().Deed);
}

}  // namespace Game
