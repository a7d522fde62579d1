// Reads all of content/, without bringing anything to life, and names each mistake with its file.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "ContentFolder.h"
#include "audio/AudioCatalogs.h"
#include "audio/SceneAudio.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/kinds/ringers/Ringers.h"
#include "enemies/spawning/BalanceCharts.h"
#include "enemies/spawning/EnemySpawner.h"
#include "enemies/spawning/PersistentEnemy.h"
#include "engine/animation/AnimationGraph.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Clips.h"
#include "engine/content/AuthoredFile.h"
#include "engine/content/ObjectBuilder.h"
#include "engine/content/Scenes.h"
#include "engine/content/Templates.h"
#include "engine/interface/Text.h"
#include "engine/math/Spline.h"
#include "engine/picture/Figure.h"
#include "engine/picture/Material.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptFile.h"
#include "engine/sound/EventEmitter.h"
#include "engine/sound/Sounds.h"
#include "engine/texts/Texts.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/trees/TreeFile.h"
#include "entities/EntityRumble.h"
#include "entities/audio/EntityAudio.h"
#include "inventory/ItemGivers.h"
#include "inventory/Items.h"
#include "map/EditorMapData.h"
#include "story/DialogData.h"
#include "world/interactables/Door.h"
#include "world/traps/CauldronTrap.h"
#include "world/traps/TriggerBasedTrap.h"

namespace ContentTests {

namespace fs = std::filesystem;
using namespace engine;

constexpr auto kLinkedToo = fs::directory_options::follow_directory_symlink;  // ContentFolder links the game's folders

// Works in two steps: it walks all content and notes what exists and what is asked for, then
// compares the two. The notes are members that only grow, so one object serves for one Run.
class ContentCheck {
 public:
  // The order counts. Assets come first, because the checks look up sounds, terms and charts.
  // Conversations come before the files, since CheckValue needs to know which terms are spoken
  // lines. The loaders' log comes last, when everything has been loaded.
  std::set<std::string> Run() {
    LoadAssets();
    for (const std::string& path : Templates::In(""))
      if (const Object* top = Assets::Template(path)) CheckTree(*top, "content/templates/" + path + ".json");
    for (const std::string& scene : Scenes::Build()) CheckScene(scene);
    // Only now, because a door may lead to a scene that is read after its own.
    for (const auto& [target, place] : _doorTargets)
      if (!_doors.contains(target)) Say(place, "there is no door \"" + target + "\" to lead to");
    // Items are noted from templates and scenes alike, so this also has to wait for both.
    for (const auto& [item, place] : _itemsGiven)
      if (!_items.contains(item)) Say(place, "there is no " + item + " to give");
    for (const DialogObject* dialog : Assets::All<DialogObject>("")) CheckDialog(*dialog);
    for (const MsgObject* message : Assets::All<MsgObject>(""))
      CheckTranslations("content/data/" + message->path + ".json", message->GetBaseTranslationID(), message->msgLines);
    ForEachFile(Assets::Folder(), "content", ".json", &ContentCheck::CheckFile);
    ForEachFile("", "src", ".cpp", &ContentCheck::CheckSource);
    ForEachFile("", "src", ".h", &ContentCheck::CheckSource);
    for (std::string& line : ContentFolder::TakeLog()) _mistakes.insert(std::move(line));  // what the loaders found
    return _mistakes;
  }

 private:
  // The set keeps one copy of a mistake that is found twice at the same place, and sorts the lines
  // by place.
  void Say(const std::string& place, const std::string& mistake) { _mistakes.insert(place + ": " + mistake); }

  void LoadAssets() {
    for (const std::string& bank : Sounds::BankFiles()) Sounds::LoadBank(bank);
    // The path is made relative by its text alone, so folders reached through links keep the name
    // they have under content/texts.
    for (const auto& entry : fs::recursive_directory_iterator(Assets::Folder() + "content/texts", kLinkedToo))
      if (entry.path().filename() == "Languages")
        Texts::AddSource(entry.path().lexically_relative(Assets::Folder() + "content/texts").generic_string());
    // The results are not needed here: loading each asset once is what makes the loaders report
    // its mistakes.
    for (const ClassInfo* kind :
         {&DataAsset::StaticClass(), &ScriptFile::StaticClass(), &TreeFile::StaticClass(),
          &AnimationGraph::StaticClass(), &ClipSet::StaticClass(), &Figure::StaticClass(), &Material::StaticClass()})
      Assets::All(*kind, "");
    for (const FMODAudioCatalog* catalog : Assets::All<FMODAudioCatalog>(""))
      for (const FMODIndexedClip& clip : catalog->SoundEffects.clips) _soundKeys.insert(clip.Id);
    // Called only for what they report while reading the map's rows.
    for (const EditorMapData* map : Assets::All<EditorMapData>("")) map->Cells(), map->Secrets();
    for (const MapRoom* room : Assets::All<MapRoom>(""))
      if (const std::string level = fs::path(room->path).filename(),  // "D01Z02S03" lies in "Map/D01_Z02"
          zone = "Map/" + level.substr(0, 3) + '_' + level.substr(3, 3);
          !Texts::Find(zone))
        Say("content/data/" + room->path + ".json", "no term " + zone);
    for (EnemiesBalanceChart* chart : Assets::All<EnemiesBalanceChart>("")) {
      // The items can be read only after this. The Ids are kept apart for each chart, because an
      // enemy has to stand in all of them.
      chart->LoadBalanceChart();
      for (const EnemyBalanceItem& item : chart->EnemiesBalanceItems) _enemyCharts[chart->BalanceChart].insert(item.Id);
    }
    for (const BossesBalanceChart* chart : Assets::All<BossesBalanceChart>(""))
      for (const CSVReader::Row& row : chart->BossesBalance())
        if (const auto* id = std::get_if<std::string>(&row.at("Id"))) _bossCharts[chart->BalanceChart].insert(*id);
  }

