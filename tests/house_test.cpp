// Rules for the sources and the content as a whole: the folders ("rooms") of the code only include what lies below them, so that a
// change high up doesn't rebuild all the rest; what one class does, no other does by hand; and no asset or class lies around unused.
#include "engine/data/Json.h"
#include "engine/system/Folders.h"
#include <gtest/gtest.h>
#include <cstring>
#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace {

/// Lowest first. A room includes nothing from a higher one.
const std::vector<std::string> roomsInOrder = {
    "engine", "game/core", "game/audio_fx", "game/startup", "game/ui", "game/save", "game/ads", "game/economy", "game/level",
    "game/hero", "game/allies", "game/perks", "game/camp", "game/expeditions", "game/store", "game/progression", "game/sidegames",
    "game/services", "game/tutorial", "game/facade", "game/migration", "game/analytics", "game/spare"};

std::size_t HeightOf(const std::string& path) {
    for (std::size_t i = 0; i < roomsInOrder.size(); ++i) if (path.starts_with(roomsInOrder[i] + "/")) return i;
    ADD_FAILURE() << path << " is in no known room: add its folder to roomsInOrder in " __FILE__;
    return 0;
}

/// What lies directly in game/hero/ and the like (types.h, HeroShared.h) is there for everybody, as low as game/core.
bool IsForAll(const std::string& path) { return path.starts_with("game/") && std::ranges::count(path, '/') == 2; }

std::string Advice(const std::string& from, const std::string& to) {
    if (from.starts_with("engine/")) return to.starts_with("game/") ? "the engine must not know the game" : "";
    if (to.starts_with("game/analytics/") && !IsForAll(to) && !from.starts_with("game/analytics/"))
        return "reports stand on top of the house: tell what happens to what lies directly in game/analytics/";
    if (IsForAll(to)) return "";
    if (HeightOf(to) <= (IsForAll(from) && from.ends_with(".h") ? 1 : HeightOf(from))) return "";
    if (!from.ends_with(".h"))
        return "this room knows none above it: move the file there, or let the one above register, as RewardWay, or hear an event";
    return "a header takes nothing from a higher room. Declare the class in place of the include (Ref<T> is content with that), or "
           "put what both need directly in the folder of its room, as game/hero/HeroShared.h";
}

/// Calls with each file's path and text.
template <class Does>
void ReadAll(std::initializer_list<const char*> folders, Does does) {
    for (auto* folder : folders)
        for (auto& entry : std::filesystem::recursive_directory_iterator(Folders::Game() / folder))
            if (entry.is_regular_file())
                does(entry.path().lexically_relative(Folders::Game()).string(), std::string{std::istreambuf_iterator(std::ifstream(entry.path()).rdbuf()), {}});
}

/// Fails for each place where the pattern matches, and names its line and the text that matched.
void Forbid(const std::regex& pattern, const std::string& path, const std::string& text, const std::string& advice) {
    for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found)
        ADD_FAILURE() << path << ":" << 1 + std::count(text.begin(), text.begin() + found->position(), '\n') << ": \"" << found->str() << "\": " << advice;
}

TEST(House, NoIncludeFromAHigherRoom) {
    ReadAll({"engine", "game"}, [](const std::string& from, const std::string& text) {
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("#include \"")) {
                std::string to = line.substr(10, line.find('"', 10) - 10), advice = Advice(from, to);
                if (!advice.empty()) ADD_FAILURE() << from << " includes " << to << ": " << advice;
            }
    });
}

/// A longer line says several things at once: name one of them, or make a function of it.
TEST(House, NoLineIsTooLong) {
    ReadAll({"engine", "game", "app", "tests", "bench", "tools"}, [](const std::string& path, const std::string& text) {
        if (!path.ends_with(".cpp") && !path.ends_with(".h")) return;
        std::istringstream lines(text);
        int number = 0;
        for (std::string line; ++number, std::getline(lines, line);) {
            auto length = std::ranges::count_if(line, [](char c) { return (c & 0xC0) != 0x80; });  // letters, not bytes
            if (length > 160) ADD_FAILURE() << path << ":" << number << " has " << length << " letters, and 160 are many";
        }
    });
}

