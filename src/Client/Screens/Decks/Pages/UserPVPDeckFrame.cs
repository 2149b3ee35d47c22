using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Read-only view of a player's deck in a duel, with facts about the player above it.</summary>
/// <param name="isLeft">Whether the player is on the left side. The name is always at the outer end.</param>
public sealed class UserPVPDeckFrame(bool isLeft = false) : UserDeckFrame
{
    const float TierSize = 96;
    const float HeaderHeight = 100;
    const float CardsHeight = 418;
    const float PowerSize = 46;

    /// <summary>Light red, because the power is on a blue background.</summary>
    static readonly SKColor strongerColor = Theme.Rgb(0xffa3b1);

    readonly Image userTierSprite = Sprite("", TierSize, TierSize);
    readonly Label userNameLabel = Text("", 34, SKColors.White);
    readonly Label userLevelLabel = Text("", Theme.FontSizes.Small, SKColors.White);
    readonly Label userEloLabel = Text("", Theme.FontSizes.Small, SKColors.White);
    readonly Label userScoreLabel = Text("", Theme.FontSizes.Small, SKColors.White);
    readonly Label userDeckPowerLabel = Text("", PowerSize, SKColors.White);
    readonly Column powerColumn = new();

    int power;

    public const float Width = 832;
    public const float Height = HeaderHeight + CardGap + CardsHeight;

    /// <summary>Shows facts about the player. A score or power of 0 is hidden.</summary>
    public void InitializePVPUser(
        string userName,
        int userLevel,
        int userTier,
        int userElo,
        int userScore,
        int userDeckPower
    )
    {
        userNameLabel.Text = userName;
        userLevelLabel.Text = LevelText.Format(userLevel);
        userTierSprite.SetPvpTierSprite(userTier);
        userEloLabel.Text = "DECK_RATING".UiLocalize($"{userElo:D2}");
        userScoreLabel.Text = "DECK_SCORE".UiLocalize($"{userScore:N0}");
        userScoreLabel.Object.Active = userScore > 0;
        power = userDeckPower;
        userDeckPowerLabel.Text = $"{power:N0}";
        // An inactive column would take no space, and the name would move away from the outer end.
        powerColumn.Alpha = power > 0 ? 1 : 0;
    }

    /// <summary>
    /// Colors the power of this deck: red if it is higher than the player's own, green if it is lower.
    /// </summary>
    public void CompareWith(int ownPower) =>
        userDeckPowerLabel.Color = power.CompareTo(ownPower) switch
        {
            > 0 => strongerColor,
            < 0 => Theme.SuccessColor,
            _ => SKColors.White,
        };

    protected override void Build()
    {
        userNameLabel.MaxWidth = 400;
        var facts = Column(2, userNameLabel, Row(Theme.ListGap, userLevelLabel, userEloLabel, userScoreLabel))
            .Aligned(isLeft ? Align.Start : Align.End);
        powerColumn
            .With(SmallText("DECK_POWER".UiLocalize(), Theme.White(0xd0)), userDeckPowerLabel)
            .Aligned(isLeft ? Align.End : Align.Start);
        var header = isLeft
            ? Row(0, Row(CardGap, userTierSprite, facts), powerColumn)
            : Row(0, powerColumn, Row(CardGap, facts, userTierSprite));
        Object.With(Column(CardGap, header.Spread(Width).Sized(Width, HeaderHeight), Row(CardGap, [.. Slots])));
    }
}