  // ---- templates and scenes

  void CheckScene(const std::string& name) {
    // "D01Z02S03_LOGIC" belongs to the level "D01Z02S03". A name without '_' is taken whole. Doors
    // are noted under the level, whichever of its sections has them.
    const std::string level = name.substr(0, name.find('_'));
    const AuthoredFile file(Scenes::File(name));
    if (!file) return;
    const std::string& path = file.Name();
    // Builds the scene's objects without starting them. MakeNext runs to its end before ReadNext
    // begins, and the checks below need both to be done.
    Scene& scene = Scene::Prepare(name);
    ObjectBuilder builder(scene);
    const Reader top = file.Start(), children = top.At("children", file.json()["children"]);
    builder.AddChildren(children);
    while (builder.MakeNext()) continue;
    while (builder.ReadNext()) continue;
    std::set<std::pair<float, float>> places;  // of enemies, by which kills are remembered
    std::vector<const EnemySpawnPoint*> enemies;
    for (const Object* root : scene.Roots()) {
      CheckTree(*root, path);
      // Preparing a script brings out wrong targets and variables, which reach the result through
      // the loaders' log.
      for (LevelScript* script : root->GetAllBelow<LevelScript>(Search::All)) script->Prepare();
      for (const Door* door : root->GetAllBelow<Door>(Search::All)) {
        _doors.insert(level + ' ' + door->identificativeName);
        _doorTargets.emplace_back(door->targetScene + ' ' + door->targetDoor, path + ": " + door->Host().name);
      }
      // The map spans all scenes and keeps the first file for an id, so the mistake is told of the
      // later one and names the earlier.
      for (const UniqueId* id : root->GetAllBelow<UniqueId>(Search::All))
        if (const auto [first, isNew] = _ids.emplace(id->uniqueId, path); !isNew)
          Say(path + ": " + id->Host().name, "uniqueId \"" + id->uniqueId + "\" is also used in " + first->second);
      // Only objects that have a UniqueId are asked, since theirs is the one left empty.
      for (const PersistentObject* saved : root->GetAllBelow<PersistentObject>(Search::All))
        if (saved->Get<UniqueId>() && saved->GetPersistenID().empty())
          Say(path + ": " + saved->Host().name, "has no uniqueId, so it is not saved");
      // Remembered kills are told apart by exact position within the scene, so two points at one
      // place would share a single memory.
      for (const EnemySpawnPoint* point : root->GetAllBelow<EnemySpawnPoint>(Search::All))
        if (point->EnablePersistence && !places.emplace(point->Position().x, point->Position().y).second)
          Say(path + ": " + point->Host().name, "dies with another enemy that stands at the same place");
      // Gathered over all roots, because the checks after the loop compare enemies with things
      // under other roots.
      for (const EnemySpawnPoint* point : root->GetAllBelow<EnemySpawnPoint>(Search::All)) enemies.push_back(point);
      for (const EnemySpawnPoint* point : root->GetAllBelow<EnemySpawnPoint>(Search::All))
        if (const Enemy* enemy = point->selectedEnemy ? point->selectedEnemy->GetBelow<Enemy>(Search::All) : nullptr;
            enemy && enemy->Id.empty())
          Say(path + ": " + point->Host().name,
              point->selectedEnemy->name + " has no Id, so no chart gives its strength");
      // The other sections stay in memory, where a new game would find it as the last one left it.
      if (const auto* saved = root->GetBelow<PersistentObject>(Search::All); saved && !name.ends_with("_LOGIC"))
        Say(path + ": " + saved->Host().name, "is saved, so it belongs in the LOGIC section");
    }
    // Each kind of ringer is matched with the one kind of trap that it sets off.
    CheckRingers<ChimeRingerBehaviour, TriggerBasedTrap>(enemies, scene, path);
    CheckRingers<CauldronNunBehaviour, CauldronTrap>(enemies, scene, path);
    CheckHeaps(enemies, scene, path);
    // Has to come last: the pointers gathered in this method are worthless once the scene is left
    // and its objects are removed.
    scene.Leave();
    Frame::RemoveDestroyed();
  }

