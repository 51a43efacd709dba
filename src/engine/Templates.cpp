/*
 * Reads YAML files into trees of template objects, keeps one tree per file and copies such trees
 * into the world. Requests go through Read, which answers from its entries or hands the text of a
 * new file to the Builder. That makes the objects and queues the components; their fields are read
 * when the whole tree stands, with FieldReader turning text into values, references and
 * operations. A template that uses another comes back into Read through the current Templates.
 * Faults are gathered per file, and a single one costs the file its tree.
 */
#include "engine/Templates.h"

#include "engine/FieldReader.h"

namespace engine {
namespace {

Templates* currentTemplates_ = nullptr;

// The result is also the key of the entries, so "ui/Button.prefab" and "ui/Button" both mean
// "ui/Button.yaml" and share one entry.
std::string FileOf(std::string_view address) {
    constexpr std::string_view ENDING = ".prefab";
    if (address.ends_with(ENDING)) address.remove_suffix(ENDING.size());
    return std::string(address) + ".yaml";
}

}  // namespace

// --- values and references in a template's text ---

void FieldReader::Fail(std::string_view text) const {
    throw TextError(fmt::format("{}:{}: {}", file, value.line, text));
}

void FieldReader::FailWithoutComponent() const {
    Fail(Scalar() + " has no component of the kind that is needed here");
}

const std::string& FieldReader::Scalar() const {
    if (value.kind != TextNode::Kind::Scalar) Fail("a single value is needed here");
    return value.text;
}

double FieldReader::Number() const {
    const std::string& text = Scalar();
    double number = 0;
    // The number must take up the whole text: "1.5x" stops at the x and fails. A leading space or
    // plus sign fails too, as from_chars accepts neither.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) Fail("no number: " + text);
    return number;
}

bool FieldReader::Flag() const {
    const std::string& text = Scalar();
    if (text != "true" && text != "false") Fail("true or false is needed here, not " + text);
    return text == "true";
}

std::vector<double> FieldReader::Numbers(std::size_t least, std::size_t most) const {
    if (value.kind != TextNode::Kind::List || value.items.size() < least || value.items.size() > most) {
        const std::string count = least < most ? fmt::format("{} to {}", least, most) : std::to_string(most);
        Fail(fmt::format("a list of {} numbers is needed here", count));
    }
    std::vector<double> numbers;
    for (const TextNode& item : value.items) numbers.push_back(At(item).Number());
    return numbers;
}

// A path that ends in .prefab gives the root of the loaded template itself, not a copy. Other
// paths are tried from this object upwards, so the nearest match wins.
Ref<SceneObject> FieldReader::Node(std::string_view path) const {
    if (path.ends_with(".prefab")) {
        const auto found = Templates::current().Load(std::string(path));
        if (!found) Fail(fmt::format("no such template: {}", path));
        return found;
    }
    if (path == ".") return &object_;
    // At each level what lies below is tried before the object's own name. The root of the file is
    // the last level, so nothing above it can be reached.
    for (SceneObject* object = &object_; object; object = object == &root_ ? nullptr : object->parent()) {
        if (auto found = object->FindPath(path); found.wasSet()) return found;
        if (object->name() == path) return object;
    }
    Fail(fmt::format("no such object: {}", path));
}

// "Menu.Show fast now" splits at the first space into "Menu.Show" and the argument "fast now",
// then at the last dot into the target Menu and the operation Show. An operation that is not found
// gives an empty callback, whereas an unknown target fails in Node.
Callback<> FieldReader::FindOperation(const std::string& text) const {
    const std::size_t space = text.find(' ');
    std::string name = text.substr(0, space);
    const std::string argument = space == std::string::npos ? "" : text.substr(space + 1);
    Ref<SceneObject> target(&object_);
    const std::size_t dot = name.rfind('.');
    if (dot != std::string::npos) {
        target = Node(name.substr(0, dot));
        name.erase(0, dot + 1);
    }
    // Without a dot the nearest object upwards that has the operation provides it, and among its
    // components the first one does.
    for (SceneObject* object = target.get(); object; object = object == &root_ ? nullptr : object->parent()) {
        for (const auto& component : object->components()) {
            const TypeInfo* type = TypeInfo::Of(*component);
            const Operation* operation = type ? type->FindOperation(name) : nullptr;
            if (operation) return operation->bind(*component, argument);
        }
        if (dot != std::string::npos) return {};  // a named object is meant itself, not those above it
    }
    // Reached just by names without a dot, so an operation of a component hides a common one of
    // the same name.
    const CommonOperation* common = FindCommonOperation(name);
    if (!common) return {};
    // Bound to the object at which the text stands, even though the search has gone up to the
    // root.
    return {&object_, [common, argument](SceneObject& caller) { (*common)(caller, argument); }};
}

Callback<> FieldReader::BindOperation(const std::string& text) const {
    Callback<> operation = FindOperation(text);
    if (!operation) Fail("no such operation: " + text);
    return operation;
}

// An Error in one field goes to the callback and the next field is read. The key "enabled" is
// taken before the type's own fields are asked.
void FieldReader::Fill(Component& component, const std::function<void(const Error&)>& fault) const {
    const TypeInfo* type = TypeInfo::Of(component);
    for (const auto& [name, item] : value.fields) {
        try {
            FieldReader reader = At(item);
            if (name == "enabled") {
                component.SetEnabled(reader.Flag());
                continue;
            }
            const Field* field = type->FindField(name);
            if (!field) reader.Fail(fmt::format("{} has no field {}", type->name, name));
            field->Read(component, reader);
        } catch (const Error& error) {
            fault(error);
        }
    }
    // Told once, after the last field, and also when some of the fields had faults.
    TemplateAccess::FieldsWritten(component);
}

// --- building the tree of a file ---

// All objects and components come first, so that fields may refer to any of them.
class Templates::Builder {
public:
    Builder(const std::string& file, std::vector<std::string>& faults) : file_(file), faults_(faults) {}

