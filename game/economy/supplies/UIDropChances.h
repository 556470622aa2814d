// The window about the ranks of supplies, crates or recruiting: for each rank it shows the chance of each rarity and its two
// rewards, which the player collects here.
#pragma once
#include "engine/text/Texts.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class Label;
class Picture;

class UIDropChances : public UIGenericWindow {
public:
    Needed<RankedDrops> supplyDrop;
    Needed<Label> rankText, currentAccumulation;
    Needed<Picture> progressBar;
    Needed<Button> previousRank, nextRank;
    Ref<SceneObject> alertPrevious, alertNext;   // a reward waits in a rank before or after this one
    std::vector<Ref<Label>> chances;             // one for each rarity, Common first
    Needed<KV_SkeletalButton> currentBank;       // returns to the player's own rank
    std::vector<Ref<KV_SkeletalButton>> rewards; // the rank's first and second
    std::vector<Ref<SceneObject>> claimed, claimable;  // a tick and a dot on each reward
    TextWith<1> unlocksLocalize, rankLocalize;
    LocalizedString noSpace;

    /// A chance in percent as text. Points added by bonuses also raise the total that it is a share of.
    static std::string GetChanceText(float weight, float totalImprove);
    static std::string GetRewardText(const Reward&);

    FIELDS(UIDropChances, UIGenericWindow, supplyDrop, rankText, currentAccumulation, progressBar, previousRank, nextRank, alertPrevious, alertNext,
           chances, currentBank, rewards, claimed, claimable, unlocksLocalize, rankLocalize, noSpace)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    const RankLadder& Ladder() const { return supplyDrop->Ladder(); }
    void Browse(int by);
    void UpdateVisual();
    void ShowChances();
    void ShowWays();
    void ShowReward(int number);
    bool HasReward(int rank) const;
    void Claim(int number);
    void TellWhatIsLeft(int number) const;

    int selectedRank = 0;
};
