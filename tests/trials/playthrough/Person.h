#pragma once
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <functional>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "Fighter.h"
#include "bosses/framework/BossBrain.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

// Fights as people do: he strikes whenever he can, sees an attack late, presses at about the right time, errs, and
// learns by being hurt and by dying. To find out what would help him, he plays it in a copy of the process.
class Person : public engine::Referable {
 public:
  struct Nature {
    int reaction;      // frames until he sees an attack
    float mistakes;    // share of the blows that he misjudges
    int hurtsToLearn;  // by an attack, before he tries to avoid it
    int deaths;        // by which he has learnt before
  };
  static constexpr Nature kAverage{21, 0.15f, 3, 0}, kPractised{15, 0.05f, 1, 0}, kExperienced{21, 0.15f, 0, 2};

  Person(Fighter& fighter, Nature nature, int seed)
      : _fighter(fighter), _nature(nature), _dice(seed), _deaths(nature.deaths) {}

  int blows = 0, frames = 0;          // of the last fight
  std::map<std::string, float> pain;  // the life that he has lost since he set out, by who took it
  std::string hurtLastBy;

  // The fighter must be unkillable. From now on this counts the life that he would have left.
  void SetOut() {
    _pilgrim = Core::Logic->Zerizazu;
    _pilgrim->OnDamageTaken.Add(this, &Person::OnHurt);
    _attack.clear();
    blows = 0;
    pain.clear();
    Revive();
  }

  void Revive() {
    _life = _pilgrim->Stats.Life.CurrentMax();
    _flasks = int(_pilgrim->Stats.Flask.Final());
  }

  bool Dead() const { return _life <= 0; }

  // Between two blows he asks whether to go elsewhere.
  bool Beats(Enemy& boss, const std::function<bool()>& goesElsewhere = {}) {
    constexpr int kLongest = 8 * 60 * 60;  // frames
    SetOut();
    for (BossBrain* brain : engine::Scene::FindAll<BossBrain>()) brain->OnAttackStarts.Add(this, &Person::OnAttack);
    const int start = _fighter.Frames();
    _boss = &boss;
    while (_boss && !_boss->Dead() && _life > 0 && _fighter.Frames() - start < kLongest)
      if (!goesElsewhere || !goesElsewhere()) Exchange(*_boss);
    frames = _fighter.Frames() - start;
    _pilgrim->OnDamageTaken.Remove(this, &Person::OnHurt);
    const bool wins = _life > 0 && (!_boss || _boss->Dead());
    _deaths += !wins;
    return wins;
  }

  // Fights until the next blow has hit him or not, or for a while if none comes. He stops striking once he leaves.
  void Exchange(Enemy& enemy, const std::function<bool()>& leaves = {}) {
    constexpr int kDrinking = 57;      // frames
    constexpr float kThirsty = 0.45f;  // of his life
    _boss = &enemy;
    _leaves = leaves;
    const EntityStats& stats = _pilgrim->Stats;
    const float full = stats.Life.CurrentMax();
    const Blow next = Foresee(kForesight, [this](int) { _fighter.Fight(*_boss); });
    const bool comes = next.frame >= 0;
    if (_flasks > 0 && _life < full * kThirsty && _pilgrim->Status.IsGrounded && (!comes || next.frame > kDrinking)) {
      --_flasks;
      _life = std::min(full, _life + stats.FlaskHealth.Final());
      for (int frame = 0; frame < kDrinking; ++frame) _fighter.Wait();
      return;
    }
    const int until = comes ? std::max(next.frame - kDecision, 0) : kForesight - kDecision;
    for (int frame = 0; frame < until; ++frame) Strike();
    if (!comes || Avoid(next, next.frame - until)) return;
    for (int frame = until; frame <= next.frame; ++frame) Strike();
  }

 private:
  struct Blow {
    int frame = -1;     // from now; -1 if none comes
    int announced = 0;  // the fighter's frame at which the attack began
    char attack[64] = "";
  };
  enum Answer { Jump, JumpOver, JumpAway, DashThrough, DashAway, Parry, WalkAway, kAnswers };
  static constexpr int kForesight = 150, kDecision = 45, kAnswerFrames = 36;

  void OnAttack(std::string_view name) {
    _attack = name;
    _attackAt = _fighter.Frames();
  }

  // Who doesn't name his attacks is known by his poses.
  void OnHurt(float life) {
    std::string name = _attack;
    int announced = _attackAt;
    const engine::Object* by = _pilgrim->DamageArea->LastHit.AttackingEntity;
    const Enemy* enemy = by ? by->Get<Enemy>() : nullptr;
    const Enemy* who = enemy ? enemy : _boss.Get();
    if (name.empty() && who) {
      const auto& pose = who->Animator->State();
      name = who->EntityName + ' ' + std::string(pose.id.Text());
      announced = _fighter.Frames() - int(pose.time * pose.length * 60);
    }
    if (_foreseen) {
      if (_foreseen->frame >= 0) return;
      _foreseen->frame = _fighter.Frames() - _copiedAt;
      _foreseen->announced = announced;
      std::snprintf(_foreseen->attack, sizeof _foreseen->attack, "%s", name.c_str());
      return;
    }
    const bool knows = _hurts[name]++ > 0;
    if (knows && life >= _pilgrim->Stats.Life.CurrentMax()) return;  // what kills at once is learnt by one death
    _life -= life;
    hurtLastBy = by && !enemy ? by->name : who ? who->EntityName : "?";
    pain[hurtLastBy] += life;
    ++blows;
  }

