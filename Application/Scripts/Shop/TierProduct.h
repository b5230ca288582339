#pragma once

#include "Engine/Fields/Fields.h"

#include <string>

namespace Corvalenta::Application
{
// The product id of a paid tier of a pass. The shop does not sell these products: the passes grant their tiers
// themselves.
class TierProduct
{
public:
    void Fields(FieldVisitor& visit) { LIST_FIELDS(TierProduct, _productId); }

    const std::string& ProductId() const { return _productId; }

private:
    std::string _productId;
};
}
