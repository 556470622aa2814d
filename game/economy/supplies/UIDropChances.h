// What a rank of supplies, crates or recruiting gives: the chance of each rarity, and its two rewards. The player leafs through all ranks.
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
    Ref<SceneObject> alertPrevious, alertNext;   // something waits that way
    std::vector<Ref<Label>> chances;             // by rarity, Common first
    Needed<KV_SkeletalButton> currentBank;       // leads back to the player's own rank
    std::vector<Ref<KV_SkeletalButton>> rewards; // the first and the second
    std::vector<Ref<SceneObject>> claimed, claimable;  // a tick and a dot on each of them
    TextWith<1> unlocksLocalize, rankLocalize;
    LocalizedString noSpace;

    /// The chance in percent, as the player reads it. What bonuses add counts in the whole.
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
