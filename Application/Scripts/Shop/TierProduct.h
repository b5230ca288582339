#pragma once

#include "Engine/Fields/Fields.h"

#include <string>

namespace Corvalenta::Application
{
// Names a paid tier of one of the passes, which grant their tiers themselves.
class TierProduct
{
public:
    void Fields(FieldVisitor& visit) { LIST_FIELDS(TierProduct, _productId); }

    const std::string& ProductId() const { return _productId; }

private:
    std::string _productId;
};
}
