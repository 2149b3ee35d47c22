using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Base class of the pages on which the account gains experience. When its bar has stopped, popups show what the player
/// has unlocked, and the button to continue appears.
/// </summary>
public abstract class UserExpPage : StageClearScenePageBase
{
    const string UserExpEnd = "UserExpAniEnd";

    Action? levelUpAction;

    protected PageInitData Data { get; private set; } = null!;
    protected UserExpView Exp { get; } = new(ResultLayout.InnerWidth);

    /// <summary>The button to continue.</summary>
    protected VL2ButtonDirection ContinueButton { get; set; } = null!;

    public override void Initialize(InitDataBase initData)
    {
        Data = (PageInitData)initData;
        var noGain = new AddExpToUserResult(0, 0, 0, 0, 0, 0);
        // If the account reaches several levels at once, the popup only shows the last one.
        Exp.UpdateUI(
            Data.Play.ChangedUserExp ?? noGain,
            level => levelUpAction = () => Data.Parent.ShowLevelUpPopup(level),
            () =>
            {
                Debug.Log("UserStatusPage.Initialize : UserExp Animation End Event!");
                OnAnimationEventImpl(UserExpEnd);
            }
        );
    }

    public virtual void OnAnimationEventImpl(string text)
    {
        if (text == UserExpEnd)
            ShowPopups();
    }

    public virtual void ShowPopups()
    {
        Debug.Log($"{GetType().Name}.ShowPopups");
        levelUpAction?.Invoke();
        QueueUnlockPopups(Data.Parent);
        ContinueButton.PopIn();
    }

    /// <summary>Queues the popups about everything that the player has unlocked.</summary>
    protected abstract void QueueUnlockPopups(StageClearSceneConfig scene);
}
