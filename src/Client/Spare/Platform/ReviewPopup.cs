namespace Velmora;

/// <summary>Asks the player to rate the game. One that is closed without an answer counts as "later".</summary>
public sealed partial class ReviewPopup : MessagePopup<ReviewPopup.POPUP_RESULT>
{
    /// <summary>She rates it, has a complaint instead, or will see later.</summary>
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

    /// <summary>Asks in the store's own words, where it has a question for that. This one hasn't.</summary>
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
