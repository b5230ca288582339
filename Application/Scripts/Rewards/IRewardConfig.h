#pragma once

namespace Corvalenta::Application
{
// What a reward is follows from the interface of its kind.
class IRewardConfig
{
public:
    virtual ~IRewardConfig() = default;
};

class IRewardWithAmount
{
public:
    virtual int Amount() const = 0;

protected:
    ~IRewardWithAmount() = default;
};
}
