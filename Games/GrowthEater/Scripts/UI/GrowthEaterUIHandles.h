#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"

#include <memory>
#include <string_view>
#include <utility>

namespace Corvalenta::GrowthEater
{
class GrowthEaterLevelController;
class GrowthEaterSkins;
class GrowthEaterUpgrades;

// The base of this game's screens. They read the session and do not change it. All are opened with a token that ends
// with their level.
class GrowthEaterUIHandle : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return _key; }
    bool IsBlockingLowerUI() const override { return _isBlocking; }

    const GrowthEaterSession& Session;

protected:
    static constexpr bool Blocking = true;
    static constexpr bool NonBlocking = false;

    GrowthEaterUIHandle(const GrowthEaterSession& session, std::string_view key, bool isBlocking)
        : Session(session), _key(key), _isBlocking(isBlocking)
    {
    }

private:
    std::string_view _key;
    bool _isBlocking;
};

// The menu before a level. It closes at the tap that starts the level.
struct GrowthEaterMenuUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterMenuUIHandle(const GrowthEaterSession& session, GrowthEaterUpgrades& upgrades, GrowthEaterSkins& skins,
                            CancellationToken level)
        : GrowthEaterUIHandle(session, "GrowthEaterMenuUiRoot", NonBlocking),
          Upgrades(upgrades),
          Skins(skins),
          LevelToken(std::move(level))
    {
    }

    GrowthEaterUpgrades& Upgrades;
    GrowthEaterSkins& Skins;
    CancellationToken LevelToken; // used for purchases, which continue after the menu has closed
};

// The display during a level. It closes together with the map.
struct GrowthEaterLevelUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterLevelUIHandle(const GrowthEaterSession& session, GrowthEaterUpgrades& upgrades, CancellationToken level)
        : GrowthEaterUIHandle(session, "GrowthEaterLevelUiRoot", NonBlocking),
          Upgrades(upgrades),
          LevelToken(std::move(level))
    {
    }

    GrowthEaterUpgrades& Upgrades;
    CancellationToken LevelToken;
};

// The display during the boss fight. The eater spits while its button is held.
struct GrowthEaterBossUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterBossUIHandle(const GrowthEaterSession& session, GrowthEaterLevelController& level, int hitPoints)
        : GrowthEaterUIHandle(session, "GrowthEaterBossUiRoot", NonBlocking),
          Level(level),
          BossHp(std::make_shared<Property<int>>(hitPoints)),
          BossMaxHp(hitPoints)
    {
    }

    GrowthEaterLevelController& Level;
    const std::shared_ptr<Property<int>> BossHp; // the shots that are needed to beat the boss
    const int BossMaxHp;
    bool CloseBossUI = false;
};

// Offers something for an advertisement. The screen only reports the choice; the caller shows the advertisement.
struct GrowthEaterOfferUIHandle : GrowthEaterUIHandle
{
    bool AdButtonClicked = false;

protected:
    GrowthEaterOfferUIHandle(const GrowthEaterSession& session, std::string_view key)
        : GrowthEaterUIHandle(session, key, Blocking)
    {
    }
};

// Offers more time when the clock has run out.
struct GrowthEaterTimeOutUIHandle final : GrowthEaterOfferUIHandle
{
    explicit GrowthEaterTimeOutUIHandle(const GrowthEaterSession& session)
        : GrowthEaterOfferUIHandle(session, "GrowthEaterTimeOutUiRoot")
    {
    }
};

// Offers to keep the skin that the eater was lent for this level.
struct GrowthEaterGiftSkinUnlockUIHandle final : GrowthEaterOfferUIHandle
{
    GrowthEaterGiftSkinUnlockUIHandle(const GrowthEaterSession& session, const GrowthEaterSkinConfig& skin)
        : GrowthEaterOfferUIHandle(session, "GrowthEaterGiftSkinUnlockUiRoot"), SkinConfig(skin)
    {
    }

    const GrowthEaterSkinConfig& SkinConfig;
};

// Shows the reward of a level. If the player has chosen the advertisement, the screen stays open until `CloseSelf` is
// set.
struct GrowthEaterLevelCompleteUIHandle final : GrowthEaterOfferUIHandle
{
    GrowthEaterLevelCompleteUIHandle(const GrowthEaterSession& session, bool isWin, int coins, float share)
        : GrowthEaterOfferUIHandle(session, "GrowthEaterLevelCompleteUiRoot"),
          IsWin(isWin),
          LevelCoinReward(coins),
          LevelCompletePercentage(share)
    {
    }

    const bool IsWin;
    const int LevelCoinReward;
    const float LevelCompletePercentage; // from 0 to 1
    int AdMultiplier = 0;                // the factor that the needle points at
    bool CloseSelf = false;
};

// The list of all skins.
struct GrowthEaterSkinsUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterSkinsUIHandle(const GrowthEaterSession& session, GrowthEaterSkins& skins)
        : GrowthEaterUIHandle(session, "GrowthEaterSkinsUiRoot", Blocking), Skins(skins)
    {
    }

    GrowthEaterSkins& Skins;
};

// A single skin, which the player can buy, upgrade and put on here.
struct GrowthEaterUpgradeSkinUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterUpgradeSkinUIHandle(const GrowthEaterSession& session, GrowthEaterSkins& skins,
                                   const GrowthEaterSkinConfig& skin)
        : GrowthEaterUIHandle(session, "GrowthEaterUpgradeSkinUiRoot", Blocking), Skins(skins), SkinConfig(skin)
    {
    }

    GrowthEaterSkins& Skins;
    const GrowthEaterSkinConfig& SkinConfig;
};
}
