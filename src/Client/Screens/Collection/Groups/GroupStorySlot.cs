using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A group before its little curtain: a touch begins the play.</summary>
public sealed class GroupStorySlot : SceneHostReuseSlot<GroupStoryData, GroupStorySlot>
{
    public const float Height = 320;
    const float FootHeight = 84;
    const float FigureSize = 118;
    const float ValanceHeight = 46;
    const int Figures = 4;

    readonly Label name = Text("", Theme.Text.Message);
    readonly Image[] dots =
    [
        .. Enumerable.Range(0, Figures).Select(static _ => new Image().Sized(FigureSize, FigureSize)),
    ];
    readonly Mark newTicker = Count("CARD_NEW".UiLocalize());

    public static GroupStorySlot Make(float width, Action<CharacterCollectionGroup> touched)
    {
        var slot = new GroupStorySlot();
        slot.SetClickAction(
            (_, data) =>
            {
                if (data != null)
                    touched(data.Group);
            }
        );
        const float stageHeight = Height - FootHeight;
        slot.Object.With(
            new Shape(width, Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }
                .Then(slot.OnClick)
                .With(
                    new Shape(width, stageHeight, TheaterStage.Cloth, Theme.Popups.Radius) { Rounded = Corners.Top }
                        .With(
                            new Shape(width, ValanceHeight, Theme.Rgb(0xe0487c), Theme.Popups.Radius)
                            {
                                Rounded = Corners.Top,
                            }.At(0, (stageHeight - ValanceHeight) / 2),
                            new Shape(width, 6, Theme.Gold).At(0, stageHeight / 2 - ValanceHeight),
                            Row(4, slot.dots).At(0, (FigureSize - stageHeight) / 2 + 8)
                        )
                        .At(0, FootHeight / 2),
                    Row(Theme.ListGap, new Icon("play", Theme.Buttons.Icon, Theme.Pink), slot.name)
                        .At(0, (FootHeight - Height) / 2)
                )
                .Badged(slot.newTicker, 40)
        );
        return slot;
    }

    public override void OnSetData(GroupStoryData? data)
    {
        if (data == null)
            return;
        name.Text = data.Group.LocalizedGroupName;
        for (int i = 0; i < dots.Length; i++)
        {
            var star = data.Group.CharacterBaseList.ElementAtOrDefault(i);
            dots[i].Object.Active = star != null;
            if (star != null)
                dots[i].ApplyDotImage(star, costume: null);
        }
        newTicker.Object.Active = NewMaker.teather.IsNew(data.Group.GroupId);
    }
}
