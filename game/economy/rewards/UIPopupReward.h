// The popup that shows a reward which can't fly into a wallet: a boost that has started, keys, a hero. Several rewards are shown
// one after the other.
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
    Needed<SceneObject> sign;         // the icon and its decoration
    Needed<SceneObject> renderImage;  // shows the 3D object that showRewardObject was raised with
    Usual<KV_SoundSet> SFX_Treasure;

    /// Does nothing outside of the battle's scene, which has the popup.
    static void Show(std::string title, std::string icon, std::string about = {});
    static void Show(std::string title, const UIRenderObjectData& object, std::string about = {});
    /// For a reward that the player didn't ask for: shows it in the next break between levels.
    static void ShowInBreak(std::string title, std::string icon, LocalizedString about);
    /// For a reward that an earlier run of the game still owed, and that has now been paid. wonWith says what it was for.
    static void ShowOwed(const Reward&, LocalizedString wonWith);
    /// The same for several rewards in one popup, which adds up those of a kind.
    static void ShowTogether(std::span<const Reward>, LocalizedString title, std::string icon, LocalizedString about);

    FIELDS(UIPopupReward, UIGenericWindow, titleText, aboutText, sign, icon, renderImage, SFX_Treasure)

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    struct Award {
        std::string title, about, icon;
        UIRenderObjectData object;  // shown if there is no icon
        bool isTogether = false;    // the title says what the rewards are for, not what they are
    };
    static void Show(Award);
    void ShowNext();
    std::vector<Award> waiting;
};