/// The code in each pair of braces, without strings and comments; an "@" stands for whatever is in brackets within it.
std::vector<std::string> ReadBlocks(const std::string& text) {
    static const std::regex noCode(R"x(R"(\w*)\([\s\S]*?\)\1"|"(\\.|[^"\\])*"|'(\\.|[^'\\])'|//[^\n]*|\n *#[^\n]*)x");
    std::vector<std::string> blocks, open{""};
    for (char before = 0; char letter : std::regex_replace(text, noCode, "")) {
        bool isOfTypes = open.back().starts_with('<');
        if (std::strchr("([{", letter) || (letter == '<' && std::isalnum(static_cast<unsigned char>(before)))) open.emplace_back();
        open.back() += letter;
        if (std::strchr(")]}", letter) || (letter == '>' && isOfTypes && before != '-')) {
            if (letter == '}') blocks.push_back(open.back());
            open.pop_back();
            open.back() += '@';
        }
        before = letter;
    }
    return blocks;
}

/// "Stop(), Play();" hides the second call. Declarations, lists and the heads of loops may have commas.
TEST(House, NoCommaJoinsStatements) {
    static const std::regex joined(R"x((^\{|;|@\n|(case [^:;]*|default): )\s*((if|for|while|switch|if constexpr) @\s+|else\s+)*)x"
                                   R"x((return |co_return )?[^\s,;]+( [-+*/%&|^<>=!?]+ [^,;]*)?,[^;]*;|return [^;]*\bvoid@;)x");
    auto find = [](const std::string& text) {
        std::string found;
        for (auto& block : ReadBlocks(text))
            for (std::sregex_iterator one(block.begin(), block.end(), joined), end; one != end; ++one) found += one->str() + "\n";
        return found;
    };
    for (auto* bad : {"{ if (a) Stop(b, c), Play(); }", "{ Do([] { return a = 1, true; }); }", "{ x += 2, y = 3; }", "{ if (a) return void(b = c); }"})
        EXPECT_NE(find(bad), "") << bad;
    for (auto* good : {"{ for (int i = 0, j = 1; i < j; ++i, --j) Play(); }", "{ Map<int, int> a{1, 2}, b = c; }"}) EXPECT_EQ(find(good), "") << good;
    ReadAll({"engine", "game", "app", "tests", "bench", "tools"}, [&](const std::string& path, const std::string& text) {
        if (path.ends_with(".cpp") || path.ends_with(".h")) EXPECT_EQ(find(text), "") << path;
    });
}

/// Code that works out by itself whether something may open now forgets a tutorial, a challenge or the train.
TEST(House, OnlyLevelBreakWorksOutWhetherThePlayerIsFree) {
    static const std::regex itself(R"x(anyWindowIsOpen->GetValue)x"
                                   R"x(|Until\([^;]*(navigationClosed|inTutorial|onMinigame|challengeMode|alliesSection)->GetValue)x"
                                   R"x(|(Until|while) ?\([^;]*(IsCovered|WhereIsHe|IsHeAt)\(|(is|was|has)\w+ && !IsCovered\(\))x");
    ReadAll({"game", "app"}, [](const std::string& path, const std::string& text) {
        if (path != "game/ui/windows/LevelBreak.cpp") Forbid(itself, path, text, "ask IsCovered(), WhereIsHe() or LevelBreak");
    });
}

/// The content check only knows of texts that code names as "camp.Rest"_text.
TEST(House, CodeNamesTextsByTheirLiteral) {
    ReadAll({"engine", "game"}, [](const std::string& path, const std::string& text) {
        static const std::regex bare(R"x((LocalizedString|TextWith<[\d, ]+>)( [\w, ]+)?\{[^}]*")x");
        for (std::sregex_iterator found(text.begin(), text.end(), bare), end; found != end; ++found) ADD_FAILURE() << path << ": " << found->str();
    });
}

/// Raising an event never throws: a guard round it would only make others believe that they need one.
TEST(House, NoGuardAroundAnEvent) {
    static const std::regex guarded(R"x((Guarded|Safe\w*|try)\s*(\([^;{]*)?\{\s*[^;{}]*(\.|->)Raise\([^;]*;\s*\})x");
    ReadAll({"engine", "game"}, [](const std::string& path, const std::string& text) {
        for (std::sregex_iterator found(text.begin(), text.end(), guarded), end; found != end; ++found) ADD_FAILURE() << path << ": " << found->str();
    });
}

/// A CouponOrVideo knows whether the player can have a video, what it costs, and what becomes of one that ends late.
TEST(House, OnlyCouponOrVideoRequestsVideos) {
    ReadAll({"game", "app"}, [](const std::string& path, const std::string& text) {
        bool isTheirs = path.starts_with("game/ads/rewards/RewardManager") || path == "game/ads/rewards/CouponOrVideo.cpp";
        if (!isTheirs && text.find("RequestReward(") != text.npos) ADD_FAILURE() << path << " asks for a video by itself: take a CouponOrVideo";
    });
}

/// Calls with each asset that a class of this text has a field for, and the field's name.
template <class Does>
void ReadUsuals(const std::string& text, Does does) {
    static const std::regex usual(R"(^ +Usual<[^;]*> (\w[^;]*);)"), field(R"x((\w+)(?:\{"(\w+)"\})?(?:, |$))x");
    std::istringstream lines(text);
    std::smatch fields;
    for (std::string line; std::getline(lines, line);) {
        if (!std::regex_search(line, fields, usual)) continue;
        std::string list = fields[1];
        for (std::sregex_iterator one(list.begin(), list.end(), field), end; one != end; ++one) {
            std::string name = (*one)[1], asset = (*one)[2].matched ? std::string((*one)[2]) : name;
            asset[0] = char(std::toupper(asset[0]));
            does(asset, name);
        }
    }
}

/// All fields that hold the same asset have the same name, so that a search finds them all.
TEST(House, FieldsOfTheSameAssetHaveTheSameName) {
    std::map<std::string, std::string> nameOf;  // of each asset
    ReadAll({"game"}, [&](const std::string& path, const std::string& text) {
        if (path.ends_with(".h")) ReadUsuals(text, [&](const std::string& asset, std::string name) {
            name[0] = char(std::toupper(name[0]));
            auto& known = nameOf.try_emplace(asset, name).first->second;
            EXPECT_EQ(known, name) << path << ": @" << asset << " has two names";
        });
    });
    EXPECT_GT(nameOf.size(), 100u);
}

/// If some classes read the board and others a field, a search for either finds only half of them. A field stays where data sets it
/// to something else, and in the rooms that also work without the boards.
TEST(House, NoFieldForAnAssetOfABoard) {
    std::set<std::string> onBoards;
    std::string content;
    ReadAll({"game"}, [&](const std::string& path, const std::string& text) {
        if (path.ends_with("Board.h")) ReadUsuals(text, [&](const std::string& asset, auto&) { onBoards.insert(asset); });
    });
    ReadAll({"content"}, [&](const std::string& path, const std::string& text) { if (path.ends_with(".json")) content += text; });
    ReadAll({"game"}, [&](const std::string& path, const std::string& text) {
        if (!path.ends_with(".h") || path.ends_with("Board.h") || path.starts_with("game/spare/") || HeightOf(path) <= HeightOf("game/save/")) return;
        ReadUsuals(text, [&](const std::string& asset, const std::string& name) {
            bool isOnBoard = onBoards.contains(asset), isChosen = content.find('"' + name + "\": ") != content.npos;
            if (isOnBoard && !isChosen) ADD_FAILURE() << path << ": " << name << " is on a board, as TheRun().currentLevel is";
        });
    });
}

/// A test that finds an asset by its name in quotes still compiles when there is no such asset any more.
TEST(House, TestsFindAssetsOnTheBoards) {
    std::set<std::string> onBoards;
    ReadAll({"game"}, [&](const std::string& path, const std::string& text) {
        if (path.ends_with("Board.h")) ReadUsuals(text, [&](const std::string& asset, auto&) { onBoards.insert(asset); });
    });
    static const std::regex byName(R"x(Find<[^<>]*>\("(\w+)"\))x");
    ReadAll({"tests"}, [&](const std::string& path, const std::string& text) {
        for (std::sregex_iterator found(text.begin(), text.end(), byName), end; found != end; ++found) {
            std::string asset = (*found)[1];
            bool isItsOwn = text.find('"' + asset + "\": {") != text.npos;
            if (onBoards.contains(asset) && !isItsOwn) ADD_FAILURE() << path << ": " << asset << " is on a board, as TheRun().currentLevel is";
        }
    });
}

/// A reward's "Amount" is what a beginner gets: code that shows or pays it disagrees with all the rest of the game.
TEST(House, AmountsOfRewardsComeFromWorth) {
    static const std::regex written(R"x([rR]eward(\(\))?(\.|->)Amount\b(?! ([-+*]|[*>]?=)))x");
    ReadAll({"game"}, [](const std::string& path, const std::string& text) {
        if (path != "game/economy/rewards/Worth.cpp") Forbid(written, path, text, "Worth::Today(reward) knows the amount");
    });
}

/// So a search for that name finds all code that asks for the current level.
TEST(House, TheCurrentLevelIsReadFromTheRun) {
    ReadAll({"game", "app"}, [](const std::string& path, const std::string& text) {
        for (auto* other : {"TheRun().currentLevel->GetValue()", "AssetsBox::Level()", "GameBoxHelper::CurrentLevel()"})
            if (!path.starts_with("game/facade/")) EXPECT_EQ(text.find(other), text.npos) << path << ": ask TheRun().Level()";
    });
}

/// If code adds a day, or another length, to a start by hand, the next period begins twice when a clock is moved.
TEST(House, RecurringTimesAreAPeriod) {
    ReadAll({"game"}, [](const std::string& path, const std::string& text) {
        static const std::regex byHand(R"x(Time(Now|StartGame)\(\)[^;\n]*From(Days|Hours)\(\d+\)(?!\.ticks))x"
                                       R"x(|From(Days|Hours)\(\d[^;\n]*Time(Now|StartGame)\(\))x"
                                       R"x(|TimeFormatted\([^;\n]*TimeNow\(\) \+)x"
                                       R"x(|TimeNow\(\)[^;\n]*GetTimeSpan\(|GetTimeSpan\([^;\n]*TimeNow\(\))x");
        if (!path.starts_with("game/core/time/") && !path.starts_with("game/spare/")) Forbid(byHand, path, text, "a Period knows when it is over");
    });
}

/// LargeValue has other letters than KV_KiloFormat: side by side, "5.2d" and "2.86ad" would be the same damage.
TEST(House, BigNumbersAreShownByKiloFormat) {
    ReadAll({"game", "app"}, [](const std::string& path, const std::string& text) {
        if (!path.starts_with("game/core/numbers/LargeValue.")) EXPECT_EQ(text.find("ToStringFormat("), text.npos) << path << ": players read KV_KiloFormat";
    });
}

/// If classes followed touches by themselves, each would have its own idea of a tremble, a drag and a tap.
TEST(House, TouchesComeFromThePointer) {
    ReadAll({"game"}, [](const std::string& path, const std::string& text) {
        for (auto* phase : {"TouchPhase::Moved", "TouchPhase::Canceled"})
            EXPECT_EQ(text.find(phase), text.npos) << path << ": derive from PointerClicked or PointerDragged (engine/ui/pointer/PointerEvents.h)";
    });
}

/// The class that knows of an event adds its mark, which goes when the player looks at the page. A class that adds and removes a mark
/// keeps a second copy of some state: it gets out of step with that, and calls the player again after each start.
TEST(House, RedDotsOfStatesAnswerOnAsk) {
    ReadAll({"game"}, [](const std::string& path, const std::string& text) {
        auto says = [&](const char* name) { return text.find(std::string("KV_AlertManager::") + name) != text.npos; };
        static const std::regex remembers(R"x(exchange\([^;\n]*AddAlert\()x");
        bool switches = says("AddAlert") && (says("RemoveAlert") || says("ClearGroup") || says("See") || std::regex_search(text, remembers));
        if (switches && !path.starts_with("game/ui/alerts/"))
            ADD_FAILURE() << path << " adds marks and removes them: answer KV_AlertManager::OnAsk(), and what is so has a mark that comes and goes by itself";
    });
}

TEST(House, NoFunctionDependsOnTheLocale) {
    static const std::regex asksSystem(R"x(\b(toupper|tolower|is(alnum|alpha|digit|lower|space|upper)|strcasecmp|strto[df]|sto[df])\()x");
    ReadAll({"engine", "game"}, [](const std::string& path, const std::string& text) {
        EXPECT_FALSE(std::regex_search(text, asksSystem)) << path << ": ask engine/text/Ascii.h or std::from_chars: they need no language";
    });
}

/// Each of these was once done in several places, and had to be mended in one after the other. The advice names what does it now.
TEST(House, NoCopyOfWhatAClassDoes) {
    struct Case {
        const char *owner, *pattern, *byHand, *advice;
    };
    static const Case cases[] = {
        {"game/economy/rewards/OwedAward", R"x(\b(Earn|Pay|Collect)\w*\([^;\n]*\* \(\w*([fF]actor|[mM]ultiplier|[tT]imes)\w* - 1\))x",
         "Earn(sum * (factor - 1));", "an OwedAward pays what a factor adds, and each once"},
        {"game/camp/model/Building", R"x((\.|->)(StoreResource\(|StartLastProductionTime))x", "data.StoreResource(made);",
         "a building's Settle() stores what it has made before its pace changes"},
        {"game/ads/rewards/", R"x(\b(CanPay|Spend)\(Currency::Coupon|GetCurrency\(Currency::Coupon\)->AmountChangedEvent|RewardManager::(CanRequest|Watch)\()x",
         "if (CanPay(Currency::Coupon, 1)) ShowCoupon();", "a CouponOrVideo knows whether he can have it, and tells when that changes"},
        {"game/ads/rewards/", R"x([cC]oupons? \? "exchange")x", "Report(byCoupon ? \"exchange\" : \"watch_ads\");",
         "CouponOrVideo::GetReason is how reports call it"},
        {"game/economy/supplies/", R"x(\bSupplyStock \w+[;{(])x", "SupplyStock stock;", "what holds cards and is opened is a CardSupply, which has its stock"},
        {"game/core/RunBoard", R"x(TheRun\(\)\.gameState->GetValue\(\) [!=]= KV_GameState::(GameOver|Playing))x",
         "if (TheRun().gameState->GetValue() == KV_GameState::GameOver) return;", "TheRun() answers HasLevelEnded() and IsPlaying()"},
        {"engine/ui/", R"x(if \([^\n]*Time::Unscaled\(\) - \w+ <=? ?0?\.\d[^\n]*\) return;|After\([^\n]*SetInteractable\(true\))x",
         "if (Time::Unscaled() - openedAt < 0.4) return;",
         "an Element knows when it came, and takes no tap that was meant for something else"},
        {"game/ui/windows/UIWindow", R"x(\bOn(Open|Close)\(\)( override)? \{[^}]*PauseGame\()x",
         "void UIGift::OnOpen() {\n    PauseManager::PauseGame(GetObject(), true);",
         "a window with pauseGame holds the battle"},
        {"game/core/numbers/Count", R"x(Saturate<int>\(double\([^;\n]*\) \+)x", "stock = Saturate<int>(double(stock) + more);", "a Count doesn't overflow"}};
    for (auto& one : cases) {
        std::regex pattern(one.pattern);
        EXPECT_TRUE(std::regex_search(one.byHand, pattern)) << one.byHand;
        ReadAll({"game"}, [&](const std::string& path, const std::string& text) {
            if (!path.starts_with(one.owner)) Forbid(pattern, path, text, one.advice);
        });
    }
}

/// Calls with the text of each function, or of whatever else begins at the left edge.
template <class Does>
void ReadFunctions(const std::string& text, Does does) {
    std::istringstream lines(text);
    std::string function;
    for (std::string line; std::getline(lines, line); function += line + "\n")
        if (!line.empty() && std::isalpha(static_cast<unsigned char>(line[0]))) does(std::exchange(function, ""));
    does(function);
}

/// A function that puts two of these together works out by itself what the owner knows already.
TEST(House, NoCopyOfWhatAClassKnows) {
    struct Case {
        const char* owner;
        std::vector<const char*> parts;
        const char* advice;
    };
    static const Case cases[] = {
        {"game/ui/windows/LevelBreak", {"inTutorial->GetValue", "challengeMode->GetValue", "onMinigame->GetValue", "anyWindowIsOpen->GetValue"},
         "WhereIsHe() and IsCovered() know what he is doing"},
        {"game/level/GameSpeed", {"Time::Delta()", "battleSpeed->GetValue"}, "BattleDelta() is what passes in a battle"}};
    ReadAll({"game"}, [](const std::string& path, const std::string& text) {
        for (auto& one : cases) {
            if (path.starts_with(one.owner)) continue;
            ReadFunctions(text, [&](const std::string& function) {
                auto asked = std::ranges::count_if(one.parts, [&](const char* part) { return function.find(part) != function.npos; });
                EXPECT_LT(asked, 2) << path << ": " << one.advice << "\n" << function;
            });
        }
    });
}

// ---- names that nothing uses

using Words = std::map<std::string, int, std::less<>>;

void AddWords(std::string_view text, Words& words) {
    auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        for (end = begin; end < text.size() && isLetter(text[end]);) ++end;
        if (end > begin) ++words[std::string(text.substr(begin, end - begin))];
    }
    ++words[std::string(text)];  // a product's name has dots
}

