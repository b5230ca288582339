#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Content/Template.h"

#include <vector>

namespace Corvalenta::Application
{
class ImageSlideShow;

// Loads the pictures of a game that the list of games shows. Those that fail to load are left out.
Task<std::vector<GamePicture>> LoadGamePreviewGameSelectionSprites(const IGameInfo& gameInfo, CancellationToken ct);

// Replaces the content of `frame` by a copy of the picture. Without a picture, the frame stays as it is.
void ShowPicture(Node& frame, const Template<Node>& picture);
std::vector<Template<Node>> ToSlides(const std::vector<GamePicture>& pictures);

// Load a game's pictures and then show them. `ShowGameBanner` is for the template "Application/GamePictureFrame",
// `ShowGameSlides` for "Application/GameSlideShow".
Task<> ShowGameBanner(Node& frame, const IGameInfo& gameInfo, CancellationToken ct);
Task<> ShowGameSlides(ImageSlideShow& slideShow, const IGameInfo& gameInfo, CancellationToken ct);
}
