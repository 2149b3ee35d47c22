using Orrik.Host;

namespace Velmora;

/// <summary>Sixteen cells in a ring, and the player's star, who hops from one to the next.</summary>
public sealed class MarbleBoard : Shape
{
    public const int Cells = 16;
    public const float BoardWidth = 984;
    public const float BoardHeight = 660;

    const int Columns = 6;
    const int Lines = 4;
    const float StepX = 159;
    const float StepY = 156;
    const float Up = 8;
    const float HopHeight = 60;
    const float FeetUp = 26;
    const float ShortestRest = 5;
    const float LongestRest = 10;
    const double StepSeconds = 0.26;
    const double PauseSeconds = 0.05;

    readonly MarbleSlot[] slots = [.. Enumerable.Range(0, Cells).Select(static i => new MarbleSlot(i))];
    readonly Widget pieceField = new();
    readonly AdventurePiece userPiece = new(0) { Touchable = false };
    readonly ClipPlayer moves;
    int curPosIdx;
    int from;

    /// <param name="middle">What the ring goes round. The star stands before it.</param>
    /// <param name="clicked">Told the cell, and the name of what it brings.</param>
    public MarbleBoard(Widget middle, Action<Widget, string> clicked)
        : base(BoardWidth, BoardHeight, Theme.White(0x60), Theme.Cards.LargeRadius)
    {
        foreach (var (i, slot) in slots.Index())
        {
            var (column, line) = PlaceOf(i);
            slot.At((column - (Columns - 1) / 2f) * StepX, Up + ((Lines - 1) / 2f - line) * StepY);
            slot.OnMessageClick = (_, name) => clicked(slot, name);
        }
        this.With([.. slots]).With(middle.At(0, Up), pieceField.With(userPiece));
        moves = pieceField.Object.Add<ClipPlayer>();
        moves.Add(new Clip("Step", StepSeconds).Number(Place, 0, 1));
    }

    /// <summary>Where the star stands, from 0.</summary>
    public int Position => curPosIdx;

    public void InitCell(int index, IReadOnlyList<Reward>? rewards)
    {
        if (index >= 0 && index < Cells)
            slots[index].Init(rewards);
    }

    /// <summary>Puts her on a cell; a place that the board doesn't have leaves her away.</summary>
    public void InitPosition(int position, CharacterData? star)
    {
        moves.Stop();
        userPiece.Object.Active = false;
        if (star == null || position is < 0 or >= Cells)
            return;
        userPiece.InitData(star, showShadow: true);
        userPiece.Show(showEffect: false, null);
        Stand(position);
    }

    /// <summary>
    /// The cells on the way of a throw. It never goes beyond the start, and ends where the server says.
    /// </summary>
    public static IReadOnlyList<int> WayOf(int position, int moveCount, int target)
    {
        int[] way =
        [
            .. Enumerable
                .Range(position + 1, Math.Max(0, moveCount))
                .TakeWhile(static cell => cell <= Cells)
                .Select(static cell => cell % Cells),
        ];
        return way is [.., var last] && last == target ? way : [target];
    }

    /// <summary>Lets her hop over these cells.</summary>
    public IEnumerator<object?> MovePiece(IReadOnlyList<int> way)
    {
        foreach (int cell in way)
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Move_1);
            slots[curPosIdx].IsTaken = false;
            (from, curPosIdx) = (curPosIdx, cell);
            yield return moves.Play("Step");
            Stand(cell);
            yield return Wait.Seconds(PauseSeconds);
        }
    }

    protected override void Enabled() => Run(Idle());

    /// <summary>Up the left side, and round with the clock.</summary>
    static (int Column, int Line) PlaceOf(int cell) =>
        cell switch
        {
            < Lines => (0, Lines - 1 - cell),
            < Lines + Columns - 1 => (cell - Lines + 1, 0),
            < 2 * Lines + Columns - 2 => (Columns - 1, cell - Lines - Columns + 2),
            _ => (Cells - cell, Lines - 1),
        };

    void Stand(int cell)
    {
        from = curPosIdx = cell;
        Place(1);
        foreach (var (i, slot) in slots.Index())
            slot.IsTaken = i == cell;
    }

    void Place(float way)
    {
        userPiece.Object.Position =
            Blend.Mix(slots[from].Object.Position, slots[curPosIdx].Object.Position, way)
            + new System.Numerics.Vector3(0, FeetUp, 0);
        userPiece.Lift = HopHeight * MathF.Sin(way * MathF.PI);
    }

    IEnumerator<object?> Idle()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Fraction(ShortestRest, LongestRest));
            slots[Chance.Whole(Cells)].Hop();
        }
    }
}
