/*
 * Fills the leaderboard with rows. The list sorts its own copy of the entries by rank and walks
 * through them once, adding a separator wherever ranks are skipped and a new row for each entry.
 * Each row then sets its own texts, backgrounds, status marks and pictures.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardUI.h"

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(GameLeaderboardEntryVisualsUI::Icon, Id, Sprite)

COMPONENT(GameLeaderboardEntryVisualsUI, Component, _rankLabel, _playerNameLabel, _scoreLabel, _playerBackground,
          _opponentBackground, _onlineStatusOn, _onlineStatusOff, _avatarImage, _countryFlagImage, _countryFlags)

void GameLeaderboardEntryVisualsUI::Setup(const GameLeaderboardEntry& entry, const Template<Node>& icon)
{
    _rankLabel->Set(fmt::format("{}.", entry.Rank));
    _playerNameLabel->Set(entry.PlayerName);
    _scoreLabel->Set(entry.Score);
    // Both nodes of a pair are set, so that just one of them is active, whatever the template's
    // state was.
    _playerBackground->SetActive(entry.IsPlayer);
    _opponentBackground->SetActive(!entry.IsPlayer);
    _onlineStatusOn->SetActive(entry.IsOnline);
    _onlineStatusOff->SetActive(!entry.IsOnline);
    ShowPicture(*_avatarImage, icon);
    if (const auto flag = std::ranges::find(_countryFlags, entry.CountryId, &Icon::Id); flag != _countryFlags.end())
    {
        ShowPicture(*_countryFlagImage, flag->Sprite);
    }
}

REGISTER(GameLeaderboardSeparatorUI)

COMPONENT(GameLeaderboardGameSelectionFeatureUI, Component, _entryPrefab, _separatorPrefab, _entriesContainer)

void GameLeaderboardGameSelectionFeatureUI::Setup(std::vector<GameLeaderboardEntry> entries,
                                                  const std::vector<AvatarIcon>& icons)
{
    // This is read before the sorting, so it may be higher than the lowest rank but never lower.
    // That is why no separator can appear above the first row.
    int previous = entries.empty() ? 0 : entries.front().Rank;
    // Entries that share a rank stay in the order in which they were passed.
    std::ranges::stable_sort(entries, {}, &GameLeaderboardEntry::Rank);
    for (const GameLeaderboardEntry& entry : entries)
    {
        // After rank 3, another 3 or a 4 follows directly, but a 7 gets a separator first, because
        // 3 is less than 6.
        if (previous < entry.Rank - 1)
        {
            _separatorPrefab.Instantiate(*_entriesContainer);
        }
        const auto icon = std::ranges::find(icons, AvatarId(entry.AvatarId), &AvatarIcon::Id);
        _entryPrefab.Instantiate(*_entriesContainer).Setup(entry, icon != icons.end() ? icon->Icon : Template<Node>());
        previous = entry.Rank;
    }
}
}
