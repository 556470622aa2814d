// Windows, and the order in which they open: popups made by key, windows that are due, toasts, shortcuts, queues of panels.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/system/Log.h"
#include "engine/services/Prompts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/Hand.h"
#include "game/camp/CampBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/HUBButton.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/spare/kit/KV_UI_Panel.h"
#include "game/ui/popups/UIGenericPopupWindow.h"
#include "game/spare/screens/UIInfiniteScroll.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/toasts/WhatFor.h"
#include "game/ui/widgets/UIResourceButtons.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIGenericWindow.h"
#include "game/ui/windows/OpenUIOrderManager.h"
#include "tests/ByTap.h"
#include "tests/RunUntil.h"
#include "tests/TemplateTest.h"

namespace {

/// A popup that takes texts and numbers.
class ToldPopup : public Component, public IPopup, public IPopupWith<std::string>, public IPopupWith<int> {
public:
    // What it was told, in order, with a space after each piece. Numbers come here as text, so
    // "Shop" and then 7 make "Shop 7 ".
    std::string heard;
    void RequestShow() override {}
    void RequestShow(const std::string& text) override { heard += text + " "; }
    void RequestShow(const int& number) override { RequestShow(std::to_string(number)); }
    FIELDS(ToldPopup, Component)
};
REGISTER(ToldPopup);

class WindowsTest : public TemplateTest {
protected:
    /// The names of those objects that are open: "A C".
    template <class T, class IsOpen>
    std::string Names(IsOpen isOpen) {
        // Names are joined in the order in which the world finds them, and nothing open gives an
        // empty string. A test that expects a single name thereby also proves that no second
        // window is open.
        std::string names;
        for (T* one : TheWorld().FindAll<T>(true))
            if (isOpen(*one)) names += (names.empty() ? "" : " ") + one->GetName();
        return names;
    }
};

// No manager and no place are made here. Show gives the caller nothing to look at in this test, so
// the failure has to turn up in the log.
TEST_F(WindowsTest, WithoutAPlaceForThemThereAreNoPopups) {
    LogCapture log;
    content.Find<PopupKeySO>("Credits")->Show();
    game.Run(0.1);
    EXPECT_TRUE(log.Has("missing root"));
}

TEST_F(WindowsTest, APopupIsMadeWhenSomebodyWantsIt) {
    auto& manager = *Make(R"({
        "PopupKeySO": {"One": {}, "Many": {}, "Broken": {}, "Nowhere": {}, "Unknown": {}},
        "PopupCatalogSO": {"Few": {"entries": [{"key": "@One", "popup": "@TestCard"}, {"key": "@Many", "popup": "@TestCard", "allowMultipleInstances": true},
            {"key": "@Broken", "popup": "@NoPopup"}, {"key": "@Nowhere", "popup": "@TestCard", "rootId": "Front"}]}},
        "Template": {"TestCard": {"UIGenericPopupWindow": {}}, "NoPopup": {},
            "Made": {"children": [{"name": "Place"}], "PopupManager": {"catalog": "@Few", "roots": {"Canvas": "Place"}}}}})").Get<PopupManager>();
    // Goes up when the loading screen is asked for and down when it is dismissed. It has to be 0
    // after each case, also when the popup failed, or the player would be left waiting.
    int waits = 0;
    TheInterface().showLoading->Register(&ear, [&] { ++waits; });
    TheInterface().hideLoading->Register(&ear, [&] { --waits; });
    struct Case {
        const char *key, *error;
        int made;  // by two shows at once
    };
    const Case cases[] = {{"One", "", 1}, {"Many", "", 2}, {"Broken", "has no IPopup component", 0},
                          {"Nowhere", "missing root for 'Front'", 0}, {"Unknown", "missing entry", 0}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.key);
        Ref<PopupKeySO> key = content.Find<PopupKeySO>(one.key);
        // Both shows are asked for before the game runs, so the second comes while the first is
        // still under way. For One they have to end up with the same popup, while Many, which
        // allows several, gets two.
        Task<> shows[] = {manager.Show(key), manager.Show(key)};
        game.Run(0.5);
        for (auto& show : shows) {
            std::string error;
            try { show.Get(); } catch (const std::exception& failure) { error = failure.what(); }
            EXPECT_TRUE(show.IsDone());
            EXPECT_NE(error.find(one.error), error.npos) << error;
            // The check above finds just a part of the message, so this one makes sure that there
            // is an error exactly when nothing was made.
            EXPECT_EQ(error.empty(), one.made > 0);
        }
        EXPECT_EQ(waits, 0);
        EXPECT_EQ(int(TheWorld().FindAll<UIGenericPopupWindow>().size()), one.made);
        // Closes as many as were made, one with each call, and the call after that has to return
        // false. This also clears the world, as the next case counts all the windows in it.
        for (int i = 0; i < one.made; ++i) EXPECT_TRUE(manager.IsOpen(key) && manager.Close(key));
        EXPECT_FALSE(manager.Close(key));
    }
    auto key = content.Find<PopupKeySO>("One");
    key->Show();
    game.Run(0.2);
    auto* window = TheWorld().Find<UIGenericPopupWindow>();
    window->Close();  // by the player: it is kept for the next time
    EXPECT_TRUE(manager.IsOpen(key));
    key->Show();
    game.Run(0.2);
    // The same pointer and no other: the window that was closed is opened again, and no second one
    // is made beside it.
    EXPECT_EQ(TheWorld().FindAll<UIGenericPopupWindow>(), std::vector{window});
    EXPECT_TRUE(window->IsOpen());
}

