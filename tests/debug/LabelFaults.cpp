/*
 * Reads the screen's draw list and reports, as lines of text, labels that a player can hardly read
 * and sprites without a picture. The constructor of Look gathers the visible labels and, for each
 * part directly below a scene's root, the area its pictures cover. Faults then holds each label
 * against its clip, its window, its button and the labels drawn before it. Rectangles are compared
 * on the canvas, where Placement::Cover has brought them. Look keeps plain pointers into the scene
 * and a reference to the draw list, so neither may change while it is in use.
 */
#include "LabelFaults.h"

#include <map>
#include <regex>

#include "data/MsgManager.h"
#include "engine/art/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "ui/window/Button.h"

namespace Kd521 {
namespace {

constexpr float SMALLEST_LETTERS = 16;  // of the 960 of the screen's height
// In units of the canvas, and for what is lost in total along an axis: 3 at the left and 3 at the
// right make 6, which is too much.
constexpr float TOLERANCE = 4;

// The loop stops at the object without a parent, so the root's name is left out: a title in a shop
// below the root gives shop/title. A root gives its own name.
std::string PathOf(const SceneObject& object) {
    std::string path = object.name();
    for (const auto* above = object.parent(); above && above->parent(); above = above->parent())
        path = above->name() + "/" + path;
    return path;
}

struct ShownLabel {
    const Label* label;
    std::size_t place;  // in the order of drawing
    Rect letters;       // on the canvas, without outline and shadow
    Rect clip;
    float size;  // of the letters, on the canvas

