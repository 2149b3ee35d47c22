using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The mailbox, with one tab for mails that contain rewards and one for notices.</summary>
[LoadingBlockDefinition(typeof(MailPopupLoadingBlock))]
public sealed partial class MailPopup : DataPopup
{
    /// <summary>The tabs, in the order in which they are shown.</summary>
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

    /// <summary>
    /// Shows the page of the selected tab. Plays a sound, but only if the player has touched the tab.
    /// </summary>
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
    /// <summary>Provides the mails. During a story, these are the story's own.</summary>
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

/// <summary>Base class of the pages that the tabs of the mailbox show.</summary>
public abstract class MailPopupPage : Widget
{
    protected MailPopup parent { get; private set; } = null!;
    protected MailPopupInitData initData { get; private set; } = null!;

    /// <summary>Called when the mailbox opens, even if another page is visible.</summary>
    public virtual void OnOpen(MailPopup parent, MailPopupInitData initData)
    {
        this.parent = parent;
        this.initData = initData;
    }

    /// <summary>Called when the page becomes visible.</summary>
    public virtual void OnShow() { }
}
