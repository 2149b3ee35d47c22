/*
 * Slides a slanted band with a number and a title in from the left, then fades everything out.
 * Build creates the layout and the clip and fills in the prologue title. Initialize replaces both
 * texts and has to run after Build, which would otherwise overwrite its title.
 */
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the title of an episode on a dark band across the screen, and fades out by itself. Without a quest, the title
/// is that of the prologue.
/// </summary>
[TemplatePath("Prefabs/Scenario/EpisodeTitle")]
sealed class EpisodeTitle : Component
{
    const float Top = 598;
    const float Height = 116;
    const float Slant = 12;
    const float TitleSize = 64;
    const float NumberSize = 40;
    const float Gap = 30;
    const double SlideSeconds = 0.5;
    const double VisibleSeconds = 4;
    const double FadeSeconds = 1;

    static readonly Gradient bandGradient = new(
        90,
        (0, Theme.Night.WithAlpha(0xf0)),
        (0.6f, Theme.Night.WithAlpha(0xd0)),
        (1, Theme.LightNight.WithAlpha(0x40))
    );

    readonly Label number = Text("", NumberSize, Theme.Gold);
    readonly Label title = Text("", TitleSize, SKColors.White);

    /// <summary>Shows the number and the title of a quest. Side stories have no number.</summary>
    public void Initialize(MainQuestData quest)
    {
        // Without position info the comparison is false, so the number is shown.
        number.Text = quest.PositionInfo?.QuestType == "sub" ? "" : quest.QuestNumberString;
        title.Text = quest.MainQuestString?.TitleText ?? "";
    }

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Title;
        title.Text = "STORY_PROLOGUE".UiLocalize();
        // Makes the band 48 units wider than the visible screen, so its vertical ends lie 24 units
        // outside on each side.
        float halfWidth = Screen.VisibleWidth / 2 + Slant * 2;
        var background = new Shape(2 * halfWidth, Height, bandGradient)
        {
            IsTouchable = false,
            Path = SKPath.ParseSvgPathData(
                FormattableString.Invariant($"M0 {Slant} L{2 * halfWidth} 0 V{Height - Slant} L0 {Height} Z")
            ),
            PathBox = SKRect.Create(2 * halfWidth, Height),
        };
        var texts = Row(Gap, number, title);
        // Top is measured down to the band's upper edge. As y points up, the center lies 598 + 58
        // = 656 units below the top of the screen.
        Object.With(new Widget().With(background, texts).At(0, Screen.Height / 2f - Top - Height / 2));

        var animations = Object.Add<AnimationPlayer>();
        animations.DefaultClip = "Open";
        animations.Add(
            new Clip("Open", SlideSeconds, Repeat.Hold)
                .Move(background, new(-2 * halfWidth, 0, 0), default(Vector3))
                .Move(texts, new(-2 * halfWidth, 0, 0), default(Vector3), Ease.OutBack)
        );
    }

    /// <summary>
    /// The wait of 4 seconds includes the half second of sliding, so the title is gone after 5.
    /// </summary>
    protected override void Started() => this.FadeTo(0, FadeSeconds, VisibleSeconds);
}
