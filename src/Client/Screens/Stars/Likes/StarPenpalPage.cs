using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Page with letters to a star. Small figures on a wall represent their writers. The player can write a letter, too.
/// </summary>
public sealed partial class StarPenpalPage : StarSweetPopupPageBase
{
    /// <summary>The figures on the wall by the ID of their letter.</summary>
    Dictionary<int, SweetPenpalRenderer> rendererDic = [];

    /// <summary>The player's letter, or the text that invites them to write one.</summary>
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
            .SendWithReply<GetCommentCharacterResponse>(
                this,
                letters =>
                {
                    if (letters == null)
                        return;
                    ShowLetters(letters.CharacterCommentList);
                    ShowMine(letters.MyCommentList is [{ Comment: not "" } mine, ..] ? mine.Comment : null);
                }
            );

    /// <summary>
    /// Shows letters at random positions. Skips duplicates, letters whose writer is represented by an unknown star, and
    /// those for which no position is left.
    /// </summary>
    void ShowLetters(List<UserCharacterCommentInfo> letters)
    {
        positions.Shuffle();
        var previousFigures = rendererDic;
        rendererDic = [];
        foreach (var letter in letters)
        {
            if (rendererDic.Count == positions.Count)
                break;
            if (rendererDic.ContainsKey(letter.CommentId))
                continue;
            int costumeId = CharacterDataFactory.GetCostumeId(awaken: false, letter.CostumeId);
            var star = CharacterDataFactory.Create(letter.LeaderCharacterId, initData.Tables, costumeId);
            if (star == null)
                continue;
            if (!previousFigures.Remove(letter.CommentId, out var figure))
            {
                figure = SweetPenpalRenderer.CreateInstance(OnClickPenpal, OnPenpalReport);
                wall.With(figure);
            }
            rendererDic.Add(letter.CommentId, figure);
            figure.Init(new(rendererDic.Count, letter.CommentId, star, letter.NickName, letter.Comment));
            var position = positions[rendererDic.Count - 1];
            figure.At(position.X, position.Y);
            figure.OpenTo(up: position.Y < 0, Math.Clamp(position.X, -MaxLetterX, MaxLetterX) - position.X);
        }
        foreach (var figure in previousFigures.Values)
            figure.Object.Destroy();
    }

    /// <summary>Shows the player's letter, or the invitation to write one if it is null.</summary>
    void ShowMine(string? comment)
    {
        myComment = comment ?? "PENPAL_TOUCH_TO_INPUT".UiLocalize();
        InitMine();
        myPenpal.Object.Active = true;
        input.Input.Placeholder = myComment;
        checkMark.Object.Active = comment != null;
        submitButton.SetEnabled(false);
    }

    void InitMine()
    {
        var player = initData.Player;
        myPenpal.Init(new(0, 0, player.MainStar, player.User.Asset.NickName, myComment));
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
            .SendWithReply(
                this,
                isAccepted =>
                {
                    if (isAccepted)
                    {
                        Toast.Instance.ShowMiddleToast("PENPAL_NOTICE_SUCCESS".UiLocalize());
                        ShowMine(comment);
                        input.Text = comment;
                        return;
                    }
                    InitMine();
                    // Despite its name, this text tells the player that the letter was not accepted.
                    Toast.Instance.ShowBottomToast(
                        StringAccessor.Popup.GetPopupString("GAME_LEAVE_POPUP").Title,
                        "GAME_LEAVE_POPUP".UiLocalize()
                    );
                }
            );
    }

    /// <summary>Closes all letters but the one that was clicked, and places it in front of the others.</summary>
    void OnClickPenpal(int commentId)
    {
        foreach (var (id, letter) in rendererDic)
        {
            letter.BringToFront();
            if (id != commentId)
                letter.Close();
        }
        if (rendererDic.TryGetValue(commentId, out var clickedLetter))
        {
            clickedLetter.BringToFront();
            myPenpal.Close();
        }
    }

    void OnPenpalReport(PenpalData letter)
    {
        var texts = StringAccessor.Popup.GetPopupString("PENPAL_REPORT_POPUP");
        NewCommonPopup
            .CreateTwoEx(
                texts.Title,
                texts.Text.Fill(letter.NickName, letter.Message),
                texts.PositiveButtonText,
                texts.NegativeButtonText,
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
            .SendWithReply(
                static isReported =>
                {
                    if (isReported)
                        WebRequest2.UI.ShowMessage("PENPAL_REPORT_COMPLETE_POPUP");
                },
                rejectedPopupKey: "PENPAL_ALREADY_REPORT_POPUP"
            );
    }
}
