/*
 * Finds authored files below content/ and turns them into shared live objects. Each kind of file
 * registers a folder, an ending, a load function and a cache; lookups walk the registered kinds
 * and go through LoadFrom, which fills the cache. Game data is one such kind: its object is made
 * at once, while its fields wait for the outermost Loading to end, so that files can refer to each
 * other in circles. A round counter shared with Asset decides what ReleaseUnused lets go.
 */
#include "engine/content/Assets.h"

#include <SDL_filesystem.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/base/ByName.h"
#include "engine/content/AuthoredFile.h"
#include "engine/content/Loading.h"
#include "engine/content/Templates.h"
#include "engine/scene/Object.h"

namespace engine {
namespace fs = std::filesystem;
DESCRIBE(Asset)

// ---- where content/ is

static std::string FindFolder() {
  // CONTENT is taken as it stands, without looking for project.json in it. The division by "" adds
  // the closing separator that File relies on.
  if (const char* set = std::getenv("CONTENT")) return fs::path(set) / "";
  char* program = SDL_GetBasePath();
  fs::path above = program ? program : ".";
  SDL_free(program);
  // Climbs one folder at a time and ends where a path is its own parent: at the root, or once "."
  // has become empty.
  for (; above != above.parent_path(); above = above.parent_path())
    if (fs::exists(above / "content/project.json")) return above / "";
  Error(
      "the folder content/ is neither beside the program nor above it; the environment variable CONTENT can name the "
      "folder that holds it");
  return "./";
}

const std::string& Assets::Folder() {
  static const auto& folder =
      *new std::string(FindFolder());  // never freed, since another thread may read files until the program ends
  return folder;
}

// With "data", "enemies/rat" and ".json" this gives Folder() followed by
// content/data/enemies/rat.json.
std::string Assets::File(std::string_view kind, std::string_view path, std::string_view ending) {
  std::string file = Folder() + "content/";
  return file.append(kind).append("/").append(path).append(ending);
}

// Whether a link leads to a folder that it lies in, so that its files would be found without end.
static bool LeadsBack(const fs::path& link) {
  std::error_code none;
  // equivalent() follows the link, so its target is compared with each folder above it. A link
  // content/data/a/loop to content/data differs from content/data/a, then matches at content/data.
  for (fs::path below = link; below != below.parent_path(); below = below.parent_path())
    if (fs::equivalent(below.parent_path(), link, none)) return true;
  return false;
}

// Linked folders are walked as well, because is_directory looks through a link; that is why links
// need the LeadsBack test.
static void AddFiles(std::vector<fs::path>& files, const fs::path& folder, std::string_view ending) {
  std::error_code none;
  for (const fs::directory_entry& entry : fs::directory_iterator(folder, none))
    if (!entry.is_directory(none)) {
      if (entry.path().extension() == ending) files.push_back(entry.path());
    } else if (!entry.is_symlink() || !LeadsBack(entry.path())) {
      AddFiles(files, entry.path(), ending);
    }
}

std::vector<std::string> Assets::PathsIn(std::string_view kind, std::string_view folder, std::string_view ending) {
  const fs::path top = File(kind, "", "");
  std::vector<fs::path> files;
  AddFiles(files, top / folder, ending);
  std::vector<std::string> paths;
  // content/data/enemies/rat.json becomes "enemies/rat", the same form that serves as the key in
  // loaded.
  for (const fs::path& file : files) paths.push_back(file.lexically_relative(top).replace_extension().generic_string());
  // A directory_iterator promises no order.
  std::ranges::sort(paths);
  return paths;
}

// ---- kinds of files

namespace {
struct FilesOfKind {
  const ClassInfo* type;
  std::string folder, ending;
  AssetFiles::Load load;
  ByName<std::unique_ptr<Asset>> loaded;  // null for files that failed to load
};

// Created on first use, because kinds are registered by static objects whose order across source
// files is not fixed. It is never destroyed, so assets outlive all static objects.
std::vector<std::unique_ptr<FilesOfKind>>& Kinds() {
  static auto& kinds = *new std::vector<std::unique_ptr<FilesOfKind>>;
  return kinds;
}

Asset* LoadFrom(FilesOfKind& kind, std::string_view path) {
  // A null entry is an answer too: a file that failed is not tried again until ReadAgain erases
  // its entry.
  if (const auto known = kind.loaded.find(path); known != kind.loaded.end()) return known->second.get();
  const std::string file = Assets::File(kind.folder, path, kind.ending);
  // No entry is made for a missing file, so one that is added later is still found.
  if (!fs::exists(file)) return nullptr;
  // Destroyed after the path is set below, so fields that wait for this Loading are read into an
  // asset that knows its path.
  const Loading loading;
  // The entry exists, as null, before the load runs, so a load that yields nothing leaves the mark
  // of a failure.
  auto& [name, asset] = *kind.loaded.try_emplace(std::string(path)).first;
  Guarded(file, [&] { asset = kind.load(file, name); });
  if (asset) asset->path = name;
  return asset.get();
}
}  // namespace

AssetFiles::AssetFiles(const ClassInfo& type, std::string folder, std::string ending, Load load) {
  Kinds().push_back(std::make_unique<FilesOfKind>(FilesOfKind{&type, std::move(folder), std::move(ending), load, {}}));
}

// A kind fits if the wanted class is the kind's own or derives from it, so a class of data leads
// to the DataAsset kind. The result can still be another class of that kind; All filters those
// out, and the Get template casts them to null.
Asset* Assets::Find(const ClassInfo& type, std::string_view path) {
  for (const auto& kind : Kinds())
    if (type.Is(*kind->type))
      if (Asset* asset = LoadFrom(*kind, path)) return asset;
  return nullptr;
}

Asset* Assets::Get(const ClassInfo& type, std::string_view path) {
  Asset* asset = Find(type, path);
  if (!asset) WarnOnce("there is no " + type.name + " \"" + std::string(path) + '"');
  return asset;
}

std::vector<Asset*> Assets::All(const ClassInfo& type, std::string_view folder) {
  std::vector<Asset*> found;
  for (const auto& kind : Kinds()) {
    if (!type.Is(*kind->type)) continue;
    for (const std::string& path : PathsIn(kind->folder, folder, kind->ending))
      if (Asset* asset = LoadFrom(*kind, path); asset && asset->Class().Is(type)) found.push_back(asset);
  }
  return found;
}

// Use stamps an asset with the current round, and a new asset starts with that stamp. One loaded
// in round 0 and never used survives the first call, as 0 equals 0, and is released by the second,
// as 0 differs from 1. The Asset object itself stays, so pointers to it remain valid.
void Assets::ReleaseUnused() {
  for (const auto& kind : Kinds())
    for (const auto& [path, asset] : kind->loaded) {
      if (!asset || asset->_released || asset->_usedInRound == Asset::_round) continue;
      asset->_released = true;
      asset->Release();
    }
  ++Asset::_round;
}

Object* Assets::Template(std::string_view path) {
  const Loading loading;
  Object* top = Templates::WithoutFields(path);
  if (!top) WarnOnce("there is no template \"" + std::string(path) + '"');
  return top;
}

// ---- data of the game's own: {"EnemyStats": {"life": 40}}, or {"like": "rat", "EnemyStats": {"speed": 3}}

// The file's other key, if that names a class of data.
static const ClassInfo* ClassOfData(const Reader& start, std::string& name) {
  const Json& json = start.json();
  // With "like" two keys are needed, without it one; {"like": "rat"} alone fails, since 1 is not 1
  // + 1.
  if (!json.is_object() || json.size() != 1 + json.count("like")) return start.Fail("expected one key, the class");
  for (const auto& [key, value] : json.items())
    if (key != "like") name = key;
  const ClassInfo* type = ClassInfo::Named(name);
  if (type && type->make && type->Is(DataAsset::StaticClass())) return type;
  return start.Fail('"' + name + "\" is no class of data");
}

// The fields of what it is like come first, so that its own replace them.
static void ReadData(DataAsset& data, const Reader& start, int depth = 0) {
  // Bounds the chain, which also ends a circle: depths 0 to 7 may follow a "like", and one met at
  // depth 8 is reported.
  constexpr int kDeepest = 8;
  std::string name;
  const ClassInfo* type = ClassOfData(start, name);
  if (!type) return;
  // The other data may be of the same class or a base class, whose fields this object has as well.
  if (!data.Class().Is(*type)) return start.Wrong(data.Class().name + " can't be like a " + name);
  if (const auto like = start.json().find("like"); like != start.json().end()) {
    const Reader at = start.At("like", *like);
    if (!like->is_string() || depth == kDeepest) return at.Expected("the path of other data, not like itself");
    // Reads the other file, not its live asset, so values that code wrote to that asset are not
    // inherited. If rat sets life to 40 and this file sets speed to 3, the object gets both.
    if (const AuthoredFile other(Assets::File("data", like->get_ref<const std::string&>(), ".json")); other)
      ReadData(data, other.Start(), depth + 1);
  }
  ReadRecord(static_cast<Described*>(&data), *type, start.At(name, start.json()[name]));
}

static std::unique_ptr<Asset> LoadData(const std::string& file, const std::string&) {
  // Shared, because a std::function must be copyable and an AuthoredFile can only be moved. The
  // waiting function keeps the file alive for its Readers.
  auto read = std::make_shared<AuthoredFile>(file);
  std::string name;
  const ClassInfo* type = *read ? ClassOfData(read->Start(), name) : nullptr;
  if (!type) return nullptr;
  std::unique_ptr<Asset> asset(static_cast<Asset*>(type->make().release()));
  // The bare pointer holds because the cache takes over the asset and erases only null entries.
  Loading::Later([read, data = static_cast<DataAsset*>(asset.get())] {
    Guarded(read->Name(), [&] { ReadData(*data, read->Start()); });
  });
  return asset;
}
static const AssetFiles data(DataAsset::StaticClass(), "data", ".json", &LoadData);

void Assets::ReadAgain(std::string_view folder) {
  // The result of find is used unchecked; it relies on the registration of DataAsset just above.
  FilesOfKind& kind =
      **std::ranges::find(Kinds(), &DataAsset::StaticClass(), [](const auto& one) { return one->type; });
  for (const std::string& path : PathsIn(kind.folder, folder, kind.ending)) {
    const auto known = kind.loaded.find(path);
    // Data that nobody has asked for is left alone; its first load will read the new file anyway.
    if (known == kind.loaded.end()) continue;
    if (!known->second) {
      // The loop runs over the list of paths, not over the map, so erasing here does not disturb
      // it.
      kind.loaded.erase(known);  // its mistake may be gone
    } else if (const AuthoredFile file(File(kind.folder, path, kind.ending)); file) {
      Guarded(file.Name(), [&] { ReadData(static_cast<DataAsset&>(*known->second), file.Start()); });
    }
  }
}

}  // namespace engine
