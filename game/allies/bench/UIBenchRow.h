// A row of the bench: four places, or the offer of the next row, which costs radios or some videos.
#pragma once
#include "engine/time/Interval.h"
#include "game/allies/types.h"

class BenchManager;
class KV_SkeletalButton;
class UIBench;
class UIBenchAlly;
struct Purchase;

/// Two buttons that each sell one more row. buyTwoButton has the first price, buyOneButton the second.
class UIBenchRowPrices : public Component {
public:
    Needed<KV_SkeletalButton> buyOneButton, buyTwoButton;

    void UpdateLocked();

    FIELDS(UIBenchRowPrices, Component, buyOneButton, buyTwoButton)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    static void Buy(BenchManager&, const Purchase&);
    Interval update = Interval::FromNowOn(0.25f);
};

class UIBenchRow : public Component {
public:
    std::vector<Needed<UIBenchAlly>> benchAllies;
    Needed<SceneObject> unlockedPanel, lockedPanel;

    void Setup(UIBench&, int row);
    void SetupLocked();

    FIELDS(UIBenchRow, Component, benchAllies, unlockedPanel, lockedPanel)
};
