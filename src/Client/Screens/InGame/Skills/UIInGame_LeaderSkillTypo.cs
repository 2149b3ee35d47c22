using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Announces the leader's skill: a slanted banner with her face and the name of the skill crosses the playfield.
/// </summary>
public sealed class UIInGame_LeaderSkillTypo : Widget
{
    const float BannerWidth = 2600;
    const float BannerHeight = 190;
    const float Slant = 60;
    const float BannerY = 236;
    const float FaceSize = 232;
    const string CrossClip = "Go";

    readonly AnimationPlayer clips = new();
    readonly Shape band = CreateBand(BannerHeight, Theme.PrimaryGradient);
    readonly Shape rim = CreateBand(BannerHeight + 16, Theme.Gold);
    readonly Shape streaks = CreateStreaks();
    readonly StarFaceImage face = new(FaceSize, FaceSize) { Radius = FaceSize / 2 };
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
    readonly Widget banner = new();
    readonly Widget faceAndName = new();

    /// <summary>Creates the banner. It is drawn above the lanes, but below the notes and all other texts.</summary>
    public UIInGame_LeaderSkillTypo()
    {
        ReadOnlySpan<(Widget Widget, int Layer)> layers =
        [
            (rim, 0),
            (band, 1),
            (streaks, 2),
            (faceRing, 3),
            (face, 4),
            (skillName, 4),
        ];
        foreach (var (widget, layer) in layers)
        {
            widget.Depth = PlayDepth.Beams + 1 + layer;
            widget.IsTouchable = false;
        }
        IsTouchable = false;
    }

    public void ShowStar(CharacterData star)
    {
        if (star.CharacterBase is not { } row)
            return;
        var color = row.Element.GetColor();
        band.Fill = new Gradient(90, (0, color), (0.5f, Blend.Lerp(color, Theme.Night, 0.25f)), (1, color));
        face.Show(row, star.CostumeBase);
    }

    public void SetSkill(SkillData? skill) => skillName.Text = skill?.SkillName ?? "";

    public void PlayCrossing()
    {
        if (!IsAlive)
            return;
        banner.Object.Active = true;
        clips.Play(CrossClip);
    }

    public void Hide()
    {
        if (!IsAlive)
            return;
        clips.Stop();
        banner.Object.Active = false;
    }

    /// <summary>Draws the banner once off-screen, so that its first appearance does not delay the song.</summary>
    public void Prerender()
    {
        if (banner.Object.Active)
            return;
        banner.Object.Active = true;
        AssetGPULoader.Instance.PreloadObject(banner.Object);
        banner.Object.Active = false;
    }

    protected override void Build()
    {
        this.With(
            clips,
            banner
                .With(
                    rim,
                    band,
                    streaks,
                    faceAndName.With(
                        faceRing.At(-350, 6),
                        face.At(-350, 6),
                        skillName.WithPivot(Pivot.Left).At(-210, 0)
                    )
                )
                .At(0, BannerY)
        );
        clips.Add(
            new Clip(CrossClip, 1)
                .Slide(rim, new(-BannerWidth, 0), default, Ease.OutCubic, (0, 0.18))
                .Slide(band, new(BannerWidth, 0), default, Ease.OutCubic, (0, 0.18))
                .Slide(streaks, new(-BannerWidth, -2 * Slant), new(BannerWidth, 2 * Slant), Ease.Linear)
                .Slide(faceAndName, new(-1500, 0), new(-40, 0), Ease.OutCubic, (0, 0.24))
                .Slide(faceAndName, new(-40, 0), new(40, 0), Ease.Linear, (0.24, 0.8))
                .Slide(faceAndName, new(40, 0), new(1700, 0), Ease.InCubic, (0.8, 1))
                .Slide(rim, default, new(BannerWidth, 0), Ease.InCubic, (0.82, 1))
                .Slide(band, default, new(BannerWidth, 0), Ease.InCubic, (0.82, 1))
                .AtEnd(Hide)
        );
        banner.Object.Active = false;
    }

    /// <summary>Creates streaks of light, which move along the banner.</summary>
    static Shape CreateStreaks()
    {
        using var path = new SKPathBuilder();
        // The numbers vary the position and the length of the streaks, so that they look irregular.
        for (int i = 0; i < 9; i++)
        {
            const float slope = 2 * Slant / BannerWidth;
            float left = -BannerWidth / 2 + i * BannerWidth / 9;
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

    static Shape CreateBand(float height, Gradient color)
    {
        float half = BannerWidth / 2;
        float top = height / 2;
        return new(0, 0, color)
        {
            Path = SKPath.ParseSvgPathData(
                FormattableString.Invariant(
                    $"M{-half} {-top + Slant} L{half} {-top - Slant} L{half} {top - Slant} L{-half} {top + Slant} Z"
                )
            ),
        };
    }
}
