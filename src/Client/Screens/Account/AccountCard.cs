using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// An account among those that the player can choose: whose it is, how far she has come, and what she owns.
/// </summary>
sealed class AccountCard : Column
{
    const float CardWidth = 384;
    const string NumberFormat = "#,###";

    readonly Label topText = SmallText("");
    readonly Label nickName = Title("");
    readonly Label levelLabel = Text("", Theme.FontSizes.Input, Theme.SecondaryTextColor);
    readonly Column amountColumn = new() { Gap = 8 };
    readonly Shape background = new() { Radius = Theme.Cards.Radius };

    public AccountCard()
    {
        (Width, Gap) = (CardWidth, Theme.ListGap);
        nickName.MaxWidth = CardWidth - 2 * Theme.Cards.Padding;
        this.Padded(0, Theme.Cards.Padding)
            .WithBackground(background)
            .With(topText, nickName, levelLabel, amountColumn);
        IsSelected = false;
    }

    /// <summary>What it is to the player: this one, or the other.</summary>
    public string Title
    {
        get => topText.Text;
        set => topText.Text = value;
    }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            background.ApplyStyle(value ? Theme.Lists.SelectedListRow : Theme.Lists.ListRow);
        }
    }

    /// <summary>The name is another player's text: it is shown as it stands.</summary>
    public void Show(string? name, int level, params ReadOnlySpan<(string Icon, SKColor Color, int Count)> amounts)
    {
        nickName.Text = name ?? "";
        levelLabel.Text = "ACCOUNT_LEVEL".UiLocalize(level.ToString(NumberFormat));
        amountColumn.Object.DestroyAllChildren();
        foreach (var (icon, color, count) in amounts)
        {
            var pill = Pill(icon, color, count.ToString(NumberFormat));
            pill.Alpha = count == 0 ? 0 : 1; // its place stays, so that two cards stand alike
            amountColumn.With(pill);
        }
    }

    public void Show(GameAsset asset) =>
        Show(asset.NickName, asset.Level, ("G", Theme.Gold, asset.Gold), ("gem", Theme.Gem, asset.PrismPoint));
}
