#pragma once

#include "model/vos/ProductVO.h"

#include <string>
#include <vector>

namespace olvara {

// Everything that the shop sells, in the order of the game data.
class ProductCatalogue : public Counted {
public:
    using Products = std::vector<Ref<ProductVO>>;

    static bool sellsByStore(); // a phone's; on the web the hosting page sells
    static bool needsStore();   // the same, but for the simulator, which has none

    Ref<ProductVO> getProductById(const std::string& id) const; // nothing for an unknown one
    Ref<ProductVO> getProductByStoreId(const std::string& id) const; // its name in the store of this phone

    // What is sold on this platform.
    Products coinsProducts() const { return soldHere(ProductVO::COINS_TYPE); }
    Products cashProducts() const { return soldHere(ProductVO::CASH_TYPE); }
    Products livesProducts() const { return soldHere(ProductVO::LIVES_TYPE); }
    Products specialOffers() const { return soldHere(ProductVO::SPECIAL_OFFER_TYPE); }

protected:
    void read(const Value& data);
    const Products& all() const { return products; }

private:
    Products soldHere(std::string_view type) const;

    Products products;
};

} // namespace olvara
