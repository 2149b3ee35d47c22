using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Somebody to scout: a star with her pieces, or whoever comes for tickets, which stands on gold.</summary>
public sealed class StarScoutSlot : SceneHostReuseSlot<ScoutRow, StarScoutSlot>
{
    public const float CardWidth = 342;
    public const float CardHeight = 472;

    const float Face = 176;
    const float FaceTop = 30;
    const float PieceMark = 48;
    const float Inner = CardWidth - 2 * Theme.Cards.Padding;
    const float TicketSize = 130;
    const float Edge = 10;

    readonly Shape frame = new(CardWidth, CardHeight, SKColors.White, Theme.Cards.Radius)
    {
        Shadows = [Theme.Cards.Shadow],
    };
    readonly StarFace face = new(Face, Theme.Cards.Radius);
    readonly Shape ticket = new Shape(Face, Face, Theme.Castings.Super, Theme.Cards.Radius).Lit();
    readonly Image ticketIcon = new() { Width = TicketSize, Height = TicketSize };
    readonly GradeRange grades = new(26);
    readonly ElementCorner corner = new();
    readonly Icon notes = new("", Theme.Stars.NoteIcon);
    readonly Label name = Text("", Theme.Text.Message);
    readonly Label pointLabel = Text("", Theme.Text.Small, Theme.SoftInk);
    readonly Bar points = Progress(Inner, 0);
    readonly BuyButton scoutButton = new(Inner, Theme.Buttons.Height, "CASTING_SCOUT".UiLocalize());

    public StarScoutSlot(Action<IScoutData> scout, Action<IScoutData> tellMore)
    {
        name.MaxWidth = Inner - Theme.Stars.NoteIcon - Theme.ListGap;
        var picture = new Widget()
            .Sized(Face, Face)
            .With(
                face.With(
                    corner.At((Theme.Stars.CornerSize - Face) / 2, (Face - Theme.Stars.CornerSize) / 2),
                    Dot("piece", Theme.Cool, PieceMark)
                        .Ringed(new(Theme.Marks.BadgeRing, SKColors.White))
                        .At(Face / 2 - 6, Face / 2 - 6)
                ),
                ticket.With(ticketIcon)
            );
        picture.Then(() => Tell(tellMore));
        scoutButton.Then(() => Tell(scout));
        Object
            .Add<Widget>()
            .Sized(CardWidth, CardHeight)
            .With(
                frame,
                new Shape(CardWidth - 2 * Edge, CardHeight - 2 * Edge, SKColors.White, Theme.Cards.Radius - Edge),
                picture.At(0, (CardHeight - Face) / 2 - FaceTop),
                Column(
                        Theme.ListGap,
                        Row(Theme.ListGap, name, notes),
                        Row(0, grades, pointLabel).Spread(Inner).Sized(Inner, 36),
                        points,
                        scoutButton
                    )
                    .Inside(left: Theme.Cards.Padding, bottom: Theme.Cards.Padding)
            );
    }

    public override void OnSetData(ScoutRow? data)
    {
        if (data?.Entry.Data is not { } scout)
            return;
        var star = (scout as CharacterPieceScoutData)?.CharacterBase;
        var entry = (scout as TicketPieceScoutData)?.GachaUI;
        face.Object.Active = notes.Object.Active = star != null;
        ticket.Object.Active = entry != null;
        frame.Fill = entry != null ? Theme.Stars.Gold : SKColors.White;
        if (star != null)
        {
            face.Show(star);
            face.Grade.Object.Active = false;
            corner.Show(star.Element);
            (notes.Name, notes.Color) = (star.Property.Icon(), star.Property.Color());
            name.ApplyName(star);
            grades.Show(star.DefaultGrade, star.DefaultGrade);
        }
        else if (entry != null)
        {
            ticketIcon.ApplySprite($"Atlases/{entry.TicketAtlasName}", entry.TicketSpriteName);
            name.Text = entry.Name.UiLocalize();
            grades.Show(entry);
        }
        pointLabel.Text = $"{scout.PieceCount}/{scout.ScoutPieceCost}";
        points.ApplyAmount(scout.PieceCount, scout.ScoutPieceCost);
        scoutButton.Payment.Show(new(RewardType.RT_GOLD, 0, scout.ScoutGoldCost));
        scoutButton.SetEnabled(scout.PieceCount >= scout.ScoutPieceCost);
        scoutButton.Payment.Object.Active = scoutButton.EnabledFlag;
    }

    void Tell(Action<IScoutData> action)
    {
        if (GetData()?.Entry.Data is { } scout)
            action(scout);
    }
}
