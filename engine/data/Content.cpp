#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include <fmt/format.h>
#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <optional>
#include <ranges>
#include <sstream>
#include <thread>

REGISTER(ConfigAsset);

namespace fs = std::filesystem;

Content::~Content() {
    for (std::size_t i = enabledAssets; i-- > 0;) {
        try {
            assets[i]->OnDisable();
        } catch (...) {
            Log::Error("{}: {}", assets[i]->Describe(), MessageOf(std::current_exception()));
        }
    }
}

static std::vector<fs::path> FindFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    for (auto at = fs::recursive_directory_iterator(folder); at != fs::recursive_directory_iterator(); ++at) {
        bool isLook = (at.depth() == 0 && at->path().filename() == "look") || at->path().filename() == "figures";
        if (at->is_directory() && isLook) at.disable_recursion_pending();
        else if (at->path().extension() == ".json" && at->path().filename() != "texts.json") files.push_back(at->path());
    }
    std::ranges::sort(files);
    return files;
}

namespace {
struct ReadFile {
    std::optional<JsonDocument> document;
    std::string problem;
};
}  // namespace

/// Uses several threads, since reading these files is most of what a start costs.
static std::vector<ReadFile> ReadFiles(const fs::path& folder, const std::vector<fs::path>& files, std::uint32_t& nextOffset) {
    std::vector<ReadFile> read(files.size());
    std::atomic<std::size_t> next = 0;
    std::atomic_ref<std::uint32_t> offset(nextOffset);
    auto work = [&] {
        for (std::size_t i; (i = next++) < files.size();) {
            std::ifstream file(files[i]);
            std::stringstream text;
            text << file.rdbuf();
            try {
                std::uint32_t begin = offset.fetch_add(std::uint32_t(text.view().size()) + 1);
                read[i].document.emplace((folder.filename() / fs::relative(files[i], folder)).string(), text.str(), begin);
            } catch (const JsonError& error) {
                read[i].problem = error.what();
            }
        }
    };
    std::vector<std::jthread> readers;
    std::size_t count = std::min<std::size_t>({std::thread::hardware_concurrency(), 8, files.size() / 16});
    for (std::size_t i = 0; i < count; ++i) readers.emplace_back(work);
    work();
    for (auto& reader : readers) reader.join();
    return read;
}

void Content::Load(const std::string& folder) {
    if (!fs::is_directory(folder)) return problems.push_back(fmt::format("there is no content at {}", folder));
    for (auto& [document, problem] : ReadFiles(folder, FindFiles(folder), nextOffset)) {
        if (document) documents.push_back(std::move(*document));
        else problems.push_back(std::move(problem));
    }
    Bind();
}

void Content::Add(std::string file, std::string text) {
    std::uint32_t begin = std::exchange(nextOffset, nextOffset + std::uint32_t(text.size()) + 1);
    try {
        documents.emplace_back(std::move(file), std::move(text), begin);
    } catch (const JsonError& error) {
        problems.push_back(error.what());
    }
}

void Content::Adopt(std::shared_ptr<Object> made) {
    auto asset = std::static_pointer_cast<ConfigAsset>(std::move(made));
    names.byName.emplace(asset->name, asset.get());
    assets.push_back(std::move(asset));
}

/// Creates and names the assets of a file. Their fields are read later, when every asset has its name.
void Content::Create(const JsonDocument& document) {
    auto report = [&](const JsonValue& at, std::string what) { problems.push_back(document.Where(at) + ": " + what); };
    if (document.GetRoot().GetKind() != JsonKind::Object) return report(document.GetRoot(), "expected {\"Type\": {\"Name\": {...}}}");
    for (auto& [typeName, group] : document.GetRoot().GetMembers()) {
        const TypeInfo* type = FindType(typeName.GetText());
        if (typeName.GetText() == "about") continue;
        if (typeName.GetText() == "joins") {
            joins.Read(document, group, names, problems);
            continue;
        }
        if (!type || !type->isAsset || !type->create) {
            std::vector<std::string_view> known;
            for (auto& [name, one] : Types())
                if (one->isAsset && one->create) known.push_back(name);
            report(typeName, fmt::format("there is no kind of asset \"{}\"{}", typeName.GetText(), DidYouMean(typeName.GetText(), known)));
            continue;
        }
        if (group.GetKind() != JsonKind::Object) report(group, fmt::format("expected the {}s by their names", type->name));
        for (auto& [name, fields] : group.GetMembers()) {
            auto [at, end] = names.byName.equal_range(std::string(name.GetText()));
            if (std::any_of(at, end, [&](auto& known) { return typeid(*known.second) == type->type; })) {
                report(name, fmt::format("there already is a {} \"{}\"", type->name, name.GetText()));
                continue;
            }
            auto made = type->create();
            auto& asset = static_cast<ConfigAsset&>(*made);
            asset.name = name.GetText();
            if (type->identify && !type->identify(asset, asset.name, fields)) report(name, "another name, please: this one's number is taken");
            sources.push_back({&asset, type, &document, fields});
            Adopt(std::move(made));
        }
    }
}

