/*
 * Plays the game through its screens: it reads the saved record and what can be touched, decides,
 * and taps. A round goes from the menu to the shop, perhaps to an easier enemy, and then into the
 * fight. Popups and highlights may come in between, so the loops look anew after each short wait.
 * `_sent` and `_hasLost` carry the pattern of units and the last result from one call to the next.
 */
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"

#include "Engine/Core/Ref.h"
#include "Engine/Engine.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Records.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr const char* BattleButton = "MainMenuUI/_startBattleButton";
constexpr const char* BattleSection = "MainMenuUI/_battleSectionButton";
// As a `string_view` it is compared by its text in `Shop`, where a comparison of two `const char*`
// would compare addresses.
constexpr std::string_view EvolveButton = "ProgressionUI/_evolveAgeButton";
// In seconds. After a battle is decided, a base collapses, and the last coins are collected.
constexpr double LongestBattle = 300;
constexpr double LongestEnding = 13;

// `FollowGuide` presses the first of these that can be touched, so the order decides when several
// are open.
constexpr const char* WaysPastPopups[] = {"ResultUI/_continueButton", "CardSummonResultUI/_closeButton",
                                          "CardInfoUI/_closeButton",  "EvolutionConfirmationUI/_evolveButton",
                                          "NewAgeUI/_continueButton", "GameCurrencyPurchaseUI/_closeButton"};

bool CanTouch(const Spot& spot)
{
    return spot.Look().Obstacle.empty();
}

bool CanSend(const std::string& slot)
{
    const UIElement* const button = UISystem::Find(slot + "/_button");
    return button && button->GetNode().Get<Button>()->IsInteractable();
}

// True if an enemy is close to the player's castle.
bool IsCastleInDanger()
{
    return std::ranges::any_of(BattlePlayer::Lane()->GetNode().GetAllBelow<TroopBehaviour>(Search::Active),
                               [](const TroopBehaviour* unit)
                               { return unit->GetSide() == Side::Enemy && unit->Position().x < -0.5f; });
}

void Require(bool isTrue, const char* what)
{
    if (!isTrue)
    {
        throw PlayerError(what);
    }
}

// The button of the next thing to buy. Null if the player should save coins.
const char* NextPurchase(const VerurAvivezerConfig& config, const VerurAvivezerSaveState& record)
{
    const AgeConfig& age = *config.TryGetAge(record.UnlockedPlayerAgeIndex);
    const int coins = record.GameCurrency;
    const bool isLastAge = record.UnlockedPlayerAgeIndex == config.LastAgeIndex();
    // Upgrades may only cost a small part of the next age's price.
    const int budget = isLastAge ? coins : std::min(coins, age.EvolutionCost / 9);
    // Evolving comes before other purchases. The second and third unit are checked against all
    // coins and not against the budget, so they may use up what was saved for the next age.
    if (!isLastAge && coins >= age.EvolutionCost && record.HasSeenEvolutionTeaseTutorial)
    {
        return EvolveButton.data();
    }
    if (!record.HasSecondUnit && coins >= age.SecondUnitPurchaseCost)
    {
        return "_secondUnitSlotDisplay/_purchaseButton";
    }
    if (age.GetFoodProductionUpgradeCost(record.CurrentAgeFoodUpgradeIndex) <= budget)
    {
        return "_foodProductionRow/_upgradeButton";
    }
    if (!record.HasThirdUnit && record.UnlockedPlayerAgeIndex > 0 && coins >= age.ThirdUnitPurchaseCost)
    {
        return "_thirdUnitSlotDisplay/_purchaseButton";
    }
    // Health gets half the budget. If the next age costs 900 and he has 500 coins, the budget is
    // min(500, 100) = 100: a food upgrade may cost up to 100, a health upgrade up to 50.
    if (age.GetBaseHealthUpgradeCost(record.CurrentAgeHealthUpgradeIndex) <= budget / 2)
    {
        return "_baseHealthRow/_upgradeButton";
    }
    return nullptr;
}
}

