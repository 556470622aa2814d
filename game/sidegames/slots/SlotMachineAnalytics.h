// What the collector is told of the fair's slot machine. Openings, spins and invitations are counted for each fair.
#pragma once
#include <string>

class SlotMachineManagerSO;

class SlotMachineAnalytics {
public:
    static void OnShowPopupSlotMachine(const SlotMachineManagerSO&, const std::string& placement);
    static void OnShowIncentive(const SlotMachineManagerSO&);
    static void OnSpin(const SlotMachineManagerSO&, bool isPity);
    static void OnMissionRefresh(const SlotMachineManagerSO&);
    /// "free", "rv", "coupon", "mission_" and its id. What was bought is told with the purchase.
    static void OnEarnTokenDetail(const std::string& source, int amount);
};
