// Fetches remote values while the game loads, and copies them into the shared variables of the same names, so that the balance of
// a released game can be changed. To make a variable remote, add it to the lists of the template "RemoteValues". The local
// stand-in of the server answers from content/services/remote.json. If the server takes longer than remoteConfigTimeoutSeconds,
// the values of an earlier run apply.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedList.h"

struct Remote_ListVariable {
    std::string id;  // the remote key, whose value is a text such as "3,4"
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
    float remoteConfigTimeoutSeconds = 20;  // in total, also if a service never answers
    float timeToStartCheck = 0;             // seconds between initializing the suite and asking for values
    CallList<> OnComplete;                  // called once, whether or not values arrived

    static bool isServiceSuiteAnalyticsInitialized();
    static bool isServiceSuiteRemoteConfigInitialized();
    /// The player's groups in experiments, such as "multitest_1:b,multiply:a", or "null".
    static std::string AnalyticsExperiments();

    void Level_Start();
    void Level_Win();
    void Level_Fail();
    void InitCollector();  // sets this step's DoneFlag, so that the loading screen continues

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