  // These enemies only set off what hangs near them.
  template <class Ringer, class Trap>
  void CheckRingers(const std::vector<const EnemySpawnPoint*>& points, const Scene& scene, const std::string& path) {
    // Less than 8 units sideways and less than 12 up or down. A bell at x 9 is too far for a
    // ringer at x 0, even at a height of 3.
    constexpr glm::vec2 kNear{8, 12};
    std::vector<Trap*> traps;
    for (const Object* root : scene.Roots())
      for (Trap* trap : root->GetAllBelow<Trap>(Search::All)) traps.push_back(trap);
    for (const EnemySpawnPoint* point : points)
      if (point->selectedEnemy && point->selectedEnemy->GetBelow<Ringer>(Search::All) &&
          std::ranges::none_of(traps, [&](const Trap* trap) {
            return glm::all(glm::lessThan(glm::abs(glm::vec2(trap->Position() - point->GetPosition())), kNear));
          }))
        Say(path + ": " + point->Host().name, "has no " + Trap::StaticClass().name + " to set off");
  }

  // Enemies are some two units wide. Closer than three they look like one, and strike together. Those of an ambush
  // appear one by one, so they may stand in a narrow place.
  void CheckHeaps(const std::vector<const EnemySpawnPoint*>& points, const Scene& scene, const std::string& path) {
    // Slightly under three, so that enemies set exactly 3 apart pass in spite of rounding. Both
    // distances must be too small: 2 sideways at the same height is a heap, but 2 sideways and 2
    // up is not.
    constexpr glm::vec2 kApart{2.99f, 1.5f};
    std::vector<std::pair<const Object*, glm::vec2>> enemies;
    for (const EnemySpawnPoint* point : points)
      if (point->selectedEnemy && !point->SpawnOnArena) enemies.emplace_back(&point->Host(), point->GetPosition());
    // Enemies that stand in the scene without a spawn point are remembered by a PersistentEnemy,
    // and count as well.
    for (const Object* root : scene.Roots())
      for (const PersistentEnemy* memory : root->GetAllBelow<PersistentEnemy>(Search::All))
        if (memory->enemy) enemies.emplace_back(&memory->enemy->Host(), memory->enemy->Position());
    // The inner loop stops at the outer one, so each pair is compared once and no enemy with
    // itself.
    for (auto one = enemies.begin(); one != enemies.end(); ++one)
      for (auto other = enemies.begin(); other != one; ++other)
        if (glm::all(glm::lessThan(glm::abs(one->second - other->second), kApart)) &&
            CanMeet(*one->first, *other->first))
          Say(path + ": " + one->first->name, "begins in a heap with " + other->first->name);
  }

  // Whether some state of the game has both. Bosses fall in any order, and a new game plus lacks nobody.
  static bool CanMeet(const Object& one, const Object& other) {
    const Stay first = StayOf(one), second = StayOf(other);
    const std::array flags{first.flag, first.until, second.flag, second.until};
    for (unsigned state = 0; state < 1u << flags.size(); ++state) {
      std::set<std::string> done;
      for (size_t i = 0; i < flags.size(); ++i)
        if (state >> i & 1) done.insert(flags[i]);
      if (first.Holds(done) && second.Holds(done)) return true;
    }
    return false;
  }

  // When an enemy is there in a new game plus: always, or as the script rooms/return has it.
  struct Stay {
    std::string flag, until;
    bool isFirst = true;
    bool Holds(const std::set<std::string>& done) const {
      return done.contains(flag) ? until.empty() || !done.contains(until) : isFirst;
    }
  };
  // Without that script above it, or without variables, an enemy gets the default Stay, which
  // holds in every state. Under the script, the object named "1" is the one that is there first.
  static Stay StayOf(const Object& enemy) {
    const auto* script = enemy.GetAbove<LevelScript>(Search::All);
    if (!script || !script->script || script->script->path != "rooms/return" || !script->variables.json) return {};
    const Json& said = *script->variables.json;
    return {said.value("flag", ""), said.value("until", ""), enemy.name == "1"};
  }

  // Tells a term from plain words: "Planted/BYE" has a slash, a capital in front and no blank,
  // while "Yes / No" has blanks. The slash is looked for first, so front() is never asked of an
  // empty text.
  static bool LooksLikeTerm(const std::string& text) {
    return text.find('/') != text.npos && std::isupper(text.front()) && text.find(' ') == text.npos;
  }

