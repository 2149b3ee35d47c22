using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a star's experience within her current level, and in pink what planned or finished lessons add to it. The
/// gauge is a line or a ring.
/// </summary>
public sealed class LessonGauge : Widget
{
    const float LineHeight = 16;

    static readonly SKColor addedColor = Theme.Rgb(0xff8fc4);
    static readonly SKColor nextLevelColor = Theme.Rgb(0xffdcec);

    readonly CircleGuage gauge;

    LessonGauge(float width, float height, Func<SKColor, Bar> createBar)
    {
        SetSize(width, height);
        var track = createBar(Theme.BadgeStyles.TrackColor);
        track.Value = 1;
        gauge = new()
        {
            OriginalExp = createBar(Theme.Violet),
            FullExp = createBar(nextLevelColor),
            UnderExpectGuage = createBar(addedColor),
            GuageBar = createBar(addedColor),
        };
        this.With(track, gauge.FullExp, gauge.UnderExpectGuage, gauge.GuageBar, gauge.OriginalExp, gauge);
    }

    public static LessonGauge CreateLine(float width) =>
        new(
            width,
            LineHeight,
            color =>
                new()
                {
                    Width = width,
                    Height = LineHeight,
                    Fill =
                        color == addedColor
                            ? new Stripes { Height = LineHeight }
                            : new Shape(0, LineHeight, color, Shape.Round),
                }
        );

    public static LessonGauge CreateRing(float size) =>
        new(size, size, color => new RingBar(size, color, isStandalone: false));

    /// <summary>Label with the level that the star would reach. It has to be added to the layout separately.</summary>
    public Label Level { get; } = Text("", Theme.FontSizes.Tab, Theme.Stars.NewValueColor);

    /// <summary>
    /// Sets a handler that receives the current level at the start. While the gauge shows a higher level, the handler
    /// receives that level in each frame of the animation.
    /// </summary>
    public Action<int>? LevelReached
    {
        set => gauge.SetCallbackLevelupEvent(value);
    }

    /// <summary>Shows the experience of one kind without any addition.</summary>
    /// <param name="from">Levels and experience to show instead of the star's current ones.</param>
    public void Show(CharacterData star, ICharacterReinforceMapper growth, StaffExpType kind, BackUpExp? from = null)
    {
        var (level, exp) = (from ?? BackUpExp.Of(star))[kind];
        int maxLevel = kind switch
        {
            StaffExpType.EXP => growth.GetMaxLevel(star.UserCharacter.Grade),
            StaffExpType.SKILL_EXP => growth.GetMaxSkillLevel(),
            _ => growth.GetMaxTypeLevel(),
        };
        gauge.Init(growth, star, kind, Level);
        gauge.OnStart(exp, maxLvExp: 0, level, maxLevel, addExp: 0, Guage.AniSpeed.Slow);
    }

    /// <summary>Adds experience with an animation, or removes it if the amount is negative.</summary>
    public void Add(int exp)
    {
        if (exp != 0)
            gauge.AddExp(exp);
    }
}
