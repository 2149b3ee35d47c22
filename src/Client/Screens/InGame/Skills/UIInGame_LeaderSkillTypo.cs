using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The leader's skill begins: a slanted band with her face crosses the field.</summary>
public sealed class UIInGame_LeaderSkillTypo : Widget
{
    const float Wide = 2300;
    const float High = 190;
    const float Lean = 60;
    const float Middle = 236;
    const float FaceSize = 232;
    const string Go = "Go";

    readonly ClipPlayer clips = new();
    readonly Shape band = Slanted(High, Theme.Go);
    readonly Shape rim = Slanted(High + 16, Theme.Gold);
    readonly Shape streaks = Streaks();
    readonly StarPicture face = new(FaceSize, FaceSize) { Radius = FaceSize / 2 };
    readonly Shape faceRing = new Shape(FaceSize + 14, FaceSize + 14, SKColors.White, Shape.Round)
    {
        Shadows = [new(10, 24, Theme.Night.WithAlpha(0x90))],
    };
    readonly Label skillName = new()
    {
        Size = 72,
        Italic = true,
        Color = SKColors.White,
        MaxWidth = 900,
        Outline = (Theme.Rgb(0x6d0f3d), 12),
    };
    readonly Widget whole = new();
    readonly Widget person = new();

    /// <summary>Above the lanes and other words, below the notes.</summary>
    public UIInGame_LeaderSkillTypo()
    {
        foreach (
            var (widget, above) in (ReadOnlySpan<(Widget, int)>)
                [(rim, 0), (band, 1), (streaks, 2), (faceRing, 3), (face, 4), (skillName, 4)]
        )
            (widget.Depth, widget.Touchable) = (PlayDepth.Words + 2 + above, false);
        Touchable = false;
    }

    public void ShowStar(CharacterData star)
    {
        if (star.CharacterBase is not { } row)
            return;
        band.Fill = new Gradient(
            90,
            (0, row.Element.Color()),
            (0.5f, Blend.Mix(row.Element.Color(), Theme.Night, 0.25f)),
            (1, row.Element.Color())
        );
        face.Show(row, star.CostumeBase);
    }

    public void SetSkill(SkillData? skill) => skillName.Text = skill?.SkillName ?? "";

    public void Cross()
    {
        if (!Alive)
            return;
        whole.Object.Active = true;
        clips.Play(Go);
    }

    public void Hide()
    {
        if (!Alive)
            return;
        clips.Stop();
        whole.Object.Active = false;
    }

    /// <summary>Once where nobody sees it.</summary>
    public void DrawAhead()
    {
        if (whole.Object.Active)
            return;
        whole.Object.Active = true;
        AssetGPULoader.Instance.PreloadObject(whole.Object);
        whole.Object.Active = false;
    }

    protected override void Build()
    {
        this.With(
            clips,
            whole
                .With(
                    rim,
                    band,
                    streaks,
                    person.With(faceRing.At(-350, 6), face.At(-350, 6), skillName.Standing(Pivot.Left).At(-210, 0))
                )
                .At(0, Middle)
        );
        clips.Add(
            new Clip(Go, 1)
                .Slide(rim, new(-Wide, 0), default, Ease.OutCubic, (0, 0.18))
                .Slide(band, new(Wide, 0), default, Ease.OutCubic, (0, 0.18))
                .Slide(streaks, new(-Wide, -2 * Lean), new(Wide, 2 * Lean), Ease.Linear)
                .Slide(person, new(-1500, 0), new(-40, 0), Ease.OutCubic, (0, 0.24))
                .Slide(person, new(-40, 0), new(40, 0), Ease.Linear, (0.24, 0.8))
                .Slide(person, new(40, 0), new(1700, 0), Ease.InCubic, (0.8, 1))
                .Slide(rim, default, new(Wide, 0), Ease.InCubic, (0.82, 1))
                .Slide(band, default, new(Wide, 0), Ease.InCubic, (0.82, 1))
                .AtEnd(Hide)
        );
        whole.Object.Active = false;
    }

    /// <summary>Light that rushes by along the band.</summary>
    static Shape Streaks()
    {
        using var path = new SKPathBuilder();
        for (int i = 0; i < 9; i++)
        {
            const float slope = 2 * Lean / Wide;
            float left = -Wide / 2 + i * 257;
            float y = (i * 5 % 9 - 4) * 20 - left * slope;
            float length = 260 + i * 7 % 4 * 90;
            float rise = length * slope;
            path.AddPoly(
                [new(left, y), new(left + length, y - rise), new(left + length, y - rise + 5), new(left, y + 5)],
                close: true
            );
        }
        return new(0, 0, Theme.White(0x70)) { Path = path.Detach() };
    }

    static Shape Slanted(float high, Gradient color)
    {
        float half = Wide / 2;
        float top = high / 2;
        return new(0, 0, color)
        {
            Path = SKPath.ParseSvgPathData(
                FormattableString.Invariant(
                    $"M{-half} {-top + Lean} L{half} {-top - Lean} L{half} {top - Lean} L{-half} {top + Lean} Z"
                )
            ),
        };
    }
}