  // Serves templates and scenes alike. Some parts report at once; items and those who give them
  // are only noted, for Run to compare later.
  void CheckTree(const Object& top, const std::string& file) {
    for (const Animator* animator : top.GetAllBelow<Animator>(Search::All))
      CheckAnimator(*animator, file + ": " + animator->Host().name);
    // A tree is written for a certain class, and the object that runs it must have one.
    for (const BehaviourTree* runner : top.GetAllBelow<BehaviourTree>(Search::All))
      if (const ClassInfo* missing = runner->MissingClass())
        Say(file + ": " + runner->Host().name, "trees/" + runner->tree->path + " finds no " + missing->name);
    // One point starts the curve and each piece adds three, so the count leaves 1 when divided by
    // 3. Five points leave 2 and are reported.
    for (const Spline* spline : top.GetAllBelow<Spline>(Search::All))
      if (spline->points.size() % 3 != 1)  // what follows the last whole piece is never flown
        Say(file + ": " + spline->Host().name, "a Spline takes 4, 7, 10, … points");
    for (const SceneAudio* audio : top.GetAllBelow<SceneAudio>(Search::All)) {
      for (const AudioParam& parameter : audio->globalParameters)
        CheckParameter(file, audio->trackIdentifier, parameter.name);
      for (const AudioParamInitialized& parameter : audio->ambientParameters)
        CheckParameter(file, audio->trackIdentifier, parameter.name);
    }
    for (const EventEmitter* emitter : top.GetAllBelow<EventEmitter>(Search::All))
      for (const ParamRef& parameter : emitter->Params) CheckParameter(file, emitter->Event, parameter.Name);
    for (const Text* text : top.GetAllBelow<Text>(Search::All))
      if (LooksLikeTerm(text->text) && !Texts::Find(text->text))
        Say(file + ": " + text->Host().name, "no term " + text->text);
    for (const auto* item : top.GetAllBelow<BaseInventoryObject>(Search::All)) {
      // Notes the item under its type and id, in the same form as the givers below ask for it.
      _items.insert(std::string(NameOf(item->GetItemType())) + ' ' + item->id);
      for (const char* text : {"_CAPTION", "_DESCRIPTION", "_LORE"})
        if (const std::string term = item->GetBaseTranslationID() + text; !Texts::Find(term))
          Say(file, "no term " + term);
    }
    for (const auto* giver : top.GetAllBelow<InteractableInvAdd>(Search::All))
      if (!giver->item.empty())
        _itemsGiven.emplace_back(std::string(NameOf(giver->itemType)) + ' ' + giver->item,
                                 file + ": " + giver->Host().name);
    for (const Enemy* enemy : top.GetAllBelow<Enemy>(Search::All)) {
      CheckIsAlone<Enemy>(enemy->Host(), file);
      CheckIsAlone<EnemyBehaviour>(enemy->Host(), file);
      if (!enemy->displayName.empty() && !Texts::Find(enemy->displayName)) Say(file, "no term " + enemy->displayName);
      // Without an Id there is no line to look for. Where such an enemy is placed by a spawn
      // point, CheckScene reports it.
      if (enemy->Id.empty()) continue;
      // Bosses are known by their BossBalanceImporter and have their own charts. The Id must stand
      // in each chart of its sort, so one that is missing only in a harder game is named with that
      // chart.
      for (const auto& [chart, ids] : enemy->Get<BossBalanceImporter>() ? _bossCharts : _enemyCharts)
        if (!ids.contains(enemy->Id)) Say(file, "the Id " + enemy->Id + " has no line in " + chart);
    }
  }

  // A kind's own class stands beside the one of the template that it is like, which would go on in its place.
  template <class T>
  void CheckIsAlone(const Object& object, const std::string& file) {
    std::string names;
    for (const T* one : object.GetAll<T>()) names += (names.empty() ? "" : " and ") + std::string(one->Class().name);
    if (object.GetAll<T>().size() > 1) Say(file, object.name + " has " + names + ", of which only the first counts");
  }

