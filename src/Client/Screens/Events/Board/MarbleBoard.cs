using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A ring of sixteen cells, and the player's star, who hops from cell to cell.</summary>
public sealed class MarbleBoard : Shape
{
    public const int CellCount = 16;
    public const float BoardWidth = 984;
    public const float BoardHeight = 660;

    const int ColumnCount = 6;
    const int RowCount = 4;
    const float CellDistanceX = 159;
    const float CellDistanceY = 156;
    const float CenterOffsetY = 8;
    const float HopHeight = 40;
    const float StarOffsetY = 26;

    /// <summary>In the upper row, the head of a larger star would cover the title of the event.</summary>
    const float StarScale = 0.5f;

    const float MinHopPauseSeconds = 5;
    const float MaxHopPauseSeconds = 10;
    const double StepSeconds = 0.26;
    const double PauseSeconds = 0.05;

    readonly MarbleSlot[] slots = [.. Enumerable.Range(0, CellCount).Select(static i => new MarbleSlot(i))];
    readonly Widget pieceField = new();
    readonly AdventurePiece userPiece = new(0) { IsTouchable = false };
    readonly AnimationPlayer moveAnimation;
    int curPosIdx;
    int previousPosIdx;

    /// <param name="center">The content inside the ring. The star is drawn in front of it.</param>
    /// <param name="clicked">Called when a cell is clicked, with the cell and the name of its reward.</param>
    public MarbleBoard(Widget center, Action<Widget, string> clicked)
        : base(BoardWidth, BoardHeight, Theme.White(0x60), Theme.Cards.LargeRadius)
    {
        foreach (var (index, slot) in slots.Index())
        {
            var (column, row) = GetGridPosition(index);
            slot.At(
                (column - (ColumnCount - 1) / 2f) * CellDistanceX,
                CenterOffsetY + ((RowCount - 1) / 2f - row) * CellDistanceY
            );
            slot.OnMessageClick = (_, name) => clicked(slot, name);
        }
        this.With([.. slots]).With(center.At(0, CenterOffsetY), pieceField.With(userPiece));
        userPiece.Object.Scale = new(StarScale, StarScale, 1);
        moveAnimation = pieceField.Object.Add<AnimationPlayer>();
        moveAnimation.Add(new Clip("Step", StepSeconds).Animate(MoveStar, 0, 1));
    }

    /// <summary>Index of the cell on which the star stands, starting at 0.</summary>
    public int Position => curPosIdx;

    public void InitCell(int index, IReadOnlyList<Reward>? rewards)
    {
        if (index >= 0 && index < CellCount)
            slots[index].Init(rewards);
    }

    /// <summary>Places the star on a cell, or hides her if the board has no such cell.</summary>
    public void InitPosition(int position, CharacterData? star)
    {
        moveAnimation.Stop();
        userPiece.Object.Active = false;
        if (star == null || position is < 0 or >= CellCount)
            return;
        userPiece.InitData(star, showShadow: true);
        userPiece.Show(showEffect: false, endEvent: null);
        PlaceStar(position);
    }

    /// <summary>
    /// Returns the cells that the star visits after a roll. She never moves past the start. If the roll does not lead
    /// to the target, which the server determines, she moves there directly.
    /// </summary>
    public static IReadOnlyList<int> GetPath(int position, int moveCount, int target)
    {
        int[] path =
        [
            .. Enumerable
                .Range(position + 1, Math.Max(0, moveCount))
                .TakeWhile(static cell => cell <= CellCount)
                .Select(static cell => cell % CellCount),
        ];
        return path is [.., var last] && last == target ? path : [target];
    }

    /// <summary>Makes the star hop to each of these cells.</summary>
    public IEnumerator<object?> MovePiece(IReadOnlyList<int> path)
    {
        foreach (int cell in path)
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Move_1);
            slots[curPosIdx].HasStar = false;
            previousPosIdx = curPosIdx;
            curPosIdx = cell;
            yield return moveAnimation.Play("Step");
            PlaceStar(cell);
            yield return Wait.Seconds(PauseSeconds);
        }
    }

    protected override void Enabled() => Run(HopAtRandom());

    /// <summary>
    /// Returns the column and row of a cell. The ring starts at the bottom left and continues clockwise.
    /// </summary>
    static (int Column, int Row) GetGridPosition(int cell) =>
        cell switch
        {
            < RowCount => (0, RowCount - 1 - cell),
            < RowCount + ColumnCount - 1 => (cell - RowCount + 1, 0),
            < 2 * RowCount + ColumnCount - 2 => (ColumnCount - 1, cell - RowCount - ColumnCount + 2),
            _ => (CellCount - cell, RowCount - 1),
        };

    void PlaceStar(int cell)
    {
        previousPosIdx = cell;
        curPosIdx = cell;
        MoveStar(1);
        foreach (var (index, slot) in slots.Index())
            slot.HasStar = index == cell;
    }

    void MoveStar(float progress)
    {
        userPiece.Object.Position =
            Blend.Lerp(slots[previousPosIdx].Object.Position, slots[curPosIdx].Object.Position, progress)
            + new System.Numerics.Vector3(0, StarOffsetY, 0);
        userPiece.HeightAboveNode = HopHeight / StarScale * MathF.Sin(progress * MathF.PI);
    }

    IEnumerator<object?> HopAtRandom()
    {
        while (true)
        {
            yield return Wait.Seconds(GameRandom.NextFloat(MinHopPauseSeconds, MaxHopPauseSeconds));
            slots[GameRandom.NextInt(CellCount)].Hop();
        }
    }
}
