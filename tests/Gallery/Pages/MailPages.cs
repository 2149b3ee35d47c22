namespace Velmora.Gallery;

/// <summary>The mailbox of the sample account.</summary>
sealed class MailPage() : PopupPage(nameof(MailPopup), new MailPopupParam());

/// <summary>The tab of the mailbox with notices.</summary>
sealed class MailNoticesPage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
        {
            var mailbox = Popup.CreatePopup<MailPopup>();
            mailbox.Initialize(new MailPopupParam());
            mailbox.currentTap = MailPopup.MailPopupTab.TextNotice;
            mailbox.Open();
        })
    );
