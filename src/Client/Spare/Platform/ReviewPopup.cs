namespace Velmora;

/// <summary>
/// Asks the player to rate the game. If it is closed without an answer, the result is
/// <see cref="POPUP_RESULT.RESULT_CANCEL"/>.
/// </summary>
public sealed partial class ReviewPopup : MessagePopup<ReviewPopup.POPUP_RESULT>
{
    /// <summary>The player's answer: to rate the game, to complain, or to decide later.</summary>
    public enum POPUP_RESULT
    {
        RESULT_OK,
        RESULT_SORRY,
        RESULT_CANCEL,
    }

    public static ReviewPopup Create(Action<POPUP_RESULT>? callback)
    {
        var popup = CreatePopup<ReviewPopup>();
        popup.onResultCallback = callback;
        return popup;
    }

    /// <summary>
    /// Opens the store's own dialog for ratings. Returns false if there is none, which is always the case at present.
    /// </summary>
    public static bool TryOpenNativeReviewPopup() => false;

    public void OnClickOk() => SetResult(POPUP_RESULT.RESULT_OK);

    public void OnClickSorry() => SetResult(POPUP_RESULT.RESULT_SORRY);

    public void OnClickCancel() => SetResult(POPUP_RESULT.RESULT_CANCEL);

    protected override void Created()
    {
        base.Created();
        selectedResult = POPUP_RESULT.RESULT_CANCEL;
        okButton.Clicked.Add(OnClickOk);
        complainButton.Clicked.Add(OnClickSorry);
        cancelButton.Clicked.Add(OnClickCancel);
    }
}
