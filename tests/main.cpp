#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "PictureSheet.h"

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  // What the game saves goes with the program.
  const std::string data = testing::TempDir() + "data-test-" + std::to_string(getpid());
  setenv("DATA", data.c_str(), 1);
  const int result = RUN_ALL_TESTS();
  PictureSheet::Save();
  std::filesystem::remove_all(data);
  return result;
}
