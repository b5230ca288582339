#pragma once

#include <string_view>

namespace Corvalenta::Application
{
// Counts saved under a name, such as the free offers that are left.
class IAdsTokenController
{
public:
    virtual int GetTokenCountWithEnoughProgressFor(std::string_view id) const = 0;
    virtual int GetTokenCountFor(std::string_view id) const = 0;
    // False where there are `max` already.
    virtual bool TryAddToken(std::string_view id, int max) = 0;
    virtual bool TryUseToken(std::string_view id) = 0;

protected:
    ~IAdsTokenController() = default;
};
}
