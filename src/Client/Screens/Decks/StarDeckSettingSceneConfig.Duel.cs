using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// The same before a duel: the other player's deck stands beside the own one.
partial class StarDeckSettingSceneConfig
{
    const float DuelTop = 288;
    const float DuelCardsTop = 404;
    const float DuelToolsTop = 852;
    const float DuelToolWidth = 432;
    const float PillsTop = 956;
    const float PillHeight = 66;

    readonly Label versus = DuelGround.Versus();

    void BuildDuel()
    {
        slots = Places(DeckSlotLook.SmallCard);
        opponent = new();
        power.Size = 46;
        hp.Size = Theme.Text.Small;
        (power.Color, hp.Color, hpBonus.Color) = (SKColors.White, SKColors.White, Theme.Good);
        (skillWords.Width, skillWords.Height, skillWords.Color) = (
            DuelToolWidth - 100,
            PillHeight - 12,
            SKColors.White
        );
        Object.With(
            new DuelGround().Covering(),
            Row(
                    0,
                    Row(
                        18,
                        Dot("deck", Theme.Go, 100).Ringed(new(6, SKColors.White)),
                        Column(
                                2,
                                Text("DECK_YOURS".UiLocalize(), HpSize, SKColors.White),
                                Row(8, new Icon("heart", Theme.Text.Tab), hp, hpBonus)
                            )
                            .AlignStart()
                    ),
                    Column(0, Small("DECK_POWER".UiLocalize(), Theme.White(0xd0)), power).Aligned(Align.End)
                )
                .Spread(UserPVPDeckFrame.Width)
                .Sized(UserPVPDeckFrame.Width, 100)
                .From(Theme.Margin, DuelTop),
            Row(16, [.. slots]).From(Theme.Margin, DuelCardsTop),
            opponent.At(
                Screen.Width / 2f - Theme.Margin - UserPVPDeckFrame.Width / 2,
                Screen.Height / 2f - DuelTop - UserPVPDeckFrame.Height / 2
            ),
            versus.At(0, -76),
            Tools(DuelToolWidth).From(Theme.Margin, DuelToolsTop),
            Row(
                    CardGap,
                    Bar(new Icon("crown", Theme.Buttons.Icon, Theme.Gold), skillWords),
                    Bar(Setting("DECK_SPEED", SpeedPicker(SKColors.White), SKColors.White).Spread(DuelToolWidth - 48)),
                    Bar(Setting("DECK_AUTO", autoCheck, SKColors.White).Spread(DuelToolWidth - 48))
                )
                .From(Theme.Margin, PillsTop),
            startButton.Sized(SideWidth, 160).From(SideLeft, DuelToolsTop)
        );

        static Row Bar(params ReadOnlySpan<Component> contents) =>
            Row(Theme.ListGap, contents).Sized(DuelToolWidth, PillHeight).On(new(0, 0, Theme.Marks.Pill, Shape.Round));
    }
}
