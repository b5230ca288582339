/*
 * Plays the transitions of the loading cover and switches between its looks. A show sets the
 * picture, title and look, activates the node and fades it in; a hide fades it out and then
 * deactivates it. Because the two can overlap, they share some state: a show clears _isGoing so
 * that an earlier hide does not deactivate the node, and stops that hide's tweens through
 * _fadeOut. _runningShows lets a repeated request for the same game wait for the shows in
 * progress.
 */
#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"

#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double TransitionSeconds = 0.3;
// How far the banner is turned, in degrees: before it comes, while it is seen, and when it has gone.
constexpr Vector3 BannerStart{0, 0, 12};
constexpr Vector3 BannerRest{0, 0, 6};
constexpr Vector3 BannerEnd{0, 0, 0};

constexpr Vector2 TitleRest{0, 0};
constexpr Vector2 TitleAway{0, -80};
}

COMPONENT(LoadingScreenBehaviour, Component, _primaryBackground, _secondaryBackground, _gameSpecificBackground,
          _gameSpecificIcon, _gameWithoutPicture, _gameTitleLabel, _gameBannerRect, _gameIcon, _loadingCircle,
          _applicationNameLabel, _applicationVersionLabel)

void LoadingScreenBehaviour::OnCreated()
{
    ShowLook(LoadingScreenType::Primary);
    // A hide also leaves both at scale 0, so the first show makes them grow just as later ones do.
    _gameIcon->SetLocalScale(0);
    _loadingCircle->SetLocalScale(0);
    const IPlatform& platform = Engine::Current().GetPlatform();
    _applicationNameLabel->Set(platform.ProductName());
    _applicationVersionLabel->Set(platform.VersionText());
}

void LoadingScreenBehaviour::PlayInitialTransition()
{
    ShowLook(std::nullopt);
}

void LoadingScreenBehaviour::ShowLook(std::optional<LoadingScreenType> type)
{
    // An empty type equals none of the three values, so all looks are switched off.
    _primaryBackground->SetActive(type == LoadingScreenType::Primary);
    _secondaryBackground->SetActive(type == LoadingScreenType::Secondary);
    _gameSpecificBackground->SetActive(type == LoadingScreenType::GameSpecific);
}

void LoadingScreenBehaviour::ShowGame(const GamePicture& picture, const std::string& title)
{
    // The previous picture has to go first, or the new one would be added beside it.
    Utils::DestroyChildren(*_gameSpecificIcon);
    _gameWithoutPicture->SetActive(!picture);
    if (picture)
    {
        Template<Node>(picture).Instantiate(*_gameSpecificIcon);
    }
    _gamePicture = picture;
    _gameTitleLabel->Set(title);
}

bool LoadingScreenBehaviour::ShowsGame(const GamePicture& picture, const std::string& title) const
{
    // During and after a fade-out the old title may still be set, so _isGoing rules out a match.
    return !_isGoing && _gameSpecificBackground->IsActive() && _gamePicture == picture &&
           _gameTitleLabel->Value() == title;
}

Task<> LoadingScreenBehaviour::PlayShowTransition(GamePicture gamePicture, std::string gameTitle,
                                                  LoadingScreenType type, CancellationToken ct)
{
    // The shell and the game that ends both request the next game's cover.
    if (type == LoadingScreenType::GameSpecific && ShowsGame(gamePicture, gameTitle))
    {
        // Another show may change the picture, title or look during this wait, which is why the
        // game is compared again afterwards.
        co_await WaitUntil([this] { return _runningShows == 0; });
        // The cover is missing if the first caller was cancelled before the transition began.
        if (ShowsGame(gamePicture, gameTitle) && FadedThing(GetNode()).Opacity() == 1)
        {
            co_return;
        }
    }
    ++_runningShows;
    // Counts down however the task ends, even if it is cancelled at an await. Otherwise requests
    // that wait for 0 would never continue.
    const Utils::Scope running{[this] { --_runningShows; }};
    // The game, look and flag are set before the first suspension, so that a second request for
    // the same game already recognises them and waits.
    ShowGame(gamePicture, gameTitle);
    ShowLook(type);
    GetNode().SetActive(true);
    _isGoing = false;
    co_await NextFrame();

    // If this task is cancelled, the cover is there at once. A fade-out that went on would then take it away again.
    _fadeOut.Kill();
    Sequence sequence(*this);
    sequence.On(TimeBase::Unscaled);
    // The joined tweens run alongside the fade, so the whole transition takes 0.3 seconds.
    sequence.Append(FadeTo(GetNode(), 1, TransitionSeconds))
        .Join(ScaleTo(*_gameIcon, 1, TransitionSeconds).Eased(Ease::OutBack))
        .Join(ScaleTo(*_loadingCircle, 1, TransitionSeconds).Eased(Ease::OutBack));
    if (_gameSpecificBackground->IsSelfActive())
    {
        sequence
            .Join(AnchoredMoveTo(*_gameTitleLabel->Get<UIElement>(), TitleRest, TransitionSeconds)
                      .From(TitleAway)
                      .Eased(Ease::InBack))
            .Join(LocalRotateTo(*_gameBannerRect, BannerRest, TransitionSeconds).From(BannerStart).Eased(Ease::InBack));
    }
    co_await sequence.CompletedOnCancel();
}

Task<> LoadingScreenBehaviour::PlayHideTransition(CancellationToken ct)
{
    // Set before the suspension, so that a request for the same game starts a new show from now on
    // instead of relying on a cover that is about to go.
    _isGoing = true;
    co_await NextFrame();

    Sequence sequence(*this);
    sequence.On(TimeBase::Unscaled);
    // Gives a later show the means to stop this fade, which would otherwise work against its own.
    _fadeOut = sequence;
    sequence.Append(FadeTo(GetNode(), 0, TransitionSeconds))
        .Join(ScaleTo(*_gameIcon, 0, TransitionSeconds).Eased(Ease::InBack))
        .Join(ScaleTo(*_loadingCircle, 0, TransitionSeconds).Eased(Ease::InBack));
    if (_gameSpecificBackground->IsSelfActive())
    {
        // The title returns to where it came from, but the banner turns on in the same direction:
        // from 12 to 6 degrees when shown, and from 6 to 0 here.
        sequence
            .Join(AnchoredMoveTo(*_gameTitleLabel->Get<UIElement>(), TitleAway, TransitionSeconds).Eased(Ease::OutBack))
            .Join(LocalRotateTo(*_gameBannerRect, BannerEnd, TransitionSeconds).Eased(Ease::OutBack));
    }
    sequence.AppendCall(
        [this]
        {
            // The cover may have been requested again during this transition.
            if (_isGoing)
            {
                GetNode().SetActive(false);
                Utils::DestroyChildren(*_gameSpecificIcon);
                _gamePicture = {};
            }
        });
    co_await sequence.CompletedOnCancel();
}

void LoadingScreenBehaviour::Enforce()
{
    if (!GetNode().IsSelfActive())
    {
        ShowLook(LoadingScreenType::Primary);
        GetNode().SetActive(true);
        // Sets the end values of a show directly, since a finished hide has left the opacity and
        // both scales at 0.
        FadedThing(GetNode()).SetOpacity(1);
        _gameIcon->SetLocalScale(1);
        _loadingCircle->SetLocalScale(1);
    }
}
}
