using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A group in the list: who belongs to it, and how far the player is with its tasks.</summary>
public sealed class GroupItemSlot : SceneHostReuseSlot<GroupItemData, GroupItemSlot>
{
    public const float Height = 252;
    const float Side = 34;
    const float FaceSize = 88;
    const float FaceRadius = 26;
    const float BarWidth = 384;
    const float Unmet = 0.5f;
    const float GiftSize = 26;
    const int Faces = 4;
    const int Tasks = 3;

    readonly Label name = Text("", 38);
    readonly StarFace[] faces = [.. Enumerable.Range(0, Faces).Select(static _ => new StarFace(FaceSize, FaceRadius))];
    readonly (Widget Row, Label Name, Bar Progress, Label Percent, Icon Gift)[] tasks =
    [
        .. Enumerable.Range(0, Tasks).Select(static _ => Task()),
    ];
    readonly Mark allDone = Chip("crown", "COLLECTION_ALL_DONE".UiLocalize(), Theme.Gold);

    public static GroupItemSlot Make(float width, Action<GroupItemData> touched)
    {
        var slot = new GroupItemSlot();
        slot.SetClickAction(
            (_, data) =>
            {
                if (data != null)
                    touched(data);
            }
        );
        slot.Object.With(
            new Shape(width, Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }
                .Then(slot.OnClick)
                .With(
                    Column(Theme.Gap, slot.name, Row(Theme.ListGap, slot.faces))
                        .AlignStart()
                        .Inside(left: Side, top: Side),
                    Column(18, [.. slot.tasks.Select(static task => task.Row)])
                        .AlignStart()
                        .Inside(right: Side, top: Side + 4),
                    slot.allDone.Inside(right: Side, top: Side + 4)
                )
        );
        return slot;
    }

    public override void OnSetData(GroupItemData? data)
    {
        if (data == null)
            return;
        name.Text = data.Group.LocalizedGroupName;
        for (int i = 0; i < faces.Length; i++)
        {
            var star = data.Group.CharacterBaseList.ElementAtOrDefault(i);
            faces[i].Object.Active = star != null;
            if (star == null)
                continue;
            faces[i].Show(star);
            faces[i].Alpha = data.HasMet(star) ? 1 : Unmet;
        }
        var all = data.Tasks;
        bool isDone = all.All(static task => task.IsTaken);
        allDone.Object.Active = isDone;
        for (int i = 0; i < tasks.Length; i++)
        {
            tasks[i].Row.Object.Active = i < all.Count && !isDone;
            if (i >= all.Count)
                continue;
            (tasks[i].Name.Text, tasks[i].Progress.Value, tasks[i].Percent.Text) = (
                all[i].Name,
                all[i].Rate,
                $"{all[i].Rate * 100:N0}%"
            );
            tasks[i].Gift.Object.Active = !all[i].IsTaken;
        }
    }

    static (Widget, Label, Bar, Label, Icon) Task()
    {
        Label name = Small("");
        Label percent = Small("", Theme.Ink);
        name.MaxWidth = BarWidth - 100;
        var (progress, gift) = (Progress(BarWidth, 0), new Icon("gift", GiftSize, Theme.Gold));
        return (
            Column(6, Row(0, name, Row(8, gift, percent)).Spread(BarWidth), progress),
            name,
            progress,
            percent,
            gift
        );
    }
}
