using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>What a quest is about, what opens it, what it brings, and the way into it.</summary>
public sealed class StoryQuestCard : Widget
{
    const float CardWidth = 1070;
    const float CardHeight = 894;
    const float Side = 48;
    const float Inner = CardWidth - 2 * Side;
    const float CoverHeight = 430;
    const float FadeHeight = 150;
    const float WordsTop = 408;
    const float FootBottom = 44;
    const float TitleSize = 48;
    const float TitleWidth = 720;
    const float StartWidth = 480;
    const float StartHeight = 124;
    const float StartSize = 48;
    const int RewardCount = 3;

    readonly Image cover = new()
    {
        Width = CardWidth,
        Height = CoverHeight,
        Radius = Theme.Popups.Radius,
        Rounded = Corners.Top,
    };
    readonly Mark number = new(new(48, 22, 22), Theme.Pink, null, Text("", Theme.Text.Input, SKColors.White));
    readonly Label title = new()
    {
        Size = TitleSize,
        Color = Theme.Ink,
        MaxWidth = TitleWidth,
    };
    readonly Label words = Message("", Inner);
    readonly Condition previous = new();
    readonly Condition level = new();
    readonly MissionRewardSlot[] rewards =
    [
        .. Enumerable.Range(0, RewardCount).Select(static _ => new MissionRewardSlot()),
    ];

    public StoryQuestCard()
    {
        SetSize(CardWidth, CardHeight);
        (words.Size, words.Align) = (Theme.Text.Body, TextAlign.Left);
        var fade = new Shape(CardWidth, FadeHeight, new(180, (0, SKColors.White.WithAlpha(0)), (1, SKColors.White)));
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            cover.Inside(0, 0),
            fade.Inside(0, CoverHeight - FadeHeight),
            Column(16, Row(18, number, title), words, Row(40, previous, level)).AlignStart().Inside(Side, WordsTop),
            Row(18, rewards).Inside(Side, bottom: FootBottom),
            StartButton.Inside(right: Side, bottom: FootBottom)
        );
    }

    public VL2ButtonDirection StartButton { get; } =
        new("QUICKPLAY_START".UiLocalize(), Look.Go, StartWidth, StartHeight)
        {
            Label = { Size = StartSize, Italic = true },
        };

    public void Show(MainQuestItemData quest, IUnlockConditionChecker conditions)
    {
        var (row, texts) = (quest.Row, quest.Data.MainQuestString);
        number.Text = quest.Data.QuestNumberString;
        title.Text = texts?.TitleText ?? "";
        words.Text = texts == null ? "" : $"{texts.InfoText}\n{texts.SubInfoText}".WithLines();
        var before = quest.Data.UserMainQuest?.PrevUserMainQuest;
        previous.Show(
            before == null ? "" : "MAINQUEST_OPEN_CONDITION_TEXT".UiLocalize(before.FormattedQuestNumber),
            quest.IsClear || before is { State: StageState.ST_COMPLETED }
        );
        bool asksLevel = texts != null && row.StartConditionType == MainQuestStartConditionType.USER_LEVEL;
        level.Show(
            asksLevel ? "MAINQUEST_OPEN_CONDITION2_TEXT".UiLocalize(row.StartConditionValue) : "",
            quest.IsClear || row.UnlockConditions.All(one => conditions.CheckCondition(one.Key, one.Value))
        );
        if (row.ImageName != "")
            VL2Util.SetStoryCoverImage(PictureTarget.Filling(cover), row.ImageName);
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Object.Active = i < row.Rewards.Length;
            if (i >= row.Rewards.Length)
                continue;
            rewards[i]
                .OnPropertyChanged(
                    VL2Util.MakeRewardData(row.Rewards[i].RewardType, row.Rewards[i].Id, row.Rewards[i].Value)
                );
            rewards[i].SetClaimed(quest.IsClear);
        }
        if (quest.State == StageState.ST_LOCKED)
            StartButton.SetLock();
        else
            StartButton.SetEnabled(true);
    }

    /// <summary>Something that opens a quest, ticked once it is done.</summary>
    sealed class Condition : Row
    {
        readonly Icon icon = new("", 30);
        readonly Label text = Text("", Theme.Text.Tab);

        public Condition()
        {
            Gap = 14;
            this.With(icon, text);
        }

        public void Show(string words, bool isMet)
        {
            Object.Active = words != "";
            (text.Text, icon.Name) = (words.WithLines(), isMet ? "check" : "lock");
            icon.Color = text.Color = isMet ? Theme.Stars.GoodInk : Theme.SoftInk;
        }
    }
}
