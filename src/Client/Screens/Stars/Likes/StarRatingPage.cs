using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Page that explains the grades of stars.</summary>
public sealed class StarRatingPage : Widget
{
    const float PageWidth = 1268;
    const float PageHeight = 716;
    const float GradeWidth = 250;
    const float RowGap = 22;
    const float LineHeight = 96;
    const int FirstGrade = 1;
    const int LastGrade = 5;

    public StarRatingPage()
    {
        SetSize(PageWidth, PageHeight);
        var lines = Column(RowGap).AlignStart();
        for (int grade = FirstGrade; grade <= LastGrade; grade++)
            lines.With(CreateLine(new GradeStars(38, grade), $"STAR_RATING_{grade}"));
        lines.With(CreateLine(new GradeStars(38, LastGrade + 1, awakened: true), "STAR_RATING_AWAKENED"));
        this.With(lines);
    }

    static Row CreateLine(GradeStars gradeStars, string key)
    {
        var text = Message(key.UiLocalize(), PageWidth - GradeWidth - 3 * Theme.Cards.BoxPadding);
        text.Align = TextAlign.Left;
        return Row(Theme.Cards.BoxPadding, new Widget().Sized(GradeWidth, LineHeight).With(gradeStars), text)
            .Padded(Theme.Cards.BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius));
    }
}
