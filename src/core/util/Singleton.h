#pragma once
#include <string>

#include "core/Log.h"
#include "engine/app/Application.h"
#include "engine/scene/Scene.h"

// A component with a single instance. Instance() finds it in the loaded scenes, or creates it on a new object that
// survives scene changes.
template <class T, bool kLogsCreation = true>
class Singleton : public engine::Component {
 public:
  using Self = Singleton;
  using Super = engine::Component;
  static engine::ClassInfo& StaticClass() { return engine::Component::StaticClass(); }

  // Returns null once the application is quitting.
  static T* Instance() {
    const std::string& type = T::StaticClass().name;
    if (engine::Application::Quitting()) {
      engine::Warn("[Singleton] Instance '" + type +
                   "' already destroyed on application quit. Won't create again - returning null.");
      return nullptr;
    }
    if (_instance) return _instance;
    const auto found = engine::Scene::FindAll<T>();
    if (found.empty()) {
      engine::Object& host = engine::Object::Create("(singleton) " + type);
      host.Keep();
      _instance = host.Add<T>();
      if (kLogsCreation) engine::Note("[Singleton] Created: " + host.name);
      return _instance;
    }
    _instance = found.front();
    if (found.size() > 1)
      engine::Error(
          "[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
          "Reopenning the scene might fix it.");
    else
      engine::Note("[Singleton] Using instance already created: " + _instance->Host().name);
    return _instance;
  }

 private:
  static inline engine::Ref<T> _instance;
};

// A Singleton whose creation is not logged.
template <class T>
using SingletonSerialized = Singleton<T, false>;
