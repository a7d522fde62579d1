// What a steady frame costs. Build the release, then: build/release/bench-engine --benchmark_filter=all
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/Scenes.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

namespace engine {

class Adder : public Component {
  COMPONENT(Adder, Component)
 public:
  float sum = 0;
  void Tick() override { sum += Time::delta; }
};
DESCRIBE(Adder)

// 25 steps to the right, 25 back.
class Pacer : public Component {
  COMPONENT(Pacer, Component)
 public:
  int steps = 0;
  void PhysicsStep() override {
    // Steps 0 to 24 give an even quotient and go right, steps 25 to 49 an odd one and go left. A
    // box therefore gets 3.125 units away at most and is back where it began after 50 steps.
    const float way = steps++ / 25 % 2 ? -0.125f : 0.125f;
    Host().SetLocalPosition(Host().LocalPosition() + glm::vec3(way, 0, 0));
  }
};
DESCRIBE(Pacer)

class Listener : public Component {
  COMPONENT(Listener, Component)
 public:
  int heard = 0;
  void ContactEnter(Collider&) override { ++heard; }
  void ContactStay(Collider&) override { ++heard; }
};
DESCRIBE(Listener)

class Waiter : public Component {
  COMPONENT(Waiter, Component)
 public:
  Sequence Wait() {
    // Far longer than any run, so what is measured is the cost of sequences that wait, not of
    // resuming them.
    for (;;) co_await Seconds(100000);
  }
};
DESCRIBE(Waiter)

static void AddAdders() {
  for (int i = 0; i < 1000; ++i) Object::Create("adder").Add<Adder>();
}

static void AddBoxes(bool listening) {
  for (int i = 0; i < 1000; ++i) {
    Object& object = Object::Create("box");
    // Rows of 40, 1.5 units apart: box 41 stands at (1.5, 1.5), and the last row at a height of
    // 36.
    object.SetLocalPosition({float(i % 40) * 1.5f, float(i / 40) * 1.5f, 0});
    object.Add<BoxCollider>()->SetTrigger(true);
    // These 200 boxes stand in columns 0, 5, 10 and so on. Their 3.125 units take them over the
    // neighbours at 1.5 and 3, so contacts begin and end all the time.
    if (i % 5 == 0) object.Add<Pacer>();
    if (listening) object.Add<Listener>();
  }
}

static void AddWaiters() {
  auto& waiter = *Object::Create("waiter").Add<Waiter>();
  for (int i = 0; i < 500; ++i) waiter.Start(waiter.Wait());
}

// All that the game can draw, through six cameras.
static void Show(bool drawn, float timeScale = 1) {
  if (drawn) Window::OpenOffscreen({1280, 720});
  Scenes::Load("showcase", Scenes::Mode::Add);
  for (int i = 0; i < 60; ++i) Frame::Run();
  Time::scale = timeScale;
}

static void Frames(benchmark::State& state, void (*fill)()) {
  fill();
  for (int i = 0; i < 600; ++i) Frame::Run();
  // Starts after the 600 frames, so neither filling the scene nor the first growth of buffers
  // counts. The number is the sum over all measured frames, not for each.
  const Allocations counter;
  for (auto _ : state) Frame::Run();
  state.counters["allocations"] = double(counter.Count());
  state.counters["touching"] = double(Contacts::TouchingCount());
  // The library may call this function several times for one benchmark, and fill runs anew each
  // time. Objects, window and time scale must be back as they were, or they would pile up and
  // spoil the next run.
  for (Scene* scene : Scene::All()) scene->Clear();
  Window::Close();
  Time::scale = 1;
  Frame::Run();
}

// The arguments become the body of a lambda without captures, which converts to the plain function
// pointer that Frames takes. Commas between them chain the calls, and none at all leaves an empty
// statement.
#define FRAME(name, ...) BENCHMARK_CAPTURE(Frames, name, [] { __VA_ARGS__; })->Unit(benchmark::kMicrosecond)->MinTime(2)
FRAME(empty, );
FRAME(updates, AddAdders());
FRAME(boxes, AddBoxes(false));
FRAME(sequences, AddWaiters());
FRAME(screen, Copy(*Assets::Template("ui/example")));
FRAME(all, AddAdders(), AddBoxes(false), AddWaiters());
FRAME(all_listening, AddAdders(), AddBoxes(true), AddWaiters());
FRAME(showcase, Show(true));
FRAME(showcase_standing_still, Show(true, 0));
FRAME(showcase_unseen, Show(false));

static void Ray(benchmark::State& state) {
  AddBoxes(false);
  Frame::Run();
  float y = 0;
  for (auto _ : state) {
    // Moves each ray a little higher, through all the rows of boxes, before it starts again at the
    // bottom.
    y = y > 35 ? 0 : y + 0.1f;
    benchmark::DoNotOptimize(Physics::Ray({-1, y}, {1, 0.01f}, 10));
  }
  Scene::Active().Clear();
  Frame::Run();
}
BENCHMARK(Ray);

}  // namespace engine

BENCHMARK_MAIN();
