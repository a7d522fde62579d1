/*
 * Loads figures from their JSON files and places, measures and paints their parts for a pose.
 * FigureFile fills in the parts, finds their pictures and works out _parentsFirst, an order in
 * which a part comes after the one that carries it. PosedParts and Bounds call Place in that
 * order, because it builds on the result for the parent. The results lie in one list that all
 * figures share, so posing another figure overwrites them.
 */
#include "engine/picture/Figure.h"

#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(Figure)
DESCRIBE(FigurePart, FIELDS(on, at, turn, scale, pivot, picture))

int Figure::Find(std::string_view part) const {
  const auto found = std::ranges::find(_parts, part, &FigurePart::name);
  return found == _parts.end() ? -1 : int(found - _parts.begin());
}

Sprite* Figure::Picture(std::string_view picture) const {
  if (const auto known = _found.find(picture); known != _found.end()) return known->second;
  // The entry is made before the search, so a picture that doesn't exist is remembered as null and
  // sought only once. The folders must be complete before the first call.
  Sprite*& found = _found[std::string(picture)];
  for (size_t i = 0; i < _folders.size() && !found; ++i)
    found = static_cast<Sprite*>(Assets::Find(Sprite::StaticClass(), _folders[i] + std::string(picture)));
  return found;
}

static std::vector<Figure::PosedPart> places;  // of the figure that was posed last

// The part that carries it must have its place already.
const Figure::PosedPart& Figure::Place(size_t number, const Pose& pose) const {
  static const PartPose kAtRest;
  const FigurePart& part = _parts[number];
  const PartPose& change = number < pose.size() ? pose[number] : kAtRest;
  const Affine own = Affine::Of(part.at + change.at, part.turn + change.turn, part.scale * change.scale);
  PosedPart& placed = places[number];
  // The parent's transform and alpha already include those of its own parents. A part at alpha 0.5
  // on one at 0.5 is painted with 0.25.
  placed.transform = part.parent < 0 ? own : places[size_t(part.parent)].transform * own;
  placed.alpha = part.parent < 0 ? change.alpha : places[size_t(part.parent)].alpha * change.alpha;
  placed.picture = change.picture ? change.picture : part.sprite;
  // Puts the pivot at 0, 0, about which the part turns: pivot 0, 0.5 and size 2, 1 give a
  // rectangle from 0, -0.5 to 2, 0.5. Without a picture the old rectangle stays, so callers check
  // the picture first.
  if (placed.picture) placed.rect = Rect::At(-part.pivot * placed.picture->Size(), placed.picture->Size());
  return placed;
}

std::span<const Figure::PosedPart> Figure::PosedParts(const Pose& pose) const {
  // The list only grows, so it may be longer than this figure needs; the returned span is cut to
  // its parts.
  places.resize(std::max(places.size(), _parts.size()));
  for (const int number : _parentsFirst) Place(size_t(number), pose);
  return {places.data(), _parts.size()};
}

Rect Figure::Bounds(const Pose& pose, const Affine& transform, const Rect* sought) const {
  places.resize(std::max(places.size(), _parts.size()));
  Rect all{transform.origin, transform.origin};
  bool first = true;
  for (const int number : _parentsFirst) {
    const PosedPart& part = Place(size_t(number), pose);
    if (!part.picture || part.alpha <= 0) continue;
    const Rect bounds = (transform * part.transform).Around(part.rect);
    // The first visible part replaces the starting point, which would otherwise stretch the bounds
    // to the origin. If nothing is visible, that point is the result.
    all = std::exchange(first, false) ? bounds : all.Joined(bounds);
    if (sought && sought->Overlaps(all)) break;
  }
  return all;
}

void Figure::Paint(const Pose& pose, const Brush& brush) const {
  Brush own = brush;
  // These come in the order of _parts and not of _parentsFirst, so a part can be painted before
  // the one that carries it.
  for (const PosedPart& part : PosedParts(pose)) {
    if (!part.picture || part.alpha <= 0) continue;
    own.transform = brush.transform * part.transform;
    own.colour.a = brush.colour.a * part.alpha;
    Painter::Quad(part.picture->Region(), part.rect, own);
  }
}