  void CheckAnimator(const Animator& animator, const std::string& place) {
    if (!animator.clips) return;
    const ClipSet& clips = *animator.clips;
    // Without a graph any clip may be played, so all are checked. With one, only the clips that
    // its states name count, and events of the rest are not looked at.
    std::vector<const Clip*> played;
    if (!animator.graph)
      for (const auto& clip : clips.clips) played.push_back(clip.get());
    else
      for (const AnimationGraph::State& state : animator.graph->states) {
        // A state may have no clip; that is not a mistake.
        if (state.clip.empty()) continue;
        if (const Clip* clip = clips.Find(state.clip))
          played.push_back(clip);
        else
          Say(place, "graphs/" + animator.graph->path + " names the clip \"" + state.clip + "\", which clips/" +
                         clips.path + " lacks");
      }
    // Stands before the return for the showcase, so attacks are checked there too.
    CheckAttacks(animator, place);
    if (place.starts_with("content/templates/showcase")) return;  // its figures are only looked at
    for (const Clip* clip : played)
      for (const Clip::Event& event : clip->events) {
        // A component takes an event when its class has a method of that name for these arguments.
        // Only the components on the Animator's own object are asked.
        const auto takes = [&](const auto& one) { return one->Class().Find(event.call, event.arguments) != nullptr; };
        const auto takers = std::ranges::count_if(animator.Host().Components(), takes);
        const std::string named = event.call.Text() + " of clips/" + clips.path + ": " + std::string(clip->id.Text());
        if (!takers) Say(place, "nothing takes the event " + named);
        const auto* audio = animator.Host().Get<EntityAudio>();
        // Several takers are fine in general. If EntityAudio is one of them, the sound would come
        // twice.
        if (takers > 1 && audio && takes(audio)) Say(place, "two components sound at the event " + named);
      }
  }

  // An enemy whose attack clip has no event that strikes would only hurt whoever walks into it. The events that all
  // enemies share don't strike, but for one; a kind's own may. An AreaAttack needs none.
  void CheckAttacks(const Animator& animator, const std::string& place) {
    const auto* enemy = animator.Host().GetAbove<Enemy>(Search::All);
    if (!animator.graph || !enemy || enemy->Host().GetBelow<AreaAttack>(Search::All)) return;
    // AttackAnimationEvent always counts. Any other event counts only if none of the four shared
    // classes takes it, because then it must be meant for the kind's own class.
    const auto strikes = [](const Clip::Event& event) {
      const auto takes = [&](const ClassInfo* shared) { return shared->Find(event.call, event.arguments); };
      return event.call.Text() == "AttackAnimationEvent" ||
             std::ranges::none_of(std::array{&EnemyAnimatorInyector::StaticClass(), &ClipEffects::StaticClass(),
                                             &EntityAudio::StaticClass(), &EntityRumble::StaticClass()},
                                  takes);
    };
    for (const AnimationGraph::State& state : animator.graph->states) {
      // The states hold only indices into the graph's list of behaviours, so the attack is
      // recognised by the type found there.
      const bool attacks = std::ranges::any_of(state.behaviours, [&](int index) {
        return dynamic_cast<const GenericEnemyAttackBehaviour*>(animator.graph->behaviours[index].get());
      });
      // A clip that is missing altogether was already reported by CheckAnimator, so it is passed
      // over here.
      if (const Clip* clip = animator.clips->Find(state.clip);
          attacks && clip && std::ranges::none_of(clip->events, strikes))
        Say(place, "clips/" + animator.clips->path + ": " + state.clip + " lacks the event AttackAnimationEvent");
    }
  }

  // ---- conversations: what is said has a voice in each language

  // Its English text stands in its own file, so the terms hold only the other languages.
  void CheckTranslations(const std::string& place, const std::string& id, const std::vector<std::string>& lines) {
    for (size_t i = 0; i < lines.size(); ++i) {
      // The lines are numbered from 0: a conversation DLG_BYE with one line asks for the term
      // DLG_BYE_0.
      const std::string term = id + "_" + std::to_string(i);
      // Noted so that CheckValue doesn't miss the English text of this term later on.
      _saidInData.insert(term);
      for (const Language& language : Texts::Languages()) {
        const bool english = language.code == "en", found = Texts::Find(term, language.code);
        // Two English texts for one line could drift apart, so a second one is a mistake, while a
        // missing text counts only for enabled languages.
        if (english && found) Say(place, "its English text stands again in " + term);
        if (!english && !found && language.enabled) Say(place, "no " + language.name + " text " + term);
      }
    }
  }

  void CheckDialog(const DialogObject& dialog) {
    const std::string place = "content/data/" + dialog.path + ".json";
    CheckTranslations(place, dialog.GetBaseTranslationID(), dialog.dialogLines);
    // With an externalAnswersId the answers are not this conversation's own, so no terms are asked
    // for them here.
    if (dialog.externalAnswersId.empty())
      CheckTranslations(place, dialog.GetBaseTranslationID() + "_ANSWER", dialog.answersLines);
    // Other types of conversation need texts, but no recorded voice.
    if (dialog.dialogType != DialogObject::DialogType::Lines) return;
    for (size_t i = 0; i < dialog.dialogLines.size(); ++i) {
      // An override names one voice for all the lines. Otherwise each line has its own, made of
      // the id and its number, such as DLG_BYE_0.
      const std::string voice = dialog.useOverrideAudioKey ? dialog.overrideKey : dialog.id + "_" + std::to_string(i);
      // Each bank whose name starts with VoiceOver_ has to hold the voice, so a gap in one
      // language is named with its bank.
      for (const Bank& bank : Sounds::Banks())
        if (bank.name.starts_with("VoiceOver_") && !bank.voices.contains(voice))
          Say(place, "no voice " + voice + " in " + bank.name);
    }
  }

