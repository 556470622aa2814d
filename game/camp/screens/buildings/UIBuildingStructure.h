// A building that stands: what it yields and holds, who works there, and what its next level would add. A structure, which
// has no worker, has a panel of its own below.
#pragma once
#include "game/camp/screens/buildings/UIStructurePanel.h"

class Button;
class Element;
class KV_SkeletalButton;
class Picture;

/// A structure's panel with the button that buys the next level.
class UIUpgradableStructure : public UIStructurePanel {
public:
    Needed<Label> producesText, bonusText;  // now; with the next level
    Needed<Label> upgradeTimeText;
    Needed<KV_SkeletalButton> upgradeButton;
    Needed<SceneObject> nextPanel, maxedButton;  // one of them is shown
    TextWith<1> timeLocalized;

    void Upgrade();

    FIELDS(UIUpgradableStructure, UIStructurePanel, producesText, bonusText, upgradeTimeText, upgradeButton, nextPanel,
           maxedButton, timeLocalized)

protected:
    void OnFirstFrame() override;
    void Fill() override;
};

class UIBuildingStructure : public UIUpgradableStructure {
public:
    HapticType vibrationSelect = HapticType::Selection;
    Needed<Label> productionText, upgradeStorageText;  // what it holds; what it could hold
    Needed<Picture> storageBar, workerIcon;
    Needed<Label> workerBonusText, workerNoBonusText, nobodyText;
    Needed<Element> workerPanel;
    Needed<SceneObject> nobodyIcon, largerPanel;
    Needed<KV_SkeletalButton> managementButton;
    Needed<Button> managementButton2;  // whoever works there

    void Management();

    FIELDS(UIBuildingStructure, UIUpgradableStructure, vibrationSelect, productionText, upgradeStorageText, storageBar, workerIcon,
           workerBonusText, workerNoBonusText, nobodyText, workerPanel, nobodyIcon, largerPanel, managementButton, managementButton2)

protected:
    void OnFirstFrame() override;
    bool IsFor(const BuildingData&) const override;
    void Fill() override;

private:
    void UpdateWorker();
};

/// Wall and gate: they add to what all others produce.
class UIOtherStructure : public UIUpgradableStructure {
public:
    TextWith<1> bonusLocalized;
    FIELDS(UIOtherStructure, UIUpgradableStructure, bonusLocalized)

protected:
    bool IsFor(const BuildingData&) const override;
    void Fill() override;
};
