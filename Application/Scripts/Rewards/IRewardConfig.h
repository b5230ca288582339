#pragma once

namespace Corvalenta::Application
{
// Describes a reward. Each kind of reward has an interface of its own, derived from this one, by which it is
// recognized.
class IRewardConfig
{
public:
    virtual ~IRewardConfig() = default;
};

// Implemented by rewards that have an amount, such as gems.
class IRewardWithAmount
{
public:
    virtual int Amount() const = 0;

protected:
    ~IRewardWithAmount() = default;
};
}
