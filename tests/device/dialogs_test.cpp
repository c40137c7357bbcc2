#include "device/dialogs.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace {

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(Dialogs, AnswerLaterTheNewestFirst) {
  std::string answers;
  const auto note = [&](std::string name) {
    return [&answers, name](DialogButton button) { answers += name + NameOf(button) + " "; };
  };
  Dialogs().Ask({.message = "a", .positive = "OK"}, note("a:"));
  Dialogs().Ask({.message = "b", .negative = "No"}, note("b:"));
  EXPECT_EQ(answers, "") << "never inside the call";
  Frame(2);
  EXPECT_EQ(answers, "b:NEGATIVE a:POSITIVE ") << "without a window the first button answers";

  answers.clear();
  Dialogs().AnswerByHand();
  Dialogs().Ask({.message = "c"}, note("c:"));
  Frame(5);
  EXPECT_EQ(Dialogs().Next()->message, "c");
  Dialogs().AnswerNext(DialogButton::NEUTRAL);
  EXPECT_EQ(Dialogs().Next(), nullptr);
  Frame(2);
  EXPECT_EQ(answers, "c:NEUTRAL ");
}

}  // namespace
