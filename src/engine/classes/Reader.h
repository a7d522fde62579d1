#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace engine {
class Object;
using Json = nlohmann::ordered_json;

// A value in an authored file with its path, so that mistakes can be reported with file and path
// ("content/templates/level/gate.json: children/Gate/Lantern/burnSeconds: expected a number").
class Reader {
 public:
  // `home` is the object from which paths in the file are resolved.
  Reader(const Json& json, std::string_view file, Object* home = nullptr) : _json(&json), _file(file), _home(home) {}

  const Json& json() const { return *_json; }
  Object* Home() const { return _home; }
  std::string_view File() const { return _file; }

  // A part of this value. The part must not outlive this Reader.
  Reader At(std::string_view name, const Json& json) const { return Reader(*this, name, json, _home); }
  Reader At(std::string_view name, const Json& json, Object* home) const { return Reader(*this, name, json, home); }

  Reader At(size_t index, const Json& json) const {
    Reader element(*this, "", json, _home);
    element._index = int(index);
    return element;
  }

  // Reports a mistake; reading goes on with what comes next.
  void Wrong(std::string_view text) const;
  void Expected(std::string_view what) const { Wrong("expected " + std::string(what)); }
  // The same for functions that return a pointer: return from.Fail("expected a path");
  std::nullptr_t Fail(std::string_view text) const {
    Wrong(text);
    return nullptr;
  }
  std::string Place() const;

 private:
  Reader(const Reader& outer, std::string_view name, const Json& json, Object* home)
      : _json(&json), _file(outer._file), _home(home), _outer(&outer), _name(name) {}

  const Json* _json;
  std::string_view _file;
  Object* _home;
  const Reader* _outer = nullptr;
  std::string_view _name;
  int _index = -1;  // in a list
};

}  // namespace engine
