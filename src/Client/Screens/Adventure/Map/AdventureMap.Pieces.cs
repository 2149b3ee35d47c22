using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AdventurePiece.CharacterPos;

namespace Velmora;

// The pieces on the map: the player's star has ID 0, followed by the rivals and the legend.
partial class AdventureMap
{
    readonly OrderedDictionary<int, AdventurePiece> dicPieces = [];

    /// <summary>The stages of the rivals, and the current stage of the legend.</summary>
    IEnumerable<AdventureStageBase> Bosses =>
        [
            .. tables.AdventureManager.GetStageBase(AdventureStageType.Rival),
            .. tables
                .AdventureManager.GetStageBase(AdventureStageType.Legend)
                .Where(legend => legend.StageId == Adventures.GetCurrentSeasonAsset()?.LegendStageId)
                .Take(1),
        ];

    /// <summary>Creates all pieces, which are hidden at first. Bosses without a record get none.</summary>
    public IReadOnlyList<AdventurePiece> InitCharacter()
    {
        if (player.MainStar is { } star)
            AddPiece(USER_PIECE, bossId: 0, star);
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

    /// <summary>Creates a piece, or changes the star and the boss of an existing one. The piece is hidden.</summary>
    public AdventurePiece AddPiece(int pieceId, int bossId, CharacterData charData)
    {
        if (!dicPieces.TryGetValue(pieceId, out var piece))
        {
            piece = new(pieceId);
            dicPieces.Add(pieceId, piece);
            // The piece covers a part of its stage, so a tap on the piece counts as a tap on the stage.
            pieceLayer.With(piece.OnClick(() => OnClickMapPoint(piece.OnStageID)));
            if (pieceId == USER_PIECE)
                piece.HeadAnchor.With(playerMarker);
        }
        piece.SetCharPosition(CENTER, ani: false);
        piece.BossStageId = bossId;
        piece.InitData(charData, showShadow: false);
        return piece;
    }

    public AdventurePiece? FindPiece(int pieceId) => dicPieces.GetValueOrDefault(pieceId);

    /// <summary>Returns the ID of a boss's piece, or -1 if there is none.</summary>
    /// <param name="bossId">ID of the stage on which the boss is fought.</param>
    public int FindPieceIdByBossId(int bossId) => FindPieceId(piece => piece.BossStageId == bossId, bossId);

    /// <summary>Returns the ID of a piece that stands on a stage, or -1 if there is none.</summary>
    public int FindPieceIdByStageId(int stageId) => FindPieceId(piece => piece.OnStageID == stageId, stageId);

    /// <summary>Returns the ID of the stage that a piece stands on, or -1 if there is no such piece.</summary>
    public int FindPieceOnStage(int pieceId) => FindPiece(pieceId)?.OnStageID ?? -1;

    /// <summary>Puts a piece onto a stage at once. Does nothing if either doesn't exist.</summary>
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

    /// <summary>Shows a piece on its stage.</summary>
    /// <param name="endEvent">Called when the effect has ended, or at once if there is no such piece.</param>
    public AdventurePiece? ShowPiece(int pieceId, bool showEffect, Action? endEvent = null) =>
        ShowPieceSetStage(pieceId, FindPieceOnStage(pieceId), showEffect, endEvent);

    /// <summary>Puts a piece onto a stage and shows it there.</summary>
    /// <param name="endEvent">Called when the effect has ended, or at once if there is no such piece.</param>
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

    /// <summary>Hides a piece.</summary>
    /// <param name="updateStage">Whether the map stops showing the boss on the stage where the piece stands.</param>
    /// <param name="endEvent">Called when the effect has ended, or at once if there is no such piece.</param>
    public AdventurePiece? HidePiece(int pieceId, bool showEffect, bool updateStage, Action? endEvent = null) =>
        RemovePiece(pieceId, updateStage, piece => piece.Hide(showEffect, endEvent), endEvent);

    /// <summary>Hides a piece, which runs away if the effect is shown.</summary>
    /// <param name="updateStage">Whether the map stops showing the boss on the stage where the piece stands.</param>
    /// <param name="endEvent">Called when the effect has ended, or at once if there is no such piece.</param>
    public AdventurePiece? RunAwayPiece(int pieceId, bool showEffect, bool updateStage, Action? endEvent = null) =>
        RemovePiece(pieceId, updateStage, piece => piece.RunAway(showEffect, endEvent), endEvent);

    /// <summary>Shows the health of a boss as recorded.</summary>
    /// <param name="stageID">ID of the stage on which the boss is fought.</param>
    public void UpdatePiece(int pieceID, int stageID)
    {
        if (FindRecord(stageID) is { } record && FindStage(stageID) is { } stage)
            UpdatePiece(pieceID, record.RemainHp, stage.MaxHp);
        else
            Debug.LogError("[adv] StageData null..");
    }

    public void UpdatePiece(int pieceID, int curHp, int maxHp) => FindPiece(pieceID)?.UpdateHp(curHp, maxHp);

    /// <summary>
    /// Puts a boss beside the player's piece if both are on the same stage, and otherwise into the center of the boss's
    /// stage.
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

    /// <summary>
    /// Returns the ID of the first piece that fulfills a condition, or -1 if there is none or the searched ID is
    /// invalid.
    /// </summary>
    int FindPieceId(Func<AdventurePiece, bool> predicate, int id)
    {
        var piece = id < 1 ? null : dicPieces.Values.FirstOrDefault(predicate);
        return piece?.PieceId ?? -1;
    }

    AdventurePiece? RemovePiece(int pieceId, bool updateStage, Action<AdventurePiece> hide, Action? endEvent)
    {
        if (FindPiece(pieceId) is not { } piece)
        {
            endEvent?.Invoke();
            return null;
        }
        hide(piece);
        if (pieceId != USER_PIECE && updateStage)
            UpdateMapNode(piece.OnStageID, bossId: -1);
        return piece;
    }

    /// <summary>Highlights the stage that the player is on, or none for 0.</summary>
    void HighlightStage(int stageId)
    {
        foreach (var (id, node) in nodes)
        {
            bool isHere = id == stageId;
            if (node.IsPlayerHere != isHere)
                node.IsPlayerHere = isHere;
        }
    }

    /// <summary>Draws pieces that are lower on the map in front of the others.</summary>
    void SortPieces()
    {
        int index = 0;
        foreach (var piece in dicPieces.Values.OrderByDescending(static piece => piece.Object.Y))
            piece.Object.Index = index++;
    }
}
