#pragma once

#include "Application/Scripts/InterstitialAds/Rules/InterstitialRule.h"
#include "Engine/Time/DateTime.h"

// The rules that decide when an advertisement may interrupt the game. All intervals are in seconds.
namespace Corvalenta::Application
{
struct GameSpecificInterstitialsSaveState;
struct InterstitialAdsSaveState;

// Base of rules that depend on the record of the running game. Without such a record they answer `NotProcessed`.
class GameInterstitialRule : public InterstitialRule
{
public:
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const final;

protected:
    virtual bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const = 0;
};

// Base of rules that ask for a minimum time since some event, whichever game it happened in.
class TimeInterstitialRule : public InterstitialRule
{
public:
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const final;
    std::string ToString() const final;

protected:
    struct Interval
    {
        const char* Name;
        float Minimum;
        DateTime InterstitialAdsSaveState::* Last;
    };
    virtual Interval GetInterval() const = 0;
};

class ForbidInterstitialAdsByPurchaseRule final : public InterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const override;
    std::string ToString() const override { return "Forbid Interstitial Ads By Purchase Rule"; }
};

// Asks for a minimum time since the first start of the running game on this day.
class GracePeriodRuleBehaviour final : public GameInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string ToString() const override;

private:
    bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const override;
    float _gracePeriodInSeconds = 60;
};

class IntervalFromAppRating final : public InterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const override;
    std::string ToString() const override;

private:
    float _minimumIntervalFromAppRatingInSeconds = 60;
};

class IntervalFromFocusRegained final : public TimeInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Interval GetInterval() const override;
    float _minimumIntervalFromFocusRegainedInSeconds = 60;
};

class IntervalFromLastBoostTokenUsed final : public TimeInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Interval GetInterval() const override;
    float _minimumIntervalFromLastBoostTokenUsedInSeconds = 60;
};

class IntervalFromLastIAP final : public TimeInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Interval GetInterval() const override;
    float _minimumIntervalFromLastIAPInSeconds = 60;
};

class IntervalFromLastPremiumCurrencyUsed final : public TimeInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Interval GetInterval() const override;
    float _minimumIntervalFromLastPremiumCurrencyUsedInSeconds = 60;
};

class IntervalFromLastInterstitialAd final : public GameInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string ToString() const override;

private:
    bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const override;
    float _minimumIntervalFromLastInterstitialAdInSeconds = 60;
};

class IntervalFromLastRewardedAd final : public GameInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string ToString() const override;

private:
    bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const override;
    float _minimumIntervalFromLastRewardedAdInSeconds = 60;
};

class MaximumDailyInterstitialsRule final : public GameInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string ToString() const override;

private:
    bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const override;
    int _maximumInterstitialAdsDaily = 20;
};

class MaximumDailyRewardedAdsRule final : public GameInterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string ToString() const override;

private:
    bool IsAllowed(const GameSpecificInterstitialsSaveState& game, const ITimeController& time) const override;
    int _maximumRewardedAdsDaily = 20;
};

class MinimumIntervalFromSessionStartRule final : public InterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const override;
    std::string ToString() const override;

private:
    float _gracePeriodInSeconds = 60;
};

// Asks for a minimum progress on the mission road: a completed road, more completed steps than the minimum, or exactly
// as many and the minimum number of stars.
class MinimumStarsRule final : public InterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const override;
    std::string ToString() const override;

private:
    int _minimumCompletedSteps = 1;
    int _minimumStars = 10;
};

// Applies one set of rules for some time after the first start of the running game on this day, and another set
// afterwards.
class LocalStartTimeBasedConditionalRule final : public InterstitialRule
{
public:
    void Fields(FieldVisitor& visit) override;
    RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const override;
    std::string ToString() const override;

    // The set of rules that applies now.
    const InterstitialRules& GetCurrentRuleSet(const ApplicationSaveState& state, const ITimeController& time) const;

private:
    float _intersectionTimeInSeconds = 180;
    InterstitialRules _ruleBefore;
    InterstitialRules _ruleAfter;
};
}
