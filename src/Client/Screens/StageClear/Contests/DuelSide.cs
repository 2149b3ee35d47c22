using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// One of the two players in the result of a duel, with the leader of their deck, their score and their rating.
/// </summary>
sealed class DuelSide : Widget
{
    const float FigureX = 640;
    const float FigureWidth = 740;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float PlateWidth = 520;
    const float LightRadius = 900;
    const double RatingSeconds = 1;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Pivot = Pivot.Top,
    };
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Message,
        Color = Theme.TextColor,
        Pivot = Pivot.Left,
        MaxWidth = 300,
    };
    readonly Label level = SmallText("");
    readonly Label score;
    readonly Label ratingChange = Text("", Theme.FontSizes.Small);
    readonly VL2NumberScrollDirection rating = Text("", Theme.FontSizes.Title).Counting("{0:N0}");
    readonly Image tier = Sprite("", 84, 84);
    readonly Icon arrow = new("up", 30);
    readonly Spotlight light;
    int finalScore;
    int finalRating;

    /// <param name="side">-1 for the left side, or 1 for the right one, on which the figure is mirrored.</param>
    /// <param name="score">The label that shows the player's score.</param>
    public DuelSide(int side, SKColor color, Label score)
    {
        this.score = score;
        figure.FlipX = side > 0;
        light = new(LightRadius, color);
        var plate = new Shape(PlateWidth, 150, Theme.CardColor, 34) { Shadows = [Theme.Cards.Shadow] }.With(
            tier.At(-PlateWidth / 2 + 66, 0),
            name.At(-PlateWidth / 2 + 124, 32),
            level.WithPivot(Pivot.Right).At(PlateWidth / 2 - 28, 32),
            Row(10, rating, arrow, ratingChange).WithPivot(Pivot.Left).At(-PlateWidth / 2 + 124, -28)
        );
        this.With(
            light.At(side * FigureX, 0),
            figure.At(side * FigureX, 420),
            plate.At(side * (Screen.Width / 2 - Theme.Margin - PlateWidth / 2), -290)
        );
    }

    /// <summary>Shows that the player has lost, by taking most of the color from the figure and its light.</summary>
    public void ShowDefeat(ColorChanger changer, int set)
    {
        figure.Saturation = 0.3f;
        foreach (var widget in light.Object.FindAllInChildren<Shape>().Prepend<Widget>(figure))
            changer.AddWidget(set, widget);
        changer.Commit();
    }

    public void Show(
        string playerName,
        int playerLevel,
        CharacterData? leader,
        int totalScore,
        int previousRating,
        int currentRating,
        int grade
    )
    {
        if (leader != null)
            CharacterDataExtension.ApplyFullImage(figure, leader);
        name.Text = playerName;
        level.Text = LevelText.Format(playerLevel);
        finalScore = totalScore;
        finalRating = currentRating;
        score.Text = "";
        rating.SetValue(previousRating);
        rating.PlayTime = RatingSeconds;
        tier.SetPvpTierSprite(grade);

        int difference = currentRating - previousRating;
        string sign = difference >= 0 ? "+" : "";
        ratingChange.Text = $"({sign}{difference})";
        var color = difference < 0 ? Theme.TextColors.Red : Theme.Stars.GoodTextColor;
        ratingChange.Color = color;
        arrow.Object.Active = difference != 0;
        arrow.Name = difference > 0 ? "up" : "down";
        arrow.Color = color;
    }

    public void ShowScore() => score.Text = $"{finalScore:N0}";

    public void RollRating() => rating.Play(finalRating);

    public void ShowRating() => rating.SetValue(finalRating);
}
