using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class CharacterCollectionGroupDetailPopup
{
    const float Width = 1680;
    const float Height = 960;
    const float SideWidth = 368;
    const float Inset = 36;
    const float FaceSize = 138;
    const float FaceRadius = 36;
    const float RowsTop = 36;
    const float LastHeight = 130;
    const float Unmet = 0.5f;

    static readonly Gradient side = new(180, (0, Theme.Rgb(0x8c6bf5)), (0.6f, Theme.Violet), (1, Theme.Rgb(0x3d2aa3)));

    readonly Label groupName = new()
    {
        Size = Theme.Text.Title,
        Color = SKColors.White,
        Width = SideWidth - 2 * Inset,
        Overflow = Overflow.GrowDown,
        Align = TextAlign.Left,
    };
    readonly Label groupStory = Message("", SideWidth - 2 * Inset, SKColors.White);
    readonly Grid faces = Grid(2, Theme.ListGap);
    readonly Column rows = Column(Theme.ListGap);
    readonly MissionRewardSlot lastGift = new();
    readonly Label lastName = Text("", Theme.Text.Message, Theme.Stars.BrownInk);
    readonly Row last = new();
    readonly Icon lastDone = new("check", 48, Theme.Stars.BrownInk);
    readonly List<GroupQuestItem> items = [];

    protected override void Build()
    {
        (groupStory.Align, groupStory.Size) = (TextAlign.Left, Theme.Text.Tab);
        var sheet = new Shape(Width, Height, Theme.Missions.Sheet, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            new Shape(SideWidth, Height, side, Theme.Popups.SheetRadius)
            {
                Rounded = Corners.TopLeft | Corners.BottomLeft,
            }
                .With(Column(Theme.Gap, groupName, faces, groupStory).AlignStart().Inside(left: Inset, top: Inset))
                .Inside(left: 0),
            Column(
                    Theme.Gap,
                    rows,
                    last.Spread(GroupQuestItem.RowWidth)
                        .Sized(GroupQuestItem.RowWidth, LastHeight)
                        .Padded(32, 0)
                        .On(new(0, 0, Theme.Stars.Gold, 32) { Shadows = Theme.Stars.Leading })
                        .With(
                            Row(Theme.Gap, new Icon("crown", 56, Theme.Stars.BrownInk), lastName),
                            Row(Theme.Gap, lastDone, lastGift)
                        )
                )
                .Inside(left: SideWidth + 40, top: RowsTop + 84)
        );
        CloseButton(sheet).Sounding(eSoundList.SFX_Com_Btn_Back).Then(Close);
        Dress(sheet);
    }

    void Furnish()
    {
        (groupName.Text, groupStory.Text) = (Group.LocalizedGroupName, Group.LocalizedGroupDesc);
        var state = State;
        foreach (var star in Group.CharacterBaseList)
        {
            var face = new StarFace(FaceSize, FaceRadius) { Alpha = state.HasMet(star) ? 1 : Unmet };
            face.Show(star);
            faces.With(face.Then(() => OnClickCharacter(star)));
        }
        foreach (int number in state.Tasks.Select(static task => task.Number))
        {
            GroupQuestItem row = null!;
            row = new(() => Claim(TaskOf(number), row), () => GoThere(TaskOf(number)));
            items.Add(row);
            rows.With(row);
        }
        last.Object.Active = state.Last != null;
        if (state.Last is { } own)
        {
            lastName.Text = own.Name;
            if (own.Gift is { } gift)
                lastGift.OnPropertyChanged(VL2Util.MakeRewardData(gift.RewardType, gift.RewardId, gift.RewardValue));
        }
        ShowTasks();
    }

    void ShowTasks()
    {
        var state = State;
        foreach (var (row, task) in items.Zip(state.Tasks))
            row.Show(task, InitData!.Tables.CharacterManager.GetCharacterBase);
        lastDone.Object.Active = state.IsComplete;
    }

    GroupTask TaskOf(int number) => State.Tasks.First(task => task.Number == number);
}
