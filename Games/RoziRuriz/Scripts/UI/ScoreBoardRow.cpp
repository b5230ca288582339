/*
 * Fills and animates one row of the scoreboard. `InitalSetup` shows the rank with a waiting sign,
 * `Setup` replaces that with the fighter's data, and `PlayAppearAnimation` runs once the row is
 * visible. A fighter is often known before the row is shown, so the hat waits as a hidden copy
 * until the avatar's model exists.
 */
#include "Games/RoziRuriz/Scripts/UI/ScoreBoardRow.h"

#include "Application/Scripts/Avatars/AvatarBehaviour.h"
#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Engine/Content/Clone.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/UI/ModelView.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"

#include <algorithm>

namespace Corvalenta::RoziRuriz
{
using Application::ShowPicture;

COMPONENT(RoziRurizLeaderboardEntryVisualsUI, Component, _rankLabel, _playerNameLabel, _starsLabel, _killsLabel,
          _playerBackground, _opponentBackground, _playerInfoContainer, _waitingForResultsContainer, _animation,
          _avatarImage, _countryFlagImage, _countryFlags)

void RoziRurizLeaderboardEntryVisualsUI::InitalSetup(int ranking)
{
    _waitingForResultsContainer->SetActive(true);
    // `Setup` reads this container's state to tell a first filling from a repeated one.
    _playerInfoContainer->SetActive(false);
    _rankLabel->Set(ranking);
}

void RoziRurizLeaderboardEntryVisualsUI::Setup(const RoziRurizCharacter& fighter,
                                               const std::optional<std::string>& countryId, const Template<Node>& icon)
{
    LogInfo("Avatar ID: {}", fighter.Avatar.Value.value_or(""));
    // A row is set again if the winner falls into the water after the match, or the player's last ball brings a star.
    const bool isFilled = _playerInfoContainer->IsSelfActive();
    _waitingForResultsContainer->SetActive(false);
    _playerInfoContainer->SetActive(true);
    _rankLabel->Set(fighter.Ranking);
    _playerNameLabel->Set(fighter.Name());
    _killsLabel->Set(fighter.Kills);
    _starsLabel->Set(fighter.Stars());
    _playerBackground->SetActive(!fighter.IsNPC());
    _opponentBackground->SetActive(fighter.IsNPC());
    ShowPicture(*_avatarImage, icon);
    // Still set if an earlier hat never reached an avatar. It would otherwise stay behind in the
    // row.
    if (_hat)
    {
        Destroy(*_hat);
    }
    if (const Node* hat = fighter.Hat())
    {
        // Copied, because the fighter keeps its own hat. The copy waits below the row, hidden.
        _hat = Clone(*hat, &GetNode());
        _hat->SetActive(false);
        PutOnHat();
    }
    // A repeated filling keeps the flag, since a random one would change before the player's eyes.
    if (!isFilled)
    {
        ShowFlag(countryId);
    }
}

void RoziRurizLeaderboardEntryVisualsUI::PutOnHat()
{
    const auto* picture = _avatarImage->GetBelow<ModelView>(Search::All);
    const Node* model = picture ? picture->Model() : nullptr;
    const auto* avatar = model ? model->GetBelow<Application::AvatarBehaviour>(Search::All) : nullptr;
    // If a link in this chain is missing, the hat stays where it is, and `PlayAppearAnimation`
    // tries again.
    if (_hat && avatar && avatar->PropSlot())
    {
        _hat->SetParent(avatar->PropSlot(), false);
        _hat->SetActive(true);
        // The hat now belongs to the avatar. Forgetting it here keeps the next `Setup` from
        // destroying it.
        _hat = nullptr;
    }
}

void RoziRurizLeaderboardEntryVisualsUI::ShowFlag(const std::optional<std::string>& countryId)
{
    if (!countryId)
    {
        ShowPicture(*_countryFlagImage, GetRandom().Pick(_countryFlags).Sprite);
    }
    else if (const auto flag = std::ranges::find(_countryFlags, *countryId, &Icon::Id); flag != _countryFlags.end())
    {
        ShowPicture(*_countryFlagImage, flag->Sprite);
    }
    else
    {
        // An unknown country shows no flag rather than a wrong one.
        _countryFlagImage->SetActive(false);
    }
}

void RoziRurizLeaderboardEntryVisualsUI::PlayAppearAnimation()
{
    _animation->Play("Entry Appear");
    // The row is active by now, so the model that was missing during `Setup` can take the hat.
    PutOnHat();
    _shown = true;
}

void RoziRurizLeaderboardEntryVisualsUI::PlayUpdateAnimation()
{
    // Rows filled during the match are hidden, so there is no change to point out until they have
    // appeared.
    if (_shown)
    {
        _animation->Play("Entry Update");
    }
}
}
