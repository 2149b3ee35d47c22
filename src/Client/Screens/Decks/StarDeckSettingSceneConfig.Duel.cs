using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Layout for duels, with the opponent's deck beside the player's own.
partial class StarDeckSettingSceneConfig
{
    const float DuelTop = 288;
    const float DuelCardsTop = 404;
    const float DuelToolsTop = 852;
    const float DuelToolWidth = 432;
    const float PillsTop = 956;
    const float PillHeight = 66;

    readonly Label versus = DuelBackground.CreateVersusLabel();

    void BuildDuel()
    {
        slots = CreateSlots(DeckSlotStyle.SmallCard);
        opponent = new();
        power.Size = 46;
        hp.Size = Theme.FontSizes.Small;
        power.Color = SKColors.White;
        hp.Color = SKColors.White;
        hpBonus.Color = Theme.SuccessColor;
        skillDescription.Width = DuelToolWidth - 100;
        skillDescription.Height = PillHeight - 12;
        skillDescription.Color = SKColors.White;
        Object.With(
            new DuelBackground().CoveringWindow(),
            Row(
                    0,
                    Row(
                        18,
                        RoundIcon("deck", Theme.PrimaryGradient, 100).WithBorder(new(6, SKColors.White)),
                        Column(
                                2,
                                Text("DECK_YOURS".UiLocalize(), HpSize, SKColors.White),
                                Row(8, new Icon("heart", Theme.FontSizes.Tab), hp, hpBonus)
                            )
                            .AlignStart()
                    ),
                    Column(0, SmallText("DECK_POWER".UiLocalize(), Theme.White(0xd0)), power).Aligned(Align.End)
                )
                .Spread(UserPVPDeckFrame.Width)
                .Sized(UserPVPDeckFrame.Width, 100)
                .AtTopLeft(Theme.Margin, DuelTop),
            Row(16, [.. slots]).AtTopLeft(Theme.Margin, DuelCardsTop),
            opponent.At(
                Screen.Width / 2f - Theme.Margin - UserPVPDeckFrame.Width / 2,
                Screen.Height / 2f - DuelTop - UserPVPDeckFrame.Height / 2
            ),
            versus.At(0, -76),
            CreateTools(DuelToolWidth).AtTopLeft(Theme.Margin, DuelToolsTop),
            Row(
                    CardGap,
                    CreatePill(new Icon("crown", Theme.Buttons.IconSize, Theme.Gold), skillDescription),
                    CreatePill(
                        CreateSettingRow("DECK_SPEED", CreateSpeedPicker(SKColors.White), SKColors.White)
                            .Spread(DuelToolWidth - 48)
                    ),
                    CreatePill(CreateSettingRow("DECK_AUTO", autoCheck, SKColors.White).Spread(DuelToolWidth - 48))
                )
                .AtTopLeft(Theme.Margin, PillsTop),
            startButton.Sized(SideWidth, 160).AtTopLeft(SideLeft, DuelToolsTop)
        );

        static Row CreatePill(params ReadOnlySpan<Component> contents) =>
            Row(Theme.ListGap, contents)
                .Sized(DuelToolWidth, PillHeight)
                .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round));
    }
}
