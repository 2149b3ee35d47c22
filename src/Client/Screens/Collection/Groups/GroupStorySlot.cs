using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a group of stars on a small stage. A click plays the group's story.</summary>
public sealed class GroupStorySlot : SceneHostReuseSlot<GroupStoryData, GroupStorySlot>
{
    public const float Height = 320;
    const float FooterHeight = 84;
    const float FigureSize = 118;
    const float ValanceHeight = 46;
    const int MaxFigures = 4;

    readonly Label name = Text("", Theme.FontSizes.Message);
    readonly Image[] figures =
    [
        .. Enumerable.Range(0, MaxFigures).Select(static _ => new Image().Sized(FigureSize, FigureSize)),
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
        const float stageHeight = Height - FooterHeight;
        slot.Object.With(
            new Shape(width, Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }
                .OnClick(slot.OnClick)
                .With(
                    new Shape(width, stageHeight, TheaterStage.CurtainGradient, Theme.Popups.Radius)
                    {
                        RoundedCorners = Corners.Top,
                    }
                        .With(
                            new Shape(width, ValanceHeight, Theme.Rgb(0xe0487c), Theme.Popups.Radius)
                            {
                                RoundedCorners = Corners.Top,
                            }.At(0, (stageHeight - ValanceHeight) / 2),
                            new Shape(width, 6, Theme.Gold).At(0, stageHeight / 2 - ValanceHeight),
                            Row(4, slot.figures).At(0, (FigureSize - stageHeight) / 2 + 8)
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
            figures[i].Object.Active = star != null;
            if (star != null)
                figures[i].ApplyDotImage(star, costume: null);
        }
        newTicker.Object.Active = NewMaker.teather.IsNew(data.Group.GroupId);
    }
}
