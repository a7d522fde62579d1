#pragma once
#include <functional>

#include "engine/scene/Object.h"

namespace engine {

// A set of root objects that came from one file and leave together.
class Scene : public Referable {
 public:
  static Scene& Add(std::string name);  // a new one, loaded after the others

  const std::string name;
  std::span<Object* const> Roots() const { return _roots; }
  void Clear();  // destroys all its objects
  bool Alive() const { return _alive; }

  // ---- coming and going over several frames
  // A scene that is still being filled. Its objects are not awake, and no search finds them.
  static Scene& Prepare(std::string name);
  // Calls Wake on its objects while hasTime allows. Once all are awake they are activated and can be found.
  bool WakeUp(const std::function<bool()>& hasTime);  // true: it is loaded now
  void Leave();  // unloads it: its objects are destroyed, and it goes at the end of the frame

  // ---- the loaded ones, in load order
  static std::span<Scene* const> All();
  static Scene& Active();  // where new objects go; there is always one
  static void SetActive(Scene& scene);
  static Scene& Kept();       // of the objects that survive scene changes
  static Scene& Templates();  // never active, never among All

  // ---- looking up through all loaded scenes, in load order, then hierarchy
  template <class T>
  static T* FindAny(Search search = Search::Active) {
    T* found = nullptr;
    Visit(search, [&](const Object& object) { return (found = object.Get<T>()) != nullptr; });
    return found;
  }
  template <class T>
  static std::vector<T*> FindAll(Search search = Search::Active) {
    std::vector<T*> found;
    Visit(search, [&](const Object& object) {
      for (T* one : object.GetAll<T>()) found.push_back(one);
      return false;
    });
    return found;
  }
  static Object* FindNamed(std::string_view name, Search search = Search::Active);
  static Object* FindTagged(std::string_view tag, Search search = Search::Active);
  static std::vector<Object*> FindAllTagged(std::string_view tag, Search search = Search::Active);

  template <class F>
  static void Visit(Search search, F&& visit) {
    for (size_t number = 0; number < All().size(); ++number) {
      const Scene& scene = *All()[number];
      for (size_t i = 0; i < scene._roots.size(); ++i)
        if (scene._roots[i]->Visit(search, visit)) return;
    }
  }

 private:
  friend class Object;
  Scene(std::string name, bool alive);
  std::vector<Object*> _roots;
  std::vector<Ref<Object>> _sleeping;  // parents first
  size_t _awake = 0;                   // of them
  bool _alive;
};

}  // namespace engine
