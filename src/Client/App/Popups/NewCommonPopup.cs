using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A message box with a title, a text, and one or two buttons. If several are open, only the newest is visible.
/// </summary>
public partial class NewCommonPopup : MessagePopup<NewCommonPopup.POPUP_RESULT>
{
    const float MaxTitleHeight = 110;
    const float MaxContentHeight = 530;

    static readonly List<NewCommonPopup> s_activePopups = [];

    BTN_TYPE openType;

    public enum BTN_TYPE
    {
        ONE_BTN,
        TWO_BTN,
    }

    /// <summary>
    /// The player's answer: the single button, or one of two. Closing the popup with the button in its corner counts as
    /// <see cref="RESULT_ONE_OK"/>.
    /// </summary>
    public enum POPUP_RESULT
    {
        RESULT_ONE_OK,
        RESULT_TWO_OK,
        RESULT_TWO_CANCEL,
    }

    /// <summary>Whether a message box is open.</summary>
    public static bool IsActivePopups => s_activePopups.Exists(static popup => popup.IsAlive);

    public static NewCommonPopup CreateOneEx(string popupStringKey, Action<POPUP_RESULT>? callback = null)
    {
        var texts = StringAccessor.Popup.GetPopupString(popupStringKey);
        return CreateOneEx(texts.Title, texts.Text, texts.PositiveButtonText, enableCloseButton: false, callback);
    }

    public static NewCommonPopup CreateOneEx(
        string title,
        string content,
        string buttonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback = null
    )
    {
        var popup = CreatePopup<NewCommonPopup>((int)BTN_TYPE.ONE_BTN);
        popup.Initialize(BTN_TYPE.ONE_BTN, title, content, callback);
        popup.InitializeOneEx(buttonText, enableCloseButton);
        return popup;
    }

    public static NewCommonPopup CreateTwoEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) =>
        CreateTwoEx<NewCommonPopup>(popupStringKey, callback);

    /// <summary>Creates a message box with two buttons.</summary>
    /// <typeparam name="T">The class of the message box, which can have a layout of its own.</typeparam>
    public static T CreateTwoEx<T>(string popupStringKey, Action<POPUP_RESULT>? callback = null)
        where T : NewCommonPopup
    {
        var texts = StringAccessor.Popup.GetPopupString(popupStringKey);
        return CreateTwoEx<T>(
            texts.Title,
            texts.Text,
            texts.PositiveButtonText,
            texts.NegativeButtonText,
            enableCloseButton: false,
            callback
        );
    }

    public static NewCommonPopup CreateTwoEx(
        string title,
        string content,
        string positiveButtonText,
        string negativeButtonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback = null
    ) =>
        CreateTwoEx<NewCommonPopup>(
            title,
            content,
            positiveButtonText,
            negativeButtonText,
            enableCloseButton,
            callback
        );

    public void Initialize(BTN_TYPE type, string title, string content, Action<POPUP_RESULT>? callback)
    {
        openType = type;
        onResultCallback = callback;
        Object.SetParent(WidgetScreen.Inst.CameraTrans, ReparentMode.Reset);
        SetText(titleLabel, title, MaxTitleHeight);
        SetText(contentLabel, content.UnescapeNewLines(), MaxContentHeight);
    }

    public void InitializeOneEx(string buttonText, bool enableCloseButton)
    {
        positiveButton?.Text = GetPositiveText(buttonText);
        closeButton?.SetActive(enableCloseButton);
    }

    public void InitializeTwoEx(string positiveButtonText, string negativeButtonText, bool enableCloseButton)
    {
        InitializeOneEx(positiveButtonText, enableCloseButton);
        negativeButton?.Text = GetNegativeText(negativeButtonText);
    }

    /// <summary>Replaces the text by one with color markup.</summary>
    public void WriteMarkup(string content)
    {
        SetText(contentLabel, Markup.Strip(content), MaxContentHeight);
        contentLabel?.SetMarkup(content);
    }

    public void OnClickedCenter() => SetResult(POPUP_RESULT.RESULT_ONE_OK);

    public void OnClickedRight() => SetResult(POPUP_RESULT.RESULT_TWO_OK);

    public void OnClickedLeft() => SetResult(POPUP_RESULT.RESULT_TWO_CANCEL);

    protected override void Created()
    {
        base.Created();
        positiveButton?.Clicked.Add(() =>
        {
            if (openType == BTN_TYPE.ONE_BTN)
                OnClickedCenter();
            else
                OnClickedRight();
        });
        negativeButton?.Clicked.Add(OnClickedLeft);
        closeButton?.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        if (s_activePopups.Contains(this))
        {
            Debug.LogError("Same popup is already there");
            return;
        }
        RemoveDestroyed();
        NewCommonPopup[] others = [.. s_activePopups];

        // Must happen before the others are hidden: hiding a popup that is closing ends it, and its OnClose then shows
        // the newest popup again.
        s_activePopups.Add(this);
        if (others is [.., { Object.Active: true } last])
            TakeOverBackground(last);
        foreach (var other in others)
            other.SetSuspended(true);
        negativeButton?.SetActive(openType == BTN_TYPE.TWO_BTN);
        base.OnOpen();
    }

    protected override void OnClose()
    {
        s_activePopups.Remove(this);
        RemoveDestroyed();
        if (s_activePopups is [.., var newest])
            newest.SetSuspended(false);
        if (openType == BTN_TYPE.TWO_BTN && ClosedByBackButton)
            selectedResult = POPUP_RESULT.RESULT_TWO_CANCEL;
        base.OnClose();
    }

    static void RemoveDestroyed() => s_activePopups.RemoveAll(static popup => !popup.IsAlive);

    static T CreateTwoEx<T>(
        string title,
        string content,
        string positiveButtonText,
        string negativeButtonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback
    )
        where T : NewCommonPopup
    {
        var popup = CreatePopup<T>((int)BTN_TYPE.TWO_BTN);
        popup.Initialize(BTN_TYPE.TWO_BTN, title, content, callback);
        popup.InitializeTwoEx(positiveButtonText, negativeButtonText, enableCloseButton);
        return popup;
    }
}
