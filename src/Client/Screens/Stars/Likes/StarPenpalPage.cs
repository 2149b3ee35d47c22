using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The letters to a star: small figures on a wall, each with what it wrote. The player writes one, too.
/// </summary>
public sealed partial class StarPenpalPage : StarSweetPopupPageBase
{
    Dictionary<int, SweetPenpalRenderer> rendererDic = [];

    /// <summary>Her letter, or the words that invite her to write one.</summary>
    string myComment = "";

    public override void Init(StarSweetPopupInitData data)
    {
        base.Init(data);
        title.Text = "PENPAL_TITLE".UiLocalize(data.SelectedCharacterData.CharacterBase?.Name);
        foreach (var letter in rendererDic.Values)
            letter.Object.Destroy();
        rendererDic = [];
        myPenpal.Object.Active = false;
        submitButton.SetEnabled(false);
        UpdateComment();
    }

    bool CanSubmitComment => input.Text != "" && input.Text != myComment;

    void UpdateComment() =>
        new WebRequest2()
            .getCommentCharacter(initData.CharacterId)
            .Ask<GetCommentCharacterResponse>(
                this,
                letters =>
                {
                    if (letters == null)
                        return;
                    ShowLetters(letters.CharacterCommentList ?? []);
                    ShowMine(letters.MyCommentList is [{ Comment: not "" } mine, ..] ? mine.Comment : null);
                }
            );

    /// <summary>
    /// Each finds a new place. What has none, has come already, or is by a star that nobody knows, is left out.
    /// </summary>
    void ShowLetters(List<UserCharacterCommentInfo> letters)
    {
        places.Shuffle();
        var before = rendererDic;
        rendererDic = [];
        foreach (var letter in letters)
        {
            if (rendererDic.Count == places.Count)
                break;
            if (rendererDic.ContainsKey(letter.CommentId))
                continue;
            if (
                StarPreview.Of(
                    letter.LeaderCharacterId,
                    initData.Tables,
                    StarPreview.LookOf(awaken: false, letter.CostumeId)
                )
                is not { } star
            )
                continue;
            if (!before.Remove(letter.CommentId, out var figure))
                wall.With(figure = SweetPenpalRenderer.CreateInstance(OnClickPenpal, OnPenpalReport));
            rendererDic.Add(letter.CommentId, figure);
            figure.Init(new(rendererDic.Count, letter.CommentId, star, letter.NickName, letter.Comment));
            var place = places[rendererDic.Count - 1];
            figure.At(place.X, place.Y);
            figure.OpenTo(up: place.Y < 0);
        }
        foreach (var gone in before.Values)
            gone.Object.Destroy();
    }

    /// <summary>Null while she hasn't written.</summary>
    void ShowMine(string? comment)
    {
        myComment = comment ?? "PENPAL_TOUCH_TO_INPUT".UiLocalize();
        InitMine();
        myPenpal.Object.Active = true;
        input.Input.DefaultText = myComment;
        checkMark.Object.Active = comment != null;
        submitButton.SetEnabled(false);
    }

    void InitMine()
    {
        var player = initData.Player;
        var main = player.MainStar;
        myPenpal.Init(new(0, 0, main, player.User.Asset.NickName ?? "", myComment));
    }

    void OnSubmit()
    {
        if (!CanSubmitComment)
        {
            Toast.Instance.ShowMiddleToast("PENPAL_EMPTY_MESSAGE".UiLocalize());
            return;
        }
        string comment = initData.Tables.StringManager.ReplaceInsult(input.Text);
        new WebRequest2()
            .setCommentCharacter(initData.CharacterId, comment)
            .Ask(
                this,
                isTaken =>
                {
                    if (isTaken)
                    {
                        Toast.Instance.ShowMiddleToast("PENPAL_NOTICE_SUCCESS".UiLocalize());
                        ShowMine(comment);
                        input.Text = comment;
                        return;
                    }
                    InitMine();
                    Toast.Instance.ShowBottomToast(
                        StringAccessor.Popup.GetPopupString("GAME_LEAVE_POPUP").Title,
                        "GAME_LEAVE_POPUP".UiLocalize()
                    );
                }
            );
    }

    /// <summary>
    /// The touched letter lies over all others, and those in the order of their places. Only one is open.
    /// </summary>
    void OnClickPenpal(int commentId)
    {
        foreach (var (id, letter) in rendererDic)
        {
            letter.Raise();
            if (id != commentId)
                letter.Close();
        }
        if (rendererDic.TryGetValue(commentId, out var touched))
            touched.Raise();
        if (touched != null)
            myPenpal.Close();
    }

    void OnPenpalReport(PenpalData letter)
    {
        var words = StringAccessor.Popup.GetPopupString("PENPAL_REPORT_POPUP");
        NewCommonPopup
            .CreateTwoEx(
                words.Title,
                words.Text.Fill(letter.NickName, letter.Message),
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        ReportPenpal(letter.PenpalId);
                }
            )
            .Open();
    }

    void ReportPenpal(int commentId)
    {
        rendererDic.GetValueOrDefault(commentId)?.SetReportButton(false);
        new WebRequest2()
            .setCommentCharacterAccusation(commentId)
            .Ask(
                static isReported =>
                {
                    if (isReported)
                        WebRequest2.Front.ShowMessage("PENPAL_REPORT_COMPLETE_POPUP");
                },
                refusal: "PENPAL_ALREADY_REPORT_POPUP"
            );
    }
}
