using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the name, the level, the gold and the gems of an account that the player can select.</summary>
sealed class AccountCard : Column
{
    const float CardWidth = 384;
    const string NumberFormat = "#,###";

    readonly Label headingLabel = SmallText("");
    readonly Label nickName = Title("");
    readonly Label levelLabel = Text("", Theme.FontSizes.Input, Theme.SecondaryTextColor);
    readonly Column amountColumn = new() { Gap = 8 };
    readonly Shape background = new() { Radius = Theme.Cards.Radius };

    public AccountCard()
    {
        Width = CardWidth;
        Gap = Theme.ListGap;
        nickName.MaxWidth = CardWidth - 2 * Theme.Cards.Padding;
        this.Padded(0, Theme.Cards.Padding)
            .WithBackground(background)
            .With(headingLabel, nickName, levelLabel, amountColumn);
        IsSelected = false;
    }

    /// <summary>Heading that tells the player which account this is.</summary>
    public string Heading
    {
        get => headingLabel.Text;
        set => headingLabel.Text = value;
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

    /// <summary>Shows an account. Amounts of 0 are hidden.</summary>
    public void Show(string? name, int level, params ReadOnlySpan<(string Icon, SKColor Color, int Count)> amounts)
    {
        nickName.Text = name ?? "";
        levelLabel.Text = "ACCOUNT_LEVEL".UiLocalize(level.ToString(NumberFormat));
        amountColumn.Object.DestroyAllChildren();
        foreach (var (icon, color, count) in amounts)
        {
            var amount = PriceTag(icon, color, count.ToString(NumberFormat));
            // A hidden amount keeps its space, so that two cards next to each other are aligned.
            amount.Alpha = count == 0 ? 0 : 1;
            amountColumn.With(amount);
        }
    }

    public void Show(GameAsset asset) =>
        Show(asset.NickName, asset.Level, ("G", Theme.Gold, asset.Gold), ("gem", Theme.Gem, asset.PrismPoint));
}
