// Shows what the player was given when it can't fly into a purse: a boost that runs now, keys, a hero. Several follow one another.
//   UIPopupReward::Show(boost->Title.Get(), boost->Icon);
#pragma once
#include "engine/text/Texts.h"
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIGenericWindow.h"
#include <span>

class KV_SoundSet;
class Label;
class Picture;
struct Reward;

class UIPopupReward : public UIGenericWindow {
public:
    Needed<Label> titleText, aboutText;
    Needed<Picture> icon;
    Needed<SceneObject> sign;         // the icon and what lies around it
    Needed<SceneObject> renderImage;  // shows the stage that hears of showRewardObject
    Usual<KV_SoundSet> SFX_Treasure;

    /// Without a battle there is no popup.
    static void Show(std::string title, std::string icon, std::string about = {});
    static void Show(std::string title, const UIRenderObjectData& object, std::string about = {});
    /// What came by itself is shown in the next break between levels.
    static void ShowInBreak(std::string title, std::string icon, LocalizedString about);
    /// What an earlier run still owed has been paid, and what it was won with.
    static void ShowOwed(const Reward&, LocalizedString wonWith);
    /// The same for many at once: one window has the sum of each.
    static void ShowTogether(std::span<const Reward>, LocalizedString title, std::string icon, LocalizedString about);

    FIELDS(UIPopupReward, UIGenericWindow, titleText, aboutText, sign, icon, renderImage, SFX_Treasure)

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    struct Award {
        std::string title, about, icon;
        UIRenderObjectData object;  // without an icon
        bool isTogether = false;    // the title says what they are from, and not what he got
    };
    static void Show(Award);
    void ShowNext();
    std::vector<Award> waiting;
};
