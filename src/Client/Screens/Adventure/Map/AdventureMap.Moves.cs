using System.Numerics;
using Orrik.Host;
using static Velmora.AdventurePiece.CharacterPos;

namespace Velmora;

// Moves pieces from stage to stage.
partial class AdventureMap
{
    /// <summary>Speed of a piece in units per second.</summary>
    const float moveSpeed = 600;
    const float HopHeight = 40;
    const double PauseSeconds = 0.1;

    /// <summary>The last movement of the player's piece. Only one can run at a time.</summary>
    Routine? CorCurrentMove;

    /// <summary>
    /// Moves a piece along a shortest path. The player's piece can only use open stages, but bosses can use all of
    /// them.
    /// </summary>
    /// <returns>The routine of the movement, or null if the player's piece is already moving.</returns>
    public Routine? MovePiece(int pieceID, int startStageID, int targetStageID, Action? cbMoveComplete = null)
    {
        bool isPlayer = pieceID == USER_PIECE;
        if (isPlayer && CorCurrentMove is { IsDone: false })
            return null;
        var path = seasonMap.FindPath(startStageID, targetStageID, chkAllNode: !isPlayer);
        if (FindPiece(pieceID) is { } piece && path.Count > 0)
            piece.OnStageID = targetStageID;
        var move = Run(CorMove(pieceID, path, cbMoveComplete));
        if (isPlayer)
            CorCurrentMove = move;
        return move;
    }

    public Routine? MovePiece(int pieceID, MapNodeUI start, MapNodeUI target, Action? cbMoveComplete = null) =>
        MovePiece(pieceID, start.Node.MapNum, target.Node.MapNum, cbMoveComplete);

    IEnumerator<object?> CorMove(int pieceID, List<int> pathList, Action? cbMoveComplete)
    {
        if (FindPiece(pieceID) is { } piece && pathList.Count > 0)
            yield return MoveAlong(piece, pathList);
        GotoMyChar();
        cbMoveComplete?.Invoke();
    }

    IEnumerator<object?> MoveAlong(AdventurePiece piece, List<int> path)
    {
        bool isMoving = path.Count > 1;
        if (isMoving)
            LeaveStage(piece, path[0]);
        yield return Wait.Seconds(PauseSeconds);
        bool fromLeft = false;
        foreach (var (from, to) in path.Zip(path.Skip(1)))
        {
            var start = FindNode(from)!.Object.Position;
            var end = FindNode(to)!.Object.Position;
            fromLeft = end.X > start.X;
            yield return Hop(piece, start, end);
            if (to == path[^1])
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Move_2);
                piece.PlayArriveEffect();
            }
            yield return Wait.Seconds(PauseSeconds);
        }
        piece.PlayMoveAnimation();
        if (isMoving)
            ArriveAtStage(piece, path[^1], fromLeft);
    }

    /// <summary>
    /// Prepares a piece for leaving its stage. If another piece remains there, that one moves to the center.
    /// </summary>
    void LeaveStage(AdventurePiece piece, int stageId)
    {
        FindOtherPiece(piece, stageId)?.SetCharPosition(CENTER, ani: true);
        if (piece.PieceId == USER_PIECE)
            HighlightStage(0);
        else
            UpdateMapNode(stageId, bossId: -1);
        piece.SetCharPosition(CENTER, ani: true);
        piece.PlayMoveAnimation();
    }

    IEnumerator<object?> Hop(AdventurePiece piece, Vector3 start, Vector3 end)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Move_1);
        float length = Vector3.Distance(start, end);
        for (float distance = 0; distance < length; distance += moveSpeed * (float)Clock.DeltaTime)
        {
            piece.Object.Position = Vector3.Lerp(start, end, distance / length);
            piece.HeightAboveNode = HopHeight * MathF.Sin(distance / length * MathF.PI);
            yield return null;
        }
        piece.Object.Position = end;
        piece.HeightAboveNode = 0;
        SortPieces();
    }

    /// <summary>
    /// Called when a piece has reached its target. If another piece is there, the arriving piece stops on the side from
    /// which it came, and the other piece moves to the opposite side.
    /// </summary>
    void ArriveAtStage(AdventurePiece piece, int stageId, bool fromLeft)
    {
        if (piece.PieceId == USER_PIECE)
            HighlightStage(stageId);
        if (FindOtherPiece(piece, stageId) is not { } other)
            return;
        piece.SetCharPosition(fromLeft ? LEFT : RIGHT, ani: true);
        other.SetCharPosition(fromLeft ? RIGHT : LEFT, ani: true);
    }

    /// <summary>
    /// Returns the piece that shares a stage with <paramref name="piece"/>, or null if there is none. Only the player
    /// and a boss can share a stage.
    /// </summary>
    AdventurePiece? FindOtherPiece(AdventurePiece piece, int stageId)
    {
        if (piece.PieceId == USER_PIECE)
            return FindPiece(FindPieceIdByBossId(Adventures.GetBossFromStageId(stageId)));
        return FindPieceOnStage(USER_PIECE) == stageId ? FindPiece(USER_PIECE) : null;
    }
}
