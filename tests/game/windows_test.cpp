// Who opens what, in which order: popups made by key, windows that are due, toasts, shortcuts, queues of panels.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/ui/Label.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/state/KV_GameState.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/hub/HUBButton.h"
#include "game/ui/hub/HUBItem.h"
#include "game/ui/kit/KV_UI_Panel.h"
#include "game/ui/popups/UIGenericPopupWindow.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/WindowOrder.h"
#include "tests/WriteContent.h"

namespace {

class WindowsTest : public testing::Test {
protected:
    Application game{{.content = ASHWALK_ROOT "/content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Content& content = Statics<Content>();
    Object ear;

    /// Adds content, and makes its template "Made".
    SceneObject& Make(std::string text) {
        WriteContent(std::move(text));
        SceneObject& made = content.Find<Template>("Made")->Instantiate();
        game.Run(0.1);
        return made;
    }
    /// "A C": what of these is open.
    template <class T, class IsOpen>
    std::string Names(IsOpen isOpen) {
        std::string names;
        for (T* one : TheWorld().FindAll<T>(true))
            if (isOpen(*one)) names += (names.empty() ? "" : " ") + one->GetName();
        return names;
    }
};

TEST_F(WindowsTest, WithoutACatalogueThereAreNoPopups) {
    LogCapture log;
    content.Find<PopupKeySO>("Credits")->Show();
    game.Run(0.1);
    EXPECT_TRUE(log.Has("catalog is not assigned"));
}

TEST_F(WindowsTest, APopupIsMadeWhenSomebodyWantsIt) {
    auto& manager = *Make(R"({
        "PopupKeySO": {"One": {}, "Many": {}, "Broken": {}, "Nowhere": {}, "Unknown": {}}, "SharedVoidEvent": {"Busy": {}, "Free": {}},
        "PopupCatalogSO": {"Few": {"entries": [{"key": "@One", "popup": "@TestCard"}, {"key": "@Many", "popup": "@TestCard", "allowMultipleInstances": true},
            {"key": "@Broken", "popup": "@NoPopup"}, {"key": "@Nowhere", "popup": "@TestCard", "rootId": "Front"}]}},
        "Template": {"TestCard": {"UIGenericPopupWindow": {}}, "NoPopup": {},
            "Made": {"children": [{"name": "Place"}], "PopupManager": {"catalog": "@Few", "roots": {"Canvas": "Place"}, "showLoading": "@Busy", "hideLoading": "@Free"}}}})").Get<PopupManager>();
    int waits = 0;
    content.Find<SharedVoidEvent>("Busy")->Register(&ear, [&] { ++waits; });
    content.Find<SharedVoidEvent>("Free")->Register(&ear, [&] { --waits; });
    struct Case {
        const char *key, *error;
        int made;  // by two shows at once
    };
    for (const Case& one : {Case{"One", "", 1}, {"Many", "", 2}, {"Broken", "has no IPopup component", 0}, {"Nowhere", "missing root for 'Front'", 0}, {"Unknown", "missing entry", 0}}) {
        SCOPED_TRACE(one.key);
        Ref<PopupKeySO> key = content.Find<PopupKeySO>(one.key);
        Task<> shows[] = {manager.Show(key), manager.Show(key)};
        game.Run(0.5);
        for (auto& show : shows) {
            std::string error;
            try { show.Get(); } catch (const std::exception& failure) { error = failure.what(); }
            EXPECT_TRUE(show.IsDone());
            EXPECT_NE(error.find(one.error), error.npos) << error;
            EXPECT_EQ(error.empty(), one.made > 0);
        }
        EXPECT_EQ(waits, 0);
        EXPECT_EQ(int(TheWorld().FindAll<UIGenericPopupWindow>().size()), one.made);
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
    EXPECT_EQ(TheWorld().FindAll<UIGenericPopupWindow>(), std::vector{window});
    EXPECT_TRUE(window->IsOpen());
}

TEST_F(WindowsTest, WindowsThatAreDueOpenOneAfterTheOther) {
    Make(R"({"SharedBool": {"Never": {}, "Lesson": {}, "Duel": {}}, "SharedVoidEvent": {"Ready": {}},
        "Template": {"Made": {"children": [{"name": "A", "UIWindow": {}}, {"name": "B", "UIWindow": {}}, {"name": "C", "UIWindow": {}}, {"name": "D", "UIWindow": {}}],
            "OpenUIOrderManager": {"ArrayOrdered": [{"Window": "A"}, {"Window": "B", "ConditionVariable": "@Never"}, {"Window": "C"}, {"Window": "D"}],
                "onLevelLoad": "@Ready", "inTutorial": "@Lesson", "challengeMode": "@Duel", "gameState": "@GameState", "delay": 1}}}})");
    auto set = [&](const char* name, bool to) { content.Find<SharedBool>(name)->SetValue(to); };
    auto enter = [&](KV_GameState state) { content.Find<KV_GameStateVariable>("GameState")->SetValue(state); };
    auto close = [&](const char* name) { TheWorld().FindObject(std::string("Made/") + name)->Get<UIWindow>()->Close(); };
    enter(KV_GameState::Playing);
    set("Lesson", true);
    struct Step {
        std::function<void()> does;
        double seconds;
        const char* open;
    };
    for (int i = 0; const Step& step : std::vector<Step>{
             {[&] { content.Find<SharedVoidEvent>("Ready")->Raise(); }, 3, ""},
             {[&] { set("Lesson", false); }, 0.8, ""},
             {[] {}, 0.4, "A"},
             {[&] { content.Find<SharedVoidEvent>("Ready")->Raise(); }, 3, "A"},
             {[&] { enter(KV_GameState::GameOver), close("A"); }, 3, ""},
             {[&] { enter(KV_GameState::Playing); }, 1.2, "C"},
             {[&] { set("Duel", true), close("C"); }, 3, ""},
             {[&] { set("Duel", false); }, 1.2, "D"},
             {[&] { close("D"); }, 3, ""}}) {
        step.does();
        game.Run(step.seconds);
        EXPECT_EQ(Names<UIWindow>([](UIWindow& window) { return window.IsOpen(); }), step.open) << "step " << i++;
    }
}

TEST_F(WindowsTest, MessagesComeAtOnceAndGoByThemselves) {
    content.Find<Template>("Messages")->Instantiate();
    game.Run(0.1);
    UIWarnings::ShowWarn("first", 4);
    Time::SetScale(&ear, 0);  // a pause doesn't keep them
    for (int i = 0; i < 5; ++i) UIWarnings::ShowWarn("more");
    game.Run(0.5);
    auto seen = TheWorld().FindAll<UIWarning>();
    ASSERT_EQ(seen.size(), 6u);
    game.Run(2);
    ASSERT_EQ(TheWorld().FindAll<UIWarning>().size(), 1u);
    EXPECT_EQ(TheWorld().Find<UIWarning>()->text->GetText(), "first");
    UIWarnings::ShowWarn("again");
    EXPECT_EQ(TheWorld().FindAll<UIWarning>(true).size(), 6u);  // an old one serves again
    EXPECT_EQ(TheWorld().Find<UIWarning>()->GetObject().GetParent()->GetChildren().back()->Get<UIWarning>()->text->GetText(), "again");
}

TEST_F(WindowsTest, ShortcutsWithARedDotComeFirst) {
    auto& hub = *Make(R"({"SharedBool": {"Offer": {}, "AnyShortcut": {}}, "KV_SaveGroup": {"HubDots": {"GroupName": "HubDots"}},
        "Template": {"Made": {"children": [{"name": "Alerts", "KV_AlertManager": {"save": "@HubDots"}}, {"name": "Items", "children": [
            {"name": "C", "HUBItem": {"priority": 3, "alert": "Main/C"}}, {"name": "A", "HUBItem": {"priority": 1, "alert": "Main/A", "hasAlertToButton": false}},
            {"name": "Late", "HUBItem": {"priority": 0, "levelShow": 9}}, {"name": "B", "HUBItem": {"priority": 2, "canShow": "@Offer"}}]}],
            "HUBButton": {"content": "Items", "hubEnable": "@AnyShortcut"}}}})").Get<HUBButton>();
    auto seen = [&] {
        std::string names;
        for (auto& item : hub.content->GetChildren()) if (item->IsActiveSelf()) names += item->name + " ";
        return names;
    };
    struct Step {
        std::function<void()> does;
        const char* seen;
    };
    for (const Step& step : std::vector<Step>{
             {[] {}, "A C "},
             {[&] { content.Find<SharedBool>("Offer")->SetValue(true); }, "A B C "},
             {[] { KV_AlertManager::AddAlert("Main/C"), KV_AlertManager::AddAlert("Main/A"); }, "C A B "},
             {[&] { hub.TryToClose(); }, "C "},
             {[] { AssetsBox::LevelVariable()->SetValue(9); }, "C "},
             {[] { KV_AlertManager::RemoveAlert("Main/C"); }, "Late "},
             {[&] { content.Find<SharedBool>("Offer")->SetValue(false); }, "Late "},
             {[&] { hub.TryToOpen(); }, "Late A C "}}) {
        step.does();
        EXPECT_EQ(seen(), step.seen);
    }
    EXPECT_TRUE(content.Find<SharedBool>("AnyShortcut")->GetValue());
}

TEST_F(WindowsTest, AQueueShowsOnePanelAtATime) {
    auto& made = Make(R"({"Template": {"Made": {"children": [{"name": "A", "KV_UI_Panel": {}}, {"name": "B", "KV_UI_Panel": {"alwaysOpenInQueue": false}}, {"name": "C", "KV_UI_Panel": {}}],
        "KV_UI_PanelQueue": {"panels": ["A", "B", "C"]}}}})");
    auto& queue = *made.Get<KV_UI_PanelQueue>();
    std::string open;
    for (auto* panel : made.GetAllInChildren<KV_UI_Panel>()) {
        panel->OnPanelOpen.Register(&ear, [&open, panel] { open += panel->GetName(); });
        panel->OnPanelClose.Register(&ear, [&open, panel] { std::erase(open, panel->GetName()[0]); });
    }
    auto* first = TheWorld().FindObject("Made/A")->Get<KV_UI_Panel>();
    struct Step {
        std::function<void()> does;
        double seconds;
        const char* open;
    };
    for (int i = 0; const Step& step : std::vector<Step>{
             {[&] { queue.PlayQueue(); }, 1, "A"},
             {[&] { queue.StopQueue(); }, 1, "A"},  // what is open stays
             {[&] { first->Close(), queue.PlayQueue(); }, 1, "A"},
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
        "KV_PauseMenu": {"pauseButton": "Pause", "openCloseAnimations": ["Panel"], "openCloseRequest": "@Menu", "pauseGameWithMenuOpen": true, "hideOnEndScreen": true,
            "gamePauseRequest": "@Hold", "onLevelStartEvent": "@Begun", "onLevelEndEvent": "@Ended", "onGameplayEndEvent": "@Lost"}}}})");
    bool isHeld = false;
    content.Find<SharedBoolEvent>("Hold")->Register(&ear, [&](bool to) { isHeld = to; });
    auto raise = [&](const char* name) { content.Find<SharedVoidEvent>(name)->Raise(); };
    struct Step {
        std::function<void()> does;
        bool hasButton, isOpen;
    };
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
