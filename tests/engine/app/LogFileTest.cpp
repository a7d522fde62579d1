/*
 * Logs a note, a warning and an error through a LogFile, then compares the file, which gets all
 * three without their markup tags, with stderr, which gets just the error unless verbose.
 */
#include <gtest/gtest.h>

#include "engine/app/LogFile.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

TEST(LogFileTest, KeepsEveryLineOfTheLastRunAndShowsOnlyErrorsUnlessVerbose) {
  const std::string path = Files::Folder() + "/not yet there/game.log";
  const std::string error = "error: 1 < 2 > 0\n", all = "the DOOR is shut\nwarning: late\n" + error;
  for (const bool verbose : {false, true}) {
    testing::internal::CaptureStderr();
    {
      // The second round finds the file of the first and has to replace it, or its text would
      // stand there twice.
      const LogFile log(path, verbose);
      Note("the <color=green>DOOR</color> is shut");
      Warn("late");
      Error("<i>1 < 2</i> > 0");
      EXPECT_EQ(Files::Read(path), all) << "a crash must not lose the last lines";
    }
    EXPECT_EQ(testing::internal::GetCapturedStderr(), verbose ? all : error);
  }
}

}  // namespace
}  // namespace engine
