using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Small tile with the face of a star and, on the lower edge, her grade. It can have a caption below the face instead.
/// </summary>
public sealed class StarFaceTile : Widget
{
    const float GradeScale = 0.17f;

    /// <summary>The lower end of the chin, as a fraction of the height of the image.</summary>
    const float ChinY = 0.96f;

    readonly Shape plate;
    readonly StarFaceImage face;

    /// <param name="captionHeight">
    /// Height of the lower part that stays free for a caption. The image is cropped, but shows the whole face.
    /// </param>
    public StarFaceTile(
        float size = Theme.BadgeStyles.RewardSize,
        float radius = Theme.BadgeStyles.RewardRadius,
        float captionHeight = 0
    )
    {
        SetSize(size, size);
        plate = new(size, size, Theme.BoxColor, radius);
        face = new(size, size) { Radius = radius };
        Grade = new(size * GradeScale);
        this.With(plate, face, Grade.At(0, -size / 2));
        if (captionHeight == 0)
            return;
        float visibleHeight = 1 - captionHeight / size;
        face.SourceRect = SKRect.Create(0, ChinY - visibleHeight, 1, visibleHeight);
        face.RoundedCorners = plate.RoundedCorners = Corners.Top;
        face.Height = plate.Height = size - captionHeight;
        face.Object.Y = plate.Object.Y = captionHeight / 2;
    }

    public GradeStars Grade { get; }

    public void Show(CharacterData star)
    {
        if (star.CharacterBase is { } row)
            Show(row, star.CostumeBase, star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }

    public void Show(NewCharacterBase star, CostumeBase? costume = null) =>
        Show(star, costume, star.DefaultGrade, isAwakened: false);

    /// <summary>
    /// Shows a teacher. The small stars of the grade are hidden, because teachers have a class instead.
    /// </summary>
    public void Show(StaffBase teacher)
    {
        plate.Fill = Blend.Lerp(teacher.Type.GetColor(), SKColors.White, 0.55f);
        face.Show(teacher);
        Grade.Object.Active = false;
    }

    void Show(NewCharacterBase star, CostumeBase? costume, int grade, bool isAwakened)
    {
        plate.Fill = star.Element.GetColor();
        face.Show(star, costume);
        Grade.Set(grade, isAwakened);
    }
}