void AddWords(const JsonValue& value, Words& words) {
    AddWords(value.GetText(), words);
    for (auto& item : value.GetItems()) AddWords(item, words);
    for (auto& [key, member] : value.GetMembers()) {
        ++words[std::string(key.GetText())];
        if (key.GetText() != "name" && key.GetText() != "about") AddWords(member, words);
    }
}

/// Whether some source puts the name together, as "Joker{}" does for "JokerRare".
bool IsPutTogether(const std::string& name, const std::string& sources) {
    for (std::size_t end = name.size() - 1; end > 2; --end)
        if (sources.find('"' + name.substr(0, end) + "{}\"") != sources.npos) return true;
    return false;
}

TEST(House, NoUnusedNamesInTheContent) {
    std::string sources;
    Words code, asked;
    std::deque<JsonDocument> documents;
    ReadAll({"engine", "game", "app", "tests"}, [&](const std::string&, const std::string& text) { sources += text; });
    AddWords(sources, code);
    ReadAll({"content"}, [&](const std::string& path, const std::string& text) {
        if (path.ends_with(".json") && !path.ends_with("texts.json") && path.find("/look/") == path.npos && path.find("/figures/") == path.npos)
            documents.emplace_back(path, text);
    });
    for (auto& document : documents)
        for (auto& [type, assets] : document.GetRoot().GetMembers())
            if (type.GetText() == "joins") AddWords(assets, asked);
            else for (auto& [_, fields] : assets.GetMembers()) AddWords(fields, asked);
    for (auto& document : documents)
        for (auto& [type, assets] : document.GetRoot().GetMembers()) {
            std::string kind(type.GetText());
            if (kind == "joins" || kind == "SceneTemplate") continue;  // --scene shows it
            // the game takes all assets of some kinds, whatever their names; all templates only a check does
            if (kind != "Template" && sources.find("All<" + kind + ">") != sources.npos) continue;
            bool isEvent = kind.starts_with("Shared") && kind.ends_with("Event");  // it needs one place that raises it, and one that hears it
            for (auto& [key, _] : assets.GetMembers()) {
                std::string name(key.GetText()), asField = name;
                asField[0] = char(std::tolower(asField[0]));
                if (asked[name] >= (isEvent ? 2 : 1) || code.contains(name) || code.contains(asField) || IsPutTogether(name, sources)) continue;
                const char* nobody = isEvent && asked[name] ? "raises, or nobody hears," : "uses";
                ADD_FAILURE() << document.Where(key) << ": nobody " << nobody << " the " << kind << " \"" << name << "\"";
            }
        }
}

