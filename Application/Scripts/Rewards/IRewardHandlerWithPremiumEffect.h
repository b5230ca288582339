#pragma once

namespace Corvalenta::Application
{
// A handler whose screen has a more festive form.
class IRewardHandlerWithPremiumEffect
{
public:
    // Must be called before `Show`.
    virtual void SetPremiumEffect(bool isPremium) = 0;

protected:
    ~IRewardHandlerWithPremiumEffect() = default;
};
}
