using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AdventurePiece.CharacterPos;

namespace Velmora;

// Who stands on the map: the player's star is piece 0, then come the rivals and the legend.
partial class AdventureMap
{
    readonly OrderedDictionary<int, AdventurePiece> dicPieces = [];

    /// <summary>The rivals in the order of the table, and on which stage the legend is fought now.</summary>
    IEnumerable<AdventureStageBase> Bosses =>
        [
            .. tables.AdventureManager.GetStageBase(AdventureStageType.Rival),
            .. tables
                .AdventureManager.GetStageBase(AdventureStageType.Legend)
                .Where(legend => legend.StageId == Adventures.GetCurrentSeasonAsset()?.LegendStageId)
                .Take(1),
        ];

    /// <summary>Makes all of them; none shows yet. A boss without a record has no piece.</summary>
    public IReadOnlyList<AdventurePiece> InitCharacter()
    {
        if (player.MainStar is { } star)
            AddPiece(USER_PIECE, 0, star);
        int positionStageId = Adventures.GetUserPositionStage();
        SetPiece(USER_PIECE, FindNode(positionStageId) != null ? positionStageId : MapNode.StartStage);
        foreach (var boss in Bosses)
        {
            if (
                FindRecord(boss.StageId) is not { } record
                || FindNode(record.PosStageId) == null
                || CharacterDataFactory.Create(boss.CharacterId, tables) is not { } character
            )
                continue;
            var piece = AddPiece(Math.Max(dicPieces.Count, 1), boss.StageId, character);
            SetPiece(piece.PieceId, record.PosStageId);
            UpdatePiece(piece.PieceId, boss.StageId);
        }
        return dicPieces.Values;
    }

    public AdventurePiece AddPiece(int pieceId, int bossId, CharacterData charData)
    {
        if (!dicPieces.TryGetValue(pieceId, out var piece))
        {
            dicPieces.Add(pieceId, piece = new(pieceId));
            pieceLayer.With(piece.OnClick(() => OnClickMapPoint(piece.OnStageID))); // a finger may touch her in place of what she stands on
            if (pieceId == USER_PIECE)
                piece.HeadAnchor.With(playerMarker);
        }
        piece.SetCharPosition(CENTER, ani: false);
        piece.BossStageId = bossId;
        piece.InitData(charData, showShadow: false);
        return piece;
    }

    public AdventurePiece? FindPiece(int pieceId) => dicPieces.GetValueOrDefault(pieceId);

    public int FindPieceIdByBossId(int bossId) => FindPieceId(piece => piece.BossStageId == bossId, bossId);

    public int FindPieceIdByStageId(int stageId) => FindPieceId(piece => piece.OnStageID == stageId, stageId);

    public int FindPieceOnStage(int pieceId) => FindPiece(pieceId)?.OnStageID ?? -1;

    public void SetPiece(int pieceID, int stageID)
    {
        if (FindPiece(pieceID) is not { } piece || FindNode(stageID) is not { } node)
            return;
        piece.OnStageID = stageID;
        piece.Object.Position = node.Object.Position;
        SortPieces();
        if (pieceID == USER_PIECE)
            HighlightStage(stageID);
    }

    /// <param name="endEvent">Comes in any case, also when there is no such piece.</param>
    public AdventurePiece? ShowPiece(int pieceId, bool showEffect, Action? endEvent = null) =>
        ShowPieceSetStage(pieceId, FindPieceOnStage(pieceId), showEffect, endEvent);

    public AdventurePiece? ShowPieceSetStage(int pieceId, int stageId, bool showEffect, Action? endEvent = null)
    {
        SetPiece(pieceId, stageId);
        if (FindPiece(pieceId) is not { } piece)
        {
            endEvent?.Invoke();
            return null;
        }
        piece.Show(showEffect, endEvent);
        if (pieceId != USER_PIECE)
            UpdateMapNode(piece.OnStageID, piece.BossStageId);
        return piece;
    }

    /// <param name="updateStage">Her place shows its own stage again.</param>
    public AdventurePiece? HidePiece(int pieceId, bool showEffect, bool updateStage, Action? endEvent = null) =>
        RemovePiece(pieceId, updateStage, piece => piece.Hide(showEffect, endEvent), endEvent);

    public AdventurePiece? RunAwayPiece(int pieceId, bool showEffect, bool updateStage, Action? endEvent = null) =>
        RemovePiece(pieceId, updateStage, piece => piece.RunAway(showEffect, endEvent), endEvent);

    /// <summary>Shows the health that the boss of a stage has.</summary>
    public void UpdatePiece(int pieceID, int stageID)
    {
        if (FindRecord(stageID) is { } record && FindStage(stageID) is { } stage)
            UpdatePiece(pieceID, record.RemainHp, stage.MaxHp);
        else
            Debug.LogError("[adv] StageData null..");
    }

    public void UpdatePiece(int pieceID, int curHp, int maxHp) => FindPiece(pieceID)?.UpdateHp(curHp, maxHp);

    /// <summary>
    /// Two on one place stand side by side; a boss who has her place to herself stands in its middle.
    /// </summary>
    public void UpdatePieceCharPos(int pieceId)
    {
        if (FindPiece(pieceId) is not { } boss || FindPiece(USER_PIECE) is not { } star)
            return;
        if (boss.OnStageID != star.OnStageID)
        {
            boss.SetCharPosition(CENTER, ani: false);
            return;
        }
        if (star.GetCharPosition() == CENTER)
            star.SetCharPosition(LEFT, ani: true);
        boss.SetCharPosition(star.GetCharPosition() == LEFT ? RIGHT : LEFT, ani: true);
    }

    AdventureStageRecord? FindRecord(int stageId) => Adventures.GetStageRecord(stageId) as AdventureStageRecord;

    AdventureStageBase? FindStage(int stageId) => (Adventures.GetStage(stageId) as AdventureUserStage)?.Row;

    int FindPieceId(Func<AdventurePiece, bool> predicate, int id) =>
        id < 1 ? -1 : dicPieces.Values.FirstOrDefault(predicate)?.PieceId ?? -1;

    AdventurePiece? RemovePiece(int pieceId, bool updateStage, Action<AdventurePiece> hide, Action? endEvent)
    {
        if (FindPiece(pieceId) is not { } piece)
        {
            endEvent?.Invoke();
            return null;
        }
        hide(piece);
        if (pieceId != USER_PIECE && updateStage)
            UpdateMapNode(piece.OnStageID, -1);
        return piece;
    }

    /// <summary>Gold tells where the player stands; 0 for nowhere.</summary>
    void HighlightStage(int stageId)
    {
        foreach (var (id, node) in nodes)
            if (node.IsPlayerHere != (id == stageId))
                node.IsPlayerHere = id == stageId;
    }

    /// <summary>Who stands lower stands in front.</summary>
    void SortPieces()
    {
        int index = 0;
        foreach (var piece in dicPieces.Values.OrderByDescending(static piece => piece.Object.Y))
            piece.Object.Index = index++;
    }
}
