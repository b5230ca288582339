/*
 * Simulates players in steps of a quarter minute, to see how measured earnings and the rewards
 * they lead to add up. Each step adds earnings, advances the one mission under way, may open a
 * chest or spend a token, and then looks whether the mission is done or should be replaced. All
 * rewards pass through `Take`, which can lead back into stars, chests and mission progress, so one
 * reward may set off others. The lives share one random generator, and the result is the median of
 * each figure by itself.
 */
#include "Benchmarks/Pace/Lover.h"

#include "Application/Scripts/BoostPass/BoostPassConfig.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsConfig.h"
#include "Application/Scripts/Hats/HatReward.h"
#include "Application/Scripts/MissionRoad/MissionRoadConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionDraws.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Benchmarks/Pace/Earnings.h"
#include "Benchmarks/Pace/Economy.h"
#include "Engine/Random/Random.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <set>
#include <vector>

namespace Corvalenta::Benchmarks
{
using namespace Application;

namespace
{
constexpr int Players = 100;
constexpr int Hours = 10; // one a day
constexpr int StepsAMinute = 4;
constexpr double Never = std::numeric_limits<double>::infinity();
constexpr double MostChestsAMinute = 3 / 60.0; // three slots, and an hour's wait in each
constexpr int FreeTokens = 3;                  // from the game's tutorial
constexpr int MinutesOfPatience = 3;           // with a mission that does not advance

// Assumed, because he has played the first game for a while. The more stars a game has given, the more often its
// missions are drawn.
constexpr int StarsOfFirstGame = 300;
constexpr int GemsAtStart = 50;

// Only in these games does he spend tokens; elsewhere they just add up.
const std::set<std::string> GamesWithBoosts{"GrowthEater", "RaraDuvavad", "RiviRuzozu", "RovivOvoduze",
                                            "RozIderuvu",  "RoziRuriz",   "TownMerge",  "VerurAvivezer",
                                            "ZazerOrivuv", "ZiruvAridi"};

class Lover
{
public:
    Lover(Economy& economy, const std::string& game, const Earnings& earnings, Random& random)
        : _economy(economy), _game(game), _earnings(earnings), _random(random), _boosts(GamesWithBoosts.contains(game))
    {
    }

    Pace Live()
    {
        TakeNextMission();
        for (int day = 0; day < Hours; ++day)
        {
            // The price of a reroll depends on this count, so it starts over each day.
            _rerolls = 0;
            // Daily gifts begin with the seventh step of the star pass.
            if (_pace.SeventhStep < Never)
            {
                const auto& weeks = _economy.Get<DailyLoginRewardsConfig>("Application/Daily Login Rewards Config");
                // With `_gifts` at 8 this is the second gift of the second sequence. The first day
                // has no gift, as no star has been gained yet, so ten days need at most nine gifts
                // and two sequences.
                Take(*weeks.FirstSequences.at(_gifts / 7).DailyRewards.at(_gifts % 7));
                ++_gifts;
            }
            for (int step = 0; step < 60 * StepsAMinute; ++step)
            {
                Play(step % StepsAMinute == 0);
            }
        }
        return _pace;
    }

private:
    void Play(bool beginsMinute)
    {
        // The clock moves first, so milestones and progress bear the time at the end of the step.
        _now += 1.0 / StepsAMinute;
        _pace.Coins += _earnings.Coins / StepsAMinute / Hours;
        // Stars are left to `GainStars`, which also hears of those from rewards. Reported here
        // too, they would count twice.
        if (const std::string& type = *_mission.Config->Type().Value; type != "gain-stars")
        {
            Report(type, _earnings.ProgressOf(type) / StepsAMinute);
        }
        GainStars(_earnings.Stars() / StepsAMinute);
        // At the limit of 3 / 60 = 0.05 chests a minute, the chance in each step is 0.05 / 4 =
        // 0.0125.
        if (_random.Chance(std::min(_earnings.Chests, MostChestsAMinute) / StepsAMinute))
        {
            Open(_economy.Get<IChestConfig>("Generic Chest Config"));
        }
        if (beginsMinute && _boosts && _tokens > 0)
        {
            SpendToken();
        }
        // Last, so that everything gained in this step counts for the mission. What exceeds its
        // goal is lost, because the next one begins at 0.
        LookAtMission();
    }

    void Report(const std::string& type, double amount)
    {
        // A mission of no game counts as one of his own. An amount of 0 must not pass, or it would
        // renew his patience in every step.
        if (amount > 0 && _mission.Config->Type().Value == type && _mission.Id.Game.value_or(_game) == _game)
        {
            _progress += amount;
            _lastProgress = _now;
        }
    }

