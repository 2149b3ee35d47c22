using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The ranking of the week at one difficulty: the best, or those around the player where she takes part. A row leads to
/// its player's decks.
/// </summary>
public sealed partial class RankBoardPopup : ContestPopup
{
    StageDifficulty selectedDifficulty;
    StageDifficulty playedDifficulty;
    bool myRanking;

    /// <summary>What the rows are about.</summary>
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

    /// <summary>There is something around her only at the difficulty that she plays.</summary>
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
        (selectedDifficulty, playedDifficulty) = (
            own == StageDifficulty.SD_NONE ? StageDifficulty.SD_EASY : own,
            Player.RankPlayManager.GetDifficulty()
        );
        shownRanking = (selectedDifficulty, false);
        SortDifficulties(own);
        ApplyDifficulty();
        OnSetDifficulty();
    }

    void OnSetDifficulty()
    {
        var request = new WebRequest2();
        (
            myRanking ? request.getMyRankList() : request.getTopRankList(selectedDifficulty)
        ).SendWithReply<GetMyRankListResponse>(this, ApplyReply);
    }

    /// <summary>Without an answer the board stays as it was.</summary>
    void ApplyReply(GetMyRankListResponse? board)
    {
        if (IsClosing)
            return;
        if (board != null)
            shownRanking = (selectedDifficulty, myRanking);
        else
            (selectedDifficulty, myRanking) = shownRanking;
        tabs.SelectedIndex = myRanking ? AroundTab : TopTab;
        ApplyDifficulty();
        if (board == null)
            return;
        datesLabel.Text =
            FormatDate(board.StartDay) is var endDate
            && FormatDate(board.EndDay) is var hasDates
            && endDate + hasDates != ""
                ? $"{endDate} – {hasDates}"
                : "";
        RankBoardSlotData[] rows =
        [
            .. (board.RankList ?? []).Select(row => new RankBoardSlotData(
                row,
                FindStar(row),
                row.Guid == Player.User.Guid
            )),
        ];
        emptyLabel.Object.Active = rows.Length == 0;
        list.Show(rows);
        if (myRanking && Array.FindIndex(rows, static row => row.Focus) is >= 0 and var own)
            list.Center(own);
    }

    /// <summary>Null for one that the tables don't know.</summary>
    CharacterData? FindStar(RankListRow row) =>
        Tables.CharacterManager.GetCharacterBase(row.CharacterId) == null
            ? null
            : Player.CharacterManager.GetDummyCharacterData(row.CharacterId, awaken: false, row.CostumeId);

    /// <summary>The server's days are 8 digits; anything else says nothing.</summary>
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
    /// <summary>The one on which the board opens, and whose tab comes first.</summary>
    public StageDifficulty MyDifficulty { get; init; }
}
