#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/classes/Describe.h"

namespace engine {
class Object;

// Something that is loaded by path, once, and shared: a second load returns the same live object.
class Asset : public Described {
  DESCRIBED(Asset, Described)
  std::string path;  // below its kind's folder, without the ending: "player/zerizazu/head"
  std::string Name() const { return path.substr(path.rfind('/') + 1); }

  // Marks it as in use and reloads what was released; called each time it is drawn or played.
  void Use() {
    _usedInRound = _round;
    if (_released) {
      _released = false;
      Restore();
    }
  }

 protected:
  // Frees its pixels or samples, which Restore loads again.
  virtual void Release() {}
  virtual void Restore() {}

 private:
  friend class Assets;
  static inline int _round = 0;  // counts the calls of ReleaseUnused
  int _usedInRound = _round;
  bool _released = false;
};

// Authored data of the game's own: a file in content/data whose one key is its class. Code may write to its fields, so
// they are never released.
SUBCLASS(DataAsset, Asset)

// Where the files of one kind of asset lie, and how one is read. Registered once, beside the kind's code:
//   static const AssetFiles sprites(Sprite::StaticClass(), "pictures", ".png", &LoadSprite);
struct AssetFiles {
  using Load = std::unique_ptr<Asset> (*)(const std::string& file,
                                          const std::string& path);  // null if it failed, which is reported
  AssetFiles(const ClassInfo& type, std::string folder, std::string ending, Load load);
};

class Assets {
 public:
  // A missing asset is reported once and returns null.
  template <class T>
  static T* Get(std::string_view path) {
    return dynamic_cast<T*>(Get(T::StaticClass(), path));
  }
  static Asset* Get(const ClassInfo& type, std::string_view path);
  static Asset* Find(const ClassInfo& type, std::string_view path);  // logs nothing if it is missing

  // All assets of a class below a folder, in name order.
  template <class T>
  static std::vector<T*> All(std::string_view folder) {
    std::vector<T*> found;
    for (Asset* asset : All(T::StaticClass(), folder))
      if (T* one = dynamic_cast<T*>(asset)) found.push_back(one);
    return found;
  }
  static std::vector<Asset*> All(const ClassInfo& type, std::string_view folder);

  // Takes what was written to the data of the game's own in a folder since it was loaded. The live objects stay.
  static void ReadAgain(std::string_view folder);

  // A template (prefab) is a live object tree from content/templates; later copies carry what is written to it.
  static Object* Template(std::string_view path);

  // Frees the pictures and sounds that were not used since the last call. They load again when they are used.
  static void ReleaseUnused();

  // The folder that holds content/, found beside the program or above it, or named by the environment variable CONTENT.
  static const std::string& Folder();  // ends with "/"
  static std::string File(std::string_view kind, std::string_view path, std::string_view ending);
  // The paths of all files below a folder of that kind, in name order. A missing folder counts as empty.
  static std::vector<std::string> PathsIn(std::string_view kind, std::string_view folder, std::string_view ending);
};

}  // namespace engine
