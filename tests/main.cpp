#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  // No test may touch what the player saved.
  const auto data = std::filesystem::temp_directory_path() / ("test-data-" + std::to_string(getpid()));
  setenv("DATA", data.c_str(), 1);
  const int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(data);
  return result;
}
