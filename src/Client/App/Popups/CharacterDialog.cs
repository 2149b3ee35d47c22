namespace Velmora;

/// <summary>A message that a star speaks in a balloon.</summary>
public partial class CharacterDialog : Popup
{
    public enum BTN_TYPE { ONE_BTN, TWO_BTN }
    public enum POPUP_RESULT { RESULT_CENTER_OK, RESULT_RIGHT_OK, RESULT_LEFT_CANCEL }

    public static CharacterDialog CreateOneEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();
    public static CharacterDialog CreateOneEx(string content, string buttonText, bool enableCloseButton, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();
    public static CharacterDialog CreateTwoEx(string popupStringKey, Action<POPUP_RESULT>? callback = null) => CreateTwoEx<CharacterDialog>(popupStringKey, callback);
    public static T CreateTwoEx<T>(string popupStringKey, Action<POPUP_RESULT>? callback = null) where T : CharacterDialog => throw new NotImplementedException();
    public static CharacterDialog CreateTwoEx(string content, string positiveButtonText, string negativeButtonText, bool enableCloseButton, Action<POPUP_RESULT>? callback = null) => throw new NotImplementedException();

    public void SetOpenListener(Action? action) => throw new NotImplementedException();

    protected override void OnOpen() => throw new NotImplementedException();
    protected override void OnClose() => throw new NotImplementedException();
}