TEST_F(WindowsTest, NoWindowCountsAsOpenThatHasGone) {
    auto& manager = *Make(R"({"SharedBool": {"IsThere": {}}, "PopupKeySO": {"One": {}},
        "PopupCatalogSO": {"Few": {"entries": [{"key": "@One", "popup": "@TestCard"}]}},
        "Template": {"TestCard": {"UIGenericPopupWindow": {"windowOpened": "@IsThere"}}, "Made": {"WindowsManager": {},
            "children": [{"name": "Place"}], "PopupManager": {"catalog": "@Few", "roots": {"Canvas": "Place"}}}}})").Get<PopupManager>();
    auto key = content.Find<PopupKeySO>("One");
    int closed = 0;
    TheInterface().onCloseWindow->Register(&ear, [&] { ++closed; });
    // Either way the popup has to take back both flags, the shared anyWindowIsOpen and its own
    // IsThere. A window that is destroyed gets no call to Close, so it has to do this as it goes.
    for (const auto& [about, goes] : std::vector<std::pair<const char*, std::function<void()>>>{
             {"closed by its key", [&] { manager.Close(key); }},
             {"gone with its scene", [] { TheWorld().Destroy(TheWorld().Find<UIGenericPopupWindow>()->GetObject()); }}}) {
        key->Show();
        game.Run(0.2);
        EXPECT_TRUE(TheInterface().anyWindowIsOpen->GetValue() && content.Find<SharedBool>("IsThere")->GetValue()) << about;
        goes();
        game.Run(0.1);
        EXPECT_FALSE(TheInterface().anyWindowIsOpen->GetValue() || content.Find<SharedBool>("IsThere")->GetValue()) << about;
        // Still 1 in the second round, because the count isn't reset: a window that goes with its
        // scene doesn't announce that it was closed.
        EXPECT_EQ(closed, 1) << about;
    }
    key->Show();
    game.Run(0.2);
    auto* window = TheWorld().Find<UIGenericPopupWindow>();
    window->Close();
    // The listener closes the window from within Open. Open must not mark it as open after that,
    // or anyWindowIsOpen would stay true with no window left to clear it.
    window->OnOpenEvent.Register(&ear, [window] { window->Close(); });
    window->Open();
    EXPECT_FALSE(TheInterface().anyWindowIsOpen->GetValue()) << "closed while it opened: else nothing would ever come between two levels";
}

