namespace Velmora.Gallery;

/// <summary>What waits in the sample account's mailbox.</summary>
sealed class MailPage() : PopupPage(nameof(MailPopup), new MailPopupParam());

/// <summary>The notices behind its second tab.</summary>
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
