using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Where somebody new steps forward: in the light of her element, with her name and her grade, which is stamped on star
/// by star.
/// </summary>
public sealed class CastingStage : Widget
{
    const float StarX = 1322;
    const float StarY = 468;
    const float FigureWidth = 880;
    const float FigureTop = 24;
    const float TeacherWidth = 560;
    const float TeacherTop = 60;
    const float Left = 120;
    const float ChipsTop = 290;
    const float NameTop = 366;
    const float NameSize = 150;
    const float NameEdge = 10;
    const float NameWidth = 780;
    const float GradeTop = 548;
    const float GradeSize = 108;
    const float RingSize = 1.26f;
    const float RingRadius = 372 * RingSize;
    const float LargeStar = 60;
    const float SmallStar = 36;
    const float ChipScale = 1.3f;
    const int HighestGrade = 6;
    const int FirstSparklingGrade = 4;
    const int RingStars = 12;

    static readonly SKPath ring = StarsAround();

    readonly Limelight light = new(StarX, StarY, RingSize);
    readonly Sparkles sparkles = new() { Touchable = false };
    readonly Image figure = new() { Pivot = Pivot.Top, Halo = new(14, 30, Theme.Night.WithAlpha(0x55)) };
    readonly StarElementComponent element = new(isWhite: true);
    readonly SubjectChip subject = new();
    readonly Mark newMark = Count("CARD_NEW".UiLocalize());
    readonly Label name = new()
    {
        Size = NameSize,
        Italic = true,
        Color = SKColors.White,
        Align = TextAlign.Left,
        Width = NameWidth,
        Height = NameSize * 1.15f,
    };
    readonly Widget[] grades = [.. Enumerable.Range(0, HighestGrade).Select(static _ => new GradeMark(GradeSize, 1))];
    readonly GradeLetter letter = new(GradeSize * 1.4f);
    readonly Widget words = new();
    readonly Widget body = new();
    int grade;

    public CastingStage() =>
        this.With(
            light,
            new Widget().From(StarX, StarY).With(new Shape { Path = ring }),
            sparkles,
            body.With(figure),
            words.With(
                Large(Row(Theme.ListGap, element, subject, newMark)).From(Left, ChipsTop),
                name.From(Left, NameTop)
            ),
            new Widget().From(Left, GradeTop).With(grades).With(letter)
        );

    /// <summary>She stands in the light alone; the rest comes with <see cref="Arrive"/>.</summary>
    public void Show(CharacterData star, bool isNew)
    {
        var color = star.GetElement().Color();
        grade = star.UserCharacter.Grade;
        foreach (var (i, mark) in grades.Index())
        {
            ((GradeMark)mark).Set(1, star.UserCharacter.IsAwaken);
            mark.At(GradeSize * (0.5f + i * (1 - Theme.Stars.GradeOverlap / Icons.Size)), -GradeSize / 2);
        }
        letter.Show(ClassType.MaxClassType);
        element.UpdateUI(star);
        name.ApplyName(star);
        Dress(color, FigureWidth, FigureTop, isNew, isTeacher: false);
        CharacterDataExtension.ApplyFullImage(figure, star);
    }

    /// <summary>The same for a teacher: a letter is her grade.</summary>
    public void Show(StaffBase teacher)
    {
        grade = 0;
        letter.Show((ClassType)(teacher.Grade - 1));
        letter.At(GradeSize * 0.7f, -GradeSize / 2);
        name.Text = teacher.Name;
        subject.Show(teacher);
        Dress(teacher.Type.Color(), TeacherWidth, TeacherTop, isNew: false, isTeacher: true);
        figure.ApplyFullImage(teacher);
        if (teacher.Grade >= FirstSparklingGrade)
            sparkles.Object.Active = true;
    }

    /// <summary>She comes into the light.</summary>
    public Clip Open(string clip, double length) =>
        new Clip(clip, length)
            .Slide(body, new(160, 0), default)
            .Fade(body, 0, 1, Ease.OutQuad, (0, length / 2))
            .Fade(words, 0, 0)
            .Number(HideGrades, 0, 0);

    /// <summary>Her name slides in, and each star of her grade is stamped on.</summary>
    /// <param name="isThere">She stands in the light already.</param>
    public Clip Arrive(string clip, double length, bool isThere) =>
        Arrive(new(clip, length, Repeat.Hold), 0, length, isThere);

    /// <summary>The same as a part of a longer clip.</summary>
    public Clip Arrive(Clip clip, double from, double to, bool isThere)
    {
        const double first = 0.2;
        const double stamp = 0.2;
        clip.Slide(words, new(-360, 0), default, Ease.OutCubic, (from, from + 0.35))
            .Fade(words, 0, 1, Ease.OutQuad, (from, from + 0.2));
        if (!isThere)
            clip.Slide(body, new(160, 0), default, Ease.OutCubic, (from, from + 0.4))
                .Fade(body, 0, 1, Ease.OutQuad, (from, from + 0.2));
        Widget[] stamps = grade == 0 ? [letter] : grades[..Math.Min(grade, HighestGrade)];
        double step = (to - from - first - stamp) / stamps.Length;
        foreach (var (i, mark) in stamps.Index())
        {
            double at = from + first + i * step;
            clip.Fade(mark, 0, 1, null, (at, at + stamp / 2)).Scale(mark, 2.6f, 1, Ease.InCubic, (at, at + stamp));
        }
        return clip;
    }

    void Dress(SKColor color, float width, float top, bool isNew, bool isTeacher)
    {
        light.Show(color, color.Red > color.Blue ? Theme.Pink : null);
        name.Shadow = (Blend.Mix(color, SKColors.Black, 0.4f), 0, NameEdge, 0);
        element.Object.Active = !isTeacher;
        subject.Object.Active = isTeacher;
        newMark.Object.Active = isNew;
        sparkles.Object.Active = grade >= FirstSparklingGrade;
        figure.SetSize(width, width * 1278 / 568);
        figure.At(StarX - Screen.Width / 2f, Screen.Height / 2f - top);
        words.Alpha = 0;
        HideGrades(0);
    }

    static Row Large(Row chips)
    {
        chips.Pivot = Pivot.TopLeft;
        chips.Object.Scale = new(ChipScale);
        return chips;
    }

    /// <summary>Every third one is large.</summary>
    static SKPath StarsAround()
    {
        var star = Icons.Find("star")!;
        using var all = new SKPathBuilder();
        for (int i = 0; i < RingStars; i++)
        {
            float size = (i % 3 == 0 ? LargeStar : SmallStar) / Icons.Size;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / RingStars);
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

    void HideGrades(float alpha)
    {
        letter.Alpha = alpha;
        foreach (var mark in grades)
            mark.Alpha = alpha;
    }
}