TEST_F(WindowsTest, APopupIsToldWhatItUnderstands) {
    auto& manager = *Make(R"({"PopupKeySO": {"Told": {}, "Deaf": {}}, "PopupCatalogSO": {"Two": {"entries": [
            {"key": "@Told", "popup": "@ToldCard"}, {"key": "@Deaf", "popup": "@DeafCard"}]}},
        "Template": {"ToldCard": {"ToldPopup": {}}, "DeafCard": {"UIGenericPopupWindow": {}},
            "Made": {"children": [{"name": "Place"}],
                "PopupManager": {"catalog": "@Two", "roots": {"Canvas": "Place"}, "keepStack": false}}}})").Get<PopupManager>();
    auto told = content.Find<PopupKeySO>("Told"), deaf = content.Find<PopupKeySO>("Deaf");
    // Told gets a text and a number, both of which it takes, and they reach the same popup in the
    // order of asking. Deaf takes no payload and Told no float, so the last two tasks fail, and
    // the float leaves no trace in what was heard.
    Task<> shows[] = {manager.Show<std::string>(told, "Shop"), manager.Show<int>(told, 7),
                      manager.Show<std::string>(deaf, "Shop"), manager.Show<float>(told, 1)};
    game.Run(0.2);
    EXPECT_EQ(TheWorld().Find<ToldPopup>()->heard, "Shop 7 ");
    shows[0].Get();
    shows[1].Get();
    for (auto [show, error] : {std::pair(&shows[2], "Popup 'Deaf' does not accept payload type 'String'. Popup component is 'UIGenericPopupWindow'."),
                               std::pair(&shows[3], "Popup 'Told' does not accept payload type 'float'. Popup component is 'ToldPopup'.")})
        try {
            show->Get();
            // Reached when Get doesn't throw. Without this line a payload that was wrongly
            // accepted would go unnoticed.
            ADD_FAILURE() << error;
        } catch (const std::exception& failure) { EXPECT_STREQ(failure.what(), error); }

    int opened = 0;
    // onOpened belongs to the show that really opens the window. The second show finds it open and
    // its callback isn't called, so the count stays at 1, and it doesn't rise either when the
    // window is later opened by itself.
    for (int i = 0; i < 2; ++i) manager.Show(deaf, {}, [&] { ++opened; });  // the second finds it open
    game.Run(0.2);
    EXPECT_EQ(opened, 1);
    auto* window = TheWorld().Find<UIGenericPopupWindow>();
    window->Close();
    window->Open();  // without an onOpened of its own
    EXPECT_EQ(opened, 1);
    manager.CloseTop();  // keeps no stack
    EXPECT_TRUE(manager.IsOpen(deaf));
    manager.CloseAll(deaf);
    EXPECT_TRUE(!manager.IsOpen(deaf) && manager.IsOpen(told));
}

TEST_F(WindowsTest, ASecondTapOnWhatClosesBuysNothing) {
    SceneObject& made = Make(R"({"Template": {"Made": {"use": "SettingsWindow", "title": "", "content": [{"name": "Buy", "use": "SettingsButton"}],
        "UIGenericWindow": {"openAnimation": "In", "closeAnimation": "Out"}}}})");
    auto& window = *made.Get<UIGenericWindow>();
    int bought = 0;
    // Opened beforehand to learn where Buy stands once the window is at rest; all later taps go to
    // that place and not to the button itself.
    window.Open();
    game.Run(0.5);
    Button& buy = *Hand::FindButton("Buy");
    buy.onClick.Register(&window, [&] { ++bought; window.Close(); });
    Vector2 place = *Hand::FindPlace(buy.GetObject());
    for (int times : {1, 2}) {
        window.Open();
        game.Run(0.7);
        // The first tap buys and closes the window. The second comes 0.1 seconds later, while the
        // window may still be on its way out, and hits the same place. It must not buy again, so
        // each round adds 1 and not 2.
        for (int tap : {1, 2}) {
            Statics<Input>().Tap(place);
            game.Run(0.1 * tap);
        }
        EXPECT_EQ(bought, times);
    }

    TheRun().gameState->SetValue(KV_GameState::Playing);
    game.Run(1);
    window.Open();  // it comes by itself
    // The window opened during play, so early taps are taken for taps in the battle. The first
    // comes after 0.4 seconds and is ignored, which leaves the count at 2. The second comes after
    // 0.4 + 0.1 + 0.4 = 0.9 seconds and buys: 3.
    for (int boughtThen : {2, 3}) {
        game.Run(0.4);
        Statics<Input>().Tap(place);
        game.Run(0.1);
        EXPECT_EQ(bought, boughtThen) << "at first he still taps in the battle";
    }
}