    Rect seen() const { return Intersection(letters, clip); }
    std::string name() const { return PathOf(label->object()) + " \"" + label->text() + "\""; }
};

// Climbs until the parent is a root. Two objects belong to the same window if this gives the same
// pointer for both. For a root, or what lies directly below it, the object itself comes back.
const SceneObject* PartOf(const SceneObject& object) {
    const SceneObject* part = &object;
    while (part->parent() && part->parent()->parent()) part = part->parent();
    return part;
}

Rect LettersOf(const Label& label, const Placement& placement) {
    const Text& text = label.layout();
    const TextStyle style = label.style();
    // Fitting may have changed the font size, and outline and shadow shrink with it: a style of 40
    // laid out at 20 turns an outline of 4 into 2, so the margin is 3. The lower bound of 1 keeps
    // a font size of 0 from dividing by zero.
    const float scale = text.fontSize() / std::max(style.fontSize, 1.F), margin = style.outline * scale + 1;
    const Vec2 shadow = style.shadowColor.a > 0 ? style.shadow * scale : Vec2(0, 0), none{0, 0};
    // A shadow widens the bounds just on the side it falls to. With (3, -2), the minimum moves by
    // 2 in y and the maximum by 3 in x.
    const Rect ink = Rect::Between(text.bounds().min() + margin - glm::min(shadow, none),
                                   text.bounds().max() - margin - glm::max(shadow, none));
    const Rect box = label.box();
    // Flips y from the text's direction to that of the box: in a box at y 0 with height 100, ink
    // at 10 with height 20 begins at 70.
    return placement.Cover({box.x + ink.x, box.y + box.height - ink.y - ink.height, ink.width, ink.height});
}

bool IsInside(const Rect& inner, const Rect& outer) {
    const Vec2 lost = inner.size() - Intersection(inner, outer).size();
    return lost.x <= TOLERANCE && lost.y <= TOLERANCE;
}

// Lays the text out again without a limit and compares the lines: if three are needed and two are
// there, something is missing.
bool IsCutOff(const Label& label) {
    TextStyle style = label.style();
    if (style.fit != TextFit::Clamp && style.maxLines == 0) return false;
    // The size that fitting arrived at has to stay. At the style's own size, a text that was
    // shrunk could need more lines and be reported although it is whole.
    style.fontSize = label.layout().fontSize();
    style.maxLines = 0;
    style.fit = TextFit::ResizeHeight;
    return LayOut(label.text(), style)->lines() > label.layout().lines();
}

// Whether there is a word in Latin letters in a language that has others. Names are allowed, and samples of
// the window viewer.
bool IsForeign(const Label& label) {
    using enum LangType::ID;
    const LangType::ID language = MsgManager::currentLangType();
    if (language != MSG_LANG_TYPE_HIN && language != MSG_LANG_TYPE_RUS) return false;
    static const std::regex WORD("[A-Za-z]{2,}");
    // Matches are taken out before a word is looked for, so the colour code in [ff8800] does not
    // count as one.
    static const std::regex NO_WORDS(
        R"(\[[0-9A-Fa-f]{6,8}\]|\[-\]|VIP|OK|UTC|Facebook|Apple|Android|iOS|TORVANE AMBREVALE SLOTS|)"
        R"(\[DEBUG\].*|DEBUG|ERROR|TITLE|TEXT|XXX)");
    const std::string& object = label.object().name();
    return object != "name" && object != "letters" && object != "FriendsLabel" &&
           !object.ends_with("NameLabel") &&
           std::regex_search(std::regex_replace(label.text(), NO_WORDS, ""), WORD);
}

// Whether a label is cut off. Rows at the ends of a list may be, and what lies in a drawer that is shut.
bool IsClipped(const ShownLabel& shown) {
    // With its middle outside the clip, a label counts as hidden, not as cut.
    if (!shown.clip.Contains(shown.letters.center())) return false;
    Ref<ScrollView> list;
    for (const auto* above = &shown.label->object(); above && !list; above = above->parent()) {
        list = above->GetComponent<ScrollView>();
    }
    // The nearest list above excuses a loss along its own direction: in a vertical list a row may
    // be cut at the bottom, but not at the side.
    const Vec2 lost = shown.letters.size() - Intersection(shown.letters, shown.clip).size();
    return (lost.x > TOLERANCE && !(list && list->movesHorizontally())) ||
           (lost.y > TOLERANCE && !(list && list->movesVertically()));
}

class Look {
public:
    Look(Screen& screen, const std::set<const SceneObject*>& behind) : order_(screen.order()) {
        for (std::size_t i = 0; i < order_.size(); ++i) {
            const DrawList::Item& item = order_[i];
            const auto* const widget = dynamic_cast<const Widget*>(item.component);
            // Both alphas count together: 0.3 and 0.3 make 0.09, which is too faint to matter.
            if (!widget || item.alpha * widget->alpha() < 0.1F) continue;
            const SceneObject* const part = PartOf(widget->object());
            if (behind.contains(part)) continue;
            const auto* const label = dynamic_cast<const Label*>(widget);
            if (!label) {
                const Rect box = item.placement.Cover(widget->box());
                // No mask or rays behind the window.
                const bool isDrawn = IsPicture(*widget) && box.width < screen.canvas().x;
                // Grows to span all pictures of the part. A part without any gets no entry, and
                // Faults then skips the test against the window.
                if (isDrawn) windows_[part] = Union(windows_[part], box);
            } else if (label->text().find_first_not_of(" \n") != std::string::npos) {
                const Rect letters = LettersOf(*label, item.placement);
                if (letters.empty() || Intersection(letters, order_.clip(item)).empty()) continue;
                // The length of placement.y is the scale of the height: letters of 30 at a scale
                // of 0.5 are 15 high, less than SMALLEST_LETTERS.
                labels_.push_back({label, i, letters, order_.clip(item),
                                   label->layout().fontSize() * glm::length(item.placement.y)});
            }
        }
    }

