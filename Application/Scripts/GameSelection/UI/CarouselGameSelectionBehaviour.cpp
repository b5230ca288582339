/*
 * Fills one promoted game's page with its title, description and pictures, and passes taps on with
 * the game's id.
 */
#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionBehaviour.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(CarouselGameSelectionBehaviour, Component, _title, _description, _button, _slideShow)

void CarouselGameSelectionBehaviour::Setup(const std::vector<GamePicture>& sprites, const GameUnlockingInfo& info,
                                           std::string description, std::function<void(const GameId&)> gameSelected)
{
    _title->Set(info.GameInfo->DisplayName());
    _description->Set(std::move(description));
    // `bind_front` stores its own copies of the function and the id, so the button keeps working
    // after the `info` reference given to `Setup` is gone.
    _button->Clicked.Subscribe(this, std::bind_front(std::move(gameSelected), info.Id()));
    _slideShow->StartSlideShow(ToSlides(sprites));
}
}
