using System.Globalization;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The card at a star's feet: at the left what becomes of her, at the right what her notes are worth then, and more
/// below.
/// </summary>
abstract class GrowthCard : Shape
{
    public const float CardWidth = 744;
    public const float CardHeight = 320;
    protected const float Side = 40;
    protected const float InnerWidth = CardWidth - 2 * Side;
    protected const float NumberSize = 76;

    /// <summary>What was, and what will be.</summary>
    protected static readonly SKColor OldValueColor = Theme.Stars.OldValueColor;
    protected static readonly SKColor NewValueColor = Theme.Stars.NewValueColor;

    protected GrowthCard(StarRoomSceneStarUpgradePage page)
        : base(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
    {
        Page = page;
        Shadows = [Theme.Popups.SheetShadow];
    }

    protected StarRoomSceneStarUpgradePage Page { get; }
    protected CharacterData Star => Page.Star;
    protected StarRoomSceneInitData SceneData => Page.SceneData;
    protected ICharacterReinforceMapper Growth => SceneData.Tables.CharacterManager;
    protected NotePreview Notes { get; } = new();

    protected void AddContents(string caption, Widget change, Widget below) =>
        this.With(
            Row(0, Column(0, SmallText(caption), change).AlignStart(), Notes)
                .Spread(InnerWidth)
                .Sized(InnerWidth, NotePreview.PreviewHeight)
                .AnchoredInParent(left: Side, top: 34),
            below.AnchoredInParent(left: Side, bottom: 32)
        );

    /// <summary>An arrow between two of a kind.</summary>
    protected static Row CreateChangeRow(Widget before, Widget after, params ReadOnlySpan<Component> additional) =>
        Row(16, before, new Icon("next", 44, Theme.Pink), after).With(additional);

    protected static Label CreateNumberLabel(SKColor color) => Text("", NumberSize, color);

    protected static List<int> GetInvenIds(IEnumerable<ReuseCharacterSlotData> helpers) =>
        [.. helpers.Select(static helper => helper.InvenId)];
}

/// <summary>What one of her notes will be worth, and how much that changes.</summary>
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
        var notes = star.CharacterBase!.Property;
        (icon.Name, icon.Color, name.Text) = (
            notes.GetIcon(),
            notes.GetColor(),
            StatMapperExtension.GetDisplayName(notes)
        );
        change.Text = (note - star.GetNote()).ToString("(▲##);(▼##);(-)", CultureInfo.InvariantCulture);
        value.AnimateTo(note);
    }
}