    // Moves the list out at the end, so it is meant to be called once for each Look.
    std::vector<std::string> Faults() {
        for (std::size_t i = 0; i < labels_.size(); ++i) {
            const ShownLabel& shown = labels_[i];
            const std::string& text = shown.label->text();
            if (text.contains("$$_") || text.contains("MSG_ID_")) Add("no text", shown);
            if (IsForeign(*shown.label)) Add("not in the player's language", shown);
            if (IsCutOff(*shown.label) || IsClipped(shown)) Add("cut off", shown);
            if (shown.size < SMALLEST_LETTERS) Add(fmt::format("only {:.1f} high", shown.size), shown);
            const auto window = windows_.find(PartOf(shown.label->object()));
            if (window != windows_.end() && !IsInside(shown.seen(), window->second))
                Add("out of its window", shown);
            if (!IsInsideItsButton(shown)) Add("out of its button", shown);
            // labels_ is in the order of drawing, so this meets each pair once, with the upper
            // label first, as IsOn expects.
            for (std::size_t j = 0; j < i; ++j) {
                if (IsOn(shown, labels_[j])) Add("on " + labels_[j].name(), shown);
            }
        }
        return std::move(faults_);
    }

private:
    static bool IsPicture(const Widget& widget) {
        return dynamic_cast<const Sprite*>(&widget) || dynamic_cast<const TextureWidget*>(&widget);
    }
    void Add(const std::string& what, const ShownLabel& shown) {
        faults_.push_back(what + ": " + shown.name());
    }

    // Looks at the direct parent alone. A label elsewhere, or a button without a sprite of its
    // own, passes.
    bool IsInsideItsButton(const ShownLabel& shown) const {
        const SceneObject* const button = shown.label->object().parent();
        if (!button || !button->GetComponent<Button>()) return true;
        const auto face = button->GetComponent<Sprite>();
        return !face || IsInside(shown.letters, PlacementOf(*button).Cover(face->box()));
    }

    // Whether one label lies on another. A picture between them, such as a stamp, may cover the lower one.
    bool IsOn(const ShownLabel& upper, const ShownLabel& lower) const {
        const Rect common = Intersection(upper.seen(), lower.seen());
        if (common.width <= TOLERANCE || common.height <= TOLERANCE ||
            upper.label->text() == lower.label->text())
            return false;
        // A window in front of another.
        if (PartOf(upper.label->object()) != PartOf(lower.label->object())) return false;
        // Just what is drawn between the two can hide the lower one, and it has to be nearly
        // opaque and cover the whole area they share.
        for (std::size_t i = lower.place + 1; i < upper.place; ++i) {
            const auto* const widget = dynamic_cast<const Widget*>(order_[i].component);
            if (widget && IsPicture(*widget) && order_[i].alpha * widget->alpha() > 0.9F &&
                IsInside(common, order_[i].placement.Cover(widget->box())))
                return false;
        }
        return true;
    }

    DrawList& order_;
    std::map<const SceneObject*, Rect> windows_;  // what their pictures cover
    std::vector<ShownLabel> labels_;
    std::vector<std::string> faults_;
};

}  // namespace

// A set taken before a window opens can serve as `behind` afterwards. The pointers in it are
// compared there and not followed.
std::set<const SceneObject*> ShownParts(Screen& screen) {
    std::set<const SceneObject*> parts;
    DrawList& order = screen.order();
    for (std::size_t i = 0; i < order.size(); ++i) parts.insert(PartOf(order[i].component->object()));
    return parts;
}

std::vector<std::string> FindLabelFaults(Screen& screen, const std::set<const SceneObject*>& behind) {
    return Look(screen, behind).Faults();
}

std::vector<std::string> FindMissingSprites(Screen& screen, const std::set<const SceneObject*>& behind) {
    std::vector<std::string> faults;
    DrawList& order = screen.order();
    for (std::size_t i = 0; i < order.size(); ++i) {
        const auto* const sprite = dynamic_cast<const Sprite*>(order[i].component);
        // A sprite is at fault if it has a name and an atlas was set, but info() finds nothing;
        // one without a name is passed over.
        if (!sprite || sprite->sprite().empty() || !sprite->atlas().wasSet() || sprite->info()) continue;
        if (!behind.contains(PartOf(sprite->object())))
            faults.push_back("no picture " + sprite->sprite() + ": " + PathOf(sprite->object()));
    }
    return faults;
}

}  // namespace Kd521
