/*
 * Shows a star or a teacher as a square tile of a coloured plate, a picture and a grade. The
 * public overloads for stars find the grade and the costume and pass them to the private Show,
 * while a teacher is drawn directly and hides the grade.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The face of a star as a small tile, with her grade at its lower edge.</summary>
public sealed class StarFace : Widget
{
    const float GradeShare = 0.17f;

    readonly Shape plate;
    readonly StarPicture face;

    public StarFace(float size = Theme.Marks.Gift, float radius = Theme.Marks.GiftRadius)
    {
        SetSize(size, size);
        plate = new(size, size, Theme.Box, radius);
        face = new(size, size) { Radius = radius };
        Grade = new(size * GradeShare);
        // For a tile of 100 the grade gets size 17 and is placed at -50 + 6.8 = -43.2, just above
        // the lower edge.
        this.With(plate, face, Grade.At(0, -size / 2 + size * GradeShare * 0.4f));
    }

    public GradeMark Grade { get; }

    public void Show(CharacterData star)
    {
        // Without a base row nothing is touched, so the tile keeps what it showed before.
        if (star.CharacterBase is { } row)
            Show(row, star.CostumeBase, star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }

    public void Show(NewCharacterBase star, CostumeBase? costume = null) =>
        Show(star, costume, star.DefaultGrade, isAwakened: false);

    /// <summary>A teacher has a class in place of a grade.</summary>
    public void Show(StaffBase teacher)
    {
        plate.Fill = Blend.Mix(teacher.Type.Color(), SKColors.White, 0.55f);
        face.Show(teacher);
        Grade.Object.Active = false;
    }

    void Show(NewCharacterBase star, CostumeBase? costume, int grade, bool isAwakened)
    {
        plate.Fill = star.Element.Color();
        face.Show(star, costume);
        Grade.Set(grade, isAwakened);
    }
}
