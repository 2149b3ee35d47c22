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

    static readonly SKColor soon = Theme.Rgb(0xff8fc4);
    static readonly SKColor beyond = Theme.Rgb(0xffdcec);

    readonly CircleGuage guage;

    LessonGauge(float width, float height, Func<SKColor, Bar> part)
    {
        SetSize(width, height);
        var track = part(Theme.Marks.Track);
        track.Value = 1;
        guage = new()
        {
            OriginalExp = part(Theme.Violet),
            FullExp = part(beyond),
            UnderExpectGuage = part(soon),
            GuageBar = part(soon),
        };
        this.With(track, guage.FullExp, guage.UnderExpectGuage, guage.GuageBar, guage.OriginalExp, guage);
    }

    public static LessonGauge Line(float width) =>
        new(
            width,
            LineHeight,
            color =>
                new()
                {
                    Width = width,
                    Height = LineHeight,
                    Fill =
                        color == soon
                            ? new Stripes { Height = LineHeight }
                            : new Shape(0, LineHeight, color, Shape.Round),
                }
        );

    public static LessonGauge Ring(float size) =>
        new(size, size, color => new CircleGauge(size, color, isAlone: false));

    /// <summary>Where she would get.</summary>
    public Label Level { get; } = Text("", Theme.Text.Tab, Theme.Stars.Becomes);

    /// <summary>Hears the level in which she is, and each one that she reaches.</summary>
    public Action<int>? LevelReached
    {
        set => guage.SetCallbackLevelupEvent(value);
    }

    /// <param name="from">Where she begins, if that isn't where she is now.</param>
    public void Show(CharacterData star, ICharacterReinforceMapper growth, StaffExpType kind, BackUpExp? from = null)
    {
        var (level, exp) = (from ?? BackUpExp.Of(star))[kind];
        int last = kind switch
        {
            StaffExpType.EXP => growth.GetMaxLevel(star.UserCharacter.Grade),
            StaffExpType.SKILL_EXP => growth.GetMaxSkillLevel(),
            _ => growth.GetMaxTypeLevel(),
        };
        guage.Init(growth, star, kind, Level);
        guage.OnStart(exp, 0, level, last, 0, Guage.AniSpeed.Slow);
    }

    /// <summary>Lets exp run in, or out again.</summary>
    public void Add(int exp)
    {
        if (exp != 0)
            guage.AddExp(exp);
    }
}
