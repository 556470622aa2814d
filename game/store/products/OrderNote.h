// What an order must remember until it is paid, even after a restart: which ally to copy, which award to multiply, of which
// season the pass is. The store keeps these numbers with the order. The code that grants a kind of item also registers its note:
//   static const OrderNote whom(StoreTypeItem::CloneAlly, [](const IAPItem& item) { return ...; }, [](IAPItem& item, const auto& note) {...});
#pragma once
#include "game/store/types.h"
#include <vector>

struct IAPItem;

class OrderNote {
public:
    using Numbers = std::vector<int>;
    using Write = Numbers (*)(const IAPItem&);             // called when the player taps the price; empty if there is nothing to remember
    using Recall = void (*)(IAPItem&, const Numbers&);     // called just before the item is granted
    OrderNote(StoreTypeItem, Write, Recall);

    static Numbers Of(const std::vector<IAPItem>&);
    static void Bring(std::vector<IAPItem>&, const Numbers&);
};
