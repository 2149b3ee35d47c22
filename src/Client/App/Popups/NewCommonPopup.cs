namespace Velmora;

/// <summary>The message box: a title, a text, and one or two buttons.</summary>
public partial class NewCommonPopup : Popup
{
    public enum BTN_TYPE { ONE_BTN, TWO_BTN }

    /// <summary>The single button (or none), the positive and the negative one.</summary>
    public enum POPUP_RESULT { RESULT_ONE_OK, RESULT_TWO_OK, RESULT_TWO_CANCEL }

    /// <summary>Whether any is open.</summary>
    public static bool IsActivePopups => throw new NotImplementedException();

    public static NewCommonPopup CreateOneEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();
    public static NewCommonPopup CreateOneEx(string title, string content, string buttonText, bool enableCloseButton, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();
    public static NewCommonPopup CreateTwoEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) => CreateTwoEx<NewCommonPopup>(popupStringKey, callback);
    public static T CreateTwoEx<T>(string popupStringKey, Action<POPUP_RESULT>? callback = null) where T : NewCommonPopup => throw new NotImplementedException();
    public static NewCommonPopup CreateTwoEx(string title, string content, string positiveButtonText, string negativeButtonText, bool enableCloseButton, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();

    /// <summary>Told when it opens.</summary>
    public void SetOpenListener(Action? action) => throw new NotImplementedException();

    public void Initialize(BTN_TYPE type, string title, string content, Action<POPUP_RESULT>? callback) => throw new NotImplementedException();
    public void InitializeOneEx(string buttonText, bool enableCloseButton) => throw new NotImplementedException();
    public void InitializeTwoEx(string positiveButtonText, string negativeButtonText, bool enableCloseButton) => throw new NotImplementedException();

    protected override void OnOpen() => throw new NotImplementedException();
    protected override void OnClose() => throw new NotImplementedException();
}
