#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevel.h"
#include "Games/RoziRuriz/Scripts/Match/IRoziRurizerEngine.h"
#include "Games/RoziRuriz/Scripts/Match/MatchNews.h"
#include "Games/RoziRuriz/Scripts/Match/MatchServices.h"
#include "Shared/Scripts/Matches/WorldIconSource.h"
#include "Utils/Scope.h"

#include <optional>
#include <vector>

namespace Corvalenta::RoziRuriz
{
// Runs the matches: creates the level, removes defeated fighters, decides the end, and saves the rewards. Talks to the
// game's screen only by the queries in MatchQueries.h.
class RoziRurizerEngine final : public Component, public IRoziRurizerEngine
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnDestroyed() override { _starSourceRegistration.End(); }

    // Must be called once, before anything else.
    void Setup(const MatchServices& services);

    void StartGame() override;
    void BoostAPressed() override;
    void ContinueFromResultScreen() override;
    void QuitMatch() override;
    bool IsGameOver() const override { return _gameOver; }
    NextArena GetNextArena() const override;
    std::vector<const RoziRurizCharacter*> RivalsByDistance() const override;
    const RoziRurizerBall* ThreateningBall() const override;

    // The rival that is nearest to the player, or null while more than `MostLastRivals` are left, and if none is.
    const RoziRurizCharacter* LastRival() const;

    // True once the match has been decided. The remaining rivals continue to fight behind the scoreboard.
    bool MatchOver() const { return _matchOver; }
    // True from the start of a match until the player leaves its result.
    const ReadOnlyProperty<bool>& IsInFocusMode() const { return _focusMode; }
    Vector2 JoystickDirection() const { return _joystickDirection; }
    // Null while the menu is shown.
    RoziRurizLevel* CurrentLevel() const { return _currentLevel.Get(); }
    const Template<RoziRurizerBall>& BallTemplate() const { return _ball; }
    static int GetStarAmounBasedOnRanking(int ranking);

    // Called when a fighter is out of the match. `killer` is the owner of the ball that hit the fighter last, or null.
    void RemoveCharacter(RoziRurizCharacter& defeated, RoziRurizCharacter* killer);
    void ShowHitMessage(const RoziRurizCharacter& character) const;
    // Must not be called before the first match.
    MatchNews& News() { return *_news; }
    Task<> AddRandomAvatarVisuals(Application::ICharacterVisuals& visuals, RoziRurizCharacter& character,
                                  CancellationToken ct);
    void PlaySound(const Asset<AudioClip>& clip, float pitch = 1, float volume = 1) const;

private:
    static constexpr int MostLastRivals = 2;

    // Already in the menu, the world looks as in the next match.
    void ShowNextSetting();
    void PlaceLevel();
    void SetUpFighters();
    // Shows the field, or the menu's view instead.
    void ShowField(bool isShown);
    void UpdateUI() const;
    void RewardDefeat(const RoziRurizCharacter& defeated);
    void AddToScoreBoard(RoziRurizCharacter& character) const;
    // Returns all of `avatarIds` if the match has each of them.
    std::vector<Application::AvatarId>
    WithoutThoseInTheMatch(const std::vector<Application::AvatarId>& avatarIds) const;
    // Empty if the avatar's icon has not been loaded.
    Template<Node> GetIconById(const Application::AvatarId& id) const;

    void GameOver(bool wonGame);
    Task<> GameOverSequence(bool wonGame);
    Task<> CheerInMenu();
    void BookMatch(bool isWon);
    // Whether the running match is in the last of all arenas.
    bool IsFinale() const;
    void GiveStars(int amount, const char* source);
    Task<> UseBoostToken();

    Asset<RoziRurizLevels> _levels;
    Template<RoziRurizLevel> _level;
    Template<RoziRurizerBall> _ball;
    Ref<RoziRurizPlayerCharacterVisual> _playerCharacterVisuals;
    Ref<Shared::WorldIconSource> _starsTweenedIconsSource;
    Ref<VirtualCamera> _menuCamera;
    Ref<VirtualCamera> _playCamera;
    Ref<RoziRurizCharacter> _playerCharacter;
    Ref<Node> _playerCharacterMenuSlot;
    Ref<Node> _water;
    Ref<Environment> _sky;
    std::vector<Asset<Application::IAvatarConfig>> _enemyAvatarIds;
    std::vector<Asset<Application::IAvatarExtensionConfig>> _enemyHatIds;
    Asset<AudioClip> _startSound;
    Asset<AudioClip> _cheerSound;

    std::optional<MatchServices> _services;
    Utils::Scope _starSourceRegistration;
    Property<bool> _focusMode;
    Vector2 _joystickDirection{0};
    Ref<LevelSetting> _setting;
    Ref<RoziRurizLevel> _currentLevel;
    int _opponentCount = 0;
    std::vector<Ref<RoziRurizCharacter>> _remainingCharacters;
    std::vector<Application::AvatarIcon> _characterSprites;
    bool _matchOver = false;
    bool _gameOver = false;         // the player has left the result
    std::optional<MatchNews> _news; // of the running or last match
};
}
