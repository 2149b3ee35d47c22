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
    const string Thousands = "#,###";

    readonly Label topText = Small("");
    readonly Label nickName = Title("");
    readonly Label level = Text("", Theme.Text.Input, Theme.SoftInk);
    readonly Column owned = new() { Gap = 8 };
    readonly Shape plate = new() { Radius = Theme.Cards.Radius };

    public AccountCard()
    {
        (Width, Gap) = (CardWidth, Theme.ListGap);
        nickName.MaxWidth = CardWidth - 2 * Theme.Cards.Padding;
        this.Padded(0, Theme.Cards.Padding).On(plate).With(topText, nickName, level, owned);
        IsChosen = false;
    }

    /// <summary>What it is to the player: this one, or the other.</summary>
    public string TopText
    {
        get => topText.Text;
        set => topText.Text = value;
    }

    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            plate.Wear(value ? Theme.Lists.SelectedLine : Theme.Lists.Line);
        }
    }

    /// <summary>The name is another player's text: it is shown as it stands.</summary>
    public void Show(string? name, int newLevel, params ReadOnlySpan<(string Icon, SKColor Color, int Count)> owns)
    {
        nickName.Text = name ?? "";
        level.Text = "ACCOUNT_LEVEL".UiLocalize(newLevel.ToString(Thousands));
        owned.Object.DestroyAllChildren();
        foreach (var (icon, color, count) in owns)
        {
            var pill = Pill(icon, color, count.ToString(Thousands));
            pill.Alpha = count == 0 ? 0 : 1; // its place stays, so that two cards stand alike
            owned.With(pill);
        }
    }

    public void Show(GameAsset asset) =>
        Show(asset.NickName, asset.Level, ("G", Theme.Gold, asset.Gold), ("gem", Theme.Gem, asset.PrismPoint));
}