// ---- its file

class FigureFile {
 public:
  static std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
    const AuthoredFile authored(file);
    if (!authored) return nullptr;
    auto figure = std::make_unique<Figure>();
    FigureFile(*figure).Read(authored.Start());
    return figure;
  }

 private:
  explicit FigureFile(Figure& figure) : _figure(figure), _parts(figure._parts) {}

  void Read(const Reader& start) {
    const Json& json = start.json();
    if (!json.is_object()) return start.Expected("{ }");
    for (const auto& [key, value] : json.items())
      if (key != "like" && key != "pictures" && key != "parts")
        start.At(key, value).Wrong("a figure has like, pictures and parts");
    // The order matters, whatever the order in the file: like replaces all parts and folders, so
    // it must come before the figure's own are added. Pictures and parents are sought when both
    // are complete.
    if (json.contains("like")) ReadLike(start.At("like", json["like"]));
    if (json.contains("pictures")) ReadFolder(start.At("pictures", json["pictures"]));
    if (json.contains("parts")) ReadParts(start.At("parts", json["parts"]));
    FindPictures(start);
    FindParents(start);
  }

  void ReadLike(const Reader& at) {
    Ref<Figure> like;
    TypeOf<Ref<Figure>>().read(&like, at);
    if (!like) return;
    _parts = like->_parts;
    _figure._folders = like->_folders;
  }

  void ReadFolder(const Reader& at) {
    std::string folder;
    TypeOf<std::string>().read(&folder, at);
    _figure._folders.insert(_figure._folders.begin(), folder);
  }

  void ReadParts(const Reader& at) {
    if (!at.json().is_object()) return at.Expected("{ } with the parts");
    for (const auto& [name, json] : at.json().items()) {
      // A part that came from like is changed in place and keeps its number, and with it its turn
      // in painting. A new one goes to the end.
      int number = _figure.Find(name);
      if (number < 0) {
        number = int(_parts.size());
        FigurePart& part = _parts.emplace_back();
        part.name = part.picture = name;
      }
      ReadRecord(&_parts[size_t(number)], FigurePart::StaticClass(), at.At(name, json));
    }
  }

  void FindPictures(const Reader& at) {
    for (FigurePart& part : _parts) {
      part.sprite = part.picture.empty() ? nullptr : _figure.Picture(part.picture);
      if (!part.sprite && !part.picture.empty())
        at.Wrong("parts/" + part.name + ": there is no picture \"" + part.picture + '"');
    }
  }

  void FindParents(const Reader& at) {
    for (FigurePart& part : _parts) {
      part.parent = _figure.Find(part.on);
      if (part.parent < 0 && !part.on.empty()) at.Wrong("parts/" + part.name + "/on: there is no part " + part.on);
    }
    std::vector<bool> placed(_parts.size());
    auto& order = _figure._parentsFirst;
    // Each round adds the parts whose parent has its place. If cape hangs on trunk but stands
    // before it, the first round adds trunk and the second cape. A round that adds nothing ends
    // the search.
    for (size_t before = 1; before != order.size() && order.size() < _parts.size();) {
      before = order.size();
      for (size_t i = 0; i < _parts.size(); ++i)
        if (!placed[i] && (_parts[i].parent < 0 || placed[size_t(_parts[i].parent)]))
          placed[i] = true, order.push_back(int(i));
    }
    for (size_t i = 0; i < _parts.size(); ++i) {
      // What is left carries itself in a circle or hangs on such a circle. It loses its parent, so
      // that Place never needs a place that isn't there yet.
      if (placed[i]) continue;
      at.Wrong("parts/" + _parts[i].name + ": it would carry itself");
      _parts[i].parent = -1;
      order.push_back(int(i));
    }
  }

  Figure& _figure;
  std::vector<FigurePart>& _parts;
};
static const AssetFiles figures(Figure::StaticClass(), "figures", ".json", &FigureFile::Load);

}  // namespace engine
