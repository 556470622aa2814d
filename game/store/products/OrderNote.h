// What an order must remember until it is paid, be it after a restart: whom to copy, which award counts more, of which season the pass
// is. The store keeps the numbers with the order. Whoever grants a kind of item has it where it grants it:
//   static const OrderNote whom(StoreTypeItem::CloneAlly, [](const IAPItem& item) { return ...; }, [](IAPItem& item, const auto& note) {...});
#pragma once
#include "game/store/types.h"
#include <vector>

struct IAPItem;

class OrderNote {
public:
    using Numbers = std::vector<int>;
    using Write = Numbers (*)(const IAPItem&);             // as the player taps the price; empty if there is nothing to remember
    using Recall = void (*)(IAPItem&, const Numbers&);     // just before it is granted
    OrderNote(StoreTypeItem, Write, Recall);

    static Numbers Of(const std::vector<IAPItem>&);
    static void Bring(std::vector<IAPItem>&, const Numbers&);
};
