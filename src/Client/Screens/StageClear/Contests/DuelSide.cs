using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// One of the two in a duel: her leader in the light of her side, her score, and below it her rating.
/// </summary>
sealed class DuelSide : Widget
{
    const float Aside = 640;
    const float FigureWidth = 740;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float PlateWidth = 520;
    const float LightReach = 900;
    const double RatingSeconds = 1;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Pivot = Pivot.Top,
    };
    readonly Label name = new()
    {
        Size = Theme.Text.Message,
        Color = Theme.Ink,
        Pivot = Pivot.Left,
        MaxWidth = 300,
    };
    readonly Label level = Small("");
    readonly Label score;
    readonly Label change = Text("", Theme.Text.Small);
    readonly VL2NumberScrollDirection rating = Text("", Theme.Text.Title).Counting("{0:N0}");
    readonly Image tier = Sprite("", 84, 84);
    readonly Icon arrow = new("up", 30);
    readonly Spotlight light;
    int finalScore;
    int newRating;

    /// <param name="side">-1 for the left one, who looks to the right.</param>
    /// <param name="score">Where her score stands.</param>
    public DuelSide(int side, SKColor color, Label score)
    {
        this.score = score;
        figure.MirroredSideways = side > 0;
        light = new(LightReach, color);
        var plate = new Shape(PlateWidth, 150, Theme.Card, 34) { Shadows = [Theme.Cards.Shadow] }.With(
            tier.At(-PlateWidth / 2 + 66, 0),
            name.At(-PlateWidth / 2 + 124, 32),
            level.Standing(Pivot.Right).At(PlateWidth / 2 - 28, 32),
            Row(10, rating, arrow, change).Standing(Pivot.Left).At(-PlateWidth / 2 + 124, -28)
        );
        this.With(
            light.At(side * Aside, 0),
            figure.At(side * Aside, 420),
            plate.At(side * (960 - 48 - PlateWidth / 2), -290)
        );
    }

    /// <summary>She has lost: her light and she herself lose their colours.</summary>
    public void Pale(ColorChanger changer, int set)
    {
        figure.Saturation = 0.3f;
        foreach (var widget in light.Object.AllBelow<Shape>().Prepend<Widget>(figure))
            changer.AddWidget(set, widget);
        changer.Commit();
    }

    public void Show(
        string player,
        int playerLevel,
        CharacterData? leader,
        int totalScore,
        int before,
        int now,
        int grade
    )
    {
        if (leader != null)
            CharacterDataExtension.ApplyFullImage(figure, leader);
        (name.Text, level.Text, finalScore, newRating) = (player, LevelText.Of(playerLevel), totalScore, now);
        score.Text = "";
        rating.SetValue(before);
        rating.PlayTime = RatingSeconds;
        tier.SetPvpTierSprite(grade);
        change.Text = $"({(now >= before ? "+" : "")}{now - before})";
        arrow.Object.Active = now != before;
        (arrow.Name, arrow.Color) = now > before ? ("up", Theme.Stars.GoodInk) : ("down", Theme.Bad);
        change.Color = now < before ? Theme.Bad : Theme.Stars.GoodInk;
    }

    public void ShowScore() => score.Text = $"{finalScore:N0}";

    public void RollRating() => rating.Play(newRating);

    public void ShowRating() => rating.SetValue(newRating);
}
