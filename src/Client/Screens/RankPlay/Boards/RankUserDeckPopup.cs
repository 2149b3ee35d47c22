using Velmora.Data;

namespace Velmora;

/// <summary>Shows a player's week of rank play: the score of each day, and the deck that achieved it.</summary>
public sealed partial class RankUserDeckPopup : ContestPopup
{
    /// <summary>Decks by day. Days without a deck have no entry.</summary>
    readonly Dictionary<int, UserDeckSlotData> decks = [];

    RankUserDeckPopupParam Param => GetParam<RankUserDeckPopupParam>();

    /// <summary>
    /// Sum of the scores of all days that have a deck, even if the list of stages doesn't contain the day.
    /// </summary>
    public int TotalScore { get; private set; }

    /// <param name="closeAction">Called when the popup closes.</param>
    public static RankUserDeckPopup Create(int guid, Action? closeAction) =>
        CreatePopup<RankUserDeckPopup>(new RankUserDeckPopupParam { Guid = guid, CloseAction = closeAction });

    protected override void OnOpen()
    {
        base.OnOpen();
        stageSelector.Initialize(Player.RankPlayManager.GetCurrentDay(), OnCenterStage, onSelectStage: null);
        OnCenterStage(0); // No day is selected until the reply arrives.
        ShowPlayer(null);
        if (Param.Guid != 0)
            new WebRequest2()
                .getRankUserDeckInfoList(Param.Guid)
                .SendWithReply<GetRankUserDeckInfoListResponse>(this, ApplyReply);
    }

    protected override void OnClose() => Param.CloseAction?.Invoke();

    /// <summary>Shows the decks of the week, or closes the popup if the request has failed.</summary>
    void ApplyReply(GetRankUserDeckInfoListResponse? week)
    {
        if (IsClosing)
            return;
        if (week == null)
        {
            Close();
            return;
        }
        foreach (var day in week.UserDeckInfoList)
            AddDeck(day);
        ShowPlayer(week);
        var ranks = Player.RankPlayManager;
        stageSelector.ApplyDataList([
            .. ranks
                .GetSequenceList()
                .Select(day => new RankPlayStageDataListItem
                {
                    Data = ranks.GetStageData(day)!,
                    Today = ranks.GetCurrentDay(),
                }),
        ]);
    }

    /// <summary>Adds the deck of a day. Only the first deck of each day counts.</summary>
    void AddDeck(RankUserDeckInfoResponse day)
    {
        if (day.DeckInfo is not { } deckInfo || decks.ContainsKey(day.Sequence))
            return;
        deckInfo.RemoveUnknown(Tables.CharacterManager);
        TotalScore += day.Score;
        decks[day.Sequence] = new()
        {
            StageId = day.Sequence,
            StageDate = Player.RankPlayManager.GetStageData(day.Sequence),
            Score = day.Score,
            LeaderType = deckInfo.LeaderCharacter.ToLeaderType(),
            CharacterDataDictionary = deckInfo
                .CharacterInfoList.Index()
                .Where(static entry => entry.Item != null)
                .ToDictionary(
                    static entry => StatType.TapNote + entry.Index,
                    entry => Player.CharacterManager.GetUserCharacterData(entry.Item)
                ),
        };
    }

    void OnCenterStage(int stageId)
    {
        var dayDeck = decks.GetValueOrDefault(stageId);
        SongScore.ApplyBestScore(dayDeck?.Score ?? 0);
        foreach (var slot in userDeckSlotList)
            slot.SetData(dayDeck, longPressAction: (pressed, _) => OnLongClickUserDeckSlot(pressed));
        ApplyRecordEnable(dayDeck != null);
    }

    /// <summary>Shows the details of a star.</summary>
    void OnLongClickUserDeckSlot(UserDeckSlot slot)
    {
        if (slot.GetCharacterData() is { } star)
            NestedTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.NotMine));
    }
}

public sealed class RankUserDeckPopupParam : PopupParam
{
    public int Guid { get; init; }
    public Action? CloseAction { get; init; }
}
