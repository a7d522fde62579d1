#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/GameSystem.h"
#include "core/util/Singleton.h"
#include "engine/base/Event.h"

class AchievementsManager;
class AlmsManager;
class BossRushManager;
class CamerasManager;
class Cinematics;
class ColorPaletteManager;
class ControlRemapManager;
class DemakeManager;
class DialogManager;
class Entity;
class EventManager;
class ExceptionHandler;
class FMODAudioManager;
class GameAnalyticsManager;
class GameModeManager;
class GuiltManager;
class InputManager;
class Interactable;
class InventoryManager;
class LevelManager;
class LocalizationManager;
class LogicManager;
class MapManager;
class MetricManager;
class NewMapManager;
class PatchNotesManager;
class PenitenceManager;
class PersistentManager;
class Region;
class ScreenManager;
class SharedCommands;
class SkillManager;
class SpawnManager;
class TutorialManager;
class UIManager;

// The game's long-lived services, each reached through a property of its own: Core::Events->SetFlag(…). Their timed
// sequences run on Core's own object, which survives every scene change.
class Core : public Singleton<Core> {
  COMPONENT(Core, Singleton<Core>)

  // The signatures of the game's events.
  using SimpleEvent = engine::Event<>;
  using SimpleEventParam = engine::Event<const engine::Value&>;
  using GenericEvent = engine::Event<engine::Referable*>;
  using ObjectEvent = engine::Event<engine::Object*>;
  using StringEvent = engine::Event<const std::string&>;
  using EntityEvent = engine::Event<::Entity*>;
  using InteractableEvent = engine::Event<::Interactable*>;
  using RegionEvent = engine::Event<::Region*>;

  static inline engine::Ref<::EventManager> Events;
  static inline engine::Ref<::GameAnalyticsManager> GAManager;
  static inline engine::Ref<::MetricManager> Metrics;
  static inline engine::Ref<::LogicManager> Logic;
  static inline engine::Ref<::LevelManager> LevelManager;
  static inline engine::Ref<::UIManager> UI;
  static inline engine::Ref<::InputManager> Input;
  static inline engine::Ref<::FMODAudioManager> Audio;
  static inline engine::Ref<::PersistentManager> Persistence;
  static inline engine::Ref<::ScreenManager> Screen;
  static inline engine::Ref<::InventoryManager> InventoryManager;
  static inline engine::Ref<::SpawnManager> SpawnManager;
  static inline engine::Ref<::LocalizationManager> Localization;
  static inline engine::Ref<::DialogManager> Dialog;
  static inline engine::Ref<::Cinematics> Cinematics;
  static inline engine::Ref<::ExceptionHandler> ExceptionHandler;
  static inline engine::Ref<::SkillManager> SkillManager;
  static inline engine::Ref<::MapManager> MapManager;
  static inline engine::Ref<::NewMapManager> NewMapManager;
  static inline engine::Ref<::CamerasManager> CamerasManager;
  static inline engine::Ref<::GuiltManager> GuiltManager;
  static inline engine::Ref<::AchievementsManager> AchievementsManager;
  static inline engine::Ref<::ColorPaletteManager> ColorPaletteManager;
  static inline engine::Ref<::TutorialManager> TutorialManager;
  static inline engine::Ref<::ControlRemapManager> ControlRemapManager;
  static inline engine::Ref<::GameModeManager> GameModeManager;
  static inline engine::Ref<::PatchNotesManager> PatchNotesManager;
  static inline engine::Ref<::PenitenceManager> PenitenceManager;
  static inline engine::Ref<::SharedCommands> SharedCommands;
  static inline engine::Ref<::AlmsManager> Alms;
  static inline engine::Ref<::BossRushManager> BossRushManager;
  static inline engine::Ref<::DemakeManager> DemakeManager;

  static inline bool ready = false;    // both late phases have run; updates reach the systems from here on
  static inline bool preinit = false;  // the systems exist
  bool debugMode = false;              // "-console" on the command line; unused so far

  void PreInit();     // makes the systems; the landing screen calls it
  void Initialize();  // ends their start; the first level that wakes calls it

  void SetDebug(std::string_view system, bool value);  // by its class name, in any case of letters
  std::vector<std::string> GetSystemsId() const;

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override;

 private:
  struct System {
    std::string id;
    std::unique_ptr<GameSystem> system;
  };
  template <class T>
  void AddSystem(engine::Ref<T>& property, std::string_view id);
  void ReadParameters();
  void CallAll(void (GameSystem::*phase)());

  std::vector<System> systems;  // in the order of every call
};
