#pragma once

#include "Application/Scripts/Rewards/IMergeableRewardConfig.h"
#include "Engine/Fields/Fields.h"
#include "Utils/Values/AddSaturated.h"

#include <string>
#include <utility>

// Rewards whose amounts add up: gems, boost tokens, stars. A kind needs no more than
//     class IGemsRewardConfig : public IAmountRewardConfig {};
//     class GemsRewardConfig : public AmountRewardConfig<IGemsRewardConfig> {};
//     REGISTER(GemsRewardConfig)
namespace Corvalenta::Application
{
class IAmountRewardConfig : public IRewardConfig, public IRewardWithAmount
{
public:
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;
};

// Combines several rewards of one kind into a single one, which takes its name and description from the first.
template <class Kind>
class MergedRewardConfig final : public Kind
{
public:
    // `configs` must not be empty, and its rewards must outlive this one.
    explicit MergedRewardConfig(std::vector<const Kind*> configs) : _configs(std::move(configs)) {}

    const std::string& Name() const override { return _configs.front()->Name(); }
    const std::string& Description() const override { return _configs.front()->Description(); }
    int Amount() const override
    {
        int sum = 0;
        for (const Kind* config : _configs)
        {
            sum = Utils::AddSaturated(sum, config->Amount());
        }
        return sum;
    }

private:
    std::vector<const Kind*> _configs;
};

template <class Kind>
class AmountRewardConfig : public Kind, public IMergeableRewardConfig
{
public:
    AmountRewardConfig() = default;
    explicit AmountRewardConfig(int amount, std::string name = {}, std::string description = {})
        : _amount(amount), _name(std::move(name)), _description(std::move(description))
    {
    }

    void Fields(FieldVisitor& visit) { LIST_FIELDS(AmountRewardConfig, _amount, _name, _description); }

    int Amount() const override { return _amount; }
    const std::string& Name() const override { return _name; }
    const std::string& Description() const override { return _description; }

    std::unique_ptr<IRewardConfig> TryMergeWith(const std::vector<const IRewardConfig*>& others,
                                                std::vector<const IRewardConfig*>& ignored) const override
    {
        std::vector<const Kind*> alike{this};
        ignored.clear();
        for (const IRewardConfig* other : others)
        {
            if (const auto* const same = dynamic_cast<const Kind*>(other))
            {
                alike.push_back(same);
            }
            else
            {
                ignored.push_back(other);
            }
        }
        return std::make_unique<MergedRewardConfig<Kind>>(std::move(alike));
    }

private:
    int _amount = 0;
    std::string _name;
    std::string _description;
};
}
