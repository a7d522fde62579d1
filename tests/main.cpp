// Runs a program's tests, or those in the folders and files that are named:
//   build/release/test-enemies tests/enemies/kinds/nun --gtest_filter='*Turn*'
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <set>

#include "PictureSheet.h"
#include "TestPath.h"
#include "engine/app/Application.h"
#include "engine/math/Random.h"

namespace {
namespace fs = std::filesystem;

// Each test begins with the same dice, so that it fails always or never. The environment variable SEED gives it others.
class SameDice : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    const char* seed = std::getenv("SEED");
    engine::Random::Seed(seed ? std::strtoull(seed, nullptr, 10) : 1);
  }
};

// Narrows the command line's filter to some tests, and restores it before it is printed.
class Narrowed : public testing::EmptyTestEventListener {
 public:
  void LeaveOut(const std::string& test) { _others += (_others.empty() ? "" : ":") + test; }
  void Apply() const {
    if (!_others.empty()) GTEST_FLAG_SET(filter, _given + (_given.find('-') == _given.npos ? "-" : ":") + _others);
  }

 private:
  void OnTestProgramStart(const testing::UnitTest&) override { GTEST_FLAG_SET(filter, _given); }

  std::string _given = GTEST_FLAG_GET(filter), _others;
};

template <class F>
void EachTest(F call) {
  const testing::UnitTest& program = *testing::UnitTest::GetInstance();
  for (int i = 0; i < program.total_test_suite_count(); ++i) {
    const testing::TestSuite& suite = *program.GetTestSuite(i);
    for (int j = 0; j < suite.total_test_count(); ++j)
      call(std::string(suite.name()) + "." + suite.GetTestInfo(j)->name(), TestPath(suite.GetTestInfo(j)->file()));
  }
}

int Run(const fs::path& folder, const std::function<bool(const std::string& file)>& wanted) {
  auto* narrowed = new Narrowed;
  EachTest([&](const std::string& name, const std::string& file) {
    if (fs::path(file).parent_path() != folder || !wanted(file)) narrowed->LeaveOut(name);
  });
  narrowed->Apply();
  testing::UnitTest::GetInstance()->listeners().Append(narrowed);
  testing::UnitTest::GetInstance()->listeners().Append(new SameDice);

  // What the game saves, and what a test writes to TempDir(), is this process's alone and goes with it.
  const std::string own = testing::TempDir() + "test-" + std::to_string(getpid()) + "/";
  fs::create_directories(own);
  setenv("TEST_TMPDIR", own.c_str(), 1);
  setenv("DATA", (own + "data").c_str(), 1);
  const int result = RUN_ALL_TESTS();
  // Or a boss's sequence would let go of the player once the game's systems are gone.
  engine::Application::EndWorld();
  PictureSheet::Save();
  fs::remove_all(own);
  return result;
}
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  const std::vector<fs::path> places(arguments + 1, arguments + count);
  const auto wanted = [&](const std::string& file) {
    return places.empty() || std::ranges::any_of(places, [&](const fs::path& place) {
             return (file + '/').starts_with((place / "").string());
           });
  };
  std::set<fs::path> folders;
  EachTest([&](const std::string&, const std::string& file) {
    if (wanted(file)) folders.insert(fs::path(file).parent_path());
  });
  if (folders.empty()) return std::fprintf(stderr, "%s has no tests there\n", arguments[0]), 1;

  // The tests of a folder share one running game, so each folder has a process of its own.
  int failed = 0;
  for (const fs::path& folder : folders) {
    if (folders.size() == 1) return Run(folder, wanted);
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) return Run(folder, wanted);
    int status = 1;
    waitpid(child, &status, 0);
    failed |= status != 0;
  }
  return failed;
}
