using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the ranking of the week at one difficulty, either from the top or around the player. A click on a row shows
/// the decks of its player.
/// </summary>
public sealed partial class RankBoardPopup : ContestPopup
{
    StageDifficulty selectedDifficulty;
    StageDifficulty playedDifficulty;
    bool myRanking;

    /// <summary>Selection whose ranking is displayed. The popup returns to it if a request fails.</summary>
    (StageDifficulty Difficulty, bool IsMine) shownRanking;

    public static RankBoardPopup Create(StageDifficulty myDifficulty) =>
        CreatePopup<RankBoardPopup>(new RankBoardPopupParam { MyDifficulty = myDifficulty });

    public void OnClickDifficulty(StageDifficulty difficulty)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        selectedDifficulty = difficulty;
        myRanking = false;
        tabs.SelectedIndex = TopTab;
        OnSetDifficulty();
    }

    /// <summary>
    /// Switches between the ranking from the top and the one around the player, which only exists at the difficulty
    /// that the player plays.
    /// </summary>
    public void OnClickMyRank()
    {
        if (playedDifficulty != StageDifficulty.SD_NONE && playedDifficulty == selectedDifficulty)
        {
            myRanking = !myRanking;
            OnSetDifficulty();
            return;
        }
        tabs.SelectedIndex = TopTab;
        NestedTrack.Show(NewCommonPopup.CreateOneEx("GRANPRIX_RANKING_NOT_ENTRIED"));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var own = GetParam<RankBoardPopupParam>().MyDifficulty;
        selectedDifficulty = own == StageDifficulty.SD_NONE ? StageDifficulty.SD_EASY : own;
        playedDifficulty = Player.RankPlayManager.GetDifficulty();
        shownRanking = (selectedDifficulty, IsMine: false);
        SortDifficulties(own);
        ApplyDifficulty();
        OnSetDifficulty();
    }

    void OnSetDifficulty()
    {
        var request = new WebRequest2();
        request = myRanking ? request.getMyRankList() : request.getTopRankList(selectedDifficulty);
        request.SendWithReply<GetMyRankListResponse>(this, ApplyReply);
    }

    /// <summary>Shows the requested ranking, or restores the previous selection if the request has failed.</summary>
    void ApplyReply(GetMyRankListResponse? board)
    {
        if (IsClosing)
            return;
        if (board != null)
            shownRanking = (selectedDifficulty, myRanking);
        else
        {
            selectedDifficulty = shownRanking.Difficulty;
            myRanking = shownRanking.IsMine;
        }
        tabs.SelectedIndex = myRanking ? AroundTab : TopTab;
        ApplyDifficulty();
        if (board != null)
            ShowRanking(board);
    }

    void ShowRanking(GetMyRankListResponse board)
    {
        string startDate = FormatDate(board.StartDay);
        string endDate = FormatDate(board.EndDay);
        bool hasDates = startDate != "" || endDate != "";
        datesLabel.Text = hasDates ? $"{startDate} – {endDate}" : "";
        RankBoardSlotData[] rows =
        [
            .. board.RankList.Select(row => new RankBoardSlotData(row, FindStar(row), row.Guid == Player.User.Guid)),
        ];
        emptyLabel.Object.Active = rows.Length == 0;
        list.Show(rows);
        int ownIndex = Array.FindIndex(rows, static row => row.Focus);
        if (myRanking && ownIndex >= 0)
            list.Center(ownIndex);
    }

    /// <summary>Returns the star who represents a player, or null if the tables do not contain her.</summary>
    CharacterData? FindStar(RankListRow row) =>
        Tables.CharacterManager.GetCharacterBase(row.CharacterId) == null
            ? null
            : Player.CharacterManager.GetDummyCharacterData(row.CharacterId, awaken: false, row.CostumeId);

    /// <summary>Formats a date of the server, which has 8 digits. Returns an empty string for anything else.</summary>
    static string FormatDate(string? digits) =>
        digits.TryParseDate()?.ToString("dd'/'MM'/'yyyy", CultureInfo.InvariantCulture) ?? "";

    void OnClickRankBoardSlot(RankBoardSlotData? row)
    {
        if (row == null || IsClosing)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        NestedTrack.Show(RankUserDeckPopup.Create(row.Rank.Guid, () => list.Update()));
    }
}

public sealed class RankBoardPopupParam : PopupParam
{
    /// <summary>
    /// Difficulty that is selected first and listed at the top. If there is none, the easiest one is selected.
    /// </summary>
    public StageDifficulty MyDifficulty { get; init; }
}
