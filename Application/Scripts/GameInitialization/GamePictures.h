#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Content/Template.h"

#include <vector>

namespace Corvalenta::Application
{
class ImageSlideShow;

// The pictures that game selection shows of a game, without those that could not be loaded.
Task<std::vector<GamePicture>> LoadGamePreviewGameSelectionSprites(const IGameInfo& gameInfo, CancellationToken ct);

// Puts a picture in the place of what the frame holds. Without one the frame stays as it is.
void ShowPicture(Node& frame, const Template<Node>& picture);
std::vector<Template<Node>> ToSlides(const std::vector<GamePicture>& pictures);

// These load and show. The templates "Application/GamePictureFrame" and "Application/GameSlideShow" are made for them.
Task<> ShowGameBanner(Node& frame, const IGameInfo& gameInfo, CancellationToken ct);
Task<> ShowGameSlides(ImageSlideShow& slideShow, const IGameInfo& gameInfo, CancellationToken ct);
}
