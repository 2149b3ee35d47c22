/*
 * Explains a missed story goal with three texts: what was asked, what the player reached, and a
 * hint. CreateOneEx creates the popup, stores the callback and calls Show, which looks up each
 * goal's type in the goalTexts table. An entry there supplies the middle parts of the localization
 * keys and a function that picks the matching value from the play. Closing the popup runs the
 * callback.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora;

/// <summary>
/// Shown when the player has missed the goal of a song in the story. Compares the goal with the player's result, and
/// gives advice.
/// </summary>
public sealed class MainQuestFailedPopup : Popup
{
    readonly Label questCondition = Text("", 34);
    readonly Label userCondition = Text("", Theme.FontSizes.Body, Theme.TextColors.Pink);
    readonly Label contentLabel = Message("", ContentWidth);
    /// <summary>
    /// May be null, in which case closing the popup does nothing more.
    /// </summary>
    Action? callBack;

    /// <summary>The texts for each type of goal. Other types have none.</summary>
    static readonly Dictionary<StageGoal.StageGoalType, GoalTexts> goalTexts = new()
    {
        [GL_ALL_COMBO] = new("BREAK_HELP", "ALL_COMBO", "BREAK", static play => play.Judgement.MissCount),
        [GL_AWESOME_MORE] = new("HELP", "PERFECT", "PERFECT", static play => play.AllPerfects),
        [GL_AWESOME_PLUS_MORE] = new("HELP", "PERFECT", "PERFECT", static play => play.Judgement.PerfectPlusCount),
        [GL_BREAK_LESS] = new("BREAK_HELP", "BREAK", "BREAK", static play => play.Judgement.MissCount),
        [GL_COMBO_MORE] = new("COMBO_HELP", "COMBO", "COMBO", static play => play.Judgement.MaxComboCount),
        [GL_SCORE_MORE] = new("SCORE_HELP", "SCORE", "SCORE", static play => play.Score),
        [GL_AWESOME_MORE_PERCENT] = new(
            "PERFECT",
            "PERFECT_PERCENT",
            "PERFECT",
            static play => $"{(int)(play.Judgement.PerfectPercentF + play.Judgement.PerfectPlusPercentF)}%"
        ),
        [GL_AWESOME_PLUS_MORE_PERCENT] = new(
            "PERFECT",
            "PERFECT_PLUS_PERCENT",
            "PERFECT",
            static play => $"{play.Judgement.PerfectPlusPercent}%"
        ),
        [GL_AWESOME_LESS] = new("PERFECT", "PERFECT", "PERFECT", static play => play.AllPerfects),
        [GL_BREAK_MORE] = new("BREAK_LESS", "BREAK", "BREAK", static play => play.Judgement.MissCount),
        [GL_COMBO_LESS] = new("COMBO_MORE", "COMBO", "COMBO", static play => play.Judgement.MaxComboCount),
        [GL_SCORE_LESS] = new("SCORE_MORE", "SCORE", "SCORE", static play => play.Score),
    };

    /// <param name="callBack">Called when the popup closes.</param>
    public static MainQuestFailedPopup CreateOneEx(
        string userName,
        int score,
        JudgmentResultProcessor judgmentProc,
        ICommonStageBase currentStage,
        Action? callBack
    )
    {
        var popup = CreatePopup<MainQuestFailedPopup>();
        popup.callBack = callBack;
        // Fills in the texts but doesn't open the popup, which is returned to the caller.
        popup.Show(userName, score, judgmentProc, currentStage.Goals);
        return popup;
    }

    /// <summary>Shows the last one of the goals for which there are texts.</summary>
    public void Show(string userName, int score, JudgmentResultProcessor judgmentProc, IEnumerable<StageGoal> goals)
    {
        // Every goal with texts overwrites the labels, so with two such goals the second one
        // remains. If none has texts, the labels stay empty.
        foreach (var goal in goals)
        {
            if (goalTexts.GetValueOrDefault(goal.GoalType) is not { } texts)
                continue;
            // The inner text names the goal and is inserted into the outer sentence. For
            // GL_SCORE_MORE with a value of 500000, the inner key is QUEST_CONDITION_SCORE_TXT and
            // receives 500000.
            questCondition.Text = "QUEST_FAILED_REASON_MSG".UiLocalize(
                $"QUEST_CONDITION_{texts.Condition}_TXT".UiLocalize(goal.GoalValue)
            );
            // The result key can differ from the condition key: GL_ALL_COMBO asks for ALL_COMBO
            // but reports BREAK, so the player sees the number of misses under
            // QUEST_CONDITION_BREAK_MINE_TXT.
            userCondition.Text = $"QUEST_CONDITION_{texts.Result}_MINE_TXT".UiLocalize(
                userName,
                texts.GetReachedValue(new(judgmentProc, score))
            );
            // The hint depends on the direction of the goal: GL_SCORE_MORE uses
            // QUEST_FAILED_SCORE_HELP_MSG, and GL_SCORE_LESS uses QUEST_FAILED_SCORE_MORE_MSG.
            contentLabel.Text = $"QUEST_FAILED_{texts.Help}_MSG".UiLocalize();
        }
    }

    protected override void Build() =>
        SetContent(
            PopupCard(
                "flag",
                Title("").Localized("QUEST_FAILED_TITLE"),
                questCondition,
                userCondition,
                contentLabel,
                Row(
                        0,
                        Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                            .Localized("QUEST_FAILED_BUTTON")
                            .OnClick(Close)
                    )
                    .Padded(0, Theme.Popups.Gap, 0, 0)
            )
        );

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    /// <summary>
    /// Runs however the popup is closed, not just through its button.
    /// </summary>
    protected override void OnClose() => callBack?.Invoke();

    /// <summary>
    /// Bundles the judgement and the score, so that all functions in the table take the same single
    /// argument.
    /// </summary>
    sealed record PlayResult(JudgmentResultProcessor Judgement, int Score)
    {
        /// <summary>
        /// The two counts are separate, so a goal for perfects of either kind needs their sum: 120
        /// plus 30 gives 150.
        /// </summary>
        public uint AllPerfects => Judgement.PerfectPlusCount + Judgement.PerfectCount;
    }

    /// <summary>Parts of the text keys for a type of goal, and the value that the player has reached.</summary>
    sealed record GoalTexts(string Help, string Condition, string Result, Func<PlayResult, object> GetReachedValue);
}
