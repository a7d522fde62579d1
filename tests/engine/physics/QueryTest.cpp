/*
 * Checks the physics queries (casts, overlaps and one object's way past its own colliders) against
 * boxes, circles and polygons. Each test creates its shapes through the fixture and asks Physics
 * straight away, with no frame run in between, so a query has to see the present state of the
 * scene. Queries that take a buffer return how many entries they filled. Most expected numbers
 * follow from positions and half sizes; the last two tests compare with slower methods instead, an
 * even-odd count and trying places along a cast's way.
 */
#include <glm/gtc/constants.hpp>
#include <limits>
#include <random>

#include "engine/physics/Shapes.h"

namespace engine {

static constexpr float kInfinity = std::numeric_limits<float>::infinity();

class QueryTest : public ShapesTest {};

// The direction gives only the heading, not the reach: {10, 0} still measures in units. The near
// box is 2 wide around x = 20, so its side is at 19 and the distance from 15 is 4; the fraction is
// that distance by the length, 4 / 100.
TEST_F(QueryTest, RaysFindTheNearestFirstAndStartInsideAtZero) {
  Collider &near = Box("near", {20, 0}, {2, 2}), &far = Box("far", {25, 0}, {2, 2});
  Hit hits[3];
  hits[2].distance = 77;
  ASSERT_EQ(Physics::Ray({15, 0}, {10, 0}, 100, {}, hits), 2);
  EXPECT_EQ(hits[0].collider, &near);
  EXPECT_FLOAT_EQ(hits[0].distance, 4);
  EXPECT_FLOAT_EQ(hits[0].fraction, 0.04f);
  EXPECT_EQ(hits[0].point, glm::vec2(19, 0));
  EXPECT_EQ(hits[0].normal, glm::vec2(-1, 0));
  EXPECT_EQ(hits[1].collider, &far);
  EXPECT_EQ(hits[2].distance, 77);  // the rest of the buffer stays as it was

  struct Case {
    glm::vec2 from, direction;
    float length;
    Collider* hit;
    float distance;
  };
  // The gap to the near box is 4, so a length of 3.9 falls short. A start inside hits at 0, even
  // with no length or no direction, while a ray without direction from outside hits nothing. From
  // y = 100 the top at y = 1 is 99 away, and it must stay 99 for an infinite length and for 3e38,
  // whose square overflows a float. On the surface the heading decides: outwards is a miss,
  // inwards a hit at 0.
  const Case cases[] = {
      {{15, 0}, {1, 0}, 3.9f, nullptr, 0},
      {{30, 0}, {-1, 0}, 100, &far, 4},
      {{20, 0}, {0, -1}, 0.00001f, &near, 0},
      {{20, 0}, {1, 0}, 100, &near, 0},
      {{20, 0}, {0, 0}, 5, &near, 0},
      {{10, 0}, {0, 0}, 5, nullptr, 0},
      {{20, 100}, {0, -1}, kInfinity, &near, 99},
      {{20, 100}, {0, -1}, 3e38f, &near, 99},
      {{20, 0}, {1, 0}, 0, &near, 0},
      {{20, 1}, {0, 1}, 5, nullptr, 0},  // leaves its surface
      {{20, 1}, {0, -1}, 5, &near, 0},
  };
  for (const Case& one : cases) {
    const Hit hit = Physics::Ray(one.from, one.direction, one.length);
    EXPECT_EQ(hit.collider, one.hit) << &one - cases;
    EXPECT_FLOAT_EQ(hit.distance, one.distance) << &one - cases;
  }
  // A segment ends at its second point: 30 lies beyond the near side at 19, 18 lies before it.
  EXPECT_EQ(Physics::Segment({15, 0}, {30, 0}).collider, &near);
  EXPECT_FALSE(Physics::Segment({15, 0}, {18, 0}));
}

TEST_F(QueryTest, EveryChangeCountsAtOnce) {
  BoxCollider& box = Trigger("box", {0, 0}, {2, 2});
  // Looks down from y = 100, so the distance is 100 less the height of the box's top. A miss also
  // reads as 0, the distance of an empty hit, which the later checks use.
  const auto below = [] { return Physics::Ray({0, 100}, {0, -1}, 1000).distance; };
  EXPECT_FLOAT_EQ(below(), 99);
  box.SetPosition({0, 50, 0});
  EXPECT_FLOAT_EQ(below(), 49);
  box.SetSize({4, 4});
  EXPECT_FLOAT_EQ(below(), 48);
  box.Host().SetLocalTurn(45);
  // Turned by 45 degrees, the 4 by 4 box points a corner upwards. Its half diagonal is 2 *
  // sqrt(2), so the top is at 50 + 2 * sqrt(2).
  EXPECT_FLOAT_EQ(below(), 50 - 2 * glm::root_two<float>());
  box.Host().SetLocalTurn(0);
  box.SetOffset({0, 3});
  // The negative scale turns the offset round as well: the centre goes from 50 down to 47, not up
  // to 53. With a half size of 2 the box reaches from 45 to 49, and the ray goes 51.
  box.Host().SetLocalScale({-1, -1, 1});
  EXPECT_FLOAT_EQ(below(), 51);
  EXPECT_EQ(box.WorldBounds(), (Rect{{-2, 45}, {2, 49}}));
  // Half a turn about the y axis mirrors x alone, so the top stays where it was.
  box.Host().SetLocalRotation(glm::angleAxis(glm::pi<float>(), glm::vec3(0, 1, 0)));
  EXPECT_FLOAT_EQ(below(), 51);
  box.Host().SetLocalScale({0, 1, 1});  // flat
  EXPECT_EQ(below(), 0);
  box.Host().SetLocalScale({1, 1, 1});
  box.SetEnabled(false);
  EXPECT_EQ(below(), 0);
  // A disabled collider is left out of queries but still knows its bounds.
  EXPECT_EQ(box.WorldBounds().Size().y, 4);
  box.SetEnabled(true);
  box.Host().Destroy();
  EXPECT_EQ(below(), 0);
}

TEST_F(QueryTest, FiltersByLayerAndKind) {
  Collider &zone = Trigger("zone", {0, 0}), &wall = Box("wall", {2, 0});
  wall.Host().SetLayer(3);
  EXPECT_EQ(Physics::Ray({-5, 0}, {1, 0}, 9).collider, &zone);
  EXPECT_EQ(Physics::Ray({-5, 0}, {1, 0}, 9, LayerMask::Only(3)).collider, &wall);
  // The false leaves triggers out, so the ray passes through the zone and meets the wall.
  EXPECT_EQ(Physics::Ray({-5, 0}, {1, 0}, 9, {LayerMask::All(), false}).collider, &wall);
  wall.SetPosition({3, 0, 0});
  wall.Host().SetLayer(4);
  EXPECT_FALSE(Physics::Ray({-5, 0}, {1, 0}, 9, LayerMask::Only(3)));
  // The new layer and the new place both count: the wall is 1 wide around x = 3, so its side is at
  // 2.5.
  EXPECT_EQ(Physics::Ray({-5, 0}, {1, 0}, 9, LayerMask::Only(4)).point.x, 2.5f);
}

TEST_F(QueryTest, ShapesAreCastExactly) {
  Collider& wall = Box("wall", {25, 0}, {2, 2});
  Object& ball = Object::Create("ball");
  ball.SetLocalPosition({0, 20, 0});
  ball.Add<CircleCollider>()->SetRadius(2);
  Hit hit = Physics::BoxCast({15, 1}, {1, 1}, 0, {3, 0}, 100);
  EXPECT_EQ(hit.collider, &wall);
  // The cast box's front starts at 15.5 and the wall's side is at 24, which leaves 8.5. In height
  // the box covers 0.5 to 1.5 and the wall -1 to 1; they share 0.5 to 1, with its middle at 0.75.
  EXPECT_FLOAT_EQ(hit.distance, 8.5f);
  EXPECT_EQ(hit.point, glm::vec2(24, 0.75f));  // the middle of what the sides share
  hit = Physics::BoxCast({0, 10}, {1, 1}, 0, {0, 1}, 100);
  // The ball's lowest point is at 18. The box's top starts at 10.5, the circle's below at 11,
  // hence 7.5 and 7.
  EXPECT_FLOAT_EQ(hit.distance, 7.5f);
  EXPECT_FLOAT_EQ(Physics::CircleCast({0, 10}, 1, {0, 1}, 100).distance, 7);
  EXPECT_FLOAT_EQ(Physics::CircleCast({15, 0}, 1, {1, 0}, 100).distance, 8);
  EXPECT_EQ(Physics::BoxCast({24.5f, 0}, {1, 1}, 0, {1, 0}, 100).collider, &wall);
  EXPECT_FALSE(Physics::BoxCast({25, 1.5f}, {1, 1}, 0, {1, 0}, 100));  // slides along the top
  EXPECT_TRUE(Physics::BoxCast({25, 1.5f}, {1, 1}, 0, {0, -1}, 100));
  // A box without any size is cast like a point, and one without width like a line, here 3 long
  // and turned by 30 degrees.
  EXPECT_TRUE(Physics::BoxCast({15, 0}, {0, 0}, 0, {1, 0}, 100));
  EXPECT_TRUE(Physics::BoxCast({15, 0}, {0, 3}, 30, {1, 0}, 100));
}

TEST_F(QueryTest, OverlapsComeByAgeAndStopAtTheBuffersEnd) {
  Collider &one = Box("one", {0, 0}, {4, 4}), &two = Trigger("two", {0.5f, 0}), &three = Box("three", {0, 0.5f});
  Ref<Collider> found[2];
  // The turned box overlaps three colliders but the buffer holds two, so the count stops at 2 and
  // the youngest is left out.
  ASSERT_EQ(Physics::OverlapBox({0, 0}, {1, 1}, 45, {}, found), 2);
  EXPECT_EQ(found[0], &one);
  EXPECT_EQ(found[1], &two);
  // The circle reaches down to y = 0.9. That is inside the first box and the third, whose top is
  // at 1, but above the second, whose top is at 0.5.
  EXPECT_EQ(Physics::OverlapCircle({0, 1.2f}, 0.3f, {}, found), 2);
  EXPECT_EQ(found[1], &three);
  EXPECT_EQ(Physics::OverlapPoint({0.9f, 0.1f}, LayerMask::All(), found), 2);
  // The collider asked about is not among its own results.
  ASSERT_EQ(Physics::Overlap(one, {}, found), 2);
  EXPECT_EQ(found[0], &two);
  EXPECT_TRUE(Physics::Touching(two, three));
  one.SetEnabled(false);
  EXPECT_EQ(Physics::Overlap(one, {}, found), 0);
  EXPECT_FALSE(Physics::Touching(one, two));

  // Nothing falls between two floors, and nothing is found twice.
  Hit hits[2];
  // The boxes share the edge at x = 11. The point and the ray lie exactly on it and must find one
  // box: neither none nor both.
  Box("left", {10.5f, 10}), Box("right", {11.5f, 10});
  EXPECT_EQ(Physics::OverlapPoint({11, 10}, {}, found), 1);
  EXPECT_EQ(Physics::Ray({11, 20}, {0, -1}, 50, {}, hits), 1);
}

TEST_F(QueryTest, MeetsOthersBehindItsOwnColliders) {
  Collider &body = Box("body", {0, 0}), &weapon = Trigger("weapon", {0.2f, 0});
  weapon.Host().SetParent(&body.Host());
  Box("other", {1.5f, 0});
  // What counts is the line from the origin to x = to, not the size of the body: the other box
  // begins at x = 1, so 0.9 stays clear although the body's own side would reach 1.4. The line
  // starts inside the body and its child, the weapon, and both are passed over.
  const auto meets = [&body](float to, LayerMask layers = LayerMask::All()) {
    return Physics::MeetsOther(body.Host(), {0, 0}, {to, 0}, layers);
  };
  const auto check = [&] {
    EXPECT_FALSE(meets(0));
    EXPECT_FALSE(meets(0.9f));
    EXPECT_TRUE(meets(1.1f));
    EXPECT_FALSE(meets(1.1f, LayerMask::Only(3)));
  };
  check();
  // The crowd begins at y = 1.5, clear of the line, so a fuller scene must not change the answers.
  for (int i = 0; i < 20; ++i) Box("crowd", {0, 2});
  check();
}

// Even-odd rule: counts the edges that cross the point's height to its right, and an odd number
// means inside. In the L, (2, 0.5) has one such edge, at x = 4; (2, 2) has none. The first
// condition also keeps the division from meeting a level edge, where b.y - a.y is 0. An empty
// outline gives false, as the loop never runs.
static bool Inside(const std::vector<glm::vec2>& outline, glm::vec2 point) {
  bool inside = false;
  for (size_t i = 0, k = outline.size() - 1; i < outline.size(); k = i++) {
    const glm::vec2 a = outline[i], b = outline[k];
    if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
      inside = !inside;
  }
  return inside;
}

TEST_F(QueryTest, PolygonsTakeAnyOutline) {
  const std::vector<glm::vec2> outlines[] = {
      {{0, 0}, {4, 0}, {4, 1}, {1, 1}, {1, 4}, {0, 4}},                                          // an L
      {{0, 0}, {0, 4}, {1, 4}, {1, 1}, {3, 1}, {3, 4}, {4, 4}, {4, 0}},                          // a U, clockwise
      {{2, 0}, {2.5f, 1.5f}, {4, 2}, {2.5f, 2.5f}, {2, 4}, {1.5f, 2.5f}, {0, 2}, {1.5f, 1.5f}},  // a star
      {{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {4, 2}, {4, 4}, {3, 3}, {2, 4}, {1, 3}, {0, 4}, {0, 2}},  // teeth
  };
  auto& polygon = *Object::Create("polygon").Add<PolygonCollider>();
  for (const auto& outline : outlines) {
    polygon.SetPoints(outline);
    // The uneven starts keep the grid off the upright and level edges, which lie at whole numbers,
    // so no point there depends on who owns an edge.
    for (float x = -0.45f; x < 5; x += 0.1f)
      for (float y = -0.43f; y < 5; y += 0.1f) {
        Ref<Collider> found[1];
        EXPECT_EQ(Physics::OverlapPoint({x, y}, {}, found), Inside(outline, {x, y})) << x << ' ' << y;
      }
  }
  // Three points on one line enclose no area, so even a ray through the middle one hits nothing.
  // An empty outline behaves the same.
  polygon.SetPoints({{0, 0}, {1, 1}, {2, 2}});
  EXPECT_FALSE(Physics::Ray({0, 1}, {1, 0}, 9));
  polygon.SetPoints({});
  EXPECT_FALSE(Physics::Ray({0, 1}, {1, 0}, 9));
}

// Casts of every kind against shapes of every kind: just before the hit nothing overlaps, just behind it something
// does, and a cast that hits nothing overlaps nothing on its whole way.
TEST_F(QueryTest, CastsAgreeWithTryingEveryPlace) {
  // The fixed seed repeats the same shapes and casts on each run, so a reported cast number can be
  // found again.
  std::mt19937 dice(3);
  const auto number = [&dice](float from, float to) { return std::uniform_real_distribution<float>(from, to)(dice); };
  for (int i = 0; i < 40; ++i) {
    Object& object = Object::Create("thing");
    object.SetLocalPosition({number(500, 520), number(-10, 10), 0});
    // Half of the things stay unturned. As 2 and 3 have no common factor, each kind of shape comes
    // both ways.
    object.SetLocalTurn(i % 2 ? number(0, 360) : 0);
    if (i % 3 == 0)
      object.Add<CircleCollider>()->SetRadius(number(0.001f, 1));
    else if (i % 3 == 1)
      object.Add<BoxCollider>()->SetSize({number(0.001f, 2), number(0.1f, 2)});
    else
      object.Add<PolygonCollider>()->SetPoints({{0, 0}, {1, 0}, {number(1, 2), 1}, {0.3f, 0.3f}});
  }
  int hits = 0;
  for (int i = 0; i < 2000 && !HasFailure(); ++i) {
    const glm::vec2 from(number(495, 525), number(-15, 15)), size(number(0, 1), number(0, 1));
    const float angle = number(0, 7), turn = number(0, 360), length = number(0, 20);
    const glm::vec2 direction(std::cos(angle), std::sin(angle));
    const auto cast = [&]() -> Hit {
      if (i % 3 == 0) return Physics::Ray(from, direction, length);
      if (i % 3 == 1) return Physics::CircleCast(from, size.x, direction, length);
      return Physics::BoxCast(from, size, turn, direction, length);
    };
    // Asks whether the shape that was cast fits at this distance. It must choose by i % 3 just as
    // cast does, or the two would speak of different shapes.
    const auto free = [&](float distance) {
      const glm::vec2 at = from + direction * distance;
      Ref<Collider> found[1];
      if (i % 3 == 0) return !Physics::OverlapPoint(at, {}, found);
      if (i % 3 == 1) return !Physics::OverlapCircle(at, size.x, {}, found);
      return !Physics::OverlapBox(at, size, turn, {}, found);
    };
    const Hit hit = cast();
    hits += bool(hit);
    const float way = hit ? hit.distance : length;
    for (float distance = 0; distance < way - 0.001f; distance += 0.05f)
      EXPECT_TRUE(free(distance)) << "cast " << i << " is stopped before " << way << " at " << distance;
    // One of the two places behind the hit is enough: a shape may be grazed so thinly that the
    // cast has left it again after 0.001.
    EXPECT_FALSE(hit && free(way + 0.001f) && free(way + 0.0003f)) << "cast " << i << " hits nothing at " << way;
  }
  // Keeps the test from passing on misses: more than a quarter of the 2000 casts must hit.
  EXPECT_GT(hits, 500);
}

}  // namespace engine
