using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// A page on which the account learns. Once its bar rests, what that opened comes as popups, and then the way on.
/// </summary>
public abstract class UserExpPage : StageClearScenePageBase
{
    const string UserExpEnd = "UserExpAniEnd";

    Action? levelUpAction;

    protected PageInitData Data { get; private set; } = null!;
    protected UserExpView Exp { get; } = new(ResultLayout.InnerWidth);

    /// <summary>The way on.</summary>
    protected VL2ButtonDirection ContinueButton { get; set; } = null!;

    public override void Initialize(InitDataBase initData)
    {
        Data = (PageInitData)initData;
        // Of several levels at once only the last one is celebrated.
        Exp.UpdateUI(
            Data.Play.ChangedUserExp ?? new(0, 0, 0, 0, 0, 0),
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
        ContinueButton.Object.Active = true;
    }

    /// <summary>Puts what has opened into its order.</summary>
    protected abstract void QueueUnlockPopups(StageClearSceneConfig scene);
}
