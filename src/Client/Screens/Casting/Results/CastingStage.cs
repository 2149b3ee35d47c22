using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Presents a new star or teacher: a large figure with name and grade, on a background in the color of the element or
/// subject.
/// </summary>
public sealed class CastingStage : Widget
{
    const float RingCenterX = 1322;
    const float RingCenterY = 468;
    const float FigureWidth = 880;
    const float FigureTop = 24;
    const float TeacherWidth = 560;
    const float TeacherTop = 60;
    const float ContentLeft = 120;
    const float ChipsTop = 290;
    const float NameTop = 366;
    const float NameSize = 150;
    const float NameShadowOffset = 10;
    const float NameWidth = 780;
    const float GradeTop = 548;
    const float GradeSize = 108;
    const float RingScale = 1.26f;
    const float RingRadius = 372 * RingScale;
    const float LargeStarSize = 60;
    const float SmallStarSize = 36;
    const float ChipScale = 1.3f;
    const int MaxGrade = 6;
    const int MinSparklingGrade = 4;
    const int RingStarCount = 12;

    static readonly SKPath starRing = CreateStarRing();

    readonly ElementBackdrop backdrop = new(RingCenterX, RingCenterY, RingScale);
    readonly Sparkles sparkles = new() { IsTouchable = false };
    readonly Image figure = new() { Pivot = Pivot.Top, Halo = new(14, 30, Theme.Night.WithAlpha(0x55)) };
    readonly StarElementComponent element = new(isWhite: true);
    readonly SubjectChip subject = new();
    readonly IconLabel newChip = CountBadge("CARD_NEW".UiLocalize());
    readonly Label name = new()
    {
        Size = NameSize,
        Italic = true,
        Color = SKColors.White,
        Align = TextAlign.Left,
        Width = NameWidth,
        Height = NameSize * 1.15f,
    };
    readonly GradeStars[] gradeStars =
    [
        .. Enumerable.Range(0, MaxGrade).Select(static _ => new GradeStars(GradeSize, 1)),
    ];
    readonly ClassLetter letter = new(GradeSize * 1.4f);
    readonly Widget textContainer = new();
    readonly Widget figureContainer = new();

    /// <summary>Grade of the star, shown as that many small stars. 0 for a teacher, who has a letter instead.</summary>
    int grade;

    public CastingStage() =>
        this.With(
            backdrop,
            new Widget().AtTopLeft(RingCenterX, RingCenterY).With(new Shape { Path = starRing }),
            sparkles,
            figureContainer.With(figure),
            textContainer.With(
                Enlarge(Row(Theme.ListGap, element, subject, newChip)).AtTopLeft(ContentLeft, ChipsTop),
                name.AtTopLeft(ContentLeft, NameTop)
            ),
            new Widget().AtTopLeft(ContentLeft, GradeTop).With(gradeStars).With(letter)
        );

    /// <summary>
    /// Shows the figure of a star. Her name and grade stay hidden until a clip of
    /// <see cref="CreateArrivalClip(string, double, bool)"/> plays.
    /// </summary>
    public void Show(CharacterData star, bool isNew)
    {
        var color = star.GetElement().GetColor();
        grade = star.UserCharacter.Grade;
        foreach (var (i, gradeStar) in gradeStars.Index())
        {
            gradeStar.Set(1, star.UserCharacter.IsAwaken);
            gradeStar.At(GradeSize * (0.5f + i * (1 - Theme.Stars.GradeOverlap / Icons.Size)), -GradeSize / 2);
        }
        letter.Show(ClassType.MaxClassType); // Clears the letter, which only teachers have.
        element.UpdateUI(star);
        name.ApplyName(star);
        ApplyStyle(color, FigureWidth, FigureTop, isNew, isTeacher: false);
        CharacterDataExtension.ApplyFullImage(figure, star);
    }

    /// <summary>
    /// Shows the figure of a teacher. Their name and grade stay hidden until a clip of
    /// <see cref="CreateArrivalClip(string, double, bool)"/> plays.
    /// </summary>
    public void Show(StaffBase teacher)
    {
        grade = 0;
        letter.Show(ClassLetter.GetClass(teacher.Grade));
        letter.At(GradeSize * 0.7f, -GradeSize / 2);
        name.Text = teacher.Name;
        subject.Show(teacher);
        ApplyStyle(teacher.Type.GetColor(), TeacherWidth, TeacherTop, isNew: false, isTeacher: true);
        figure.ApplyFullImage(teacher);
        if (teacher.Grade >= MinSparklingGrade)
            sparkles.Object.Active = true;
    }

