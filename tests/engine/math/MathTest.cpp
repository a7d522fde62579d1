/*
 * Checks curves, chance, damping and splines against values that can be worked out by hand. Curves
 * and gradients are read from JSON text through From(), while the others are called directly. The
 * random source is shared, so a test that replaces it has to give it back.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>

#include "engine/math/Curve.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/math/Spline.h"
#include "engine/scene/Object.h"

using namespace engine;

template <class T>
static T From(const char* text) {
  const Json json = Json::parse(text);
  T value;
  Read(value, Reader(json, "test.json"));
  return value;
}

TEST(MathTest, CurvesHoldTheirEndsAndRunThroughTheirKeys) {
  const auto curve = From<Curve>("[[0, 1], [0.5, 3], [1, 2]]");
  EXPECT_FLOAT_EQ(curve.At(-1), 1);
  EXPECT_FLOAT_EQ(curve.At(0.5f), 3);
  EXPECT_FLOAT_EQ(curve.At(9), 2);
  EXPECT_GT(curve.At(0.55f), 3);  // it may overshoot inside
  EXPECT_FLOAT_EQ(From<Curve>("\"linear\"").At(0.25f), 0.25f);

  const auto colours = From<Gradient>(R"([[0, "#000000"], [1, "#ff000080"]])");
  // Halfway from 0 to 1. The alpha 80 is hexadecimal, 128 of 255 or about 0.502, hence the
  // tolerance below.
  EXPECT_FLOAT_EQ(colours.At(0.5f).r, 0.5f);
  EXPECT_NEAR(colours.At(1).a, 0.5f, 0.01f);
}

TEST(MathTest, ChanceIncludesBothEndsOfFloatsAndLeavesOutTheUpperOneOfIntegers) {
  // The source now gives its highest value each time. Floats reach the upper end, integers stop
  // one below it, and an empty range gives its lower end.
  Random::Replace([] { return 1.f; });
  EXPECT_EQ(Random::Range(1.f, 2.f), 2.f);
  EXPECT_EQ(Random::Range(1, 4), 3);
  EXPECT_EQ(Random::Range(4, 4), 4);
  Random::Replace(nullptr);
  Random::Seed(7);
  const float first = Random::Unit();
  Random::Seed(7);
  EXPECT_EQ(Random::Unit(), first);
}

TEST(MathTest, DampingArrivesWithoutOvershootAndKeepsItsSpeedLimit) {
  float at = 0, speed = 0, fastest = 0;
  for (int frame = 0; frame < 600; ++frame) {
    // The speed is passed by reference and carried from frame to frame. At 5 a second the way of
    // 10 takes two seconds or more, and 600 frames give it ten.
    const float next = SmoothDamp(at, 10, speed, 0.3f, 5, 1 / 60.f);
    EXPECT_GE(next, at);
    EXPECT_LE(next, 10);
    fastest = std::max(fastest, (next - at) * 60);
    at = next;
  }
  EXPECT_NEAR(at, 10, 0.001f);
  EXPECT_LE(fastest, 5.1f);
  EXPECT_EQ(SmoothDamp(3, 10, speed, 0.3f, 5, 0), 3);  // while the game stands still
}

TEST(MathTest, ASplineLeadsThroughItsPointsInTheWorld) {
  auto& path = *Object::Create("path").Add<Spline>();
  path.SetPosition({10, 0, 0});
  // Seven points make two curves that share the fourth. Halfway along is therefore that point, (3,
  // 0, 0), moved by the object's 10 to 13.
  path.points = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}, {3, 1, 0}, {3, 2, 0}, {3, 3, 0}};
  EXPECT_LT(glm::distance(path.PointAt(0), glm::vec3(10, 0, 0)), 1e-4f);
  EXPECT_LT(glm::distance(path.PointAt(0.5f), glm::vec3(13, 0, 0)), 1e-4f);
  EXPECT_LT(glm::distance(path.PointAt(1), glm::vec3(13, 3, 0)), 1e-4f);
  EXPECT_LT(glm::distance(path.DirectionAt(1), glm::vec3(0, 1, 0)), 1e-4f);
  path.Host().Destroy();
}
