// Reports the slot machine to analytics. Openings, spins and invitations are counted per fair.
#pragma once
#include <string>

class SlotMachineManagerSO;

class SlotMachineAnalytics {
public:
    static void OnShowPopupSlotMachine(const SlotMachineManagerSO&, const std::string& placement);
    static void OnShowIncentive(const SlotMachineManagerSO&);
    static void OnSpin(const SlotMachineManagerSO&, bool isPity);
    static void OnMissionRefresh(const SlotMachineManagerSO&);
    /// Sources are "free", "rv", "coupon", and "mission_" with the mission's id. Bought tokens are reported with their purchase.
    static void OnEarnTokenDetail(const std::string& source, int amount);
};