/// Classes of the game, and the files where each is declared and registered.
using Homes = std::map<std::string, std::set<std::string>, std::less<>>;

void AddHomes(const std::string& path, const std::string& text, Homes& homes) {
    static const std::regex home(R"(\n(?:(?:class|struct) (\w+)[^;{]*\{|REGISTER(?:_AS|_LOOK)?\((?:.*, )?(\w+)\);))");
    for (std::sregex_iterator found(text.begin(), text.end(), home), end; found != end; ++found)
        homes[(*found)[1].matched ? (*found)[1] : (*found)[2]].insert(path);
}

/// The words in each class's own code; under "", those in all other code.
void AddWordsOfClasses(const std::string& path, const std::string& text, const Homes& homes, std::map<std::string, Words, std::less<>>& words) {
    static const std::regex owner(R"(^(?:class|struct|using) (\w+)|(\w+)::)");
    std::istringstream lines(text);
    std::string whose;
    for (std::string line; std::getline(lines, line);) {
        line.resize(std::min(line.find("//"), line.size()));
        if (line.starts_with("#include") || line.starts_with("REGISTER")) continue;
        if (!line.empty() && std::isalpha(static_cast<unsigned char>(line[0])) && !line.ends_with(':')) {
            whose.clear();
            std::string head = line.substr(0, line.find_first_of("(="));
            for (std::sregex_iterator found(head.begin(), head.end(), owner), end; found != end && whose.empty(); ++found)
                if (std::string name = (*found)[1].matched ? (*found)[1] : (*found)[2]; homes.contains(name)) whose = name;
        }
        if (!whose.empty() || !path.starts_with("game/spare/")) AddWords(line, words[whose]);
    }
}

TEST(House, UnusedClassesLieInSpare) {
    Homes homes;
    std::map<std::string, Words, std::less<>> words;
    ReadAll({"game"}, [&](const std::string& path, const std::string& text) { AddHomes(path, text, homes); });
    ReadAll({"engine", "game", "app"}, [&](const std::string& path, const std::string& text) { AddWordsOfClasses(path, text, homes, words); });
    ReadAll({"content"}, [&](const std::string& path, const std::string& text) { if (path.ends_with(".json")) AddWords(text, words[""]); });
    std::set<std::string, std::less<>> used{""};
    for (std::vector<std::string> toAsk{""}; !toAsk.empty();) {
        std::string asked = toAsk.back();
        toAsk.pop_back();
        for (auto& [word, _] : words[asked])
            if (homes.contains(word) && used.insert(word).second) toAsk.push_back(word);
    }
    for (auto& [name, paths] : homes)
        for (auto& path : paths)
            if (bool isSpare = path.starts_with("game/spare/"); isSpare == used.contains(name))
                ADD_FAILURE() << path << ": " << name
                              << (isSpare ? " is used: it belongs into the room that it serves" : " is used by nothing: it belongs into game/spare");
}

}  // namespace
