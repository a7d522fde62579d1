#pragma once
#include <algorithm>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "enemies/framework/EnemyBehaviour.h"
#include "engine/classes/EnumNames.h"
#include "engine/tween/Tween.h"

class EnemyAction;

// A part of a fight, which lasts until the boss's life falls below the share of the next one.
struct BossBrainPhase {
  RECORD(BossBrainPhase)
  float belowLife = 1;               // from 0 to 1; not read for the first phase
  std::vector<std::string> attacks;  // to draw from; a name that stands twice is twice as likely
  std::string opening;               // an attack that is queued when the phase begins; may be empty
  glm::vec2 waitSeconds{1, 1};       // least and most between two attacks
};

// Leads a boss through its fight: the intro, then one attack at a time with a waiting period after each, then its
// death. A kind names its attacks in an enumeration, adds a sequence for each in OnAwake, and lists them by name in
// the phases of its template.
class BossBrain : public EnemyBehaviour {
  COMPONENT(BossBrain, EnemyBehaviour)
  enum class Stage { Asleep, Intro, Waiting, Attacking, Dying, Dead };

  // Authored.
  std::vector<BossBrainPhase> phases;      // without any it draws from all its attacks
  engine::Ref<engine::Object> laterLooks;  // switched on by the second phase; may be empty

  engine::Event<std::string_view> OnAttackStarts;  // with its name

  void StartIntro();
  Stage CurrentStage() const { return _stage; }
  bool IsFighting() const { return _stage == Stage::Waiting || _stage == Stage::Attacking; }
  virtual int CurrentPhase() const { return _phase; }
  virtual std::vector<std::string> AttacksOfPhase() const;  // empty if it has no phases
  std::vector<std::string> AttackNames() const;

  void Damage() override {}
  void Death() override;

 protected:
  static constexpr int kNoAttack = -1;  // Draw returns it to wait once more instead of attacking

  template <class Id, class Kind>
  void AddAttack(Id id, engine::Sequence (Kind::*attack)()) {
    _attacks.push_back({int(id), engine::NameOf(id), [this, attack] { return (static_cast<Kind*>(this)->*attack)(); }});
  }
  // For an attack that is an EnemyAction: `launch` starts it.
  template <class Id, class Kind>
  void AddAttack(Id id, EnemyAction& (Kind::*launch)()) {
    const auto run = [this, launch] { return Perform((static_cast<Kind*>(this)->*launch)()); };
    _attacks.push_back({int(id), engine::NameOf(id), run});
  }
  std::optional<int> Named(std::string_view name) const;  // reports an unknown one
  std::string_view NameOfAttack(int attack) const;        // empty for an unknown one
  bool HasAttack(int attack) const { return std::ranges::count(_attacks, attack, &AttackRow::id) > 0; }

  // ---- for a kind to override
  virtual engine::Sequence Intro();  // the player can't be hurt meanwhile; see introHoldsPlayer
  virtual engine::Sequence Dying();  // the player can't be hurt meanwhile; it may end by switching the boss off
  // The draw leaves out attacks that are not allowed, and then the last one, each only if that leaves any.
  virtual bool Allows(int /*attack*/) { return true; }
  virtual int Draw();  // the next attack, if none is queued
  virtual float Weight(int /*attack*/) { return 1; }
  virtual void OnPhaseBegins(int phase);
  virtual void OnInterrupted() {}  // ends what an attack may leave running: a window, a beam, a dash
  virtual float DrawWait();        // seconds before the next attack
  virtual engine::Sequence WaitingPeriod(float seconds) { co_await engine::Seconds(seconds); }

  // ---- for its attacks and reactions
  glm::vec3 PlayerPosition() const;                // its own while there is no player
  engine::Sequence Perform(EnemyAction& started);  // awaits the action, and stops it if the attack is cut short
  template <class Id>
  void QueueAttack(Id attack) {
    queuedActions.push_back(int(attack));
  }
  template <class Id>
  void QueueAttackFirst(Id attack) {
    queuedActions.push_front(int(attack));
  }
  template <class Id>
  bool IsQueued(Id attack) const {
    return std::ranges::count(queuedActions, int(attack)) > 0;
  }
  void ClearQueue() { queuedActions.clear(); }
  std::optional<int> QueuedActionsPop();  // takes the next one out
  void FallAsleep();                      // stops whatever runs, even its death; StartIntro begins the fight anew
  // These two cut short whatever runs, for a counter or a stagger.
  void LaunchAttack(int attack) { Restart(0, attack); }
  void StartWaitingPeriod(float seconds) { Restart(seconds, std::nullopt); }
  void LaunchReaction(int attack);  // as LaunchAttack, but lastAttack stays what it was

  // Slides it along x, for a lunge or a hop. It hurts nobody by contact until OnDisplaced.
  void Displace(float offset, float seconds);
  virtual void OnDisplaced();

  // ---- for a kind to set
  bool leadsFight = true;          // false: its intro and death leave player and shots as they are
  bool introHoldsPlayer = true;    // false: he keeps the controls while it appears
  bool onePhaseAtEachHit = false;  // a hit that crosses two thresholds begins only the first phase

  std::optional<int> lastAttack, secondLastAttack;  // the two that were started last
  std::deque<int> queuedActions;                    // they are launched in this order, instead of draws
  engine::Tween _displacement;
  float extraRecoverySeconds = 0;  // an attack may set it; it lengthens the next waiting period

  void Begin() override;

 private:
  struct AttackRow {
    int id;
    std::string_view name;
    std::function<engine::Sequence()> run;
  };

  engine::Sequence Open();
  engine::Sequence Fight(float wait, std::optional<int> first);
  engine::Sequence Fall();
  void Restart(float wait, std::optional<int> first);
  void Interrupt();
  int NextAttack();
  void CheckNextPhase();
  void BeginPhase(int phase);

  std::vector<AttackRow> _attacks;
  std::vector<int> _available, _candidates;
  engine::SequenceHandle _running;
  engine::Ref<EnemyAction> _action;
  Stage _stage = Stage::Asleep;
  int _phase = 0;
};