    void LookAtMission()
    {
        const bool isElsewhere = _mission.Id.Game.value_or(_game) != _game;
        if (_progress >= GoalOf(*_mission.Config))
        {
            // Taken before the next mission begins: its stars, hats or avatars still go to the
            // finished mission and give the next one no head start.
            Take(*DrawReward(_rules.GetRewardsForDifficulty(_mission.Config->Difficulty()), _random));
            TakeNextMission();
        }
        else if ((isElsewhere || _now > _lastProgress + MinutesOfPatience) && PayForReroll())
        {
            // The new mission comes from the old previews, so these are replaced only afterwards.
            Begin(DrawAnyMission(_previews, _random));
            _previews = Draw(_rules.OtherRolledMissions());
        }
    }

    void TakeNextMission()
    {
        const MissionCandidates& all = _economy.Missions();
        // The previews below need at least one mission more than `OtherRolledMissions` in the
        // list.
        Begin(Draw(1).front());
        // As in the shell, the previews after a claim are not drawn by chance.
        _previews.assign(all.begin() + 1, all.begin() + 1 + _rules.OtherRolledMissions());
    }

    MissionCandidates Draw(int count)
    {
        MissionRoadSaveState road;
        // Relies on the list beginning with a mission that has a game.
        road.StarsGained.Edit()[_economy.Missions().front().Id.Game->ToString()] = StarsOfFirstGame;
        // The pace holds stars divided by `Hours`, so after 500 stars it is 50, and 50 * 10 gives
        // them back. They are added rather than set, because his game may be the first one: then
        // 300 + 500 = 800.
        road.StarsGained.Edit()[_game.ToString()] += static_cast<int>(_pace.Stars * Hours);
        return DrawMissions(_economy.Missions(), count, _rules, road, _random);
    }

    void Begin(const MissionCandidate& mission)
    {
        _mission = mission;
        _progress = 0;
        _lastProgress = _now;
    }

    // Takes the price and counts the reroll, or changes nothing and returns false. A reroll that
    // costs no gems has the price 0 and succeeds even without any.
    bool PayForReroll()
    {
        const bool costsGems = _rules.GetRerollPrice(_rerolls) == RerollPrice::PremiumCurrency;
        const int price = costsGems ? _rules.PremiumCurrencyCost() : 0;
        if (price > _gems)
        {
            return false;
        }
        _gems -= price;
        ++_rerolls;
        return true;
    }

    void GainStars(double stars)
    {
        _pace.Stars += stars / Hours;
        _roadPoints += stars;
        Report("gain-stars", stars);
        const auto& steps = _economy.Get<MissionRoadConfig>(MissionRoadConfig::Key).RoadAfter(_roads)->Rewards();
        // At most one step is completed in a call. The surplus stays for the next: 130 points at a
        // step of 100 leave 30.
        if (const auto& step = steps[_roadStep]; _roadPoints >= step.RequiredPoints())
        {
            _roadPoints -= step.RequiredPoints();
            _roadStep = (_roadStep + 1) % steps.size();
            // The index returns to 0 after the last step, which is when the road is complete and
            // the comparison adds 1.
            _roads += _roadStep == 0;
            // The index has already moved on, so 7 means that the step with index 6, the seventh,
            // is done.
            Note(&Pace::SeventhStep, _roadStep == 7);
            Note(&Pace::FirstRoad, _roads == 1);
            Note(&Pace::SecondRoad, _roads == 2);
            // Last, because the reward may be stars and lead back into this method, which must
            // then find points and step moved on.
            Take(*step.Reward(MissionRoadTier::Low));
        }
    }

    void SpendToken()
    {
        --_tokens;
        Report("use-boost-tokens", 1);
        const auto& passes = _economy.Get<BoostPassConfig>("Application/BoostPass/BoostPassConfig").RewardConfigs();
        // After the last pass he repeats it. There must be at least one.
        const auto& steps = passes[std::min(_passes, passes.size() - 1)]->RewardSteps();
        // Each token is one point, so equality is enough: a step of 3 points is completed by the
        // third token.
        if (const auto& step = steps[_passStep]; ++_passPoints == step.RequiredPoints())
        {
            _passPoints = 0;
            _passStep = (_passStep + 1) % steps.size();
            _passes += _passStep == 0;
            Note(&Pace::FirstBoostPass, _passes == 1);
            Take(step.FreeTierReward());
        }
    }

    void Note(double Pace::* milestone, bool isReached)
    {
        // Keeps the earliest time. The seventh step of a later road is noted too, but its time is
        // greater and changes nothing.
        _pace.*milestone = std::min(_pace.*milestone, isReached ? _now : Never);
    }

