using Velmora.Data;

namespace Velmora;

/// <summary>Somebody's week of rank play: her score of each day, and the deck that played it.</summary>
public sealed partial class RankUserDeckPopup : ContestPopup
{
    /// <summary>By day. Days without a deck have no entry.</summary>
    readonly Dictionary<int, UserDeckSlotData> decks = [];

    RankUserDeckPopupParam Param => GetParam<RankUserDeckPopupParam>();

    /// <summary>Of all days that have a deck, also of one that this week doesn't have.</summary>
    public int TotalScore { get; private set; }

    /// <param name="closeAction">Called when it closes.</param>
    public static RankUserDeckPopup Create(int guid, Action? closeAction) =>
        CreatePopup<RankUserDeckPopup>(new RankUserDeckPopupParam { Guid = guid, CloseAction = closeAction });

    protected override void OnOpen()
    {
        base.OnOpen();
        stageSelector.Initialize(Player.RankPlayManager.GetCurrentDay(), OnCenterStage, null);
        OnCenterStage(0);
        ShowPlayer(null);
        if (Param.Guid != 0)
            new WebRequest2()
                .getRankUserDeckInfoList(Param.Guid)
                .SendWithReply<GetRankUserDeckInfoListResponse>(this, ApplyReply);
    }

    protected override void OnClose() => Param.CloseAction?.Invoke();

    /// <summary>Without an answer there is nothing to see.</summary>
    void ApplyReply(GetRankUserDeckInfoListResponse? week)
    {
        if (IsClosing)
            return;
        if (week == null)
        {
            Close();
            return;
        }
        foreach (var day in week.UserDeckInfoList ?? [])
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

    /// <summary>A day that comes twice counts once.</summary>
    void AddDeck(RankUserDeckInfoResponse day)
    {
        if (day.DeckInfo is not { } deck || decks.ContainsKey(day.Sequence))
            return;
        deck.RemoveUnknown(Tables.CharacterManager);
        TotalScore += day.Score;
        decks[day.Sequence] = new()
        {
            StageId = day.Sequence,
            StageDate = Player.RankPlayManager.GetStageData(day.Sequence),
            Score = day.Score,
            LeaderType = deck.LeaderCharacter.ToLeaderType(),
            CharacterDataDictionary = (deck.CharacterInfoList ?? [])
                .Index()
                .Where(static entry => entry.Item != null)
                .ToDictionary(
                    static entry => StatType.TapNote + entry.Index,
                    entry => Player.CharacterManager.GetUserCharacterData(entry.Item)
                ),
        };
    }

    void OnCenterStage(int stageId)
    {
        var deck = decks.GetValueOrDefault(stageId);
        SongScore.ApplyBestScore(deck?.Score ?? 0);
        foreach (var slot in userDeckSlotList)
            slot.SetData(deck, longPressAction: (pressed, _) => OnLongClickUserDeckSlot(pressed));
        ApplyRecordEnable(deck != null);
    }

    /// <summary>All about one of her stars.</summary>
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
