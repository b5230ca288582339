/*
 * Turns calls to several features into short texts, so that a test can check what was requested
 * and in which order, even across features. Each class passes the test's list to a common base and
 * writes to it through `Note`. Methods that open a screen go through `Show`, which adds a text and
 * then stays pending. The other methods give fixed answers, and many leave no trace, so a missing
 * text doesn't prove that no call was made.
 */
#pragma once

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Container.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Values/BreadCrumb.h"

// Stand in for features in tests. They do nothing but add the requests that tests look for to one list, which they
// share.
namespace Corvalenta::Application
{
using Requests = std::vector<std::string>;

// Joins `Service` and one feature's interface, so that a recorder needs a single base. The
// recorders aren't templates themselves, so their constructors can name this base without its
// argument.
template <class Interface>
class RecordingFeature : public Service, public Interface
{
protected:
    // Keeps a reference to the list, not a copy. The list must outlive every recorder that writes
    // to it.
    explicit RecordingFeature(Requests& requests) : _requests(requests) {}
    void Note(std::string request) { _requests.push_back(std::move(request)); }
    // Behaves like a screen that stays open until it is cancelled.
    Task<> Show(std::string screen)
    {
        // Noted before the wait, so a test finds the text while the screen is still open.
        Note(std::move(screen));
        co_await Forever();
    }

private:
    Requests& _requests;
};

// Only for events whose parameters are all texts.
class RecordingAnalytics final : public RecordingFeature<IAnalyticsController>
{
public:
    explicit RecordingAnalytics(Requests& requests) : RecordingFeature(requests) {}
    void SendEvent(const AnalyticsEvent& event) override
    {
        // The name is read without a check, so each event sent here must have one.
        std::string text = *event.Name;
        for (const AnalyticsParameter& parameter : event.Parameters)
        {
            // Only the value is added, not the parameter's name: an event "tap" with the value
            // "shop" becomes "tap shop".
            text += " " + *parameter.StringValue;
        }
        Note(text);
    }
    // Leaves no note, so tests can't see user properties through this class.
    void SetUserProperty(const AnalyticsUserProperty& property) override {}
};

// Notes only the moment when the screen is hidden, as "uncovered". Requests to show it leave no
// text, and `IsShown` stays false even after them.
class RecordingLoadingScreen final : public RecordingFeature<ILoadingScreenController>
{
public:
    explicit RecordingLoadingScreen(Requests& requests) : RecordingFeature(requests) {}
    Task<> ShowLoadingScreenWithGameInfo(const IGameInfo* gameInfo, CancellationToken ct) override { return {}; }
    Task<> ShowLoadingScreen(LoadingScreenType type, CancellationToken ct) override { return {}; }
    Task<> HideLoadingScreen(CancellationToken ct) override
    {
        Note("uncovered");
        return {};
    }
    void EnforceLoadingScreen() override {}
    bool IsShown() const override { return false; }
};

// Answers as if the list of games were available, unlocked and free of tutorials, so callers
// aren't held back before they open it. The test plays the player by raising the event that this
// class owns.
class RecordingGameSelection final : public RecordingFeature<IGameSelectionController>
{
public:
    explicit RecordingGameSelection(Requests& requests) : RecordingFeature(requests) {}
    // Hands out the event itself, not a copy. The test raises the same event that an open list
    // waits for.
    Event<GameId>& NextGameRequested() override { return _nextGameRequested; }
    bool ShouldShowForcedSecondGameTutorial() const override { return false; }
    bool ShouldShowGameSelectionTutorial() const override { return false; }
    bool IsGameSelectionAvailable() const override { return true; }
    const ReadOnlyProperty<bool>& IsGameSelectionLocked() const override { return _isLocked; }
    bool IsPlayingPromotedGame() const override { return false; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    // The list of games stays open until `NextGameRequested` is raised.
    Task<std::optional<GameId>> ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                    std::function<void()> onShowComplete, bool isClosingAllowed,
                                                    std::optional<std::string> gameFeatureId,
                                                    CancellationToken ct) override
    {
        // Only the source goes into the text. `onShowComplete` is never called, so code that
        // relies on it sees no sign that the list has opened.
        Note("games from " + source.ToString());
        // The id with which the event is raised becomes the result.
        co_return co_await Next(_nextGameRequested);
    }
    Task<> TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct) override { return {}; }
    bool HasNewPromotedGames() const override { return false; }
    void UpdateGameSelectionLockedState() override {}
    void SchedulePromotedGamePath(std::string path) override {}
    void LockInCurrentPromotedGamePath() override {}
    // The provider isn't kept and is never asked for anything.
    Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider) override { return {}; }
    // This and `ForceUnhiddenFlag` change no state; their texts are their only effect.
    void ContinueCurrentGame() override { Note("continue"); }
    void ForceUnhiddenFlag() override { Note("games again"); }

private:
    Event<GameId> _nextGameRequested;
    // Nothing here changes this value, so a subscriber sees no change of the lock.
    ReadOnlyProperty<bool> _isLocked{false};
};

// Acts as a mission system without a mission. Only opening the window is noted; advancing,
// claiming and saving leave neither a text nor a change of state.
class RecordingMissionSystem final : public RecordingFeature<IMissionSystemController>
{
public:
    explicit RecordingMissionSystem(Requests& requests) : RecordingFeature(requests) {}
    // The property always holds null, so code under test must cope with having no mission.
    const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const override { return _mission; }
    bool HasClaimeableReward() const override { return false; }
    Task<> ShowWindow(CancellationToken ct) override { return Show("missions"); }
    Task<> Setup(CancellationToken ct) override { return {}; }
    void AdvanceMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) override {}
    void AdvanceGlobalMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) override {}
    void FlushMissionState() override {}
    Task<> ClaimRewardAndRollNewMission(Utils::BreadCrumb source, CancellationToken ct) override { return {}; }
    Task<> ShowClaimingTutorial(CancellationToken ct) override { return {}; }

