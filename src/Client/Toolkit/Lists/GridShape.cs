using System.Numerics;

namespace Velmora;

/// <summary>
/// How far the cells of a long list stand apart along it and across it, and how many stand side by side. It runs down,
/// or sideways.
/// </summary>
public readonly record struct GridShape(float Along, float Across, int Columns = 1, bool Sideways = false)
{
    /// <summary>A line that is longer than the others by so much.</summary>
    public int LongLine { get; init; }
    public float Extra { get; init; }

    /// <summary>
    /// Which row does each cell show, and where? The cells form a ring: one that leaves the view on one side comes back
    /// on the other, and all others keep their row. The first row stands at the origin.
    /// </summary>
    /// <param name="scroll">How far the list has left its start.</param>
    public static void Window(float scroll, int rows, in GridShape shape, Span<CellPlace> cells)
    {
        int columns = shape.Columns;
        int lines = cells.Length / columns;
        int first = Math.Clamp(shape.LineAt(scroll), 0, Math.Max(0, shape.LinesOf(rows) - lines));
        for (int line = first; line < first + lines; line++)
        for (int column = 0; column < columns; column++)
        {
            int row = line * columns + column;
            cells[line % lines * columns + column] =
                row < rows ? new(row, shape.PlaceOf(line, column)) : CellPlace.None;
        }
    }

    public float LengthOf(int rows) => LinesOf(rows) * Along + (LongLine < LinesOf(rows) ? Extra : 0);

    /// <summary>The middle of a line.</summary>
    public float MiddleOf(int line) =>
        line * Along
        + (
            line < LongLine ? 0
            : line == LongLine ? Extra / 2
            : Extra
        );

    int LinesOf(int rows) => (rows + Columns - 1) / Columns;

    int LineAt(float scroll)
    {
        int line = (int)MathF.Floor(scroll / Along);
        return line <= LongLine ? line : Math.Max(LongLine, (int)MathF.Floor((scroll - Extra) / Along));
    }

    Vector2 PlaceOf(int line, int column)
    {
        float along = MiddleOf(line);
        float across = (column - (Columns - 1) / 2f) * Across; // a line stands around the list's middle
        return Sideways ? new(along, -across) : new(across, -along);
    }
}

/// <summary>The row that a cell shows and its place in the list.</summary>
public readonly record struct CellPlace(int Row, Vector2 At)
{
    /// <summary>Shows nothing.</summary>
    public static CellPlace None { get; } = new(-1, default);
}
