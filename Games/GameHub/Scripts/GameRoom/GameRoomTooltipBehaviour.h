#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/GameHub/Scripts/GameRoom/GameRoomTooltipOverlayUI.h"

namespace Corvalenta
{
class Button;
class Image;
class Text;
class UIElement;
class UIGroup;
struct AudioClip;
}

namespace Corvalenta::Application
{
class IGameInfo;
class SoundGeneratorBehaviour;
}

namespace Corvalenta::GameHub
{
// The card over a room: minimized to a small sign, or maximized and with buttons while the player is in the room.
class GameRoomTooltipBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Both references must outlive the card. Returns when the pictures of the room's game have been loaded.
    Task<> SetupAsync(const GameRoomTooltipOverlayUIHandle::Contents& shown, const RoomState& room,
                      CancellationToken ct);
    void SetMaximized(bool isMaximized);
    // Hides the card while it would overlap with the open card of another room, or with the player there.
    void SetCovered(bool isCovered);
    void KeepSignClearOf(UIElement& area);

    UIElement& AssignButtonHighlightRect() const { return *_assignGameButtonHighlightRect; }
    UIElement& PlayButtonHighlightRect() const;
    // The area that the skip button and the build button share, of which only one is visible.
    UIElement& BuildButtonHighlightRect() const { return *_buildButtonHighlightRect; }

private:
    void ConnectButtons();
    void RefreshState();
    Task<> RunUnlockTimer();
    void SetRemainingTime();
    Task<> ChangeAssignedGame();
    Task<> LoadPictures(const Application::IGameInfo& game, CancellationToken ct);

    Ref<Button> _assignGameButton;
    Ref<Button> _playGameButton;
    Ref<Button> _playGameVisitingButton;
    Ref<Button> _removeGameButton;
    Ref<Button> _buildButton;
    Ref<Button> _skipTimerButton;
    Ref<Button> _watchAdButton;
    Ref<UIElement> _assignGameButtonHighlightRect;
    Ref<UIElement> _playGameButtonHighlightRect;
    Ref<UIElement> _playGameVisitingButtonHighlightRect;
    Ref<UIElement> _buildButtonHighlightRect;

    Ref<Text> _displayNameLabel;
    Ref<Text> _displayNameVisitingLabel;
    Ref<Node> _gameBanner;
    Ref<Node> _gameBannerVisiting;
    Ref<Node> _gameIcon;
    Ref<UIGroup> _maximizedGroup;
    Ref<UIGroup> _minimizedGroup;
    Ref<Text> _maximizedTimerText;
    Ref<Image> _maximizedTimerFillImage;
    Ref<Text> _minimizedTimerText;
    Ref<Image> _minimizedTimerFillImage;
    Ref<Text> _skipPriceLabel;

    Ref<Node> _noGameAssignedMinimized;
    Ref<Node> _plus; // on the sign of an empty room, if there is a game for it
    Ref<Node> _gameAssignedMinimized;
    Ref<Node> _noGameAssignedMaximized;
    Ref<Node> _gameAssignedMaximized;
    Ref<Node> _gameAssignedVisitingMaximized;
    Ref<Node> _gameAssignedNewBadgeMinimized;
    Ref<Node> _gameAssignedNewBadgeMaximized;
    Ref<Node> _gameAssignedOwnedBadgeMaximized;
    Ref<Node> _roomUnlockingMinimized;
    Ref<Node> _roomUnlockingMaximized;

    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _finishBuildingClip;
    Asset<AudioClip> _removeGameClip;

    const GameRoomTooltipOverlayUIHandle::Contents* _shown = nullptr;
    const RoomState* _room = nullptr;
    TweenSlot _currentTween;
    TweenSlot _covering;
    CancellationSource _loadingPictures;
};
}
