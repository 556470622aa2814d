// Fetches values from afar while the game loads, and puts them into the shared variables of the same names: so the balance can be
// changed of a game that is out. What may be changed joins the lists of the template "RemoteValues"; what the local stand-in of
// the server says is content/services/remote.json. A slow server costs the player remoteConfigTimeoutSeconds at most: then what an
// earlier run heard holds.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedList.h"

struct Remote_ListVariable {
    std::string id;  // the remote key of a text such as "3,4"
    Ref<SharedIntList> numbers;
    FIELDS(Remote_ListVariable, NoBase, id, numbers)
};

class KV_ServiceSuiteInit : public Component {
public:
    std::vector<Ref<SharedInt>> REMOTE_int_list;
    std::vector<Ref<SharedFloat>> REMOTE_float_list;
    std::vector<Ref<SharedBool>> REMOTE_bool_list;
    std::vector<Ref<SharedString>> REMOTE_string_list;
    std::vector<Ref<SharedDouble>> REMOTE_double_list;
    std::vector<Remote_ListVariable> REMOTE_intList_list;
    float remoteConfigTimeoutSeconds = 20;  // from the start: a service that never answers costs no more either
    float timeToStartCheck = 0;             // seconds that the suite has to itself before it is asked
    CallList<> OnComplete;                  // once, whether or not anything came

    static bool isServiceSuiteAnalyticsInitialized();
    static bool isServiceSuiteRemoteConfigInitialized();
    /// The groups of experiments that the player is in, "multitest_1:b,multiply:a", or "null".
    static std::string AnalyticsExperiments();

    void Level_Start();
    void Level_Win();
    void Level_Fail();
    void InitCollector();  // lets the loading screen go on

    FIELDS(KV_ServiceSuiteInit, Component, REMOTE_int_list, REMOTE_float_list, REMOTE_bool_list, REMOTE_string_list,
           REMOTE_double_list, REMOTE_intList_list, remoteConfigTimeoutSeconds, timeToStartCheck, OnComplete)
    OPERATIONS(KV_ServiceSuiteInit, Level_Start, Level_Win, Level_Fail, InitCollector)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { StartRoutine(Configure()); }

private:
    Routine Configure();
    Task<> LoadValues();
    void InitializeAnalytics();
    void TrySendRewardCenterDetected();
    void DescribePlayer();
    OrderedMap<std::string, std::string> CollectDefaults() const;
    void CompleteRemoteConfig(bool applies);
    void ApplyRemoteValues();

    bool hasDependencies = false;
};