TEST_F(WindowsTest, WhateverComesByItselfComesOneAfterTheOther) {
    Make(R"({"SharedBool": {"Never": {}},
        "Template": {"Made": {"WindowsManager": {}, "LevelBreak": {}, "children": [
                {"name": "Welcome", "UIWindow": {}}, {"name": "Never", "UIWindow": {}}, {"name": "News", "UIWindow": {}},
                {"name": "Met", "UIWindow": {}}, {"name": "Gift", "UIWindow": {}}, {"name": "Offer", "UIWindow": {}}, {"WhatFor": {"currency": "@Food"}}],
            "OpenUIOrderManager": {"ArrayOrdered": [
                {"Window": "Welcome"}, {"Window": "Never", "ConditionVariable": "@Never"}, {"Window": "Met"}, {"Window": "News"}]}}}})");
    auto find = [](const std::string& name) { return TheWorld().FindObject("Made/" + name)->Get<UIWindow>(); };
    auto close = [] { for (UIWindow* window : TheWorld().FindAll<UIWindow>()) if (window->IsOpen()) window->Close(); };
    // Offer is asked for before Gift but comes after it in the steps below, so the order of asking
    // doesn't decide. The request has to be written up here, because the struct Moment further
    // down hides the other Moment.
    auto askForOffer = [&] { LevelBreak::Ask(Occasion::Offer, Moment::Break, {find("Offer"), &UIWindow::Open}); };
    askForOffer();
    LevelBreak::Ask(Occasion::Gift, Moment::Break, {find("Gift"), &UIWindow::Open});
    auto& run = TheRun();
    run.gameState->SetValue(KV_GameState::Playing);
    TheBattle().inTutorial->SetValue(true);
    run.afterLoadingLevel->Raise();
    run.onGameplayStart->Raise();
    struct Moment {
        const char* about;
        std::function<void()> does;
        const char* open;
    };
    // The lesson holds everything back at first. Then the ordered windows come: Welcome, and later
    // News, since Never has a condition that is false and Met has been seen by then. Gift and
    // Offer wait for the start of a level and get one each. When Food is new, its explanation
    // takes the next start, and Offer has to wait for the one after.
    for (const Moment& moment : std::vector<Moment>{
             {"the old man speaks", [] {}, ""},
             {"he is done", [] { TheBattle().inTutorial->SetValue(false); }, "Welcome"},
             {"one at a time", [] {}, "Welcome"},
             {"another is met before its turn, and a level ends",
              [&] {
                  close();
                  // Opened as if the player had tapped. It counts as seen from now on, so the
                  // queue passes over it when its turn comes.
                  ByTap([&] { find("Met")->Open(); });
                  close();
                  run.gameState->SetValue(KV_GameState::GameOver);
              }, ""},
             {"the next one", [&] { run.gameState->SetValue(KV_GameState::Playing); }, ""},
             {"it takes its time", [] {}, "News"},
             {"no other one over a fight", close, ""},
             {"the next level", [&] { run.afterLoadingLevel->Raise(); run.onGameplayStart->Raise(); }, "Gift"},
             {"he has had his window", close, ""},
             {"what else waits has the next break", [&] { run.onGameplayStart->Raise(); }, "Offer"},
             {"all have come", [&] { close(); run.onGameplayStart->Raise(); }, ""},
             {"he is told what food is for", [&] {
                 askForOffer();
                 content.Find<KV_Currency>("Food")->Earn(5);
                 game.Run(2);
             }, ""},
             {"and reads it", [&] { run.onGameplayStart->Raise(); }, ""},
             {"the level after that", [&] { game.Run(4); run.onGameplayStart->Raise(); }, "Offer"}}) {
        moment.does();
        game.Run(1.1);
        EXPECT_EQ(Names<UIWindow>([](UIWindow& window) { return window.IsOpen(); }), moment.open) << moment.about;
    }
}

// Both ways open the window at once, without running the game. The difference is in the log: a
// plain Open with no tap behind it is reported, a request through LevelBreak isn't. Each round has
// its own log, so the first can't answer for the second.
TEST_F(WindowsTest, NobodyOpensByHimselfButThroughTheDoor) {
    auto& window = *Make(R"({"Template": {"Made": {"WindowsManager": {}, "LevelBreak": {}, "UIWindow": {}}}})").Get<UIWindow>();
    for (bool asks : {true, false}) {
        LogCapture log;
        asks ? LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {&window, &UIWindow::Open}) : window.Open();
        EXPECT_TRUE(window.IsOpen());
        EXPECT_EQ(log.Has("opens without the player's tap"), !asks);
        window.Close();
    }
}

TEST_F(WindowsTest, WhereHeIsDecidesWhatMayCome) {
    auto& window = *Make(R"({"Template": {"Made": {"WindowsManager": {}, "LevelBreak": {}, "UIWindow": {}}}})").Get<UIWindow>();
    auto &run = TheRun();
    auto &battle = TheBattle();
    struct Case {
        Place place;
        SharedBool* flag;
        bool mayCome;
    };
    // Road is what is left when no flag is set. During a lesson, a challenge or a side game the
    // request is kept back, not dropped: once the flag is cleared, the window has to open within
    // 1.1 seconds.
    const Case cases[] = {{Place::Road, nullptr, true}, {Place::Lesson, battle.inTutorial.Get(), false},
                          {Place::Section, TheInterface().anySectionIsOpen.Get(), true}, {Place::Camp, TheCamp().inSurvivorCamp.Get(), true},
                          {Place::Challenge, battle.challengeMode.Get(), false}, {Place::SideGame, battle.onMinigame.Get(), false}};
    for (const Case& one : cases) {
        run.gameState->SetValue(KV_GameState::Playing);
        if (one.flag) one.flag->SetValue(true);
        EXPECT_EQ(WhereIsHe(), one.place);
        LevelBreak::Ask(Occasion::Gift, Moment::Free, {&window, &UIWindow::Open});
        game.Run(1.1);
        EXPECT_EQ(window.IsOpen(), one.mayCome) << EnumName(one.place);
        if (one.flag) one.flag->SetValue(false);
        game.Run(1.1);
        EXPECT_TRUE(window.IsOpen()) << "then it has its turn";
        window.Close();
        // Ends the level before the next case, so that each one begins with a fresh start of play.
        run.gameState->SetValue(KV_GameState::GameOver);
        EXPECT_EQ(WhereIsHe(), Place::LevelEnd);
        game.Run(1);
    }
}

