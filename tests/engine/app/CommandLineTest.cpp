/*
 * Feeds word lists to CommandLine and checks the mistake it reports, if any: unknown options,
 * numbers and sizes that can't be read, files that are missing and pictures wanted too late. The
 * mistake is there once the object is built, so a case is one construction and one message
 * compared.
 */
#include <gtest/gtest.h>

#include "engine/app/CommandLine.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

TEST(CommandLineTest, AMistakeIsNamedWithWhatIsWanted) {
  const std::string file = Files::Folder() + "/presses.txt", folder = Files::Folder();
  Files::Write(file, "");
  // Frames count from 0: of 60 the last is 59, so a picture at 59 is fine and one at 60 too late.
  const struct {
    std::vector<std::string> words;
    std::string mistake;  // how it begins
  } cases[] = {
      {{"--unseen", "--frames", "60", "--seed", "18446744073709551615", "--size", "640x360", "--presses", file}, ""},
      {{"-console", "-AUTH_TYPE=developer", "--debug", "--touch", "--tutorials"}, ""},
      {{"--frames", "60", "--picture", "59", "a.png", "--picture", "0", "b.png"}, ""},
      {{"--frame", "60"}, "There is no option --frame. There are: --actions --debug --frames "},
      {{"-frames", "60"}, "There is no option -frames."},
      {{"600"}, "There is no option 600."},
      {{"--frames", "abc"}, "--frames needs a whole number, not \"abc\""},
      {{"--frames", "-5"}, "--frames needs a whole number, not \"-5\""},
      {{"--frames", "--unseen"}, "--frames needs a whole number, not \"\""},
      {{"--size", "640"}, "--size needs WIDTHxHEIGHT, not \"640\""},
      {{"--size", "0x360"}, "--size needs"},
      {{"--presses", folder}, "--presses needs a file that can be read, not \"" + folder},
      {{"--picture", "5"}, "--picture needs a file after the frame"},
      {{"--frames", "60", "--picture", "60", "a.png"}, "--picture 60 comes too late"},
  };
  for (const auto& [words, mistake] : cases) {
    const std::string found = CommandLine(words).mistake;
    // Any text starts with an empty one, so for the good cases the message itself must be empty.
    EXPECT_TRUE(mistake.empty() ? found.empty() : found.starts_with(mistake)) << found;
  }
}

}  // namespace
}  // namespace engine
