using Orrik.Host;

namespace Velmora;

/// <summary>The player's mailbox: gifts to take, and notices to read.</summary>
[LoadingBlockDefinition(typeof(MailPopupLoadingBlock))]
public sealed partial class MailPopup : DataPopup
{
    /// <summary>In the order of the tabs.</summary>
    public enum MailPopupTab
    {
        GiftBox,
        TextNotice,
    }

    public MailPopupTab currentTap
    {
        get => (MailPopupTab)tabs.SelectedIndex;
        set => tabs.SelectedIndex = (int)value;
    }

    /// <summary>The chosen tab changed: by a touch, or by code, which makes no sound.</summary>
    public void OnClickTabButton()
    {
        if (Touches.Current != null)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        ShowPages();
    }

    protected override void Created()
    {
        base.Created();
        tabs.Changed.Add(OnClickTabButton);
        closeButton.OnClick(Close);
    }

    protected override void OnOpen()
    {
        FA.LogScreen("Mail");
        foreach (var page in MailPages)
            page.OnOpen(this, (MailPopupInitData)InitData!);
        ShowPages();
    }

    protected override void OnClose() => SceneVL2.LogCurrentScreen();

    void ShowPages()
    {
        for (int i = 0; i < MailPages.Length; i++)
            MailPages[i].Object.Active = i == (int)currentTap;
        MailPages[(int)currentTap].OnShow();
    }
}

public sealed class MailPopupParam : PopupParam;

public sealed class MailPopupInitData : PopupInitData
{
    /// <summary>A story may bring mails of its own.</summary>
    public required IUserMailMapper MailMapper { get; init; }
}

public sealed class MailPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MailPopupInitData
        {
            MailMapper = ScenarioPlayer.Inst?.MainQuestData is { } quest
                ? new MainQuestMailWrapper(userDataManager.MailManager, tableDataManager, quest, userDataManager)
                : userDataManager.MailManager,
        };
}

/// <summary>What one tab of the mailbox shows.</summary>
public abstract class MailPopupPage : Widget
{
    protected MailPopup parent { get; private set; } = null!;
    protected MailPopupInitData initData { get; private set; } = null!;

    /// <summary>The mailbox opens, on whichever tab.</summary>
    public virtual void OnOpen(MailPopup parent, MailPopupInitData initData) =>
        (this.parent, this.initData) = (parent, initData);

    /// <summary>The page is in front.</summary>
    public virtual void OnShow() { }
}
