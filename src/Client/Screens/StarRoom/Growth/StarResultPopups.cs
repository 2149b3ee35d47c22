using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the level of a star after practice, and her progress towards the next one.</summary>
public sealed class StarTrainingResultPopup : StarGrowthResultPopup
{
    const float BarWidth = 620;
    const float FillSeconds = 1;

    readonly Label levelUp = CreateMainLabel();
    readonly Label remainExp = Text("", Theme.FontSizes.Tab, SKColors.White);
    readonly Bar currentExp = ProgressBar(BarWidth, 0, trackColor: Theme.White(0x38));

    public static StarTrainingResultPopup Create(CharacterData star, int noteDelta, Action? closed = null) =>
        Create<StarTrainingResultPopup>(star, noteDelta, closed);

    protected override Widget ResultWidget => levelUp;
    protected override Widget DetailsWidget => field ??= Column(Theme.ListGap, currentExp, remainExp);

    protected override void ShowResult(CharacterData star)
    {
        levelUp.ApplyLevelOrMax(star);
        int left = star.GetRemainExpToNextLevel();
        remainExp.Text = left > 0 ? "STR_EXP_TO_NEXT_LEVEL".UiLocalize($"{left:N0}") : "";
    }

    protected override void PlayAni(CharacterData star) =>
        WidgetTweenProgressBar.Begin(currentExp.Object, FillSeconds, star.GetExpRate());
}

/// <summary>Shows the new grade of a star.</summary>
public sealed class StarClassUpResultPopup : StarGrowthResultPopup
{
    readonly GradeStars grade = new(150);

    public static StarClassUpResultPopup Create(CharacterData star, int noteDelta, Action? closed = null) =>
        Create<StarClassUpResultPopup>(star, noteDelta, closed);

    protected override Widget ResultWidget => grade;

    protected override void ShowResult(CharacterData star) =>
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
}

/// <summary>Shows how many boosts or super boosts a star has received.</summary>
public sealed class StarStatUpResultPopup : StarGrowthResultPopup
{
    readonly Label boost = CreateMainLabel();

    public static StarStatUpResultPopup Create(CharacterData star, int noteDelta, Action? closed = null) =>
        Create<StarStatUpResultPopup>(star, noteDelta, closed);

    protected override Widget ResultWidget => boost;

    protected override void ShowResult(CharacterData star) =>
        boost.Text =
            star.UserCharacter.SuperStatUpLevel > 0
                ? $"S{star.UserCharacter.SuperStatUpLevel}"
                : $"+{star.UserCharacter.StatUpLevel}";
}
