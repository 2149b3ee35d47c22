using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Small tile of a star, for places that also show other things, such as rewards.</summary>
public class CharacterSlot : SceneHostDynamicSlot<CharacterData, CharacterSlot>
{
    readonly StarFaceTile face = new();

    public override void OnSetData(CharacterData star)
    {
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

/// <summary>Small tile of an entry in the scout list: a ticket, or a star whose pieces the player collects.</summary>
public class ScoutSlot : SceneHostDynamicSlot<ScoutData, ScoutSlot>
{
    const float Size = Theme.BadgeStyles.RewardSize;
    const float PieceIconSize = Theme.BadgeStyles.PieceIconSize;
    const float CornerSize = 32;

    readonly StarFaceTile face;
    readonly Shape ticket = new(Size, Size, Theme.Castings.Super, Theme.BadgeStyles.RewardRadius);
    readonly Shape selectionFrame = new(
        Size + 2 * Theme.Cards.OutlineWidth,
        Size + 2 * Theme.Cards.OutlineWidth,
        Theme.Pink,
        Theme.BadgeStyles.RewardRadius + Theme.Cards.OutlineWidth
    );
    readonly Image icon = new() { Width = Theme.BadgeStyles.RewardIconSize, Height = Theme.BadgeStyles.RewardIconSize };
    readonly ElementCorner corner = new(CornerSize, Theme.BadgeStyles.RewardRadius);
    readonly Icon notes = new("", Theme.FontSizes.Chip);
    readonly Label costLabel = Text("", Theme.FontSizes.Chip);
    readonly Widget newMark = Badge();

    /// <param name="captionHeight">Height of the lower part of the tile that stays free for a caption.</param>
    public ScoutSlot(float captionHeight = 0)
    {
        face = new(captionHeight: captionHeight);
        face.Grade.Object.Active = false; // Pieces have no grade.
    }

    public override void OnSetData(ScoutData data)
    {
        var star = (data.Data as CharacterPieceScoutData)?.CharacterBase;
        var ticketUI = (data.Data as TicketPieceScoutData)?.GachaUI;
        face.Object.Active = star != null;
        ticket.Object.Active = ticketUI != null;
        if (star != null)
        {
            face.Show(star);
            corner.Show(star.Element);
            notes.Name = star.Property.GetIcon();
            notes.Color = star.Property.GetColor();
        }
        if (ticketUI != null)
            icon.ApplySprite($"Atlases/{ticketUI.TicketAtlasName}", ticketUI.TicketSpriteName);
        UpdateSlotProperty(data);
    }

    /// <summary>
    /// Updates the number of pieces, the selection and the mark for new entries. The number is hidden for entries that
    /// can't be scouted, such as rewards.
    /// </summary>
    public void UpdateSlotProperty(ScoutData data)
    {
        costLabel.Object.Active = data.Data?.GachaBase != null;
        notes.Object.Active = costLabel.Object.Active && data.Data is CharacterPieceScoutData;
        costLabel.ApplyAmount(
            data.Data?.PieceCount ?? 0,
            data.MaximumPieceCountDisplayValue,
            data.Data?.ScoutPieceCost ?? 0
        );
        selectionFrame.Object.Active = data.Selected;
        newMark.Object.Active = data.IsNew;
    }

    protected override void Build()
    {
        face.Object.Add<Trigger>().Clicked.Add(OnClick);
        ticket.Object.Add<Trigger>().Clicked.Add(OnClick);
        const float pieceOffset = (Size - PieceIconSize) / 2 + Theme.BadgeStyles.BadgeBorderWidth;
        face.With(
            RoundIcon("piece", Theme.SecondaryGradient, PieceIconSize)
                .WithBorder(new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White))
                .At(pieceOffset, pieceOffset)
        );
        face.With(corner.At((CornerSize - Size) / 2, (Size - CornerSize) / 2));
        selectionFrame.IsTouchable = costLabel.IsTouchable = newMark.IsTouchable = false;
        Object.With(
            selectionFrame,
            face,
            ticket.With(icon),
            newMark.At(-Size / 2, Size / 2),
            Row(4, notes, costLabel).At(0, -Size / 2 - Theme.FontSizes.Chip)
        );
    }
}
