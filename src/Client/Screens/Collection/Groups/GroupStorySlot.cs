/*
 * Draws a group whose story can be watched as a small theater stage with its stars as pixel art
 * figures, above a footer with the group's name. Create builds the stage once and OnSetData swaps
 * in the figures, name and badge whenever the reused slot receives another group. Positions passed
 * to At are offsets from the parent's center, with y pointing up.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a group of stars on a small stage. A click plays the group's story.</summary>
public sealed class GroupStorySlot : SceneHostReuseSlot<GroupStoryData, GroupStorySlot>
{
    public const float Height = 520;
    const float FooterHeight = 96;

    /// <summary>Three times the size of the pixel art.</summary>
    const float FigureSize = 192;
    /// <summary>
    /// Negative, so neighbors overlap: four figures span 4 * 192 - 3 * 20 = 708.
    /// </summary>
    const float FigureGap = -20;
    /// <summary>
    /// Distance from the bottom of the stage to the bottom of the figures. With a stage height of
    /// 424 the row is placed at (192 - 424) / 2 + 52 = -64.
    /// </summary>
    const float FeetHeight = 52;
    const float CurtainWidth = 100;
    const int MaxFigures = 4;

    readonly Label name = Text("", Theme.FontSizes.Message);
    readonly Image[] figures =
    [
        .. Enumerable
            .Range(0, MaxFigures)
            .Select(static _ => new Image { IsPixelArt = true }.Sized(FigureSize, FigureSize)),
    ];
    readonly IconLabel newTicker = CountBadge("CARD_NEW".UiLocalize());

    public static GroupStorySlot Create(float width, Action<CharacterCollectionGroup> clicked)
    {
        var slot = new GroupStorySlot();
        slot.SetClickAction(
            (_, data) =>
            {
                if (data != null)
                    clicked(data.Group);
            }
        );
        // 520 - 96 = 424. The stage moves up by half the footer's height (48) and the footer's
        // center sits at (96 - 520) / 2 = -212, so together they fill the card exactly.
        const float stageHeight = Height - FooterHeight;
        slot.Object.With(
            new Shape(width, Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }
                .OnClick(slot.OnClick)
                .With(
                    new Widget()
                        .Sized(width, stageHeight)
                        .With(
                            TheaterScenery.CreateBackdrop(width - CurtainWidth, stageHeight),
                            Row(FigureGap, slot.figures).At(0, (FigureSize - stageHeight) / 2 + FeetHeight)
                        )
                        .With(
                            TheaterScenery.CreateCurtains(
                                width,
                                stageHeight,
                                CurtainWidth,
                                Theme.Popups.Radius,
                                Corners.Top
                            )
                        )
                        .At(0, FooterHeight / 2),
                    Row(Theme.ListGap, new Icon("play", Theme.Buttons.IconSize, Theme.Pink), slot.name)
                        .At(0, (FooterHeight - Height) / 2)
                )
                .WithBadge(slot.newTicker, 40)
        );
        return slot;
    }

    public override void OnSetData(GroupStoryData? data)
    {
        if (data == null)
            return;
        name.Text = data.Group.LocalizedGroupName;
        for (int i = 0; i < figures.Length; i++)
        {
            var star = data.Group.CharacterBaseList.ElementAtOrDefault(i);
            // Set for each figure, because the previous group may have had more or fewer stars.
            figures[i].Object.Active = star != null;
            if (star != null)
                figures[i].ApplyDotImage(star, costume: null);
        }
        // The detail popup sets this mark when the group's final reward is claimed. It is read
        // only here, so a visible slot needs its data set again to show a change.
        newTicker.Object.Active = NewMaker.teather.IsNew(data.Group.GroupId);
    }
}