    // Rewards that are not named here do not change his pace.
    void Take(const IRewardConfig& reward)
    {
        if (const auto* const stars = dynamic_cast<const IMissionRoadPointsRewardConfig*>(&reward))
        {
            GainStars(stars->Amount());
        }
        else if (const auto* const coins = dynamic_cast<const ISoftCurrencyRewardConfig*>(&reward))
        {
            _pace.Coins += 1.0 * coins->Amount() / Hours;
        }
        else if (const auto* const gems = dynamic_cast<const IPremiumCurrencyRewardConfig*>(&reward))
        {
            _gems += gems->Amount();
            _pace.Gems += 1.0 * gems->Amount() / Hours;
        }
        else if (const auto* const tokens = dynamic_cast<const IBoostTokensRewardConfig*>(&reward))
        {
            _tokens += tokens->Amount();
            _pace.Tokens += 1.0 * tokens->Amount() / Hours;
        }
        else if (const auto* const chest = dynamic_cast<const IChestRewardConfig*>(&reward))
        {
            Open(chest->ChestConfig());
        }
        else if (dynamic_cast<const IHatRewardConfig*>(&reward))
        {
            // The address stands for the hat. `Economy::Get` loads each asset only once, so `Open`
            // meets the same address again and can leave the hat out.
            _hats.insert(&reward);
            _pace.Hats += 1.0 / Hours;
            Report("unlock-new-hat", 1);
        }
        else if (dynamic_cast<const IAvatarRewardConfig*>(&reward))
        {
            _pace.Avatars += 1.0 / Hours;
            Report("unlock-new-avatar", 1);
        }
    }

    void Open(const IChestConfig& chest)
    {
        const auto weights = chest.RewardPools() | std::views::transform(&ChestRewardPoolConfig::Weight);
        const auto& pool = chest.RewardPools()[_random.WeightedIndex(std::vector(weights.begin(), weights.end()))];
        std::vector<const IRewardConfig*> prizes;
        for (const AssetKey<IRewardConfig>& key : pool.Rewards)
        {
            prizes.push_back(&_economy.Get<IRewardConfig>(key.Key));
        }
        // Only hats are ever in `_hats`, so coins, gems and other prizes can be drawn again and
        // again.
        std::erase_if(prizes, [this](const IRewardConfig* prize) { return _hats.contains(prize); });
        // If he has every prize of the pool, the whole chest is drawn anew. This ends only if a
        // pool with a chance to be drawn still has a prize to give.
        prizes.empty() ? Open(chest) : Take(*_random.Pick(prizes));
    }

    Economy& _economy;
    // Must stay below `_economy`, because members are initialized in the order of their
    // declaration.
    const MissionSystemConfig& _rules = _economy.Get<MissionSystemConfig>(MissionSystemConfig::Key);
    const GameId _game;
    const Earnings& _earnings;
    Random& _random;
    const bool _boosts;

    double _now = 0; // minutes
    // What he gets is divided by `Hours` before it is added here.
    Pace _pace{.SeventhStep = Never, .FirstRoad = Never, .SecondRoad = Never, .FirstBoostPass = Never};
    int _gems = GemsAtStart;
    int _tokens = FreeTokens;
    int _gifts = 0;
    std::set<const IRewardConfig*> _hats;

    MissionCandidate _mission;
    MissionCandidates _previews;
    double _progress = 0;
    double _lastProgress = 0;
    int _rerolls = 0;

    int _roads = 0;
    std::size_t _roadStep = 0;
    double _roadPoints = 0;
    std::size_t _passes = 0;
    std::size_t _passStep = 0;
    int _passPoints = 0;
};
}

Pace WorkOutPace(Economy& economy, const std::string& game, const Earnings& earnings)
{
    // The fixed seed gives the same table for the same earnings, while the shared generator makes
    // the lives differ.
    Random random{1};
    std::vector<Pace> lives;
    while (std::ssize(lives) < Players)
    {
        lives.push_back(Lover{economy, game, earnings, random}.Live());
    }
    Pace median;
    for (const auto figure : {&Pace::Stars, &Pace::Coins, &Pace::Gems, &Pace::Tokens, &Pace::Hats, &Pace::Avatars,
                              &Pace::SeventhStep, &Pace::FirstRoad, &Pace::SecondRoad, &Pace::FirstBoostPass})
    {
        // Sorted anew for each figure, so the medians may come from different players. Index 50 of
        // 100 is the upper of the two middle ones. Infinity sorts last: if 50 or more players miss
        // a milestone, its median is infinite.
        std::ranges::sort(lives, {}, figure);
        median.*figure = lives[Players / 2].*figure;
    }
    return median;
}
}