TEST_F(WindowsTest, WhatAVideoBringsLiesOverThePageThatAskedForItOrWaits) {
    Make(R"({"Template": {"Made": {"WindowsManager": {}, "LevelBreak": {},
        "children": [{"name": "Page", "UIWindow": {}}, {"name": "Other", "UIWindow": {}}, {"name": "Award", "UIWindow": {}}]}}})");
    auto find = [](const char* name) { return TheWorld().FindObject(std::string("Made/") + name)->Get<UIWindow>(); };
    UIWindow &page = *find("Page"), &other = *find("Other"), &award = *find("Award");
    SharedBool& challenge = *TheBattle().challengeMode;
    TheRun().gameState->SetValue(KV_GameState::Playing);
    struct Case {
        const char* about;
        std::function<void()> leaves, comesBack;
        bool comesAtOnce;
    };
    // The award may lie over the page that asked for it, and also comes at once if that page is
    // closed and nothing has taken its place. Another window or a challenge makes it wait until
    // comesBack has cleared the way.
    for (const Case& one : {Case{"he waits", [] {}, [] {}, true}, {"he has closed it", [&] { page.Close(); }, [] {}, true},
                            {"he reads something else", [&] {
                                page.Close();
                                ByTap([&] { other.Open(); });
                            }, [&] { other.Close(); }, false},
                            {"he fights in a challenge", [&] { page.Close(); challenge.SetValue(true); }, [&] { challenge.SetValue(false); }, false}}) {
        ByTap([&] { page.Open(); });
        // Notes where the player is, so it has to be made after the page has opened and before he
        // leaves it. GoOn compares against this later.
        AskedFrom asked;
        one.leaves();
        LevelBreak::GoOn(asked, [&] { LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {&award, &UIWindow::Open}); });
        game.Run(1);
        EXPECT_EQ(award.IsOpen(), one.comesAtOnce) << one.about;
        one.comesBack();
        game.Run(1);
        EXPECT_TRUE(award.IsOpen()) << one.about;
        for (UIWindow* window : {&page, &other, &award}) window->Close();
    }
}

TEST_F(WindowsTest, ANewCurrencySaysOnceWhatItIsFor) {
    content.Find<Template>("Messages")->Instantiate();
    auto& purse = *Make(R"({"Template": {"Made": {"WhatFor": {"currency": "@Food"}}}})").Get<WhatFor>();
    KV_Currency& food = *purse.currency;
    struct Case {
        std::function<void()> does;
        std::size_t said;
    };
    // The first income explains the currency. Paying it all back and earning it again says nothing
    // more, but a tap on it brings the explanation whenever it is wanted. The 6 seconds after each
    // look let the note go, so it isn't counted twice.
    for (const Case& one : {Case{[&] { food.Earn(5); }, 1}, {[&] { food.Pay(5); food.Earn(5); }, 0}, {[&] { purse.OnPointerClick({}); }, 1}}) {
        one.does();
        game.Run(1.5);
        EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), one.said);
        game.Run(6);
    }
}

