#pragma once
#include "engine/scene/Picture.h"
#include "engine/ui/Graphic.h"

#include <optional>
#include <vector>

namespace torvane {

// A picture or a plain surface, in one of the shapes that the game's screens are made of.
class Image : public Graphic {
public:
    enum class FillMethod { Horizontal, Vertical };
    enum class Fit { Stretch, Contain, Cover };

    std::shared_ptr<const Picture> picture;
    // How much darker it gets downwards, up to 1.
    float shade = 0;
    // At the lower or the right edge, for a gradient.
    std::optional<Color> bottomColor;
    std::optional<Color> rightColor;
    // How wide the edge fades out, for shadows and glows.
    float softness = 0;
    // Brightens what lies behind instead of covering it, as glows do.
    bool addsLight = false;
    // Takes only the outline of the picture, all in its own colour.
    bool isSilhouette = false;
    float border = 0;
    Color borderColor;
    // How much of it is there.
    float fillAmount = 1;
    FillMethod fillMethod = FillMethod::Horizontal;
    // How the picture meets a rectangle of another shape.
    Fit fit = Fit::Stretch;
    // The picture's edges that keep their size, in its pixels; the middle stretches.
    Edges slices;
    // Takes the size of the picture where a group asks.
    bool hasNativeSize = false;
    MEMBERS(picture, color, shade, bottomColor, rightColor, softness, addsLight, isSilhouette, border, borderColor,
            fillAmount, fillMethod, fit, slices, hasNativeSize, catchesTouches)

    Vector2 PreferredSize(float availableWidth) const override;
    void Draw(Painter& painter, const Rect& area) override;
    // Makes its rectangle as large as its picture.
    void SetNativeSize();

private:
    void CutByFill(const Rect& area);
    void DrawSliced(Painter& painter, const Rect& area) const;

    std::vector<Vector2> m_points;
    std::vector<Vector2> m_cut;
};

} // namespace torvane