  // ---- sounds and texts, which are plain strings wherever they stand

  using FileCheck = void (ContentCheck::*)(const std::string& file, std::istream& text);
  // The top is cut off the reported name, so mistakes read "content/..." wherever the folder lies.
  // For the sources it is empty, so the test has to run in the folder that holds src.
  void ForEachFile(const std::string& top, const std::string& folder, std::string_view ending, FileCheck check) {
    for (const auto& entry : fs::recursive_directory_iterator(top + folder, kLinkedToo)) {
      if (entry.path().extension() != ending) continue;
      std::ifstream text(entry.path());
      (this->*check)(entry.path().generic_string().substr(top.size()), text);
    }
  }

  static bool IsSoundPath(const std::string& text) {
    return text.starts_with("event:/") || text.starts_with("snapshot:/");
  }

  // A path is looked up among the loaded sounds, any other name among the keys of the catalogs.
  void CheckSound(const std::string& place, const std::string& sound) {
    if (IsSoundPath(sound) ? !Sounds::Find(sound) : !_soundKeys.contains(sound)) Say(place, "no sound " + sound);
  }

  // What code sets is reported where it is played: the trials fail on it.
  void CheckParameter(const std::string& place, const std::string& sound, const std::string& parameter) {
    // If the sound itself doesn't exist, nothing is said about its parameter. The instance is made
    // only to be asked and is released at once.
    EventInstance event = Sounds::Create(sound);
    if (event && !event.Parameter(parameter)) Say(place, sound + " has no parameter " + parameter);
    event.release();
  }

  void CheckFile(const std::string& file, std::istream& text) {
    // Parses without exceptions and allows comments. A broken file gives a value that is neither
    // text nor structure, so CheckValue finds nothing in it.
    const Json json = Json::parse(text, nullptr, false, true);
    CheckValue(file + ": ", json, file.starts_with("content/texts/"));
    if (file.starts_with("content/events/")) CheckMusic(file, json);
  }

  // The player sets its volume apart, and a pause silences the bus of the effects.
  void CheckMusic(const std::string& file, const Json& bank) {
    for (const auto& [path, event] : bank.items()) {
      if (!path.starts_with("event:/Music/") && !path.starts_with("event:/Background Layer/")) continue;
      // An event may name its own bus; otherwise the one of the whole file holds. If neither names
      // one, the text is empty and the event is reported.
      const Json& own = event.is_object() && event.contains("bus") ? event : bank;
      if (!own.value("bus", "").starts_with("bus:/MUSIC")) Say(file, path + " is not on bus:/MUSIC");
    }
  }

  // Goes down through the whole file and lengthens the place by each key. Callers must end it with
  // ": ", because the first key is set directly behind that and later ones behind a slash, as in
  // "Planted/HELLO".
  void CheckValue(const std::string& place, const Json& value, bool holdsTexts) {
    if (value.is_string() && IsSoundPath(value)) CheckSound(place, value);
    // The form of a clip's event: in [0, "PlaySound", "Hum"] the third entry is the sound. Here a
    // bare key counts as well, which the line above would pass over.
    if (value.is_array() && value.size() == 3 && value[1] == "PlaySound") CheckSound(place, value[2]);
    if (!value.is_structured()) return;
    const auto languages = Texts::Languages();
    // A value that holds at least one language is taken for a text, and then has to hold all
    // enabled ones.
    if (holdsTexts && std::ranges::any_of(languages, [&](const Language& one) { return value.contains(one.code); }))
      for (const Language& language : languages)
        if (language.enabled && !value.contains(language.code) &&
            (language.code != "en" || !_saidInData.contains(place.substr(place.find(": ") + 2))))
          Say(place, "no text in " + language.name);
    for (const auto& item : value.items())
      CheckValue(place + (place.ends_with(' ') ? "" : "/") + item.key(), item.value(), holdsTexts);
  }

