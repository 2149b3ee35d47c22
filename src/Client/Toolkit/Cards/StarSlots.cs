/*
 * Puts stars and scout entries into list slots as small tiles. Build puts the widgets together and
 * passes clicks to OnClick, and OnSetData fills them from the slot's data. A scout slot holds both
 * a face and a ticket and shows the one that fits its entry; UpdateSlotProperty refreshes only the
 * count, the selection and the new mark, without loading pictures again.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>A star as one of several things, such as rewards.</summary>
public class CharacterSlot : SceneHostDynamicSlot<CharacterData, CharacterSlot>
{
    readonly StarFace face = new();

    public override void OnSetData(CharacterData star)
    {
        // Undoes an earlier ShowOnlyThumbnail, which therefore has to be called after the data is
        // set.
        face.Grade.Object.Active = true;
        face.Show(star);
    }

    public void ShowOnlyThumbnail() => face.Grade.Object.Active = false;

    protected override void Build()
    {
        face.Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.With(face);
    }
}

/// <summary>An entry of the scout list as a small tile: a ticket, or a star of whom there are only pieces.</summary>
public class ScoutSlot : SceneHostDynamicSlot<ScoutData, ScoutSlot>
{
    const float Size = Theme.Marks.Gift;
    const float Piece = Theme.Marks.PieceMark;
    const float Corner = 32;

    readonly StarFace face = new();
    readonly Shape ticket = new(Size, Size, Theme.Castings.Super, Theme.Marks.GiftRadius);
    /// <summary>
    /// Larger than the tile by one ring width on each side, so only a rim shows around it. The
    /// radius grows by the same width to keep the rim even at the corners.
    /// </summary>
    readonly Shape selectMark = new(
        Size + 2 * Theme.Cards.Ring,
        Size + 2 * Theme.Cards.Ring,
        Theme.Pink,
        Theme.Marks.GiftRadius + Theme.Cards.Ring
    );
    readonly Image icon = new() { Width = Theme.Marks.GiftIcon, Height = Theme.Marks.GiftIcon };
    readonly ElementCorner corner = new(Corner);
    readonly Icon notes = new("", Theme.Text.Chip);
    readonly Label costLabel = Text("", Theme.Text.Chip);
    readonly Widget newMark = Badge();

    public override void OnSetData(ScoutData data)
    {
        // At most one of the two is set. An entry of another kind, or one without data, gives null
        // for both and shows neither face nor ticket.
        var (star, entry) = (
            (data.Data as CharacterPieceScoutData)?.CharacterBase,
            (data.Data as TicketPieceScoutData)?.GachaUI
        );
        face.Object.Active = star != null;
        ticket.Object.Active = entry != null;
        if (star != null)
        {
            face.Show(star);
            corner.Show(star.Element);
            (notes.Name, notes.Color) = (star.Property.Icon(), star.Property.Color());
        }
        if (entry != null)
            icon.ApplySprite($"Atlases/{entry.TicketAtlasName}", entry.TicketSpriteName);
        UpdateSlotProperty(data);
    }

    /// <summary>
    /// What changes while it shows. Of somebody who is only shown there is nothing to count, and no line below her.
    /// </summary>
    public void UpdateSlotProperty(ScoutData data)
    {
        costLabel.Object.Active = data.Data?.GachaBase != null;
        // Needs the line above first: the notes stand beside the cost, and a ticket has none.
        notes.Object.Active = costLabel.Object.Active && data.Data is CharacterPieceScoutData;
        costLabel.ApplyAmount(
            data.Data?.PieceCount ?? 0,
            data.MaximumPieceCountDisplayValue,
            data.Data?.ScoutPieceCost ?? 0
        );
        selectMark.Object.Active = data.Selected;
        newMark.Object.Active = data.IsNew;
    }

    protected override void Build()
    {
        face.Object.Add<Trigger>().Clicked.Add(OnClick);
        ticket.Object.Add<Trigger>().Clicked.Add(OnClick);
        // Flush with the upper right corner, then pushed out by the ring: with a tile of 100, a
        // piece of 30 and a ring of 3, the centre is at 35 + 3 = 38. As a child of the face, it
        // disappears with it when a ticket is shown.
        face.With(
            Dot("piece", Theme.Cool, Piece)
                .Ringed(new(Theme.Marks.BadgeRing, SkiaSharp.SKColors.White))
                .At((Size - Piece) / 2 + Theme.Marks.BadgeRing, (Size - Piece) / 2 + Theme.Marks.BadgeRing)
        );
        face.With(corner.At((Corner - Size) / 2, (Size - Corner) / 2));
        // Only the face and the ticket listen for clicks, so what lies around or over them must
        // not catch any.
        selectMark.Touchable = costLabel.Touchable = newMark.Touchable = false;
        Object.With(
            selectMark,
            face,
            ticket.With(icon),
            newMark.At(-Size / 2, Size / 2),
            Row(4, notes, costLabel).At(0, -Size / 2 - Theme.Text.Chip)
        );
    }
}
