#pragma once

#include <string_view>

namespace Corvalenta::Application
{
// Counts tokens by the id of an offer. Each token lets the player take that offer once for watching an advertisement.
class IAdsTokenController
{
public:
    // 0 while the player has not come far enough to be offered advertisements.
    virtual int GetTokenCountWithEnoughProgressFor(std::string_view id) const = 0;
    virtual int GetTokenCountFor(std::string_view id) const = 0;
    // False if the offer has `max` tokens already.
    virtual bool TryAddToken(std::string_view id, int max) = 0;
    virtual bool TryUseToken(std::string_view id) = 0;

protected:
    ~IAdsTokenController() = default;
};
}