  // Code names sounds by path, by a key in a call, or by a key in the second column of a table of sounds.
  void CheckSource(const std::string& file, std::istream& text) {
    constexpr std::string_view kCalls[] = {"PlayOneShotEvent(", "PlaySfxOnCatalog(", "CreateCatalogEvent("};
    constexpr std::string_view kTables[] = {", EntitySound::", ", PlayerSound::"};
    int number = 0;
    for (std::string line; std::getline(text, line);) {
      ++number;
      // The blank belongs to the search, so the "//" inside a longer text without a blank behind
      // it doesn't cut the line. Without a comment the line keeps its length.
      line.resize(std::min(line.size(), line.find("// ")));
      // Goes from one pair of quotes to the next and looks at what stands directly before and
      // after it to tell what the text is for.
      for (size_t open = line.find('"'), close; open != line.npos && (close = line.find('"', open + 1)) != line.npos;
           open = line.find('"', close + 1)) {
        const std::string before = line.substr(0, open), quoted = line.substr(open + 1, close - open - 1);
        const std::string after = line.substr(close + 1);
        const bool isKey = std::ranges::any_of(kCalls, [&](auto call) { return before.ends_with(call); }) ||
                           std::ranges::any_of(kTables, [&](auto use) { return after.starts_with(use); });
        if (isKey && std::islower(quoted[0]) && !IsSoundPath(quoted)) continue;  // only names a sound that is held
        // A text that ends in '/' or is followed by a plus is only the beginning of a name put
        // together at run time, so it can't be looked up.
        const bool isWhole = !quoted.empty() && !quoted.ends_with('/') && !after.starts_with(" +");
        if (isWhole && (isKey || IsSoundPath(quoted))) CheckSound(file + ':' + std::to_string(number), quoted);
      }
    }
  }

