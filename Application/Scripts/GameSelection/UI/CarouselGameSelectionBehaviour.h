#pragma once

#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ImageSlideShow;

// A promoted game: one page of the carousel at the top of the list of games.
class CarouselGameSelectionBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const std::vector<GamePicture>& sprites, const GameUnlockingInfo& info, std::string description,
               std::function<void(const GameId&)> gameSelected);

private:
    Ref<Text> _title;
    Ref<Text> _description;
    Ref<Button> _button;
    Ref<ImageSlideShow> _slideShow;
};
}
