// Cloud saves: a key-value store of the signed-in player outside of this device. The stand-in keeps it in a file of its own,
// services/cloud.json in the data folder, so that it survives when all other data is deleted.
#pragma once
#include "engine/services/Service.h"

class CloudStore {
public:
    using Values = OrderedMap<std::string, std::string>;

    CloudStore() { Services::Read("cloud", players); }
    static CloudStore& Instance();  // throws before the service core is up

    Task<> Save(Values values);
    Task<Values> Load(std::vector<std::string> keys);  // those that exist
    Task<> Delete(std::string key);
    Task<std::vector<std::string>> ListKeys();
    Task<> DeleteAll();

private:
    static std::string GetPlayer();  // throws when nobody is signed in
    void Change(const std::function<void(Values&)>&);
    OrderedMap<std::string, Values> players;
};