TEST_F(WindowsTest, SeveralNewThingsWaitForAWindowToCloseForALessonToEndAndForEachOther) {
    content.Find<Template>("Messages")->Instantiate();
    SharedBool* busy[] = {TheInterface().anyWindowIsOpen.Get(), TheBattle().inTutorial.Get()};
    for (auto* one : busy) one->SetValue(true);
    Make(R"({"Template": {"Made": {"layers": [{"WhatFor": {"currency": "@Food"}}, {"WhatFor": {"currency": "@Lab"}},
        {"size": [200, 200], "catches": true, "WhatFor": {"about": "hero.SwapAbout"}}]}}})");
    for (const char* name : {"Food", "Lab"}) content.Find<KV_Currency>(name)->Earn(5);
    // Both flags are set, and they are cleared one after the other. The second look comes when the
    // window has closed but the lesson goes on, so one of the two is enough to hold the notes
    // back.
    for (auto* one : busy) {
        game.Run(3);
        EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), 0u);
        one->SetValue(false);
    }
    std::set<std::string> heard;
    // Looks twice a second for 15 seconds. There may be one note at a time, and in the end all
    // three texts must have been seen, so none was lost while it waited.
    for (int i = 0; i < 30; ++i) {
        game.Run(0.5);
        auto shown = TheWorld().FindAll<UIWarning>();
        EXPECT_LE(shown.size(), 1u);
        for (auto* one : shown) heard.insert(one->text->GetText());
    }
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(WindowsTest, ANoteThatComesLateCoversNoPage) {
    content.Find<Template>("Messages")->Instantiate();
    Make(R"({"Template": {"Made": {"WhatFor": {"currency": "@Food"}}}})");
    SharedBool &window = *TheInterface().anyWindowIsOpen, &page = *TheInterface().anySectionIsOpen;
    for (auto* one : {&window, &page}) one->SetValue(true);
    content.Find<KV_Currency>("Food")->Earn(5);
    // The window closes first and the page still holds the note back. After the page has closed
    // too, it has to come after all, and just once.
    for (auto* one : {&window, &page}) {
        game.Run(3);
        EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), 0u);
        one->SetValue(false);
    }
    game.Run(3);
    EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), 1u);
}

TEST_F(WindowsTest, WhatIsSaidOfAButtonDoesntFollowThePlayerElsewhere) {
    content.Find<Template>("Messages")->Instantiate();
    Make(R"({"Template": {"Made": {"row": [{"size": 200, "catches": true, "WhatFor": {"about": "hero.SwapAbout"}},
        {"size": 200, "catches": true, "WhatFor": {"about": "boost.SpeedAbout"}}]}}})");
    for (auto* elsewhere : {TheInterface().anySectionIsOpen.Get(), TheInterface().anyWindowIsOpen.Get()}) {
        // There has to be a note first, or its absence afterwards would prove nothing. The second
        // round needs another one, which comes when the player is back.
        ASSERT_TRUE(RunUntil(game, [] { return !TheWorld().FindAll<UIWarning>().empty(); }));
        elsewhere->SetValue(true);
        game.Run(0.5);
        EXPECT_TRUE(TheWorld().FindAll<UIWarning>().empty());
        elsewhere->SetValue(false);
    }
}

TEST_F(WindowsTest, MessagesComeAtOnceAndGoByThemselves) {
    content.Find<Template>("Messages")->Instantiate();
    game.Run(0.1);
    UIWarnings::ShowWarn("first", 4);
    Time::SetScale(&ear, 0);  // a pause doesn't keep them
    // With "first" these are eight calls but seven texts: "f" is said twice in a row and shown
    // once.
    for (const char* more : {"a", "b", "c", "d", "e", "f", "f"}) UIWarnings::ShowWarn(more);
    game.Run(0.5);
    ASSERT_EQ(TheWorld().FindAll<UIWarning>().size(), 7u);
    game.Run(2);
    ASSERT_EQ(TheWorld().FindAll<UIWarning>().size(), 1u);
    EXPECT_EQ(TheWorld().Find<UIWarning>()->text->GetText(), "first");
    UIWarnings::ShowWarn("again");
    EXPECT_EQ(TheWorld().FindAll<UIWarning>(true).size(), 7u);  // old ones serve again
    // A note that is used again has to move to the end of its row, where the newest stands, and
    // not stay in its old place.
    EXPECT_EQ(TheWorld().Find<UIWarning>()->GetObject().GetParent()->GetChildren().back()->Get<UIWarning>()->text->GetText(), "again");
    ServicePrompts::Ask({.seconds = 5, .kind = PromptKind::Ad});
    // The time of the notes stands still during the ad. "first" has had 2.5 of its 4 seconds and
    // would otherwise be gone by now. The ad ends 0.5 seconds into the next run, and the 2.5
    // seconds left there are enough for both.
    game.Run(4.5);
    EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), 2u) << "nobody reads them beneath an ad";
    game.Run(3);
    EXPECT_TRUE(TheWorld().FindAll<UIWarning>().empty());
}

