/*
 * Presents the outcome of a lesson plan on a card over a blurred background. Open writes the total
 * gains, the cost and a line per teacher into labels that Build places on the card, and then has
 * the page shown through BlurredScreen. MakeDescription creates those lines and needs no page, so
 * other code can use it too. The OK button only hides the page.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the results of completed lessons: the effect of each one, and the total effect and cost.</summary>
public sealed class StaffPopupResultPage : SceneVL2Page
{
    readonly Label starExp = Text("", Theme.FontSizes.Title);
    readonly Label skillExp = Text("", Theme.FontSizes.Title);
    readonly Label typeExp = Text("", Theme.FontSizes.Title);
    /// <summary>
    /// The fixed width wraps long lines, and the height grows with the number of lessons.
    /// </summary>
    readonly Label description = new("")
    {
        Size = Theme.FontSizes.Input,
        Color = Theme.TextColor,
        Width = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide,
        Overflow = Overflow.GrowVertically,
    };
    readonly IconLabel gold = PriceTag("G", Theme.Gold, "");

    /// <param name="isComplete">Whether the player has paid gold to complete the lessons at once.</param>
    public void Open(SchedulePlan lessons, bool isComplete)
    {
        var gain = lessons.TotalGain;
        starExp.Text = $"+{gain.Exp:N0}";
        skillExp.Text = $"+{gain.SkillExp:N0}";
        typeExp.Text = $"+{gain.TypeExp:N0}";
        // The price for finishing at once is added to the normal cost only if it was paid: 300 and
        // 200 give "-500" with isComplete, otherwise "-300".
        int cost = lessons.UseCost + (isComplete ? lessons.CompleteCost : 0);
        gold.Text = $"-{cost:N0}";
        var descriptions = lessons.Teachers.Select(static teacher => MakeDescription(teacher.StaffBase));
        // Each line ends with a line break, so the last one is trimmed to avoid an empty line at
        // the bottom of the label.
        description.SetMarkup(string.Concat(descriptions).TrimEnd());
        // Show is handed over as a callback instead of being called here. The texts are set
        // beforehand, so the page never appears with old results.
        BlurredScreen.Prepare(Object, Show);
    }

    /// <summary>Returns a line of markup with the subject, the duration and the effect of a lesson.</summary>
    public static string MakeDescription(StaffBase teacher)
    {
        // The goal type decides which kind of experience is named. Other types leave the name
        // empty, but the duration and the value still appear.
        string kind = teacher.Type.GetGoalSubType() switch
        {
            GoalSubType.GST_ATTRIBUTE_EXP => "STAFF_SCHEDULE_DONE_TYPE_EXP".UiLocalize(),
            GoalSubType.GST_SKILL_EXP => "STAFF_SCHEDULE_DONE_SKILL_EXP".UiLocalize(),
            GoalSubType.GST_LEVEL_EXP => "STAFF_SCHEDULE_DONE_STAR_EXP".UiLocalize(),
            _ => "",
        };
        string duration = StaffExtension.SetStaffTime(teacher.CompleteTime);
        // The bracketed codes are markup, so the result belongs in SetMarkup and not in a plain
        // text property. The line break at the end lets Open join the lines without a separator.
        return $"{teacher.Description} [F6BF19FF]{duration}[-] "
            + $"[7B7B7BFF]|[-] {kind} [F6BF19FF]+{teacher.ResultValue:N0}[-]\n";
    }

    protected override void Build() =>
        Object.With(
            BlurredBackground(),
            PopupCard(
                "check",
                Title("STAFF_SCHEDULE_DONE_SUBTITLE".UiLocalize()),
                description,
                Row(
                    Theme.Popups.ButtonGap,
                    CreateTotal("STAFF_SCHEDULE_DONE_STAR_EXP", starExp),
                    CreateTotal("STAFF_SCHEDULE_DONE_SKILL_EXP", skillExp),
                    CreateTotal("STAFF_SCHEDULE_DONE_TYPE_EXP", typeExp)
                ),
                gold,
                Button("STAFF_RESULT_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Hide)
            )
        );

    static Column CreateTotal(string caption, Label value) => Column(0, SmallText(caption.UiLocalize()), value);
}
