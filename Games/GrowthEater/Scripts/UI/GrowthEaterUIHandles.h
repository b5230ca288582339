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
        : GrowthEaterUIHandle(session, "GrowthEaterMenuUiRoot", false),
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
        : GrowthEaterUIHandle(session, "GrowthEaterLevelUiRoot", false),
          Upgrades(upgrades),
          LevelToken(std::move(level))
    {
    }

    GrowthEaterUpgrades& Upgrades;
    CancellationToken LevelToken;
};

struct GrowthEaterBossUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterBossUIHandle(const GrowthEaterSession& session, GrowthEaterLevelController& level, int hitPoints)
        : GrowthEaterUIHandle(session, "GrowthEaterBossUiRoot", false),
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
        : GrowthEaterUIHandle(session, key, true)
    {
    }
};

struct GrowthEaterTimeOutUIHandle final : GrowthEaterOfferUIHandle
{
    explicit GrowthEaterTimeOutUIHandle(const GrowthEaterSession& session)
        : GrowthEaterOfferUIHandle(session, "GrowthEaterTimeOutUiRoot")
    {
    }
};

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

struct GrowthEaterSkinsUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterSkinsUIHandle(const GrowthEaterSession& session, GrowthEaterSkins& skins)
        : GrowthEaterUIHandle(session, "GrowthEaterSkinsUiRoot", true), Skins(skins)
    {
    }

    GrowthEaterSkins& Skins;
};

struct GrowthEaterUpgradeSkinUIHandle final : GrowthEaterUIHandle
{
    GrowthEaterUpgradeSkinUIHandle(const GrowthEaterSession& session, GrowthEaterSkins& skins,
                                   const GrowthEaterSkinConfig& skin)
        : GrowthEaterUIHandle(session, "GrowthEaterUpgradeSkinUiRoot", true), Skins(skins), SkinConfig(skin)
    {
    }

    GrowthEaterSkins& Skins;
    const GrowthEaterSkinConfig& SkinConfig;
};
}
