using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A row of a ranking: the place, who holds it, and at the right what she reached. The first three wear medals, and the
/// player's own row shines.
/// </summary>
public sealed class PlaceRow : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 98;
    public const float RowGap = 16;
    public const float ValueSize = 36;
    const float PlaceWidth = 132;
    const float MedalSize = 68;
    const float FaceSize = 74;
    const float FaceRadius = 24;
    const float Side = 20;
    const float End = 36;
    const float Around = 16;

    /// <summary>Gold, silver and bronze.</summary>
    public static IReadOnlyList<Gradient> Medals { get; } =
    [
        new(180, (0, Theme.Rgb(0xffe27a)), (1, Theme.Rgb(0xff9a1f))),
        new(180, (0, Theme.Rgb(0xe8eefc)), (1, Theme.Rgb(0x93a3c9))),
        new(180, (0, Theme.Rgb(0xf0b48a)), (1, Theme.Rgb(0xb0683a))),
    ];

    readonly Shape plate = new(0, 0, SKColors.White, Theme.Lists.StarRadius);
    readonly Shape medal = new(MedalSize, MedalSize, Medals[0], Shape.Round)
    {
        Shadows = [new(5, 0, Theme.Ink.WithAlpha(0x26))],
    };
    readonly Label medalNumber = Text("", ValueSize, SKColors.White);
    readonly Label name = new()
    {
        Size = Theme.Text.Message,
        Color = Theme.Ink,
        MaxWidth = 460,
    };
    readonly PlaceLabel number = new(ValueSize, Theme.Ink, Theme.SoftInk);
    readonly StarFace face = new(FaceSize, FaceRadius);
    readonly Mark you = Chip("star", "CONTESTS_YOU".UiLocalize(), Theme.Pink);

    /// <param name="value">What she reached.</param>
    public PlaceRow(Component value, float width = RowWidth)
    {
        face.Grade.Object.Active = false;
        this.Spread(width)
            .Sized(width, RowHeight)
            .Padded(Side, 0, End, 0)
            .On(plate)
            .With(
                Row(
                    Theme.Gap,
                    new Widget().Sized(PlaceWidth, MedalSize).With(medal.With(medalNumber), number),
                    new Widget().Sized(FaceSize, FaceSize).With(face),
                    Row(Theme.Lists.LineGap, name, you)
                ),
                value
            );
    }

    /// <summary>A list of such rows.</summary>
    public static LongList List(float height, Func<UIReuseScrollViewCell> cell, float width = RowWidth) =>
        new(width + 2 * Around + Theme.Lists.BarWidth + Theme.Lists.BarGap, height, RowHeight, cell, gap: RowGap);

    /// <summary>The grade of the star, where the ranking tells it.</summary>
    public void ShowGrade(int grade, bool isAwakened)
    {
        face.Grade.Object.Active = grade > 0;
        if (grade > 0)
            face.Grade.Set(grade, isAwakened);
    }

    /// <param name="star">Null for one that the tables don't know: then there is no face.</param>
    public void Show(int place, string player, CharacterData? star, bool isOwn)
    {
        bool hasMedal = place >= 1 && place <= Medals.Count;
        (medal.Object.Active, number.Object.Active, face.Object.Active, you.Object.Active) = (
            hasMedal,
            !hasMedal,
            star != null,
            isOwn
        );
        if (hasMedal)
            (medal.Fill, medalNumber.Text) = (Medals[place - 1], $"{place}");
        else
            number.Show(place);
        if (star != null)
            face.Show(star);
        name.Text = player;
        plate.Wear(isOwn ? Theme.Missions.Ready : Theme.Missions.Open);
    }
}