  // The keys come from the audio catalogs and are complete before the first check asks for one.
  std::set<std::string> _mistakes, _soundKeys;
  std::set<std::string> _saidInData;                                       // the terms of what is said
  std::map<std::string, std::set<std::string>> _enemyCharts, _bossCharts;  // the Ids in each
  std::set<std::string> _doors;                                            // "LEVEL NAME"
  std::vector<std::pair<std::string, std::string>> _doorTargets;           // the same, and where it is asked for
  std::set<std::string> _items;                                            // "Bead RB01"
  std::vector<std::pair<std::string, std::string>> _itemsGiven;            // the same, and where
  std::map<std::string, std::string> _ids;                                 // the file that has each uniqueId
};

// Made on purpose, beside the game's own content: each must be named with its file.
struct Planted {
  // The file's path under content/, what is written there, and a part of the message that has to
  // come of it.
  const char *file, *text, *named;
};
// Each message has to contain the word "planted", or the test takes it for a real mistake. Mostly
// the file's name sees to that; the map room has it from its secret. Some entries need each other:
// planted-tree runs the tree planted, and planted4 uses the script planted-path.
constexpr Planted kPlanted[] = {
    {"templates/planted-clip.json", R"({"Animator": {"graph": "enemies/nun", "clips": "world/door"}})", "\"Walk\""},
    {"templates/planted-event.json", R"({"Animator": {"clips": "enemies/nun"}})", "PlayWalk"},
    {"templates/planted-blow.json",
     R"({"like": "Enemies/striker", "children": {"picture": {"Animator": {"clips": "enemies/chainedangel"}}}})",
     "Attack lacks the event"},
    {"clips/planted-call.json", R"({"clips": {"A": {"seconds": 1, "events": [[0, "Juggle"]]}}})", "Juggle"},
    {"clips/planted-like.json", R"({"like": "enemies/nun", "calls": {"Juggle": "PlayLeftLeg"}})", "Juggle"},
    {"trees/planted.json", R"({"for": "NunBehaviour", "do": "Juggle"})", "Juggle"},
    {"scripts/planted.json", R"({"states": {"a": {"do": "Juggle"}}})", "Juggle"},
    {"templates/planted-tree.json", R"({"BehaviourTree": {"tree": "planted"}})", "finds no NunBehaviour"},
    {"scripts/planted-path.json", R"({"states": {"a": {"do": {"ActionableActivation": {"target": "../Nowhere"}}}}})",
     "Nowhere"},
    {"scenes/planted4/LOGIC.json",
     R"({"children": {"it": {"LevelScript": {"script": "planted-path", "variables": {"tempo": 2}}}}})", "tempo"},
    {"templates/planted-button.json", R"({"like": "ui/button", "click": "Text.Juggle"})", "click"},
    {"clips/planted-key.json", R"({"clips": {"A": {"seconds": 1, "events": [[0, "PlaySound", "Hum"]]}}})", "Hum"},
    {"templates/planted-path.json", R"({"PlaySoundFXOnStart": {"eventId": "event:/Hum"}})", "eventId"},
    {"events/planted.json", R"({"event:/Planted": "level/hum"})", "level/hum"},
    {"templates/planted-parameter.json",
     R"({"EventEmitter": {"Event": "event:/SFX/Level/Wind", "Params": [{"Name": "Honey", "Value": 1}]}})", "Honey"},
    {"events/planted-music.json", R"({"event:/Music/Planted": "level/winch"})", "bus:/MUSIC"},
    {"templates/planted-round.json", R"({"Spline": {"points": [[0, 0], [1, 1], [2, 0], [1, -1], [0, 0]]}})",
     "a Spline"},
    {"templates/planted-id.json", R"({"like": "Enemies/Nun", "Nun": {"Id": "EN999"}})", "NewGamePlus"},
    {"templates/planted-boss.json", R"({"BossBody": {"Id": "BS999"}, "BossDamageTable": {}})", "BossRushHard"},
    {"templates/planted-minds.json", R"({"like": "Enemies/striker", "NunBehaviour": {}})", "only the first counts"},
    {"scenes/planted5/LOGIC.json", R"({"children": {"it": {"EnemySpawnPoint": {"selectedEnemy": "Enemies/striker"}}}})",
     "no Id"},
    {"scenes/planted10/LOGIC.json", R"({"children": {"bell": {"like": "level/traps/alarm-bell", "at": [9, 3]},
       "it": {"EnemySpawnPoint": {"selectedEnemy": "Enemies/ChimeRinger"}}}})",
     "to set off"},
    {"scenes/planted9/LOGIC.json", R"({"children": {"one": {"EnemySpawnPoint": {}}, "two": {"EnemySpawnPoint": {}}}})",
     "the same place"},
    {"scenes/planted8/LOGIC.json", R"({"children": {"one": {"EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}},
       "two": {"at": [2, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}}}})",
     "in a heap with"},
    {"scenes/planted11/LOGIC.json", R"({"children": {
       "early": {"like": "level/return", "LevelScript": {"variables": {"flag": "FIRST", "until": "SECOND"}},
         "children": {"1": {}, "2": {"EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}}, "3": {}}},
       "late": {"like": "level/return", "LevelScript": {"variables": {"flag": "SECOND"}},
         "children": {"1": {"at": [2, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}}, "2": {}, "3": {}}}}})",
     "in a heap with"},
    {"scenes/planted6/LOGIC.json", R"({"children": {"it": {"like": "level/altar"}}})", "no uniqueId"},
    {"scenes/planted7/LOGIC.json", R"({"children": {"it": {"InteractableInvAdd": {"item": "RE99"}}}})", "Relic RE99"},
    {"texts/planted.json", R"({"Planted": {"HELLO": {"en": "Hello"}}})", "Planted/HELLO"},
    {"templates/planted-term.json", R"({"text": "Planted/BYE"})", "Planted/BYE"},
    {"data/Dialog/planted.json", R"({"DialogObject": {"id": "DLG_BYE", "dialogLines": ["Bye."]}})", "voice DLG_BYE_0"},
    {"data/Dialog/planted-message.json", R"({"MsgObject": {"id": "MSG_BYE", "msgLines": ["Bye."]}})", "text MSG_BYE_0"},
    {"scenes/planted1/LOGIC.json", R"({"children": {"out": {"like": "level/door", "leadsTo": "D90Z01S01"}}})",
     "D90Z01S01"},
    {"scenes/planted2/LOGIC.json", R"({"children": {"out": {"like": "level/door", "leadsTo": "D01Z01S01"}}})",
     "no door"},
    {"scenes/planted3/LOGIC.json", R"({"children": {"it": {"UniqueId": {"uniqueId": "D01Z01S01-altar"}}}})",
     "uniqueId"},
    {"data/New Maps/Parish/D01Z01S99.json",
     R"({"MapRoom": {"corner": [90, 90], "cells": {"rows": ["."]}, "secrets": {"planted": {"rows": ["."]}}}})",
     "that planted is found"},
    {"templates/planted-field.json", R"({"Animator": {"tempo": 2}})", "Animator/tempo"}};

TEST(ContentTest, HasNoMistakeButThoseMadeOnPurpose) {
  ContentFolder::LinkGame();
  ContentFolder::Write("project.json", (std::ostringstream() << std::ifstream("content/project.json").rdbuf()).str());
  // All are written before the check begins, so that they are found in the same walk as the game's
  // own files.
  for (const Planted& one : kPlanted) ContentFolder::Write(one.file, one.text);
  const std::set<std::string> mistakes = ContentCheck().Run();

  const auto has = [](const std::string& line, std::string_view part) { return line.find(part) != line.npos; };
  // One line must have both the file and the message, so the right mistake reported for the wrong
  // file doesn't count.
  for (const Planted& one : kPlanted)
    EXPECT_TRUE(std::ranges::any_of(mistakes, [&](auto& line) { return has(line, one.file) && has(line, one.named); }))
        << "the mistake in " << one.file << " passes";
  // What is left concerns the game's own content. Each line fails by itself, so one run shows them
  // all.
  for (const std::string& line : mistakes)
    if (!has(line, "planted")) ADD_FAILURE() << line;
}

}  // namespace ContentTests