  void Strike() {
    if (_boss && (!_leaves || !_leaves())) _fighter.Fight(*_boss);
  }

  // The first blow that would hit him in so many frames.
  template <class Play>
  Blow Foresee(int count, Play play) {
    constexpr int kPatience = 30;  // seconds
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe is left");
    const pid_t copy = fork();
    Blow blow;
    if (copy == 0) {
      alarm(kPatience);
      _foreseen = &blow;
      _copiedAt = _fighter.Frames();
      try {
        for (int frame = 0; frame < count && blow.frame < 0 && _boss && !_boss->Dead(); ++frame) play(frame);
      } catch (const std::exception&) {  // he has left the room
      }
      _exit(write(ends[1], &blow, sizeof blow) != sizeof blow);
    }
    close(ends[1]);
    if (read(ends[0], &blow, sizeof blow) != sizeof blow) blow = {};
    close(ends[0]);
    waitpid(copy, nullptr, 0);
    return blow;
  }

  // False if he does nothing about it.
  bool Avoid(const Blow& blow, int in) {
    constexpr float kKnownAtFirst = 0.35f, kLearntByADeath = 0.25f, kScatter = 3;  // frames
    constexpr int kLeads[] = {8, 14, 4, 22, 32}, kMostIdeas = 10;                  // frames before the blow
    const std::string attack = blow.attack;
    if (_hurts[attack] < _nature.hurtsToLearn || Unit() < _nature.mistakes) return false;
    const int now = _fighter.Frames(), earliest = std::max(0, blow.announced + _nature.reaction - now);
    const int late = int(std::normal_distribution<float>(0, kScatter)(_dice));
    const float difficulty = _difficulties.try_emplace(attack, Unit()).first->second;
    if (difficulty > kKnownAtFirst + kLearntByADeath * float(_deaths))
      return Do(Answer(int(Unit() * float(kAnswers)) % kAnswers), std::max(earliest, in - kLeads[1] + late));

    std::vector<int>& worked = _worked[attack];
    worked.resize(kAnswers * std::size(kLeads));
    std::vector<int> ideas;
    for (int idea = 0; idea < int(worked.size()); ++idea)
      if (in - kLeads[idea / kAnswers] >= earliest) ideas.push_back(idea);
    std::ranges::stable_sort(ideas, std::greater(), [&](int idea) { return worked[idea]; });
    if (ideas.size() > kMostIdeas) ideas.resize(kMostIdeas);
    for (const int idea : ideas) {
      const int press = in - kLeads[idea / kAnswers];
      const auto answer = Answer(idea % kAnswers);
      const Blow then =
          Foresee(in + kLeads[1], [&](int frame) { frame < press ? Strike() : Step(answer, frame - press); });
      worked[idea] += then.frame < 0 ? 1 : -1;
      if (then.frame < 0) return Do(answer, std::max(earliest, press + late));
    }
    return false;
  }

  bool Do(Answer answer, int press) {
    for (int frame = 0; frame < press; ++frame) Strike();
    for (int frame = 0; frame < kAnswerFrames; ++frame) Step(answer, frame);
    return true;
  }

  void Step(Answer answer, int frame) {
    constexpr float kWays[kAnswers] = {0, 1, -1, 1, -1, 0, -1};  // 1 is towards the boss
    constexpr int kSteering = 30;
    constexpr struct {
      int action, from, to;
    } kButtons[kAnswers] = {{InputActions::Jump, 0, 18}, {InputActions::Jump, 0, 18}, {InputActions::Jump, 0, 18},
                            {InputActions::Dash, 1, 12}, {InputActions::Dash, 1, 12}, {InputActions::Parry, 0, 3},
                            {InputActions::Dash, 0, 0}};
    if (frame == 0) _way = _boss && _boss->GetPosition().x < _pilgrim->Position().x ? -1 : 1;
    engine::Input::ReleaseAll();
    if (frame < kSteering) engine::Input::SetAxis(InputActions::Move_Horizontal, kWays[answer] * _way);
    if (const auto& button = kButtons[answer]; frame >= button.from && frame < button.to)
      engine::Input::Press(button.action);
    _fighter.RunFrames(1);
  }

  float Unit() { return std::uniform_real_distribution<float>(0, 1)(_dice); }

  Fighter& _fighter;
  const Nature _nature;
  std::mt19937 _dice;  // the game has its own
  engine::Ref<Enemy> _boss;
  engine::Ref<Zerizazu> _pilgrim;
  std::function<bool()> _leaves;
  float _life = 0, _way = 1;
  int _flasks = 0, _deaths, _attackAt = 0, _copiedAt = 0;
  std::string _attack;
  Blow* _foreseen = nullptr;                                      // only in a copy
  std::map<std::string, int> _hurts;                              // by attack, like the next two
  std::map<std::string, float> _difficulties;                     // he knows the answer once he has learnt as much
  static inline std::map<std::string, std::vector<int>> _worked;  // how much more often an idea helped than not
};