    Ref<SceneObject> Build(const TextNode& text, const std::string& name) {
        root_ = Make(text, nullptr);
        // The file's stem is the fallback: a root still nameless after "ui/Shop.yaml" is read
        // becomes "Shop".
        if (root_->name().empty()) root_->SetName(name);
        // All resets come before the first field is read, and a new component without any fields
        // gets one too. Components that came with a used template are left out.
        for (const auto& [component, fields] : components_) {
            if (fields.isNew) Attempt([&] { TemplateAccess::Reset(*component); });
        }
        for (const auto& [component, fields] : components_) {
            if (!fields.text) continue;
            FieldReader(*fields.text, file_, component->object(), *root_)
                .Fill(*component, [&](const Error& error) { faults_.emplace_back(error.what()); });
        }
        return root_;
    }

private:
    // The text points into the tree of nodes that Read keeps until Build returns; it is null where
    // no fields are given. A component that came with a used template is not new.
    struct Fields {
        const TextNode* text;
        bool isNew;
    };

    // A fault is noted and the rest is read all the same, so that one look shows them all.
    template <class Function>
    void Attempt(const Function& function) {
        try {
            function();
        } catch (const Error& error) {
            faults_.emplace_back(error.what());
        }
    }

    // What is used is looked for beside this file, then below the asset root.
    std::string AddressFor(const std::string& use) const {
        const std::string beside = file_.substr(0, file_.rfind('/') + 1) + use;
        return FileOf(beside) != file_ && Templates::current().Exists(beside) ? beside : use;
    }

    // An empty object, or a copy of the template that the text uses, filled with what the text gives.
    Ref<SceneObject> Make(const TextNode& text, SceneObject* parent) {
        Ref<SceneObject> object;
        if (const TextNode* use = text.Find("use")) {
            Attempt([&] {
                const Ref<SceneObject> used = Templates::current().Load(AddressFor(use->text));
                if (!used)
                    throw TextError(fmt::format("{}:{}: cannot be used: {}", file_, use->line, use->text));
                object = World::current().CopyTemplate(*used, parent);
            });
        }
        // Also the way on after a failed use: the fault is noted, and an empty object takes the
        // place so that the rest of the text can still be read.
        if (!object) object = World::current().CreateTemplate("", parent);
        // The first object made is the root. It must be set before Fill, which hands it to each
        // reader as the upper end of its search.
        if (!root_.wasSet()) root_ = object;
        Fill(text, *object);
        return object;
    }

