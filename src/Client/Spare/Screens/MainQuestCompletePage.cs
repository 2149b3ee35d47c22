/*
 * Fills a card with the quest that belongs to the stage just played and with up to three rewards.
 * Initialize sets the texts and slots and stores the callback, which the OK button then uses up
 * through OnClickOK.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Result page of the story. Shows the completed quest and its rewards.</summary>
public sealed class MainQuestCompletePage : Component
{
    const int RewardCount = 3;

    readonly Label number = Text("", Theme.FontSizes.Body, Theme.Pink);
    readonly Label title = Title("");
    readonly Label condition = Message("", Theme.Popups.Width - 2 * Theme.Popups.PaddingSide);
    readonly MissionRewardSlot[] rewards =
    [
        .. Enumerable.Range(0, RewardCount).Select(static _ => new MissionRewardSlot()),
    ];
    readonly VL2ButtonDirection okButton = Button(
        "COMMON_TEXT_OK".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );
    Action? onClickOK;

    /// <param name="ok">Called once, when the player presses the button.</param>
    public void Initialize(StageClearSceneInitData play, Action ok)
    {
        onClickOK = ok;
        var quest = play.Player.MainQuestManager.GetMainQuestData(play.CurrentStageBase.StageId);
        number.Text = quest.QuestNumberString;
        // A quest without a string entry gets an empty title and condition.
        title.Text = quest.MainQuestString?.TitleText ?? "";
        condition.Text = quest.MainQuestString?.SubInfoText.UnescapeNewLines() ?? "";
        for (int i = 0; i < rewards.Length; i++)
        {
            // Slots without a reward are hidden: with two rewards the third slot disappears, and a
            // fourth reward would not be shown. A null list hides them all.
            var reward = play.Play.RewardList?.ElementAtOrDefault(i);
            rewards[i].Object.Active = reward != null;
            if (reward != null)
                rewards[i].OnPropertyChanged(VL2Util.MakeRewardData(reward));
        }
    }

    public void OnClickOK()
    {
        var callback = onClickOK;
        // Cleared before the call, so a second press does nothing and a callback set during the
        // call is kept.
        onClickOK = null;
        callback?.Invoke();
    }

    protected override void Build() =>
        Object.With(
            PopupCard("check", number, title, condition, Row(Theme.ListGap, rewards), okButton.OnClick(OnClickOK))
        );
}