private:
    ReadOnlyProperty<std::shared_ptr<const IMissionState>> _mission{nullptr};
};

// Acts as a road on which nothing has been gained. Opening it is noted together with the game's
// id, but points that are added go nowhere.
class RecordingMissionRoad final : public RecordingFeature<IMissionRoadController>
{
public:
    explicit RecordingMissionRoad(Requests& requests) : RecordingFeature(requests) {}
    // Raised only if the test does so, since `GainPoints` below doesn't raise it.
    Event<int, std::string>& StarsGained() override { return _starsGained; }
    // Shares one property with `ClaimableRewardsCount`. A test that needs the two to differ needs
    // a second field.
    const ReadOnlyProperty<int>& CurrentPointsAmount() const override { return _zero; }
    const ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>>& CurrentStep() const override { return _step; }
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const override { return _zero; }
    const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const override { return _source; }
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _target; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<> ShowMissionRoad(GameId gameId, CancellationToken ct) override
    {
        return Show("road of " + gameId.ToString());
    }
    void GainPoints(int amount, const GameId& gameId, std::string source) override {}
    bool HasAnyClaimableGameUnlockReward() const override { return false; }

private:
    Event<int, std::string> _starsGained;
    ReadOnlyProperty<int> _zero{0};
    // Null, so there is no current step to show.
    ReadOnlyProperty<std::shared_ptr<const IMissionRoadStep>> _step{nullptr};
    // Both keys must be members, because the interface returns them by reference.
    TweenedIconsSourceKey _source{"road"};
    TweenedIconsTargetKey _target{"road"};
};

// Acts as a pass without points, rewards or a current step. As in the mission road, points and
// claimable rewards come from the same property.
class RecordingBoostPass final : public RecordingFeature<IBoostPassController>
{
public:
    explicit RecordingBoostPass(Requests& requests) : RecordingFeature(requests) {}
    const ReadOnlyProperty<int>& CurrentPoints() const override { return _zero; }
    const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& CurrentStep() const override { return _step; }
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const override { return _zero; }
    bool IsFirstRewardTutorialRequired() const override { return false; }
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _target; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<> ShowUI(GameId gameId, Utils::BreadCrumb breadCrumb, CancellationToken ct) override
    {
        // Holds both the game and the place from which the pass was opened, so a test can tell
        // apart two ways to the same screen.
        return Show("boost pass of " + gameId.ToString() + " from " + breadCrumb.ToString());
    }

private:
    ReadOnlyProperty<int> _zero{0};
    ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>> _step{nullptr};
    TweenedIconsTargetKey _target{"pass"};
};

// Only a window that was asked for directly is noted. The attempt to show it as part of a flow
// does nothing and leaves no text.
class RecordingDailyLoginRewards final : public RecordingFeature<IDailyLoginRewardsController>
{
public:
    explicit RecordingDailyLoginRewards(Requests& requests) : RecordingFeature(requests) {}
    Task<> ShowDailyRewardWindow(CancellationToken ct) override { return Show("rewards"); }
    Task<> TryShowDailyRewardFlow(CancellationToken ct) override { return {}; }
};

// Acts as a player who hasn't chosen any appearance, since the property holds no value. Listeners
// aren't kept, so they are never told of a change.
class RecordingCustomization final : public RecordingFeature<IPlayerCharacterCustomizationController>
{
public:
    explicit RecordingCustomization(Requests& requests) : RecordingFeature(requests) {}
    const ReadOnlyProperty<std::optional<CharacterCustomizationSetup>>& CurrentAppearance() const override
    {
        return _appearance;
    }
    Task<> ShowPlayerCustomizationUI(bool areThereHatNotifications, CancellationToken ct) override
    {
        // The text is the same whether or not there are notifications, so a test can't check that
        // argument here.
        return Show("avatar");
    }
    void RegisterListener(ICharacterChangeListener& listener) override {}
    void UnregisterListener(ICharacterChangeListener& listener) override {}

private:
    ReadOnlyProperty<std::optional<CharacterCustomizationSetup>> _appearance{std::nullopt};
};

// Notes which of the shop's two screens was opened and from where. Purchases never succeed, and
// handlers and extensions are ignored, so no reward is handed out through this class.
class RecordingShop final : public RecordingFeature<IShopController>
{
public:
    explicit RecordingShop(Requests& requests) : RecordingFeature(requests) {}
    Task<> ShowPremiumCurrencyPurchaseOptions(int price, int currentAmount, Utils::BreadCrumb source,
                                              CancellationToken ct) override
    {
        // The price and the current amount are left out, so tests can check only the source.
        return Show("purchase options from " + source.ToString());
    }
    Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) override
    {
        return Show("shop from " + source.ToString());
    }
    Task<bool> TryPurchaseProduct(const IShopProductConfig& product, Utils::BreadCrumb source,
                                  CancellationToken ct) override
    {
        // Nothing is noted either. Code under test takes its path for a purchase that didn't go
        // through.
        co_return false;
    }
    ShopProductItem CreateShopProductItem(const IShopProductConfig& product, std::optional<int> amount,
                                          std::optional<std::string> placeholderPrice) const override
    {
        // The item gets the address of `product`, so the product must live as long as the item
        // uses it. The price comes before the amount here, unlike in the parameters.
        return {&product, std::move(placeholderPrice), amount};
    }
    void RegisterRewardHandler(IProductHandler& handler) override {}
    void UnregisterRewardHandler(IProductHandler& handler) override {}
    void RegisterExtension(IExtension& extension) override {}
    void UnregisterExtension(IExtension& extension) override {}
};
}