TEST_F(WindowsTest, ShortcutsThatCallComeFirst) {
    auto& hub = *Make(R"({"KV_SaveGroup": {"HubDots": {"GroupName": "HubDots"}},
        "Template": {"Made": {"Canvas": {}, "layers": [{"name": "Alerts", "KV_AlertManager": {"save": "@HubDots", "gifts": ["Main"]}},
            {"name": "Opener", "size": 9, "children": [{"name": "Lit"}]}, {"name": "Items", "column": [
                {"name": "A", "size": 90}, {"name": "B", "size": 90, "children": [{"use": "AlertDot", "alert": "Main/B"}]}, {"name": "Empty", "size": [90, 0]},
                {"name": "C", "size": 90}, {"name": "D", "size": 90, "children": [{"use": "AlertDot", "alert": "Main/D"}]}], "fill": false, "at": [1, 0]}],
            "HUBButton": {"shortcuts": "Items", "opener": "Opener", "dot": "Opener/Lit"}}}})").Get<HUBButton>();
    // Lists the shortcuts that can be seen, in their order. Empty has no height and so doesn't
    // appear. An alert moves its shortcut to the front, and the folded list keeps just that first
    // one. " lit" means that another alert is hidden behind it: with B in front, D is the one out
    // of sight.
    auto seen = [&] {
        game.Run(0.4);  // they take 0.3 s to fold up
        std::string names;
        for (auto& item : hub.shortcuts->GetObject().GetChildren()) if (Element::Of(*item)->IsVisible()) names += item->name;
        return names + (hub.dot->IsActive() ? " lit" : "");
    };
    EXPECT_EQ(seen(), "ABCD");
    KV_AlertManager::AddAlert("Main/D");
    EXPECT_EQ(seen(), "DABC");
    hub.Toggle();
    EXPECT_EQ(seen(), "D");
    KV_AlertManager::AddAlert("Main/B");
    EXPECT_EQ(seen(), "B lit") << "there is more";
    Element& first = *Element::Of(*hub.shortcuts->GetObject().GetChildren().front());
    float edge = first.GetMiddle().x;
    hub.SetRows(2);
    hub.Toggle();
    EXPECT_EQ(seen(), "BDAC");
    EXPECT_FLOAT_EQ(first.GetMiddle().x, edge) << "the others come beside it";
}

TEST_F(WindowsTest, ABackgroundMovesForEver) {
    auto& moved = *Make(R"({"Template": {"Made": {"Canvas": {}, "layers": [{"name": "Tiles", "size": [400, 400], "shift": [7, 0],
        "UIInfiniteScroll": {"scrollSpeed": [0, 0.5], "unscaledTime": true, "tile": [80, 80]}}]}}})")
        .GetInChildren<UIInfiniteScroll>()->Get<Element>();
    float before = moved.GetAnchoredPosition().y, low = 80, high = 0;
    // Half a tile of 80 a second makes 40 units, so 60 steps of 1/30 second move it by 80: one
    // whole tile, back to where it began. On the way it has to come near 0 and near 80 but jump
    // back before 80 is reached.
    for (int i = 0; i < 60; ++i) {
        game.Run(1 / 30.0);
        low = std::min(low, moved.GetAnchoredPosition().y);
        high = std::max(high, moved.GetAnchoredPosition().y);
    }
    EXPECT_NEAR(moved.GetAnchoredPosition().y, before, 0.1);  // once round in two seconds
    EXPECT_TRUE(low < 3 && high > 77 && high < 80);
    EXPECT_EQ(moved.GetAnchoredPosition().x, 7);
}

TEST_F(WindowsTest, TheButtonsOverTheBattleTakeTheRoomOfTheBanner) {
    auto& panel = *Make(R"({"KV_SaveGroup": {"Opened": {"GroupName": "Opened"}}, "TabLockedButton": {"TestLock": {"tabsSave": "@Opened"}}, 
        "Template": {"Made": {"Canvas": {}, "layers": [{"name": "Top", "size": [90, 50]}, {"name": "Main", "size": [90, 50]}],
            "AdjustScreen": {"offsetAndroid": [0, 10]}, "UIResourceButtons": {"mainRect": "Main", "topRect": "Top", "topOpenedPos": 3,
                "topClosedPos": -90, "adjustScreen": ".", "openedPos": 5, "tabLockedPerk": "@TestLock"}}}})").Get<UIResourceButtons>();
    TheRun().onLevelStart->Raise();
    // The check is called again and again after standsAt has returned, so height is copied into
    // it, while part refers to the element itself and shows where it has got to.
    auto standsAt = [](const Element& part, float height) { return [&part, height] { return std::abs(part.GetAnchoredPosition().y - height) < 0.01f; }; };
    // 5 is openedPos and 10 the offset of AdjustScreen. Top stays at its topClosedPos, -90, until
    // the lock is opened, and then goes to 3.
    EXPECT_TRUE(RunUntil(game, standsAt(*panel.mainRect, 5 + 10 - 180)));
    EXPECT_FLOAT_EQ(panel.topRect->GetAnchoredPosition().y, -90);
    content.Find<TabLockedButton>("TestLock")->Unlock();
    EXPECT_TRUE(RunUntil(game, standsAt(*panel.topRect, 3)));
}