BattlePlayer::BattlePlayer(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

VerurAvivezerSaveState BattlePlayer::Record() const
{
    // Before the first save there is no file, and the empty object stands in for it.
    return FromJson<VerurAvivezerSaveState>(
        Json::Parse(_player.GetEngine().GetFiles().Read("veruravivezer.json").value_or("{}")));
}

VerurAvivezerBattleEngine* BattlePlayer::Lane()
{
    return FindInSceneRoots<VerurAvivezerBattleEngine>(Search::Active);
}

bool BattlePlayer::TryTap(const Spot& spot)
{
    if (!CanTouch(spot))
    {
        return false;
    }
    _player.Advance(_player.Reaction);
    // A popup may have appeared during the player's reaction time.
    const Spot::Sight sight = spot.Look();
    if (sight.Obstacle.empty())
    {
        // The reaction time has already passed above, so it is set to 0 for this tap. The scope
        // puts it back, even if the tap throws.
        const Utils::Scope quick{[this, usual = std::exchange(_player.Reaction, 0)] { _player.Reaction = usual; }};
        _player.Tap(sight.Pixel);
    }
    return sight.Obstacle.empty();
}

bool BattlePlayer::FollowGuide()
{
    if (const Ref<const Node> area = Shared::HighlightedByGame())
    {
        _player.Advance(0.6);
        // The highlight may have moved on or its node may have gone during the pause; then nothing
        // is tapped, but the result is still true, so that the caller looks again.
        if (area && area == Shared::HighlightedByGame())
        {
            _player.Tap(area->Get<UIElement>()->ScreenCenter());
        }
        _player.Advance(0.2);
        return true;
    }
    const auto way = std::ranges::find_if(WaysPastPopups, [](const char* button) { return CanTouch(button); });
    if (way == std::end(WaysPastPopups))
    {
        return false;
    }
    _player.Advance(1);
    TryTap(*way);
    return true;
}

void BattlePlayer::ReachMenu()
{
    // The menu counts as reached after four calm looks in a row, 0.2 seconds apart. A popup or
    // highlight sets the count back to 0, so one that follows another after a short gap is still
    // handled.
    for (int step = 0, calm = 0; calm < 4; ++step)
    {
        Require(step < 400, "The player does not get to the main menu.");
        calm = !FollowGuide() && CanTouch(BattleSection) ? calm + 1 : 0;
        // Unlike `Advance`, this lets the player answer the shell's screens meanwhile.
        _player.AdvanceUntil([] { return false; }, 0.2);
    }
}

void BattlePlayer::Shop()
{
    const auto config = Assets::Current().Load<VerurAvivezerConfig>("VerurAvivezer/Config");
    _player.Await([&] { return config.IsDone(); }, "he knows the prices");
    // The record is read again after each purchase, because coins, upgrade indexes and even the
    // age may have changed. Before the first finished battle nothing is bought.
    for (VerurAvivezerSaveState record = Record(); record.TotalBattlesCompletedCount > 0; record = Record())
    {
        const char* const button = NextPurchase(*config, record);
        if (!button)
        {
            return;
        }
        if (!_player.IsShown("ProgressionUI/_mainPanel"))
        {
            _player.Tap("MainMenuUI/_progressionSectionButton");
        }
        if (!_player.IsShown(button))
        {
            _player.Tap(button == EvolveButton ? "ProgressionUI/_evolutionTabButton"
                                               : "ProgressionUI/_upgradeTabButton");
        }
        _player.Tap(button);
        ReachMenu();
    }
}

void BattlePlayer::ChooseWeakerEnemy()
{
    constexpr const char* previous = "MainMenuUI/_previousAgeButton";
    if (!_player.IsShown(BattleButton))
    {
        _player.Tap(BattleSection);
    }
    // Without a previous age to choose, he stays with the current enemy.
    if (_player.IsShown(previous))
    {
        _player.Tap(previous);
        ReachMenu();
    }
}

void BattlePlayer::StartBattle()
{
    if (!_player.IsShown(BattleButton))
    {
        _player.Tap(BattleSection);
    }
    _player.Tap(BattleButton);
    _player.AwaitShown("BattleUI/First");
    _sent = 0;
}

// Sends one unit that takes the blows and two shooters, over and over; every second time the first one is a heavy unit.
// Saves food for the unit whose turn it is, except while the castle is in danger.
void BattlePlayer::SendUnit()
{
    // As `_sent` goes from 0 to 5, the units are First, Second, Second, Third, Second, Second; a
    // slot that is not shown gives way to First.
    const char* const front = _sent % 6 == 3 && _player.IsShown("BattleUI/Third") ? "BattleUI/Third" : "BattleUI/First";
    const char* next = _sent % 3 != 0 && _player.IsShown("BattleUI/Second") ? "BattleUI/Second" : front;
    if (!CanSend(next) && IsCastleInDanger())
    {
        next = CanSend("BattleUI/Second") ? "BattleUI/Second" : "BattleUI/First";
    }
    if (CanSend(next))
    {
        // A tap that a popup has prevented does not count, so the same unit keeps its turn.
        _sent += TryTap(next) ? 1 : 0;
    }
}

bool BattlePlayer::Fight()
{
    const Ref<VerurAvivezerBattleEngine> lane = Lane();
    const auto isDecided = [&] { return lane->WinningSide()->has_value(); };
    for (double waited = 0; !isDecided(); waited += 0.2)
    {
        Require(waited < LongestBattle, "The battle does not end.");
        if (Shared::HighlightedByGame())
        {
            FollowGuide();
        }
        else
        {
            SendUnit();
        }
        _player.AdvanceUntil(isDecided, 0.2);
    }
    // Read before the wait, so that the result does not depend on the lane outliving the battle's
    // screen.
    const bool isWon = lane->WinningSide().Get() == Side::Player;
    _player.Await([this] { return !_player.IsShown("BattleUI/First"); }, "the battle's screen has closed",
                  LongestEnding);
    return isWon;
}

bool BattlePlayer::PlayRound()
{
    ReachMenu();
    Shop();
    if (_hasLost)
    {
        ChooseWeakerEnemy();
    }
    StartBattle();
    const bool isWon = Fight();
    // Remembered for the next round, which then shops first and only afterwards steps back to an
    // easier enemy.
    _hasLost = !isWon;
    return isWon;
}
}
