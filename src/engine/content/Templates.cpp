/*
 * Loads templates in two steps: the objects are created at once, while their fields wait in a
 * queue until the outermost Loading ends. So templates may refer to each other in a circle, since
 * the objects exist before the fields that point to them are read.
 */
#include "engine/content/Templates.h"

#include <filesystem>
#include <memory>
#include <vector>

#include "engine/base/ByName.h"
#include "engine/content/Assets.h"
#include "engine/content/AuthoredFile.h"
#include "engine/content/Loading.h"
#include "engine/content/ObjectBuilder.h"
#include "engine/scene/Scene.h"

namespace engine {

// ---- files that refer to each other

static std::vector<std::function<void()>>& Waiting() {
  static auto& waiting = *new std::vector<std::function<void()>>;
  return waiting;
}

void Loading::Later(std::function<void()> readFields) {
  const Loading loading;
  Waiting().push_back(std::move(readFields));
}

// Runs the queue while the depth is still 1, so a Loading inside a call only adds to it. The loop
// goes by index and moves each function out first, as the vector may grow and move its contents.
Loading::~Loading() {
  if (_depth == 1)
    for (size_t i = 0; i < Waiting().size(); ++i) {
      const auto readFields = std::move(Waiting()[i]);  // the call may add more
      readFields();
    }
  if (!--_depth) Waiting().clear();
}

// ---- templates

namespace {
struct Template {
  std::unique_ptr<AuthoredFile> file;
  std::unique_ptr<ObjectBuilder> builder;  // until its fields are read
  Object* top = nullptr;
};

ByName<Template>& All() {
  static auto& all = *new ByName<Template>;
  return all;
}

// Taking the builder out makes a later call do nothing, such as the queued one after Finish.
void ReadFields(Template& standing) {
  if (const auto builder = std::exchange(standing.builder, {}))
    while (builder->ReadNext()) {
    }
  standing.file.reset();
}
}  // namespace

bool Templates::Exists(std::string_view path) {
  return All().contains(path) || std::filesystem::exists(Assets::File("templates", path, ".json"));
}

std::vector<std::string> Templates::In(std::string_view folder) {
  return Assets::PathsIn("templates", folder, ".json");
}

Object* Templates::WithoutFields(std::string_view path) {
  if (const auto known = All().find(path); known != All().end()) return known->second.top;
  if (!Exists(path)) return nullptr;
  // The entry stays even if the file fails, so later calls give null without reading it again. The
  // queued call refers to it, so it must keep its place.
  Template& made = All()[std::string(path)];
  made.file = std::make_unique<AuthoredFile>(Assets::File("templates", path, ".json"));
  if (!*made.file) return nullptr;
  made.builder = std::make_unique<ObjectBuilder>(Scene::Templates());
  made.builder->Add(made.file->Start(), std::string(path.substr(path.rfind('/') + 1)));
  while (made.builder->MakeNext()) {
  }
  made.top = made.builder->Top();
  Loading::Later([&made] { ReadFields(made); });
  return made.top;
}

// The path must be known already.
void Templates::Finish(std::string_view path) { ReadFields(All().find(path)->second); }

}  // namespace engine
