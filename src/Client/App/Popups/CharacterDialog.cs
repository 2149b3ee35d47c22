using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A message that a star says in a speech balloon.</summary>
public partial class CharacterDialog : MessagePopup<CharacterDialog.POPUP_RESULT>
{
    const float MaxContentHeight = 420;

    BTN_TYPE openType;

    public enum BTN_TYPE
    {
        ONE_BTN,
        TWO_BTN,
    }

    public enum POPUP_RESULT
    {
        RESULT_CENTER_OK,
        RESULT_RIGHT_OK,
        RESULT_LEFT_CANCEL,
    }

    public static CharacterDialog CreateOneEx(string popupStringKey, Action<POPUP_RESULT>? callback = null)
    {
        var texts = StringAccessor.Popup.GetPopupString(popupStringKey);
        return CreateOneEx(texts.Text, texts.PositiveButtonText, enableCloseButton: false, callback);
    }

    public static CharacterDialog CreateOneEx(
        string content,
        string buttonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback = null
    )
    {
        var dialog = CreatePopup<CharacterDialog>();
        dialog.Initialize(BTN_TYPE.ONE_BTN, content, callback);
        dialog.InitializeOneEx(buttonText, enableCloseButton);
        return dialog;
    }

    public static CharacterDialog CreateTwoEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) =>
        CreateTwoEx<CharacterDialog>(popupStringKey, callback);

    /// <summary>Creates a dialog with two buttons.</summary>
    /// <typeparam name="T">The class of the dialog, which can have a layout of its own.</typeparam>
    public static T CreateTwoEx<T>(string popupStringKey, Action<POPUP_RESULT>? callback = null)
        where T : CharacterDialog
    {
        var texts = StringAccessor.Popup.GetPopupString(popupStringKey);
        return CreateTwoEx<T>(
            texts.Text,
            texts.PositiveButtonText,
            texts.NegativeButtonText,
            enableCloseButton: false,
            callback
        );
    }

    public static CharacterDialog CreateTwoEx(
        string content,
        string positiveButtonText,
        string negativeButtonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback = null
    ) => CreateTwoEx<CharacterDialog>(content, positiveButtonText, negativeButtonText, enableCloseButton, callback);

    public void Initialize(BTN_TYPE type, string content, Action<POPUP_RESULT>? callback)
    {
        openType = type;
        onResultCallback = callback;
        Object.SetParent(WidgetScreen.Inst.CameraTrans, ReparentMode.Reset);
        SetText(contentLabel, content.UnescapeNewLines(), MaxContentHeight);
        ballonActor?.SetActive(true);
        ballonActor?.SetTailType(ZQ2_DialogBallonActor.BalloonTailType.Left);
    }

    public void InitializeOneEx(string buttonText, bool enableCloseButton)
    {
        centerButton?.Text = GetPositiveText(buttonText);
        closeButton?.SetActive(enableCloseButton);
    }

    public void InitializeTwoEx(string positiveButtonText, string negativeButtonText, bool enableCloseButton)
    {
        rightButton?.Text = GetPositiveText(positiveButtonText);
        leftButton?.Text = GetNegativeText(negativeButtonText);
        closeButton?.SetActive(enableCloseButton);
    }

    public void OnClickedCenter() => SetResult(POPUP_RESULT.RESULT_CENTER_OK);

    public void OnClickedRight() => SetResult(POPUP_RESULT.RESULT_RIGHT_OK);

    public void OnClickedLeft() => SetResult(POPUP_RESULT.RESULT_LEFT_CANCEL);

    protected override void Created()
    {
        base.Created();
        centerButton?.Clicked.Add(OnClickedCenter);
        rightButton?.Clicked.Add(OnClickedRight);
        leftButton?.Clicked.Add(OnClickedLeft);
        closeButton?.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        bool hasTwoButtons = openType == BTN_TYPE.TWO_BTN;
        centerButton?.SetActive(!hasTwoButtons);
        rightButton?.SetActive(hasTwoButtons);
        leftButton?.SetActive(hasTwoButtons);
        base.OnOpen();
    }

    static T CreateTwoEx<T>(
        string content,
        string positiveButtonText,
        string negativeButtonText,
        bool enableCloseButton,
        Action<POPUP_RESULT>? callback
    )
        where T : CharacterDialog
    {
        var dialog = CreatePopup<T>();
        dialog.Initialize(BTN_TYPE.TWO_BTN, content, callback);
        dialog.InitializeTwoEx(positiveButtonText, negativeButtonText, enableCloseButton);
        return dialog;
    }
}
