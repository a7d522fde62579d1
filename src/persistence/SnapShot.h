#pragma once
#include <map>
#include <memory>

#include "core/PersistentInterface.h"
#include "engine/classes/Reader.h"

// What a save slot holds: a record of each game system, and for every level one of each object that remembers.
class SnapShot {
 public:
  using Records = std::map<std::string, std::shared_ptr<const PersistentData>>;  // by UniqId

  Records commonElements;
  std::map<std::string, Records> sceneElements;  // by the level's name in small letters

  void Clear() { *this = {}; }
  void Copy(const SnapShot& other) { *this = other; }  // the records are shared

  template <class T = PersistentData>
  std::shared_ptr<const T> Find(const std::string& id) const {  // of a game system; may be none
    const auto found = commonElements.find(id);
    return found == commonElements.end() ? nullptr : std::dynamic_pointer_cast<const T>(found->second);
  }

  engine::Json Write() const;
  // Adds what the file holds to what is there, or throws and adds nothing.
  void Read(const engine::Json& file, const std::string& path);
};
