using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// How far a star is in one thing that she learns, and in pink what lessons add: as a line or as a ring.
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

    /// <summary>Where she would get.</summary>
    public Label Level { get; } = Text("", Theme.FontSizes.Tab, Theme.Stars.NewValueColor);

    /// <summary>Hears the level in which she is, and each one that she reaches.</summary>
    public Action<int>? LevelReached
    {
        set => gauge.SetCallbackLevelupEvent(value);
    }

    /// <param name="from">Where she begins, if that isn't where she is now.</param>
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
        gauge.OnStart(exp, 0, level, maxLevel, 0, Guage.AniSpeed.Slow);
    }

    /// <summary>Lets exp run in, or out again.</summary>
    public void Add(int exp)
    {
        if (exp != 0)
            gauge.AddExp(exp);
    }
}