    void Fill(const TextNode& text, SceneObject& object) {
        if (text.kind != TextNode::Kind::Map) {
            faults_.push_back(fmt::format("{}:{}: an object is a map", file_, text.line));
            return;
        }
        for (const auto& [key, value] : text.fields) {
            // Each key has its own attempt, so a bad "tag" does not keep "children" from being
            // read.
            Attempt([&] { FillPart(key, FieldReader(value, file_, object, *root_), object); });
        }
    }

    void FillPart(const std::string& key, const FieldReader& reader, SceneObject& object) {
        // Has no effect here, since it is Make that reads it; the branch keeps it from counting as
        // an unknown part.
        if (key == "use") {
        } else if (key == "name") {
            object.SetName(reader.Scalar());
        } else if (key == "tag") {
            object.SetTag(reader.Scalar());
        } else if (key == "active") {
            object.SetActive(reader.Flag());
        } else if (key == "clock") {
            if (reader.Scalar() != "real" && reader.Scalar() != "game")
                reader.Fail("the clock is real or game");
            object.SetClock(reader.Scalar() == "real" ? SceneObject::ClockKind::Real
                                                      : SceneObject::ClockKind::Game);
        } else if (key == "at") {
            object.SetPosition(Vector(reader, 0));
        } else if (key == "turn") {
            object.SetRotation(static_cast<float>(reader.Number()));
        } else if (key == "scale") {
            // A single number serves for all axes. A list of two leaves z at 1, so [2, 3] gives 2,
            // 3, 1, whereas a position of two numbers gets z 0.
            if (reader.value.kind == TextNode::Kind::Scalar)
                object.SetScale(Vec3(static_cast<float>(reader.Number())));
            else
                object.SetScale(Vector(reader, 1));
        } else if (key == "components") {
            AddComponents(reader, object);
        } else if (key == "children") {
            AddChildren(reader, object);
        } else {
            reader.Fail("no such part of an object: " + key);
        }
    }

    static Vec3 Vector(const FieldReader& reader, float z) {
        const auto numbers = reader.Numbers(2, 3);
        return {numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : z};
    }

    // Items are matched by name with the children that the used template brought. If it has a
    // "Label", an item of that name changes it, while "Icon" becomes a new child. An item without
    // a name is always new.
    void AddChildren(const FieldReader& reader, SceneObject& parent) {
        // Counted before the loop, so that children added by this list are not matched: two new
        // items of the same name give two objects.
        const std::size_t fromUse = parent.childCount();
        for (const TextNode& item : reader.value.items) {
            const TextNode* name = item.Find("name");
            Ref<SceneObject> child;
            for (std::size_t i = 0; name && i < fromUse && !child; ++i) {
                if (const auto other = parent.child(i); other->name() == name->text) child = other;
            }
            if (child)
                Fill(item, *child);
            else
                Make(item, &parent);
        }
    }

    void AddComponents(const FieldReader& reader, SceneObject& object) {
        // A copy of the list, because AddComponent below adds to the object's own. It holds what
        // was there before this text, which is what the items may change.
        const auto fromUse = object.components();
        // Each existing component is claimed at most once. With two of a type from the used
        // template and three items of that type, the first two items change those in order and the
        // third adds a new one.
        std::vector<Component*> changed;
        for (const TextNode& item : reader.value.items) {
            Attempt([&] {
                const FieldReader part = reader.At(item);
                const bool bare = item.kind == TextNode::Kind::Scalar;
                // Must stand before fields[0] is read below, since an item that is no scalar may
                // have no fields at all.
                if (!bare && item.fields.size() != 1)
                    part.Fail("a component is a name, or a name with its fields");
                const std::string& name = bare ? item.text : item.fields[0].name;
                const TypeInfo* type = TypeInfo::Find(name);
                if (!type || !type->create) part.Fail("no such component: " + name);

                // A name with nothing after it counts like a bare name: the component is claimed
                // or added, but no fields are read for it.
                const TextNode* fields = bare || !item.fields[0].value ? nullptr : &item.fields[0].value;
                for (const auto& existing : fromUse) {
                    if (TypeInfo::Of(*existing) != type || std::ranges::count(changed, existing.get()))
                        continue;
                    changed.push_back(existing.get());
                    components_.push_back({existing, {fields, false}});
                    return;
                }
                // The component exists from here on, but its fields wait in the queue until Build
                // has made the whole tree.
                components_.push_back({object.AddComponent(name), {fields, true}});
            });
        }
    }

