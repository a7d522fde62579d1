#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "PictureSheet.h"
#include "engine/math/Random.h"

// Each test begins with the same dice, so that it fails always or never. The setting SEED gives it others.
class SameDice : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    const char* seed = std::getenv("SEED");
    engine::Random::Seed(seed ? std::strtoull(seed, nullptr, 10) : 1);
  }
};

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new SameDice);
  // What the game saves, and what a test writes to TempDir(), is this process's alone and goes with it.
  const std::string own = testing::TempDir() + "test-" + std::to_string(getpid()) + "/";
  std::filesystem::create_directories(own);
  setenv("TEST_TMPDIR", own.c_str(), 1);
  setenv("DATA", (own + "data").c_str(), 1);
  const int result = RUN_ALL_TESTS();
  PictureSheet::Save();
  std::filesystem::remove_all(own);
  return result;
}
