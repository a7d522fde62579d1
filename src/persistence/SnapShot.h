#pragma once
#include <map>
#include <memory>

#include "core/PersistentInterface.h"
#include "engine/classes/Reader.h"

// The content of a save slot: one record for each game system, and for each visited level one for each
// PersistentObject.
class SnapShot {
 public:
  using Records = std::map<std::string, std::shared_ptr<const PersistentData>>;  // by UniqId

  Records commonElements;
  std::map<std::string, Records> sceneElements;  // by the level's name in lower case

  void Clear() { *this = {}; }
  void Copy(const SnapShot& other) { *this = other; }  // the records are shared

  template <class T = PersistentData>
  std::shared_ptr<const T> Find(const std::string& id) const {  // in commonElements; null if it is not there
    const auto found = commonElements.find(id);
    return found == commonElements.end() ? nullptr : std::dynamic_pointer_cast<const T>(found->second);
  }

  std::string Print() const;  // as compact JSON; throws if a record can't be written
  // Replaces the content with that of the file, or throws and changes nothing.
  void Read(const engine::Json& file, const std::string& path);

 private:
  // Records never change once they are made, so Print keeps the text of each level until its records are replaced.
  struct PrintedLevel {
    Records records;
    std::string text = "{}";
  };
  mutable std::map<std::string, PrintedLevel> _printed;
};
