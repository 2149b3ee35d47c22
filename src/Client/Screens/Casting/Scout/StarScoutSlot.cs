using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Card for a scout. It shows a star and how many of her pieces the player has, or a ticket on a golden frame.
/// </summary>
public sealed class StarScoutSlot : SceneHostReuseSlot<ScoutRow, StarScoutSlot>
{
    public const float CardWidth = 342;
    public const float CardHeight = 440;

    const float FaceSize = 160;
    const float FaceTop = 26;
    const float PieceIconSize = 48;
    const float InnerWidth = CardWidth - 2 * Theme.Cards.Padding;
    const float TicketSize = 118;
    const float FrameWidth = 10;

    readonly Shape frame = new(CardWidth, CardHeight, SKColors.White, Theme.Cards.Radius)
    {
        Shadows = [Theme.Cards.Shadow],
    };
    readonly StarFaceTile face = new(FaceSize, Theme.Cards.Radius);
    readonly Shape ticket = new Shape(FaceSize, FaceSize, Theme.Castings.Super, Theme.Cards.Radius).WithGlow();
    readonly Image ticketIcon = new() { Width = TicketSize, Height = TicketSize };
    readonly GradeRange grades = new(26);
    readonly ElementCorner elementCorner = new();
    readonly Icon noteIcon = new("", Theme.Stars.NoteIconSize);
    readonly Label name = Text("", Theme.FontSizes.Message);
    readonly Label pointLabel = Text("", Theme.FontSizes.Small, Theme.SecondaryTextColor);
    readonly Bar points = ProgressBar(InnerWidth, 0);
    readonly BuyButton scoutButton = new(InnerWidth, Theme.Buttons.Height, "CASTING_SCOUT".UiLocalize());

    public StarScoutSlot(Action<IScoutData> scout, Action<IScoutData> showDetails)
    {
        name.MaxWidth = InnerWidth - Theme.Stars.NoteIconSize - Theme.ListGap;
        var image = new Widget()
            .Sized(FaceSize, FaceSize)
            .With(
                face.With(
                    elementCorner.At((Theme.Stars.CornerSize - FaceSize) / 2, (FaceSize - Theme.Stars.CornerSize) / 2),
                    RoundIcon("piece", Theme.SecondaryGradient, PieceIconSize)
                        .WithBorder(new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White))
                        .At(FaceSize / 2 - 6, FaceSize / 2 - 6)
                ),
                ticket.With(ticketIcon)
            );
        image.OnClick(() => InvokeWithScout(showDetails));
        scoutButton.OnClick(() => InvokeWithScout(scout));
        Object
            .Add<Widget>()
            .Sized(CardWidth, CardHeight)
            .With(
                frame,
                new Shape(
                    CardWidth - 2 * FrameWidth,
                    CardHeight - 2 * FrameWidth,
                    SKColors.White,
                    Theme.Cards.Radius - FrameWidth
                ),
                image.At(0, (CardHeight - FaceSize) / 2 - FaceTop),
                Column(
                        10,
                        Row(Theme.ListGap, name, noteIcon),
                        Row(0, grades, pointLabel).Spread(InnerWidth).Sized(InnerWidth, 36),
                        points,
                        scoutButton
                    )
                    .AnchoredInParent(left: Theme.Cards.Padding, bottom: Theme.Cards.Padding)
            );
    }

    public override void OnSetData(ScoutRow? data)
    {
        if (data?.Entry.Data is not { } scout)
            return;
        var star = (scout as CharacterPieceScoutData)?.CharacterBase;
        var entry = (scout as TicketPieceScoutData)?.GachaUI;
        face.Object.Active = noteIcon.Object.Active = star != null;
        ticket.Object.Active = entry != null;
        frame.Fill = entry != null ? Theme.Stars.GoldFrame : SKColors.White;
        if (star != null)
        {
            face.Show(star);
            face.Grade.Object.Active = false;
            elementCorner.Show(star.Element);
            noteIcon.Name = star.Property.GetIcon();
            noteIcon.Color = star.Property.GetColor();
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

    void InvokeWithScout(Action<IScoutData> action)
    {
        if (GetData()?.Entry.Data is { } scout)
            action(scout);
    }
}
