/*
 * Presents one quest at a time in a card that is built once and refilled by each call of Show. The
 * constructor stacks the white sheet, the cover, a fade and the texts, in this order, so that
 * later widgets lie over earlier ones. Show then fills the texts and the cover, and hands over to
 * ShowConditions and ShowRewards, which hide the widgets that the quest does not need. The start
 * button is exposed to the owner of the card, because the card itself only sets its state.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Card with the details of a quest: its description, the conditions for starting it, its rewards, and a start button.
/// </summary>
public sealed class StoryQuestCard : Widget
{
    const float CardWidth = 1070;
    const float CardHeight = 894;
    const float Padding = 48;
    const float ContentWidth = CardWidth - 2 * Padding;
    const float CoverHeight = 430;
    const float FadeHeight = 150;

    /// <summary>
    /// How far the white below the cover reaches over its edge. Without it, the edge would be visible as a thin line in
    /// windows in which it lies between two rows of pixels.
    /// </summary>
    const float EdgeOverlap = 4;
    /// <summary>
    /// Lies 22 above the lower edge of the cover, so the first row of text begins on the faded part
    /// of the image.
    /// </summary>
    const float TextTop = 408;
    const float BottomPadding = 44;
    const float TitleSize = 48;
    const float TitleWidth = 720;
    const float StartWidth = 480;
    const float StartHeight = 124;
    const float StartTextSize = 48;
    /// <summary>
    /// Number of reward slots created. Further rewards of a quest are not shown.
    /// </summary>
    const int RewardCount = 3;

    readonly Image cover = new()
    {
        Width = CardWidth,
        Height = CoverHeight,
        Radius = Theme.Popups.Radius,
        RoundedCorners = Corners.Top,
    };
    readonly IconLabel number = new(
        new(48, 22, 22),
        Theme.Pink,
        image: null,
        Text("", Theme.FontSizes.Input, SKColors.White)
    );
    readonly Label title = new()
    {
        Size = TitleSize,
        Color = Theme.TextColor,
        MaxWidth = TitleWidth,
    };
    readonly Label description = Message("", ContentWidth);
    readonly Condition previousQuestCondition = new();
    readonly Condition levelCondition = new();
    readonly MissionRewardSlot[] rewards =
    [
        .. Enumerable.Range(0, RewardCount).Select(static _ => new MissionRewardSlot()),
    ];

    public StoryQuestCard()
    {
        SetSize(CardWidth, CardHeight);
        description.Size = Theme.FontSizes.Body;
        description.Align = TextAlign.Left;
        // The fade starts at 430 - 150 = 280 and is 154 high, so it ends at 434, 4 below the
        // cover. Its gradient is fully white at about 0.947 of that height, near 426, which puts
        // solid white on both sides of the edge at 430.
        var fade = new Shape(
            CardWidth,
            FadeHeight + EdgeOverlap,
            new(180, (0, SKColors.White.WithAlpha(0)), (1 - 2 * EdgeOverlap / FadeHeight, SKColors.White))
        );
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            cover.AnchoredInParent(0, 0),
            fade.AnchoredInParent(0, CoverHeight - FadeHeight),
            Column(16, Row(18, number, title), description, Row(40, previousQuestCondition, levelCondition))
                .AlignStart()
                .AnchoredInParent(Padding, TextTop),
            Row(18, rewards).AnchoredInParent(Padding, bottom: BottomPadding),
            StartButton.AnchoredInParent(right: Padding, bottom: BottomPadding)
        );
    }

    /// <summary>
    /// The initializer runs before the constructor body, which already places this button. No click
    /// handler is attached here.
    /// </summary>
    public VL2ButtonDirection StartButton { get; } =
        new("QUICKPLAY_START".UiLocalize(), ButtonStyles.Primary, StartWidth, StartHeight)
        {
            Label = { Size = StartTextSize, Italic = true },
        };

    /// <summary>
    /// Can be called again for another quest, since texts, conditions, rewards and button state are
    /// all set anew. The checker is used only for the unlock conditions.
    /// </summary>
    public void Show(MainQuestItemData quest, IUnlockConditionChecker conditions)
    {
        var row = quest.Row;
        var texts = quest.Data.MainQuestString;
        number.Text = quest.Data.QuestNumberString;
        title.Text = texts?.TitleText ?? "";
        // The two texts are joined with a real line break first; UnescapeNewLines then handles the
        // breaks that are written out within them. Without a string row, both title and
        // description are empty.
        description.Text = texts == null ? "" : $"{texts.InfoText}\n{texts.SubInfoText}".UnescapeNewLines();
        ShowConditions(quest, conditions);
        if (row.ImageName != "")
            VL2Util.SetStoryCoverImage(TextureTarget.CropToFill(cover), row.ImageName);
        ShowRewards(quest);
        // Only a locked quest blocks the button. A cleared one can be started again.
        if (quest.State == StageState.ST_LOCKED)
            StartButton.SetLock();
        else
            StartButton.SetEnabled(true);
    }

    void ShowConditions(MainQuestItemData quest, IUnlockConditionChecker conditions)
    {
        var row = quest.Row;
        // Null if the quest has no user data or no predecessor. The empty description passed below
        // then hides this condition.
        var previousQuest = quest.Data.UserMainQuest?.PrevUserMainQuest;
        previousQuestCondition.Show(
            previousQuest == null ? "" : "MAINQUEST_OPEN_CONDITION_TEXT".UiLocalize(previousQuest.FormattedQuestNumber),
            quest.IsClear || previousQuest is { State: StageState.ST_COMPLETED }
        );
        // The level is displayed only for quests whose start condition is a user level, as only
        // then is StartConditionValue a level that fits the text.
        bool showsLevel =
            quest.Data.MainQuestString != null && row.StartConditionType == MainQuestStartConditionType.USER_LEVEL;
        // The mark reflects all unlock conditions together, and an empty list counts as met. A
        // cleared quest shows the check mark without asking the checker.
        levelCondition.Show(
            showsLevel ? "MAINQUEST_OPEN_CONDITION2_TEXT".UiLocalize(row.StartConditionValue) : "",
            quest.IsClear
                || row.UnlockConditions.All(condition => conditions.CheckCondition(condition.Key, condition.Value))
        );
    }

    void ShowRewards(MainQuestItemData quest)
    {
        for (int i = 0; i < rewards.Length; i++)
        {
            // Gives null past the end of the list: with two rewards, slots 0 and 1 are filled and
            // slot 2 is hidden. Setting Active on each pass also brings back slots that an earlier
            // quest had hidden.
            var reward = quest.Row.Rewards.ElementAtOrDefault(i);
            rewards[i].Object.Active = reward != null;
            if (reward == null)
                continue;
            rewards[i].OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.Id, reward.Value));
            rewards[i].SetClaimed(quest.IsClear);
        }
    }

    /// <summary>A condition for starting a quest, with a check mark if it is met and a lock otherwise.</summary>
    sealed class Condition : Row
    {
        readonly Icon icon = new("", 30);
        readonly Label text = Text("", Theme.FontSizes.Tab);

        public Condition()
        {
            Gap = 14;
            this.With(icon, text);
        }

        /// <summary>Shows a condition, or hides the widget if the description is empty.</summary>
        public void Show(string description, bool isMet)
        {
            // The empty string is the signal for "no such condition", so callers need no separate
            // call to hide the widget.
            Object.Active = description != "";
            var color = isMet ? Theme.Stars.GoodTextColor : Theme.SecondaryTextColor;
            text.Text = description.UnescapeNewLines();
            text.Color = color;
            icon.Name = isMet ? "check" : "lock";
            icon.Color = color;
        }
    }
}