    const std::string& file_;
    std::vector<std::string>& faults_;
    Ref<SceneObject> root_;
    std::vector<std::pair<Ref<Component>, Fields>> components_;
};

Templates::Templates(AssetRoots root) : root_(std::move(root)) {
    currentTemplates_ = this;
}
// The pointer is cleared last, so that hooks run by DestroyNow can still reach the current
// templates.
Templates::~Templates() {
    for (auto& [file, entry] : entries_) {
        if (entry.root.wasSet()) entry.root->DestroyNow();
    }
    currentTemplates_ = nullptr;
}

Templates& Templates::current() {
    if (!currentTemplates_) throw StateError("there are no templates");
    return *currentTemplates_;
}

// A template that is loaded answers without a look at the disk: files ask for the same few again and again.
bool Templates::Exists(std::string_view address) const {
    const std::string file = FileOf(address);
    const auto entry = entries_.find(file);
    if (entry != entries_.end() && entry->second.root) return true;
    return FindResource(root_, file).has_value();
}

const Ref<SceneObject>& Templates::Read(const std::string& address) {
    const std::string file = FileOf(address);
    // The entry is made before the file is read and stays after a failure. Later calls then get
    // the empty root without reading or logging again, until Forget removes it.
    const auto [place, isNew] = entries_.try_emplace(file);
    Entry& entry = place->second;
    // If A uses B and B uses A, the second request for A ends here. The fault is noted for B,
    // which loses its tree, and A then notes that B cannot be used.
    if (entry.reading) throw TextError(file + ": the template uses itself");
    if (!isNew) return entry.root;

    entry.reading = true;
    try {
        const auto path = FindResource(root_, file);
        if (!path) throw TextError(file + ": there is no such file");
        const TextNode text = ReadTextTree(*path, file);
        entry.root = Builder(file, entry.faults).Build(text, path->stem().string());
    } catch (const Error& error) {
        entry.faults.emplace_back(error.what());
    }
    entry.reading = false;
    for (const auto& fault : entry.faults) LogError(fault);
    // The root is taken out of the entry before it is destroyed, so a hook that asks for this file
    // finds none rather than a dying tree.
    if (!entry.faults.empty() && entry.root) std::exchange(entry.root, nullptr)->DestroyNow();
    return entry.root;
}

Ref<SceneObject> Templates::Load(const std::string& address) {
    return Read(address);
}

// The next request reads the file anew. The entry goes before the tree does, with a reference held
// meanwhile, so that hooks cannot get the dying tree from here.
void Templates::Forget(std::string_view address) {
    const auto entry = entries_.find(FileOf(address));
    if (entry == entries_.end()) return;
    const Ref<SceneObject> root = entry->second.root;
    entries_.erase(entry);
    if (root) root->DestroyNow();
}

// Gives the faults of the one reading that was done; to check a file that has changed since, call
// Forget first.
std::vector<std::string> Templates::Check(const std::string& address) {
    Read(address);
    return entries_.at(FileOf(address)).faults;
}

Ref<SceneObject> Templates::Create(const std::string& address, SceneObject* parent, World::Placing placing) {
    const Ref<SceneObject> source = Load(address);
    return source ? World::current().Copy(*source, parent, placing) : Ref<SceneObject>();
}

// The address is taken by value because the flow is suspended before it is used, when the caller's
// string may be gone. If loading fails the result is null and OpenScene is not called.
Task<Scene*> Templates::LoadScene(std::string address) {
    co_await Until([] { return true; });  // never inside the call that asked
    const Ref<SceneObject> source = Load(address);
    if (!source) co_return nullptr;
    co_return &World::current().OpenScene(*source);
}

}  // namespace engine
