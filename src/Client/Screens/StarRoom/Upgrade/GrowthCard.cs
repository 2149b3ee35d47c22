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
    protected const float Inner = CardWidth - 2 * Side;
    protected const float NumberSize = 76;

    /// <summary>What was, and what will be.</summary>
    protected static readonly SKColor Was = Theme.Stars.Was;
    protected static readonly SKColor Becomes = Theme.Stars.Becomes;

    protected GrowthCard(StarRoomSceneStarUpgradePage page)
        : base(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
    {
        Page = page;
        Shadows = [Theme.Popups.SheetShadow];
    }

    protected StarRoomSceneStarUpgradePage Page { get; }
    protected CharacterData Star => Page.Star;
    protected StarRoomSceneInitData Room => Page.Room;
    protected ICharacterReinforceMapper Growth => Room.Tables.CharacterManager;
    protected NotePreview Notes { get; } = new();

    protected void Furnish(string caption, Widget change, Widget below) =>
        this.With(
            Row(0, Column(0, Small(caption), change).AlignStart(), Notes)
                .Spread(Inner)
                .Sized(Inner, NotePreview.PreviewHeight)
                .Inside(left: Side, top: 34),
            below.Inside(left: Side, bottom: 32)
        );

    /// <summary>An arrow between two of a kind.</summary>
    protected static Row Change(Widget before, Widget after, params ReadOnlySpan<Component> more) =>
        Row(16, before, new Icon("next", 44, Theme.Pink), after).With(more);

    protected static Label Number(SKColor color) => Text("", NumberSize, color);

    protected static List<int> NumbersOf(IEnumerable<ReuseCharacterSlotData> helpers) =>
        [.. helpers.Select(static helper => helper.InvenId)];
}

/// <summary>What one of her notes will be worth, and how much that changes.</summary>
sealed class NotePreview : Row
{
    public const float PreviewWidth = 300;
    public const float PreviewHeight = 112;

    readonly Icon icon = new("", 48);
    readonly Label name = Small("");
    readonly Label change = Text("", Theme.Text.Small, Theme.Stars.GoodInk);
    readonly RunningNumber value = new() { Size = 42, Color = Theme.Ink };

    public NotePreview()
    {
        Gap = 16;
        Along = Align.Start;
        this.Sized(PreviewWidth, PreviewHeight)
            .Padded(24, 0)
            .On(new(0, 0, Theme.Box, 32))
            .With(icon, Column(0, Row(8, name, change), value).AlignStart());
    }

    public void Show(CharacterData star, int note)
    {
        var notes = star.CharacterBase!.Property;
        (icon.Name, icon.Color, name.Text) = (notes.Icon(), notes.Color(), StatMapperExtension.NameOf(notes));
        change.Text = (note - star.GetNote()).ToString("(▲##);(▼##);(-)", CultureInfo.InvariantCulture);
        value.RunTo(note);
    }
}
