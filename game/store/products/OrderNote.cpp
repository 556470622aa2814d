#include "game/store/products/OrderNote.h"
#include "game/store/products/IAPItem.h"
#include <map>

namespace {
struct NoteWays {
    OrderNote::Write write;
    OrderNote::Recall recall;
};
}

static auto& AllNotes() {
    static std::map<StoreTypeItem, NoteWays> all;  // complete when main begins
    return all;
}
OrderNote::OrderNote(StoreTypeItem type, Write write, Recall recall) { AllNotes()[type] = {write, recall}; }

OrderNote::Numbers OrderNote::Of(const std::vector<IAPItem>& items) {
    for (auto& item : items)
        if (auto way = AllNotes().find(item.ItemType); way != AllNotes().end())
            if (auto note = way->second.write(item); !note.empty()) return note;
    return {};
}

void OrderNote::Bring(std::vector<IAPItem>& items, const Numbers& note) {
    if (note.empty()) return;
    for (auto& item : items)
        if (auto way = AllNotes().find(item.ItemType); way != AllNotes().end()) way->second.recall(item, note);
}