TEST_F(WindowsTest, AQueueShowsOnePanelAtATime) {
    auto& made = Make(R"({"Template": {"Made": {
        "children": [{"name": "A", "KV_UI_Panel": {}}, {"name": "B", "KV_UI_Panel": {"alwaysOpenInQueue": false}}, {"name": "C", "KV_UI_Panel": {}}],
        "KV_UI_PanelQueue": {"panels": ["A", "B", "C"]}}}})");
    auto& queue = *made.Get<KV_UI_PanelQueue>();
    std::string open;
    for (auto* panel : made.GetAllInChildren<KV_UI_Panel>()) {
        // Panels have names of one letter, so opening adds that letter and closing takes it out
        // again.
        panel->OnPanelOpen.Register(&ear, [&open, panel] { open += panel->GetName(); });
        panel->OnPanelClose.Register(&ear, [&open, panel] { std::erase(open, panel->GetName()[0]); });
    }
    auto* first = TheWorld().FindObject("Made/A")->Get<KV_UI_Panel>();
    struct Step {
        std::function<void()> does;
        double seconds;
        const char* open;
    };
    // PlayQueue starts from the front, so A opens again after it was closed. ProgressQueue closes
    // A and leaves a short gap: nothing is open after 0.1 seconds, and C is there 0.3 seconds
    // later. B is passed over, as it has alwaysOpenInQueue false. Closing A once more must not
    // move the queue on, and going past C ends it.
    for (int i = 0; const Step& step : std::vector<Step>{
             {[&] { queue.PlayQueue(); }, 1, "A"},
             {[&] { queue.StopQueue(); }, 1, "A"},  // what is open stays
             {[&] { first->Close(); queue.PlayQueue(); }, 1, "A"},
             {[&] { queue.ProgressQueue(); }, 0.1, ""},
             {[] {}, 0.3, "C"},
             {[&] { first->Close(); }, 1, "C"},  // no longer the queue's
             {[&] { queue.ProgressQueue(); }, 1, ""}}) {
        step.does();
        game.Run(step.seconds);
        EXPECT_EQ(open, step.open) << "step " << i++;
    }
}

TEST_F(WindowsTest, ThePauseMenuIsThereWhileALevelIsPlayed) {
    auto& made = Make(R"({"SharedBoolEvent": {"Menu": {}, "Hold": {}}, "SharedVoidEvent": {"Begun": {}, "Ended": {}, "Lost": {}}, "Template": {"Made": {
        "children": [{"name": "Panel", "layers": [], "KV_UtilityAnimations": {}}, {"name": "Pause", "layers": [], "KV_UtilityAnimations": {}}],
        "KV_PauseMenu": {"pauseButton": "Pause", "openCloseAnimations": ["Panel"], "openCloseRequest": "@Menu",
            "pauseGameWithMenuOpen": true, "hideOnEndScreen": true,
            "gamePauseRequest": "@Hold", "onLevelStartEvent": "@Begun", "onLevelEndEvent": "@Ended", "onGameplayEndEvent": "@Lost"}}}})");
    bool isHeld = false;
    content.Find<SharedBoolEvent>("Hold")->Register(&ear, [&](bool to) { isHeld = to; });
    auto raise = [&](const char* name) { content.Find<SharedVoidEvent>(name)->Raise(); };
    struct Step {
        std::function<void()> does;
        bool hasButton, isOpen;
    };
    // The button is there from the start of a level to its end. When the level is lost with the
    // menu open, nobody asks for it to close: it has to go by itself and let the game run on, or
    // the pause would last into the next level.
    for (int i = 0; const Step& step : std::vector<Step>{
             {[] {}, false, false},
             {[&] { raise("Begun"); }, true, false},
             {[&] { content.Find<SharedBoolEvent>("Menu")->Raise(true); }, true, true},
             {[&] { raise("Lost"); }, false, false},
             {[&] { raise("Begun"); }, true, false},
             {[&] { raise("Ended"); }, false, false}}) {
        step.does();
        game.Run(0.6);
        SCOPED_TRACE(i++);
        EXPECT_EQ(made.FindChild("Pause")->IsActive(), step.hasButton);
        EXPECT_EQ(made.FindChild("Panel")->IsActive(), step.isOpen);
        EXPECT_EQ(isHeld, step.isOpen);
    }
}

}  // namespace
