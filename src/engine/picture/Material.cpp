/*
 * Keeps a shader's values in a short list of names and reads them from JSON. The setters go
 * through Put, which gives the material a new version number; the getters go through Find and fall
 * back to a default. The loader passes a file's keys to Read one by one and calls Check last,
 * because the shader's name may come after the values that belong to it.
 */
#include "engine/picture/Material.h"

#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/picture/Shader.h"

namespace engine {

DESCRIBE(Material)

static unsigned writes = 0;

bool Material::HasShader(std::string_view path) { return !Shader::SourceOf(path).empty(); }

// The pointer holds until Put adds a name, which can move the list.
const Material::Value* Material::Find(std::string_view name) const {
  for (const Named& setting : _settings)
    if (setting.name == name) return &setting.value;
  return nullptr;
}

// The counter is shared by the materials, and it rises even if the value is the same as before. A
// new value may have another type than the one it replaces.
void Material::Put(std::string_view name, Value value) {
  _version = ++writes;
  if (const Value* found = Find(name)) return void(const_cast<Value&>(*found) = std::move(value));
  _settings.push_back({std::string(name), std::move(value)});
}

template <class T>
static T Get(const Material::Value* setting, T otherwise) {
  // A value of another type counts as not set: GetFloat of a colour gives 0.
  const T* value = setting ? std::get_if<T>(setting) : nullptr;
  return value ? *value : otherwise;
}

void Material::SetKeyword(std::string_view keyword, bool on) { Put(keyword, on ? 1.f : 0.f); }
bool Material::HasKeyword(std::string_view keyword) const { return GetFloat(keyword) != 0; }
float Material::GetFloat(std::string_view name) const { return Get(Find(name), 0.f); }
Colour Material::GetColour(std::string_view name) const { return Get(Find(name), Colour::White()); }
Texture* Material::GetTexture(std::string_view name) const { return Get(Find(name), Ref<Texture>()); }

// ---- its file

class MaterialFile {
 public:
  static std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
    const AuthoredFile authored(file);
    if (!authored) return nullptr;
    auto material = std::make_unique<Material>();
    const Reader start = authored.Start();
    if (!start.json().is_object()) return start.Expected("{ }"), nullptr;
    for (const auto& [key, json] : start.json().items()) Read(*material, key, start.At(key, json));
    Check(*material, start);
    return material;
  }

 private:
  static void Read(Material& material, const std::string& key, const Reader& at) {
    if (key == "shader") return TypeOf<std::string>().read(&material._shader, at);
    if (key == "blend") return TypeOf<Material::Blend>().read(&material.blend, at);
    if (key == "on") {
      std::vector<std::string> keywords;
      TypeOf<std::vector<std::string>>().read(&keywords, at);
      for (const std::string& keyword : keywords) material.SetKeyword(keyword, true);
    } else if (key.front() == '_') {
      ReadSetting(material, key, at);
    } else {
      at.Wrong("a material has shader, blend, on, and the values of its shader");
    }
  }

  static void ReadSetting(Material& material, const std::string& name, const Reader& at) {
    const Json& json = at.json();
    // A list of colours and a single colour can both be arrays, and the first item tells them
    // apart. [0.4, 0.1, 0.2] is one colour, ["#402030", "#ffffff"] is a list, and an empty array
    // is read as one colour.
    const bool colours = json.is_array() && !json.empty() && !json[0].is_number();
    if (json.is_number()) return material.Set(name, json.get<float>());
    if (colours) return material.Set(name, ValueAt<std::vector<Colour>>(at));
    if (json.is_array() || (json.is_string() && json.get<std::string>().front() == '#'))
      return material.Set(name, ValueAt<Colour>(at));
    material.Set(name, ValueAt<Ref<Texture>>(at).Get());
  }

  template <class T>
  static T ValueAt(const Reader& at) {
    T value{};
    TypeOf<T>().read(&value, at);
    return value;
  }

  static void Check(const Material& material, const Reader& start) {
    const std::string text = Shader::SourceOf(material._shader);
    // Without a text each setting would be reported as unknown, so this one message stands for
    // them.
    if (text.empty()) return start.Wrong("there is no shader \"" + material._shader + '"');
    for (const Material::Named& setting : material._settings)
      if (text.find(setting.name) == text.npos)
        start.Wrong("the shader " + material._shader + " knows no " + setting.name);
  }
};
static const AssetFiles materials(Material::StaticClass(), "materials", ".json", &MaterialFile::Load);

}  // namespace engine
