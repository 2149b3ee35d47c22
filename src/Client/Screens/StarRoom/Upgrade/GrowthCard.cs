using System.Globalization;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the cards that preview an improvement. They show the property that changes on the left, the new note
/// value on the right, and further information below.
/// </summary>
abstract class GrowthCard : Shape
{
    public const float CardWidth = 744;
    public const float CardHeight = 320;
    protected const float Side = 40;
    protected const float InnerWidth = CardWidth - 2 * Side;
    protected const float NumberSize = 76;

    /// <summary>Text color of the current value.</summary>
    protected static readonly SKColor OldValueColor = Theme.Stars.OldValueColor;

    /// <summary>Text color of the new value.</summary>
    protected static readonly SKColor NewValueColor = Theme.Stars.NewValueColor;

    protected GrowthCard(StarRoomSceneStarUpgradePage page)
        : base(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
    {
        Page = page;
        Shadows = [Theme.Cards.Shadow];
    }

    protected StarRoomSceneStarUpgradePage Page { get; }
    protected CharacterData Star => Page.Star;
    protected StarRoomSceneInitData SceneData => Page.SceneData;
    protected ICharacterReinforceMapper Growth => SceneData.Tables.CharacterManager;
    protected NotePreview Notes { get; } = new();

    /// <summary>Adds the contents of the card.</summary>
    /// <param name="caption">Name of the property that changes.</param>
    /// <param name="change">Widget with the current and the new value.</param>
    protected void AddContents(string caption, Widget change, Widget below) =>
        this.With(
            Row(0, Column(0, SmallText(caption), change).AlignStart(), Notes)
                .Spread(InnerWidth)
                .Sized(InnerWidth, NotePreview.PreviewHeight)
                .AnchoredInParent(left: Side, top: 34),
            below.AnchoredInParent(left: Side, bottom: 32)
        );

    /// <summary>Creates a row with the current value, an arrow and the new value.</summary>
    protected static Row CreateChangeRow(Widget before, Widget after, params ReadOnlySpan<Component> additional) =>
        Row(16, before, new Icon("next", 44, Theme.Pink), after).With(additional);

    protected static Label CreateNumberLabel(SKColor color) => Text("", NumberSize, color);

    protected static List<int> GetInvenIds(IEnumerable<ReuseCharacterSlotData> helpers) =>
        [.. helpers.Select(static helper => helper.InvenId)];
}

/// <summary>Shows the note value that a star will have, and the difference to her current one.</summary>
sealed class NotePreview : Row
{
    public const float PreviewWidth = 300;
    public const float PreviewHeight = 112;

    readonly Icon icon = new("", 48);
    readonly Label name = SmallText("");
    readonly Label change = Text("", Theme.FontSizes.Small, Theme.Stars.GoodTextColor);
    readonly CountingLabel value = new() { Size = 42, Color = Theme.TextColor };

    public NotePreview()
    {
        Gap = 16;
        MainAlign = Align.Start;
        this.Sized(PreviewWidth, PreviewHeight)
            .Padded(24, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, 32))
            .With(icon, Column(0, Row(8, name, change), value).AlignStart());
    }

    public void Show(CharacterData star, int note)
    {
        var property = star.CharacterBase!.Property;
        icon.Name = property.GetIcon();
        icon.Color = property.GetColor();
        name.Text = StatMapperExtension.GetDisplayName(property);
        change.Text = (note - star.GetNote()).ToString("(▲##);(▼##);(-)", CultureInfo.InvariantCulture);
        value.AnimateTo(note);
    }
}