    /// <summary>Creates a clip in which the figure appears alone, without name and grade.</summary>
    public Clip CreateOpenClip(string clip, double length) =>
        new Clip(clip, length)
            .Slide(figureContainer, new(160, 0), default)
            .Fade(figureContainer, 0, 1, Ease.OutQuad, (0, length / 2))
            .Fade(textContainer, 0, 0)
            .Animate(SetGradeAlpha, 0, 0);

    /// <summary>Creates a clip in which the name slides in and the grade appears, one star after another.</summary>
    /// <param name="isFigureVisible">
    /// Whether the figure is visible already. Otherwise it appears in the same clip.
    /// </param>
    public Clip CreateArrivalClip(string clip, double length, bool isFigureVisible) =>
        CreateArrivalClip(new(clip, length, Repeat.Hold), 0, length, isFigureVisible);

    /// <summary>Adds the arrival of name and grade to a longer clip.</summary>
    /// <param name="from">Start of the arrival within the clip, in seconds.</param>
    /// <param name="to">End of the arrival within the clip, in seconds.</param>
    /// <param name="isFigureVisible">
    /// Whether the figure is visible already. Otherwise it appears at the same time.
    /// </param>
    public Clip CreateArrivalClip(Clip clip, double from, double to, bool isFigureVisible)
    {
        const double delay = 0.2;
        const double stampSeconds = 0.2;
        clip.Slide(textContainer, new(-360, 0), default, Ease.OutCubic, (from, from + 0.35))
            .Fade(textContainer, 0, 1, Ease.OutQuad, (from, from + 0.2));
        if (!isFigureVisible)
            clip.Slide(figureContainer, new(160, 0), default, Ease.OutCubic, (from, from + 0.4))
                .Fade(figureContainer, 0, 1, Ease.OutQuad, (from, from + 0.2));
        Widget[] stamps = grade == 0 ? [letter] : gradeStars[..Math.Min(grade, MaxGrade)];
        double step = (to - from - delay - stampSeconds) / stamps.Length;
        foreach (var (i, stamp) in stamps.Index())
        {
            double start = from + delay + i * step;
            clip.Fade(stamp, 0, 1, during: (start, start + stampSeconds / 2))
                .Scale(stamp, 2.6f, 1, Ease.InCubic, (start, start + stampSeconds));
        }
        return clip;
    }

    void ApplyStyle(SKColor color, float width, float top, bool isNew, bool isTeacher)
    {
        bool isWarm = color.Red > color.Blue;
        backdrop.Show(color, isWarm ? Theme.Pink : null);
        name.Shadow = (Blend.Lerp(color, SKColors.Black, 0.4f), 0, NameShadowOffset, 0);
        element.Object.Active = !isTeacher;
        subject.Object.Active = isTeacher;
        newChip.Object.Active = isNew;
        sparkles.Object.Active = grade >= MinSparklingGrade;
        figure.SetSize(width, width * StarPortrait.HeightToWidth);
        figure.At(RingCenterX - Screen.Width / 2f, Screen.Height / 2f - top);
        textContainer.Alpha = 0;
        SetGradeAlpha(0);
    }

    static Row Enlarge(Row chips)
    {
        chips.Pivot = Pivot.TopLeft;
        chips.Object.Scale = new(ChipScale);
        return chips;
    }

    /// <summary>Creates the ring of stars around the figure. Every third star is large.</summary>
    static SKPath CreateStarRing()
    {
        var star = Icons.Find("star")!;
        using var all = new SKPathBuilder();
        for (int i = 0; i < RingStarCount; i++)
        {
            float size = (i % 3 == 0 ? LargeStarSize : SmallStarSize) / Icons.Size;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / RingStarCount);
            all.AddPath(
                star,
                SKMatrix.CreateScaleTranslation(
                    size,
                    size,
                    sin * RingRadius - size * Icons.Size / 2,
                    -cos * RingRadius - size * Icons.Size / 2
                )
            );
        }
        return all.Detach();
    }

    void SetGradeAlpha(float alpha)
    {
        letter.Alpha = alpha;
        foreach (var gradeStar in gradeStars)
            gradeStar.Alpha = alpha;
    }
}