void Content::Join() {
    if (!joins.AreWaiting()) return;
    std::vector<Joins::Target> targets;
    for (Source& source : sources) {
        targets.push_back({source.asset->name, &source.fields, &source.isBound});
        if (dynamic_cast<Template*>(source.asset)) source.isBound = false;  // it may use a template that grows
    }
    joins.Apply(targets, problems);
}

const Content::Source* Content::FindExtended(const Source& source) const {
    const JsonValue* base = source.fields.Find("extends");
    if (!base || base->GetKind() != JsonKind::Text) return nullptr;
    auto found = std::ranges::find_if(sources, [&](const Source& one) { return one.type == source.type && "@" + one.asset->name == base->GetText(); });
    return found == sources.end() ? nullptr : &*found;
}

void Content::Read(const Source& source) {
    if (auto* node = dynamic_cast<Template*>(source.asset)) return node->SetSource(*source.document, source.fields);
    for (auto& problem : ReadInto(*source.asset, source, Form::Content)) AddOnce(problems, problem);
}

std::vector<std::string> Content::ReadInto(ConfigAsset& asset, const Source& source, Form form) const {
    Reader reader(*source.document, names, form);
    std::vector<const Source*> chain{&source};
    const Source* base;
    while ((base = FindExtended(*chain.back())) && !std::ranges::count(chain, base)) chain.push_back(base);
    if (base) reader.AddProblem(source.fields, "extends itself in a circle");
    std::vector<JsonMember> said;  // the fields of a base hold unless an asset that extends it sets them, too
    for (const Source* one : chain | std::views::reverse) {
        std::erase_if(said, [&](auto& member) { return one->fields.Find(member.key.GetText()); });
        said.insert(said.end(), one->fields.GetMembers().begin(), one->fields.GetMembers().end());
        reader.Read(asset, *source.type, one == chain.back() ? one->fields : JsonValue::OfMembers(said, one->fields.GetOffset()));
    }
    return reader.GetProblems();
}

void Content::Bind() {
    for (; boundDocuments < documents.size(); ++boundDocuments) {
        documents[boundDocuments].StandOn(documents);
        Create(documents[boundDocuments]);
    }
    Join();
    for (Source& source : sources)
        if (!std::exchange(source.isBound, true)) Read(source);
}

void Content::EnableAll() {
    while (enabledAssets < assets.size()) {
        std::shared_ptr<ConfigAsset> asset = assets[enabledAssets++];
        try {
            asset->OnEnable();
        } catch (...) {
            Log::Error("{}: {}", asset->Describe(), MessageOf(std::current_exception()));
        }
    }
}

ContentCheck Content::Check() const {
    ContentCheck check(names);
    for (auto& source : sources) {
        check.CheckWriting(*source.document, source.fields);
        if (auto* node = dynamic_cast<Template*>(source.asset)) {
            node->Check(check);
            continue;
        }
        auto again = source.type->create();
        auto found = ReadInto(static_cast<ConfigAsset&>(*again), source, Form::Checked);
        std::erase_if(found, [&](auto& problem) { return Contains(problems, problem); });
        check.Add(std::move(found));
        auto members = source.fields.GetMembers();
        FilledObject filled{*source.type, *source.asset, *source.document, source.fields, {members.begin(), members.end()}};
        if (auto* base = FindExtended(source))
            for (auto& [key, _] : base->fields.GetMembers()) filled.chosen.push_back(key.GetText());
        check.CheckFields(filled);
    }
    return check;
}

// ---- names

void Content::AssetNames::Find(std::string_view name, std::vector<Object*>& found) const {
    if (!name.starts_with('@')) return;
    auto [at, end] = byName.equal_range(std::string(name.substr(1)));
    for (; at != end; ++at) found.push_back(at->second);
}
std::vector<std::string> Content::AssetNames::All() const {
    std::vector<std::string> all;
    for (auto& [name, _] : byName) all.push_back("@" + name);
    std::ranges::sort(all);
    return all;
}
std::string Content::AssetNames::NameOf(ObjectId id) const {
    for (auto& [name, asset] : byName)
        if (asset->id == id) return "@" + name;
    return {};
}
